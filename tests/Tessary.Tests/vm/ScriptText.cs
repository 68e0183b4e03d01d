/*
 * Turns a short script notation into block XML and stores it in a sprite, so that tests can write
 * a script as a line of text. Store reads the text with one ScriptText: ReadStack chains blocks,
 * ReadBlock takes a word with its arguments and branches, and MakeDefinition, MakeCall or
 * MakePlain builds the element. A reporter within arguments leads back to ReadBlock. The readers
 * share the position _at, which only ReadArguments moves back, and _argumentDepth, which decides
 * whether a space ends a word. An instance reads its text once, from start to end.
 */
using System.Xml;
using Tessary.Core;
using Tessary.VM;

namespace Tessary.Tests.VM;

/// <summary>
/// Writes scripts shortly and stores them as the editor does, through block XML:
/// <c>flag repeat(3) { change(n, 1) } say(join(a, var(n)))</c>. A word is an entry of <see cref="Words"/> or a block
/// type; then arguments name their inputs, and fields with a colon: <c>motion_goto_menu(TO:Cat)</c>.
/// </summary>
internal sealed class ScriptText
{
    /// <summary>The block type, then its fields (with a colon) and inputs in order.</summary>
    private static readonly Dictionary<string, string> Words = new()
    {
        ["flag"] = "event_whenflagclicked",
        ["key"] = "event_whenkeypressed :KEY_OPTION",
        ["clicked"] = "event_whenthisspriteclicked",
        ["receive"] = "event_whenbroadcastreceived :BROADCAST_OPTION",
        ["greater"] = "event_whengreaterthan :WHENGREATERTHANMENU VALUE",
        ["cloned"] = "control_start_as_clone",
        ["broadcast"] = "event_broadcast BROADCAST_INPUT",
        ["broadcastwait"] = "event_broadcastandwait BROADCAST_INPUT",
        ["set"] = "data_setvariableto :VARIABLE VALUE",
        ["change"] = "data_changevariableby :VARIABLE VALUE",
        ["var"] = "data_variable :VARIABLE",
        ["add"] = "data_addtolist ITEM :LIST",
        ["insert"] = "data_insertatlist ITEM INDEX :LIST",
        ["delete"] = "data_deleteoflist INDEX :LIST",
        ["replace"] = "data_replaceitemoflist INDEX :LIST ITEM",
        ["item"] = "data_itemoflist INDEX :LIST",
        ["itemnumber"] = "data_itemnumoflist ITEM :LIST",
        ["length"] = "data_lengthoflist :LIST",
        ["has"] = "data_listcontainsitem :LIST ITEM",
        ["list"] = "data_listcontents :LIST",
        ["repeat"] = "control_repeat TIMES",
        ["forever"] = "control_forever",
        ["until"] = "control_repeat_until CONDITION",
        ["while"] = "control_while CONDITION",
        ["if"] = "control_if CONDITION",
        ["ifelse"] = "control_if_else CONDITION",
        ["for"] = "controls_for FROM TO BY",
        ["wait"] = "control_wait DURATION",
        ["waituntil"] = "control_wait_until CONDITION",
        ["stop"] = "control_stop :STOP_OPTION",
        ["clone"] = "control_create_clone_of CLONE_OPTION",
        ["deleteclone"] = "control_delete_this_clone",
        ["move"] = "motion_movesteps STEPS",
        ["right"] = "motion_turnright DEGREES",
        ["left"] = "motion_turnleft DEGREES",
        ["point"] = "motion_pointindirection DIRECTION",
        ["towards"] = "motion_pointtowards TOWARDS",
        ["goto"] = "motion_goto TO",
        ["gotoxy"] = "motion_gotoxy X Y",
        ["glideto"] = "motion_glideto SECS TO",
        ["glide"] = "motion_glidesecstoxy SECS X Y",
        ["setx"] = "motion_setx X",
        ["sety"] = "motion_sety Y",
        ["changex"] = "motion_changexby DX",
        ["changey"] = "motion_changeyby DY",
        ["bounce"] = "motion_ifonedgebounce",
        ["style"] = "motion_setrotationstyle :STYLE",
        ["say"] = "looks_say MESSAGE",
        ["think"] = "looks_think MESSAGE",
        ["sayfor"] = "looks_sayforsecs SECS MESSAGE",
        ["show"] = "looks_show",
        ["hide"] = "looks_hide",
        ["effect"] = "looks_seteffectto :EFFECT VALUE",
        ["changeeffect"] = "looks_changeeffectby :EFFECT CHANGE",
        ["size"] = "looks_setsizeto SIZE",
        ["changesize"] = "looks_changesizeby CHANGE",
        ["costume"] = "looks_switchcostumeto COSTUME",
        ["backdrop"] = "looks_switchbackdropto BACKDROP",
        ["backdropwait"] = "looks_switchbackdroptoandwait BACKDROP",
        ["touching"] = "sensing_touchingobject TOUCHINGOBJECTMENU",
        ["touchingcolor"] = "sensing_touchingcolor COLOR",
        ["colortouching"] = "sensing_coloristouchingcolor COLOR COLOR2",
        ["distance"] = "sensing_distanceto DISTANCETOMENU",
        ["of"] = "sensing_of :PROPERTY OBJECT",
        ["ask"] = "sensing_askandwait QUESTION",
        ["answer"] = "sensing_answer",
        ["pressed"] = "sensing_keypressed KEY_OPTION",
        ["pendown"] = "pen_penDown",
        ["penup"] = "pen_penUp",
        ["pencolor"] = "pen_setPenColorToColor COLOR",
        ["pensize"] = "pen_setPenSizeTo SIZE",
        ["penparam"] = "pen_setPenColorParamTo COLOR_PARAM VALUE",
        ["play"] = "sound_play SOUND_MENU",
        ["playuntildone"] = "sound_playuntildone SOUND_MENU",
        ["soundeffect"] = "sound_seteffectto :EFFECT VALUE",
        ["changesoundeffect"] = "sound_changeeffectby :EFFECT VALUE",
        ["volume"] = "sound_setvolumeto VOLUME",
        ["changevolume"] = "sound_changevolumeby VOLUME",
        ["instrument"] = "music_setInstrument INSTRUMENT",
        ["tempo"] = "music_setTempo TEMPO",
        ["playnote"] = "music_playNoteForBeats NOTE BEATS",
        ["playdrum"] = "music_playDrumForBeats DRUM BEATS",
        ["rest"] = "music_restForBeats BEATS",
        ["setup"] = "magicblocks_magicPrecedentRunningHat",
        ["step"] = "challenge_moveonestep :CHOOSEDIR_OPTION",
        ["steps"] = "challenge_movesteps :CHOOSEDIR_OPTION STEPS",
        ["jump"] = "challenge_jump :CHOOSEDIR_OPTION",
        ["pickup"] = "challenge_pickup :CHOOSEGRID_OPTION",
        ["attack"] = "challenge_attack :CHOOSEGRID2_OPTION",
        ["mark"] = "challenge_setGridTips X Y :TIPS SOURCE",
        ["allow"] = "challenge_setTargetAttribute :ATTRIBUTE :AVAILABLE",
        ["speed"] = "challenge_setTargetSpeed :MOVETYPE SPEED",
        ["info"] = "challenge_setTargetInfo INFO",
        ["infoat"] = "challenge_getTargetInfoNumber :CHOOSEGRID_OPTION",
        ["isat"] = "challenge_istargetingrid :CHOOSEGRID_OPTION CHALLENGETARGET_OPTION",
        ["arg"] = "argument_reporter_string_number :VALUE",
        ["argbool"] = "argument_reporter_boolean :VALUE",
        ["plus"] = "operator_add NUM1 NUM2",
        ["minus"] = "operator_subtract NUM1 NUM2",
        ["times"] = "operator_multiply NUM1 NUM2",
        ["over"] = "operator_divide NUM1 NUM2",
        ["mod"] = "operator_mod NUM1 NUM2",
        ["random"] = "operator_random FROM TO",
        ["round"] = "operator_round NUM",
        ["math"] = "operator_mathop :OPERATOR NUM",
        ["lt"] = "operator_lt OPERAND1 OPERAND2",
        ["gt"] = "operator_gt OPERAND1 OPERAND2",
        ["eq"] = "operator_equals OPERAND1 OPERAND2",
        ["and"] = "operator_and OPERAND1 OPERAND2",
        ["or"] = "operator_or OPERAND1 OPERAND2",
        ["not"] = "operator_not OPERAND",
        ["join"] = "operator_join STRING1 STRING2",
        ["letter"] = "operator_letter_of LETTER STRING",
        ["textlength"] = "operator_length STRING",
        ["contains"] = "operator_contains STRING1 STRING2",
    };

