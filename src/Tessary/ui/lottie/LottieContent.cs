using Engine;
using Newtonsoft.Json;
using Tessary.Core;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>
/// An animation of pictures that move, turn, grow and fade. Names follow the Lottie format; scales are factors, rotations
/// degrees, opacities 0 to 100, and times are counted in frames.
/// </summary>
internal sealed class LottieContent
{
    /// <summary>Frames a second.</summary>
    public float fr { get; init; } = 30;

    /// <summary>Length in frames.</summary>
    public float op { get; init; }

    public int w { get; init; }
    public int h { get; init; }
    public string nm { get; init; } = "";
    public LottieAsset[] assets { get; init; } = [];

    /// <summary>The topmost layer comes first.</summary>
    public LottieLayer[] layers { get; init; } = [];

    [JsonIgnore]
    public int highestLayerIndex => layers.Select(layer => layer.ind).Append(0).Max();

    /// <summary>Reads assets/NAME.json and the pictures it names. Null when it is missing or damaged, which is logged.</summary>
    public static LottieContent? Load(string name) => Resources.Default.Load(name, ResourceKind.Text, file =>
    {
        try
        {
            return JsonConvert.DeserializeObject<LottieContent>(System.Text.Encoding.UTF8.GetString(file));
        }
        catch (JsonException fault)
        {
            EngineLog.Error(fault, name);
            return null;
        }
    });

    public LottieAsset? GetAssetById(string id) => Array.Find(assets, asset => asset.id == id);

    /// <summary>A picture that layers show.</summary>
    internal sealed class LottieAsset
    {
        public string id { get; init; } = "";
        public float w { get; init; }
        public float h { get; init; }

        /// <summary>The picture's place below the assets folder.</summary>
        public string p { get; init; } = "";

        [JsonIgnore]
        public Picture? tex => AssetLoad.LoadSprite(p);
    }

    internal sealed class LottieLayer
    {
        /// <summary>The id of its picture; empty for a layer that only moves others.</summary>
        public string refId { get; init; } = "";
        public string nm { get; init; } = "";
        public int ind { get; init; }

        /// <summary>The <see cref="ind"/> of the layer it moves with; 0 for none.</summary>
        public int parent { get; init; }

        /// <summary>The point of the picture that lies on the position.</summary>
        public float[] anchorPoint { get; init; } = [0, 0];
        public float[] position { get; init; } = [0, 0];

        /// <summary>Added to every position.</summary>
        public float[] positionOffset { get; init; } = [0, 0];

        public float[] scale { get; init; } = [1, 1];
        public float[] rotationEuler { get; init; } = [0, 0, 0];
        public float opacity { get; init; } = 100;
        public LottieAnimatiedProperty[] positionSets { get; init; } = [];
        public LottieAnimatiedProperty[] anchorSets { get; init; } = [];
        public LottieAnimatiedProperty[] scaleSets { get; init; } = [];
        public LottieAnimatiedProperty[] rotationXSets { get; init; } = [];
        public LottieAnimatiedProperty[] rotationYSets { get; init; } = [];
        public LottieAnimatiedProperty[] rotationZSets { get; init; } = [];
        public LottieAnimatiedProperty[] opacitySets { get; init; } = [];
        public float inFrame { get; init; }
        public float outFrame { get; init; } = float.MaxValue;
    }

    /// <summary>A value at a time, and the curve on which it goes to the next one.</summary>
    internal sealed class LottieAnimatiedProperty
    {
        public float t { get; init; }

        /// <summary>The value of a position, an anchor or a scale.</summary>
        public float[] s { get; init; } = [];

        /// <summary>The value of a rotation or an opacity.</summary>
        public float sf { get; init; }

        /// <summary>The two handles of the curve, as in CSS "cubic-bezier"; even at first.</summary>
        public float[] o { get; init; } = [0, 0];
        public float[] i { get; init; } = [1, 1];
    }
}
