#!/usr/bin/env python3
"""Draws the icons and buttons of the feeds into content/UI/. Change this script, run it, and commit what it writes."""
from menu_signs import SIGNS, bars, chevron, house, sword, swords, walker
from sign_sheet import *

call = union(stroke(7, 50, 22, 50, 56), disc(50, 77, 8))
scroll = cut(box(20, 12, 80, 88, 8), *(stroke(3, 34, y, 66, y) for y in (32, 50, 68)))
flag = union(stroke(4, 24, 14, 24, 88), polygon(28, 16, 86, 34, 28, 54))
play = polygon(32, 20, 82, 50, 32, 80)

ICONS = {
    "feed_quest_icon01": (scroll, BLUE),
    "feed_quest_icon02": (flag, GREEN),
    "feed_quest_icon03": (SIGNS["clock"][0], GREEN),
    "feed_quest_icon04": (scroll, GOLD),
    "feed_quest_icon06": (cut(polygon(50, 6, 94, 50, 50, 94, 6, 50), moved(call, scale=0.7)), GOLD),
    "quest_icon05": (walker, GREEN),
    "quest_icon13": (star(5, 46, 20), GOLD),
    "feed_facility": (house, WHITE),
    "feed_parts": (walker, WHITE),
    "feed_smithing": (sword, WHITE),
    "feed_training": (SIGNS["hero"][0], WHITE),
    "feed_support": (SIGNS["party"][0], GREEN),
    "feed_raid": (SIGNS["monster"][0], WHITE),
    "feed_doom": (SIGNS["monster"][0], RED),
    "feed_war": (swords, RED),
    "feed_duel": (swords, GOLD),
    "feed_enigma": (star(4, 46, 16), BLUE),
    "leader": (polygon(12, 26, 32, 48, 50, 18, 68, 48, 88, 26, 80, 80, 20, 80), GOLD),
}
BUTTONS = {
    "feed_auto_off01": (play, NAVY),
    "feed_auto_on01": (play, AMBER),
    "feed_menu_off01": (bars, NAVY),
    "feed_execute_btn01": (mirrored(chevron), NAVY),
    "feed_fast_btn01": (union(moved(play, -20, scale=0.8), moved(play, 18, scale=0.8)), NAVY),
    "feed_reward_btn01": (SIGNS["present"][0], AMBER),
}

icons = Sheet(512)
for i, (name, icon) in enumerate(ICONS.items()):
    icons.draw(name, outlined(*icon), 2 + i % 5 * 100, 2 + i // 5 * 100, 96, 96)
for kind in ("01", "02", "03", "04"):  # the quest windows use the same icons
    icons.sprites["quest_icon" + kind] = icons.sprites["feed_quest_icon" + kind]
icons.save("UI/FeedSigns")

for name, (sign, ground) in BUTTONS.items():
    face = Sheet(96)
    face.draw(name, [(disc(50, 50, 50), NIGHT, 0.45), (disc(50, 50, 47), GOLD, 1), (disc(50, 50, 43), ground, 1),
                     (moved(sign, scale=0.6), WHITE, 1)], 0, 0, 96, 96)
    face.save("UI/_localize/Feed/" + name, as_atlas=False)
