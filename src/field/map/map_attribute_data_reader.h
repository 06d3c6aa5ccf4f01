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

    /// Replaces the values read before. If a key occurs twice, its first value counts.
    void Read(const TextLines& lines, std::string_view file = {});
    /// Loads the file `name` + ".txt". Without a name or a file there are no values.
    Routine Load(std::string name);

    /// Empty if the key is missing.
    std::string_view GetValue(std::string_view key) const;

    // Reads the value of a key. `value` keeps its content if the key is missing or its text is empty; an invalid text
    // is also logged.
    void Read(std::string_view key, int& value) const;
    void Read(std::string_view key, float& value) const;
    /// Only the text "true" means true.
    void Read(std::string_view key, bool& value) const;
    /// Reads whole numbers, such as "1,2,3".
    void Read(std::string_view key, Vec3& value) const;
    /// Reads a colour, such as "255,128,0,255".
    void Read(std::string_view key, Color& value) const;

private:
    template <class T> std::optional<std::vector<T>> Numbers(std::string_view key, std::size_t count) const;

    std::string fileName;
};

/// Sets the sky, the ambient light and the reflections from a map's camera file.
Routine ReadAttributeLight(MapAttributeDataReader dataReader);

} // namespace yondel
