namespace Tessary.VM;

/// <summary>Keeps scripts from putting more text into lists than the memory and a project file can hold.</summary>
internal sealed class ListRoom(TargetManager targets)
{
    private const long MostLetters = 1 << 25;

    // Lists change in many places. Instead of tracking each change, all are counted whenever this much has been put in.
    private const long LettersBetweenCounts = 1 << 22;

    private long _uncounted;

    /// <summary>The value as a list keeps it.</summary>
    /// <exception cref="ScriptException">The lists are full.</exception>
    public DataStruct Admit(in DataStruct value)
    {
        if (value.IsString && (_uncounted += value.StringValue.Length) > LettersBetweenCounts)
        {
            if (CountLetters() + value.StringValue.Length > MostLetters)
                throw new ScriptException($"The lists grow beyond {MostLetters} letters.");
            _uncounted = 0;
        }

        return value.Copy();
    }

    private long CountLetters() => targets.targets.SelectMany(target => target.variables.Values).Where(variable => variable.value.IsList)
        .SelectMany(list => list.value.ListValue ?? []).Sum(item => item.IsString ? (long)item.StringValue.Length : 0);
}
