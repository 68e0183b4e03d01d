using Newtonsoft.Json.Linq;

namespace Tessary.VM;

// Operations that a target accepts without effect, because the work is done elsewhere.
internal partial class RenderedTarget
{
    /// <summary>Refuses; see <see cref="Sprite.ChangeCostumesOrder"/>.</summary>
    public bool reorderCostume(int costumeIndex, int newIndex) => false;

    /// <summary>Refuses; see <see cref="Sprite.ChangeSoundsOrder"/>.</summary>
    public bool reorderSound(int soundIndex, int newIndex) => false;

    /// <summary>Does nothing: the constructor makes the drawable.</summary>
    public void initDrawable(int layerGroup) { }

    /// <summary>Does nothing: the constructor makes the <see cref="Target.audioEventManager"/>.</summary>
    public void initAudio() { }

    /// <summary>Always null: sounds are played by the <see cref="Target.audioEventManager"/>.</summary>
    public object? audioPlayer() => null;

    /// <summary>Does nothing: each setter updates the drawable.</summary>
    public void updateAllDrawableProperties() { }

    /// <summary>Does nothing: the panels call the setters.</summary>
    public void postSpriteInfo(JObject data) { }

    /// <summary>Always null: the project writer serialises targets.</summary>
    public JObject? toJSON() => null;
}
