/*
 * Builds a database in memory by copying the given rows into an arena and pointing tables and
 * lists at the copies. Set finds the record by the class of the member pointer, makes the contents
 * with Entries or Rows, and replaces what the field held; replaced rows keep their memory until
 * the builder goes. Tables and lists within rows have to be made first, as part of the row that is
 * then copied.
 */
#pragma once
#include "masterdata/reader.h"

#include <algorithm>
#include <initializer_list>
#include <span>

namespace masterdata {

/// Makes master data in code; WriteFile(builder.Root()) gives the file.
///     builder.Set(&YondelDatabase::MobTable, {{5, {.code = 5, .name = "Wolf"}}});
///     builder.Set(&YondelDatabase::SkillTable, {{1, {.skillActions =
///     builder.Rows<SkillData::InvocationAction>({...})}}});
/// Texts and rows passed as pointers must outlive the builder.
class MasterBuilder {
public:
    MasterBuilder()
    {
        root.PartialData = &partial;
        root.PartialData2 = &partial2;
    }
    // The root of a copy would still point at the partial records of the original.
    MasterBuilder(const MasterBuilder&) = delete;

    const YondelDatabase& Root() const { return root; }

    // type_identity_t leaves K and V to be deduced from the member pointer alone, since a braced
    // list gives no types.
    template <class R, class K, class V> void Set(
        Table<K, V> R::* table, std::initializer_list<Entry<std::type_identity_t<K>, std::type_identity_t<V>>> entries)
    {
        In<R>().*table = Entries<K, V>(entries);
    }
    template <class R, class T> void Set(List<T> R::* list, std::initializer_list<std::type_identity_t<T>> rows)
    {
        In<R>().*list = Rows<T>(rows);
    }

    // Makes lists, rows and tables within rows.
    template <class T> List<T> Rows(std::initializer_list<T> rows)
    {
        return {Keep(std::span<const T>(rows)), rows.size()};
    }
    template <class T> Row<T> One(const T& row) { return Keep(std::span<const T>(&row, 1)); }
    template <class K, class V> Table<K, V> Entries(std::initializer_list<Entry<K, V>> entries)
    {
        return Entries(std::span<const Entry<K, V>>(entries));
    }
    template <class K, class V> Table<K, V> Entries(std::span<const Entry<K, V>> entries)
    {
        Table<K, V> table;
        table.first = Keep(entries);
        table.count = static_cast<std::uint32_t>(entries.size());
        // Comes after first and count are set, as it works on the finished table.
        IndexTable(typeOf<Entry<K, V>>, table, arena);
        return table;
    }

protected:
    template <class R, class T> void Replace(T R::* table, const T& with) { In<R>().*table = with; }

private:
    template <class R> R& In()
    {
        if constexpr (std::is_same_v<R, YondelDatabasePartial>)
            return partial;
        else if constexpr (std::is_same_v<R, YondelDatabasePartial2>)
            return partial2;
        else
            return root;
    }
    template <class T> const T* Keep(std::span<const T> rows)
    {
        // The memory is raw, so the rows are constructed in place. The copy is shallow: pointers
        // in a row still point where they did. Allocate uses its default alignment, so T must not
        // need a stricter one than int64_t.
        T* const kept = static_cast<T*>(arena.Allocate(rows.size() * sizeof(T)));
        std::uninitialized_copy(rows.begin(), rows.end(), kept);
        return kept;
    }

    Arena arena;
    YondelDatabase root;
    YondelDatabasePartial partial;
    YondelDatabasePartial2 partial2;
};

} // namespace masterdata
