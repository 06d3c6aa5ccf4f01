#pragma once
#include "characters/models/actions/action_data.h"

#include "engine/error.h"
#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel {

/// Reads the columns of a line one by one.
class ColumnReader {
public:
    ColumnReader(ActionColumns codes, std::size_t first) : codes(codes), next(first) {}

    /// The column must exist and hold a number.
    template <class T> void Strict(T& value)
    {
        const std::optional<T> number = Number<T>(Take());
        if (!number) Fail();
        value = *number;
    }
    /// The column may be missing or empty. Otherwise it must hold a number.
    template <class T> void StrictIfGiven(T& value)
    {
        if (IsGiven()) return Strict(value);
        value = {};
        ++next;
    }
    /// Reads 0 if the column isn't a number, and `missing` if it is missing or empty.
    template <class T> void Lenient(T& value, std::type_identity_t<T> missing = {})
    {
        const bool isGiven = IsGiven();
        const std::optional<T> number = Number<T>(Take());
        value = isGiven ? number.value_or(T{}) : missing;
    }
    void Text(std::string& value) { value = Take(); }
    void RequiredText(std::string& value)
    {
        Text(value);
        if (next > codes.size()) Fail();
    }
    void Unused(std::string_view = {}) { ++next; }
    bool IsGiven() const { return next < codes.size() && !codes[next].empty(); }

private:
    template <class T> static std::optional<T> Number(std::string_view text)
    {
        if constexpr (std::is_enum_v<T>) {
            const auto number = Parse<std::underlying_type_t<T>>(text);
            return number ? std::optional(T{*number}) : std::nullopt;
        } else if constexpr (std::is_floating_point_v<T>) {
            const auto number = Parse<T>(text);
            return number && std::isfinite(*number) ? number : std::nullopt;
        } else {
            return Parse<T>(text);
        }
    }
    std::string_view Take() { return next++ < codes.size() ? codes[next - 1] : std::string_view(); }
    [[noreturn]] void Fail() const { throw Error(ErrorKind::Format, Format("column {0} is unreadable", next - 1)); }

    ActionColumns codes;
    std::size_t next;
};

} // namespace yondel
