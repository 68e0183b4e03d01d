/*
 * Replaces the plain label of an extension's category by a loaded document with a title and a
 * status icon. Flyout.TakeButton creates it for labels that ask for a status button, and makes a
 * new one at each filling instead of reusing the old.
 */
using System.Xml;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The heading of an extension's category, with a sign of whether the extension is ready.</summary>
internal sealed class FlyoutExtensionCategoryHeader : FlyoutButton
{
    public const float flyoutWidth = 250;

    private const float IconWidth = 30, IconMargin = 20;

    /// <summary>
    /// Passing isLabel as false makes the base look up a callback and leave colorKey white,
    /// although the node is a label.
    /// </summary>
    public FlyoutExtensionCategoryHeader(WorkspaceSVG workspace, WorkspaceSVG? targetWorkspace, XmlNode xml)
        : base(workspace, targetWorkspace, xml, isLabel: false)
    {
        extensionId = XmlUtil.GetAttribute(xml, "id") ?? "";
        isCategoryLabel = true;
    }

    public string extensionId { get; }

    public LocLabel? title { get; private set; }

    public VisualElement? statusBtn { get; private set; }

    public override VisualElement CreateView()
    {
        VisualElement view = AssetLoad.LoadDocument("FlyoutExtensionCategoryHeader")?.Clone()
            ?? throw new InvalidOperationException("The document of an extension's heading is missing.");
        view.AddStyleSheet(AssetLoad.LoadStyleSheet("FlyoutExtensionCategoryHeader"));
        title = view.Q<LocLabel>("blockwork-flyout-label");
        statusBtn = view.Q("blockwork-flyout-button");
        // The offset is 200 divided by the scale, so 100 at scale 2. It is computed once here, and
        // a later change of scale does not move the icon.
        if (statusBtn != null) statusBtn.style.left = (flyoutWidth - IconWidth - IconMargin) / workspace.Scale;
        statusBtn?.RegisterCallback<PointerUpEvent>(OnMouseUp);
        UpdateLanguage();
        RefreshStatus();
        return View = view;
    }

    /// <summary>
    /// The base's caption is never set, as CreateView does not call the base, so the title is
    /// updated here.
    /// </summary>
    public override void UpdateLanguage() => title?.SetText(text);

    /// <summary>No extension reports to be ready.</summary>
    public void RefreshStatus()
    {
        if (statusBtn != null) statusBtn.style.backgroundImage = AssetLoad.LoadSprite("Icons/Blocks/status-not-ready");
    }

    private void OnMouseUp(PointerUpEvent e)
    {
        // Ends the gesture that the edited workspace has for this pointer; mouse releases are left
        // alone.
        if (e.pointerType != PointerType.Mouse) targetWorkspace?.GetGesture(e)?.Cancel();
    }
}
