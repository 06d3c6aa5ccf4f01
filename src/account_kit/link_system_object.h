#pragma once
#include "account_kit/link_auth.h"
#include "account_kit/link_auth_api.h"
#include "account_kit/link_bridges.h"
#include "account_kit/link_deep_link.h"
#include "account_kit/link_system.h"
#include "account_kit/purchases/link_purchase_api.h"

#include "core/common.h"

#include "engine/component.h"
#include "engine/log.h"

#include <deque>

namespace ZumbrelLink {

/// The state of one initialisation of the kit. Operations keep using the one with which they have started.
struct LinkWrapper {
    explicit LinkWrapper(LinkContext newContext) : context(std::move(newContext)) {}
    const LinkContext context;
    const LinkAuthAPI authAPI{context.Config};
    const LinkPurchaseAPI purchaseAPI{context.Config};
    std::string LinkSessionToken; // not stored on the device; empty before the login
    const std::string& RequireSessionToken() const
    {
        if (LinkSessionToken.empty()) throw LinkSessionTokenNotFoundException();
        return LinkSessionToken;
    }
    std::vector<LinkAuth::LoginToLinkServerCallback> loginCallbacks; // set while a login is running
    bool isPurchaseInitialized = false;
    LinkDeepLink::AcceptUrlCallback onAcceptUrl;
    LinkDeepLink::AcceptLinkTokenCallback onAcceptLinkToken;
    bool acceptsLinks = false;
};

void RequireCallback(const auto& callback)
{
    if (!callback) throw Error(ErrorKind::Argument, "Callback must not be null.");
}

/// The kit's scene object, which survives a change of scene. None before the first initialisation.
class LinkSystemObject final : public Component, public yondel::MonoInstance<LinkSystemObject> {
public:
    /// The current initialisation. Throws LinkException when there is none.
    static std::shared_ptr<LinkWrapper> Kit();
    /// Returns the current initialisation, after checking that the operation's callback isn't empty.
    static std::shared_ptr<LinkWrapper> KitFor(const auto& callback)
    {
        RequireCallback(callback);
        return Kit();
    }

    /// Runs the action later in this frame or in the next one. Main thread only.
    void PostAction(std::function<void()> action) { postActions.push_back(std::move(action)); }

    /// The payment that is running, whichever initialisation has started it.
    Running payment;
    /// A device token that the device has failed to store, and the restore token for which it was received.
    struct {
        std::string deviceToken, restoreToken;
    } unsaved;

private:
    friend class LinkSystem;
    void OnCreate() override { SetInstance(*this); }
    void OnUpdate() override;
    std::shared_ptr<LinkWrapper> kit;
    std::deque<std::function<void()>> postActions;
};

/// Returns the result of an operation; a failure when it throws.
template <class Outcome> RoutineOf<Outcome> OrFailure(RoutineOf<Outcome> steps)
{
    std::string error;
    try {
        co_return co_await steps;
    } catch (...) {
        error = CurrentErrorText();
    }
    using Code = decltype(std::declval<Outcome>().result.Code());
    co_return Outcome{{Code::Failure, LinkBridgeResult(LinkBridgeErrorCode::UNKNOWN, error)}};
}

} // namespace ZumbrelLink
