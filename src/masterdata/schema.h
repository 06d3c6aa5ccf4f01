#pragma once
#include "masterdata/records.h"

#include <array>
#include <cstring>
#include <span>

// The schema as data, for code that reads, writes or compares rows of any type.
namespace masterdata {

// Access to values whose type is only known from the schema.
template <class T> T Load(const void* place)
{
    T value;
    std::memcpy(&value, place, sizeof value);
    return value;
}
template <class T> void Store(void* place, T value) { std::memcpy(place, &value, sizeof value); }

enum class Kind : std::uint8_t {
    Bool,
    Byte,
    Int16,
    Int32,
    UInt32,
    Int64,
    UInt64,
    Float,
    Double,
    Text,
    Date,
    Enumeration,
    Optional,
    Row,
    SharedRow,
    Record,
    List,
    Table,
};

/// One named value of an enumeration.
struct Member {
    const char* name;
    std::int32_t value;
};

/// The type of a member of a row. There is one object for each C++ type: typeOf<T>.
struct Type {
    Kind kind;
    std::uint32_t size;
    // type of the value in an optional, a row or a list; for a table, its Entry<K, V>
    const Type* element = nullptr;
    const RecordType* record = nullptr;   // the fields of a record or an entry
    std::span<const Member> members = {}; // the members of an enumeration
    // For an optional. `hold` gives it a new value and returns the value's address; `held` returns that address, or
    // null.
    void* (*hold)(void* optional) = nullptr;
    const void* (*held)(const void* optional) = nullptr;
};

struct FieldType {
    std::uint32_t number;
    std::uint32_t offset;
    const Type* type;
    bool always; // written even when it is 0, because its default isn't 0 or because it belongs to a table entry
    const char* name;
};

/// The fields of a record or of a table entry; both are written as a message.
struct RecordType {
    const char* name;
    std::span<const FieldType> fields; // by ascending number
    const void* empty;                 // a record with all defaults
    // A derived record's own fields are in a nested message, which is field `numberInBase` of the base.
    const RecordType* base = nullptr;
    std::uint32_t numberInBase = 0;
};

template <class E> inline constexpr std::array<Member, 0> membersOf;
#define ENUM(key, name) template <> inline constexpr auto membersOf<name> = std::to_array<Member>({
#define SUB_ENUM(key, outer, name) ENUM(key, outer::name)
#define V(name, value) {#name, value},
#define END_ENUM                                                                                                       \
    });
#include "masterdata/schema/all.def"

template <class T> inline constexpr T emptyRow{};

template <class T> struct TypeOf {
    static constexpr Type Make()
    {
        if constexpr (std::is_enum_v<T>)
            return {.kind = Kind::Enumeration, .size = sizeof(T), .members = membersOf<T>};
        else
            return {.kind = Kind::Record, .size = sizeof(T), .record = &T::schema};
    }
};
template <class T> inline constexpr Type typeOf = TypeOf<T>::Make();

template <Kind kind, class T> struct ScalarType {
    static constexpr Type Make() { return {.kind = kind, .size = sizeof(T)}; }
};
template <> struct TypeOf<bool> : ScalarType<Kind::Bool, bool> {};
template <> struct TypeOf<std::uint8_t> : ScalarType<Kind::Byte, std::uint8_t> {};
template <> struct TypeOf<std::int16_t> : ScalarType<Kind::Int16, std::int16_t> {};
template <> struct TypeOf<std::int32_t> : ScalarType<Kind::Int32, std::int32_t> {};
template <> struct TypeOf<std::uint32_t> : ScalarType<Kind::UInt32, std::uint32_t> {};
template <> struct TypeOf<std::int64_t> : ScalarType<Kind::Int64, std::int64_t> {};
template <> struct TypeOf<std::uint64_t> : ScalarType<Kind::UInt64, std::uint64_t> {};
template <> struct TypeOf<float> : ScalarType<Kind::Float, float> {};
template <> struct TypeOf<double> : ScalarType<Kind::Double, double> {};
template <> struct TypeOf<std::string_view> : ScalarType<Kind::Text, std::string_view> {};
template <> struct TypeOf<Date> : ScalarType<Kind::Date, Date> {};

template <Kind kind, class Whole, class T> struct TypeWithElement {
    static constexpr Type Make() { return {.kind = kind, .size = sizeof(Whole), .element = &typeOf<T>}; }
};
template <class T> struct TypeOf<Row<T>> : TypeWithElement<Kind::Row, Row<T>, T> {};
template <class T> struct TypeOf<RowOrEmpty<T>> : TypeOf<Row<T>> {};
template <class T> struct TypeOf<SharedRow<T>> : TypeWithElement<Kind::SharedRow, Row<T>, T> {};
template <class T> struct TypeOf<List<T>> : TypeWithElement<Kind::List, List<T>, T> {};
template <class K, class V> struct TypeOf<Table<K, V>> : TypeWithElement<Kind::Table, Table<K, V>, Entry<K, V>> {};
template <class T> struct TypeOf<std::optional<T>> {
    static void* Hold(void* optional) { return &static_cast<std::optional<T>*>(optional)->emplace(); }
    static const void* Held(const void* optional)
    {
        const auto& value = *static_cast<const std::optional<T>*>(optional);
        return value ? &*value : nullptr;
    }
    static constexpr Type Make()
    {
        return {.kind = Kind::Optional,
            .size = sizeof(std::optional<T>),
            .element = &typeOf<T>,
            .hold = Hold,
            .held = Held};
    }
};
template <class K, class V> struct TypeOf<Entry<K, V>> {
    using E = Entry<K, V>;
    static constexpr std::uint32_t valueOffset = (sizeof(K) + alignof(V) - 1) / alignof(V) * alignof(V);
    static constexpr FieldType fields[] = {
        {1, 0, &typeOf<K>, true, "key"}, {2, valueOffset, &typeOf<V>, true, "value"}};
    static constexpr RecordType schema = {"entry", fields, &emptyRow<E>};
    static constexpr Type Make() { return {.kind = Kind::Record, .size = sizeof(E), .record = &schema}; }
};

/// The record type by which a file that contains a T is read and written.
template <class T> const RecordType& FileType()
{
    // A file with a single table has it as field 1.
    static constexpr FieldType content[] = {{1, 0, &typeOf<T>, false, "content"}};
    static constexpr RecordType file = {"file", content, &emptyRow<T>};
    return typeOf<T>.kind == Kind::Record ? *typeOf<T>.record : file;
}

} // namespace masterdata
