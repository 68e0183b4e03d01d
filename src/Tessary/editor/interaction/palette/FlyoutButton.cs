/*
 * Reads a label or button from its XML node and builds the view for it on request. The constructor
 * settles text, colour, callback and recycle key; CreateView must follow before there is anything
 * to show. Flyout hides an item that has a recycle key and later shows it again through Visible,
 * calling InitCallback anew because the target may have changed. Other items are disposed when the
 * palette is cleared.
 */
using System.Globalization;
using System.Xml;
using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>An item of the palette that is no block: a heading, a note or a button.</summary>
internal class FlyoutButton : IDisposable
{
    /// <summary>
    /// Set by MakeLabel or MakeButton, so that one UpdateLanguage serves both; before that,
    /// UpdateLanguage does nothing.
    /// </summary>
    private LocLabel? _caption;
    private bool visible = true;

    public FlyoutButton(WorkspaceSVG workspace, WorkspaceSVG? targetWorkspace, XmlNode xml, bool isLabel)
    {
        this.workspace = workspace;
        this.isLabel = isLabel;
        rawText = XmlUtil.GetAttribute(xml, "text") ?? "";
        isCategoryLabel = XmlUtil.GetAttribute(xml, "category-label") == "true";
        colorKey = isLabel ? ReadColour(XmlUtil.GetAttribute(xml, "color") ?? "") : SKColors.White;
        string? callbackKey = XmlUtil.GetAttribute(xml, "callbackKey");
        InitCallback(targetWorkspace, callbackKey);
        // Must match the attribute by which Flyout.TakeButton looks items up: callbackKey for
        // buttons, id for labels. A label that heads no category gets no key and is never kept.
        if (!isLabel) RecycleKey = callbackKey;
        else if (isCategoryLabel) RecycleKey = XmlUtil.GetAttribute(xml, "id");
    }

    /// <summary>That of the palette.</summary>
    public WorkspaceSVG workspace { get; }

    public WorkspaceSVG? targetWorkspace { get; private set; }

    /// <summary>A text, or the name of a message.</summary>
    public string rawText { get; }

    /// <summary>
    /// Looked up on each read, so it follows the workspace's language; a missing or empty message
    /// falls back to the raw text.
    /// </summary>
    public string text => Msg.Get(workspace.Language, rawText) is { Length: > 0 } message ? message : rawText;

    public bool isLabel { get; }

    public bool isCategoryLabel { get; protected init; }

    /// <summary>The colour of the line before a label.</summary>
    public SKColorF colorKey { get; }

    public Action<FlyoutButton>? callback { get; private set; }

    /// <summary>Null for an item that is made anew in each filling.</summary>
    public string? RecycleKey { get; }

    /// <summary>Null until <see cref="CreateView"/>.</summary>
    public VisualElement? View { get; protected set; }

    public bool Visible
    {
        get => visible;
        set => View.Display(visible = value);
    }

    /// <summary>
    /// Reads isLabel and, for its warnings, the text, so the constructor calls it after setting
    /// both. Without a target or a registered callback the button stays usable but a click only
    /// closes pop-ups.
    /// </summary>
    public void InitCallback(WorkspaceSVG? targetWorkspace, string? callbackKey)
    {
        this.targetWorkspace = targetWorkspace;
        if (isLabel)
        {
            if (!string.IsNullOrEmpty(callbackKey)) BlockLog.Warn($"Labels should not have callbacks. Label text: ${text}");
            return;
        }

        callback = string.IsNullOrEmpty(callbackKey) ? null : targetWorkspace?.GetButtonCallback(callbackKey);
        if (callback == null) BlockLog.Warn($"Buttons should have callbacks. Button text: ${text}, with callback key ${callbackKey}");
    }

    public virtual VisualElement CreateView() => View = isLabel ? MakeLabel() : MakeButton();

    public virtual void UpdateLanguage() => _caption?.SetText(text);

    public void Dispose()
    {
        // Dropping the callback as well means that a late click runs nothing of the old target.
        View?.RemoveFromHierarchy();
        targetWorkspace = null;
        callback = null;
    }

    /// <summary>Red, green, blue and alpha from 0 to 1, joined by "#".</summary>
    private static SKColorF ReadColour(string text)
    {
        var parts = new List<float>();
        // Parts that are no number are skipped, which leaves fewer than four and so gives white.
        // "1#0.5#0#1" is orange, but "#1#0#0#1" starts with an empty part that uses up one of the
        // four places, so it ends as white.
        foreach (string part in text.Split('#').Take(4))
        {
            if (float.TryParse(part, CultureInfo.InvariantCulture, out float value)) parts.Add(value);
        }

        return parts is [var red, var green, var blue, var alpha] ? new SKColorF(red, green, blue, alpha) : SKColors.White;
    }

    private VisualElement MakeLabel()
    {
        var line = new RoundedElementView { name = "Line" };
        line.SetColor(colorKey);
        var label = new VisualElement { name = "TagLabel" };
        label.EnableInClassList("categoryLabel", isCategoryLabel);
        label.Add(line);
        label.Add(_caption = new LocLabel(text));
        return label;
    }

    private LocButton MakeButton()
    {
        var button = new LocButton(text) { ClickCallBack = OnClick };
        _caption = button.Title;
        return button;
    }

    private void OnClick()
    {
        // Pop-ups close after the callback has returned, and also when there is none.
        callback?.Invoke(this);
        BlockworkStatics.HideChaff();
    }
}
