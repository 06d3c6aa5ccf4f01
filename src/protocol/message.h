#pragma once
#include <cstddef>
#include <cstdint>

namespace protocol {

class Reader;
class Writer;

enum class Side : std::uint8_t { Client, Server };

/// The protocol has fewer messages than this.
inline constexpr std::size_t messageLimit = 2048;

struct MessageInfo {
    std::uint64_t commandId;
    Side sentBy;
    const char* name;
};
/// None for an id that the protocol doesn't have.
const MessageInfo* FindMessage(std::uint64_t commandId);

} // namespace protocol
