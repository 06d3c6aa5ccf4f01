#include "masterdata/row_json.h"

#include <algorithm>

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
        const auto member = std::ranges::find(type.members, value, &Member::value);
        return member == type.members.end() ? Json(value) : Json(member->name);
    }
    case Kind::Optional: {
        const void* const value = type.held(place);
        return value ? ToJson(*type.element, static_cast<const std::byte*>(value)) : Json();
    }
    case Kind::Row:
    case Kind::SharedRow: {
        const void* const row = Load<const void*>(place);
        return row ? masterdata::ToJson(*type.element->record, row) : Json();
    }
    case Kind::Record:
        return masterdata::ToJson(*type.record, place);
    case Kind::List:
    case Kind::Table:
        break;
    }
    Json list = Json::Array();
    const auto span = Load<Span>(place);
    for (std::size_t i = 0; i < span.count; ++i)
        list.Append(ToJson(*type.element, static_cast<const std::byte*>(span.first) + i * type.element->size));
    return list;
}

} // namespace

Json ToJson(const RecordType& type, const void* record)
{
    Json object = type.base ? ToJson(*type.base, record) : Json(Json::Object());
    for (const FieldType& field : type.fields)
        object.Append(field.name, ToJson(*field.type, static_cast<const std::byte*>(record) + field.offset));
    return object;
}

} // namespace masterdata
