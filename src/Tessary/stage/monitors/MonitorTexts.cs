/*
 * Finds a monitor's label, value and colour by its view id in one table, _kinds. An entry holds
 * functions for label and value, so each call works from the language, name and target it is given
 * and nothing needs refreshing when these change. The helpers at the end build the label
 * functions, and OfStage turns a value function to the stage. An unknown id throws nothing:
 * GetLabel returns null, GetValue logs an error and returns an empty text, and GetColor falls back
 * to green.
 */
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using static Tessary.Core.Locale;

namespace Tessary.VM;

using static Msg.Message;

/// <summary>What each kind of monitor is called, what it shows and its colour.</summary>
internal static class MonitorTexts
{
    /// <summary>
    /// GetLabel passes the name already shortened; labels for values that are not a sprite's own
    /// ignore it.
    /// </summary>
    private delegate string Label(string targetName, LocaleLanguage language);

    /// <summary>
    /// Value runs only through GetValue, which has by then made sure that the target has a sprite.
    /// </summary>
    private sealed record Kind(Label Label, Func<RenderedTarget, MonitorValue> Value, SKColorF Colour);

    /// <summary>
    /// The colours must stay above _kinds: static fields are initialised in the order of the text,
    /// and entries built earlier would copy colours that are still all zero. Channels run from 0 to
    /// 1, so 0.6 stands for 153 of 255.
    /// </summary>
    private static readonly SKColorF Motion = new(0.29803923f, 0.5921569f, 1);
    private static readonly SKColorF Looks = new(0.6f, 0.4f, 1);
    private static readonly SKColorF Data = new(1, 0.54901963f, 0.101960786f);
    private static readonly SKColorF Sound = new(0.8392157f, 0.36078432f, 0.8392157f);
    private static readonly SKColorF Tempo = new(1, 0.4f, 0.5019608f);
    private static readonly SKColorF Sensing = new(0.29803923f, 0.7490196f, 0.9019608f);
    private static readonly SKColorF Music = new(0.05882353f, 0.7411765f, 0.54901963f);
    private static readonly SKColorF Other = new(0, 1, 0);

    /// <summary>
    /// Keys are reporter types, such as "motion_xposition", or ids built by getMonitorId, such as
    /// "looks_costumename". The lookup is case-sensitive, which works for the latter because
    /// getMonitorId takes the spelling from its own list, not from the block. The two data entries
    /// supply a colour, but their label is just the key and their value is empty, as the content
    /// comes from the variable. Size is rounded to a whole number, with halves going to the even
    /// one: 62.5 shows 62.
    /// </summary>
    private static readonly Dictionary<string, Kind> _kinds = new()
    {
        ["motion_direction"] = new(Of(MOTION_DIRECTION), target => target.Direction, Motion),
        ["motion_xposition"] = new(Of(MOTION_XPOSITION), target => target.X, Motion),
        ["motion_yposition"] = new(Of(MOTION_YPOSITION), target => target.Y, Motion),
        ["looks_size"] = new(Of(LOOKS_SIZE), target => MathF.Round((float)target.Size), Looks),
        ["looks_costumename"] = new(Costume(LOOKS_NUMBERNAME_NAME), CostumeName, Looks),
        ["looks_costumenumber"] = new(Costume(LOOKS_NUMBERNAME_NUMBER), CostumeNumber, Looks),
        ["looks_backdropname"] = new(Backdrop(LOOKS_NUMBERNAME_NAME), OfStage(CostumeName), Looks),
        ["looks_backdropnumber"] = new(Backdrop(LOOKS_NUMBERNAME_NUMBER), OfStage(CostumeNumber), Looks),
        ["data_variable"] = new((_, _) => "data_variable", _ => "", Data),
        ["data_listcontents"] = new((_, _) => "data_listcontents", _ => "", Data),
        ["sound_volume"] = new(Of(SOUND_VOLUME), target => target.Volume, Sound),
        ["sound_tempo"] = new(TempoLabel, target => target.tempo, Tempo),
        ["music_getTempo"] = new(TempoLabel, OfStage(stage => stage.tempo), Music),
        ["sensing_answer"] = new(Plain(SENSING_ANSWER), target => target.context.blockRunner.Answer, Sensing),
        ["sensing_loudness"] = new(Plain(SENSING_LOUDNESS), target => target.context.audioManager.GetLoudness(), Sensing),
        ["sensing_username"] = new(Plain(SENSING_USERNAME), target => target.context.blockRunner.GetUsername(), Sensing),
        ["sensing_timer"] = new(Plain(SENSING_TIMER), target => new(null, target.context.blockRunner.GetTimer(), "0.###"), Sensing),
        ["sensing_current_year"] = new(Plain(SENSING_CURRENT_YEAR), _ => DateTime.Now.Year, Sensing),
        ["sensing_current_month"] = new(Plain(SENSING_CURRENT_MONTH), _ => DateTime.Now.Month, Sensing),
        ["sensing_current_date"] = new(Plain(SENSING_CURRENT_DATE), _ => DateTime.Now.Day, Sensing),
        ["sensing_current_dayofweek"] = new(Plain(SENSING_CURRENT_DAYOFWEEK), _ => DayNumber(DateTime.Now.DayOfWeek), Sensing),
        ["sensing_current_hour"] = new(Plain(SENSING_CURRENT_HOUR), _ => DateTime.Now.Hour, Sensing),
        ["sensing_current_minute"] = new(Plain(SENSING_CURRENT_MINUTE), _ => DateTime.Now.Minute, Sensing),
        ["sensing_current_second"] = new(Plain(SENSING_CURRENT_SECOND), _ => DateTime.Now.Second, Sensing),
        ["challenge_attribute_Overlap"] = new(Attribute(Texts.MonitorOfOverlap), target => target.Overlap.ToString(), Music),
        ["challenge_attribute_Passable"] = new(Attribute(Texts.MonitorOfPassable), target => target.Passable.ToString(), Music),
        ["challenge_attribute_Pickable"] = new(Attribute(Texts.MonitorOfPickable), target => target.Pickable.ToString(), Music),
        ["challenge_attribute_Attackable"] = new(Attribute(Texts.MonitorOfAttackable), target => target.Attackable.ToString(), Music),
    };

