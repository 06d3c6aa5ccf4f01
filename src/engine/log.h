#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogKind { Debug, Info, Warning, Error };

/// Writes one line to the client's log. Callable from any thread. Never pass tokens, passwords, receipts or players'
/// texts.
void Log(LogKind kind, std::string_view text);

/// Called for each line of the log, for example by crash reports and tests, on the thread that logs.
using LogListener = std::function<void(LogKind, std::string_view)>;
int AddLogListener(LogListener listener);
void RemoveLogListener(int id);

/// The exception now being handled, as text for a log line. Only inside a catch block.
std::string CurrentErrorText();
/// Logs the exception now being handled, after `what` has failed, and in a developer's build its origin. Only inside a
/// catch block.
void LogCurrentError(std::string_view what);

/// Runs one piece of the game's work: an exception in it is logged, and the game goes on. Returns whether it went well.
template <class F> bool Guard(std::string_view what, F&& work)
{
    try {
        work();
        return true;
    } catch (...) {
        LogCurrentError(what);
        return false;
    }
}

} // namespace engine
