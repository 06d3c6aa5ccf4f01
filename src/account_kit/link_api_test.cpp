/*
 * Checks the calls of LinkAuthAPI and LinkPurchaseAPI against a local HTTP server, from one table
 * that holds for each call the expected request, the response and the value to read. SendAll
 * starts all rows at once, and the callbacks that Taking makes write each answer as text into the
 * row's Outcome, so that one loop can compare answers of different types. One test checks the
 * requests sent and the values read, the other goes through refusals, broken bodies and lost
 * connections. A new call needs a row and, for a new answer type, a Text overload.
 */
#include "account_kit/link_auth_api.h"
#include "account_kit/link_web_api_request.h"
#include "account_kit/purchases/link_purchase_api.h"
#include "account_kit/testing/kit_test.h"

#include "engine/text.h"

#include <algorithm>

namespace ZumbrelLink {
namespace {

using Code = LinkAPIErrorCode;

struct Outcome {
    int calls = 0;
    LinkAPIResult result{Code::UNKNOWN};
    std::string value;
};

std::string Text(const std::string& text) { return text; }
std::string Text(bool value) { return value ? "yes" : "no"; }
std::string Text(const Json&) { return ""; }
std::string Text(const LinkAuthAPI::PasswordBackup& backup) { return backup.userPassword + backup.generatedPassword; }
// Leaves out the day: "1990-04-15" reads as "1990-4". A date without values reads as "-1--1",
// which the table expects after a failure.
std::string Text(const LinkPurchaseAPI::BirthDate& date) { return Format("{0}-{1}", date.year, date.month); }
std::string Text(const DeliverResult& result)
{
    // The balance can be missing, and then counts as 0. The response in the table gives "ok g 12
    // 100 7"; after a failure both names are empty and both numbers 0.
    const int balance = result.Balance ? result.Balance->GetBalance("JPY", "google_play") : 0;
    return Format("{0} {1} {2} {3} {4}", result.Code == DeliverResultCode::Ok ? "ok" : "created", result.GameInfo,
        result.WorldName, result.Points.Points, balance);
}

/// Stores the answer to any kind of request as text.
struct Taking {
    Outcome& outcome;
    template <class T> operator LinkAPICallback<T>() const
    {
        // The compiler finds T from the parameter that Taking is passed to. The lambda refers to
        // the outcome itself, not to this temporary object, which is gone when the answer comes.
        return [&outcome = outcome](const LinkAPIAnswer<T>& answer) {
            ++outcome.calls;
            outcome.result = answer.result;
            outcome.value = Text(answer.value);
        };
    }
};

struct Request {
    const char* sent;   // method, path and fields, without those that all requests have
    const char* answer; // the service's response
    const char* read;   // the value that the callback gets
    // A plain function pointer, so the lambdas in the table capture nothing and get all they need
    // as arguments.
    void (*send)(const LinkAuthAPI& auth, const LinkPurchaseAPI& purchase, Taking taking);
    const char* nothing = "";                     // the value after a failure
    Code whenEmpty = Code::INTERNAL_SERVER_ERROR; // the result code for the response {}
};

// The last three go out as receipt, signature and store_transaction_id, though the request has
// them in another order.
const Delivery paid{"o1", "p", "google_play", "s3cret-r", "s3cret-s", "s3cret-t"};

// What a row expects as sent is a prefix, which stops where the fields common to all requests
// begin. The empty session token of RestoreWithEmailBackup must go out as null, and the space in
// "s3cret n" as %20. Within a request the secrets differ in their last letter, so one in the wrong
// field is noticed.
const Request requests[] = {
    {"POST /auth/devices {", R"({"link_device_token":"s3cret-d"})", "s3cret-d",
        [](auto& auth, auto&, Taking taking) { auth.CreateLinkDeviceToken(taking); }},
    {R"(POST /auth/sessions {"link_device_token":"s3cret-d",)", R"({"link_session_token":"s3cret-n"})", "s3cret-n",
        [](auto& auth, auto&, Taking taking) { auth.CreateLinkSession("s3cret-d", taking); }},
    {R"(POST /auth/login_tokens/consume {"link_login_token":"s3cret-l",)", R"({"link_session_token":"s3cret-n"})",
        "s3cret-n", [](auto& auth, auto&, Taking taking) { auth.ConsumeLinkLoginToken("s3cret-l", taking); }},
    {R"(POST /auth/export_tokens {"link_session_token":"s3cret-n",)", R"({"link_export_token":"s3cret-e"})", "s3cret-e",
        [](auto& auth, auto&, Taking taking) { auth.CreateLinkExportToken("s3cret-n", taking); }},
    {R"(POST /auth/restore_tokens/consume {"link_restore_token":"s3cret-r",)", R"({"link_device_token":"s3cret-d"})",
        "s3cret-d", [](auto& auth, auto&, Taking taking) { auth.ConsumeLinkRestoreToken("s3cret-r", taking); }},
    {"GET /auth/registration link_session_token=s3cret-n&", R"({"email":"a@b.example"})", "a@b.example",
        [](auto& auth, auto&, Taking taking) { auth.ShowEmailBackup("s3cret-n", taking); }, "", Code::SUCCESS},
    {R"(POST /auth/registration {"link_session_token":"s3cret-n","email":"a@b.example",)", R"({"code":"s3cret-c"})",
        "s3cret-c",
        [](auto& auth, auto&, Taking taking) { auth.CreateEmailBackup("s3cret-n", "a@b.example", taking); }},
    {R"(POST /auth/registration/regenerate {"link_session_token":"s3cret-n",)", R"({"code":"s3cret-c"})", "s3cret-c",
        [](auto& auth, auto&, Taking taking) { auth.RegenerateEmailBackup("s3cret-n", taking); }},
    {R"(POST /auth/registration/restore {"link_session_token":null,"email":"a@b.example","code":"s3cret-c",)",
        R"({"link_device_token":"s3cret-d"})", "s3cret-d",
        [](auto& auth, auto&, Taking taking) { auth.RestoreWithEmailBackup("", "a@b.example", "s3cret-c", taking); }},
    {R"(POST /auth/registration/delete {"link_session_token":"s3cret-n",)", "{}", "",
        [](auto& auth, auto&, Taking taking) { auth.DeleteEmailBackup("s3cret-n", taking); }, "", Code::SUCCESS},
    {R"(POST /auth/restore_passwords/register {"link_session_token":"s3cret-n","user_password":"s3cret-u",)",
        R"({"user_password":"s3cret-U","generated_password":"s3cret-g"})", "s3cret-Us3cret-g",
        [](auto& auth, auto&, Taking taking) { auth.RegisterPasswordBackup("s3cret-n", "s3cret-u", taking); }},
    {R"(POST /auth/restore_passwords/restore {"link_session_token":"s3cret-n","user_password":"s3cret-u","generated_password":"s3cret-g",)",
        R"({"link_device_token":"s3cret-d"})", "s3cret-d",
        [](auto& auth, auto&, Taking taking) {
            auth.RestoreWithPasswordBackup("s3cret-n", "s3cret-u", "s3cret-g", taking);
        }},

    {"GET /purchase/status os_name=", R"({"enabled":true})", "yes",
        [](auto&, auto& purchase, Taking taking) { purchase.CheckSettingAvailable(taking); }, "no", Code::SUCCESS},
    {"GET /purchase/ages/child link_session_token=s3cret%20n&", R"({"child":true})", "yes",
        [](auto&, auto& purchase, Taking taking) { purchase.CheckAgeAvailable("s3cret n", taking); }, "no",
        Code::SUCCESS},
    {R"(POST /purchase/ages {"link_session_token":"s3cret-n","year":1990,"month":4,)", R"({"child":false})", "no",
        [](auto&, auto& purchase, Taking taking) { purchase.InputAge("s3cret-n", 1990, 4, taking); }, "no",
        Code::SUCCESS},
    {"GET /purchase/ages/birth_date link_session_token=s3cret-n&", R"({"birth_date":"1990-04-15"})", "1990-4",
        [](auto&, auto& purchase, Taking taking) { purchase.RequestBirthDate("s3cret-n", taking); }, "-1--1"},
    {R"(POST /purchase/orders/identifier {"link_session_token":"s3cret-n","game_info":"","product_id":"p","world_name":"12","store_type":"google_play",)",
        R"({"link_order_id":"o1"})", "o1",
        [](auto&, auto& purchase, Taking taking) {
            // Unlike an empty session token, the empty game info goes out as "" and not as null.
            purchase.IssuePurchaseOrder("s3cret-n", "", "p", "12", "google_play", taking);
        },
        "", Code::SUCCESS},
    {R"(POST /purchase/orders {"link_session_token":"s3cret-n","link_order_id":"o1","store_type":"google_play","receipt":"s3cret-r","store_transaction_id":"s3cret-t","signature":"s3cret-s",)",
        R"({"result":"OK","game_info":"g","world_name":"12","purchased":{"points":100},"balance":{"JPY":{"google_play":7}}})",
        "ok g 12 100 7", [](auto&, auto& purchase, Taking taking) { purchase.PurchaseOrder("s3cret-n", paid, taking); },
        "ok   0 0", Code::UNKNOWN},
};

class LinkAPITest : public KitTest {
protected:
    /// Sends all requests at once, and checks that each callback is called exactly once.
    std::vector<Outcome> SendAll(const LinkConfig& config)
    {
        const LinkAuthAPI auth(config);
        const LinkPurchaseAPI purchase(config);
        // Sized once and never grown, since each callback keeps a reference to its element.
        std::vector<Outcome> outcomes(std::size(requests));
        for (std::size_t i = 0; i < outcomes.size(); ++i) requests[i].send(auth, purchase, {outcomes[i]});
        // Waits for the first call of every callback. The two frames after it give a second call
        // time to come, which the loop below would report.
        EXPECT_TRUE(Until([&] { return std::ranges::none_of(outcomes, [](auto& o) { return o.calls == 0; }); }));
        stage->Frames(2);
        for (const Outcome& outcome : outcomes) EXPECT_EQ(outcome.calls, 1);
        return outcomes;
    }
    // The detail is only the start of the expected text, and an empty one fits any. The value has
    // to be the row's nothing: after a failure no part of the response may reach the caller.
    void ExpectAll(const LinkConfig& config, Code code, const std::string& detail)
    {
        const std::vector<Outcome> outcomes = SendAll(config);
        for (std::size_t i = 0; i < outcomes.size(); ++i) {
            EXPECT_EQ(outcomes[i].result.Code(), code) << requests[i].sent;
            EXPECT_TRUE(outcomes[i].result.Detail().starts_with(detail)) << outcomes[i].result.ToString();
            EXPECT_EQ(outcomes[i].value, requests[i].nothing) << requests[i].sent;
        }
    }
    LoopbackHttp server;
};

TEST_F(LinkAPITest, EncodesRequestsAndReadsResponses)
{
    server.Answer("/", [](const ServedRequest& asked) {
        // Status 399 is the last one below the errors, and still has to count as success.
        for (const Request& request : requests) {
            // The space after the path keeps /purchase/orders/identifier from being taken for
            // /purchase/orders, and the method tells the GET of /auth/registration from its POST.
            if (std::string_view(request.sent).starts_with(asked.method + " " + asked.path + " "))
                return ServedAnswer{.status = 399, .body = request.answer};
        }
        return ServedAnswer{.status = 404};
    });
    LinkWebAPIRequest::Idfv = "this phone";
    const std::vector<Outcome> outcomes =
        SendAll({.LinkAccessToken = "s3cret-a", .LinkBaseUrl = server.Url(), .EnableDeviceTracking = true});
    const std::vector<ServedRequest> asked = server.Requests();
    for (std::size_t i = 0; i < outcomes.size(); ++i) {
        const Request& request = requests[i];
        EXPECT_EQ(outcomes[i].result.ToString(), "[LinkAPIResult success]") << request.sent;
        EXPECT_EQ(outcomes[i].value, request.read) << request.sent;
        // The requests are under way together and may arrive in any order, so each row looks for
        // its match in the whole list.
        EXPECT_TRUE(std::ranges::any_of(asked, [&](const ServedRequest& one) {
            const std::string text = one.method + " " + one.path + " " + one.query + one.body;
            // Start and end are compared apart: first the row's own fields, then the device's,
            // which a GET has in its query and a POST in its JSON body.
            return text.starts_with(request.sent) && one.Header("Authorization") == "Bearer s3cret-a" &&
                   one.Header("Content-Type") == "application/json" &&
                   text.ends_with(
                       one.method == "GET"
                           ? "os_name=android&os_version=Test%20system%201.0&device=Test%20phone&idfv=this%20phone"
                           : R"("os_name":"android","os_version":"Test system 1.0","device":"Test phone","idfv":"this phone"})");
        })) << request.sent;
    }
}

TEST_F(LinkAPITest, ReportsEachFailureOnce)
{
    const LinkConfig config{.LinkBaseUrl = server.Url()};
    const auto answer = [&](ServedAnswer answered) { server.Answer("/", std::move(answered)); };
    answer({.status = 403, .body = R"({"error":"unauthorized/client","error_description":"who is it?"})"});
    ExpectAll(config, Code::UNAUTHORIZED_CLIENT, "who is it?");
    // An error that is named success must not turn a refused request into a success.
    answer({.status = 400, .body = R"({"error":"success"})"});
    ExpectAll(config, Code::UNKNOWN, "");
    // Nothing, a page instead of JSON, JSON that breaks off, and valid JSON that is no object. All
    // have to fail, although the server did answer.
    for (const char* broken : {"", "<html>", R"({"link_session_token":"s3cret)", R"(["s3cret"])"}) {
        answer({.body = broken});
        ExpectAll(config, Code::INTERNAL_SERVER_ERROR, "Invalid JSON");
    }
    // The body given here is complete JSON, but the transfer fails, so the token in it must not be
    // used.
    answer({.body = R"({"link_session_token":"s3cret"})", .fault = ServedAnswer::Fault::Cut});
    ExpectAll(config, Code::NETWORK, "TzemvoWebRequest error: ");
    const std::string closed = "http://127.0.0.1:1"; // no server listens on this port
    ExpectAll({.LinkBaseUrl = closed}, Code::NETWORK, "TzemvoWebRequest error: ");
    // Static, so it holds for every request until it is set back below. With this limit, answers
    // that stall fail after a tenth of a second.
    LinkWebAPIRequest::stallLimit = std::chrono::milliseconds(100);
    answer({.body = "{}", .fault = ServedAnswer::Fault::Stall});
    ExpectAll(config, Code::NETWORK, "TzemvoWebRequest error: ");
    LinkWebAPIRequest::stallLimit = std::chrono::seconds(30);

    // An object without fields is valid JSON. Calls that can't do without their value fail, while
    // for others a missing field is a normal answer, such as that no email is registered.
    answer({.body = "{}"});
    const std::vector<Outcome> outcomes = SendAll(config);
    for (std::size_t i = 0; i < outcomes.size(); ++i) {
        EXPECT_EQ(outcomes[i].result.Code(), requests[i].whenEmpty) << requests[i].sent;
        EXPECT_EQ(outcomes[i].value, requests[i].nothing) << requests[i].sent;
    }
}

} // namespace
} // namespace ZumbrelLink
