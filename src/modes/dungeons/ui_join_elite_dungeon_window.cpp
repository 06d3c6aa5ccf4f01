/*
 * Lets the player buy time in an elite dungeon with mana. Setup works out the price and the
 * minutes of one unit, the count picker sets the number of units, and confirming hands that number
 * to the caller's callback. Mana is read afresh from the own player, so OnUpdate can redraw the
 * bar and set up the picker again when the affordable count changes. Until Setup has offered
 * counts, offeredCount is empty and OnUpdate does nothing.
 */
#include "modes/dungeons/ui_join_elite_dungeon_window.h"

#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "items/spending/count_picker.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "shop/item_use/recovery_windows.h"
#include "social/guild/guild_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

using UIUtility::SetLabelText;

namespace {

// Gives a default value while there is no own player, so callers need no null check.
YondelMana OwnMana()
{
    auto* self = OwnPlayer();
    return self ? self->YondelMana : YondelMana();
}

std::uint32_t PriceOf(const EliteDungeonData& dungeon)
{
    const GuildModel& guild = GuildModel::Get();
    const auto privilege =
        guild.IsBelongingGuild() ? GuildPrivilegeTableHelper::Get(guild.GuildInfo->GuildLevel) : nullptr;
    // The discount is capped at the price because the subtraction is unsigned: a price of 50 with
    // a discount of 60 gives 0 instead of wrapping to a huge number.
    return dungeon.mana -
           std::min(dungeon.mana, GuildPrivilegeTableHelper::Discount(OrEmpty(privilege).mana, dungeon.mana));
}

std::string RecoveryText(const YondelMana& mana)
{
    if (mana.RecoveryEndTime() <= GameTime::Now()) return "";
    if (YondelFacilityInstallModel::Get().Mana().collectionPerHour == 0)
        return TextOf("DIC_YONDEL_MENU_MANA_RECOVERY_NONE");
    const TimeSpan left = mana.RecoveryEndTime() - GameTime::Now();
    // Days are folded into hours, so 1 day, 2 hours, 3 minutes and 4 seconds read 26:03:04. Below
    // one hour only minutes and seconds are shown.
    const std::int64_t hours = left.Days() * 24 + left.Hours();
    return Format(hours > 0 ? "{0} {1}:{2:D2}:{3:D2}" : "{0} {2:D2}:{3:D2}",
        TextOf("DIC_YONDEL_MENU_MANA_RECOVERY_INFO"), hours, left.Minutes(), left.Seconds());
}

void StopAutopilot()
{
    const auto& autopilot = AutopilotManager::GetInstance();
    if (autopilot && autopilot->IsAutopilotActive()) FieldManager::GetInstance()->AbortAutopilot();
}

} // namespace

void UIJoinEliteDungeonWindow::Setup(
    Row<EliteDungeonData> dungeon, bool isContinue, std::function<void(std::uint32_t)> onConfirm)
{
    if (!dungeon) return Close();
    FieldManager::ForceSelfMoveStop(false);
    onClickConfirm = std::move(onConfirm);
    SetLabelText(titleLabel, std::string(dungeon->name));
    SetTextKey(confirmationLabel,
        isContinue ? "DIC_ELITE_DUNGEON_CONTINUE_CONFIRMATION" : "DIC_ELITE_DUNGEON_JOIN_CONFIRMATION");
    // Whole minutes: the division drops the rest, so 150 becomes 2.
    effectTime =
        static_cast<std::int32_t>(OrEmpty(StackedItemTableHelper::GetStackItem(dungeon->buffItemCode)).effectParam) /
        60;
    // Must be set before OfferCounts, since MaxJoinCount divides by it.
    requireMana = PriceOf(*dungeon);
    OfferCounts(1);
    UpdateProgressBar(OwnMana());
}

void UIJoinEliteDungeonWindow::OnUpdate()
{
    if (!offeredCount) return;
    UpdateProgressBar(OwnMana());
    // When the affordable count has changed, the picker gets its new limit but starts from the
    // count already chosen, or from 1 if that was 0.
    if (offeredCount != MaxJoinCount()) OfferCounts(std::max(countPicker->Count(), 1u));
}

// Rounds down: 250 mana at 100 per unit allows 2. A price of zero takes the fixed limit, which
// also avoids dividing by zero.
std::uint32_t UIJoinEliteDungeonWindow::MaxJoinCount() const
{
    constexpr std::uint32_t mostForNothing = 99;
    return requireMana == 0 ? mostForNothing : OwnMana().Now() / requireMana;
}

void UIJoinEliteDungeonWindow::OfferCounts(std::uint32_t count)
{
    offeredCount = MaxJoinCount();
    // A player who can't afford a single unit still sees its price.
    countPicker->Setup({.most = std::max(*offeredCount, 1u)}, count, [this] { UpdateLabelAndButton(); });
}

void UIJoinEliteDungeonWindow::UpdateProgressBar(const YondelMana& mana)
{
    SetLabelText(manaValueLabel, std::to_string(mana.Now()));
    UIUtility::SetLabelColor(manaValueLabel, mana.Now() > mana.Max() ? manaValueOverflowColor : manaValueColor);
    SetLabelText(manaValueMaxLabel, std::to_string(mana.Max()));
    UIUtility::SetProgressBarValue(manaBar, mana.IsMax() ? 1 : float(mana.Now()) / float(mana.Max()));
    SetLabelText(remainTimeLabel, RecoveryText(mana));
}

void UIJoinEliteDungeonWindow::UpdateLabelAndButton()
{
    const std::uint32_t count = countPicker->Count();
    SetTextKey(timeLabel, "DIC_YONDEL_MULTI_TICKET_LIMIT_TIME_FORMAT1", std::int64_t{effectTime} * count);
    // Multiplied in 64 bits, because price times count may not fit in 32.
    SetLabelText(requireManaLabel, std::to_string(std::uint64_t{requireMana} * count));
    // The picker offers 1 even if nothing is affordable; the comparison 1 <= 0 then keeps the
    // button disabled.
    decideButton->SetEnabled(count != 0 && count <= MaxJoinCount());
}

void UIJoinEliteDungeonWindow::OnClickConfirm()
{
    // Another click during the closing animation would run the callback a second time.
    if (isDuringCloseAnimation()) return;
    if (OwnMana().Now() < requireMana)
        return Ask("DIC_CMN_MANA_NOT_ENOUGH_CHARGE", WhileAlive(*this, [this] { OnClickManaRecovery(); }));
    SafeInvoke(onClickConfirm, countPicker->Count());
    Close();
}

void UIJoinEliteDungeonWindow::OnClickManaRecovery()
{
    StopAutopilot();
    WindowManager::CreateAndOpen<&UIManaRecoveryWindow::Initialization>();
}

void UIJoinEliteDungeonWindow::OnClickClose()
{
    StopAutopilot();
    Close();
}

} // namespace yondel
