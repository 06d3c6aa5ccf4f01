#pragma once
#include "masterdata/database_asset.h"

#include <algorithm>
#include <functional>
#include <map>
#include <utility>

// Functions for lookups in the master data:
//     Find(Master().MobTable, id)
//     First(Master().MobTable, Is(&MobData::baseCharacterCode, code))
namespace masterdata {

namespace detail {
template <class T> struct RowsOf {
    using Type = T;
    template <class F> static bool Any(const T& row, F& visit) { return visit(row); }
};
template <class T> struct RowsOf<List<T>> {
    using Type = T;
    template <class F> static bool Any(const List<T>& list, F& visit)
    {
        for (const T& row : list)
            if (visit(row)) return true;
        return false;
    }
};
template <class K, class V> struct RowsOf<Table<K, V>> {
    using Type = typename RowsOf<V>::Type;
    template <class F> static bool Any(const Table<K, V>& table, F& visit)
    {
        for (const auto& [key, value] : table)
            if (RowsOf<V>::Any(value, visit)) return true;
        return false;
    }
};
template <class C> using RowIn = typename RowsOf<C>::Type;
} // namespace detail

/// The row or value under a key. For tables within tables, pass one key for each.
template <class K, class V, class... Keys>
auto Find(const Table<K, V>& table, std::type_identity_t<K> key, Keys... inner)
{
    if constexpr (sizeof...(inner) == 0)
        return table.Find(key);
    else {
        const Row<V> found = table.Find(key);
        return found ? Find(*found, inner...) : decltype(Find(*found, inner...))();
    }
}
/// Like Find, but returns an empty list, text or row, or 0, when there is none.
template <class K, class V, class... Keys> auto FindOrEmpty(const Table<K, V>& table, Keys... keys)
{
    return OrEmpty(Find(table, keys...));
}

/// Calls `visit` for each row of a list or table, also of those nested in it, in the order of the file.
template <class C, class F> void ForEach(const C& rows, F visit)
{
    const auto all = [&](const detail::RowIn<C>& row) {
        visit(row);
        return false;
    };
    detail::RowsOf<C>::Any(rows, all);
}

/// The first row that passes all the tests.
template <class C, class... Test> Row<detail::RowIn<C>> First(const C& rows, const Test&... test)
{
    Row<detail::RowIn<C>> found;
    const auto visit = [&](const detail::RowIn<C>& row) {
        if (!(std::invoke(test, row) && ...)) return false;
        found = &row;
        return true;
    };
    detail::RowsOf<C>::Any(rows, visit);
    return found;
}
template <class C, class... Test> bool Any(const C& rows, const Test&... test)
{
    return static_cast<bool>(First(rows, test...));
}
template <class C, class... Test> Row<detail::RowIn<C>> Last(const C& rows, const Test&... test)
{
    Row<detail::RowIn<C>> found;
    ForEach(rows, [&](const detail::RowIn<C>& row) {
        if ((std::invoke(test, row) && ...)) found = &row;
    });
    return found;
}
/// All rows that pass the tests.
template <class C, class... Test> std::vector<Row<detail::RowIn<C>>> All(const C& rows, const Test&... test)
{
    std::vector<Row<detail::RowIn<C>>> found;
    ForEach(rows, [&](const detail::RowIn<C>& row) {
        if ((std::invoke(test, row) && ...)) found.push_back(&row);
    });
    return found;
}

/// A test for First, Last and All: the member has this value. Signed and unsigned numbers compare by value: -1 is not
/// 4294967295.
template <class T, class M, class V> auto Is(M T::* member, V value)
{
    return [member, value](const T& row) {
        if constexpr (std::is_integral_v<M> && std::is_integral_v<V> && !std::is_same_v<M, V>)
            return static_cast<bool>(std::cmp_equal(row.*member, value));
        else
            return row.*member == value;
    };
}

/// Tests that the member is at most (UpTo) or at least (From) this value.
template <class T, class M> auto UpTo(M T::* member, std::type_identity_t<M> value)
{
    return [member, value](const T& row) { return row.*member <= value; };
}
template <class T, class M> auto From(M T::* member, std::type_identity_t<M> value)
{
    return [member, value](const T& row) { return row.*member >= value; };
}

/// The row with the greatest value of the member, the first of equal ones. With UpTo as a test, it finds the level
/// reached with an amount of experience.
template <class C, class T, class M, class... Test> Row<T> Greatest(const C& rows, M T::* member, const Test&... test)
{
    Row<T> found;
    ForEach(rows, [&](const T& row) {
        if ((std::invoke(test, row) && ...) && (!found || row.*member > (*found).*member)) found = &row;
    });
    return found;
}
template <class C, class T, class M, class... Test> Row<T> Least(const C& rows, M T::* member, const Test&... test)
{
    Row<T> found;
    ForEach(rows, [&](const T& row) {
        if ((std::invoke(test, row) && ...) && (!found || row.*member < (*found).*member)) found = &row;
    });
    return found;
}

/// Sorts rows by the member, ascending or with std::greater descending; equal rows keep their order.
template <class Compare = std::less<>, class T, class M>
std::vector<Row<T>> SortedBy(std::vector<Row<T>> rows, M T::* member)
{
    std::multimap<M, Row<T>, Compare> sorted;
    for (const Row<T> row : rows) sorted.emplace((*row).*member, row);
    std::ranges::transform(sorted, rows.begin(), [](const auto& one) { return one.second; });
    return rows;
}

/// The rows by the value of a member; of rows with the same value the first is kept.
template <class C, class T, class M> std::map<M, Row<T>> KeyedBy(const C& rows, M T::* member)
{
    std::map<M, Row<T>> keyed;
    ForEach(rows, [&](const T& row) { keyed.emplace(row.*member, &row); });
    return keyed;
}

/// The distinct values of a member, in the order of their first row.
template <class C, class T, class M, class... Test>
std::vector<M> Distinct(const C& rows, M T::* member, const Test&... test)
{
    std::vector<M> values;
    ForEach(rows, [&](const T& row) {
        if ((std::invoke(test, row) && ...) && std::ranges::find(values, row.*member) == values.end())
            values.push_back(row.*member);
    });
    return values;
}

} // namespace masterdata
