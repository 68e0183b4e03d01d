/*
 * Builds the start page from its document: it looks up the named elements, gives them texts in the
 * current language and ties them to the launcher. The launcher's Sb3Path is the state that both
 * share, and SetPath keeps it equal to the path box. A lesson's tile enters at once with its own
 * file, while Open and the buttons for trying go through WithFile, which asks for a file if the
 * path is blank. When the page leaves its panel, its pictures are released.
 */
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The first page of the program: one's own work, a picture of each lesson, and below them what only teachers need.</summary>
internal sealed class StartPageView : VisualElement
{
    private readonly IDELauncher _launcher;

    public StartPageView(IDELauncher launcher)
    {
        _launcher = launcher;
        this.AddToClassLists(["screen", "whole-screen"]);
        this.AddStyleSheet(UiAssetLink.StyleSheetOfBaseVEUss);
        this.AddStyleSheet(AssetLoad.LoadStyleSheet("StartPage"));
        // Has to come before the lookups below, which find their elements by the names in this
        // document.
        this.AddDocument("StartPage");
        RegisterCallback<DetachFromPanelEvent>(_ => ReleasePictures());

        this.Required<Label>("Slogan").text = Text(Texts.Slogan);
        Button("Create", Texts.Create, Create);
        Button("Open", Texts.OpenFile, Open);

        this.Required<Label>("Lessons").text = Text(Texts.Lessons);
        // The lessons come sorted, and tiles keep that order within their container: number 2
        // stands before 10, and a letter such as A after the numbers.
        foreach (ShippedLesson lesson in ShippedLesson.In(launcher.LessonFolder))
            this.Required(lesson.IsGuided ? "Guided" : "Levels").Add(Tile(lesson));

        this.Required<Label>("ForTeachers").text = Text(Texts.ForTeachers);
        Button("Teacher", Texts.PrepareProject, launcher.OnEnterTeacherMode);
        Button("Level", Texts.BuildLevel, launcher.OnEnterChallengeTeacherMode);
        Button("ChangeSample", Texts.ChangeSample, () => launcher.EnterWithSample(launcher.OnEnterChallengeTeacherMode).Forget());
        // WithFile only wraps the action; the path is read at the click, not while the page is
        // built.
        Button("TryLevel", Texts.TryLevel, WithFile(launcher.OnEnterChallengeStudentMode));
        Button("TryCourse", Texts.TryCourse, WithFile(launcher.OnEnterOverseaStudentMode));
        Button("TryCourses", Texts.TryCourses, WithFile(launcher.OnEnterOverseaStudentDebugMode));
        Button("UpdateLibrary", Texts.UpdateLibrary, launcher.UpdateMaterial);
        this.Required("UpdateLibrary").Display(launcher.Services.MaterialHost.Length > 0);
        this.Required<Label>("MaskPanel").text = Text(Texts.UpdatingLibrary);
        // The launcher outlives the page, so each new page hands over its own panel.
        launcher.MaskPanel = this.Required("MaskPanel");

        Button("Choose", Texts.Choose, () => ChooseFile().Forget());
        Sb3PathInputBox = this.Required<StrongerTextField>("Path");
        Sb3PathInputBox.placeholder = Text(Texts.PathPlaceholder);
        Sb3PathInputBox.RegisterCallback<ChangeEvent<string>>(e => SetPath(e.newValue));
        Sb3PathInputBox.RegisterCallback<SubmitEvent>(_ => Open());
        // Comes after the box is assigned, since SetPath uses it. It also replaces the path that
        // an earlier entry, such as a lesson's, left in the launcher.
        SetPath(launcher.DefaultSb3Path);
    }

    public StrongerTextField Sb3PathInputBox { get; }

    /// <summary>
    /// Only the first path counts, and an empty list changes nothing.
    /// </summary>
    public void OnFilesDropped(IReadOnlyList<string> paths)
    {
        if (paths is not [var path, ..]) return;
        SetPath(path);
        Open();
    }

    private static string Text(Phrase phrase) => phrase.In(VEStaticData.LocaleLanguage);

    private void Button(string name, Phrase caption, Action clicked)
    {
        var button = this.Required<StrongerButton>(name);
        button.SetText(Text(caption));
        button.ClickCallBack = clicked;
    }

    private StrongerButton Tile(ShippedLesson lesson)
    {
        var tile = new StrongerButton(() => _launcher.EnterLesson(lesson.File)) { name = "Lesson" };
        tile.AddToClassList("tile");
        var scene = new VisualElement { name = "Scene" };
        if (AssetLoad.LoadTexture2D(lesson.PicturePath) is { } picture) scene.style.backgroundImage = new ImagePicture(picture);
        var caption = new VisualElement { name = "Caption" };
        var number = new Label { name = "Number", text = lesson.IsGuided ? "" : lesson.Number };
        if (lesson.IsGuided) number.Add(new VisualElement { name = "Hand" });
        // A guided lesson shows the hand in place of its number; another without a number hides
        // the label.
        number.Display(lesson.IsGuided || lesson.Number.Length > 0);
        caption.Add(number);
        var name = new Label { name = "LessonName", text = Text(lesson.Name) };
        caption.Add(name);
        tile.Add(scene);
        tile.Add(caption);
        tile.SetHint(name);
        return tile;
    }

    /// <summary>They take more memory than all others that the editor shows, and the resources keep them.</summary>
    private void ReleasePictures()
    {
        // The picture of "Make" comes from the page itself, not from a tile, so it is added to the
        // search. Elements without a picture are passed over.
        foreach (VisualElement element in this.QueryAll<VisualElement>("Scene").Append(this.Required("Make")))
            (element.resolvedStyle.backgroundImage as ImagePicture)?.texture?.ReleaseImages();
    }

    private void Create()
    {
        // Without this, a path still in the box would be opened instead of a new project.
        SetPath("");
        _launcher.OnEnterStudentMode();
    }

    private void Open() => WithFile(_launcher.OnOpen)();

    /// <summary>What stands in the box is entered with; else the user chooses a file.</summary>
    private Action WithFile(Action enter) => () => _launcher.EnterWithFile(enter).Forget();

    private async Task ChooseFile()
    {
        await _launcher.OnChooseFile();
        // The launcher stores the choice without telling the box. After a cancel this is the
        // former path, so nothing changes.
        SetPath(_launcher.Sb3Path);
        if (_launcher.Sb3Path.Length > 0) Sb3PathInputBox.Focus(); // so that Enter opens it
    }

    private void SetPath(string path)
    {
        _launcher.Sb3Path = path;
        // Setting the value silently keeps the change callback from calling this method again.
        // While the user types, the box already holds the path and is left alone.
        if (Sb3PathInputBox.value != path) Sb3PathInputBox.SetValueWithoutNotify(path);
    }
}
