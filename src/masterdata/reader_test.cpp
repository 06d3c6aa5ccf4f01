#include "masterdata/reader.h"
#include "masterdata/testing/sample_database.h"
#include "masterdata/writer.h"

#include <gtest/gtest.h>

namespace masterdata {
namespace {

/// Where two values of a type first differ, or nothing.
std::string Difference(const Type& type, const std::byte* a, const std::byte* b);

std::string Difference(const RecordType& type, const std::byte* a, const std::byte* b)
{
    std::string found = type.base ? Difference(*type.base, a, b) : "";
    for (const FieldType& field : type.fields) {
        if (!found.empty()) return found;
        found = Difference(*field.type, a + field.offset, b + field.offset);
        if (!found.empty()) found = std::string(type.name) + " " + std::to_string(field.number) + ", " + found;
    }
    return found;
}

std::string Difference(const Type& type, const std::byte* a, const std::byte* b)
{
    switch (type.kind) {
    case Kind::Text:
        return Load<std::string_view>(a) == Load<std::string_view>(b) ? "" : "text";
    case Kind::Record:
        return Difference(*type.record, a, b);
    case Kind::Optional:
        return Difference(
            *type.element, static_cast<const std::byte*>(type.held(a)), static_cast<const std::byte*>(type.held(b)));
    case Kind::Row:
    case Kind::SharedRow:
        return Difference(*type.element, Load<const std::byte*>(a), Load<const std::byte*>(b));
    case Kind::List:
    case Kind::Table: {
        const auto x = Load<Span>(a), y = Load<Span>(b);
        if (x.count != y.count) return "count";
        std::string found;
        for (std::size_t i = 0; i < x.count && found.empty(); ++i)
            found = Difference(*type.element, static_cast<const std::byte*>(x.first) + i * type.element->size,
                static_cast<const std::byte*>(y.first) + i * type.element->size);
        return found;
    }
    default:
        return std::memcmp(a, b, type.size) == 0 ? "" : "number";
    }
}

TEST(MasterData, EveryMemberComesBack)
{
    SampleRows sample(1, 3, 2);
    const YondelDatabase& written = sample.Database();
    const auto read = ReadFile<YondelDatabase>(WriteFile(written));
    EXPECT_EQ(Difference(YondelDatabase::schema, reinterpret_cast<const std::byte*>(&written),
                  reinterpret_cast<const std::byte*>(read.get())),
        "");
}

} // namespace
} // namespace masterdata
