using System.Globalization;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Scenes;
using static Tessary.Core.Locale;

namespace Tessary.VM;

using static Msg.Message;

/// <summary>What each kind of monitor is called, what it shows and its colour.</summary>
internal static class MonitorTexts
{
    private sealed record Kind(Func<string, LocaleLanguage, string> Label, Func<RenderedTarget, Context, string?> Value, SKColorF Colour);

    private static readonly SKColorF Motion = new(0.29803923f, 0.5921569f, 1);
    private static readonly SKColorF Looks = new(0.6f, 0.4f, 1);
    private static readonly SKColorF Data = new(1, 0.54901963f, 0.101960786f);
    private static readonly SKColorF Sound = new(0.8392157f, 0.36078432f, 0.8392157f);
    private static readonly SKColorF Tempo = new(1, 0.4f, 0.5019608f);
    private static readonly SKColorF Sensing = new(0.29803923f, 0.7490196f, 0.9019608f);
    private static readonly SKColorF Music = new(0.05882353f, 0.7411765f, 0.54901963f);
    private static readonly SKColorF Other = new(0, 1, 0);

    private static readonly Dictionary<string, Kind> _kinds = new()
    {
        ["motion_direction"] = new(Of(MOTION_DIRECTION), (target, _) => Number(target.Direction), Motion),
        ["motion_xposition"] = new(Of(MOTION_XPOSITION), (target, _) => Number(target.X), Motion),
        ["motion_yposition"] = new(Of(MOTION_YPOSITION), (target, _) => Number(target.Y), Motion),
        ["looks_size"] = new(Of(LOOKS_SIZE), (target, _) => Number(MathF.Round((float)target.Size)), Looks),
        ["looks_costumename"] = new(Costume(LOOKS_NUMBERNAME_NAME), (target, _) => target.getCurrentCostume().name, Looks),
        ["looks_costumenumber"] = new(Costume(LOOKS_NUMBERNAME_NUMBER), (target, _) => Number(target.CurrentCostume + 1), Looks),
        ["looks_backdropname"] =
            new(Backdrop(LOOKS_NUMBERNAME_NAME), (_, context) => context.targetManager.Stage?.getCurrentCostume().name, Looks),
        ["looks_backdropnumber"] = new(Backdrop(LOOKS_NUMBERNAME_NUMBER),
            (_, context) => context.targetManager.Stage is { } stage ? Number(stage.CurrentCostume + 1) : null, Looks),
        ["data_variable"] = new((_, _) => "data_variable", (_, _) => null, Data),
        ["data_listcontents"] = new((_, _) => "data_listcontents", (_, _) => null, Data),
        ["sound_volume"] = new(Of(SOUND_VOLUME), (target, _) => Number(target.Volume), Sound),
        ["sound_tempo"] = new(TempoLabel, (target, _) => Number(target.tempo), Tempo),
        ["music_getTempo"] = new(TempoLabel, (_, context) => context.targetManager.Stage is { } stage ? Number(stage.tempo) : null, Music),
        ["sensing_answer"] = new(Plain(SENSING_ANSWER), (_, context) => context.blockRunner.Answer, Sensing),
        ["sensing_loudness"] = new(Plain(SENSING_LOUDNESS), (_, context) => Number(context.audioManager.GetLoudness()), Sensing),
        ["sensing_username"] = new(Plain(SENSING_USERNAME), (_, context) => context.blockRunner.GetUsername(), Sensing),
        ["sensing_timer"] = new(Plain(SENSING_TIMER),
            (_, context) => context.blockRunner.GetTimer().ToString("0.###", CultureInfo.InvariantCulture), Sensing),
        ["sensing_current_year"] = new(Plain(SENSING_CURRENT_YEAR), (_, _) => Number(DateTime.Now.Year), Sensing),
        ["sensing_current_month"] = new(Plain(SENSING_CURRENT_MONTH), (_, _) => Number(DateTime.Now.Month), Sensing),
        ["sensing_current_date"] = new(Plain(SENSING_CURRENT_DATE), (_, _) => Number(DateTime.Now.Day), Sensing),
        ["sensing_current_dayofweek"] = new(Plain(SENSING_CURRENT_DAYOFWEEK), (_, _) => Number(DayNumber(DateTime.Now.DayOfWeek)), Sensing),
        ["sensing_current_hour"] = new(Plain(SENSING_CURRENT_HOUR), (_, _) => Number(DateTime.Now.Hour), Sensing),
        ["sensing_current_minute"] = new(Plain(SENSING_CURRENT_MINUTE), (_, _) => Number(DateTime.Now.Minute), Sensing),
        ["sensing_current_second"] = new(Plain(SENSING_CURRENT_SECOND), (_, _) => Number(DateTime.Now.Second), Sensing),
        ["challenge_attribute_Overlap"] = new(Attribute(Texts.MonitorOfOverlap), (target, _) => target.Overlap.ToString(), Music),
        ["challenge_attribute_Passable"] = new(Attribute(Texts.MonitorOfPassable), (target, _) => target.Passable.ToString(), Music),
        ["challenge_attribute_Pickable"] = new(Attribute(Texts.MonitorOfPickable), (target, _) => target.Pickable.ToString(), Music),
        ["challenge_attribute_Attackable"] = new(Attribute(Texts.MonitorOfAttackable), (target, _) => target.Attackable.ToString(), Music),
    };

    public static bool Has(string? viewId) => viewId is not null && _kinds.ContainsKey(viewId);

    /// <summary>Null for a monitor that names itself, as variables do.</summary>
    public static string? GetLabel(string viewId, string targetName, LocaleLanguage language) =>
        _kinds.GetValueOrDefault(viewId)?.Label(UsefulStringUtil.GetPreViewText(targetName, 6, 6), language);

    public static string GetValue(string viewId, RenderedTarget target)
    {
        if (target.Sprite is null) return "";
        if (_kinds.TryGetValue(viewId, out var kind)) return kind.Value(target, target.context) ?? "";
        ScriptLog.Error($"GetValueText {viewId} not supported id");
        return "";
    }

    public static SKColorF GetColor(string viewId) => _kinds.GetValueOrDefault(viewId)?.Colour ?? Other;

    /// <summary>1 for Monday to 7 for Sunday.</summary>
    public static int DayNumber(DayOfWeek day) => day == DayOfWeek.Sunday ? 7 : (int)day;

    private static string Number(double value) => value.ToString("0.######", CultureInfo.InvariantCulture);

    private static Func<string, LocaleLanguage, string> Of(Msg.Message message) => (name, language) =>
        $"{name}:{Msg.Get(language, message)}";

    private static Func<string, LocaleLanguage, string> Plain(Msg.Message message) => (_, language) => Msg.Get(language, message) ?? "";

    private static Func<string, LocaleLanguage, string> Costume(Msg.Message message) =>
        (name, language) => Texts.MonitorOfCostume.In(language, name, Msg.Get(language, message));

    private static Func<string, LocaleLanguage, string> Backdrop(Msg.Message message) =>
        (_, language) => Texts.MonitorOfBackdrop.In(language, Msg.Get(language, message));

    private static Func<string, LocaleLanguage, string> Attribute(Phrase title) => (name, language) => title.In(language, name);

    private static string TempoLabel(string name, LocaleLanguage language) => Texts.MonitorOfTempo.In(language);
}
