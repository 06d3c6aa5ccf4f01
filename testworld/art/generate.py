#!/usr/bin/env python3
"""Writes the small world's models, clips, effects, pictures, action files and area, and the characters that have the
players' portraits, into testworld/content, where they are checked in.

    testworld/art/generate.py [PART...]     all parts when none is named
"""
import sys

import area
import emotions
import facilities
import fishing
import icons
import maps
import monster
import people
import yondel
import yondel_battle
import yondel_shots
from files import write_lines


# Fighters who are thrown, lie or are stunned show the motions of a blow, a fall and lying dead.
BORROWED = {570: 560, 572: 590, 573: 591, 575: 560, 577: 590, 578: 591, 580: 560, 583: 560, 610: 590, 611: 591}


def save_actions():
    """Writes the action files. Each action plays the motion with the same number, except for the borrowed ones."""

    def row(motions, action, motion):
        return f"b,{action},{motion},{int(motions[motion][1])},,1,-1"

    def rows(motions, numbers):
        return [row(motions, number, number) for number in numbers]

    for name, motions in (
        ("CHARA", people.MOTIONS),
        ("NPC", people.MOTIONS),
        ("MOB", monster.MOTIONS),
        ("YONDEL", yondel.MOTIONS),
    ):
        write_lines(
            f"Action/ACT_FIELD_{name}_COMMON.txt", rows(motions, [number for number in motions if number < 500])
        )
    for name, motions, borrowed in (
        ("CHARA", people.MOTIONS, BORROWED),
        ("MOB", monster.MOTIONS, BORROWED),
        ("YONDEL", yondel.MOTIONS, {}),
    ):
        write_lines(
            f"Action/ACT_BATTLE_{name}_COMMON.txt",
            rows(motions, [number for number in motions if number >= 500])
            + [row(motions, *pair) for pair in borrowed.items()],
        )
    write_lines("Action/ACT_BATTLE_YONDELBATTLE_COMMON.txt", rows(yondel_battle.MOTIONS, yondel_battle.MOTIONS))
    write_lines("Action/ACT_CHARA_PREVIEW.txt", rows(people.MOTIONS, [0, 300, 500]))
    write_lines("Action/ACT_CHARA_PREVIEW_DRAMA.txt", rows(people.MOTIONS, [0, 300, 500]))
    write_lines("Action/ACT_CHARA_EVENT.txt", rows(people.MOTIONS, [0, 10, 50]))
    write_lines("Action/ACT_YONDEL_PREVIEW.txt", rows(yondel.MOTIONS, [0]))


PARTS = {
    "people": people.save,
    "monster": monster.save,
    "yondel": yondel.save,
    "yondel_battle": yondel_battle.save,
    "area": area.save,
    "facilities": facilities.save,
    "fishing": fishing.save,
    "maps": maps.save,
    "emotions": emotions.save,
    "icons": icons.save,
    "yondel_shots": yondel_shots.save,
    "actions": save_actions,
}
if not set(sys.argv[1:]) <= set(PARTS):
    sys.exit(f"{__doc__}\nThe parts are: {' '.join(PARTS)}")
for part in sys.argv[1:] or PARTS:
    PARTS[part]()
