#!/usr/bin/env python3
"""Makes the steps of the tutorial out of content/world/guide.txt."""
import os
import re

from table import WORLD, read, write

DONE = 1000000  # above 999999 the tutorial counts as finished
ARROWS = {"up": 2, "left": 3, "right": 4}
FIRST = [0, 20, 30, 40, 50, 60, 70, 80, 90, 100, 110, 112, 114, 116]  # the plots of the first chain


def chains():
    """[(level, first plot, [step]), ...]"""
    out = []
    with open(os.path.join(WORLD, "guide.txt"), encoding="utf8") as f:
        for line in f:
            if start := re.match(r"\[(\d+) (\d+)\]", line):
                out.append((int(start[1]), int(start[2]), []))
            elif step := re.match(r"([ +*>]) (\S+) (\d)(.*?)\| (.*)", line):
                sign, button, place, more, words = step.groups()
                out[-1][2].append(dict(sign=sign, btn=button, pos=int(place), more=more.split(), intro=words))
    return out


def resumed(step, plot, home, end):
    if step["sign"] == ">":
        return next((h for h in home if h > plot), end)
    return 0 if plot == 0 else max([h for h in home if h <= plot], default=home[0])


def main():
    rows, guide = [], chains()
    for n, (level, start, steps) in enumerate(guide):
        until = guide[n + 1][1] if n + 1 < len(guide) else start + 100
        gap = min(10, (until - start) // (len(steps) + 1)) or 1
        assert start + len(steps) <= until, f"level {level} has more steps than plots"
        plots = FIRST + [118] if start == 0 else [start + gap * k for k in range(len(steps) + 1)]
        home = [p for s, p in zip(steps, plots) if s["sign"] == "*"] or [plots[-1]]
        for k, step in enumerate(steps):
            id, plot, chained = len(rows) + 1, plots[k], step["sign"] == "+"
            last = n + 1 == len(guide) and k + 1 == len(steps)
            follows = k + 1 < len(steps) and steps[k + 1]["sign"] == "+"
            ends = DONE if last else plots[k + 2] if follows else plots[k + 1]
            # A button on the same screen comes next at once; it may be missing, so the plot moves on before.
            funcs = (
                ([[1, id + 1]] if start == 0 else [[0, ends], [1, id + 1]])
                if follows
                else [[2, 0]]
                if chained and start
                else [[0, ends]]
            )
            if "again" in step["more"]:  # Until who shows the button says that it's done.
                funcs = [[2, 0]]
            hole = next((m[5:].split("x") for m in step["more"] if m.startswith("hole=")), None)
            rows.append(
                dict(
                    id=id,
                    actLv=level,
                    trigger=[1000 if chained else level, plot],
                    resetNum=resumed(step, plot, home, DONE if n + 1 == len(guide) else plots[-1]),
                    intro=step["intro"],
                    isMask=0,
                    girl_appear_time=[0, 300],
                    arrow_appear_time=[0, 300],
                    arr_funcs=funcs,
                    showGirl=int(step["pos"] > 0),
                    pos=step["pos"],
                    btn=step["btn"],
                    dir=next((ARROWS[m] for m in step["more"] if m in ARROWS), 1),
                    isTouch=int("touch" in step["more"]),
                    delay=300,
                    sizeX=int(hole[0]) if hole else None,
                    sizeY=int(hole[1]) if hole else None,
                )
            )
    hooks = {h["actLv"]: h["trigger"] for h in read("data_tuto_lvl_tuto_lvl").values()}
    assert all(hooks.get(level) == start for level, start, _ in guide[1:])
    write(
        "data_tutorial_tutorial",
        "A step of the tutorial: a button and what the guide says (tools/tables/guide.py).",
        {
            "id": "int",
            "actLv": "int",
            "trigger": "[int]",
            "resetNum": "int",
            "opacity": "int = 0",
            "intro": "text",
            "isMask": "int 0..1",
            "funcType": "int = 0",
            "girl_appear_time": "[int]",
            "arrow_appear_time": "[int]",
            "isDark": "int = 0",
            "arr_funcs": "[[int]]",
            "showGirl": "int 0..1",
            "pos": "int 0..8",
            "btn": "text",
            "dir": "int 1..4",
            "isTouch": "int 0..1",
            "delay": "int",
            "sizeX": "int?",
            "sizeY": "int?",
        },
        rows,
    )
    print(len(rows), "steps")


if __name__ == "__main__":
    main()
