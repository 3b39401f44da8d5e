#!/usr/bin/env python3
"""Writes the pets: names, friends and words from content/world, numbers by star and temper."""
from table import read, world_data, world_list, write

STATS = ("life", "attack", "pdef", "mdef")
# By star: aptitude, first stats, growth a level, growth a class, classes, worth as food.
STARS = {3: (10, (690, 270, 65, 65), (46, 27, 8, 8), (10, 5, 1.5, 1.5), 2, 250),
         4: (12, (900, 350, 90, 90), (60, 35, 11, 11), (13, 7, 2, 2), 3, 500),
         5: (14, (1171, 453, 116, 116), (78, 45.5, 14.3, 14.3), (16.9, 9.1, 2.6, 2.6), 4, 1000)}
TEMPERS = {"calm": (1, 1, 1, 1), "fierce": (0.94, 1.06, 0.94, 0.94), "sturdy": (1.06, 0.92, 1.1, 1.1)}
# Pet: temper, name of its fate, attribute of the fate, skills in the order in which it learns them.
PETS = {
    10001: ("calm", "衔灯引路", 32, (4, 3, 21, 26)), 10002: ("sturdy", "看门", 31, (1, 3, 18)),
    10003: ("fierce", "守夜", 32, (2, 13, 6)), 10004: ("sturdy", "背下山", 33, (1, 9, 23)),
    10005: ("fierce", "分一条鱼", 31, (2, 14)), 10006: ("calm", "埋松子", 31, (1, 16)), 10007: ("calm", "毛袜子", 33, (3, 4)),
    10008: ("sturdy", "回错家", 31, (1, 3)), 10013: ("calm", "早起", 32, (2, 13, 28)), 10014: ("calm", "对饮", 34, (6, 14, 10)),
    10015: ("sturdy", "回头看", 31, (1, 3, 9)), 10016: ("sturdy", "打盹", 33, (3, 18)), 10017: ("calm", "学舌", 34, (4, 10)),
    10018: ("fierce", "不怕雷", 32, (2, 5, 15, 24)), 10019: ("calm", "雪上无痕", 32, (14, 2, 13, 23)),
    10020: ("fierce", "想一想再咬", 32, (7, 2, 11)), 10021: ("fierce", "听鼓", 32, (15, 5, 27)), 10022: ("calm", "牵一根线", 34, (7, 4, 16)),
    10023: ("sturdy", "认路", 31, (1, 13)), 10024: ("sturdy", "拱门", 31, (3, 1)), 10025: ("fierce", "亮闪闪", 32, (2, 15)),
    10026: ("sturdy", "收起刺", 33, (3, 9)), 10027: ("calm", "替船看水", 34, (4, 14, 19)), 10028: ("fierce", "看天气", 32, (15, 2, 17, 21)),
    10029: ("calm", "一路露水", 34, (19, 4, 20)), 10030: ("sturdy", "守着锅", 31, (8, 1)), 10031: ("calm", "暖袖子", 34, (12, 4)),
    10032: ("fierce", "还桃子", 32, (14, 2)), 10033: ("sturdy", "撞到底", 33, (3, 1, 25)), 10034: ("sturdy", "不发火", 33, (29, 1, 22, 28)),
    10035: ("calm", "听潮", 34, (6, 4, 12, 26)), 10036: ("fierce", "借个火", 32, (8, 6, 19, 24)), 10037: ("fierce", "扑灯", 32, (8, 6)),
    10038: ("sturdy", "搬家", 33, (3, 18)), 10039: ("calm", "倒着看", 34, (14, 10)), 10040: ("fierce", "懒得咬", 32, (5, 1, 17, 27))}
TOYS = {10009: 1000, 10010: 1500, 10011: 4000, 10012: 10000}  # food for other pets, and what it is worth

# id: name, attribute, value at level 1, gain a level, icon. Percentages rise in eight steps.
SKILLS = {
    1: ("活力", 21, 800, 160, 21), 2: ("惩罚", 22, 250, 40, 12), 3: ("守护", 23, 150, 45, 22), 4: ("庇佑", 24, 150, 45, 6),
    5: ("强攻", 41, 200, 65, 23), 6: ("善术", 42, 200, 65, 7), 7: ("善毒", 43, 350, 100, 31), 8: ("善火", 44, 350, 100, 32),
    9: ("厚皮", 45, 200, 65, 24), 10: ("定神", 46, 200, 65, 8), 11: ("避毒", 47, 350, 100, 33), 12: ("避火", 48, 350, 100, 34),
    13: ("眼尖", 61, 2, 1, 13), 14: ("脚快", 62, 2, 1, 14), 15: ("尖牙", 63, 2, 1, 15), 16: ("机警", 64, 2, 1, 16),
    17: ("硬爪", 65, 2, 1, 17), 18: ("硬壳", 66, 2, 1, 18), 19: ("舔伤", 71, 200, 60, 1), 20: ("撒娇", 73, 200, 60, 2),
    21: ("搏命", 77, 100, 30, 25), 22: ("护主", 78, 100, 30, 26), 23: ("壮实", 31, 2, 1, 3), 24: ("野性", 32, 2, 1, 4),
    25: ("结实", 33, 3, 1, 5), 26: ("灵性", 34, 3, 1, 9), 27: ("凶相", 75, 4, 2, 10), 28: ("从容", 76, 4, 2, 11),
    29: ("同心", 81, 100, 30, 27), 30: ("合力", 83, 130, 45, 28)}


