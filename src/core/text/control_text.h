#pragma once
#include "core/common.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {
class TextAsset;
template <class T> class RoutineOf;
using Routine = RoutineOf<void>;
} // namespace engine

namespace yondel {

using TextLines = std::vector<std::string>;
using LinesCallback = std::function<void(TextLines)>;

/// Reads the game's text data line by line. Resources are named without ".txt"; a missing one is logged and has no
/// lines.
namespace ControlText {
/// A resource that is built in or already loaded. Empty lines are left out.
TextLines ReadData(const std::string& name);
TextLines ReadActionDataFromExternalResources(const std::string& name);
/// Calls back once, either during the call or later.
void ReadBlockPathData(const std::string& name, LinesCallback onResult);
/// Passes the lines of the resource to the callback, and ends after it.
Routine LoadBlockCameraData(std::string name, LinesCallback onResult);
TextLines LoadBlockCameraData(const TextAsset* data);
/// The lines of a text, whose last line may lack its line break.
TextLines Lines(std::string_view text);

/// Reads a file of the device. Throws when it can't be read.
TextLines ReadFileData(const std::string& path);
/// Writes the texts one after the other, without line breaks.
bool WriteData(bool isAdd, const std::string& path, const TextLines& texts);
/// Writes the text and a line break.
bool WriteData(bool isAdd, const std::string& path, std::string_view text);
/// The initial content of a new action file.
std::string_view GetDefaultActionText();
} // namespace ControlText

/// One <Key=Value> of a data file.
struct KeyValue {
    std::string key, value;
    friend bool operator==(const KeyValue&, const KeyValue&) = default;
};

/// All entries in order. Only entries at the start of a line and right after another one are read. A line that starts
/// with "//" is a comment. Entries without "=" are logged with the file's name and skipped.
std::vector<KeyValue> ReadKeyValues(const TextLines& lines, std::string_view file);

} // namespace yondel
