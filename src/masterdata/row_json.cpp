/*
 * Converts rows to and from JSON without code for single row types: both directions walk a
 * run-time description of a record and read or write its bytes at the field offsets. Writing is
 * plain recursion between two ToJson functions, one for records and one for values. Reading goes
 * through a FromText object, made anew for one FromJson call, which puts texts, lists and linked
 * rows into the caller's arena and keeps the path of the current member for error messages. The
 * filled record is therefore usable only while that arena lives.
 */
#include "masterdata/row_json.h"

#include "engine/date_time.h"
#include "engine/error.h"
#include "engine/numbers.h"

#include <algorithm>
#include <set>
#include <utility>

namespace masterdata {
namespace {

using engine::Json;

Json ToJson(const Type& type, const std::byte* place)
{
    switch (type.kind) {
    case Kind::Bool:
        return Load<bool>(place);
    case Kind::Byte:
        return int{Load<std::uint8_t>(place)};
    case Kind::Int16:
        return int{Load<std::int16_t>(place)};
    case Kind::Int32:
        return Load<std::int32_t>(place);
    case Kind::UInt32:
        return Load<std::uint32_t>(place);
    case Kind::Int64:
        return Load<std::int64_t>(place);
    case Kind::UInt64:
        return Load<std::uint64_t>(place);
    case Kind::Float:
        return double{Load<float>(place)};
    case Kind::Double:
        return Load<double>(place);
    case Kind::Text:
        return Load<std::string_view>(place);
    case Kind::Date:
        return Load<Date>(place).ticks;
    case Kind::Enumeration: {
        const auto value = Load<std::int32_t>(place);
        // A value without a member is written as the bare number instead of failing.
        const auto member = std::ranges::find(type.members, value, &Member::value);
        return member == type.members.end() ? Json(value) : Json(member->name);
    }
    case Kind::Optional: {
        const void* const value = type.held(place);
        return value ? ToJson(*type.element, static_cast<const std::byte*>(value)) : Json();
    }
    case Kind::Row:
    case Kind::SharedRow: {
        // The field holds a pointer to the row, while a Kind::Record lies in the field's own
        // bytes.
        const void* const row = Load<const void*>(place);
        return row ? masterdata::ToJson(*type.element->record, row) : Json();
    }
    case Kind::Record:
        return masterdata::ToJson(*type.record, place);
    case Kind::List:
    case Kind::Table:
        break;
    }
    // A table's elements are records of key and value, so a table comes out as a list of such
    // objects, not as an object by key.
    Json list = Json::Array();
    const auto span = Load<Span>(place);
    for (std::size_t i = 0; i < span.count; ++i)
        list.Append(ToJson(*type.element, static_cast<const std::byte*>(span.first) + i * type.element->size));
    return list;
}

// Recurses between two overloads of Read, one for records and one for single values. Both share
// place, which each level extends and cuts back.
class FromText {
public:
    explicit FromText(Arena& arena) : arena(arena) {}

    void Read(const Json& json, const RecordType& type, std::byte* record)
    {
        if (!json.IsObject()) Refuse("an object is expected");
        for (const auto& [name, value] : json.Members()) {
            const FieldType* field = Find(type, name);
            if (!field) Refuse(std::string(type.name) + " has no member " + name);
            // The path is cut back to this length once the value is read. A Refuse in between
            // leaves it longer, which doesn't matter because the exception ends the conversion.
            const std::size_t before = place.size();
            place += "." + name;
            Read(value, *field->type, record + field->offset);
            place.resize(before);
        }
    }

private:
    [[noreturn]] void Refuse(const std::string& what) const
    {
        throw engine::Error(engine::ErrorKind::Format, "master data" + place + ": " + what);
    }

    // Searches the record's own fields before those of its base. Base offsets are applied to the
    // same record pointer, which requires the base part to start at offset 0.
    static const FieldType* Find(const RecordType& type, std::string_view name)
    {
        const auto found =
            std::ranges::find(type.fields, name, [](const FieldType& field) { return std::string_view(field.name); });
        if (found != type.fields.end()) return &*found;
        return type.base ? Find(*type.base, name) : nullptr;
    }

    // Comparing as double rejects fractions: 0.5 differs from whatever whole number it was
    // converted to.
    template <class T> static bool IsWhole(const Json& json, T number)
    {
        return json.IsNumber() && json.Number() == static_cast<double>(number);
    }

    // Refuses what doesn't fit instead of wrapping it: 300 for a Byte would otherwise become 44.
    // Unsigned types have their own path because std::uint64_t reaches beyond std::int64_t.
    template <class T> void Whole(const Json& json, std::byte* to) const
    {
        if constexpr (std::is_signed_v<T>) {
            const std::int64_t number = json.Int();
            if (!IsWhole(json, number) || !std::in_range<T>(number)) Refuse("a whole number is expected");
            Store(to, static_cast<T>(number));
        } else {
            const std::uint64_t number = json.Unsigned();
            if (!IsWhole(json, number) || !std::in_range<T>(number)) Refuse("a whole number from 0 on is expected");
            Store(to, static_cast<T>(number));
        }
    }

