#pragma once
#include "engine/json.h"

#include <functional>
#include <string>

namespace yondel {

/// Fetches a JSON file from the gate. `read` takes what it needs and throws when that isn't there; then comes `done`,
/// or `failed` when anything was wrong.
void RequestGateFile(const std::string& url, std::function<void(const engine::Json&)> read, std::function<void()> done,
    std::function<void(const std::string&)> failed);

} // namespace yondel
