using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Triangles to draw: corners, and three places among them for each triangle.</summary>
internal readonly record struct MeshInfo(Vertex[] vertices, ushort[] indices);
