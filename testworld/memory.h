#pragma once
#include "protocol/struct_codecs.h"

#include "core/common.h"

#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <tuple>

namespace yondel {

template <class T> constexpr bool isContainer = requires(T items) { items.insert(items.end(), *items.begin()); };
template <> inline constexpr bool isContainer<std::string> = false;

/// Saves what the small world knows of its player as files in the world's folder; without a folder nothing is saved. A
/// piece lists its values once, for saving and for loading:
///     void Keep(Memory& memory) override { memory.Keep("purse", owned, lastSerial); }
class Memory {
public:
    explicit Memory(std::filesystem::path folder) : folder(std::move(folder)) {}
    bool HasFolder() const { return !folder.empty(); }

    std::optional<std::string> Load(const std::string& name) const;
    void Save(const std::string& name, const std::string& bytes);

    bool isRecalling = false;
    /// Saves or loads the values. They stay as they are when a file comes from another version and can't be read.
    template <class... T> void Keep(const std::string& name, T&... values)
    {
        if (!isRecalling) return Save(name, BytesOf(values...));
        const auto kept = Load(name);
        std::tuple<T...> read;
        const auto readAll = [&](protocol::Reader& in) {
            std::apply([&](auto&... each) { (Take(in, each), ...); }, read);
        };
        if (kept && Try(name, *kept, readAll)) std::tie(values...) = std::move(read);
    }
    template <class... T> static std::string BytesOf(const T&... values)
    {
        protocol::Writer out;
        (Put(out, values), ...);
        const auto bytes = out.Bytes();
        return {bytes.begin(), bytes.end()};
    }

private:
    template <class T> struct ItemOf {
        using Type = typename T::value_type;
    };
    template <class K, class V> struct ItemOf<std::map<K, V>> {
        using Type = std::pair<K, V>;
    };
    static bool Try(
        const std::string& name, const std::string& kept, const std::function<void(protocol::Reader&)>& read);

    template <class T> static void Put(protocol::Writer& out, const T& value)
    {
        using protocol::Write;
        if constexpr (isContainer<T>) {
            out.Begin(value.size());
            for (const auto& item : value) Put(out, item);
        } else {
            Write(out, value);
        }
    }
    template <class K, class V> static void Put(protocol::Writer& out, const std::pair<K, V>& item)
    {
        out.Begin(2), Put(out, item.first), Put(out, item.second);
    }
    template <class T> static void Take(protocol::Reader& in, T& value)
    {
        using protocol::Read;
        if constexpr (isContainer<T>) {
            for (std::size_t left = in.ArraySize(); left > 0; --left) {
                typename ItemOf<T>::Type item{};
                Take(in, item);
                value.insert(value.end(), std::move(item));
            }
        } else {
            Read(in, value);
        }
    }
    template <class K, class V> static void Take(protocol::Reader& in, std::pair<K, V>& item)
    {
        in.Begin(2), Take(in, item.first), Take(in, item.second);
    }

    const std::filesystem::path folder;
    std::map<std::string, std::string> written;
};

} // namespace yondel
