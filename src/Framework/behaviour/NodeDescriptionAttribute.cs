namespace Tessary.Framework.BehaviorTrees;

/// <summary>How a kind of node shows in the palette of a tree editor.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class NodeDescriptionAttribute(string name, string description, string icon) : Attribute
{
    public string Name => name;

    public string Description => description;

    public string IconPath => icon;

    public virtual bool Visible => true;
}

public sealed class NodeHiddenAttribute() : NodeDescriptionAttribute("Hidden", "", "")
{
    public override bool Visible => false;
}