    /// <summary>
    /// Creates all elements of the script, since an XmlDocument refuses to append a node that
    /// another document made.
    /// </summary>
    private readonly XmlDocument _document = new();
    private readonly string _text;
    /// <summary>
    /// Index of the next unread character. It equals the length of the text at the end, so that
    /// bound is tested before a character is looked up.
    /// </summary>
    private int _at;
    /// <summary>
    /// How many argument lists are open. It is a count and not a flag because the end of join(...)
    /// inside say(...) must lead back to the arguments of say, where spaces still belong to a text.
    /// </summary>
    private int _argumentDepth;

    private ScriptText(string text) => _text = text;

    /// <summary>Stores the script and returns its top block.</summary>
    /// <param name="text">
    /// Custom blocks begin with <c>define(name %s, argument)</c> or <c>definewarp(...)</c> and are called with
    /// <c>call(name %s, value)</c>, or with <c>callcopied(...)</c> by a block that comes from another sprite.
    /// </param>
    public static BlockSkeleton Store(RenderedTarget target, string text) =>
        target.blocks!.CreateBlock(new ScriptText(text).ReadStack()!, true, null); // a script has a block

    /// <summary>Stores the script and the variables that it names, which come to belong to the stage.</summary>
    public static BlockSkeleton Store(RenderedTarget target, string text, RenderedTarget stage)
    {
        // The loop below reads the fields of stored blocks, so storing comes first.
        BlockSkeleton top = Store(target, text);
        // Goes through all blocks of the target, those of earlier scripts too, so the same name
        // can reach CreateVariable repeatedly.
        foreach (Field field in target.blocks!.blocks.Values.SelectMany(block => block.fields.Values))
        {
            // The test is for null and not for an empty text, because a plain variable has the
            // empty type.
            if (field.variableType != null) stage.CreateVariable(field.fieldData, field.variableType, field.fieldId);
        }

        return top;
    }

