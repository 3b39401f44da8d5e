#!/usr/bin/env python3
"""Makes the dramas out of content/world/story.txt. stages.py asks hooks() where they belong."""
import os

from table import WORLD, world_list, write

# Scenes whose dramas the prologue's tables name by number.
FIRST = {
    "prologue arise": 11,
    "prologue slot 1": 17,
    "prologue slot 2": 18,
    "prologue slot 3": 19,
    "prologue slot 4": 20,
    "prologue slot 6": 21,
    "prologue move 7": 25,
    "prologue move 8": 27,
    "prologue move 9": 29,
    "110101 arise": 33,
    "110102 move 5": 77,
    "110102 move 10": 81,
}


def scenes():
    """{scene: [(speaker, line), ...]} in the order of the file."""
    out, lines = {}, None
    with open(os.path.join(WORLD, "story.txt"), encoding="utf8") as f:
        for number, text in enumerate(f, 1):
            text = text.strip()
            if text.startswith("["):
                lines = out[text[1:-1]] = []
            elif text and not text.startswith("#"):
                speaker, _, line = text.partition(": ")
                assert line and len(line) <= 40, f"story.txt:{number}"
                lines.append((speaker, line))
    return out


def numbers():
    """{scene: [drama ids]}. A field's dramas begin with its id."""
    out, used = {}, {}
    for scene, lines in scenes().items():
        place = scene.split()[0]
        if scene in FIRST:
            start = FIRST[scene]
        elif place[:4] == "1101":
            start = used["1101"]
        else:
            start = used.get(place[:4], int(place[:4]) * 100 + 1)
        out[scene] = list(range(start, start + len(lines)))
        if scene != "110102 move 5" and scene != "110102 move 10":
            used[place[:4]] = start + len(lines)
    return out


def hooks(place):
    """{moment: ids} of a field or a stage."""
    return {scene.partition(" ")[2]: ids for scene, ids in numbers().items() if scene.split()[0] == place}


def main():
    heroes = {h["name"]: f"hero_{h['id']}" for h in world_list("heroes")}
    foes = {}
    for f in world_list("foes"):
        foes.setdefault(f["name"], {})[f["field"]] = f"foe_{f['id']}"
    rows = [
        dict(id=1, drama_type=1, anim="juqing_xueji", isSkip=1),
        dict(id=2, drama_type=1, anim="juqing_dengmie", isSkip=1),
        dict(id=3, drama_type=1, anim="juqing_dukou", isSkip=1),
        dict(id=4, drama_type=1, anim="juqing_liulu", isSkip=1),
    ]
    rows += [dict(id=i) for i in range(5, 11)]
    told = numbers()
    for scene, lines in scenes().items():
        place, sides = scene.split()[0][:4], {"我": 1}
        answer = "我" in [speaker for speaker, _ in lines]
        for id, (speaker, line) in zip(told[scene], lines):
            # the player stands left; without him who speaks first
            side = sides.setdefault(speaker, 3 if answer or len(sides) % 2 == 0 else 1)
            if speaker == "我":
                face = 1
            elif speaker in heroes:
                face = heroes[speaker]
            else:
                face = foes[speaker].get(place) or next(iter(foes[speaker].values()))
            rows.append(
                dict(
                    id=id,
                    intro=line,
                    cur_large=face,
                    cur_pos=side,
                    cur_over=int(side == 3) or None,
                    cur_name=1 if speaker == "我" else speaker,
                    opacity=110,
                )
            )
    figure = lambda who: {
        f"{who}_large": 'picture|1 hero/large/*.png = ""',
        f"{who}_pos": "int 1..3 = 1",
        f"{who}_over": "int 0..1 = 0",
        f"{who}_offsetX": "int = 0",
        f"{who}_offsetY": "int = 0",
        f"{who}_scale": "int = 1000",
    }
    write(
        "data_drama_drama",
        "A step of the story: an animation or a line (tools/tables/story.py).",
        {
            "id": "int",
            "drama_type": "int 0..1 = 0",
            "anim": 'text = ""',
            "isSkip": "int 0..1 = 0",
            "intro": 'text = ""',
            **figure("cur"),
            "cur_name": 'text|1 = ""',
            "cur_opacity": "int = 100",
            **figure("fur"),
            "fur_opacity": "int = 100",
            "opacity": "int? 0..255",
        },
        rows,
    )
    print(len(rows), "dramas")


if __name__ == "__main__":
    main()
