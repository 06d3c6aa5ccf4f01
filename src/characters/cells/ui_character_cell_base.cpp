/*
 * Drives a reusable cell for an owned character, a form or an enemy. Each kind of set-up first
 * clears the previous content, then fills the widgets that the layout has; for an owned character,
 * a routine also keeps the stamina display current. The character pointer is the main shared
 * state: it is null for forms and enemies, and many methods do nothing then. Badges work in two
 * steps, as the update methods collect texts and a flag, and ActivateTextBadge then starts their
 * rotation.
 */
#include "characters/cells/ui_character_cell_base.h"

#include "characters/auto_training_model.h"
#include "characters/cells/ui_height_type_icon.h"
#include "characters/character_display.h"
#include "characters/character_inventory_info.h"
#include "characters/menu/character_window.h"
#include "characters/panels/ui_character_info_window.h"
#include "input_sound/input/press_gestures.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/skills/ui_condition_resist_window.h"
#include "menus/badges/badge_manager.h"
#include "menus/widgets/cost_views.h"
#include "shop/item_use/recovery_windows.h"
#include "ui/widget/ui_yondel_button_event.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

UICharacterCellBase::UICharacterCellBase() = default;

void UICharacterCellBase::OnCreate()
{
    if (holdPressButton) holdPressButton->actionHoldPress.Add<&UICharacterCellBase::ShowCharacterInfo>(*this);
}

void UICharacterCellBase::OnEnable()
{
    // The flag is cleared before the call, because ActivateTextBadge sets it again if the cell
    // still isn't active and enabled.
    if (std::exchange(activateBadgeOnActive, false)) ActivateTextBadge();
    // SetupCharacter starts the routine only for an active object, so a cell that was filled while
    // hidden begins its updates here.
    if (characterInfo && staminaBar) staminaRoutine = StartRoutine(UpdateStamina());
}

void UICharacterCellBase::Setup(const Character& info)
{
    const Character shown = info; // a copy, as `info` may be the member that is reset next
    ResetData();
    SetupCharacter(shown);
    LoadIcon();
}

void UICharacterCellBase::Setup(const Character& info, bool teamIcon)
{
    // ResetData doesn't touch this flag, so it survives the set-up below. The overload without
    // `teamIcon` keeps the value of the previous use.
    isTeamIconActive = teamIcon;
    Setup(info);
}

void UICharacterCellBase::Setup(const Character& info, Listed listed)
{
    // This must come first, as the reset inside it clears the selection and the tap callback that
    // are set below.
    Setup(info, listed.teamIcon);
    SetToggleGroup(listed.toggleGroup);
    SetSelected(listed.selected);
    onTap = std::move(listed.onTap);
    if (listed.isReplay) SetStaminaContainer(!*listed.isReplay);
}

void UICharacterCellBase::SetUp(const CharacterData& data)
{
    // No character is stored after this reset, so ShowCharacterInfo and the stamina update do
    // nothing for such a cell.
    ResetData();
    SetStaminaBar(false);
    HideBadges();
    if (!itemDataIcon) return;
    itemDataIcon->IsShowQuestionMark = IsCollectByLibrary && IsUnknownToLibrary(data);
    itemDataIcon->Setup(data);
}

void UICharacterCellBase::ResetData()
{
    // UpdateStamina reads characterInfo without a null check, so the routine has to stop before
    // the pointer is cleared.
    staminaRoutine.Stop();
    SetSelected(false);
    onTap = nullptr;
    characterInfo = nullptr;
    badgeKeys.clear();
    badgeRotation.Start(0);
    hasNotification = false;
}

void UICharacterCellBase::SetupCharacter(const Character& info)
{
    characterInfo = info;
    const CharacterData& data = OrEmpty(info->Data());
    SetActive(mercenaryFrame, info->IsMercenary());
    SetActive(legendFrame, data.isLegendCharacter);
    if (elementIcon) elementIcon->SetAttribute(data.attribute);
    if (roleIcon) roleIcon->SetRoll(UIRollIcon::Roll(data.roll));
    // Species that come after Beast in the enum are shown as Beast.
    if (raceIcon) raceIcon->SetRace(std::min(UIRaceIcon::Race(data.species), UIRaceIcon::Race::Beast));
    if (moveTypeIcon) moveTypeIcon->SetHeightType(UIHeightTypeIcon::HeightType(data.heightType));
    if (costIcon) costIcon->SetCost(data.colosseumCost);
    // The cell may have shown an enemy before, and ShowEnemy turns this icon on.
    SetActive(elementMobIcon, false);
    SetTrainingIcon(AutoTrainingModel::Get().IsCharacterInTrainingProgress(info->Serial));
    HideBadges();
    if (!staminaBar) return;
    SetStaminaBar(true);
    UpdateStaminaStatus();
    // Full stamina needs no updates, and a hidden cell gets its routine from OnEnable.
    if (object.Active() && !info->Stamina.IsMax()) staminaRoutine = StartRoutine(UpdateStamina());
}

