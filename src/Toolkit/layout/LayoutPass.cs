using Engine;

namespace Toolkit;

/// <summary>Lays out what changed, sends geometry events, and repeats until nothing changes any more.</summary>
internal sealed class LayoutPass(Panel panel)
{
    // Enough for handlers that pass a size on from element to element, one a round.
    private const int MostRounds = 10_000;

    // What never settles gets only a few rounds a frame from then on.
    private const int RoundsWhenUnsettled = 10;

    private readonly List<VisualElement> _dirtyRoots = [];
    private List<VisualElement> _moved = [];
    private List<VisualElement> _reporting = [];
    private readonly Queue<VisualElement> _waiting = [];
    private bool _isUnsettled;
    private bool _isSettling;

    /// <summary>An element out of the flow that can be laid out by itself.</summary>
    public void AddDirtyRoot(VisualElement element)
    {
        _dirtyRoots.Add(element);
        panel.RequestUpdate();
    }

    public void AddMoved(VisualElement element) => _moved.Add(element);

    /// <summary>An element with actions that wait for the layout to settle.</summary>
    public void AddWaiting(VisualElement element) => _waiting.Enqueue(element);

    /// <summary>Does nothing when a handler calls it from within.</summary>
    public void Settle()
    {
        if (_isSettling) return;
        _isSettling = true;
        try
        {
            RunRounds();
        }
        finally
        {
            _isSettling = false;
        }
    }

    /// <summary>One layout of everything that is dirty, without sending events yet.</summary>
    public void Run()
    {
        VisualElement root = panel.root;
        root.SetLayoutRect(new(0, 0, panel.size.X, panel.size.Y));
        FlexLayout.Arrange(root, panel.size);
        for (int i = 0; i < _dirtyRoots.Count; i++)
        {
            VisualElement element = _dirtyRoots[i];
            if (element.panel != panel || !element.LayoutState.IsDirty || element.OwnParent is not { } parent) continue;
            if (HiddenAncestor(element) is { } hidden) Postpone(element, hidden);
            else if (parent.LayoutState.IsArranged) AbsoluteLayout.Arrange(element, parent, parent.LayoutState.ArrangedSize);
        }
        _dirtyRoots.Clear();
    }

    private void RunRounds()
    {
        int most = _isUnsettled ? RoundsWhenUnsettled : MostRounds;
        for (int round = 0; HasChanges || _waiting.Count > 0; round++)
        {
            if (round == most)
            {
                string restless = string.Join(", ", _moved.Concat(_reporting).Concat(_waiting).Distinct().Take(10));
                if (!_isUnsettled) EngineLog.Warning("The layout never settles: " + restless);
                _isUnsettled = true;
                RunWaiting();
                return;
            }

            if (!HasChanges)
            {
                RunWaiting();
                continue;
            }

            if (panel.ResolveStyles()) panel.SendStyleEvents();
            Run();
            SendGeometryEvents();
        }

        _isUnsettled = false;
    }

    private bool HasChanges => panel.NeedsUpdate || _moved.Count > 0;

    private void RunWaiting()
    {
        for (int count = _waiting.Count; count > 0; count--)
        {
            VisualElement element = _waiting.Dequeue();
            if (element.panel == panel) element.RunWaitingActions();
        }
    }

    private void SendGeometryEvents()
    {
        (_moved, _reporting) = (_reporting, _moved);
        _moved.Clear();
        foreach (VisualElement element in _reporting)
        {
            if (element.panel == panel) element.ReportGeometry();
        }
    }

    private static VisualElement? HiddenAncestor(VisualElement element)
    {
        VisualElement? above = element;
        while (above != null && above.Computed.layout.display != Display.None) above = above.OwnParent;
        return above;
    }

    /// <summary>Marks the way to the element, so that it is found when the hidden ancestor shows again.</summary>
    private static void Postpone(VisualElement element, VisualElement hidden)
    {
        for (VisualElement above = element; above != hidden; above = above.OwnParent!) above.LayoutState.Forget(); // hidden is an ancestor
        hidden.LayoutState.Forget();
    }
}
