/*
 * Fills a database, or a single record, with pseudo-random values by walking its schema. Database
 * starts at the root type, and the Fill overloads call each other for nested records, rows, lists
 * and tables. `state` is the position in the random sequence, and `depth` tells the outermost
 * lists from nested ones. Rows and texts lie in `arena`, so they must not be used after the
 * SampleRows object is gone.
 */
#include "masterdata/testing/sample_database.h"

#include <algorithm>
#include <string>

namespace masterdata {
namespace {

// An upper limit for the entries of a table with such a key. An enumeration with 3 members allows
// 3 entries; with more, FillKey would index past the members.
std::uint32_t KeyCount(const Type& type)
{
    if (type.kind == Kind::Enumeration) return static_cast<std::uint32_t>(type.members.size());
    return type.kind == Kind::Byte ? 256 : UINT32_MAX;
}

} // namespace

const YondelDatabase& SampleRows::Database()
{
    // Every call refills the same object with the next random numbers, so a reference from an
    // earlier call sees the new values.
    Fill(YondelDatabase::schema, &database);
    return database;
}

std::uint64_t SampleRows::Random()
{
    state += 0x9e3779b97f4a7c15;
    std::uint64_t value = (state ^ state >> 30) * 0xbf58476d1ce4e5b9;
    value = (value ^ value >> 27) * 0x94d049bb133111eb;
    return value ^ value >> 31;
}

void SampleRows::Fill(const RecordType& type, void* record)
{
    // The fields of the base have offsets from the same start, so both parts take the same record
    // pointer.
    if (type.base) Fill(*type.base, record);
    for (const FieldType& field : type.fields) Fill(*field.type, static_cast<std::byte*>(record) + field.offset);
}

void SampleRows::Fill(const Type& type, std::byte* place)
{
    // Mostly small numbers, as in real data; never 0, which would not be written.
    const std::uint64_t number = 1 + Random() % (std::uint64_t{1} << (5 + Random() % 20));
    const auto integer = static_cast<std::int64_t>(number) * (Random() % 16 == 0 ? -1 : 1);
    const auto newRow = [&](const Type& row) {
        auto* const record = static_cast<std::byte*>(arena.Allocate(row.size));
        std::memcpy(record, row.record->empty, row.size);
        Fill(*row.record, record);
        return static_cast<const void*>(record);
    };
    switch (type.kind) {
    case Kind::Bool:
        return Store(place, true);
    case Kind::Byte:
        return Store(place, static_cast<std::uint8_t>(1 + number % 255));
    case Kind::Int16:
        // The result is odd, hence never 0, and lies between -1997 and 1999, which fits 16 bits.
        return Store(place, static_cast<std::int16_t>(integer % 1000 * 2 + 1));
    case Kind::Int32:
        return Store(place, static_cast<std::int32_t>(integer));
    case Kind::UInt32:
        return Store(place, static_cast<std::uint32_t>(number));
    case Kind::Int64:
        return Store(place, integer);
    case Kind::UInt64:
        return Store(place, number);
    case Kind::Float:
        // `number` is at most 2^24, which a float holds exactly, so the division into eighths
        // loses nothing.
        return Store(place, static_cast<float>(integer) / 8);
    case Kind::Double:
        return Store(place, static_cast<double>(integer) / 8);
    case Kind::Text: {
        // Mostly short names, some long descriptions.
        std::string text = "name " + std::to_string(number);
        if (Random() % 4 == 0) text.append(40 + Random() % 60, 'x');
        return Store(place, arena.Copy(text));
    }
    case Kind::Date:
        // Whole minutes before or after 1970, as 600'000'000 ticks are one minute.
        return Store(place, Date{Date::ticksAt1970 + integer * 600'000'000});
    case Kind::Enumeration:
        return Store(place, type.members[Random() % type.members.size()].value);
    case Kind::Optional:
        return Fill(*type.element, static_cast<std::byte*>(type.hold(place)));
    case Kind::Record:
        return Fill(*type.record, place);
    case Kind::Row:
    case Kind::SharedRow: {
        // Some rows are shared by several others, as in real data.
        const void*& last = lastRow[type.element];
        if (!last || Random() % 4 == 0) last = newRow(*type.element);
        return Store(place, last);
    }
    case Kind::List:
    case Kind::Table: {
        const Type& element = *type.element;
        std::uint32_t count = depth == 0 ? rows : inner;
        if (type.kind == Kind::Table) count = std::min(count, KeyCount(*element.record->fields[0].type));
        auto* const elements = static_cast<std::byte*>(arena.Allocate(std::size_t{count} * element.size));
        ++depth;
        for (std::uint32_t i = 0; i < count; ++i) {
            std::byte* const next = elements + std::size_t{i} * element.size;
            std::memset(next, 0, element.size);
            if (element.record) std::memcpy(next, element.record->empty, element.size);
            Fill(element, next);
            // Replaces the random key, which could repeat within the table. This relies on the key
            // being the first field, at the start of the entry.
            if (type.kind == Kind::Table) FillKey(*element.record->fields[0].type, next, i);
        }
        --depth;
        return Store(place, Span{elements, count});
    }
    }
}

void SampleRows::FillKey(const Type& type, std::byte* place, std::uint32_t index)
{
    if (type.kind == Kind::Text) return Store(place, arena.Copy("KEY_" + std::to_string(index)));
    if (type.kind == Kind::Enumeration) return Store(place, type.members[index].value);
    // Wider keys run 1000, 1003, 1006 and so on; a one-byte key is the index itself, so that 256
    // entries get different keys.
    const std::uint64_t key = type.size > 1 ? std::uint64_t{index} * 3 + 1000 : index;
    std::memcpy(place, &key, type.size);
}

} // namespace masterdata
