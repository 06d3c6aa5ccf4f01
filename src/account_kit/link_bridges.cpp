/*
 * Connects the kit's bridge interfaces to the engine's platform layer: account storage, deep
 * links, the log and the store. Each call looks up Platform::Current() anew or uses the engine's
 * log, and results are converted to the kit's own types on the way back. Store requests return
 * their outcome through the callback, while purchases arrive separately through OnResumeDelivery,
 * which Initialize connects.
 */
#include "account_kit/link_bridges.h"

#include "account_kit/link_system.h"

#include "engine/log.h"
#include "engine/main_queue.h"
#include "engine/numbers.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace ZumbrelLink {
namespace {

// Turns any exception from the device into a LinkInternalException that keeps the error's text.
// The text is read inside the catch block, while the exception is still the current one.
template <class F> auto OnDevice(F&& work)
{
    try {
        return work(Platform::Current());
    } catch (...) {
        throw LinkInternalException(CurrentErrorText());
    }
}

Store::Answer ToStore(LinkPurchaseBridge::StoreCallback callback)
{
    return [callback = std::move(callback)](
               const StoreResult& result) { callback(LinkBridgeResult::Build(result.code, result.detail)); };
}

} // namespace

std::string LinkAuthBridge::GetIdfv()
{
    return OnDevice([](Platform& platform) { return platform.device->InstallationId(); });
}

std::string LinkAuthBridge::GetLinkDeviceToken()
{
    // A missing token is read as an empty text. SetLinkDeviceToken does the reverse, so writing ""
    // removes the token and the next read gives "" again.
    return OnDevice([](Platform& platform) { return platform.credentials->Read().value_or(""); });
}

void LinkAuthBridge::SetLinkDeviceToken(const std::string& token)
{
    OnDevice(
        [&](Platform& platform) { platform.credentials->Write(token.empty() ? std::nullopt : std::optional(token)); });
}

void LinkDeepLinkBridge::AcceptDeepLink(AcceptDeepLinkCallback callback)
{
    Platform::Current().links.Listen(std::move(callback));
}

void LinkLoggerBridge::NativeLog(const std::string& message) { Log(LogKind::Info, "LinkWrapper: " + message); }

void LinkLoggerBridge::SetNativeLogListenerEnabled(bool enabled)
{
    // Enabling twice would overwrite the first listener's number, and that listener could then no
    // longer be removed.
    if (enabled == NativeLogListenerEnabled()) return;
    if (enabled) {
        listener = AddLogListener([](LogKind kind, std::string_view text) {
            if (text.starts_with(LinkSystem::logPrefix)) return; // Log has already told the listeners
            constexpr const char* tags[] = {"Debug", "Info", "Warning", "Error"};
            // The kind is the index into tags, so their order must match LogKind: a kind with the
            // value 1 gives "[Info] ...". The text is copied because the view may not outlive this
            // call.
            std::string line = std::string("[") + tags[static_cast<int>(kind)] + "] " + std::string(text);
            // Listeners are told later from the main queue, not from inside the code that is
            // logging.
            PostToMain([line = std::move(line)] { LinkSystem::InvokeLogListeners(line); });
        });
    } else {
        // Setting the number to 0 marks the listener as disabled, so the destructor's call does
        // nothing if it was already removed.
        RemoveLogListener(std::exchange(listener, 0));
    }
}

std::shared_ptr<LinkPurchaseBridge> LinkPurchaseBridge::OfDevice()
{
    static const auto shared = std::make_shared<LinkPurchaseBridge>();
    return shared;
}

void LinkPurchaseBridge::Initialize(const LinkConfig& linkConfig, StoreCallback callback)
{
    // The store keeps this handler beyond the call, so it is tied to the bridge's lifetime instead
    // of relying on a bare this.
    const auto deliver = WhileAlive(*this, [this](const StoreDelivery& delivery) { OnResumeDelivery(delivery); });
    Platform::Current().store->Initialize(linkConfig.Base64PublicKey, deliver, ToStore(std::move(callback)));
}

std::string LinkPurchaseBridge::GetStoreType() { return Platform::Current().store->Type(); }

void LinkPurchaseBridge::CheckStoreAvailable(StoreCallback callback)
{
    Platform::Current().store->CheckAvailable(ToStore(std::move(callback)));
}

void LinkPurchaseBridge::StorePurchase(
    const std::string& linkOrderId, const std::string& productId, StoreCallback callback)
{
    Platform::Current().store->Purchase(linkOrderId, productId, ToStore(std::move(callback)));
}

void LinkPurchaseBridge::StoreRestore(StoreCallback callback)
{
    Platform::Current().store->Restore(ToStore(std::move(callback)));
}

void LinkPurchaseBridge::StoreConsume(const Delivery& delivery, StoreCallback callback)
{
    Platform::Current().store->Consume(delivery, ToStore(std::move(callback)));
}

void LinkPurchaseBridge::FetchProducts(const std::vector<std::string>& productIds, FetchProductsCallback callback)
{
    // ToStore doesn't fit here, as the callback also takes the products. They are passed on
    // whatever the result is.
    Platform::Current().store->FetchProducts(productIds,
        [callback = std::move(callback)](const StoreResult& result, const std::vector<StoreProduct>& found) {
            std::vector<ProductInfo> products;
            for (const StoreProduct& product : found) {
                // a negative price marks the product as invalid
                const double micros = Parse<double>(product.priceMicros).value_or(-1e6);
                // Prices come in millionths: "1990000" becomes 1.99. A text that isn't a number
                // becomes -1e6 / 1e6 = -1.
                products.push_back({product.id, product.title, product.price, micros / 1e6, product.description});
            }
            callback(LinkBridgeResult::Build(result.code, result.detail).ToLinkResult(), products);
        });
}

} // namespace ZumbrelLink
