#!/usr/bin/env python3
"""Draws the icons of yondel battles into content/UI/. Change this script, run it, and commit what it writes too."""
from menu_signs import eye, person, swords, thumb, walker
from map_signs import badge, exclaim, plain, skull
from sign_sheet import *

VIOLET = (200, 140, 255)

acorn = union(lambda x, y: max(disc(34, 56, 34)(x, y), disc(66, 56, 34)(x, y)), polygon(38, 74, 62, 74, 50, 94))
cap = union(cut(disc(50, 46, 30), box(0, 46, 100, 100, 0)), stroke(4, 50, 18, 56, 6))
pumpkin = cut(union(disc(34, 58, 25), disc(66, 58, 25), disc(50, 58, 29)), stroke(1.5, 40, 36, 36, 82), stroke(1.5, 60, 36, 64, 82))
stalk = stroke(5, 50, 30, 58, 12)
needle = union(polygon(88, 10, 72, 18, 82, 28), stroke(3, 78, 20, 18, 80), stroke(3, 14, 70, 30, 86))
bullet = union(box(38, 34, 62, 84), disc(50, 34, 12), polygon(38, 34, 62, 34, 50, 8))
bullets = union(*(moved(bullet, dx, 0, 0.62) for dx in (-24, 0, 24)))
cross = union(ring(50, 50, 30, 7), *(stroke(3.5, *line) for line in ((50, 6, 50, 34), (50, 66, 50, 94), (6, 50, 34, 50), (66, 50, 94, 50))))
arrow_up = union(stroke(9, 50, 88, 50, 36), polygon(50, 6, 84, 46, 16, 46))
horns = union(polygon(90, 50, 50, 22, 50, 78), stroke(7, 12, 34, 44, 34), stroke(7, 4, 50, 44, 50), stroke(7, 12, 66, 44, 66))
shield = polygon(50, 8, 86, 20, 82, 58, 50, 92, 18, 58, 14, 20)
clock = cut(disc(50, 50, 40), stroke(4, 50, 25, 50, 52, 68, 62))
turn = union(cut(ring(50, 50, 32, 11), box(52, -10, 110, 44)), polygon(46, 2, 74, 18, 46, 34))
heart = union(disc(32, 36, 19), disc(68, 36, 19), polygon(15, 46, 85, 46, 50, 88))
drop = union(disc(50, 62, 26), polygon(50, 10, 72, 50, 28, 50))
flag = union(stroke(5, 26, 8, 26, 94), polygon(30, 12, 86, 30, 30, 50))
corners = union(*(stroke(5, x, 8 + 84 * (y > 50) + (18 if y < 50 else -18), x, y, x + (18 if x < 50 else -18), y)
                  for x in (8, 92) for y in (8, 92)))
eyes = union(disc(34, 40, 7), disc(66, 40, 7))
smile = union(eyes, cut(disc(50, 52, 26), box(0, 0, 100, 56)))
sorrow = union(eyes, cut(ring(50, 84, 20, 7), box(0, 78, 100, 110)), moved(drop, 26, 8, 0.24))
hand = union(box(32, 46, 70, 86, 14), stroke(7, 22, 50, 40, 72), *(
    stroke(5.5, x, y, 37 + i * 9, 56) for i, (x, y) in enumerate(((32, 22), (45, 14), (59, 16), (73, 25)))))
wave = union(hand, *(cut(ring(50, 56, r, 5), polygon(50, 56, 130, 10, 130, 130, -40, 130, -40, -60, 56, -60)) for r in (46, 57)))
sight = union(ring(50, 50, 34, 3), disc(50, 50, 3), *(
    stroke(1.6, *line) for line in ((50, 6, 50, 24), (50, 76, 50, 94), (6, 50, 24, 50), (76, 50, 94, 50))))

# The ink on the screen of a blinded player.
blot = union(disc(50, 50, 30), disc(31, 36, 15), disc(70, 33, 13), disc(72, 62, 16), disc(36, 70, 14), disc(52, 24, 10),
             stroke(3, 50, 50, 88, 20), disc(89, 19, 5), stroke(3, 50, 50, 10, 58), disc(9, 58, 6), stroke(3, 50, 50, 58, 92),
             disc(59, 92, 5), disc(17, 18, 4), disc(90, 82, 4), disc(20, 86, 3))


