# Cuts the faces of the client out of Debian's font packages: fonts.py SOURCE NUMBER TARGET FAMILY < characters
# The common Chinese characters stay in every cut, so that players' names show. A changed font may not keep its
# reserved name, hence FAMILY.
import sys
from fontTools import subset
from fontTools.ttLib import TTFont

source, number, target, family = sys.argv[1:]
common = "".join(
    bytes([row, cell]).decode("gb2312", "ignore")
    for row in list(range(0xA1, 0xAA)) + list(range(0xB0, 0xF8))
    for cell in range(0xA1, 0xFF)
)
latin = "".join(map(chr, range(0x20, 0x180))) + "".join(map(chr, range(0x2010, 0x2044))) + "·•★☆●○◆◇■□→←↑↓√×÷￥"
text = set(common + latin + sys.stdin.read())

options = subset.Options()
options.layout_features = ["kern", "mark", "ccmp", "vert"]
options.hinting = False
options.notdef_outline = True
options.name_IDs = [0, 13, 14]
font = TTFont(source, fontNumber=int(number), lazy=True)
cutter = subset.Subsetter(options)
cutter.populate(text="".join(text))
cutter.subset(font)
for name, value in {1: family, 2: "Regular", 4: family, 6: family.replace(" ", "")}.items():
    font["name"].setName(value, name, 3, 1, 0x409)
if "CFF " in font:
    cff = font["CFF "].cff
    cff.fontNames = [family.replace(" ", "")]
    cff[0].rawDict.update(FullName=family, FamilyName=family)
font.save(target)
