/*
 * Draws one slot of a team: icon, level, HP, stamina, marks and a short announcement. SetUp stores
 * the slot and resets the optional parts, so callers add HP, labels or effect counts after it. Two
 * coroutines run alongside: UpdateStamina refreshes the veil as stamina recovers, and Announce
 * shows a rising text. A click reports the slot's index, and holding the cell opens the
 * character's details.
 */
#include "battle/formations/views/ui_team_formation_cell.h"

#include "battle/formations/views/team_summary.h"
#include "battle/hud/gauges/condition_icons.h"
#include "characters/panels/ui_character_info_window.h"
#include "input_sound/input/press_gestures.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

UITeamFormationCell::UITeamFormationCell() = default;

void UITeamFormationCell::OnCreate()
{
    if (holdPressButton) holdPressButton->actionHoldPress.Add<&UITeamFormationCell::ShowCharacterInfo>(*this);
}

void UITeamFormationCell::OnEnable()
{
    // SetUp calls this too, so a routine that still follows the former character has to end first.
    staminaRoutine.Stop();
    if (!dismissStamina) staminaRoutine = StartRoutine(UpdateStamina());
}

void UITeamFormationCell::SetUp(int index, const BattleFormationSlot& slot, bool isLeader, bool hidePlus)
{
    // An announcement continues when the same character is set up again and stops when another one
    // takes the slot.
    if (slot.Serial != SlotInfo.Serial) StopAnnouncing();
    Index = index;
    SlotInfo = slot;
    const auto data = slot.CharacterData();
    // Character data can exist without an owned character. The level then comes from the slot, and
    // holding the cell is disabled.
    const auto owned = slot.InventoryInfo();
    SetActive(character, bool(data));
    SetActive(baseObject, !data);
    SetActive(spriteplusObject, slot.IsEmpty() && !hidePlus);
    SetActive(mercenaryFrame, owned && owned->IsMercenary());
    SetActive(legendFrame, owned && OrEmpty(data).isLegendCharacter);
    SetActive(hpBar, false);
    ShowStatus(SlotMark::None);
    SetupFrontLabel(false, {});
    ShowNoHpMask(false);
    ShowBuffMask(false);
    ShowEffectCount(0);
    DisplayElement(false);
    SetupEventStamina({});
    ShowArrow(0);
    LeaderStatus(isLeader);
    if (holdPressButton) holdPressButton->SetEnabled(bool(owned));

    // This undoes an earlier StopUpdateStamina, so a caller that wants no stamina display must
    // stop it again after each SetUp.
    dismissStamina = false;
    ShowStaminaVeil(staminaStatusMask, owned.get());
    // An inactive cell starts no routine here; OnEnable does so once it becomes active.
    if (ActiveAndEnabled()) OnEnable();
    if (!data) return;
    const std::optional<std::uint32_t> level = owned ? owned->Level : slot.Level;
    uiIcon->Setup(*data);
    uiIcon->ShowLockIcon(owned && owned->IsMonster() && owned->IsFavorite());
    // An optional without a value equals no number, so an unknown level isn't marked as the
    // maximum.
    DisplayLevel(level.has_value(), level.value_or(0),
        level == (owned ? owned->MaxLevel() : static_cast<std::uint32_t>(data->maxLevel)));
}

void UITeamFormationCell::ShowStatus(SlotMark newMark)
{
    // The mark is kept because OnClickCell reads it. Each label compares with one value, so at
    // most one of them is visible, and None hides them all.
    mark = newMark;
    SetActive(joinLabel, mark == SlotMark::Join);
    SetActive(replaceLabel, mark == SlotMark::Replace);
    SetActive(moveLabel, mark == SlotMark::Move);
    SetActive(cancelLabel, mark == SlotMark::Cancel);
    SetActive(removeLabel, mark == SlotMark::Remove);
    SetActive(disabledMask, mark == SlotMark::Disabled);
}

void UITeamFormationCell::SetupFrontLabel(bool enable, const std::string& text)
{
    SetActive(frontLabel, enable && !text.empty());
    UIUtility::SetLabelText(frontLabel, text);
}

void UITeamFormationCell::LeaderStatus(bool isLeader) { uiIcon->ShowLeaderIcon(isLeader); }
void UITeamFormationCell::ShowArrow(int arrowState) { uiIcon->SetArrowState(arrowState); }

void UITeamFormationCell::SetupHp(float rate)
{
    SetActive(hpBar, !SlotInfo.IsEmpty());
    UIUtility::SetProgressBarValue(hpBar, rate);
}

