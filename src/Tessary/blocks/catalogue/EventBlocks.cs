/*
 * Describes the event blocks as rows, which Blocks registers through initEvents. Most are hats
 * that start a script; the two broadcasts are statements, and two rows are menus to be put into an
 * input. Key is built from six named keys and 36 single characters, 42 entries in all. It has to
 * stay above Rows, which reads it while the static fields are set in the order they are written.
 */
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

internal static class EventBlocks
{
    /// <summary>
    /// A hat begins a script and a statement stands within one; both take the event colours, so
    /// only the shape extension differs.
    /// </summary>
    private const string Hat = "colours_event shape_hat";
    private const string Statement = "colours_event shape_statement";

    /// <summary>The menu of keys.</summary>
    public static readonly RowArg Key = Menu("KEY_OPTION",
    [
        (EVENT_WHENKEYPRESSED_SPACE, "space"), (EVENT_WHENKEYPRESSED_LEFT, "left arrow"), (EVENT_WHENKEYPRESSED_RIGHT, "right arrow"),
        (EVENT_WHENKEYPRESSED_DOWN, "down arrow"), (EVENT_WHENKEYPRESSED_UP, "up arrow"), (EVENT_WHENKEYPRESSED_ANY, "any"),
        .. "abcdefghijklmnopqrstuvwxyz0123456789".Select(key => ((RowText)key.ToString(), key.ToString())),
    ]);

    /// <summary>
    /// Some menus sit in the block itself, like Key in event_whenkeypressed; others are blocks of
    /// their own, and then the input and the menu's field share a name, as with TOUCHINGOBJECTMENU.
    /// The label "backdrop1" is a plain string and so the same in every language.
    /// event_broadcast_menu is marked AnyLanguage: the definition built for the first language
    /// asked for serves the others too. Its colours come from MenuColours("event"), although the
    /// category it names is "operators".
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        new("event_whentouchingobject", "events", Hat, Line(EVENT_WHENTOUCHINGOBJECT, Value("TOUCHINGOBJECTMENU"))),
        new("event_touchingobjectmenu", null, "colours_event output_string", Only(Menu("TOUCHINGOBJECTMENU",
            (SENSING_TOUCHINGOBJECT_POINTER, "_mouse_"), (SENSING_TOUCHINGOBJECT_EDGE, "_edge_")))),
        new("event_whenflagclicked", "events", Hat, Line(EVENT_WHENFLAGCLICKED, Label(EVENT_START))),
        new("event_whenthisspriteclicked", "events", Hat, Line(EVENT_WHENTHISSPRITECLICKED)),
        new("event_whenstageclicked", "events", Hat, Line(EVENT_WHENSTAGECLICKED)),
        new("event_whenbroadcastreceived", "events", Hat,
            Line(EVENT_WHENBROADCASTRECEIVED, Message("BROADCAST_OPTION", DEFAULT_BROADCAST_MESSAGE_NAME))),
        new("event_whenbackdropswitchesto", "events", Hat,
            Line(EVENT_WHENBACKDROPSWITCHESTO, Menu("BACKDROP", ("backdrop1", "BACKDROP1")))),
        new("event_whengreaterthan", "events", Hat, Line(EVENT_WHENGREATERTHAN,
            Menu("WHENGREATERTHANMENU", (EVENT_WHENGREATERTHAN_LOUDNESS, "LOUDNESS"), (EVENT_WHENGREATERTHAN_TIMER, "TIMER")),
            Value("VALUE"))),
        new("event_broadcast_menu", "operators", "output_string", Only(Message("BROADCAST_OPTION", DEFAULT_BROADCAST_MESSAGE_NAME)))
            { AnyLanguage = true, Colours = MenuColours("event") },
        new("event_broadcast", "events", Statement, Line(EVENT_BROADCAST, Value("BROADCAST_INPUT"))),
        new("event_broadcastandwait", "events", Statement, Line(EVENT_BROADCASTANDWAIT, Value("BROADCAST_INPUT"))),
        new("event_whenkeypressed", "events", Hat, Line(EVENT_WHENKEYPRESSED, Key)),
    ];
}
