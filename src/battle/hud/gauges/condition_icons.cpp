/*
 * Fills icons for battle conditions, either from running conditions with stack and time or from
 * plain effect rows. The list decides which conditions appear and hands each to an icon; a timed
 * icon then counts down by itself until the list is set again.
 */
#include "battle/hud/gauges/condition_icons.h"

#include "battle/battle_manager.h"
#include "battle/hud/hud_utility.h"
#include "masterdata/lookup.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {

void UIConditionIcon::Set(Row<IconData> iconData) { iconSprite->Set(IconOf(iconData)); }
void UIConditionIcon::SetFrame(const std::string& spriteName)
{
    // The frame is optional.
    if (frameSprite) frameSprite->SetSpriteName(spriteName);
}

void UIBattleConditionIcon::Set(const ConditionController::StackedCondition& condition, GameTime now)
{
    const auto& effect = OrEmpty(condition.ConditionEffect);
    Set(effect.icon);
    timeSprite->SetSpriteName(effect.isDebuf ? "statusAilmentsGuageB" : "statusAilmentsGuageA");
    timeSprite->SetColor(effect.isDebuf ? Color{0.85f, 0.3f, 0.75f, 1} : Color{0.35f, 0.8f, 1, 1});
    const auto secondsSince = [&](GameTime start) {
        // A condition without an end counts as 0 seconds, which makes ShowTime hide the icon.
        return condition.EndTime ? static_cast<float>((*condition.EndTime - start).milliseconds) / 1000 : 0;
    };
    remainingTime = secondsSince(now);
    totalConditionTime = secondsSince(condition.BeginTime);
    stackLabel->SetText(condition.StackNumber > 1 ? std::to_string(condition.StackNumber) : "");
    ShowTime();
}
void UIBattleConditionIcon::OnUpdate()
{
    // Counts down locally at the speed of the battle, so slow motion also slows the gauge.
    remainingTime -= object.GetScene().time.delta * BattleManager::TimeScale();
    ShowTime();
}
void UIBattleConditionIcon::ShowTime()
{
    // Set also ends here, so an icon hidden at expiry reappears when it gets a condition with time
    // left.
    object.SetActive(remainingTime > 0);
    const float left = totalConditionTime > 0 ? remainingTime / totalConditionTime : 1;
    // With 3 of 12 seconds left the gauge is filled to 0.25, or to 0.75 if it is set to grow
    // instead.
    timeSprite->SetFillAmount(isDecrease || totalConditionTime <= 0 ? left : 1 - left);
}

void UIConditionIconList::Set(const std::vector<ConditionController::StackedCondition>& conditionList)
{
    // Works on a copy because the caller's list must keep the conditions that have no icon in
    // battle.
    auto shown = conditionList;
    std::erase_if(
        shown, [](const auto& condition) { return !OrEmpty(condition.ConditionEffect).isDisplayIconInBattle; });
    iconList.Fill(grid.Get(), originalIconPrefab, shown, [this](UIConditionIcon& icon, const auto& condition) {
        icon.SetFrame(FrameSpriteName.empty() ? "statusAilmentsGaugeBackground" : FrameSpriteName);
        // The prefab decides the kind of icon: a plain one gets the picture without time or stack.
        if (auto* timed = dynamic_cast<UIBattleConditionIcon*>(&icon))
            timed->Set(condition, GameTime::BattleNow());
        else
            icon.Set(condition.ConditionEffect->icon);
    });
}
void UIConditionIconList::Set(const std::vector<Row<ConditionEffectData>>& conditionList)
{
    iconList.Fill(grid.Get(), originalIconPrefab, conditionList,
        [](UIConditionIcon& icon, Row<ConditionEffectData> effect) { icon.Set(OrEmpty(effect).icon); });
}

void UIWarCharaEffectCountCell::SetupCount(std::uint32_t count)
{
    SetTextKey(coutLabel, "DIC_CMN_FORMAT_MAGNIFICATION", count);
}

} // namespace yondel
