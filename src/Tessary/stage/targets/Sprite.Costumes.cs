using Engine;
using Tessary.Core;
using Tessary.Projects;

namespace Tessary.VM;

internal sealed partial class Sprite
{
    /// <summary>The list itself.</summary>
    public List<CostumeData> getCostumes() => costumes;

    /// <summary>An empty record when there is no such costume.</summary>
    public CostumeData getCostume(int index) => IsIndexOf(costumes, index) ? costumes[index] : default;

    /// <summary>A copy of the pixels, bottom row first; null when there is no such picture.</summary>
    public Rgba[]? getCostumeColorData(int costumeIndex) => renderers.ElementAtOrDefault(costumeIndex)?.Texture.Pixels.ToArray();

    /// <summary>That of the target being edited; -1 without one.</summary>
    public int GetCurrentCostumeIndex() => context.targetManager.CurrentTarget?.CurrentCostume ?? -1;

    /// <summary>Appends the costumes; the first ones appear on every instance at once.</summary>
    public void setCostumes(IEnumerable<CostumeData> costumes)
    {
        bool isFirst = this.costumes.Count == 0;
        foreach (var costume in costumes) addCostume(costume);
        if (!isFirst) return;
        foreach (var target in clones) target.refreshCostume(false);
    }

    public void addCostume(CostumeData costume) => addCostumeAt(ref costume, costumes.Count);

    /// <summary>Gives the costume a free name, also in the caller's record.</summary>
    public void addCostumeAt(ref CostumeData costume, int index)
    {
        costume.name = StringUtil.unusedName(costume.name, costumes.Select(other => other.name));
        costumes.Insert(index, costume);
        renderers.Insert(index, PlaceQuad(costume));
        foreach (var target in clones) target.FollowCostume();
        TargetDataChange();
    }

    /// <summary>Replaces an edited costume's picture; its name stays.</summary>
    public void setCostumeTexture(int index, CostumeData costume)
    {
        if ((uint)index >= (uint)costumes.Count) return;
        costume.name = costumes[index].name;
        costumes[index] = costume;
        if (PlaceQuad(costume) is { } quad)
        {
            ConvexHull.Forget(quad.Texture);
            context.costumePainter.Forget(renderers[index]);
            renderers[index] = quad;
            foreach (var target in clones)
                if (target.CurrentCostume == index) target.refreshCostume(true);
        }
        TargetDataChange();
    }

    /// <summary>Returns the name finally given, which no other costume has.</summary>
    public string SetCostumesName(int index, string name)
    {
        if (!IsIndexOf(costumes, index)) return name;
        var costume = costumes[index];
        string oldName = costume.name;
        if (name == oldName) return name;
        costume.name = StringUtil.unusedName(name, costumes.Select(other => other.name).Where(other => other != oldName));
        costumes[index] = costume;
        foreach (var target in clones) target.OnCostumeRenamed(oldName, costume.name);
        context.targetManager.OnCostumeNameChange(oldName, costume.name);
        context.tracker.Track_CostumeNameChange();
        TargetDataChange();
        return costume.name;
    }

    /// <summary>Inserts a copy right behind the costume.</summary>
    public void DuplicateCostume(int index)
    {
        if (!IsIndexOf(costumes, index)) return;
        var copy = costumes[index];
        addCostumeAt(ref copy, index + 1);
    }

    public void ChangeCostumesOrder(int currentIndex, int targetIndex)
    {
        if (currentIndex == targetIndex) return;
        Move(costumes, currentIndex, targetIndex);
        Move(renderers, currentIndex, targetIndex);
        foreach (var target in clones) target.FollowCostume();
        TargetDataChange();
    }

    /// <summary>The caller checks the index and that a costume remains.</summary>
    public CostumeData deleteCostumeAt(int index)
    {
        var removed = costumes[index];
        costumes.RemoveAt(index);
        context.costumePainter.Forget(renderers[index]);
        renderers.RemoveAt(index);
        TargetDataChange();
        return removed;
    }

    private static void Move<T>(List<T> list, int from, int to)
    {
        var item = list[from];
        list.RemoveAt(from);
        list.Insert(to, item);
    }

    private static bool IsIndexOf<T>(List<T> list, int index)
    {
        if ((uint)index < (uint)list.Count) return true;
        ScriptLog.Warn("Index out of range.");
        return false;
    }

    /// <summary>Puts the rotation centre, which counts from the top left, on the target's position.</summary>
    private CostumeQuad? PlaceQuad(in CostumeData costume)
    {
        if (costume.asset is not { } asset) return null;
        if (asset.assetObj is not Texture texture)
        {
            ScriptLog.Warn($"target {name} bug costume {costume.name} asset.assetObj is null with id {asset.assetId}");
            return null;
        }
        double resolution = costume.bitmapResolution > 0 ? costume.bitmapResolution : 1;
        var (centreX, centreY) = asset.emptySvg ? (0, 0) : (costume.rotationCenterX, costume.rotationCenterY);
        return new CostumeQuad(
            texture,
            centreX: (float)((asset.svgViewBox.Left - (centreX - texture.Width / 2.0)) / resolution),
            centreY: (float)((centreY - texture.Height / 2.0 - asset.svgViewBox.Top) / resolution),
            width: (float)(texture.Width / resolution),
            height: (float)(texture.Height / resolution));
    }
}
