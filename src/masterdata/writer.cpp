/*
 * Encodes a record by walking its schema and appending tagged fields to a string. Write handles
 * one record, WriteFields its fields, and WriteField picks the encoding by kind and comes back to
 * Write through WriteMessage for nested records. Nested bodies are built in strings of their own,
 * because their length goes in front of them. The one state kept between fields is `shared`, which
 * gives repeated rows their reference keys, so a single Writer must serve the whole output.
 */
#include "masterdata/writer.h"

#include "masterdata/wire.h"

#include "engine/error.h"

#include <algorithm>
#include <unordered_map>

namespace masterdata {
namespace {

using engine::Error;
using engine::ErrorKind;

class Writer {
public:
    void Write(const RecordType& type, const std::byte* record, std::string& out)
    {
        // A derived record is written as its base: first the derived part as a nested message
        // under numberInBase, then the fields of the base beside it.
        if (type.base) {
            std::string own;
            WriteFields(type.fields, record, own);
            Text(type.numberInBase, own, out);
            WriteFields(type.base->fields, record, out);
        } else {
            WriteFields(type.fields, record, out);
        }
    }

private:
    static void Varint(std::uint64_t value, std::string& out)
    {
        // Puts out seven bits at a time, the lowest first, with the top bit set while more follow:
        // 300 becomes 0xAC 0x02.
        for (; value >= 0x80; value >>= 7) out += static_cast<char>(value | 0x80);
        out += static_cast<char>(value);
    }
    static void Tag(std::uint32_t number, WireForm form, std::string& out) { Varint(TagOf(number, form), out); }
    static void Text(std::uint32_t number, std::string_view text, std::string& out)
    {
        Tag(number, WireForm::Length, out);
        Varint(text.size(), out);
        out += text;
    }

    void WriteFields(std::span<const FieldType> fields, const std::byte* record, std::string& out)
    {
        for (const FieldType& field : fields)
            WriteField(field.number, *field.type, record + field.offset, field.always, out);
    }

    /// Skips a number that is 0, unless `always` is set.
    void WriteField(std::uint32_t number, const Type& type, const std::byte* place, bool always, std::string& out)
    {
        switch (type.kind) {
        case Kind::Text:
            // A null data() means an absent text and writes nothing, while an empty text that is
            // not null is written with length 0.
            if (const auto text = Load<std::string_view>(place); text.data()) Text(number, text, out);
            return;
        case Kind::Date:
            return Text(number, DateBody(Load<Date>(place)), out);
        case Kind::Optional:
            // A held value is written even when it is 0, since leaving it out would look the same
            // as holding none.
            if (const void* value = type.held(place))
                WriteField(number, *type.element, static_cast<const std::byte*>(value), true, out);
            return;
        case Kind::Record:
            return WriteMessage(number, *type.record, place, out);
        case Kind::Row:
            if (const void* row = Load<const void*>(place)) WriteMessage(number, *type.element->record, row, out);
            return;
        case Kind::SharedRow:
            if (const void* row = Load<const void*>(place)) Text(number, Shared(*type.element->record, row), out);
            return;
        case Kind::List:
        case Kind::Table: {
            const auto span = Load<Span>(place);
            const auto* element = static_cast<const std::byte*>(span.first);
            // Each element gets its own tag. `always` is set so that a number 0 in a list keeps
            // its place and later elements do not move up.
            for (std::uint32_t i = 0; i < span.count; ++i, element += type.element->size)
                WriteField(number, *type.element, element, true, out);
            return;
        }
        case Kind::Float:
            return Fraction<float>(number, WireForm::Fixed32, place, always, out);
        case Kind::Double:
            return Fraction<double>(number, WireForm::Fixed64, place, always, out);
        default:
            const std::uint64_t value = Integer(type, place);
            if (value == 0 && !always) return;
            Tag(number, WireForm::Varint, out);
            Varint(value, out);
        }
    }

