namespace Tessary.Tests;

/// <summary>A test interface with the style sheets of the program's widgets.</summary>
internal sealed class WidgetUi : TestUi
{
    public WidgetUi(int width = 800, int height = 600, float scale = 1) : base(width, height, scale) =>
        Root.styleSheets.Add(IDEGUI.UiAssetLink.StyleSheetOfBaseVEUss!); // ships with the program
}
