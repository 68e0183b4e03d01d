using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

// The fields and slots that stand side by side in a bar.
internal partial class BlockView
{
    // The sheet gives the ends of a row their own margins.
    internal const string RowStartClass = "row-start";
    internal const string RowEndClass = "row-end";
    private const string BeforeWordClass = "before-word";

    /// <param name="addToMid">How many mouths lie above the element.</param>
    /// <param name="flipRTL">Below a mouth: the loop's arrow is shown in place of the element.</param>
    public void AppendInput(VisualElement element, int addToMid, bool flipRTL)
    {
        if (addToMid == 0) FieldContainer?.Add(element);
        else if (addToMid == 1 && flipRTL) CmodeIcon.Display(true);
        else if (addToMid == 1) SecondFieldContainer?.Add(element);
        if (!IsFieldMode()) (element as INeedCheckMoveBack)?.NeedCheckMoveBack();
    }

    public void ClearInputs()
    {
        FieldContainer?.Clear();
        SecondFieldContainer?.Clear();
    }

    /// <summary>Spaces the ends of the rows by what stands there. Call it when they are filled.</summary>
    public virtual void InitPadding()
    {
        MarkEnds(SecondFieldContainer);
        if (MarkEnds(FieldContainer) is not var (first, _) || FieldContainer is not { } row) return;

        // Boxes keep clear of the notch.
        if (first is FieldDropdownView) first.style.marginLeft = 140;
        else if (first is FieldImageView) first.style.marginLeft = 30;
        bool beginsShort = !IsArcBarMode() && row.childCount > 1 && row[0] is FieldLabelView label && label.GetValue()?.Length <= 1;
        if (beginsShort && row[1] is FieldDropdownView) (row[0].style.marginRight, row[1].style.marginLeft) = (0, 50);
    }

    /// <summary>Null when nothing in the row can be seen.</summary>
    protected static (VisualElement First, VisualElement Last)? MarkEnds(VisualElement? row)
    {
        if (row == null) return null;
        VisualElement? first = null, last = null;
        for (int i = 0; i < row.childCount; i++)
        {
            if (row[i] is FieldLabelView { IsEmpty: true }) continue;
            first ??= row[i];
            last = row[i];
        }

        for (int i = 0; i < row.childCount; i++)
        {
            row[i].EnableInClassList(RowStartClass, row[i] == first);
            row[i].EnableInClassList(RowEndClass, row[i] == last);
            row[i].EnableInClassList(BeforeWordClass, i + 1 < row.childCount && IsWord(row[i]) && IsWord(row[i + 1]));
        }

        return first == null || last == null ? null : (first, last);

        static bool IsWord(VisualElement element) => element is FieldLabelView { IsEmpty: false };
    }
}
