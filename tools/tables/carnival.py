#!/usr/bin/env python3
"""Writes the tasks and goods of the three carnivals (new server, merged servers, spring) and their preview.
missions.py takes their missions from here."""
import missions as m
from table import read, write, world_list

# Tasks of a tab: what is counted, words, screen, whether the title tells the progress, targets (the last one rises highest in reward).
THEMES = {
    "field": ("field_passed", "通过{}的全部关卡", m.CAMPAIGN, 0), "fights": ("campaign_fight", "在江湖副本战斗{}次", m.CAMPAIGN, 1),
    "one piece": ("equipment_level", "任意一件装备强化到{}级", m.EQUIPMENT, 0), "four pieces": ("all_equipment_level", "四件装备都强化到{}级", m.EQUIPMENT, 0),
    "arena": ("arena_rank", "竞技场排名进入前{}名", m.ARENA, 0), "snatches": ("snatch", "夺宝{}次", m.SNATCH, 1),
    "tower": ("tower_floor", "论剑到达第{}层", m.TOWER, 0), "orbs": ("orb_collected", "收集真气{}次", m.ORBS, 1), "orb": ("orb_level", "任意一道真气升到{}级", m.ORBS, 0),
    "elite": ("elite_stage", "通过精英副本第{}关", m.DUNGEONS, 0), "dungeons": ("dungeon_fight", "挑战活动副本{}次", m.DUNGEONS, 1),
    "recruits": ("recruit", "招募侠客{}次", m.SHOP, 1), "classes": ("hero_class", "三名侠客进阶到+{}", 15, 0),
    "buys": ("mystery_shop_buy", "在神秘商店购买{}次", 23, 1), "refreshes": ("mystery_shop_refresh", "刷新神秘商店{}次", 23, 1),
    "boss": ("world_boss", "攻击烛龙{}次", m.BOSS, 1), "damage": ("world_boss_damage", "对烛龙累计伤害{}", m.BOSS, 0),
    "power": ("power", "战力达到{}", None, 0), "level": ("level", "主角达到{}级", m.CAMPAIGN, 0)}
# Day and tab (2, 3) of a carnival: themes with their targets, one a task, in the order of the day's list.
OPENING = {
    (1, 2): [("field", [1102, 1103, 1104, 1105]), ("fights", [20, 40, 60, 80])], (1, 3): [("one piece", [10, 15, 20, 25, 30, 40])],
    (2, 2): [("arena", [5000, 3000, 2000, 1000, 500, 200, 100])], (2, 3): [("snatches", [5, 10, 15, 20, 30, 40])],
    (3, 2): [("tower", [3, 5, 7, 9, 12, 15])], (3, 3): [("four pieces", [20, 30, 40, 50, 60])],
    (4, 2): [("orbs", [10, 20, 40, 60, 80, 100]), ("orb", [3, 5, 8, 10, 15])], (4, 3): [("elite", [3, 6, 9, 12, 15]), ("dungeons", [2, 4, 6, 8])],
    (5, 2): [("recruits", [10, 20, 30]), ("classes", [2, 3, 4])], (5, 3): [("buys", [2, 4, 6, 8, 10]), ("refreshes", [2, 5, 10, 20])],
    (6, 2): [("boss", [1, 3, 5, 8]), ("damage", [100000, 300000, 600000, 1000000, 2000000])], (6, 3): [("field", [1107, 1108, 1201, 1202, 1203])],
    (7, 2): [("power", [30000, 50000, 70000, 90000, 120000, 150000])], (7, 3): [("level", [22, 25, 28, 30, 32, 35])]}
