/*
 * Moves a single bubble, holding a single editor, between a field and a point near it. ShowEditor
 * places the bubble at its start and lets it rise. HideEditor sends it back to the stored
 * lastStartPos and only then calls Close, which empties and hides it. All moves share one tween
 * manager, which is stopped before a new move begins.
 */
using System.Numerics;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Shows one editor at a time in a bubble that rises from its field and sinks back into it.</summary>
internal sealed class RoleAttributePopLayer : VisualElement
{
    public const float ANIM_DURATION = 0.3f; // seconds

    private readonly VisualElement editorPopupRoot = new() { pickingMode = PickingMode.Ignore };
    private readonly EditorPopup editorPopup = new();
    private readonly TweenManager tweenManager;
    private Vector2 lastStartPos;

    public RoleAttributePopLayer()
    {
        pickingMode = PickingMode.Ignore;
        style.position = editorPopupRoot.style.position = editorPopup.style.position = Position.Absolute;
        editorPopupRoot.Add(editorPopup);
        Add(editorPopupRoot);
        tweenManager = TweenManager.Init(this);
        HideEditorWithoutAnim();
    }

    /// <summary>The points are those of the bubble's tip, in this element.</summary>
    public void ShowEditor(Vector2 start, Vector2 target, VisualElement editor)
    {
        // Takes out the former editor and stops a descent still running, whose Close would
        // otherwise remove the new editor.
        HideEditorWithoutAnim();
        editorPopupRoot.Display(true);
        editorPopupRoot.translate = lastStartPos = start;
        editorPopup.IsDark = editor is DarkNumberEditor;
        editorPopup.Add(editor);
        tweenManager.TweenUI(editorPopupRoot).MoveTo(ANIM_DURATION, target, Easing.QuadOut).Start();
    }

    public void HideEditor()
    {
        // The editor stays a child until Close, so a second call during the descent starts it
        // again from where the bubble is.
        if (editorPopup.childCount == 0) return;
        tweenManager.StopAll();
        tweenManager.TweenUI(editorPopupRoot).MoveTo(ANIM_DURATION, lastStartPos, Easing.QuadIn).Call(_ => Close()).Start();
    }

    public void HideEditorWithoutAnim()
    {
        tweenManager.StopAll();
        Close();
    }

    private void Close()
    {
        editorPopup.Clear();
        editorPopupRoot.Display(false);
    }
}
