#pragma once

namespace yondel {

struct ChatLogModelInfo;

/// Opens the links in chat messages.
namespace ChatLinks {

/// False if the message has no link.
bool Follow(const ChatLogModelInfo& line);

} // namespace ChatLinks
} // namespace yondel
