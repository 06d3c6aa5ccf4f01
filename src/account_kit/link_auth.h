#pragma once
#include "account_kit/link_result.h"

namespace ZumbrelLink {

/// The player's account at the account service. The device stores a device token, which identifies the account; logging
/// in with it opens a session. Callbacks are called once, in a later frame. Functions that need a session throw
/// LinkSessionTokenNotFoundException before the login.
class LinkAuth {
public:
    using LoginToLinkServerCallback = std::function<void(const LinkLoginResult&, const std::string& linkSessionToken)>;
    using RestoreLinkAccountCallback =
        std::function<void(const LinkRestoreAccountResult&, const std::string& linkDeviceToken)>;
    using CreateLinkExportTokenCallback = std::function<void(const LinkResult&, const std::string& linkExportToken)>;
    using ShowEmailBackupCallback = std::function<void(const LinkResult&, bool isRegistered, const std::string& email)>;
    using CreateEmailBackupCallback = std::function<void(const LinkEmailBackupResult&, const std::string& passcode)>;
    using RegenerateEmailBackupCallback = std::function<void(const LinkResult&, const std::string& passcode)>;
    using DeleteEmailBackupCallback = std::function<void(const LinkResult&)>;
    using RegisterPasswordBackupCallback = std::function<void(
        const LinkPasswordBackupResult&, const std::string& userPassword, const std::string& generatedPassword)>;

    /// Creates an account if the device has none. A call during a running login gets the same result. A revoked device
    /// keeps its token until ClearLinkDeviceToken.
    static void LoginToLinkServer(LoginToLinkServerCallback callback);
    /// Replaces the device's account by a new one and logs in. If that fails, nothing changes.
    static void ReplaceLinkAccount(LoginToLinkServerCallback callback);
    static std::string GetLinkSessionToken(); // empty before the login
    static std::string GetLinkDeviceToken();
    /// If the device has failed to store the account's token, tries again. Returns false when that fails, too: until
    /// the token is stored, no login succeeds.
    static bool CanStoreLinkDeviceToken();
    static void ClearLinkSessionToken();
    static void ClearLinkDeviceToken();

    // These functions replace the device's account by an existing one. That ends the session, so log in again
    // afterwards.
    static void RestoreLinkAccountWithToken(const std::string& linkRestoreToken, RestoreLinkAccountCallback callback);
    static void RestoreLinkAccountWithEmailBackup(
        const std::string& email, const std::string& passcode, RestoreLinkAccountCallback callback);
    static void RestoreWithPasswordBackup(
        const std::string& userPassword, const std::string& generatedPassword, RestoreLinkAccountCallback callback);

    // These functions need a session.
    static void CreateLinkExportToken(CreateLinkExportTokenCallback callback);
    static void ShowEmailBackup(ShowEmailBackupCallback callback);
    static void CreateEmailBackup(const std::string& email, CreateEmailBackupCallback callback);
    static void RegenerateEmailBackup(RegenerateEmailBackupCallback callback);
    static void DeleteEmailBackup(DeleteEmailBackupCallback callback);
    static void RegisterPasswordBackup(const std::string& userPassword, RegisterPasswordBackupCallback callback);
};

} // namespace ZumbrelLink
