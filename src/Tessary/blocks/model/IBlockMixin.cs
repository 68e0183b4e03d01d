using System.Xml;

namespace Tessary.Blockwork;

/// <summary>What makes one block differ from others of its type, such as the arguments of a custom block.</summary>
internal interface IBlockMixin
{
    /// <summary>Null when there is nothing to keep.</summary>
    XmlElement? MutationToDom(bool opt_generateShadows);

    void DomToMutation(XmlElement xmlElement, bool hasView);
}
