#pragma once
#include "account_kit/link_config.h"

#include "engine/event.h"

#include <string>
#include <string_view>

namespace ZumbrelLink {

struct LinkContext;

/// The kit as a whole: what it is set up with, its switches and its log. Accounts are LinkAuth's, purchases
/// LinkPurchase's, links from outside LinkDeepLink's.
class LinkSystem {
public:
    static constexpr std::string_view LinkSDKVersion = "8.2.3";

    /// May be called again, say for another world: the session then ends, while a payment that runs goes on.
    /// Throws LinkException while the log still has lines for its listeners; a frame later it works.
    static void Initialize(const LinkConfig& config);
    static void Initialize(LinkContext context);
    /// What it was set up with last; all empty before that.
    static LinkConfig Config();

    static inline bool DebugEnabled = false;
    // These two work only while DebugEnabled is on.
    static inline bool SendReceiptEnabled = true;
    static inline bool ConsumeEnabled = true;
    static inline bool LogAPIEnabled = false; // requests and answers, with their secrets hidden

    /// The kit's log, written while DebugEnabled is on. No token, password or receipt may be in it.
    static void Log(const std::string& message);
    static constexpr std::string_view logPrefix = "[LINKLIB_Tzemvo] "; // of its lines in the client's log
    /// Told later in the frame or in the next one.
    static inline engine::Event<const std::string&> logListeners;
    static void InvokeLogListeners(const std::string& message);
};

/// What a log shows in the place of a secret.
constexpr std::string_view hiddenSecret = "-hidden-";

} // namespace ZumbrelLink
