/*
 * Builds a block from a JSON definition, or refills its rows when it is already rendered. JsonInit
 * sets colours, rows, connections, texts and extensions in turn, while JsonUpdate goes through
 * Rebuild and changes the rows alone. Each message line is split into tokens, whose numbers pick
 * elements from the args of that line; RowBuilder, which StructInit uses too, turns these into
 * labels, fields and inputs.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

/// <summary>Blocks that JSON describes instead of the catalogue.</summary>
internal partial class Block
{
    public void JsonInit(JObject json)
    {
        if (rendered)
        {
            JsonUpdate(json);
            return;
        }
        if (json.ContainsKey("colour")) SetColourFromJson(json);
        // The rows come before the mutator and the extensions, so that these find the inputs and
        // fields in place.
        BuildJsonRows(json, null);
        if (json.ContainsKey("inputsInline")) SetInputsInline(json.GetBool("inputsInline"));
        if (json.ContainsKey("output")) SetOutput(true, json.GetString("output"));
        if (json.ContainsKey("previousStatement")) SetPreviousStatement(true, json.GetObject<List<string>>("previousStatement"));
        if (json.ContainsKey("nextStatement")) SetNextStatement(true, json.GetObject<List<string>>("nextStatement"));
        if (json["tooltip"] is { } tip) tooltip = Utils.ReplaceMessageReferences(tip);
        if (json["helpUrl"] is { } url) helpUrl = Utils.ReplaceMessageReferences(url);
        if (json.ContainsKey("enableContextMenu")) contextMenu = json.GetBool("enableContextMenu");
        if (json.ContainsKey("mutator")) Extensions.apply(json.GetString("mutator"), this, true);
        ApplyExtensions(json);
        // Stands after the extensions, so an explicit shape overrides theirs; ShapeByMouths then
        // has the last word for blocks with one or two mouths.
        if (json.ContainsKey("outputShape")) SetOutputShape(json.GetInt("outputShape"));
        ShapeByMouths();
        if (json.ContainsKey("checkboxInFlyout")) SetCheckboxInFlyout(json.GetBool("checkboxInFlyout"));
        if (json.ContainsKey("category")) category = json.GetString("category");
    }

    public void JsonUpdate(JObject json) => Rebuild(old => BuildJsonRows(json, old));

    private void SetColourFromJson(JObject json) =>
        SetColour(json.GetString("colour"), json.GetString("colourSecondary", null), json.GetString("colourTertiary", null));

    private void ApplyExtensions(JObject json)
    {
        const string expected = "JSON attribute 'extensions' should be an array of strings.";
        switch (json["extensions"])
        {
            // Only an absent key lands here; an explicit JSON null is a token and falls to the
            // last case.
            case null:
                break;
            case JArray names:
                foreach (var name in names) Extensions.apply(name.GetString(), this, false);
                break;
            case { Type: JTokenType.String } name:
                BlockLog.Warn($"{expected} Found raw string in JSON for '{json.GetString("type")}' block.");
                Extensions.apply(name.GetString(), this, false);
                break;
            case { } other:
                BlockLog.Warn(
                    $"{expected} Or raw string will be changed to array. "
                    + $"But Found {other.Type} in JSON for '{json.GetString("type")}' block.");
                break;
        }
    }

    private void BuildJsonRows(JObject json, OldRows? old)
    {
        // Lines are numbered from 0 and the first gap ends them: message0 and message2 without
        // message1 give only message0. Each line gets its own builder, so waiting fields do not
        // spill into the next.
        for (var line = 0; json.ContainsKey("message" + line); line++)
            BuildJsonRow(
                json.GetString("message" + line), json["args" + line] as JArray ?? [], json.GetString("lastDummyAlign" + line), line,
                new RowBuilder(this, old));
    }

    private void BuildJsonRow(string message, JArray args, string lastDummyAlign, int messageId, RowBuilder row)
    {
        var seen = new HashSet<int>();
        var endsWithInput = true;
        foreach (var token in Utils.TokenizeInterpolation(message, true))
        {
            if (!Utils.TryReadReference(token, out var index))
            {
                // Blank tokens leave endsWithInput alone, so a space after the last input adds no
                // extra row.
                if (token.Trim() is not { Length: > 0 } text) continue;
                row.AddLabel(text);
                endsWithInput = false;
                continue;
            }
            // References count from 1, the array from 0: %1 reads args[0].
            if (index < 1 || index > args.Count) throw BlockInitMessageStruct.Fault(realtype, $"Message index %{token} out of range.");
            if (!seen.Add(index)) throw BlockInitMessageStruct.Fault(realtype, $"Message index %{token} duplicated.");
            endsWithInput = AddJsonElement(args[index - 1] as JObject, row);
        }
        // The references are in range and distinct by now, so equal counts prove that each
        // argument was used.
        if (seen.Count != args.Count)
            throw BlockInitMessageStruct.Fault(realtype, $"Message does not reference all {args.Count} arg(s).");
        // Trailing labels and fields need an input to hang on. The line number in the name lets a
        // later Rebuild find the same input again.
        if (!endsWithInput) row.AddInput(DUMMY_INPUT, "input_dummy_" + messageId, null, Alignment(lastDummyAlign));
    }

    /// <returns>Whether an input was added; fields still need one to hang on.</returns>
    private bool AddJsonElement(JObject? element, RowBuilder row)
    {
        // Tries the element, then its chain of alternatives, until one is an input or a field that
        // can be made; if none is, a warning names the type of the first.
        for (var at = element; at != null; at = at["alt"] as JObject)
        {
            if (RowBuilder.InputType(at.GetString("type")) is { } type)
            {
                // A single check becomes a list of one; null leaves the input's check untouched.
                var check = at["check"] switch
                {
                    null => null,
                    JArray => at.GetObject<List<string>>("check"),
                    _ => [at.GetString("check")],
                };
                row.AddInput(type, at.GetString("name"), check, Alignment(at.GetString("align")));
                return true;
            }
            if (Field.fromJson(at, this, IsHaveUI) is not { } field) continue;
            row.AddField(at.GetString("name"), field);
            return false;
        }
        RowBuilder.WarnOfField(element?.GetString("type"));
        return false;
    }

    /// <summary>
    /// Null for an unknown name keeps the alignment the input already has.
    /// </summary>
    private static int? Alignment(string name) => name switch
    {
        "LEFT" => ALIGN_LEFT,
        "RIGHT" => ALIGN_RIGHT,
        "CENTRE" => ALIGN_CENTRE,
        _ => null,
    };
}
