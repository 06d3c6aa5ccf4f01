/*
 * Shows how much stamina a hero or mana the player's yondel has, and offers items and stones to
 * recover it. Both windows collect their numbers in a Means and pass it to the shared base, which
 * fills the cells and the bar. Paying only sends a request; the display changes when an inventory
 * or field event makes the window refresh. The stamina window needs Setup first and ignores events
 * and frames until it has a hero.
 */
#include "shop/item_use/recovery_windows.h"

#include "characters/character_inventory_info.h"
#include "core/easing.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/stones.h"
#include "items/spending/ui_recovery_item_select_cell.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/scene.h"

#include <algorithm>

namespace yondel {

namespace {

namespace Effect = enum_stackeditem_effect_type;

/// For example "1:05:09" or "05:09".
std::string ClockText(TimeSpan span)
{
    // Days are counted as hours, so 25 hours and 5 seconds give "25:00:05".
    const std::int64_t hours = span.Days() * 24 + span.Hours();
    return Format(hours > 0 ? "{0}:{1:d2}:{2:d2}" : "{1:d2}:{2:d2}", hours, span.Minutes(), span.Seconds());
}

// Stays at 0 when more was used than the limit allows: with limit 1 and used 3 it is 1 - 1 = 0,
// where a plain unsigned subtraction would wrap around.
std::uint32_t Left(std::uint32_t limit, std::uint32_t used) { return limit - std::min(limit, used); }

} // namespace

void RecoveryWindow::ShowMeans(const Means& means)
{
    StackItemInfos entries = means.items;
    entries.insert(entries.begin(), nullptr); // the first cell offers stones instead of an item
    cells.Refill(
        recoveryItemsTable, recoveryItemSelectCell, entries, [&](UIRecoveryItemSelectCell& cell, const auto& item) {
            if (item) return cell.Set(item, means.recoveriesLeft, means.target);
            cell.SetStone(means.effectType, means.recoveriesLeft, means.target);
            // The means are copied, because the tap comes after ShowMeans has returned. The stones
            // are checked at the tap and not when the cell is filled, since their number can
            // change in between.
            cell.onTapUseMagicalStone = [&cell, means] {
                if (EnsureStones(means.stonePrice)) return means.payStones();
                // The cell has already subtracted this recovery from those that are left. Without enough stones nothing
                // is recovered, so the number is restored.
                cell.UseCountLimit = means.recoveriesLeft;
            };
        });
}

void RecoveryWindow::ShowRecoveriesLeft(std::uint32_t left, std::string_view formatKey, std::string_view limitKey)
{
    SetTextKey(recoveryCountLabel, left > 0 ? formatKey : limitKey, left);
}

// The label may exceed the maximum but the bar may not: 110 of 100 shows "110" in the overflow
// color and a full bar. A maximum of 0 gives an empty bar instead of a division by zero.
void RecoveryWindow::ShowValue(std::uint32_t value, std::uint32_t max, bool isMax, std::optional<TimeSpan> wait)
{
    // Has to be saved before the first SetColor, or the overflow color could become the normal
    // one.
    if (!valueColor) valueColor = valueLabel->Color();
    valueLabel->SetText(std::to_string(value));
    valueLabel->SetColor(value > max ? Color(valueOverflowColor) : *valueColor);
    valueMaxLabel->SetText(std::to_string(max));
    bar->SetValue(max == 0 ? 0 : std::min(static_cast<float>(value) / static_cast<float>(max), 1.0f));
    recoveryTime->SetText(wait ? ClockText(*wait) : "");
    UIUtility::SetActive(recoveryTime, !isMax);
}

void UIStaminaRecoveryWindow::OnAppear()
{
    Hear<&UIStaminaRecoveryWindow::OnInventoryChanged>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
    Hear<&UIStaminaRecoveryWindow::OnInventoryChanged>(ItemInventoryModel::Get().OnUpdateCharacterInventoryInfo);
}

void UIStaminaRecoveryWindow::Setup(const Shared<CharacterInventoryInfo>& character)
{
    // A bar still moving for the previous hero would otherwise go on in the new hero's display.
    recovering.Stop();
    hero = character;
    icon->Show(hero->Data());
    Refresh();
}

void UIStaminaRecoveryWindow::Refresh()
{
    const std::uint32_t left = Left(CharacterStamina::RecoveryCountLimit(), hero->Stamina.RecoveryCount());
    StackItemInfos items =
        ItemInventoryModel::Get().GetStackItemInventoryInfoListByEffectType(Effect::stamina_recovery);
    // Used up items can still be in the inventory with a count of 0. Without their cells the
    // following items move up.
    std::erase_if(items, [](const auto& item) { return item->Count == 0; });
    // The payment keeps the serial and not the window's hero, so it stays with the hero for whom
    // the cell was filled.
    ShowMeans({.effectType = Effect::stamina_recovery,
        .target = hero->Serial,
        .items = items,
        .recoveriesLeft = left,
        .stonePrice = GameSettingsHelper::DirectBuyItemCountCharacterStaminaRecovery,
        .payStones = [serial = hero->Serial] { ItemInventoryModel::UseStoneStaminaRecovery(serial); }});
    ShowRecoveriesLeft(left, "DIC_RECOVERY_STAMINA_COUNT_FORMAT", "DIC_RECOVERY_STAMINA_COUNT_LIMIT");
    UpdateProgressBar();
}

void UIStaminaRecoveryWindow::UpdateProgressBar()
{
    const CharacterStamina& stamina = hero->Stamina;
    // Starts the next second of the countdown, after which OnUpdate comes back here.
    timeleft = 1;
    ShowValue(stamina.Now(), stamina.Max(), stamina.IsMax(), stamina.RestInterval());
}

void UIStaminaRecoveryWindow::OnUpdate()
{
    // The order of the conditions matters: while the bar is moving the countdown stands still,
    // because an update would make the bar jump to its goal.
    if (hero && recovering.Done() && (timeleft -= object.GetScene().time.delta) <= 0) UpdateProgressBar();
}

void UIStaminaRecoveryWindow::OnInventoryChanged()
{
    if (!hero) return;
    // Has to be read before Refresh, which already puts the bar at the new value.
    const float from = bar->Value();
    recovering.Stop();
    Refresh();
    recovering = StartRoutine(Recover(from));
}

Routine UIStaminaRecoveryWindow::Recover(float from)
{
    for (const float goal = bar->Value(); from < goal;
        from += recoveryPerformanceSpeed * FramesIn(object.GetScene().time.delta)) {
        bar->SetValue(from);
        co_await NextFrame();
    }
    UpdateProgressBar();
}

void UIManaRecoveryWindow::OnAppear()
{
    Hear<&UIManaRecoveryWindow::UpdateMana>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
    // Without a field only changes to the items refresh the window.
    if (const auto& field = FieldManager::GetInstance()) {
        Hear<&UIManaRecoveryWindow::UpdateMana>(field->NotifyUpdateSelfYondel);
        Hear<&UIManaRecoveryWindow::UpdateMana>(field->NotifyUpdateYondelMana);
    }
}

void UIManaRecoveryWindow::Initialization()
{
    // A code of 0 means that no facility is configured for the icon, so the mana item is shown
    // instead.
    if (const std::uint64_t facility = GameSettingsHelper::ManaRecoveryIconItemCode; facility != 0)
        icon->Show(YondelFacilityTableHelper::GetItem(facility));
    else
        icon->Show(StackedItemTableHelper::GetStackItem(DataUtility::TokenToCode(enum_item_code_token::mana), true));
    UpdateMana();
}

void UIManaRecoveryWindow::UpdateMana()
{
    auto* self = OwnPlayer();
    // Without an own player the window shows the values of a default YondelMana.
    const YondelMana mana = self ? self->YondelMana : YondelMana();
    const std::uint32_t left = Left(GameSettingsHelper::ManaRecoveryCountLimit, mana.Told().mana_recovery_count);
    ShowMeans({.effectType = Effect::mana_recovery,
        .items = ItemInventoryModel::Get().GetStackItemInventoryInfoListByEffectType(Effect::mana_recovery),
        .recoveriesLeft = left,
        .stonePrice = GameSettingsHelper::DirectBuyItemCountYondelManaRecovery,
        .payStones = [] { ItemInventoryModel::UseStoneManaRecovery(1); }});

    // Without hourly collection there is no time to wait for, so the title says that and the
    // number of recoveries is hidden. The limit still reaches the cells through ShowMeans.
    const bool isDug = YondelFacilityInstallModel::Get().Mana().collectionPerHour != 0;
    SetTextKey(
        manaRecoveryTimeTitle, isDug ? "DIC_YONDEL_MENU_MANA_RECOVERY_INFO" : "DIC_YONDEL_MENU_MANA_RECOVERY_NONE");
    ShowRecoveriesLeft(left, "DIC_RECOVERY_MANA_COUNT_FORMAT", "DIC_RECOVERY_MANA_COUNT_LIMIT");
    UIUtility::SetActive(recoveryCountLabel, isDug);
    // The title about missing collection stays even at full mana, while the one about the recovery
    // time would then have nothing to announce.
    UIUtility::SetActive(manaRecoveryTimeTitle, !isDug || !mana.IsMax());
    const GameTime now = GameTime::Now();
    // The end time may already have passed; comparing it first avoids showing a negative time.
    ShowValue(mana.Now(), mana.Max(), mana.IsMax(),
        isDug && now < mana.RecoveryEndTime() ? std::optional(mana.RecoveryEndTime() - now) : std::nullopt);
}

} // namespace yondel