void UITeamFormationCell::ShowEffectCount(std::uint32_t count)
{
    SetActive(effectCountCell, count != 0);
    if (effectCountCell && count != 0) effectCountCell->SetupCount(count);
}

void UITeamFormationCell::DisplayLevel(bool enable, std::uint32_t level, bool isMaxLevel)
{
    uiIcon->SetupLevel(enable, level, isMaxLevel);
}

void UITeamFormationCell::DisplayElement(bool enable)
{
    // Switching the element off and having no character data both give null, and the icon is
    // hidden in either case.
    const auto data = enable ? SlotInfo.CharacterData() : nullptr;
    SetActive(elementIcon, bool(data));
    if (elementIcon && data) elementIcon->SetAttribute(data->attribute);
}

void UITeamFormationCell::SetupEventStamina(const std::optional<FormationCharacterHpData::EnigmaUse>& use)
{
    SetActive(eventStaminaLabel, use.has_value());
    if (use)
        SetTextKey(eventStaminaLabel, "DIC_ENIGMA_FORMATION_JOIN_LIMIT_COUNT_FORMAT", use->RemainingUseCount(),
            use->LimitUsedCount);
}

void UITeamFormationCell::StopUpdateStamina()
{
    // The flag keeps OnEnable from starting the routine again when the cell is hidden and shown.
    dismissStamina = true;
    staminaRoutine.Stop();
    SetActive(staminaStatusMask, false);
}

Routine UITeamFormationCell::UpdateStamina()
{
    // Draws the veil, sleeps until the stamina's rest interval is over and draws again: with 90
    // seconds left, the next update comes after 90 seconds.
    for (const auto owned = SlotInfo.InventoryInfo(); owned;) {
        ShowStaminaVeil(staminaStatusMask, owned.get());
        const TimeSpan rest = owned->Stamina.RestInterval();
        // Without a positive wait the loop would run on without pause, so it ends here, as it does
        // at full stamina.
        if (owned->Stamina.IsMax() || rest <= TimeSpan{}) break;
        co_await RealSeconds(static_cast<float>(rest.TotalSeconds()));
    }
}

void UITeamFormationCell::PlayFormationEffectAnimation(const std::string& text, float delay)
{
    StopAnnouncing();
    // An inactive cell drops the announcement; it isn't made up for later.
    if (formationEffectLabel && ActiveAndEnabled()) announcing = StartRoutine(Announce(text, delay));
}

// The text is taken by value because the coroutine goes on after the caller's string may be gone.
Routine UITeamFormationCell::Announce(std::string text, float delay)
{
    constexpr float fadeSeconds = 0.3f, rise = 40;
    if (delay > 0) co_await Seconds(delay);
    SceneObject& label = formationEffectLabel->object;
    formationEffectLabel->SetText(std::move(text));
    label.SetActive(true);
    SetActive(formationEffectFrame, true);
    // Position and opacity are reset first, since an earlier announcement may have left the label
    // raised or half faded.
    label.transform.SetLocalPosition(Vec3(0));
    label.Need<TweenAlpha>().SetValue(0);
    TweenAlpha::Begin(label, fadeSeconds, 1);
    TweenPosition::Begin(label, formationEffectFrameDisplayTimeSec, {0, rise, 0}).easing = Easing::EaseOut;
    // The fade-in runs within the display time and the fade-out comes after it: a display time of
    // 2 seconds makes 2.3 in all, plus the delay.
    co_await Seconds(formationEffectFrameDisplayTimeSec);
    SetActive(formationEffectFrame, false);
    TweenAlpha::Begin(formationEffectLabel->object, fadeSeconds, 0);
    co_await Seconds(fadeSeconds);
    SetActive(formationEffectLabel, false);
}

void UITeamFormationCell::StopAnnouncing()
{
    // Stopping the coroutine skips its last steps, so the label and frame have to be hidden here.
    announcing.Stop();
    SetActive(formationEffectLabel, false);
    SetActive(formationEffectFrame, false);
}

void UITeamFormationCell::OnClickCell()
{
    if (mark != SlotMark::Disabled) OnClickCellEvent(Index);
}

void UITeamFormationCell::ShowCharacterInfo()
{
    if (const auto owned = SlotInfo.InventoryInfo())
        WindowManager::CreateAndOpen<&UICharacterInfoWindow::SetCharacter>(owned, false);
}

} // namespace yondel
