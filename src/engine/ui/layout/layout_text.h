#pragma once
#include "engine/json.h"

#include <filesystem>
#include <optional>

namespace engine {

/// One item of a layout as it is written, with the items inside it. CONTRIBUTING.md explains the notation.
struct LayoutLine {
    struct Word {
        std::string text;
        std::string as;        // name@Class
        Json argument;         // OnClickTab(2)
        bool isName = false;   // .name: never a word of the notation
        bool optional = false; // name?: not every class of this layout has it
    };
    std::string place; // file and line
    std::vector<Word> words;
    Json::Object settings;
    std::optional<std::string> caption; // a text, or the key of one
    int repeat = 1;
    std::vector<LayoutLine> children;

    [[noreturn]] void Refuse(const std::string& why) const;
};

/// Takes in the layouts of all files "*.layout" in and below this folder, once. Each is parsed when it is first used.
void LoadLayouts(const std::filesystem::path& folder);
/// Adds the layouts in a text. A class that has a layout from another file already is an error.
void AddLayouts(std::string_view text, const std::string& file);
/// None for a class without one. Throws Error(Format) with file and line.
const LayoutLine* FindLayout(std::string_view className);
std::vector<std::string> ClassesWithLayout();
/// A number that grows whenever layouts are added.
int LayoutsVersion();

} // namespace engine
