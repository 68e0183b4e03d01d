/*
 * Chooses names that do not clash between sprites, and carries a changed costume, sound or sprite
 * name into the blocks that mention it. The two jobs are separate: renaming a sprite only sets its
 * name, and OnTargetNameChange must be called with the old and new name for blocks to follow. The
 * change handlers pick an opcode test, then go through every original target or just the current
 * one, and on to the tester and the palette's workspace.
 */
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Scenes;

namespace Tessary.VM;

internal sealed partial class TargetManager
{
    /// <summary>Choices of the menus that a sprite's name would hide.</summary>
    public static readonly string[] RESERVED_NAMES = ["_mouse_", "_stage_", "_edge_", "_myself_", "_random_"];

    /// <summary>
    /// A menu block whose opcode is missing here keeps the old name when a sprite is renamed.
    /// </summary>
    private static readonly HashSet<string> spriteMenuBlocks =
    [
        "motion_pointtowards_menu", "motion_goto_menu", "motion_glideto_menu", "sensing_of_object_menu",
        "sensing_distancetomenu", "sensing_touchingobjectmenu", "event_touchingobjectmenu", "control_create_clone_of_menu",
        "challenge_targetoptions",
    ];

    /// <summary>
    /// Kept apart from the costume test, so renaming a backdrop leaves a sprite's costume of the
    /// same name alone.
    /// </summary>
    public static bool BACKDROP_CHECK(string opcode) => opcode is "looks_backdrops" or "event_whenbackdropswitchesto";
    public static bool COSTUME_CHECK(string opcode) => opcode == "looks_costume";
    public static bool SOUND_MENU_CHECK(string opcode) => opcode == "sound_sounds_menu";
    public static bool SPRITE_MENU_CHECK(string opcode) => spriteMenuBlocks.Contains(opcode);

    /// <summary>A name as a field would take it. Files may be called anything.</summary>
    public static string TidyName(string name)
    {
        // Control characters become spaces before the trim, so "\nCat\t" ends as "Cat".
        name = string.Concat(name.Select(letter => char.IsControl(letter) ? ' ' : letter)).Trim();
        // The cut can leave a space at the end, hence the second trim. A name of nothing but
        // blanks comes out empty.
        return StringUtil.UnicodeSafeSubstring(name, 0, Math.Min(name.Length, VEStaticData.MAX_NAME_COUNT)).TrimEnd();
    }

    /// <summary>The name that a new or renamed sprite gets when this one is wished for.</summary>
    public string FindFreeName(string wish, Sprite sprite)
    {
        // Compares sprites, not targets, so a target sharing this sprite does not block its own
        // name. The stage's name counts as taken.
        var taken = targets.Where(other => other.Sprite != sprite).Select(other => other.GetName());
        return StringUtil.unusedName(TidyName(wish), taken.Concat(RESERVED_NAMES));
    }

    /// <summary>Gives a sprite a name that no other sprite has. Blocks that name it are not changed.</summary>
    public void renameSprite(string targetId, string newName)
    {
        if (GetTargetById(targetId) is not { Sprite: { } sprite } target || !target.isSprite()) return;
        // An empty or reserved wish leaves the old name in place without any report.
        if (newName.Length == 0 || RESERVED_NAMES.Contains(newName)) return;
        var otherNames = targets.Where(other => other.isSprite() && other != target).Select(other => other.GetName());
        sprite.name = StringUtil.unusedName(newName, otherNames);
    }

    /// <summary>Of two sprites with one name, scripts mean the first. So the later ones get a number, the last one first.</summary>
    public void MakeNamesUnique()
    {
        var sprites = targets.Where(target => target.isSprite()).Select(target => target.Sprite).OfType<Sprite>().ToList();
        // Holds all names before the first change, so a new number cannot collide with a sprite
        // that comes later.
        var taken = sprites.Select(sprite => sprite.name).ToHashSet();
        // GroupBy reads all names before it yields the first group, so renaming inside the loop
        // cannot shift a sprite into another group.
        foreach (var namesakes in sprites.GroupBy(sprite => sprite.name).Where(group => group.Key.Length > 0))
        {
            string stem = StringUtil.withoutTrailingDigits(namesakes.Key);
            int number = 2;
            // Three sprites called "Cat" end as "Cat", "Cat3", "Cat2"; if a "Cat2" already exists,
            // the last becomes "Cat4" minus one, "Cat3", and the middle one "Cat4".
            foreach (var sprite in namesakes.Skip(1).Reverse())
            {
                while (!taken.Add(stem + number)) number++;
                sprite.name = stem + number;
            }
        }
    }

    /// <summary>A renamed costume of the stage is a backdrop, which every script may name.</summary>
    public void OnCostumeNameChange(string oldName, string newName)
    {
        // Without a current target this takes the second branch, where only the tester and the
        // palette are told.
        if (CurrentTarget is { isStage: true }) UpdateEverywhere(oldName, newName, BACKDROP_CHECK);
        else UpdateCurrent(oldName, newName, COSTUME_CHECK);
    }

    public void OnSoundNameChange(string oldName, string newName) => UpdateCurrent(oldName, newName, SOUND_MENU_CHECK);

    public void OnTargetNameChange(string oldName, string newName)
    {
        UpdateEverywhere(oldName, newName, SPRITE_MENU_CHECK);
        context.zedavuzTester.RenameTarget(oldName, newName);
        ProjectLoader.UpdateWhiteListNames(context, oldName, newName, SPRITE_MENU_CHECK);
    }

    private void UpdateEverywhere(string oldName, string newName, Func<string, bool> isMenu)
    {
        foreach (var target in targets)
            if (target.isOriginal) Update(target, oldName, newName, isMenu);
        // A null user goes with a change that is not tied to one target; UpdateCurrent passes the
        // current one.
        context.zedavuzTester.UpdateAssetName(user: null, oldName, newName, isMenu);
        UpdateMenus(context.toolbox.FlyoutWorkspace, oldName, newName, isMenu);
    }

    private void UpdateCurrent(string oldName, string newName, Func<string, bool> isMenu)
    {
        Update(CurrentTarget, oldName, newName, isMenu);
        context.zedavuzTester.UpdateAssetName(CurrentTarget, oldName, newName, isMenu);
        UpdateMenus(context.toolbox.FlyoutWorkspace, oldName, newName, isMenu);
    }

    private static void Update(RenderedTarget? target, string oldName, string newName, Func<string, bool> isMenu)
    {
        // The target's blocks and its workspace are updated separately, and either may be absent.
        target?.blocks?.UpdateAssetName(oldName, newName, isMenu);
        UpdateMenus(target?.workspace, oldName, newName, isMenu);
    }

    /// <summary>
    /// A null type counts as no match, so the opcode tests never receive null.
    /// </summary>
    private static void UpdateMenus(Workspace? workspace, string oldName, string newName, Func<string, bool> isMenu) =>
        workspace?.UpdateAssetName(oldName, newName, type => type is not null && isMenu(type));
}
