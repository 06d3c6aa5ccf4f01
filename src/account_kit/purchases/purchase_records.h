#pragma once
#include "engine/json.h"
#include "engine/platform/store.h"

#include <string>
#include <vector>

/// The client for the account service: the player's account, purchases, and links that open the game.
namespace ZumbrelLink {
using namespace engine;

/// A paid purchase in the store that belongs to one of the service's orders.
using Delivery = StoreDelivery;

/// A product as described by the store.
struct ProductInfo {
    std::string ProductId;
    std::string Title;
    std::string LocalizedPrice; // as shown to the player
    double Price = 0;
    std::string Description;

    /// The price without decimals. Throws Error(Overflow) when it is out of range.
    int GetPrice() const;
    bool IsValid() const { return !ProductId.empty() && Price >= 0; }
    std::string ToString() const;
    /// Reads { "products": [ { "productIdentifier": ... } ] }. Throws Error when a price is missing or not a number.
    static std::vector<ProductInfo> FromJson(std::string_view productsJson);
};

/// What the player has received for a purchase.
struct PurchasedPoint {
    int Points = 0;
    int Price = 0;
    std::string StoreType;
    std::string CurrencyCode;
    void Fields(auto& f)
    {
        f("points", Points), f("price", Price), f("store_type", StoreType), f("currency_code", CurrencyCode);
    }
};

/// The spending limit for the player's age.
struct PurchaseRestriction {
    std::string AgeName = "?";
    int Limit = 0;
    int Total = 0;             // spent so far
    int Balance = 0;           // remaining
    std::string ResetAtString; // in the service's format
    void Fields(auto& f)
    {
        f("age_name", AgeName), f("limit", Limit), f("total", Total), f("balance", Balance),
            f("reset_at", ResetAtString);
    }
    std::string ToString() const;
};

/// The currency that the account owns, by currency code and store.
class Balance {
public:
    explicit Balance(Json amounts) : amounts(std::move(amounts)) {}
    /// Returns 0 when there is none. Throws Error(Format) "invalid JSON" when the amount isn't a number.
    int GetBalance(std::string_view currencyCode, std::string_view storeType) const;
    std::string ToString() const { return amounts.Dump(); }

private:
    Json amounts;
};

} // namespace ZumbrelLink
