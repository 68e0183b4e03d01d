using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Switches the language. Besides its caption it shows a short text as its picture.</summary>
internal sealed class LanguageButton : StrongerButton
{
    private LocLabel? imageText;

    public LocLabel ImageText
    {
        get
        {
            if (imageText == null) Add(imageText = new LocLabel { name = "ImageText", pickingMode = PickingMode.Ignore });
            return imageText;
        }
    }

    public void SetText(string imageText, string text)
    {
        ImageText.SetText(imageText);
        SetText(text);
    }
}
