#pragma once
#include "net/hearing.h"
#include "protocol/forward.h"
#include "social/chat/battle_chat_summary.h"
#include "social/chat/chat_log_model_info.h"
#include "social/chat/settings/chat_setting.h"

#include "engine/event.h"

#include <map>
#include <span>

namespace yondel {

struct DirectChatSavedInfo;

/// What has been said: by players, and by the game. Whispers are kept on the device, all other lines here, so many of
/// each type. It takes the servers' lines itself, in the field and in battles.
class ChatLogModel final : public ListeningModel, public ChatMarkup {
public:
    static ChatLogModel& GetChatLog() { return GetModel<ChatLogModel>("ChatLog"); }
    void Refresh() { OnChange(*this); }
    Event<ChatLogModel&> OnChange;

    /// A line that somebody offers.
    struct Speech {
        enum_chattype::type type{};
        IconData icon{}; // the empty one: none
        std::uint32_t accountId = 0, objectId = 0;
        std::string nickName, message;
        std::uint64_t time = 0; // of the server; 0: now
        bool fromActionServer = false;
        // Whom the player whispered to.
        std::uint32_t targetAccountId = 0;
        std::string targetName{};
        bool isWisperError = false;
    };
    /// Kept, unless the player has blocked the speaker or it is there already.
    void AddChatLog(Speech speech);
    void AddSystemLog(std::string message);
    /// What somebody says in a story's scene.
    void AddDramaLog(const DramaData& line);
    Event<const ChatLine&> OnSpeech;
    /// Lines came, or the player has seen some.
    Event<> LogConfirmUpdated;
    Event<> WisperUpdated;

    /// The newest lines of these types, oldest first; whispers with that partner among them.
    ChatLines GetChatLogList(
        std::span<const enum_chattype::type> types, int count, std::uint32_t wisperAccountId) const;
    /// One whole talk, with the icon of the team's leader for the player.
    ChatLines GetDirectChatInfo(std::uint32_t accountId) const;
    void ResetLog();
    /// The player's lines that the server will send again.
    void ClearSelfLocalChatLog();
    void RemoveBlackListAccountLog();
    void DeleteWhisperAccounts(const std::vector<std::uint32_t>& accountIds);
    void ConfirmWisperUser(std::uint32_t accountId);

    /// The tabs as the master data has them, whatever the player has set.
    static ChatSetting MasterChatSetting() { return {}; }
    /// In place of the name of a speaker whom a story doesn't name.
    static std::string EmptyNameText();

    /// Of the lines that the game makes.
    static constexpr enum_chattype::type SystemChatTypes[] = {enum_chattype::system, enum_chattype::npc,
        enum_chattype::battle_log, enum_chattype::news, enum_chattype::error, enum_chattype::warning};
    static bool IsSystemChatType(enum_chattype::type type);

    // Recruitments, which others show for a while: the latest of each account.
    static int SpcChatLogModelInfoLifeTime(); // in seconds
    void AddSpcChatLogModelInfo(SpecialChatMessageType type, const ChatLine& line);
    ChatLines GetSpcChatLogModelInfos(enum_chattype::type chatType, SpecialChatMessageType type) const;
    ChatLines GetFieldPartyRecruitChatInfo() const;
    Event<> OnReciveRecruit;

    // The player's own icon, which the server keeps.
    IconData SelfIconData;
    void SetSelfIcon(const IconData& icon);
    Event<> OnUpdateSelfIcon;

    /// The player wants the chat window, also while something hides it.
    bool ChatWindowOpend = false;
    /// The loading screen has come up, or gone.
    Event<> onWaitUIEnable, onWaitUIDisable;

    // What the player has not seen yet.

    void ConfirmChatCategory(ChatSetting::CategoryType categoryType);
    void ConfirmChattype(std::span<const enum_chattype::type> types, ChatSetting::CategoryType categoryType);
    bool HasUnconfirmedLog(ChatSetting::CategoryType categoryType) const;
    /// In any of them; without a list, in any active tab.
    bool HasUnconfirmedLog(std::optional<std::vector<ChatSetting::CategoryType>> categories) const;
    /// Marks on the chat's button, on its tabs and on partners.
    bool ShouldShowBadgeAnyOne() const;
    bool ShouldShowBadgeCategory(ChatSetting::CategoryType categoryType) const;
    bool ShouldShowBadgeWhisper() const;
    bool HasNewWisper(std::uint32_t accountId) const;
    int GetNewWisperUserCount() const;
    int GetWisperUserCount() const;
    /// The party's tabs divide its lines: recruitments that the player looks for, and all the rest.
    ChatLines GetSortedPartyLogList(const ChatLines& lines, ChatSetting::CategoryType categoryType) const;

    // The summary of a battle, for its log.
    void InitializeBattle() { battle.Begin(); }
    void FinalizeBattle() { battle.End(*this); }

    /// He has come into an area: others may see another icon for him.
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
