using static Tessary.Blockwork.Locale;

namespace Tessary.Projects;

/// <summary>Why a file cannot be opened.</summary>
internal enum ProjectFault { NoProject, Damaged, TooLarge, NoTargets, Unreadable }

internal sealed class ProjectException(ProjectFault fault, Exception? cause = null) : Exception(TextOf(fault, LocaleLanguage.en), cause)
{
    public ProjectFault Fault => fault;

    /// <summary>For the user.</summary>
    public string GetText(LocaleLanguage language) => TextOf(fault, language);

    private static string TextOf(ProjectFault fault, LocaleLanguage language)
    {
        var (english, chinese) = fault switch
        {
            ProjectFault.NoProject => ("This file is not a project.", "这个文件不是作品文件。"),
            ProjectFault.Damaged => ("The project file is damaged or incomplete.", "作品文件已损坏或不完整。"),
            ProjectFault.TooLarge => ("The project file is too large.", "作品文件太大了。"),
            ProjectFault.NoTargets => ("There is neither a stage nor a sprite in this project.", "这个作品里没有舞台，也没有角色。"),
            _ => ("The project file can't be read.", "无法读取作品文件。"),
        };
        return language == LocaleLanguage.en ? english : chinese;
    }
}
