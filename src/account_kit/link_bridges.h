#pragma once
#include "account_kit/link_config.h"
#include "account_kit/link_result.h"

#include "engine/event.h"

namespace ZumbrelLink {

// Interfaces between the kit and the device. A LinkContext can replace each of them.

/// What the device stores about the player's account. Failures throw LinkInternalException.
class LinkAuthBridge {
public:
    virtual ~LinkAuthBridge() = default;
    /// An identifier of this installation.
    virtual std::string GetIdfv();
    /// The device token, or an empty text.
    virtual std::string GetLinkDeviceToken();
    virtual void SetLinkDeviceToken(const std::string& linkDeviceToken);
};

/// Values passed by the program that has started the game, such as a launcher. Phones have none.
class LinkEnvironmentBridge {
public:
    virtual ~LinkEnvironmentBridge() = default;
    /// A token that opens a session without the device's own account; empty when there is none.
    virtual std::string LinkLoginToken() { return {}; }
};

/// Links that open the game.
class LinkDeepLinkBridge {
public:
    using AcceptDeepLinkCallback = std::function<void(const std::string& url)>;
    virtual ~LinkDeepLinkBridge() = default;
    /// Replaces the previous callback. After an empty one, no more links are delivered.
    virtual void AcceptDeepLink(AcceptDeepLinkCallback callback = {});
};

/// The device's log.
class LinkLoggerBridge {
public:
    virtual ~LinkLoggerBridge() { SetNativeLogListenerEnabled(false); }
    virtual void NativeLog(const std::string& message);
    /// Whether the kit's log listeners also get the client's own log lines.
    bool NativeLogListenerEnabled() const { return listener != 0; }
    void SetNativeLogListenerEnabled(bool enabled);

private:
    int listener = 0;
};

/// The device's store. Callbacks are called once, later. OnResumeDelivery is raised before them, for each purchase that
/// the request brings.
class LinkPurchaseBridge : public Tracked {
public:
    using StoreCallback = std::function<void(const LinkBridgeResult&)>;
    using FetchProductsCallback = std::function<void(const LinkResult&, const std::vector<ProductInfo>&)>;
    virtual ~LinkPurchaseBridge() = default;
    /// A single instance for the process, so that a running payment keeps its store when the kit is initialised again.
    static std::shared_ptr<LinkPurchaseBridge> OfDevice();

    Event<const Delivery&> OnResumeDelivery;
    /// May be called repeatedly.
    virtual void Initialize(const LinkConfig& linkConfig, StoreCallback callback);
    virtual std::string GetStoreType();
    virtual void CheckStoreAvailable(StoreCallback callback);
    virtual void StorePurchase(const std::string& linkOrderId, const std::string& productId, StoreCallback callback);
    virtual void StoreRestore(StoreCallback callback);
    virtual void StoreConsume(const Delivery& delivery, StoreCallback callback);
    virtual void FetchProducts(const std::vector<std::string>& productIds, FetchProductsCallback callback);
};

/// The configuration and device interfaces of one initialisation of the kit.
struct LinkContext {
    LinkConfig Config;
    std::shared_ptr<LinkAuthBridge> AuthBridge = std::make_shared<LinkAuthBridge>();
    std::shared_ptr<LinkPurchaseBridge> PurchaseBridge = LinkPurchaseBridge::OfDevice();
    std::shared_ptr<LinkDeepLinkBridge> DeepLinkBridge = std::make_shared<LinkDeepLinkBridge>();
    std::shared_ptr<LinkEnvironmentBridge> EnvBridge = std::make_shared<LinkEnvironmentBridge>();
    std::shared_ptr<LinkLoggerBridge> LoggerBridge = std::make_shared<LinkLoggerBridge>();
};

} // namespace ZumbrelLink
