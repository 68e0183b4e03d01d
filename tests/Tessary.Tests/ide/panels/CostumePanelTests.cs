/*
 * Tests the dialog in which a sprite's costumes and sounds are chosen, ordered, copied, renamed,
 * deleted, uploaded and played. Each test opens it in a TestPanels editor, works on its rows by
 * mouse and keys, and compares the sprite's lists, often after Reopen to see that the change
 * lasts. Dog starts with the four costumes dog, fox, owl and garden, and the Costumes helper
 * writes such a list as one line with the worn costume in brackets. Buttons are found by element
 * name within a row, so a row's index has to fit the list as it is at that moment.
 */
using System.Numerics;
using Engine;
using Tessary.IDEGUI;
using Tessary.Projects;
using Tessary.Tests.Blocks;
using Tessary.VM;

namespace Tessary.Tests.Ide;

[Collection(EditorCollection.Name)]
public sealed class CostumePanelTests
{
    /// <summary>
    /// How long the button is held before the pointer moves, so that a row is picked up. Drags that
    /// are no long press pass 2 instead.
    /// </summary>
    private const int LongPressFrames = 80;

    /// <summary>
    /// The places are the rows that the pointer passes. In the third case garden goes up from 3 to
    /// 0 and back to 1, which pushes the chosen fox from 1 to 2. With a single place the row is
    /// held but not moved, so nothing may change.
    /// </summary>
    [Theory]
    [InlineData(0, new[] { 0, 1, 2 }, "fox owl [dog] garden")]
    [InlineData(1, new[] { 0, 1, 2 }, "[fox] owl dog garden")]
    [InlineData(1, new[] { 3, 2, 1, 0, 1 }, "dog garden [fox] owl")]
    [InlineData(1, new[] { 2 }, "dog [fox] owl garden")]
    public void Held_row_is_moved_and_the_chosen_costume_stays_on(int chosen, int[] places, string costumes)
    {
        using var editor = new TestPanels();
        editor.OpenCostumes();
        editor.Click(editor.Row(chosen), "Index");
        // Choosing a costume counts as a change too, so the flag is cleared after the click; what
        // it says later comes from the drag alone.
        editor.Screen.Sb3Changed = false;
        editor.Drag(LongPressFrames, [.. places.Select(place => editor.Row(place).Q("Index")!.worldBound.center)]);
        Assert.Equal(places.Length > 1, editor.Screen.Sb3Changed);
        editor.Reopen();
        Assert.Equal(costumes, Costumes(editor.Dog));
    }

    [Fact]
    public void Costumes_are_copied_renamed_and_deleted_and_blocks_follow()
    {
        using var editor = new TestPanels(["flag costume(looks_costume(COSTUME:owl))"]);
        editor.OpenCostumes();
        // The copy is put behind its source, gets the next free name and is worn at once.
        editor.Click(editor.Row(1), "LeftBtnOfPose");
        Assert.Equal("dog fox [fox2] owl garden", Costumes(editor.Dog));
        // Row 3 is owl. As fox and fox2 are taken, it becomes fox3.
        editor.Screen.Change(() => editor.Write(editor.Row(3).textField, "fox"));
        Assert.Equal("fox3", editor.Row(3).textField.value);
        // An empty name is refused, so this row is still called fox after the reopening.
        editor.Write(editor.Row(1).textField, "");
        editor.Click(editor.Row(0), "RightBtnOfPose");
        Assert.StartsWith("dog\n", editor.Program.Message);
        editor.Screen.Change(() => editor.Answer(yes: true));

        editor.Reopen();
        Assert.Equal("[fox] fox2 fox3 garden", Costumes(editor.Dog));
        // The script was written for owl. It puts on fox3, which shows that the rename reached the
        // block.
        editor.Program.Flag();
        Assert.Equal("fox fox2 [fox3] garden", Costumes(editor.Dog));
    }

    [Fact]
    public void Last_backdrop_has_no_delete_button()
    {
        using var editor = new TestPanels();
        editor.Program.Click(editor.Tile(0));
        editor.OpenCostumes();
        Assert.Equal(Toolkit.Display.None, editor.Row(0).Q("RightBtnOfPose")!.resolvedStyle.display);
        // A copy makes two backdrops, and with that the first may be deleted.
        editor.Click(editor.Row(0), "LeftBtnOfPose");
        Assert.Equal(Toolkit.Display.Flex, editor.Row(0).Q("RightBtnOfPose")!.resolvedStyle.display);
    }

