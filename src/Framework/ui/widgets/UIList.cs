using Toolkit;

namespace Tessary.Framework;

/// <summary>Items from packages, one below the other. It scrolls when they don't fit.</summary>
public sealed class UIList : UIComponent
{
    private ScrollView _view = new();

    public UIList() => Add(_view);

    /// <summary>Fills the item for an index.</summary>
    public Action<int, UIComponent>? itemRenderer { get; set; }

    /// <summary>The address of the item for an index; without it, all are <see cref="defaultItem"/>.</summary>
    public Func<int, string>? itemProvider { get; set; }

    /// <summary>Such as "ui://Common/HintItem".</summary>
    public string defaultItem { get; set; } = "";

    /// <summary>The height of the rows of a virtual list.</summary>
    public float itemHeight { get; set; } = 40;

    /// <summary>Setting it fills the items anew.</summary>
    public int numItems
    {
        get;
        set
        {
            field = value;
            if (_view is ListView rows) rows.itemsSource = new byte[value];
            else MakeAllItems();
        }
    }

    /// <summary>From now on only the rows in view have items.</summary>
    public void SetVirtual()
    {
        DisposeItemsOf(_view);
        _view.RemoveFromHierarchy();
        _view = new ListView { fixedItemHeight = itemHeight, makeItem = () => new(), bindItem = AddItem, unbindItem = ClearRow };
        _view.style.flexGrow = 1;
        Add(_view);
        numItems = numItems;
    }

    private static void ClearRow(VisualElement row, int index) => DisposeItemsOf(row);

    private static void DisposeItemsOf(VisualElement holder)
    {
        foreach (UIComponent item in holder.Children().OfType<UIComponent>().ToArray()) item.Dispose();
    }

    private void MakeAllItems()
    {
        DisposeItemsOf(_view);
        for (int i = 0; i < numItems; i++) AddItem(_view, i);
    }

    private void AddItem(VisualElement holder, int index)
    {
        if (UIPackage.CreateObjectFromURL(itemProvider?.Invoke(index) ?? defaultItem) is not { } item) return;
        holder.Add(item);
        itemRenderer?.Invoke(index, item);
    }

    public sealed class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<string> _defaultItem = new("default-item", "");
        private readonly MarkupAttribute<float> _itemHeight = new("item-height", 40);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var list = (UIList)element;
            (list.defaultItem, list.itemHeight) = (_defaultItem.Read(attributes), _itemHeight.Read(attributes));
        }
    }
}
