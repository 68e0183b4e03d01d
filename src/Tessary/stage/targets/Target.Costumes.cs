using Tessary.Projects;

namespace Tessary.VM;

internal partial class Target
{
    private int _currentSound;

    /// <summary>-1 until the first costume is set.</summary>
    protected int currentCostume = -1;

    /// <summary>Name of the costume that the stage shows; empty before the first.</summary>
    protected string preCostume = "";

    public virtual int CurrentCostume
    {
        get => currentCostume;
        set
        {
            if (value == currentCostume) return;
            currentCostume = Math.Max(0, value);
            refreshCostume(false);
        }
    }

    /// <summary>The sound chosen in the sound panel.</summary>
    public int CurrentSound
    {
        get => _currentSound;
        set => _currentSound = Math.Max(0, value);
    }

    public int CostumeCount => Sprite?.getCostumes().Count ?? 0;
    public int SoundCount => Sprite?.sounds.Count ?? 0;

    /// <summary>The list itself, shared by a sprite and its clones.</summary>
    public List<CostumeData> getCostumes() => Sprite?.getCostumes() ?? [];

    public List<SoundData> getSounds() => Sprite?.sounds ?? [];

    public CostumeData getCostume(int index) => Sprite?.getCostume(index) ?? default;

    public int getCostumeIndexByName(string name)
    {
        var costumes = getCostumes();
        for (int i = 0; i < costumes.Count; i++)
            if (costumes[i].name == name) return i;
        return -1;
    }

    public SoundData? GetSoundByName(string name)
    {
        foreach (var sound in getSounds())
            if (sound.name == name) return sound;
        return null;
    }
}
