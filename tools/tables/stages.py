#!/usr/bin/env python3
"""Makes the campaign: its fields, its stages and who stands in them."""
from story import hooks
from table import ladder, read, world_data, world_list, write

RULES = world_data("rules")
ENEMY = RULES["enemy"]
WEIGHTS = world_data("weights")  # life and attack by stage and by field, written by tools/climb
GRADES = ("消灭全部敌人", "敌人有了准备，照样全部打倒", "敌人叫来了帮手，一个也别放走")
# For one more try in a dungeon, by the level that opens it.
TICKETS = {4036: 15, 4030: 25, 4031: 28, 4033: 30, 4034: 30, 4032: 32, 4035: 38}
# Where a field stands on its world's map, in tiles of 32 points.
COLUMNS = {
    11: (5, 12, 15, 8, 4, 11, 15, 9),
    12: (11, 5, 9, 15, 12, 5, 8, 13),
    13: (8, 14, 10, 4, 7, 13, 15, 10),
    14: (13, 7, 4, 9, 15, 11, 5, 9),
    15: (5, 10, 15, 12, 6, 4, 10, 14),
    16: (10, 15, 11, 5, 8, 14, 10, 6),
}
ROWS = (4, 8, 12, 16, 20, 24, 28, 32)
# Slots by the number of foes, the front first. A boss stands in slot 5, the others leave it free.
SLOTS = {1: (2,), 2: (2, 5), 3: (1, 3, 5), 4: (1, 3, 4, 6), 5: (1, 2, 3, 4, 6), 6: (1, 2, 3, 4, 5, 6)}
AROUND = {0: (), 1: (2,), 2: (1, 3), 3: (1, 2, 3), 4: (1, 3, 4, 6), 5: (1, 2, 3, 4, 6)}


def pay(kind, level, grade):
    p = RULES["fight_pay"][kind]
    late = max(0, level - p["late_from"]) * p["late"] if "late" in p else 0
    usual = p["first"] + p["per_level"] * (level - 1) / (1 + level / p["bend"])
    return round((usual + late) * RULES["fight_pay"]["grade"][grade])


def strength(level, foes, start, boss=False, weights=(1, 1)):
    """Life, attack and defence of a line-up against its cards, in thousandths."""
    share = ENEMY["team"][str(foes)] * (ENEMY["boss_team"] if boss else 1)
    return [round(1000 * share * weight * ladder(ENEMY[s], level) / ladder(ENEMY[s], start))
            for s, weight in zip(("life", "atk", "def"), (*weights, 1))]


def line_up(id, name, cards, boss, levels, start, field=None, stage=None):
    """Cards take their slots, defenders in front."""
    weights = WEIGHTS.get(str(stage or field), (1, 1))
    rest = sorted((c for c in cards if c is not boss), key=lambda c: {2: 0, 1: 1, 3: 2}[c["job"]])
    row = {f"npc{slot}": card["id"] for slot, card in zip((AROUND if boss else SLOTS)[len(rest)], rest)}
    if boss:
        row.update(npc5=boss["id"], pos=[5], scale=[1.3])
    return dict(
        row,
        id=id,
        name=name,
        old=name,
        condition=0,
        para=0,
        level=levels[0],
        strength=[strength(l, len(cards), start, bool(boss), weights) for l in levels],
    )


