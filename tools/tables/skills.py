#!/usr/bin/env python3
"""Makes the skills, their presentation steps and the buffs out of content/world/skills.tsv.

A skill's text, its rule for the server and its staging all follow from its code (content/world/README.md),
so they can't contradict each other.
"""
import json
import os

from table import ROOT, world_data, world_list, write

FIGHT = world_data("rules")["fight"]
POWERS = world_data("rages")  # of rage skills, so that no hero is a burden; written by tools/climb
FRAME = 1000 / 30
SETTLE = 330  # from the last hit to the end step

# ---------- what a code means ----------
TARGETS = ("one", "low", "back", "col", "row", "three", "all")
WHOM = {
    "one": "面前一名敌人",
    "low": "生命最低的敌人",
    "back": "一名后排敌人",
    "col": "一列敌人",
    "row": "一排敌人",
    "three": "任意三名敌人",
    "all": "全体敌人",
}


def percent(x):
    return f"{round(x * 100)}%"


CHANCE = round(FIGHT["control"] * 10000)
HINDERED = round(FIGHT["hinder"] * 10000)  # Who can still strike.
ROUNDS = FIGHT["swing_rounds"]
SWING = FIGHT["swing"]
# id: word of the code, kind (data_buff_buff's effect), the figure it shows, text, side (1 own, 2 foe),
# whom (1 those hit or healed, 2 the whole side, 3 the weakest), chance, rounds, attribute, up or down, amount
BUFFS = [
    (1, "stun", 6, "aura_stun", "眩晕，无法行动", 2, 1, CHANCE, 1, None, 0, 0),
    (2, "seal", 7, "aura_seal", "封技，无法施放怒气技", 2, 1, HINDERED, 1, None, 0, 0),
    (3, "freeze", 8, "aura_freeze", "冰冻，无法普通攻击", 2, 1, CHANCE, 1, None, 0, 0),
    (4, "mute", 9, "aura_mute", "失语，神通不生效", 2, 1, HINDERED, 1, None, 0, 0),
    (5, "", 10, "aura_petals_gold", "无敌，直接伤害只算1点", 1, 1, 10000, 1, None, 0, 0),
    (6, "wound", 11, "aura_wound", "重伤，无法被治疗", 2, 1, 10000, 1, None, 0, 0),
    (7, "numb", 12, "aura_numb", "麻木，无法获得怒气", 2, 1, HINDERED, 1, None, 0, 0),
    (8, "", 6, "aura_stun", "眩晕，无法行动", 2, 1, 10000, 2, None, 0, 0),
    (9, "poison", 4, "aura_poison", "中毒", 2, 1, 10000, FIGHT["dot_rounds"], None, 0, -FIGHT["dot"]),
    (10, "burn", 5, "aura_burn", "灼烧", 2, 1, 10000, FIGHT["dot_rounds"], None, 0, -FIGHT["dot"]),
    (11, "bleed", 4, "aura_bleed", "流血", 2, 1, 10000, FIGHT["dot_rounds"], None, 0, -FIGHT["dot"]),
    (12, "mend", 3, "aura_mend", "回春", 1, 2, 10000, 2, None, 0, FIGHT["mend"] / 2),
    (13, "weaken", 1, "aura_weaken", "攻击降低", 2, 1, 10000, ROUNDS, 32, 0, SWING),
    (14, "break", 1, "aura_break", "双防降低", 2, 1, 10000, ROUNDS, 82, 0, SWING),
    (15, "ward", 1, "aura_ward", "双防提高", 1, 2, 10000, ROUNDS, 82, 1, SWING * 1.5),
    (16, "guard", 2, "aura_guard", "受到的伤害降低", 1, 2, 10000, ROUNDS, 86, 1, SWING * 0.6),
    (17, "shield", 2, "aura_shield", "受到的伤害降低", 1, 3, 10000, 1, 86, 1, FIGHT["shield"]),
    (18, "numb all", 12, "aura_numb", "麻木，无法获得怒气", 2, 2, HINDERED, 1, None, 0, 0),
    (19, "", 3, "aura_mend", "汲取，得到伤害的一部分作为生命", 1, 1, 10000, 1, None, 0, 0),  # put on by skills that steal
]
BUFF = {b[1]: b for b in BUFFS if b[1]}


