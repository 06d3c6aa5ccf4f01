#include "protocol/dispatcher.h"

#include "engine/error.h"
#include "engine/log.h"
#include "protocol/frame.h"

#include <cinttypes>
#include <cstdio>
#include <string>
#include <typeinfo>

namespace protocol {
namespace {
// Only the kind: the text of an error may quote what the message carried.
std::string CurrentErrorKind()
{
    static constexpr const char* kinds[] = {"something is missing", "wrong type", "out of range", "unknown key",
        "repeated key", "overflow", "bad format", "bad argument"};
    try {
        throw;
    } catch (const engine::Error& error) {
        return kinds[static_cast<std::size_t>(error.kind)];
    } catch (const std::exception& error) {
        return typeid(error).name();
    } catch (...) {
        return "unknown error";
    }
}

std::string NameOf(const MessageInfo* message, std::uint64_t commandId)
{
    if (message) return message->name;
    char text[17];
    std::snprintf(text, sizeof text, "%016" PRIx64, commandId);
    return text;
}
} // namespace

bool DispatcherBase::Dispatch(std::span<const std::uint8_t> frame)
{
    std::uint64_t id = 0;
    try {
        id = CommandId(frame);
        if (const auto subscribers = messages.find(id); subscribers != messages.end()) {
            if (subscribers->second->Event().Empty()) return true;
            Reader arguments = Arguments(frame);
            subscribers->second->Tell(arguments);
        } else if (const MessageInfo* message = FindMessage(id); !message || message->sentBy == receiver) {
            throw engine::Error(engine::ErrorKind::MissingKey, "no message for this side has that id");
        }
        return true;
    } catch (...) {
        engine::Log(engine::LogKind::Error, "message " + NameOf(FindMessage(id), id) + " failed: " + CurrentErrorKind());
        return false;
    }
}

void DispatcherBase::Off(const engine::Tracked& owner)
{
    for (auto& [id, subscribers] : messages) subscribers->RemoveAll(owner);
}

} // namespace protocol
