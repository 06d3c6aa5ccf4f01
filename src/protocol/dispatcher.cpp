/*
 * Contains the parts of DispatcherBase that run rarely: claiming a table entry on subscription,
 * judging ids without subscribers, and logging failures. Dispatch calls LogFailure inside its
 * catch block, and CurrentErrorKind depends on that.
 */
#include "protocol/dispatcher.h"

#include "engine/error.h"
#include "engine/log.h"

#include <cinttypes>
#include <cstdio>
#include <string>
#include <typeinfo>

namespace protocol {
namespace {
// Only the kind of the error is logged, since its text may quote the message.
std::string CurrentErrorKind()
{
    // Indexed by the value of ErrorKind, so the order must match that enum.
    static constexpr const char* kinds[] = {"something is missing", "wrong type", "out of range", "unknown key",
        "repeated key", "overflow", "bad format", "bad argument"};
    try {
        // Throws the exception being handled once more to learn its type. Outside a catch block
        // this would end the program.
        throw;
    } catch (const engine::Error& error) {
        return kinds[static_cast<std::size_t>(error.kind)];
    } catch (const std::exception& error) {
        return typeid(error).name();
    } catch (...) {
        return "unknown error";
    }
}

std::string NameOf(std::uint64_t commandId)
{
    if (const MessageInfo* message = FindMessage(commandId)) return message->name;
    char text[17];
    std::snprintf(text, sizeof text, "%016" PRIx64, commandId);
    return text;
}
} // namespace

std::unique_ptr<DispatcherBase::Subscribers>& DispatcherBase::SubscribersTo(std::uint64_t commandId)
{
    // Storing the id claims a free entry; from then on Find passes over it for other ids.
    Entry& entry = Find(commandId);
    entry.commandId = commandId;
    return entry.subscribers;
}

void DispatcherBase::ExpectKnown(std::uint64_t commandId) const
{
    // A known message is also refused when this side is the one that sends it.
    if (const MessageInfo* message = FindMessage(commandId); !message || message->sentBy == receiver)
        throw engine::Error(engine::ErrorKind::MissingKey, "no message for this side has that id");
}

void DispatcherBase::LogFailure(std::uint64_t commandId)
{
    engine::Log(engine::LogKind::Error, "message " + NameOf(commandId) + " failed: " + CurrentErrorKind());
}

void DispatcherBase::Off(const engine::Tracked& owner)
{
    for (const Entry& entry : entries) {
        if (entry.subscribers) entry.subscribers->RemoveAll(owner);
    }
}

} // namespace protocol
