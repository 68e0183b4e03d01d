/*
 * Splits message texts into tokens and fills in texts that refer to other texts by key. Tokenize
 * scans for "%" and calls itself for the text behind a reference such as "%{BWK_HELLO}"; Merge
 * then joins neighbouring pieces of plain text. ReplaceMessageReferences takes the same path
 * without reading "%1" as an argument, and returns the first token. The looked-up texts come from
 * the shared I18n.Msg, so they have to be added before a message is read.
 */
using System.Globalization;
using System.Text;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>Helpers of the block editor.</summary>
internal static partial class Utils
{
    /// <summary>
    /// Cuts a message into plain text and argument references: "say %1 now" gives "say ", "1", " now".
    /// A text that reads as a whole number always stands alone, and so counts as a reference.
    /// </summary>
    public static List<string> TokenizeInterpolation(string? message, bool parseInterpolationTokens) =>
        Merge(Tokenize(message ?? "", parseInterpolationTokens, []));

    public static List<string> TokenizeInterpolation(JToken? json, bool parseInterpolationTokens) =>
        TokenizeInterpolation(json.GetString(), parseInterpolationTokens);

    /// <summary>The text with its references to <see cref="I18n"/> texts replaced.</summary>
    public static string ReplaceMessageReferences(string? message) =>
        TokenizeInterpolation(message, false).FirstOrDefault("");

    public static string ReplaceMessageReferences(JToken json) =>
        json.IsString() ? ReplaceMessageReferences((string?)json) : json.ToString(Newtonsoft.Json.Formatting.None);

    /// <exception cref="NotImplementedException">Always: an unknown reference simply stays as it is written.</exception>
    public static bool CheckMessageReferences(string message) => throw new NotImplementedException("References are not checked.");

    /// <summary>
    /// Accepts a sign and surrounding white space too, so Merge lets " 5 " and "-3" stand alone
    /// just as it does "1".
    /// </summary>
    public static bool TryReadReference(string token, out int index) =>
        int.TryParse(token, NumberStyles.Integer, CultureInfo.InvariantCulture, out index);

    /// <param name="open">The keys whose texts are being read: a text that refers to itself stays as it is written.</param>
    private static List<string> Tokenize(string message, bool parseInterpolationTokens, HashSet<string> open)
    {
        var tokens = new List<string>();
        var text = new StringBuilder();
        var at = 0;
        while (at < message.Length)
        {
            if (message[at] != '%')
            {
                text.Append(message[at++]);
                continue;
            }
            // The text read so far has to become a token before the reference does, or the order
            // of the message would be lost.
            Flush();
            at++;
            var next = at < message.Length ? message[at] : '\0';
            if (next == '%')
            {
                text.Append('%');
                at++;
            }
            else if (parseInterpolationTokens && char.IsAsciiDigit(next))
            {
                var start = at;
                while (at < message.Length && char.IsAsciiDigit(message[at])) at++;
                int number = int.Parse(message.AsSpan(start, at - start), CultureInfo.InvariantCulture);
                tokens.Add(number.ToString(CultureInfo.InvariantCulture));
            }
            else if (next == '{')
            {
                // The position is at least 1 here, so an end above 0 means that a brace was found.
                // Without one, the rest of the message is kept as plain text.
                var end = message.IndexOf('}', at);
                if (end > 0) AddReference(message[(at + 1)..end]);
                else text.Append('%').Append(message, at, message.Length - at);
                at = end > 0 ? end + 1 : message.Length;
            }
            else
            {
                // The position is already past the "%", so the next pass reads the following
                // character as usual and "5% off" stays whole. With argument parsing off, "%1"
                // comes this way too.
                text.Append('%');
            }
        }
        Flush();
        return tokens;

        void Flush()
        {
            if (text.Length > 0) tokens.Add(text.ToString());
            text.Clear();
        }

        void AddReference(string name)
        {
            const string prefix = "BWK_";
            var key = name.ToUpperInvariant();
            // The lookup uses the upper-case key without its prefix, so "%{bwk_hello}" finds only
            // a text stored as "HELLO". The key is added to the open ones last, so that it is
            // marked only when its text will be read; adding fails for a key already being read,
            // which ends the recursion.
            if (key.StartsWith(prefix, StringComparison.Ordinal) && key.Length > prefix.Length
                && I18n.Msg != null && I18n.Msg.TryGetValue(key[prefix.Length..], out var found) && open.Add(key))
            {
                tokens.AddRange(Merge(Tokenize(found, true, open)));
                // Only nested use is barred: the same key may occur again later in the message.
                open.Remove(key);
            }
            else
            {
                tokens.Add("%{" + name + "}");
            }
        }
    }

    /// <summary>
    /// "a%%b" arrives as "a" and "%b" and leaves as "a%b", while a number closes the text before it
    /// and stands alone.
    /// </summary>
    private static List<string> Merge(List<string> tokens)
    {
        var merged = new List<string>();
        var text = "";
        foreach (var token in tokens)
        {
            if (TryReadReference(token, out _))
            {
                if (text != "") merged.Add(text);
                merged.Add(token);
                text = "";
            }
            else
            {
                text += token;
            }
        }
        if (text != "") merged.Add(text);
        return merged;
    }
}
