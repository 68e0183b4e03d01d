#!/usr/bin/env bash
# Cuts the shipped fonts out of Debian's fonts-noto-cjk and fonts-noto-color-emoji (needs fonttools).
set -euo pipefail
cd "$(dirname "$0")/../fonts"
noto=/usr/share/fonts/opentype/noto
chars=$(mktemp)
python3 - "$chars" <<'P'
import sys
text = {chr(c) for c in [*range(0x20, 0x7f), *range(0xa0, 0x250), *range(0x370, 0x400), *range(0x400, 0x460)]}
text |= {chr(c) for c in [*range(0x2000, 0x2070), *range(0x20a0, 0x20c0), *range(0x2100, 0x2150), *range(0x2150, 0x2200),
                          *range(0x2200, 0x2300), *range(0x2460, 0x2500), *range(0x2500, 0x2680), *range(0x3000, 0x3130), *range(0xff00, 0xfff0)]}
text |= set("♩♪♫♬♭♮♯")
for high in range(0xa1, 0xf8):
    for low in range(0xa1, 0xff):
        try: text.add(bytes([high, low]).decode("gb2312"))
        except UnicodeDecodeError: pass
open(sys.argv[1], "w", encoding="utf-8").write("".join(sorted(text)))
P
for weight in Regular Medium Bold; do
  source=$noto/NotoSansCJK-$weight.ttc
  [ -f "$source" ] || continue
  # Face 2 of the collection has the simplified Chinese shapes.
  pyftsubset "$source" --font-number=2 --text-file="$chars" --layout-features='kern,liga,calt,ccmp,locl,mark,mkmk' \
    --no-hinting --desubroutinize --name-IDs='*' --output-file="NotoSansSC-$weight.otf"
done
rm "$chars"

# Single emoji only: joined families, flags and skin tones would double the size.
pyftsubset /usr/share/fonts/truetype/noto/NotoColorEmoji.ttf --layout-features='' --output-file=NotoColorEmoji.ttf \
  --unicodes="20,A9,AE,200D,203C,2049,20E3,2122,2139,2194-21AA,231A-23FF,25AA-25FE,2600-27BF,2934,2935,2B05-2B55,3030,303D,3297,3299,FE0F,1F004-1F0CF,1F170-1F251,1F300-1F5FF,1F600-1F64F,1F680-1F6FF,1F7E0-1F7FF,1F90C-1F9FF,1FA70-1FAFF"
