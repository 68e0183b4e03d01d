using Tessary.Core;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Owns one overlay of the screen that is built from a document.</summary>
internal abstract class ViewControllerBase : IDisposable
{
    protected ViewControllerBase(Context context)
    {
        Context = context;
        View = CreateView();
    }

    public bool Initialized { get; protected set; }

    public VisualElement View { get; }

    public Context Context { get; }

    /// <summary>A new copy of a document.</summary>
    /// <exception cref="InvalidOperationException">The program's files are incomplete.</exception>
    public static VisualElement CreateElement(string documentName) =>
        AssetLoad.LoadDocument(documentName)?.Clone() ?? throw new InvalidOperationException($"The document {documentName} is missing.");

    public static StyleSheet? LoadStyleSheet(string name) => AssetLoad.LoadStyleSheet(name);

    public abstract void Init();

    public abstract void Dispose();

    /// <summary>Runs before the constructor of the derived class.</summary>
    protected abstract VisualElement CreateView();
}
