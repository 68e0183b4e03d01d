using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>
/// Keeps the pointer from the screen while files are chosen. The system's dialog may leave the window usable, and what is changed
/// behind it would meet the chosen file unprepared.
/// </summary>
internal sealed class ScreenCover : VisualElement, IDisposable
{
    public ScreenCover(Context context)
    {
        AddToClassList("whole-screen");
        context.uiManager.Root?.Add(this);
    }

    public void Dispose() => RemoveFromHierarchy();
}
