/*
 * Keeps the numbers shown for one target in curData and moves them both ways. SetData loads a
 * target as a whole, while the single setters bring in changes made elsewhere and skip those that
 * would show nothing new. A typed number goes through Parse to the sprite held in _target, and
 * Commit then shows what the sprite took. The fields are bound after the first layout, and context
 * must be set before SetData or LanguageChange is called.
 */
using System.Globalization;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>The bar below the stage that shows and changes place, size, direction and visibility of the edited sprite.</summary>
internal sealed partial class AttributeContainer : VisualElement, IAttributeView
{
    private const string DisabledClass = "attribute-field-disable";

    /// <summary>
    /// Until SetData is called the bar counts as showing the stage, so SetName and the number
    /// setters do nothing.
    /// </summary>
    private SpriteObjectBaseData curData = new("", isShowing: true, 0, 0, 0, 0, isStage: true, 0);
    private RenderedTarget? _target; // what is typed goes here, also when another sprite is chosen meanwhile

    public AttributeContainer()
    {
        this.AddStyleSheet(UiAssetLink.StyleSheetOfAttributeContainer);
        if (AssetLoad.LoadDocument("AttributeContainer") is { } rows) Add(rows.Clone());
        RegisterCallback<GeometryChangedEvent>(OnFirstLayout);
    }

    public Context context { get; set; } = null!; // the UI manager sets it before anyone gets the bar

    private LocLabel NameLabel => field ??= this.Required<LocLabel>("NameLabel");

    private LocLabel EyeLabel => field ??= this.Required<LocLabel>("EyeLabel");

    private LocToggle Eye => field ??= this.Required<LocToggle>("Eye");

    private ConservativeTextField XField => field ??= this.Required<ConservativeTextField>("XField");

    private ConservativeTextField YField => field ??= this.Required<ConservativeTextField>("YField");

    private ConservativeTextField SizeField => field ??= this.Required<ConservativeTextField>("SizeField");

    private ConservativeTextField DirField => field ??= this.Required<ConservativeTextField>("DirField");

    /// <summary>Null for the stage, and once the sprite is deleted.</summary>
    private RenderedTarget? EditedSprite => _target is { isStage: false, Sprite: not null } ? _target : null;

    public void SetData(SpriteObjectBaseData data)
    {
        if (_target != context.targetManager.CurrentTarget)
        {
            // Leaving the field ends the edit while _target is still the old sprite, so a number
            // typed for that sprite can't land on the new one. The pop-up is closed before the
            // switch for the same reason.
            if (Contains(panel?.focusedElement)) panel?.focusedElement?.Blur();
            CloseFoldout();
            _target = context.targetManager.CurrentTarget;
        }
        curData = data;
        foreach (ConservativeTextField box in (ConservativeTextField[])[XField, YField, SizeField, DirField])
        {
            // The direction field is read-only for sprites too, because a press on it opens the
            // pop-up in which the sprite is turned.
            box.readOnly = data.isStage || box == DirField;
            box.EnableInClassList(DisabledClass, data.isStage);
        }
        Eye.SetDisable(data.isStage);
        ShowNumbers();
        LanguageChange();
    }

    public void SetName(string name)
    {
        if (curData.isStage || name == curData.name) return;
        curData = curData with { name = name };
        NameLabel.SetText(name);
    }

    public void SetVisible(bool show)
    {
        if (show == curData.isShowing) return;
        curData = curData with { isShowing = show };
        ShowVisibility();
    }

    public void SetX(double x)
    {
        // curData follows even while the field is being edited and keeps its text. If that text
        // turns out to be no number, Parse falls back to the latest value and not to the one from
        // the start of the edit.
        if (Follow(XField, curData.xValue, x)) curData = curData with { xValue = Round(x) };
    }

    public void SetY(double y)
    {
        if (Follow(YField, curData.yValue, y)) curData = curData with { yValue = Round(y) };
    }

    public void SetSize(double size)
    {
        if (Follow(SizeField, curData.sizeValue, size)) curData = curData with { sizeValue = Round(size) };
    }

    /// <summary>
    /// SetData ends with this as well, because the name and the visibility caption depend on the
    /// data as much as on the language.
    /// </summary>
    public void LanguageChange()
    {
        NameLabel.SetText(curData.isStage ? context.Text(LanguageId.stage) : curData.name);
        this.Required<LocLabel>("SizeLabel").SetText(context.Text(LanguageId.size));
        this.Required<LocLabel>("DirLabel").SetText(context.Text(LanguageId.direction));
        ShowVisibility();
    }

    /// <summary>
    /// Halves go up, also below zero: 2.5 gives 3 and -2.5 gives -2, whereas Math.Round would turn
    /// 2.5 into 2.
    /// </summary>
    private static int Round(double value) => (int)Math.Floor(value + 0.5);