    [Fact]
    public void Painted_work_goes_to_the_costume_it_was_begun_on()
    {
        using var editor = new TestPanels();
        // The edit is bound to index 1, which is fox. Wearing garden afterwards must not lead the
        // new picture or the name there; since owl is taken, the name becomes owl2.
        var edit = new CostumeEdit(editor.Dog, 1);
        editor.Dog.CurrentCostume = 3;
        var picture = new Texture(8, 8);
        edit.Update(NewCostumes.FromPicture(picture, ""));
        Assert.Equal("owl2", edit.Rename("owl"));
        Assert.Equal("dog owl2 owl [garden]", Costumes(editor.Dog));
        Assert.Same(picture, editor.Dog.getCostume(1).NormalTex);
    }

    [Theory]
    [InlineData("whole", "dog fox owl garden [photo]")]
    [InlineData("cut off", "[dog] fox owl garden")]
    [InlineData("text", "[dog] fox owl garden")]
    [InlineData("huge", "[dog] fox owl garden")]
    public void Uploaded_picture_is_added_or_refused_with_a_message(string kind, string costumes)
    {
        using var editor = new TestPanels();
        byte[] whole = ImageCodec.EncodePng(new Texture(960, 100));
        // The path is assigned within the call, so the file written here is the one that the file
        // dialog answers with.
        File.WriteAllBytes(editor.Program.Desktop.ChosenFile = Path.Combine(editor.Folder, "photo.png"), kind switch
        {
            "whole" => whole,
            "cut off" => whole[..(whole.Length / 2)],
            "huge" => [.. "GIF89a"u8, 255, 255, 255, 255, 128, 0, 0, 0, 0, 0, 9, 9, 9, 44, 0, 0, 0, 0, 1, 0, 1, 0, 0, 2, 2, 68, 1, 0, 59],
            _ => [.. "Hello"u8],
        });
        editor.OpenCostumes();
        editor.Click(editor["PoseBtns"], "LocUploadBtn");
        // Ends with either outcome: a message for a refused file, or a fifth costume beside the
        // four of the start.
        editor.Program.Until(() => editor.Program.Dialog != null || editor.Dog.CostumeCount > 4);
        Assert.Equal(kind != "whole", editor.Program.Dialog?.MessageText.text.Contains("photo.png") ?? false);
        editor.Reopen();
        Assert.Equal(costumes, Costumes(editor.Dog));
        if (kind != "whole") return;
        CostumeData photo = editor.Dog.getCostume(4);
        // The picture of 960 x 100 is halved to the stage's width of 480, so it is 50 high and its
        // centre is (240, 25).
        Assert.Equal((480, 240, 25), (photo.NormalTex!.Width, photo.rotationCenterX, photo.rotationCenterY));
    }

    [Theory]
    [InlineData("photo.png", 5)]
    [InlineData("lost.png", 4)]
    [InlineData(null, 4)]
    public void Until_a_picture_is_chosen_the_screen_takes_no_clicks(string? chosen, int costumes)
    {
        using var editor = new TestPanels();
        File.WriteAllBytes(Path.Combine(editor.Folder, "photo.png"), ImageCodec.EncodePng(new Texture(20, 20)));
        // The task stays unfinished until SetResult, which keeps the file dialog open for as long
        // as the test needs.
        var dialog = new TaskCompletionSource<IReadOnlyList<string>?>();
        editor.Program.Desktop.OpenDialog = dialog.Task;
        editor.OpenCostumes();
        // The second click has to be swallowed: photo.png must end in 5 costumes, not 6. The click
        // on another sprite's tile must not change the chosen sprite either.
        for (int i = 0; i < 2; i++) editor.Click(editor["PoseBtns"], "LocUploadBtn");
        editor.Program.Click(editor.Tile(3));
        Assert.Equal(("Dog", true), (editor.Current.GetName(), editor.Dialog.IsOpen));

        dialog.SetResult(chosen is null ? null : [Path.Combine(editor.Folder, chosen)]);
        editor.Program.Until(() => editor.Screen.Root!.Q<ScreenCover>() is null);
        // This file was never written, so a message has to be confirmed before the screen can be
        // used again.
        if (chosen == "lost.png") editor.Program.Click(editor.Program.Dialog!.ConfirmBtn!);
        Assert.Equal(costumes, editor.Dog.CostumeCount);
        editor.Screen.Change(() => editor.Click(editor.Row(1), "Index"));
        Assert.Equal(1, editor.Dog.CurrentCostume);
    }

