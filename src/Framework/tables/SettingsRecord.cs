using System.Runtime.CompilerServices;

namespace Tessary.Framework.Tables;

/// <summary>The values of a settings table by name, in the order of its file.</summary>
/// <param name="fields">Each with the value that it has before the table is loaded: a text, a truth value or an array of texts.</param>
internal abstract class SettingsRecord(params (string Name, object Value)[] fields)
{
    public T Get<T>([CallerMemberName] string name = "") => (T)fields[IndexOf(name)].Value;

    public void Set(object value, [CallerMemberName] string name = "") => fields[IndexOf(name)].Value = value;

    public void Deserialize(BytesReader reader)
    {
        foreach (ref (string Name, object Value) field in fields.AsSpan())
        {
            field.Value = field.Value switch
            {
                bool => reader.ReadBool(),
                string[] => reader.ReadStrings(),
                _ => reader.ReadString(),
            };
        }
    }

    public void Serialize(BytesWriter writer)
    {
        foreach (var (_, value) in fields)
        {
            if (value is bool truth) writer.WriteBool(truth);
            else if (value is string[] texts) writer.WriteStrings(texts);
            else writer.WriteString((string)value);
        }
    }

    private int IndexOf(string name) => Array.FindIndex(fields, field => field.Name == name);
}
