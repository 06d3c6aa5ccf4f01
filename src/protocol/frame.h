#pragma once
#include "protocol/codec.h"
#include "protocol/message.h"

// A frame is one message: four bytes with the length of what follows the header, four zero bytes, the command id as an
// array of one item, the arguments as an array.
namespace protocol {

inline constexpr std::size_t frameHeaderSize = 8;

/// The number of bytes that follow the header. Clients write it little-endian, servers big-endian.
std::int32_t PayloadSize(std::span<const std::uint8_t, frameHeaderSize> header, Side sentBy);
std::uint64_t CommandId(std::span<const std::uint8_t> frame);
/// What is behind the arguments is ignored.
Reader Arguments(std::span<const std::uint8_t> frame);

void BeginFrame(Writer& out, std::uint64_t commandId);
std::span<const std::uint8_t> FinishFrame(Writer& out, Side sentBy);

template <class M> std::vector<std::uint8_t> Encode(const M& message)
{
    Writer out;
    BeginFrame(out, M::commandId);
    Write(out, message);
    const auto frame = FinishFrame(out, M::sentBy);
    return {frame.begin(), frame.end()};
}

/// The caller has looked at the frame's command id.
template <class M> M Decode(std::span<const std::uint8_t> frame)
{
    Reader arguments = Arguments(frame);
    M message;
    Read(arguments, message);
    return message;
}

} // namespace protocol
