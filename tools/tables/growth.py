#!/usr/bin/env python3
"""Writes the tables of what getting stronger costs and brings: levels of equipment, books, orbs and pets, what
a book unlocks, meridians."""
from fates import fates
from table import read, world_data, world_list, write

CURVES = world_data("curves")
QUALITIES = range(5)


def running(steps):
    """Each step with the sum of those before it."""
    total = [0] * len(steps[0])
    for step in steps:
        yield step, total
        total = [a + b for a, b in zip(total, step)]


def strengthening():
    costs = list(CURVES["strengthen"])
    rise = [b - a for a, b in zip(costs[-2], costs[-1])]
    while len(costs) < 2 * len(read("data_level_level")):  # equipment reaches twice the player's level
        costs.append([c + r for c, r in zip(costs[-1], rise)])
    write("data_equipen_equipen", "Silver for one more level of equipment, by star (tools/tables/growth.py).",
          {"id": "int", "lv": "int", "mlv": "int", "coin": "[int]", "sum": "[int]"},
          [dict(id=l + 1, lv=l, mlv=l // 2 + 1, coin=coin, sum=[a + b for a, b in zip(coin, before)])
           for l, (coin, before) in enumerate(running(costs))])


def experience():
    write("data_kongfu_kongfu", "Experience of a book from one level to the next, by quality (tools/tables/growth.py).",
          {"id": "int", "strengthenlevel": "int", "leadlevel": "int", "exp": "[int]", "sumexp": "[int]"},
          [dict(id=l + 1, strengthenlevel=l, leadlevel=1, exp=step, sumexp=before)
           for l, (step, before) in enumerate(running(CURVES["book"]))])
    write("data_soul_soul", "Experience of an orb from one level to the next, by quality (tools/tables/growth.py).",
          {"id": "int", "level": "int", "arr_exp": "[int]", "arr_sumexp": "[int]"},
          [dict(id=l + 1, level=l, arr_exp=step, arr_sumexp=before)
           for l, (step, before) in enumerate(running(CURVES["orb"]))])
    stars = ("expThree", "expFour", "expFive")
    write("data_petlevel_petlevel", "Experience of a pet from one level to the next, by star (tools/tables/growth.py).",
          {"id": "int", **{name + end: "int" for name in stars for end in ("", "Gather")}},
          [dict(id=l, **{name + end: v[k] for name, k in zip(stars, (0, 0, 1)) for end, v in (("", step), ("Gather", before))})
           for l, (step, before) in enumerate(running(CURVES["pet"]), 1)])


# What refining raises in turn, and by how much a round.
REFINED = {4: ([32, 31, 33], 40), 5: ([32, 31, 33, 34], 60)}


def unlocks(book):
    """A main attribute at level 20; better books go on."""
    q = book["quality"]
    first = 32 if book["pos"] == 6 else (31, 34)[book["id"] % 2]
    natures = [first, 31 if first == 32 else 32, 33][:max(1, q - 2)]
    return [20, 30, 40][:len(natures)], natures, [200 if q == 2 else 300 if q == 3 else 100 * q] * len(natures)


def books():
    liked = {}
    for hero, ties in fates({int(h["id"]): h for h in world_list("heroes")}).items():
        for tie in (t for t in ties if t["type"] == 3):
            for book in tie["cond1"]:
                liked.setdefault(book, []).append((hero, tie["id"]))
    rows = []
    for book in read("data_item_item").values():
        if book["type"] != 4 or book["pos"] > 6:
            continue
        levels, natures, values = unlocks(book)
        refined, step = REFINED.get(book["quality"], (None, 0))
        friends = sorted(liked.get(book["id"], []))
        rows.append(dict(
            id=book["id"], Kungfu=book["id"], arr_level=levels, arr_nature1=natures, arr_value1=values,
            Refine=int(bool(refined)), arr_nature2=refined, arr_value2=refined and [step] * len(refined),
            arr_card=[hero for hero, _ in friends], arr_jiban=[tie for _, tie in friends]))
    write("data_refine_refine", "What a book unlocks by its level, what refining raises, and who likes it (tools/tables/growth.py).", {
        "id": "int -> data_item_item", "Kungfu": "int", "arr_level": "[int]", "arr_nature1": "[int] -> data_item_nature",
        "arr_value1": "[int]", "Refine": "int 0..1", "arr_nature2": "[int]? -> data_item_nature", "arr_value2": "[int]?",
        "arr_card": "[int] -> data_card_card", "arr_jiban": "[int] -> data_jiban_jiban"}, rows)


ROUNDS = 50
# A page's points in their order: name, attribute, gain of ten rounds each.
FLAT, LIFE, DEFENCE, HARM, FINAL = (10, 15, 20, 25, 30), (60, 90, 120, 150, 180), (4, 6, 8, 10, 12), (6, 9, 12, 15, 18), (5, 7, 9, 11, 13)
CRITICAL, RATE = (100,) * 5, (20,) * 5
MERIDIANS = [
    [("中府", 22, FLAT), ("云门", 41, HARM), ("天府", 75, CRITICAL), ("侠白", 42, HARM), ("尺泽", 22, FLAT), ("孔最", 63, RATE), ("列缺", 83, HARM), ("太渊", 77, FINAL)],
    [("承泣", 21, LIFE), ("四白", 23, DEFENCE), ("巨髎", 24, DEFENCE), ("地仓", 76, CRITICAL), ("颊车", 21, LIFE), ("人迎", 66, RATE), ("气舍", 85, HARM), ("梁门", 78, FINAL)],
    [("攒竹", 22, FLAT), ("眉冲", 21, LIFE), ("曲差", 61, RATE), ("五处", 62, RATE), ("承光", 71, FLAT), ("通天", 64, RATE), ("天柱", 65, RATE), ("大杼", 81, DEFENCE)]]


def meridians():
    natures = read("data_item_nature")
    rows = [dict(id=8 * page + place + 1, type=page + 1, name=name, describe=natures[nature]["nature"], order=place + 1,
                 nature=nature, arr_value=[gain[r // 10] for r in range(ROUNDS)], arr_coin=[1000 * r for r in range(1, ROUNDS + 1)],
                 arr_star=[3 if r < 10 else 4 if r < 30 else 5 for r in range(ROUNDS)])
            for page, points in enumerate(MERIDIANS) for place, (name, nature, gain) in enumerate(points)]
    write("data_jingmai_jingmai", "A point of a meridian; the lists hold its gain, silver and stars by round (tools/tables/growth.py).", {
        "id": "int", "type": "int 1..3", "name": "text", "describe": "text", "order": "int 1..8",
        "nature": "int -> data_item_nature", "arr_value": "[int]", "arr_coin": "[int]", "arr_star": "[int]"}, rows)


if __name__ == "__main__":
    strengthening()
    experience()
    books()
    meridians()
