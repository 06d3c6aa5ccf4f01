#pragma once
#include <compare>
#include <cstddef>
#include <cstdint>
#include <string_view>
#include <type_traits>

// The building blocks of master-data rows. All are plain data that can be copied freely; the rows and texts that they
// point to belong to the loaded database. Texts are std::string_view; for an absent text, data() is null.
namespace masterdata {

[[noreturn]] void FailWithoutRow();
[[noreturn]] void FailWithoutPlace();

/// A pointer to a row, or none. `->` on none throws instead of crashing.
template <class T> class Row {
public:
    constexpr Row(const T* row = nullptr) : row(row) {}
    constexpr const T* Get() const { return row; }
    constexpr const T& operator*() const
    {
        if (!row) FailWithoutRow();
        return *row;
    }
    constexpr const T* operator->() const { return &**this; }
    constexpr explicit operator bool() const { return row != nullptr; }
    /// Compares identity, not content.
    friend constexpr bool operator==(Row, Row) = default;

private:
    const T* row;
};

template <class T> const T& EmptyRow()
{
    static const T row{};
    return row;
}
template <class T> const T& OrEmpty(Row<T> row) { return row ? *row : EmptyRow<T>(); }

/// Dereferences to an empty row when the data has none.
template <class T> struct RowOrEmpty : Row<T> {
    using Row<T>::Row;
    const T& operator*() const { return OrEmpty<T>(*this); }
    const T* operator->() const { return &**this; }
};

/// A row that several other rows share; the file contains it only once.
template <class T> struct SharedRow : Row<T> {
    using Row<T>::Row;
};

/// The untyped part of a List, for the code that reads and writes all types.
struct Span {
    const void* first = nullptr;
    std::uint32_t count = 0;
};

/// Rows or values in the order of the file.
template <class T> class List : public Span {
public:
    constexpr List() = default;
    constexpr List(const T* first, std::size_t count) : Span{first, static_cast<std::uint32_t>(count)} {}

    std::size_t size() const { return count; }
    bool empty() const { return count == 0; }
    const T* begin() const { return static_cast<const T*>(first); }
    const T* end() const { return begin() + count; }
    const T& operator[](std::size_t index) const
    {
        if (index >= count) FailWithoutPlace();
        return begin()[index];
    }
    const T& front() const { return (*this)[0]; }
    const T& back() const { return (*this)[std::size_t{count} - 1]; }
    /// The row at this index, or none.
    Row<T> At(std::size_t index) const { return index < count ? begin() + index : nullptr; }
};

template <class K, class V> struct Entry {
    K key{};
    V value{};
};

template <class K>
    requires(std::is_integral_v<K> || std::is_enum_v<K>)
constexpr std::uint64_t HashOfKey(K key)
{
    return static_cast<std::uint64_t>(key);
}
constexpr std::uint64_t HashOfKey(std::string_view key)
{
    std::uint64_t hash = 0xcbf29ce484222325;
    for (const char c : key) hash = (hash ^ static_cast<unsigned char>(c)) * 0x100000001b3;
    return hash;
}

/// The untyped part of a Table, with its hash index. Small tables have no index and are searched linearly.
struct IndexedSpan : Span {
    std::uint32_t spread = 0;             // a hash multiplier, chosen for this table to avoid collisions
    const std::uint32_t* slots = nullptr; // entry index + 1, or 0 for a free slot

    static constexpr std::uint32_t largestWithoutSlots = 8;
    std::uint32_t SlotCount() const { return count + count / 2; }
    std::uint32_t FirstSlot(std::uint64_t hash) const
    {
        const std::uint64_t spreadHash = hash * (std::uint64_t{spread} << 32 | spread) >> 32;
        return static_cast<std::uint32_t>(spreadHash * SlotCount() >> 32);
    }
    std::uint32_t NextSlot(std::uint32_t slot) const { return slot + 1 == SlotCount() ? 0 : slot + 1; }
};

/// Rows or values by key. Iterates in the order of the file:
///     for (const auto& [code, mob] : Master().MobTable) ...
template <class K, class V> class Table : public IndexedSpan {
public:
    std::size_t size() const { return count; }
    bool empty() const { return count == 0; }
    const Entry<K, V>* begin() const { return static_cast<const Entry<K, V>*>(first); }
    const Entry<K, V>* end() const { return begin() + count; }

    Row<V> Find(std::type_identity_t<K> key) const
    {
        const Entry<K, V>* entries = begin();
        if (!slots) {
            for (std::uint32_t i = 0; i < count; ++i) {
                if (entries[i].key == key) return &entries[i].value;
            }
            return nullptr;
        }
        for (std::uint32_t slot = FirstSlot(HashOfKey(key));; slot = NextSlot(slot)) {
            const std::uint32_t place = slots[slot];
            if (place == 0) return nullptr;
            if (entries[place - 1].key == key) return &entries[place - 1].value;
        }
    }
    bool Contains(std::type_identity_t<K> key) const { return static_cast<bool>(Find(key)); }
};

/// A local date and time, without a time zone.
struct Date {
    std::int64_t ticks = 0; // in units of 100 nanoseconds, since the start of year 1

    static constexpr std::int64_t ticksPerDay = 864'000'000'000;
    static constexpr std::int64_t ticksAt1970 = 719'162 * ticksPerDay;
    static constexpr std::int64_t lastTick = 3'652'059 * ticksPerDay - 1; // the end of the year 9999
    friend constexpr auto operator<=>(Date, Date) = default;
};

} // namespace masterdata
