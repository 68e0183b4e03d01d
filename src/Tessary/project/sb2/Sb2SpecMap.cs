/*
 * Looks up what a block opcode of the older format turns into. The table is built a single time by
 * the static initializer, from the plain entries, one entry picked by a condition and the robot
 * kit's entries.
 */
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>What the blocks of the older format become.</summary>
internal static partial class Sb2SpecMap
{
    private const string Scalar = Variable.SCALAR_TYPE, List = Variable.LIST_TYPE, Message = Variable.BROADCAST_MESSAGE_TYPE;

    public static IReadOnlyDictionary<string, ISB2SpecMapEntry> specMap { get; } = Build();

    public static ISB2SpecMapEntry? GetMapBlockInfo(string? opcode) => specMap.GetValueOrDefault(opcode ?? "");

    private static Dictionary<string, ISB2SpecMapEntry> Build()
    {
        // ToDictionary throws on a repeated opcode, so two plain entries with one key would break
        // the initialization of the class.
        var map = PlainEntries().ToDictionary(entry => entry.Key, ISB2SpecMapEntry (entry) => entry.Value);
        // The test skips the first element and asks only whether the second is "video motion".
        map["whenSensorGreaterThan"] = new SB2SpecMapConditionBlockInfo(
            elements => elements is [_, "video motion", ..],
            new("videoSensing_whenMotionGreaterThan", default, Number("REFERENCE")),
            new("event_whengreaterthan", Field("WHENGREATERTHANMENU"), Number("VALUE")));
        // Both spellings of the prefix, with U+001F or with a dot, lead to the same entry object.
        foreach (var (name, entry) in RobotKitEntries()) map["LEGO WeDo 2.0\u001F" + name] = map["LEGO WeDo 2.0." + name] = entry;
        return map;
    }

    private static SB2SpecMapArgInfo Input(string name, string shadow, string? variableType = null) =>
        new("input", shadow, name, variableType: variableType);

    private static SB2SpecMapArgInfo Number(string name) => Input(name, "math_number");

    private static SB2SpecMapArgInfo Text(string name) => Input(name, "text");

    private static SB2SpecMapArgInfo Field(string name, string? variableType = null) =>
        new("field", fieldName: name, variableType: variableType);
}
