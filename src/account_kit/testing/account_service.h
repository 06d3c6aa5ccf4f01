#pragma once
#include "account_kit/link_config.h"

#include "engine/json.h"
#include "engine/platform/loopback_http.h"

#include <map>
#include <set>

namespace ZumbrelLink {

/// An account service on this machine, for tests: it logs in, restores accounts and takes receipts as the real one
/// does. `http.Answer` puts another answer in the place of one of its own. All its secrets begin with "s3cret".
class AccountService {
public:
    AccountService();
    engine::LoopbackHttp http;
    LinkConfig Config() const { return {.LinkAccessToken = "s3cret-access", .LinkBaseUrl = http.Url()}; }
    /// The paths that were asked for, in order.
    std::vector<std::string> Asked() const;

    // To be used only while no request runs.
    std::set<std::string> devices, restoreTokens{"s3cret-restore"};
    std::map<std::string, std::string> sessions; // with the device that each belongs to
    engine::Json birthDate; // null: not registered
    bool isChild = false;
    std::set<std::string> orders, credited; // by order id
    std::string lostRequest, lostAnswer;    // the path of requests that get lost on their way, or on the way back

private:
    engine::ServedAnswer Answer(const engine::ServedRequest& request);
    std::string NewSecret();
    int secrets = 0;
};

} // namespace ZumbrelLink
