#include "items/spending/awaited_change.h"

#include "boot/game_main_object.h"
#include "core/object_helpers.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/dialog/notices.h"

namespace yondel {

AwaitedChange::AwaitedChange(std::function<bool()> showsChange)
{
    ItemInventoryModel::Get().OnInventoryUpdated.Add(*this, [this, showsChange = std::move(showsChange)](const auto&) {
        hasChanged = hasChanged || showsChange();
    });
}

Routine AwaitedChange::ForAnswer(std::function<bool()> isAnswered)
{
    // Of a lost connection the network tells the player itself, and in another place he waits for nothing any more.
    const auto isOver = [&] { return isAnswered() || !NetworkManager::ExistSender() || waiting->IsOver(); };
    if (co_await WaitAtMost(answerTimeLimit, [&] { return isOver() || hasChanged || hasHeardOther; }))
        co_await WaitAtMost(answerAfterUpdateTimeLimit, isOver);
    else
        Tell("DIC_ERROR_COMMUNICATION");
}

RoutineOf<bool> AwaitedChange::ForBoth()
{
    co_await ForAnswer([this] { return state != State::Unanswered; });
    if (state == State::Updating)
        co_await WaitAtMost(updateTimeLimit, [this] { return hasChanged || !NetworkManager::ExistSender(); });
    co_return hasChanged;
}

std::function<bool()> HasSpent(std::uint64_t itemCode)
{
    const auto owned = [itemCode] { return ItemInventoryModel::Get().GetPossessionCount(itemCode); };
    return [owned, before = owned()] { return owned() < before; };
}

std::function<bool()> HasSpentStones() { return HasSpent(DataUtility::TokenToCode(enum_item_code_token::stone)); }

std::function<bool()> HasSpentAnything()
{
    std::vector<std::pair<std::uint64_t, std::uint32_t>> before;
    for (const auto& [code, item] : ItemInventoryModel::Get().StackItemInventoryInfoDic())
        before.emplace_back(code, item->Count);
    return [before = std::move(before)] {
        const auto isLess = [](const auto& owned) {
            return ItemInventoryModel::Get().GetPossessionPointByItemCode(owned.first) < owned.second;
        };
        return std::ranges::any_of(before, isLess);
    };
}

void AwaitInBackground(Routine wait) { GameMainObject::StartCoroutineFromOutside(std::move(wait)); }

} // namespace yondel
