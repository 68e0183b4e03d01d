/*
 * Builds a Mutation tree from a mutation element by calling itself for each child node, taking
 * names and flags from attributes and the argument lists from JSON text in them.
 */
using System.Xml;
using Tessary.Blockwork;

namespace Tessary.VM;

internal static class MutationAdapter
{
    public static Mutation MutatorTagToObject(XmlNode dom)
    {
        var mutation = new Mutation { tagName = dom.Name.ToLowerInvariant() };
        // A node that is not an element, such as text, becomes a mutation with its name alone.
        if (dom is not XmlElement element) return mutation;
        mutation.proccode = XmlUtil.GetAttribute(element, "proccode");
        mutation.hasnext = XmlUtil.GetAttribute(element, "hasnext");
        mutation.argumentids = ProcedureUtils.JsonStringToList(XmlUtil.GetAttribute(element, "argumentids"));
        mutation.argumentnames = ProcedureUtils.JsonStringToList(XmlUtil.GetAttribute(element, "argumentnames"));
        mutation.argumentdefaults = ProcedureUtils.JsonStringToList(XmlUtil.GetAttribute(element, "argumentdefaults"));
        // Missing or unreadable text gives false.
        mutation.warp = bool.TryParse(XmlUtil.GetAttribute(element, "warp"), out bool warp) && warp;
        foreach (XmlNode child in element.ChildNodes) mutation.children.Add(MutatorTagToObject(child));
        return mutation;
    }
}
