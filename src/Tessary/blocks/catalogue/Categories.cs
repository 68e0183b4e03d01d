namespace Tessary.Blockwork;

/// <summary>The categories that blocks can name. Only stop blocks take theirs from here.</summary>
internal static class Categories
{
    public const string motion = "motion";
    public const string looks = "looks";
    public const string sound = "sounds";
    public const string pen = "pen";
    public const string data = "data";
    public const string dataLists = "data-lists";
    public const string event_ = "events";
    public const string control = "control";
    public const string sensing = "sensing";
    public const string operators = "operators";
    public const string more = "more";
}
