#pragma once
#include "core/shared.h"
#include "items/boosts/boost_item_effect_state.h"
#include "net/hearing.h"
#include "protocol/items_forward.h"
#include "protocol/quests_forward.h"
#include "protocol/structs_forward.h"

#include "engine/event.h"

#include <map>
#include <vector>

namespace yondel {

/// Uses consumable items (boosts, tickets, quest orders) and keeps the player's active boosts, one of each type. The
/// field scene owns it.
class StackItemManager : public ManagerBase<StackItemManager>, public Listening {
public:
    using EffectState = Shared<BoostItemEffectState>;

    void InitializeManager();
    void FinalizeManager();

    /// Takes the boosts that the server sends with the player's data. Boosts that have expired meanwhile raise no end
    /// event.
    void InitializeBoostItemEffectStatus(const std::vector<boost_struct>& boosts);
    Event<const std::vector<EffectState>&> OnInitializeBoostItemEffects;
    /// Also raised when a boost is prolonged.
    Event<const EffectState&> OnBoostItemEffectStart;
    Event<const EffectState&> OnBoostItemEffectEnd;
    /// Raised once after the events above, however many there were.
    Event<> OnUpdateZumbrelBuffIcon;

    /// Includes boosts whose time is over, until the server ends them.
    std::vector<EffectState> GetAvailableBoostItemEffectState() const;
    bool IsBoostItemEffectActive(StackBoostItem::Boost type) const;
    bool IsMonsterRepellentActive() const { return IsBoostItemEffectActive(StackBoostItem::Boost::MonsterRepellent); }
    /// None for an item that isn't a boost.
    static Row<StackBoostItem> GetBoostItem(Row<StackItem> item);
    /// False for boosts that the player gets for holding stones: those are listed elsewhere.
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
    /// Keeps the first boost of each type.
    static States StatesOf(const std::vector<boost_struct>& boosts);
    States boostItemEffects;
};

} // namespace yondel
