/*
 * Stores effects in lists by id so that ended ones can be reused. A lookup prefers a dormant
 * effect and otherwise clones a playing one, adding the clone to the same list. UpdateList removes
 * effects that have been dormant too long, and ForceDormancy ends those in use.
 */
#include "field/effects/effect_cache.h"

#include "core/game_time.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/effect_controller.h"

#include <algorithm>

namespace yondel {

void EffectCasheController::AddCasheObject(EffectController& effect)
{
    effect.IsCashe = true;
    casheDictionary[effect.EffectId].emplace_back(&effect);
}

EffectController* EffectCasheController::GetCacheObjectOrInstantiate(int id)
{
    const auto found = casheDictionary.find(id);
    if (found == casheDictionary.end()) return nullptr;
    const EffectController* playing = nullptr;
    for (const auto& effect : found->second) {
        if (!effect || effect->IsDeleted()) continue;
        if (effect->IsDormancy()) return effect.Get();
        // An effect that is playing its finish is neither reused nor cloned.
        if (!effect->IsDormancyRequest()) playing = effect.Get();
    }
    if (!playing) return nullptr;
    EffectController& clone = playing->Clone();
    AddCasheObject(clone);
    return &clone;
}

void EffectCasheController::UpdateList()
{
    const std::uint64_t now = UnixTime::Now();
    for (auto& [id, effects] : casheDictionary) {
        for (const auto& effect : effects) {
            // The start time is set on becoming dormant, so dormancy is tested first. With a limit
            // of 5000, an effect dormant for 5000 ms stays and one dormant for 5001 ms goes.
            if (effect && effect->IsDormancy() && now - effect->DormancyStartTime() > effect->DormancyLimitTime())
                effect->RequestDelete();
        }
        // RequestDelete marks the effect as deleted at once, so it leaves the list in this same
        // pass.
        std::erase_if(effects, [](const auto& effect) { return !effect || effect->IsDeleted(); });
    }
}

void EffectCasheController::ForceDormancy(EffectDeleteType deleteType, std::span<const int> layers)
{
    for (auto& [id, effects] : casheDictionary) {
        // Null references are removed first because the loop below dereferences each entry.
        std::erase_if(effects, [](const auto& effect) { return !effect || effect->IsDeleted(); });
        for (const auto& effect : effects) {
            // An effect without a transform controller cannot be marked persistent, so it is not
            // spared.
            const bool spared = deleteType == EffectDeleteType::PresistentEffectExclusion && effect->myTransformCtrl &&
                                effect->myTransformCtrl->isPresistentEffect;
            if (!spared && (layers.empty() || std::ranges::count(layers, effect->object.layer) > 0))
                effect->RequestForceDormancy();
        }
    }
}

} // namespace yondel
