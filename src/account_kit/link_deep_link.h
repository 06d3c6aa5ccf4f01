#pragma once
#include <functional>
#include <string>

namespace ZumbrelLink {

/// Links that open the game. A link that ends in "restore/" and a token moves an account to this device; all others are
/// for the game. Each kind has one callback. Set them again after another initialisation of the kit.
class LinkDeepLink {
public:
    enum class TokenKind { RestoreToken };
    using AcceptUrlCallback = std::function<void(const std::string& url)>;
    using AcceptLinkTokenCallback = std::function<void(TokenKind kind, const std::string& token)>;

    static void AcceptUrl(AcceptUrlCallback callback);
    static void AcceptUrl(); // removes the callback
    static void AcceptLinkToken(AcceptLinkTokenCallback callback);
    static void AcceptLinkToken();
};

} // namespace ZumbrelLink
