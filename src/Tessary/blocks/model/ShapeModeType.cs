namespace Tessary.Blockwork;

/// <summary>The outline of a block or of an empty socket.</summary>
internal enum ShapeModeType
{
    None = -1,

    /// <summary>C-shaped, with one mouth.</summary>
    CMode,

    /// <summary>A stack block.</summary>
    BarMode,

    /// <summary>E-shaped, with two mouths.</summary>
    EMode,

    /// <summary>A rounded reporter.</summary>
    CircleMode,

    /// <summary>A hexagonal reporter.</summary>
    AngleMode,

    CircleFieldMode,
    AngleFieldMode,

    /// <summary>A hat.</summary>
    ArcBarMode,

    /// <summary>The definition of a custom block.</summary>
    NewBlockMode,
}
