namespace Tessary.IDEGUI;

/// <summary>Shows the attributes of the edited sprite and follows their changes. Each skin has its own.</summary>
internal interface IAttributeView
{
    void SetName(string name);

    void SetVisible(bool isShowing);

    void SetX(double x);

    void SetY(double y);

    void SetSize(double size);

    void SetDir(double direction);

    void SetDirStyle(int index);
}
