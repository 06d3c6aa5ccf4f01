/*
 * Turns single values into bytes and back, with the type chosen by an integer key. A table built
 * on first use maps keys to types and types to keys, and the public functions start from it.
 * Deserialize settles the exact type, copies a starting value into a new arena and reads the bytes
 * over it; Serialize checks the value against its key and writes it. Values that aren't records
 * are wrapped in a one-field record, so the same reader and writer serve both.
 */
#include "masterdata/serializer.h"

#include "masterdata/reader.h"
#include "masterdata/wire.h"
#include "masterdata/writer.h"

#include "engine/error.h"

#include <algorithm>
#include <unordered_map>

namespace masterdata {
namespace {

using engine::Error;
using engine::ErrorKind;

class TypeKeys {
public:
    TypeKeys()
    {
        // clang-format off
#define ENUM(key, name) Add(key, typeOf<name>);
#define SUB_ENUM(key, outer, name) Add(key, typeOf<outer::name>);
#define RECORD(key, name) Add(key, typeOf<name>);
#define SUB_RECORD(key, outer, name) Add(key, typeOf<outer::name>);
#define RECORD_OF(key, name, condition) Add(key, typeOf<name<condition>>);
// Derived records only wait in a list here, since their base may not have its key yet.
#define DERIVED(name, number, base) derived.push_back(&typeOf<name>);
#include "masterdata/schema/all.def"
        // clang-format on
        Add(11, typeOf<Logger>);
        Add(12, typeOf<Logger::Level>);
        Add(94, typeOf<IYondelItemData>);
        Add(95, typeOf<ILibraryData>);
        Add(208, typeOf<CharacterAnimaData>);
        Add(423, typeOf<glm::vec2>);
        // Only `keys` learns of a derived type; `types` holds the base under that number, which is
        // why KindIn has to look at the bytes.
        for (const Type* type : derived) keys[type] = Find(type->record->base);

        // Table entries get the next keys, in the order in which the records declare them; then the entries nested in
        // those.
        next = firstEntry;
        for (int key = 0; key < firstEntry; ++key) {
            const Type* type = TypeOf(key);
            if (!type || !type->record) continue;
            std::vector<FieldType> fields(type->record->fields.begin(), type->record->fields.end());
            // The schema has the fields by number; sorting by offset restores the order of
            // declaration, on which the entry keys depend.
            std::ranges::sort(fields, {}, &FieldType::offset);
            for (const FieldType& field : fields) AddEntries(*field.type);
        }
        // `next` grows while this loop runs, so entries found inside entries are visited too.
        for (int key = firstEntry; key < next; ++key) {
            if (const RecordType* entry = TypeOf(key)->record) AddEntries(*entry->fields[1].type);
        }
    }

    int KeyOf(const Type& type) const
    {
        const auto found = keys.find(&type);
        return found == keys.end() ? -1 : found->second;
    }
    const Type* TypeOf(int key) const
    {
        const auto place = static_cast<std::size_t>(key); // too great for the list if the key is negative
        return place < types.size() ? types[place] : nullptr;
    }
    /// The type of the record in these bytes. A derived record starts with the field whose number is its
    /// `numberInBase`.
    const Type& KindIn(std::string_view bytes, const Type& base) const
    {
        // The lower three bits of a tag are the wire type: tag 26 is field 3 with wire type 2.
        const std::uint32_t number = WireReader(bytes).NextTag() >> 3;
        bool hasDerived = false;
        for (const Type* type : derived) {
            if (type->record->base != base.record) continue;
            if (type->record->numberInBase == number) return *type;
            hasDerived = true;
        }
        if (hasDerived && &base != &typeOf<TowerRewardData>)
            throw Error(ErrorKind::WrongType, std::string("master data: no derived type for ") + base.record->name);
        return base;
    }

private:
    static constexpr int firstEntry = 424;
    static constexpr int none = -1; // the key of types that are newer than the numbering

