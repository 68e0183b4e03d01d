namespace Tessary.VM;

internal partial class RenderedTarget
{
    /// <summary>True for an original sprite.</summary>
    public bool isSprite() => !isStage && isOriginal;

    /// <summary>Null for the stage and while 300 clones live. The caller gives the clone to the target manager.</summary>
    public override Target? makeClone()
    {
        if (isStage || Sprite is null || !context.clones.clonesAvailable()) return null;
        context.clones.changeCloneCounter(1);
        var clone = Sprite.createClone(false);
        clone.X = X;
        clone.Y = Y;
        clone.Direction = Direction;
        clone.draggable = draggable;
        clone.disabled = disabled;
        clone.visible = visible;
        clone.CurrentCostume = CurrentCostume;
        clone.rotationStyle = rotationStyle;
        clone.setSize(Size, ignoreScaleLimit: true);
        clone.setEffects(effects);
        clone.variables = duplicateVariables(fromClone: true);
        clone.disguisedMap = new(disguisedMap);
        clone.blocks = blocks;
        clone.audioEventManager = audioEventManager;
        clone.Pan = Pan;
        clone.Pitch = Pitch;
        clone.Volume = Volume;
        clone.currentInstrument = currentInstrument;
        clone.SetPen(penState);
        clone.targetStatus = targetStatus;
        return clone;
    }

    /// <summary>Called once a new target is set up; the 3D stage has work to do then.</summary>
    public virtual void LoadReady() { }

    /// <param name="dispose">The project is being closed.</param>
    public void onStopAll(bool dispose)
    {
        if (dispose) audioEventManager?.DisposeClear();
        else
        {
            audioEventManager?.StopAllAudioEvent();
            clearEffects();
        }
        RemoveTextBubble();
    }

    public override void Dispose()
    {
        Sprite?.clones.Remove(this);
        if (!isOriginal) context.clones.changeCloneCounter(-1);
        MakeTargetsDirty();
        costumeObject = null;
        RemoveTextBubble();
        base.Dispose();
    }
}
