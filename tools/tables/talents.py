#!/usr/bin/env python3
"""Makes talents and their trees out of content/world/talents.tsv; texts and rules follow from the same code."""
import re

from table import world_list, write

# word: attribute, amount on level 1 and gain a level (hundredths of a per cent), kind of the tree, how it is told
GAINS = {
    "life": (31, 400, 100, 4, "生命提高"),
    "atk": (32, 400, 100, 1, "攻击提高"),
    "def": (82, 600, 150, 4, "双防提高"),
    "dmg": (84, 400, 100, 1, "造成的伤害提高"),
    "reduce": (86, 300, 100, 4, "受到的伤害降低"),
    "hit": (61, 400, 100, 1, "命中率提高"),
    "dodge": (62, 400, 100, 4, "闪避率提高"),
    "crit": (63, 500, 100, 1, "暴击率提高"),
    "anticrit": (64, 600, 150, 4, "受到暴击的几率降低"),
    "break": (65, 600, 150, 1, "破击率提高"),
    "block": (66, 500, 100, 4, "格挡率提高"),
    "critdmg": (75, 1200, 300, 1, "暴击伤害提高"),
    "heal": (72, 600, 150, 2, "治疗效果提高"),
    "healed": (74, 600, 150, 2, "受到的治疗提高"),
}
# word: moment (node), condition (attCond), how much more, text, when a fight shows it (show)
WHENS = {
    "": (1, 1, 1, "", 0),
    "first": (2, 5, 2, "前两回合，", 1),
    "hurt": (2, 2, 2, "生命低于一半时，", 1),
    "full": (2, 3, 1.5, "生命高于八成时，", 1),
    "weak": (2, 4, 1.5, "对生命低于一半的敌人，", 1),
    "last": (2, 6, 2, "己方只剩三人以内时，", 1),
    "fall": (5, 1, 1.5, "每有队友倒下，", 3),
}
# word: whom it helps (attTarget), share, text
WHOM = {"": (2, 1, ""), "row": (3, 0.5, "同排队友与自己"), "team": (4, 0.4, "己方全体")}
CLASSES = {"lead": (1, 1, 3, 4, 5), "job": (1, 1, 3, 4, 5), "school": (2, 3, 4, 5, 6), "own": (3, 4, 5, 6, 8)}


def told(amount):
    return f"{amount / 100:g}%"


def talent(tree, level, name, code):
    what, when, whom = re.fullmatch(r"(\w+)(?:@(\w+))?(?:\+(\w+))?", code).groups("")
    attribute, first, gain, _, text = GAINS[what]
    node, condition, more, at, show = WHENS[when]
    target, share, them = WHOM[whom]
    amount = lambda l: round((first + gain * (l - 1)) * more * share)
    desc = f"{at}{them}{text}{told(amount(level))}"
    row = dict(
        id=tree * 10 + level,
        name=name,
        shentong=tree,
        image_name=f"talent_{tree}",
        factor=400 + 100 * level,
        show=show,
        isAct=int(show > 0 and tree > 3000),
        stType=1,
        node=[node],
        attCond=[condition],
        attProb=[10000],
        attSide=[1],
        attTarget=[target],
        attId=[attribute],
        attCalc=[1],
        attCoff=[amount(level)],
    )
    if tree == 1001:  # a blow that misses is answered
        row.update(
            id=10 + level,
            show=2,  # where it is 0, the answer would land unseen
            nodeS=[10],
            attCondS=[1],
            attProbS=[10000],
            attSideS=[2],
            attTargetS=[5],
            attSkill=[10320 + level],
        )
        desc += f"，闪开后以{40 + 10 * level}%的力道还手"
    if level < 5:
        answer = f"、{50 + 10 * level}%" if tree == 1001 else ""
        desc += f"（下一级{told(amount(level + 1))}{answer}）"
    return dict(row, type=desc)


def kind(code):
    return 3 if "+" in code else GAINS[re.match(r"\w+", code)[0]][3]


def trees_of(hero):
    """The three trees of a hero: his job's, his school's, his own."""
    if hero["id"] in "12":
        return [1001, 1002, 1003]
    by = {t["who"]: int(t["id"]) for t in world_list("talents")}
    return [by["job " + hero["job"]], by[hero["school"]], by[hero["id"]]]


def main():
    talents, trees = [], []
    for t in world_list("talents"):
        id, who, code = int(t["id"]), t["who"], t["code"]
        rows = [talent(id, level, t["name"], code) for level in range(1, 6)]
        talents += rows
        classes = CLASSES[
            "lead" if who == "lead" else "job" if who.startswith("job") else "own" if who.isdigit() else "school"
        ]
        classes = [c + id % 10 - 1 for c in classes] if who == "lead" else classes
        trees.append(
            dict(
                id=id,
                arr_talent=[r["id"] for r in rows],
                arr_point=[1, 2, 3, 4],
                arr_cond=list(classes),
                type=kind(code),
            )
        )
    # trees of foes and of helpers without a school
    for level in range(1, 6):
        talents.append(dict(talent(1, level, "老规矩", "atk"), id=100 + level, image_name="talent_1"))
    trees += [
        dict(id=i, arr_talent=[101, 102, 103, 104, 105], arr_point=[1, 2, 3, 4], arr_cond=[5] * 5, type=1)
        for i in range(1, 8)
    ]
    plain = {
        5001: ("不退", "atk@hurt", (111, 121)),
        5002: ("不让", "dmg@first", (112, 122)),
        5003: ("不饶", "dmg@weak", (113, 123)),
        1069: ("不留", "crit", (131, 132)),
    }
    for id, (name, code, uses) in plain.items():
        talents.append(dict(talent(uses[0], 5, name, code), id=id))
        trees += [dict(id=u, arr_talent=[id] * 5, arr_point=[0] * 4, arr_cond=[0] * 5, type=1) for u in uses]
    lists = {c: "[int] = []" for c in "nodeS attCondS attProbS attSideS attTargetS".split()}
    write(
        "data_talent_talent",
        "One level of a talent (tools/tables/talents.py).",
        {
            "id": "int",
            "name": "text",
            "type": "text",
            "shentong": "int -> data_shentong_shentong",
            "image_name": "picture image_name/talent_image/*.png",
            "factor": "int",
            "show": "int 0..3",
            "isAct": "int 0..1",
            "stType": "int",
            **{c: "[int]" for c in "node attCond attProb attSide attTarget".split()},
            "attId": "[int] -> data_item_nature",
            "attCalc": "[int]",
            "attCoff": "[int]",
            **lists,
            "attSkill": "[int] -> data_battleskill_battleskill = []",
        },
        talents,
    )
    write(
        "data_shentong_shentong",
        "A talent tree: its levels, what they cost, the class that opens them (tools/tables/talents.py).",
        {
            "id": "int",
            "arr_talent": "[int] -> data_talent_talent",
            "arr_point": "[int]",
            "arr_cond": "[int] 0..10",
            "type": "int 1..4",
        },
        trees,
    )
    print(len(talents), "talents,", len(trees), "trees")


if __name__ == "__main__":
    main()