def world_start(world, places):
    return min(float(p["from"]) for p in places if int(p["field"]) // 100 == world)


def things_by_star():
    out = {}
    for t in world_list("things"):
        if t["kind"] == "equip" and not 1400 < int(t["id"]) < 1500:  # sets come from elsewhere
            out.setdefault(int(t["quality"]), []).append(int(t["id"]))
    return out


def drops(number, level, wholes, souls):
    """What a stage can give: class pills, a piece of equipment, a soul, a recruit token. From four stars on equipment comes in fragments (id + 1000)."""
    star = max(int(s) for s, e in RULES["drops"]["equipment"].items() if s.isdigit() and e["from"] <= level)
    pieces = [wholes[star][(2 * number + k) % len(wholes[star])] + (1000 if star > 3 else 0) for k in (0, 1)]
    return [4012, *pieces, souls[number % len(souls)], 4016]


def souls_by_world():
    """Heroes whose souls a world's stages can give."""
    heroes = world_list("heroes")
    album = {s: [int(h["id"]) for h in heroes if h["star"] == s and int(h["id"]) > 200] for s in "12345"}
    return {
        11: album["1"] + album["2"] + album["3"][:16],
        12: album["3"],
        13: album["4"][:27],
        14: album["4"][27:],
        15: album["5"][:19],
        16: album["5"][19:],
    }


def main():
    places = world_list("places")
    heads = {}
    for part in "123456":
        for id, card in read(f"data_card_card_{part}").items():
            heads[id] = card
    foes = {}
    for f in world_list("foes"):
        foes.setdefault(int(f["field"]), []).append(heads[int(f["id"])])
    by_name = {(int(f["field"]), f["name"]): heads[int(f["id"])] for f in world_list("foes")}
    light = {int(p["field"]): p["light"] for p in places}
    wholes, souls = things_by_star(), souls_by_world()

    stages, line_ups, count = [], [], {}
    for s in world_list("stages"):
        id, field, level, grades, boss = (
            int(s["id"]),
            int(s["field"]),
            float(s["level"]),
            int(s["grades"]),
            s["boss"] == "1",
        )
        world, cards, n = field // 100, foes[field], int(s["foes"])
        if id == 110101:
            n = 1
        leader = by_name[field, s["name"].partition("-")[2]]
        common = cards[:-1]
        at = common.index(leader) if leader in common else id % len(common)
        team = [cards[-1]] if boss else []
        team += [common[(at + k) % len(common)] for k in range(n - len(team))]
        npc = (
            int(s["id"][-2:]) if field == 1101 else {110201: 7, 110202: 8}.get(id, id)
        )  # the first eight have numbers of their own
        # Stages are weighed for whoever has just come; their stars are as hard as their level says.
        easier = level - float(s["arrival"])
        levels = [level, *(level + easier + ladder(above, level) for above in ENEMY["grades_above"][: grades - 1])]
        line_ups.append(
            line_up(npc, s["name"], team, cards[-1] if boss else None, levels, world_start(world, places), stage=id)
        )
        told = hooks(str(id))
        moves = [[1, int(m.split()[1]), ids] for m, ids in told.items() if m.startswith("move")]
        k = count[world] = count.get(world, -1) + 1
        stage = dict(
            id=id,
            name=s["name"],
            old=s["name"],
            field=field,
            icon=f"foe_{leader['id']}",
            type=3 if boss else 2 if grades == 3 and (world < 13 or id % 3 == 0) else 1,
            number=10 if boss else 99,
            lianzhan=10,
            power=RULES["stamina"]["per_fight"],
            reborn=0,
            arr_dropid=drops(k, level, wholes, souls[world]),
            star=grades,
            bg=f"world{world}_{light[field]}",
            bgm="boss2" if boss else "boss1",
            ccb_bg=f"world{world}_{light[field]}",
            moveRate=250,
            arise=1,
            arr_show=[4 if boss or id == 110101 else 2],
            npc1=npc,
            coin1=[2, 7],
            arr_bef_arise=told.get("arise"),
            arr_aft_walk=[[1, told["walk"]]] if "walk" in told else None,
            arr_aft_move=moves or None,
            arr_aft_battle=[[1, told["after"]]] if "after" in told else None,
        )
        for g in range(grades):
            stage[f"num{g + 1}"] = [pay("silver", level, g), pay("soul", level, g)]
            stage[f"describe{g + 1}"] = GRADES[g]
        if id == 110101:
            stage.update(sbattle=2, arr_card=[3], arr_pos=[5, 2])
        if id == 110102:
            stage.update(sbattle=2, arr_card=[11, 10], arr_pos=[2, 5], arr_nature=[21, 22], arr_num=[1500, 100])
        stages.append(stage)

    fields, before = [], None
    for p in places:
        id = int(p["field"])
        world, k = id // 100, id % 100 - 1
        mine = [s for s in stages if s["field"] == id]
        stars = sum(s["star"] for s in mine)
        field = dict(
            id=id,
            name=p["name"],
            icon=f"field_{id}",
            level=int(p["gate"]),
            world=world,
            x_axis=COLUMNS[world][k],
            y_axis=ROWS[k],
            type=0,
            prefield=before,
            star=stars,
            arr_battle=[s["id"] for s in mine],
            arr_npc_drama=[hooks(str(s["id"])).get("open", 0) for s in mine],
            arr_drama=hooks(p["field"]).get("enter"),
        )
        for box, (need, items, numbers) in enumerate(boxes(id, stars, float(p["from"]), int(p["gate"])), 1):
            field.update({f"star{box}": need, f"arr_reward{box}": items, f"arr_num{box}": numbers})
        if id > 1101:
            field.update(
                cloud_x=0,
                cloud_y=0,
                cloud_live_anim=f"yun{k % 3 + 1}_piaodong",
                cloud_die_anim=f"yun{k % 3 + 1}_sankai",
            )
        fields.append(field)
        before = id

    hook = {c: "[hook] = []" for c in ("arr_bef_walk", "arr_aft_walk", "arr_aft_move", "arr_aft_battle")}
    write(
        "data_battle_battle",
        "A stage of the campaign (tools/tables/stages.py).",
        {
            "id": "int",
            "name": "text",
            "old": "text",
            "field": "int -> data_field_field",
            "icon": "picture hero/icon/*.png",
            "type": "int 1..3",
            "number": "int",
            "lianzhan": "int",
            "power": "int",
            "reborn": "int",
            "arr_dropid": "[int] -> data_item_item",
            "star": "int 1..3",
            "bg": "text",
            "bgm": "text",
            "ccb_bg": "text",
            "moveRate": "int = 0",
            "arise": "int 1..4 = 2",
            "arr_show": "[int] 1..4",
            "npc1": "int -> data_npc_npc",
            "coin1": "[int] -> data_item_money",
            "num1": "[int]",
            "describe1": "text",
            "num2": "[int]?",
            "describe2": "text?",
            "num3": "[int]?",
            "describe3": "text?",
            "drop": "int = 0",
            "sbattle": "int = 0",
            "arr_card": "[int] -> data_card_card = []",
            "arr_pos": "[int] 1..6 = []",
            "arr_nature": "[int] -> data_item_nature = []",
            "arr_num": "[int] = []",
            "npc4": "int = 0",
            "arr_bef_arise": "[int] -> data_drama_drama = []",
            **hook,
        },
        stages,
    )
    reward = {}
    for box in (1, 2, 3):
        reward.update(
            {f"star{box}": "int?", f"arr_reward{box}": "[int]? -> data_item_item", f"arr_num{box}": "[int]?"}
        )
    write(
        "data_field_field",
        "A field of the campaign (tools/tables/stages.py).",
        {
            "id": "int",
            "name": "text",
            "icon": "picture lvl/*.png",
            "level": "int 1..90",
            "world": "int -> data_world_world",
            "x_axis": "int 1..20",
            "y_axis": "int 1..40",
            "type": "int",
            "prefield": "int? -> data_field_field",
            "star": "int",
            **reward,
            "arr_battle": "[int] -> data_battle_battle",
            "arr_npc_drama": "[[int]|0] -> data_drama_drama",
            "arr_drama": "[int] -> data_drama_drama = []",
            "cloud_x": "int = 0",
            "cloud_y": "int = 0",
            "cloud_live_anim": "text?",
            "cloud_die_anim": "text?",
        },
        fields,
    )
    write_line_ups(line_ups, lambda id: id < 10 or 110000 < id < 170000)
    print(len(fields), "fields,", len(stages), "stages,", sum(len(s["arr_dropid"]) for s in stages), "drops")


def boxes(field, stars, level, gate):
    """Star boxes: stars needed, things, their numbers. The first fields have fewer."""
    tickets = [id for id, opens in TICKETS.items() if opens <= gate]
    ticket = [tickets[field % len(tickets)]] if tickets else []
    silver = 1000 * round(ladder({1: 20, 20: 30, 50: 80, 90: 150}, level))
    first = (
        ([2, 4008, 1, 1102], [20000, 1, 50, 1]) if field == 1101 else ([2, 4012, 1], [silver, 10 + int(level), 50])
    )
    yield 6 if field == 1101 else round(stars * 0.6), *first
    if field >= 1103:
        yield round(stars * 0.8), [4007, 4008, 4016, *ticket], [1, 1, 2, *(1 for _ in ticket)]
    if field >= 1105:
        yield stars, [4012, 53, 4016], [10 + int(level), 5 + int(level) // 5, 3]


def write_line_ups(rows, mine):
    """Line-ups come from the campaign and from the dungeons: each replaces its own."""
    try:
        kept = [r for id, r in read("data_npc_npc").items() if not mine(id)]
    except FileNotFoundError:
        kept = []
    write(
        "data_npc_npc",
        "A line-up of enemies: their level, and by grade how strong they are against their cards, in thousandths of life, attack, defence (tools/tables/stages.py, dungeons.py).",
        {
            "id": "int",
            "name": "text",
            "old": "text",
            "condition": "int",
            "para": "int",
            **{f"npc{k}": "int? -> data_card_card" for k in range(1, 7)},
            "pos": "[int] 1..6 = []",
            "scale": "[real] = []",
            "level": "real",
            "strength": "[[int]]",
        },
        kept + rows,
    )


if __name__ == "__main__":
    main()