MERGE = {(1, 2): [("arena", [3000, 2000, 1000, 500, 200, 100, 50])], (2, 2): [("fights", [20, 40, 60, 80, 100])]}
# The seven half-price goods: kind, thing, count, price, buyers; full price is twice as much.
GOODS = [
    [(7, 4087, 1, 200, 3000), (7, 4402, 1, 150, 2500), (7, 4403, 1, 600, 2000), (7, 4404, 1, 500, 1500), (7, 4405, 1, 800, 1000), (7, 4305, 1, 1800, 500), (7, 4406, 1, 4800, 500)],
    [(7, 4402, 1, 150, 3000), (7, 4404, 1, 500, 2500), (12, 55, 100, 400, 2000), (7, 4313, 5, 500, 1500), (7, 4405, 1, 800, 1000), (7, 4305, 1, 1800, 500), (7, 4406, 1, 4800, 500)],
    [(7, 4001, 5, 125, 8888), (7, 4402, 2, 300, 6666), (7, 4404, 1, 500, 2888), (7, 4313, 5, 500, 1666), (12, 56, 30, 750, 888), (7, 4305, 1, 1800, 666), (7, 4406, 1, 4800, 168)]]
FRIENDS = [[151, 162, 165, 166], [160, 157, 167, 158], [162, 160, 163, 159]]
SAYINGS = {
    151: ("先吃饭", "擅长灼烧一排敌人"), 157: ("拴得住马", "擅长定住一排敌人"), 158: ("只开夜船", "擅长让全队少挨刀"), 159: ("穷得叮当响", "擅长收拾受伤最重的敌人"),
    160: ("照照水", "擅长治疗全队"), 162: ("别吃", "擅长下毒"), 163: ("看时辰", "擅长冻住一列敌人"), 165: ("又是第一", "擅长攻击全体敌人"),
    166: ("十年红缨", "擅长定住一列敌人"), 167: ("缝得上", "擅长给人补血加护盾")}
BOOKS = [(5101, "外功，攻击大增"), (5106, "内功，生命大增"), (5105, "外功，攻击大增"), (5109, "内功，生命大增")]
TABS = {"kf_jianghufuben": "江湖副本", "kf_zhuangbeiqianghua": "装备强化", "kf_jingjichang": "竞技场", "kf_wuxuezhengduo": "夺宝", "kf_lunjian": "论剑", "kf_zhenqi": "真气",
        "kf_tiaozhanfuben": "挑战副本", "kf_xiakexing": "结交侠客", "kf_shenmishangdian": "神秘商店", "kf_zhulongdian": "烛龙殿", "kf_dianfengzhanli": "巅峰战力", "kf_dianfengdengji": "巅峰等级"}
LOGIN, PICK_HERO, MISSION, HALF_PRICE, RECHARGE, PICK_BOOK = 1, 2, 3, 4, 5, 6


def prize(day, part):
    """Better by the day, and from the first step of a tab to the last."""
    k = 1 + part * 3 + day / 4
    return [(7, 2, 5000 * round(2 * k)), (12, 4012, 5 * round(2 * k)), ((7, 4088), (12, 53), (12, 55))[day % 3] + (round(2 * k),)]


def step(counted, target):
    """The parameters of a mission and what its title says."""
    if counted == "field_passed":
        return [target, 1], next(p["name"] for p in world_list("places") if int(p["field"]) == target)
    if counted == "arena_rank":
        return [target, 1], target
    if counted in ("all_equipment_level", "hero_class"):
        return [target, 4 if counted == "all_equipment_level" else 3], target
    return [target], target


def gifts(kind, day, tasks, base):
    """The first tab: a gift for coming and one for a recharge; on the last day both also as a choice."""
    come = [(7, 2, 20000 * day), (7, 4007, 2), (12, 4012, 10 * day)]
    pay = [(7, 1, 30 * day), (7, 4001, day), (7, 4002, day)]
    heroes, books = [(8, hero, 1) for hero in FRIENDS[kind]], [(4, book, 1) for book, _ in BOOKS]
    offers = [(LOGIN, "登录游戏", "login", 1, come, None),
              (RECHARGE, f"今日累计充值{100 * day}元宝", "recharge_today", 100 * day, pay, None)]
    if day == 7:
        offers[0] = (PICK_HERO, "连续登录的朋友，挑一位侠客同行", "login", 1, heroes, [SAYINGS[h][1] for h in FRIENDS[kind]])
        offers.append((PICK_BOOK, "充值2000元宝，挑一本武学", "recharge_total", 2000, books, [words for _, words in BOOKS]))
    for n, (task, (type, words, counted, target, rewards, options)) in enumerate(zip(tasks, offers), 1):
        yield (dict(id=task, mark=f"第{day}天每日福利", type=type, show=int(type in (RECHARGE, PICK_BOOK)),
                    achieve_id=base + n, arr_description=options),
               m.mission(base + n, m.CARNIVAL, n, "jinridenglu", "每日福利", words, counted, target, rewards, quality=4))


