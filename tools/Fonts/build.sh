#!/bin/bash
# Makes content/fonts: Inter for Latin, Greek and Cyrillic, Noto for all other scripts, each cut down to what a game text needs.
# Wants Debian's fonttools, python3-brotli, fonts-noto-core and fonts-noto-cjk, and the npm package inter-ui:
#   npm install --prefix artifacts inter-ui@4.1.1
#   tools/Fonts/build.sh artifacts/node_modules
set -euo pipefail
packages=$(realpath "$1")
cd "$(dirname "$0")/../.."
out=content/fonts
noto=/usr/share/fonts/truetype/noto
mkdir -p "$out"

# Shaping keeps kerning and accents. The figures that line up in tables are placed by the game itself.
inter="U+0020-024F,U+0259,U+02BB-02DD,U+0300-0304,U+0306-030C,U+0323,U+0327,U+0328,U+0370-03FF,U+0400-052F,U+1E00-1EFF"
inter+=",U+2000-206F,U+2070-208E,U+20A0-20BF,U+2116,U+2122,U+2190-2199,U+2212,U+221E,U+2248,U+2260,U+2264,U+2265"
inter+=",U+25A0,U+25B2,U+25B6,U+25BC,U+25C0,U+25CF,U+2605,U+2713,U+2715"
for weight in Regular Medium SemiBold Bold ExtraBold; do
    pyftsubset "$packages/inter-ui/web/Inter-$weight.woff2" --unicodes="$inter" --layout-features=kern,mark,mkmk,ccmp,locl \
        --no-hinting --output-file="$out/Inter-$weight.ttf"
done
pyftsubset "$packages/inter-ui/display/InterDisplay-ExtraBold.woff2" --unicodes="U+0020-024F,U+0370-03FF,U+0400-052F,U+2010-2026" \
    --layout-features=kern,mark,mkmk,ccmp,locl --no-hinting --output-file="$out/InterDisplay-ExtraBold.ttf"
cp "$packages/inter-ui/LICENSE.txt" "$out/Inter-LICENSE.txt"

for script in Arabic Armenian Bengali Devanagari Georgian Hebrew Tamil Thai; do
    for weight in Regular Bold; do
        pyftsubset "$noto/NotoSans$script-$weight.ttf" --unicodes='*' --no-hinting --output-file="$out/NotoSans$script-$weight.ttf"
    done
done

# The Chinese, Japanese and Korean characters of the common national sets; all of them would be 20 MB a weight.
characters=$(mktemp)
python3 - > "$characters" <<'PYTHON'
import sys
sets = [("gb2312", 0xA1, 0xF8, 0xA1), ("euc_jp", 0xA1, 0xD0, 0xA1), ("euc_kr", 0xA1, 0xC9, 0xA1), ("big5", 0xA4, 0xC7, 0x40)]
found = set()
for name, first, last, low in sets:
    for a in range(first, last):
        for b in range(low, 0xFF):
            try:
                found.add(bytes([a, b]).decode(name))
            except UnicodeDecodeError:
                pass
sys.stdout.buffer.write("".join(sorted(found)).encode("utf-8"))
PYTHON
for weight in Regular Bold; do
    pyftsubset "/usr/share/fonts/opentype/noto/NotoSansCJK-$weight.ttc" --font-number=2 --text-file="$characters" \
        --layout-features='' --no-hinting --desubroutinize --output-file="$out/NotoSansCJK-$weight.otf"
done
rm "$characters"