void UICharacterCellBase::LoadIcon()
{
    if (!itemDataIcon || !characterInfo) return;
    const CharacterInventoryInfo& info = *characterInfo;
    itemDataIcon->IsShowQuestionMark = IsCollectByLibrary && IsUnknownToLibrary(OrEmpty(info.Data()));
    // The icon keeps this callback, so it holds a reference to the cell and tests it before use.
    // ShowWarningObjectFunc is read at each call, which lets callers set or change it after
    // LoadIcon.
    itemDataIcon->ShowWarningObjectFunc = [cell = Ref(this)] {
        return cell && cell->ShowWarningObjectFunc && cell->characterInfo &&
               cell->ShowWarningObjectFunc(*cell->characterInfo);
    };
    itemDataIcon->SetupWithLevel(info.Data(), info.Level);
    const auto* window = WindowManager::GetWindow<CharacterWindow>(WindowIndex::CharacterWindow);
    const bool formsTeams = window && window->CurrentTab() == CharacterWindow::Tab::TeamFormation;
    // The last argument is true only in the team formation tab at the maximum level: level 80 of
    // 80 gives true there and false in other tabs.
    if (itemDataIcon->Flags().showLevel)
        itemDataIcon->SetupLevel(true, info.Level, formsTeams && info.Level == info.MaxLevel());
    itemDataIcon->ShowLockIcon(info.IsMonster() && info.IsFavorite());
}

// Shows the enemy's attribute through elementMobIcon in place of the usual element icon. The reset
// has to come first, since it also drops the character and tap callback of an earlier use.
void UICharacterCellBase::ShowEnemy(const MobData& mobData, bool isLeader)
{
    ShowAsUnowned();
    HideBadges();
    ShowElementIcon(false);
    SetActive(elementMobIcon, true);
    if (elementMobIcon) elementMobIcon->SetAttribute(static_cast<int>(mobData.attribute));
    SetLeaderIcon(isLeader);
    if (itemDataIcon) itemDataIcon->SetupOnlyIcon(mobData.Icon());
}

void UICharacterCellBase::ShowAsUnowned()
{
    ResetData();
    SetActive(mercenaryFrame, false);
    SetActive(legendFrame, false);
    SetStaminaBar(false);
}

// At most one of the four marks is visible, and a mode other than these hides them all. The team
// mark also needs the flag from SetTeamIcon or Setup.
void UICharacterCellBase::UpdateIconShowStatus(InventoryFilterModel::eIconDisp disp)
{
    using enum InventoryFilterModel::eIconDisp;
    SetActive(elementIcon, disp == Attribute);
    SetActive(roleIcon, disp == Role);
    SetActive(costIcon, disp == Cost);
    if (itemDataIcon) itemDataIcon->ShowTeamIcon(disp == Party && isTeamIconActive);
}

void UICharacterCellBase::SetLeaderIcon(bool active)
{
    if (itemDataIcon) itemDataIcon->ShowLeaderIcon(active);
}

void UICharacterCellBase::ShowArrow(int arrowState)
{
    if (itemDataIcon) itemDataIcon->SetArrowState(arrowState);
}

void UICharacterCellBase::ShowElementIcon(bool isVisible) { SetActive(elementIcon, isVisible); }

void UICharacterCellBase::PreparationShowBossCharacter()
{
    if (!itemDataIcon) return;
    itemDataIcon->ShowRarity(false);
    itemDataIcon->IsBackgroundRarityInfluenced = false;
}

void UICharacterCellBase::ChangeDisplayType(bool isColosseumType)
{
    SetActive(staminaMessageLabel, isColosseumType);
    SetActive(staminaBar, isColosseumType);
    SetActive(staminaStatusMask, isColosseumType);
    SetActive(staminaBarSprite, isColosseumType);
}

void UICharacterCellBase::SetStaminaBar(bool active) { SetActive(staminaBar, active); }

void UICharacterCellBase::ShowLowStaminaObject(bool show)
{
    showLowStaminaObj = show;
    UpdateStaminaStatus();
}

