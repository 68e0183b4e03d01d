using System.Numerics;
using Engine;
using Tessary.Core;
using Tessary.Projects;

namespace Tessary.VM;

internal partial class RenderedTarget
{
    /// <summary>The picture on the stage; null before the first costume.</summary>
    public CostumeQuad? costumeObject { get; private set; }

    public virtual Texture? getCostumeTexture() => getCurrentCostume().NormalTex;

    public CostumeData getCurrentCostume() => Sprite is { } sprite && currentCostume >= 0 && currentCostume < sprite.getCostumes().Count
        ? sprite.getCostumes()[currentCostume]
        : default;

    /// <summary>The costume's size in stage units at 100 %.</summary>
    public virtual Vector2 GetSkinSize() => new(drawable.skinSizeWidth, drawable.skinSizeHeight);

    /// <summary>Puts the current costume on the stage, if another one is there or <paramref name="force"/> is set.</summary>
    public override void refreshCostume(bool force)
    {
        if (currentCostume >= CostumeCount) currentCostume = 0;
        // Until the project's costumes arrive there is nothing to show and nothing wrong.
        if (Sprite is not { } sprite || CostumeCount == 0) return;
        string name = sprite.getCostumes()[currentCostume].name;
        if (!force && costumeObject is not null && name == preCostume) return;
        if (isOriginal) context.stageEditor.CostumeChanged(this);
        if (dragging) return;
        preCostume = name;
        if (sprite.renderers[currentCostume] is not { } quad) return;

        MakeTargetsDirty();
        costumeObject = quad;
        drawable.silhouette.setTexture(quad.Texture);
        drawable.setSkinSize(quad.Width, quad.Height);
        drawable.setConvexHullDirty();
        updateDrawableDirectionScale();
        MakeTargetsDirty();
        NotifyVisualChange();
    }

    /// <summary>The costume on the stage has another name now, but is still the same.</summary>
    internal void OnCostumeRenamed(string oldName, string newName)
    {
        if (preCostume == oldName) preCostume = newName;
    }

    /// <summary>Costumes have other places now; the target keeps the one that it shows.</summary>
    internal void FollowCostume()
    {
        if (costumeObject is not null && getCostumeIndexByName(preCostume) is >= 0 and var place) currentCostume = place;
    }

    /// <summary>An empty record when refused: a sprite always keeps one costume.</summary>
    public CostumeData deleteCostume(int index)
    {
        int count = CostumeCount;
        if (Sprite is null || count == 1 || index < 0 || index >= count) return default;
        var removed = Sprite.deleteCostumeAt(index);
        foreach (var target in Sprite.clones) target.OnCostumeDeleted(index);
        return removed;
    }

    private void OnCostumeDeleted(int index)
    {
        if (index < currentCostume || index == CostumeCount && index == currentCostume) currentCostume--;
        refreshCostume(false);
    }

    /// <summary>Inserts the sound under a free name and selects it.</summary>
    /// <param name="index">-1 appends it.</param>
    public void addSound(SoundData sound, int index = -1)
    {
        if (Sprite is not { } sprite) return;
        sound.name = StringUtil.unusedName(sound.name, sprite.sounds.Select(other => other.name));
        if (index < 0) index = sprite.sounds.Count;
        sprite.sounds.Insert(index, sound);
        CurrentSound = index;
        TargetDataChange();
    }

    /// <summary>An empty record when there is no such sound.</summary>
    public SoundData deleteSound(int index)
    {
        if (Sprite is not { } sprite || index < 0 || index >= sprite.sounds.Count) return default;
        var removed = sprite.sounds[index];
        sprite.sounds.RemoveAt(index);
        if (index < CurrentSound || index == sprite.sounds.Count && index == CurrentSound) CurrentSound--;
        TargetDataChange();
        return removed;
    }
}
