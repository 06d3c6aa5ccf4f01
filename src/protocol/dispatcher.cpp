#include "protocol/dispatcher.h"

#include "engine/error.h"
#include "engine/log.h"
#include "protocol/frame.h"

#include <string>
#include <typeinfo>

namespace protocol {
namespace {
// Only the kind: the text of an error may quote what the message carried.
std::string CurrentErrorKind()
{
    static constexpr const char* kinds[] = {
        "none", "wrong type", "out of range", "missing key", "duplicate key", "overflow", "format", "argument"};
    try {
        throw;
    } catch (const engine::Error& error) {
        return kinds[static_cast<std::size_t>(error.kind)];
    } catch (const std::exception& error) {
        return typeid(error).name();
    } catch (...) {
        return "unknown";
    }
}
} // namespace

bool DispatcherBase::Dispatch(std::span<const std::uint8_t> frame)
{
    const char* name = "message";
    try {
        const std::uint64_t id = CommandId(frame);
        const MessageInfo* message = FindMessage(id);
        if (!message || message->sentBy == receiver)
            throw engine::Error(engine::ErrorKind::MissingKey, "no message for this side has that id");
        name = message->name;
        const auto subscribers = messages.find(id);
        if (subscribers != messages.end() && !subscribers->second->Event().Empty()) {
            Reader arguments = Arguments(frame);
            subscribers->second->Tell(arguments);
        }
        return true;
    } catch (...) {
        engine::Log(engine::LogKind::Error, std::string(name) + " dropped: " + CurrentErrorKind());
        return false;
    }
}

void DispatcherBase::Off(const engine::Tracked& owner)
{
    for (auto& [id, subscribers] : messages) subscribers->RemoveAll(owner);
}

} // namespace protocol
