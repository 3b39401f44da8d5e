#!/usr/bin/env python3
"""Makes the dungeons: the elite ladder, the six activity dungeons, the true bodies, and who stands in them."""
from stages import WEIGHTS, line_up, pay, world_start, write_line_ups
from table import ladder, read, world_data, world_list, write

RULES = world_data("rules")
HERO = RULES["hero"]
PROP, MATERIAL, SOUL, FRAGMENT, BODY = 7, 12, 5, 3, 15  # kinds of things
EVERY_DAY = [2] * 7
ODD, EVEN = [2, 0, 2, 0, 2, 0, 2], [0, 2, 0, 2, 0, 2, 2]

# id: name, picture, who stands there (first whom its words name), waves, days, story, advice, what it gives
ACTIVITIES = {
    2: dict(
        name="行侠仗义",
        icon="hd_fb_xingxiazhangyi",
        ground="world12_day",
        who=("bandit", "none"),
        waves=3,
        days=ODD,
        index="每周一、三、五、日开启",
        lead=1,
        buy=1,
        description="村里托人带来一封信，上面一个愿望，一个仇人。愿望是睡个整觉，仇人是山上那伙人，半夜还在划拳。",
        recommend="三波敌人，中间不歇。带一个会治伤的。",
        gives=[(MATERIAL, 4012), (PROP, 4016), (SOUL, None)],
    ),
    3: dict(
        name="除暴安良",
        icon="hd_fb_chubaoanliang",
        ground="world13_night",
        who=("assassin", "soldier", "soldier"),
        waves=3,
        days=EVEN,
        index="每周二、四、六、日开启",
        lead=1,
        buy=0,
        description="第二封信短得多，只有一个名字，背面沾着芝麻。送信的人说，饼是他路上吃的，名字没有吃。",
        recommend="三波敌人，里头有专打后排的。后排别放一碰就倒的人。",
        gives=[(PROP, 53), (FRAGMENT, None)],
    ),
    4: dict(
        name="黑风寨",
        icon="hd_fb_heifengzhai",
        ground="world11_night",
        who=("bandit",),
        waves=1,
        days=ODD,
        index="每周一、三、五、日开启",
        lead=0,
        buy=1,
        description="这条路没人守，他们来守。守久了要吃饭，就收钱。收久了，忘了是来守路的。",
        recommend="只有一波，人齐，力气也足。先下手。",
        gives=[(PROP, 7), (PROP, 4020), (PROP, 56)],
    ),
    5: dict(
        name="狼居胥",
        icon="hd_fb_langjuxu",
        ground="world14_snow",
        who=("wolf", "wolf", "eagle", "bear"),
        waves=1,
        days=EVEN,
        index="每周二、四、六、日开启",
        lead=1,
        buy=1,
        description="营地还在，旗也在，人走光了，狼搬了进来。它们夜里轮流站岗，站得比人齐。",
        recommend="狼咬住就流血。带一个会清除不良状态的。",
        gives=[(PROP, 55), (PROP, 4088), (PROP, 4037), (MATERIAL, 4012)],
    ),
    6: dict(
        name="黑松林",
        icon="hd_fb_heisonglin",
        ground="world15_night",
        who=("assassin", "undead"),
        waves=1,
        days=EVERY_DAY,
        index=None,
        lead=1,
        buy=1,
        description="无账楼从不记账。没记下来的那些，都到这片林子里算。林子很黑，算得很清。",
        recommend="他们专挑伤得最重的下手。谁受了伤，先救谁。",
        gives=[(MATERIAL, 4091), (MATERIAL, 4092), (MATERIAL, 4094), (MATERIAL, 4095)],
    ),
}
LEVELS = {2: (28, 43, 58, 68), 3: (32, 47, 62, 72), 4: (30, 45, 60, 70), 5: (30, 45, 60, 70), 6: (38, 55, 70, 85)}
POWER = {6: (100000, 250000, 320000, 400000)}
SETS = {
    1: range(1401, 1405),
    20: range(1405, 1413),
    45: range(1413, 1421),
    75: range(1514, 1518),
}  # by the level from which they turn up


def sets_at(level):
    return [id + 1000 for id in SETS[max(l for l in SETS if l <= level)]]