    /// <summary>Variables and messages have their names as ids, after a sign that keeps the two apart.</summary>
    public static string IdOf(string name) => "#" + name;

    /// <summary>Reads blocks to the end or the closing brace, each below the one before.</summary>
    private XmlElement? ReadStack()
    {
        // Stays null for an empty stack such as the branch { }, and the caller then adds no
        // statement.
        XmlElement? first = null, last = null;
        for (SkipSpace(); _at < _text.Length && _text[_at] != '}'; SkipSpace())
        {
            XmlElement block = ReadBlock();
            // Each later block goes inside the one before it: a b c becomes a, holding next with
            // b, which holds next with c. The first element therefore carries the whole stack.
            if (last == null) first = block;
            else last.AppendChild(Wrap("next", null, block));
            last = block;
        }

        return first;
    }

    /// <summary>
    /// Reads a statement or a reporter: its word, its arguments if a bracket follows, then one
    /// branch for each pair of braces.
    /// </summary>
    private XmlElement ReadBlock()
    {
        string word = ReadWord();
        List<object> arguments = Accept('(') ? ReadArguments() : [];
        // A call names its inputs id0, id1 and so on, as the definition does. With callcopied they
        // are other0, other1, so the ids differ from those of the definition.
        XmlElement block = word is "define" or "definewarp" ? MakeDefinition(arguments, word == "definewarp")
            : word is "call" or "callcopied" ? MakeCall(arguments, word == "call" ? "id" : "other")
            : MakePlain(word, arguments);
        // The number rises for an empty branch too, so the second body of ifelse(...) { } { show }
        // is still SUBSTACK2.
        for (int branch = 1; Accept('{'); branch++)
        {
            XmlElement? body = ReadStack();
            // ReadStack stops in front of the brace or at the end of the text; in the second case
            // this throws.
            Expect('}');
            // The s decides: controls_for keeps its body under DO, while control_repeat uses
            // SUBSTACK, and control_if_else SUBSTACK and SUBSTACK2.
            string name = block.GetAttribute("type").StartsWith("controls_") ? "DO" : branch == 1 ? "SUBSTACK" : "SUBSTACK" + branch;
            if (body != null) block.AppendChild(Wrap("statement", name, body));
        }

        return block;
    }

