#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace engine {

/// A purchase that the store has taken money for, until it is consumed. Receipt, signature and token appear in no log.
struct StoreDelivery {
    std::string orderId;
    std::string productId;
    std::string storeType;
    std::string receipt;
    std::string signature;
    std::string purchaseToken;
};

struct StoreProduct {
    std::string id;
    std::string priceMicros; // price times 1,000,000, in decimals
    std::string title;
    std::string price; // as the player reads it
    std::string description;
};

struct StoreResult {
    std::string code{}; // the store's name of the failure; empty when it worked
    std::string detail{};
    bool Ok() const { return code.empty(); }
};

/// The system's shop. Each request gets one result, later, on the main thread. What a purchase brought is delivered
/// before the purchase's result, and all deliveries that were never consumed come before Restore's.
class Store {
public:
    using Answer = std::function<void(const StoreResult&)>;
    using ProductsAnswer = std::function<void(const StoreResult&, std::vector<StoreProduct>)>;
    virtual ~Store() = default;
    /// May be called again: deliveries go to the newest listener.
    virtual void Initialize(
        const std::string& publicKey, std::function<void(const StoreDelivery&)> onDelivery, Answer) = 0;
    virtual std::string Type() const = 0;
    virtual void CheckAvailable(Answer) = 0;
    virtual void FetchProducts(std::vector<std::string> ids, ProductsAnswer) = 0;
    virtual void Purchase(const std::string& orderId, const std::string& productId, Answer) = 0;
    virtual void Restore(Answer) = 0;
    virtual void Consume(const StoreDelivery&, Answer) = 0;
};

/// Stores the secret token that identifies the player's account on this device. Failures throw.
class Credentials {
public:
    virtual ~Credentials() = default;
    virtual std::optional<std::string> Read() = 0;
    virtual void Write(const std::optional<std::string>& token) = 0; // none deletes the stored token
};

} // namespace engine
