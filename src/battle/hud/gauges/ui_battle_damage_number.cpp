/*
 * Shows the result of a hit or a recovery as a number that rises from above a fighter. The public
 * entry points choose size and colours by who is involved and pass them to Start, which fixes the
 * point in the world, finds a place beside other numbers and shows the first frame. OnLateUpdate
 * then ages the number and redraws it through Show, until playLimitTime is over and the object
 * goes inactive.
 */
#include "battle/hud/gauges/ui_battle_damage_number.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/hud/hud_utility.h"
#include "colosseum/colosseum_manager.h"
#include "core/ui_utility.h"
#include "field/field_scene.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widgets.h"

#include "engine/platform/random.h"
#include "engine/scene.h"

namespace yondel {

UIBattleDamageNumber::DamageLabelInfo UIBattleDamageNumber::StyleOf(Side side, WeakType weakType)
{
    static constexpr int sizes[] = {36, 40, 52, 64, 64, 76}; // indexed by WeakType
    const int size = sizes[static_cast<int>(weakType)];
    const bool isWeak = weakType > WeakType::Normal, isResisted = weakType < WeakType::Normal;
    // Hits of other parties are grey whatever the weak type, and two thirds as large; whole-number
    // division turns 52 into 34.
    if (side == Side::AnotherParty) return {size * 2 / 3, {0.85f, 0.85f, 0.85f, 1}, {0.65f, 0.65f, 0.7f, 1}};
    if (side == Side::Friend) return {size, {1, 0.75f, 0.7f, 1}, {1, isWeak ? 0.1f : 0.3f, 0.25f, 1}};
    if (isWeak) return {size, {1, 1, 0.6f, 1}, {1, 0.6f, 0.1f, 1}};
    return {size, {1, 1, 1, 1}, isResisted ? Color{0.6f, 0.7f, 0.9f, 1} : Color{1, 0.95f, 0.8f, 1}};
}

void UIBattleDamageNumber::OnDamage(
    int damage, WeakType weakType, const BattleObjectData& target, const BattleObjectData* attacker)
{
    Side side = Side::Enemy;
    if (FieldScene::IsInColosseum())
        side = ColosseumManager::IsMyTeammate(target.TeamId) ? Side::Friend : Side::Enemy;
    else if (BattleManager::IsMyTeammate(target.TeamId))
        side = Side::Friend;
    else if (attacker && attacker->IsPlayer() && !attacker->IsSelf())
        side = Side::AnotherParty;
    Start(damage, target, StyleOf(side, weakType));
}
void UIBattleDamageNumber::OnDamageYondelBattle(
    int damage, const YondelObjectData& target, const YondelObjectData* attacker)
{
    Start(damage, target, StyleOf(attacker && attacker->IsSelf() ? Side::Friend : Side::Enemy, WeakType::Normal));
}
void UIBattleDamageNumber::OnRecovery(int recovery, const YondelObjectData& target)
{
    Start(recovery, target, {52, {0.85f, 1, 0.8f, 1}, {0.3f, 0.9f, 0.4f, 1}});
}

void UIBattleDamageNumber::Start(int value, const YondelObjectData& target, const DamageLabelInfo& style)
{
    object.SetActive(true);
    UIUtility::SetActive(targetLabel, value > 0);
    UIUtility::SetActive(missSprite, value <= 0);
    targetLabel->SetFontSize(style.FontSize);
    targetLabel->SetGradient(true, style.TopColor, style.BottomColor);
    targetLabel->SetText(std::to_string(value));
    // The point is kept instead of the fighter, so the number stays where the hit landed even if
    // the fighter moves on. FindPlace compares it with the others' points, so it has to be set
    // first.
    point = target.CollisionRootTransform().Position() + upAxis * target.UIHeight;
    playTime = 0;
    place = FindPlace();
    // Rows lie 60 further apart than a number rises, 130 with the default rise of 70. So, before
    // the random part, a number from the lower row ends below the start of the upper one.
    jitter = place * Vec2(130, rise + 60) +
             Vec2(UIUtility::Random(-randomX, randomX - 1), UIUtility::Random(-randomY, randomY - 1));
    Show();
}

/// The first place that no other number nearby takes up, or else the one that was taken longest ago.
Vec2 UIBattleDamageNumber::FindPlace() const
{
    static constexpr Vec2 places[] = {{0, 0}, {1, 0}, {-1, 0}, {0, 1}, {1, 1}, {-1, 1}}; // column and row
    constexpr float near = 2.5f;
    const float risenAfter = playLimitTime * 0.7f; // then there is room for another number below
    const auto others = transform.Parent()->object.Below<UIBattleDamageNumber>();
    // A free place scores risenAfter, 0.7 seconds by default, and max_element takes the first of
    // the best. If the middle was taken 0.3 seconds ago and the right is free, 0.3 against 0.7
    // selects the right. Numbers whose time has run out are older than that and don't lower a
    // score.
    const auto secondsSinceTaken = [&](Vec2 candidate) {
        float seconds = risenAfter;
        for (const auto* other : others)
            if (other != this && other->place == candidate && glm::distance(other->point, point) < near)
                seconds = std::min(seconds, other->playTime);
        return seconds;
    };
    return *std::ranges::max_element(places, {}, secondsSinceTaken);
}

void UIBattleDamageNumber::OnLateUpdate()
{
    playTime += object.GetScene().time.delta;
    if (playTime > playLimitTime) return object.SetActive(false);
    Show();
}
void UIBattleDamageNumber::Show()
{
    // This falls from 1 to 0. Halfway, 1 - 0.125 gives 87.5% of the rise, so the number starts
    // fast and slows down. The scale drops from 1.6 to 1 within 0.1 seconds, and alpha falls
    // during the last quarter.
    const float left = 1 - playTime / playLimitTime;
    const Vec3 seen = PlaceAt(point, jitter + Vec2(0, rise * (1 - left * left * left)));
    const float margin = screenMargin * HalfScreen().y;
    UIUtility::SetActive(spritesRoot, Active3DUIRoot::IsInsideScreenFrom2d(seen, margin, margin, true));
    spritesRoot->transform.SetLocalScale(Vec3(std::max(1.0f, 1.6f - playTime * 6)));
    const float alpha = std::min(1.0f, left * 4);
    targetLabel->SetAlpha(alpha);
    missSprite->SetAlpha(alpha);
}

} // namespace yondel
