using Tessary.Projects;
using Tessary.VM;

namespace Tessary.IDEGUI;

/// <summary>Brings the work of the paint editor to the costume that it was opened on, whichever one scripts put on meanwhile.</summary>
internal sealed class CostumeEdit(RenderedTarget target, int index, Action? changed = null)
{
    public CostumeData Costume => target.getCostume(index);

    public void Update(CostumeData painted)
    {
        target.Sprite?.setCostumeTexture(index, painted);
        changed?.Invoke();
    }

    /// <summary>Returns the name that the costume has now.</summary>
    public string Rename(string name)
    {
        if (target.Sprite is not { } sprite) return name;
        if (!string.IsNullOrWhiteSpace(name)) sprite.SetCostumesName(index, TargetManager.TidyName(name));
        changed?.Invoke();
        return Costume.name;
    }
}
