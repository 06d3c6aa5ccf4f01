#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "protocol/enums.h"
#include "social/chat/chat_markup.h"

#include "engine/date_time.h"

#include <vector>

namespace yondel {

/// A line of the chat. It is kept by the log and by those who show it.
struct ChatLogModelInfo {
    enum_chattype::type ChatType{};            // also numbers that this client doesn't know
    IconData Icon;                             // the empty one for lines without
    std::uint32_t AccountId = 0, ObjectId = 0; // of the speaker; 0 for lines of the game
    std::string NickName, Message;
    bool FromActionServer = false;
    DateTime Date;
    bool IsWisperError = false; // it tells that a whisper has not arrived

    // What the message holds besides text.
    SpecialChatMessageType SpcMsgType = SpecialChatMessageType::Normal;
    FieldPartyPurposeType partyPurposeType{};

    bool HasIcon() const { return Icon.code != 0 && Icon.code != IconData::EmptyIconCode; }
    /// What a clock showed.
    std::string Timestamp() const;
};
using ChatLine = Shared<const ChatLogModelInfo>;
using ChatLines = std::vector<ChatLine>;

} // namespace yondel
