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


def save_actions():
    """Writes the action files. Each action plays the motion with the same number."""

    def rows(motions, numbers):
        return [f"b,{number},{number},{int(motions[number][1])},,1,-1" for number in numbers]

    for name, motions in (
        ("CHARA", people.MOTIONS),
        ("NPC", people.MOTIONS),
        ("MOB", monster.MOTIONS),
        ("YONDEL", yondel.MOTIONS),
    ):
        write_lines(
            f"Action/ACT_FIELD_{name}_COMMON.txt", rows(motions, [number for number in motions if number < 500])
        )
    for name, motions in (("CHARA", people.MOTIONS), ("MOB", monster.MOTIONS), ("YONDEL", yondel.MOTIONS)):
        write_lines(
            f"Action/ACT_BATTLE_{name}_COMMON.txt", rows(motions, [number for number in motions if number >= 500])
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
