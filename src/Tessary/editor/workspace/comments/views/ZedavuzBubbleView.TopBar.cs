using System.Globalization;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The arrow that folds the bubble, the beginning of a folded text, and the cross that deletes it.</summary>
internal partial class ZedavuzBubbleView
{
    public const string COMMENT_ARROW_UP = "Icons/Blocks/comment-arrow-up";
    public const string COMMENT_ARROW_DOWN = "Icons/Blocks/comment-arrow-down";
    public const string DELETE_ICON = "Icons/Blocks/comment-delete";
    public const float MINIMIZE_ICON_SIZE = 12;
    public const float DELETE_ICON_SIZE = 12;
    public const float ICON_MARGIN = 6;
    public const float PREVIEW_LABEL_MAX_WIDTH = 108;
    public const int MAX_LABEL_LENGTH = 12;

    private const string TopBarName = "blockwork-zedavuz-topbar";

    private static readonly SKColorF ICON_COLOR = new(0.34f, 0.37f, 0.46f);

    public event Action? DeleteEvent;

    public static float MinimizeIconSize => MINIMIZE_ICON_SIZE * VEStaticData.SkinScale;

    public static float DeleteIconSize => DELETE_ICON_SIZE * VEStaticData.SkinScale;

    public static float IconMargin => ICON_MARGIN * VEStaticData.SkinScale;

    public static float PreviewLabelMaxWidth => PREVIEW_LABEL_MAX_WIDTH * VEStaticData.SkinScale;

    public VisualElement TopBar { get; } = new() { name = TopBarName };

    public VisualElement MinimizeArrow { get; } = NewIcon(COMMENT_ARROW_DOWN, MinimizeIconSize, ICON_COLOR);

    public VisualElement DeleteIcon { get; } = NewIcon(DELETE_ICON, DeleteIconSize, ICON_COLOR);

    public StrongerLabel PreviewLabel { get; } = new();

    private static float TopBarHeight => TopBarSize - 2 * BackBorderWidth;

    /// <summary>The first twelve letters; a Chinese one counts twice.</summary>
    public static string GetPreviewText(string text)
    {
        int end = 0;
        for (int width = 0; width < MAX_LABEL_LENGTH && end < text.Length;)
        {
            string letter = StringInfo.GetNextTextElement(text, end);
            width += UsefulStringUtil.GetByteLength(letter);
            end += letter.Length;
        }

        return end < text.Length ? text[..end] + "..." : text;
    }

    public void SetPreviewLabelText(string text) => PreviewLabel.text = GetPreviewText(text.Replace('\n', ' '));

    protected virtual void SetUpTopBar()
    {
        (TopBar.style.position, TopBar.style.height) = (Position.Absolute, TopBarHeight);
        TopBar.style.left = TopBar.style.top = BackBorderWidth;
        BubbleBack.Insert(1, TopBar);
        SetUpMinimizeArrow();
        AddPart(TopBar, PreviewLabel, TopBarName + "-previewlabel").SetLocBoundSize(PreviewLabelMaxWidth, TopBarHeight);
        PreviewLabel.style.left = 2 * IconMargin + MinimizeIconSize;
        PreviewLabel.Display(false);
        SetUpDeleteIcon();
    }

    protected virtual void SetUpMinimizeArrow()
    {
        VisualElement area = AddButton(MinimizeArrow, "-miniarrow", MinimizeIconSize, () => SetMinimize(!IsMinimize));
        area.togglesOnClick = true;
        area.style.left = 0;
    }

    protected virtual void SetUpDeleteIcon() =>
        AddButton(DeleteIcon, "-deleteicon", DeleteIconSize, () => DeleteEvent?.Invoke()).style.right = 0;

    /// <summary>A press that slides off the button and ends there does nothing.</summary>
    private VisualElement AddButton(VisualElement icon, string iconName, float iconSize, Action tapped)
    {
        VisualElement area = AddPart(TopBar, new VisualElement(), TopBarName + "-miniarrow-click-area", takesPointers: true);
        area.SetLocBoundSize(2 * IconMargin + iconSize, TopBarHeight);
        AddPart(area, icon, TopBarName + iconName);
        area.RegisterCallback<PointerDownEvent>(OnPress);
        area.RegisterCallback<PointerUpEvent>(OnRelease);
        return area;

        void OnPress(PointerDownEvent e)
        {
            if (e.pointerType == PointerType.Mouse || e.button != 0 || !respondEvent) return;
            area.CapturePointer(e.pointerId);
            e.StopPropagation();
            OnPointerDownNotifer(e);
        }

        void OnRelease(PointerUpEvent e)
        {
            if (!area.HasPointerCapture(e.pointerId)) return;
            area.ReleasePointer(e.pointerId);
            e.StopPropagation();
            if (area.worldBound.Contains(e.position)) tapped();
        }
    }
}
