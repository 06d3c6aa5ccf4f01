#pragma once
#include <cstddef>
#include <cstdint>
#include <utility>
#include <vector>

namespace protocol {

/// Collects the items of a message's array. Each has an index, which the caller chooses and may use several times:
///     Sender().Send(C2A_request_sellitem{.stacklitems = chosen.GetArray()});
template <class T> class NetworkDataList {
public:
    void Add(std::uint32_t index, T element)
    {
        elements.push_back(std::move(element));
        indices.push_back(index);
    }
    /// Removes all items with this index. The others keep their order.
    void Remove(std::uint32_t index)
    {
        std::size_t kept = 0;
        for (std::size_t i = 0; i < indices.size(); ++i) {
            if (indices[i] == index) continue;
            if (kept != i) elements[kept] = std::move(elements[i]);
            indices[kept++] = indices[i];
        }
        elements.resize(kept);
        indices.resize(kept);
    }
    void Clear()
    {
        elements.clear();
        indices.clear();
    }
    const std::vector<T>& GetArray() const { return elements; }
    std::uint32_t Count() const { return static_cast<std::uint32_t>(elements.size()); }

private:
    std::vector<T> elements;
    std::vector<std::uint32_t> indices;
};

} // namespace protocol
