/*
 * Adds the grammar of CSS to a text cursor: identifiers, strings, URLs, declarations and
 * selectors. Comments are cut out before the base class gets the text, so positions refer to the
 * shortened text. Selectors run from nextSelectorGroup through nextSimpleSelector to ReadAttribute
 * and parsePseudoClass, which all add to the Selector being built; ReadDeclarations then fills a
 * Style from the block. Readers of a part in parentheses return null and restore the position when
 * it does not fit, whereas a broken selector throws CSSParseException and leaves it to the caller
 * to go on with SkipRule.
 */
using System.Text;
using static Tessary.SvgEngine.CSSParser;

namespace Tessary.SvgEngine;

/// <summary>A cursor over CSS text, without its comments.</summary>
public sealed class CSSTextScanner(string text) : TextScanner(WithoutComments(text))
{
    /// <summary>
    /// Set while the argument of :not is read, so that another :not inside it is refused.
    /// </summary>
    private bool _isInsideNot;

    /// <summary>The argument An+B of the nth pseudo-classes.</summary>
    public readonly record struct AnPlusB(int a, int b);

    public static int hexChar(int c) => c switch
    {
        >= '0' and <= '9' => c - '0',
        >= 'A' and <= 'F' => c - 'A' + 10,
        >= 'a' and <= 'f' => c - 'a' + 10,
        _ => -1,
    };

    /// <summary>
    /// A leading hyphen must be followed by a character that can start a name: "-webkit" is read
    /// whole, while "-5" and a lone "-" give null and leave the position alone.
    /// </summary>
    public string? nextIdentifier()
    {
        int end = position;
        if (end < inputLength && input[end] == '-') end++;
        if (end == inputLength || !IsIdentifierStart(input[end])) return null;
        while (end < inputLength && (IsIdentifierStart(input[end]) || char.IsAsciiDigit(input[end]))) end++;
        string name = input[position..end];
        position = end;
        return name;
    }

    /// <summary>Up to the end of the declaration or line; quotes protect nothing.</summary>
    public string? nextPropertyValue()
    {
        int end = position;
        while (end < inputLength && input[end] is not (';' or '!' or '}') && !isEOL(input[end])) end++;
        string value = input[position..end].TrimEnd(' ', '\t');
        if (value == "") return null;
        // For "red !important" the value is "red", and the position moves by that trimmed length
        // only, so the blank after it is left for ReadDeclarations to pass.
        position += value.Length;
        return value;
    }

    /// <summary>
    /// Applies declarations up to the end of the text or a closing brace, which is consumed. One that can't be read costs only itself.
    /// </summary>
    public void ReadDeclarations(Style style)
    {
        // The loop condition itself consumes the closing brace, so a caller must not expect it
        // afterwards.
        for (skipWhitespace(); !empty() && !consume('}'); skipWhitespace())
        {
            string? name = nextIdentifier();
            skipWhitespace();
            if (consume(':'))
            {
                skipWhitespace();
                if (nextPropertyValue() is { } value) Style.processStyleProperty(style, name, value, false);
                // A line's end does for a semicolon.
                while (consume(' ') || consume('\t')) { }
                // Without this, a line "fill: red" with no semicolon would cost the declaration on
                // the next line, since SkipDeclaration runs on to a semicolon. After a carriage
                // return, skipWhitespace takes the line feed.
                if (consume('\n') || consume('\r')) continue;
            }
            SkipDeclaration(); // also "!important", which gives no precedence here
        }
    }

    /// <summary>Passes what is left of a rule: up to a semicolon, or to the end of its block.</summary>
    public void SkipRule()
    {
        // For "a { b { } } c" the depth goes 1, 2, 1, 0, and the method returns just after the
        // second closing brace. Semicolons inside a block do not end the rule.
        int depth = 0;
        while (!empty())
        {
            if (depth == 0 && input[position] == '}') return; // belongs to the rule around it
            int c = nextChar();
            if (c == ';' && depth == 0) return;
            if (c == '{') depth++;
            else if (c == '}' && --depth == 0) return;
        }
    }

    /// <summary>
    /// Null means that no quote stands here; an empty pair of quotes gives an empty string. The end
    /// of the text also closes a string, so the result of the last consume does not matter.
    /// </summary>
    public string? nextCSSString()
    {
        if (position == inputLength || input[position] is not ('"' or '\'')) return null;
        char quote = input[position++];
        var text = new StringBuilder();
        while (position < inputLength && input[position] != quote)
        {
            char c = input[position++];
            if (c == '\\') ReadEscape(text);
            else text.Append(c);
        }
        consume(quote);
        return text.ToString();
    }

