/*
 * Builds requests for Slack's web methods and incoming webhooks and sends them through the
 * platform's HTTP client. The public calls differ in how they shape the body: form fields, a form
 * with a file, or JSON inside one field. They all end in Send, which waits for the answer and
 * reports through one of two callbacks.
 */
#include "tools/debug/reports/slack.h"

#include "core/platform/deployment.h"

#include "engine/json_record.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"

namespace yondel::Slack {
namespace {

// Passed to a record's Fields, it collects name and value pairs in the order in which the record
// names them.
struct FormWriter {
    TextPairs fields;
    void operator()(const char* name, const std::string& value) { fields.emplace_back(name, value); }
};

Routine Send(HttpRequest request, OnSuccess onSuccess, OnError onError)
{
    // This text stands if the address is empty and the request is skipped.
    std::string error = "The deployment has no address for this.";
    if (!request.url.empty()) {
        const HttpCall call = Platform::Current().http.Start(std::move(request));
        co_await Until([&call] { return call.Done(); });
        const HttpResponse& answer = call.Response();
        // A successful answer leaves the error empty. Otherwise the client's own text is
        // preferred, and the status is used if there is none, as in "HTTP 404".
        error = answer.Ok() || !answer.error.empty() ? answer.error : "HTTP " + std::to_string(answer.status);
    }
    // At most one callback runs, and either may be left empty.
    if (error.empty() && onSuccess) onSuccess();
    if (!error.empty() && onError) onError(error);
}

/// The address of a method. It is empty without a token, since the service would reject the request.
std::string MethodUrl(const std::string& method, const std::string& token)
{
    const std::string url = Deployment::Get("slack.url");
    return url.empty() || token.empty() ? "" : url + "/api/" + method;
}

} // namespace

Routine SlackAPI::PostMessage(PostMessageData data, OnSuccess onSuccess, OnError onError)
{
    FormWriter form;
    data.Fields(form);
    return Send(HttpRequest::PostFields(MethodUrl("chat.postMessage", data.token), form.fields), std::move(onSuccess),
        std::move(onError));
}

Routine SlackAPI::UploadFile(std::string filePath, UploadData data, OnSuccess onSuccess, OnError onError)
{
    // The whole file is held in memory. If it can't be read, the error is reported and nothing is
    // sent.
    const std::optional<std::string> bytes = ReadFile(filePath);
    if (!bytes) {
        if (onError) onError("can't read " + filePath);
        co_return;
    }
    HttpRequest request{.url = MethodUrl("files.upload", data.token)};
    request.form = {{"token", data.token}, {"title", data.title}, {"initial_comment", data.initial_comment},
        {"channels", data.channels}, {"file", *bytes, data.filename}};
    co_await Send(std::move(request), std::move(onSuccess), std::move(onError));
}

Routine IncomingWebhooks::SendMessage(std::string url, Payload payload, OnSuccess onSuccess, OnError onError)
{
    // The record is turned into JSON text first, and the form then carries it under a single name.
    return Send(HttpRequest::PostFields(std::move(url), {{"payload", ToJson(std::move(payload)).Dump()}}),
        std::move(onSuccess), std::move(onError));
}

} // namespace yondel::Slack

namespace yondel {

std::string SlackSettings::SlackHooksUrl() { return Deployment::Get("slack.webhook"); }

} // namespace yondel
