#!/usr/bin/env python3
"""Plays a line-up through the campaign of the finished tables, day by day, and prints the curve.

    simulate.py             one player, 60 days
    simulate.py --many 20   twenty players with other luck: spread, walls
    simulate.py --once      with either: one visit a day, no tower, no escort
    simulate.py --weigh     writes content/world/weights.json: how hard a field's foes may hit, so that a player of
                            their level wins a little more than half of the fights. After it run stages.py and dungeons.py.

The player has half an hour a day in two visits and pays nothing. What comes in beside the campaign stands in
content/world/rules.json.
"""
import json
import os
import random
import sys

from fight import Card, fight
from table import WORLD, ladder, read, world_data

RULES = world_data("rules")
CARDS = read("data_card_card")
for part in "123456":
    CARDS.update(read(f"data_card_card_{part}"))
HEROES = {id: c for id, c in CARDS.items() if c.get("table") == 0}
FATES, ITEMS, FIELDS = read("data_jiban_jiban"), read("data_item_item"), read("data_field_field")
STAGES, LINE_UPS = list(read("data_battle_battle").values()), read("data_npc_npc")
LEVELS, HERO_LEVELS, STRENGTHEN = read("data_level_level"), read("data_carden_carden"), read("data_equipen_equipen")
BOOK_LEVELS, ORB_LEVELS, PET_LEVELS, MERIDIANS = (
    read("data_kongfu_kongfu"),
    read("data_soul_soul"),
    read("data_petlevel_petlevel"),
    read("data_jingmai_jingmai"),
)
CLASS_GATES, GAINS, POOLS = read("data_jinjie_jinjie"), read("data_shengji_shengji"), read("data_jiuguan_jiuguan")
OPENS = {o["system"]: o["level"] for o in read("data_open_open").values()}
LINE_UP, ORBS = 14, 12  # systems whose levels open places
GIFTS = {g["level"]: dict(zip(g["arr_item"], g["arr_num"])) for g in read("data_dengji_dengji").values()}
GOLD, SILVER, STAMINA_BUN, PILL = 1, 2, 4007, 4012
LIFE, ATTACK, DEFENCE, MAGIC = range(4)
FLAT, SHARE = {21: LIFE, 22: ATTACK, 23: DEFENCE, 24: MAGIC}, {31: LIFE, 32: ATTACK, 33: DEFENCE, 34: MAGIC}
SETS = {1: 1001, 2: 1101, 3: 1201, 4: 1301, 5: 1501}  # a family of equipment for each star


def level_by(rows, column, exp, cap, first=0):
    """The level that so much experience reaches; `column` takes the step out of a row."""
    level, steps = first, list(rows.values())
    while level < cap and exp >= column(steps[level - first]):
        exp -= column(steps[level - first])
        level += 1
    return level


def stats_of(item, level):
    """What a piece of equipment or an orb gives."""
    out = [0] * 4
    for nature, value, more in zip(item["arr_nature"], item["arr_value"], item["arr_addition"]):
        if nature in FLAT:
            out[FLAT[nature]] += value + more * level
    return out


def equipment_star(level):
    """The star of the k-th hero's equipment that a player of this level wears."""
    if level < 15:
        return lambda k: 1 if level < 6 else 2
    if level < 26:
        return lambda k: 3 if k < (level - 14) * 1.2 else 2
    if level < 42:
        return lambda k: 4 if k < (level - 25) / 1.6 else 3
    return lambda k: 5 if k < (level - 41) / 2.6 else 4


