#pragma once
#include <string>
#include <vector>

namespace ZumbrelLink {

/// The address of the account service, and how the client identifies itself there. Also read from JSON.
struct LinkConfig {
    std::string LinkAccessToken; // sent with every request
    std::string LinkBaseUrl;     // the paths of requests are appended to it
    /// Web pages that the game opens: the first one gets an export token appended; the second one is for restoring an
    /// account in the game.
    std::vector<std::string> LinkExportUrls;
    std::string Base64PublicKey;       // the store's public key
    bool EnableDeviceTracking = false; // whether requests contain an identifier of this installation

    bool operator==(const LinkConfig&) const = default;
    void Fields(auto& f)
    {
        f("LinkAccessToken", LinkAccessToken), f("LinkBaseUrl", LinkBaseUrl), f("LinkExportUrls", LinkExportUrls),
            f("Base64PublicKey", Base64PublicKey), f("EnableDeviceTracking", EnableDeviceTracking);
    }
};

} // namespace ZumbrelLink
