namespace Tessary.Projects;

/// <summary>Where one argument of an older block goes. One without a type is skipped.</summary>
/// <param name="type">"input" or "field".</param>
/// <param name="inputOp">The type of the input's shadow, or "boolean" or "substack", which have none.</param>
internal readonly record struct SB2SpecMapArgInfo(
    string? type, string? inputOp = null, string? inputName = null, string? fieldName = null, string? variableType = null);

/// <summary>An entry of the table of older blocks.</summary>
internal interface ISB2SpecMapEntry
{
    /// <param name="exeParams">The elements of the block as texts, its opcode first.</param>
    SB2SpecMapBlockInfo Execute(string[] exeParams);
}

/// <summary>The block that an older one becomes, and where its arguments go, in their order.</summary>
internal sealed record SB2SpecMapBlockInfo(string opCode, params SB2SpecMapArgInfo[] argMap) : ISB2SpecMapEntry
{
    public string[] exeParams { get; private init; } = [];

    public SB2SpecMapBlockInfo Execute(string[] exeParams) => this with { exeParams = exeParams };
}

internal delegate bool ExeConditionHanlder(string[] exeParams);

/// <summary>An older block that becomes one of two, by its arguments.</summary>
internal sealed record SB2SpecMapConditionBlockInfo(
    ExeConditionHanlder conditionHandler, SB2SpecMapBlockInfo ifBlockInfo, SB2SpecMapBlockInfo elseBlockInfo) : ISB2SpecMapEntry
{
    public SB2SpecMapBlockInfo Execute(string[] exeParams) =>
        (conditionHandler(exeParams) ? ifBlockInfo : elseBlockInfo).Execute(exeParams);
}
