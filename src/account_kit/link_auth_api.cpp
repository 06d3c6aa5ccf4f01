/*
 * Turns each account operation into one request to the account service and hands the requested
 * text to a callback. Most operations go through Ask, which picks one member from the JSON answer
 * and reports an error when a successful answer lacks it. Three use LinkWebAPIRequest directly:
 * one whose empty text is valid, one that wants no value and one that wants two. No token is kept
 * between calls, so the caller stores a device token and passes it to CreateLinkSession to get a
 * session.
 */
#include "account_kit/link_auth_api.h"

namespace ZumbrelLink {
namespace {

/// Treats a successful response without the requested value as an error: storing an empty token would lose the account.
LinkAPIResult Missing(const std::string& member)
{
    return {LinkAPIErrorCode::INTERNAL_SERVER_ERROR, "The answer has no " + member};
}

} // namespace

void LinkAuthAPI::Ask(std::string_view endpoint, Json::Object param, std::string answer, TextCallback callback) const
{
    // The lambda copies answer and callback and uses no member, so it doesn't need this object to
    // exist when the answer arrives.
    LinkWebAPIRequest::Post(config, endpoint, std::move(param), [=](const LinkAPIAnswer<Json>& answered) {
        const std::string& text = answered.value[answer].Text();
        // A failure keeps its own result, even if the text is empty. Only a success without text
        // is changed: for CreateLinkDeviceToken it becomes INTERNAL_SERVER_ERROR with "The answer
        // has no link_device_token".
        callback({answered.result.IsSuccess() && text.empty() ? Missing(answer) : answered.result, text});
    });
}

void LinkAuthAPI::CreateLinkDeviceToken(TextCallback callback) const
{
    Ask("/auth/devices", {}, "link_device_token", std::move(callback));
}

void LinkAuthAPI::CreateLinkSession(const std::string& linkDeviceToken, TextCallback callback) const
{
    Ask("/auth/sessions", {{"link_device_token", linkDeviceToken}}, "link_session_token", std::move(callback));
}

void LinkAuthAPI::ConsumeLinkLoginToken(const std::string& linkLoginToken, TextCallback callback) const
{
    Ask("/auth/login_tokens/consume", {{"link_login_token", linkLoginToken}}, "link_session_token",
        std::move(callback));
}

void LinkAuthAPI::CreateLinkExportToken(const std::string& linkSessionToken, TextCallback callback) const
{
    Ask("/auth/export_tokens", {{"link_session_token", linkSessionToken}}, "link_export_token", std::move(callback));
}

void LinkAuthAPI::ConsumeLinkRestoreToken(const std::string& linkRestoreToken, TextCallback callback) const
{
    Ask("/auth/restore_tokens/consume", {{"link_restore_token", linkRestoreToken}}, "link_device_token",
        std::move(callback));
}

void LinkAuthAPI::ShowEmailBackup(const std::string& linkSessionToken, TextCallback callback) const
{
    // Doesn't go through Ask: without a registered address the email is empty, which Ask would
    // turn into an error.
    LinkWebAPIRequest::Get(config, "/auth/registration", {{"link_session_token", linkSessionToken}},
        [=](const LinkAPIAnswer<Json>& answered) { callback({answered.result, answered.value["email"].Text()}); });
}

void LinkAuthAPI::CreateEmailBackup(
    const std::string& linkSessionToken, const std::string& email, TextCallback callback) const
{
    Ask("/auth/registration", {{"link_session_token", linkSessionToken}, {"email", email}}, "code",
        std::move(callback));
}

void LinkAuthAPI::RegenerateEmailBackup(const std::string& linkSessionToken, TextCallback callback) const
{
    Ask("/auth/registration/regenerate", {{"link_session_token", linkSessionToken}}, "code", std::move(callback));
}

void LinkAuthAPI::RestoreWithEmailBackup(
    const std::string& linkSessionToken, const std::string& email, const std::string& code, TextCallback callback) const
{
    // A restore needs no session, so linkSessionToken may be empty here and goes through
    // TextOrNull.
    Ask("/auth/registration/restore",
        {{"link_session_token", TextOrNull(linkSessionToken)}, {"email", email}, {"code", code}}, "link_device_token",
        std::move(callback));
}

void LinkAuthAPI::DeleteEmailBackup(const std::string& linkSessionToken, LinkWebAPIRequest::Callback callback) const
{
    LinkWebAPIRequest::Post(
        config, "/auth/registration/delete", {{"link_session_token", linkSessionToken}}, std::move(callback));
}

void LinkAuthAPI::RegisterPasswordBackup(const std::string& linkSessionToken, const std::string& userPassword,
    LinkAPICallback<PasswordBackup> callback) const
{
    LinkWebAPIRequest::Post(config, "/auth/restore_passwords/register",
        {{"link_session_token", linkSessionToken}, {"user_password", userPassword}},
        [=](const LinkAPIAnswer<Json>& answered) {
            const PasswordBackup backup{
                answered.value["user_password"].Text(), answered.value["generated_password"].Text()};
            // A copy, because the checks below may replace the result. The second check sees the
            // first one's error, so if both passwords are missing, the error names user_password.
            LinkAPIResult result = answered.result;
            if (result.IsSuccess() && backup.userPassword.empty()) result = Missing("user_password");
            if (result.IsSuccess() && backup.generatedPassword.empty()) result = Missing("generated_password");
            // After an error the callback gets two empty passwords, so half an answer is not
            // passed on as a backup.
            callback({result, result.IsSuccess() ? backup : PasswordBackup()});
        });
}

void LinkAuthAPI::RestoreWithPasswordBackup(const std::string& linkSessionToken, const std::string& userPassword,
    const std::string& generatedPassword, TextCallback callback) const
{
    Ask("/auth/restore_passwords/restore",
        {{"link_session_token", TextOrNull(linkSessionToken)}, {"user_password", userPassword},
            {"generated_password", generatedPassword}},
        "link_device_token", std::move(callback));
}

} // namespace ZumbrelLink
