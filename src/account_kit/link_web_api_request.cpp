/*
 * Turns a call into one HTTP request and the response into a LinkAPIAnswer. Get and Post both go
 * through Send, which adds the client's fields and puts everything into the query or the JSON
 * body. When the response arrives, Send logs a copy of the request without secrets, and Read sorts
 * the response into network error, invalid JSON, success or an error of the service. The callback
 * runs last.
 */
#include "account_kit/link_web_api_request.h"

#include "account_kit/link_system_object.h"

#include "engine/json_record.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/text.h"

#include <algorithm>

namespace ZumbrelLink {
namespace {

// Compared with the whole name at each depth: "code" is hidden, "error_code" is not. A new secret
// field must be added here, or the log shows it.
constexpr std::string_view secrets[] = {"link_device_token", "link_session_token", "link_login_token",
    "link_restore_token", "link_export_token", "user_password", "generated_password", "code", "receipt", "signature",
    "store_transaction_id"};

// Works on its own copy, so the JSON that is sent or received keeps its values. A secret is
// replaced as a whole, even if it is an object. Null stays visible, which shows that the field had
// no value.
Json WithoutSecrets(Json json)
{
    if (json.IsArray()) {
        Json::Array items = json.Items();
        for (Json& item : items) item = WithoutSecrets(std::move(item));
        return items;
    }
    if (!json.IsObject()) return json;
    Json::Object members = json.Members();
    for (auto& [name, member] : members) {
        const bool isSecret = std::ranges::find(secrets, name) != std::end(secrets);
        member = isSecret && !member.IsNull() ? Json(hiddenSecret) : WithoutSecrets(std::move(member));
    }
    return members;
}

std::string QueryString(const Json& param)
{
    TextPairs fields;
    for (const auto& [name, value] : param.Members()) fields.emplace_back(name, value.Text());
    return UrlEncoded(fields);
}

void LogAPI(const std::string& text)
{
    if (LinkSystem::LogAPIEnabled) LinkSystem::Log(text);
}

LinkAPIAnswer<Json> Read(const HttpResponse& response)
{
    if (!response.error.empty())
        return {LinkAPIResult(LinkAPIErrorCode::NETWORK, "TzemvoWebRequest error: " + response.error)};
    // Stays null if parsing fails, so broken JSON ends like a list or a number, as "Invalid JSON",
    // even with status 200.
    Json body;
    try {
        body = Json::Parse(response.body);
    } catch (const Error&) { // the error text isn't logged, since it may quote a secret
    }
    LogAPI("response: " + (body.IsObject() ? WithoutSecrets(body).Dump() : "no JSON object"));
    if (!body.IsObject()) return {LinkAPIResult(LinkAPIErrorCode::INTERNAL_SERVER_ERROR, "Invalid JSON")};
    // The status decides, not the content: 399 is a success, while 400 goes on to the error
    // fields.
    if (response.status < 400) return {LinkAPIResult::Success(), std::move(body)};
    std::optional<PurchaseRestriction> restrictions;
    if (const Json* limits = body.Find("restrictions")) restrictions = FromJson<PurchaseRestriction>(*limits);
    const LinkAPIResult error =
        LinkAPIResult::Build(body["error"].Text("?"), body["error_description"].Text(), std::move(restrictions));
    LogAPI("error: " + error.ToString());
    return {error};
}

void Send(const LinkConfig& config, std::string_view endpoint, Json::Object fields, bool isPost,
    LinkWebAPIRequest::Callback callback)
{
    const Device& device = *Platform::Current().device;
    Json param = std::move(fields);
    param.Set("os_name", "android"); // the service knows no other name for this client
    param.Set("os_version", device.SystemText());
    param.Set("device", device.Model());
    if (config.EnableDeviceTracking) param.Set("idfv", LinkWebAPIRequest::Idfv);

    // Kept without the query, because this text is logged. The parameters of a Get are logged
    // separately, with their secrets hidden.
    const std::string url = config.LinkBaseUrl + std::string(endpoint);
    HttpRequest request{.url = url,
        .headers = {{"Authorization", "Bearer " + config.LinkAccessToken}, {"Content-Type", "application/json"}},
        .stallLimit = LinkWebAPIRequest::stallLimit};
    if (isPost)
        request.body = param.Dump();
    else
        request.url += "?" + QueryString(param);
    // The lambda holds copies, since the response comes in a later frame, when the caller's config
    // may be gone. The access token isn't part of the logged text.
    Platform::Current().http.Send(*LinkSystemObject::GetInstance(), std::move(request),
        [=, callback = std::move(callback)](const HttpResponse& response) {
            const Json shown = WithoutSecrets(param);
            LogAPI(Format("api {0} : {1}\nrequest: {2}\nTzemvoWebRequest error: {3}", url, response.status,
                isPost ? shown.Dump() : QueryString(shown), response.error));
            callback(Read(response));
        });
}

} // namespace

void LinkWebAPIRequest::Get(const LinkConfig& config, std::string_view endpoint, Json::Object param, Callback callback)
{
    Send(config, endpoint, std::move(param), false, std::move(callback));
}

void LinkWebAPIRequest::Post(const LinkConfig& config, std::string_view endpoint, Json::Object param, Callback callback)
{
    Send(config, endpoint, std::move(param), true, std::move(callback));
}

} // namespace ZumbrelLink
