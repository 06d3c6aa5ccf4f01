#pragma once
#include "engine/graphics/display.h"

#include <string>

namespace yondel {

/// Windows and templates alone, in place of the game: for looking at what one builds.
struct Showing {
    /// With commas between them: classes, template files, layout files (all their classes), or "all" windows.
    std::string names;
    /// Layouts without the game's code, with words in their labels, cells in their lists, and each of their pages.
    bool asSample = false;
    /// Master data as text, for the texts that windows look up.
    std::string master;

    /// The first of them, until the player ends it.
    void Play(engine::Display& display, int width, int height) const;
    /// One alone at full size; several on contact sheets, whose files are numbered from the second on.
    void Save(const std::string& file, int width, int height) const;
};

} // namespace yondel