def skills():
    natures = read("data_item_nature")
    rows = []
    for id, (name, nature, base, add, icon) in SKILLS.items():
        percent = natures[nature]["type"] == 2
        rows.append(dict(id=id, name=name, type=nature, addType=int(percent), base=base, add=add, item1=[1, 20], item2=[20, 20000],
                         levels=list(range(10, 81, 10)) if percent else [3 * s for s in range(1, 27)] + [80],
                         skillIcon=f"pet_skill_{icon:02}", skillDesc=natures[nature]["nature"]))
    write("data_petskill_petskill", "A skill of a pet; level S costs S x S x a + S x b books (item1) and silver (item2) (tools/tables/pets.py).", {
        "id": "int", "name": "text", "type": "int -> data_item_nature", "addType": "int 0..1", "base": "int", "add": "int", "item1": "[int]",
        "item2": "[int]", "levels": "[int]", "skillIcon": "picture pet/skill/*.png", "skillDesc": "text"}, rows)


def pet(id, star, name, friends, words, heroes):
    aptitude, base, growth, by_class, classes, food = STARS[star]
    row = dict(id=id, name=name, arr_zizhi=aptitude, star=star, attribute=words, describe=words, icon=f"pet_{id}",
               body=f"pet_large_{id}", effects=0, price=100, lysis=1, maxLevel=80, refining=1)
    if id in TOYS:
        return row | dict(base=base, levelAdd=growth, evoluteAdd=by_class, limit=0, exp=TOYS[id], isItem=1)
    temper, fate, nature, learns = PETS[id]
    times = TEMPERS[temper]
    who = "主角" if friends == [1, 2] else "、".join(heroes[f] for f in friends)
    return row | dict(
        base=[round(b * t) for b, t in zip(base, times)], levelAdd=[round(b * t, 1) for b, t in zip(growth, times)],
        evoluteAdd=[round(b * t, 1) for b, t in zip(by_class, times)], fateName=fate, fateType=[nature], fateBase=star + 1,
        fateAdd=[2, 5, 9, 14][:classes], fateDesc=f"跟随{who}", fatePerson=friends, skills=learns, skillAdd=[0, 2, 3, 4][:len(learns)],
        silver=[20000, 40000, 80000, 160000][:classes], item1=[4094] * classes, item2=[4091, 4091, 4092, 4092][:classes],
        item3=[0, 4092, 4093, 4093][:classes], card=[id] * classes, number1=[50, 200, 400, 800][:classes],
        number2=[15, 25, 35, 50][:classes], number3=[0, 25, 35, 50][:classes], number=[0, 1, 1, 1][:classes],
        evoLimit=[10, 20, 30, 40][:classes], limit=classes, exp=food, isItem=0)


def main():
    skills()
    heroes = {int(h["id"]): h["name"] for h in world_list("heroes")}
    lists = {c: "[int] = []" for c in ("silver", "number1", "number2", "number3", "number", "evoLimit")}
    write("data_pet_pet", "A pet. Toys (isItem) only feed other pets (tools/tables/pets.py).", {
        "id": "int", "name": "text", "arr_zizhi": "int", "star": "int 3..5", "attribute": "text", "describe": "text",
        "icon": "picture pet/icon/*.png", "body": "picture pet/large/*.png", "effects": "int", "base": "[real]", "levelAdd": "[real]",
        "evoluteAdd": "[real]", "fateName": "text?", "fateType": "[int]? -> data_item_nature", "fateBase": "int?", "fateAdd": "[int]?",
        "fateDesc": "text?", "fatePerson": "[int] -> data_card_card = []", "skills": "[int] -> data_petskill_petskill = []",
        "skillAdd": "[int] = []", "silver": lists["silver"], **{f"item{k}": "[int] ->? data_item_item = []" for k in (1, 2, 3)},
        "card": "[int] -> data_pet_pet = []", **{f"number{k}": lists["number1"] for k in (1, 2, 3)}, "number": lists["number"],
        "evoLimit": lists["evoLimit"], "limit": "int", "price": "int", "exp": "int", "lysis": "int 0..1", "maxLevel": "int",
        "isItem": "int 0..1", "refining": "int 0..1"}, [pet(*p, heroes) for p in world_data("families")["pets"]["list"]])


if __name__ == "__main__":
    main()
