/*
 * Switches buttons between two looks and passes the player's clicks on as a message or a request
 * to the battle. The skill button takes its state from UserInfoModel, the select button starts as
 * off on each appearance, and the AI and team order displays follow calls from outside.
 */
#include "battle/hud/pallet/mode_buttons.h"

#include "battle/battle_manager.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "net/messages.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"

namespace yondel {

void TwoWayButton::SetButtonMode(bool enabled)
{
    UIUtility::SetActive(enabledButton, enabled);
    UIUtility::SetActive(disabledButton, !enabled);
}

void UIActionAutoSkillButton::OnAppear()
{
    SetButtonMode(UserInfoModel::Get().BattleAiMode == eunm_battle_ai_mode::use_skill);
}
void UIActionAutoSkillButton::OnClickSkillOn() { SwitchAiMode(eunm_battle_ai_mode::use_skill); }
void UIActionAutoSkillButton::OnClickSkillOff() { SwitchAiMode(eunm_battle_ai_mode::no_skill); }
void UIActionAutoSkillButton::SwitchAiMode(std::uint32_t mode)
{
    // Stores the mode and leaves if it was already set, so a repeated click sends nothing.
    if (std::exchange(UserInfoModel::Get().BattleAiMode, mode) == mode) return;
    Sender().Send(C2A_battle_change_aimode{.newaimode = mode});
    SetButtonMode(mode == eunm_battle_ai_mode::use_skill);
}

void UIActionAllTargetlButton::OnClickAllSelect()
{
    // Must run before SetButtonMode(true), since it turns the button off.
    OnClickAllCancel();
    SetButtonMode(true);
    // The selection is requested a frame after the deselection; the battle may be gone by then, so
    // it is looked up again.
    DelayNextFrame(*this, [] {
        if (const auto& battle = BattleManager::GetInstance()) battle->RequestSelectAllCharacter();
    });
}
void UIActionAllTargetlButton::OnClickAllCancel()
{
    SetButtonMode(false);
    if (const auto& battle = BattleManager::GetInstance()) battle->RequestDeselectAllCharacter();
}

void UIActionAiButton::SetIsActive(bool active)
{
    UIUtility::SetActive(enableContainer, !active);
    UIUtility::SetActive(disabledContainer, active);
}
void UIActionAiButton::Clear() { UIUtility::SetActive(aiButtonObject, false); }

void UIActionTeamOrderButton::SetIsActive(bool active)
{
    isActive = active;
    if (!active) Clear();
}
void UIActionTeamOrderButton::SetEnable(bool enable)
{
    // While inactive, calls are dropped. SetIsActive(true) shows nothing by itself; the next
    // SetEnable does.
    if (!isActive) return;
    UIUtility::SetActive(enableContainer, enable);
    UIUtility::SetActive(disabledContainer, !enable);
}
void UIActionTeamOrderButton::Clear()
{
    UIUtility::SetActive(enableContainer, false);
    UIUtility::SetActive(disabledContainer, false);
}

} // namespace yondel
