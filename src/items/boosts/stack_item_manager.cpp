/*
 * Tracks the player's active boosts and sends the requests for using stack items, tickets and
 * boosts. The server's boost list is turned into one state per boost type; the first list replaces
 * the known states, and later ones are compared with them to raise end and start events. Both
 * paths also copy the list to the field manager, if there is one, and refresh the Zumbrel buff
 * icon. Replies to tickets and quest items are passed on through events or a result window.
 */
#include "items/boosts/stack_item_manager.h"

#include "boot/common_dialog_template.h"
#include "field/objects/field_manager.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/item_table_helper.h"
#include "net/messages.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "shop/lottery/results/ui_lottery_item_window.h"
#include "ui/window/window_manager.h"

namespace yondel {

void StackItemManager::Listen()
{
    Hear<&StackItemManager::OnRecvNotifyUpdateBoost, &StackItemManager::OnRecvUseTicket,
        &StackItemManager::OnRecvUseQuestOrderItem>();
}

void StackItemManager::InitializeManager() { OnSetupReceiver(); }
void StackItemManager::FinalizeManager() { OnRemoveReceiver(); }

StackItemManager::States StackItemManager::StatesOf(const std::vector<boost_struct>& boosts)
{
    States states;
    for (const boost_struct& boost : boosts) {
        // Entries whose item is not a boost are skipped. If two entries share a boost type,
        // try_emplace keeps the first.
        if (const auto item = GetBoostItem(ItemTableHelper::GetStackItem(boost.from_item_code)))
            states.try_emplace(
                item->boostType, EffectState::Make(boost.from_item_code, item->boostType, boost.expired_at));
    }
    return states;
}

void StackItemManager::InitializeBoostItemEffectStatus(const std::vector<boost_struct>& boosts)
{
    if (const auto& field = FieldManager::GetInstance()) field->SelfBoosts = boosts;
    boostItemEffects = StatesOf(boosts);
    OnInitializeBoostItemEffects(GetAvailableBoostItemEffectState());
    OnUpdateZumbrelBuffIcon();
}

void StackItemManager::OnRecvNotifyUpdateBoost(const A2C_notify_update_boost& message)
{
    if (const auto& field = FieldManager::GetInstance()) field->SelfBoosts = message.boosts;
    const States now = StatesOf(message.boosts);
    // Loops over a copy, because entries are erased from the map itself on the way.
    for (const auto& [type, state] : States(boostItemEffects)) {
        const auto same = now.find(type);
        // The effect goes on only if the same item still provides it. When another item takes over
        // the type, the old state ends here and the new one starts in the loop below.
        if (same != now.end() && same->second->ItemCode == state->ItemCode) continue;
        boostItemEffects.erase(type);
        OnBoostItemEffectEnd(state);
    }
    for (const auto& [type, state] : now) {
        // Indexing adds an empty entry for a type that is not yet known, which the code below then
        // fills.
        EffectState& known = boostItemEffects[type];
        if (known && known->ExpiredAt == state->ExpiredAt) continue;
        // A prolonged boost keeps its state object and gets the new expiry, so whoever holds that
        // object sees the new time. Moving the expiry from 1000 to 2000 raises a start event
        // without an end event.
        if (known)
            known->ExpiredAt = state->ExpiredAt;
        else
            known = state;
        OnBoostItemEffectStart(EffectState(known));
    }
    OnUpdateZumbrelBuffIcon();
}

std::vector<StackItemManager::EffectState> StackItemManager::GetAvailableBoostItemEffectState() const
{
    std::vector<EffectState> states;
    for (const auto& [type, state] : boostItemEffects) states.push_back(state);
    return states;
}

bool StackItemManager::IsBoostItemEffectActive(StackBoostItem::Boost type) const
{
    const auto state = boostItemEffects.find(type);
    // An entry stays in the map after its time has run out, until the server's next list removes
    // it, so the expiry is checked as well.
    return state != boostItemEffects.end() && state->second->IsActive();
}

Row<StackBoostItem> StackItemManager::GetBoostItem(Row<StackItem> item)
{
    return item && item->effectType == enum_stackeditem_effect_type::boost
               ? StackedItemBoostTableHelper::GetStackBoostItem(item->id)
               : nullptr;
}

bool StackItemManager::IsShowEffect(StackBoostItem::Boost type)
{
    // False for the Zumbrel buffs, from ZumbrelBuffExp to ZumbrelBuffBeastGet with both ends
    // included.
    return type < StackBoostItem::Boost::ZumbrelBuffExp || type > StackBoostItem::Boost::ZumbrelBuffBeastGet;
}

void StackItemManager::UseStackItem(std::uint64_t code)
{
    Sender().Send(C2A_request_use_stackeditem{.itemcode = code, .count = 1});
}

void StackItemManager::UseManyTicketsItem(std::uint64_t code, std::uint32_t useCount)
{
    SendAndWait<A2C_response_use_ticket>(C2A_request_use_ticket{code, useCount}, HasSpent(code));
}

void StackItemManager::RequestBoost() { Sender().Send(C2A_request_boost{}); }

void StackItemManager::OnRecvUseTicket(const A2C_response_use_ticket& reply)
{
    // Raised before the result is looked at, so listeners hear of refused uses too.
    ActionOnRecvUseTicket();
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result, {}, true);
    // The reply is captured by value, so the setup does not depend on the message outliving this
    // handler.
    WindowManager::CreateAndOpen<UILotteryItemWindow>([reply](UILotteryItemWindow& window) {
        window.Setup(ItemTableHelper::GetItemData(reply.itemcode), reply.getitems, reply.count);
    });
}

void StackItemManager::OnRecvUseQuestOrderItem(const A2C_response_order_quest& reply)
{
    if (reply.result == enum_result_state::success) OnUseQuestOrderItem();
}

} // namespace yondel
