/*
 * Decodes tagged binary messages into records laid out as the schema describes, and puts rows,
 * texts and arrays into an arena. ReadRecord starts a Reader, which walks through the fields of a
 * message; the type of a field decides whether it is stored as a number, read as a nested record
 * or appended to a list or table. Tables are indexed for lookup once the message that holds them
 * has been read to its end. The Reader remembers large and shared rows during the whole call, so
 * that equal rows can point to one record. Input that doesn't fit the schema is reported by
 * throwing Error.
 */
#include "masterdata/reader.h"

#include "masterdata/wire.h"

#include "engine/error.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <map>
#include <unordered_map>
#include <utility>

namespace masterdata {
namespace {

using engine::Error;
using engine::ErrorKind;

// Relies on the order of Kind: everything up to Double has to be a number. ReadRun uses this to
// decide whether a field with a length can be a block of packed numbers.
bool IsNumber(Kind kind) { return kind <= Kind::Double || kind == Kind::Enumeration; }

// Serves one ReadRecord call, as its memory of shared rows, large rows and array capacities
// belongs to one input. The keys of `embedded` are views of the input bytes, which have to stay
// alive as long as the Reader.
class Reader {
public:
    explicit Reader(Arena& arena) : arena(arena) {}

    // The record must already hold its defaults, because only fields present in the message are
    // written. For a type with a base, the message is that of the base, and the derived fields are
    // in a message nested in it. Without that one, the derived part would be left unread, so the
    // record is refused.
    void Read(WireReader in, const RecordType& type, std::byte* record)
    {
        const RecordType* const outer = std::exchange(current, &type);
        if (!type.base)
            ReadFields(in, type.fields, record);
        else if (!ReadFields(in, type.base->fields, record, &type))
            Fail(ErrorKind::WrongType, "the record has another derived type");
        // Back to the enclosing record; otherwise a later error in it would be reported under the
        // name of the nested one.
        current = outer;
    }

private:
    // Only for use while Read is running: before the first record, `current` is null.
    [[noreturn]] void Fail(ErrorKind kind, const char* what) const
    {
        throw Error(kind, std::string("master data, ") + current->name + ": " + what);
    }

    /// Reads the fields of `derived`, too, which are in a message of their own. Returns whether there was one.
    bool ReadFields(
        WireReader in, std::span<const FieldType> fields, std::byte* record, const RecordType* derived = nullptr)
    {
        bool hasDerived = false, hasTables = false;
        std::size_t next = 0; // fields mostly come in ascending order
        while (const std::uint32_t tag = in.NextTag()) {
            const std::uint32_t number = tag >> 3;
            // Needs fields sorted by ascending number. With fields 1, 3 and 5 and tags for 3, 5
            // and 1, `next` moves to index 1, then to 2, and starts again at 0 for the last. A
            // repeated number finds `next` still in place.
            if (next == fields.size() || fields[next].number > number) next = 0;
            while (next < fields.size() && fields[next].number < number) ++next;
            if (next < fields.size() && fields[next].number == number) {
                ReadField(in, tag, *fields[next].type, record + fields[next].offset);
                hasTables |= fields[next].type->kind == Kind::Table;
            } else if (derived && number == derived->numberInBase) {
                // Derived fields go into the same record, as their offsets count from its start.
                // No derived type is passed on, so this goes just one level deep.
                ReadFields(in.Message(tag), derived->fields, record);
                hasDerived = true;
            } else {
                // Unknown fields are passed over, so files with additional fields stay readable.
                in.Skip(tag);
            }
        }
        // Only now are all entries of this message known: those of one table may lie apart, and
        // Extend may have moved them. An index built earlier would miss the later ones.
        if (hasTables) {
            for (const FieldType& field : fields) {
                if (field.type->kind == Kind::Table)
                    IndexTable(*field.type->element, *reinterpret_cast<IndexedSpan*>(record + field.offset), arena);
            }
        }
        return hasDerived;
    }