def buff_rule(b):
    _, _, kind, _, text, side, whom, chance, rounds, attribute, _, amount = b
    if kind in (4, 5):
        text += f"，每回合损失施放者攻击{percent(-amount)}的生命"
    if kind == 3 and amount:
        text += f"，每回合恢复施放者攻击{percent(amount)}的生命"
    if attribute:
        text += percent(amount)
    return text


LASTING_GAINS = ("ward", "guard", "shield", "mend")
OWN_SIDE = LASTING_GAINS + ("spur", "cleanse")


def said(word, healing):
    """How the description of a skill tells a word of its code."""
    odds = percent(FIGHT["hinder" if word in ("seal", "mute", "numb") else "control"]) + "几率"
    dot = f"{FIGHT['dot_rounds']}回合，每回合损失攻击{percent(FIGHT['dot'])}的生命"
    whom = "敌方全体" if healing and word == "numb" else "其"
    return {
        "stun": f"{odds}使{whom}眩晕1回合",
        "freeze": f"{odds}冰冻{whom}1回合",
        "seal": f"{odds}使{whom}1回合内放不出怒气技",
        "mute": f"{odds}使{whom}神通失效1回合",
        "numb": f"{odds}使{whom}1回合内得不到怒气",
        "wound": f"使{whom}1回合内无法被治疗",
        "poison": f"使{whom}中毒{dot}",
        "burn": f"使{whom}灼烧{dot}",
        "bleed": f"使{whom}流血{dot}",
        "weaken": f"使{whom}攻击降低{percent(SWING)}，持续{ROUNDS}回合",
        "break": f"使{whom}双防降低{percent(SWING)}，持续{ROUNDS}回合",
        "sap": f"使{whom}怒气减1点",
        "ward": f"己方全体双防提高{percent(SWING * 1.5)}，持续{ROUNDS}回合",
        "guard": f"己方全体受到的伤害降低{percent(SWING * .6)}，持续{ROUNDS}回合",
        "shield": f"己方生命最低者受到的伤害降低{percent(FIGHT['shield'])}，持续1回合",
        "mend": f"己方全体每回合恢复攻击{percent(FIGHT['mend'] / 2)}的生命，持续2回合",
        "cleanse": "并清除己方全体的不良状态",
        "spur": "己方全体怒气加1点",
        "crit": "此技暴击率提高25%",
        "steal": f"并把伤害的{percent(FIGHT['steal'])}化为自己的生命",
    }[word]


def rule(code, rage, power=1):
    """The columns that tell a server what the skill does, and its description."""
    kind, _, rest = code.partition(":")
    target, *words = rest.split("+")
    healing = kind == "heal"
    times = FIGHT["heal"][target] if healing else FIGHT["rage" if rage else "normal"][target]
    times = round(20 * times * power) / 20  # Players read whole fives of per cent.
    low, high = (1, 1) if healing else FIGHT["spread"]
    desc = "【物理】" if kind == "p" else "【法术】"
    if healing:
        desc += f"为{'全体队友' if target == 'all' else '生命比例最低的队友'}恢复相当于攻击{percent(times)}的生命"
    else:
        desc += f"对{WHOM[target]}造成{percent(times)}伤害"
    # what happens to them, then what one's own side gains
    desc += "".join(("；" if w in LASTING_GAINS else "，") + said(w, healing) for w in sorted(words, key=OWN_SIDE.__contains__))
    buffs = [BUFF["numb all" if healing and w == "numb" else w][0] for w in words if w in BUFF]
    return dict(
        desc=desc,
        type=int(healing),
        style=int(kind != "p"),
        dType1=TARGETS.index(target) + 1,
        dAttr1=[round(times * low * 10000), round(times * high * 10000)],
        buff=buffs,
        prob=10000 if buffs else 0,
        anger=("spur" in words) - ("sap" in words),
        nature1=63 if "crit" in words else 0,
        value1=2500 if "crit" in words else 0,
        dType3=1 if "steal" in words else 2 if "cleanse" in words else 0,
        dAttr3=round(FIGHT["steal"] * 10000) if "steal" in words else 0,
    )


# ---------- staging: a tree of steps ----------
# Frames at which effects and cards strike; an effect's words are its recipe (content/art/motion).
with open(os.path.join(ROOT, "content/art/motion/card.json"), encoding="utf8") as f:
    MOVES = {name: m.get("events", {}).get("atkEff", 0) for name, m in json.load(f)["moves"].items()}
with open(os.path.join(ROOT, "content/art/motion/effects/timing.json"), encoding="utf8") as f:
    TIMING = json.load(f)


