using System.Text;
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.Tests.Projects;
using Tessary.Tests.VM;
using Tessary.VM;

namespace Tessary.Tests.Games;

/// <summary>
/// Writes a project down as pictures and scripts and makes a project file of it, as a child would have saved it. Pictures are
/// drawings in SVG; their middle is the point about which they turn. The first sprite is the backmost.
/// </summary>
internal sealed class GameFile
{
    private const string Backdrop = "<svg xmlns='http://www.w3.org/2000/svg' width='480' height='360'>";

    private readonly JArray _targets = [];
    private readonly List<(string Name, byte[] Content)> _files = [];
    private readonly List<(string Target, string Script)> _scripts = [];
    private readonly List<string> _shown = [];

    /// <param name="backdrops">Name and drawing of each, 480 x 360.</param>
    public GameFile(params (string Name, string Drawing)[] backdrops) =>
        Add("Stage", isStage: true, [.. backdrops.Select(backdrop => (backdrop.Name, 480, 360, Backdrop + backdrop.Drawing + "</svg>"))]);

    public GameFile Sprite(string name, int width, int height, params (string Name, string Drawing)[] costumes)
    {
        Add(name, isStage: false, [.. costumes.Select(costume => (costume.Name, width, height,
            $"<svg xmlns='http://www.w3.org/2000/svg' width='{width}' height='{height}'>{costume.Drawing}</svg>"))]);
        return this;
    }

    /// <summary>Adds scripts to a target. Variables belong to the stage.</summary>
    public GameFile Scripts(string target, params string[] scripts)
    {
        _scripts.AddRange(scripts.Select(script => (target, script)));
        return this;
    }

    public GameFile Sound(string target, string name, byte[] wav)
    {
        _files.Add((ProjectFiles.NameOf(wav, "wav"), wav));
        ((JArray)_targets.First(each => (string?)each["name"] == target)["sounds"]!).Add(new JObject
        {
            ["name"] = name, ["assetId"] = Path.GetFileNameWithoutExtension(_files[^1].Name), ["md5ext"] = _files[^1].Name, ["dataFormat"] = "wav",
        });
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
        var (success, project) = scene.Await(ProjectLoader.LoadProject(ProjectFiles.Zip(new JObject { ["targets"] = _targets }, [.. _files]), scene.Context));
        Assert.True(success, project.errorMsg);
        var stage = scene.Targets.Stage!;
        foreach (var (name, script) in _scripts)
        {
            var target = scene[name];
            ScriptText.Store(target, script);
            foreach (var field in target.blocks!.blocks.Values.SelectMany(block => block.fields.Values))
                if (field.variableType != null) stage.CreateVariable(field.fieldData, field.variableType, field.fieldId);
        }
        foreach (string name in _shown) scene.Context.monitorManager!.VariableShow(stage.variables[ScriptText.IdOf(name)]);
        return scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null));
    }

    private void Add(string name, bool isStage, (string Name, int Width, int Height, string Drawing)[] costumes)
    {
        var records = new JArray();
        foreach (var costume in costumes)
        {
            byte[] file = Encoding.UTF8.GetBytes(costume.Drawing);
            string fileName = ProjectFiles.NameOf(file, "svg");
            _files.Add((fileName, file));
            records.Add(new JObject
            {
                ["name"] = costume.Name, ["assetId"] = Path.GetFileNameWithoutExtension(fileName), ["md5ext"] = fileName, ["dataFormat"] = "svg",
                ["bitmapResolution"] = 1, ["rotationCenterX"] = costume.Width / 2.0, ["rotationCenterY"] = costume.Height / 2.0,
            });
        }
        _targets.Add(new JObject
        {
            ["isStage"] = isStage, ["name"] = name, ["variables"] = new JObject(), ["lists"] = new JObject(), ["blocks"] = new JObject(),
            ["costumes"] = records, ["sounds"] = new JArray(), ["layerOrder"] = _targets.Count,
        });
    }
}
