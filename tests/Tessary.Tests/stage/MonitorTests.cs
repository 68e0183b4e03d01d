/*
 * Checks the monitors that show values on the stage: their texts and labels, the ids of loaded
 * ones, and how they follow variables, sprites and the edited target. Several tests put a Screen
 * into the context as monitorLayer before a monitor is shown, let monitorManager create readouts
 * through it, and look at what the last Readout was given. After a value changes, Update has to
 * run before the new text can be read there.
 */
using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Tests.Blocks;
using Tessary.Tests.VM;
using Tessary.VM;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.Tests.Stage;

/// <summary>
/// Tests of one xUnit collection don't run at the same time. That matters here because one test
/// creates a MainContext, whose language belongs to the whole program.
/// </summary>
[Collection(EditorCollection.Name)]
public class MonitorTests
{
    /// <summary>
    /// Numbers are rounded for display: x 12.3456789 is cut to six decimals and size 13.5 becomes
    /// 14. Labels begin with the sprite's name only where the value belongs to a sprite, so
    /// backdrop and tempo go without.
    /// </summary>
    [Theory]
    [InlineData("motion_xposition", "12.345679", "cat:x position")]
    [InlineData("motion_direction", "90", "cat:direction")]
    [InlineData("looks_size", "14", "cat:size")]
    [InlineData("looks_costumenumber", "1", "cat:costume number")]
    [InlineData("looks_backdropname", "backdrop", "backdrop name")]
    [InlineData("music_getTempo", "60", "Music: tempo")]
    [InlineData("challenge_attribute_Pickable", "False", "cat:can be picked up")]
    public void Reporter_shows(string viewId, string value, string label)
    {
        using var stage = new TestStage();
        var cat = stage.AddSprite("cat", 100, 100, SKColors.Red);
        cat.X = 12.3456789;
        cat.setSize(13.5);
        Assert.Equal(value, MonitorTexts.GetValue(viewId, cat).ToString());
        Assert.Equal(label, MonitorTexts.GetLabel(viewId, cat.GetName(), LocaleLanguage.en));
    }

    /// <summary>
    /// A variable is looked up by name and type, so "score" asked for as a list gives null although
    /// a scalar has that name. For menus the chosen entry becomes part of the id, and an unknown
    /// entry such as CENTURY gives null, as does a block that reports nothing.
    /// </summary>
    [Theory]
    [InlineData("data_variable", "VARIABLE", "score", "id of score")]
    [InlineData("data_variable", "VARIABLE", "gone", null)]
    [InlineData("data_listcontents", "LIST", "score", null)]
    [InlineData("looks_costumenumbername", "NUMBER_NAME", "name", "looks_costumename")]
    [InlineData("sensing_current", "CURRENTMENU", "DAYOFWEEK", "sensing_current_dayofweek")]
    [InlineData("sensing_current", "CURRENTMENU", "CENTURY", null)]
    [InlineData("motion_movesteps", "STEPS", "10", null)]
    public void Loaded_monitor_is_known_by(string opcode, string field, string value, string? id)
    {
        using var stage = new TestStage();
        stage.Stage.CreateVariable("score", Variable.SCALAR_TYPE, "id of score");
        Assert.Equal(id, MonitorManager.getMonitorId(opcode, new Dictionary<string, string> { [field] = value }, stage.Stage));
    }

    [Theory]
    [InlineData(5.99999999999999, "6")] // sixty tenths
    [InlineData(-0.30000000000000004, "-0.3")]
    [InlineData(0.0000001, "1E-07")]
    [InlineData(1e300, "1E+300")]
    public void Variables_monitor_shows_a_number_as_a_child_expects_it_and_changes_nothing(double number, string shown)
    {
        using var stage = new TestStage();
        var screen = new Screen();
        stage.Context.monitorLayer = screen;
        var sum = stage.Stage.CreateVariable("sum", Variable.SCALAR_TYPE, null, showMonitor: true)!;
        sum.value = number;
        stage.Context.monitorManager.Update();
        // The second half of the pair shows that rounding touches only the text: the variable
        // still holds 5.99999999999999 while the monitor says 6.
        Assert.Equal((shown, number), (screen.Last.Value, sum.value.DoubleValue));
    }

