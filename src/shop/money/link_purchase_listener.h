#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "protocol/items_forward.h"
#include "ui/ui_view.h"

#include "engine/event.h"
#include "engine/routine.h"

namespace yondel {

/// Buys products for real money, one at a time, and completes purchases that an earlier run of the game has left open.
/// The account service credits a purchase; then the area server is asked to recount the player's stones.
class LinkPurchaseListener final : public UIView, public MonoInstance<LinkPurchaseListener> {
public:
    /// Raised after each recount by the server.
    static inline Event<std::uint32_t /*paid stones*/, std::uint32_t /*free stones*/> OnUpdatePurchasePoint;

    /// Initialises the store and credits purchases that it still has open.
    void PurchaseIntitialize();
    bool CanRequestPurchase() const { return purchase.Done(); }
    /// `purchaseCode` is the store's name for the product. Open purchases are credited first; if this product is among
    /// them, it isn't paid again. `onFailure` is called if nothing was bought, also if the player cancelled. Does
    /// nothing while another purchase is under way.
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
    std::vector<std::string> uncounted; // products that are credited, but not included in a recount yet
    std::vector<std::string> restored;  // products that the last initialisation has credited or was to have counted
};

} // namespace yondel
