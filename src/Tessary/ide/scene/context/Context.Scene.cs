using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using static Tessary.Core.Locale;

namespace Tessary.Scenes;

internal sealed partial class Context
{
    /// <summary>What the next scene opens, until it has done so.</summary>
    public static SceneStart Next { get => ProgramState.Of<NextScene>().Start; set => ProgramState.Of<NextScene>().Start = value; }

    public static bool isOpenLocal => Next.LocalFile != null;

    public static string projectLocalPath => Next.LocalFile ?? "";

    public static bool isRedo => Next.StartsOver;

    /// <summary>The scene is the player's.</summary>
    public bool isV3OvuredMode { get; init; }

    public bool isMobile => platformService.IsMobile;

    public bool teacherMode => isTeacherMode;

    /// <summary>How many blocks were dragged since the scene began.</summary>
    public int DragBlockTimes { get; set; }

    /// <summary>Stops the project and starts the scene anew.</summary>
    public void Reload(SceneStart start)
    {
        blockRunner.Unfreeze();
        blockRunner.StopAll();
        shell.Reload(start);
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
            currentLanguage = value;
            using var quiet = Events.Off("language change");
            screen.LanguageChange(value);
            targetManager.LanguageChange(value);
            toolbox.LanguageChange(value);
            monitorManager.onLanguageChanged(value);
            targetManager.RefreshToolbox(showFlyout: false, languageChanged: true);
        }
    }

    private sealed class NextScene
    {
        public SceneStart Start = new();
    }
}