class Player:
    def __init__(self, seed, once):
        random.seed(seed)
        self.luck, self.once = random.Random(seed), once
        self.day, self.level, self.exp = 0, 1, 0
        start = RULES["start"]
        self.silver, self.gold, self.pills = start["silver"], start["gold"], start["things"][str(PILL)]
        self.soul = self.buns = 0
        self.heroes = {id: [1, 0, 0] for id in [1, *start["heroes"]]}  # id: level, class, soul spent
        self.sets = [[1, 0] for _ in range(6)]  # star, strengthened to
        self.book_exp = self.orb_exp = self.pet_exp = self.pets = self.pet_day = 0
        self.rounds, self.stars_spent, self.great_draws, self.drawn = 0, 0, 0, False
        self.best, self.next, self.boxes = {}, 0, set()
        self.earned = self.earned_before = self.strengthened = 0
        self.quiet = self.longest = self.still = self.gap = 0

    # ---------- what he fields ----------
    def places(self):
        return sum(self.level >= l for l in OPENS[LINE_UP])

    def line_up(self):
        """The strongest, with one who heals and one who stands in front."""
        strong = sorted(
            (i for i in self.heroes if i > 2),
            key=lambda i: (HEROES[i]["arr_zizhi"][self.heroes[i][1]], self.heroes[i][0], -i),
            reverse=True,
        )
        team = strong[: self.places() - 1]
        for job, place in ((3, -1), (2, -2)):
            if len(team) >= 2 and not any(HEROES[i]["job"] == job for i in team):
                team[place] = next((i for i in strong if HEROES[i]["job"] == job), team[place])
        return [1] + team

    def shares(self, id, team, k):
        """Fates: companions, and later the weapon and the book he likes."""
        out = [0] * 4
        for fate in (FATES[f] for f in HEROES[id]["fate1"]):
            met = {
                1: lambda: all(c in team for c in (fate["cond1"], fate["cond2"]) if c),
                2: lambda: self.level >= 22 + k,
                3: lambda: self.level >= 36 + 2 * k,
            }
            if met[fate["type"]]():
                for n in (1, 2, 3):
                    if fate[f"nature{n}"] in SHARE:
                        out[SHARE[fate[f"nature{n}"]]] += fate[f"value{n}"] / 10000
        return out

    def cards(self):
        team = self.line_up()
        order = sorted(team, key=lambda i: {2: 0, 1: 1, 3: 2}[HEROES[i]["job"]])
        orbs, out, self.power = sum(self.level >= l for l in OPENS[ORBS]), [], 0
        for k, (id, slot) in enumerate(zip(order, (2, 1, 3, 5, 4, 6))):
            hero, (level, cls, _) = HEROES[id], self.heroes[id]
            grown = hero["arr_zizhi"][cls] / hero["arr_zizhi"][0] * (1 + hero["advLife"][cls] / 10000)
            stats = [(b + g * (level - 1)) * grown for b, g in zip(hero["base"], hero["levelAdd"])]
            extra = [stats_of(ITEMS[SETS[self.sets[k][0]] + piece], self.sets[k][1]) for piece in range(4)]
            if orbs:
                grade = 2 if self.level < 25 else 3 if self.level < 40 else 4
                orb = level_by(ORB_LEVELS, lambda r: r["arr_exp"][grade - 1], self.orb_exp / orbs / 6, 40)
                extra += [stats_of(ITEMS[6000 + 100 * (grade - 1) + kind], orb) for kind in (5, 4, 6, 7)[:orbs]]
            if k < self.pets:
                star = 5 if k < self.pets - 4 else 4
                pet = level_by(
                    PET_LEVELS,
                    lambda r: r["expFive" if star == 5 else "expFour"],
                    self.pet_exp / min(6, self.pets),
                    min(80, self.level),
                    1,
                )
                first, more = (RULES["pets"][f"star{star}{what}"] for what in ("", "_level"))
                extra.append([a + b * (pet - 1) for a, b in zip(first, more)])
            for point in MERIDIANS.values():
                done = (self.rounds + 3 - point["type"]) // 3
                if point["nature"] in FLAT and done:
                    gain = [0] * 4
                    gain[FLAT[point["nature"]]] = sum(point["arr_value"][:done])
                    extra.append(gain)
            stats = [sum(s) for s in zip(stats, *extra)]
            share = self.shares(id, team, k)
            if self.level >= 10:
                quality = (
                    2
                    if self.level < 18
                    else 3
                    if self.level < 32 or k > (self.level - 32) / 3
                    else 5
                    if self.level >= 50 and k < (self.level - 48) / 3
                    else 4
                )
                book = level_by(BOOK_LEVELS, lambda r: r["exp"][quality - 1], self.book_exp / 2 / self.places(), 40)
                worth = (RULES["books"]["value"][quality] + RULES["books"]["addition"][quality] * book) / 10000
                share[LIFE] += worth
                share[ATTACK] += worth
            stats = [s * (1 + x) for s, x in zip(stats, share)]
            out.append(Card(slot, *stats, (hero["skill"][cls], hero["angerSkill"][cls])))
            self.power += sum(
                s * w for s, w in zip(stats, (RULES["power"][n] for n in ("life", "atk", "pdef", "mdef")))
            )
        return out

    # ---------- what he gets ----------
    def pay(self, silver):
        self.silver += silver
        self.earned += silver

    def get(self, id):
        if id in self.heroes:
            self.soul += HEROES[id]["exp"]
        else:
            self.heroes[id] = [1, 0, 0]

    def draw(self, kind, first=False):
        """1 token, 2 small, 3 great."""
        self.great_draws += kind == 3
        odds = {int(s): p for s, p in RULES["recruit"][str(kind)].items()}
        star = self.luck.choices(list(odds), odds.values())[0]
        if first:
            star = kind + 2
        elif kind == 3 and self.great_draws % RULES["recruit"]["sure_five_every"] == 0:
            star = 5
        self.get(
            self.luck.choice(
                [
                    p["cardid"]
                    for p in POOLS.values()
                    if p["arr_zhaomu"][3 - kind] and HEROES[p["cardid"]]["star"][0] == star
                ]
            )
        )

    def gain_exp(self):
        p = RULES["fight_pay"]["exp"]
        self.exp += max(p["least"], round(p["per_level"] * self.level * (1 + (self.level / p["bend"]) ** 2)))
        while self.exp >= LEVELS[self.level]["exp"] and self.level < 90:
            self.exp -= LEVELS[self.level]["exp"]
            self.gold += GAINS[self.level]["coin"]
            self.level += 1
            self.heroes[1][0] = self.level
            self.take(GIFTS.get(self.level, {}))

    def take(self, things):
        self.gold += things.get(GOLD, 0)
        self.pay(things.get(SILVER, 0))
        self.buns += things.get(STAMINA_BUN, 0)
        self.pills += things.get(PILL, 0)

    def reward(self, stage, grade):
        silver, soul = stage[f"num{grade}"]
        self.pay(silver)
        self.soul += soul
        pills = RULES["drops"]["class_pills"]
        self.pills += pills["first"] + pills["per_level"] * LINE_UPS[stage["npc1"]]["level"]
        self.gain_exp()
        if grade > self.best.get(stage["id"], 0):
            self.best[stage["id"]] = grade
            field = FIELDS[stage["field"]]
            stars = sum(self.best.get(s, 0) for s in field["arr_battle"])
            for box in (1, 2, 3):
                if field.get(f"star{box}", 99) <= stars and (field["id"], box) not in self.boxes:
                    self.boxes.add((field["id"], box))
                    self.take(dict(zip(field[f"arr_reward{box}"], field[f"arr_num{box}"])))

    # ---------- what he spends ----------
    def train(self):
        """Hero souls to the lowest first, silver to the weakest set; several times a day."""
        team = self.line_up()
        while len(team) > 1:
            low = min(team[1:], key=lambda i: self.heroes[i][0])
            hero = self.heroes[low]
            cost = HERO_LEVELS[hero[0]]["exp"][HEROES[low]["star"][0] - 1]
            if hero[0] >= self.level or cost > self.soul:
                break
            self.soul -= cost
            hero[0] += 1
            hero[2] += cost
        star = equipment_star(self.level)
        for k, worn in enumerate(self.sets[: self.places()]):
            if star(k) > worn[0]:  # the furnace gives most of the silver back
                back = (
                    sum(STRENGTHEN[l + 1]["coin"][worn[0] - 1] for l in range(worn[1]))
                    * 4
                    * RULES["equipment"]["refund"]
                )
                self.strengthened -= back
                self.silver += back
                worn[:] = star(k), 0
        while self.level >= 3:
            worn = min(self.sets[: self.places()], key=lambda s: s[1])
            cost = STRENGTHEN[worn[1] + 1]["coin"][worn[0] - 1] * 4
            if (
                worn[1] >= 2 * self.level
                or cost > self.silver
                or self.strengthened + cost > self.earned * (0.58 if self.level >= 16 else 0.9)
            ):
                break
            worn[1] += 1
            self.silver -= cost
            self.strengthened += cost

    def grow(self):
        """The evening: classes, books, orbs, meridians, pets."""
        self.train()
        team = self.line_up()
        for id, hero in self.heroes.items():  # whoever left the line-up gives his training back
            if id not in team and id > 2:
                self.soul += hero[2]
                self.pills += sum(HEROES[id]["number1"][: hero[1]]) * 0.8
                hero[:] = 1, 0, 0
        while self.level >= 6:
            steps = [
                (HEROES[i]["number1"][self.heroes[i][1]], HEROES[i]["silver"][self.heroes[i][1]], i)
                for i in team
                if self.heroes[i][1] < (7 if i == 1 else 8)
                and self.heroes[i][0] >= CLASS_GATES[self.heroes[i][1] + 1]["level"][i > 2]
            ]
            if not steps or min(steps)[0] > self.pills or min(steps)[1] > self.silver:
                break
            pills, silver, id = min(steps)
            self.pills -= pills
            self.silver -= silver
            self.heroes[id][1] += 1
        income, self.earned_before = self.earned - self.earned_before, self.earned
        if self.level >= 10:
            exp = RULES["books"]["exp_a_day"] * self.level
            self.book_exp += exp
            self.silver -= min(self.silver, exp * 12)
        if self.level >= 16:
            spent = min(self.silver, income * 0.15)
            self.silver -= spent
            self.orb_exp += spent / RULES["orbs"]["silver_per_exp"]
        while self.level >= OPENS[8][0] and self.rounds < 150:
            points = [p for p in MERIDIANS.values() if p["type"] == self.rounds % 3 + 1]
            stars, silver = (sum(p[c][self.rounds // 3] for p in points) for c in ("arr_star", "arr_coin"))
            if self.stars_spent + stars > sum(self.best.values()) or silver > self.silver:
                break
            self.stars_spent += stars
            self.silver -= silver
            self.rounds += 1
        if self.level >= OPENS[13][0]:
            self.pet_day = self.pet_day or self.day
            self.pet_exp += RULES["pets"]["exp_a_day"]
            self.pets = min(10, 1 + (self.day - self.pet_day) // 4)

    # ---------- his day ----------
    def play(self):
        self.day += 1
        stamina = RULES["stamina"]["cap"] + RULES["stamina"]["inn_rest"]
        if self.day > 1:
            stamina += (0 if self.once else 80) + RULES["stamina"]["item_4007"]
        for source in RULES["income"]:
            if self.level >= source["from"] and not (source.get("evening") and self.once):
                self.gold += source.get("gold", 0)
                self.pay(ladder(source["silver"], self.level) if "silver" in source else 0)
                self.pills += ladder(source["items"], self.level) if "items" in source else 0
        if str(self.day) in RULES["start"]["joins"]:
            self.get(RULES["start"]["joins"][str(self.day)])
        for _ in range(2):
            self.draw(1)
        self.new = self.starred = self.lost = 0
        self.tries = {}
        while stamina >= 5 or self.buns:
            if stamina < 5:
                stamina += RULES["stamina"]["item_4007"]
                self.buns -= 1
                continue
            if not self.one_fight():
                continue  # a lost fight costs nothing
            stamina -= 5
            if self.level >= 5 and not self.drawn:
                self.drawn = True
                self.draw(2, first=True)
                self.draw(3, first=True)
            if self.new % 4 == 3:
                self.train()
        if self.level >= 5 and self.day > 1:
            self.draw(2)
            if self.day % 2 == 0:
                self.draw(3)
        while self.gold >= 2680:
            self.gold -= 2680
            for _ in range(10):
                self.draw(3)
        self.grow()
        self.cards()
        self.quiet = 0 if self.new + self.starred else self.quiet + 1
        self.still = 0 if self.new else self.still + 1
        self.longest, self.gap = max(self.longest, self.quiet), max(self.gap, self.still)

    def one_fight(self):
        """A new stage if it can be won, else a missing star, else a sweep of the furthest stage. False when lost."""

        def won(stage, grade):
            key = stage["id"], grade
            if self.tries.get(key, 0) >= 3:
                return None
            if fight(self.cards(), foes(stage, grade)):
                self.reward(stage, grade)
                return True
            self.tries[key] = self.tries.get(key, 0) + 1
            self.lost += 1
            return False

        stage = STAGES[self.next]
        if self.lost < 6 and self.level >= FIELDS[stage["field"]]["level"] and self.best.get(stage["id"], 0) == 0:
            result = won(stage, 1)
            if result:
                self.next = min(self.next + 1, len(STAGES) - 1)
                self.new += 1
            if result is not None:
                return result
        if self.lost < 6:
            for stage in STAGES[max(0, self.next - 60) : self.next]:
                grade = self.best[stage["id"]] + 1
                result = won(stage, grade) if grade <= stage["star"] else None
                if result:
                    self.starred += 1
                if result is not None:
                    return result
        stage = next(s for s in reversed(STAGES[: max(1, self.next)]) if s["number"] > 60 or s is STAGES[0])
        self.reward(stage, max(1, self.best.get(stage["id"], 1)))
        return True


def foes(stage, grade):
    line_up = LINE_UPS[stage["npc1"]]
    life, attack, defence = (s / 1000 for s in line_up["strength"][grade - 1])
    out = []
    for slot in range(1, 7):
        if card := CARDS.get(line_up.get(f"npc{slot}")):
            base = card["base"]
            out.append(
                Card(
                    slot,
                    base[0] * life,
                    base[1] * attack,
                    base[2] * defence,
                    base[3] * defence,
                    (card["skill"][0], card["angerSkill"][0]),
                    slot in line_up.get("pos", []),
                )
            )
    return out


def weigh():
    """Tries each field's foes on what players have at their level."""
    teams = {}
    for seed in range(1, 5):
        player = Player(seed, False)
        rise = player.gain_exp

        def risen(player=player, rise=rise):
            before = player.level
            rise()
            if player.level != before:
                teams.setdefault(player.level, []).append(
                    [
                        (c.slot, c.full, c.attack, c.defence, c.magic, [s["id"] for s in c.skills])
                        for c in player.cards()
                    ]
                )

        player.gain_exp = risen
        while player.day < 200 and player.level < 90:
            player.play()
    weights = world_data("weights")
    for field in FIELDS.values():
        stages = [s for s in STAGES if s["field"] == field["id"]][:-1]
        level = LINE_UPS[stages[len(stages) // 2]["npc1"]]["level"]
        if level < 15:
            continue  # the first fields are meant to be easy
        low, high = 0.3, 3
        for _ in range(9):
            times, won = (low * high) ** 0.5, 0
            for stage in stages * 4:
                level = LINE_UPS[stage["npc1"]]["level"]
                own = random.choice(teams[min(teams, key=lambda l: abs(l - level))])
                others = foes(stage, 1)
                for card in others:
                    card.life, card.full, card.attack, card.defence, card.magic = (
                        x * times for x in (card.life, card.full, card.attack, card.defence, card.magic)
                    )
                won += fight([Card(*c) for c in own], others) > 0
            low, high = (times, high) if won > len(stages) * 2 else (low, times)
        weights[str(field["id"])] = round(weights.get(str(field["id"]), 1) * times * 0.96, 3)
        print(field["id"], field["name"], weights[str(field["id"])])
    with open(os.path.join(WORLD, "weights.json"), "w", encoding="utf8") as f:
        f.write("{\n" + ",\n".join(f"  {json.dumps(k)}: {v}" for k, v in weights.items()) + "\n}\n")


def main():
    if "--weigh" in sys.argv:
        weigh()
        return
    once = "--once" in sys.argv
    if "--many" in sys.argv:
        many(int(sys.argv[sys.argv.index("--many") + 1]), once)
        return
    player = Player(7, once)
    print("day level  stage  new stars lost   power   silver   gold  heroes (star)  level/class")
    while player.day < 60:
        player.play()
        if player.day <= 14 or player.day % 3 == 0:
            team = player.line_up()
            heroes = [player.heroes[i] for i in team]
            print(
                f"{player.day:3} {player.level:4}  {STAGES[player.next]['id']} {player.new:4} {player.starred:4} {player.lost:4} {player.power:8.0f} {player.silver:9.0f} {player.gold:5} "
                f" {'/'.join(str(HEROES[i]['star'][player.heroes[i][1]]) for i in team):13} {sum(h[0] for h in heroes) / len(heroes):5.1f}/{sum(h[1] for h in heroes) / len(heroes):.1f}"
            )
    print("days without a new stage or star, at most:", player.longest, " without a new stage:", player.gap)


def many(count, once):
    seen, players = {}, []
    for seed in range(1, count + 1):
        player = Player(seed, once)
        while player.day < 60:
            player.play()
            if player.day in (1, 3, 7, 14, 30, 60):
                seen.setdefault(player.day, []).append((player.level, STAGES[player.next]["id"], round(player.power)))
        players.append(player)
    print("longest time without a new stage or star, in days:", sorted(p.longest for p in players))
    print("longest time without a new stage:", sorted(p.gap for p in players))
    for day, rows in seen.items():
        level, stage, power = zip(*rows)
        print(
            f"day {day}: level {min(level)} - {max(level)}  stage {min(stage)} - {max(stage)}  power {min(power)} - {max(power)}"
        )


if __name__ == "__main__":
    main()
