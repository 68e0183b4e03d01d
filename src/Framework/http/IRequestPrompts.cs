namespace Tessary.Framework;

/// <summary>What the user sees of a slow or failed request.</summary>
public interface IRequestPrompts
{
    void ShowModalWait();

    void CloseModalWait();

    /// <summary>Completes when the user has taken note; the request is then sent again.</summary>
    KxTask ShowNetworkError();
}
