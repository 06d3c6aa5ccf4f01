#pragma once
#include "core/common.h"

#include "engine/text.h"

#include <algorithm>
#include <cstdint>
#include <optional>
#include <unordered_map>
#include <unordered_set>
#include <vector>

namespace yondel {

/// The first element of each key, in the order of the source.
template <class Source, class Selector> auto Distinct(const Source& source, Selector selector)
{
    std::vector<typename Source::value_type> result;
    std::unordered_set<std::decay_t<decltype(selector(*source.begin()))>> seen;
    for (const auto& element : source)
        if (seen.insert(selector(element)).second) result.push_back(element);
    return result;
}

template <class Source> auto ToHashSet(const Source& source)
{
    return std::unordered_set<typename Source::value_type>(source.begin(), source.end());
}

/// Joins the elements pair by pair, until the shorter sequence ends.
template <class First, class Second, class Join> auto Zip(const First& first, const Second& second, Join join)
{
    std::vector<std::decay_t<decltype(join(*first.begin(), *second.begin()))>> result;
    auto other = second.begin();
    for (auto one = first.begin(); one != first.end() && other != second.end(); ++one, ++other)
        result.push_back(join(*one, *other));
    return result;
}

/// Every combination of `count` elements, in the order of the source; with repetition every sequence of that length.
template <class T>
std::vector<std::vector<T>> Combination(const std::vector<T>& sources, int count, bool withRepetition)
{
    std::vector<std::vector<T>> result;
    if (count < 1) return result;
    for (const T& element : sources) {
        if (count == 1) {
            result.push_back({element});
            continue;
        }
        // `find` stops at the first of several equal elements, so all of them continue from there.
        const auto rest =
            withRepetition ? sources : std::vector<T>(std::ranges::find(sources, element) + 1, sources.end());
        for (std::vector<T>& choice : Combination(rest, count - 1, withRepetition)) {
            choice.insert(choice.begin(), element);
            result.push_back(std::move(choice));
        }
    }
    return result;
}

/// The first value that meets the condition, or an empty one.
template <class Map, class Predicate> typename Map::mapped_type FirstOrDefault(const Map& map, Predicate predicate)
{
    for (const auto& [key, value] : map)
        if (predicate(value)) return value;
    return {};
}

/// A map that keeps the order in which its keys were added.
template <class Key, class Value> class SerializableDictionary {
public:
    using mapped_type = Value;
    int Count() const { return static_cast<int>(entries.size()); }
    bool ContainsKey(const Key& key) const { return index.contains(key); }
    bool ContainsValue(const Value& value) const
    {
        return std::ranges::find(entries, value, &Entry::second) != entries.end();
    }
    /// Does nothing when the key exists already.
    void Add(Key key, Value value)
    {
        if (index.try_emplace(key, entries.size()).second) entries.emplace_back(std::move(key), std::move(value));
    }
    void Remove(const Key& key)
    {
        const auto found = index.find(key);
        if (found == index.end()) return;
        const std::size_t place = found->second;
        index.erase(found);
        entries.erase(entries.begin() + static_cast<std::ptrdiff_t>(place));
        for (auto& [other, at] : index) at -= at > place ? 1 : 0;
    }
    /// An empty value when the key is missing.
    Value GetKeyAccessValue(const Key& key) const
    {
        const auto found = index.find(key);
        return found == index.end() ? Value() : entries[found->second].second;
    }
    const Key& GetElementAccessKey(int place) const { return entries.at(static_cast<std::size_t>(place)).first; }
    const Value& GetElementAccessValue(int place) const { return entries.at(static_cast<std::size_t>(place)).second; }
    void Clear()
    {
        entries.clear();
        index.clear();
    }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

private:
    using Entry = std::pair<Key, Value>;
    std::vector<Entry> entries;
    std::unordered_map<Key, std::size_t> index;
};

/// A table of fixed size. Access outside of it throws.
template <class T> class Grid2D {
public:
    Grid2D(std::uint32_t columns, std::uint32_t rows)
        : columns(rows ? columns : 0), rows(columns ? rows : 0), cells(std::size_t{columns} * rows)
    {
    }
    void Init(const T& value) { std::ranges::fill(cells, value); }
    void Set(std::uint32_t column, std::uint32_t row, T value) { cells[Place(column, row)] = std::move(value); }
    const T& Get(std::uint32_t column, std::uint32_t row) const { return cells[Place(column, row)]; }
    void SetRowValues(std::uint32_t row, const T& value)
    {
        for (std::uint32_t column = 0; column < columns; ++column) Set(column, row, value);
    }
    void SetColumnValues(std::uint32_t column, const T& value)
    {
        for (std::uint32_t row = 0; row < rows; ++row) Set(column, row, value);
    }
    /// The cells, row by row.
    const std::vector<T>& To1DArray() const { return cells; }

private:
    std::size_t Place(std::uint32_t column, std::uint32_t row) const
    {
        if (column >= columns || row >= rows) throw Error(ErrorKind::OutOfRange, "access outside of a grid");
        return std::size_t{row} * columns + column;
    }
    std::uint32_t columns, rows;
    std::vector<T> cells;
};

/// A named value that can be shown as text, for debugging.
template <class T> struct WatchVar {
    std::string Name;
    std::optional<T> Value{};
    std::string ToString() const { return Value ? Format("{0}", *Value) : "<null>"; }
};

} // namespace yondel
