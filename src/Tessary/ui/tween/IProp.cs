namespace Tessary.TweenAnim;

/// <summary>One animated property: how to read and write it, where it goes, and along which curve.</summary>
internal interface IProp<in T, D>
{
    /// <summary>The usual blend of start and end.</summary>
    D Lerp(float ratio, bool relative);

    /// <summary>Where the change leads; when relative, so far from the start.</summary>
    D End(bool relative);

    /// <summary>Takes the target's present value as the start.</summary>
    void Fill(T target);

    float EasingValue(float ratio);

    /// <summary>The value at an eased ratio, kept as the current one.</summary>
    D Progress(float ratio, bool relative);

    /// <summary>Writes a value to the target.</summary>
    void Update(T target, float ratio, D current);
}
