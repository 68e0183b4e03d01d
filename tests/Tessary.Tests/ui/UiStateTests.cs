using Tessary.OVGUI;
using Tessary.Proxy;
using Tessary.Tests.Hosts;
using Toolkit;

namespace Tessary.Tests;

/// <summary>For tests that change the skin of the whole program.</summary>
[CollectionDefinition("Skins", DisableParallelization = true)]
public class SkinCollection;

[Collection("Skins")]
public class UiStateTests
{
    /// <summary>What each reading of an entry loads, while the skin changes in between and one entry is set by code.</summary>
    [Theory]
    [InlineData("read, read", "plain")]
    [InlineData("read, dravo, read, read, usual, read", "plain dravo plain")]
    [InlineData("read, dravo, teacher, read", "plain")] // teachers see the usual skin
    [InlineData("read, set, read", "plain plain")] // an entry of both skins follows its names alone
    [InlineData("read, release, read", "plain plain")]
    [InlineData("missing, read, read", "plain plain")]
    public void Registries_load_once_for_each_skin(string steps, string expected)
    {
        List<string> loaded = [];
        bool isMissing = false;
        AssetRegistry.Keep(null, "entry");
        try
        {
            foreach (string step in steps.Split(", "))
            {
                switch (step)
                {
                    case "read":
                        string? read = AssetRegistry.Get(Load, "plain", "dravo", "entry");
                        Assert.Equal(isMissing ? null : loaded[^1], read);
                        break;
                    case "dravo": IDEProxy.Mode = TessaryMode.Challenge; break;
                    case "usual": IDEProxy.Mode = TessaryMode.Normal; break;
                    case "teacher": IDEProxy.IsTeacherMode = true; break;
                    case "set": AssetRegistry.Keep("other", "entry"); break;
                    case "release": Scenes.UIDocumentInstance.ReleaseUiAssets(); break;
                    case "missing": isMissing = true; break;
                }
            }
        }
        finally
        {
            ProxyState.PutBack();
        }
        Assert.Equal(expected, string.Join(' ', loaded));

        string? Load(string name)
        {
            loaded.Add(name);
            return isMissing ? null : name;
        }
    }

    [Theory]
    [InlineData(300, 300, 200, 100, 300, 150)] // the texture keeps its size, other pictures fill the box
    [InlineData(100, 100, 100, 50, 100, 50)]
    [InlineData(1, 100, 1, 1, 1, 1)] // no side gets too thin to be seen
    [InlineData(300, 0, 0, 0, 0, 0)]
    public void Pictures_fit_into_the_largest_size(
        float maxWidth, float maxHeight, float textureWidth, float textureHeight, float width, float height)
    {
        VisualElement element = new();
        if (maxWidth > 0) element.style.maxWidth = maxWidth;
        if (maxHeight > 0) element.style.maxHeight = maxHeight;
        Engine.Texture texture = new(200, 100);
        Assert.Equal(new(textureWidth, textureHeight), element.SetImage(texture));
        Assert.Equal(new(width, height), element.SetImage(new ImagePicture(texture)));
    }
}
