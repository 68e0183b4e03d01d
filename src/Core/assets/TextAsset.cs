using System.Text;

namespace Tessary.Core;

/// <summary>An asset that stays as its file is.</summary>
public sealed record TextAsset(string name, byte[] bytes)
{
    /// <summary>The bytes as UTF-8, without a byte-order mark.</summary>
    public string text => Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF');
}
