#pragma once
#include "engine/json.h"

#include <functional>
#include <string>

namespace yondel {

/// Fetches a JSON file from the gate server. `read` takes values from it and throws if they are missing or invalid. The
/// log has the text of its error, which therefore may quote no secret. Then `done` is called, or `failed` after any
/// error.
void RequestGateFile(const std::string& url, std::function<void(const engine::Json&)> read, std::function<void()> done,
    std::function<void(const std::string&)> failed);

} // namespace yondel
