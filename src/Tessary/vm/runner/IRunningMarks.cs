namespace Tessary.VM;

/// <summary>Shows in the editor which blocks run.</summary>
internal interface IRunningMarks
{
    void SetRunningStatus(string blockId, bool runningStatus);

    /// <summary>Redraws the stacks whose blocks changed, or all.</summary>
    void UpdateBlockRunningStatus(bool allBlocks);

    /// <summary>Shows what a clicked reporter reported.</summary>
    void ReportValue(string blockId, string value);
}
