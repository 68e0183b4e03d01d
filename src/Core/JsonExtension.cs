/*
 * Parses JSON and reads typed values out of it. The typed getters are thin: they pass their
 * default to GetValue or GetObjectValue, which find the token by key or index. Convert then turns
 * a token into a plain value or returns the JObject or JArray itself, while Deserialise builds an
 * object of a class. Both give the default for null tokens and for the exceptions that IsMismatch
 * lists; other exceptions reach the caller. Parse and Open do throw on malformed text, so the
 * forgiving part begins once there is a token.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tessary.Core;

/// <summary>
/// Reads JSON that may be incomplete: what is missing, null or of the wrong kind gives a default, never an error.
/// </summary>
public static class JsonExtension
{
    /// <summary>Parses a document as it stands: texts that look like dates stay texts. Throws <see cref="JsonException"/>.</summary>
    public static JToken Parse(string json, int maxDepth = 64)
    {
        using JsonTextReader reader = Open(new StringReader(json), maxDepth);
        // Takes one value from the reader and stops after it. An empty text has no value to take
        // and throws.
        return JToken.ReadFrom(reader);
    }

    /// <summary>For a document that is read piece by piece, as <see cref="Parse"/> reads a whole one.</summary>
    public static JsonTextReader Open(TextReader json, int maxDepth = 64) =>
        new(json) { DateParseHandling = DateParseHandling.None, MaxDepth = maxDepth };

    public static bool IsObject([NotNullWhen(true)] this JToken? self) => self is JObject;

    public static bool IsArray([NotNullWhen(true)] this JToken? self) => self is JArray;

    public static bool IsBool([NotNullWhen(true)] this JToken? self) => self?.Type == JTokenType.Boolean;

    /// <summary>
    /// Goes by the kind of token, not by its value: 1 is an integer, 1.0 is a Float.
    /// </summary>
    public static bool IsInt([NotNullWhen(true)] this JToken? self) => self?.Type == JTokenType.Integer;

    public static bool IsFloat([NotNullWhen(true)] this JToken? self) => self?.Type == JTokenType.Float;

    public static bool IsString([NotNullWhen(true)] this JToken? self) => self?.Type == JTokenType.String;

    /// <summary>
    /// Treats a C# null (a missing key) and a JSON null alike; Convert and Deserialise rely on this
    /// for their first check.
    /// </summary>
    public static bool IsNullOrUndefined([NotNullWhen(false)] this JToken? self) =>
        self == null || self.Type is JTokenType.Null or JTokenType.Undefined or JTokenType.None;

    /// <summary>
    /// True also for a key whose value is null, where the getters would still give the default.
    /// </summary>
    public static bool JsonContainsKey([NotNullWhen(true)] this JToken? self, string key) =>
        self is JObject table && table.ContainsKey(key);

    /// <summary>
    /// Numbers and booleans become text too; an object or array gives the empty text.
    /// </summary>
    public static string GetString(this JToken? jObj) => GetValue(jObj, "");

    public static string GetString(this JToken? jObj, string key) => GetValue(jObj, key, "");

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string? GetString(this JToken? jObj, string key, string? defaultValue) => GetValue(jObj, key, defaultValue);

    /// <summary>
    /// A null default is replaced by the empty text, so the result is not null.
    /// </summary>
    public static string GetString(this JArray? jObj, int key, string? defaultValue = null) => GetValue(jObj, key, defaultValue ?? "");

    public static float GetFloat(this JToken? jObj) => GetValue(jObj, 0f);

    public static float GetFloat(this JToken? jObj, string key, float defaultValue = 0) => GetValue(jObj, key, defaultValue);

    public static float GetFloat(this JArray? jObj, int key, float defaultValue = 0) => GetValue(jObj, key, defaultValue);

    public static bool GetBool(this JToken? jObj) => GetValue(jObj, false);

    public static bool GetBool(this JToken? jObj, string key, bool defaultValue = false) => GetValue(jObj, key, defaultValue);

    public static bool GetBool(this JArray? jObj, int key, bool defaultValue = false) => GetValue(jObj, key, defaultValue);

    /// <summary>
    /// Text is converted as well, so "12" gives 12. A fraction is rounded, half to even: 2.5 gives
    /// 2 and 3.5 gives 4.
    /// </summary>
    public static int GetInt(this JToken? jObj) => GetValue(jObj, 0);

    public static int GetInt(this JToken? jObj, string key, int defaultValue = 0) => GetValue(jObj, key, defaultValue);

    public static int GetInt(this JArray? jObj, int key, int defaultValue = 0) => GetValue(jObj, key, defaultValue);

    /// <summary>
    /// An object that is found is the one in the document, so changes to it change the document.
    /// The empty one given otherwise is new and belongs to no document, so what is added to it
    /// stays apart.
    /// </summary>
    public static JObject GetJsonObject(this JToken? jObj) => GetValue<JObject?>(jObj, null) ?? [];

    public static JObject GetJsonObject(this JToken? jObj, string key, JObject? defaultValue = null) =>
        GetValue(jObj, key, defaultValue) ?? [];

    public static JObject GetJsonObject(this JArray? jObj, int key, JObject? defaultValue = null) =>
        GetValue(jObj, key, defaultValue) ?? [];

    /// <summary>
    /// Works on an array because GetValue lets one through when JArray is the type asked for. As
    /// with GetJsonObject, the empty fallback isn't attached to the document.
    /// </summary>
    public static JArray GetJsonArray(this JToken? jObj) => GetValue<JArray?>(jObj, null) ?? [];

    public static JArray GetJsonArray(this JToken? jObj, string key, JArray? defaultValue = null) =>
        GetValue(jObj, key, defaultValue) ?? [];

    public static JArray GetJsonArray(this JArray? jObj, int key, JArray? defaultValue = null) =>
        GetValue(jObj, key, defaultValue) ?? [];

    /// <summary>
    /// The null key asks GetObjectValue for the whole object. An array gives the default here,
    /// since null can't be read as an index.
    /// </summary>
    public static T? GetObject<T>(this JToken? jObj) => GetObjectValue<T?>(jObj, null, default);

    public static T? GetObject<T>(this JToken? jObj, string key, T? defaultValue = default) => GetObjectValue(jObj, key, defaultValue);

    public static T? GetObject<T>(this JArray? jObj, int key, T? defaultValue = default) => GetObjectValue(jObj, key, defaultValue);

    /// <summary>Converts the token itself.</summary>
    public static T GetValue<T>(this JToken? jObj, T defaultValue) =>
        jObj is JArray && typeof(T) != typeof(JArray) ? defaultValue : Convert(jObj, defaultValue);

    /// <summary>A single value is converted whatever the key; an array takes the key as an index.</summary>
    public static T GetValue<T>(this JToken? jObj, string key, T defaultValue) => jObj switch
    {
        JObject table => key.Length > 0 ? Convert(table[key], defaultValue) : defaultValue,
        JArray list => TryReadIndex(key, out int index) ? GetValue(list, index, defaultValue) : defaultValue,
        _ => Convert(jObj, defaultValue),
    };

    /// <summary>
    /// The range check comes before the indexer, which would throw: in an array of 3, the keys -1
    /// and 3 both give the default.
    /// </summary>
    public static T GetValue<T>(this JArray? jObj, int key, T defaultValue) =>
        jObj != null && key >= 0 && key < jObj.Count ? Convert(jObj[key], defaultValue) : defaultValue;

    /// <summary>Deserialises a part of an object or array; a single value gives the default.</summary>
    public static T? GetObjectValue<T>(this JToken? jObj, string? key, T? defaultValue) => jObj switch
    {
        JObject table when key == null => Deserialise(table, defaultValue),
        JObject table when key.Length > 0 => Deserialise(table[key], defaultValue),
        JArray list when TryReadIndex(key, out int index) => GetObjectValue(list, index, defaultValue),
        _ => defaultValue,
    };

    /// <summary>
    /// Same range check as GetValue, but the element goes through the serialiser, so T may be a
    /// class of its own.
    /// </summary>
    public static T? GetObjectValue<T>(this JArray? jObj, int key, T? defaultValue) =>
        jObj != null && key >= 0 && key < jObj.Count ? Deserialise(jObj[key], defaultValue) : defaultValue;

    public static string ToJsonString<T>(this T obj) => JsonConvert.SerializeObject(obj, Formatting.None);

    /// <summary>
    /// Turns one token into T; the GetValue overloads end here when they have found a token.
    /// </summary>
    private static T Convert<T>(JToken? token, T defaultValue)
    {
        // Without this check a JSON null could reach the conversion and yield something other than
        // the caller's default.
        if (token.IsNullOrUndefined()) return defaultValue;
        // Returns the token itself, not a copy, when T is a token class such as JObject.
        if (token is T wanted) return wanted;
        try
        {
            // Newtonsoft converts with the invariant culture, so "1.5" is read as a float the same
            // way on every machine. An object or array can't become a plain value and throws
            // InvalidCastException, which ends in the default.
            return token.Value<T>() ?? defaultValue;
        }
        catch (Exception e) when (IsMismatch(e))
        {
            return defaultValue;
        }
    }

    /// <summary>
    /// Builds a T from a whole token through the serialiser, where Convert handles single values. A
    /// mismatch anywhere inside discards the whole object, not just the member concerned.
    /// </summary>
    private static T? Deserialise<T>(JToken? token, T? defaultValue)
    {
        if (token.IsNullOrUndefined()) return defaultValue;
        try
        {
            return token.ToObject<T>();
        }
        catch (Exception e) when (IsMismatch(e))
        {
            return defaultValue;
        }
    }

    /// <summary>
    /// Covers what failed conversions throw: "abc" as an int is a FormatException, 5000000000 as an
    /// int an OverflowException. Anything else passes through the filters uncaught.
    /// </summary>
    private static bool IsMismatch(Exception e) =>
        e is JsonException or InvalidCastException or FormatException or OverflowException or ArgumentException;

    /// <summary>
    /// Accepts a sign and surrounding spaces, so "-1" is read successfully and then turned down by
    /// the range check of the index overloads. A null key or one like "name" returns false.
    /// </summary>
    private static bool TryReadIndex(string? key, out int index) =>
        int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out index);
}
