/*
 * Taps one control twice in a running editor and checks after each tap that what it opened is
 * still open. The test passes the control's name to two switches: Control finds the element, first
 * bringing it into reach where needed, and IsOpen reads the state the tap should lead to. Both
 * switches have to know the same names; "variable" takes the default arm in each.
 */
using System.Numerics;
using Tessary.IDEGUI;
using Tessary.Tests.Blocks;
using Tessary.Tests.Editor;
using Toolkit;

namespace Tessary.Tests.Ide;

/// <summary>Children double-click everything. The second click neither undoes the first nor hits what has just appeared.</summary>
[Collection(EditorCollection.Name)]
public sealed class DoubleClickTests
{
    [Theory]
    [InlineData("new sprite")]
    [InlineData("brush")]
    [InlineData("category")]
    [InlineData("variable")]
    [InlineData("full screen")]
    [InlineData("direction")]
    [InlineData("language")]
    [InlineData("vector or bitmap")]
    [InlineData("category", true)]
    [InlineData("brush", true)]
    public void What_a_double_click_opens_stays_open(string control, bool byFinger = false)
    {
        using var editor = new TestEditor();
        // Read once, before the first tap, so the second lands on the same spot even if something
        // new now lies there.
        Vector2 place = Control(editor, control).worldBound.center;
        editor.UsesFinger = byFinger;
        for (int click = 0; click < 2; click++)
        {
            editor.Tap(place);
            // Five steps, well under a tenth of a second at 60 a second, keep the taps close
            // enough for a double click.
            editor.Program.Step(5);
            Assert.True(IsOpen(editor, control), $"after click {click + 1}");
        }

        // A second tap that went through to a freshly opened panel could have added or removed a
        // sprite.
        Assert.Equal("Stage Fox Dog", editor.Program.Names);
    }

    private static VisualElement Control(TestEditor editor, string name)
    {
        UIManager screen = editor.Program.Context.uiManager;
        StageAssetPanelView sprites = screen.StageAssetPanel!;
        switch (name)
        {
            case "new sprite": return sprites.TileAt(3)!;
            case "brush": return sprites.TileAt(1)!.Q("SettingBtn")!;
            case "category": return editor.Tab("Looks");
            case "full screen": return screen.StageViewPanel!.ScaleBtn;
            case "direction": return screen.AttributeContainer!.Q("DirField")!;
            case "language": return editor.Program.Bar.LanguageBtn;
            // This switch sits inside the paint editor, so the way there is walked first. Waiting
            // for vector mode matters: IsOpen takes bitmap mode as the proof that the tap worked.
            case "vector or bitmap":
                editor.Tap(sprites.TileAt(1)!.Q("SettingBtn")!);
                editor.Program.Step(30);
                editor.Tap(editor.Root.Required("MidBtnOfPose"));
                editor.Program.Until(() => editor.Root.Q<PaintEditorView>() is { Editor.IsBitmapMode: false });
                return editor.Root.Required("SwitchButton");
            default:
                VisualElement button = editor.Toolbox.Flyout.buttons.First(each => each.text == "Make a Variable").View!;
                editor.Reveal(button);
                return button;
        }
    }

    private static bool IsOpen(TestEditor editor, string name) => name switch
    {
        "new sprite" => editor.Root.Q<RoleImagePanelView>() != null,
        "brush" => editor.Root.Q<RoleEditorPanelView>() is { IsOpen: true },
        "category" => editor.Tabs.flyoutIsShowing,
        "full screen" => !editor.Program.Context.uiManager.IsEditing,
        "direction" => editor.Root.Q<SimpleAngleFoldoutView>() != null,
        "language" => editor.Program.Context.CurrentLocale == Tessary.Core.Locale.LocaleLanguage.zh,
        "vector or bitmap" => editor.Root.Q<PaintEditorView>()!.Editor.IsBitmapMode,
        _ => editor.Root.Q<Blockwork.CreateVariablePanelView>() != null,
    };
}
