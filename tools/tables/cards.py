#!/usr/bin/env python3
"""Makes the cards (heroes, leads, enemies) and what belongs to them: fodder, favour, recruit pools, enemy line-ups."""
from fates import fates
from table import world_data, world_list, write
from talents import trees_of

RULES = world_data("rules")
HERO = RULES["hero"]
CLASSES = 10
STATS = ("life", "atk", "pdef", "mdef")
LEAD_STARS = [2, 3, 3, 4, 4, 4, 5, 5, 5, 5]


def aptitude(id, star, cls):
    if id <= 2:
        return HERO["lead_aptitude"][cls]
    return HERO["aptitude"]["master" if 100 < id < 200 else str(star)] + cls // HERO["aptitude_every_classes"]


def gift(h):
    """What he gives up, for what, and in how many steps."""
    from_, _, rest = h["gift"].partition(">")
    to, _, steps = rest.partition(" ")
    return from_, to, int(steps or 0)


def innate(h, job, star):
    """Constitution, strength, comprehension: what he was born with tells what he is good at."""
    best = 45 + 8 * star
    values = {1: [best - 12, best, best - 18], 2: [best, best - 8, best - 20], 3: [best - 15, best - 22, best]}[job]
    from_, to, steps = gift(h)
    place = {"life": 0, "atk": 1, "pdef": 0, "mdef": 2}
    values[place[from_]] -= 2 * steps
    values[place[to]] += 2 * steps
    return values


def strengths(h, aptitude, per_aptitude, growth=False):
    """Life, attack and both defences. Two heroes of one aptitude and job have the same power, each in his own way."""
    factor = HERO["job"][h["job"]] if h["gift"] else dict.fromkeys(STATS, 1)
    if growth:  # Some gain more or less of it with each level.
        factor = {s: factor.get(s + "_growth", factor[s]) for s in STATS}
    values = {s: aptitude * per_aptitude[s] * factor[s] for s in STATS}
    if h["gift"]:
        from_, to, steps = gift(h)
        power = {s: values[s] * RULES["power"][s] for s in STATS}
        moved = HERO["gift"] * (steps + 0.25) * min(power[from_], power[to])
        values[from_] -= moved / RULES["power"][from_]
        values[to] += moved / RULES["power"][to]
    return [round(values[s]) for s in STATS]


class Skills:
    def __init__(self):
        self.ids = {(s["who"], s["weapon"], s["code"]): int(s["id"]) for s in world_list("skills")}
        self.foes = {}
        for s in world_list("skills"):
            if int(s["id"]) > 3000:
                self.foes.setdefault(s["who"], []).append(int(s["id"]))

    def of_hero(self, h):
        return self.ids["", h["weapon"], h["normal"]], self.ids[h["school"], h["weapon"], h["rage"]]

    def of_foe(self, f):
        kind = f["kind"].split(":")[-1]
        normal, angry = (
            self.foes.get(f"{kind} {f['job']}") or self.foes[next(k for k in self.foes if k.startswith(kind + " "))]
        )
        return normal, self.foes[f.get("like", f["id"])][0] if f["boss"] == "1" else angry


def breath(h):
    age = {"old": "old", "child": "child"}.get(h["age"])
    return f"breath_{age or ('man' if h['sex'] == 'm' else 'woman')}.mp3"


def hero_card(h, skills, ties):
    id, star, job = int(h["id"]), int(h["star"]), int(h["job"])
    lead, story = id <= 2, id in (3, 10, 11)
    z = aptitude(id, star, 0)
    each = lambda value: [value] * CLASSES
    normal, angry = skills.of_hero(h)
    picture = f"hero_{id}"
    pictures = [picture, *(f"{picture}_{c}" for c in range(1, CLASSES))] if lead else each(picture)
    share = 1 if lead else HERO["class_items_others"]
    return dict(
        id=id,
        table=0,
        group=1,
        name=h["name"],
        old=h["name"],
        type=0 if lead else 1,
        job=job,
        sex=3 if lead else 1 if h["sex"] == "m" else 2,
        arr_zizhi=[aptitude(id, star, c) for c in range(CLASSES)],
        hero=int(100 < id < 200),
        star=LEAD_STARS if lead else each(star),
        describe=h["line"],
        arr_role_icon=pictures if lead else None,
        arr_icon=pictures,
        arr_body=pictures,
        arr_image=pictures,
        anger=each(2),
        superNatural=0,
        lead=[85, 85, 85] if lead else innate(h, job, star),
        base=strengths(h, z, HERO["base_per_aptitude"]),
        skill=each(normal),
        angerSkill=each(angry),
        bskill=[99 if h["normal"][0] == "p" else 100] * 12,
        arr_point=[1, 1, 1, 1, 4, 4, 4, 4, 7, 7],
        talent=trees_of(h),
        fate1=[f["id"] for f in ties.get(id, [])],
        levelAdd=strengths(h, z, HERO["level_per_aptitude"], growth=True),
        advance=int(not story),
        **{
            c: [round(HERO["per_class"] * 10000) * k for k in range(CLASSES)]
            for c in ("advLife", "advAttack", "advDefense", "advDefenseM")
        },
        silver=[round(HERO["class_silver"] * share) * 2**c for c in range(CLASSES)],
        item1=each(4012),
        item2=[4441 if c == 6 else 0 for c in range(CLASSES)],
        card=each(0),
        number1=[round(n * share) for n in HERO["class_items"]],
        number2=[2 if c == 6 else 0 for c in range(CLASSES)],
        lysis=int(not lead and not story),
        autoadd=int(not lead and star < 4),
        exp=0 if lead or story else RULES["recruit"]["double_gives_soul"] * 2 ** (star - 1),
        refining=int(not lead and not story),
        reborn=int(not lead and not story),
        sale=int(not lead and not story and star < 5),
        price=0 if lead or story else 50 * 4 ** (star - 1),
        displaySound=h["school"] + ".mp3",
        battleSound=breath(h),
    )