    private XmlElement MakePlain(string word, List<object> arguments)
    {
        // A word that is not in Words is itself the block type, and parts then holds no names. For
        // set, parts is data_setvariableto, :VARIABLE, VALUE, so argument i belongs to parts[i +
        // 1].
        string[] parts = Words.GetValueOrDefault(word, word).Split(' ');
        XmlElement block = NewBlock("block", parts[0]);
        for (int i = 0; i < arguments.Count; i++)
        {
            (string name, object value) = (i + 1 < parts.Length ? parts[i + 1] : "", arguments[i]);
            // Arguments beyond the names in Words bring their own name. Only a text can do so; a
            // reporter has to stand where Words names an input.
            if (name == "" && value is string text)
            {
                // The first of the two signs divides the text: TO:Cat becomes the field TO with
                // Cat, and BEATS=1 the input BEATS with 1. One of them must be there, since the
                // index is -1 otherwise.
                int end = text.IndexOfAny([':', '=']);
                name = text[end] == ':' ? ":" + text[..end] : text[..end];
                value = text[(end + 1)..];
            }

            // A field holds text only, so a reporter in the place of a field fails at the cast.
            if (name[0] == ':') AddField(block, name[1..], (string)value);
            else AddInput(block, name, value);
        }

        return block;
    }

    /// <summary>
    /// Builds the block around a shadow prototype whose mutation describes the custom block. The
    /// body is not made here: the blocks written after define(...) follow through next, as in any
    /// stack.
    /// </summary>
    private XmlElement MakeDefinition(List<object> arguments, bool warp)
    {
        XmlElement block = NewBlock("block", "procedures_definition");
        XmlElement prototype = NewBlock("shadow", "procedures_prototype");
        // The first argument is the name with its places, such as put %s; the others name the
        // parameters in the order of these places.
        string[] names = [.. arguments.Skip(1).Cast<string>()];
        prototype.AppendChild(Mutation((string)arguments[0], names, warp));
        block.AppendChild(Wrap("statement", "custom_block", prototype));
        return block;
    }

    private XmlElement MakeCall(List<object> arguments, string inputs)
    {
        XmlElement block = NewBlock("block", "procedures_call");
        // The names in a call are empty. Their number matters, as it decides how many ids and
        // defaults the mutation lists.
        block.AppendChild(Mutation((string)arguments[0], [.. arguments.Skip(1).Select(_ => "")], false, inputs));
        for (int i = 1; i < arguments.Count; i++)
        {
            // An empty text gets no input, though its id remains in the mutation; this is how
            // call(put %s, '') comes to use the default, false. Argument 0 is the code, so
            // argument 1 goes to id0.
            if (!arguments[i].Equals("")) AddInput(block, inputs + (i - 1), arguments[i]);
        }

        return block;
    }

    /// <summary>
    /// Describes a custom block in attributes. Three of them are JSON arrays of equal length: for a
    /// single parameter a they hold "a", "id0" and "false".
    /// </summary>
    private XmlElement Mutation(string code, string[] names, bool warp, string ids = "id")
    {
        XmlElement mutation = _document.CreateElement("mutation");
        mutation.SetAttribute("proccode", code);
        mutation.SetAttribute("argumentnames", Json(names));
        mutation.SetAttribute("argumentids", Json(names.Select((_, i) => ids + i)));
        mutation.SetAttribute("argumentdefaults", Json(names.Select(_ => "false")));
        // Gives True or False with a capital, as bool.ToString does.
        mutation.SetAttribute("warp", warp.ToString());
        return mutation;

        // Texts go between the quotation marks unchanged, so a name must not contain a quotation
        // mark or a backslash.
        static string Json(IEnumerable<string> texts) => "[" + string.Join(",", texts.Select(text => $"\"{text}\"")) + "]";
    }

