namespace Tessary.Platforms;

/// <summary>A host that lives outside the frame loop. It may answer and notify on any thread.</summary>
public interface INativeHost
{
    /// <param name="callback">Takes the host's notifications from now on; null when the program ends.</param>
    void registerNotification(CallbackNotification? callback);

    /// <summary>
    /// Lets the user choose pictures, and answers once with <see cref="IPickedPhotos"/>, or with false when the user cancels. Until then
    /// the editor takes no clicks.
    /// </summary>
    void openPhotoBrowser(int maxWidth, int maxHeight, CallbackObject callback);
}

/// <summary>What a host's picker answers. It is disposed after reading, if it can be.</summary>
public interface IPickedPhotos
{
    int getPhotoNum();

    /// <summary>A PNG or JPEG file.</summary>
    byte[] getPhotoAt(int index);
}
