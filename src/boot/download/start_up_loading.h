#pragma once
#include "engine/routine.h"

#include <string>
#include <string_view>

namespace yondel {

/// Loads the data that a world needs before the login: the list of bundles, their sizes, and the master data. The
/// search for missing bundles goes on in the background. False if any of them can't be loaded: nobody can log in then,
/// and the player has to try again.
engine::RoutineOf<bool> LoadDatabaseAssetWithInitialize(std::string cdnUrl);

/// The key of the text for a failed download: `key`, or that of a text saying that the device is full.
std::string_view OrNoRoom(std::string_view key);

} // namespace yondel
