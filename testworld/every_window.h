#pragma once
#include "resources/resources_manager.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace yondel {

/// All windows that something opens, each by its class; one that only shows what another does as well goes by its own
/// name.
std::map<WindowIndex, std::string> AllWindows();
/// Those of them that can't stand alone. The files "testworld/AREA/*.windows" name them, a line for each:
/// "Class: why not".
std::set<std::string> WindowsInNeedOfOthers();
/// The others.
std::vector<std::pair<WindowIndex, std::string>> WindowsThatStandAlone();

} // namespace yondel
