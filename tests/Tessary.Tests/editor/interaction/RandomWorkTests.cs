/*
 * Plays a seeded run of random gestures in a whole editor and checks after each step that nothing
 * has come apart. The loop lets Act make one gesture, closes the dialogs, comments and fields it
 * left open, then compares the workspace with the store of the sprite and, at intervals, with the
 * project saved and opened again. CheckHistory undoes and redoes everything, at the end of the run
 * and before an ordinary change of sprite. It relies on the outline kept from the moment the
 * sprite was chosen, so whatever changes the sprite must renew that outline too.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Tessary.Blockwork;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.VM;
using Toolkit;
using static Tessary.Core.Locale;
using Field = Tessary.Blockwork.Field;

namespace Tessary.Tests.Editor;

/// <summary>
/// A child who does anything at all, through real gestures, while scripts run. TESSARY_RANDOM_STEPS sets for how long, and
/// TESSARY_RANDOM_SEED which child it is.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class RandomWorkTests : IDisposable
{
    /// <summary>
    /// Twice MostBlocks is the real limit: from 121 blocks on, Act does nothing but open menus on
    /// the scripts until the count has fallen again.
    /// </summary>
    private const int UsualSteps = 150, MostBlocks = 60, DrawingEvery = 37;

    // Not "join": in a loop it grows a text without end, and the clock of a test doesn't cut slow frames short.
    private static readonly string[] Favourites =
    [
        "movesteps", "turnright", "gotoxy", "goto", "xposition", "say", "nextcostume", "whenflagclicked", "broadcast", "wait", "repeat",
        "forever", "if", "else", "stop", "mousedown", "add", "gt", "and", "not", "length", "variable", "setvariableto", "call",
    ];

    /// <summary>
    /// The forever script keeps running and changing a variable after a flag, so edits meet live
    /// scripts. The definition and its call give the random child a custom block with an argument
    /// from the start.
    /// </summary>
    private readonly TestEditor _editor = new(
        "flag forever { right(1) change(n, 1) }", "define(jump %s, height) changey(arg(height))", "call(jump %s, 3)");
    /// <summary>
    /// The choices of the child all draw from this one generator, which is what lets a seed repeat
    /// a run. One more or one fewer draw anywhere shifts those after it, and a known seed then
    /// shows a different child.
    /// </summary>
    private readonly Random _random = new(Setting("TESSARY_RANDOM_SEED", 1));
    /// <summary>
    /// The last eight steps, oldest first, for the messages of failed checks.
    /// </summary>
    private readonly Queue<string> _latest = [];

    /// <summary>The scripts of the sprite when it was chosen; null once the history may have lost its beginning.</summary>
    private string? _whenChosen;

    /// <summary>
    /// Set by a change of language and cleared only with a change of sprite, together with the
    /// outline it belongs to. While it is set, Lasting leaves the places of comments out of the
    /// comparison.
    /// </summary>
    private bool _hasChangedLanguage;

    private WorkspaceSVG Workspace => _editor.Workspace;

    private ProjectScripts Project => new(_editor.Program.Targets);

    public void Dispose() => _editor.Dispose();

    [Fact]
    public void Workspace_scripts_file_and_history_agree_whatever_is_done()
    {
        // Zero or a negative number skips the loop and leaves just the check of the history.
        int steps = Setting("TESSARY_RANDOM_STEPS", UsualSteps);
        // Saving and loading costs much more than a step, so a run of up to 150 steps does it
        // after each one, and a longer run after steps 100, 200 and so on.
        int savingEvery = steps > UsualSteps ? 100 : 1;
        FrameLoop loop = _editor.Program.Loop;
        loop.HasChanged = () => loop.FrameNumber % DrawingEvery == 0; // drawing would take most of the time
        _whenChosen = ScriptOutline.Of(Workspace);
        for (int step = 1; step <= steps; step++)
        {
            // Chosen before Act, because the gestures of the editor ask for it at press, move and
            // release; a change in between would send a finger's release for a mouse's press.
            _editor.UsesFinger = _random.Next(2) == 0;
            // Act runs while this text is built, so a step that throws is not yet in the queue.
            _latest.Enqueue($"{step}: {Act()}");
            if (_latest.Count > 8) _latest.Dequeue();
            // Dialogs and fields are looked for only after these frames, since they may open a
            // little after the gesture.
            _editor.Program.Step(2);
            if (_editor.Root.Q<CreateVariablePanelView>() is { } dialog) Answer(dialog);
            BlockworkStatics.OpenComment?.Blur(); // a pasted or tapped comment waits for its text
            if (_editor.Program.Dialog != null) _editor.Confirm();
            // A tap may have opened a field, whose step of undo lasts until it is closed.
            if (WidgetKit.mOwner is Field { viewBundle: not null }) _editor.Keys(Key.Return);
            else if (DropDownKit.mOwner is Field { viewBundle: not null }) _editor.Keys(Key.Escape);
            // At its limit the history may drop its oldest entries, and undoing everything would
            // no longer lead back to the first outline. Giving up at three quarters leaves room
            // for a step that adds many entries.
            if (Workspace.UndoStack.Count > Blockwork.Workspace.MAX_UNDO * 3 / 4) _whenChosen = null;

            // Between two steps the editor must be at rest: events are on, no group of them is
            // open and no gesture is unfinished. A group left open would join later edits into one
            // step of undo.
            Assert.True(Events.IsEnabled() && Events.group == null && Workspace.currentGesture == null, string.Join('\n', _latest));
            AssertStoreFollows("the store");
            if (step % savingEvery == 0) Same(Project.Outline, Reopened(), "the file");
        }

        CheckHistory();
    }

    /// <summary>
    /// A variable that is missing or is not a whole number gives the usual value.
    /// </summary>
    private static int Setting(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out int value) ? value : usual;

    /// <summary>
    /// Does one random thing and returns its story for the log. The number drawn works as percent:
    /// 2 to 24, for instance, drags from the palette in 23 of 100 steps. The branches rely on their
    /// order, since each takes what the earlier ones left.
    /// </summary>
    private string Act()
    {
        int kind = Workspace.blockDB.Count > MostBlocks * 2 ? 99 : _random.Next(100);
        if (kind < 2) return MakeOrEdit();
        if (kind < 25) return Drop(_editor.Lift(Offered()));
        if (kind < 28) return ChangeSprite();
        if (kind < 35) return ChangeTheView();
        if (kind < 42)
            return Press(Any<Key[]>([[Key.LeftControl, Key.Z], [Key.LeftControl, Key.LeftShift, Key.Z], [Key.LeftControl, Key.V]]));
        if (kind >= 97) return UseMenu(AnywhereOnScripts());

        // An open palette is tapped away near the right edge before the blocks in reach are
        // collected below.
        if (_editor.Tabs.flyoutIsShowing) _editor.Tap(AnywhereOnScripts() with { X = Workspace.RootView!.worldBound.xMax - 20 });
        // Without comments, 42 to 47 fall through and lift a block like 48 to 71, so that share
        // grows from 24 to 30 percent.
        if (kind < 48 && Workspace.topComments.Count > 0) return UseComment(Any(Workspace.topComments));
        // Judged by the grip, since that is the point where Lift and Tap press. The list is also
        // the stock from which ChooseIn and TypeInto take their fields.
        List<BlockSvg> inReach = [.. Workspace.GetAllBlocks(true).Cast<BlockSvg>().Where(block => IsInReach(_editor.Grip(block)))];
        if (inReach.Count == 0) return UseMenu(AnywhereOnScripts());
        BlockSvg block = Any(inReach);
        if (kind < 72) return Drop(_editor.Lift(block));
        if (kind < 80) return UseMenu(_editor.Grip(block));
        if (kind < 84) return ChooseIn(inReach);
        if (kind < 91) return TypeInto(inReach);

        // The tap comes first because it selects the block that the keys then delete, cut or copy.
        _editor.Tap(block);
        string keys = Press(Any<Key[]>([[Key.Delete], [Key.LeftControl, Key.X], [Key.LeftControl, Key.C]]));
        _editor.Keys(Key.Return); // the tap may have opened a field
        return $"tap {block.realtype}, {keys}";
    }

    private BlockSvg Offered()
    {
        // The underscore makes the whole last word count: "if" finds control_if but not
        // control_if_else, which "else" finds. When the palette of the sprite has no such block,
        // its first one is taken.
        string type = Any(Favourites);
        return _editor.Offered(_editor.Palette.Find(block => block.realtype!.EndsWith("_" + type)) ?? _editor.Palette[0]);
    }

    /// <summary>Hovers over some places where the stack fits, and lets go there or anywhere else.</summary>
    private string Drop(BlockSvg? dragged)
    {
        string story = $"drag {dragged?.realtype}";
        // One to three stops, and none if the lift took hold of nothing.
        for (int stops = _random.Next(1, 4); stops > 0 && dragged is { Dragging: true }; stops--)
        {
            // Collected anew at each stop, because the last one may have moved the blocks on the
            // scripts. Blocks being dragged are left out, or the stack could be offered to itself.
            var pairs = (
                from own in dragged.GetConnections()
                from other in Workspace.GetAllBlocks(true).Where(block => !block.Dragging).SelectMany(block => block.GetConnections())
                where own.IsConnectionAllowed(other) && IsOnScripts(_editor.PlaceOf(other))
                select (own, other)).ToList();
            if (pairs.Count == 0) break;
            var (mine, theirs) = Any(pairs);
            _editor.Approach(mine, theirs);
            story += $" to {theirs}";
        }

        // Of twenty ends, 0 to 3 go elsewhere on the scripts, 4 and 5 anywhere, even off the
        // screen, 6 and 7 to the tabs, 8 leaves the program and 9 lets the other hand interfere.
        // From 10 on, the stack is let go where it hovers.
        int end = _random.Next(20);
        if (end < 4) _editor.MoveTo(AnywhereOnScripts());
        else if (end < 6) _editor.MoveTo(new Vector2(_random.Next(-50, 1330), _random.Next(-50, 850)));
        else if (end < 8) _editor.MoveTo(_editor.Tabs.worldBound.center);
        else if (end < 9) _editor.Program.Leave();
        else if (end < 10) story += ", " + Interrupt();
        // Releases even if nothing is dragged any more, as the press is still open. After end 8
        // this happens while the program is left, and only then does it return.
        _editor.Release();
        if (end == 8) _editor.Program.Return();
        return $"{story}, ending {end}";
    }

    /// <summary>What the other hand may do while a stack is held.</summary>
    private string Interrupt()
    {
        // Uses EditAnother and not ChangeSprite, which would replay the whole history in the
        // middle of the drag.
        int kind = _random.Next(4);
        if (kind == 0) return Press(Any<Key[]>([[Key.LeftControl, Key.Z], [Key.Delete], [Key.Escape]]));
        if (kind == 1) return ChangeTheView();
        if (kind == 2) return EditAnother();
        _editor.Program.Input.Wheel(_random.Next(-3, 4));
        _editor.Program.Step(2);
        return "wheel";
    }

    private string UseMenu(Vector2 place)
    {
        _editor.OpenMenu(place);
        var options = ContextMenu.IsOpen ? ContextMenu.currentOptions!.Where(each => each.enabled).ToList() : [];
        // Null if no menu came up or none of its entries can be chosen; Escape then closes
        // whatever is there.
        string? chosen = options.Count == 0 ? null : Any(options).text;
        if (chosen != null) _editor.Choose(chosen);
        else _editor.Keys(Key.Escape);
        _editor.Root.panel!.focusedElement?.Blur(); // a new comment waits for its text
        return $"menu: {chosen}";
    }

    /// <summary>Opens the dialog of a custom block or a variable from the palette.</summary>
    private string MakeOrEdit()
    {
        // Custom blocks come up twice as often as variables. If the palette already has one, its
        // menu is used, otherwise the button that makes one. A dialog opened here is answered by
        // the loop of the test, not by this method.
        string type = Any(["procedures_call", "procedures_call", "data_variable"]);
        if (_editor.Palette.Find(block => block.realtype == type) is { } made) return UseMenu(_editor.Grip(_editor.Offered(made)));
        string key = type == "data_variable" ? "CREATE_VARIABLE" : "CREATE_PROCEDURE";
        VisualElement button = _editor.Toolbox.Flyout.buttons.First(each => each.RecycleKey == key).View!;
        _editor.Reveal(button);
        _editor.Tap(button);
        return key;
    }

    /// <summary>Types a name, or gives a custom block one part more or less.</summary>
    private void Answer(CreateVariablePanelView dialog)
    {
        _editor.Program.Step(3);
        // Without a preview the dialog asks for a name. With one, the draw of 1 to 3 keeps the
        // parts between one and four: a single part always gets another, two do so in two of three
        // cases, three in one of three, and four lose their last.
        if (dialog.Preview is not { fieldList: var fields }) _editor.Program.Input.Type(Any(["n", "score", "a < b & 中"]));
        else if (_random.Next(1, 4) >= fields.Count) _editor.Tap(dialog.Q($"FieldAddBtn{_random.Next(3)}")!);
        else _editor.Tap(fields[^1].deleteBtn);
        _editor.Program.Step();
        _editor.Keys(Key.Return);
    }

    private string ChooseIn(List<BlockSvg> blocks)
    {
        if (TapAny<FieldDropdown>(blocks) is not { viewBundle.customEditor: DropdownMenuView menu }) return "no menu to choose in";
        _editor.Program.Step(3);
        // Rows scrolled out of the menu still have a place, but a tap there would hit something
        // else.
        var rows = menu.QueryAll<DropdownMenuItemView>().Where(row => menu.worldBound.Contains(row.worldBound.center)).ToList();
        if (rows.Count == 0) return "nothing to choose";
        DropdownMenuItemView chosen = Any(rows);
        _editor.Tap(chosen);
        return $"choose {chosen.label.text}";
    }

    /// <summary>Null when the blocks have no such field in reach.</summary>
    private T? TapAny<T>(List<BlockSvg> blocks) where T : Field
    {
        List<T> fields = [.. blocks.SelectMany(block => block.inputList).SelectMany(input => input.fieldRow).OfType<T>()];
        fields.RemoveAll(field => !IsInReach(field.View!.worldBound.center));
        if (fields.Count == 0) return null;
        T tapped = Any(fields);
        _editor.Tap(tapped.View!);
        return tapped;
    }

    private string UseComment(IComment comment)
    {
        // A comment is either a bubble itself or belongs to a block and has one. Only the top bar
        // and the resize group are dragged; the other parts get a plain tap.
        var view = (ZedavuzBubbleView)((comment as IBubble) ?? ((ZedavuzBlockComment)comment).Bubble!).GetViewRoot()!;
        VisualElement part = Any([view.TopBar, view.ResizeGroup, view.MinimizeArrow, view.DeleteIcon, view.contentContainer]);
        if (!IsOnScripts(part.worldBound.center)) return "a comment out of reach";
        _editor.Press(part.worldBound.center);
        if (part == view.TopBar || part == view.ResizeGroup) _editor.MoveTo(AnywhereOnScripts());
        _editor.Release();
        _editor.Program.Input.Type("note");
        _editor.Keys(Key.Escape);
        return "comment: " + part.name;
    }

    private string TypeInto(List<BlockSvg> blocks)
    {
        if (TapAny<FieldTextInput>(blocks) == null) return "nothing to type into";
        string text = Any(["7", "-0.5", "", "a < b & 中"]);
        _editor.Program.Input.Type(text);
        _editor.Program.Step();
        // Half the time a tap in the corner of the tabs ends the typing; otherwise the loop of the
        // test closes the field with Return, so both ways are tried.
        if (_random.Next(2) == 0) _editor.Tap(_editor.Tabs.worldBound.position + Vector2.One);
        return $"type {text}";
    }

    private string Press(Key[] keys)
    {
        _editor.Keys(keys);
        return string.Join('+', keys);
    }

    private string ChangeTheView()
    {
        Context context = _editor.Program.Context;
        // 3 and 4 both use the flag, so scripts are started or stopped in two of five cases.
        int kind = _random.Next(5);
        if (kind == 0) context.CurrentLocale = context.CurrentLocale == LocaleLanguage.en ? LocaleLanguage.zh : LocaleLanguage.en;
        else if (kind == 1) Workspace.RootView!.SetScale(Any([0.58f, 0.83f, 1.2f]));
        else if (kind == 2) Workspace.RootView!.ZoomReset();
        else _editor.Program.Flag();
        _hasChangedLanguage |= kind == 0;
        return $"view {kind}";
    }

    private string ChangeSprite()
    {
        // Must come before the change: the history is that of the current sprite, and EditAnother
        // replaces the outline it is measured against.
        CheckHistory();
        return EditAnother();
    }

    private string EditAnother()
    {
        // Needs an original besides the current one, because Any fails on an empty list.
        RenderedTarget next = Any(Project.Originals.Where(target => target != _editor.Program.Targets.CurrentTarget).ToList());
        // The change goes first, so that the outline taken next is that of the newly chosen
        // sprite.
        _editor.Program.Targets.ChangeTarget(next.Sprite, false, false);
        (_whenChosen, _hasChangedLanguage) = (ScriptOutline.Of(Workspace), false);
        return "edit " + next.GetName();
    }

    private void CheckHistory()
    {
        // Taken before the first undo, as the goal that redoing has to reach. The workspace is
        // thus left as it was found.
        string latest = ScriptOutline.Of(Workspace);
        int undone = 0;
        for (; Workspace.HasUndoStack(); undone++)
        {
            Replay(redo: false);
            AssertStoreFollows($"the store after {undone + 1} times undo");
        }

        if (_whenChosen != null) Same(Lasting(_whenChosen), Lasting(ScriptOutline.Of(Workspace)), "undoing everything");
        // Redoes just as often as was undone here. The child may have undone something before, and
        // redoing that as well would overshoot the latest outline.
        for (; undone > 0; undone--) Replay(redo: true);
        Same(Lasting(latest), Lasting(ScriptOutline.Of(Workspace)), "redoing everything");
        AssertStoreFollows("the store after redo");
    }

    /// <summary>Comments follow the edges of their blocks, which another language moves for good.</summary>
    private string Lasting(string outline) => _hasChangedLanguage ? Regex.Replace(outline, @" at -?\d+,-?\d+", "") : outline;

    /// <summary>A child leaves time for a layout between two steps.</summary>
    private void Replay(bool redo)
    {
        Workspace.Undo(redo);
        _editor.Root.panel!.SettleLayout();
    }

    /// <summary>Saves the project and opens it in a scene without a screen.</summary>
    private string Reopened()
    {
        // Kept before the second scene is made, as making it or loading into it replaces these
        // shared values.
        var editing = (Workspace, Variables.RenameVariableCallback, Variables.DeleteVariableCallback);
        Task<byte[]> saving = ProjectSaver.SaveProjectSb3(_editor.Program.Context, null);
        _editor.Program.Until(() => saving.IsCompleted);
        string outline;
        using (var other = new Context(_editor.Program.Context.clock))
        {
            var opening = ProjectLoader.LoadProject(saving.Result, other);
            _editor.Program.Until(() => opening.IsCompleted);
            Assert.True(opening.Result.success, opening.Result.project.errorMsg);
            // The text is read while the second scene still lives; it is disposed at the end of
            // this block.
            outline = new ProjectScripts(other.targetManager).Outline;
        }

        // The two scenes share what only one should have.
        (BlockworkStatics.currentWorkspace, Variables.RenameVariableCallback, Variables.DeleteVariableCallback) = editing;
        return outline;
    }

    /// <summary>
    /// Compares the blocks of the editor with those the program runs; both become text by the same
    /// rules.
    /// </summary>
    private void AssertStoreFollows(string what) =>
        Same(ScriptOutline.Of(Workspace), ScriptOutline.Of(_editor.Program.Targets.CurrentTarget!.blocks!), what);

    private void Same(string expected, string actual, string what)
    {
        if (expected == actual) return;
        string[] wanted = expected.Split('\n'), found = actual.Split('\n');
        // Except compares sets of lines. If nothing is listed under either heading, the texts
        // differ only in the order of lines or in how often equal ones occur.
        Assert.Fail(string.Join('\n', [$"Wrong: {what}, after", .. _latest, "missing:", .. wanted.Except(found), "too many:",
            .. found.Except(wanted)]));
    }

    /// <summary>
    /// The list must not be empty: Next(0) gives 0, and there is no item 0 to take.
    /// </summary>
    private T Any<T>(IReadOnlyList<T> items) => items[_random.Next(items.Count)];

    /// <summary>Clear of the zoom buttons and the scroll bars.</summary>
    private Rect ScriptArea => Workspace.RootView!.worldBound.Inflate(-60);

    private bool IsOnScripts(Vector2 place) => ScriptArea.Contains(place);

    private bool IsInReach(Vector2 place) => IsOnScripts(place) && !IsUnderComment(place);

    /// <summary>
    /// Pick gives the element on top at that place; if it lies in the canvas of the bubbles, a
    /// press would hit a comment and not the block.
    /// </summary>
    private bool IsUnderComment(Vector2 place) => Workspace.GetBubbleCanvas()!.Contains(_editor.Root.panel!.Pick(place));

    private Vector2 AnywhereOnScripts() => ScriptArea.position + ScriptArea.size * new Vector2(_random.NextSingle(), _random.NextSingle());

    private readonly record struct ProjectScripts(TargetManager Targets)
    {
        public IEnumerable<RenderedTarget> Originals =>
            Targets.targets.Where(target => target is { isOriginal: true, drawableType: DRAW_TYPE.RENDER_TARGET });

        /// <summary>
        /// Sorted by name, so that the order of the targets in the two scenes doesn't matter.
        /// </summary>
        public string Outline =>
            string.Join('\n', Originals.OrderBy(target => target.GetName()).Select(target => ScriptOutline.Of(target.blocks!)));
    }
}
