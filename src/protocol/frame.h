#pragma once
#include "protocol/codec.h"
#include "protocol/message.h"

// A frame holds one message. It consists of four bytes with the length of the part after the header, four zero bytes,
// the command id as an array of one item, and the array of the arguments.
namespace protocol {

inline constexpr std::size_t frameHeaderSize = 8;
/// Every command id takes 8 bytes, so the arguments always start at the same position.
inline constexpr std::size_t argumentsStart = 18;

/// The number of bytes after the header. Clients write it as little-endian, servers as big-endian.
inline std::int32_t PayloadSize(std::span<const std::uint8_t, frameHeaderSize> header, Side sentBy)
{
    const auto size = BigEndianAt<std::uint32_t>(header.data());
    return static_cast<std::int32_t>(sentBy == Side::Server ? size : __builtin_bswap32(size));
}

[[noreturn]] void ThrowNoCommandId();
/// The two bytes before the id aren't checked, since a server may write it as a signed number.
inline std::uint64_t CommandId(std::span<const std::uint8_t> frame)
{
    if (frame.size() < argumentsStart) ThrowNoCommandId();
    return BigEndianAt<std::uint64_t>(&frame[frameHeaderSize + 2]);
}
/// Bytes after the arguments are ignored.
inline Reader Arguments(std::span<const std::uint8_t> frame)
{
    if (frame.size() < argumentsStart) ThrowNoCommandId();
    return Reader(frame.subspan(argumentsStart));
}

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

/// The caller must have checked the frame's command id.
template <class M> M Decode(std::span<const std::uint8_t> frame)
{
    Reader arguments = Arguments(frame);
    M message;
    Read(arguments, message);
    return message;
}

} // namespace protocol
