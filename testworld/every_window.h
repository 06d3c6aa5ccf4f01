#pragma once
#include "resources/resources_manager.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace yondel {

/// All windows that the game opens, each with its class's name; of windows that share a class, the others have their
/// index's name.
std::map<WindowIndex, std::string> AllWindows();
/// Windows that can't be opened alone. The files "testworld/AREA/*.windows" list them, a line each: "Class: why not".
std::set<std::string> WindowsInNeedOfOthers();
/// The windows that can be opened alone.
std::vector<std::pair<WindowIndex, std::string>> WindowsThatStandAlone();

} // namespace yondel
