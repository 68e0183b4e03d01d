using System.Numerics;
using Engine;
using SkiaSharp;

namespace Toolkit;

/// <summary>
/// One window's interface: the tree under <see cref="root"/>, fed with the window's input, brought up to date once a
/// frame and drawn onto a canvas.
/// </summary>
public sealed class Panel : IInputReceiver
{
    private readonly List<VisualElement> _resolved = [];
    private readonly StillPictures _stills = new();
    private readonly Painter _painter;
    private float _scale = 1;
    private Vector2 _pixelSize;

    public Panel(IClock clock, float pixelWidth, float pixelHeight)
    {
        _painter = new(_stills);
        Schedule = new(clock);
        Pointers = new(this);
        Focus = new(this);
        Layout = new(this);
        root = new VisualElement { name = "root" };
        root.SetState(ElementState.Root, true);
        root.BecomeRootOf(this);
        root.styleSheets.Add(ControlStyles.Sheet);
        Resize(pixelWidth, pixelHeight);
    }

    public VisualElement root { get; }

    /// <summary>Has the clipboard, the input method and the mouse cursor. Null when there is no window.</summary>
    public IWindow? window { get; init; }

    /// <summary>Window pixels for each layout unit.</summary>
    public float scale
    {
        get => _scale;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(value);
            _scale = value;
            Resize(_pixelSize.X, _pixelSize.Y);
        }
    }

    /// <summary>Size of the window in layout units.</summary>
    public Vector2 size => _pixelSize / _scale;

    public VisualElement? focusedElement => Focus.Focused;

    /// <summary>Fingers on the screen; a mouse with a button held counts as one.</summary>
    public int pressedPointerCount => Pointers.PressedCount;

    /// <summary>True when something changed since the last <see cref="Draw"/>.</summary>
    public bool needsRepaint { get; private set; } = true;

    internal Scheduler Schedule { get; }
    internal PointerDispatcher Pointers { get; }
    internal FocusController Focus { get; }
    internal LayoutPass Layout { get; }

    /// <summary>Grows whenever any element moves; places worked out before are stale then.</summary>
    internal long GeometryVersion { get; set; }

    /// <summary>Counts the drawings, so that elements can tell whether they changed since the last one.</summary>
    internal long DrawingNumber { get; private set; } = 1;

    /// <summary>False while all styles and places are up to date.</summary>
    internal bool NeedsUpdate { get; private set; } = true;

    /// <summary>Elements whose styles were asked for between frames; they still get their event.</summary>
    internal List<VisualElement> ResolvedEarly { get; } = [];

    public void Resize(float pixelWidth, float pixelHeight)
    {
        _pixelSize = new(pixelWidth, pixelHeight);
        RequestUpdate();
    }

    /// <summary>Once a frame, after input and before drawing: scheduled items, styles and layout with their events.</summary>
    public void Update()
    {
        Schedule.RunDue();
        Layout.Settle();
        Focus.LeaveHidden();
        Pointers.UpdateHover();
        Pointers.UpdateCursor();
    }

    /// <summary>For code that needs final places before the frame's own layout: styles, layout, events and what waits for them.</summary>
    public void SettleLayout() => Layout.Settle();

    public void Draw(SKCanvas canvas)
    {
        needsRepaint = false;
        _painter.Paint(canvas, root, _scale, size);
        needsRepaint |= _stills.HasStretched;
        DrawingNumber++;
    }

    /// <summary>The topmost element at a point of the panel that pointers can hit.</summary>
    public VisualElement? Pick(Vector2 point) => Picking.Pick(root, point);

    void IInputReceiver.OnPointer(in PointerInput pointer) => Pointers.OnPointer(pointer);

    void IInputReceiver.OnKey(in KeyInput key) => Focus.OnKey(key);

    void IInputReceiver.OnText(string text) => Focus.Send(new TextInputEvent { text = text });

    void IInputReceiver.OnComposition(string text, int selectionStart, int selectionLength) => Focus.Send(
        new CompositionEvent { text = text, selectionStart = selectionStart, selectionLength = selectionLength });

    void IInputReceiver.OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus) Pointers.CancelAll();
    }

    void IInputReceiver.OnFilesDropped(IReadOnlyList<string> paths) => FilesDropped?.Invoke(paths);

    /// <summary>Files were dropped onto the window.</summary>
    public event Action<IReadOnlyList<string>>? FilesDropped;

    internal void RequestUpdate()
    {
        NeedsUpdate = true;
        needsRepaint = true;
    }

    internal void RequestRepaint() => needsRepaint = true;

    internal void ForgetPicture(VisualElement element) => _stills.Forget(element);

    internal void UpdateLayout()
    {
        ResolveStyles();
        Layout.Run();
    }

    /// <summary>Brings all styles up to date. False when no element needed it.</summary>
    internal bool ResolveStyles()
    {
        NeedsUpdate = false;
        StyleResolver.Resolve(root, _resolved);
        return _resolved.Count > 0 || ResolvedEarly.Count > 0;
    }

    internal void SendStyleEvents()
    {
        _resolved.AddRange(ResolvedEarly);
        ResolvedEarly.Clear();
        VisualElement[] listening = [.. _resolved.Where(e => e.panel == this && e.Listens(typeof(CustomStyleResolvedEvent)))];
        _resolved.Clear();
        foreach (VisualElement element in listening)
        {
            element.SendEvent(new CustomStyleResolvedEvent { customStyle = new(element.MatchedRules) });
        }
    }

    internal void OnLeaving(VisualElement subtree)
    {
        Focus.OnLeaving(subtree);
        Pointers.OnLeaving(subtree);
        RequestUpdate();
    }
}
