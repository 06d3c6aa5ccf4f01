/*
 * Enlarges a database in memory by appending renumbered copies of its rows, and writes the result
 * as a file. The constructor does all the work in two passes over the tables: the first collects
 * the small codes that serve as keys, the second appends the copies and rebuilds the indexes. The
 * passes cannot be merged, because a row may refer to a table that is visited later. New rows and
 * texts live in the arena, so the grown tables last only as long as the object.
 */
#pragma once
#include "masterdata/reader.h"
#include "masterdata/writer.h"

#include "engine/text.h"

#include <algorithm>
#include <unordered_set>

namespace masterdata {

/// The master data of a game that has run for years: each table of the original has up to `times` as many rows, but no
/// more than 100,000. The additional rows are copies with codes of their own, which refer to each other as the
/// originals do. Tables of seasons and steps stay as they are.
class GrownMasterData {
public:
    static constexpr std::uint32_t mostRows = 100'000;

    // The members are initialised in the order of their declaration, so original already holds the
    // moved pointer when database and partial are copied from it. It also keeps alive the rows of
    // tables that stay as they are.
    GrownMasterData(std::shared_ptr<const YondelDatabase> whole, std::uint32_t times)
        : times(times), original(std::move(whole)), database(*original), partial(*original->PartialData)
    {
        // The copied pointer still leads to the partial data of the original; without this line
        // the file would lack the grown tables of that part.
        database.PartialData = &partial;
        ForEachTable([this](const Type& type, std::byte* place) { LearnCodes(type, place); });
        ForEachTable([this](const Type& type, std::byte* place) { Grow(type, place); });
    }
    std::string File() const { return WriteFile(database); }