    /// <summary>
    /// The quoted form is tried first, because nextLegacyURL stops at a quote. The end of the text
    /// will do for the closing parenthesis; on any other failure the position goes back, so that
    /// parseImport can try a plain string at the same place.
    /// </summary>
    public string? nextURL()
    {
        int start = position;
        if (!consume("url(")) return null;
        skipWhitespace();
        string? url = nextCSSString() ?? nextLegacyURL();
        skipWhitespace();
        if (url != null && (empty() || consume(')'))) return url;
        position = start;
        return null;
    }

    /// <summary>A URL without quotes.</summary>
    public string? nextLegacyURL()
    {
        var text = new StringBuilder();
        while (position < inputLength)
        {
            char c = input[position];
            // With a backslash before them, quotes and parentheses can still be part of the URL,
            // as ReadEscape takes them before this test sees them.
            if (c is '\'' or '"' or '(' or ')' || isWhitespace(c) || char.IsControl(c)) break;
            position++;
            if (c == '\\') ReadEscape(text);
            else text.Append(c);
        }
        return text.Length == 0 ? null : text.ToString();
    }

    /// <summary>
    /// Gives null at the end of the text and an empty list where no selector starts. In "a b, c {"
    /// the first selector collects a and b until the comma closes it, and c is added after the
    /// loop, which the brace has ended.
    /// </summary>
    public List<Selector>? nextSelectorGroup()
    {
        if (empty()) return null;
        var group = new List<Selector>();
        var selector = new Selector();
        while (!empty() && nextSimpleSelector(selector))
        {
            // Without a comma the next part belongs to the same selector, and the blanks passed
            // here act as the descendant combinator.
            if (!skipCommaWhitespace()) continue;
            group.Add(selector);
            selector = new Selector();
        }
        if (!selector.isEmpty()) group.Add(selector);
        return group;
    }

    /// <summary>
    /// Consumes the semicolon but leaves a closing brace, which ReadDeclarations needs as its end.
    /// A nested block is passed as a whole, so semicolons and braces in it do not count.
    /// </summary>
    private void SkipDeclaration()
    {
        while (!empty() && !consume(';') && input[position] != '}')
        {
            if (input[position] == '{') SkipRule();
            else position++;
        }
    }

    private bool nextSimpleSelector(Selector selector)
    {
        int start = position;
        Combinator combinator = Combinator.DESCENDANT;
        // A combinator needs a part to its left, so "> a" is not accepted at the start of a
        // selector.
        if (!selector.isEmpty())
        {
            if (consume('>')) combinator = Combinator.CHILD;
            else if (consume('+')) combinator = Combinator.FOLLOWS;
            if (combinator != Combinator.DESCENDANT) skipWhitespace();
        }

        SimpleSelector? part = null;
        if (consume('*')) part = new(combinator, null);
        else if (nextIdentifier() is { } tag)
        {
            part = new(combinator, tag is "g" or "G" ? "group" : tag); // as the document calls that element
            selector.addedElement();
        }

        // No blanks are skipped between conditions, so "a.b" is one part and "a .b" is two.
        while (!empty())
        {
            if (consume('.'))
            {
                string name = nextIdentifier() ?? throw new CSSParseException("Invalid \".class\" simpleSelectors");
                (part ??= new(combinator, null)).addAttrib(CLASS, AttribOp.EQUALS, name);
                selector.addedAttributeOrPseudo();
            }
            else if (consume('#'))
            {
                string name = nextIdentifier() ?? throw new CSSParseException("Invalid \"#id\" simpleSelectors");
                (part ??= new(combinator, null)).addAttrib(ID, AttribOp.EQUALS, name);
                selector.addedIdAttribute();
            }
            else if (consume('['))
            {
                ReadAttribute(part ??= new(combinator, null));
                selector.addedAttributeOrPseudo();
            }
            else if (consume(':')) parsePseudoClass(selector, part ??= new(combinator, null));
            else break;
        }

        if (part == null)
        {
            // Gives back a combinator that was already consumed: in "a > {" the position returns
            // to the ">", parseRule then finds no brace and rejects the rule.
            position = start;
            return false;
        }
        selector.add(part);
        return true;
    }

