/*
 * Runs custom blocks and hands them their arguments. CallCmdtor takes a call through several
 * entries of Execute: it finds the definition, fills a context with the arguments, has the body
 * run in it, then finishes the procedure and restores the caller's warp setting. Its subclasses
 * decide where the definition is found and how inputs are matched to arguments, by name for a
 * custom block's call and by position for a replaced built-in block. The argument reporters read
 * the values back by name from the context they run in.
 */
using Tessary.Blockwork;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>Running the definition runs the blocks below it.</summary>
[CodeInterpreter("procedures_definition")]
internal sealed class Procedures_Definition_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) { }
}

/// <summary>Runs a custom block. A call within a call of the same block lets the other scripts have a turn first.</summary>
internal abstract class CallCmdtor : EnumeratorCmdtor
{
    /// <summary>
    /// Kept in frame.State, which tells Execute where to go on when it is entered again.
    /// </summary>
    private const int Begin = 0, RunBody = 1, BodyDone = 2;

    public sealed override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == Begin)
        {
            // Without a definition the call is passed over, before a context is taken or the warp
            // setting touched.
            if (FindCall(block, util) is not { } call) return Step.Done;
            BlockUtility context = util.Process.TakeContext();
            // Read with the caller's util, so that an input which reports one of the caller's own
            // arguments gets the caller's value, and before warp changes.
            AddArguments(call, block, util, context.Arguments);
            frame.Data = context;
            // The caller's warp setting is saved as 1 or 0, because the next line overwrites it.
            // Nested calls each save theirs in their own frame.
            frame.Count = util.warp ? 1 : 0;
            util.warp = call.Warp;
            frame.State = RunBody;
            // The state is already RunBody, so after this yield the body starts and the arguments
            // are not added a second time.
            if (util.Process.RunProcedure(call, context)) return Step.Yield;
        }

        var procedure = (BlockUtility)frame.Data!; // set at the beginning
        if (frame.State == RunBody)
        {
            // Moved on before the call, so that the next entry, after the body, goes to the
            // closing steps.
            frame.State = BodyDone;
            return frame.Call(procedure);
        }

        util.Process.ProcedureFinish(procedure);
        util.warp = frame.Count == 1;
        return Step.Done;
    }

    protected abstract PreparedCall? FindCall(BlockSkeleton block, BlockUtility util);

    protected abstract void AddArguments(PreparedCall call, BlockSkeleton block, BlockUtility util, CallArguments arguments);
}

[CodeInterpreter("procedures_call")]
internal sealed class Procedures_Call_Cmdtor : CallCmdtor
{
    protected override PreparedCall? FindCall(BlockSkeleton block, BlockUtility util)
    {
        // Only a call that was found is reused: a stored null fails this test, so a missing
        // definition is looked for again at the next run.
        if (block.CommandData is PreparedCall known) return known;
        PreparedCall? call = PreparedCall.Find(util.Target.blocks, block.mutation?.proccode, block.mutation?.argumentids);
        block.CommandData = call;
        return call;
    }

    protected override void AddArguments(PreparedCall call, BlockSkeleton block, BlockUtility util, CallArguments arguments)
    {
        foreach (PreparedCall.Argument argument in call.Arguments)
        {
            DataStruct value = argument.Id == null ? argument.Default : ValueReturn(block, argument.Id, util, argument.Default);
            arguments.Add(argument.Name, value.Copy());
        }
    }
}

/// <summary>Runs a built-in block through the custom block that a lesson puts in its place.</summary>
[CodeInterpreter("procedures_fake")]
internal sealed class Procedures_Fake_Cmdtor : CallCmdtor
{
    /// <summary>
    /// Parameter lists by opcode, filled by ParametersOf on first use.
    /// </summary>
    private readonly Dictionary<string, IReadOnlyList<ParamInfo>> _parameters = [];

    /// <summary>
    /// Nothing is kept on the block, so the target is asked for the replacement at each run.
    /// </summary>
    protected override PreparedCall? FindCall(BlockSkeleton block, BlockUtility util) =>
        PreparedCall.Find(util.Target.blocks, util.Target.GetFakeOpcode(block.RealOpcode));

    protected override void AddArguments(PreparedCall call, BlockSkeleton block, BlockUtility util, CallArguments arguments)
    {
        IReadOnlyList<ParamInfo> parameters = ParametersOf(block.RealOpcode);
        // Matched by position: with two parameters and three arguments, the third keeps its
        // default, while surplus parameters are left out.
        for (int i = 0; i < call.Arguments.Length; i++)
        {
            DataStruct value = call.Arguments[i].Default;
            if (i < parameters.Count)
            {
                (bool isField, string name) = parameters[i];
                // An empty input gives an empty text here, not the default of the custom block.
                value = isField ? new DataStruct(block.GetFieldValue(name)) : ValueReturn(block, name, util, DataStruct.EmptyString);
            }

            arguments.Add(call.Arguments[i].Name, value.Copy());
        }
    }

    /// <summary>The fields and inputs in the text of a block type, in order.</summary>
    private IReadOnlyList<ParamInfo> ParametersOf(string opcode)
    {
        if (_parameters.TryGetValue(opcode, out IReadOnlyList<ParamInfo>? known)) return known;
        // Asked for in English whatever language is displayed, so the order stays the same. An
        // unknown opcode gives an empty list, which is kept as well.
        return _parameters[opcode] = Blockwork.Blocks.Instance.GetBlockInitStruct(opcode, Locale.LocaleLanguage.en)?.paramInfos ?? [];
    }
}

[CodeInterpreter("argument_reporter_string_number")]
internal sealed class Argument_Reporter_String_Number_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        string name = FieldReturn(block, "VALUE");
        if (util.Arguments.TryGet(name, out DataStruct value)) return value;
        ScriptLog.Warn($"not has arg name {name}");
        return DataStruct.EmptyString;
    }
}

[CodeInterpreter("argument_reporter_boolean")]
internal sealed class Argument_Reporter_Boolean_Cmdtor : ValueCmdtor
{
    /// <summary>
    /// Unlike the text and number reporter, a missing name gives false without a warning.
    /// </summary>
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) =>
        util.Arguments.TryGet(FieldReturn(block, "VALUE"), out DataStruct value) ? value : false;
}
