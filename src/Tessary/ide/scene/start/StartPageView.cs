using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The first page of the program: a box for the project, and a button for each way to work on it.</summary>
internal sealed class StartPageView : VisualElement
{
    private readonly IDELauncher _launcher;

    public StartPageView(IDELauncher launcher)
    {
        _launcher = launcher;
        this.AddToClassLists(["screen", "whole-screen"]);
        this.AddStyleSheet(UiAssetLink.StyleSheetOfBaseVEUss);
        this.AddStyleSheet(AssetLoad.LoadStyleSheet("StartPage"));
        this.AddDocument("StartPage");
        RegisterCallback<DetachFromPanelEvent>(_ => ReleasePicture());

        this.Required<Label>("Slogan").text = Text(Texts.Slogan);
        this.Required<Label>("Lessons").text = Text(Texts.Lessons);
        Button("Create", Texts.Create, launcher.OnEnterStudentMode);
        Button("Choose", Texts.Choose, () => ChooseFile().Forget());
        Tile("Challenge", Texts.Challenge, Texts.ChallengeHint, Lesson(launcher.OnEnterChallengeStudentMode));
        Tile("Course", Texts.Course, Texts.CourseHint, Lesson(launcher.OnEnterOverseaStudentMode));
        Tile("Teacher", Texts.Teacher, Texts.TeacherHint, launcher.OnEnterTeacherMode);
        Tile("Level", Texts.ChallengeTeacher, Texts.ChallengeTeacherHint, launcher.OnEnterChallengeTeacherMode);
        Button("ChangeSample", Texts.ChangeSample, Lesson(launcher.OnEnterChallengeTeacherMode));
        Button("TryCourse", Texts.TryCourse, Lesson(launcher.OnEnterOverseaStudentDebugMode));
        Button("UpdateLibrary", Texts.UpdateLibrary, launcher.UpdateMaterial);
        this.Required("UpdateLibrary").Display(launcher.Services.MaterialHost.Length > 0);
        this.Required<Label>("MaskPanel").text = Text(Texts.UpdatingLibrary);
        launcher.MaskPanel = this.Required("MaskPanel");

        Sb3PathInputBox = this.Required<StrongerTextField>("Path");
        Sb3PathInputBox.placeholder = Text(Texts.PathPlaceholder);
        Sb3PathInputBox.RegisterCallback<ChangeEvent<string>>(e => SetPath(e.newValue));
        Sb3PathInputBox.RegisterCallback<SubmitEvent>(_ => launcher.OnEnterStudentMode());
        SetPath(launcher.DefaultSb3Path);
    }

    public StrongerTextField Sb3PathInputBox { get; }

    public void OnFilesDropped(IReadOnlyList<string> paths)
    {
        if (paths is not [var path, ..]) return;
        SetPath(path);
        _launcher.OnEnterStudentMode();
    }

    private static string Text(Phrase phrase) => phrase.In(VEStaticData.LocaleLanguage);

    private void Button(string name, Phrase caption, Action clicked)
    {
        var button = this.Required<StrongerButton>(name);
        button.SetText(Text(caption));
        button.ClickCallBack = clicked;
    }

    private void Tile(string name, Phrase caption, Phrase hint, Action clicked)
    {
        Button(name, caption, clicked);
        this.Required<StrongerButton>(name).Required<Label>("Hint").text = Text(hint);
    }

    /// <summary>The picture takes more memory than all others that the editor shows, and the resources keep it.</summary>
    private void ReleasePicture() => (this.Required("Picture").resolvedStyle.backgroundImage as ImagePicture)?.texture?.ReleaseImages();

    private Action Lesson(Action enter) => () => _launcher.EnterLesson(enter).Forget();

    private async Task ChooseFile()
    {
        await _launcher.OnChooseFile();
        SetPath(_launcher.Sb3Path);
        if (_launcher.Sb3Path.Length > 0) Sb3PathInputBox.Focus(); // so that Enter opens it
    }

    /// <summary>The main button says what it will do with the box's text.</summary>
    private void SetPath(string path)
    {
        _launcher.Sb3Path = path;
        if (Sb3PathInputBox.value != path) Sb3PathInputBox.SetValueWithoutNotify(path);
        this.Required<StrongerButton>("Create").SetText(Text(string.IsNullOrWhiteSpace(path) ? Texts.Create : Texts.OpenFile));
    }
}
