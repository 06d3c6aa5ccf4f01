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

/// The game's text data, line by line. Resources are named without ".txt"; a missing one is logged and has no lines.
namespace ControlText {
/// A resource that the application brings along, without its empty lines.
TextLines ReadData(const std::string& name);
TextLines ReadActionDataFromExternalResources(const std::string& name);
/// Calls back once, now or later.
void ReadBlockPathData(const std::string& name, LinesCallback onResult);
/// Has called back when it ends.
Routine LoadBlockCameraData(std::string name, LinesCallback onResult);
TextLines LoadBlockCameraData(const TextAsset* data);
/// All lines of a text; the last one may lack its line break.
TextLines Lines(std::string_view text);

/// A file of the device. Throws when it can't be read.
TextLines ReadFileData(const std::string& path);
/// Nothing is put between the texts.
bool WriteData(bool isAdd, const std::string& path, const TextLines& texts);
/// With a line break at the end.
bool WriteData(bool isAdd, const std::string& path, std::string_view text);
/// What a new action file starts from.
std::string_view GetDefaultActionText();
} // namespace ControlText

/// One <Key=Value> of a data file.
struct KeyValue {
    std::string key, value;
    friend bool operator==(const KeyValue&, const KeyValue&) = default;
};

/// All entries in their order. A line may hold several; one that starts with "//" is a comment. Entries without "=" are
/// logged with the file's name and left out.
std::vector<KeyValue> ReadKeyValues(const TextLines& lines, std::string_view file);

} // namespace yondel
