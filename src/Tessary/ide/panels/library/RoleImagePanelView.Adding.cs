/*
 * Turns a clicked library record, an uploaded picture or a new empty costume into a sprite,
 * costume, backdrop or sound of the project. SelectItem branches on curPanelType, starts the
 * matching add and closes the panel at once, so a library sprite or sound may finish loading after
 * the panel is gone. ClickUpload and ClickDiy both make sprites through the last AddSprite
 * overload, which hands the new target to ProjectLoader.
 */
using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Host;
using Tessary.Projects;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.VM;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>Brings what the child chose into the project, under its name in the child's language.</summary>
internal sealed partial class RoleImagePanelView
{
    private void SelectItem(RoleInfo record, (string? fileName, TextureAsset? picture) first)
    {
        // Every type but sounds is refused until its first picture has loaded, and the panel stays
        // open for another click.
        if (curPanelType != RoleType.Sounds && first.picture is null)
        {
            context.uiManager.Tell(context.uiManager.LanguageConfig.GetText(LanguageId.imageLoading));
            return;
        }

        if (curPanelType == RoleType.Sprites) TellIfNotAdded(AddLibrarySprite(record)).Forget();
        else if (curPanelType == RoleType.Sounds) TellIfNotAdded(AddSound(record)).Forget();
        else AddCostume(record, first.picture, controller.GetOriginDataCache(first.fileName));
        // Comes last because it disposes the controller, whose translations and cached file bytes
        // the adds read before their first await.
        HidePanel();
    }

    private async Task<bool> AddLibrarySprite(RoleInfo record)
    {
        context.tracker.Track_SpriteNewSelect(record.Md5(0), record.Name);
        // A record without JSON, or whose JSON is not an object, adds nothing; false makes
        // TellIfNotAdded show the message.
        if (record.Json.Length == 0 || JsonExtension.Parse(record.Json) is not JObject sprite) return false;
        sprite["objName"] = controller.Translate(record.Name);
        // Scripts know costumes and sounds by their names.
        if (sprite.GetJsonArray("scripts").Count == 0)
        {
            Translate(sprite.GetJsonArray("costumes"), "costumeName", new LibraryNames(RoleType.Costumes));
            Translate(sprite.GetJsonArray("sounds"), "soundName", new LibraryNames(RoleType.Sounds));
        }

        return (await ProjectLoader.LoadProjectSb2(sprite, context)).targets.Length > 0;
    }

    private void Translate(JArray records, string key, LibraryNames names)
    {
        foreach (JObject record in records.OfType<JObject>()) record[key] = context.Text(names[record.GetString(key)]);
    }

    private Task<bool> AddSound(RoleInfo record)
    {
        context.tracker.Track_SoundNewSelect(record.Md5(0), record.Name);
        SoundData sound = FlatBuffersTranslater.TranslateToSoundData(record);
        return context.targetManager.AddSoundToCurrentTarget(sound with { name = controller.Translate(record.Name) });
    }

    private void AddCostume(RoleInfo record, TextureAsset? picture, byte[]? file)
    {
        context.tracker.Track_CostumeNewSelect(record.Md5(0), record.Name);
        // Costumes and backdrops share this path; only the last argument tells them apart.
        CostumeData costume = FlatBuffersTranslater.TranslateToCostumeData(record, picture, file, curPanelType == RoleType.Backdrops);
        context.targetManager.AddCostumeToCurrentTarget(costume with { name = controller.Translate(record.Name) });
        CostumeAdded?.Invoke();
    }

    private async Task TellIfNotAdded(Task<bool> adding)
    {
        // Only a false result brings the message; an exception from the add passes to the returned
        // task instead.
        if (!await adding) context.uiManager.Tell(context.Text(Texts.CouldNotAdd));
    }

    private async Task ClickUpload()
    {
        var pictures = await PictureUpload.Choose(context);
        foreach (var (texture, name) in pictures) AddSprite(texture, name);
        // Choosing nothing leaves the library open.
        if (pictures.Count > 0) HidePanel();
    }

    private void AddSprite(Texture texture, string name)
    {
        CostumeData costume = NewCostumes.FromPicture(texture, name);
        IDEProxy.TrackChooseRole(costume.name);
        AddSprite(costume.name, costume);
    }

    private void ClickDiy()
    {
        // The sprite is added before painting starts, so its one costume has index 0 and the
        // sprite remains even when there is no paint panel.
        var edit = new CostumeEdit(AddSprite(context.Text(Texts.NewSpriteName), NewCostumes.Empty(context)), 0);
        HidePanel();
        context.uiManager.PaintEditorPanel?.ShowPanel(edit.Costume, edit.Update, edit.Rename);
    }

    private RenderedTarget AddSprite(string name, CostumeData costume)
    {
        var sprite = new Sprite(context) { name = name };
        sprite.addCostume(costume);
        RenderedTarget target = sprite.createClone(isStage: false);
        ProjectLoader.ProcessTargets(context, [target], resetTargets: false);
        return target;
    }
}
