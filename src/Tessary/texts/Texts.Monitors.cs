/*
 * Pairs English and Chinese titles for stage monitors, most of them format strings whose {0} and
 * {1} are filled in when the title is made.
 */
using Tessary.Core;

namespace Tessary;

/// <summary>The titles of monitors on the stage.</summary>
internal static partial class Texts
{
    /// <summary>
    /// With Cat and 2 the English title reads "Cat:costume 2".
    /// </summary>
    public static readonly Phrase MonitorOfCostume = new("{0}:costume {1}", "{0}:造型{1}");
    public static readonly Phrase MonitorOfBackdrop = new("backdrop {0}", "背景{0}");
    public static readonly Phrase MonitorOfTempo = new("Music: tempo", "音乐：演奏速度");
    public static readonly Phrase MonitorOfOverlap = new("{0}:can be walked on", "{0}:是否可通过");
    public static readonly Phrase MonitorOfPassable = new("{0}:can be passed through", "{0}:是否可穿过");
    public static readonly Phrase MonitorOfPickable = new("{0}:can be picked up", "{0}:是否可被拿起");
    public static readonly Phrase MonitorOfAttackable = new("{0}:can be attacked", "{0}:是否可被攻击");
}
