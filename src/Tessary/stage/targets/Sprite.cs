using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Projects;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>A costume's picture as it lies on the stage at 100 %, in stage units from the target's position.</summary>
internal sealed class CostumeQuad(Texture texture, float centreX, float centreY, float width, float height)
{
    public Texture Texture { get; } = texture;
    public float CentreX { get; } = centreX;
    public float CentreY { get; } = centreY;
    public float Width { get; } = width;
    public float Height { get; } = height;
}

/// <summary>What a sprite and its clones share, and what the stage has as well: name, costumes and sounds.</summary>
internal sealed partial class Sprite(Context context)
{
    private readonly List<CostumeData> costumes = [];
    private string _name = "";
    private bool _disposed;

    /// <summary>One for each costume, in the same order; null for a costume without a picture.</summary>
    public readonly List<CostumeQuad?> renderers = [];

    /// <summary>Where the scripts are edited; null until the sprite is first shown in the editor. Disposed with the sprite.</summary>
    public Workspace? workspace { get; set; }

    /// <summary>Every instance, the original first.</summary>
    public readonly List<RenderedTarget> clones = [];

    public string name
    {
        get => _name;
        set
        {
            if (_disposed || _name == value) return;
            _name = value;
            TargetDataChange();
        }
    }

    public void TargetDataChange() => context.stageEditor.ProjectChanged();

    public RenderedTarget createClone(bool isStage)
    {
        var target = context.stageWorld is null ? new RenderedTarget(isStage, this, context) : new RenderedTarget3D(isStage, this, context);
        clones.Add(target);
        TargetDataChange();
        return target;
    }

    /// <summary>A new sprite without instances, with a free name and copies of all costumes and sounds.</summary>
    public Sprite duplicate()
    {
        var copy = new Sprite(context);
        copy.name = context.targetManager.FindFreeName(name, copy);
        foreach (var costume in costumes) copy.addCostume(new CostumeData(costume));
        copy.sounds.AddRange(sounds.Select(sound => new SoundData(sound)));
        return copy;
    }

    public void dispose()
    {
        workspace?.Dispose();
        workspace = null;
        foreach (var costume in costumes) costume.asset?.dispose();
        foreach (var sound in sounds) sound.asset?.dispose();
        foreach (var quad in renderers) context.costumePainter.Forget(quad);
        costumes.Clear();
        sounds.Clear();
        renderers.Clear();
        _disposed = true;
    }
}