    void ReadField(WireReader& in, std::uint32_t tag, const Type& type, std::byte* place)
    {
        switch (type.kind) {
        case Kind::Text:
            return Store(place, arena.Copy(in.Text(tag)));
        case Kind::Date:
            return Store(place, ReadDate(in, tag));
        case Kind::Optional:
            return ReadField(in, tag, *type.element, static_cast<std::byte*>(type.hold(place)));
        case Kind::Record:
            return Read(in.Message(tag), *type.record, place);
        case Kind::Row:
            // The pointer already in place is null the first time. If the field comes again, it is
            // the row to merge into.
            return Store(place, ReadRow(in.Message(tag), *type.element, Load<const void*>(place)));
        case Kind::SharedRow:
            return Store(place, ReadSharedRow(in.Message(tag), *type.element, Load<const void*>(place)));
        case Kind::List:
        case Kind::Table:
            return ReadRun(in, tag, *type.element, place);
        default:
            return ReadNumber(in, tag, type, place);
        }
    }

    void ReadNumber(WireReader& in, std::uint32_t tag, const Type& type, std::byte* place)
    {
        if (type.kind == Kind::Float) return Store(place, ReadFloat(in, tag));
        if (type.kind == Kind::Double) {
            // The eight-byte form is stored bit by bit, since ReadFloat would round it to the
            // precision of a float. A Double written with four bytes is widened below.
            if (FormOf(tag) == WireForm::Fixed64) return Store(place, in.Fixed64());
            return Store(place, double{ReadFloat(in, tag)});
        }
        const std::uint64_t value = ReadInteger(in, tag);
        switch (type.kind) {
        case Kind::Bool:
            return Store(place, Checked<std::uint8_t>(value, 1));
        case Kind::Byte:
            return Store(place, Checked<std::uint8_t>(value));
        case Kind::UInt32:
            return Store(place, Checked<std::uint32_t>(value));
        case Kind::Int16:
            // By way of 32 bits, because -1 may come as 4294967295. Signed<std::int16_t> alone
            // would take that for a large positive number and refuse it.
            return Store(place, Signed<std::int16_t>(Signed<std::int32_t>(value)));
        case Kind::Int32:
            return Store(place, Signed<std::int32_t>(value));
        case Kind::Enumeration: {
            const auto number = Signed<std::int32_t>(value);
            // The number must be one of the declared members. The text made for the error is a
            // temporary, which lives until Fail has copied it.
            if (std::ranges::find(type.members, number, &Member::value) == type.members.end())
                Fail(ErrorKind::OutOfRange, ("an enumeration has no value " + std::to_string(number)).c_str());
            return Store(place, number);
        }
        default:
            return Store(place, value);
        }
    }

    // The limit is that of T unless given: Bool passes 1, so that 2 is refused although it would
    // fit into the byte.
    template <class T> T Checked(std::uint64_t value, std::uint64_t greatest = std::numeric_limits<T>::max()) const
    {
        if (value > greatest) Fail(ErrorKind::Overflow, "a number is too large for its field");
        return static_cast<T>(value);
    }
    template <class T> T Signed(std::uint64_t value) const
    {
        // Negative numbers are written with 64 bits; some writers use just 32.
        auto number = static_cast<std::int64_t>(value);
        // For a 32-bit field, 4294967295 becomes -1. But 4294967296 is beyond 32 bits, stays as it
        // is and fails the comparison below, where its cast gives 0.
        if (sizeof(T) == 4 && value <= UINT32_MAX) number = static_cast<std::int32_t>(value);
        if (number != static_cast<T>(number)) Fail(ErrorKind::Overflow, "a number is too large for its field");
        return static_cast<T>(number);
    }

    // Accepts each of the three integer encodings for any integer field. Callers with a narrower
    // field check the range.
    std::uint64_t ReadInteger(WireReader& in, std::uint32_t tag) const
    {
        switch (FormOf(tag)) {
        case WireForm::Varint:
            return in.Varint();
        case WireForm::Fixed32:
            return in.Fixed32();
        case WireForm::Fixed64:
            return in.Fixed64();
        default:
            Fail(ErrorKind::WrongType, "unexpected encoding of a number");
        }
    }

