#include "masterdata/schema.h"

#include <algorithm>

#pragma clang diagnostic ignored "-Winvalid-offsetof" // derived records have their base at offset 0

namespace masterdata {
namespace {

template <std::size_t size> consteval std::array<FieldType, size> ByNumber(std::array<FieldType, size> fields)
{
    std::ranges::sort(fields, {}, &FieldType::number);
    return fields;
}

template <class T> struct Fields;

} // namespace

// clang-format off
// Field number 0 is a dummy, since the array can't be empty; it sorts first and is skipped below.
#define RECORD(key, name) template <> struct Fields<name> { using Self = name; \
    static constexpr auto fields = ByNumber(std::to_array<FieldType>({{0, 0, nullptr, false, ""},
#define SUB_RECORD(key, outer, name) RECORD(key, outer::name)
#define RECORD_OF(key, name, condition) RECORD(key, name<condition>)
#define DERIVED(name, number, base) RECORD(0, name)
#define F(number, name, ...) {number, offsetof(Self, name), &typeOf<decltype(Self::name)>, false, #name},
#define FD(number, name, value, ...) {number, offsetof(Self, name), &typeOf<decltype(Self::name)>, true, #name},
#define END_RECORD })); };
#include "masterdata/schema/all.def"

#define RECORD(key, name) constinit const RecordType name::schema = {#name, std::span(Fields<name>::fields).subspan(1), &emptyRow<name>};
#define SUB_RECORD(key, outer, name) RECORD(key, outer::name)
#define RECORD_OF(key, name, condition) RECORD(key, name<condition>)
#define DERIVED(name, number, base) \
    constinit const RecordType name::schema = {#name, std::span(Fields<name>::fields).subspan(1), &emptyRow<name>, &base::schema, number};
#include "masterdata/schema/all.def"
// clang-format on

} // namespace masterdata
