/*
 * Converts product and balance JSON into records and hands out their amounts as int. Prices are
 * kept as double and converted on request. Both conversions go through FitsInt first, because
 * casting a double outside the range of int is undefined; an amount that doesn't fit throws.
 */
#include "account_kit/purchases/purchase_records.h"

#include "engine/error.h"
#include "engine/numbers.h"
#include "engine/text.h"

#include <limits>

namespace ZumbrelLink {
namespace {

// The bounds lie one beyond the limits because a cast cuts off the fraction: 2147483647.5 still
// fits, 2147483648 doesn't. NaN fails both comparisons.
bool FitsInt(double number)
{
    return number > std::numeric_limits<int>::min() - 1.0 && number < std::numeric_limits<int>::max() + 1.0;
}

} // namespace

// Cuts off the fraction, so 4.99 becomes 4.
int ProductInfo::GetPrice() const
{
    if (!FitsInt(Price)) throw Error(ErrorKind::Overflow, "price of " + ProductId);
    return static_cast<int>(Price);
}

std::string ProductInfo::ToString() const
{
    return Format("ProductInfo[productId:{0} title:{1} price:{2} localizedPrice:{3} description:{4}]", ProductId, Title,
        Price, LocalizedPrice, Description);
}

std::vector<ProductInfo> ProductInfo::FromJson(std::string_view productsJson)
{
    std::vector<ProductInfo> products;
    const Json json = Json::Parse(productsJson, "products");
    for (const Json& product : json["products"].Items()) {
        // Entries that aren't objects are skipped, but one object without a usable price makes the
        // whole list fail.
        if (!product.IsObject()) continue;
        const Json* price = product.Find("price");
        if (!price) throw Error(ErrorKind::MissingKey, "a product has no price");
        const auto number = price->IsText()                        ? Parse<double>(price->Text())
                            : price->IsNumber() || price->IsNull() ? std::optional(price->Number())
                                                                   : std::nullopt;
        if (!number) throw Error(ErrorKind::Format, "the price of a product is no number");
        products.push_back({product["productIdentifier"].Text(), product["localizedTitle"].Text(),
            product["localizedPrice"].Text(), *number, product["localizedDescription"].Text()});
    }
    return products;
}

std::string PurchaseRestriction::ToString() const
{
    return Format("age_name: {0} limit: {1} total: {2} balance: {3} reset_at: {4}", AgeName, Limit, Total, Balance,
        ResetAtString);
}

// An unknown currency or store type counts as 0, while a value of the wrong type throws. Halves go
// to the even neighbour: 2.5 gives 2, 3.5 gives 4.
int Balance::GetBalance(std::string_view currencyCode, std::string_view storeType) const
{
    const Json* currency = amounts.Find(currencyCode);
    const Json* amount = currency ? currency->Find(storeType) : nullptr;
    const double rounded = RoundHalfEven(amount ? amount->Number() : 0);
    const bool isValid = amounts.IsObject() && (!currency || currency->IsObject()) && (!amount || amount->IsNumber());
    if (!isValid || !FitsInt(rounded)) throw Error(ErrorKind::Format, "invalid JSON");
    return static_cast<int>(rounded);
}

} // namespace ZumbrelLink
