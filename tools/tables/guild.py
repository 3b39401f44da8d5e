#!/usr/bin/env python3
"""Writes the guild dungeon: five chapters of five bosses (content/world/guild_foes.tsv), a year after the story."""
from table import read, world_list, write

SILVER, CONTRIBUTION, PROP, GIFT = 2, 8, 7, 11
LEVELS = (1, 1, 2, 2, 3, 4, 4, 5, 5, 6, 7, 7, 8, 8, 9, 10, 10, 11, 11, 12, 13, 13, 14, 14, 15)
GROUNDS = ("world11_night", "world12_day", "world13_night", "world14_snow", "world15_night")
NUMBERS = (1, 2, 6, 7, 8)


def drops(chapter):
    """What a chapter may drop besides: pieces of equipment and pages get better."""
    star = 4 if chapter < 3 else 5
    return [(12, 4012), (7, 4088), (12, 55), (7, 4023 if star == 4 else 4025), (7, 4024 if star == 4 else 4037)]


def main():
    worlds, fields = read("data_world_world"), {int(p["field"]): p["name"] for p in world_list("places")}
    rows = []
    for n, foe in enumerate(world_list("guild_foes")):
        chapter, field = n // 5 + 1, int(foe["field"])
        # The first two stand in the middle of their fields, later ones wait for the whole field.
        stage = (110207, 110410, 110610)[n] if n < 3 else max(read("data_field_field")[field]["arr_battle"])
        before, found = rows[-1] if rows else None, drops(chapter)
        rows.append(dict(
            id=1001 + n, guankanum=NUMBERS[n % 5], chapter=chapter, chaptername=worlds[10 + chapter]["name"],
            bossname="·".join(filter(None, (foe["title"], foe["name"]))), icon=f"foe_{foe['id']}", bossicon=f"foe_{foe['id']}", prefield=before["id"] if before else 0,
            limitlevel=LEVELS[n], ccb_bg=GROUNDS[chapter - 1], bgm="boss2", arise=2, card=int(foe["id"]), num=3,
            rewardIds=[SILVER, CONTRIBUTION, 4910 + n % 3], rewardTypes=[PROP, PROP, GIFT], rewardNums=[100000 + 10000 * n, 100 + 10 * n, 3],
            dropnum=len(found), dropIds=[i for _, i in found], dropTypes=[t for t, _ in found], dropNums=[5 * chapter, 2 * chapter, 2 * chapter, 1, 1],
            dropRatio=[10000, 5000, 3000, 800, 500], drop=[0] * len(found), lvTxt=f"开启条件：帮派副本升到{LEVELS[n]}级",
            preTxt=f"开启条件：先打倒{before['bossname']}" if before else None, battleTxt=f"开启条件：通过{fields[field]}第{stage % 100}关", battle=stage, lead_role=1, sys_id=1))
    write("data_union_fuben_union_fuben", "A boss of the guild dungeon; his card's life is shared by the whole guild (tools/tables/guild.py).", {
        "id": "int", "guankanum": "int", "chapter": "int 1..5", "chaptername": "text", "bossname": "text", "icon": "picture ui/ui_guild_fb/*.png",
        "bossicon": "picture hero/icon/*.png", "prefield": "int ->? data_union_fuben_union_fuben", "limitlevel": "int 0..15", "ccb_bg": "text", "bgm": "text",
        "arise": "int 1..4", "card": "int -> data_card_card", "num": "int", "rewardIds": "[int] -> thing(rewardTypes)", "rewardTypes": "[int] 1..15", "rewardNums": "[int]",
        "dropnum": "int", "dropIds": "[int] -> thing(dropTypes)", "dropTypes": "[int] 1..15", "dropNums": "[int]", "dropRatio": "[int] 0..10000", "drop": "[int]",
        "lvTxt": "text", "preTxt": "text?", "battleTxt": "text", "battle": "int -> data_battle_battle", "lead_role": "int 0..1", "sys_id": "int"}, rows)


if __name__ == "__main__":
    main()
