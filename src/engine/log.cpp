/*
 * Writes log lines to stderr and passes them on to listeners, which are kept in one list behind a
 * mutex. The error functions rethrow the exception being handled to find out its type, so they
 * need a catch block around the call.
 */
#include "engine/log.h"

#include "engine/error.h"

#include <algorithm>
#include <cstdio>
#include <exception>
#include <mutex>
#include <utility>
#include <vector>

namespace engine {
namespace {
struct Listeners {
    std::mutex mutex;
    std::vector<std::pair<int, LogListener>> list;
    int nextId = 1;
};
Listeners& TheListeners()
{
    // Deliberately not deleted, so that threads and static destructors can still log while the
    // program ends.
    static Listeners& listeners = *new Listeners;
    return listeners;
}
} // namespace

void Log(LogKind kind, std::string_view text)
{
    static constexpr const char* names[] = {"debug", "info", "warning", "error"};
    std::fprintf(stderr, "%s: %.*s\n", names[static_cast<int>(kind)], static_cast<int>(text.size()), text.data());
    std::vector<std::pair<int, LogListener>> listeners;
    {
        std::lock_guard lock(TheListeners().mutex);
        // Listeners run on a copy, outside the lock, so they may log or remove themselves without
        // a deadlock. One removed meanwhile may still get this line.
        listeners = TheListeners().list;
    }
    for (const auto& [id, listener] : listeners) listener(kind, text);
}

int AddLogListener(LogListener listener)
{
    std::lock_guard lock(TheListeners().mutex);
    TheListeners().list.emplace_back(TheListeners().nextId, std::move(listener));
    return TheListeners().nextId++;
}

void RemoveLogListener(int id)
{
    std::lock_guard lock(TheListeners().mutex);
    std::erase_if(TheListeners().list, [id](const auto& entry) { return entry.first == id; });
}

std::string CurrentErrorText()
{
    try {
        throw;
    } catch (const std::exception& error) {
        return error.what();
    } catch (...) {
        return "unknown error";
    }
}

void LogCurrentError(std::string_view what)
{
    Log(LogKind::Error, std::string(what) + ": " + CurrentErrorText());
    try {
        throw;
    } catch (const Error& error) {
        // Only an Error knows its place; other exceptions have been logged in full above.
        if (const std::string place = error.Place(); !place.empty()) Log(LogKind::Debug, "  in " + place);
    } catch (...) {
    }
}

} // namespace engine
