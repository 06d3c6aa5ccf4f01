#pragma once
#include "engine/routine.h"

#include <string>
#include <string_view>

namespace yondel {

/// Prepares all that is loaded from the world that the player has chosen, given its content base: the list of bundles,
/// their sizes, the master data. The search for missing bundles goes on after it. Answers false when something of it
/// couldn't be had: then nobody can log in there, and the player has to try again.
engine::RoutineOf<bool> LoadDatabaseAssetWithInitialize(std::string cdnUrl);

/// Why the device didn't get what it needs: this text, or that there is no room on it.
std::string_view OrNoRoom(std::string_view key);

} // namespace yondel