def hall_bosses(foes):
    """Whom many strike at once: as the campaign has them, but with a picture of their own."""
    known = {f["id"]: f for f in foes}
    return [{**known[b["like"]], **b} for b in world_list("bosses")]


def foe_card(f, skills, line):
    id, world = int(f["id"]), int(f["field"]) // 100
    kind = f["kind"].split(":")[-1]
    star = 5 if f["boss"] == "1" and int(f["field"]) % 100 == 8 else 4 if f["boss"] != "0" else 2 + (id % 10 == 4)
    normal, angry = skills.of_foe(f)
    beast = f["kind"].startswith("beast")
    picture = f"foe_{id}"
    more = RULES["enemy"]["boss"] if f["boss"] == "1" else {}
    mind = 70 + id % 24
    return dict(
        id=id,
        group={15: 1501, 16: 1601}.get(world, 101),
        name=f["name"],
        old=f["name"],
        type=3,
        job=int(f["job"]),
        sex=2 if kind == "witch" else 1,
        hero=0,
        star=[star],
        describe=line,
        arr_icon=[picture],
        arr_body=[picture],
        arr_image=[picture],
        anger=[2],
        lead=[50, mind, mind],
        base=[round(int(f[s]) * more.get(s[1:] if s.endswith("def") else s, 1)) for s in STATS],
        skill=[normal],
        angerSkill=[angry],
        bskill=[100 if beast else 99],
    )


PICTURES = {
    "arr_icon": "[picture] hero/icon/*.png",
    "arr_body": "[picture] hero/large/*.png",
    "arr_image": "[picture] ccs/cardHeros/*0.png",
}
UNREAD = {c: "[int] = []" for c in ("baseRate", "baseMod", "rare", "rareRate", "heal")}
SHARED = {
    "skill": "[int] -> data_battleskill_battleskill",
    "angerSkill": "[int] -> data_battleskill_battleskill",
    "bskill": "[int] -> data_battleskill_battleskill",
}


def absent(columns):
    """Stubs of foes have only an id, a part table and a name: the other columns need a value for them."""
    out = {}
    for name, kind in columns.items():
        empty = "[]" if kind.startswith("[") else '""' if kind.startswith("text") else "0"
        out[name] = (
            kind if "=" in kind or kind.endswith("?") or name in ("id", "table", "name") else f"{kind} = {empty}"
        )
    return out


def check_gifts(cards):
    """Nobody may be better than another of his stars and job in everything, neither at first nor when he has grown."""
    album = [c for c in cards if c["id"] > 100]
    for level in (1, 60):
        grown = {c["id"]: [b + (level - 1) * a for b, a in zip(c["base"], c["levelAdd"])] for c in album}
        for a in album:
            for b in album:
                if a is not b and a["job"] == b["job"] and a["star"][0] == b["star"][0]:
                    assert any(x > y for x, y in zip(grown[a["id"]], grown[b["id"]])), (a["name"], "is never better than", b["name"])


