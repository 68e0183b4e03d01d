using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The choices of a dropdown field, with a check mark at the present one.</summary>
internal sealed class DropdownMenuView : MenuView
{
    public new const string newUssClassName = "blockwork-dropdown-menu";

    private readonly Dictionary<string, DropdownMenuItemView> itemMap = [];
    private string? currentItemId;

    /// <summary>The list has scrolled since it was last pressed.</summary>
    private bool rolling;

    public DropdownMenuView() : this(0) { }

    public DropdownMenuView(float initScroll)
    {
        AddToClassList(newUssClassName);
        verticalScroller.valueChanged += OnScroll;
        AddManipulator(new DropdownMenuManipulator(this));
        AddManipulator(new DropdownMenuInitScrollManipulator(this, initScroll));
    }

    public event Action<float>? OnScrollEvent;

    /// <summary>Raised with the id of the chosen row.</summary>
    public event Action<string>? ItemClickEvent;

    /// <summary>The id of the checked row.</summary>
    public string? value
    {
        get => currentItemId;
        set
        {
            if (value == currentItemId) return;
            string? old = currentItemId;
            SetValueWithoutNotify(value);
            if (panel != null) SendEvent(new ChangeEvent<string?>(old, value));
        }
    }

    /// <summary>Of the texts and the check mark, for rows that are added from now on.</summary>
    public SKColor Ink { get; set; } = SKColors.White;

    public void AddAMenuItem(string id, string content, bool visible, bool canCheck)
    {
        var item = new DropdownMenuItemView { name = id, CanCheck = canCheck };
        item.SetContent(id, content);
        item.SetInk(Ink);
        item.Display(visible);
        item.ItemClickEvent += OnItemClick;
        Add(item);
        itemMap[id] = item;
    }

    public void SetValueWithoutNotify(string? id)
    {
        if (id == null || itemMap.GetValueOrDefault(id) is not { CanCheck: true } item) return;
        if (currentItemId != null) itemMap[currentItemId].value = false;
        item.value = true;
        currentItemId = id;
    }

    private void OnItemClick(string id, string content)
    {
        if (rolling) return;
        itemMap[id].Select();
        value = id;
        ItemClickEvent?.Invoke(id);
    }

    private void OnScroll(float offset)
    {
        OnScrollEvent?.Invoke(offset);
        rolling = true;
    }

    /// <summary>Each press may choose again.</summary>
    private sealed class DropdownMenuManipulator(DropdownMenuView menu) : Manipulator
    {
        protected override void OnAttached() => Listen<PointerDownEvent>(OnDown, TrickleDown.TrickleDown);

        private void OnDown(PointerDownEvent e)
        {
            if (e.pointerType != PointerType.Mouse) menu.rolling = false;
        }
    }

    /// <summary>Scrolls to the first offset as soon as the rows are laid out: before that there is nothing to scroll.</summary>
    private sealed class DropdownMenuInitScrollManipulator(DropdownMenuView menu, float initScroll) : Manipulator
    {
        private bool scrollWaitSet = true;

        protected override void OnAttached()
        {
            Listen<GeometryChangedEvent>(menu.contentViewport, OnLaidOut);
            Listen<GeometryChangedEvent>(menu.contentContainer, OnLaidOut);
        }

        private void OnLaidOut(GeometryChangedEvent e)
        {
            if (!scrollWaitSet) return;
            menu.scrollOffset = new(0, initScroll);
            scrollWaitSet = menu.scrollOffset.Y != initScroll;
        }
    }
}
