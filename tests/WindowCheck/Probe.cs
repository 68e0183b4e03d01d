/*
 * Answers requests for a picture of the element tree over a named pipe that carries the process id
 * in its name. Serve takes one connection and blocks its thread on each request, while Describe
 * walks the tree on the main context. Each answer is one line of JSON.
 */
using System.IO.Pipes;
using System.Numerics;
using System.Text.Json;
using Engine;
using Tessary.Framework;
using Toolkit;

namespace WindowCheck;

/// <summary>Runs inside the program and tells whoever connects what is on the screen. It changes nothing.</summary>
internal sealed class Probe(MainContext main)
{
    private const char NoBreakSpace = '\u00a0';

    public static string PipeOf(int processId) => $"tessary-probe-{processId}";

    public void Serve()
    {
        using var pipe = new NamedPipeServerStream(PipeOf(Environment.ProcessId));
        pipe.WaitForConnection();
        using var answers = new StreamWriter(pipe) { AutoFlush = true };
        // The value of the byte does not matter. When the other side closes the pipe, -1 ends the
        // loop.
        while (pipe.ReadByte() >= 0)
        {
            var screen = new TaskCompletionSource<Control>();
            // The elements are read on the program's own context, between its other work, so an
            // answer also shows that this context is still running.
            main.Post(() => screen.SetResult(Describe(AppEnvironment.Current.Screen)));
            answers.WriteLine(JsonSerializer.Serialize(screen.Task.Result, Control.Json));
        }
    }

    private static Control Describe(VisualElement element)
    {
        Panel panel = element.panel!; // it is reached from the root
        Rect box = element.worldBound;
        // A hit on a parent or a child counts as well, such as the label on a button.
        VisualElement? reached = panel.Pick(box.center);
        bool isReachable = reached != null && element.resolvedStyle.visibility == Visibility.Visible
            && (reached == element || element.Contains(reached) || reached.Contains(element));
        var (place, size) = (new Vector2(box.x, box.y) * panel.scale, box.size * panel.scale);
        string text = element switch { Label label => label.text, TextField field => field.value, _ => "" };
        // Elements that are not displayed are left out with all inside them; invisible ones stay,
        // but as unreachable.
        Control[] children = [.. element.hierarchy.Children().Where(child => child.resolvedStyle.display != Display.None).Select(Describe)];
        return new Control(element.GetType().Name, element.name, text.Replace(NoBreakSpace, ' '), place, size, isReachable, children);
    }
}