    /// The code that stands for this one in the given copy.
    std::uint64_t Renumbered(std::uint64_t code, std::uint64_t copy) const
    {
        constexpr std::uint64_t step = 7919; // a prime, so that the codes of two copies never meet
        // The step is a hundred times that of a base code, so both still match: in copy 1,
        // 1,000,000,100 becomes 1,000,792,000 and its base 10,000,001 becomes 10,007,920.
        if (code >= 1'000'000'000) return code + copy * step * 100;
        if (code >= smallCodes) return code + copy * step; // a base code: a code without its last two digits
        // A small number may just as well be an amount, so it changes only if some table has it as
        // a key.
        return codes.contains(code) ? RenumberedSmall(code, copy) : code;
    }

private:
    static constexpr std::uint64_t smallCodes = 100'000;
    static std::uint64_t RenumberedSmall(std::uint64_t code, std::uint64_t copy)
    {
        // The step exceeds the range of small codes, so copies do not overlap: copy 1 of 0 to
        // 99,999 gives 100,003 to 200,002, and copy 2 starts at 200,006.
        return code + copy * (smallCodes + 3);
    }

    template <class F> void ForEachTable(const F& visit)
    {
        const auto all = [&](const RecordType& tables, void* record) {
            constexpr std::string_view steady[] = {"Season", "Schedule", "Event", "Banner", "Daily", "Setting", "Level",
                "Exp", "Rate", "Rank", "Hour", "Privilege", "Product", "Drama", "Weather", "Ngword", "Lottery",
                "Emotion"};
            for (const FieldType& table : tables.fields) {
                const bool isTable = table.type->kind == Kind::Table || table.type->kind == Kind::List;
                const auto isIn = [&](std::string_view word) {
                    return std::string_view(table.name).find(word) != word.npos;
                };
                // A steady word counts anywhere in the name, with its capital letter. Tables of
                // plain values are passed over as well, for they have no record to renumber.
                if (isTable && table.type->element->record && std::ranges::none_of(steady, isIn))
                    visit(*table.type, static_cast<std::byte*>(record) + table.offset);
            }
        };
        all(YondelDatabase::schema, &database);
        all(YondelDatabasePartial::schema, &partial);
    }

    void LearnCodes(const Type& type, const std::byte* place)
    {
        if (type.kind != Kind::Table) return;
        const Type& key = *type.element->record->fields[0].type;
        const auto rows = Load<Span>(place);
        // Keys below 1000 are not learned, since such numbers are common as plain values.
        for (std::uint32_t i = 0; i < rows.count && IsCode(key); ++i)
            if (const std::uint64_t code = Number(key, At(rows, type, i)); code >= 1000) codes.insert(code);
    }

    void Grow(const Type& type, std::byte* place)
    {
        const auto rows = Load<Span>(place);
        const Type& element = *type.element;
        const Type* const key = type.kind == Kind::Table ? element.record->fields[0].type : nullptr;
        if (rows.count == 0 || (key && !IsCode(*key) && key->kind != Kind::Text)) return;
        // With times = 5, 30,000 rows become 100,000 instead of 150,000, while a table that
        // already has 120,000 keeps them all.
        const std::uint32_t wanted = std::max(rows.count, std::min(rows.count * times, mostRows));
        auto* const grown = static_cast<std::byte*>(arena.Allocate(std::size_t{wanted} * element.size));
        for (std::uint32_t i = 0; i < wanted; ++i) {
            std::byte* const row = grown + std::size_t{i} * element.size;
            // Of 300 rows, new row 650 is copy 2 of row 50. The bytes alone are copied, so lists
            // inside the row are still shared with the original until Renumber replaces them.
            std::memcpy(row, At(rows, type, i % rows.count), element.size);
            const std::uint32_t copy = i / rows.count;
            if (copy == 0) continue;
            Renumber(element, row, copy);
            if (!key) continue;
            // Keys must stay unique. Texts get an ending such as "~2". A number that Renumber has
            // moved is at least 100,000 by now and is left alone; one that was not learned, such
            // as 7, becomes 100,010 in copy 1.
            if (key->kind == Kind::Text)
                Store(row, arena.Copy(std::string(Load<std::string_view>(row)) + "~" + std::to_string(copy)));
            else if (const std::uint64_t code = Number(*key, row); code < smallCodes)
                SetNumber(*key, row, RenumberedSmall(code, copy));
        }
        Store(place, Span{grown, wanted});
        // The old index describes the old rows, so it is rebuilt once the new span is stored.
        if (key) IndexTable(element, *reinterpret_cast<IndexedSpan*>(place), arena);
    }

    void Renumber(const Type& type, std::byte* place, std::uint64_t copy)
    {
        if (IsCode(type)) return SetNumber(type, place, Renumbered(Number(type, place), copy));
        if (type.kind == Kind::Record)
            for (const FieldType& field : type.record->fields) {
                std::byte* const value = place + field.offset;
                // Serials move whether learned or not, and with the small step whatever their
                // size: 12 becomes 100,015 in copy 1.
                if (std::string_view(field.name) == "serial" && IsCode(*field.type))
                    SetNumber(*field.type, value, RenumberedSmall(Number(*field.type, value), copy));
                else
                    Renumber(*field.type, value, copy);
            }
        if (type.kind != Kind::List && type.kind != Kind::Table) return;
        const auto rows = Load<Span>(place);
        const std::size_t size = std::size_t{rows.count} * type.element->size;
        // The copied row still points to the original's inner rows. They get memory of their own
        // first, or renumbering would change the original too.
        auto* const own = static_cast<std::byte*>(arena.Allocate(size));
        if (size > 0) std::memcpy(own, rows.first, size);
        for (std::uint32_t i = 0; i < rows.count; ++i)
            Renumber(*type.element, own + std::size_t{i} * type.element->size, copy);
        Store(place, Span{own, rows.count});
        if (type.kind == Kind::Table) IndexTable(*type.element, *reinterpret_cast<IndexedSpan*>(place), arena);
    }

    static const std::byte* At(const Span& rows, const Type& type, std::uint32_t index)
    {
        return static_cast<const std::byte*>(rows.first) + std::size_t{index} * type.element->size;
    }
    static bool IsCode(const Type& type) { return type.kind == Kind::UInt32 || type.kind == Kind::UInt64; }
    // Only for types that pass IsCode; any kind other than UInt64 is read as 32 bits.
    static std::uint64_t Number(const Type& type, const std::byte* place)
    {
        return type.kind == Kind::UInt64 ? Load<std::uint64_t>(place) : Load<std::uint32_t>(place);
    }
    static void SetNumber(const Type& type, std::byte* place, std::uint64_t number)
    {
        if (type.kind == Kind::UInt64) return Store(place, number);
        Store(place, static_cast<std::uint32_t>(number));
    }

    const std::uint32_t times;
    const std::shared_ptr<const YondelDatabase> original;
    YondelDatabase database;
    YondelDatabasePartial partial;
    std::unordered_set<std::uint64_t> codes;
    Arena arena;
};

} // namespace masterdata
