namespace Toolkit;

/// <summary>What the controls need to work and be seen. Every rule of another sheet beats these of equal weight.</summary>
internal static class ControlStyles
{
    public static StyleSheet Sheet { get; } = StyleSheet.Parse(
        """
        TextField { flex-direction: row; text-align: middle-left; }
        TextField.multiline { text-align: upper-left; }
        TextInput { flex-grow: 1; }
        Scroller { position: absolute; }
        Scroller.vertical { top: 0; right: 0; width: 8px; }
        Scroller.horizontal { left: 0; bottom: 0; height: 8px; }
        ScrollThumb { position: absolute; background-color: rgba(60, 70, 90, 0.3); border-radius: 4px; }
        .vertical > ScrollThumb { left: 0; right: 0; }
        .horizontal > ScrollThumb { top: 0; bottom: 0; }
        ScrollThumb:hover, ScrollThumb:active { background-color: rgba(60, 70, 90, 0.55); }
        """, "controls");
}