    /// <summary>
    /// Adds a named text. For a variable, list or message it adds the id and type too, from which
    /// Store later creates the variable.
    /// </summary>
    private void AddField(XmlElement block, string name, string value)
    {
        XmlElement field = _document.CreateElement("field");
        field.SetAttribute("name", name);
        field.InnerText = value;
        // Goes by the name of the field alone, so VARIABLE:i of control_for_each counts as a
        // variable as well. Null means that the field names none.
        string? type = name switch { "VARIABLE" => "", "LIST" => "list", "BROADCAST_OPTION" => "broadcast_msg", _ => null };
        if (type != null)
        {
            field.SetAttribute("id", IdOf(value));
            field.SetAttribute("variabletype", type);
        }

        block.AppendChild(field);
    }

    /// <summary>
    /// Plugs in a nested block as it is, but wraps a text in a shadow block first. The false of
    /// if(false) thus arrives as a text and not as a Boolean.
    /// </summary>
    private void AddInput(XmlElement block, string name, object value)
    {
        if (value is not XmlElement plugged)
        {
            plugged = NewBlock("shadow", "text");
            AddField(plugged, "TEXT", (string)value);
        }

        block.AppendChild(Wrap("value", name, plugged));
    }

    /// <summary>Up to the closing bracket; an argument with brackets is a reporter, any other a text.</summary>
    private List<object> ReadArguments()
    {
        var arguments = new List<object>();
        _argumentDepth++;
        // Accept also passes over spaces, so start lies on the first character of the argument.
        // For not() the loop ends at once and the list stays empty.
        while (!Accept(')'))
        {
            int start = _at;
            string word = ReadWord();
            // Only the bracket after a word tells a reporter from a text, so the word is read
            // ahead and ReadBlock reads it again from its start. Thus sensing_timer() is a block,
            // but sensing_timer without brackets is a text.
            if (_at < _text.Length && _text[_at] == '(')
            {
                _at = start;
                arguments.Add(ReadBlock());
            }
            else
            {
                arguments.Add(word);
            }

            // The last argument has no comma, so the result is ignored. Two commas in a row give
            // an empty text between them.
            Accept(',');
        }

        _argumentDepth--;
        return arguments;
    }

    /// <summary>
    /// A text may stand in quotation marks, else it ends at a bracket, brace or comma; outside of arguments at a space too.
    /// </summary>
    private string ReadWord()
    {
        SkipSpace();
        if (Accept('\''))
        {
            // Brackets, commas and outer spaces are kept between the marks, and '' gives an empty
            // text. The closing mark must exist, and the text itself cannot contain one.
            int end = _text.IndexOf('\'', _at);
            string quoted = _text[_at..end];
            _at = end + 1;
            return quoted;
        }

        int start = _at;
        while (_at < _text.Length && !"(){},".Contains(_text[_at]) && !IsEndOfBlock()) _at++;
        // Within arguments the loop also takes spaces, so those in front of a bracket or comma are
        // cut off here, while the one in stop(this script) stays.
        return _text[start.._at].Trim();
    }

    /// <summary>
    /// Looks up the character without a check, so the caller has to test for the end of the text
    /// first.
    /// </summary>
    private bool IsEndOfBlock() => char.IsWhiteSpace(_text[_at]) && _argumentDepth == 0;

    private XmlElement NewBlock(string tag, string type)
    {
        XmlElement block = _document.CreateElement(tag);
        block.SetAttribute("id", Uid.GenUid());
        block.SetAttribute("type", type);
        return block;
    }

    /// <summary>
    /// The name is null only for next; value and statement elements carry one.
    /// </summary>
    private XmlElement Wrap(string tag, string? name, XmlElement block)
    {
        XmlElement part = _document.CreateElement(tag);
        if (name != null) part.SetAttribute("name", name);
        part.AppendChild(block);
        return part;
    }

    private void SkipSpace()
    {
        while (_at < _text.Length && char.IsWhiteSpace(_text[_at])) _at++;
    }

    /// <summary>
    /// Spaces stay skipped even if the character is not there, so a failed try moves the position
    /// over spaces at most.
    /// </summary>
    private bool Accept(char c)
    {
        SkipSpace();
        if (_at >= _text.Length || _text[_at] != c) return false;
        _at++;
        return true;
    }

    /// <summary>
    /// For a character that must come, where Accept is for one that may.
    /// </summary>
    private void Expect(char c)
    {
        if (!Accept(c)) throw new FormatException($"'{c}' is missing at {_at} in {_text}");
    }
}