def strikes(effect):
    words = effect.split("_")
    first = next((TIMING["strike"][w] for w in words if w in TIMING["strike"]), TIMING["strike"]["normal"]) + TIMING["before"].get(words[0], 0)
    return [first + TIMING["again"] * i for i in range(3 if "thrice" in words else 2 if "twice" in words else 1)]


def beat(anim):
    at = MOVES[anim] if anim else 0
    return at[0] if isinstance(at, list) else at


def fx(effect, path, *then, time=None, flip=1, sfx=0, hit=1, behind=False):
    """An effect that lands the blow."""
    return dict(
        kind=1,
        effect=effect,
        path=path,
        time=time or [0],
        flip=flip,
        sfx=sfx,
        hit=hit,
        behind=behind,
        then=steps(then),
    )


def show(effect, path, **more):
    """An effect to look at."""
    return fx(effect, path, hit=0, **more)


def move(anim, path=(), time=(), *then):
    return dict(kind=2, anim=anim, path=list(path), time=list(time), then=steps(then))


def rage(then):
    """The close-up. Exactly one step may stand behind it: the upper side starts all of them at once."""
    return dict(kind=4, then=[(800, then)])


def steps(then):
    """(ms, step), or a step alone, which then strikes together with the movement before it."""
    return [s if isinstance(s, tuple) else (None, s) for s in then]


DYE = {
    "ferry": "jade",
    "abbey": "gold",
    "inkstone": "ink",
    "loom": "thunder",
    "clinic": "gold",
    "mirror": "frost",
    "sand": "blood",
    "stove": "fire",
    "valley": "poison",
    "ledger": "ink",
    "snow": "frost",
    "mask": "rose",
    "free": "gold",
    "soldier": "blood",
    "bandit": "ink",
    "assassin": "ink",
    "witch": "rose",
    "monk": "gold",
    "undead": "frost",
    "none": "ink",
    "wolf": "blood",
    "eagle": "ink",
    "stone": "ink",
    "scorpion": "poison",
    "toad": "poison",
    "snake": "frost",
    "lion": "gold",
    "ox": "ink",
    "boar": "ink",
    "bear": "blood",
    "spider": "frost",
    "dragon": "frost",
    "turtle": "fire",
    "fox": "rose",
    "bat": "fire",
    "firedragon": "fire",
}
# skills that nobody's school colours
PLAIN = {
    "flute": "jade",
    "fan": "jade",
    "zither": "frost",
    "umbrella": "frost",
    "sword": "frost",
    "needles": "gold",
    "ring": "gold",
    "staff": "gold",
    "none": "gold",
    "plume": "rose",
    "twin": "rose",
    "whip": "thunder",
    "gourd": "fire",
    "claws": "blood",
    "spear": "blood",
}
STATE = {"burn": "fire", "freeze": "frost", "poison": "poison", "bleed": "blood"}
# weapon: the card's movement, the effect on one target, what flies or falls, the sound of its hits
NEAR = {
    "sword": ("chop", "slash", "petals", "blade"),
    "sabre": ("chop", "slash", "blades", "blade"),
    "twin": ("flurry", "slash twice", "petals", "blade"),
    "axe": ("leap", "slash", "blades", "blade"),
    "spear": ("thrust", "stab", "blades", "staff"),
    "staff": ("chop", "burst", "leaves", "staff"),
    "hammer": ("leap", "quake", "stones", "staff"),
    "none": ("palm", "burst", "sparks", "fist"),
    "claws": ("chop", "claw", "blades", "claw"),
    "hook": ("chop", "claw", "blades", "claw"),
    "umbrella": ("thrust", "stab", "drops", "wind"),
    "whip": ("sweep", "lash", "leaves", "whip"),
    "ring": ("flurry", "burst twice", "coins", "whip"),
    "gourd": ("palm", "burst", "drops", "fist"),
    "needles": ("palm", "stab", "needles", "needle"),
    "fan": ("chop", "slash", "leaves", "wind"),
    "brush": ("thrust", "stab", "drops", "wind"),
}
FAR = {
    "needles": ("needles", "needle"),
    "bow": ("arrows", "arrow"),
    "fan": ("leaves", "wind"),
    "plume": ("feathers", "wind"),
    "brush": ("drops", "wind"),
    "gourd": ("drops", "fist"),
    "ring": ("coins", "whip"),
    "none": ("sparks", "fist"),
    "whip": ("needles", "whip"),
    "umbrella": ("drops", "wind"),
    "claws": ("blades", "claw"),
    "sword": ("papers", "blade"),
    "staff": ("sparks", "staff"),
    "flute": ("notes", "flute"),
    "zither": ("notes", "zither"),
}
VOICE = ("flute", "zither")
THREE = {"blade", "staff", "fist", "arrow", "needle"}  # sounds with three variants


