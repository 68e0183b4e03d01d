using System.Diagnostics;
using System.Globalization;
using System.Xml;
using Engine;

namespace Tessary.Blockwork;

/// <summary>Turns nodes of the palette's document into blocks, labels and buttons.</summary>
internal abstract partial class Flyout
{
    private static readonly TimeSpan FrameShare = TimeSpan.FromMilliseconds(15);

    private int _filling; // counts them, so that a slow one notices that another has taken over

    /// <summary>One item of the palette.</summary>
    /// <param name="type">"block" for a <see cref="BlockSvg"/>, "button" for a <see cref="FlyoutButton"/>.</param>
    internal readonly record struct ContentsType(string type, object block);

    public List<ContentsType> contentsBuffer { get; } = [];

    /// <summary>The room below each item.</summary>
    public List<int> gapsBuffer { get; } = [];

    public List<FlyoutButton> buttons { get; } = [];

    private int DefaultGap => horizontalLayout ? GAP_X : GAP_Y;

    /// <param name="nodes">A text node among them names the builder of a custom category.</param>
    /// <param name="showFlyout">False closes the palette.</param>
    public void Show(List<XmlNode> nodes, DataBridge bridge, bool showFlyout, bool languageChanged)
    {
        using (Events.Off("flyout base show"))
        {
            foreach (XmlNode node in BeginFilling(nodes, bridge)) AddItem(node, languageChanged);
        }

        listView.SetList(contentsBuffer, gapsBuffer, showFlyout);
        EndFilling();
    }

    /// <summary>Fills the palette like <see cref="Show"/>, letting frames pass in between.</summary>
    public async Task ShowAsync(List<XmlNode> nodes, DataBridge bridge, bool showFlyout, bool languageChanged)
    {
        List<XmlNode> items = BeginFilling(nodes, bridge);
        int filling = _filling;
        var sinceFrame = Stopwatch.StartNew();
        foreach (XmlNode node in items)
        {
            // Events are on between the frames: what the child edits meanwhile has to reach undo and the scripts.
            using (Events.Off("flyout base show async")) AddItem(node, languageChanged);
            if (sinceFrame.Elapsed <= FrameShare) continue;
            await Wait.NextFrame();
            if (filling != _filling) return;
            sinceFrame.Restart();
        }

        await listView.SetListAsync(contentsBuffer, gapsBuffer, showFlyout);
        EndFilling();
    }

    private static int? GapOf(XmlNode node) =>
        int.TryParse(XmlUtil.GetAttribute(node, "gap"), CultureInfo.InvariantCulture, out int gap) ? gap : null;

    /// <returns>The nodes, with the contents of custom categories in place of their names.</returns>
    private List<XmlNode> BeginFilling(List<XmlNode> nodes, DataBridge bridge)
    {
        _filling++;
        Hide();
        ClearOldBlocks();
        contentsBuffer.Clear();
        gapsBuffer.Clear();
        workspace.SetDataBridge(bridge);
        workspace.SetResizesEnabled(false);
        isVisible = true;
        return [.. nodes.SelectMany(node => node is XmlText name ? CustomContents(name) : [node])];
    }

    private XmlNode[] CustomContents(XmlText name) =>
        targetWorkspace?.GetToolboxCategoryCallback(XmlUtil.TextContent(name))?.Invoke(targetWorkspace) ?? [];

    private void EndFilling()
    {
        workspace.SetResizesEnabled(true);
        UpdateFlyoutCheckbox();
    }

    private void AddItem(XmlNode node, bool languageChanged)
    {
        switch (node.Name.ToUpperInvariant())
        {
            case "BLOCK":
                if (TakeBlock(node, languageChanged) is not { } block) break;
                AddBlockListeners(block);
                contentsBuffer.Add(new("block", block));
                gapsBuffer.Add(GapOf(node) ?? DefaultGap);
                break;
            case "SEP":
                if (GapOf(node) is { } gap && gapsBuffer.Count > 0) gapsBuffer[^1] = gap;
                else gapsBuffer.Add(DefaultGap);
                break;
            case "LABEL" or "BUTTON":
                FlyoutButton button = TakeButton(node, languageChanged);
                buttons.Add(button);
                contentsBuffer.Add(new("button", button));
                gapsBuffer.Add(DefaultGap);
                break;
        }
    }
}
