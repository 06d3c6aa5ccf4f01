/*
 * Collects chat lines from the servers and from the game itself and hands them out as sorted
 * lists. All of them go through AddChatLog, which turns away blocked accounts, builds a read-only
 * line and calls OnSpeech once it is stored. Whispers are stored in the saved config, the other
 * types in ChatLogModelInfoDic, and recruitments from normal chat also in SpcChatLogModelInfoDic.
 * GetChatLogList joins the first two stores again by date. Damage messages go to the battle
 * summary instead.
 */
#include "social/chat/chat_log_model.h"

#include "battle/formations/battle_formation_model.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/derived.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/campaigns/ui_news_window.h"
#include "net/messages.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "protocol/social.h"
#include "social/chat/direct_chat_saved_info.h"
#include "social/friends/friend_model.h"
#include "ui/widget/ui_text_analysis.h"

namespace yondel {
namespace {

// No client sends longer texts. Longer ones come from another source and are cut.
constexpr std::size_t longestMessage = 1000, longestName = 100;

// The servers may send lines of these types twice.
constexpr enum_chattype::type comeTwice[] = {enum_chattype::shut, enum_chattype::battle, enum_chattype::raidbattle,
    enum_chattype::news, enum_chattype::normal, enum_chattype::guild, enum_chattype::party, enum_chattype::wargroup};
// AddChatLog keeps these types out of ChatLogModelInfoDic: whispers go to the saved history, and
// lines of type recruitment are dropped.
constexpr enum_chattype::type notKept[] = {enum_chattype::wisper, enum_chattype::recruitment};

constexpr bool Has(std::span<const enum_chattype::type> types, enum_chattype::type type)
{
    return std::ranges::find(types, type) != types.end();
}

// Finds the link type from the text each time a line is built. Whispers read back from the saved
// history therefore get their links too, without the type being saved. The finished line is const,
// because several lists share it.
ChatLine MakeLine(ChatLogModelInfo line)
{
    line.SpcMsgType = ChatMarkup::Find(line.Message).type;
    if (line.SpcMsgType == SpecialChatMessageType::Recruit)
        line.partyPurposeType = static_cast<FieldPartyPurposeType>(
            static_cast<std::int32_t>(ChatMarkup::GetPartyIdFromMessage(line.Message).purpose));
    return std::make_shared<const ChatLogModelInfo>(std::move(line));
}

/// In whole seconds.
std::int64_t Age(const ChatLogModelInfo& line) { return (GameTime::DateNow() - line.Date).milliseconds / 1000; }

// A missing character or missing master data ends in an empty icon instead of a null access.
IconData LeaderIcon()
{
    const auto serial = BattleFormationModel::Get().LeaderSerial();
    const auto leader = ItemInventoryModel::Get().GetCharacterFromSerial(serial.value_or(0));
    return leader ? OrEmpty(OrEmpty(OrEmpty(leader->Data()).personData).icon) : IconData();
}

} // namespace

std::string ChatLogModelInfo::Timestamp() const { return Calendar(Date, Zone::Local).Text("HH:mm"); }

void ChatLogModel::Listen()
{
    Hear<&ChatLogModel::OnAreaInitialize<A2C_area_initialize>,
        &ChatLogModel::OnAreaInitialize<A2C_enigma_area_initialize>, &ChatLogModel::OnBlockChange,
        &ChatLogModel::OnRecvChatMesssage, &ChatLogModel::OnWisperError, &ChatLogModel::OnResponseGetChatIcon,
        &ChatLogModel::OnBattleDamage, &ChatLogModel::OnBattleConditionDamage>();
}

// Prepares the chat for a newly entered area. The icon arrives later, in OnResponseGetChatIcon.
// Counting has to be armed again here, because the end of a battle switches it off.
void ChatLogModel::TakeOwnPlayer(const field_self_playerinformation_struct&)
{
    Sender().Send(C2A_request_get_chat_icon{.dummy = 1});
    battle.StartCounting();
    ClearSelfLocalChatLog();
}
void ChatLogModel::OnRecvChatMesssage(const A2C_recv_chat_messsage& message)
{
    // The server's time lets AddChatLog recognise repeated lines, and fromActionServer protects
    // them from ClearSelfLocalChatLog. The type is cast unchecked here; AddChatLog tests its
    // range.
    for (const chatmessagedata_struct& line : message.messagedata)
        AddChatLog({.type = static_cast<enum_chattype::type>(line.chattype),
            .icon = {line.icon.type, line.icon.code},
            .accountId = line.tolkerid,
            .objectId = line.tolkerobjectid,
            .nickName = line.tolkername,
            .message = line.message,
            .time = line.time,
            .fromActionServer = true});
}
void ChatLogModel::OnWisperError(const A2C_send_chat_wisper_error& message)
{
    if (message.result == enum_result_state::success) return;
    // The account is the one the whisper was meant for, not a speaker. As targetAccountId stays 0,
    // the line is stored through AddLog.
    AddChatLog({.type = enum_chattype::wisper,
        .accountId = message.to_accountid,
        .nickName = DirectChatSavedInfo::ErrorName(),
        .message = TextOf("DIC_CHAT_WISPER_ERROR_INFO"),
        .isWisperError = true});
}
void ChatLogModel::OnResponseGetChatIcon(const A2C_response_get_chat_icon& message)
{
    SelfIconData = {message.icon.type, message.icon.code};
    OnUpdateSelfIcon();
}
void ChatLogModel::OnBattleDamage(const A2C_battle_damage& message)
{
    for (const battle_damage_struct& hit : message.damages) battle.Add(hit);
}
void ChatLogModel::OnBattleConditionDamage(const A2C_battle_condition_damage& message)
{
    for (const battle_condition_damage_struct& hit : message.damages) battle.Add(hit);
}

// The new icon is used at once, without waiting for an answer from the server.
void ChatLogModel::SetSelfIcon(const IconData& icon)
{
    Sender().Send(C2A_request_set_chat_icon{.icon = {icon.type, icon.code}});
    SelfIconData = icon;
}

const ChatSetting& ChatLogModel::MasterChatSetting()
{
    static const Derived<ChatSetting> setting;
    return *setting;
}

int ChatLogModel::SpcChatLogModelInfoLifeTime() { return GameSettingsHelper::ChatCoolTimePartyRecruit; }
std::string ChatLogModel::EmptyNameText() { return TextOf("DIC_DRAMA_HISTORY_EMPTY_NAME"); }

bool ChatLogModel::IsSystemChatType(enum_chattype::type type) { return Has(SystemChatTypes, type); }

// Takes the speech by value because its type and icon may be replaced before the line is built.
// Lines from blocked accounts, lines of types without a list and repeated lines return early,
// without a call to OnSpeech.
void ChatLogModel::AddChatLog(Speech speech)
{
    if (FriendModel::Get().IsInBlackList(speech.accountId)) return;
    // Changed before anything else looks at the type, so the list, the limit and the test for
    // repeats are those of party chat.
    if (speech.type == enum_chattype::shut && IsFieldPartyRecruitMessage(speech.message))
        speech.type = enum_chattype::party;
    if (speech.type == enum_chattype::system)
        speech.icon = {GameSettingsHelper::ChatSystemIconType, GameSettingsHelper::ChatSystemIconCode};
    // The text is cut before MakeLine searches it, so a link beyond the limit is not found. A time
    // of 0 marks a line without a server time, which gets the current time.
    const ChatLine line = MakeLine({.ChatType = speech.type,
        .Icon = speech.icon,
        .AccountId = speech.accountId,
        .ObjectId = speech.objectId,
        .NickName = std::string(Utf16Cut(speech.nickName, longestName)),
        .Message = std::string(Utf16Cut(speech.message, longestMessage)),
        .FromActionServer = speech.fromActionServer,
        .Date = speech.time != 0 ? UnixTime::Convert(speech.time) : GameTime::DateNow(),
        .IsWisperError = speech.isWisperError});

    if (speech.type == enum_chattype::wisper) {
        ChangeWispers([&](DirectChatSavedInfo& wispers) {
            // The line itself names only its speaker, so the partner's id and name are passed
            // along when they are given.
            if (speech.targetAccountId != 0)
                wispers.AddDerivedLog(*line, speech.targetAccountId, speech.targetName);
            else
                wispers.AddLog(*line);
        });
        return OnSpeech(line);
    }
    // Has to come before the lookup below, which would create a list for any number, including an
    // unknown type from a server.
    if (speech.type < 0 || speech.type > enum_chattype::wargroup || Has(notKept, speech.type)) return;
    ChatLines& lines = ChatLogModelInfoDic[speech.type];
    const auto isSame = [&](const ChatLine& other) {
        return other->AccountId == line->AccountId && other->Date == line->Date;
    };
    // A repeat is recognised by account and date; the text is not compared. Lines without a server
    // time skip the test, as their date is only the moment they were added.
    if (speech.time != 0 && Has(comeTwice, speech.type) && std::ranges::any_of(lines, isSame)) return;
    lines.push_back(line);
    // A negative limit would turn into a huge unsigned number and switch the limit off, so it
    // counts as 0.
    const auto limit = static_cast<std::size_t>(std::max(GameSettingsHelper::ChatLogLimit(speech.type), 0));
    // Drops the oldest lines: with a limit of 100, the 101st line pushes out the first. With a
    // limit of 0 the list stays empty, but the line still reaches OnSpeech.
    if (lines.size() > limit) lines.erase(lines.begin(), lines.end() - static_cast<std::ptrdiff_t>(limit));
    // Placed after the test for repeats, so news that comes twice is pushed once.
    if (speech.type == enum_chattype::news) UINewsWindow::PushMessage(line->Message);
    LogConfirmUpdated();
    // Recruitments in other chat types stay ordinary lines and do not reach the list that
    // GetFieldPartyRecruitChatInfo reads.
    if (speech.type == enum_chattype::normal && line->SpcMsgType == SpecialChatMessageType::Recruit) {
        AddSpcChatLogModelInfo(SpecialChatMessageType::Recruit, line);
        OnReciveRecruit();
    }
    OnSpeech(line);
}

void ChatLogModel::AddSystemLog(std::string message)
{
    AddChatLog(
        {.type = enum_chattype::system, .nickName = TextOf("DIC_CHAT_TUB_SYSTEM"), .message = std::move(message)});
}

void ChatLogModel::AddDramaLog(const DramaData& line)
{
    // Only lines spoken by the left or right character are logged.
    if (line.target != DramaTarget::LeftChara && line.target != DramaTarget::RightChara) return;
    Speech speech{.type = enum_chattype::npc, .message = UITextAnalysis::Analysis(line.text)};
    if (const auto npc = FieldNpcTableHelper::GetFieldNpcData(line.dramaCharacterCode)) {
        const auto person = npc->personData;
        speech.icon = OrEmpty(OrEmpty(person).icon);
        speech.nickName = npc->name;
        if (CharacterTableHelper::IsAvatar(person)) {
            // An avatar stands for the player's own character, so the line takes the name of the
            // owned character from the same series. If the player has none, the NPC's name stays.
            if (const auto own = ItemInventoryModel::Get().GetCharacterFromSeries(person->series))
                speech.nickName = own->Name;
        }
    } else {
        speech.nickName = EmptyNameText();
    }
    AddChatLog(std::move(speech));
}

// Returns the newest `count` lines of the given types, oldest first. The account matters only if
// the types include wisper.
ChatLines ChatLogModel::GetChatLogList(
    std::span<const enum_chattype::type> types, int count, std::uint32_t wisperAccountId) const
{
    ChatLines lines;
    for (const enum_chattype::type type : types) {
        if (const auto kept = ChatLogModelInfoDic.find(type); kept != ChatLogModelInfoDic.end())
            lines.insert(lines.end(), kept->second.begin(), kept->second.end());
        // Whispers are not in the dictionary, so their lines are built from the saved history on
        // each call.
        if (type == enum_chattype::wisper) {
            const ChatLines wispers = WisperLines(wisperAccountId, SelfIconData, true);
            lines.insert(lines.end(), wispers.begin(), wispers.end());
        }
    }
    // Stable, so lines with the same date keep the order of the types and, within a type, the
    // order of arrival.
    std::ranges::stable_sort(lines, {}, [](const ChatLine& line) { return line->Date; });
    const auto shown = static_cast<std::size_t>(std::max(count, 0));
    // With 5 lines and a count of 3, the first 2 are erased. A negative count is taken as 0 and
    // gives an empty list.
    if (lines.size() > shown) lines.erase(lines.begin(), lines.end() - static_cast<std::ptrdiff_t>(shown));
    return lines;
}

// Unlike GetChatLogList, shows the player's own lines with the party leader's icon and does not
// mark the lines as coming from the server.
ChatLines ChatLogModel::GetDirectChatInfo(std::uint32_t accountId) const
{
    return WisperLines(accountId, LeaderIcon(), false);
}

// Rebuilds the lines of one conversation from the saved history; empty if nothing is saved for the
// account. The player's lines get the current name and the given icon, so old lines change with
// them, while the partner's name and icon come from the saved entry.
ChatLines ChatLogModel::WisperLines(std::uint32_t accountId, const IconData& selfIcon, bool fromServer) const
{
    const auto* partner = Config::GetGameConfig().DirectChatHistory.Value().GetUser(accountId);
    ChatLines lines;
    if (!partner) return lines;
    const UserInfoModel& player = UserInfoModel::Get();
    for (const DirectChatSavedInfo::ChatLog& log : partner->Log) {
        ChatLogModelInfo line{.ChatType = enum_chattype::wisper,
            .AccountId = log.Id,
            .Message = log.Msg,
            .FromActionServer = fromServer,
            .Date = UnixTime::Convert(log.Time),
            .IsWisperError = log.Id == 0};
        // In the saved history, an id of 0 marks an error notice instead of a speaker. It has to
        // be tested before the id is compared with the player's.
        if (log.Id == 0) {
            line.NickName = DirectChatSavedInfo::ErrorName();
        } else if (log.Id == player.AccountId) {
            line.NickName = player.Name;
            line.Icon = selfIcon;
        } else {
            line.NickName = partner->Name;
            line.Icon = {partner->Icon.type, partner->Icon.code};
        }
        lines.push_back(MakeLine(std::move(line)));
    }
    return lines;
}

void ChatLogModel::ResetLog()
{
    ChatLogModelInfoDic.clear();
    Refresh();
}

// Removes the player's own lines that did not come from the server, in the three types listed
// below. Copies sent by the server stay.
void ChatLogModel::ClearSelfLocalChatLog()
{
    const std::uint32_t self = UserInfoModel::Get().AccountId;
    std::size_t removed = 0;
    for (const auto type : {enum_chattype::shut, enum_chattype::guild, enum_chattype::wargroup})
        removed += std::erase_if(ChatLogModelInfoDic[type],
            [=](const ChatLine& line) { return line->AccountId == self && !line->FromActionServer; });
    // Without a removed line there is nothing new to show, so the refresh is skipped.
    if (removed > 0) Refresh();
}

// Every change to the whispers in this file goes through here. It works on a copy and assigns it
// back as a whole, so the setting notices the change, and then reports the update. Editing the
// stored value in place would bypass both.
void ChatLogModel::ChangeWispers(const std::function<void(DirectChatSavedInfo&)>& change)
{
    auto& stored = Config::GetGameConfig().DirectChatHistory;
    DirectChatSavedInfo wispers = stored.Value();
    change(wispers);
    stored = wispers;
    WisperUpdated();
}

// Cleans out what blocked accounts have already written, as AddChatLog stops only new lines. It
// has to run after the blacklist has changed.
void ChatLogModel::RemoveBlackListAccountLog()
{
    const auto& blocked = FriendModel::Get().FriendInfoBlacklistDict();
    for (auto& [type, lines] : ChatLogModelInfoDic)
        std::erase_if(lines, [&](const ChatLine& line) { return blocked.Contains(line->AccountId); });
    // The ids are collected first, because deleting replaces the stored history that the loop is
    // reading.
    std::vector<std::uint32_t> partners;
    for (const auto& user : Config::GetGameConfig().DirectChatHistory.Value().Users)
        if (blocked.Contains(user.Id)) partners.push_back(user.Id);
    if (!partners.empty()) DeleteWhisperAccounts(partners);
}
void ChatLogModel::DeleteWhisperAccounts(const std::vector<std::uint32_t>& accountIds)
{
    // Removes all the accounts in a single change, so the history is stored and reported once, not
    // once per account.
    ChangeWispers([&](DirectChatSavedInfo& wispers) {
        for (const std::uint32_t accountId : accountIds) wispers.RemoveUser(accountId);
    });
}
void ChatLogModel::ConfirmWisperUser(std::uint32_t accountId)
{
    ChangeWispers([=](DirectChatSavedInfo& wispers) { wispers.ConfirmUser(accountId); });
}

// Keeps at most one line per account. While an account's line is listed, a newer one from it is
// not added.
void ChatLogModel::AddSpcChatLogModelInfo(SpecialChatMessageType type, const ChatLine& line)
{
    ChatLines& lines = SpcChatLogModelInfoDic[type];
    // Expired lines go first, so that an account whose old line has run out can be listed again.
    std::erase_if(lines, [&](const ChatLine& other) { return Age(*other) > SpcChatLogModelInfoLifeTime(); });
    if (std::ranges::none_of(lines, [&](const ChatLine& other) { return other->AccountId == line->AccountId; }))
        lines.push_back(line);
}
ChatLines ChatLogModel::GetSpcChatLogModelInfos(enum_chattype::type chatType, SpecialChatMessageType type) const
{
    ChatLines found;
    // Uses find because this method is const, and operator[] would add an empty list for a missing
    // type.
    if (const auto lines = SpcChatLogModelInfoDic.find(type); lines != SpcChatLogModelInfoDic.end())
        std::ranges::copy_if(
            lines->second, std::back_inserter(found), [=](const ChatLine& line) { return line->ChatType == chatType; });
    return found;
}
ChatLines ChatLogModel::GetFieldPartyRecruitChatInfo() const
{
    ChatLines lines = GetSpcChatLogModelInfos(enum_chattype::normal, SpecialChatMessageType::Recruit);
    // Expired lines leave the stored list only when another recruitment arrives, so they are
    // filtered again here, on the copy. With a lifetime of 300 seconds, a line aged 299 is
    // returned and one aged 300 is not.
    std::erase_if(lines, [](const ChatLine& line) { return Age(*line) >= SpcChatLogModelInfoLifeTime(); });
    return lines;
}

} // namespace yondel
