#pragma once
#include "core/shared.h"
#include "items/boosts/boost_item_effect_state.h"
#include "net/hearing.h"
#include "protocol/forward.h"

#include "engine/event.h"

#include <map>
#include <vector>

namespace yondel {

/// Items that are used up for something: boosts, tickets and others. It keeps the boosts that the player is under, one
/// of each type. The field scene owns it.
class StackItemManager : public ManagerBase<StackItemManager>, public Listening {
public:
    using EffectState = Shared<BoostItemEffectState>;

    void InitializeManager();
    void FinalizeManager();

    /// What the server tells with the player; boosts that are over aren't told of.
    void InitializeBoostItemEffectStatus(const std::vector<boost_struct>& boosts);
    Event<const std::vector<EffectState>&> OnInitializeBoostItemEffects;
    /// Also when one goes on longer.
    Event<const EffectState&> OnBoostItemEffectStart;
    Event<const EffectState&> OnBoostItemEffectEnd;
    /// After each of these.
    Event<> OnUpdateZumbrelBuffIcon;

    /// One whose time is over stays until the server says so.
    std::vector<EffectState> GetAvailableBoostItemEffectState() const;
    bool IsBoostItemEffectActive(StackBoostItem::Boost type) const;
    bool IsMonsterRepellentActive() const { return IsBoostItemEffectActive(StackBoostItem::Boost::MonsterRepellent); }
    /// None for an item that is no boost.
    static Row<StackBoostItem> GetBoostItem(Row<StackItem> item);
    /// Those of stones have a list of their own.
    static bool IsShowEffect(StackBoostItem::Boost type);

    static void UseStackItem(std::uint64_t code);
    static void UseTicketItem(std::uint64_t code) { UseManyTicketsItem(code, 1); }
    static void UseManyTicketsItem(std::uint64_t code, std::uint32_t useCount);
    static void RequestBoost();
    Event<> ActionOnRecvUseTicket, OnUseQuestOrderItem;

private:
    void Listen() override;
    void OnRecvNotifyUpdateBoost(const A2C_notify_update_boost& message);
    void OnRecvUseTicket(const A2C_response_use_ticket& reply);
    void OnRecvUseQuestOrderItem(const A2C_response_order_quest& reply);
    using States = std::map<StackBoostItem::Boost, EffectState>;
    /// The first of each type.
    static States StatesOf(const std::vector<boost_struct>& boosts);
    States boostItemEffects;
};

} // namespace yondel
