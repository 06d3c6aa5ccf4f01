#pragma once
#include <string>
#include <vector>

namespace ZumbrelLink {

/// Where the account service is and who asks it. Also a JSON record.
struct LinkConfig {
    std::string LinkAccessToken; // sent with every request
    std::string LinkBaseUrl;     // the paths of requests are added to it
    /// Pages that the game opens: the one that an export token is added to, and the one to restore an account in the
    /// game.
    std::vector<std::string> LinkExportUrls;
    std::string Base64PublicKey;       // of the store
    bool EnableDeviceTracking = false; // requests tell which installation they come from

    bool operator==(const LinkConfig&) const = default;
    void Fields(auto& f)
    {
        f("LinkAccessToken", LinkAccessToken), f("LinkBaseUrl", LinkBaseUrl), f("LinkExportUrls", LinkExportUrls),
            f("Base64PublicKey", Base64PublicKey), f("EnableDeviceTracking", EnableDeviceTracking);
    }
};

} // namespace ZumbrelLink
