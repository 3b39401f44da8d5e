#!/usr/bin/env python3
"""Writes the goods of events, the reward pools and the words on VIP levels, priced by what things are worth
(worth_in_gold in content/world/rules.json). The first nine goods of the limited-time shop have prices of their own."""
from table import read, world_data, world_list, write

RULES = world_data("rules")
ITEMS = read("data_item_item")
STARS = {int(h["id"]): int(h["star"]) for h in world_list("heroes")}
NAMES = {int(h["id"]): h["name"] for h in world_list("heroes")}
GOLD, SILVER, PROP, MATERIAL, SOUL = 1, 2, 7, 12, 5


def worth(type, id):
    """Gold for one thing."""
    known = RULES["worth_in_gold"]
    if type == SOUL:
        return known["soul of a master (101-169)"] if id < 200 else \
            known["soul of another five-star hero"] if STARS[id] == 5 else known["soul of a four-star hero"]
    item = ITEMS[id]
    if str(id) in known:
        return known[str(id)]
    if id == SILVER:
        return 1 / 2000
    if item.get("effecttype") == 3:
        return sum(n * worth(t, i) for t, i, n in zip(item["para1"], item["para2"], item["para3"]))
    return {4093: 20, 4441: 2000, 11: 0.1}[id]


# limit (1 the whole event, 2 a day), kind, thing, count, stock, for one player, VIP level, tag (8: a fifth off)
GOODS = [
    (2, MATERIAL, 4012, 100, 500, 10, 0, 9), (2, MATERIAL, 53, 10, 500, 5, 0, 9), (2, MATERIAL, 55, 10, 300, 5, 0, 9),
    (2, PROP, 4088, 20, 500, 10, 0, 9), (2, PROP, 4311, 1, 400, 10, 0, 8), (2, PROP, 4312, 1, 200, 5, 1, 8),
    (2, PROP, 4313, 1, 100, 2, 2, 8), (1, PROP, 4314, 1, 100, 5, 1, 9), (2, PROP, 4016, 10, 300, 5, 0, 8),
    (2, PROP, 4018, 1, 200, 5, 0, 9), (1, PROP, 4404, 1, 100, 2, 3, 8), (1, PROP, 4402, 1, 200, 5, 0, 8),
    (1, SOUL, 151, 1, 100, 10, 0, 9), (1, SOUL, 157, 1, 100, 10, 0, 9), (1, SOUL, 160, 1, 100, 10, 2, 9),
    (1, SOUL, 163, 1, 100, 10, 2, 9), (1, SOUL, 166, 1, 50, 10, 4, 9), (1, SOUL, 108, 1, 50, 10, 5, 0),
    (2, SOUL, 202, 2, 100, 5, 0, 9), (2, SOUL, 209, 2, 100, 5, 0, 9), (2, SOUL, 218, 2, 100, 5, 0, 9),
    (2, SOUL, 405, 5, 200, 4, 0, 8), (2, SOUL, 454, 5, 200, 4, 0, 8), (2, SOUL, 513, 5, 200, 4, 0, 8),
    (2, MATERIAL, 4095, 5, 200, 5, 0, 9), (2, MATERIAL, 56, 1, 100, 3, 1, 9), (1, MATERIAL, 4441, 1, 30, 2, 5, 9)]
LEVELS = 17


def limited_shop():
    rows = [r | dict(name=ITEMS[r["itemid"]]["name"]) for r in read("data_xianshishangdian_xianshishangdian").values() if r["id"] < 10]
    for sale, type, id, num, stock, own, vip, tag in GOODS:
        name = NAMES[id] + "残魂" if type == SOUL else ITEMS[id]["name"]
        rows.append(dict(id=len(rows) + 1, sale=sale, type=type, name=name, itemid=id, num=num, sum1=stock,
                         arr_sum2=[0] * vip + [own] * (LEVELS - vip), vip=vip, cointype=GOLD,
                         price=max(1, round(num * worth(type, id) * (tag or 10) / 10)), discount=tag))
    write("data_xianshishangdian_xianshishangdian", "Goods of the limited-time shop and the points mall; arr_sum2 is the limit by VIP level, the last one holds on (tools/tables/shops.py).", {
        "id": "int", "sale": "int 1..2", "type": "int 1..15", "name": "text", "itemid": "int -> thing(type)", "num": "int", "sum1": "int",
        "arr_sum2": "[int]", "vip": "int 0..16", "cointype": "int", "price": "int", "discount": "int 0..9"}, rows)
    return rows


def group_purchase(limited):
    rows = [{k: r[k] for k in ("id", "type", "name", "itemid", "cointype", "price", "discount")} for r in limited[:9]]
    for id in (4311, 4312, 4313, 4314, 4401, 4402, 4403, 4404, 4405, 4406):
        tag = 8 if id < 4400 else 5
        price = {4311: 10, 4312: 60, 4313: 160, 4314: 240, 4401: 100, 4402: 150, 4403: 600, 4404: 500, 4405: 800, 4406: 4800}[id]
        rows.append(dict(id=len(rows) + 1, type=PROP, name=ITEMS[id]["name"], itemid=id, cointype=GOLD, price=price, discount=tag))
    write("data_groupbuy_groupbuy", "Goods of the group purchase, unused (tools/tables/shops.py).", {"id": "int", "type": "int 1..15", "name": "text",
          "itemid": "int -> thing(type)", "cointype": "int", "price": "int", "discount": "int 0..9"}, rows)


