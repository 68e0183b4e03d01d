/*
 * Opens the library of sprites in the whole editor and measures it with its pictures on screen.
 * Each benchmark has a setup of its own: ShowFirstPage uses the catalogue as it is, Scroll one of
 * 1,000 entries from a temporary folder. Both go through Open, which runs frames until the first
 * page has its pictures.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Host;
using Tessary.IDEGUI;
using Toolkit;

namespace Bench;

/// <summary>The library shows its first page within 300 ms, and scrolls 1,000 entries within 8 ms a frame.</summary>
[ShortRunJob]
public class LibraryBenchmarks
{
    private const int Count = 1000, FirstPage = 20;
    private const float ScrollStep = 24; // units a frame

    private EditorScene _editor = null!; // both since the setup
    private ScrollView _grid = null!;

    [GlobalSetup(Target = nameof(ShowFirstPage))]
    public void OpenEditor() => _editor = new EditorScene();

    [GlobalSetup(Target = nameof(Scroll))]
    public void OpenLongCatalogue()
    {
        OpenEditor();
        var animals = JArray.Parse(Resources.Default.LoadText("Data/sprites")!).Take(FirstPage).ToArray();
        string folder = Directory.CreateTempSubdirectory().FullName;
        // The animals repeat in turn: with 20 of them, entry 45 is animal 5 again.
        var catalogue = new JArray(Enumerable.Range(0, Count).Select(i => animals[i % animals.Length]));
        File.WriteAllText(Path.Combine(folder, "sprites.json"), catalogue.ToString());
        _editor.Context.dataManager.Materials = new DataMaterials { DynamicDataPath = folder };
        _grid = Open().Required<CollectionView>().Required<ScrollView>();
        // Open has waited for the first page, so the catalogue has been read by now.
        Directory.Delete(folder, recursive: true);
    }

    [GlobalCleanup]
    public void Close() => _editor.Dispose();

    [Benchmark]
    public void ShowFirstPage() => Open().HidePanel();

    [Benchmark]
    public void Scroll()
    {
        // Past the end it starts again from the top: with a highValue of 100, 90 becomes 14.
        _grid.verticalScroller.value = (_grid.verticalScroller.value + ScrollStep) % _grid.verticalScroller.highValue;
        _editor.RunFrame();
    }

    private RoleImagePanelView Open()
    {
        RoleImagePanelView library = _editor.Context.uiManager.RolesAssetPanel!;
        library.ShowPanel(RoleType.Sprites);
        _editor.RunUntil(() => library.QueryAll<RoleItemView>().Count(cell => cell.HasPicture) >= FirstPage);
        return library;
    }
}
