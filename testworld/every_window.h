#pragma once
#include "resources/resources_manager.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace yondel {

/// All windows that the game opens, each with its class's name. If several windows share a class, all but one have the
/// name of their index.
std::map<WindowIndex, std::string> AllWindows();
/// Windows that can't be opened alone. The files "testworld/AREA/*.windows" list them, a line each: "Class: why not".
std::set<std::string> WindowsInNeedOfOthers();
/// The windows that can be opened alone.
std::vector<std::pair<WindowIndex, std::string>> WindowsThatStandAlone();

} // namespace yondel
