#pragma once
#include "engine/screen.h"

#include <algorithm>
#include <string_view>

/// How all layouts look. Lengths are units of a screen that is 1080 high.
namespace engine::theme {

constexpr float gap = 14, padding = 16, boardPadding = 26, screenMargin = 24;
constexpr float scrollBar = 8, titleHeight = 88;
constexpr float boardHeight = 1010; // height of a board that contains a growing element
/// The width for a board: the current screen's, but at least that of a 4:3 screen.
inline float RoomAcross()
{
    const Vec2 screen = ScreenSize();
    return std::max(1440.0f, 1080 * screen.x / std::max(screen.y, 1.0f)) - screenMargin;
}
constexpr float lineHeight = 1.3f, letterWidth = 0.55f; // as shares of the font size
constexpr float labelWidth = 150, longestCaption = 700;
constexpr float boardRadius = 30, radius = 16;

/// The sizes that a layout's words "tiny" to "huge" stand for, for each kind of item.
struct Size {
    std::string_view name;
    float font, control, buttonWidth, picture, gauge, board;
};
constexpr Size sizes[] = {
    {"", 32, 88, 220, 112, 26, 1100},
    {"tiny", 25, 72, 110, 36, 10, 620},
    {"small", 27, 76, 160, 68, 16, 840},
    {"large", 42, 104, 320, 176, 38, 1400},
    {"huge", 60, 150, 420, 320, 52, 1840},
};

/// The colours that a layout's words "main" to "dim" stand for, for letters and for plates.
struct Tone {
    std::string_view name;
    const char *text, *plate;
};
constexpr Tone tones[] = {
    {"", "#f5f2e9", "#46659f"},
    {"main", "#ffd479", "#c4761a"},
    {"danger", "#ff8f85", "#b9423f"},
    {"good", "#93e6a4", "#37965f"},
    {"info", "#8fd0ff", "#277ba8"},
    {"dim", "#aab6cf", "#364260"},
};

constexpr const char *board = "#1f2a45", *boardRim = "#b99a58", *titleBar = "#31426b";
constexpr const char *well = "#131a2e", *cell = "#2d3b5e", *panel = "#0b1020b8", *shade = "#04060ca8";
constexpr const char *tab = "#2a3757", *chosenTab = "#a86c1e", *inputRim = "#5d6f9a", *thumb = "#f5f2e9";
constexpr const char *gauge = "#58b9e8", *track = "#4d5a80", *outline = "#0b1020e0", *clear = "#ffffff00";

} // namespace engine::theme