    float ReadFloat(WireReader& in, std::uint32_t tag) const
    {
        if (FormOf(tag) == WireForm::Fixed32) return std::bit_cast<float>(in.Fixed32());
        if (FormOf(tag) != WireForm::Fixed64) Fail(ErrorKind::WrongType, "unexpected encoding of a fraction");
        const auto wide = std::bit_cast<double>(in.Fixed64());
        const auto value = static_cast<float>(wide);
        // An infinity in the input is kept. Only a finite value that becomes infinite as a float,
        // such as 1e300, is an overflow.
        if (std::isinf(value) && !std::isinf(wide)) Fail(ErrorKind::Overflow, "a fraction is too large for its field");
        return value;
    }

    Date ReadDate(WireReader& in, std::uint32_t tag) const
    {
        std::int64_t count = 0;
        std::int64_t unit = 0;
        // A plain eight-byte date counts single ticks since 1970, which is unit 5.
        if (FormOf(tag) == WireForm::Fixed64) {
            count = static_cast<std::int64_t>(in.Fixed64());
            unit = 5;
        } else {
            WireReader date = in.Message(tag);
            while (const std::uint32_t part = date.NextTag()) {
                if (part == TagOf(1, WireForm::Varint)) {
                    const std::uint64_t zigzag = date.Varint();
                    // The lowest bit holds the sign: 2 gives 1, 1 gives -1, and 3 gives -2.
                    count = static_cast<std::int64_t>(zigzag >> 1 ^ -(zigzag & 1));
                } else if (part >> 3 == 1) {
                    Fail(ErrorKind::WrongType, "unexpected encoding of a date");
                } else if (part >> 3 == 2) {
                    unit = Signed<std::int32_t>(ReadInteger(date, part));
                } else {
                    date.Skip(part);
                }
            }
        }
        // This unit marks the ends of the calendar: 1 is the last tick, -1 the first. Any other
        // count with it goes on to the next check and is refused as an unknown unit.
        if (unit == DateUnit::limit && count == 1) return Date{Date::lastTick};
        if (unit == DateUnit::limit && count == -1) return Date{};
        if (unit < 0 || unit >= std::ssize(DateUnit::ticks)) Fail(ErrorKind::OutOfRange, "a date in an unknown unit");
        Date date;
        // The count is turned into ticks and then moved from 1970 to the origin of Date. A count
        // from the input can exceed 64 bits in either step, so both are checked before the range
        // is. Count 1 in unit 0 gives ticksPerDay + ticksAt1970.
        if (__builtin_mul_overflow(count, DateUnit::ticks[unit], &date.ticks) ||
            __builtin_add_overflow(date.ticks, Date::ticksAt1970, &date.ticks) || date < Date{} ||
            date > Date{Date::lastTick})
            Fail(ErrorKind::Overflow, "a date out of the calendar");
        return date;
    }

    std::byte* NewRecord(const RecordType& type, std::size_t size, const void* like)
    {
        auto* const record = static_cast<std::byte*>(arena.Allocate(size));
        // Fields missing from the message keep what is copied here. The copy is bytewise, so lists
        // in it at first point to the same elements as those of the original.
        std::memcpy(record, like ? like : type.empty, size);
        return record;
    }

    /// When the same field comes again, its values are merged into a copy of the row: other records may share the first
    /// one.
    const void* ReadRow(WireReader in, const Type& type, const void* before)
    {
        // Persons and other large rows are repeated in every table that uses them; equal ones are read once and shared.
        const void** known = nullptr;
        // A row to be merged is left out, as its result depends on the earlier values and not on
        // these bytes alone.
        if (type.size >= 100 && !before) {
            // The type is part of the key because the same bytes mean different records under
            // different types. The pointer into the map stays valid while nested rows add entries,
            // as std::map doesn't move its elements.
            known = &embedded[{&type, in.Rest()}];
            if (*known) return *known;
        }
        std::byte* const record = NewRecord(*type.record, type.size, before);
        Read(in, *type.record, record);
        if (known) *known = record;
        return record;
    }

