using System.Reflection;

namespace Tessary.VM;

/// <summary>How events start the scripts of a hat. See <see cref="CodeInterpreterAttribute"/>.</summary>
internal readonly record struct HatMeta(bool restartExistingThreads, bool edgeActivated);

/// <summary>The one command object of every block type, gathered from the declarations of the command classes.</summary>
internal static class OpcodeTable
{
    private static readonly Dictionary<string, Cmdtor> mCmdMap = [];
    private static readonly Dictionary<string, HatMeta> mHatMap = [];

    // Older projects hold blocks for scrolling, MIDI, cameras and robot kits. They do nothing, and their script goes on.
    private static readonly NullCmdtor Idle = new();
    private static readonly string[] FormerPrefixes =
        ["motion_scroll_", "motion_align_scene", "motion_xscroll", "motion_yscroll", "music_midi", "videoSensing_", "wedo2_"];

    static OpcodeTable()
    {
        foreach (Type type in typeof(OpcodeTable).Assembly.GetTypes())
        {
            if (type.IsAbstract || !typeof(Cmdtor).IsAssignableFrom(type)) continue;
            if (type.GetCustomAttribute<CodeInterpreterAttribute>() is not { } declaration) continue;
            mCmdMap.Add(declaration.BlockType, (Cmdtor)Activator.CreateInstance(type)!); // null only for nullable value types
            if (declaration.IsHat) mHatMap.Add(declaration.BlockType, new(declaration.RestartExistingThreads, declaration.EdgeActivated));
        }
    }

    public static IReadOnlyDictionary<string, Cmdtor> Commands => mCmdMap;

    public static IReadOnlyDictionary<string, HatMeta> HatMap => mHatMap;

    public static Cmdtor? Find(string opcode) =>
        mCmdMap.GetValueOrDefault(opcode) ?? (Array.Exists(FormerPrefixes, opcode.StartsWith) ? Idle : null);
}