    void Read(const Json& json, const Type& type, std::byte* to)
    {
        switch (type.kind) {
        case Kind::Bool:
            if (!json.IsBool()) Refuse("true or false is expected");
            return Store(to, json.Bool());
        case Kind::Byte:
            return Whole<std::uint8_t>(json, to);
        case Kind::Int16:
            return Whole<std::int16_t>(json, to);
        case Kind::Int32:
            return Whole<std::int32_t>(json, to);
        case Kind::UInt32:
            return Whole<std::uint32_t>(json, to);
        case Kind::Int64:
            return Whole<std::int64_t>(json, to);
        case Kind::UInt64:
            return Whole<std::uint64_t>(json, to);
        case Kind::Float:
        case Kind::Double:
            if (!json.IsNumber()) Refuse("a number is expected");
            return type.kind == Kind::Float ? Store(to, static_cast<float>(json.Number())) : Store(to, json.Number());
        case Kind::Text:
            if (!json.IsText()) Refuse("a text is expected");
            // The record stores only a view, so the characters are copied into the arena.
            return Store(to, arena.Copy(json.Text()));
        case Kind::Date: {
            // The text is taken as UTC, so the ticks keep its wall-clock reading without a zone
            // shift. A tick is 100 ns, hence 10'000 to the millisecond: 1970/01/01 00:00:01
            // becomes ticksAt1970 + 10'000'000.
            const auto date = engine::Calendar::Parse(json.Text(), "yyyy/MM/dd HH:mm:ss");
            if (!date) Refuse("a date in Japan is expected, such as 2026/12/31 23:59:59");
            return Store(to, Date{Date::ticksAt1970 + date->Instant(engine::Zone::Utc).milliseconds * 10'000});
        }
        case Kind::Enumeration: {
            const auto member = json.IsNumber() ? std::ranges::find(type.members, json.Int(), &Member::value)
                                                : std::ranges::find(type.members, json.Text(), &Member::name);
            if (member == type.members.end()) Refuse("the enumeration has no such member");
            return Store(to, member->value);
        }
        case Kind::Optional:
            // Null means the same as leaving the member out: a value already there stays and isn't
            // cleared.
            if (json.IsNull()) return;
            return Read(json, *type.element, static_cast<std::byte*>(type.hold(to)));
        case Kind::Row:
        case Kind::SharedRow: {
            if (json.IsNull()) return;
            // A new row is filled and then linked, so a row the field pointed to before isn't
            // changed, nor are its members merged in.
            std::byte* const row = New(*type.element, 1);
            Read(json, *type.element->record, row);
            return Store<const void*>(to, row);
        }
        case Kind::Record:
            return Read(json, *type.record, to);
        case Kind::List:
        case Kind::Table:
            return ReadList(json, *type.element, type.kind == Kind::Table, to);
        }
    }

    void ReadList(const Json& json, const Type& element, bool isTable, std::byte* to)
    {
        const bool isByKey = isTable && json.IsObject();
        if (!json.IsArray() && !isByKey) Refuse("a list is expected");
        const std::size_t count = isByKey ? json.Members().size() : json.Items().size();
        std::byte* const first = New(element, count);
        std::set<std::string> keys;
        for (std::size_t i = 0; i < count; ++i) {
            std::byte* const next = first + i * element.size;
            const std::size_t before = place.size();
            place += "[" + (isByKey ? json.Members()[i].first : std::to_string(i)) + "]";
            if (isByKey) {
                const auto& [key, value] = json.Members()[i];
                const FieldType &keyField = element.record->fields[0], &valueField = element.record->fields[1];
                // JSON object keys are text, so "3" is turned into a number unless the table's key
                // type is text, where "7" stays as it is. What doesn't parse, such as an
                // enumeration name, goes to Read as text.
                const auto number = keyField.type->kind == Kind::Text ? std::nullopt : engine::Parse<std::int64_t>(key);
                Read(number ? Json(*number) : Json(key), *keyField.type, next + keyField.offset);
                Read(value, *valueField.type, next + valueField.offset);
            } else {
                Read(json.Items()[i], element, next);
            }
            if (isTable) {
                const FieldType& keyField = element.record->fields[0];
                // Keys are compared after conversion, so two spellings of one key collide too,
                // such as the number and the name of one enumeration member.
                const std::string key = ToJson(*keyField.type, next + keyField.offset).Dump();
                if (!keys.insert(key).second) Refuse("the key " + key + " occurs twice");
            }
            place.resize(before);
        }
        Store(to, Span{first, static_cast<std::uint32_t>(count)});
    }

    // Returns count elements in their default state. Records start as a copy of their empty row,
    // because defaults needn't be zero and left-out members keep what is there. Other elements
    // start as zero bytes.
    std::byte* New(const Type& type, std::size_t count)
    {
        auto* const first = static_cast<std::byte*>(arena.Allocate(type.size * count));
        for (std::size_t i = 0; i < count; ++i) {
            if (type.record)
                std::memcpy(first + i * type.size, type.record->empty, type.size);
            else
                std::memset(first + i * type.size, 0, type.size);
        }
        return first;
    }

    Arena& arena;
    std::string place;
};

} // namespace

// Members are written as they are read, so after an exception the record keeps those that came
// before the wrong one.
void FromJson(const Json& json, const RecordType& type, void* record, Arena& arena)
{
    FromText(arena).Read(json, type, static_cast<std::byte*>(record));
}

Json ToJson(const RecordType& type, const void* record)
{
    // Base members come first and are read through the same pointer.
    Json object = type.base ? ToJson(*type.base, record) : Json(Json::Object());
    for (const FieldType& field : type.fields)
        object.Append(field.name, ToJson(*field.type, static_cast<const std::byte*>(record) + field.offset));
    return object;
}

} // namespace masterdata
