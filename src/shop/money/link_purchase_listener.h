#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "protocol/forward.h"
#include "ui/ui_view.h"

#include "engine/event.h"
#include "engine/routine.h"

namespace yondel {

/// Buys for real money, one thing at a time, and finishes what an earlier run of the game has left. The account
/// service credits a purchase; the area server is then asked to count the player's stones anew.
class LinkPurchaseListener final : public UIView, public MonoInstance<LinkPurchaseListener> {
public:
    /// After each recount, whoever has asked for it.
    static inline Event<std::uint32_t /*paid stones*/, std::uint32_t /*free stones*/> OnUpdatePurchasePoint;

    /// Gets the store ready, and has credited what it still holds.
    void PurchaseIntitialize();
    bool CanRequestPurchase() const { return purchase.Done(); }
    /// By the store's name of the product. What the store still holds comes first; if that is this product, it is paid
    /// for already. `onFailure` is called when nothing has been bought, also because the player didn't want to.
    void TryPurchase(std::string purchaseCode, std::function<void()> onFailure = {});

    void OnCreate() override { SetInstance(*this); }
    void OnDestroy() override { RemoveInstance(*this); }

private:
    void OnAppear() override;
    Routine Initialize();
    Routine Purchase(std::string productId, std::function<void()> onFailure);
    RoutineOf<bool> IsStoreAvailable();
    Routine Recount();
    void OnResponceUpdatePurchasePoint(const A2C_response_update_purchase_point& reply);

    Running initialization, purchase;
    std::vector<std::string> uncounted; // products that are credited, and that no recount has shown yet
    std::vector<std::string> restored;  // by the last initialisation
};

} // namespace yondel
