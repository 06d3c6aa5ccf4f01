#pragma once
#include "social/chat/chat_log_model_info.h"

namespace yondel {

/// The account's whispers, as this device keeps them: one talk for each partner, the one with the latest last.
struct DirectChatSavedInfo {
    struct ChatLog {
        std::uint32_t Id = 0;   // of the speaker; 0 for an error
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
        std::uint64_t Time = 0;             // of what was last received, in milliseconds
        std::uint64_t ConfirmationTime = 0; // when the player last looked; 0: never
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

    /// None when there was no talk. Good until the next change.
    ChatUserInfo* GetUser(std::uint32_t accountId);
    void ConfirmUser(std::uint32_t accountId);
    /// What a partner said, or that something didn't reach him.
    void AddLog(const ChatLogModelInfo& line);
    /// What the player said.
    void AddDerivedLog(const ChatLogModelInfo& line, std::uint32_t targetAccountId, const std::string& targetName);
    bool RemoveUser(std::uint32_t accountId);

    /// Whose name errors have.
    static std::string ErrorName();

private:
    void UpdateUser(std::uint32_t accountId);
    void RemoveOverLimitedUser();
};

} // namespace yondel
