# Cuts the faces of the client out of Debian's font packages: fonts.py SOURCE NUMBER TARGET FAMILY SET < characters
# The Chinese characters of SET stay in the cut, so that what players write shows: the common ones of gb2312, or all
# of gbk, traditional and rare ones too. A changed font may not keep its reserved name, hence FAMILY.
import sys
from fontTools import subset
from fontTools.ttLib import TTFont

source, number, target, family, charset = sys.argv[1:]
common = "".join(
    bytes([row, cell]).decode(charset, "ignore") for row in range(0x81, 0xFF) for cell in range(0x40, 0xFF)
)
latin = "".join(map(chr, range(0x20, 0x180))) + "".join(map(chr, range(0x2010, 0x2044))) + "·•★☆●○◆◇■□→←↑↓√×÷￥"
signs = "♥・" if charset == "gbk" else ""
text = set(common + latin + signs + sys.stdin.read())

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
