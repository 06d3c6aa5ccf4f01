/*
 * Logs the player in and restores accounts by way of two tokens: the device token, which the
 * AuthBridge stores and which leads to the account, and the session token, which the LinkWrapper
 * holds for later requests. A login turns the stored device token into a session, and creates a
 * device token first if there is none. A restore fetches another device token, stores it and
 * clears the session token, so that a new login has to follow. A device token that could not be
 * stored waits in unsaved of LinkSystemObject, and DeviceToken stores it before it reads from the
 * bridge.
 */
#include "account_kit/link_auth.h"

#include "account_kit/link_system_object.h"

namespace ZumbrelLink {
namespace {

using Kit = std::shared_ptr<LinkWrapper>;
using TokenAnswer = LinkAPIAnswer<std::string>;
using API = LinkAPIErrorCode;

/// If the device can't store the token, it is kept in memory and stored on next use: without it the account is lost.
void StoreDeviceToken(LinkWrapper& kit, const std::string& deviceToken, const std::string& restoreToken = {})
{
    auto& unsaved = LinkSystemObject::GetInstance()->unsaved;
    // Set before the attempt and cleared after it: if SetLinkDeviceToken throws, the last line is
    // skipped and both tokens stay here.
    unsaved = {deviceToken, restoreToken};
    kit.context.AuthBridge->SetLinkDeviceToken(deviceToken);
    unsaved = {};
}

// Throws if the waiting token can't be stored now either, so that nobody goes on with the older
// one that the bridge still has.
std::string DeviceToken(LinkWrapper& kit)
{
    if (const auto unsaved = LinkSystemObject::GetInstance()->unsaved; !unsaved.deviceToken.empty())
        StoreDeviceToken(kit, unsaved.deviceToken, unsaved.restoreToken);
    return kit.context.AuthBridge->GetLinkDeviceToken();
}

struct Session {
    LinkLoginResult result;
    std::string token{};
};

// Takes the kit by value, so that the routine owns a share of it while it waits.
RoutineOf<Session> OpenSession(Kit kit)
{
    Answer<TokenAnswer> session;
    if (const std::string loginToken = kit->context.EnvBridge->LinkLoginToken(); !loginToken.empty()) {
        kit->authAPI.ConsumeLinkLoginToken(loginToken, session.Callback());
        const TokenAnswer opened = co_await session;
        co_return Session{ResultOf<LinkLoginResultCode>(opened.result), opened.value};
    }
    std::string deviceToken = DeviceToken(*kit);
    if (deviceToken.empty()) {
        Answer<TokenAnswer> created;
        kit->authAPI.CreateLinkDeviceToken(created.Callback());
        const TokenAnswer device = co_await created;
        if (!device.result.IsSuccess()) co_return Session{ResultOf<LinkLoginResultCode>(device.result)};
        // Read again after the wait. If storing fails below, the exception ends this login, but
        // the token waits in unsaved, and the next login uses it instead of creating another
        // account.
        deviceToken = DeviceToken(*kit);
        // The player may have restored an account meanwhile; that one is kept.
        if (deviceToken.empty()) StoreDeviceToken(*kit, deviceToken = device.value);
    }
    kit->authAPI.CreateLinkSession(deviceToken, session.Callback());
    // A restore during this wait shows in the tokens: if the session was asked for with d1 and the
    // device now has d2, all starts over with d2, and the session of d1 is dropped.
    const TokenAnswer opened = co_await session;
    // The device's account has changed meanwhile, so this session belongs to the previous one.
    if (DeviceToken(*kit) != deviceToken) co_return co_await OpenSession(kit);
    co_return Session{
        ResultOf<LinkLoginResultCode>(opened.result, {{API::AUTH_DEVICE_REVOKED, LinkLoginResultCode::DeviceRevoked}}),
        opened.value};
}

// Leaves the current account alone until the new one has a session: if either request fails,
// nothing is stored.
RoutineOf<Session> OpenNewAccount(Kit kit)
{
    Answer<TokenAnswer> created, session;
    kit->authAPI.CreateLinkDeviceToken(created.Callback());
    const TokenAnswer device = co_await created;
    if (!device.result.IsSuccess()) co_return Session{ResultOf<LinkLoginResultCode>(device.result)};
    kit->authAPI.CreateLinkSession(device.value, session.Callback());
    const TokenAnswer opened = co_await session;
    if (opened.result.IsSuccess()) {
        // Not done through StoreDeviceToken: if this throws, the new token is not put into unsaved
        // for a later attempt.
        kit->context.AuthBridge->SetLinkDeviceToken(device.value);
        // An older token still waiting here would replace the new one at the next call of
        // DeviceToken.
        LinkSystemObject::GetInstance()->unsaved = {};
    }
    co_return Session{ResultOf<LinkLoginResultCode>(opened.result), opened.value};
}

Routine Replace(Kit kit, LinkAuth::LoginToLinkServerCallback callback)
{
    const Session session = co_await OrFailure(OpenNewAccount(kit));
    // Set before the callback, which may already make requests that need it. After a failure the
    // earlier session token stays.
    if (session.result.IsSuccess()) kit->LinkSessionToken = session.token;
    callback(session.result, session.token);
}

Routine Login(Kit kit)
{
    co_await NextFrame(); // callbacks are never called during LoginToLinkServer
    const Session session = co_await OrFailure(OpenSession(kit));
    if (session.result.IsSuccess()) kit->LinkSessionToken = session.token;
    // The list is emptied before the first call, so a callback that logs in again starts a new
    // routine. Each has its own Guard, so that one that throws does not keep the others from their
    // result.
    for (const auto& callback : std::exchange(kit->loginCallbacks, {}))
        Guard("login callback", [&] { callback(session.result, session.token); });
}

void FinishRestore(const Kit& kit, const TokenAnswer& answer, LinkRestoreAccountResult result,
    const LinkAuth::RestoreLinkAccountCallback& callback, const std::string& restoreToken = {})
{
    if (result.IsSuccess()) {
        // This session belongs to the account from before the restore.
        LinkAuth::ClearLinkSessionToken();
        try {
            StoreDeviceToken(*kit, answer.value, restoreToken);
        } catch (...) {
            // The caller gets a failure and no token, but the token is still in unsaved, to be
            // stored on next use.
            result = {LinkRestoreAccountResultCode::Failure,
                LinkBridgeResult(LinkBridgeErrorCode::UNKNOWN, CurrentErrorText())};
        }
    }
    callback(result, result.IsSuccess() ? answer.value : "");
}

LinkAPICallback<std::string> FinishBackupRestore(const Kit& kit, LinkAuth::RestoreLinkAccountCallback callback)
{
    // Holds copies of the kit and the callback, which have to last until the answer comes.
    return [=](const TokenAnswer& answer) {
        using Code = LinkRestoreAccountResultCode;
        const auto result = ResultOf<Code>(answer.result, {{API::AUTH_AUTHENTICATION_FAILED, Code::Invalid}});
        FinishRestore(kit, answer, result, callback);
    };
}

} // namespace

void LinkAuth::LoginToLinkServer(LoginToLinkServerCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    kit->loginCallbacks.push_back(std::move(callback));
    // Only the first callback starts a routine, and later ones join it while it runs: three calls
    // in a row make one login and three callbacks.
    if (kit->loginCallbacks.size() == 1) LinkSystemObject::GetInstance()->StartRoutine(Login(kit));
}

void LinkAuth::ReplaceLinkAccount(LoginToLinkServerCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    LinkSystemObject::GetInstance()->StartRoutine(Replace(kit, std::move(callback)));
}

std::string LinkAuth::GetLinkSessionToken() { return LinkSystemObject::Kit()->LinkSessionToken; }
std::string LinkAuth::GetLinkDeviceToken() { return DeviceToken(*LinkSystemObject::Kit()); }
bool LinkAuth::CanStoreLinkDeviceToken()
{
    const auto& object = LinkSystemObject::GetInstance();
    // Without a waiting token there is nothing to try. Otherwise the answer comes from an attempt,
    // since reading the token first stores the waiting one.
    if (!object || object->unsaved.deviceToken.empty()) return true;
    return Guard("device token", [] { GetLinkDeviceToken(); });
}
void LinkAuth::ClearLinkSessionToken() { LinkSystemObject::Kit()->LinkSessionToken.clear(); }
// The empty token also replaces one that still waits in unsaved, which would otherwise be stored
// later and undo this.
void LinkAuth::ClearLinkDeviceToken() { StoreDeviceToken(*LinkSystemObject::Kit(), {}); }

void LinkAuth::RestoreLinkAccountWithToken(const std::string& linkRestoreToken, RestoreLinkAccountCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    // An empty token would also equal the empty restoreToken of unsaved below, and pass for one
    // that was already consumed.
    if (linkRestoreToken.empty()) throw LinkException("LinkRestoreToken is required.");
    const auto finish = [=](const TokenAnswer& answer) {
        using Code = LinkRestoreAccountResultCode;
        const auto result = ResultOf<Code>(answer.result,
            {{API::AUTH_ACTION_TOKEN_EXPIRED, Code::Expired}, {API::AUTH_ACTION_TOKEN_ALREADY_USED, Code::AlreadyUsed},
                {API::AUTH_ACTION_TOKEN_REVOKED, Code::Revoked}});
        FinishRestore(kit, answer, result, callback, linkRestoreToken);
    };
    LinkSystemObject& object = *LinkSystemObject::GetInstance();
    // A second try after a failed store: r1 was consumed and brought d1, so this one ends with d1
    // and makes no request. It is posted so that the callback does not run within this call, and
    // the token is copied because FinishRestore changes unsaved.
    if (object.unsaved.restoreToken == linkRestoreToken) // the service accepts a restore token only once
        object.PostAction([=, token = object.unsaved.deviceToken] { finish({LinkAPIResult::Success(), token}); });
    else
        kit->authAPI.ConsumeLinkRestoreToken(linkRestoreToken, finish);
}

void LinkAuth::RestoreLinkAccountWithEmailBackup(
    const std::string& email, const std::string& passcode, RestoreLinkAccountCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    // The session token may be empty, as a restore can come before any login. The same holds for
    // the password backup, while the calls after it go through RequireSessionToken.
    kit->authAPI.RestoreWithEmailBackup(
        kit->LinkSessionToken, email, passcode, FinishBackupRestore(kit, std::move(callback)));
}

void LinkAuth::RestoreWithPasswordBackup(
    const std::string& userPassword, const std::string& generatedPassword, RestoreLinkAccountCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    kit->authAPI.RestoreWithPasswordBackup(
        kit->LinkSessionToken, userPassword, generatedPassword, FinishBackupRestore(kit, std::move(callback)));
}

void LinkAuth::CreateLinkExportToken(CreateLinkExportTokenCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    kit->authAPI.CreateLinkExportToken(kit->RequireSessionToken(),
        [=](const TokenAnswer& answer) { callback(answer.result.ToLinkResult(), answer.value); });
}

void LinkAuth::ShowEmailBackup(ShowEmailBackupCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    kit->authAPI.ShowEmailBackup(kit->RequireSessionToken(), [=](const TokenAnswer& answer) {
        // Having no email is not a failure: the value is then empty, and the callback gets false.
        callback(answer.result.ToLinkResult(), !answer.value.empty(), answer.value);
    });
}

void LinkAuth::CreateEmailBackup(const std::string& email, CreateEmailBackupCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    kit->authAPI.CreateEmailBackup(kit->RequireSessionToken(), email, [=](const TokenAnswer& answer) {
        using Code = LinkEmailBackupResultCode;
        callback(ResultOf<Code>(answer.result, {{API::AUTH_ALREADY_CODE_GENERATED, Code::AlreadyCodeGenerated},
                                                   {API::AUTH_INVALID_EMAIL_FORMAT, Code::InvalidEmailFormat},
                                                   {API::AUTH_EMAIL_ALREADY_USED, Code::EmailAlreadyUsed}}),
            answer.value);
    });
}

void LinkAuth::RegenerateEmailBackup(RegenerateEmailBackupCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    kit->authAPI.RegenerateEmailBackup(kit->RequireSessionToken(),
        [=](const TokenAnswer& answer) { callback(answer.result.ToLinkResult(), answer.value); });
}

void LinkAuth::DeleteEmailBackup(DeleteEmailBackupCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    kit->authAPI.DeleteEmailBackup(
        kit->RequireSessionToken(), [=](const LinkAPIAnswer<Json>& answer) { callback(answer.result.ToLinkResult()); });
}

void LinkAuth::RegisterPasswordBackup(const std::string& userPassword, RegisterPasswordBackupCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    kit->authAPI.RegisterPasswordBackup(
        kit->RequireSessionToken(), userPassword, [=](const LinkAPIAnswer<LinkAuthAPI::PasswordBackup>& answer) {
            using Code = LinkPasswordBackupResultCode;
            // Passes on the user password from the answer, not the one that was sent.
            callback(ResultOf<Code>(
                         answer.result, {{API::AUTH_INVALID_USER_PASSWORD_FORMAT, Code::InvalidUserPasswordFormat}}),
                answer.value.userPassword, answer.value.generatedPassword);
        });
}

} // namespace ZumbrelLink
