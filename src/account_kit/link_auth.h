#pragma once
#include "account_kit/link_result.h"

namespace ZumbrelLink {

/// The player's account at the account service. A device token, which the device remembers, is the key to it; the login
/// opens a session with it. Callbacks come once, in a later frame. Those after the login need its session and throw
/// LinkSessionTokenNotFoundException without one.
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

    /// Makes an account when the device has none. While a login runs, a further one waits for its result. A device that
    /// was revoked keeps its token until ClearLinkDeviceToken.
    static void LoginToLinkServer(LoginToLinkServerCallback callback);
    /// A new account takes the place of the device's own, and is logged in. When that fails, all stays as it was.
    static void ReplaceLinkAccount(LoginToLinkServerCallback callback);
    static std::string GetLinkSessionToken(); // empty before the login
    static std::string GetLinkDeviceToken();
    /// True while the device can't store its new account. Nobody gets in before it can.
    static bool IsLinkDeviceTokenUnsaved();
    static void ClearLinkSessionToken();
    static void ClearLinkDeviceToken();

    // Another account takes the place of the device's own. The session ends: log in again.
    static void RestoreLinkAccountWithToken(const std::string& linkRestoreToken, RestoreLinkAccountCallback callback);
    static void RestoreLinkAccountWithEmailBackup(
        const std::string& email, const std::string& passcode, RestoreLinkAccountCallback callback);
    static void RestoreWithPasswordBackup(
        const std::string& userPassword, const std::string& generatedPassword, RestoreLinkAccountCallback callback);

    // After the login.
    static void CreateLinkExportToken(CreateLinkExportTokenCallback callback);
    static void ShowEmailBackup(ShowEmailBackupCallback callback);
    static void CreateEmailBackup(const std::string& email, CreateEmailBackupCallback callback);
    static void RegenerateEmailBackup(RegenerateEmailBackupCallback callback);
    static void DeleteEmailBackup(DeleteEmailBackupCallback callback);
    static void RegisterPasswordBackup(const std::string& userPassword, RegisterPasswordBackupCallback callback);
};

} // namespace ZumbrelLink