def sign(shape, color=WHITE):
    return outlined(shape, color)


SIGNS = {
    # Weapons and skills of yondels.
    "skill_acorn": sign(acorn, AMBER) + sign(cap, GREEN), "skill_pumpkin": sign(stalk, GREEN) + sign(pumpkin, (240, 150, 60)),
    "skill_needle": sign(needle, BLUE), "skill_hop": sign(arrow_up, GREEN), "skill_charge": sign(horns, RED), "fire": sign(bullets),
    # Conditions: buffs and debuffs.
    "condition_attack": badge(moved(swords, scale=0.7), AMBER), "condition_defense": badge(moved(shield, scale=0.6), BLUE),
    "condition_cooltime": badge(moved(clock, scale=0.7), GREEN), "condition_reloadtime": badge(moved(turn, scale=0.7), GREEN),
    "condition_speed": badge(moved(horns, scale=0.62), GREEN), "condition_blind": badge(moved(eye, scale=0.7), VIOLET),
    "condition_regenerate": badge(moved(heart, scale=0.6), GREEN), "condition_poison": badge(moved(drop, scale=0.65), VIOLET),
    # The sight and the marks of the auto-aim.
    "lock_off": [(lambda x, y: corners(x, y) - 2, NIGHT, 0.6), (corners, WHITE, 1)],
    "lock_on": [(lambda x, y: corners(x, y) - 2, NIGHT, 0.6), (corners, RED, 1), (disc(50, 50, 7), RED, 1)],
    "sight": [(lambda x, y: sight(x, y) - 1.5, NIGHT, 0.4), (sight, WHITE, 1)],
    "hit": [(union(*(stroke(3, *line) for line in ((16, 16, 34, 34), (84, 16, 66, 34), (16, 84, 34, 66), (84, 84, 66, 66)))), RED, 1)],
    "pointer": sign(polygon(50, 12, 88, 84, 50, 64, 12, 84)),
    "edge": sign(polygon(92, 50, 40, 20, 52, 50, 40, 80), GOLD),
    "aim": sign(cross), "scope": sign(eye),
    # Conquest areas, and the badges of enemies and bosses.
    "area_none": badge(moved(flag, scale=0.62), (110, 120, 140)), "area_ally": badge(moved(flag, scale=0.62), (39, 123, 168)),
    "area_enemy": badge(moved(flag, scale=0.62), (185, 66, 63)), "area_ring": [(ring(50, 50, 46, 7), WHITE, 1)],
    "face_enemy_bg01": badge(star(5, 30, 13), RED), "face_boss_icon01": badge(skull, RED),
    "barrier": [(disc(50, 50, 46), BLUE, 0.25), (ring(50, 50, 45, 5), BLUE, 1)],
    # The stamps that players send.
    "stamp_attack": badge(moved(swords, scale=0.72), RED), "stamp_defend": badge(moved(shield, scale=0.6), BLUE),
    "stamp_help": badge(exclaim, GOLD, NIGHT), "stamp_thanks": badge(moved(heart, scale=0.6), (242, 127, 165)),
    "stamp_good": badge(moved(thumb, scale=0.62), GREEN), "stamp_follow": badge(moved(walker, scale=0.62), NAVY),
    "stamp_leader": badge(moved(person, scale=0.6), AMBER), "stamp_flag": plain(flag, GOLD),
    "stamp_hello": badge(moved(smile, scale=0.9), GOLD, NIGHT), "stamp_sorry": badge(moved(sorrow, scale=0.9), BLUE, NIGHT),
    "stamp_goodbye": badge(moved(wave, scale=0.66), AMBER),
}

if __name__ == "__main__":
    sheet = Sheet(1024)
    for i, (name, layers) in enumerate(SIGNS.items()):
        sheet.draw(name, layers, 2 + i % 10 * 100, 2 + i // 10 * 100, 96, 96)
    sheet.save("UI/BattleSigns")

    sheet = Sheet(512)
    sheet.draw("blot", [(blot, NIGHT, 0.95)], 0, 0, 512, 512)
    sheet.save("UI/Parts_YondelBattle/blot", as_atlas=False)