    [Fact]
    public void Variables_monitor_keeps_its_place_and_follows_every_name()
    {
        using var stage = new TestStage();
        var monitors = stage.Context.monitorManager;
        var screen = new Screen();
        stage.Context.monitorLayer = screen;
        var cat = stage.AddSprite("cat", 10, 10, SKColors.Red);
        var lives = cat.CreateVariable("lives", Variable.SCALAR_TYPE, null, showMonitor: true)!;
        Assert.Equal(("cat: lives", "0"), (screen.Last.Title, screen.Last.Value));

        // This place is read back further down as the shares dx 1 and dy 0.5, and again as x 333
        // once the monitor is shown anew.
        monitors.UpdateMonitorPos(lives.id, new Vector2(333, 125));
        lives.value = 7;
        monitors.Update();
        Assert.Equal("7", screen.Last.Value);
        // Calls what the slider would call when moved. The new value is in the variable at once,
        // without an Update.
        screen.Last.SliderValueChangeCallBack!(37);
        Assert.Equal("37", lives.value.StringValue);

        // Hiding removes the readout but keeps the record. Both renames happen while nothing is on
        // screen, so they have to reach the record, or showing the monitor again would bring back
        // the old title.
        monitors.VariableHide(lives);
        Assert.True(screen.Last.IsRemoved);
        cat.SetName("dog");
        cat.RenameVariable(lives.id, "hp");
        var record = monitors.hasShowMonitors[lives.id];
        Assert.Equal(("dog", "hp", 1f, 0.5f, false),
            (record.spriteName, record.params_!["VARIABLE"], record.dx, record.dy, record.visible));

        monitors.VariableShow(lives);
        Assert.Equal(("dog: hp", 333f), (screen.Last.Title, screen.Last.Position.X));
        // The variable belongs to the sprite, so its monitor goes too, and this time the record
        // goes with the readout.
        stage.Manager.Remove(cat);
        Assert.True(screen.Last.IsRemoved);
        Assert.Empty(monitors.hasShowMonitors);
    }

    [Theory]
    [InlineData("motion_xposition", "_xposition", "cat:x 坐标")]
    [InlineData("looks_costumenumbername", "_looks_costumenumber", "cat:造型编号")]
    public void Ticking_a_reporter_shows_it_for_the_edited_sprite(string type, string id, string title)
    {
        using var program = new MainContext(new TestClock()); // the language is the program's
        using var stage = new TestStage();
        var monitors = stage.Context.monitorManager;
        var cat = stage.AddSprite("cat", 10, 10, SKColors.Red);
        // A ticked block shows its value for the current target, so the cat has to be chosen
        // before the click.
        stage.Manager.CurrentTarget = cat;
        stage.Context.currentLanguage = LocaleLanguage.zh;
        var screen = new Screen();
        stage.Context.monitorLayer = screen;
        var block = new WorkspaceSVG(new Options(), null).NewBlock(type, null);

        monitors.onCheckboxClicked(block, true);
        // The key is the sprite's id followed by a suffix for the value, so each sprite has a
        // record of its own. This is why the same block counts as ticked for the cat but not for
        // the stage below.
        var record = monitors.monitorState[cat.id + id];
        Assert.Equal((cat.id, "cat", MonitorViewType.Default), (record.targetId, record.spriteName, record.viewType));
        Assert.Equal(title, screen.Last.Title);
        Assert.True(monitors.IsBlockChecked(block));
        stage.Manager.CurrentTarget = stage.Stage;
        Assert.False(monitors.IsBlockChecked(block));
        stage.Manager.CurrentTarget = cat;
        monitors.onCheckboxClicked(block, false);
        Assert.False(monitors.IsBlockChecked(block));
    }

