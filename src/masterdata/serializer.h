#pragma once
#include "masterdata/item_data.h"
#include "masterdata/logger.h"
#include "masterdata/schema.h"

#include <memory>

namespace masterdata {

/// A value of any type of the schema.
struct AnyValue {
    const Type* type = nullptr;
    std::shared_ptr<const void> value;
};

/// Reads and writes single values by the key of their type: the numbers of RECORD and ENUM in the schema, and on from
/// them those of the tables' entries. Whole files are read by ReadFile.
class YondelDataSerializer {
public:
    /// -1 for a type that has no key. A derived record has that of its base.
    static int GetKeyImpl(const Type& type);
    template <class T> static int GetKeyImpl() { return GetKeyImpl(typeOf<T>); }

    /// A new value, which starts like the given one. None when there is no such key.
    static AnyValue Deserialize(int key, const AnyValue& value, std::string_view bytes);
    static std::string Serialize(int key, const AnyValue& value);
};

// Types that have a key but no members in any file.
template <class T> struct TypeWithoutMembers {
    static constexpr RecordType schema = {"type without members", {}, nullptr};
    static constexpr Type Make() { return {.kind = Kind::Record, .size = 0, .record = &schema}; }
};
template <> struct TypeOf<Logger> : TypeWithoutMembers<Logger> {};
template <> struct TypeOf<IYondelItemData> : TypeWithoutMembers<IYondelItemData> {};
template <> struct TypeOf<ILibraryData> : TypeWithoutMembers<ILibraryData> {};
template <> struct TypeOf<CharacterAnimaData> : TypeWithoutMembers<CharacterAnimaData> {};
template <> struct TypeOf<glm::vec2> : TypeWithoutMembers<glm::vec2> {};
template <> struct TypeOf<Logger::Level> : ScalarType<Kind::Int32, Logger::Level> {}; // takes any value

} // namespace masterdata
