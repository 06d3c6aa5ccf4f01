/*
 * Fills the member list of a room and the two windows that contain it. The join window compares
 * the player's ticket stock with the price, then requests the room's details and shows the members
 * when the model's event brings them. The detail window requests nothing and reads the current
 * room from InstanceDungeonModel. Both windows drive their countdown from OnUpdate.
 */
#include "modes/dungeons/rooms/member_windows.h"

#include "core/settings/game_config.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/field_menu/member_list.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/dungeon_menu.h"
#include "modes/shared/ranking_list.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

using Member = InstanceDungeonModel::Member;

// The returned function keeps only a view of the key, so the key's characters must outlive the
// countdown; the callers pass literals. Minutes aren't wrapped into hours: 3,905,000 ms gives 65
// minutes and 5 seconds.
CountdownLabel::Style MinutesAndSeconds(std::string_view key)
{
    return [key](TimeSpan left) { return TextOf(key, left.milliseconds / 60'000, left.Seconds()); };
}

std::string TicketMessage(const InstanceDungeonData& dungeon, bool hasEnough)
{
    // The shortage is tested first. A price of 0 can't end here, because an unsigned stock is
    // never below 0, so such a dungeon gets the message that nothing is consumed.
    if (!hasEnough)
        return TextOf(dungeon.eventDungeon ? "DIC_YONDEL_TICKET_EMPTY_MESSAGE_EVENT_DUNGEON"
                                           : "DIC_YONDEL_TICKET_EMPTY_MESSAGE_DUNGEON");
    if (dungeon.ticketCount == 0) return TextOf("DIC_YONDEL_TICKET_NO_CONSUME_MESSAGE_FORMAT1");
    return TextOf("DIC_YONDEL_TICKET_USE_MESSAGE_FORMAT1", dungeon.ticketCount);
}

} // namespace

void UIInstanceDungeonMembers::Show(const std::vector<Member>& members, std::uint32_t playerLimit)
{
    memberCells.Fill(grid, cellPrefab, members, &UIFieldMenuMemberListDetailCell::Setup);
    joinMemberNumLabel->SetText(std::to_string(members.size()));
    SetTextKey(joinMemberMaxLabel, "DIC_CMN_MAX_FORMAT", playerLimit);
    // Counts only members whose status is living, whereas the joined number above includes
    // everyone in the list.
    SetTextKey(aliveMemberNumLabel, "DIC_INSTANCE_DUNGEON_ROOM_JOIN_COUNT",
        std::ranges::count(members, std::uint32_t{enum_instancedungeon_member_status::living}, &Member::status));
}

void UIInstanceDungeonJoinRoomWindow::OnAppear()
{
    Hear(
        InstanceDungeonModel::Get().OnUpdateInstanceDungeonDetail, [this](const instancedungeon_detail_struct& detail) {
            // Details of another room are ignored; without this check they would replace the
            // members of the room on offer.
            if (detail.instancedungeonid == roomId) members->Show(detail.members, playerLimit);
        });
}

void UIInstanceDungeonJoinRoomWindow::SetUp(const InstanceDungeonData& dungeon, const instancedungeon_list_struct& room)
{
    // Cleared before any Close, so that whoever reads the answer after closing finds true only if
    // OnConfirmButton has run.
    Result = false;
    if (dungeon.ticketCode == 0) return Close();
    // The id and the limit must be stored before the request below, because the handler from
    // OnAppear uses both when the details arrive.
    roomId = room.instancedungeonid;
    playerLimit = dungeon.playerLimit;
    titleLabel->SetText(DungeonTitle(dungeon));
    ShowTicket(dungeon);
    checkBoxToggle->SetValue(Config::GetGameConfig().InstanceDungeonAutoJoinParty);
    const bool isLight = InstanceDungeonModel::IsLight(dungeon);
    UIUtility::SetActive(objNonLightSet, !isLight);
    // A light dungeon shows no time limit, so a countdown left from an earlier room has to be
    // stopped as well as hidden.
    isLight ? timeLeft.Stop()
            : timeLeft.Start(limitTimeLabel, GameTime(room.limittime), MinutesAndSeconds("DIC_CMN_TIME_FORMAT"));
    // Shows 0 members against the right limit until the reply comes, instead of the members of the
    // room shown before.
    members->Show({}, playerLimit);
    InstanceDungeonModel::Get().RequestInstanceDungeonDetail(roomId);
}

void UIInstanceDungeonJoinRoomWindow::ShowTicket(const InstanceDungeonData& dungeon)
{
    const IYondelItemData ticket = ItemTableHelper::GetItemData(dungeon.ticketCode, true);
    const std::uint32_t stock = ItemInventoryModel::Get().GetPossessionCount(dungeon.ticketCode);
    icon->Set(ticket.Icon);
    ticketNameLabel->SetText(std::string(ticket.Name));
    descriptionLabel->SetText(std::string(ticket.Description));
    SetTextKey(remainTicketLabel, "DIC_YONDEL_TICKET_COUNT_FORMAT1", stock);
    // Message and button use the same comparison. With a price of 3 and a stock of 2 the player
    // reads that tickets are lacking and can't confirm; with a stock of 3 both allow it.
    messageLabel->SetText(TicketMessage(dungeon, stock >= dungeon.ticketCount));
    confirmButton->SetEnabled(stock >= dungeon.ticketCount);
}

void UIInstanceDungeonJoinRoomWindow::OnConfirmButton()
{
    // Must be set before Close, since the room list reads Result when the window closes.
    Result = true;
    Close();
}

void UIInstanceDungeonJoinRoomWindow::OnClickCheckbox()
{
    Config::GetGameConfig().InstanceDungeonAutoJoinParty = checkBoxToggle->Value();
}

void UIInstanceDungeonRoomDetailWindow::OnAppear()
{
    InstanceDungeonModel& model = InstanceDungeonModel::Get();
    Hear<&UIInstanceDungeonRoomDetailWindow::OnUpdateInstanceDungeonLimitTime>(model.OnUpdateInstanceDungeonLastTime);
    // The event only reports later changes, so the limit known now is applied by hand.
    OnUpdateInstanceDungeonLimitTime(model.CurrentLimitTime());
}

void UIInstanceDungeonRoomDetailWindow::OnUpdateInstanceDungeonLimitTime(std::uint64_t limit)
{
    timeLeft.Start(remainTimeLabel, GameTime(limit), MinutesAndSeconds("DIC_CMN_TIME_REMAIN_FORMAT"));
}

// Takes a snapshot of the model: of the values shown here, only the remaining time is followed by
// an event afterwards.
void UIInstanceDungeonRoomDetailWindow::Setup()
{
    const InstanceDungeonModel& model = InstanceDungeonModel::Get();
    const InstanceDungeonData& dungeon = OrEmpty(model.CurrentInstanceDungeonData());
    ShowPlayersName(roomNameLabel, UITextAnalysis::Analysis(model.CurrentDungeonDetail().name));
    bossNameLabel->SetText(std::string(dungeon.bossName));
    bossIcon->SetupOnlyIcon(OrEmpty(dungeon.bossIconData));
    bossHpBar->SetValue(model.CurrentBossHpRate());
    std::vector<Member> present;
    for (const auto& [id, member] : model.AccountDataList) present.push_back(member);
    // Groups the members by ascending status; those with equal status keep the order of
    // AccountDataList.
    std::ranges::stable_sort(present, {}, &Member::status);
    members->Show(present, dungeon.playerLimit);
    UIUtility::SetActive(passwordRoot, !model.CurrentRoomPass().empty());
    ShowPlayersName(passwordLabel, model.CurrentRoomPass());
}

} // namespace yondel