def souls_at(level, n, k):
    """Some heroes whose souls suit a level."""
    star = "3" if level < 25 else "4" if level < 55 else "5"
    heroes = [int(h["id"]) for h in world_list("heroes") if h["star"] == star and int(h["id"]) > 200]
    return [heroes[(n * k + i) % len(heroes)] for i in range(k)]


class Enemies:
    def __init__(self):
        self.places, self.cards, self.rows = world_list("places"), {}, []
        for part in "123456":
            self.cards.update(read(f"data_card_card_{part}"))
        self.foes = [
            dict(f, card=self.cards[int(f["id"])], kind=f["kind"].split(":")[-1], world=int(f["field"]) // 100)
            for f in world_list("foes")
        ]

    def put(self, id, name, level, team, boss=None, field=None, stage=None):
        cards = team + ([boss] if boss else [])
        world = self.world_of(cards[0])
        self.rows.append(
            line_up(
                id,
                name,
                cards,
                boss,
                [level],
                world_start(world, self.places),
                field or self.field_at(level),
                stage or id,
            )
        )
        return id

    def world_of(self, card):
        return next(f["world"] for f in self.foes if f["card"] is card)

    def world_at(self, level):
        return max(w for w in range(11, 17) if world_start(w, self.places) <= level)

    def field_at(self, level):
        """Where the campaign's foes have this level."""
        return max(int(p["field"]) for p in self.places if float(p["from"]) <= level)

    def of_kind(self, kinds, level, n, skip, home=None):
        """n cards, some of each kind, from the world that suits a level, or from their home where the first kind lacks there."""
        groups = {
            world: [
                [f["card"] for f in self.foes if f["world"] == world and f["kind"] == kind and f["boss"] == "0"]
                for kind in kinds
            ]
            for world in (self.world_at(level), home)
        }
        mine = groups[self.world_at(level)]
        found = [group for group in (mine if mine[0] else groups[home]) if group]
        return [found[i % len(found)][(skip + i) % len(found[i % len(found)])] for i in range(n)]


SCENE = {
    "bg": "text",
    "bgm": "text",
    "ccb_bg": "text",
    "moveRate": "int = 0",
    "arise": "int 1..4 = 2",
    "arr_show": "[int] 1..4",
}


def scene(ground, waves):
    return dict(
        bg=ground, bgm="boss2", ccb_bg=ground, moveRate=250, arise=1, arr_show=[1, 2, 2][:waves] if waves > 1 else [2]
    )


def elites(enemies):
    """The boss of a field tells his side of it, then fights for it."""
    names = {int(e["field"]): e["name"] for e in world_list("elites")}
    last = {s["field"]: id for id, s in read("data_battle_battle").items()}
    for k, place in enumerate(enemies.places, 1):
        # The first ones open together. Later ones are there for whoever has been through their field.
        field, level = int(place["field"]), max(14 + k, float(place["to"]) + 0.5)
        mine = [f for f in enemies.foes if int(f["field"]) == field]
        boss, common, world = mine[-1]["card"], [f["card"] for f in mine[:-1]], field // 100
        stands = level - 3 if k > 1 else 4  # A lesson leads to the first, also those who have hardly trained.
        waves = []
        for wave in (1, 2, 3):
            team = [common[(wave + i) % len(common)] for i in range(4 if wave < 3 else 5)]
            id = 10 + k if wave == 1 and k < 4 else 10000 + 10 * k + wave  # the first three have numbers of their own
            waves.append(
                enemies.put(id, f"{names[field]}·{wave}", stands + wave, team, boss if wave == 3 else None, field)
            )
        yield dict(
            id=k,
            name=names[field],
            icon=f"elite_{k}",
            **scene(f"world{world}_{place['light']}", 3),
            preid=k - 1,
            prebattle=last[field],
            arr_num=[3] * 7,
            price=20,
            addprice=20,
            boss=boss["arr_icon"][0],
            arr_icon=[4012, 4016, 53, *sets_at(level), *souls_at(level, k, 2)],
            prob=0,
            silver=4 * pay("silver", level, 0),
            xiahun=4 * pay("soul", level, 0),
            npc=waves,
        )


def activities(enemies):
    rich = enemies.put(
        20111, "回春池的粮仓", 27, enemies.of_kind(("soldier",), 27, 3, 0), stage=enemies.field_at(27)
    )
    enemies.rows[-1]["strength"][0][0] *= 200  # the granary outlives five rounds; only the damage counts
    yield dict(
        id=1,
        name="劫富济贫",
        is_challenge=0,
        order=1,
        icon="hd_fb_jiefujipin",
        **scene("world12_night", 1),
        isbuy=1,
        buy_price=[20, 40, 60, 80, 100],
        arr_num=EVERY_DAY,
        wave=1,
        bag=0,
        npc=[rich],
        openid=31,
        prebattle=25,
        price=20,
        addprice=20,
        tips="需25级开启，挑战胜利可获得大量银币",
    )
    for id, a in ACTIVITIES.items():
        types, things, npcs = [], [], []
        for grade, level in enumerate(LEVELS[id], 1):
            gives = []
            for kind, thing in a["gives"]:
                gives += (
                    [(kind, thing)]
                    if thing
                    else [(SOUL, i) for i in souls_at(level, grade, 3)]
                    if kind == SOUL
                    else [(FRAGMENT, i) for i in sets_at(level)[:4]]
                )
            types.append([t for t, _ in gives])
            things.append([i for _, i in gives])
            npcs.append(
                [
                    enemies.put(
                        20000 + 100 * id + 10 * grade + wave,
                        f"{a['name']}·{grade}-{wave}",
                        level + 2,
                        enemies.of_kind(a["who"], level, 6, grade + wave, int(a["ground"][5:7])),
                        None,
                    )
                    for wave in range(1, a["waves"] + 1)
                ]
            )
        yield dict(
            id=id,
            name=a["name"],
            is_challenge=1,
            sys_id=id,
            order=id,
            icon=a["icon"],
            title=a["name"],
            description=a["description"],
            recommend=a["recommend"],
            **scene(a["ground"], a["waves"]),
            lead_role=a["lead"],
            diff_cnt=4,
            arr_diff=["简单", "普通", "困难", "噩梦"],
            arr_diff_name=["难度一", "难度二", "难度三", "难度四"],
            arr_diff_bg=["jiandan", "putong", "kunnan", "emeng"],
            arr_prebattle=list(LEVELS[id]),
            arr_fight=list(POWER.get(id, (50000, 150000, 250000, 320000))),
            droptype=types,
            dropid=things,
            probid=[0] * 4,
            npcid=str(npcs).replace(" ", ""),
            isbuy=a["buy"],
            buy_price=[20, 40, 60, 80, 100],
            arr_num=a["days"],
            index=a["index"],
            wave=a["waves"],
            bag=0,
            tips="今日该副本未开启" if a["index"] else f"需{LEVELS[id][0]}级开启",
        )


def selves(enemies):
    """A hero meets himself as he was before he had a name, three times over."""
    heroes = read("data_card_card")
    measured = read("data_zhenshenfuben_zhenshenfuben")  # where a portrait stands in its frame
    for k, self in enumerate(world_list("selves")):
        id, hero = 101 + k, heroes[int(self["hero"])]
        # Whoever comes at 60 has those who joined him by themselves, and a few of the taverns' masters (the first 19).
        joined = hero["id"] in RULES["start"]["joins"].values()
        level = 58.5 if joined else 60 + k / 3 if k < 19 else 66 + (k - 19) * 1.5
        weights = WEIGHTS.get(str(30000 + id), (1, 1))
        life, attack, defence = (
            round(
                1000 * weight * more * ladder(RULES["enemy"][s], level) / (hero["arr_zizhi"][0] * HERO["base_per_aptitude"][b])
            )
            for s, b, more, weight in zip(
                ("life", "atk", "def"), ("life", "atk", "pdef"), (2, 1.3, 1.1), (*weights, 1)
            )
        )
        enemies.rows.append(
            dict(
                id=30000 + id,
                name=hero["name"],
                old=hero["name"],
                condition=0,
                para=0,
                npc1=hero["id"],
                npc3=hero["id"],
                npc5=hero["id"],
                level=level,
                strength=[[life, attack, defence]],
            )
        )
        yield dict(
            id=id,
            name=hero["name"],
            icon=hero["arr_body"][0],
            cutX=measured.get(id, {}).get("cutX", 0),
            cutY=measured.get(id, {}).get("cutY", -20),
            **scene("world14_night", 1),
            cardId=hero["id"],
            realId=[BODY, 3000 + hero["id"], 1],
            realprob=500,
            soulId=[SOUL, hero["id"], 2],
            soulprob=3000,
            realdrop=[3000 + hero["id"]],
            realnum=1,
            npc=[30000 + id],
            recommend=self["advice"],
        )


def main():
    enemies = Enemies()
    elite, activity, self = list(elites(enemies)), list(activities(enemies)), list(selves(enemies))
    write(
        "data_jingyingfuben_jingyingfuben",
        "A step of the elite ladder (tools/tables/dungeons.py).",
        {
            "id": "int",
            "name": "text",
            "icon": "picture ui/ui_jingying_fb/*.png",
            "bg": "text",
            "bgm": "text",
            "ccb_bg": "text",
            "moveRate": "int = 0",
            "preid": "int ->? data_jingyingfuben_jingyingfuben",
            "prebattle": "int -> data_battle_battle",
            "arr_num": "[int]",
            "price": "int",
            "addprice": "int",
            "boss": "picture hero/icon/*.png",
            "arr_icon": "[int] -> data_item_item",
            "prob": "int",
            "silver": "int",
            "xiahun": "int",
            "npc": "[int] -> data_npc_npc",
            "arise": "int 1..4 = 2",
            "arr_show": "[int] 1..4",
        },
        elite,
    )
    texts = {"arr_diff": "[text] = []", "arr_diff_name": "[text] = []", "arr_diff_bg": "[text] = []"}
    write(
        "data_huodongfuben_huodongfuben",
        "An activity dungeon (tools/tables/dungeons.py).",
        {
            "id": "int",
            "name": "text",
            "is_challenge": "int 0..1",
            "sys_id": "int?",
            "order": "int 1..6",
            "icon": "picture ui/ui_huodong_fb/*.png",
            "title": "text?",
            "description": "text?",
            "recommend": "text?",
            "bg": "text",
            "bgm": "text",
            "ccb_bg": "text",
            "moveRate": "int = 0",
            "lead_role": "int 0..1 = 0",
            "diff_cnt": "int = 0",
            **texts,
            "arr_prebattle": "[int] = []",
            "arr_fight": "[int] = []",
            "droptype": "[[int]] = []",
            "dropid": "[[int]] -> thing(droptype) = []",
            "probid": "[int] = []",
            "npcid": "text?",
            "isbuy": "int 0..1",
            "buy_price": "[int]",
            "arr_num": "[int]",
            "index": "text?",
            "wave": "int 1..3",
            "arise": "int 1..4 = 2",
            "arr_show": "[int] 1..4",
            "bag": "int",
            "npc": "[int] -> data_npc_npc = []",
            "openid": "int?",
            "prebattle": "int?",
            "price": "int?",
            "addprice": "int?",
            "tips": "text",
        },
        activity,
    )
    write(
        "data_zhenshenfuben_zhenshenfuben",
        "A true-body dungeon (tools/tables/dungeons.py).",
        {
            "id": "int",
            "name": "text",
            "icon": "picture hero/large/*.png",
            "cutX": "int",
            "cutY": "int",
            **SCENE,
            "cardId": "int -> data_card_card",
            "realId": "[int]",
            "realprob": "int 0..10000",
            "soulId": "[int]",
            "soulprob": "int 0..10000",
            "realdrop": "[int] -> data_item_item",
            "realnum": "int",
            "npc": "[int] -> data_npc_npc",
            "recommend": "text",
            "lead_role": "int 0..1 = 0",
        },
        self,
    )
    write_line_ups(enemies.rows, lambda id: 10 < id < 100 or 10000 < id < 40000)
    print(
        len(elite),
        "elites,",
        len(activity),
        "activity dungeons,",
        len(self),
        "true bodies,",
        len(enemies.rows),
        "line-ups",
    )


if __name__ == "__main__":
    main()