    /// <summary>
    /// Lets a caller test an id without the error that GetValue logs for an unknown one.
    /// </summary>
    public static bool Has(string viewId) => _kinds.ContainsKey(viewId);

    /// <summary>Null for an unknown reporter.</summary>
    public static string? GetLabel(string viewId, string targetName, LocaleLanguage language) =>
        _kinds.GetValueOrDefault(viewId)?.Label(UsefulStringUtil.GetPreViewText(targetName, 6, 6), language);

    /// <summary>
    /// The sprite is checked before the id, so a target without one gives an empty text and logs
    /// nothing, even for an unknown id.
    /// </summary>
    public static MonitorValue GetValue(string viewId, RenderedTarget target)
    {
        if (target.Sprite is null) return "";
        if (_kinds.TryGetValue(viewId, out var kind)) return kind.Value(target);
        ScriptLog.Error($"GetValueText {viewId} not supported id");
        return "";
    }

    /// <summary>
    /// The lookup yields a null colour for a missing entry, and only then is Other used.
    /// </summary>
    public static SKColorF GetColor(string viewId) => _kinds.GetValueOrDefault(viewId)?.Colour ?? Other;

    /// <summary>1 for Monday to 7 for Sunday.</summary>
    public static int DayNumber(DayOfWeek day) => day == DayOfWeek.Sunday ? 7 : (int)day;

    private static MonitorValue CostumeName(RenderedTarget target) => target.getCurrentCostume().name;

    /// <summary>
    /// CurrentCostume counts from 0 but the monitor from 1, so the first costume shows 1.
    /// </summary>
    private static MonitorValue CostumeNumber(RenderedTarget target) => target.CurrentCostume + 1;

    /// <summary>
    /// Ignores which target the monitor was given and reads the stage at each call; without a stage
    /// the result is the default MonitorValue.
    /// </summary>
    private static Func<RenderedTarget, MonitorValue> OfStage(Func<RenderedTarget, MonitorValue> value) =>
        target => target.context.targetManager.Stage is { } stage ? value(stage) : default;

    /// <summary>
    /// Joins name and text with a colon and no space. The message is fixed when the table is built,
    /// but its text is looked up at each call, so a new language takes effect at once.
    /// </summary>
    private static Label Of(Msg.Message message) => (name, language) => $"{name}:{Msg.Text(language, message)}";

    /// <summary>
    /// For values that are the same whichever sprite is selected, so no name is shown.
    /// </summary>
    private static Label Plain(Msg.Message message) => (_, language) => Msg.Text(language, message);

    /// <summary>
    /// The phrase receives the name first and the translated "name" or "number" second; its
    /// translations rely on that order.
    /// </summary>
    private static Label Costume(Msg.Message message) =>
        (name, language) => Texts.MonitorOfCostume.In(language, name, Msg.Text(language, message));

    /// <summary>
    /// Passes one argument only, since a backdrop belongs to the stage and needs no sprite name.
    /// </summary>
    private static Label Backdrop(Msg.Message message) =>
        (_, language) => Texts.MonitorOfBackdrop.In(language, Msg.Text(language, message));

    private static Label Attribute(Phrase title) => (name, language) => title.In(language, name);

    /// <summary>
    /// Has the shape of Label itself, so both tempo entries use it directly and not through a
    /// function that builds one.
    /// </summary>
    private static string TempoLabel(string name, LocaleLanguage language) => Texts.MonitorOfTempo.In(language);
}
