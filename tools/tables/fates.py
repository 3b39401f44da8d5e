#!/usr/bin/env python3
"""Makes the fates: each hero's ties (content/world/fates.tsv), the weapons and the books he likes."""
from table import world_list, write

BONUS = {"life": [31], "atk": [32], "def": [33, 34]}
# A weapon that suits the hero's own: the name of the fate, an early and a late piece. Who fights without one likes a jewel.
LIKES = {
    "sword": ("剑有剑鞘", 1203, 1503),
    "sabre": ("刀认得手", 1403, 1511),
    "spear": ("枪比人高", 1207, 1407),
    "staff": ("趁手", 1107, 1516),
    "twin": ("成双", 1307, 1411),
    "bow": ("弦不松", 1311, 1419),
    "hammer": ("沉一点好", 1107, 1507),
    "axe": ("刀认得手", 1403, 1511),
    "needles": ("压得住手", 1204, 1504),
    "fan": ("扇坠", 1204, 1416),
    "brush": ("镇纸", 1404, 1504),
    "flute": ("笛穗", 1208, 1420),
    "zither": ("琴边一响", 1208, 1420),
    "gourd": ("葫芦绳", 1304, 1512),
    "none": ("贴身物", 1304, 1512),
    "claws": ("亮闪闪", 1308, 1416),
    "hook": ("亮闪闪", 1308, 1416),
    "ring": ("叮当", 1408, 1508),
    "whip": ("绕得住", 1308, 1508),
    "umbrella": ("伞下", 1204, 1420),
    "plume": ("压住羽毛", 1412, 1420),
}
# Books: of the school's fighters, of its supporters.
READS = {
    "ferry": ("渡口夜读", (5005, 5160), (5025, 5164)),
    "abbey": ("灶房里的经", (5020, 5107), (5014, 5107)),
    "inkstone": ("翻烂的书", (5015, 5156), (5022, 5159)),
    "loom": ("一剪一线", (5021, 5161), (5027, 5159)),
    "clinic": ("药方背面", (5028, 5109), (5010, 5109)),
    "mirror": ("对镜", (5022, 5162), (5003, 5162)),
    "sand": ("营里传抄", (5018, 5104), (5024, 5104)),
    "stove": ("灶台上的书", (5009, 5163), (5010, 5163)),
    "valley": ("叶子上的字", (5023, 5161), (5011, 5163)),
    "ledger": ("账本夹页", (5017, 5108), (5006, 5108)),
    "snow": ("烤火时看的", (5026, 5110), (5013, 5110)),
    "mask": ("戏文", (5007, 5103), (5012, 5103)),
    "free": ("路上捡的", (5016, 5164), (5004, 5159)),
}
OWN_BOOK = {
    1: 5201,
    104: 5107,
    106: 5106,
    109: 5002,
    110: 5101,
    112: 5104,
    113: 5027,
    114: 5103,
    151: 5009,
    152: 5016,
    158: 5025,
    160: 5154,
    161: 5001,
    162: 5105,
    163: 5151,
    165: 5015,
    166: 5155,
    168: 5110,
    103: 5026,
    210: 5159,
    215: 5020,
    219: 5102,
    222: 5019,
    224: 5021,
    227: 5162,
    228: 5109,
    302: 5156,
    301: 5843,
    226: 5153,
    216: 5157,
    305: 5203,
    303: 5844,
    401: 5019,
    406: 5018,
    408: 5014,
    453: 5023,
    407: 5006,
    404: 5842,
    527: 5845,
    528: 5844,
    514: 5024,
    515: 5842,
    524: 5843,
    632: 5157,
    618: 5028,
    702: 5002,
    710: 5008,
    708: 5001,
    713: 5012,
    725: 5013,
    703: 5010,
    806: 5011,
    808: 5004,
    204: 5007,
    212: 5152,
    201: 5017,
    102: 5161,
    101: 5202,
    704: 5158,
    105: 5102,
    111: 5016,
    809: 5204,
}
LEAD_TIES = (102, 103, 101, 105)  # his fates are six, like everybody's


def first_id(hero, heroes):
    """Leads share fates 1 to 6; the others have ten ids each, in the album's order."""
    if hero in (1, 2):
        return 1
    album = sorted(i for i in heroes if i > 100)
    return 1001 + 10 * album.index(hero)


def fates(heroes):
    """{hero: [fate, ...]}"""
    items = {int(t["id"]): t["name"] for t in world_list("things")}
    ties = [(int(t["id"]), [int(i) for i in t["heroes"].split(",")], t) for t in world_list("fates")]
    out = {}
    for id, h in heroes.items():
        if id < 101 and id != 1:
            continue
        mine = [t for t in ties if id in t[1]]
        if id == 1:
            mine = [t for t in mine if t[0] in LEAD_TIES]
        rows = []
        for _, who, tie in mine:
            at = who.index(id)
            others = (who[at + 1 :] + who[:at])[:2]  # in a tie of four each needs the next two
            names = "、".join("主角" if o == 1 else heroes[o]["name"] for o in others)
            rows.append(
                dict(
                    name=tie["name"],
                    type=1,
                    describe=f"{tie['reason']}。与{names}同时上阵",
                    cond1=others[0],
                    cond2=others[1] if len(others) > 1 else 0,
                    bonus=(tie["bonus"][:-2], int(tie["bonus"][-2:])),
                )
            )
        name, *pieces = LIKES[h["weapon"]]
        rows.append(
            dict(
                name=name,
                type=2,
                describe=f"装备{items[pieces[0]]}或{items[pieces[1]]}",
                cond1=pieces,
                bonus=("atk", 18),
            )
        )
        name, *pairs = READS[h["school"]]
        books = pairs[h["job"] == "3"]
        if id in OWN_BOOK and OWN_BOOK[id] not in books:
            books = (OWN_BOOK[id], books[0] if int(quality(OWN_BOOK[id])) == 5 else books[1])
        books = sorted(books)
        rows.append(
            dict(
                name=name, type=3, describe=f"修习{items[books[0]]}或{items[books[1]]}", cond1=books, bonus=("life", 18)
            )
        )
        for n, row in enumerate(rows):
            what, amount = row.pop("bonus")
            natures = BONUS[what] + [0, 0, 0]
            row["id"] = first_id(id, heroes) + n
            for k in range(3):
                row[f"nature{k + 1}"], row[f"value{k + 1}"] = natures[k], amount * 100 if natures[k] else 0
        out[id] = rows
    out[2] = out[1]
    return out


def quality(item, known={}):
    if not known:
        known.update({int(t["id"]): t["quality"] for t in world_list("things")})
    return known[item]


def main():
    heroes = {int(h["id"]): h for h in world_list("heroes")}
    rows = {r["id"]: r for of in fates(heroes).values() for r in of}
    write(
        "data_jiban_jiban",
        "A fate: heroes, equipment or books that make a hero stronger (tools/tables/fates.py).",
        {
            "id": "int",
            "name": "text",
            "type": "int 1..3",
            "describe": "text",
            "cond1": "[int]|int",
            "cond2": "int ->? data_card_card = 0",
            **{
                f"{c}{k}": t for k in (1, 2, 3) for c, t in (("nature", "int ->? data_item_nature"), ("value", "int"))
            },
        },
        rows.values(),
    )
    print(len(rows), "fates")


if __name__ == "__main__":
    main()
