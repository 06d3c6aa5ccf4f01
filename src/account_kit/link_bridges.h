#pragma once
#include "account_kit/link_config.h"
#include "account_kit/link_result.h"

#include "engine/event.h"

namespace ZumbrelLink {

// The ways from the kit to the device it runs on. A LinkContext can bring its own.

/// What the device remembers of the player's account. Failures throw LinkInternalException.
class LinkAuthBridge {
public:
    virtual ~LinkAuthBridge() = default;
    /// Tells this installation from others.
    virtual std::string GetIdfv();
    /// The key to the account on this device; empty when there is none.
    virtual std::string GetLinkDeviceToken();
    virtual void SetLinkDeviceToken(const std::string& linkDeviceToken);
};

/// What another program hands over when it starts the game. On phones, nothing.
class LinkEnvironmentBridge {
public:
    virtual ~LinkEnvironmentBridge() = default;
    /// Opens a session without the device's own account.
    virtual std::string LinkLoginToken() { return {}; }
};

/// Addresses that open the game.
class LinkDeepLinkBridge {
public:
    using AcceptDeepLinkCallback = std::function<void(const std::string& url)>;
    virtual ~LinkDeepLinkBridge() = default;
    /// The callback takes the place of an earlier one; none stops them.
    virtual void AcceptDeepLink(AcceptDeepLinkCallback callback = {});
};

/// The device's log.
class LinkLoggerBridge {
public:
    virtual ~LinkLoggerBridge() { SetNativeLogListenerEnabled(false); }
    virtual void NativeLog(const std::string& message);
    /// Whether the kit's log listeners hear of the device's own lines too.
    bool NativeLogListenerEnabled() const { return listener != 0; }
    void SetNativeLogListenerEnabled(bool enabled);

private:
    int listener = 0;
};

/// The device's store. Every request is answered once, later. What a purchase or a restore brings is told before that.
class LinkPurchaseBridge : public Tracked {
public:
    using StoreCallback = std::function<void(const LinkBridgeResult&)>;
    using FetchProductsCallback = std::function<void(const LinkResult&, const std::vector<ProductInfo>&)>;
    virtual ~LinkPurchaseBridge() = default;
    /// One for the whole process, so that a payment keeps its store when the kit is set up for another world.
    static std::shared_ptr<LinkPurchaseBridge> OfDevice();

    Event<const Delivery&> OnResumeDelivery;
    /// May be called again.
    virtual void Initialize(const LinkConfig& linkConfig, StoreCallback callback);
    virtual std::string GetStoreType();
    virtual void CheckStoreAvailable(StoreCallback callback);
    virtual void StorePurchase(const std::string& linkOrderId, const std::string& productId, StoreCallback callback);
    virtual void StoreRestore(StoreCallback callback);
    virtual void StoreConsume(const Delivery& delivery, StoreCallback callback);
    virtual void FetchProducts(const std::vector<std::string>& productIds, FetchProductsCallback callback);
};

/// All that an initialisation of the kit works with.
struct LinkContext {
    LinkConfig Config;
    std::shared_ptr<LinkAuthBridge> AuthBridge = std::make_shared<LinkAuthBridge>();
    std::shared_ptr<LinkPurchaseBridge> PurchaseBridge = LinkPurchaseBridge::OfDevice();
    std::shared_ptr<LinkDeepLinkBridge> DeepLinkBridge = std::make_shared<LinkDeepLinkBridge>();
    std::shared_ptr<LinkEnvironmentBridge> EnvBridge = std::make_shared<LinkEnvironmentBridge>();
    std::shared_ptr<LinkLoggerBridge> LoggerBridge = std::make_shared<LinkLoggerBridge>();
};

} // namespace ZumbrelLink
