/*
 * Lists one-tap chat messages and opens the windows in which a text is written to go with a
 * location, party or guild link. A tapped phrase goes straight to the open UIChatWindow. The other
 * entries first check whether the player may send them, then open their own input window and close
 * the list. These input windows share OnClickSendButton, which cleans the text and hands it to the
 * Send of the concrete window, where the link's markup is put before it.
 */
#include "social/chat/ui_chat_shortcut_windows.h"

#include "core/player_prefs.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "field/field_scene.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "player/user_info_model.h"
#include "social/chat/chat_markup.h"
#include "social/chat/ui_chat_window.h"
#include "social/guild/guild_model.h"
#include "social/party/field_party_model.h"
#include "social/player_text.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

const Reading overChat{.commonLayer = true}; // the chat covers ordinary dialogs

/// The warp point at which the player stands, or the first in the player's block.
Row<WarpPointData> WarpPointHere()
{
    if (const auto& field = FieldManager::GetInstance(); field && field->Self)
        if (const auto post = field->GetNearYondelPost(field->Self->Position())) return post;
    const UserInfoModel& player = UserInfoModel::Get();
    const auto points =
        WarpPointTableHelper::GetWarpPointDatasByWorldAreaCodeAndBlockId(player.MasterAreaCode, player.MasterAreaBlock);
    // Reached when there is no field, no player object in it, or no post nearby. A block without
    // warp points gives null, which SendShortcutLocation reports to the player.
    return points.empty() ? nullptr : points.front();
}

} // namespace

// Remembers the new cell in `cells`, so that the next SetUp can delete it. The number passed by
// the cell's click is ignored, because onClick already holds what it needs.
UIChatShortcutWordCell& UIChatShortcutWindow::AddCell(
    const Template<UIChatShortcutWordCell>& from, const std::string& text, int index, std::function<void()> onClick)
{
    UIChatShortcutWordCell& cell = from.Make(&wordListTable->transform);
    cells.emplace_back(&cell);
    cell.SetUp(index, text);
    cell.CellClicked.Add(*this, [onClick = std::move(onClick)](int) { onClick(); });
    return cell;
}

void UIChatShortcutWindow::SetUp()
{
    // Emptying the list first lets SetUp run again without leaving old cells beside the new ones.
    for (const auto& cell : std::exchange(cells, {})) UIUtility::DeleteObject(&cell->object);
    // A copy for as long as the cells exist: their indexes refer to this list, so it must not be
    // replaced without rebuilding them.
    chatShortcutWordSetting = Config::GetGameConfig().ChatShortcutWordSetting.Value();
    AddCell(baseChatShortcutLocationCell, TextOf("DIC_CHAT_ATTACHPOST_BUTTON"), 0, [this] { SendShortcutLocation(); });
    AddCell(baseChatShortcutPTRecruitCell, TextOf("DIC_CHAT_PT_RECRUIT_BUTTON"), 0,
        [this] { SendShortcutFieldPartyRecruit(); });
    AddCell(baseChatShortcutGuildMemberRecruitCell, TextOf("DIC_CHAT_GUILD_RECRUIT_BUTTON"), 0,
        [this] { SendShortcutGuildMemberRecruit(); });
    const auto& words = chatShortcutWordSetting.ShortcutWords;
    // The index counts inactive phrases too. With phrases 0 and 2 active and 1 inactive, the
    // second cell gets index 2, and SendShortcutWord(2) finds the right text.
    for (std::size_t i = 0; i < words.size(); ++i)
        if (words[i].Active)
            AddCell(
                baseChatShortcutWordCell, words[i].Message, static_cast<int>(i), [this, i] { SendShortcutWord(i); });
    CellList<UIChatShortcutWordCell>::ShowFromStart(*wordListTable);
}

void UIChatShortcutWindow::SendShortcutWord(std::size_t index)
{
    const std::string message = chatShortcutWordSetting.ShortcutWords.at(index).Message;
    // Without a chat window nothing is sent, but the list still closes.
    if (auto* chat = WindowManager::GetWindow<UIChatWindow>()) chat->OnSubmitChat(message);
    Close();
}

// Each refusal returns early and leaves the list open, so that the player can pick something else.
// The list closes only once the next window has been requested.
void UIChatShortcutWindow::SendShortcutLocation()
{
    if (FieldScene::IsInBattle()) return Tell("DIC_CMN_FUNCTION_DEINE_IN_BATTLE", overChat);
    const auto point = WarpPointHere();
    if (!point) return Tell("DIC_CHAT_ATTACHPOST_ERROR", overChat);
    // Captures the id instead of the row and looks the row up again when the window is set up.
    WindowManager::CreateAndOpen<UIChatShortcutLocationWindow>(
        [id = point->id](UIChatShortcutLocationWindow& window) { window.SetUp(WarpPointTableHelper::Get(id)); });
    Close();
}

void UIChatShortcutWindow::SendShortcutFieldPartyRecruit()
{
    const FieldPartyModel& party = FieldPartyModel::Get();
    if (FieldScene::IsInBattle()) return Tell("DIC_CMN_FUNCTION_DEINE_IN_BATTLE", overChat);
    // Must come before the checks below, which read the party's details through fieldPartyInfo. A
    // player without a party is offered the party window instead of an error.
    if (!party.isJoiningParty())
        return CommonDialogManager::Open_OkCancel(
            TextOf("DIC_FIELD_PARTY_DIALOG_NOT_JOIN_CREATE"),
            [] { WindowManager::CreateAndOpen(WindowIndex::FieldPartyWindow); }, {}, true);
    if (!party.IsLeader()) return Tell("DIC_CHAT_PT_RECRUIT_ERROR_4", overChat);
    if (!party.fieldPartyInfo->IsPublicParty()) return Tell("DIC_CHAT_PT_RECRUIT_ERROR_5", overChat);
    if (party.GetFieldPartyMemberCount() >= party.FieldPartyMaxMembersCount())
        return Tell("DIC_FIELD_PARTY_DIALOG_MEMBER_IS_FULL", overChat);
    WindowManager::CreateAndOpen<UIChatShortcutFieldPartyRecruitWindow>(
        [](UIChatShortcutFieldPartyRecruitWindow& window) { window.Setup(); });
    Close();
}

