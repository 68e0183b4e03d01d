namespace Toolkit;

/// <summary>
/// An element that uses drags itself, such as a slider. While it holds the pointer, scroll views around it do not
/// follow; from all other elements they take the pointer once it has moved far enough.
/// </summary>
public interface IKeepsPointer;
