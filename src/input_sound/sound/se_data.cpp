/*
 * Converts a sound effect between a row of text columns and SeData, and finds the part of a model
 * that it names. Load reads the positions that ExportText writes, so the two have to change
 * together.
 */
#include "input_sound/sound/se_data.h"

#include "core/ui_utility.h"
#include "engine/numbers.h"

#include <cstdio>

namespace yondel {
namespace {

template <class T> T Column(std::span<const std::string_view> codes, std::size_t column)
{
    const auto value = column < codes.size() ? engine::Parse<T>(codes[column]) : std::nullopt;
    if (!value)
        throw Error(ErrorKind::Format, "sound effect of an action: column " + std::to_string(column) + " is no number");
    return *value;
}

/// Up to four decimals.
std::string Short(float value)
{
    char text[64];
    std::snprintf(text, sizeof text, "%.4f", static_cast<double>(value));
    std::string shortened(text);
    // The decimal point ends the trimming: 100.0000 becomes "100." and then "100", while 0.5000
    // becomes "0.5".
    shortened.erase(shortened.find_last_not_of('0') + 1);
    if (shortened.back() == '.') shortened.pop_back();
    return shortened == "-0" ? "0" : shortened;
}

} // namespace

// Columns 3 to 6 are required. Without columns 7 and 8 the members keep their values. In column 8
// only 1 turns the listener on; an empty text turns it off, and one that is no number throws.
void SeData::Load(std::span<const std::string_view> codes)
{
    startTime = Column<float>(codes, 3);
    seID = Column<int>(codes, 4);
    volume = Column<float>(codes, 5);
    pitch = Column<float>(codes, 6);
    if (codes.size() > 7) linkTargetName = codes[7];
    if (codes.size() > 8) enableListener = !codes[8].empty() && Column<int>(codes, 8) == 1;
}

std::string SeData::ExportText() const
{
    return "s,0,," + Short(startTime) + "," + std::to_string(seID) + "," + Short(volume) + "," + Short(pitch) + "," +
           linkTargetName + (enableListener ? ",1" : ",0");
}

Transform* SeData::GetLinkTargetTransform(Transform& root, std::string_view linkTargetName)
{
    if (linkTargetName.empty()) return nullptr;
    if (root.object.name == linkTargetName) return &root;
    SceneObject* found = Utility::FindSceneObject(root.object, linkTargetName);
    return found ? &found->transform : nullptr;
}

} // namespace yondel
