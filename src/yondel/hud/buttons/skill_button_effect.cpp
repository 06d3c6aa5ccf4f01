/*
 * Keeps one looping effect per condition type on a button and swaps or recolours it as the
 * condition's rate changes. UpdateEffect picks an id and a colour from the master data, and Create
 * asks the root controller for the effect, which is placed, scaled and tinted in a callback. While
 * the layout is being edited only the handles are released; the ids and colours stay in the map,
 * from which the effects are made again.
 */
#include "yondel/hud/buttons/skill_button_effect.h"

#include "core/platform/platform_configs.h"
#include "field/effects/effect_root_controller.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

constexpr float scale_offset = 1.1f;

} // namespace

using Self = UIYondelBattleSkillButtonEffect;

Self::UIYondelBattleSkillButtonEffect() = default;

void Self::EffectContainer::Tint(EffectController& effect) const
{
    for (EffectInstance* part : effect.object.Below<EffectInstance>(true)) part->color = currentColor;
}

void Self::UpdateEffect(enum_yondelbattle_condition_effect_type::type type, float rate)
{
    const auto look = YondelBattleTableHelper::GetConditionFxData(static_cast<std::uint32_t>(type));
    if (!look) return;
    // A rate of 1.2 takes the buff effect, 0.8 the debuff effect, and exactly 1 gives id 0, for
    // which Create only releases the old effect.
    const std::uint32_t id = rate > 1 ? look->buffEffect : rate < 1 ? look->debuffEffect : 0;
    EffectContainer& container = buffEffectDict[type];
    container.currentColor = Color::Parse(rate > 1 ? look->buffEffectColor : look->debufEffectColor).value_or(Color());
    // With an unchanged id the running effect isn't restarted, only recoloured.
    const bool isNew = std::exchange(container.currentEffetId, static_cast<int>(id)) != static_cast<int>(id);
    if (isNew)
        Create(container);
    else if (container.ctrl)
        container.Tint(*container.ctrl.Get());
}

void Self::Create(EffectContainer& container)
{
    container.ctrl.Release();
    EffectRootController* root = EffectRootController::FindEffectRoot();
    if (container.currentEffetId == 0 || !root) return;
    root->CreateEffectToController({.id = container.currentEffetId, .loop = true},
        container.ctrl.Expect([this, &container](EffectController& effect) {
            EffectRootController::PlaceInInterface(effect, &transform);
            const Vec2 size(targetWidget->Width(), targetWidget->Height());
            // Compares diagonals: a button of 300 by 300 with a default of 150 by 150 gives 2 *
            // 1.1 = 2.2. The lower bound of 1 prevents a division by zero.
            const float scale = glm::length(size) / std::max(glm::length(Vec2(defaultWidget)), 1.0f) * scale_offset;
            effect.transform.SetLocalScale(Vec3(GlobalConstants::UI_EFFECT_SCALE_RATE * scale));
            UIUtility::SetLayer(&effect.object, object.layer);
            container.Tint(effect);
        }));
}

void Self::OnHUDEditoStart()
{
    for (auto& [type, container] : buffEffectDict) container.ctrl.Release();
}

void Self::OnHUDEditoEnd()
{
    for (auto& [type, container] : buffEffectDict) Create(container);
}

} // namespace yondel
