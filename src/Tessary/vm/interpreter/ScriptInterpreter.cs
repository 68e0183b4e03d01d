using Engine;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>Starts, runs, pauses and stops scripts, and notifies its observers of each change.</summary>
internal sealed class ScriptInterpreter : Observable<InterpreterUpdateState>
{
    public ScriptInterpreter(IClock clock) => Runner = new CoroutineRunner(this, clock);

    public CodeName Name => CodeName.Native;

    internal CoroutineRunner Runner { get; }

    public static IReadOnlyDictionary<string, HatMeta> HatMap => OpcodeTable.HatMap;

    public static bool ContainsHat(string requestedHatOpcode) => HatMap.ContainsKey(requestedHatOpcode);

    public static HatMeta? GetHatMeta(string requestedHatOpcode) =>
        HatMap.TryGetValue(requestedHatOpcode, out HatMeta meta) ? meta : null;

    public static bool IsEdgeActivatedHat(string opcode) => HatMap.TryGetValue(opcode, out HatMeta meta) && meta.edgeActivated;

    public static List<string> GetAllHats() => [.. HatMap.Keys];

    /// <summary>The command that runs the block on this target, where a custom block may stand in for it.</summary>
    /// <exception cref="ScriptException">Nothing runs such a block.</exception>
    public static Cmdtor GetBlockInterpreter(BlockSkeleton block, Target? target)
    {
        string opcode = block.RealOpcode;
        if (block.isFake && target?.GetFakeOpcode(opcode) is { Length: > 0 } proccode
            && target.blocks?.getProcedurePrototype(proccode) != null) opcode = "procedures_fake";
        return OpcodeTable.Find(opcode) ?? throw ScriptException.NoCommand(block);
    }

    /// <summary>What a reporter of the context's target reports; <paramref name="defaultData"/> for anything else.</summary>
    /// <param name="shouldFire">The result also becomes the context's <see cref="BlockUtility.ReturnData"/>.</param>
    public static DataStruct RunValueBlock(BlockSkeleton? block, BlockUtility util, in DataStruct defaultData, bool shouldFire = false)
    {
        if (block == null || util.Target.blocks is not { } store) return defaultData;
        if (block.disabled)
        {
            util.stopped = true;
            return defaultData;
        }

        if (block.Command == null) store.Prepare(block);
        DataStruct value = ReporterOf(block, util.Target)?.RunImmediately(block, util) ?? DataStruct.Undefined;
        if (value.IsUndefined) value = defaultData;
        if (shouldFire && !util.stopped) util.ReturnData = value.ToString();
        return value;
    }

    /// <summary>Null, with a warning, for a block that reports nothing.</summary>
    internal static ValueCmdtor? ReporterOf(BlockSkeleton block, Target target)
    {
        if (GetBlockInterpreter(block, target) is ValueCmdtor reporter) return reporter;
        ScriptLog.Warn("some error for value return but block is not value cmdtor");
        return null;
    }

    public void Start() => Runner.Start();

    public void Dispose() => Runner.Dispose();

    public RunningProcess CreateProcess(BlockSkeleton block, BlockUtility util) => new(block, util);

    /// <summary>Lets the script run, in the place of another one when that is given.</summary>
    public void Run(RunningProcess runningProcess, RunningProcess? restartProcess) =>
        Runner.StartProcess(runningProcess, restartProcess);

    public void Pause(RunningProcess runningProcess)
    {
        Runner.PauseProcess(runningProcess);
        FireUpdate(new(InterpreterEvent.Pause));
    }

    public void Resume(RunningProcess runningProcess)
    {
        Runner.ResumeProcess(runningProcess);
        FireUpdate(new(InterpreterEvent.Resume));
    }

    public void Stop(RunningProcess runningProcess, bool hardStop) => Runner.StopProcess(runningProcess, hardStop);

    /// <summary>Lets the stage stand still or go on; returns whether it stands still now.</summary>
    public bool ChangeWorldFreezed() => Runner.WorldFreezed = !Runner.WorldFreezed;

    public void Unfreeze() => Runner.WorldFreezed = false;
}
