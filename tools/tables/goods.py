#!/usr/bin/env python3
"""Writes the goods that follow from the lists of content/world into data_item_item: equipment, books, orbs,
souls and the pieces of all of them. What a person wrote stays: props, gifts and materials whole, of the
others the description. Below a prop's own words it tells what the prop gives."""
import os

import table
from table import world_data, world_list

RULES, FAMILIES = world_data("rules"), world_data("families")
ABOUT = ("Everything that can be owned but heroes and pets; `type` is its kind (tools/tables/goods.py). `effecttype`: 1 gives stamina, 2 endurance (para2), "
         "3 all and 4 one of the things in para1 (kinds), para2 (ids), para3 (counts), 8 a new name, 9 and 10 the one that is chosen.")
COLUMNS = {
    "id": "int", "name": "text", "type": "int 1..15", "bag": "int 0..14", "order": "int = 4", "label": "text",
    "quality": "int 1..5", "icon": "picture? thing/icon/*.png", "bicon": "picture|0 equip/large/*.png = 0",
    "describe": "text", "level": "int = 1", "overlay": "int = 0", "sale": "int 0..1 = 0",
    "effecttype": "int = 0", "auto": "int 0..1 = 0", "para1": "[int]|int?", "para2": "[int]|int?",
    "reborn": "int 0..1 = 0", "refining": "int 0..1 = 0", "para3": "[int]|int?", "pos": "int?",
    "price": "int = 0", "exp": "int = 0", "lysis": "int 0..1 = 0", "autoadd": "int 0..1 = 0",
    "equip_level": "int = 0", "ratio": "int = 10000", "polish": "int 0..1 = 0",
    "Suit": "int? -> data_taozhuang_taozhuang", "arr_nature": "[int] -> data_item_nature = []",
    "arr_value": "[int] = []", "arr_addition": "[int] = []", "arr_xilian": "[int] -> data_item_nature = []",
    "arr_beginning": "[int] = []", "expend": "[int]? -> data_item_item",
    "output": "[int] -> data_battle_battle = []", "posX": "real = 0", "posY": "real = 0", "dis": "text?",
}
LIFE, ATTACK, PHYSICAL, MAGIC = 21, 22, 23, 24
NATURES = {"life": LIFE, "atk": ATTACK, "pdef": PHYSICAL, "mdef": MAGIC}
SLOTS = {1: "helmet", 2: "weapon", 3: "jewel", 4: "armour"}
NUMBERS = "一二三四五六七"


def shares(slot, variant):
    """What a piece gives by its place, as shares of its worth. Each variant of a star gives up some of one attribute
    for as much power in another."""
    share = dict(RULES["equipment"]["slots"][SLOTS[slot]])
    give = RULES["equipment"]["variants"][SLOTS[slot]][variant]
    if give:
        from_, to, amount = give
        share[from_] -= amount
        share[to] = share.get(to, 0) + amount * RULES["power"][from_] / RULES["power"][to]
    return share


def amounts(slot, share, worth):
    """Whole numbers, at least 1, of the same power for every piece of a star and place."""
    power = RULES["power"]
    whole = lambda shares: {s: max(1, round(worth * k)) for s, k in shares.items()}
    same = sum(power[s] * v for s, v in whole(shares(slot, 0)).items())
    found = whole(share)
    last = min(found, key=lambda s: power[s])  # Its steps are the smallest.
    others = sum(power[s] * v for s, v in found.items() if s != last)
    return [max(1, round((same - others) / power[last])) if s == last else v for s, v in found.items()]


