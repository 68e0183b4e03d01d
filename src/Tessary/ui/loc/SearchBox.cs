using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.Blockwork;

/// <summary>A field that reports its text with every key.</summary>
internal sealed class SearchBox : ConservativeTextField
{
    public SearchBox()
    {
        if (IDEGUI.UiAssetLink.StyleSheetOfSearchUss is { } sheet) styleSheets.Add(sheet);
        AddToClassList("search-box");
        hierarchy.Insert(0, new VisualElement { name = "SearchIcon", pickingMode = PickingMode.Ignore });
        TextInput.isDelayed = false;
        RegisterCallback<ChangeEvent<string>>(e => TextChangedCallBack?.Invoke(e.newValue));
    }

    public Action<string>? TextChangedCallBack { get; set; }

    /// <summary>Call it again when the language has changed.</summary>
    public void Init(LanguageConfig texts) => placeHolder = texts.GetText(LanguageId.search);

    public void ClearField() => value = "";
}