    /// <summary>
    /// The opening bracket is already consumed. Any failure throws, which costs the whole rule with
    /// all selectors of its group.
    /// </summary>
    private void ReadAttribute(SimpleSelector part)
    {
        skipWhitespace();
        string name = nextIdentifier() ?? throw InvalidAttribute();
        skipWhitespace();
        AttribOp operation = ReadOperation();
        string? value = null;
        if (operation != AttribOp.EXISTS)
        {
            skipWhitespace();
            value = nextAttribValue() ?? throw InvalidAttribute();
            skipWhitespace();
        }
        if (!consume(']')) throw InvalidAttribute();
        part.addAttrib(name, operation, value);
    }

    private AttribOp ReadOperation()
    {
        if (consume('=')) return AttribOp.EQUALS;
        if (consume("~=")) return AttribOp.INCLUDES;
        // Anything else counts as EXISTS and consumes nothing, so an operator such as "^=" fails
        // in ReadAttribute, where the closing bracket is expected.
        return consume("|=") ? AttribOp.DASHMATCH : AttribOp.EXISTS;
    }

    /// <summary>
    /// A value without quotes has to be an identifier, so one that starts with a digit needs
    /// quotes.
    /// </summary>
    private string? nextAttribValue() => nextQuotedString() ?? nextIdentifier();

    private static CSSParseException InvalidAttribute() => new("Invalid attribute simpleSelectors");

    private void parsePseudoClass(Selector selector, SimpleSelector part)
    {
        // The first colon is already consumed; a second one, as in "::before", is no identifier
        // and throws.
        string name = nextIdentifier() ?? throw new CSSParseException("Invalid pseudo class");
        PseudoClassIdents ident = fromString(name);
        PseudoClass pseudo;
        switch (ident)
        {
            // First and last are the case 0n+1, counted from one end or the other.
            case PseudoClassIdents.first_child: pseudo = new PseudoClassAnPlusB(0, 1, true, false, null); break;
            case PseudoClassIdents.last_child: pseudo = new PseudoClassAnPlusB(0, 1, false, false, null); break;
            // The tag is null if the part names none, and the test then goes by the element's own
            // name.
            case PseudoClassIdents.first_of_type: pseudo = new PseudoClassAnPlusB(0, 1, true, true, part.tag); break;
            case PseudoClassIdents.last_of_type: pseudo = new PseudoClassAnPlusB(0, 1, false, true, part.tag); break;
            case PseudoClassIdents.only_child: pseudo = new PseudoClassOnlyChild(false, null); break;
            case PseudoClassIdents.only_of_type: pseudo = new PseudoClassOnlyChild(true, part.tag); break;
            case PseudoClassIdents.root: pseudo = new PseudoClassRoot(); break;
            case PseudoClassIdents.empty: pseudo = new PseudoClassEmpty(); break;
            case PseudoClassIdents.target: pseudo = new PseudoClassTarget(); break;
            case PseudoClassIdents.nth_child or PseudoClassIdents.nth_last_child
                or PseudoClassIdents.nth_of_type or PseudoClassIdents.nth_last_of_type:
                AnPlusB place = nextAnPlusB() ?? throw MissingParameter(name);
                bool isFromStart = ident is PseudoClassIdents.nth_child or PseudoClassIdents.nth_of_type;
                bool isOfType = ident is PseudoClassIdents.nth_of_type or PseudoClassIdents.nth_last_of_type;
                pseudo = new PseudoClassAnPlusB(place.a, place.b, isFromStart, isOfType, part.tag);
                break;
            case PseudoClassIdents.not:
                List<Selector> group = nextPseudoNotParam() ?? throw MissingParameter(name);
                selector.specificity = group.Select(s => s.specificity).DefaultIfEmpty(int.MinValue).Max();
                part.addPseudo(new PseudoClassNot(group));
                return;
            case PseudoClassIdents.UNSUPPORTED:
                // Throwing drops the whole rule, so "a, b:foo { }" does nothing for a either. With
                // a known state such as hover in place of foo, the rule would still hold for a.
                throw new CSSParseException("Unsupported pseudo class: " + name);
            default: // states of a page, such as hover, which a drawing never has
                // The languages are not used, but their parentheses have to be passed, or the rule
                // would be rejected at them.
                if (ident == PseudoClassIdents.lang) nextIdentListParam();
                pseudo = new PseudoClassNotSupported(name);
                break;
        }
        part.addPseudo(pseudo);
        selector.addedAttributeOrPseudo();
    }

