/*
 * Builds one clickable row for each font name and passes the name of the clicked row through
 * OnChooseFont to the owner's callback.
 */
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The names of the fonts, for a pop-up.</summary>
internal sealed class PaintFontList : VisualElement
{
    public PaintFontList()
    {
        this.AddStyleSheet(UiAssetLink.StyleSheetOfPaintFontListUss);
        InitFontList();
    }

    /// <summary>
    /// Each name is both the text of its row and the value that the callback gets, so changing one
    /// changes what the owner receives.
    /// </summary>
    public IReadOnlyList<string> FontArray { get; } = ["Sans Serif", "Serif", "Handwriting", "Marker", "Curly", "Pixel", "中文", "日本语", "韩语"];

    public Action<string>? ChooseFontCallback { get; set; }

    public void OnChooseFont(string font) => ChooseFontCallback?.Invoke(font);

    private void InitFontList()
    {
        // Rows are given the method, not the callback, so ChooseFontCallback may be set or
        // replaced after the list is built.
        foreach (string font in FontArray) Add(new PaintFontListItem { Font = font, ClickCallback = OnChooseFont });
    }
}

internal sealed class PaintFontListItem : VisualElement
{
    private readonly Label _fontLabel = new() { pickingMode = PickingMode.Ignore };

    public PaintFontListItem()
    {
        AddToClassList("paint-font-list-item");
        Add(_fontLabel);
        AddManipulator(new ButtonManipulator(OnClick));
    }

    public string Font { get => _fontLabel.text; set => _fontLabel.text = value; }

    public Action<string>? ClickCallback { get; set; }

    public void OnClick() => ClickCallback?.Invoke(Font);
}
