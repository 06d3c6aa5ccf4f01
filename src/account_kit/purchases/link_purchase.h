#pragma once
#include "account_kit/link_result.h"

#include <map>
#include <vector>

namespace ZumbrelLink {

/// What came of buying a product.
struct BoughtProduct {
    LinkPurchaseResult result;
    // Empty when it failed before the store was paid.
    std::string productId{}, gameInfo{}, worldName{};
    int purchasedPoints = 0;
    std::optional<ZumbrelLink::Balance> balance{};
    bool isAlreadyDelivered = false;
    /// With PurchaseLimitExceeded.
    std::optional<PurchaseRestriction> restrictions{};
};

/// What came of the purchases that the store still held, by product.
struct RestoredProducts {
    LinkPurchaseResult result;
    std::vector<std::string> restoreSucceededPurchases{}, restoreFailedPurchase{};
    std::map<std::string, LinkPurchaseResult> restoreDetails{};
};

struct ConsumedProducts {
    LinkPurchaseResult result;
    std::vector<std::string> productId{};
};

/// Buying the game's currency: the store takes the money, the account service checks its receipt and has the game
/// server credit it, and only then does the store forget the purchase. What is interrupted on the way is finished by
/// the next RestoreProducts. Callbacks come once; one payment runs at a time, a further one is told ProcessConflicted
/// at once.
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
    /// Whether there is a store and purchases are switched on.
    static void CheckSettingAvailable(CheckSettingAvailableCallback callback);

    // The player's age. These throw LinkSessionTokenNotFoundException before the login. Who can't be checked counts as
    // a child.
    static void CheckAgeAvailable(CheckAgeAvailableCallback callback);
    /// Asks the player's age when it is not registered, and a child whether it has been allowed to buy.
    static void CheckAgeAvailableWithUI(InputAgeWithUICallback callback);
    static void InputAge(int year, int month, InputAgeCallback callback);
    static void RequestBirthDate(RequestBirthDateCallback callback);

    // These throw LinkPurchaseNotInitializedException before a successful PurchaseInitialize.
    static void FetchProducts(const std::vector<std::string>& productIds, FetchProductsCallback callback);
    /// The service keeps the two texts with the order.
    static void BuyProduct(const std::string& productId, const std::string& gameInfo, const std::string& worldName,
        BuyProductCallback callback);
    static void RestoreProducts(RestoreProductsCallback callback);
    /// For developers: the store forgets what it holds, and nothing is credited.
    static void ForceConsume(ForceConsumeCallback callback);
};

} // namespace ZumbrelLink
