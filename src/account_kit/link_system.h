#pragma once
#include "account_kit/link_config.h"

#include "engine/event.h"

#include <string>
#include <string_view>

namespace ZumbrelLink {

struct LinkContext;

/// Initialisation, debug switches and log of the kit. See LinkAuth for accounts, LinkPurchase for purchases, and
/// LinkDeepLink for links that open the game.
class LinkSystem {
public:
    static constexpr std::string_view LinkSDKVersion = "8.2.3";

    /// Can be called again, for example for another world. That ends the session, but not a running payment. Throws
    /// LinkException while log lines or callbacks still wait for the next frame; after that it succeeds.
    static void Initialize(const LinkConfig& config);
    static void Initialize(LinkContext context);
    /// The configuration of the last initialisation; empty before the first one.
    static LinkConfig Config();

    static inline bool DebugEnabled = false;
    // These two switches only have an effect while DebugEnabled is on.
    static inline bool SendReceiptEnabled = true;
    static inline bool ConsumeEnabled = true;
    static inline bool LogAPIEnabled = false; // logs requests and responses; secrets are hidden

    /// Writes to the kit's log while DebugEnabled is on. The message must not contain a token, password or receipt.
    static void Log(const std::string& message);
    static constexpr std::string_view logPrefix = "[LINKLIB_Tzemvo] "; // marks the kit's lines in the client's log
    /// Raised later in the same frame or in the next one.
    static inline engine::Event<const std::string&> logListeners;
    static void InvokeLogListeners(const std::string& message);
};

/// Replaces secrets in logs.
constexpr std::string_view hiddenSecret = "-hidden-";

} // namespace ZumbrelLink
