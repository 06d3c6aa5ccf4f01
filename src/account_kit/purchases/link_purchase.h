#pragma once
#include "account_kit/link_result.h"

#include <map>
#include <vector>

namespace ZumbrelLink {

/// The result of buying a product.
struct BoughtProduct {
    LinkPurchaseResult result;
    // These texts are only set after the service has processed the receipt.
    std::string productId{}, gameInfo{}, worldName{};
    int purchasedPoints = 0;
    std::optional<ZumbrelLink::Balance> balance{};
    bool isAlreadyDelivered = false;
    /// Only set for PurchaseLimitExceeded.
    std::optional<PurchaseRestriction> restrictions{};
};

/// The results of restoring unfinished purchases, by product.
struct RestoredProducts {
    LinkPurchaseResult result;
    std::vector<std::string> restoreSucceededPurchases{}, restoreFailedPurchase{};
    std::map<std::string, LinkPurchaseResult> restoreDetails{};
};

struct ConsumedProducts {
    LinkPurchaseResult result;
    std::vector<std::string> productId{};
};

/// Buys the game's currency. The store takes the money; the account service checks the receipt and has the game server
/// credit the purchase; only then is it consumed in the store. RestoreProducts finishes interrupted purchases.
/// Callbacks are called once. Only one payment runs at a time; starting another one fails immediately with
/// ProcessConflicted.
class LinkPurchase {
public:
    using PurchaseInitializeCallback = std::function<void(const LinkResult&)>;
    using CheckSettingAvailableCallback = std::function<void(const LinkPurchaseSettingAvailableResult&)>;
    using CheckAgeAvailableCallback = std::function<void(const LinkPurchaseAgeAvailableResult&, bool isChild)>;
    using InputAgeWithUICallback = std::function<void(const LinkUIResult&, bool mayPurchase)>;
    using InputAgeCallback = std::function<void(const LinkResult&, bool isChild)>;
    using RequestBirthDateCallback = std::function<void(const LinkResult&, int year, int month)>;
    using FetchProductsCallback = std::function<void(const LinkResult&, const std::vector<ProductInfo>&)>;
    using BuyProductCallback = std::function<void(const BoughtProduct&)>;
    using RestoreProductsCallback = std::function<void(const RestoredProducts&)>;
    using ForceConsumeCallback = std::function<void(const ConsumedProducts&)>;

    static void PurchaseInitialize(PurchaseInitializeCallback callback);
    /// Whether the device has a store and the service allows purchases.
    static void CheckSettingAvailable(CheckSettingAvailableCallback callback);

    // Age checks. They throw LinkSessionTokenNotFoundException before the login. After a failed check, the player
    // counts as a child.
    static void CheckAgeAvailable(CheckAgeAvailableCallback callback);
    /// Asks for the player's birth date if it isn't registered, and asks children for their parents' consent.
    static void CheckAgeAvailableWithUI(InputAgeWithUICallback callback);
    static void InputAge(int year, int month, InputAgeCallback callback);
    static void RequestBirthDate(RequestBirthDateCallback callback);

    // These functions throw LinkPurchaseNotInitializedException until PurchaseInitialize has succeeded.
    static void FetchProducts(const std::vector<std::string>& productIds, FetchProductsCallback callback);
    /// The service stores `gameInfo` and `worldName` with the order.
    static void BuyProduct(const std::string& productId, const std::string& gameInfo, const std::string& worldName,
        BuyProductCallback callback);
    static void RestoreProducts(RestoreProductsCallback callback);
    /// For developers: consumes all purchases in the store without crediting them.
    static void ForceConsume(ForceConsumeCallback callback);
};

} // namespace ZumbrelLink
