using System.Text.RegularExpressions;

namespace Tessary.Blockwork;

// Small operations on texts.
internal static partial class Utils
{
    /// <summary>Breaks each line that is longer than the limit into lines of about equal length.</summary>
    public static string Wrap(string text, int limit) =>
        string.Join('\n', text.Split('\n').Select(line => line.Length <= limit ? line : new LineWrapper(line, limit).Wrap()));

    public static int ShortestStringLength(string[]? strings) => strings is { Length: > 0 } ? strings.Min(text => text.Length) : 0;

    /// <summary>The length of the whole words with which all texts begin.</summary>
    public static int CommonWordPrefix(string[]? strings) => CommonWords(strings, (text, place) => text[place]);

    /// <summary>The length of the whole words with which all texts end.</summary>
    public static int CommonWordSuffix(string[]? strings) => CommonWords(strings, (text, place) => text[^(place + 1)]);

    /// <summary>True for everything but a single Chinese character.</summary>
    public static bool IsSymbol(string word) => word is not [>= '\u4E00' and <= '\u9FA5'];

    /// <summary>The Chinese characters of a text.</summary>
    public static string StringSplit(string src) => string.Concat(src.Where(letter => !IsSymbol(letter.ToString())));

    public static bool IsDoubleByte(string str) => str.Any(letter => letter > 255);

    public static bool StartsWith(string str, string prefix) => str.StartsWith(prefix, StringComparison.Ordinal);

    public static float ToRadians(float degrees) => degrees * MathF.PI / 180;

    private static int CommonWords(string[]? strings, Func<string, int, char> letterAt)
    {
        if (strings is not [var first, ..]) return 0;
        int shortest = ShortestStringLength(strings), words = 0;
        for (int place = 0; place < shortest; place++)
        {
            char letter = letterAt(first, place);
            if (strings.Any(text => letterAt(text, place) != letter)) return words;
            if (letter == ' ') words = place + 1;
        }

        return strings.Skip(1).Any(text => text.Length > shortest && letterAt(text, shortest) != ' ') ? words : shortest;
    }

    /// <summary>Tries more and more lines for as long as the best breaks for that number score higher.</summary>
    private sealed class LineWrapper
    {
        private readonly string[] _words;
        private readonly int _limit;

        public LineWrapper(string line, int limit)
        {
            _words = Regex.Split(line.Trim(), @"\s+");
            _limit = Math.Max(limit, _words.Max(word => word.Length));
        }

        public string Wrap()
        {
            bool[] best = [];
            float bestScore = float.NegativeInfinity;
            for (int lines = 1; ; lines++)
            {
                bool[] breaks = Improve(Seed(lines));
                float score = Score(breaks);
                if (score <= bestScore) break;
                (best, bestScore) = (breaks, score);
            }

            return string.Concat(_words.Select((word, i) => i == best.Length ? word : word + (best[i] ? '\n' : ' ')));
        }

        /// <summary>For each gap between two words, whether the line breaks there.</summary>
        private bool[] Seed(int lines)
        {
            var breaks = new bool[_words.Length - 1];
            int wordsPerLine = _words.Length / lines, line = 1;
            for (int i = 0; i < breaks.Length; i++)
            {
                breaks[i] = (i + 1.5f) / wordsPerLine > line;
                if (breaks[i]) line++;
            }

            return breaks;
        }

        /// <summary>Moves one break at a time by a word, for as long as that helps.</summary>
        private bool[] Improve(bool[] breaks)
        {
            while (true)
            {
                (bool[] best, float bestScore) = (breaks, Score(breaks));
                for (int i = 0; i < breaks.Length - 1; i++)
                {
                    if (breaks[i] == breaks[i + 1]) continue;
                    bool[] moved = [.. breaks];
                    (moved[i], moved[i + 1]) = (moved[i + 1], moved[i]);
                    float score = Score(moved);
                    if (score > bestScore) (best, bestScore) = (moved, score);
                }

                if (best == breaks) return breaks;
                breaks = best;
            }
        }

        private float Score(bool[] breaks)
        {
            List<int> lengths = [0];
            float score = 0;
            for (int i = 0; i < _words.Length; i++)
            {
                lengths[^1] += _words[i].Length;
                if (i == breaks.Length) break;
                if (!breaks[i])
                {
                    lengths[^1]++;
                    continue;
                }

                lengths.Add(0);
                if (".?!".Contains(_words[i][^1])) score += _limit / 3f;
                else if (",;)]}".Contains(_words[i][^1])) score += _limit / 4f;
            }

            int longest = lengths.Max();
            foreach (int length in lengths) score -= 2 * MathF.Pow(Math.Abs(_limit - length), 1.5f) + MathF.Pow(longest - length, 1.5f);
            return lengths.Count > 1 && lengths[^1] <= lengths[^2] ? score + 0.5f : score;
        }
    }
}
