#!/usr/bin/env python3
"""Writes the gifts of the monthly sign-in: a hero's soul every few days, his month through."""
from table import write

DAYS = (31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31)
HEROES = (209, 202, 218, 301, 205, 212, 224, 216, 227, 306, 222, 215)  # whose souls a month brings
GUESTS = (10, 405, 454, 513, 518, 502, 407, 459, 523, 510, 529, 461)  # who comes himself, in its middle
GIFTS = [(7, 2, 20000), (12, 4012, 20), (7, 1, 20), (12, 53, 5), None, (7, 4007, 2), (12, 55, 5), (7, 4016, 2), (7, 4088, 5), None,
         (7, 2, 50000), (12, 4012, 40), (7, 1, 30), GUESTS, None, (7, 4008, 2), (12, 4091, 10), (7, 4016, 3), (7, 4003, 1), None,
         (7, 2, 80000), (12, 4012, 60), (7, 1, 50), (7, 4004, 1), None, (7, 4088, 10), (12, 56, 2), (7, 4001, 1), (7, 4002, 1), None, (7, 1, 100)]


def gift_of(day, days):
    """The shortest month has its golden key two days earlier than the others."""
    return GIFTS[28] if (day, days) == (27, 28) else GIFTS[day - 1]


def vip(day):
    """From which VIP level on an odd day counts twice; it rises to 11."""
    return 0 if day % 2 == 0 else min((day + 1) // 2, 9) if day < 19 else 10 if day < 23 else 11


def main():
    rows = []
    for month, days in enumerate(DAYS, 1):
        for day in range(1, days + 1):
            gift = gift_of(day, days) or (5, HEROES[month - 1], 2)
            type, id, n = (8, GUESTS[month - 1], 1) if gift is GUESTS else gift
            rows.append(dict(id=len(rows) + 1, month=month, time=day, type=type, itemid=id, num=n, vip=vip(day)))
    write("data_yueqian_yueqian", "A day's gift of the monthly sign-in; from `vip` on it counts twice (tools/tables/calendar_gifts.py).", {
        "id": "int", "month": "int 1..12", "time": "int 1..31", "type": "int 1..15", "itemid": "int -> thing(type)", "num": "int", "vip": "int 0..16"}, rows)


if __name__ == "__main__":
    main()