void UICharacterCellBase::UpdateStaminaStatus()
{
    using enum CharacterStamina::Band;
    if (!characterInfo) return;
    const float share = characterInfo->Stamina.NormalizedStamina();
    UIUtility::SetProgressBarValue(staminaBar, share);
    // With warnings off or a maximum of 0, the band counts as High. For example, 0 of 100 with
    // warnings off draws an empty gauge, but no mask and no noStaminaObject.
    const auto band = showLowStaminaObj && characterInfo->Stamina.Max() != 0 ? CharacterStamina::BandOf(share) : High;
    SetActive(staminaStatusMask, band != High);
    if (staminaStatusMask && band != High) staminaStatusMask->SetColor(CharacterStamina::StatusColor(band));
    if (staminaBarSprite && band != Empty) staminaBarSprite->SetSpriteName(CharacterStamina::GaugeSprite(band));
    SetActive(restoreStaminaButton, true);
    SetActive(noStaminaObject, band == Empty);
    SetActive(lowStaminaObject, band == Low || band == Medium);
    SetActive(restoreStaminaEffectObject, band != High);
}

Routine UICharacterCellBase::UpdateStamina()
{
    // Sleeps for one rest interval, refreshes the display and reads the interval again, until the
    // stamina is full. An interval of 0 ends the loop, which would otherwise go round without a
    // real wait. The division turns milliseconds into seconds, so 90000 becomes 90.
    while (!characterInfo->Stamina.IsMax() && characterInfo->Stamina.RestInterval() > TimeSpan{}) {
        co_await RealSeconds(static_cast<float>(characterInfo->Stamina.RestInterval().milliseconds) / 1000);
        UpdateStaminaStatus();
    }
}

void UICharacterCellBase::OnClickRestoreStaminaButton()
{
    if (characterInfo && characterInfo->Serial != 0)
        WindowManager::CreateAndOpen<&UIStaminaRecoveryWindow::Setup>(characterInfo);
}

// An inactive object fails this test, so the new, evolvable and notification updates are dropped
// for a hidden cell. UpdateCampaignBadge has its own test and collects its text even then.
bool UICharacterCellBase::CanShowBadges() const
{
    return object.Active() && newBadgeController && notificationBadgeController && characterInfo;
}

// Removing matters as much as adding: a repeated update takes out a text that has stopped
// applying. Without a BadgeManager the callers pass false, which removes it too.
void UICharacterCellBase::SetBadgeText(const char* key, bool applies)
{
    if (applies)
        AddBadgeStringData(key);
    else
        RemoveBadgeStringData(key);
}

void UICharacterCellBase::AddBadgeStringData(const std::string& key)
{
    // A text gets one turn however often it is added, and the order of the first additions is the
    // order of display.
    if (std::ranges::count(badgeKeys, key) == 0) badgeKeys.push_back(key);
}

void UICharacterCellBase::UpdateNewBadge()
{
    if (!CanShowBadges()) return;
    // This clears the notification flag, so a notification that should stay has to be set after
    // the new and evolvable updates, and before ActivateTextBadge counts the turns.
    UpdateNotificationBadge(false);
    const auto& badges = BadgeManager::GetInstance();
    SetBadgeText("DIC_CMN_NEW", badges && !badges->ContainsCheckedCharacter(characterInfo->BaseCharacterCode()));
}

void UICharacterCellBase::UpdateEvolvableBadge()
{
    if (!CanShowBadges()) return;
    UpdateNotificationBadge(false);
    const auto& badges = BadgeManager::GetInstance();
    SetBadgeText("DIC_CHARACTER_MENU_BUTTON_EVOLVABLE", badges && badges->IsEvolvableCharacter(*characterInfo));
}

void UICharacterCellBase::UpdateCampaignBadge()
{
    if (!newBadgeController || !characterInfo) return;
    const auto& badges = BadgeManager::GetInstance();
    SetBadgeText(
        "DIC_CMN_CAMPAIGN_SALE", badges && badges->IsCharacterCampaignTarget(characterInfo->BaseCharacterCode()));
}

void UICharacterCellBase::UpdateLimitBreakableBadge()
{
    const auto& badges = BadgeManager::GetInstance();
    UpdateNotificationBadge(badges && characterInfo && badges->CanLimitBreak(*characterInfo));
}

void UICharacterCellBase::UpdateNotificationBadge(bool active)
{
    if (!CanShowBadges()) return;
    hasNotification = active;
    SetActive(notificationBadgeController->Badge(), active);
    notificationBadgeController->SetVisible(active);
}

