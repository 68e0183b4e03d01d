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
}
