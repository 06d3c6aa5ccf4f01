#pragma once
#include "core/common.h"
#include "engine/math.h"
#include "engine/numbers.h"
#include "engine/text.h"
#include <optional>
#include <vector>

namespace yondel::EventScene {

/// Reads or writes the comma-separated values of a script item. Each command lists its members once, for both
/// directions:
///     void Parameters(CommandParameters& list) override { list(ObjectId, Pos, RotY); }
/// Throws when a value that is being read is missing or malformed.
class CommandParameters {
public:
    /// Creates a list that writes values.
    CommandParameters() = default;
    explicit CommandParameters(std::string_view text) : values(Split(text, ",")) {}

    /// A flag is an integer and a vector three numbers. An optional value always has a place, which may be empty.
    void operator()(auto&... members) { (One(members), ...); }
    /// If the value is missing or empty, the member keeps its value.
    void Trailing(auto& member)
    {
        if (IsReading() && Peek().empty())
            ++next;
        else
            One(member);
    }
    /// Like Trailing, but also ignores a malformed value.
    template <class T> void Lenient(std::optional<T>& member)
    {
        if (!IsReading()) return One(member);
        member = Parse<T>(Peek());
        ++next;
    }
    /// Reads or writes all remaining values.
    template <class T> void Rest(std::vector<T>& members)
    {
        if (IsReading())
            while (next < values.size()) One(members.emplace_back());
        else
            for (T& member : members) One(member);
    }

    const std::string& Written() const { return written; }

private:
    bool IsReading() const { return !values.empty(); }
    std::string_view Peek() const { return next < values.size() ? values[next] : std::string_view(); }
    [[noreturn]] void Fail() const;
    void One(std::string& text);
    void One(bool& flag);
    void One(Vec3& vector) { (*this)(vector.x, vector.y, vector.z); }

    template <class T> void One(std::optional<T>& member)
    {
        if (IsReading()) member = Peek().empty() ? std::nullopt : std::optional<T>(T{});
        std::string none;
        if (member)
            One(*member);
        else
            One(none);
    }
    template <class T>
        requires std::is_arithmetic_v<T>
    void One(T& number)
    {
        std::string text = IsReading() ? "" : Format("{0}", number);
        One(text);
        if (!IsReading()) return;
        const std::optional<T> read = Parse<T>(text);
        if (!read || !std::isfinite(static_cast<double>(*read))) Fail();
        number = *read;
    }

    std::vector<std::string_view> values;
    std::size_t next = 0;
    std::string written;
};

} // namespace yondel::EventScene
