using BenchmarkDotNet.Attributes;
using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Host;
using Tessary.IDEGUI;
using Tessary.Scenes;
using Toolkit;

namespace Bench;

/// <summary>The library shows its first page within 300 ms, and scrolls 1,000 entries within 8 ms a frame.</summary>
[ShortRunJob]
public class LibraryBenchmarks
{
    private const int Count = 1000, FirstPage = 15;
    private const float ScrollStep = 24; // units a frame

    private readonly RenderTarget _window = new(1280, 800);
    private MainContext _main = null!; // these three since the setup
    private Panel _panel = null!;
    private Context _context = null!;
    private ScrollView? _grid;

    [GlobalSetup(Target = nameof(ShowFirstPage))]
    public void MakeScreen()
    {
        _main = new MainContext(new SystemClock());
        _context = new Context(_main.Clock);
        _panel = new Panel(_context.clock, _window.Width, _window.Height);
        _context.uiManager = new UIManager(_context);
        _context.uiManager.Init(_panel);
    }

    [GlobalSetup(Target = nameof(Scroll))]
    public void OpenLongCatalogue()
    {
        MakeScreen();
        var animals = JArray.Parse(Resources.Default.LoadText("Data/sprites")!).Take(20).ToArray();
        string folder = _context.dataManager.Materials.DynamicDataPath = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(Path.Combine(folder, "sprites.json"),
            new JArray(Enumerable.Range(0, Count).Select(i => animals[i % 20])).ToString());
        _grid = Open().Q<CollectionView>()!.Q<ScrollView>();
        Directory.Delete(folder, recursive: true);
    }

    [Benchmark]
    public void ShowFirstPage() => Open().HidePanel();

    [Benchmark]
    public void Scroll()
    {
        _grid!.verticalScroller.value = (_grid.verticalScroller.value + ScrollStep) % _grid.verticalScroller.highValue;
        Frame();
    }

    private RoleImagePanelView Open()
    {
        RoleImagePanelView library = _context.uiManager.RolesAssetPanel!;
        library.ShowPanel(RoleType.Sprites);
        while (library.QueryAll<RoleItemView>().Count(cell => cell.HasPicture) < FirstPage) Frame();
        return library;
    }

    private void Frame()
    {
        _main.RunPosted();
        _panel.Update();
        _panel.Draw(_window.Canvas);
    }
}
