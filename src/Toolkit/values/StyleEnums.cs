namespace Toolkit;

// The first value of each type is what an element has when nothing sets it.

public enum Display : byte { Flex, None }

public enum Visibility : byte { Visible, Hidden }

public enum Position : byte { Relative, Absolute }

public enum Overflow : byte { Visible, Hidden }

public enum FlexDirection : byte { Column, Row, ColumnReverse, RowReverse }

public enum Wrap : byte { NoWrap, Wrap, WrapReverse }

public enum Align : byte { Auto, FlexStart, Center, FlexEnd, Stretch, SpaceBetween, SpaceAround }

public enum Justify : byte { FlexStart, Center, FlexEnd, SpaceBetween, SpaceAround, SpaceEvenly }

public enum WhiteSpace : byte { Normal, NoWrap }

public enum TextOverflow : byte { Clip, Ellipsis }

[Flags]
public enum FontStyle : byte { Normal = 0, Bold = 1, Italic = 2, BoldAndItalic = 3 }

/// <summary>Where text lies in its element.</summary>
public enum TextAnchor : byte
{
    UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight,
}

/// <summary>How a background picture fills its element.</summary>
public enum ScaleMode : byte
{
    /// <summary>Both sides follow the element, proportions are lost.</summary>
    StretchToFill,
    /// <summary>Fills the element, the overhang is cut off.</summary>
    ScaleAndCrop,
    /// <summary>As large as fits, centred.</summary>
    ScaleToFit,
    /// <summary>In its own size, repeated.</summary>
    Repeat,
}

/// <summary>Whether a pointer can hit an element.</summary>
public enum PickingMode : byte
{
    Position,
    /// <summary>Not the element itself, but its children.</summary>
    Ignore,
    /// <summary>Neither the element nor anything in it.</summary>
    IgnoreSubtree,
}
