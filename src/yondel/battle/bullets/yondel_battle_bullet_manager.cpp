/*
 * Creates the shots of a battle and drives them frame by frame. CreateBullet has Make pick the
 * concrete kind from the skill's bullet type, appends it to BulletList, which owns it, and then
 * announces it through onBulletCreated. OnUpdate advances the listed bullets and afterwards drops
 * those that have ended.
 */
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"

#include "yondel/battle/bullets/bullet_kinds.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"

#include "engine/log.h"
#include "engine/scene.h"

namespace yondel {
namespace {

BulletKinds::Bullet Make(const BulletKinds::Shot& shot)
{
    using enum YondelBattleBulletType;
    switch (shot.skill->bulletType) {
    case Straight:
    case Sniper:
        return BulletKinds::StraightLine(shot);
    case ShotGun:
        return BulletKinds::ShotGun(shot);
    case ShortBeam:
        return BulletKinds::ShortBeam(shot);
    case HomingStraight:
        return BulletKinds::Homing(shot);
    case AreaAroundSelf:
        return BulletKinds::Area(shot);
    case TransformStaright:
        return BulletKinds::TransformStraightLine(shot);
    case LaserBeam:
        return BulletKinds::LaserBeam(shot);
    case TopAttack:
        return BulletKinds::TopAttack(shot);
    case MoveLaserBeam:
        return BulletKinds::MoveLaserBeam(shot);
    case Rush:
        return BulletKinds::RushStraight(shot);
    case TunderBolt:
        return BulletKinds::BloodThunder(shot);
    default:
        // Types without a case of their own fly as a parabola.
        return BulletKinds::Parabola(shot);
    }
}

} // namespace

void YondelBattleBulletManager::OnUpdate()
{
    // The loop reads the list's size anew on each pass, so a bullet created by another one's
    // update still gets its first update in the same frame.
    const float seconds = Scene::Current().time.delta;
    // No iterators: a bullet may create others during its update.
    for (std::size_t i = 0; i < BulletList.size(); ++i) Guard("bullet", [&] { BulletList[i]->RequestUpdate(seconds); });
    // Removal waits until the loop is over, so that no index shifts while bullets are updated.
    std::erase_if(BulletList, [](const auto& bullet) { return !bullet->Active(); });
}

YondelBattleBulletBase& YondelBattleBulletManager::CreateBullet(YondelBattleBattleData& ownerData,
    Row<YondelBattleSkillData> skillData, Row<YondelBattlePartsData> partsData, Vec3 startPosition, Vec3 direction,
    Vec3 targetPosition, YondelBattleBattleData* targetData, bool isLocalBullet)
{
    // The reference points to the bullet itself, not to its slot in the list, so it survives when
    // the list grows.
    YondelBattleBulletBase& made = *BulletList.emplace_back(
        Make({&ownerData, skillData, partsData, startPosition, direction, targetPosition, targetData, isLocalBullet}));
    onBulletCreated(made);
    return made;
}

} // namespace yondel
