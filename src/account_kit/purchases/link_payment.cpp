/*
 * Runs the steps of a payment as routines: issue an order, pay in the store, send the receipt to
 * the account service, then consume the purchase. Purchases arrive through the bridge's
 * OnResumeDelivery event rather than with the store's answer, so a listener is subscribed before
 * the store is asked. Restoring sends and consumes purchases left over from earlier, and forced
 * consuming skips the sending. The other two consume a purchase only after the service has judged
 * it. Steps that run to their end free the payment slot in LinkSystemObject.
 */
#include "account_kit/purchases/link_payment.h"

#include "account_kit/link_system_object.h"

#include "engine/text.h"

#include <algorithm>

namespace ZumbrelLink {
namespace {

using Kit = std::shared_ptr<LinkWrapper>;
using API = LinkAPIErrorCode;
using Code = LinkPurchaseResultCode;

/// Sends one request and waits for its answer. Logs the step and its result.
template <class T, class Request> RoutineOf<T> Step(std::string name, Request request)
{
    LinkSystem::Log(name);
    Answer<T> answer;
    // `request` may capture the caller's variables by reference: the caller waits for this step,
    // so they are still there when the request is made.
    request(answer.Callback());
    T result = co_await answer;
    LinkSystem::Log(name + " result: " + result.ToString());
    co_return result;
}

// Outcome of sending one receipt. `delivered` is set only after success; DeliverFailed counts as
// judged but leaves it empty.
struct Sent {
    LinkPurchaseResult result;
    std::optional<DeliverResult> delivered{};
    /// Whether the service has finished processing the receipt, so that the purchase can be consumed in the store.
    bool IsJudged() const { return result.IsSuccess() || result.Code() == Code::DeliverFailed; }
};

/// Called when all steps are done, so that the callback of this payment can already start the next one.
void CleanupProcess(const std::string& process)
{
    LinkSystem::Log(process + ".CleanupProcess");
    LinkSystemObject::GetInstance()->payment = {};
}

RoutineOf<Sent> SendToLinkServer(Kit kit, Delivery delivery)
{
    // With sending switched off in debug mode the purchase counts as not judged, so it isn't
    // consumed and a later restore can find it again.
    if (LinkSystem::DebugEnabled && !LinkSystem::SendReceiptEnabled) {
        const auto off = LinkAPIResult::Build("SendReceiptFailed", "SendReceiptEnabled is false");
        co_return Sent{{Code::SendReceiptFailed, off}};
    }
    const auto answer = co_await Step<LinkAPIAnswer<DeliverResult>>("Process.SendToLinkServer",
        [&](auto callback) { kit->purchaseAPI.PurchaseOrder(kit->LinkSessionToken, delivery, callback); });
    const auto result = ResultOf<Code>(answer.result,
        {{API::PURCHASE_DISABLED, Code::PurchaseDeferred}, {API::PURCHASE_DEFERRED, Code::PurchaseDeferred},
            {API::PURCHASE_INCORRECT, Code::IncorrectReceipt},
            {API::PURCHASE_EMPTY_IN_APP_RECEIPT, Code::IncorrectReceipt},
            {API::PURCHASE_ALREADY_JUDGED, Code::IncorrectReceipt},
            {API::PURCHASE_DELIVER_FAILED, Code::DeliverFailed}},
        Code::SendReceiptFailed);
    if (result.IsSuccess()) co_return Sent{result, answer.value};
    co_return Sent{result};
}

RoutineOf<LinkPurchaseResult> Consume(Kit kit, Delivery delivery, std::string step)
{
    // Reports a failure without asking the store, so the purchase stays unconsumed there.
    if (LinkSystem::DebugEnabled && !LinkSystem::ConsumeEnabled) {
        const auto off = LinkAPIResult::Build("ConsumeFailed", "ConsumeEnabled is false");
        co_return LinkPurchaseResult(Code::ConsumeFailed, off);
    }
    const auto result = co_await Step<LinkBridgeResult>(
        step, [&](auto callback) { kit->context.PurchaseBridge->StoreConsume(delivery, callback); });
    if (result.IsSuccess()) co_return Code::Success;
    co_return LinkPurchaseResult(Code::ConsumeFailed, result);
}

/// Owner of an OnResumeDelivery subscription, which ends with it.
struct DeliveryListener : Tracked {};

struct Unconsumed {
    LinkBridgeResult result;
    std::vector<Delivery> deliveries;
};

/// The purchases that are paid but not consumed yet, each once.
RoutineOf<Unconsumed> FindUnconsumed(Kit kit, std::string step)
{
    LinkPurchaseBridge& bridge = *kit->context.PurchaseBridge;
    const DeliveryListener listener;
    std::vector<Delivery> deliveries;
    // Must be subscribed before StoreRestore, which reports the purchases through this event. The
    // listener and the list belong to this routine, so they last until the store has answered.
    bridge.OnResumeDelivery.Add(listener, [&](const Delivery& delivery) {
        // Two deliveries are the same if the order ID or the token matches. Order "A" without a
        // token and order "A" with token "t" count once. Empty values never match, so two
        // deliveries that have neither are both kept.
        const bool isKnown = std::ranges::any_of(deliveries, [&](const Delivery& known) {
            return (!known.orderId.empty() && known.orderId == delivery.orderId) ||
                   (!known.purchaseToken.empty() && known.purchaseToken == delivery.purchaseToken);
        });
        if (!isKnown) deliveries.push_back(delivery);
    });
    const auto result = co_await Step<LinkBridgeResult>(step, [&](auto callback) { bridge.StoreRestore(callback); });
    co_return Unconsumed{result, deliveries};
}

} // namespace

// The texts are taken by value, because the routine goes on in later frames, when the caller's
// strings may be gone. The shared `kit` stays alive for the same time.
RoutineOf<BoughtProduct> BuyProcess(Kit kit, std::string productId, std::string gameInfo, std::string worldName)
{
    LinkPurchaseBridge& bridge = *kit->context.PurchaseBridge;
    const std::string storeType = bridge.GetStoreType();
    const auto order = co_await Step<LinkAPIAnswer<std::string>>("BuyProcess.IssueLinkOrderId", [&](auto callback) {
        kit->purchaseAPI.IssuePurchaseOrder(kit->LinkSessionToken, gameInfo, productId, worldName, storeType, callback);
    });
    const auto issued = ResultOf<Code>(
        order.result, {{API::NOT_FOUND, Code::NotFound}, {API::RETRY_LIMIT_EXCEEDED, Code::IssueOrderFailed},
                          {API::PURCHASE_LIMIT_EXCEEDED, Code::PurchaseLimitExceeded},
                          {API::PURCHASE_BIRTH_DATE_NOT_REGISTERED, Code::BirthDateNotRegistered},
                          {API::PURCHASE_DISABLED, Code::PurchaseDisabled}});
    // The restrictions are passed on with this failure only.
    if (issued.Code() == Code::PurchaseLimitExceeded)
        co_return BoughtProduct{.result = issued, .restrictions = order.result.Restrictions};
    if (!issued.IsSuccess()) co_return BoughtProduct{issued};
    // Without an order ID the purchase couldn't be matched to this order, so the store isn't
    // opened.
    if (order.value.empty()) co_return BoughtProduct{Code::IssueOrderFailed};
    LinkSystem::Log("link_order_id = " + order.value);

    Delivery delivery{.orderId = order.value, .productId = productId, .storeType = storeType};
    // Optional, so that the subscription can end before the routine does.
    std::optional<DeliveryListener> listener(std::in_place);
    bridge.OnResumeDelivery.Add(*listener, [&](const Delivery& resumed) {
        // The store may also deliver an older purchase. It is left for the next RestoreProducts.
        const bool isPaid = !delivery.receipt.empty() && delivery.orderId == order.value;
        // The prepared delivery has no receipt, so the first one that arrives replaces it. If an
        // older order comes first and this order second, the second replaces it again. The other
        // way round, this order already has its receipt and is kept.
        if (!isPaid) delivery = resumed;
    });
    const auto paid = co_await Step<LinkBridgeResult>("BuyProcess.LaunchStorePurchase",
        [&](auto callback) { bridge.StorePurchase(order.value, productId, callback); });
    // Ends the subscription before the receipt is sent, so that a late delivery can't change
    // `delivery` between sending and consuming.
    listener.reset();
    // The codes of both stores are merged: one result for a cancelled purchase, one for a refused
    // second request, and one for all other failures. `paid` keeps the exact code.
    switch (paid.Code()) {
    case LinkBridgeErrorCode::SUCCESS:
        break;
    case LinkBridgeErrorCode::APP_STORE_PURCHASE_USER_CANCELED:
    case LinkBridgeErrorCode::GOOGLE_PLAY_PURCHASE_USER_CANCELED:
        co_return BoughtProduct{{Code::UserCanceled, paid}};
    case LinkBridgeErrorCode::APP_STORE_MULTIPLE_BUY_REQUEST_REFUSED:
    case LinkBridgeErrorCode::GOOGLE_PLAY_MULTIPLE_BUY_REQUEST_REFUSED:
        co_return BoughtProduct{{Code::MultipleBuyRequestRefused, paid}};
    default:
        co_return BoughtProduct{{Code::LaunchStorePurchaseFailed, paid}};
    }

    LinkSystem::Log("BuyProcess.SendReceiptToLinkServer");
    const Sent sent = co_await SendToLinkServer(kit, delivery);
    // A receipt that wasn't judged must not be consumed: the purchase stays in the store, where
    // RestoreProducts can find it.
    if (!sent.IsJudged()) co_return BoughtProduct{sent.result};
    const LinkPurchaseResult consumed = co_await Consume(kit, delivery, "BuyProcess.ConfirmTransactions");
    // A failed consumption takes the place of the service's result. After DeliverFailed and a
    // successful consumption, the result is still DeliverFailed and not Success.
    BoughtProduct bought{.result = consumed.IsSuccess() ? sent.result : consumed, .productId = productId};
    if (sent.delivered) {
        // The player has received the product, even if it could not be consumed.
        bought.gameInfo = sent.delivered->GameInfo;
        bought.worldName = sent.delivered->WorldName;
        bought.purchasedPoints = sent.delivered->Points.Points;
        bought.balance = sent.delivered->Balance;
        bought.isAlreadyDelivered = sent.delivered->Code == DeliverResultCode::Ok;
    }
    // The earlier returns skip this, which is how RunProcess can tell that the steps ended early.
    CleanupProcess("BuyProcess");
    co_return bought;
}

RoutineOf<RestoredProducts> RestoreProcess(Kit kit)
{
    const Unconsumed found = co_await FindUnconsumed(kit, "RestoreProcess.LaunchStoreRestore");
    if (!found.result.IsSuccess()) co_return RestoredProducts{{Code::LaunchStoreRestoreFailed, found.result}};
    LinkSystem::Log(Format("RestoreProcess.SendReceiptsToLinkServer receipts: {0}", found.deliveries.size()));
    RestoredProducts restored{Code::Success};
    // A failure doesn't end the loop, so the remaining purchases still get their turn.
    for (const Delivery& delivery : found.deliveries) {
        const Sent sent = co_await SendToLinkServer(kit, delivery);
        LinkPurchaseResult result = sent.result;
        if (sent.IsJudged()) {
            const LinkPurchaseResult consumed = co_await Consume(kit, delivery, "RestoreProcess.ConfirmTransaction");
            if (!consumed.IsSuccess()) result = consumed;
        }
        // Two purchases of the same product share one entry, which holds the later result, while
        // the lists below get the product once for each purchase.
        restored.restoreDetails.insert_or_assign(delivery.productId, result);
        (result.IsSuccess() ? restored.restoreSucceededPurchases : restored.restoreFailedPurchase)
            .push_back(delivery.productId);
    }
    // One failed product is enough for this result, whether sending or consuming failed;
    // `restoreDetails` has the reason.
    if (!restored.restoreFailedPurchase.empty()) restored.result = Code::ConsumeFailed;
    CleanupProcess("RestoreProcess");
    co_return restored;
}

RoutineOf<ConsumedProducts> ForceConsumeProcess(Kit kit)
{
    const Unconsumed found = co_await FindUnconsumed(kit, "ForceConsumeProcess.LaunchStoreRestore");
    ConsumedProducts consumed{Code::Success};
    for (const Delivery& delivery : found.deliveries) {
        // Calls the store directly instead of through Consume, so ConsumeEnabled has no effect
        // here, and no receipt is sent.
        const auto result = co_await Step<LinkBridgeResult>("ForceConsumeProcess.ConfirmTransactions",
            [&](auto callback) { kit->context.PurchaseBridge->StoreConsume(delivery, callback); });
        // The transaction ID is masked, as it is in the log of the web requests.
        LinkSystem::Log(Format("ForceConsumeProcess: force consumed delivery [Delivery {0} linkOrderId: {1} "
                               "productId: {2} storeTransactionId: {3}]",
            delivery.storeType, delivery.orderId, delivery.productId, hiddenSecret));
        if (result.IsSuccess()) consumed.productId.push_back(delivery.productId);
    }
    CleanupProcess("ForceConsumeProcess");
    co_return consumed;
}

} // namespace ZumbrelLink