    template <class T>
    static void Fraction(std::uint32_t number, WireForm form, const std::byte* place, bool always, std::string& out)
    {
        if (Load<T>(place) == 0 && !always) return;
        Tag(number, form, out);
        // Appends the bytes as they lie in memory, which matches Fixed32 and Fixed64 in WireReader
        // on a little-endian machine.
        out.append(reinterpret_cast<const char*>(place), sizeof(T));
    }

    void WriteMessage(std::uint32_t number, const RecordType& type, const void* record, std::string& out)
    {
        std::string body;
        Write(type, static_cast<const std::byte*>(record), body);
        Text(number, body, out);
    }

    static std::uint64_t Integer(const Type& type, const std::byte* place)
    {
        switch (type.kind) {
        case Kind::Bool:
        case Kind::Byte:
            return Load<std::uint8_t>(place);
        case Kind::Int16:
            // Widened with its sign, so a negative number takes all 64 bits: -1 becomes a varint
            // of ten bytes.
            return static_cast<std::uint64_t>(std::int64_t{Load<std::int16_t>(place)});
        case Kind::Int32:
            return static_cast<std::uint64_t>(std::int64_t{Load<std::int32_t>(place)});
        case Kind::UInt32:
            return Load<std::uint32_t>(place);
        case Kind::Enumeration: {
            const auto value = Load<std::int32_t>(place);
            // 0 passes even when no member has it, because it is also the value of a field that
            // was not set.
            if (value != 0 && std::ranges::find(type.members, value, &Member::value) == type.members.end())
                throw Error(ErrorKind::OutOfRange, "an enumeration has no value " + std::to_string(value));
            return static_cast<std::uint64_t>(std::int64_t{value});
        }
        default:
            return Load<std::uint64_t>(place);
        }
    }

    // Writes a date as a count of the largest unit that divides it evenly. 1970-01-02 12:00 is not
    // a whole number of days, so it becomes 36 of unit 1, hours. The default date and the last
    // tick use DateUnit::limit instead, with count -1 and 1.
    static std::string DateBody(Date date)
    {
        std::int64_t count = date == Date{} ? -1 : 1;
        std::int64_t unit = DateUnit::limit;
        if (date != Date{} && date != Date{Date::lastTick}) {
            const std::int64_t ticks = date.ticks - Date::ticksAt1970;
            // Ends at the last unit at the latest, as one tick divides everything.
            for (unit = 0; ticks % DateUnit::ticks[unit] != 0;) ++unit;
            count = ticks / DateUnit::ticks[unit];
        }
        std::string body;
        if (count != 0) {
            Tag(1, WireForm::Varint, body);
            // Folds the sign into the lowest bit, so that small negative counts stay short: -1
            // becomes 1, 1 becomes 2, -2 becomes 3.
            Varint(static_cast<std::uint64_t>(count) << 1 ^ static_cast<std::uint64_t>(count >> 63), body);
        }
        // Unit 0 is left out like count 0, so the start of 1970 has an empty body.
        if (unit != 0) {
            Tag(2, WireForm::Varint, body);
            Varint(static_cast<std::uint64_t>(unit), body);
        }
        return body;
    }

    std::string Shared(const RecordType& type, const void* row)
    {
        // Rows are told apart by address, not content. The first one gets key 1 and is written as
        // field 2 with that key, followed by its content in field 10; later uses write just field
        // 1 with the key. The key is entered before the content is written, so a shared row that
        // refers back to itself ends in a reference instead of endless recursion.
        const auto [known, isNew] = shared.try_emplace(row, shared.size() + 1);
        const std::uint64_t key = known->second;
        std::string body;
        Tag(isNew ? 2 : 1, WireForm::Varint, body);
        Varint(key, body);
        if (isNew) WriteMessage(10, type, row, body);
        return body;
    }

    std::unordered_map<const void*, std::uint64_t> shared; // the reference keys of rows already written
};

} // namespace

std::string WriteRecord(const RecordType& type, const void* record)
{
    std::string out;
    // A new Writer for each call, so reference keys start at 1 in every output.
    Writer().Write(type, static_cast<const std::byte*>(record), out);
    return out;
}

} // namespace masterdata
