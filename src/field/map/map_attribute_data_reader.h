#pragma once
#include "core/text/control_text.h"

#include "engine/color.h"
#include "engine/math.h"

#include <map>
#include <optional>

namespace yondel {

/// The <Key=Value> items of a map's camera or way-point file.
class MapAttributeDataReader {
public:
    std::map<std::string, std::string, std::less<>> DataList;
    bool IsValid() const { return !DataList.empty(); }

    /// In place of what was read before. Of a key that comes twice the first counts.
    void Read(const TextLines& lines, std::string_view file = {});
    /// The file of this name and ".txt". Without a name, or a file, there are no items.
    Routine Load(std::string name);

    /// Empty when the key is missing.
    std::string_view GetValue(std::string_view key) const;

    // These leave the value as it is when the key is missing or empty, and with a log line when it is unreadable.
    void Read(std::string_view key, int& value) const;
    void Read(std::string_view key, float& value) const;
    /// Only "true" is true.
    void Read(std::string_view key, bool& value) const;
    /// Whole numbers: "1,2,3".
    void Read(std::string_view key, Vec3& value) const;
    /// "255,128,0,255"
    void Read(std::string_view key, Color& value) const;

private:
    template <class T> std::optional<std::vector<T>> Numbers(std::string_view key, std::size_t count) const;

    std::string fileName;
};

/// Sets sky, ambient light and reflections as a map's camera file says.
Routine ReadAttributeLight(MapAttributeDataReader dataReader);

} // namespace yondel
