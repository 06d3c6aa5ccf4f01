#include "yondel/hud/notices/ui_yondel_battle_damage_notify_window.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"

namespace yondel {
namespace {

constexpr float damage_correction = 8, max_damage_rate = 0.5f;
constexpr float decrease_start_delay = 1; // seconds
constexpr float decrease_speed = 50;      // per second, on a scale of 255

} // namespace

UIYondelBattleDamageDirectionNotify::UIYondelBattleDamageDirectionNotify() = default;

void UIYondelBattleDamageDirectionNotify::AddPower(float damageRate)
{
    const float added = std::min(damageRate * damage_correction, max_damage_rate) * maxAlpha;
    currentAlpha = std::min(currentAlpha + added, float(maxAlpha));
    delayLeft = decrease_start_delay;
}

void UIYondelBattleDamageDirectionNotify::OnEnable() { targetSprite->SetAlpha(currentAlpha = 0); }

void UIYondelBattleDamageDirectionNotify::OnUpdate()
{
    if (currentAlpha <= 0) return;
    const float seconds = object.GetScene().time.delta;
    if (delayLeft > 0)
        delayLeft -= seconds;
    else
        currentAlpha = std::max(currentAlpha - decrease_speed * seconds, 0.0f);
    targetSprite->SetAlpha(currentAlpha / 255);
}

using Self = UIYondelBattleDamageNotifyWindow;

Self::UIYondelBattleDamageNotifyWindow() = default;

void Self::OnAppear()
{
    OnGoIntoDangerZone(false);
    const auto& battle = YondelBattleManager::GetInstance();
    if (!battle) return;
    Hear<&Self::OnGoIntoDangerZone>(battle->onRuningInToDeadZone);
    const auto& own = battle->SelfBattleCharacter;
    if (!own) return;
    Hear<&Self::OnSelfDamageRecive>(own->onSelfYondelDamaged);
    Hear<&Self::OnSelfCharaDead>(own->BattleCharacterController->onDead);
}

void Self::OnGoIntoDangerZone(bool isInside)
{
    UIUtility::SetActive(dangerZoneLabel, isInside);
    UIUtility::SetActive(dangerZoneSprite, isInside);
}

void Self::OnSelfDamageRecive(std::optional<Vec3> source, std::uint32_t damage)
{
    const YondelBattleBattleData* own = YondelBattleManager::GetInstance()->SelfBattleData();
    if (!source || !own || own->MaxHp == 0) return;
    using Side = YondelBattleMoveDirectionEnum;
    const Side side = AnalyseDirection4(own->transform.LocalDirection(*source - own->Position()));
    const auto& mark = side == Side::Forward ? directionNotifyForward
                       : side == Side::Back  ? directionNotifyBehind
                       : side == Side::Left  ? directionNotifyLeft
                                             : directionNotifyRight;
    mark->AddPower(static_cast<float>(damage) / static_cast<float>(own->MaxHp));
}

} // namespace yondel
