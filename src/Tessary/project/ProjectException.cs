/*
 * Carries the reason why a project file can't be opened, and looks up one phrase per reason that
 * serves both as the English exception message and as the text in the user's language.
 */
using Tessary.Core;
using static Tessary.Core.Locale;

namespace Tessary.Projects;

/// <summary>Why a file cannot be opened.</summary>
internal enum ProjectFault { NoProject, Damaged, TooLarge, NoTargets, Unreadable }

internal sealed class ProjectException(ProjectFault fault, Exception? cause = null) : Exception(TextOf(fault).English, cause)
{
    public ProjectFault Fault => fault;

    /// <summary>For the user.</summary>
    public string GetText(LocaleLanguage language) => TextOf(fault).In(language);

    /// <summary>
    /// Static because the base constructor already needs it. The last arm takes Unreadable and also
    /// a fault without an arm of its own, so a new fault reads as unreadable until it is listed
    /// here.
    /// </summary>
    private static Phrase TextOf(ProjectFault fault) => fault switch
    {
        ProjectFault.NoProject => Texts.FileIsNoProject,
        ProjectFault.Damaged => Texts.FileIsDamaged,
        ProjectFault.TooLarge => Texts.FileIsTooLarge,
        ProjectFault.NoTargets => Texts.FileHasNoTargets,
        _ => Texts.FileIsUnreadable,
    };
}
