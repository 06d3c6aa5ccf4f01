/*
 * Turns item codes and counts into text commands for DebugManager, after dropping codes that the
 * item table doesn't know.
 */
#include "tools/debug/item_grants.h"

#include "core/common.h"
#include "masterdata/helpers/item_table_helper.h"
#include "tools/debug_manager.h"

#include "engine/text.h"

namespace yondel {

std::string ItemGetCommand(std::uint64_t itemCode, std::uint64_t count)
{
    return engine::Format("item get {0} {1}", itemCode, count);
}

void GrantItems(const ItemGrants& items, std::function<void(std::size_t)> then)
{
    std::vector<std::string> commands;
    for (const auto& [code, count] : items)
        if (ItemTableHelper::ExistItemData(code)) commands.push_back(ItemGetCommand(code, count));
    // Counted before the commands are moved away, since the callback needs the number later.
    const std::size_t sent = commands.size();
    // With nothing to send, the callback runs at once and gets 0.
    if (sent == 0) return SafeInvoke(then, sent);
    DebugManager::SendDebugCommands(std::move(commands), [then = std::move(then), sent] { SafeInvoke(then, sent); });
}

bool GrantAgreed(std::uint64_t itemCode, std::uint64_t count)
{
    // An unknown code is refused before any command is sent.
    if (!ItemTableHelper::ExistItemData(itemCode)) return false;
    DebugManager::SendAgreed(ItemGetCommand(itemCode, count));
    return true;
}

} // namespace yondel
