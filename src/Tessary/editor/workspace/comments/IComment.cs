using System.Numerics;
using System.Xml;
using Toolkit;

namespace Tessary.Blockwork;

internal enum CommentType
{
    WorkspaceComment,
    ZedavuzBlockComment,
    NullComment,
}

/// <summary>A note on the canvas, free or attached to a block.</summary>
internal interface IComment : IDisposable
{
    string Id { get; }

    CommentType CommentType();

    string GetText();

    void SetText(string text);

    Vector2<float> GetXY();

    /// <summary>The size when it is open.</summary>
    Vector2 GetHeightWidth();

    bool IsMinimized();

    void SetMinimized(bool isMinimize);

    void SetSize(float width, float height);

    XmlElement ToXmlWithXY(bool optNoId);

    Workspace? GetWorkspace();

    void MoveTo(float x, float y);

    void MoveBy(float dx, float dy);

    /// <summary>The size as it is seen.</summary>
    Vector2 GetBubbleSize();

    Rect GetBoundingRectangle();
}
