namespace Tessary.VM;

/// <summary>The languages that scripts are written in.</summary>
internal enum CodeName
{
    Native = 0,
}