    /// The first occurrence of a shared row has a new key and the record, later ones only the key.
    const void* ReadSharedRow(WireReader in, const Type& type, const void* row)
    {
        bool hasKey = false;
        while (const std::uint32_t tag = in.NextTag()) {
            if (tag >> 3 == 1) {
                const std::uint64_t key = ReadInteger(in, tag);
                if (key == 0 || key > shared.size() || !shared[key - 1])
                    Fail(ErrorKind::MissingKey, "a reference to an unknown record");
                row = shared[key - 1];
            } else if (tag >> 3 == 2) {
                // A new key must be the next number, which keeps `shared` without gaps. It has to
                // come before the record, which is entered only if `hasKey` is set by then.
                if (ReadInteger(in, tag) != shared.size() + 1)
                    Fail(ErrorKind::DuplicateKey, "a record with a wrong reference key");
                hasKey = true;
            } else if (tag >> 3 == 10) {
                row = ReadRow(in.Message(tag), type, row);
                if (hasKey) shared.push_back(row);
                hasKey = false;
            } else {
                in.Skip(tag);
            }
        }
        return row;
    }

    /// Reads a list or table element, and all that directly follow it with the same tag.
    void ReadRun(WireReader& in, std::uint32_t tag, const Type& element, std::byte* place)
    {
        // Numbers may come packed in one block or each with its own tag, and one list may mix
        // both.
        if (IsNumber(element.kind) && FormOf(tag) == WireForm::Length) {
            // Packed numbers have no tags. This one only tells Skip and ReadNumber the encoding;
            // its field number isn't used.
            const std::uint32_t single =
                element.kind == Kind::Float ? TagOf(1, WireForm::Fixed32) : TagOf(1, WireForm::Varint);
            WireReader block = in.Message(tag), counted = block;
            if (block.AtEnd()) return;
            std::uint32_t count = 0;
            // Counting on a copy of the reader lets Extend make room once for the whole block.
            for (; !counted.AtEnd(); ++count) counted.Skip(single);
            std::byte* next = Extend(place, element, count);
            for (; !block.AtEnd(); next += element.size) ReadNumber(block, single, element, next);
            return;
        }
        std::uint32_t count = 0;
        WireReader counted = in;
        do {
            counted.Skip(tag);
            ++count;
        } while (counted.NextIs(tag));
        std::byte* next = Extend(place, element, count);
        for (; count > 0; --count, next += element.size) {
            ReadField(in, tag, element, next);
            // NextIs steps over the tag if it matches. After the last element there is no such
            // tag, as the count has shown.
            if (count > 1) in.NextIs(tag);
        }
    }

    /// Adds elements to a list or table and returns the address of the first new one.
    std::byte* Extend(std::byte* place, const Type& element, std::uint32_t added)
    {
        auto span = Load<Span>(place);
        const std::size_t count = std::size_t{span.count} + added;
        // The sum is made in std::size_t so that it can't wrap around before this check.
        if (count > std::numeric_limits<std::uint32_t>::max() / 2) Fail(ErrorKind::Overflow, "too many rows");
        auto* elements = static_cast<std::byte*>(const_cast<void*>(span.first));
        // A list whose elements are scattered over the file gets room in advance; otherwise each part would copy all
        // before it.
        if (span.count == 0 || room[elements] < count) {
            // A list first read with 3 elements has room for just 3. One more gives a new array
            // for 8, which takes the next four without copying. Arrays that haven't grown get 0
            // from `room`, so their first extension always copies.
            const std::size_t capacity = span.count == 0 ? count : count * 2;
            auto* const longer = static_cast<std::byte*>(arena.Allocate(capacity * element.size));
            if (span.count > 0) {
                std::memcpy(longer, elements, std::size_t{span.count} * element.size);
                room.erase(elements);
                room[longer] = capacity;
            }
            elements = longer;
        }
        std::byte* const next = elements + std::size_t{span.count} * element.size;
        // Records start from their defaults, which needn't be 0. Other elements start as zero
        // bytes, so that ReadRow finds null in a new element.
        if (element.record) {
            for (std::size_t i = 0; i < added; ++i)
                std::memcpy(next + i * element.size, element.record->empty, element.size);
        } else {
            std::memset(next, 0, std::size_t{added} * element.size);
        }
        Store(place, Span{elements, static_cast<std::uint32_t>(count)});
        return next;
    }

