using System.Text.RegularExpressions;
using System.Xml;
using Tessary.Core;
using static Tessary.Blockwork.CreateVariablePanelView;

namespace Tessary.Blockwork;

/// <summary>One label or input of a custom block that is being designed.</summary>
/// <param name="Id">Of an input that the block has already; what is plugged into its calls is found by it.</param>
internal readonly record struct PreviewField(int Kind, string Text, string? Id = null);

/// <summary>Turns the mutation of a custom block into the fields of its preview, and back.</summary>
internal static class PreviewMutation
{
    public static List<PreviewField> Read(XmlNode mutation)
    {
        List<string?> names = ReadList("argumentnames"), ids = ReadList("argumentids");
        List<PreviewField> fields = [];
        int argument = 0;
        foreach (string piece in Regex.Split(XmlUtil.GetAttribute(mutation, "proccode") ?? "", @"(?=\s%[nbs])"))
        {
            string label = piece.Trim();
            if (label is ['%', 'n' or 'b' or 's', ..])
            {
                int kind = label[1] == 'b' ? INPUT_BOOLEAN : INPUT_STRING_OR_NUMBER;
                fields.Add(new(kind, names.ElementAtOrDefault(argument) ?? "", ids.ElementAtOrDefault(argument)));
                argument++;
                label = label[2..].Trim();
            }

            if (label.Length > 0) fields.Add(new(LABEL_TEXT, label.Replace("\\%", "%")));
        }

        return fields;

        List<string?> ReadList(string name) => ProcedureUtils.JsonStringToList(XmlUtil.GetAttribute(mutation, name)) ?? [];
    }

    public static XmlElement Write(IReadOnlyList<PreviewField> fields, bool warp)
    {
        List<PreviewField> inputs = [];
        foreach (PreviewField input in fields.Where(field => field.Kind != LABEL_TEXT))
        {
            // The script finds an input's value by its name.
            inputs.Add(input with { Text = StringUtil.unusedName(input.Text, inputs.Select(other => other.Text)) });
        }

        XmlElement mutation = XmlUtil.CreateDom("mutation");
        XmlUtil.SetAttribute(mutation, "generateshadows", "true");
        XmlUtil.SetAttribute(mutation, "proccode", string.Join(' ', fields.Select(CodeOf).Where(piece => piece.Length > 0)));
        WriteList("argumentids", input => string.IsNullOrEmpty(input.Id) ? Uid.GenUid() : input.Id);
        WriteList("argumentnames", input => input.Text);
        WriteList("argumentdefaults", input => input.Kind == INPUT_BOOLEAN ? "false" : "");
        XmlUtil.SetAttribute(mutation, "warp", warp.ToString());
        return mutation;

        void WriteList(string name, Func<PreviewField, string> entry) =>
            XmlUtil.SetAttribute(mutation, name, ProcedureUtils.ListToJsonString(inputs.Select(entry)));
    }

    private static string CodeOf(PreviewField field) => field.Kind switch
    {
        INPUT_STRING_OR_NUMBER => "%s",
        INPUT_BOOLEAN => "%b",
        _ => ProcedureUtils.EscapeLabel(field.Text.Trim()),
    };
}