def name(*words):
    return "_".join(w for part in words if part for w in part.split())


def stage(who, weapon, code, angry):
    """The tree of a skill, its hit effect, its sound."""
    kind, _, rest = code.partition(":")
    target, *words = rest.split("+")
    state = next((w for w in words if w in STATE), None)
    dye = STATE.get(state) or DYE.get(who.split(" ")[0]) or PLAIN.get(weapon, "ink")
    heavy = "heavy" if angry else ""
    if kind == "heal":
        thing = {"needles": "leaves", "flute": "petals", "zither": "petals", "plume": "petals", "fan": "petals"}.get(
            weapon, "sparks"
        )
        blow = fx(
            name("bloom", heavy and target == "low" and "heavy", thing, "jade" if thing == "leaves" else "gold"), [3]
        )
        return move("trick", (), (), (166, blow)), "bloom_touch", "heal"
    if kind == "p" and weapon != "bow":
        anim, effect, thing, sound = NEAR[weapon]
        single = fx(name(effect, heavy, dye), [3], flip=2 if "stab" in effect else 1)
        if target in ("one", "low", "back"):
            tree = move(anim, [2], [440 if anim == "leap" else 200], single)
            if target != "one" and angry:  # out of the shadow
                tree = move(
                    "skill_yinshen",
                    (),
                    (),
                    (0, show("smoke_light_ink", [1])),
                    (400, move("skill_yinshen_back", [2], [10], (230, move(anim, (), (), single)))),
                )
        elif target == "col":
            tree = move("thrust", [5], [180], fx(name("fly", heavy, thing, dye), [11, 3], time=[300], flip=3))
        elif target == "row":
            if state == "freeze":
                blow = fx("freeze_row_frost", [12])
            elif weapon in ("hammer", "whip"):
                blow = fx(name(effect, heavy, "row", dye), [12])
            elif weapon == "none":
                blow = fx(name("wave", heavy, "row", dye), [12])
            else:
                blow = fx(name("slash", heavy, "row", dye), [12])
            more = (
                [(120, show("rain_light_flames_row_fire", [12]))]
                if state == "burn"
                else [(200, show("rain_light_leaves_row", [12]))]
                if angry and dye == "jade"
                else []
            )
            tree = move("sweep", [8], [230], blow, *more)
        elif target == "three":
            tree = move(anim, [6], [200], single)
        elif state == "burn":
            tree = move("roar", (), (), (100, fx("rain_flames_thrice_all_fire", [4])))
        elif weapon in ("sword", "twin"):
            tree = move("flurry", [6], [200], fx(name("storm petals thrice", dye), [4]))
        elif weapon == "spear":
            tree = move("thrust", [6], [200], fx(name("rain drops thrice all", dye), [4]))
        else:
            tree = move(
                "roar", (), (), (230, show(name("wave light", dye), [1])), (330, fx(name("wave heavy all", dye), [4]))
            )
    else:
        thing, sound = FAR.get(weapon, ("sparks", "fist"))
        if state == "freeze":
            thing = "shards"
        flying = fx(
            name("fly", heavy or "light", thing, dye),
            [2, 3],
            time=[300],
            flip=3,
            sfx="draw" if weapon == "bow" else 0,
        )
        if weapon == "bow" or target == "col":
            tree = move("shoot", (), (), (170, flying))
        elif target == "all" and weapon in VOICE:
            tree = move(
                "roar",
                (),
                (),
                (230, show(name("wave light", dye), [1])),
                (330, fx(name("wave heavy notes all", dye), [4])),
            )
        elif target == "all":
            tree = move(
                "trick",
                (),
                (),
                (
                    100,
                    fx(
                        name(
                            "storm" if thing in ("leaves", "petals", "feathers") else "rain", thing, "thrice all", dye
                        ),
                        [4],
                    ),
                ),
            )
        elif target == "row" and state == "poison":
            tree = move("palm", (), (), fx("smoke_row_poison", [12]))
        elif target == "row" and (weapon in VOICE or weapon in ("staff", "whip")):
            tree = move(
                "trick", (), (), (166, fx(name("wave", heavy, weapon in VOICE and "notes", "row", dye), [12]))
            )
        elif target == "row":
            tree = move("trick", (), (), (100, fx(name("rain", thing, "thrice" if angry else "", "row", dye), [12])))
        elif "seal" in words or "mute" in words:
            tree = move("trick", (), (), (166, fx("seal_gold", [3])))
        elif target == "three" and state == "poison":
            tree = move("palm", (), (), fx("smoke_heavy_poison", [3]))
        elif target == "three":
            tree = move(
                "trick",
                (),
                (),
                (
                    100,
                    fx(
                        name(
                            "storm",
                            heavy,
                            thing if thing in ("leaves", "petals", "papers", "feathers") else "petals",
                            "one",
                            dye,
                        ),
                        [3],
                    ),
                ),
            )
        elif weapon in VOICE:
            tree = move("trick", (), (), (166, fx(name("wave light notes", dye), [3])))
        elif weapon == "staff":
            tree = move("trick", (), (), (166, fx(name("column light", dye), [3])))
        elif weapon == "claws":
            tree = move("chop", [2], [200], fx(name("claw", heavy, dye), [3]))
        else:
            tree = move("shoot", (), (), (170, flying))
    sound = {"fire": "fire", "frost": "ice", "poison": "poison"}.get(STATE.get(state), sound)
    return tree, "smoke_touch_poison" if state == "poison" else "burst_touch_" + dye, sound


