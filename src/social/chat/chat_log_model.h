#pragma once
#include "net/hearing.h"
#include "protocol/battle_forward.h"
#include "protocol/field_forward.h"
#include "protocol/social_forward.h"
#include "protocol/structs_forward.h"
#include "social/chat/battle_chat_summary.h"
#include "social/chat/chat_log_model_info.h"
#include "social/chat/settings/chat_setting.h"

#include "engine/event.h"

#include <map>
#include <span>

namespace yondel {

struct DirectChatSavedInfo;

/// The chat lines of players and of the game. Whispers are stored on the device; of all other types, the newest lines
/// are kept in memory. The model receives the servers' lines itself, in the field and in battles.
class ChatLogModel final : public ListeningModel, public ChatMarkup {
public:
    static ChatLogModel& GetChatLog() { return GetModel<ChatLogModel>("ChatLog"); }
    void Refresh() { OnChange(*this); }
    Event<ChatLogModel&> OnChange;

    /// A new line for AddChatLog.
    struct Speech {
        enum_chattype::type type{};
        IconData icon{}; // default: no icon
        std::uint32_t accountId = 0, objectId = 0;
        std::string nickName, message;
        std::uint64_t time = 0; // in the server's time; 0: now
        bool fromActionServer = false;
        // The receiver of the player's whisper.
        std::uint32_t targetAccountId = 0;
        std::string targetName{};
        bool isWisperError = false;
    };
    /// Adds the line, unless the player has blocked the speaker or the line is already there.
    void AddChatLog(Speech speech);
    void AddSystemLog(std::string message);
    /// Adds a line that a character says in a drama.
    void AddDramaLog(const DramaData& line);
    Event<const ChatLine&> OnSpeech;
    /// Raised when there are new lines, or when the player has read lines.
    Event<> LogConfirmUpdated;
    Event<> WisperUpdated;

    /// The newest lines of these types, oldest first. Of whispers, only those with the given partner.
    ChatLines GetChatLogList(
        std::span<const enum_chattype::type> types, int count, std::uint32_t wisperAccountId) const;
    /// All whispers with one partner. The player's own lines have the icon of the team's leader.
    ChatLines GetDirectChatInfo(std::uint32_t accountId) const;
    void ResetLog();
    /// Removes the player's own lines that the server will send again.
    void ClearSelfLocalChatLog();
    void RemoveBlackListAccountLog();
    void DeleteWhisperAccounts(const std::vector<std::uint32_t>& accountIds);
    void ConfirmWisperUser(std::uint32_t accountId);

    /// The tabs from the master data, without the player's changes.
    static const ChatSetting& MasterChatSetting();
    /// Shown as the name of a speaker whom the drama doesn't name.
    static std::string EmptyNameText();

    /// The types of lines that the game itself writes.
    static constexpr enum_chattype::type SystemChatTypes[] = {enum_chattype::system, enum_chattype::npc,
        enum_chattype::battle_log, enum_chattype::news, enum_chattype::error, enum_chattype::warning};
    static bool IsSystemChatType(enum_chattype::type type);

    // Recruitments, which other features show for a while. Of each account only one is kept: newer ones are ignored
    // until it is too old.
    static int SpcChatLogModelInfoLifeTime(); // in seconds
    void AddSpcChatLogModelInfo(SpecialChatMessageType type, const ChatLine& line);
    ChatLines GetSpcChatLogModelInfos(enum_chattype::type chatType, SpecialChatMessageType type) const;
    ChatLines GetFieldPartyRecruitChatInfo() const;
    Event<> OnReciveRecruit;

    // The player's own icon, which the server stores.
    IconData SelfIconData;
    void SetSelfIcon(const IconData& icon);
    Event<> OnUpdateSelfIcon;

    /// The player has opened the chat window. Stays true while another window hides it.
    bool ChatWindowOpend = false;
    /// Raised when the loading screen has appeared or disappeared.
    Event<> onWaitUIEnable, onWaitUIDisable;

    // Lines that the player has not seen yet.

    void ConfirmChatCategory(ChatSetting::CategoryType categoryType);
    void ConfirmChattype(std::span<const enum_chattype::type> types, ChatSetting::CategoryType categoryType);
    bool HasUnconfirmedLog(ChatSetting::CategoryType categoryType) const;
    /// Whether any of these tabs has lines that the player hasn't seen. Without a list, checks all active tabs.
    bool HasUnconfirmedLog(std::optional<std::vector<ChatSetting::CategoryType>> categories) const;
    /// Whether to show badges on the chat's button, on its tabs and on whisper partners.
    bool ShouldShowBadgeAnyOne() const;
    bool ShouldShowBadgeCategory(ChatSetting::CategoryType categoryType) const;
    bool ShouldShowBadgeWhisper() const;
    bool HasNewWisper(std::uint32_t accountId) const;
    int GetNewWisperUserCount() const;
    int GetWisperUserCount() const;
    /// Without the lines that this tab doesn't show: the party's two tabs share a chat type.
    ChatLines GetSortedPartyLogList(const ChatLines& lines, ChatSetting::CategoryType categoryType) const;

    // The summary of a battle for the battle log.
    void InitializeBattle() { battle.Begin(); }
    void FinalizeBattle() { battle.End(*this); }

    /// Call when the player enters an area. Requests the player's chat icon, and removes lines that the server will
    /// send again.
    void TakeOwnPlayer(const field_self_playerinformation_struct& self);

private:
    void Listen() override;
    template <class M> void OnAreaInitialize(const M& message) { TakeOwnPlayer(message.self); }
    void OnBlockChange(const A2C_block_change&) { ClearSelfLocalChatLog(); }
    void OnRecvChatMesssage(const A2C_recv_chat_messsage& message);
    void OnWisperError(const A2C_send_chat_wisper_error& message);
    void OnResponseGetChatIcon(const A2C_response_get_chat_icon& message);
    void OnBattleDamage(const A2C_battle_damage& message);
    void OnBattleConditionDamage(const A2C_battle_condition_damage& message);

    ChatLines WisperLines(std::uint32_t accountId, const IconData& selfIcon, bool fromServer) const;
    void ChangeWispers(const std::function<void(DirectChatSavedInfo&)>& change);

    std::map<enum_chattype::type, ChatLines> ChatLogModelInfoDic; // oldest first
    std::map<SpecialChatMessageType, ChatLines> SpcChatLogModelInfoDic;
    BattleChatSummary battle;
};

} // namespace yondel
