#pragma once

namespace yondel {

struct ChatLogModelInfo;

/// Where the links in messages lead when the player taps them.
namespace ChatLinks {

/// False for a message without a link.
bool Follow(const ChatLogModelInfo& line);

} // namespace ChatLinks
} // namespace yondel
