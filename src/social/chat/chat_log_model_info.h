#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "protocol/enums.h"
#include "social/chat/chat_markup.h"

#include "engine/date_time.h"

#include <vector>

namespace yondel {

/// A line of the chat, shared by the log and the widgets that show it.
struct ChatLogModelInfo {
    enum_chattype::type ChatType{};            // may be a number that this client doesn't know
    IconData Icon;                             // empty for lines without an icon
    std::uint32_t AccountId = 0, ObjectId = 0; // the speaker's ids; 0 for lines of the game
    std::string NickName, Message;
    bool FromActionServer = false;
    DateTime Date;
    bool IsWisperError = false; // says that a whisper wasn't delivered

    // The link in the message, if any.
    SpecialChatMessageType SpcMsgType = SpecialChatMessageType::Normal;
    FieldPartyPurposeType partyPurposeType{};

    bool HasIcon() const { return Icon.code != 0 && Icon.code != IconData::EmptyIconCode; }
    /// The time as hours and minutes.
    std::string Timestamp() const;
};
using ChatLine = Shared<const ChatLogModelInfo>;
using ChatLines = std::vector<ChatLine>;

} // namespace yondel
