using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Scenes;

namespace Tessary.VM;

internal static class TargetType
{
    public const string SPRITE = "sprite";
    public const string STAGE = "stage";
}

/// <summary>
/// What scripts and editor know of one thing on the stage, its drawing apart: the stage itself, a sprite
/// or a clone. What a sprite shares with its clones lies in <see cref="Sprite"/>.
/// </summary>
internal partial class Target : EventEmitter, IScriptTarget
{
    /// <summary>A hidden target is left out of the sprite panel, except for teachers.</summary>
    public enum TargetStatus { SHOW, HIDE }

    protected double _direction = 90;
    private bool _isLocked;

    /// <summary>For pen layer and bubbles, which have neither sprite nor scripts.</summary>
    protected Target(Context context) => this.context = context;

    protected Target(Sprite sprite, Context context) : this(context)
    {
        Sprite = sprite;
        isOriginal = sprite.clones.Count == 0;
        if (!isOriginal) return;
        blocks = new Blocks(context.isTeacherMode);
        audioEventManager = new AudioEventManager(context.audioManager.Mixer);
    }

    public string id { get; set; } = Uid.GenUid();

    /// <summary>Null once disposed, and always for pen layer and bubbles.</summary>
    public Sprite? Sprite { get; set; }

    public Context context { get; }
    public bool isStage { get; protected init; }

    /// <summary>False for clones.</summary>
    public bool isOriginal { get; } = true;

    public DRAW_TYPE drawableType { get; protected init; }
    public int targetPaneOrder { get; set; }
    public TargetStatus targetStatus { get; set; }
    public bool isEditable { get; set; } = true;

    /// <summary>Opcodes that stand for other blocks in lesson projects.</summary>
    public Dictionary<string, string> disguisedMap { get; set; } = [];

    public bool isLocked
    {
        get => _isLocked;
        set
        {
            _isLocked = value;
            if (!value) isEditable = true;
        }
    }

    /// <summary>In degrees, 90 points right. Stored as given; <see cref="RenderedTarget.setDirection"/> wraps it.</summary>
    public double Direction
    {
        get => _direction;
        set => SetAndReport(ref _direction, value);
    }

    public string GetName() => Sprite?.name ?? "empty sprite(maybe dispose)";

    public virtual void SetName(string name)
    {
        if (Sprite is null || Sprite.name == name) return;
        string oldName = Sprite.name;
        Sprite.name = name;
        context.monitorManager.TargetUpdateName(this);
        context.targetManager.OnTargetNameChange(oldName, name);
    }

    /// <summary>Marks the project as changed when this is the target being edited.</summary>
    public void TargetDataChange()
    {
        if (isOriginal && context.targetManager.CurrentTarget == this) context.stageEditor.ProjectChanged();
    }

    public string GetFakeOpcode(string opcode) => disguisedMap.GetValueOrDefault(opcode, "");

    public string GetFakeOpcodeForToolbox(string opcode) => disguisedMap.ContainsKey(opcode) ? opcode + Constants.DISGUISE_SUFFIX : opcode;

    public virtual void OnGreenFlag() { }

    public virtual void refreshCostume(bool force) { }

    /// <summary>Null when no clone can be made.</summary>
    public virtual Target? makeClone() => null;

    public virtual void Dispose()
    {
        if (isOriginal && Sprite is { } sprite)
        {
            foreach (var clone in sprite.clones.ToArray()) context.targetManager.Remove(clone, false);
            sprite.dispose();
        }
        if (isOriginal) audioEventManager?.Dispose();
        audioEventManager = null;
        Sprite = null;
        blocks = null;
    }

    /// <summary>Stores a value that projects keep.</summary>
    protected void SetAndReport<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        TargetDataChange();
    }
}
