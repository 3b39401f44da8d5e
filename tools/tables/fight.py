"""Fights out a battle by the rules of the tables, quickly and without a picture. simulate.py plays with it."""
import random

from table import read, world_data

RULES = world_data("rules")["fight"]
SKILLS, BUFFS = read("data_battleskill_battleskill"), read("data_buff_buff")
NORMAL, RAGE = 0, 1
# Kinds of buffs (data_buff_buff, effect)
CHANGED, SHIELDED, MENDED, LOSSES, STUNNED, SEALED, FROZEN, WOUNDED, NUMB = 1, 2, 3, (4, 5), 6, 7, 8, 11, 12
ATTACK, DEFENCES = 32, 82
STEALS, CLEANSES = 1, 2  # dType3 of a skill


class State:
    def __init__(self, buff, by):
        self.kind, self.left, self.bad = buff["effect"], buff["round"], buff["side"] == 2
        self.size = buff.get("value", 0) / 10000
        self.attribute = buff.get("arr_props", [0])[0]
        self.up = buff.get("arr_affect", [0])[0]
        self.amount = by.attack * self.size if self.kind == MENDED or self.kind in LOSSES else 0


class Card:
    def __init__(self, slot, life, attack, defence, magic, skills, boss=False):
        self.slot, self.life, self.full, self.attack, self.defence, self.magic = (
            slot,
            life,
            life,
            attack,
            defence,
            magic,
        )
        self.skills, self.boss, self.rage, self.states = [SKILLS[s] for s in skills], boss, RULES["rage_start"], []

    def has(self, kind):
        return any(s.kind == kind for s in self.states)

    def changed(self, attribute):
        """How an attribute stands: 1 is as it was."""
        return 1 + sum(
            s.size if s.up else -s.size for s in self.states if s.kind == CHANGED and s.attribute == attribute
        )

    def gain(self, rage):
        if rage < 0 or not self.has(NUMB):
            self.rage = max(0, min(RULES["rage_cap"], self.rage + rage))

    def heal(self, amount):
        if not self.has(WOUNDED):
            self.life = min(self.full, self.life + amount)


def alive(cards):
    return [c for c in cards if c.life > 0]


def column(card):
    return (card.slot - 1) % 3


def targets(kind, me, cards):
    """Whom a skill meets (dType1): one in front, the weakest, one behind, a column, a row, three, all."""
    nearest = lambda some: min(some, key=lambda c: (abs(column(c) - column(me)), c.slot))
    front = nearest([c for c in cards if c.slot <= 3] or cards)
    if kind == 1:
        return [front]
    if kind == 2:
        return [min(cards, key=lambda c: c.life)]
    if kind == 3:
        return [nearest([c for c in cards if c.slot > 3] or cards)]
    if kind == 4:
        return [c for c in cards if column(c) == column(front)]
    if kind == 5:
        return [c for c in cards if (c.slot <= 3) == (front.slot <= 3)]
    return random.sample(cards, min(3, len(cards))) if kind == 6 else cards


def strike(me, foe, skill, times):
    """One blow; 0 when it misses."""
    if random.random() > RULES["hit"]:
        return 0
    attack = me.attack * max(0.2, me.changed(ATTACK))
    defence = (foe.magic if skill["style"] else foe.defence) * max(0.2, foe.changed(DEFENCES))
    damage = max(attack * attack / (attack + RULES["defence"] * defence), RULES["floor"] * attack) * times
    if random.random() < RULES["crit"] + skill["value1"] / 10000:
        damage *= RULES["crit_times"]
    blocked = random.random() < RULES["block"]
    if blocked:
        damage *= RULES["block_times"]
    for state in foe.states:
        if state.kind == SHIELDED:
            damage *= 1 - state.size
    foe.life -= damage
    if random.random() < 0.5:
        foe.gain(RULES["rage_hit"])
    if blocked and foe.life > 0 and random.random() < RULES["counter"]:
        me.life -= foe.attack * RULES["counter_times"] * 0.6
    return damage


def act(me, own, foes):
    """A card's turn."""
    stopped, still = me.has(STUNNED), me.has(FROZEN)
    for state in list(me.states):
        if state.kind == MENDED:
            me.heal(state.amount)
        elif state.kind in LOSSES:
            me.life += state.amount
        state.left -= 1
        if state.left <= 0:
            me.states.remove(state)
    if me.life <= 0 or stopped:
        return
    angry = me.rage >= RULES["rage_full"] and not me.has(SEALED)
    if still and not angry:
        return
    skill = me.skills[RAGE if angry else NORMAL]
    power = 1 + 0.1 * (me.rage - RULES["rage_full"]) if angry else 1
    low, high = (x / 10000 * power for x in skill["dAttr1"])
    if angry:
        me.rage = 0
    else:
        me.gain(RULES["rage_attack"])
    if skill["type"]:
        met = alive(own) if skill["dType1"] == 7 else [min(alive(own), key=lambda c: c.life / c.full)]
        for friend in met:
            friend.heal(me.attack * low)
    else:
        met = []
        for foe in targets(skill["dType1"], me, alive(foes)):
            damage = strike(me, foe, skill, random.uniform(low, high))
            if damage:
                met.append(foe)
                foe.gain(min(0, skill["anger"]))
                if skill["dType3"] == STEALS:
                    me.heal(damage * skill["dAttr3"] / 10000)
    for friend in alive(own):
        friend.gain(max(0, skill["anger"]))
        if skill["dType3"] == CLEANSES:
            friend.states = [s for s in friend.states if not s.bad]
    for id in skill["buff"]:
        buff = BUFFS[id]
        side = alive(own if buff["side"] == 1 else foes)
        whom = (
            met
            if buff["target"] == 1
            else side
            if buff["target"] == 2
            else [min(side, key=lambda c: c.life / c.full)]
            if side
            else []
        )
        for card in whom:
            if random.random() < buff["prob"] / 10000 * (0.4 if card.boss and buff["prob"] < 10000 else 1):
                card.states.append(State(buff, me))


def fight(own, foes):
    """The round in which the own side wins, 0 when it loses or time runs out."""
    for number in range(1, RULES["rounds"] + 1):
        for slot in range(1, 7):
            for side, other in ((own, foes), (foes, own)):
                for card in side:
                    if card.slot == slot and card.life > 0:
                        act(card, side, other)
                if not alive(foes):
                    return number
                if not alive(own):
                    return 0
    return 0
