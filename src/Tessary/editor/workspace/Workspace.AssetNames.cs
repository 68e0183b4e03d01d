using System.Xml;

namespace Tessary.Blockwork;

internal partial class Workspace
{
    /// <summary>
    /// Gives a costume, sound, backdrop or sprite its new name in the menus of the blocks that the test accepts. That is no step
    /// of undo. History and clipboard take over the new name too, because the old one means nothing any more.
    /// </summary>
    public void UpdateAssetName(string oldName, string newName, Func<string?, bool> blockTypeMatch)
    {
        var renaming = new Renaming(oldName, newName, blockTypeMatch);
        bool recorded = Events.recordUndo;
        Events.recordUndo = false;
        try
        {
            foreach (var block in GetAllBlocks()) renaming.Apply(block);
        }
        finally
        {
            Events.recordUndo = recorded;
        }

        List<EventsAbstract> history = [.. UndoStack, .. RedoStack];
        foreach (var e in history) renaming.ApplyToScript((e as EventsBlockCreate)?.Xml ?? (e as EventsBlockDelete)?.OldXml);
        foreach (var e in history) renaming.Apply(e as EventsBlockChange);
        if (BlockworkStatics.clipboardSource == this) renaming.ApplyToScript(BlockworkStatics.clipboardXml);
    }

    /// <summary>Gives a costume, sound, backdrop or sprite its new name in blocks outside of every workspace.</summary>
    public static void UpdateAssetName(XmlNode script, string oldName, string newName, Func<string?, bool> blockTypeMatch) =>
        new Renaming(oldName, newName, blockTypeMatch).ApplyToScript(script);

    /// <summary>Gives a variable its new name where blocks outside of every workspace read it as "[variable] of [sprite]".</summary>
    public static void UpdateReadName(XmlNode script, string sprite, string oldName, string newName)
    {
        foreach (var owner in XmlUtil.GetElementsByTagName(script, "field"))
        {
            if (owner.ParentNode is not XmlElement menu || menu.GetAttribute("type") != "sensing_of_object_menu") continue;
            if (XmlUtil.TextContent(owner) != sprite || menu.ParentNode?.ParentNode is not { } reader) continue;
            foreach (XmlNode property in reader.ChildNodes)
                if (property.Name == "field" && XmlUtil.TextContent(property) == oldName) property.InnerText = TextCode.Encode(newName);
        }
    }

    private sealed class Renaming(string oldName, string newName, Func<string?, bool> isMenu)
    {
        /// <summary>The blocks with such a menu: there now, covered by another block, or known to the history.</summary>
        private readonly HashSet<string> _menus = [];

        public void Apply(Block block)
        {
            bool isMeant = isMenu(block.realtype);
            if (isMeant) _menus.Add(block.Id);
            foreach (var input in block.inputList)
            {
                if (!block.LiveWorkspace.IsPalette) ApplyToScript(input.connection?.GetShadowDom());
                foreach (var field in input.fieldRow)
                    if (isMeant && field is FieldDropdown && field.GetValueRaw() == oldName)
                        field.SetValue(newName);
            }
        }

        public void ApplyToScript(XmlNode? script)
        {
            for (var at = script; at != null; at = XmlUtil.Following(at, script!, enter: true))
            {
                if (at is not XmlElement { Name: "field", ParentNode: XmlElement menu } field) continue;
                if (!isMenu(Block.WithoutDisguise(menu.GetAttribute("type")))) continue;
                _menus.Add(menu.GetAttribute("id"));
                if (XmlUtil.TextContent(field) == oldName) field.InnerText = TextCode.Encode(newName);
            }
        }

        public void Apply(EventsBlockChange? change)
        {
            if (change is not { Element: "field", BlockId: { } menu } || !_menus.Contains(menu)) return;
            if (change.OldValue == oldName) change.OldValue = newName;
            if (change.NewValue == oldName) change.NewValue = newName;
        }
    }
}