    /// <summary>
    /// Raises no change event; otherwise showing a number would commit it to the sprite as if it
    /// had been typed.
    /// </summary>
    private static void Show(ConservativeTextField box, int value) =>
        box.SetValueWithoutNotify(value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Nothing counts as 0, and what is no number as the value that was shown.</summary>
    private static double Parse(string text, int shown)
    {
        if (string.IsNullOrWhiteSpace(text)) return 0;
        bool isNumber = double.TryParse(TypedNumber.Plain(text), NumberStyles.Float, CultureInfo.InvariantCulture, out double value);
        // Infinity and NaN count as no number. The clamp keeps what goes to the sprite within the
        // range of int, so a parsed 1e20 becomes 2147483647.
        return isNumber && double.IsFinite(value) ? Math.Clamp(value, int.MinValue, int.MaxValue) : shown;
    }

    /// <summary>
    /// Unregisters itself first, since a second run would bind the fields again and commit each
    /// typed number twice.
    /// </summary>
    private void OnFirstLayout(GeometryChangedEvent e)
    {
        UnregisterCallback<GeometryChangedEvent>(OnFirstLayout);
        RegisterEvent();
    }

    private void RegisterEvent()
    {
        Eye.ToggleChangeCallBack = OnSetVisible;
        Bind(XField, OnSetX);
        Bind(YField, OnSetY);
        Bind(SizeField, OnSetSize);
        DirField.AddManipulator(new OVGUI.ButtonManipulator(ShowFoldout));
    }

    private void Bind(ConservativeTextField box, Action<string> commit)
    {
        box.RegisterCallback<ChangeEvent<string>>(e => commit(e.newValue));
        box.TextInput.TouchScreenKeyboardAppearEvent += _ => ShowNumbers(keepEdits: true); // the sprite may have moved meanwhile
    }

    /// <summary>Whether a running script has changed the number. What is being typed is not overwritten.</summary>
    private bool Follow(ConservativeTextField box, int shown, double value)
    {
        // Compares rounded numbers: while 10 is shown, 10.4 is no change, but 10.5 becomes 11.
        if (curData.isStage || Round(value) == shown) return false;
        if (!box.IsBeingEdited()) Show(box, Round(value));
        return true;
    }

    /// <summary>
    /// Writes the four fields from curData; the stage gets fixed texts instead of numbers. With
    /// keepEdits a field that is being edited keeps its text, while SetData leaves it off so that
    /// the new target's numbers replace everything.
    /// </summary>
    private void ShowNumbers(bool keepEdits = false)
    {
        Fill(XField, curData.xValue, "x");
        Fill(YField, curData.yValue, "y");
        Fill(SizeField, curData.sizeValue, "");
        Fill(DirField, curData.dirValue, "");

        void Fill(ConservativeTextField box, int value, string forStage)
        {
            if (curData.isStage) box.SetValueWithoutNotify(forStage);
            else if (!keepEdits || !box.IsBeingEdited()) Show(box, value);
        }
    }

    private void ShowVisibility()
    {
        // The stage counts as showing whatever curData says.
        bool isShowing = curData.isShowing || curData.isStage;
        Eye.SetToggleState(isShowing);
        EyeLabel.SetText(context.Text(isShowing ? LanguageId.show : LanguageId.hide));
    }

    private void OnSetVisible(bool show)
    {
        // Updates curData first, so a report of the same state coming back from the sprite finds
        // nothing to change.
        SetVisible(show);
        context.tracker.Track_StageSpriteVisibility(show);
        EditedSprite?.setVisible(show, isFromUI: true);
    }

    private void OnSetX(string text)
    {
        if (EditedSprite is not { } sprite) return;
        // Place takes both coordinates, so the sprite's own Y goes back in unrounded and only X
        // changes.
        sprite.Place(Parse(text, curData.xValue), sprite.Y);
        // X is read from the sprite again, as it may differ from what was typed. curData is set
        // before Commit, so that a report of this same number is no change for Follow.
        curData = curData with { xValue = Round(sprite.X) };
        Commit(XField, curData.xValue);
    }

    private void OnSetY(string text)
    {
        if (EditedSprite is not { } sprite) return;
        sprite.Place(sprite.X, Parse(text, curData.yValue));
        curData = curData with { yValue = Round(sprite.Y) };
        Commit(YField, curData.yValue);
    }

    private void OnSetSize(string text)
    {
        if (EditedSprite is not { } sprite) return;
        // setSize returns the size that the sprite took, and that is what is kept and shown: if
        // 900 were typed and 300 returned, the field would show 300. An emptied field asks for
        // size 0.
        curData = curData with { sizeValue = Round(sprite.setSize(Parse(text, curData.sizeValue))) };
        Commit(SizeField, curData.sizeValue);
    }

    /// <summary>Shows what the sprite really took.</summary>
    private void Commit(ConservativeTextField box, int value)
    {
        Show(box, value);
        _target?.Sprite?.TargetDataChange(); // a target reports its changes only while it is the current one
    }
}
