using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Tessary.Proxy;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>Sizes, paths and the few states of the interface that all parts of the program share.</summary>
internal static partial class VEStaticData
{
    [ThreadStatic] private static VisualElement? focusedInput; // so that tests can run side by side

    /// <summary>Sizes of the Dravo skin are so many times those of the usual one.</summary>
    public static readonly float DravoModeScale = 1.7f;

    /// <summary>What sizes of the usual skin are multiplied by in the present one.</summary>
    public static float SkinScale => isDravo ? DravoModeScale : 1;

    public static readonly SKColorF HOVER_ITEM_BORDER_COLOR = new(0.988f, 0.494f, 0.137f);

    /// <summary>It outlives scenes. <see cref="Scenes.Context.CurrentLocale"/> changes it on screen, too.</summary>
    public static LocaleLanguage LocaleLanguage
    {
        get => ProgramState.Of<Choice>().Language;
        set => ProgramState.Of<Choice>().Language = value;
    }

    /// <summary>A guided first lesson is open.</summary>
    public static bool IsGuideClass { get => Now.IsGuideClass; set => Now.IsGuideClass = value; }

    /// <summary>Which of the guided lessons.</summary>
    public static int ClassIndex { get => Now.ClassIndex; set => Now.ClassIndex = value; }

    /// <summary>Blocks are greyed and cannot be pressed.</summary>
    public static bool blockIsBleak { get => Now.blockIsBleak; set => Now.blockIsBleak = value; }

    /// <summary>Scripts run and blocks cannot be pressed; only ever true in the Dravo skin.</summary>
    public static bool isRunning { get => Now.isRunning; set => Now.isRunning = value; }

    /// <summary>The block that is being dragged was just taken from the palette.</summary>
    public static bool isCreateBlock { get => Now.isCreateBlock; set => Now.isCreateBlock = value; }

    /// <summary>The paint editor covers the screen, so keys don't reach the scripts.</summary>
    public static bool isPainting { get => Now.isPainting; set => Now.isPainting = value; }

    /// <summary>Where the open project came from: "localfile", "defaultproject" or its address. For messages only.</summary>
    public static string Sb3Url { get => Now.Sb3Url; set => Now.Sb3Url = value; }

    /// <summary>The part of the window that shows the stage, in pixels. The screen sets it with every layout.</summary>
    public static Vector2 StageViewScreenSize { get => Now.StageViewScreenSize; set => Now.StageViewScreenSize = value; }

    /// <summary>Someone writes in a text field.</summary>
    public static bool isInInputField => focusedInput != null;

    /// <summary>Whether the second skin is on. It follows the host at every call.</summary>
    public static bool isDravo => (IDEProxy.IsChallengeMode || IDEProxy.IsOverseaMode) && !IDEProxy.IsTeacherMode;

    public static void OnInputFocus(VisualElement ve) => focusedInput = ve;

    /// <summary>The next field may have the focus already; then nothing changes.</summary>
    public static void OnInputBlur(VisualElement ve)
    {
        if (focusedInput == ve) focusedInput = null;
    }

    public static int GetStageViewScreenWidth() => (int)StageViewScreenSize.X;

    public static int GetStageViewScreenHeight() => (int)StageViewScreenSize.Y;

    private static State Now => SceneState.Of<State>();

    private sealed class Choice
    {
        public LocaleLanguage Language = LocaleLanguage.zh;
    }

    private sealed class State
    {
        public bool IsGuideClass;
        public int ClassIndex;
        public bool blockIsBleak;
        public bool isRunning;
        public bool isCreateBlock;
        public bool isPainting;
        public string Sb3Url = "";
        public Vector2 StageViewScreenSize;
    }
}
