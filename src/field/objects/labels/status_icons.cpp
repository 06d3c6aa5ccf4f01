/*
 * Turns state numbers into icons for SOS calls, battles and autopilot modes.
 * UIFieldBattleStatusIcon shows either its battle icon or its SOS icon, and passes the level and
 * direction on to the latter.
 */
#include "field/objects/labels/status_icons.h"

#include "core/ui_utility.h"
#include "protocol/structs.h"
#include "ui/widgets.h"

namespace yondel {

int SosLevelOf(std::uint32_t state)
{
    using State = enum_blockobjectstate_type::type;
    // The range is checked before the unsigned subtraction, which would wrap for lower states. The
    // levels must be consecutive: battle_sos_level2 gives 1 + 1 = 2.
    const bool calls = state >= State::battle_sos_level1 && state <= State::battle_sos_level3;
    return calls ? static_cast<int>(state - State::battle_sos_level1) + 1 : 0;
}

void UIFieldAutopilotStatusIcon::Show(std::uint32_t mode)
{
    // An unknown higher mode leaves the icons as they were, while a known mode other than these
    // two hides both.
    if (mode > enum_autopilot_mode::battle) return;
    UIUtility::SetActive(battleIcon, mode == enum_autopilot_mode::battle);
    UIUtility::SetActive(materialIcon, mode == enum_autopilot_mode::material);
}

void UIFieldSosStatusIcon::SetSOSLevel(int level) { sosLabel->SetText("SOS" + std::to_string(level)); }

void UIFieldSosStatusIcon::SetDirection(Direction dir)
{
    constexpr float horizontalOffset = -95, verticalOffset = -45;
    const bool isSideways = dir == Direction::Left || dir == Direction::Right;
    // The angle depends on the enumerators' values: 0 gives 270 degrees, 1 gives 180, 2 gives 90
    // and 3 gives 0.
    balloonPivot->transform.SetLocalAngles({0, 0, 270 - 90 * static_cast<int>(dir)});
    balloonObj->transform.SetLocalPosition({0, isSideways ? horizontalOffset : verticalOffset, 0});
}

void UIFieldBattleStatusIcon::Show(bool battle, bool sos)
{
    battleIcon->SetActive(battle);
    sosIcon->object.SetActive(sos);
}

void UIFieldBattleStatusIcon::SetBattleActive(float angle)
{
    Show(true, false);
    battleIcon->transform.SetLocalAngles({0, 0, angle});
}

void UIFieldBattleStatusIcon::SetSOSActive(int level, UIFieldSosStatusIcon::Direction dir, float angle)
{
    Show(false, true);
    sosIcon->SetSOSLevel(level);
    sosIcon->SetDirection(dir);
    sosIcon->transform.SetLocalAngles({0, 0, angle});
}

} // namespace yondel
