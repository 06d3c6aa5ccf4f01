#pragma once
#include "account_kit/link_web_api_request.h"

namespace ZumbrelLink {

/// The account service's requests about accounts. Tokens and codes are opaque texts; a success always has the one that
/// was asked for.
class LinkAuthAPI {
public:
    using TextCallback = LinkAPICallback<std::string>;
    struct PasswordBackup {
        std::string userPassword, generatedPassword;
    };
    explicit LinkAuthAPI(LinkConfig config) : config(std::move(config)) {}

    // These answer a device token, the key to an account on one device.
    void CreateLinkDeviceToken(TextCallback callback) const;
    void ConsumeLinkRestoreToken(const std::string& linkRestoreToken, TextCallback callback) const;
    void RestoreWithEmailBackup(const std::string& linkSessionToken, const std::string& email, const std::string& code,
        TextCallback callback) const;
    void RestoreWithPasswordBackup(const std::string& linkSessionToken, const std::string& userPassword,
        const std::string& generatedPassword, TextCallback callback) const;

    // These answer a session token, which the game servers take.
    void CreateLinkSession(const std::string& linkDeviceToken, TextCallback callback) const;
    void ConsumeLinkLoginToken(const std::string& linkLoginToken, TextCallback callback) const;

    /// Answers an export token, which takes the account to another device.
    void CreateLinkExportToken(const std::string& linkSessionToken, TextCallback callback) const;
    /// Answers the registered address; empty when there is none.
    void ShowEmailBackup(const std::string& linkSessionToken, TextCallback callback) const;
    /// Answers the pass code that is needed besides the address.
    void CreateEmailBackup(const std::string& linkSessionToken, const std::string& email, TextCallback callback) const;
    void RegenerateEmailBackup(const std::string& linkSessionToken, TextCallback callback) const;
    void DeleteEmailBackup(const std::string& linkSessionToken, LinkWebAPIRequest::Callback callback) const;
    void RegisterPasswordBackup(const std::string& linkSessionToken, const std::string& userPassword,
        LinkAPICallback<PasswordBackup> callback) const;

private:
    void Ask(std::string_view endpoint, Json::Object param, std::string answer, TextCallback callback) const;
    const LinkConfig config;
};

} // namespace ZumbrelLink
