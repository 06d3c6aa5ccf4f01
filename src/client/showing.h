#pragma once
#include "engine/graphics/display.h"

#include <string>

namespace yondel {

/// Shows single windows and templates instead of the game, for their developers.
struct Showing {
    /// Comma-separated classes, template files and layout files (for all their classes), or "all" for all windows.
    std::string names;
    /// Shows layouts without the game's code, with sample texts and cells. A picture then also has each of their pages.
    bool asSample = false;
    /// A folder with master data as text, for the texts that windows look up.
    std::string master;

    /// Shows the first of the names in a window, until it is closed.
    void Play(engine::Display& display, int width, int height) const;
    /// Saves a picture: a single name at full size, several on contact sheets. From the second sheet on, the file names
    /// are numbered.
    void Save(const std::string& file, int width, int height) const;
};

} // namespace yondel