void UICharacterCellBase::UpdateBuffBadge(bool active, bool force)
{
    // HideBadges passes `force` so that the badge is also hidden in a cell without a character.
    if (!buffBadgeController || (!force && !characterInfo)) return;
    SetActive(buffBadgeController->Badge(), active);
    buffBadgeController->SetVisible(active);
}

// Changes only what is visible. The collected texts and the notification flag stay until
// ClearBadge or ResetData clears them.
void UICharacterCellBase::HideBadges()
{
    if (newBadgeController) newBadgeController->ClearBadge();
    if (notificationBadgeController) notificationBadgeController->ClearBadge();
    UpdateBuffBadge(false, true);
}

void UICharacterCellBase::ClearBadge()
{
    badgeKeys.clear();
    hasNotification = false;
    HideBadges();
}

void UICharacterCellBase::ActivateTextBadge()
{
    // A cell that isn't active and enabled only remembers the request, and OnEnable repeats it.
    activateBadgeOnActive = !ActiveAndEnabled();
    if (activateBadgeOnActive || !newBadgeController) return;
    SetActive(newBadgeController->Badge(), !badgeKeys.empty());
    // The notification takes one turn after the texts: two texts and a notification make three
    // turns, 0 and 1 for the texts and 2 for the notification.
    badgeRotation.Start(badgeKeys.size() + (hasNotification ? 1 : 0));
    ShowBadgeTurn();
    // Without texts there is nothing to alternate with, so a lone notification stays visible as
    // ShowBadgeTurn left it.
    if (badgeKeys.empty() || !newBadgeController->object.Active()) return;
    // The start of the badge's animation serves as the clock, and Pulse decides whether the turn
    // changes. WhileAlive guards the captured `this`, as the badge controller keeps the callback.
    newBadgeController->SetActionOnStartAnimation(WhileAlive(*this, [this] {
        if (badgeRotation.Pulse()) ShowBadgeTurn();
    }));
}

// Needs newBadgeController, which ActivateTextBadge has checked. The notification controller needs
// no check here, because hasNotification becomes true only after CanShowBadges has found it.
void UICharacterCellBase::ShowBadgeTurn()
{
    const bool isText = badgeRotation.Turn() < badgeKeys.size();
    newBadgeController->SetText(isText ? TextOf(badgeKeys[badgeRotation.Turn()]) : "");
    if (hasNotification) notificationBadgeController->SetVisible(!isText);
}

void UICharacterCellBase::SetSelected(bool selected)
{
    if (toggle) UIToggleExtensions::SetValueWithOptions(*toggle, selected, true, false);
}

void UICharacterCellBase::SetToggleGroup(int group)
{
    if (toggle) toggle->group = group;
}

void UICharacterCellBase::SetToggleActive(bool active)
{
    if (toggle) toggle->SetEnabled(active);
}

void UICharacterCellBase::SetButtonActive(bool active)
{
    SetToggleActive(active);
    if (auto* sound = object.Get<UIYondelButtonEvent>()) sound->SetEnabled(active);
    if (auto* scale = object.Get<UIButtonCustomizedScale>()) scale->SetEnabled(active);
}

void UICharacterCellBase::SetHoldButtonActive(bool isActive)
{
    if (holdPressButton) holdPressButton->SetEnabled(isActive);
}

// Also disables the toggle. SetOnTap and ResetData don't enable it again, so a caller that wants
// taps back has to call SetToggleActive or SetButtonActive.
void UICharacterCellBase::ClearOnTapEvent()
{
    onTap = nullptr;
    SetToggleActive(false);
}

void UICharacterCellBase::OnTapToggle()
{
    // A toggle also changes when it is switched off, for example by another one in its group. Only
    // switching on counts as a tap.
    if (toggle && toggle->Value()) OnTap();
}

void UICharacterCellBase::ShowCharacterInfo()
{
    if (characterInfo) WindowManager::CreateAndOpen<&UICharacterInfoWindow::SetCharacter>(characterInfo, false);
}

void UICharacterCellBase::SetConditionResistInfoAction(Row<MobData> mobData, bool showStatus, std::uint32_t level)
{
    if (!mobData) return;
    // The action runs at a later click, so it captures its arguments by value. A null row returns
    // above and leaves an earlier action in place.
    showConditionResistInfo = [=] {
        WindowManager::CreateAndOpen<&UIConditionResistWindow::SetUp>(mobData, showStatus, level);
    };
}

} // namespace yondel
