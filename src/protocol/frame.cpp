/*
 * Builds a frame around a message's arguments: BeginFrame comes before they are written and
 * FinishFrame after, when the length is known.
 */
#include "protocol/frame.h"

#include "engine/error.h"

#include <limits>

namespace protocol {
namespace {
/// The position of the length's byte with the weight 256 to the power of `i`.
constexpr std::size_t LengthByte(std::size_t i, Side sentBy) { return sentBy == Side::Client ? i : 3 - i; }
} // namespace

void ThrowNoCommandId() { throw engine::Error(engine::ErrorKind::Format, "the frame has no command id"); }

void BeginFrame(Writer& out, std::uint64_t commandId)
{
    out.Clear();
    // Reserves the header; the last four bytes stay zero.
    std::ranges::fill_n(out.Room(frameHeaderSize), frameHeaderSize, std::uint8_t{0});
    out.Begin(1);
    out.Unsigned(commandId);
}

std::span<const std::uint8_t> FinishFrame(Writer& out, Side sentBy)
{
    const std::span<std::uint8_t> frame = out.Bytes();
    const std::size_t size = frame.size() - frameHeaderSize;
    if (size > std::numeric_limits<std::int32_t>::max())
        throw engine::Error(engine::ErrorKind::Overflow, "the message is too long");
    // For 300 bytes, 0x12c, a client writes 2c 01 00 00 and a server 00 00 01 2c.
    for (std::size_t i = 0; i < 4; ++i) frame[LengthByte(i, sentBy)] = static_cast<std::uint8_t>(size >> 8 * i);
    return frame;
}

} // namespace protocol
