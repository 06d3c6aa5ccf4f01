#pragma once
#include "core/shared.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <functional>
#include <iterator>
#include <unordered_map>
#include <vector>

namespace yondel {

/// Records in the order of their arrival. They are indexed by their key and by one or more numbers, such as an item
/// code, that several records may share. Lookups take constant time. Records with the number 0 are not indexed by it.
///     Records<std::uint32_t, YondelPartsInventoryInfo, &ItemInventoryInfo::ItemCode> parts;
///     parts.Find(serial);
///     parts.With<&ItemInventoryInfo::ItemCode>(code);
///     for (const auto& [serial, part] : parts) ...
template <class Key, class T, auto... Numbers> class Records {
public:
    using Entry = std::pair<Key, Shared<T>>;
    using List = std::vector<Shared<T>>;
    using Changes = std::vector<T*>; // for immediate use; a caller that keeps a record gets it from Find

    Shared<T> Find(Key key) const
    {
        const auto place = places.find(key);
        return place == places.end() ? Shared<T>() : entries[place->second.index].second;
    }
    bool Contains(Key key) const { return places.contains(key); }
    std::size_t size() const { return places.size(); }
    bool empty() const { return places.empty(); }

    template <auto Number> List With(std::uint64_t value) const
    {
        List found;
        for (const std::uint32_t place : PlacesWith<Number>(value)) found.push_back(entries[place].second);
        return found;
    }
    template <auto Number> Shared<T> FirstWith(std::uint64_t value) const
    {
        const auto& common = PlacesWith<Number>(value);
        return common.empty() ? Shared<T>() : entries[common.front()].second;
    }
    template <auto Number> std::uint32_t CountWith(std::uint64_t value) const
    {
        return static_cast<std::uint32_t>(PlacesWith<Number>(value).size());
    }

    /// Calls `visit` once for each value of the number, with all records that have it.
    template <auto Number, class F> void ForEachGroup(F visit) const
    {
        for (const auto& [value, common] : placesWith[IndexOf<Number>()]) visit(With<Number>(value));
    }

    class Iterator {
    public:
        using value_type = Entry;
        using difference_type = std::ptrdiff_t;
        Iterator() = default;
        Iterator(const Entry* at, const Entry* end) : at(at), end(end) { SkipRemoved(); }
        const Entry& operator*() const { return *at; }
        const Entry* operator->() const { return at; }
        Iterator& operator++()
        {
            ++at;
            SkipRemoved();
            return *this;
        }
        Iterator operator++(int)
        {
            const Iterator before = *this;
            ++*this;
            return before;
        }
        bool operator==(const Iterator& other) const { return at == other.at; }

    private:
        void SkipRemoved()
        {
            while (at != end && !at->second) ++at;
        }
        const Entry *at = nullptr, *end = nullptr;
    };
    Iterator begin() const { return {entries.data(), entries.data() + entries.size()}; }
    Iterator end() const { return {entries.data() + entries.size(), entries.data() + entries.size()}; }

    // Only the model that owns the records uses the following functions.

    /// Updates the record with this key from what the server sent, or creates it, and appends it to `updated` or
    /// `added`. Returns false when the indexed numbers can't have changed: the record's DataKey is the same as before.
    template <class Source> bool Update(Key key, const Source& source, Changes& updated, Changes& added)
    {
        const auto place = places.find(key);
        if (place == places.end()) {
            const auto known = former.extract(key);
            Shared<T> record = known ? known.mapped() : Shared<T>::Make(source);
            if (known) record->Set(source);
            added.push_back(record.get());
            Put(key, std::move(record));
            return true;
        }
        T& record = *place->second.record;
        updated.push_back(&record);
        if constexpr (requires { record.DataKey(); }) {
            if (const auto former = record.DataKey(); record.Set(source), record.DataKey() == former) return false;
        } else
            record.Set(source);
        Renumber(place->second.index);
        return true;
    }
    /// Adds the record, or replaces the one with this key.
    void Put(Key key, Shared<T> record)
    {
        Place& place = places.try_emplace(key, static_cast<std::uint32_t>(entries.size())).first->second;
        place.record = record.get();
        if (place.index == entries.size()) {
            entries.emplace_back(key, std::move(record));
            numbers.emplace_back();
        } else
            entries[place.index].second = std::move(record);
        Renumber(place.index);
    }
    /// The removed record; none when there was none.
    Shared<T> Remove(Key key)
    {
        const auto place = places.find(key);
        if (place == places.end()) return {};
        const Shared<T> removed = std::exchange(entries[place->second.index].second, Shared<T>());
        SetNumbers(place->second.index, {});
        places.erase(place);
        if (entries.size() > 2 * places.size() + 16) CloseGaps();
        return removed;
    }
    void Clear() { *this = Records(); }
    /// For a message that may hold the full list. While this object lives, a full list replaces all records; those that
    /// are in the list again keep their objects, which others may hold.
    class Renewal {
    public:
        Renewal(Records& records, bool isFull) : records(records)
        {
            if (!isFull) return;
            const Records before = std::exchange(records, {});
            for (const auto& [key, record] : before) records.former.emplace(key, record);
        }
        ~Renewal() { records.former.clear(); }
        Renewal(const Renewal&) = delete;

    private:
        Records& records;
    };

private:
    static constexpr std::size_t numberCount = sizeof...(Numbers);
    using NumbersOfOne = std::array<std::uint64_t, numberCount>;
    using Places = std::vector<std::uint32_t>; // indices of entries, ascending
    template <auto> struct Name {};
    struct Place {
        std::uint32_t index; // index in `entries`
        T* record = nullptr;
    };

    template <auto Number> static constexpr std::size_t IndexOf()
    {
        constexpr bool isIt[] = {std::is_same_v<Name<Numbers>, Name<Number>>...};
        return static_cast<std::size_t>(std::ranges::find(isIt, true) - isIt);
    }
    template <auto Number> const Places& PlacesWith(std::uint64_t value) const
    {
        static const Places none;
        const auto& groups = placesWith[IndexOf<Number>()];
        const auto found = groups.find(value);
        return found == groups.end() ? none : found->second;
    }
    void Renumber(std::uint32_t place)
    {
        const T& record = *entries[place].second;
        SetNumbers(place, {static_cast<std::uint64_t>(std::invoke(Numbers, record))...});
    }
    void SetNumbers(std::uint32_t place, const NumbersOfOne& now)
    {
        for (std::size_t i = 0; i < numberCount; ++i) {
            const std::uint64_t before = std::exchange(numbers[place][i], now[i]);
            if (before == now[i]) continue;
            if (before != 0) {
                const auto common = placesWith[i].find(before);
                std::erase(common->second, place);
                if (common->second.empty()) placesWith[i].erase(common);
            }
            if (now[i] != 0) {
                Places& common = placesWith[i][now[i]];
                common.insert(std::ranges::upper_bound(common, place), place);
            }
        }
    }
    void CloseGaps()
    {
        Records packed;
        for (auto& [key, record] : entries)
            if (record) packed.Put(key, std::move(record));
        *this = std::move(packed);
    }

    std::vector<Entry> entries; // an entry without a record was removed
    std::unordered_map<Key, Place> places;
    std::unordered_map<Key, Shared<T>> former;
    std::vector<NumbersOfOne> numbers; // the indexed numbers of each entry
    std::array<std::unordered_map<std::uint64_t, Places>, numberCount> placesWith;
};

} // namespace yondel
