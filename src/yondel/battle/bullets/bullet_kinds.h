#pragma once
#include "yondel/battle/bullets/yondel_battle_bullet_base.h"

namespace yondel {

/// Creates each kind of shot.
namespace BulletKinds {
using Shot = YondelBattleBulletBase::Shot;
using Bullet = std::unique_ptr<YondelBattleBulletBase>;

// Defined in flying_bullets.cpp:
Bullet StraightLine(const Shot& shot);
Bullet TransformStraightLine(const Shot& shot); // a wide shot
Bullet ShotGun(const Shot& shot);
Bullet ShortBeam(const Shot& shot);
Bullet RushStraight(const Shot& shot); // the shooter itself charges
// Defined in blast_bullets.cpp:
Bullet Parabola(const Shot& shot);
Bullet TopAttack(const Shot& shot); // drops from high above
Bullet Area(const Shot& shot);      // a ring around the shooter
Bullet BloodThunder(const Shot& shot);
// Defined in seeking_bullets.cpp:
Bullet Homing(const Shot& shot);
Bullet LaserBeam(const Shot& shot);
Bullet MoveLaserBeam(const Shot& shot);
} // namespace BulletKinds

} // namespace yondel
