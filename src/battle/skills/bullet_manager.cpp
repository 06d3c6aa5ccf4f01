/*
 * Owns the bullets in BulletList: each update moves them by the frame's time and then drops the
 * finished ones.
 */
#include "battle/skills/bullet_manager.h"

#include "field/objects/yondel_object_data.h"
#include "protocol/enums.h"

#include "engine/scene.h"

namespace yondel {

void BulletManager::OnUpdate()
{
    const float seconds = Scene::Current().time.delta;
    for (const auto& bullet : BulletList) bullet->OnUpdate(seconds);
    std::erase_if(BulletList, [](const auto& bullet) { return !bullet->IsActive(); });
}

BulletBase* BulletManager::CreateBullet(YondelObjectData& caster, const SkillData& skill, const SkillActionData& action,
    YondelObjectData* target, std::optional<Vec3> targetPosition)
{
    if (action.bulletType == enum_battle_bullet_type::world_point) {
        bool isPlaying = false;
        for (const auto& other : BulletList) {
            if (other->Action().bulletType != action.bulletType) continue;
            // Ends a different effect before `isPlaying` is read, so that it can't block the new
            // bullet. It leaves the list at the next OnUpdate.
            if (other->Action().bulletEffectID != action.bulletEffectID) other->RquestDelete();
            isPlaying |= other->IsActive();
        }
        if (isPlaying) return nullptr;
    }
    auto bullet = BulletBase::Make({&caster, &skill, &action, target, targetPosition});
    // The list keeps the ownership; the pointer is valid until the bullet is dropped.
    return bullet ? BulletList.emplace_back(std::move(bullet)).get() : nullptr;
}

} // namespace yondel