def wheel():
    slots = [[(53, 1)], [(54, 1)], [(55, 1)], [(56, 1)], [(4001, 1)], [(4011, n) for n in (2, 3, 4, 5)], [(4012, n) for n in (5, 10, 15, 20)],
             *[[(id, 1)] for id in (4020, 4021, 4073, 4074, 4075, 4017, 4018)]]
    write("data_rouletteitem_rouletteitem", "A slot of the prize wheel (tools/tables/shops.py).", {
        "id": "int", "mark": "text", "itemDisplay": "int -> data_item_item", "itemType": "[int] 1..15", "itemId": "[int] -> thing(itemType)",
        "itemCnt": "[int]", "itemProb": "[int]"},
        [dict(id=k, mark=ITEMS[prizes[0][0]]["name"], itemDisplay=prizes[0][0], itemType=[ITEMS[i]["type"] for i, _ in prizes],
              itemId=[i for i, _ in prizes], itemCnt=[n for _, n in prizes], itemProb=[10000] if len(prizes) == 1 else [3000, 2500, 2500, 2000])
         for k, prizes in enumerate(slots, 1)])


def pools():
    def kind(type, count, start=0, step=1):
        """Things of a kind, the best first, as reward triples."""
        all = sorted((r for r in ITEMS.values() if r["type"] == type), key=lambda r: (-r["quality"], r["id"]))
        return [(type, r["id"], 1) for r in all[start::step][:count]]
    props = [(PROP, id, 1) for id in (4001, 4002, 4003, 4004, 4007, 4008, 4016)]
    gifts = [(11, id, 1) for id in (4901, 4902, 4903, 4904)]
    materials = [(MATERIAL, id, 1) for id in (53, 54, 55, 56, 4011, 4012, 4091, 4092, 4093, 4094, 4095)]
    pets = [(14, r["id"], 1) for r in read("data_pet_pet").values()]
    silver = [(PROP, SILVER, n) for n in (20000, 50000, 100000, 200000, 500000)]
    dig = kind(6, 12) + silver + [(PROP, id, n) for id, n in ((4001, 2), (4002, 2), (4003, 2), (4004, 2), (4016, 5), (4088, 5), (4007, 2), (4008, 2))] \
        + gifts + materials[2:4]
    luck = lambda part: kind(3, 12 if part == 2 else 4, 8 * part) + kind(6, 12, part) + props[:6] + materials + gifts[:2] + [p for p in pets if p[1] in (10018 + part, 10034 + part)]
    pool = {11: [(PROP, GOLD, 888), (PROP, 4001, 8), (PROP, 4007, 8), (PROP, 4008, 8), (PROP, SILVER, 88888)], 99: dig,
            100: [p for p in pets if p[1] not in (10009, 10010)] + [(13, id, 1) for id in (10001, 10018, 10019, 10028, 10034)] + materials[6:] + [(PROP, 4007, 1)],
            **{812 if part == 0 else 816 + part: luck(part) for part in range(4)}}
    for k, whole in ((1, kind(6, 27)), (2, kind(3, 40)), (3, kind(4, 45))):
        pool[k] = props + gifts + materials[:8] + whole
    for part in range(4):
        pool[813 + part] = dig + kind(3, 4, 4 * part)
    write("data_daojuku_daojuku", "A pool of rewards that a preview lists (tools/tables/shops.py).", {
        "id": "int", "arr_type": "[int] 1..15", "arr_item": "[int] -> thing(arr_type)", "arr_num": "[int]"},
        [dict(id=k, **dict(zip(("arr_type", "arr_item", "arr_num"), map(list, zip(*p))))) for k, p in pool.items()])


def vip_words():
    """What a VIP level may do, from the numbers that the shop and the server go by."""
    vip, shop = RULES["vip"], {r["itemid"]: r for r in read("data_shop_shop").values()}
    rows = []
    for level in read("data_viplevel_viplevel").values():
        v, at = level["vip"], lambda name: vip[name][min(level["vip"], len(vip[name]) - 1)]
        words = [f"累计充值{level['exp']}元宝可达到VIP{v}"] if v else []
        words.append(f"可购买{level['type']}，原价{level['old_price']}元宝，现价{level['new_price']}元宝")
        if v:
            words.append(f"每日登录可领取{level['arr_num2'][level['arr_item2'].index(SILVER)]}银币")
        for id in (4007, 4008, 4015, 4016, 4904, 4001, 4003, 4029, 4088):
            limits = shop[id]["arr_number"]
            words.append(f"每日可购买{ITEMS[id]['name']}{limits[min(v, len(limits) - 1)]}次")
        words += [f"神秘商店每日可用元宝刷新{at('mystery_shop_refreshes')}次", f"神秘商店免费刷新最多积攒{at('mystery_shop_free')}次",
                  f"一键强化装备，每次提升1至{at('strengthen_steps')}级", f"精英副本每日可购买{at('elite_tries')}次挑战",
                  f"活动副本每日可购买{at('dungeon_tries')}次挑战"]
        if v:
            words += [f"论剑每日可购买{at('tower_resets')}次重置", "关卡连战不用等待"]
        rows.append(dict(id=v + 1, vip=v, limit=words))
    write("data_viplimit_viplimit", "What a VIP level may do, a sentence each (tools/tables/shops.py).", {"id": "int", "vip": "int 0..16", "limit": "[text]"}, rows)


if __name__ == "__main__":
    group_purchase(limited_shop())
    wheel()
    pools()
    vip_words()
