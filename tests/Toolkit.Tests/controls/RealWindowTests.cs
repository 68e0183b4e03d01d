/*
 * Sends text events through SDL's own queue into a focused field and checks what is confirmed and
 * what is only being composed. Running a frame takes them from the window through the loop to the
 * panel, which is the loop's input receiver.
 */
using System.Runtime.InteropServices;
using Engine;
using SDL;

namespace Toolkit.Tests;

public unsafe class RealWindowTests
{
    /// <summary>The whole road from the system's own events to a field's text. Needs no screen.</summary>
    [Fact]
    public void A_field_in_a_window_of_the_system_is_typed_and_composed_into()
    {
        // The driver is chosen when SDL's video starts, so the hint must come before the window.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "dummy"u8);
        using var window = new SdlWindow("Text", 300, 100);
        var loop = new FrameLoop(window, new TestClock());
        var panel = new Panel(loop.Clock, window.Width, window.Height) { window = window };
        loop.InputReceiver = panel;
        loop.Layout.Add(panel.Update);
        loop.InterfaceDrawing.Add(panel.Draw);
        var field = new TextField();
        panel.root.Add(field);
        loop.RunFrame();
        field.Focus();

        Push(SDL_EventType.SDL_EVENT_TEXT_INPUT, "我");
        Push(SDL_EventType.SDL_EVENT_TEXT_EDITING, "ni");
        loop.RunFrame();
        // Composed text is shown but isn't part of the value until it is confirmed.
        Assert.Equal(("我", "我ni"), (field.value, field.textInput.editor.ShownText));

        // An empty composition ends the one before, so "ni" must not stay in the value.
        Push(SDL_EventType.SDL_EVENT_TEXT_EDITING, "");
        Push(SDL_EventType.SDL_EVENT_TEXT_INPUT, "你😀");
        loop.RunFrame();
        Assert.Equal("我你😀", field.value);

        void Push(SDL_EventType type, string text)
        {
            // The queue keeps the pointer only; the few bytes may stay.
            var utf8 = (byte*)Marshal.StringToCoTaskMemUTF8(text);
            SDL_Event e = default;
            e.type = (uint)type;
            // Both event kinds share the union's memory, so the text goes into the member that
            // belongs to the type.
            if (type == SDL_EventType.SDL_EVENT_TEXT_INPUT) e.text.text = utf8;
            else e.edit.text = utf8;
            Assert.True(SDL3.SDL_PushEvent(&e));
        }
    }
}
