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

/// Reads and writes single values by the key of their type: the numbers of RECORD and ENUM in the schema, followed by
/// those of the table entries. ReadFile reads whole files.
class YondelDataSerializer {
public:
    /// -1 for a type without a key. A derived record has the key of its base.
    static int GetKeyImpl(const Type& type);
    template <class T> static int GetKeyImpl() { return GetKeyImpl(typeOf<T>); }

    /// Reads a value; members that the bytes leave out are copied from `value`. Returns no type when the key is
    /// unknown.
    static AnyValue Deserialize(int key, const AnyValue& value, std::string_view bytes);
    static std::string Serialize(int key, const AnyValue& value);
};

// Types that have a key, but are in no file.
template <class T> struct TypeWithoutMembers {
    static constexpr RecordType schema = {"type without members", {}, nullptr};
    static constexpr Type Make() { return {.kind = Kind::Record, .size = 0, .record = &schema}; }
};
template <> struct TypeOf<Logger> : TypeWithoutMembers<Logger> {};
template <> struct TypeOf<IYondelItemData> : TypeWithoutMembers<IYondelItemData> {};
template <> struct TypeOf<ILibraryData> : TypeWithoutMembers<ILibraryData> {};
template <> struct TypeOf<CharacterAnimaData> : TypeWithoutMembers<CharacterAnimaData> {};
template <> struct TypeOf<glm::vec2> : TypeWithoutMembers<glm::vec2> {};
template <> struct TypeOf<Logger::Level> : ScalarType<Kind::Int32, Logger::Level> {}; // accepts any number

} // namespace masterdata
