#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace yondel {

/// The debug command that gives items to the player who sends it.
std::string ItemGetCommand(std::uint64_t itemCode, std::uint64_t count);

using ItemGrants = std::vector<std::pair<std::uint64_t /*code*/, std::uint64_t /*count*/>>;
/// Skips items that don't exist. Calls `then` with the number of different items once the commands are sent.
void GrantItems(const ItemGrants& items, std::function<void(std::size_t)> then = {});
/// Grants items during a run that the developer has confirmed, so it asks no question. False if there is no such item.
bool GrantAgreed(std::uint64_t itemCode, std::uint64_t count);

} // namespace yondel
