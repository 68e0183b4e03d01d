/*
 * Builds control_stop by hand instead of from a BlockRow, as its lower edge depends on the chosen
 * option. The indexer entry gives a block its init action and a mixin; init then lays out a single
 * line with a StopOption. A choice from the menu goes through Choose, which sets the next
 * connection and then the value. The mixin writes whether that connection exists into the mutation
 * and restores it from there.
 */
using System.Xml;
using Tessary.Core;
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.Blockwork;

/// <summary>The stop block: other blocks can follow it only while it stops the other scripts.</summary>
internal sealed partial class Blocks
{
    private const string StopType = "control_stop";
    private const string StopField = "STOP_OPTION";
    private const string StopOthers = "other scripts in sprite";

    private void initControlStop() => this[StopType] = block =>
    {
        block.init = init_control_stop;
        block.blockMixin = new BlockMixinControlStop(block);
    };

    /// <summary>
    /// Can run again on a block that already has its line, as after a change of language. The old
    /// value is read first, since the old field goes with its inputs, and the inputs are cleared
    /// before the new line is added, or the block would have two.
    /// </summary>
    private static void init_control_stop(Block block)
    {
        var option = new StopOption(block);
        if (block.GetField(StopField) is { } before) option.Take(before.GetValueRaw());
        foreach (var input in block.inputList) input.dispose();
        block.inputList.Clear();

        block.AppendDummyInput()
            .appendField(Msg.Text(block.CurrentLanguage, CONTROL_STOP))
            .appendField(option, StopField);
        block.SetCategory(Categories.control);
        VerticalExtensions.colourHelper("control")(block);
        block.SetPreviousStatement(true);
        block.BlockShap = ShapeModeType.BarMode;
    }

    private sealed class StopOption(Block block) : FieldDropdown(Options, Choose, block, block.IsHaveUI)
    {
        /// <summary>Takes over the previous field's value; raises no event.</summary>
        public void Take(string? value)
        {
            using var quiet = Events.Off("block change language");
            SetValue(value);
        }

        // Files of older versions don't say that blocks may follow.
        public override void SetValue(string? newValue)
        {
            // This only adds the connection. Setting "all" here leaves an existing one in place;
            // taking it away is up to Choose and DomToMutation.
            if (newValue == StopOthers && SourceBlock is { nextConnection: null }) SourceBlock.SetNextStatement(true);
            base.SetValue(newValue);
        }

        private static FieldDropdownMenu[] Options(FieldDropdown field)
        {
            var language = field.SourceBlock?.CurrentLanguage ?? Locale.LocaleLanguage.en;
            var others = new FieldDropdownMenu(Msg.Text(language, CONTROL_STOP_OTHER), StopOthers);
            // With blocks below it there is no way back.
            if (field.SourceBlock?.GetNextBlock() != null) return [others];
            return [new(Msg.Text(language, CONTROL_STOP_ALL), "all"), new(Msg.Text(language, CONTROL_STOP_THIS), "this script"), others];
        }

        /// <summary>The choice and the lower edge change in one step of undo.</summary>
        private static string? Choose(Field field, string value)
        {
            var block = field.SourceBlock!; // OnItemSelected validates only while there is one
            using var group = Events.Grouped();
            // Must be read before SetNextStatement, or the event would hold the same state twice
            // and undo would have nothing to go back to.
            var old = EventsBlockChange.MutationText(block);
            block.SetNextStatement(value == StopOthers);
            Events.Fire(new EventsBlockChange(block, "mutation", null, old, EventsBlockChange.MutationText(block)));
            // For the other scripts the connection exists by now, so SetValue doesn't add it
            // again. The value is set here, inside the group, and null is returned so that the
            // caller gets none to set.
            field.SetValue(value);
            return null;
        }
    }

    private sealed class BlockMixinControlStop(Block sourceBlock) : IBlockMixin
    {
        public XmlElement MutationToDom(bool opt_generateShadows)
        {
            var mutation = XmlUtil.CreateDom("mutation");
            XmlUtil.SetAttribute(mutation, "hasnext", (sourceBlock.nextConnection != null).ToString());
            return mutation;
        }

        public void DomToMutation(XmlElement xmlElement, bool hasView)
        {
            // MutationToDom writes "True" or "False", hence the comparison without regard to case.
            // When no attribute is found the connection stays as it is; a text other than true
            // switches it off.
            if (XmlUtil.GetAttribute(xmlElement, "hasnext") is { } hasNext)
                sourceBlock.SetNextStatement(hasNext.Equals("true", StringComparison.OrdinalIgnoreCase));
        }
    }
}
