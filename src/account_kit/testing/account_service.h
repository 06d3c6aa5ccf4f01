#pragma once
#include "account_kit/link_config.h"

#include "engine/json.h"
#include "engine/platform/loopback_http.h"

#include <map>
#include <set>

namespace ZumbrelLink {

/// A local account service for tests. It logs in, restores accounts and accepts receipts like the real one.
/// `http.Answer` replaces one of its responses. All its secrets begin with "s3cret".
class AccountService {
public:
    AccountService();
    engine::LoopbackHttp http;
    LinkConfig Config() const { return {.LinkAccessToken = "s3cret-access", .LinkBaseUrl = http.Url()}; }
    /// The paths of all requests, in order.
    std::vector<std::string> Asked() const;

    // Only access these members while no request is running.
    std::set<std::string> devices, restoreTokens{"s3cret-restore"};
    std::map<std::string, std::string> sessions; // session tokens, each with its device token
    engine::Json birthDate;                      // null when not registered
    bool isChild = false;
    std::set<std::string> orders, credited; // order ids
    // the path of requests that get lost before, or after, the service has processed them
    std::string lostRequest, lostAnswer;

private:
    engine::ServedAnswer Answer(const engine::ServedRequest& request);
    std::string NewSecret();
    int secrets = 0;
};

} // namespace ZumbrelLink
