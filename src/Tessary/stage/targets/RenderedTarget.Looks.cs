namespace Tessary.VM;

internal partial class RenderedTarget
{
    private const double SmallestSide = 5;                         // stage units
    private const double LargestWidth = 720, LargestHeight = 540; // one and a half stages

    private bool draggable_, visible_ = true;
    private double size_ = 100;
    private string rotationStyle_ = ROTATION_STYLE_ALL_AROUND;

    /// <summary>The seven effects by name, 0 when off. Change them with <see cref="setEffect"/>.</summary>
    public Dictionary<string, float> effects { get; } = EffectsInfos.Infos.Keys.ToDictionary(name => name, _ => 0f);

    /// <summary>May be dragged while the project is played.</summary>
    public bool draggable
    {
        get => draggable_;
        set => SetAndReport(ref draggable_, value);
    }

    /// <summary>The plain flag; <see cref="setVisible"/> also notifies the neighbours.</summary>
    public bool visible
    {
        get => visible_;
        set => SetAndReport(ref visible_, value);
    }

    /// <summary>In percent.</summary>
    public double Size
    {
        get => size_;
        set
        {
            if (value != size_) setSize(value);
        }
    }

    public string rotationStyle
    {
        get => rotationStyle_;
        set => SetAndReport(ref rotationStyle_, value);
    }

    public int RotaionMode => rotationStyle_ switch
    {
        ROTATION_STYLE_LEFT_RIGHT => 1,
        ROTATION_STYLE_NONE => 2,
        _ => 0,
    };

    public void setDraggable(bool draggable)
    {
        if (!isStage) this.draggable = draggable;
    }

    public void startDrag() => draggable = true;

    public void stopDrag() => draggable = false;

    public void setVisible(bool visible, bool isFromUI = false)
    {
        if (isStage) return;
        if (visible != visible_) MakeTargetsDirty();
        this.visible = visible;
        textBubble?.ShowContent(visible);
    }

    /// <summary>Returns the size finally taken: between 5 units and one and a half stages, unless limits are off.</summary>
    public double setSize(double size, bool isFromUI = false, bool ignoreScaleLimit = false)
    {
        if (isStage) return size;
        if (!ignoreScaleLimit)
        {
            if (costumeObject is not { } quad)
            {
                ScriptLog.Warn($"{GetName()} dose not have asset obj when set size");
                return size_;
            }
            double min = Math.Min(1, Math.Max(SmallestSide / quad.Width, SmallestSide / quad.Height));
            double max = Math.Min(LargestWidth / quad.Width, LargestHeight / quad.Height);
            size = MathUtil.Clampd(size, min * 100, max * 100);
        }
        bool changes = size != size_;
        if (changes) MakeTargetsDirty();
        SetAndReport(ref size_, size);
        updateDrawableDirectionScale();
        if (changes) MakeTargetsDirty();
        NotifyVisualChange();
        return size_;
    }

    /// <summary>An unknown style changes nothing.</summary>
    public void setRotationStyle(string style)
    {
        if (style is ROTATION_STYLE_ALL_AROUND or ROTATION_STYLE_LEFT_RIGHT or ROTATION_STYLE_NONE && style != rotationStyle_)
        {
            MakeTargetsDirty();
            rotationStyle = style;
            updateDrawableDirectionScale();
            MakeTargetsDirty();
            NotifyVisualChange();
        }
        context.stageEditor.RotationStyleChanged(this);
    }

    /// <summary>A name that is no effect is ignored, and so is an endless value.</summary>
    public void setEffect(string name, double value)
    {
        if (!effects.TryGetValue(name, out float before) || !float.IsFinite((float)value)) return;
        drawable.updateEffect(name, (float)value);
        if (before == (float)value) return;
        effects[name] = (float)value;
        MakeTargetsDirty();
    }

    public void setEffects(Dictionary<string, float> effects)
    {
        foreach (var (name, value) in effects) setEffect(name, value);
    }

    /// <summary>Hands all effects to the drawable again.</summary>
    public void updateShader()
    {
        foreach (var (name, value) in effects) drawable.updateEffect(name, value);
        MakeTargetsDirty();
    }

    /// <summary>Takes back the effects on the sounds as well.</summary>
    public void clearEffects()
    {
        foreach (string name in EffectsInfos.Infos.Keys) setEffect(name, 0);
        ClearAudioEffects();
    }

    public void onGreenFlag() => clearEffects();
}
