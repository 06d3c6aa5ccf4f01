#pragma once
#include "account_kit/link_web_api_request.h"

namespace ZumbrelLink {

/// The account service's requests for accounts. Tokens and codes are opaque texts, and never empty in a successful
/// answer.
class LinkAuthAPI {
public:
    using TextCallback = LinkAPICallback<std::string>;
    struct PasswordBackup {
        std::string userPassword, generatedPassword;
    };
    explicit LinkAuthAPI(LinkConfig config) : config(std::move(config)) {}

    // These functions return a device token, which gives a device access to the account.
    void CreateLinkDeviceToken(TextCallback callback) const;
    void ConsumeLinkRestoreToken(const std::string& linkRestoreToken, TextCallback callback) const;
    void RestoreWithEmailBackup(const std::string& linkSessionToken, const std::string& email, const std::string& code,
        TextCallback callback) const;
    void RestoreWithPasswordBackup(const std::string& linkSessionToken, const std::string& userPassword,
        const std::string& generatedPassword, TextCallback callback) const;

    // These functions return a session token, which the game servers accept.
    void CreateLinkSession(const std::string& linkDeviceToken, TextCallback callback) const;
    void ConsumeLinkLoginToken(const std::string& linkLoginToken, TextCallback callback) const;

    /// Returns an export token, with which the account can be moved to another device.
    void CreateLinkExportToken(const std::string& linkSessionToken, TextCallback callback) const;
    /// Returns the registered address, or an empty text.
    void ShowEmailBackup(const std::string& linkSessionToken, TextCallback callback) const;
    /// Returns the passcode that is needed together with the address.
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
