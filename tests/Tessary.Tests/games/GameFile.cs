using System.Xml.Linq;
using Engine;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Tessary.Scenes;
using Tessary.SvgEngine;
using Tessary.Tests.Projects;
using Tessary.Tests.VM;

namespace Tessary.Tests.Games;

/// <summary>
/// Writes a project down as pictures and scripts and makes a project file of it, as a child would have saved it. Pictures are named
/// after the drawings beside this file; "dog.png" is the drawing as a photo. The first sprite is the backmost.
/// </summary>
internal sealed class GameFile
{
    private const int PhotoResolution = 2; // pixels for each unit of the stage

    private readonly JArray _targets = [];
    private readonly List<(string Name, byte[] Content)> _files = [];
    private readonly List<(string Target, string Script)> _scripts = [];
    private readonly List<string> _shown = [];

    public GameFile(params string[] backdrops) => Add("Stage", isStage: true, backdrops);

    public GameFile Sprite(string name, params string[] costumes) => Add(name, isStage: false, costumes);

    /// <summary>Adds scripts to a target. Their variables and lists belong to the stage.</summary>
    public GameFile Scripts(string target, params string[] scripts)
    {
        _scripts.AddRange(scripts.Select(script => (target, script)));
        return this;
    }

    /// <summary>Shows a variable on the stage.</summary>
    public GameFile Show(string variable)
    {
        _shown.Add(variable);
        return this;
    }

    public byte[] Build()
    {
        using var scene = new TestScene();
        byte[] pictures = ProjectFiles.Zip(new JObject { ["targets"] = _targets }, [.. _files.DistinctBy(file => file.Name)]);
        var (success, project) = scene.Await(ProjectLoader.LoadProject(pictures, scene.Context));
        Assert.True(success, project.errorMsg);
        var stage = scene.Targets.Stage!; // the first target
        foreach (var (name, script) in _scripts)
        {
            var target = name == "Stage" ? stage : scene[name];
            ScriptText.Store(target, script, stage);
        }
        foreach (string name in _shown) scene.Context.monitorManager.VariableShow(stage.variables[ScriptText.IdOf(name)]);
        return scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null));
    }

    private GameFile Add(string name, bool isStage, string[] costumes)
    {
        _targets.Add(new JObject
        {
            ["isStage"] = isStage, ["name"] = name, ["variables"] = new JObject(), ["lists"] = new JObject(), ["blocks"] = new JObject(),
            ["costumes"] = new JArray(costumes.Select(MakeCostume)), ["sounds"] = new JArray(), ["layerOrder"] = _targets.Count,
        });
        return this;
    }

    private JObject MakeCostume(string picture)
    {
        string name = Path.GetFileNameWithoutExtension(picture);
        string drawing = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "games", "drawings", name + ".svg"));
        bool isPhoto = picture.EndsWith(".png");
        byte[] file = isPhoto ? TakePhoto(drawing) : System.Text.Encoding.UTF8.GetBytes(drawing);
        string fileName = ProjectFiles.NameOf(file, isPhoto ? "png" : "svg");
        _files.Add((fileName, file));
        var svg = XElement.Parse(drawing);
        int resolution = isPhoto ? PhotoResolution : 1;
        return new JObject
        {
            ["name"] = name, ["assetId"] = Path.GetFileNameWithoutExtension(fileName), ["md5ext"] = fileName,
            ["dataFormat"] = isPhoto ? "png" : "svg", ["bitmapResolution"] = resolution,
            ["rotationCenterX"] = (double)svg.Attribute("width")! * resolution / 2,
            ["rotationCenterY"] = (double)svg.Attribute("height")! * resolution / 2,
        };
    }

    private static byte[] TakePhoto(string drawing)
    {
        using var picture = SVGBase.getFromString(drawing)!.renderToPicture(out SKSize size, out _);
        using var photo = new RenderTarget((int)size.Width * PhotoResolution, (int)size.Height * PhotoResolution);
        photo.Canvas.Scale(PhotoResolution);
        photo.Canvas.DrawPicture(picture);
        return ImageCodec.EncodePng(photo.ReadTexture());
    }
}
