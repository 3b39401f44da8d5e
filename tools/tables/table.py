"""Reads and writes data tables (ARCHITECTURE.md, "A table") and the lists of content/world."""
import json
import os

ROOT = os.path.dirname(os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
WORLD = os.path.join(ROOT, "content", "world")


def path(name):
    return os.path.join(ROOT, "content", "tables", name + ".json")


def read(name):
    """The rows of a table by id."""
    with open(path(name), encoding="utf8") as f:
        return {row["id"]: row for row in json.load(f)["rows"]}


def write(name, about, columns, rows):
    """Puts rows (dicts; None means that the row lacks the column) out in the order of ids and columns."""
    lines = []
    for row in sorted(rows, key=lambda r: r["id"]):
        unknown = set(row) - set(columns)
        assert not unknown, f"{name} {row['id']}: no column {unknown}"
        lines.append(compact({c: row[c] for c in columns if row.get(c) is not None}))
    assert len({r["id"] for r in rows}) == len(rows), f"{name}: an id twice"
    heads = ",\n".join(f"  {compact(c)}: {compact(t)}" for c, t in columns.items())
    os.makedirs(os.path.dirname(path(name)), exist_ok=True)
    with open(path(name), "w", encoding="utf8") as f:
        f.write(f'{{\n"about": {compact(about)},\n"columns": {{\n{heads}\n}},\n"rows": [\n')
        f.write(",\n".join(lines) + "\n]\n}\n")


def compact(value):
    return json.dumps(value, ensure_ascii=False, separators=(",", ":"))


def world_list(name):
    """The rows of content/world/NAME.tsv, all values texts."""
    with open(os.path.join(WORLD, name + ".tsv"), encoding="utf8") as f:
        head, *rows = [line.rstrip("\n").split("\t") for line in f]
    return [dict(zip(head, row)) for row in rows]


def world_data(name):
    with open(os.path.join(WORLD, name + ".json"), encoding="utf8") as f:
        return json.load(f)


def ladder(points, x):
    """A value between telling rows: steady growth in per cent."""
    p = sorted((float(k), float(v)) for k, v in points.items())
    if x <= p[0][0]:
        return p[0][1]
    for (a, u), (b, v) in zip(p, p[1:]):
        if x <= b:
            return u * (v / u) ** ((x - a) / (b - a))
    (a, u), (b, v) = p[-2:]
    return v * (v / u) ** ((x - b) / (b - a))
