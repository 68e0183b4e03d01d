/*
 * Checks how monitors, the on-stage readouts of variables and lists, are placed, drawn and changed
 * by hand. The first test calls the layout object alone; the others build a TestScreen, store a
 * small script that brings a variable or list into being, show it through monitorManager, and step
 * frames so that the view catches up. Most then send pointer or key input, or change the value,
 * and compare the views in ReadoutPanel with the records and values behind them. Bounds come from
 * the views in panel units and are multiplied by Panel.scale before they serve as input points.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Tests.Blocks;
using Tessary.VM;
using Toolkit;

namespace Tessary.Tests.Ide;

[Collection(EditorCollection.Name)]
public sealed class MonitorViewTests
{
    [Fact]
    public void Monitors_find_free_places_and_come_back_to_theirs()
    {
        // Positions and sizes here are in stage units; the stage is 333 wide and 250 high.
        var layout = new StageView.MonitorLayoutManipulator();
        Vector2 size = new(45, 16);
        Rect first = layout.GetInitialPosition("a", size);
        Assert.Equal(new Rect(2.8f, 2.8f, 45, 16), first);
        layout.AddMonitorRect("a", first, savePosition: false);
        Rect second = layout.GetInitialPosition("b", size);
        // The second monitor goes below the first at the same x: 2.8 + height 16 + gap 2.8 = 21.6.
        // Rounding to tenths removes the float error of that sum.
        Assert.Equal(new Vector2(2.8f, 21.6f), Vector2.Round(second.position * 10) / 10);
        layout.AddMonitorRect("b", second, savePosition: false);

        // The moved place outlives RemoveMonitorRect, so a gets (200, 100) back although the
        // corner at (2.8, 2.8) is free again.
        layout.MoveMonitorRect("a", new(200, 100));
        layout.RemoveMonitorRect("a");
        Assert.Equal(new Vector2(200, 100), layout.GetInitialPositionPrioritySlot("a", size).position);
        // b now covers x 210 to 255 and y 105 to 121, which overlaps the remembered 200 to 245 by
        // 100 to 116. So a falls back to the first free place.
        layout.MoveMonitorRect("b", new(210, 105));
        Assert.Equal(new Vector2(2.8f, 2.8f), layout.GetInitialPositionPrioritySlot("a", size).position); // its place is taken

        // Spans x from -60 to -15 and starts at y 300, so no part of it lies on the stage. This
        // overload takes the wanted rectangle itself instead of a name.
        Rect lost = new(-60, 300, 45, 16); // where some projects keep monitors out of sight
        Assert.Equal(new Vector2(2.8f, 2.8f), layout.GetInitialPositionPrioritySlot(lost).position);

        // No place can hold 400 by 300, yet a position must come back; only its corner has to lie
        // on the stage.
        Rect large = layout.GetInitialPosition("c", new(400, 300)); // larger than the stage
        Assert.True(large is { x: >= 0 and < 333, y: >= 0 and < 250 });
    }

    [Fact]
    public void Variable_changes_its_look_place_and_value_by_hand()
    {
        using var screen = new TestScreen();
        screen.Screen.IsEditing = true;
        screen.Store(screen.Backdrop, "flag set(speed, 5)");
        Variable speed = screen.Variable("speed");
        screen.Context.monitorManager.VariableShow(speed);
        screen.Step();
        // The test keeps this view and the record below throughout, so a change of mode has to
        // update them in place instead of replacing them.
        var view = (StageViewNormalReadout)screen.Stage.ReadoutPanel[0];
        MonitorRecord record = screen.Context.monitorManager.monitorState[speed.id];

        string looks = record.mode;
        for (int i = 0; i < 3; i++)
        {
            // Measured anew in each round, since a change of look can move the middle.
            Vector2 middle = view.Q("ValueBackground")!.worldBound.center * screen.Panel.scale;
            screen.Screen.Change(() =>
            {
                // Two clicks on one spot switch to the next mode: default to large, large to
                // slider, slider back to default.
                screen.Input.Click(middle.X, middle.Y);
                screen.Input.Click(middle.X, middle.Y);
                screen.Step(60);
            });
            looks += " " + record.mode;
            // Only the second round ends on the slider. Dragging from its centre to its right edge
            // sets 100, and the assertion after the loop shows that the value outlasts the return
            // to the default look.
            if (record.mode != "slider") continue;
            Rect slider = view.Q<StrongerSlider>()!.worldBound;
            Vector2 end = new(slider.xMax, slider.center.Y);
            screen.Screen.Change(() => screen.Drag(slider.center * screen.Panel.scale, end * screen.Panel.scale));
        }
        Assert.Equal("default large slider default", looks);
        Assert.Equal(100, speed.value.DoubleValue);

        Vector2 start = view.worldBound.center * screen.Panel.scale;
        screen.Input.MoveTo(start.X, start.Y);
        screen.Input.Press();
        // Holding the button for 80 steps without moving brings up a menu, whose entry at index 1
        // sets the large look.
        screen.Step(80);
        screen.Input.Release();
        screen.Step();
        VisualElement large = screen.Screen.Root!.QueryAll<LocNormalFoldoutItem>()[1];
        screen.Screen.Change(() => screen.Click(large));
        Assert.Equal("large", record.mode);

        start = view.worldBound.center * screen.Panel.scale;
        screen.Screen.Change(() => screen.Drag(start, start + new Vector2(2000, 0)));
        Assert.Equal(333, record.x + view.layout.width, 0.1f); // it stops at the edge

        start = view.worldBound.center * screen.Panel.scale;
        screen.Drag(start, start + new Vector2(0, 2000));
        // The look changes while the monitor touches the lower edge. Its y plus its new height
        // must still come to 250, so y has to follow any change of height.
        Vector2 low = view.Q("ValueBackground")!.worldBound.center * screen.Panel.scale;
        screen.Input.Click(low.X, low.Y);
        screen.Input.Click(low.X, low.Y);
        screen.Step(60);
        Assert.Equal(("slider", 250), (record.mode, MathF.Round(record.y + view.layout.height, 1))); // the slider can be reached
    }

    [Fact]
    public void Lists_that_find_no_room_end_at_the_edge_of_the_stage()
    {
        using var screen = new TestScreen();
        // Each script adds to a list of its own, so five list monitors compete for the stage and
        // the last, at index 4, hangs over the lower edge.
        foreach (string name in (string[])["a", "b", "c", "d", "e"])
        {
            screen.Store(screen.Backdrop, $"flag add(x, {name})");
            screen.Context.monitorManager.VariableShow(screen.Variable(name));
        }
        screen.Stage.Q("ToolBar")!.pickingMode = PickingMode.IgnoreSubtree; // it lies over the place below the stage
        screen.Step();
        Rect last = screen.Stage.ReadoutPanel[4].worldBound, stage = screen.Stage.ReadoutPanel.worldBound;
        // The list must reach more than 10 units below the stage, or the probe 5 units below could
        // miss it simply because the list had ended. This way only clipping at the edge explains
        // the different results.
        Assert.True(last.yMax > stage.yMax + 10);
        Assert.True(IsListAt(stage.yMax - 5));
        Assert.False(IsListAt(stage.yMax + 5));

        // Pick takes panel coordinates, so worldBound is used here without Panel.scale. A hit on a
        // child of the list counts as the list.
        bool IsListAt(float y) => screen.Stage.ReadoutPanel[4].Contains(screen.Panel.Pick(new Vector2(last.center.X, y)));
    }

    [Fact]
    public void Text_without_end_shows_its_beginning()
    {
        using var screen = new TestScreen();
        screen.Store(screen.Backdrop, "flag set(speed, 5)");
        screen.Context.monitorManager.VariableShow(screen.Variable("speed"));
        // Set directly on a variable that is already shown, so the monitor has to notice the
        // change by itself.
        screen.Variable("speed").value = new string('x', 10_000_000);
        screen.Step(3);
        string text = screen.Stage.ReadoutPanel[0].Q<LabelWithScroller>("ValueLabel")!.LabelView.text;
        // The lower bound rules out an empty or nearly empty label, the upper one a label that
        // holds the whole value.
        Assert.InRange(text.Length, 100, 20_000);
        Assert.StartsWith("xxx", text);
    }

    [Fact]
    public void A_list_that_rests_takes_no_memory_and_shows_the_next_change()
    {
        using var screen = new TestScreen();
        screen.Store(screen.Backdrop, "flag add(x, items)");
        Variable items = screen.Variable("items");
        items.value = new DataStruct([1234.5, "word", 99999]);
        screen.Context.monitorManager.VariableShow(items);
        // Lets the view build its rows first, so that the measured updates meet a list at rest.
        screen.Step(3);

        Assert.Equal(0, Allocations.AllocatedBy(screen.Context.monitorManager.Update, times: 100));
        // Changes an entry inside the same list object, so comparing list references alone would
        // miss it. Q returns the first row, which shows this entry.
        items.value.ListValue![0] = 7;
        screen.Step();
        Assert.Equal("7", screen.Stage.Q<StageViewListReadoutItem>()!.TextField.value);
    }

    [Fact]
    public void Endless_titles_items_and_questions_stay_in_their_boxes_and_lose_nothing()
    {
        using var screen = new TestScreen();
        string endless = new('x', 10_000_000);
        screen.Store(screen.Backdrop, "flag add(x, items)");
        Variable items = screen.Variable("items");
        items.value = new DataStruct([endless]);
        screen.Context.monitorManager.VariableShow(items);
        var view = (StageMonitorListReadout)screen.Stage.ReadoutPanel[0];
        view.Title = endless;
        AnswerView box = screen.Stage.CreateAnswerBox(endless);
        screen.Step();
        Assert.InRange(view.Q("TitleLabel")!.worldBound.xMax, 0, view.worldBound.xMax);
        Assert.InRange(box.worldBound.y, screen.Stage.worldBound.y, screen.Stage.worldBound.yMax);
        Assert.InRange(box.Q("Title")!.worldBound.xMax, 0, screen.Stage.worldBound.xMax);
        Assert.All(screen.Stage.QueryAll<Label>(), label => Assert.InRange(label.text.Length, 0, 3000));
        box.Hide();

        screen.Click(view.Q("ItemBackground")!);
        screen.Step();
        // The row displays only a shortened text. If leaving the field wrote that back, the length
        // would drop from 10,000,000 to 3000 or less; an appended letter would make it 10,000,001.
        screen.Input.Type("y");
        screen.Click(screen.OnStage(100, -100));
        Assert.Equal(endless.Length, items.value.ListValue![0].ToString().Length);
    }

    [Fact]
    public void List_is_written_on_the_stage_only_while_the_project_is_edited()
    {
        using var screen = new TestScreen();
        screen.Screen.IsEditing = true;
        screen.Store(screen.Backdrop, "flag repeat(20) { add(x, items) }");
        Variable items = screen.Variable("items");
        screen.Context.monitorManager.VariableShow(items);
        screen.Click(screen.Stage.StartBtn);
        var view = (StageMonitorListReadout)screen.Stage.ReadoutPanel[0];
        Assert.Equal("length=20", view.Q<Label>("Length")!.text);

        Vector2 middle = view.worldBound.center * screen.Panel.scale;
        // A drag that starts in the middle scrolls the content and leaves the monitor in its
        // place.
        screen.Drag(middle, middle - new Vector2(0, 150));
        Assert.True(view.Q<VerticalGirdListView>()!.scrollOffset.Y > 0);
        Assert.Equal(new Vector2(2.8f, 2.8f), view.translate);

        Vector2 corner = view.Q("ScaleController")!.worldBound.center * screen.Panel.scale;
        screen.Screen.Change(() => screen.Drag(corner, corner + new Vector2(100, 2000)));
        // Pixels per stage unit. Dragging 100 pixels to the right widens the list from 65 by 100 /
        // layerUnit: at 2 pixels a unit that would be 65 + 50 = 115.
        float layerUnit = screen.Stage.ReadoutPanel.scale.X * screen.Panel.scale;
        Assert.Equal(65 + 100 / layerUnit, view.layout.width, 0.5f);
        Assert.Equal(250, view.translate.Y + view.layout.height, 0.5f); // down to the edge of the stage

        screen.Screen.Change(() => screen.Click(view.Q("AddBtn")!));
        screen.Step(3); // fields take the focus a moment later
        // Scrolls before the field is left, so the text must reach the item it was typed for,
        // index 20, and not the one its row shows afterwards.
        screen.Screen.Change(() =>
        {
            screen.Input.Type("苹果");
            screen.Step();
            Scroll(-20); // the row shows another item now
        });
        Assert.Equal("苹果", items.value.ListValue![20].ToString());
        Scroll(20);

        // Row numbers start at 1, so row 20 is index 19, the last item the script added. Deleting
        // it moves the typed item from index 20 to 19 and the count from 21 to 20.
        screen.Click(Row("20").Q("ItemBackground")!);
        screen.Screen.Change(() => screen.Click(Row("20").Q("DeleteBtn")!));
        Assert.Equal((20, "苹果"), (items.value.ListValue.Count, items.value.ListValue[19].ToString()));

        screen.Screen.IsEditing = false;
        screen.Step();
        screen.Click(Row("20").Q("ItemBackground")!);
        screen.Step();
        screen.Input.Type("no");
        screen.Step();
        Assert.Equal("苹果", items.value.ListValue[19].ToString());
        Assert.False(view.Q("AddBtn")!.resolvedStyle.display == Display.Flex);

        // Turns the wheel over middle, which was measured before the resize; the point still lies
        // over the list, which has only grown since.
        void Scroll(float steps)
        {
            screen.Input.MoveTo(middle.X, middle.Y);
            screen.Input.Wheel(steps);
            screen.Step();
        }

        // Single throws unless exactly one row carries the number, so the wanted item has to be
        // scrolled into view first.
        StageViewListReadoutItem Row(string number) =>
            view.QueryAll<StageViewListReadoutItem>().Single(row => row.Q<Label>("IndexLabel")!.text == number);
    }
}