def main():
    heroes, foes = world_list("heroes"), world_list("foes") + world_list("guild_foes")
    foes += hall_bosses(foes)
    common, bosses = {e["name"]: e["line"] for e in world_list("enemies")}, {
        e["field"]: e["line"] for e in world_list("elites")
    }
    skills = Skills()
    ties = fates({int(h["id"]): h for h in heroes})
    cards = [hero_card(h, skills, ties) for h in heroes]
    check_gifts(cards)
    stubs = [dict(id=int(f["id"]), table=f"card_{f['id'][0]}", name=f["name"]) for f in foes]
    lists = {c: "[int]" for c in ("advLife", "advAttack", "advDefense", "advDefenseM", "silver")}
    write(
        "data_card_card",
        "A hero; for an enemy the part table that holds his card (tools/tables/cards.py).",
        absent(
            {
                "id": "int",
                "table": "text|0",
                "group": "int",
                "name": "text",
                "old": "text",
                "type": "int",
                "job": "int 0..3",
                "sex": "int 0..3",
                "arr_zizhi": "[int]",
                "hero": "int 0..1",
                "star": "[int] 1..5",
                "describe": "text",
                "arr_role_icon": "[picture] hero/icon/*.png",
                **PICTURES,
                "anger": "[int]",
                "superNatural": "int",
                "lead": "[int]",
                "base": "[int]",
                **UNREAD,
                "rate": "int",
                "resist": "int",
                "crit": "[int]",
                **SHARED,
                "arr_point": "[int]",
                "talent": "[int] -> data_shentong_shentong",
                "fate1": "[int] -> data_jiban_jiban",
                "levelAdd": "[int]",
                "advance": "int 0..1",
                **lists,
                "item1": "[int] ->? data_item_item",
                "item2": "[int] ->? data_item_item",
                "item3": "[int] ->? data_item_item",
                "card": "[int] ->? data_card_card",
                "number1": "[int]",
                "number2": "[int]",
                "number3": "[int]",
                "number": "[int]",
                "lysis": "int 0..1",
                "autoadd": "int 0..1",
                "exp": "int",
                "refining": "int",
                "soul": "[int]",
                "reborn": "int",
                "sale": "int 0..1",
                "price": "int",
                "displaySound": "text",
                "battleSound": "text",
            }
        ),
        cards + stubs,
    )
    for part in "123456":
        write(
            f"data_card_card_{part}",
            f"The enemies of world {int(part) + 10} (tools/tables/cards.py).",
            {
                "id": "int",
                "group": "int",
                "name": "text",
                "old": "text",
                "type": "int",
                "job": "int 1..3",
                "sex": "int 1..2",
                "hero": "int 0..1",
                "star": "[int] 1..5",
                "describe": "text",
                **PICTURES,
                "anger": "[int]",
                "lead": "[int]",
                "base": "[int]",
                **UNREAD,
                "rate": "int = 0",
                "resist": "int = 0",
                "crit": "[int] = []",
                **SHARED,
            },
            [
                foe_card(f, skills, f.get("line") or (bosses[f["field"]] if f["boss"] == "1" else common[f["name"]]))
                for f in foes
                if f["id"][0] == part
            ],
        )

    ladder, sums = [], [0] * 5
    for level, exp in enumerate(world_data("curves")["hero"], 1):
        ladder.append(dict(id=level, strengthenlevel=level, leadlevel=level + 1, exp=exp, sumexp=list(sums)))
        sums = [a + b for a, b in zip(sums, exp)]
    write(
        "data_carden_carden",
        "Experience of a hero by level, one entry a star (tools/tables/cards.py).",
        {"id": "int", "strengthenlevel": "int", "leadlevel": "int", "exp": "[int]", "sumexp": "[int]"},
        ladder,
    )

    friends = [h for h in heroes if int(h["id"]) > 100 and h["star"] in "45"]
    write(
        "data_star_star",
        "What each favour level of a hero adds (tools/tables/cards.py).",
        {"id": "int", "card": "int -> data_card_card", "arr_nature": "[int] -> data_item_nature", "arr_num": "[int]"},
        [
            dict(
                id=i,
                card=int(h["id"]),
                arr_nature=[21 + k % 4 for k in range(50)],
                arr_num=[favour(h, k) for k in range(50)],
            )
            for i, h in enumerate(friends, 1)
        ],
    )

    album = [h for h in heroes if int(h["id"]) > 150]
    write(
        "data_jiuguan_jiuguan",
        "Whom the great draw, the small draw and the recruit token can bring (tools/tables/cards.py).",
        {"id": "int", "cardid": "int -> data_card_card", "arr_zhaomu": "[int] 0..1"},
        [dict(id=i, cardid=int(h["id"]), arr_zhaomu=pools(h)) for i, h in enumerate(album, 1)],
    )
    print(len(cards), "heroes,", len(foes), "foes")


def favour(h, k):
    """Life, attack and the two defences in turn, a little more each round; defenders gain life, attackers attack."""
    round_, what, job = k // 4, k % 4, h["job"]
    gain = [50 + 20 * round_, 6 + 3 * round_, 2 + round_, 2 + round_][what]
    if int(h["id"]) == 101:
        return gain
    share = (1 if int(h["id"]) < 200 else 0.9 if h["star"] == "5" else 0.8) * (
        1.2 if (job, what) in (("1", 1), ("2", 0)) else 1
    )
    return max(1, round(gain * share))


def pools(h):
    id, star = int(h["id"]), int(h["star"])
    if id < 200:
        return [1, int(id == 154 or id >= 165), 0]
    return [int(star >= 4), int(star >= 3), 1]


if __name__ == "__main__":
    main()
