#include "items/spending/awaited_change.h"

#include "core/object_helpers.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/dialog/notices.h"

namespace yondel {

AwaitedChange::AwaitedChange(std::function<bool()> showsChange) : isSure(showsChange)
{
    ItemInventoryModel::Get().OnInventoryUpdated.Add(*this, [this, showsChange = std::move(showsChange)](const auto&) {
        hasChanged = hasChanged || !showsChange || showsChange();
    });
}

RoutineOf<bool> AwaitedChange::ForBoth()
{
    // Of a lost connection the network tells the player itself.
    const auto isLost = [] { return !NetworkManager::ExistSender(); };
    const auto isAnswered = [&] { return state != State::Unanswered || isLost(); };
    const bool isOver = co_await WaitAtMost(answerTimeLimit, [&] { return isAnswered() || (isSure && hasChanged); });
    if (!isOver) Tell("DIC_ERROR_COMMUNICATION");
    if (isOver && !isAnswered()) co_await WaitAtMost(answerAfterUpdateTimeLimit, isAnswered);
    if (state == State::Granted) co_await WaitAtMost(updateTimeLimit, [&] { return hasChanged || isLost(); });
    co_return hasChanged;
}

} // namespace yondel
