namespace Tessary.OVGUI;

/// <summary>An item that shows by itself whether it is selected.</summary>
internal interface ISelectable
{
    void Select();

    void Unselect();
}

/// <summary>An element with texts of its own.</summary>
internal interface ILanguageChange
{
    void LanguageChange();
}
