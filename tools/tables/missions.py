#!/usr/bin/env python3
"""Writes the missions: a day's work (1), the road of growth (2) and those of the carnivals (3, carnival.py)."""
from table import world_data, world_list, write

COUNTS = world_data("rules")["counts"]
SILVER, GOLD, PROP, MATERIAL = 2, 1, 7, 12
DAILY, ROAD, CARNIVAL = 1, 2, 3
CHAT, CAMPAIGN, SHOP, EQUIPMENT, FRIENDS, ORBS, FAVOUR, DUNGEONS, ARENA, SNATCH, BOSS, TOWER, GUILD_HALL, ESCORT = \
    2, 4, 7, 9, 11, 14, 16, 17, 18, 21, 33, 35, 42, 50

# Place in the list, picture, name, words, screen, what is counted, how often, silver, points. The first six lead the ids.
# Both follow the effort: a line of chat 5, ten minutes 20. What the day is worth lies in the chests for its points.
DAY = [
    (1, "jinridenglu", "点个卯", "今日登录", None, "login", 1, 10, 10),
    (3, "jianghufuben", "走江湖", "在江湖副本战斗20次", CAMPAIGN, "campaign_fight", 20, 20, 20),
    (4, "jingyingfuben", "听他说完", "精英副本胜利2次", DUNGEONS, "elite_fight", 2, 10, 10),
    (6, "wuxuezhengduo", "抢书", "夺宝5次", SNATCH, "snatch", 5, 10, 10),
    (7, "jingjichang", "试试手", "在竞技场战斗3次", ARENA, "arena_fight", 3, 10, 10),
    (9, "qunxialu", "带点礼物", "在江湖录送礼5次", FAVOUR, "favour_gift", 5, 10, 10),
    (2, "zhaomu", "拼个桌", "招募侠客1次", SHOP, "recruit", 1, 5, 5),
    (5, "huodongfuben", "替人出头", "挑战活动副本2次", DUNGEONS, "dungeon_fight", 2, 10, 10),
    (8, "lunjian", "上一层楼", "论剑胜利3次", TOWER, "tower_win", 3, 15, 15),
    (10, "yabiao", "送一程", "押镖1次", ESCORT, "escort", 1, 10, 10),
    (11, "zhuangbeiqianghua", "磨一磨", "强化装备5次", EQUIPMENT, "strengthen", 5, 10, 10),
    (12, "songnaili", "匀一口气", "给好友送出耐力5次", FRIENDS, "endurance_sent", 5, 5, 5),
    (13, "bangpaijuanxian", "添块砖", "给帮派捐献1次", GUILD_HALL, "guild_donation", 1, 10, 10),
    (14, "zhulongdian", "九点准时到", "攻击烛龙1次", BOSS, "world_boss", 1, 15, 15),
    (15, "zhenqi", "深呼吸", "聚气5次", ORBS, "orb_collected", 5, 10, 10),
    (16, "liaotian", "搭句话", "在世界频道说话1次", CHAT, "chat", 1, 5, 5)]

