/*
 * Sends real requests through HttpClient to a server in the same process, which can also break
 * off, stall or go on without end. The client's worker only posts its results, so each test has to
 * run the posted tasks with RunPostedUntil before a call can be done or a handler called. Checks
 * cover what the server has received, what the caller gets, and how requests wait, continue, fail
 * and are cancelled.
 */
#include "engine/platform/http.h"

#include "engine/log.h"
#include "engine/numbers.h"
#include "engine/platform/impostor.h"
#include "engine/platform/loopback_http.h"

#include <cstdlib>
#include <gtest/gtest.h>

namespace engine {
namespace {

class HttpTest : public testing::Test {
protected:
    // Returns a copy, since the handle and its response end with this function. If the wait fails,
    // an empty response is returned, as Response() would throw.
    HttpResponse Get(HttpRequest request)
    {
        const HttpCall call = client.Start(std::move(request));
        EXPECT_TRUE(RunPostedUntil([&] { return call.Done(); }));
        return call.Done() ? call.Response() : HttpResponse{};
    }
    // Declared before the client and so destroyed after it: the worker has stopped when the server
    // goes.
    LoopbackHttp server;
    HttpClient client;
};

TEST_F(HttpTest, SendsFormsFilesJsonAndHeaders)
{
    server.Answer("/echo", [](const ServedRequest& request) {
        return ServedAnswer{.status = 201, .body = request.body, .headers = {{"X-Kind", "echo"}}};
    });
    HttpRequest request = HttpRequest::PostJson(server.Url("/echo?a=1"), R"({"name":"é"})");
    request.headers.emplace_back("Authorization", "Bearer t0ken");
    const HttpResponse response = Get(std::move(request));
    EXPECT_TRUE(response.Ok()) << response.error;
    EXPECT_EQ(response.status, 201);
    EXPECT_EQ(response.body, R"({"name":"é"})");
    // Asked for in lower case, although the server sent "X-Kind".
    EXPECT_EQ(response.Header("x-kind"), "echo");

    Get(HttpRequest::PostFields(server.Url("/echo"), {{"title", "a b&c"}, {"text", "ü~"}}));
    Get({.url = server.Url("/echo"),
        .form = {{"topic", "7"}, {"file", std::string("\0\r\n", 3), "a.gz", "text/plain"}}});
    const std::vector<ServedRequest> requests = server.Requests();
    ASSERT_EQ(requests.size(), 3u);
    EXPECT_EQ(requests[0].query, "a=1");
    EXPECT_EQ(requests[0].Header("Authorization"), "Bearer t0ken");
    EXPECT_EQ(requests[0].Header("Content-Type"), "application/json");
    // An unescaped "&" in the first value would have begun another field.
    EXPECT_EQ(requests[1].body, "title=a%20b%26c&text=%C3%BC~");
    EXPECT_TRUE(requests[2].Header("Content-Type").starts_with("multipart/form-data"));
    // Of the last five bytes, the first three are the file and the other two the line break before
    // the next boundary. The zero byte shows that the length is respected.
    EXPECT_NE(
        requests[2].body.find("filename=\"a.gz\"\r\nContent-Type: text/plain\r\n\r\n" + std::string("\0\r\n\r\n", 5)),
        std::string::npos);
}

TEST_F(HttpTest, ReportsBrokenResponsesAsErrorsWithoutABodyOrSecrets)
{
    using Fault = ServedAnswer::Fault;
    const std::string half(100'000, 'x');
    server.Answer("/missing", {.status = 404, .body = "gone"});
    server.Answer("/cut", {.body = half, .fault = Fault::Cut});
    server.Answer("/stall", {.body = half, .fault = Fault::Stall});
    server.Answer("/endless", {.body = half, .fault = Fault::Endless});
    server.Answer("/away", {.status = 302, .headers = {{"Location", "http://example.invalid/?token=s3cret"}}});
    const std::string closed = "http://127.0.0.1:1/?token=s3cret"; // nothing listens on port 1

    // A 404 is a complete response: not Ok(), but without an error and with its body.
    const HttpResponse missing = Get({.url = server.Url("/missing")});
    EXPECT_FALSE(missing.Ok());
    EXPECT_EQ(missing.status, 404);
    EXPECT_EQ(missing.error, "");
    EXPECT_EQ(missing.body, "gone");
    for (const std::string& url : {server.Url("/cut"), server.Url("/stall"), server.Url("/endless"),
             server.Url("/away"), closed, std::string("http://example.invalid/?token=s3cret"),
             std::string("file:///etc/hostname"), std::string("no address")}) {
        // The limit is above the 100'000 bytes of the cut and the stalled answer, so these can't
        // fail by their length. The short stall limit keeps the test quick.
        const HttpResponse response =
            Get({.url = url, .maxBytes = 300'000, .stallLimit = std::chrono::milliseconds(200)});
        EXPECT_FALSE(response.Ok()) << url;
        EXPECT_NE(response.error, "") << url;
        // The error may name the host, but not the query with its token.
        EXPECT_EQ(response.error.find("s3cret"), std::string::npos) << response.error;
        // The part that had arrived before the failure must not be left in the response.
        EXPECT_EQ(response.body, "") << url;
    }
    // Refused while the request is prepared, before the name is looked up, so the text is exactly
    // this one.
    EXPECT_EQ(Get({.url = "http://example.invalid/"}).error, "the address is not https");
    // The line break would turn one header into two.
    HttpRequest split{.url = server.Url("/missing"), .headers = {{"Authorization", "a\r\nCookie: b"}}};
    EXPECT_NE(Get(std::move(split)).error, "");
}

TEST_F(HttpTest, ContinuesABrokenDownloadWhereItStopped)
{
    std::string whole;
    // Running numbers make 88'890 characters that don't simply repeat, so a rest joined at a wrong
    // offset wouldn't match. The half has 44'445, so the second request asks for "bytes=44445-".
    for (int i = 0; i < 20'000; ++i) whole += std::to_string(i);
    const std::string half = whole.substr(0, whole.size() / 2);
    // In the second round the server ignores the range and sends everything with a 200, which must
    // replace the half and not be appended to it.
    for (const bool knowsRanges : {true, false}) {
        server.Answer("/large", [&](const ServedRequest& request) {
            const std::string_view range = request.Header("Range");
            // The first request holds nothing yet, sends no range and is broken off.
            if (range.empty()) return ServedAnswer{.body = whole, .fault = ServedAnswer::Fault::Cut};
            if (!knowsRanges) return ServedAnswer{.body = whole};
            EXPECT_EQ(range, "bytes=" + std::to_string(half.size()) + "-");
            const std::string part = "bytes " + std::to_string(half.size()) + "-" + std::to_string(whole.size() - 1);
            return ServedAnswer{.status = 206,
                .body = whole.substr(half.size()),
                .headers = {{"Content-Range", part + "/" + std::to_string(whole.size())}}};
        });
        const auto begun = std::make_shared<std::string>();
        EXPECT_NE(Get({.url = server.Url("/large"), .begun = begun}).error, "");
        // Compared inside EXPECT_TRUE, so a failure doesn't print the long texts.
        EXPECT_TRUE(*begun == half);
        const HttpResponse response = Get({.url = server.Url("/large"), .begun = begun});
        // The caller gets a 200 even when the server answered the last request with a 206.
        EXPECT_EQ(response.status, 200);
        EXPECT_TRUE(response.body == whole);
    }
}

TEST_F(HttpTest, ABrokenDownloadBeginsAnewIfTheServerDoesNotContinueIt)
{
    // Each of these answers is complete but brings no usable rest, so the held bytes are given up.
    for (const int refusal : {206, 400, 416, 503}) { // 206 without a Content-Range
        server.Answer("/large", [refusal](const ServedRequest& request) {
            return request.Header("Range").empty() ? ServedAnswer{.body = "whole"} : ServedAnswer{.status = refusal};
        });
        // The two held bytes make the first request ask for a range. If they were kept after the
        // refusal, the second would ask again and be refused again.
        const auto begun = std::make_shared<std::string>("wh");
        EXPECT_EQ(Get({.url = server.Url("/large"), .begun = begun}).status, refusal);
        EXPECT_EQ(Get({.url = server.Url("/large"), .begun = begun}).body, "whole");
    }
}

TEST_F(HttpTest, ADownloadWaitsForTheNetwork)
{
    // Opened and closed at once, to get an address at which nothing answers for now.
    auto away = std::make_unique<LoopbackHttp>();
    const std::string url = away->Url();
    away.reset();
    // Having `begun`, even an empty one, is what makes this request wait for the network.
    const HttpCall download = client.Start({.url = url, .begun = std::make_shared<std::string>()});
    EXPECT_NE(Get({.url = url}).error, "") << "other requests fail at once";
    // The text after the last colon is the port, so the new server appears at the old address and
    // one of the repeated attempts finds it.
    away = std::make_unique<LoopbackHttp>(Parse<int>(url.substr(url.rfind(':') + 1)).value());
    away->Answer("/", {.body = "ok"});
    EXPECT_TRUE(RunPostedUntil([&] { return download.Done(); }));
    EXPECT_EQ(download.Response().body, "ok");
}

/// No program listens on this port, and none can be given it, unlike the port of a server that was just closed.
constexpr const char* unreachable = "http://127.0.0.1:1";

TEST_F(HttpTest, ManyDownloadsWithoutANetworkFailTogether)
{
    const auto start = std::chrono::steady_clock::now();
    std::vector<HttpCall> downloads;
    // With 8 at a time and half a second each, waiting alone would take 800 / 8 * 0.5 = 50
    // seconds. As the time counts for all together, those that start after the first half second
    // fail on their first attempt.
    while (downloads.size() < 800) {
        HttpRequest request{.url = unreachable, .connectLimit = std::chrono::milliseconds(500)};
        request.begun = std::make_shared<std::string>();
        downloads.push_back(client.Start(std::move(request)));
    }
    EXPECT_TRUE(RunPostedUntil([&] { return std::ranges::all_of(downloads, &HttpCall::Done); }));
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(25)) << "each waiting alone: 50 seconds";
}

TEST_F(HttpTest, ARepeatedDownloadDoesNotWaitForTheNetworkAgain)
{
    const auto secondsUntilFailure = [&] {
        const auto start = std::chrono::steady_clock::now();
        // New for each call, so only the client can remember that the network was missing.
        const auto begun = std::make_shared<std::string>();
        EXPECT_NE(Get({.url = unreachable, .connectLimit = std::chrono::seconds(2), .begun = begun}).error, "");
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    };
    const double first = secondsUntilFailure();
    // The second call follows at once, within the 5 seconds in which the client keeps the count,
    // so it doesn't get its 2 seconds again.
    EXPECT_LT(secondsUntilFailure(), first / 2);
}

TEST_F(HttpTest, CallsNoHandlerAfterItsOwnerIsDestroyedOrItsRequestIsReplaced)
{
    struct Owner : Tracked {};
    server.Answer("/slow", {.body = "0123456789", .fault = ServedAnswer::Fault::Stall});
    server.Answer("/", {.body = "ok"});
    int called = 0;
    const auto count = [&](const HttpResponse&) { ++called; };
    auto owner = std::make_unique<Owner>();
    const Owner keeper;
    client.Send(*owner, {.url = server.Url("/slow")}, count);
    HttpCall replaced = client.Start({.url = server.Url("/slow")}, count);
    // Half of the ten bytes have arrived, so the request is surely running when it is replaced.
    EXPECT_TRUE(RunPostedUntil([&] { return replaced.Progress() == 0.5f; }));
    replaced = client.Start({.url = server.Url("/b")}, count);
    client.Send(keeper, {.url = server.Url("/c")}, count);
    client.Send(*owner, {.url = server.Url("/a")}, count);
    // No posted task has run since the last Send, so the handler for "/a" can't have been called
    // before its owner goes.
    owner.reset();
    // The two calls are those for "/b" and "/c"; the stalled requests and "/a" must not count.
    EXPECT_TRUE(RunPostedUntil([&] { return called == 2; }));
    EXPECT_EQ(replaced.Response().body, "ok");
}

TEST_F(HttpTest, RunsNoMoreRequestsAtOnceThanAllowed)
{
    HttpClient two({.parallel = 2});
    server.Answer("/slow", {.body = "01", .fault = ServedAnswer::Fault::Stall});
    std::vector<HttpCall> calls;
    for (int i = 0; i < 3; ++i) calls.push_back(two.Start({.url = server.Url("/slow")}));
    // The stalled answers bring one byte each, so a sum of 2 means that both places are taken.
    EXPECT_TRUE(RunPostedUntil([&] { return calls[0].BytesReceived() + calls[1].BytesReceived() == 2; }));
    EXPECT_EQ(server.Requests().size(), 2u);
    // Frees a place; only then can the third request begin.
    calls[0].Cancel();
    EXPECT_TRUE(RunPostedUntil([&] { return calls[2].BytesReceived() == 1; }));
}

TEST_F(HttpTest, ReachesServersOnThisMachineWithoutTheSystemsProxy)
{
    server.Answer("/", {.body = "ok"});
    const char* before = std::getenv("http_proxy");
    // Copied, because the pointer from getenv may become invalid when the variable is set.
    const std::string proxy = before ? before : "";
    setenv("http_proxy", "http://127.0.0.1:1", 1); // nothing listens on port 1
    // Through the proxy this would fail, as nothing answers there.
    EXPECT_EQ(Get({.url = server.Url()}).body, "ok");
    // The environment belongs to the whole process, so later tests would be affected, too.
    setenv("http_proxy", proxy.c_str(), 1);
}

TEST_F(HttpTest, SendsRequestsOnlyToServersWithAValidCertificate)
{
    Impostor impostor;
    // The address is https and passes the client's own check, so only the certificate can stop the
    // request.
    const std::string url = "https://localhost:" + std::to_string(impostor.port) + "/?token=s3cret";
    const HttpResponse response = Get({.url = url});
    EXPECT_NE(response.error.find("certificate"), std::string::npos) << response.error;
    EXPECT_FALSE(impostor.WasTrusted());
}

} // namespace
} // namespace engine
