#pragma once
#include "core/common.h"

#include "engine/log.h"

#include <mutex>
#include <string>
#include <utility>

namespace yondel {

/// Collects the errors that the game logs while this object exists, on any thread.
class ErrorLog {
public:
    ErrorLog() = default;
    ErrorLog(const ErrorLog&) = delete;
    ~ErrorLog() { RemoveLogListener(listener); }

    /// The errors since the last call, a line each.
    std::string Take()
    {
        const std::scoped_lock lock(guard);
        return std::exchange(errors, {});
    }

private:
    std::mutex guard;
    std::string errors;
    const int listener = AddLogListener([this](LogKind kind, std::string_view text) {
        if (kind != LogKind::Error) return;
        const std::scoped_lock lock(guard);
        errors.append(text).push_back('\n');
    });
};

} // namespace yondel
