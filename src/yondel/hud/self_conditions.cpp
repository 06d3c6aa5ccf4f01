/*
 * Turns the conditions acting on the player's yondel into what the HUD shows and into the weapons'
 * speed factors. Begin resets the factors and icons. Update then derives everything from the
 * current condition list: the factors, the blinding images, the icons and one screen effect.
 * Blinding images are pooled and fade out by themselves, while the screen effect is kept in a
 * handle and replaced only when its id changes.
 */
#include "yondel/hud/self_conditions.h"

#include "core/ui_utility.h"
#include "field/effects/effect_root_controller.h"
#include "ui/widgets.h"
#include "yondel/battle/fighters/yondel_battle_condition_info.h"
#include "yondel/hud/buttons/ui_yondel_battle_hud_skill_button.h"
#include "yondel/hud/small_widgets.h"

namespace yondel {
namespace {

using Self = YondelBattleSelfConditions;

// Keeps the shared factors above zero, however strong the conditions are.
constexpr float minReducRate = 0.1f;

bool Blinds(Row<YondelBattleConditionData> condition)
{
    return std::ranges::any_of(condition->conditionEffectList,
        [](const auto& effect) { return effect.effectType == enum_yondelbattle_condition_effect_type::blind; });
}

} // namespace

Self::YondelBattleSelfConditions() = default;

void Self::Begin()
{
    // The factors are static and outlive this object, so without this reset they would carry over
    // from earlier use.
    CTReducRate = RTReducRate = 1;
    buffIconList.Clear();
}

void Self::Update(const YondelBattleConditionInfo& info, std::span<const Ref<UIYondelBattleHUDSkillButton>> weapons)
{
    using enum enum_yondelbattle_condition_effect_type::type;
    // Only the shared factor is limited: at a rate of 0.05 it becomes 0.1, while the weapons are
    // told 0.05.
    for (const auto& [type, rate] : {std::pair{cooltime, &CTReducRate}, {reloadtime, &RTReducRate}}) {
        *rate = std::max(info.CurrentConditionRate(type), minReducRate);
        for (const auto& weapon : weapons) weapon->OnChangeBuff(type, info.CurrentConditionRate(type));
    }

    const auto& acting = info.actingConditionList;
    const auto blinding = std::ranges::find_if(acting, Blinds);
    ShowBlindness(blinding != acting.end() ? *blinding : nullptr);

    buffIconList.Show(acting, buffIconTemplate, *buffIconTable);
    // The comparison below is strict, so the earliest condition wins a tie: of the priorities 2, 5
    // and 5, the second is taken. Conditions without a screen effect do not compete.
    Row<YondelBattleConditionData> strongest;
    for (const Row<YondelBattleConditionData> condition : acting)
        if (condition->screenEffect != 0 && (!strongest || condition->effectPriority > strongest->effectPriority))
            strongest = condition;
    UpdateScreenEffect(strongest);
}

/// Without a condition, the blindness fades out.
void Self::ShowBlindness(Row<YondelBattleConditionData> condition)
{
    if (!condition) {
        // May be repeated on each update, because FadeOut only lowers the remaining time to zero
        // and does not restart a fade in progress.
        for (const auto& overlay : textureEffectInstances)
            if (overlay && overlay->object.Active()) overlay->FadeOut();
        return;
    }
    // The wanted number is known only once an image exists, so the loop starts with one and then
    // takes the count from it. A count of 3 gives three passes.
    for (int shown = 0, wanted = 1; shown < wanted; ++shown) {
        auto* overlay = FreeOverlay();
        if (!overlay) return;
        wanted = overlay->EffectCount();
        overlay->Setup(condition);
        // Also marks the image as taken; if it stayed inactive, the next pass would get the same
        // one from FreeOverlay.
        overlay->object.SetActive(true);
    }
}

/// An image that has faded out, or a new one.
UIYondelBattleConditionTextureEffect* Self::FreeOverlay()
{
    for (const auto& overlay : textureEffectInstances)
        if (overlay && !overlay->object.ActiveSelf()) return overlay.Get();
    auto* made = UIUtility::InstantiateGetComponent(screenBuffEffectRootObj, textureEffectTemplates);
    textureEffectInstances.emplace_back(made);
    return made;
}

void Self::UpdateScreenEffect(Row<YondelBattleConditionData> condition)
{
    const std::uint32_t id = condition ? condition->screenEffect : 0;
    // Stores the new id and compares the old one in one step. If 7 follows 7, the effect keeps
    // running; if 0 follows 7, it is released and nothing replaces it.
    if (std::exchange(currentScreenBuffEffectId, id) == id) return;
    buffScreenEffectCtrl.Release();
    if (id == 0) return;
    EffectRootController::CreateOneShotUIEffect(
        {.id = static_cast<int>(id), .loop = true}, buffScreenEffectCtrl.Expect([this](EffectController& effect) {
            effect.transform.SetPosition(screenBuffEffectRootObj->transform.Position());
        }));
}

} // namespace yondel
