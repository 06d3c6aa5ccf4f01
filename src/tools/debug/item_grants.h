#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace yondel {

/// The server's command for a gift to the player himself.
std::string ItemGetCommand(std::uint64_t itemCode, std::uint64_t count);

using ItemGrants = std::vector<std::pair<std::uint64_t /*code*/, std::uint64_t /*count*/>>;
/// Those that exist. `then` gets how many they are, once the server has been told.
void GrantItems(const ItemGrants& items, std::function<void(std::size_t)> then = {});
/// In a run to which the developer has agreed. False when there is no such item.
bool GrantAgreed(std::uint64_t itemCode, std::uint64_t count);

} // namespace yondel