    /// <summary>
    /// Update may run very often, so a hundred rounds over unchanged values must allocate nothing
    /// at all. The change of x afterwards shows that Update does look at the values and isn't
    /// merely idle.
    /// </summary>
    [Fact]
    public void Monitors_of_values_that_rest_take_no_memory()
    {
        using var stage = new TestStage();
        var monitors = stage.Context.monitorManager;
        var screen = new Screen();
        stage.Context.monitorLayer = screen;
        stage.Stage.CreateVariable("score", Variable.SCALAR_TYPE, null, showMonitor: true)!.value = 1234.5;
        var cat = stage.AddSprite("cat", 10, 10, SKColors.Red);
        cat.X = 123.25;
        monitors.requestAddMonitor(new MonitorRecord { id = "x", opcode = "motion_xposition", targetId = cat.id }, false);

        Assert.Equal(0, Allocations.AllocatedBy(monitors.Update, times: 100));
        cat.X = -1;
        monitors.Update();
        Assert.Equal("-1", screen.Last.Value);
    }

    [Fact]
    public void A_clone_shows_the_monitor_of_its_sprite()
    {
        using var project = new TestProject("flag clone(_myself_) clone(_myself_)", "cloned data_showvariable(VARIABLE:lives)");
        // With the stage's variables gone, the id used by the script can only lead to the cat's
        // own variable.
        project.Stage.variables.Clear();
        var lives = project.Cat.CreateVariable("lives", Variable.SCALAR_TYPE, ScriptText.IdOf("lives"))!;
        project.Flag().Frames(5);
        // Two clones each show the variable, yet there is one record, under the sprite's name:
        // monitors are kept by variable id, not by clone.
        var record = Assert.Single(project.Cat.context.monitorManager.hasShowMonitors.Values);
        Assert.Equal((lives.id, "Cat"), (record.id, record.spriteName));
    }

    [Fact]
    public void Place_from_an_older_project_is_converted()
    {
        // The record has a share for y but none for x. Afterwards both shares are 0.5 and the
        // places fit them: 166.5 is half of 333, the x that goes with dx 1 in the test above.
        var record = new MonitorRecord { x = 265, y = 100, dy = 0.5f };
        MonitorManager.CheckMonitorPosition(record);
        Assert.Equal((166.5f, 0.5f, 125f), (record.x, record.dx, record.y));
    }

    /// <summary>
    /// Keeps only the newest readout, so a test with several monitors sees the one created last.
    /// </summary>
    private sealed class Screen : IMonitorLayer
    {
        public Readout Last { get; private set; } = null!; // set by the first monitor

        public IMonitorReadout CreateReadout(string id, MonitorViewType type, SKColorF colour, Rect rect, bool isManualReCreate) =>
            Last = new Readout { Position = rect.position };

        public void Reset() { }
    }

    /// <summary>
    /// Remembers title, text, place and removal for the asserts and ignores the other calls.
    /// IsRemoved never returns to false.
    /// </summary>
    private sealed class Readout : IMonitorReadout
    {
        public Vector2 Position { get; set; }
        public string Title { get; set; } = "";
        public string Value { get; private set; } = "";
        public bool IsRemoved { get; private set; }
        public Variable? ListVariable { get; set; }
        public Action<int>? SliderValueChangeCallBack { get; set; }
        public Action<StageTipState>? StateChangeCallBack { get; set; }
        public void ShowReadout(bool show) { }
        public void UpdateValue(string text) => Value = text;
        public void ChangeState(StageTipState state) { }
        public void SetSliderRange(int lowValue, int highValue) { }
        public void SetSliderValue(int value) { }
        public void LanguageChange() { }
        public void Remove() => IsRemoved = true;
    }
}
