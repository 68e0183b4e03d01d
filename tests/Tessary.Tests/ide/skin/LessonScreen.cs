/*
 * Helpers with which tests use the lessons' screen as a hand would: open a course, find an
 * element, press and drag. A test makes its program with Course or WithOpenDrawer, takes places
 * from CentreOf and passes them to Drag, which scales them for the input on the way.
 */
using System.Numerics;
using Tessary.IDEGUI;
using Toolkit;

namespace Tessary.Tests.Ide;

/// <summary>Uses the screen of the lessons. Places are in the screen's units, of which a window of 1280 × 800 has 1728 × 1080.</summary>
internal static class LessonScreen
{
    /// <summary>The default project, whose one sprite is Tess, as a course.</summary>
    public static TestProgram Course() => new(enter: launcher => launcher.OnEnterOverseaStudentMode());

    public static TestProgram WithOpenDrawer()
    {
        TestProgram program = Course();
        program.Click("LeftTop");
        program.Step(30);
        return program;
    }

    public static TargetSelectedFrameUI Frame(this TestProgram program) =>
        program.Context.uiManager.RoleEditToolkitLayer!.targetSelectedFrameUI!;

    public static Vector2 CentreOf(this TestProgram program, string name) => program.Root.Required(name).worldBound.center;

    /// <summary>
    /// Display is asked up the chain of parents, because a child's own style stays Flex inside a
    /// parent that is not displayed. The root has no parent and ends the chain.
    /// </summary>
    public static bool IsSeen(this VisualElement element) => element.resolvedStyle.visibility == Visibility.Visible
        && element.resolvedStyle.display == Display.Flex && element.hierarchy.parent?.IsDisplayed() != false;

    public static void Drag(this TestProgram program, Vector2 from, Vector2 to)
    {
        program.MoveTo(from);
        program.Input.Press();
        program.Step(2);
        // Goes in quarters, so the screen sees a drag under way and not one leap.
        for (int part = 1; part <= 4; part++) program.MoveTo(Vector2.Lerp(from, to, part / 4f));
        program.Input.Release();
        program.Step(3);
    }

    private static bool IsDisplayed(this VisualElement element) =>
        element.resolvedStyle.display == Display.Flex && element.hierarchy.parent?.IsDisplayed() != false;

    private static void MoveTo(this TestProgram program, Vector2 place)
    {
        // In a window 1280 wide the scale is about 0.74, so 864 becomes 640.
        place *= program.Root.panel!.scale;
        program.Input.MoveTo(place.X, place.Y);
        program.Step(2);
    }
}
