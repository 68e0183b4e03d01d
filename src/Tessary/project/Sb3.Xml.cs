using System.Text;
using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    /// <summary>A target's scripts and comments as its workspace reads them.</summary>
    public static string ProjectToXml(Target currentTarget)
    {
        var xml = new StringBuilder("<xml xmlns=\"http://www.w3.org/1999/xhtml\">");
        foreach (var comment in currentTarget.comments.Values) xml.Append(comment.toXML());
        return xml.Append(currentTarget.blocks?.ToXML()).Append("</xml>").ToString();
    }

    /// <summary>
    /// Fills the workspaces of all targets now, not when each is first shown. One whose scripts nest too deep stays empty, with a
    /// message. The project need not be in the scene yet.
    /// </summary>
    public static async Task ProjectToXmlAll(ImportedProject project)
    {
        var work = new FrameShare();
        foreach (var target in project.targets)
        {
            if (target.Sprite is { } sprite) target.context.targetManager.CheckTargetHasBlock(sprite, project);
            await work.Rest();
        }
    }
}
