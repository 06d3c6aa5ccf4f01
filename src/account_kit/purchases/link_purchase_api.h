#pragma once
#include "account_kit/link_web_api_request.h"

namespace ZumbrelLink {

LINK_CODES(DeliverResultCode, Ok, Created)

/// The service's answer to a receipt.
struct DeliverResult {
    // Ok: the product was delivered earlier; Created: it is delivered now
    DeliverResultCode Code = DeliverResultCode::Ok;
    std::string GameInfo, WorldName; // as given in the order
    PurchasedPoint Points;
    std::optional<ZumbrelLink::Balance> Balance;
};

/// The account service's requests for purchases.
class LinkPurchaseAPI {
public:
    struct BirthDate {
        int year = -1, month = -1;
    };
    explicit LinkPurchaseAPI(LinkConfig config) : config(std::move(config)) {}

    /// Whether the service allows purchases.
    void CheckSettingAvailable(LinkAPICallback<bool> callback) const;
    /// Whether the player is a child.
    void CheckAgeAvailable(const std::string& linkSessionToken, LinkAPICallback<bool> callback) const;
    void InputAge(const std::string& linkSessionToken, int year, int month, LinkAPICallback<bool> callback) const;
    void RequestBirthDate(const std::string& linkSessionToken, LinkAPICallback<BirthDate> callback) const;
    /// Returns the order id to pass to the store.
    void IssuePurchaseOrder(const std::string& linkSessionToken, const std::string& gameInfo,
        const std::string& productId, const std::string& worldName, const std::string& storeType,
        LinkAPICallback<std::string> callback) const;
    /// Sends a receipt. The service has the game server credit it, but only once, even if the receipt is sent
    /// repeatedly.
    void PurchaseOrder(
        const std::string& linkSessionToken, const Delivery& delivery, LinkAPICallback<DeliverResult> callback) const;

private:
    const LinkConfig config;
};

} // namespace ZumbrelLink
