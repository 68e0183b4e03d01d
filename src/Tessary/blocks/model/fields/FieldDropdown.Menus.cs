/*
 * Builds dropdown fields from JSON or an init struct and supplies the entries of their menus. Both
 * factories meet in Create, which picks by argument name between a menu worked out from the
 * project's DataBridge and the fixed options. A project menu is kept as a function, so it runs
 * once in the field's constructor to find the first value and again whenever GetOptions is called.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.Blockwork;

internal partial class FieldDropdown
{
    /// <summary>The arguments whose menus list sprites.</summary>
    private static readonly string[] spriteMenuNames =
    [
        "TOWARDS", "TO", "OBJECT", "VIDEOONMENU2", "DISTANCETOMENU", "TOUCHINGOBJECTMENU", "CLONE_OPTION", "CHALLENGETARGET_OPTION",
    ];

    /// <summary>
    /// A missing "options" key gives null, which Create can refuse. A key that holds something
    /// other than an array gives an empty menu, and so a field without a first value.
    /// </summary>
    public static Field? CreateFromJson(JObject element, Block? sourceBlock, bool hasView) =>
        Create(element.GetString("name"), element.ContainsKey("options") ? GetDefaultMenus(element) : null, sourceBlock, hasView);

    public static Field? CreateFromInitStruct(BlockInitMessageArgStructBase element, Block? sourceBlock, bool hasView) =>
        Create(element.name, element.options == null ? null : GetDefaultMenus(element.options), sourceBlock, hasView);

    private static FieldDropdown? Create(string name, FieldDropdownMenu[]? options, Block? block, bool hasView)
    {
        // Without a bridge at creation the name does not matter: even "COSTUME" then needs fixed
        // options, or no field is made.
        if (block?.Workspace?.DataBridge != null)
        {
            Func<FieldDropdown, FieldDropdownMenu[]?>? menu = name switch
            {
                "COSTUME" => _ => Menu(block, bridge => bridge.GetCostumes()?.Select(Entry)),
                "BACKDROP" => _ => Menu(block, bridge => Backdrops(block, bridge)),
                "SOUND_MENU" => _ => Menu(block, Sounds),
                _ when IsSpriteMenu(name) => _ => Menu(block, bridge => Sprites(name, options ?? [], bridge)),
                _ => null,
            };
            // Fixed options reach only the sprite menus. For costumes, backdrops and sounds they
            // are dropped here.
            if (menu != null) return new FieldDropdown(menu, null, block, hasView);
        }
        if (options != null) return new FieldDropdown(options, null, block, hasView) { IsNumbered = name is "DRUM" or "INSTRUMENT" };
        BlockLog.Warn("FieldDropdown CreateFromJson failed.");
        return null;
    }

    private static bool IsSpriteMenu(string menuName) => spriteMenuNames.Contains(menuName);

    private static FieldDropdownMenu[]? Menu(Block block, Func<DataBridge, IEnumerable<FieldDropdownMenu>?> entries)
    {
        // The bridge is looked up again on each run, since the menu function outlives Create and
        // the workspace may have changed.
        if (block.Workspace?.DataBridge is { } bridge) return entries(bridge)?.ToArray();
        BlockLog.Warn("Create dropdown menu function return null.");
        return null;
    }

    private static IEnumerable<FieldDropdownMenu> Backdrops(Block block, DataBridge bridge)
    {
        var names = (bridge.GetBackdrops() ?? []).Select(Entry);
        // This block gets only real backdrop names. Others also get three entries whose values are
        // commands, with texts in the block's language.
        if (block.realtype == "event_whenbackdropswitchesto") return names;
        var language = block.CurrentLanguage;
        return names.Concat(
        [
            new(Msg.Text(language, LOOKS_NEXTBACKDROP), "next backdrop"),
            new(Msg.Text(language, LOOKS_PREVIOUSBACKDROP), "previous backdrop"),
            new(Msg.Text(language, LOOKS_RANDOMBACKDROP), "random backdrop"),
        ]);
    }

    /// <summary>
    /// An empty list yields one placeholder entry, so the field still finds a first one to select.
    /// A null list stays null.
    /// </summary>
    private static IEnumerable<FieldDropdownMenu>? Sounds(DataBridge bridge) =>
        bridge.GetSounds()?.Select(Entry).DefaultIfEmpty(Entry(""));

    private static IEnumerable<FieldDropdownMenu> Sprites(string name, FieldDropdownMenu[] fixedOptions, DataBridge bridge)
    {
        // Names that match the ignore pattern are left out. Fixed options precede the sprites, so
        // a new field starts on the first of them if there is one.
        var entries = bridge.GetAllTargetSpriteNames(false, false).Where(sprite => !BlockworkStatics.MatchNameIgnoreRegex(sprite))
            .Select(Entry);
        // The stage cannot clone itself.
        return name == "CLONE_OPTION" && bridge.IsStage() ? entries : fixedOptions.Concat(entries);
    }

    private static FieldDropdownMenu Entry(string name) => new(name, name);

    /// <summary>Each option is an array of a text and a value, or of one text for both.</summary>
    internal static FieldDropdownMenu[] GetDefaultMenus(JObject element) =>
        (element["options"] as JArray ?? []).Select(option => option is JArray { Count: > 0 } pair
            ? new FieldDropdownMenu(pair[0].GetString(), pair[^1].GetString())
            : Entry(option.GetString())).ToArray();

    internal static FieldDropdownMenu[] GetDefaultMenus(List<BlockInitMessageArgDropdownOption> options) =>
        options.Select(option => new FieldDropdownMenu(option.text, option.value)).ToArray();
}