# ---------- trees to rows ----------
class Steps:
    """Puts trees into the step tables; equal trees share their rows."""

    def __init__(self):
        self.effects, self.moves, self.specials, self.known, self.told = {}, {}, {}, {}, {}

    def put(self, tree, told=1):
        key = json.dumps([tree, told], sort_keys=True)
        if key not in self.known:
            self.first = self.last = None
            self.base = (len(self.known) + 2) * 100
            self.count = 0
            self.time(tree, 0)
            self.told = told
            self.known[key] = self.row(tree)
        return self.known[key]

    def time(self, step, at):
        """Fills in when each step starts, and finds the last hit."""
        step["at"] = at
        if step["kind"] != 4 and self.first is None:
            self.first = step
        if step["kind"] == 1 and step["hit"]:
            self.last = max(self.last or 0, at + strikes(step["effect"])[-1] * FRAME)
        step["then"] = [
            (ms if ms is not None else max(0, round((beat(step.get("anim")) - strikes(s["effect"])[0]) * FRAME)), s)
            for ms, s in step["then"]
        ]
        for ms, s in step["then"]:
            self.time(s, at + ms)

    def row(self, step):
        self.count += 1
        id = self.base + self.count
        delays = [ms for ms, _ in step["then"]]
        funcs = [self.row(s) for _, s in step["then"]]
        if step is self.first:
            delays.append(round(self.last + SETTLE - step["at"]))
            funcs.append([0, 1])
        lists = dict(id=id, arr_funcDelay=delays, arr_funcs=funcs)
        if step["kind"] == 1:
            self.effects[id] = dict(
                lists,
                effectName=step["effect"],
                sfx=step["sfx"],
                isEffect=step["hit"],
                effZorder=0 if step["behind"] else None,
                scale=1000,
                arr_movePos=step["path"],
                arr_moveTime=step["time"],
                particle=0,
                shake=0,
                flipDir=step["flip"],
                isPlayName=step["hit"] * self.told,
            )
        elif step["kind"] == 2:
            self.moves[id] = dict(
                lists, arr_pos=step["path"], arr_time=step["time"], animName=step["anim"], animSpeed=1000, target=1
            )
        else:
            self.specials[id] = dict(lists, fontRate=1500, rage_bigger=200, rage_stay=500, rage_smaller=100)
        return [step["kind"], id]


