using Engine;
using Tessary.Blockwork;
using Tessary.Platforms;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.IDEGUI;

/// <summary>Lets the child choose pictures from the computer.</summary>
internal static class PictureUpload
{
    /// <summary>Pictures that fit the stage. None when nothing was chosen, or when the child was told why one can't be used.</summary>
    public static async Task<IReadOnlyList<(Texture texture, string name)>> Choose(Context context)
    {
        using var cover = new ScreenCover(context);
        try
        {
            var pictures = await context.platformService.GetImageFromDiskAsync(
                VEStaticData.LOAD_IMAGE_MAX_WIDTH, VEStaticData.LOAD_IMAGE_MAX_HEIGHT);
            if (pictures == null || context.uiManager.Lifetime.IsCancellationRequested) return [];
            return [.. pictures.Select(picture => (picture.texture, NameOf(picture.texture, picture.md5)))];
        }
        catch (UnreadablePictureException e)
        {
            context.uiManager.Tell(context.Text(Texts.PictureNotReadable, e.FileName));
        }
        catch (IOException e)
        {
            EngineLog.Warning(e.Message);
            context.uiManager.Tell(context.Text(Texts.PicturesNotChosen));
        }
        return [];
    }

    private static string NameOf(Texture picture, string digest) =>
        TargetManager.TidyName(picture.Name) is { Length: > 0 } name ? name : digest;
}
