#pragma once
#include "engine/json.h"
#include "engine/platform/store.h"

#include <string>
#include <vector>

/// The client's side of the account service: the player's account, purchases, and links that open the game.
namespace ZumbrelLink {
using namespace engine;

/// A purchase that the store holds for one of the service's orders.
using Delivery = StoreDelivery;

/// A product as the store describes it.
struct ProductInfo {
    std::string ProductId;
    std::string Title;
    std::string LocalizedPrice; // as the player reads it
    double Price = 0;
    std::string Description;

    /// Without what follows the point. Throws Error(Overflow) when it is out of range.
    int GetPrice() const;
    bool IsValid() const { return !ProductId.empty() && Price >= 0; }
    std::string ToString() const;
    /// From { "products": [ { "productIdentifier": ... } ] }. Throws when a price is missing or no number.
    static std::vector<ProductInfo> FromJson(std::string_view productsJson);
};

/// What a purchase has brought the player.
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

/// How much a player of this age may still buy.
struct PurchaseRestriction {
    std::string AgeName = "?";
    int Limit = 0;
    int Total = 0;             // of what counts against the limit
    int Balance = 0;           // left
    std::string ResetAtString; // as the service writes it
    void Fields(auto& f)
    {
        f("age_name", AgeName), f("limit", Limit), f("total", Total), f("balance", Balance),
            f("reset_at", ResetAtString);
    }
    std::string ToString() const;
};

/// What the account owns, by currency and store.
class Balance {
public:
    explicit Balance(Json amounts) : amounts(std::move(amounts)) {}
    /// 0 when there is none. Throws Error(Format) "invalid JSON" for what is no amount.
    int GetBalance(std::string_view currencyCode, std::string_view storeType) const;
    std::string ToString() const { return amounts.Dump(); }

private:
    Json amounts;
};

} // namespace ZumbrelLink