def main():
    out = Steps()
    # weak phones: three trees for all, which strike as often as the skill does
    light = {}

    def lighten(strikes, again):
        light["near", strikes] = out.put(move("chop", [2], [200], fx(name("slash", again, "light ink"), [3])))
        light["far", strikes] = out.put(move("trick", (), (), (166, fx(name("burst", again, "light gold"), [3]))))
        light["kind", strikes] = out.put(move("trick", (), (), (166, fx(name("bloom", again, "light"), [3]))))

    lighten(1, "")
    # the plain steps that skills without a staging of their own use
    out.moves[1] = dict(
        id=1,
        arr_pos=[1],
        arr_time=[0, 0],
        animName="trick",
        animSpeed=1000,
        target=1,
        arr_funcDelay=[166],
        arr_funcs=[[1, 1]],
    )
    out.effects[1] = dict(
        id=1,
        effectName="burst_touch_gold",
        sfx=0,
        isEffect=1,
        scale=1000,
        arr_movePos=[3],
        arr_moveTime=[0],
        particle=0,
        shake=0,
        flipDir=1,
        isPlayName=1,
        arr_funcDelay=[333],
        arr_funcs=[[0, 1]],
    )
    out.moves[2] = dict(
        id=2,
        arr_pos=[2],
        arr_time=[200, 0],
        animName=0,
        animSpeed=1000,
        target=1,
        arr_funcDelay=[210],
        arr_funcs=[[2, 137]],
    )
    out.moves[137] = dict(
        id=137,
        arr_pos=[],
        arr_time=[],
        animName="chop",
        animSpeed=1000,
        target=1,
        arr_funcDelay=[33, 563],
        arr_funcs=[[1, 2], [0, 1]],
    )
    out.effects[2] = dict(
        id=2,
        effectName="slash_ink",
        sfx=0,
        isEffect=1,
        scale=1000,
        arr_movePos=[3],
        arr_moveTime=[0],
        particle=0,
        shake=0,
        flipDir=1,
        isPlayName=1,
        arr_funcDelay=[],
        arr_funcs=[],
    )
    rows = []

    def skill(id, title, code, funcs, be, sound, angry=False, weak="near", strong=False, strikes=1, **more):
        sfx = sound + str(id % 3 + 1) if sound in THREE else sound + "1" if sound in ("fire", "ice") else sound
        shake = (
            0 if code.startswith("heal") else (1 if not strong else 1001 if code[0] == "p" else 1002) if angry else 4
        )
        rows.append(
            dict(
                rule(code, angry, POWERS.get(str(id), 1)),
                id=id,
                name=title,
                arr_funcs=[funcs],
                arr_funcs2=(weak, strikes),
                beEffect2="bloom_touch" if weak == "kind" else "burst_touch_ink",
                sfx2=sfx,
                shake2=min(1, shake),
                shake=shake,
                beEffect=be,
                sfx=sfx,
                sum=int(angry),
                dCount=strikes,
                **more,
            )
        )

    skill(10, "出手", "p:one", [2, 2], "burst_touch_ink", "fist")
    skill(99, "还手", "p:one", [2, 2], "burst_touch_ink", "blade")
    skill(100, "回敬", "m:one", [2, 1], "burst_touch_gold", "needle", weak="far")
    skill(101, "先礼后兵", "p:one", [2, 2], "burst_touch_gold", "staff")
    for row in rows[1:3]:
        answer(row, round(FIGHT["counter_times"] * 100))
    for level in range(1, 6):  # a talent's answer to a blow that missed
        skill(10320 + level, "借力", "p:one", [2, 2], "burst_touch_jade", "fist")
        answer(rows[-1], 40 + 10 * level)

    heroes, foes = world_list("heroes"), world_list("foes")
    famous = {(h["school"], h["weapon"], h["rage"]) for h in heroes if h["star"] == "5"} | {
        (f["id"],) for f in foes if f["boss"] == "1"
    }
    boss = {f["id"]: f["kind"].split(":")[-1] for f in foes if f["boss"] == "1"}
    for s in world_list("skills"):
        id, who, weapon, code = int(s["id"]), s["who"], s["weapon"], s["code"]
        angry = 2000 < id < 3000 or id > 4000 or id > 3000 and id % 2 == 0
        tree, be, sound = stage(boss.get(who, who), weapon, code, angry)
        hits = strikes_of(tree)
        own = 2000 < id < 3000  # only the player's side has the close-up with its caption
        strong = (who, weapon, code) in famous or who in boss
        skill(
            id,
            s["name"],
            code,
            out.put(rage(tree) if own else tree, 0 if own else 1),
            be,
            sound,
            angry,
            "kind" if code.startswith("heal") else "near" if code[0] == "p" and weapon != "bow" else "far",
            strong,
            hits,
            rageSpriteName=f"rage_{id}" if own else None,
        )

    lighten(2, "twice")
    lighten(3, "thrice")
    for row in rows:
        row["arr_funcs2"] = [light[row["arr_funcs2"]]]

    lists = {"arr_funcDelay": "[int]", "arr_funcs": "[[int]]"}
    write(
        "data_battleskill_battleskill",
        "A skill: its texts, its staging, its rule (tools/tables/skills.py).",
        {
            "id": "int",
            "old": "text?",
            "duibilie": "text?",
            "name": "text",
            "desc": "text",
            "arr_funcs": "[[int]]",
            "arr_funcs2": "[[int]]",
            "beEffect2": "text",
            "sfx2": "text|0",
            "shake2": "int ->? data_shake_shake",
            "type": "int 0..1",
            "style": "int 0..1",
            "shake": "int ->? data_shake_shake",
            "beEffect": "text",
            "sfx": "text|0",
            "sum": "int 0..1",
            "anger": "int",
            "nature1": "int ->? data_item_nature",
            "value1": "int",
            "dType1": "int 1..7",
            "dCount": "int 1..3",
            "dAttr1": "[int]",
            "dAttr2": "int = 0",
            "dType3": "int 0..2",
            "dAttr3": "int",
            "prob": "int 0..10000",
            "buff": "[int] -> data_buff_buff",
            "rageSpriteName": "picture? image_name/rage_image/*.png",
        },
        rows,
    )
    write(
        "data_effect_effect",
        "A step that shows an effect and may land the blow (tools/tables/skills.py).",
        {
            "id": "int",
            "effectName": "text",
            "sfx": "text|0",
            "isEffect": "int 0..1",
            "effZorder": "int = 1",
            "scale": "int",
            "arr_movePos": "[int] 1..12",
            "arr_moveTime": "[int]",
            "particle": "text|0",
            "shake": "int ->? data_shake_shake",
            "arr_track": "[int] = []",
            "isMutiple": "int = 0",
            "flipDir": "int 1..3",
            "dir": "int = 0",
            "interval": "int = 0",
            **lists,
            "isPlayName": "int 0..1",
        },
        out.effects.values(),
    )
    write(
        "data_card_move_card_move",
        "A step that moves cards (tools/tables/skills.py).",
        {
            "id": "int",
            "arr_pos": "[int] 1..14",
            "arr_time": "[int]",
            "arr_track": "[int] = []",
            "animName": "text|0",
            "animSpeed": "int",
            "target": "int 1..2",
            **lists,
        },
        out.moves.values(),
    )
    write(
        "data_special_special",
        "A step that shows a hero from near before the rage skill (tools/tables/skills.py).",
        {"id": "int", "fontRate": "int", "rage_bigger": "int", "rage_stay": "int", "rage_smaller": "int", **lists},
        out.specials.values(),
    )
    write(
        "data_buff_buff",
        "A state that lasts on a card (tools/tables/skills.py).",
        {
            "id": "int",
            "name": "text",
            "special": "text",
            "isNow": "int = 1",
            "group": "int = 0",
            "coexist": "int = 0",
            "type": "int = 0",
            "effect": "int 1..12",
            "describe": "text",
            "side": "int 1..2",
            "target": "int 1..3",
            "prob": "int 0..10000",
            "round": "int",
            "value": "int = 0",
            "arr_props": "[int] -> data_item_nature = []",
            "arr_affect": "[int] 0..1 = []",
        },
        [
            dict(
                id=b[0],
                name=b[4].split("，")[0] + f"{b[8]}回合",
                special=b[3],
                effect=b[2],
                describe=buff_rule(b),
                side=b[5],
                target=b[6],
                prob=b[7],
                round=b[8],
                value=round(b[11] * 10000) or None,
                arr_props=[b[9]] if b[9] else None,
                arr_affect=[b[10]] if b[9] else None,
            )
            for b in BUFFS
        ],
    )
    print(
        len(rows),
        "skills,",
        len(out.effects),
        "effects,",
        len(out.moves),
        "moves,",
        len(out.specials),
        "specials; figures:",
        len({e["effectName"] for e in out.effects.values()} | {r["beEffect"] for r in rows}),
    )


def answer(row, power):
    row.update(desc=f"{row['desc'][:4]}对出手者造成{power}%伤害", dAttr1=[power * s for s in (95, 105)])


def strikes_of(step):
    if step["kind"] == 1 and step["hit"]:
        return len(strikes(step["effect"]))
    return max((strikes_of(s) for _, s in step["then"]), default=0)


if __name__ == "__main__":
    main()