def equipment(sets):
    """Worth by star; the families of a star are told apart by their place, their set and what they are good for."""
    rule = RULES["equipment"]
    families = sorted(FAMILIES["equipment"]["families"], key=lambda f: (f[1], f[0]))
    variants = {}
    for grade, (first, star, word, nouns) in enumerate(families, 1):
        variant = variants[star] = variants.get(star, -1) + 1
        for i, (slot, noun) in enumerate(zip((4, 1, 2, 3), nouns)):
            id, share = first + i, shares(slot, variant)
            value, addition = rule["value"][star], rule["addition"][star]
            yield dict(
                id=id, name=word + noun, type=1, bag=1, label="装备", quality=star, icon=f"equip_{id}",
                bicon=f"equip_{id}", sale=1, reborn=1, refining=1, pos=slot, price=100 * 4 ** (star - 1),
                equip_level=grade, polish=int(star > 2), Suit=sets.get(id),
                arr_nature=[NATURES[s] for s in share], arr_value=amounts(slot, share, value),
                arr_addition=amounts(slot, share, addition),
                arr_xilian=[LIFE, ATTACK, PHYSICAL, MAGIC] if star > 2 else None,
                arr_beginning=[round(value * k) for k in (0.3, 0.05, 0.02, 0.02)] if star > 2 else None)


def books():
    rule = RULES["books"]
    for side, pos in (("inner", 5), ("outer", 6)):
        for quality, names in FAMILIES["books"][side].items():
            q = int(quality)
            for id, name in ((int(i), n) for i, n in names.items()):
                pieces = [id * 10 + k for k in range(1, q + 2)]
                yield dict(
                    id=id, name=name, type=4, bag=4, label="内功" if pos == 5 else "外功", quality=q,
                    icon=f"book_{id}", bicon=f"book_{id}", sale=int(q < 5), para1=pieces, reborn=1, refining=1,
                    pos=pos, price=200 * q, exp=[0, 0, 100, 300, 1000, 3000][q], lysis=int(q < 5),
                    autoadd=int(q < 4), equip_level=q, arr_nature=[31 if pos == 5 else 32],
                    arr_value=[rule["value"][q]], arr_addition=[rule["addition"][q]])
                for k, piece in enumerate(pieces):
                    yield dict(
                        id=piece, name=f"{name}残页·{NUMBERS[k]}", type=pos + 4, bag=pos + 4, label="残页",
                        quality=q, icon=f"book_{id}", overlay=len(pieces), para3=id,
                        describe=f"集齐{len(pieces)}张不同的残页，可合成《{name}》。")


# Attribute of each kind of orb, and its worth against attack.
ORBS = {51: None, 52: (21, "life_times"), 53: (22, 1), 54: (23, "def_times"), 55: (24, "def_times"), 56: (77, 0.5),
        57: (71, 1.5), 58: (73, 1), 59: (43, 1), 60: (47, 0.6), 61: (44, 1), 62: (48, 0.6)}


def orbs(natures):
    rule = RULES["orbs"]
    for kind, breath in FAMILIES["orbs"]["kinds"].items():
        for grade, measure in enumerate(FAMILIES["orbs"]["grades"], 1):
            id, of = 6000 + 100 * (grade - 1) + int(kind) - 48, ORBS[int(kind)]
            row = dict(id=id, name=measure + breath, type=6, bag=6, label="真气", quality=grade,
                       icon=f"zhenqi_{kind}_{grade}", pos=int(kind), price=rule["feed"][grade])
            if of:
                times = rule.get(of[1], of[1])
                row.update(arr_nature=[of[0]], arr_value=[round(rule["atk"][grade] * times)],
                           arr_addition=[max(1, round(rule["atk_level"][grade] * times))],
                           describe=f"侠客运起这道真气，{natures[of[0]]['nature']}会提高。")
            else:
                row.update(price=3 * rule["feed"][grade], describe="喂给别的真气，能让它长得更快。")
            yield row


def pieces(wholes):
    """Fragments of equipment from four stars on and of the sets."""
    for whole in wholes:
        if whole["type"] != 1 or whole["quality"] < 4 and not whole["Suit"]:
            continue
        needed = 15 if whole["quality"] == 5 else 10
        yield dict(id=whole["id"] + 1000, name=whole["name"] + "残片", type=3, bag=3, label="残片",
                   quality=whole["quality"], icon=whole["icon"], bicon=whole["bicon"], overlay=needed, para1=needed,
                   para3=whole["id"], Suit=whole["Suit"], describe=f"集齐{needed}片，可合成{whole['name']}。")