def tasks(day, tab, caption, ids, themes, first):
    """Tabs 2 and 3: what there is to do."""
    steps = [(theme, target) for theme, targets in themes for target in targets]
    assert len(steps) == len(ids), (day, tab, len(ids))
    for n, (task, (theme, target)) in enumerate(zip(ids, steps)):
        counted, words, screen, shown = THEMES[theme]
        prams, said = step(counted, target)
        yield (dict(id=task, mark=f"第{day}天{caption}", type=MISSION, show=shown, achieve_id=first + n),
               m.mission(first + n, m.CARNIVAL, n + 1, "jinridenglu", "狂欢任务", words.format(said), counted, prams,
                         prize(day, n / len(steps)), screen, quality=3))


def carnival(kind, first_mission, days, tabs):
    """Pairs of task and mission, and the goods, of one kind; `days` is its day table."""
    for day, row in days.items():
        base = first_mission + 100 * (day - 1)
        yield from gifts(kind, day, row["act_id1"], base)
        for tab, first in ((2, 11 if day == 1 else 12), (3, 20 if day < 3 else 30)):
            if (day, tab) in tabs:
                listed = row[f"act_id{tab}"]  # the first day leaves one of its tasks out
                ids = range(listed[0], listed[-1] + 1)
                yield from tasks(day, tab, TABS[row[f"label{tab}"]], ids, tabs[day, tab], base + first)
        type, id, count, price, buyers = GOODS[kind][day - 1]
        yield dict(id=row["act_id4"][0], mark=f"第{day}天半价抢购", type=HALF_PRICE, show=0, shop_type=type, shop_id=id,
                   shop_num=count, limit_cnt=buyers, shop_sale=price, shop_price=2 * price), None


def everything():
    kinds = [("data_kaifukuanghuan_kaifukuanghuan", 1001, OPENING), ("data_hefukuanghuan_hefukuanghuan", 2001, MERGE), ("data_cjkuanghuan_cjkuanghuan", 3001, {})]
    return [pair for kind, (days, first, tabs) in enumerate(kinds) for pair in carnival(kind, first - 1, read(days), tabs)]


def missions():
    return [mission for _, mission in everything() if mission]


def main():
    write("data_kaifurenwu_kaifurenwu", "A task of a carnival (achieve_id is its mission) or a day's half-price goods (type 4) (tools/tables/carnival.py).", {
        "id": "int", "mark": "text", "type": "int 1..6", "show": "int 0..1", "achieve_id": "int? -> data_missiondefine_missiondefine",
        "shop_type": "int? 1..15", "shop_id": "int? -> thing(shop_type)", "shop_num": "int?", "limit_cnt": "int?", "shop_sale": "int?", "shop_price": "int?",
        "arr_description": "[text]?"}, [task for task, _ in everything()])
    items, heroes = read("data_item_item"), {int(h["id"]): h["name"] for h in world_list("heroes")}
    write("data_kaifushuoming_sheet1", "The preview of a carnival: its half-price goods by day and four heroes (tools/tables/carnival.py).", {
        "id": "int", "shop_des": "[text]", "shop_limit": "[int]", "card_id": "[int] -> data_card_card", "card_des": "[text]"},
        [dict(id=kind + 1, shop_des=[items[id]["name"] + (f"×{n}" if n > 1 else "") for _, id, n, _, _ in GOODS[kind]], shop_limit=[g[4] for g in GOODS[kind]],
              card_id=FRIENDS[kind], card_des=["{}，{}".format(*SAYINGS[h]) for h in FRIENDS[kind]]) for kind in range(3)])


if __name__ == "__main__":
    main()
