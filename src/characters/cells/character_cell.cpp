/*
 * Fills and updates the cell of one character. SetUpCharacter is the shared path: it stores the
 * character, calls the plain SetUp, which resets frames and party icons, and then shows what the
 * character adds; the public variants finish with the toggle and with badges or the leader icon.
 * Badge updates pass CanShowBadges and clear both badges before they show one. The disabled mask
 * depends on isEffectiveness as well as on the status calls.
 */
#include "characters/cells/character_cell.h"

#include "characters/auto_training_model.h"
#include "characters/character_display.h"
#include "characters/character_inventory_info.h"
#include "menus/badges/badge_manager.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

void CharacterCell::SetUp(const IconData& iconData, std::uint32_t level, const std::string& name)
{
    SetTextKey(levelLabel, "DIC_PARAM_LEVEL_FORMAT", level);
    if (characterIcon) characterIcon->Set(iconData);
    UIUtility::SetLabelText(nameLabel, name);
    isEffectiveness = true;
    SetActive(mercenaryFrame, false);
    SetActive(legendFrame, false);
    ShowInPartyIcon(false);
}

void CharacterCell::SetUpCharacter(const Character& info, bool inParty)
{
    characterInfo = info;
    const CharacterData& data = OrEmpty(info->Data());
    SetUp(OrEmpty(OrEmpty(data.personData).icon), info->Level, info->Name);
    // The frames are set after SetUp, which hides both.
    SetActive(mercenaryFrame, info->IsMercenary());
    SetActive(legendFrame, data.isLegendCharacter);
    SetActive(blockFilter, false);
    UIUtility::SetProgressBarValue(hpBar, 1);
    ShowInPartyIcon(inParty);
    ShowTrainingIcon(AutoTrainingModel::Get().IsCharacterInTrainingProgress(info->Serial));
    SetRarity(data.rarity);
    // A party member's bar is filled only if IsTeamAffiliation accepts its serial; otherwise, or
    // without a monitor, the bar keeps its value.
    const auto* monitor = object.Get<CharacterStaminaMonitorComponent>();
    if (monitor && (!inParty || IsTeamAffiliation(info->Serial)))
        UIUtility::SetProgressBarValue(staminaBar, monitor->NormalizedStamina());
}

void CharacterCell::SetUp(const Character& info, bool inParty, int toggleGroup)
{
    SetUpCharacter(info, inParty);
    if (toggle && toggleGroup != 0) toggle->group = toggleGroup;
    ClearBadge();
}

void CharacterCell::SetUpFormationCharacter(const Character& info, bool inParty, bool isLeader)
{
    SetUpCharacter(info, inParty);
    if (toggle) toggle->SetEnabled(false);
    ShowLeaderIcon(isLeader);
}

void CharacterCell::ShowInPartyIcon(bool inParty)
{
    SetActive(inPartyIcon, inParty);
    ShowLeaderIcon(false);
}

void CharacterCell::SetRarity(int characterRarity) { ShowStars(rarityStars, rarityStarsTable, characterRarity); }

bool CharacterCell::CanShowBadges() const
{
    return object.Active() && newBadgeController && notificationBadgeController && characterInfo;
}

// The badge object is turned on either way, with empty text if the condition doesn't hold. Callers
// must check CanShowBadges first, since the controller is used here without a test.
void CharacterCell::ShowTextBadge(const char* key, bool applies)
{
    ClearBadge();
    SetActive(newBadgeController->Badge(), true);
    newBadgeController->SetText(applies ? TextOf(key) : "");
}

void CharacterCell::UpdateNewBadge()
{
    const auto& badges = BadgeManager::GetInstance();
    if (CanShowBadges())
        ShowTextBadge("DIC_CMN_NEW", badges && !badges->ContainsCheckedCharacter(characterInfo->BaseCharacterCode()));
}

void CharacterCell::UpdateEvolvableBadge()
{
    const auto& badges = BadgeManager::GetInstance();
    if (CanShowBadges())
        ShowTextBadge("DIC_CHARACTER_MENU_BUTTON_EVOLVABLE", badges && badges->IsEvolvableCharacter(*characterInfo));
}

void CharacterCell::UpdateLimitBreakableBadge()
{
    const auto& badges = BadgeManager::GetInstance();
    // The character is tested here because CanShowBadges runs only afterwards, inside
    // UpdateNotificationBadge.
    UpdateNotificationBadge(badges && characterInfo && badges->CanLimitBreak(*characterInfo));
}

void CharacterCell::UpdateNotificationBadge(bool active)
{
    if (!CanShowBadges()) return;
    ClearBadge();
    SetActive(notificationBadgeController->Badge(), true);
    notificationBadgeController->SetVisible(active);
}

void CharacterCell::ClearBadge()
{
    if (newBadgeController) newBadgeController->ClearBadge();
    if (notificationBadgeController) notificationBadgeController->ClearBadge();
}

void CharacterCell::ShowMessage(const Ref<SceneObject>& message)
{
    // All three labels go off first, so at most one shows; a null message leaves none. The fade
    // restarts from its beginning even if the same message is shown again.
    UIUtility::SetActiveObjects({replaceLabel, removeLabel, cancelLabel}, false);
    SetActive(message, true);
    if (auto* tween = message ? message->Get<TweenAlpha>() : nullptr) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }
}

void CharacterCell::DisabledStatus()
{
    ClearMessage();
    SetActive(disabledMask, true);
}

void CharacterCell::NormalStatus()
{
    ClearMessage();
    // A cell marked as not effective keeps its mask, so the end of a message or disabled status
    // can't undo SetEffectivenessStatus(false).
    if (isEffectiveness) SetActive(disabledMask, false);
}

void CharacterCell::SetEffectivenessStatus(bool active)
{
    isEffectiveness = active;
    SetActive(disabledMask, !active);
}

void CharacterCell::OnIconTapped()
{
    // Switching the toggle off isn't reported, and neither is a tap on a cell without a toggle.
    if (toggle && toggle->Value()) SafeInvoke(onTap, *this);
}

} // namespace yondel
