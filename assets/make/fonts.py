#!/usr/bin/python3
"""Cuts the shipped fonts out of Debian's fonts-noto-cjk, fonts-noto-core and fonts-noto-color-emoji. Needs Debian's python3-fonttools."""
import os
from fontTools import subset
from fontTools.ttLib import TTFont

HERE = os.path.dirname(os.path.abspath(__file__))
OUT = os.path.join(HERE, "..", "fonts")
SIMPLIFIED = 2  # the face of the collection with the shapes used in mainland China

# Latin with accents, Greek, Cyrillic, punctuation, currencies, arrows, mathematics, numbers in circles, shapes, Japanese, wide forms
SIGNS = [(0x20, 0x7e), (0xa0, 0x24f), (0x370, 0x45f), (0x2000, 0x206f), (0x20a0, 0x20bf), (0x2100, 0x22ff), (0x2460, 0x267f), (0x3000, 0x312f),
         (0xff00, 0xffef)]
# What the Chinese font lacks of Latin, Greek and Cyrillic comes from a font of its own.
EUROPEAN = "20,A0-2FF,300-52F,1E00-1FFF,2010-2027,20A0-20BF"
EMOJI = ("20,23,2A,30-39,A9,AE,200D,203C,2049,20E3,2122,2139,2194-21AA,231A-23FF,25AA-25FE,2600-27BF,2934,2935,2B05-2B55,3030,303D,3297,3299,"
         "FE0F,1F004-1F0CF,1F170-1F251,1F300-1F5FF,1F600-1F64F,1F680-1F6FF,1F7E0-1F7FF,1F90C-1F9FF,1FA70-1FAFF")


def encoded(encoding, highs, lows):
    return {ord(c) for high in highs for low in lows for c in bytes([high, low]).decode(encoding, "ignore")}


def characters():
    found = {code for first, last in SIGNS for code in range(first, last + 1)}
    found |= encoded("gb2312", range(0xa1, 0xf8), range(0xa1, 0xff))
    found |= encoded("big5", range(0xa4, 0xc7), range(0x40, 0xff))  # the common traditional characters
    found |= encoded("euc_kr", [0xa4, *range(0xb0, 0xc9)], range(0xa1, 0xff))  # Hangul: letters and the common syllables
    # Beyond GB 2312: what mainland China writes in names of people and places.
    with open(f"{HERE}/names.txt", encoding="utf-8") as file:
        found.update(ord(c) for c in file.read() if c > " ")
    return found


def save(font, codes, features, name):
    options = subset.Options(layout_features=features, name_IDs=["*"], hinting=False, notdef_outline=True)
    subsetter = subset.Subsetter(options)
    subsetter.populate(unicodes=codes)
    subsetter.subset(font)
    font.save(f"{OUT}/{name}")


def keep_flags_and_keys(font):
    """Leaves out joined emoji such as families and skin tones, which would triple the size."""
    code_of = {glyph: code for code, glyph in font.getBestCmap().items()}
    for lookup in font["GSUB"].table.LookupList.Lookup:
        for table in (table for table in lookup.SubTable if hasattr(table, "ligatures")):
            for first, joined in list(table.ligatures.items()):
                is_letter = 0x1f1e6 <= code_of.get(first, 0) <= 0x1f1ff
                table.ligatures[first] = [item for item in joined if is_letter or code_of.get(item.Component[-1]) == 0x20e3]
                if not table.ligatures[first]: del table.ligatures[first]


def main():
    for weight in ("Regular", "Bold"):
        font = TTFont(f"/usr/share/fonts/opentype/noto/NotoSansCJK-{weight}.ttc", fontNumber=SIMPLIFIED, recalcTimestamp=False)
        save(font, characters(), ["kern", "liga", "calt", "ccmp", "locl", "mark", "mkmk"], f"NotoSansSC-{weight}.otf")
        font = TTFont(f"/usr/share/fonts/truetype/noto/NotoSans-{weight}.ttf", recalcTimestamp=False)
        save(font, subset.parse_unicodes(EUROPEAN), ["kern", "ccmp", "mark", "mkmk"], f"NotoSans-{weight}.ttf")
    emoji = TTFont("/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf", recalcTimestamp=False)
    keep_flags_and_keys(emoji)
    save(emoji, subset.parse_unicodes(EMOJI), ["ccmp"], "NotoColorEmoji.ttf")


main()