void UIChatShortcutWindow::SendShortcutGuildMemberRecruit()
{
    const GuildModel& guild = GuildModel::Get();
    const auto self = guild.SelfGuildMemberInfo();
    if (FieldScene::IsInBattle()) return Tell("DIC_CMN_FUNCTION_DEINE_IN_BATTLE", overChat);
    // The null test comes first, as a player without a guild may have no member record. Only the
    // master and sub-masters get past this line.
    if (!self || !(self->IsMaster() || self->IsSubMaster())) return Tell("DIC_CHAT_GUILD_RECRUIT_ERROR_2", overChat);
    if (guild.CheckMemberFull()) return Tell("DIC_GUILD_DIALOG_MEMBER_IS_FULL", overChat);
    WindowManager::CreateAndOpen<UIChatShortcutGuildRecruitWindow>(
        [](UIChatShortcutGuildRecruitWindow& window) { window.Setup(); });
    Close();
}

void UIChatShortcutInputWindow::SetUpInput(const std::string& text, const std::string& hint)
{
    input->SetDefaultText(hint);
    input->SetValue(text);
}
void UIChatShortcutInputWindow::OnClickSendButton()
{
    // Trimming comes before the emptiness test, so a text of nothing but spaces is refused. The
    // refusal keeps the window open, and Send can rely on a text that isn't empty.
    const std::string text = PlayerText::Masked(PlayerText::Trimmed(input->Value()));
    if (text.empty()) return Tell(EmptyTextKey(), overChat);
    if (auto* chat = WindowManager::GetWindow<UIChatWindow>()) Send(*chat, text);
    Close();
}

void UIChatShortcutLocationWindow::SetUp(Row<WarpPointData> warpPointData)
{
    currentWarpPointId = OrEmpty(warpPointData).id;
    SetUpInput("", TextOf("DIC_CHAT_INPUT_EXPLAIN_MESSAGE"));
    // Without a warp point the label falls back to the name of the player's current area.
    SetTextKey(areaNameLabel, "DIC_CHAT_ATTACHPOST_CURRENT_LOCATION_FORMAT",
        warpPointData ? warpPointData->name : OrEmpty(UserInfoModel::Get().MasterAreaData()).name);
}
void UIChatShortcutLocationWindow::Send(UIChatWindow& chat, const std::string& text)
{
    const auto area = UserInfoModel::Get().MasterAreaData();
    auto point = WarpPointTableHelper::Get(currentWarpPointId);
    // A warp point can name another one to stand in for it. If that one exists, its id and name go
    // into the link; otherwise the original point stays.
    if (const auto instead = WarpPointTableHelper::Get(OrEmpty(point).insteadWarpPointId)) point = instead;
    chat.OnSubmitChat(ChatMarkup::GetLocationInputKey(
                          OrEmpty(area).code, OrEmpty(point).id, point ? point->name : OrEmpty(area).name) +
                      " " + text);
}

void UIChatShortcutFieldPartyRecruitWindow::Setup() { SetUpInput("", TextOf("DIC_CHAT_INPUT_EXPLAIN_MESSAGE")); }
void UIChatShortcutFieldPartyRecruitWindow::Send(UIChatWindow& chat, const std::string& text)
{
    // Read again here, because the party may have ended while the player was writing. In that case
    // nothing is sent.
    const auto party = FieldPartyModel::Get().fieldPartyInfo;
    if (!party) return;
    using Type = std::optional<enum_chattype::type>;
    // On the guild tab no type is passed along; on other tabs the recruitment goes out as `shut`.
    // The second message below tells the party about it.
    chat.OnSubmitChat(ChatMarkup::GetFieldPartyRecruitInputKey(party->PartyId, party->PartyPurposeType) + text,
        chat.SelectedCategoryType() == ChatSetting::GUILD ? Type() : enum_chattype::shut);
    chat.OnSubmitChat(TextOf("DIC_FIELD_PARTY_RECUITED_MSG"), enum_chattype::party);
}

void UIChatShortcutGuildRecruitWindow::Setup()
{
    SetUpInput(MyPlayerPrefs::GetString(SaveRecruitMessageKey), TextOf("DIC_CHAT_INPUT_EXPLAIN_GUILD_RECRUIT_MESSAGE"));
}
void UIChatShortcutGuildRecruitWindow::Send(UIChatWindow& chat, const std::string& text)
{
    const auto& guild = GuildModel::Get().GuildInfo;
    if (!guild) return;
    // Stores the text as sent, already trimmed and masked, for Setup to offer next time. This
    // happens only while the player has guild data.
    MyPlayerPrefs::SetString(SaveRecruitMessageKey, text);
    chat.OnSubmitChat(ChatMarkup::GetGuildMemberRecruitInputKey(guild->GuildId, guild->GuildName) + text);
    chat.OnSubmitChat(TextOf("DIC_GUILD_MEMBER_RECRUITED_GUILD_MSG"), enum_chattype::guild);
}

} // namespace yondel
