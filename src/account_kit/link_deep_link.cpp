/*
 * Routes links that the device delivers to one of two callbacks, which are kept in the current
 * LinkWrapper. Setting and removing them both go through Accept, which turns delivery on with the
 * first callback and off with the last. A new initialisation brings a new wrapper and so starts
 * without callbacks.
 */
#include "account_kit/link_deep_link.h"

#include "account_kit/link_system_object.h"

#include "engine/text.h"

namespace ZumbrelLink {
namespace {

void OnAcceptDeepLink(LinkWrapper& kit, const std::string& url)
{
    std::vector<std::string_view> pieces = Split(url, "/");
    std::erase(pieces, "");
    const std::size_t count = pieces.size();
    if (kit.onAcceptLinkToken && count >= 2 && pieces[count - 2] == "restore") {
        // A copy, since the callback may replace or remove itself while it runs.
        const auto callback = kit.onAcceptLinkToken;
        callback(LinkDeepLink::TokenKind::RestoreToken, std::string(pieces.back()));
    } else if (const auto callback = kit.onAcceptUrl) {
        callback(url);
    } else {
        // Logs only the scheme and host, since the rest may contain a token.
        const std::size_t host = url.find("//");
        LinkSystem::Log(
            "Unhandled URL: " + url.substr(0, host == url.npos ? url.find(':') : url.find_first_of("/?#", host + 2)));
    }
}

/// Sets one of the two callbacks. The device only delivers links while at least one is set.
template <class Callback> void Accept(Callback LinkWrapper::* place, std::type_identity_t<Callback> callback)
{
    const auto kit = LinkSystemObject::Kit();
    (*kit).*place = std::move(callback);
    const bool wanted = kit->onAcceptUrl || kit->onAcceptLinkToken;
    // exchange stores the new state and returns the old one, so the bridge is only called on a
    // change.
    if (wanted == std::exchange(kit->acceptsLinks, wanted)) return;
    LinkDeepLinkBridge& bridge = *kit->context.DeepLinkBridge;
    if (wanted)
        bridge.AcceptDeepLink([kit](const std::string& url) { OnAcceptDeepLink(*kit, url); });
    else
        bridge.AcceptDeepLink();
}

} // namespace

void LinkDeepLink::AcceptUrl(AcceptUrlCallback callback)
{
    RequireCallback(callback);
    Accept(&LinkWrapper::onAcceptUrl, std::move(callback));
}
void LinkDeepLink::AcceptUrl() { Accept(&LinkWrapper::onAcceptUrl, {}); }

void LinkDeepLink::AcceptLinkToken(AcceptLinkTokenCallback callback)
{
    RequireCallback(callback);
    Accept(&LinkWrapper::onAcceptLinkToken, std::move(callback));
}
void LinkDeepLink::AcceptLinkToken() { Accept(&LinkWrapper::onAcceptLinkToken, {}); }

} // namespace ZumbrelLink
