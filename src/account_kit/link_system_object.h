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

/// One initialisation of the kit. What was begun with it goes on with it after the next one.
struct LinkWrapper {
    explicit LinkWrapper(LinkContext newContext) : context(std::move(newContext)) {}
    const LinkContext context;
    const LinkAuthAPI authAPI{context.Config};
    const LinkPurchaseAPI purchaseAPI{context.Config};
    std::string LinkSessionToken; // of this run only; empty before the login
    const std::string& RequireSessionToken() const
    {
        if (LinkSessionToken.empty()) throw LinkSessionTokenNotFoundException();
        return LinkSessionToken;
    }
    std::vector<LinkAuth::LoginToLinkServerCallback> loginCallbacks; // while a login runs
    bool isPurchaseInitialized = false;
    LinkDeepLink::AcceptUrlCallback onAcceptUrl;
    LinkDeepLink::AcceptLinkTokenCallback onAcceptLinkToken;
    bool acceptsLinks = false;
};

void RequireCallback(const auto& callback)
{
    if (!callback) throw Error(ErrorKind::Argument, "Callback must not be null.");
}

/// The kit's place among the scene's objects, over all scenes. None before the first initialisation.
class LinkSystemObject final : public Component, public yondel::MonoInstance<LinkSystemObject> {
public:
    /// The present initialisation. Throws LinkException when there is none.
    static std::shared_ptr<LinkWrapper> Kit();
    /// For an operation that answers by this callback.
    static std::shared_ptr<LinkWrapper> KitFor(const auto& callback)
    {
        RequireCallback(callback);
        return Kit();
    }

    /// Runs later in the frame or in the next one; not from other threads.
    void PostAction(std::function<void()> action) { postActions.push_back(std::move(action)); }

    /// The payment that runs, for whichever initialisation.
    Running payment;
    /// The key to an account that the device has failed to store, and the restore token that it was given for.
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

/// What the steps of an operation lead to; a failure when one of them throws.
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
