/*
 * Turns purchase calls into GET and POST requests to the account service, and its JSON answers
 * into typed ones. Each method names a path with its parameters and passes on a lambda that holds
 * a copy of the caller's callback. The request's own result reaches the caller unchanged, except
 * where a successful answer turns out to be unusable and an error takes its place. Nothing but the
 * configuration is kept between calls.
 */
#include "account_kit/purchases/link_purchase_api.h"

#include "engine/json_record.h"
#include "engine/numbers.h"
#include "engine/text.h"

namespace ZumbrelLink {
namespace {

// The member is read without a look at the result, so the bool has a meaning only when the result
// is a success.
LinkWebAPIRequest::Callback BoolOf(std::string member, LinkAPICallback<bool> callback)
{
    return [=](const LinkAPIAnswer<Json>& answer) { callback({answer.result, answer.value[member].Bool()}); };
}

// "1990-04" gives the year 1990 and the month 4; further pieces are ignored and ranges aren't
// checked. After an error both numbers keep their default of -1.
LinkAPIAnswer<LinkPurchaseAPI::BirthDate> ReadBirthDate(const LinkAPIAnswer<Json>& answer)
{
    if (!answer.result.IsSuccess()) return {answer.result};
    const auto pieces = Split(answer.value["birth_date"].Text(), "-");
    // Text without a dash yields a single piece, so pieces[1] may only be read after the size
    // check.
    const auto year = Parse<int>(pieces[0]), month = Parse<int>(pieces.size() > 1 ? pieces[1] : "");
    if (!year || !month)
        return {LinkAPIResult(LinkAPIErrorCode::INTERNAL_SERVER_ERROR, "The answer has no birth_date")};
    return {answer.result, {*year, *month}};
}

// A successful request isn't enough: the body must also say "ok" or "created", in any case.
// Another word, such as "pending", becomes an error built from that word, so the caller won't take
// the product for delivered.
LinkAPIAnswer<DeliverResult> ReadDelivery(const LinkAPIAnswer<Json>& answer)
{
    if (!answer.result.IsSuccess()) return {answer.result};
    const Json& body = answer.value;
    const std::string& result = body["result"].Text();
    const bool isOk = EqualIgnoringCase(result, "ok");
    if (!isOk && !EqualIgnoringCase(result, "created"))
        return {LinkAPIResult::Build(result, "Unknown successful response")};
    DeliverResult delivered{isOk ? DeliverResultCode::Ok : DeliverResultCode::Created, body["game_info"].Text(),
        body["world_name"].Text(), FromJson<PurchasedPoint>(body["purchased"])};
    // Without this member the balance stays unset, which differs from a balance of zero.
    if (const Json* balance = body.Find("balance")) delivered.Balance.emplace(*balance);
    return {answer.result, std::move(delivered)};
}

} // namespace

void LinkPurchaseAPI::CheckSettingAvailable(LinkAPICallback<bool> callback) const
{
    LinkWebAPIRequest::Get(config, "/purchase/status", {}, BoolOf("enabled", std::move(callback)));
}

void LinkPurchaseAPI::CheckAgeAvailable(const std::string& linkSessionToken, LinkAPICallback<bool> callback) const
{
    LinkWebAPIRequest::Get(config, "/purchase/ages/child", {{"link_session_token", linkSessionToken}},
        BoolOf("child", std::move(callback)));
}

void LinkPurchaseAPI::InputAge(
    const std::string& linkSessionToken, int year, int month, LinkAPICallback<bool> callback) const
{
    // The answer has the same "child" member as the age check, so registering a birth date needs
    // no second request.
    LinkWebAPIRequest::Post(config, "/purchase/ages",
        {{"link_session_token", linkSessionToken}, {"year", year}, {"month", month}},
        BoolOf("child", std::move(callback)));
}

void LinkPurchaseAPI::RequestBirthDate(const std::string& linkSessionToken, LinkAPICallback<BirthDate> callback) const
{
    LinkWebAPIRequest::Get(config, "/purchase/ages/birth_date", {{"link_session_token", linkSessionToken}},
        [=](const LinkAPIAnswer<Json>& answer) { callback(ReadBirthDate(answer)); });
}

void LinkPurchaseAPI::IssuePurchaseOrder(const std::string& linkSessionToken, const std::string& gameInfo,
    const std::string& productId, const std::string& worldName, const std::string& storeType,
    LinkAPICallback<std::string> callback) const
{
    LinkWebAPIRequest::Post(config, "/purchase/orders/identifier",
        {{"link_session_token", TextOrNull(linkSessionToken)}, {"game_info", gameInfo}, {"product_id", productId},
            {"world_name", worldName}, {"store_type", storeType}},
        [=](const LinkAPIAnswer<Json>& answer) { callback({answer.result, answer.value["link_order_id"].Text()}); });
}

void LinkPurchaseAPI::PurchaseOrder(
    const std::string& linkSessionToken, const Delivery& delivery, LinkAPICallback<DeliverResult> callback) const
{
    Json::Object param{{"link_session_token", TextOrNull(linkSessionToken)},
        {"link_order_id", TextOrNull(delivery.orderId)}, {"store_type", TextOrNull(delivery.storeType)},
        {"receipt", TextOrNull(delivery.receipt)}};
    // These two are left out altogether when empty, while the four members above are part of every
    // request.
    if (!delivery.purchaseToken.empty()) param.emplace_back("store_transaction_id", delivery.purchaseToken);
    if (!delivery.signature.empty()) param.emplace_back("signature", delivery.signature);
    LinkWebAPIRequest::Post(config, "/purchase/orders", std::move(param),
        [=](const LinkAPIAnswer<Json>& answer) { callback(ReadDelivery(answer)); });
}

} // namespace ZumbrelLink
