using System.Numerics;
using Engine;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>A rounded box that shows a texture in its proportions.</summary>
internal class RoundedElementViewWithImage : RoundedElementView
{
    private VisualElement? _image;

    /// <summary>Bounds of the image. Set them before it is first shown.</summary>
    public float maxHeight { get; set; }

    public float maxWidth { get; set; }

    public VisualElement Image
    {
        get
        {
            if (_image != null) return _image;
            _image = new VisualElement { pickingMode = PickingMode.Ignore };
            _image.style.maxHeight = maxHeight;
            _image.style.maxWidth = maxWidth;
            Add(_image);
            return _image;
        }
        set => _image = value;
    }

    public Vector2 SetImage(Texture? texture) => Image.SetImage(texture);
}
