#include "items/spending/awaited_change.h"

#include "core/object_helpers.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/dialog/notices.h"
#include "ui/window/communication_waiting.h"

namespace yondel {

AwaitedChange::AwaitedChange(std::function<bool()> showsChange)
{
    ItemInventoryModel::Get().OnInventoryUpdated.Add(*this, [this, showsChange = std::move(showsChange)](const auto&) {
        hasChanged = hasChanged || !showsChange || showsChange();
    });
    CommunicationWaiting::OpenWnd();
}

AwaitedChange::~AwaitedChange() { CommunicationWaiting::CloseWnd(); }

RoutineOf<bool> AwaitedChange::ForBoth()
{
    // Of a lost connection the network tells the player itself.
    const auto isLost = [] { return !NetworkManager::ExistSender(); };
    if (!co_await WaitAtMost(answerTimeLimit, [&] { return state != State::Unanswered || isLost(); }))
        Tell("DIC_ERROR_COMMUNICATION");
    if (state == State::Granted) co_await WaitAtMost(updateTimeLimit, [&] { return hasChanged || isLost(); });
    co_return hasChanged;
}

} // namespace yondel
