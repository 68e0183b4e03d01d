using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A colour of four bytes; the colour parts are not multiplied by alpha.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Rgba(byte R, byte G, byte B, byte A = 255);
