#include "protocol/frame.h"

#include "engine/error.h"

#include <limits>

namespace protocol {
namespace {
// Every command id needs all of its 8 bytes, so the id and the arguments have fixed places.
constexpr std::size_t commandIdStart = 10;
constexpr std::size_t argumentsStart = 18;

/// The place of the length's byte that counts 256 to the power of `i`.
constexpr std::size_t LengthByte(std::size_t i, Side sentBy) { return sentBy == Side::Client ? i : 3 - i; }
} // namespace

std::int32_t PayloadSize(std::span<const std::uint8_t, frameHeaderSize> header, Side sentBy)
{
    std::uint32_t size = 0;
    for (std::size_t i = 0; i < 4; ++i) size |= std::uint32_t{header[LengthByte(i, sentBy)]} << 8 * i;
    return static_cast<std::int32_t>(size);
}

std::uint64_t CommandId(std::span<const std::uint8_t> frame)
{
    if (frame.size() < argumentsStart) throw engine::Error(engine::ErrorKind::Format, "the frame is too short");
    std::uint64_t id = 0;
    for (const std::uint8_t byte : frame.subspan(commandIdStart, 8)) id = id << 8 | byte;
    return id;
}

Reader Arguments(std::span<const std::uint8_t> frame)
{
    if (frame.size() < argumentsStart) throw engine::Error(engine::ErrorKind::Format, "the frame is too short");
    return Reader(frame.subspan(argumentsStart));
}

void BeginFrame(Writer& out, std::uint64_t commandId)
{
    out.Clear();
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
    for (std::size_t i = 0; i < 4; ++i) frame[LengthByte(i, sentBy)] = static_cast<std::uint8_t>(size >> 8 * i);
    return frame;
}

} // namespace protocol
