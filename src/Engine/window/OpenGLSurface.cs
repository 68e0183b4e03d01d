using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;

namespace Engine;

/// <summary>Draws with the graphics card.</summary>
internal sealed unsafe class OpenGLSurface : WindowSurface
{
    // Skia would keep 256 MB of textures from earlier strokes and window sizes, and many cards take that from the main memory.
    private const long KeepUnusedMs = 5000;

    // Drivers that draw on the processor. Drawing in memory takes a third of their time.
    private static readonly string[] SoftwareDrivers = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "GDI Generic", "Microsoft Basic"];

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _openGL;
    private readonly GRContext _graphics;
    private readonly int _stencilBits;
    private GRBackendRenderTarget? _target;
    private SKSurface? _surface;

    private OpenGLSurface(SDL_Window* window, SDL_GLContextState* openGL, GRContext graphics)
    {
        _window = window;
        _openGL = openGL;
        _graphics = graphics;
        int stencilBits;
        SDL3.SDL_GL_GetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, &stencilBits);
        _stencilBits = stencilBits;
        // The frame loop sets the pace, whatever the screen does.
        SDL3.SDL_GL_SetSwapInterval(0);
    }

    public override GRContext Graphics => _graphics;

    /// <summary>To be set before the window is made.</summary>
    public static void RequestAttributes()
    {
        SDL3.SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL3.SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL3.SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL3.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL3.SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
    }

    public static OpenGLSurface? TryCreate(SDL_Window* window, bool allowSoftware, out string? problem)
    {
        var openGL = SDL3.SDL_GL_CreateContext(window);
        if (openGL == null)
        {
            problem = SDL3.SDL_GetError();
            return null;
        }

        var driver = DriverName();
        if (!allowSoftware && SoftwareDrivers.Any(software => driver.Contains(software, StringComparison.OrdinalIgnoreCase)))
        {
            SDL3.SDL_GL_DestroyContext(openGL);
            problem = $"The driver {driver} is slower.";
            return null;
        }

        // Under GLX the functions of EGL exist but crash when called.
        using var functions = GRGlInterface.Create(name =>
            name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL3.SDL_GL_GetProcAddress(name));
        var graphics = functions == null ? null : GRContext.CreateGl(functions);
        if (graphics == null)
        {
            SDL3.SDL_GL_DestroyContext(openGL);
            problem = "The driver lacks functions that drawing needs.";
            return null;
        }

        EngineLog.Info($"Drawing with OpenGL: {driver}");
        problem = null;
        return new OpenGLSurface(window, openGL, graphics);
    }

    public override SKCanvas? BeginDraw(int width, int height)
    {
        if (_surface == null || _target?.Width != width || _target.Height != height) Resize(width, height);
        return _surface?.Canvas;
    }

    public override void Present()
    {
        _surface!.Flush(); // a frame is presented only after BeginDraw gave a canvas
        _graphics.Submit();
        SDL3.SDL_GL_SwapWindow(_window);
        _graphics.PurgeUnusedResources(KeepUnusedMs);
    }

    public override void Dispose()
    {
        _surface?.Dispose();
        _target?.Dispose();
        _graphics.Dispose();
        SDL3.SDL_GL_DestroyContext(_openGL);
    }

    private static string DriverName()
    {
        const uint renderer = 0x1F01; // GL_RENDERER
        var getString = (delegate* unmanaged<uint, byte*>)SDL3.SDL_GL_GetProcAddress("glGetString");
        return getString == null ? "" : Marshal.PtrToStringUTF8((nint)getString(renderer)) ?? "";
    }

    private void Resize(int width, int height)
    {
        const uint rgba8 = 0x8058; // GL_RGBA8
        _surface?.Dispose();
        _target?.Dispose();
        _target = new GRBackendRenderTarget(width, height, 0, _stencilBits, new GRGlFramebufferInfo(0, rgba8));
        _surface = SKSurface.Create(_graphics, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }
}
