#pragma once
#include "social/chat/chat_log_model_info.h"

namespace yondel {

/// The account's whispers, stored on this device by partner. The partner with the latest whisper is last.
struct DirectChatSavedInfo {
    struct ChatLog {
        std::uint32_t Id = 0;   // the speaker's account; 0 for an error
        std::uint64_t Time = 0; // milliseconds
        std::string Msg;
        void Fields(auto& f) { f("Id", Id), f("Time", Time), f("Msg", Msg); }
    };
    struct SavedIcon {
        std::uint32_t type = 0, code = IconData::EmptyIconCode;
        void Fields(auto& f) { f("type", type), f("code", code); }
    };
    struct ChatUserInfo {
        std::uint32_t Id = 0;
        std::string Name;
        SavedIcon Icon;
        std::uint64_t Time = 0;             // when the last whisper was received, in milliseconds
        std::uint64_t ConfirmationTime = 0; // when the player last read them; 0: never
        std::vector<ChatLog> Log;
        void Fields(auto& f)
        {
            f("Id", Id), f("Name", Name), f("Icon", Icon), f("Time", Time), f("ConfirmationTime", ConfirmationTime),
                f("Log", Log);
        }

        bool Confirmed() const { return ConfirmationTime >= Time; }
        void AddLog(ChatLog log);
    };
    std::vector<ChatUserInfo> Users;
    void Fields(auto& f) { f("Users", Users); }

    /// None if there are no whispers with the account. The pointer is valid until the next change.
    const ChatUserInfo* GetUser(std::uint32_t accountId) const;
    void ConfirmUser(std::uint32_t accountId);
    /// Adds a partner's line, or the error for a whisper that wasn't delivered.
    void AddLog(const ChatLogModelInfo& line);
    /// Adds a line of the player.
    void AddDerivedLog(const ChatLogModelInfo& line, std::uint32_t targetAccountId, const std::string& targetName);
    bool RemoveUser(std::uint32_t accountId);

    /// The name under which errors are listed.
    static std::string ErrorName();

private:
    void UpdateUser(std::uint32_t accountId);
    void RemoveOverLimitedUser();
};

} // namespace yondel