    void Add(int key, const Type& type)
    {
        if (key == none) return;
        const auto place = static_cast<std::size_t>(key);
        // Keys may arrive in any order, so the list must never shrink; unused places stay null.
        types.resize(std::max(types.size(), place + 1));
        types[place] = &type;
        keys[&type] = key;
    }
    int Find(const RecordType* record) const
    {
        for (int key = 0; key < firstEntry; ++key) {
            if (const Type* type = TypeOf(key); type && type->record == record) return key;
        }
        return -1;
    }
    /// Whether the values of these entries, or of tables and lists in them, are of a type without a key.
    bool HoldsNewType(const Type& entry) const
    {
        // The second field is the entry's value. Lists, optionals and rows around it are stripped
        // until a table or a plain value is left.
        const Type* value = entry.record->fields[1].type;
        while (value->element && value->kind != Kind::Table) value = value->element;
        if (value->kind == Kind::Table) return HoldsNewType(*value->element);
        return (value->kind == Kind::Record || value->kind == Kind::Enumeration) && !keys.contains(value);
    }
    void AddEntries(const Type& type)
    {
        if (type.kind == Kind::List || type.kind == Kind::Optional) return AddEntries(*type.element);
        // An entry type used by several tables keeps its first key. One that holds a new type gets
        // no key and uses up no number, or the keys of later entries would shift.
        if (type.kind != Kind::Table || keys.contains(type.element) || HoldsNewType(*type.element)) return;
        while (TypeOf(next)) ++next;
        Add(next++, *type.element);
    }

    std::vector<const Type*> types;
    std::vector<const Type*> derived;
    std::unordered_map<const Type*, int> keys;
    int next = 0;
};

const TypeKeys& Keys()
{
    static const TypeKeys keys;
    return keys;
}

/// Values that are no records are read and written as field 1 of a record.
struct Alone {
    // `record` points to the member `field`, so it can be used only while this object lives; the
    // temporaries below last until the read or write is done.
    explicit Alone(const Type& type) : field{1, 0, &type, true, "value"}, record{"value", {&field, 1}, nullptr} {}
    FieldType field;
    RecordType record;
};

void CheckKind(const AnyValue& value, const Type& wanted)
{
    const RecordType* const record = value.type->record;
    // The test for a base matters: without it, a record with no base would match a wanted type
    // that isn't a record, since both pointers are null.
    if (value.type != &wanted && !(record && record->base && record->base == wanted.record))
        throw Error(ErrorKind::WrongType, "master data: the value's type doesn't match its key");
}

} // namespace

int YondelDataSerializer::GetKeyImpl(const Type& type) { return Keys().KeyOf(type); }

AnyValue YondelDataSerializer::Deserialize(int key, const AnyValue& value, std::string_view bytes)
{
    const Type* type = Keys().TypeOf(key);
    if (!type) return {};
    if (value.type) CheckKind(value, *type);
    if (type->size == 0) {
        if (!value.type) throw Error(ErrorKind::WrongType, "master data: a value of this type can't be created");
        return value;
    }

    struct Box {
        Arena arena;
        std::shared_ptr<const void> before; // keeps alive what the new value shares with the given one
    };
    const auto box = std::make_shared<Box>();
    box->before = value.value;
    // A given value decides the type, so a derived value stays derived whatever field the bytes
    // start with.
    if (type->record) type = value.type ? value.type : &Keys().KindIn(bytes, *type);
    void* const place = box->arena.Allocate(type->size);
    // This copy is shallow: texts in it are views that still refer to the old value's memory,
    // hence `before`.
    if (value.value)
        std::memcpy(place, value.value.get(), type->size);
    else if (type->record)
        std::memcpy(place, type->record->empty, type->size);
    else
        std::memset(place, 0, type->size);
    ReadRecord(bytes, type->record ? *type->record : Alone(*type).record, place, box->arena);
    // The pointer addresses the value but owns the box, so the arena and the earlier value live as
    // long as any copy of it.
    return {type, {box, place}};
}

std::string YondelDataSerializer::Serialize(int key, const AnyValue& value)
{
    const Type* const type = Keys().TypeOf(key);
    if (!type) return {};
    if (!value.type || !value.value) throw Error(ErrorKind::None, "master data: no value to write");
    CheckKind(value, *type);
    // The value's own record is used, so a derived value isn't cut down to the fields of its base.
    return WriteRecord(value.type->record ? *value.type->record : Alone(*type).record, value.value.get());
}

} // namespace masterdata