    Arena& arena;
    const RecordType* current = nullptr;                                      // named in error messages
    std::vector<const void*> shared;                                          // index: the row's reference key - 1
    std::map<std::pair<const Type*, std::string_view>, const void*> embedded; // large rows, keyed by their bytes
    std::unordered_map<const void*, std::size_t> room; // capacity of lists and tables that have grown
};

// Needs the key at the start of each entry. Entries stay in their order; the slots only refer to
// them, with i + 1 for entry i and 0 for a free slot.
template <class K> void IndexTable(const Type& entry, IndexedSpan& table, Arena& arena)
{
    const auto key = [&](std::uint32_t i) {
        return Load<K>(static_cast<const std::byte*>(table.first) + std::size_t{i} * entry.size);
    };
    const auto duplicate = [] { throw Error(ErrorKind::DuplicateKey, "master data: duplicate key in a table"); };
    if constexpr (std::is_same_v<K, std::string_view>) {
        for (std::uint32_t i = 0; i < table.count; ++i) {
            // A text that was never read has a null pointer. An empty text in the file has an
            // address and is accepted as a key.
            if (!key(i).data()) throw Error(ErrorKind::MissingKey, "master data: an entry without a key");
        }
    }
    // Small tables get no slots; comparing all pairs serves only to find duplicates.
    if (table.count <= IndexedSpan::largestWithoutSlots) {
        for (std::uint32_t i = 1; i < table.count; ++i) {
            for (std::uint32_t j = 0; j < i; ++j) {
                if (key(i) == key(j)) duplicate();
            }
        }
        return;
    }
    auto* const slots = static_cast<std::uint32_t*>(arena.Allocate(table.SlotCount() * sizeof(std::uint32_t)));
    // Fills the slots and returns the number of collisions.
    const auto fill = [&](std::uint32_t spread) {
        std::uint32_t taken = 0;
        table.spread = spread;
        std::memset(slots, 0, table.SlotCount() * sizeof(std::uint32_t));
        for (std::uint32_t i = 0; i < table.count; ++i) {
            std::uint32_t slot = table.FirstSlot(HashOfKey(key(i)));
            // The way to a free slot passes the earlier keys that were put along it, so an equal
            // one is met here. The loop needs a free slot to end, so SlotCount must be greater
            // than the number of entries.
            for (; slots[slot]; slot = table.NextSlot(slot), ++taken) {
                if (key(slots[slot] - 1) == key(i)) duplicate();
            }
            slots[slot] = i + 1;
        }
        return taken;
    };
    // Codes follow patterns. With nearly every table, one of these multipliers gives nearly each key a slot of its own.
    std::uint32_t best = 0, least = UINT32_MAX;
    for (const std::uint32_t spread : {0x9e3779b1u, 0x85ebca6bu, 0xc2b2ae35u, 0x27d4eb2fu, 0x165667b1u, 0xd3a2646du}) {
        const std::uint32_t taken = fill(spread);
        if (taken < least) best = spread, least = taken;
        // Few enough to stop trying: at most 10 collisions for 640 entries, and none for fewer
        // than 64.
        if (least <= table.count / 64) break;
    }
    // The slots now hold the last multiplier tried. After an early break that is the best one;
    // otherwise the best may have to be filled in again.
    if (best != table.spread) fill(best);
    table.slots = slots;
}

} // namespace

void IndexTable(const Type& entry, IndexedSpan& table, Arena& arena)
{
    // The key is the first field of an entry. Int32 and enumeration keys are both stored in four
    // bytes and share the default case; a key of another size needs its own.
    switch (entry.record->fields[0].type->kind) {
    case Kind::Byte:
        return IndexTable<std::uint8_t>(entry, table, arena);
    case Kind::UInt32:
        return IndexTable<std::uint32_t>(entry, table, arena);
    case Kind::UInt64:
        return IndexTable<std::uint64_t>(entry, table, arena);
    case Kind::Text:
        return IndexTable<std::string_view>(entry, table, arena);
    default:
        return IndexTable<std::int32_t>(entry, table, arena);
    }
}

// Each call has a new Reader, so reference keys start again at 1 with each input. If this throws,
// the record may be partly filled.
void ReadRecord(std::string_view bytes, const RecordType& type, void* record, Arena& arena)
{
    Reader(arena).Read(WireReader(bytes), type, static_cast<std::byte*>(record));
}

} // namespace masterdata
