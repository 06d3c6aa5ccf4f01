#pragma once
#include "core/common.h"
#include "protocol/structs.h"

#include "engine/math.h"
#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel {

/// Reads the fields of a line of a map's files one after the other. A missing or invalid field reads as empty, and
/// marks the whole line as invalid.
class DataLine {
public:
    explicit DataLine(std::string_view line) : fields(Split(line, ",")) {}

    bool IsGood() const { return isGood; }
    std::size_t Remaining() const { return fields.size() - next; }

    std::string_view Text()
    {
        if (Remaining() == 0) isGood = false;
        return Remaining() == 0 ? std::string_view() : fields[next++];
    }
    template <class T> T Number()
    {
        const auto number = Parse<T>(Text());
        if (number && std::isfinite(*number)) return *number;
        isGood = false;
        return {};
    }
    Vec3 Vector() { return {Number<float>(), Number<float>(), Number<float>()}; }
    /// Reads a position and a direction.
    vector3_direction_struct Place()
    {
        return {Number<float>(), Number<float>(), Number<float>(), Number<std::uint32_t>()};
    }

private:
    std::vector<std::string_view> fields;
    std::size_t next = 0;
    bool isGood = true;
};

} // namespace yondel