    /// <summary>
    /// Press and release at one place is a tap; 20 further down it is a stroke. The mask over the
    /// stage has to come and go with the dialog.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(20, true)]
    public void Tap_beside_the_dialog_closes_it_but_a_stroke_does_not(float moved, bool staysOpen)
    {
        using var editor = new TestPanels();
        editor.OpenSounds();
        editor.Drag(2, new Vector2(1200, 300), new Vector2(1200, 300 + moved));
        Assert.Equal((staysOpen, staysOpen), (editor.Dialog.IsOpen, editor.Screen.StageGesture.showMask));
        if (staysOpen) return;
        editor.OpenCostumes();
        Assert.Equal(RoleEditorPanelView.ItemType.Costume, editor.Row(0).curItemType);
    }

    [Fact]
    public void One_sound_plays_at_a_time_until_its_tab_is_left()
    {
        using var editor = new TestPanels();
        // Each sound holds one constant level, so a single sample tells which one is playing, and
        // 0 means silence. Two sounds mixed together would give -0.25.
        editor.Dog.addSound(TestSounds.Level("left", 0.25f));
        editor.Dog.addSound(TestSounds.Level("right", -0.5f));
        editor.OpenSounds();
        // Acts, lets 0.1 seconds of sound be mixed and returns the last sample on the left,
        // rounded to two places.
        float Heard(Action act)
        {
            act();
            editor.Program.Audio.Listen(0.1);
            return MathF.Round(editor.Program.Audio.Left[^1], 2);
        }

        Assert.Equal(0.25f, Heard(() => editor.Click(editor.Row(0), "LeftBtnOfAudio")));
        Assert.Equal(-0.5f, Heard(() => editor.Click(editor.Row(1), "LeftBtnOfAudio")));
        Assert.Equal((false, true), (editor.Row(0).ClassListContains("AudioPause"), editor.Row(1).ClassListContains("AudioPause")));
        // A second click that follows quickly doesn't stop the sound; the one after it does.
        Assert.Equal(-0.5f, Heard(() => editor.Click(editor.Row(1), "LeftBtnOfAudio"))); // a double click
        Assert.Equal(0, Heard(() => editor.Click(editor.Row(1), "LeftBtnOfAudio")));
        // Keeps the next click from being counted together with those before it.
        editor.Program.Wait(1);
        Assert.Equal(-0.5f, Heard(() => editor.Click(editor.Row(1), "LeftBtnOfAudio")));
        Assert.Equal(0, Heard(() => editor.Click("FirstToggleView")));
    }

    [Fact]
    public void Sounds_are_moved_and_deleted()
    {
        using var editor = new TestPanels();
        foreach (string name in (string[])["a", "b", "c"]) editor.Dog.addSound(TestSounds.Level(name, 0));
        editor.OpenSounds();
        Vector2 last = editor.Row(2).Q("Index")!.worldBound.center, first = editor.Row(0).Q("Index")!.worldBound.center;
        // Dragging c to the top gives c, a, b, so row 1 is now a, and deleting it leaves c, b.
        editor.Screen.Change(() => editor.Drag(LongPressFrames, last, first));
        editor.Click(editor.Row(1), "RightBtnOfAudio");
        Assert.StartsWith("a\n", editor.Program.Message);
        editor.Screen.Change(() => editor.Answer(yes: true));
        editor.Reopen();
        Assert.Equal(["c", "b"], editor.Dog.getSounds().Select(sound => sound.name));
    }

    private static string Costumes(RenderedTarget target) => string.Join(
        ' ', target.getCostumes().Select((costume, index) => index == target.CurrentCostume ? $"[{costume.name}]" : costume.name));
}
