using System.Globalization;
using System.Numerics;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>Values as project files keep them.</summary>
internal readonly partial struct DataStruct
{
    public DataStruct SetValue(JToken? token) => FromJson(token);

    public static DataStruct FromJson(JToken? token)
    {
        switch (token?.Type)
        {
            case JTokenType.Array:
                var items = new List<DataStruct>();
                foreach (JToken item in (JArray)token) items.Add(ReadItem(item));
                return new(items);
            case JTokenType.Integer:
                // Numbers beyond 64 bits keep their size, not their last digits.
                object? whole = ((JValue)token).Value;
                return whole is BigInteger big ? new((double)big) : new(Convert.ToInt64(whole, CultureInfo.InvariantCulture));
            case JTokenType.Float: return new(token.GetValue(0.0));
            case JTokenType.String: return new(token.Value<string>());
            case JTokenType.Boolean: return new(token.Value<bool>());
            default: return Undefined;
        }
    }

    /// <summary>Null for Undefined. JSON knows no infinite numbers, so these are written as their texts.</summary>
    public JToken? ToJson() => Type switch
    {
        EDataType.Boolean => new JValue(BooleanValue),
        EDataType.Long => new JValue(_bits),
        EDataType.Double => double.IsFinite(RawDouble) ? new JValue(RawDouble) : new JValue(ToString()),
        EDataType.String => new JValue(Text),
        EDataType.List =>
            new JArray(Items.ConvertAll(item => item.HasHiddenDigits() ? new JValue(item.RawDouble) : new JValue(item.ToString()))),
        _ => null,
    };

    /// <summary>Files keep the items of lists as texts, but a text would cut a number like 1/3 short.</summary>
    private static DataStruct ReadItem(JToken item)
    {
        if (item.Type != JTokenType.Float) return new(item.GetString());
        DataStruct number = new(item.GetValue(0.0));
        return number.HasHiddenDigits() ? number : new(number.ToString());
    }

    private bool HasHiddenDigits() =>
        Type == EDataType.Double && double.IsFinite(RawDouble) && double.Parse(ToString(), CultureInfo.InvariantCulture) != RawDouble;
}
