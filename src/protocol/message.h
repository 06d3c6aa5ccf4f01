#pragma once
#include <cstddef>
#include <cstdint>

namespace protocol {

class Reader;
class Writer;

enum class Side : std::uint8_t { Client, Server };

/// An upper limit for the number of messages.
inline constexpr std::size_t messageLimit = 2048;

struct MessageInfo {
    std::uint64_t commandId;
    Side sentBy;
    const char* name;
};
/// None when the protocol has no such id.
const MessageInfo* FindMessage(std::uint64_t commandId);

} // namespace protocol