# The road: what is counted, words, picture, and for each step the target and its name.
STEPS = [
    ("level", "主角达到{}级", "dengji", [
        (5, "学会吃饭"), (10, "认得路了"), (15, "有人打听你"), (20, "过了第一座桥"), (25, "鞋磨破了"), (30, "茶馆里有你的座"),
        (35, "开始爬山"), (40, "半个江湖"), (45, "睡得着的本事"), (50, "雪山脚下"), (55, "不用自报姓名"), (60, "有人学你走路"),
        (65, "桌上多一双筷子"), (70, "看得见海"), (80, "灯下白发"), (90, "回头是渡口")]),
    ("stars", "江湖副本累计获得{}颗星", "xingxing", [
        (30, "一把星星"), (80, "一篮星星"), (150, "一船星星"), (250, "一屋星星"), (400, "数不清了"), (550, "借你一条河"), (700, "天上少了几颗"), (900, "夜里不用点灯")]),
    ("power", "战力达到{}", "zhanli", [
        (10000, "拎得动水桶"), (30000, "推得开石门"), (60000, "挡得住一阵风"), (100000, "站得稳"), (150000, "别人先让路"), (250000, "风绕着走"),
        (400000, "山也看你一眼"), (600000, "没人再试你")]),
    ("heroes", "累计结识{}名侠客", "xiake", [
        (5, "一桌坐满"), (10, "两桌坐满"), (20, "借邻居的凳子"), (40, "包下酒楼"), (60, "叫得出每个名字"), (90, "满座都是熟人"), (120, "江湖是一家店")]),
    ("recruit", "累计招募{}次", "zhaomu", [
        (10, "敲了十扇门"), (50, "门槛认得你"), (100, "掌柜记了账"), (300, "酒旗为你挂着"), (600, "人人都说你请客")]),
    ("equipment_level", "任意一件装备强化到{}级", "zhuangbeiqianghua", [
        (10, "擦掉锈"), (30, "磨出光"), (50, "照得见人"), (80, "铁匠来学艺"), (110, "吹毛就断"), (140, "舍不得用")]),
    ("elite_stage", "通过精英副本第{}关", "jingyingfuben", [
        (5, "听了五个故事"), (10, "听了十个故事"), (20, "他们也有娘"), (30, "谁对谁错"), (40, "不再插嘴"), (48, "都听完了")]),
    ("tower_floor", "论剑到达第{}层", "lunjian", [
        (3, "风大了"), (6, "看得见云"), (9, "云在脚下"), (12, "不敢往下看"), (15, "没有更高的了")]),
    ("book_combined", "累计合成{}本武学", "wuxuezhengduo", [
        (1, "拼好一本书"), (5, "拼好一摞书"), (15, "拼好一架书"), (30, "够开书院了")]),
    ("arena_fight", "累计在竞技场战斗{}次", "jingjichang", [
        (10, "挨了十顿打"), (50, "打了五十架"), (200, "拳头比嘴快"), (500, "场地姓你的姓")])]


def mission(id, category, order, icon, name, words, counted, target, rewards, screen=None, points=0, after=0, quality=None):
    """Rewards are triples of type, id and count; one alone is written without its lists."""
    types, ids, nums = (list(x) if len(rewards) > 1 else x[0] for x in zip(*rewards))
    return dict(id=id, category=category, renwupaixu=order, icon=icon, name=name, description=words, levelLimit=0, navigation=screen,
                property=COUNTS[counted], prams=str(target if isinstance(target, list) else [target]).replace(" ", ""), limitMissionId=after,
                inherit=0, rewardIds=ids, rewardTypes=types, rewardNums=nums, auto_reward=1, jifen=points, refreshDaily=int(category == DAILY), quality=quality)


def day():
    return [mission(id, DAILY, order, icon, name, words, counted, target, [(PROP, SILVER, silver)], screen, points)
            for id, (order, icon, name, words, screen, counted, target, silver, points) in enumerate(DAY, 1)]


def road():
    """Each ladder's steps follow each other; a field's mission waits for the field before."""
    id = 101
    for counted, words, icon, steps in STEPS:
        for k, (target, name) in enumerate(steps):
            part = k / (len(steps) - 1)
            rewards = [(PROP, GOLD, 10 + 2 * round(10 * part)), (PROP, SILVER, 5000 * (1 + round(19 * part))), (MATERIAL, 4012, 5 + round(45 * part))]
            yield mission(id, ROAD, id - 100, icon, name, words.format(target), counted, target, rewards, after=id - 1 if k else 0, quality=1 + round(4 * part))
            id += 1
    for k, place in enumerate(world_list("places")):
        boss, rewards = place["boss"].split()[-1], [(PROP, GOLD, 10), (PROP, SILVER, 4000 + 1000 * k)]
        yield mission(201 + k, ROAD, 101 + k, "jianghufuben", f"路过{place['name']}", f"在{place['name']}打赢{boss}", "field_passed",
                      [int(place["field"]), 1], rewards, after=200 + k if k else 0, quality=int(place["field"]) // 100 - 10 if k < 40 else 5)


def main():
    from carnival import missions
    write("data_missiondefine_missiondefine", "A mission; property is what it counts (counts in content/world/rules.json), the last number of prams how many (tools/tables/missions.py).", {
        "id": "int", "category": "int 1..3", "renwupaixu": "int", "icon": "picture items/icon/*.png", "name": "text", "description": "text",
        "levelLimit": "int", "navigation": "int?", "property": "int", "prams": "text", "limitMissionId": "int ->? data_missiondefine_missiondefine",
        "inherit": "int", "rewardIds": "[int]|int -> thing(rewardTypes)", "rewardTypes": "[int]|int 1..15", "rewardNums": "[int]|int",
        "auto_reward": "int", "jifen": "int", "refreshDaily": "int", "quality": "int? 1..5"}, [*day(), *road(), *missions()])


if __name__ == "__main__":
    main()
