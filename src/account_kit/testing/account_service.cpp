/*
 * Answers HTTP requests by path from sets held in memory, so that a client can be followed from
 * its device token through a session to a credited order. The access token is checked before any
 * path. A session opened by /auth/sessions needs a known device, orders need a known session, and
 * a receipt needs a known order. The paths in lostRequest and lostAnswer get a cut answer, before
 * or after this state has changed.
 */
#include "account_kit/testing/account_service.h"

namespace ZumbrelLink {

using engine::Json;

AccountService::AccountService()
{
    http.Answer("/", [this](const engine::ServedRequest& request) {
        // A lost request never reaches Answer, so it creates no token or order. A lost answer does
        // its work first: a receipt sent again afterwards gets "ok" instead of "created".
        engine::ServedAnswer answer =
            request.path == lostRequest ? engine::ServedAnswer{.body = "{}"} : Answer(request);
        if (request.path == lostRequest || request.path == lostAnswer) answer.fault = engine::ServedAnswer::Fault::Cut;
        return answer;
    });
}

std::vector<std::string> AccountService::Asked() const
{
    std::vector<std::string> paths;
    for (const auto& request : http.Requests()) paths.push_back(request.path);
    return paths;
}

/// Skips tokens that a test has put into `devices`.
std::string AccountService::NewSecret()
{
    std::string secret;
    do secret = "s3cret-" + std::to_string(++secrets);
    while (devices.contains(secret));
    return secret;
}

engine::ServedAnswer AccountService::Answer(const engine::ServedRequest& request)
{
    const Json body = request.body.empty() ? Json() : Json::Parse(request.body);
    const auto answer = [](Json::Object members) { return engine::ServedAnswer{.body = Json(members).Dump()}; };
    const auto refuse = [](const char* error) {
        return engine::ServedAnswer{.status = 403, .body = Json(Json::Object{{"error", error}}).Dump()};
    };
    const auto newDevice = [&] { return answer({{"link_device_token", *devices.insert(NewSecret()).first}}); };

    if (request.Header("Authorization") != "Bearer s3cret-access") return refuse("unauthorized_client");
    if (request.path == "/auth/devices") return newDevice();
    if (request.path == "/auth/restore_tokens/consume") {
        // The erase returns how many entries it removed, so each restore token works once and is
        // refused the second time.
        const bool isFresh = restoreTokens.erase(body["link_restore_token"].Text()) > 0;
        return isFresh ? newDevice() : refuse("auth/action_token_already_used");
    }
    // Only /auth/sessions is checked for a known device; a login token goes straight to the next
    // condition.
    if (request.path == "/auth/sessions" && !devices.contains(body["link_device_token"].Text()))
        return refuse("auth/device_revoked");
    if (request.path == "/auth/sessions" || request.path == "/auth/login_tokens/consume")
        return answer(
            {{"link_session_token", sessions.emplace(NewSecret(), body["link_device_token"].Text()).first->first}});

    if (request.path == "/purchase/status") return answer({{"enabled", true}});
    // There is no return here: after storing the year, the request falls through to the next
    // condition, which answers it.
    if (request.path == "/purchase/ages") birthDate = body["year"];
    if (request.path.starts_with("/purchase/ages"))
        return birthDate.IsNull() ? refuse("purchase/birth_date_not_registered") : answer({{"child", isChild}});
    // From here on a known session is needed, so an unknown path without one gets "invalid_token",
    // not "not_found".
    if (!sessions.contains(body["link_session_token"].Text())) return refuse("invalid_token");
    if (request.path == "/purchase/orders/identifier") {
        // The ids count up from "order-1" and stay unique as long as nothing is removed from the
        // set.
        const std::string order = "order-" + std::to_string(orders.size() + 1);
        orders.insert(order);
        return answer({{"link_order_id", order}});
    }
    if (request.path == "/purchase/orders") {
        const std::string& order = body["link_order_id"].Text();
        if (!orders.contains(order) || body["receipt"].Text().empty()) return refuse("purchase/incorrect");
        // The second delivery of a receipt for the same order inserts nothing and is answered with
        // "ok".
        const bool isNew = credited.insert(order).second;
        return answer({{"result", isNew ? "created" : "ok"}, {"purchased", Json::Object{{"points", 100}}}});
    }
    return refuse("not_found");
}

} // namespace ZumbrelLink
