using Engine;
using Tessary.Blockwork;
using Tessary.Host;
using static Tessary.Core.Locale;

namespace Tessary.Scenes;

internal sealed partial class Context
{
    /// <summary>The next scene opens the file at <see cref="projectLocalPath"/>.</summary>
    public static bool isOpenLocal { get; set; }

    public static string projectLocalPath { get; set; } = "";

    /// <summary>Where a project comes from is a web address, not a file.</summary>
    public static bool IsAddress(string source) => source.StartsWith("https://", StringComparison.Ordinal);

    /// <summary>Lets the next scene open a file or an address.</summary>
    public static void OpenNext(string source)
    {
        isOpenLocal = !IsAddress(source);
        if (isOpenLocal) projectLocalPath = source;
        else DataManager.Instance.dataChapter.chapterUrl = source;
    }

    /// <summary>The next scene starts the lesson over.</summary>
    public static bool isRedo { get; set; }

    /// <summary>The scene is the player's.</summary>
    public bool isV3OvuredMode { get; init; }

    public bool isMobile => platformService.IsMobile;

    public bool teacherMode => isTeacherMode;

    /// <summary>How many blocks were dragged since the scene began.</summary>
    public int DragBlockTimes { get; set; }

    /// <summary>Stops the project and starts the scene anew. What that opens, the static members above say.</summary>
    public void Reload()
    {
        blockRunner.Unfreeze();
        blockRunner.StopAll();
        shell.Reload();
    }

    /// <summary>Notes it for the host, too.</summary>
    public void Log(string text)
    {
        EngineLog.Info(text);
        platformService.SaveEngineLog(text);
    }

    /// <summary>Changing it changes the language of everything on screen.</summary>
    public LocaleLanguage CurrentLocale
    {
        get => currentLanguage;
        set
        {
            if (currentLanguage == value) return;
            currentLanguage = VEStaticData.LocaleLanguage = value;
            using var quiet = Events.Off("language change");
            screen.LanguageChange(value);
            targetManager.LanguageChange(value);
            toolbox.LanguageChange(value);
            monitorManager.onLanguageChanged(value);
            targetManager.RefreshToolbox(showFlyout: false, languageChanged: true);
        }
    }
}