def souls():
    needed = RULES["drops"]["souls_needed"]
    for hero in world_list("heroes"):
        id, star, name = int(hero["id"]), int(hero["star"]), hero["name"]
        if id < 100:
            continue
        n = needed[hero["star"]]
        yield dict(id=id, name=name + "残魂", type=5, bag=5, label="残魂", quality=star, overlay=n, sale=int(star < 4),
                   para1=n, para3=id, price=10 * 4 ** (star - 1), describe=f"集齐{n}个，{name}就会来找你。")
        if id < 200:
            yield dict(id=3000 + id, name=name + "真身", type=15, bag=0, label="真身", quality=star, icon=f"hero_{id}",
                       describe=f"{name}还没有名字时的样子。")


def pet_pieces():
    toys = {10009, 10010, 10011, 10012}
    for id, star, name, _, _ in FAMILIES["pets"]["list"]:
        if id not in toys:
            n = RULES["drops"]["souls_needed"][str(star)]
            yield dict(id=id, name=name + "碎片", type=13, bag=13, label="碎片", quality=star, overlay=n, para1=n, para3=id,
                       describe=f"集齐{n}个，{name}会自己找上门来。")


# What using a prop does (`effecttype`); the client itself knows only 8 (a new name), 9 and 10 (choose one).
STAMINA, ENDURANCE, ALL, ANY = 1, 2, 3, 4
HERO = 8


def counted(name, id, n):
    return f"{n}{name}" if id < 20 else f"{name}×{n}" if n > 1 else name  # money is told by its sum


def use(prop, names):
    """What a prop gives, in words."""
    effect = prop.get("effecttype")
    if effect == STAMINA:
        return f"恢复{prop['para2']}点体力。"
    if effect == ENDURANCE:
        return f"恢复{prop['para2']}点耐力。"
    if prop["type"] == 11 and prop["bag"] == 14:
        return f"送给侠客，好感+{prop['price']}。"
    if not isinstance(prop.get("para2"), list):
        return ""
    things = list(zip(prop["para1"], prop["para2"], prop["para3"]))
    if effect == ALL:
        told = [counted(names[t, id], id, n) for t, id, n in things]
        return "内有" + ("、".join(told) if len(told) < 8 else "、".join(told[:3]) + f"等{len(told)}样") + "。"
    if effect == ANY and len(things) > 9:
        kind = {3: "装备残片", 5: "侠客残魂", 9: "武学残页"}[things[0][0]]
        return f"内有一份{NUMBERS[prop['quality'] - 1]}星{kind}。"
    return ("打开可得一样：" if effect == ANY else "任选一位：" if things[0][0] == HERO else "任选一样：") + "、".join(names[t, id] for t, id, n in things) + "。"


def sources():
    """Stages by what they can drop."""
    if not os.path.exists(table.path("data_battle_battle")):
        return {}
    found = {}
    for stage in table.read("data_battle_battle").values():
        for id in stage.get("arr_dropid", []):
            found.setdefault(id, []).append(stage["id"])
    return found


def main():
    written = table.read("data_item_item")
    sets = {id: s["id"] for s in table.read("data_taozhuang_taozhuang").values() for id in s["member"]}
    wholes = list(equipment(sets))
    made = wholes + list(pieces(wholes)) + list(books()) + list(orbs(table.read("data_item_nature")))
    made += list(souls()) + list(pet_pieces())
    drops = sources()
    for row in made:
        row.setdefault("describe", written.get(row["id"], {}).get("describe", ""))
        if row["type"] in (3, 5, 13):
            row["output"] = drops.get(row["id"])
    ids = {row["id"] for row in made}
    kept = [row for id, row in written.items() if id not in ids]
    names = {(row["type"], row["id"]): row["name"] for row in made + kept}
    names |= {(8, int(hero["id"])): hero["name"] for hero in world_list("heroes")}
    for prop in kept:
        prop["describe"] = "\n".join(filter(None, [prop["describe"].split("\n")[0], use(prop, names)]))
    table.write("data_item_item", ABOUT, COLUMNS,
                kept + made)


if __name__ == "__main__":
    main()