    private static CSSParseException MissingParameter(string name) =>
        new("Invalid or missing parameter section for pseudo class: " + name);

    private AnPlusB? nextAnPlusB()
    {
        int start = position;
        if (!consume('(')) return null;
        skipWhitespace();
        // The word "odd" stands for 2n+1 and "even" for 2n.
        AnPlusB? result = consume("odd") ? new(2, 1) : consume("even") ? new(2, 0) : ReadAnPlusB();
        skipWhitespace();
        if (result != null && consume(')')) return result;
        position = start;
        return null;
    }

    /// <summary>
    /// "-n+3" gives (-1, 3), which are the first three places, "2n" gives (2, 0) and a bare "5"
    /// gives (0, 5), the fifth alone. Null means that a sign after the n has no number behind it.
    /// </summary>
    private AnPlusB? ReadAnPlusB()
    {
        int sign = ReadSign() ?? 1;
        int? digits = nextInteger(false);
        if (!consume('n') && !consume('N')) return new(0, sign * (digits ?? 0));

        int a = sign * (digits ?? 1);
        skipWhitespace();
        // The sign is read apart from its digits because blanks may stand between them, as in "2n
        // + 1".
        if (ReadSign() is not { } signOfB) return new(a, 0);
        skipWhitespace();
        return nextInteger(false) is { } b ? new(a, signOfB * b) : null;
    }

    /// <summary>
    /// Null keeps a missing sign apart from a plus: before the number it counts as plus, after the
    /// n it means that there is no b.
    /// </summary>
    private int? ReadSign()
    {
        if (consume('+')) return 1;
        return consume('-') ? -1 : null;
    }

    private List<Selector>? nextPseudoNotParam()
    {
        int start = position;
        if (!_isInsideNot && consume('('))
        {
            _isInsideNot = true;
            try
            {
                skipWhitespace();
                if (nextSelectorGroup() is { } group && consume(')')) return group;
            }
            finally
            {
                // The flag has to be cleared even when a selector inside throws, because the same
                // scanner goes on to the next rule.
                _isInsideNot = false;
            }
        }
        position = start;
        return null;
    }

    /// <summary>
    /// Needs at least one name and the closing parenthesis; otherwise the position returns to the
    /// opening one.
    /// </summary>
    private List<string>? nextIdentListParam()
    {
        int start = position;
        var names = new List<string>();
        if (consume('('))
        {
            skipWhitespace();
            while (nextIdentifier() is { } name)
            {
                names.Add(name);
                if (!skipCommaWhitespace()) break;
            }
            if (names.Count > 0 && consume(')')) return names;
        }
        position = start;
        return null;
    }

    // After a backslash: a line break is dropped, up to six hexadecimal digits name a character, anything else is itself.
    private void ReadEscape(StringBuilder text)
    {
        if (position == inputLength) return;
        if (isEOL(input[position]) || input[position] == '\f')
        {
            position++;
            return;
        }
        // The digits "41" give 4 * 16 + 1 = 65, the letter A.
        int code = 0, digits = 0;
        for (; digits < 6 && position < inputLength && hexChar(input[position]) >= 0; digits++)
            code = code * 16 + hexChar(input[position++]);
        text.Append(digits > 0 ? (char)code : input[position++]);
    }

    /// <summary>
    /// Everything beyond ASCII is accepted, so both halves of a surrogate pair pass.
    /// </summary>
    private static bool IsIdentifierStart(char c) => char.IsAsciiLetter(c) || c is '_' or '-' || c > '\x7F';

    /// <summary>
    /// Has to be static, as it runs on the constructor's argument before the instance is ready.
    /// Text without a comment comes back as it is.
    /// </summary>
    private static string WithoutComments(string text)
    {
        int open = text.IndexOf("/*", StringComparison.Ordinal);
        if (open < 0) return text;
        var rest = new StringBuilder();
        int from = 0;
        while (open >= 0)
        {
            int close = text.IndexOf("*/", open + 2, StringComparison.Ordinal);
            if (close < 0) break;
            rest.Append(text, from, open - from);
            from = close + 2;
            open = text.IndexOf("/*", from, StringComparison.Ordinal);
        }
        return rest.Append(text, from, text.Length - from).ToString();
    }
}
