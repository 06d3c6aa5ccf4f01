/*
 * Decides when a wait for the server is over. The constructor watches inventory updates and notes
 * when the requested change first shows; IsOver, ForSilence and ForUpdate build on that time. The
 * HasSpent functions supply the test for the change by comparing with counts taken when they are
 * called, so call them before sending the request.
 */
#include "items/spending/awaited_change.h"

#include "boot/common_dialog_template.h"
#include "boot/game_main_object.h"
#include "items/inventory/item_inventory_model.h"

#include "engine/scene.h"

namespace yondel {

namespace {
double Now() { return Scene::Current().time.realNow; }
} // namespace

AwaitedChange::AwaitedChange(std::function<bool()> showsChange, float replyLimit) : replyLimit(replyLimit)
{
    // Without a test changedAt stays empty, so an inventory update can't shorten the wait.
    if (!showsChange) return;
    ItemInventoryModel::Get().OnInventoryUpdated.Add(*this, [this, showsChange = std::move(showsChange)](const auto&) {
        // Only the first match sets the time; later updates don't prolong the wait.
        if (!changedAt && showsChange()) changedAt = Now();
    });
}

// With a replyLimit of 2, a change seen at second 10 ends the wait at second 12.
bool AwaitedChange::IsOver() const { return HasMovedOn() || (changedAt && Now() - *changedAt >= replyLimit); }

void AwaitedChange::TellSilence() const
{
    if (!HasChanged() && !HasMovedOn()) CommonDialogTemplate::TellSilence();
}

Routine AwaitedChange::ForSilence(bool isTold) const
{
    // A lost connection also ends the wait, and then no missing reply is logged.
    const auto isOver = [this] { return IsOver() || !NetworkManager::ExistSender(); };
    if (!co_await WaitAtMost(answerTimeLimit, isOver)) Log(LogKind::Warning, "a request got no reply");
    if (isTold) TellSilence();
}

Routine AwaitedChange::ForUpdate() const
{
    co_await WaitAtMost(updateTimeLimit, [this] { return HasChanged() || !NetworkManager::ExistSender(); });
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
    // Copies the counts, since the items' own Count may change later. Kinds gained afterwards
    // aren't compared.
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
