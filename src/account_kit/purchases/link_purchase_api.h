#pragma once
#include "account_kit/link_web_api_request.h"

namespace ZumbrelLink {

LINK_CODES(DeliverResultCode, Ok, Created)

/// What the service has delivered for a receipt.
struct DeliverResult {
    DeliverResultCode Code = DeliverResultCode::Ok; // delivered earlier, or now
    std::string GameInfo, WorldName;                // as the order had them
    PurchasedPoint Points;
    std::optional<ZumbrelLink::Balance> Balance;
};

/// The account service's requests about purchases.
class LinkPurchaseAPI {
public:
    struct BirthDate {
        int year = -1, month = -1;
    };
    explicit LinkPurchaseAPI(LinkConfig config) : config(std::move(config)) {}

    /// Whether purchases are switched on.
    void CheckSettingAvailable(LinkAPICallback<bool> callback) const;
    /// Whether the player is a child.
    void CheckAgeAvailable(const std::string& linkSessionToken, LinkAPICallback<bool> callback) const;
    void InputAge(const std::string& linkSessionToken, int year, int month, LinkAPICallback<bool> callback) const;
    void RequestBirthDate(const std::string& linkSessionToken, LinkAPICallback<BirthDate> callback) const;
    /// Answers the id that the store purchase is made for.
    void IssuePurchaseOrder(const std::string& linkSessionToken, const std::string& gameInfo,
        const std::string& productId, const std::string& worldName, const std::string& storeType,
        LinkAPICallback<std::string> callback) const;
    /// Sends a receipt; the service has the game server credit it, once however often it is sent.
    void PurchaseOrder(
        const std::string& linkSessionToken, const Delivery& delivery, LinkAPICallback<DeliverResult> callback) const;

private:
    const LinkConfig config;
};

} // namespace ZumbrelLink
