#pragma once
#include <functional>
#include <string>

namespace ZumbrelLink {

/// Links that open the game. One that ends in "restore/" and a token brings an account to this device; every other one
/// is the game's own affair. Each kind has one callback, for the present initialisation of the kit.
class LinkDeepLink {
public:
    enum class TokenKind { RestoreToken };
    using AcceptUrlCallback = std::function<void(const std::string& url)>;
    using AcceptLinkTokenCallback = std::function<void(TokenKind kind, const std::string& token)>;

    static void AcceptUrl(AcceptUrlCallback callback);
    static void AcceptUrl(); // no longer
    static void AcceptLinkToken(AcceptLinkTokenCallback callback);
    static void AcceptLinkToken();
};

} // namespace ZumbrelLink
