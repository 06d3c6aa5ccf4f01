/*
 * Tests the Slack calls against a local HTTP service and the parsing of git's output against fixed
 * texts. The fixture runs a routine on a component, advances the scene until a callback has stored
 * its text, and the tests then compare that text and the request the service received.
 */
#include "core/platform/deployment.h"
#include "tools/debug/reports/git_utility.h"
#include "tools/debug/reports/slack.h"

#include "engine/platform/files.h"
#include "engine/platform/loopback_http.h"
#include "engine/platform/scripted.h"
#include "engine/scene.h"
#include "engine/scene_object.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct SlackTest : testing::Test {
    ScriptedPlatform platform;
    LoopbackHttp service;
    Scene scene;
    // Members are built in order of declaration, so the scene must stand before the component it
    // creates.
    Component& caller = scene.Create("caller").Add<TemplateCaller>();
    std::string heard;

    struct TemplateCaller final : Component {};
    void Run(Routine routine)
    {
        // An old result would end the wait at once, so it is cleared first. An empty text means
        // that neither callback has run yet.
        heard.clear();
        caller.StartRoutine(std::move(routine));
        EXPECT_TRUE(RunPostedUntil([this] {
            scene.Frame(0.01f);
            return !heard.empty();
        }));
    }
    Slack::OnSuccess success = [this] { heard = "sent"; };
    Slack::OnError error = [this](const std::string& text) { heard = text; };
};

TEST_F(SlackTest, SendsMessagesAndReportsFailures)
{
    service.Answer("/api/chat.postMessage", ServedAnswer{});
    service.Answer("/hook", ServedAnswer{});
    const Slack::PostMessageData message{.token = "a token", .channel = "#dev", .text = "Hello & welcome"};
    // Without an address the call must fail before it reaches the network, hence the check that no
    // request arrived.
    Deployment::Set("slack.url", "");
    Run(Slack::SlackAPI::PostMessage(message, success, error));
    EXPECT_NE(heard, "sent");
    EXPECT_TRUE(service.Requests().empty());

    Deployment::Set("slack.url", service.Url());
    Run(Slack::SlackAPI::PostMessage(message, success, error));
    EXPECT_EQ(heard, "sent");
    // The reserved characters must be escaped: a bare "&" in the text would begin a new field of
    // the form.
    EXPECT_TRUE(service.Requests().back().body.starts_with("token=a%20token&channel=%23dev&text=Hello%20%26%20welcome"))
        << service.Requests().back().body;

    const auto log = std::filesystem::path(platform.device.DataFolder()) / "log.txt";
    WriteFile(log, "two\r\nlines");
    service.Answer("/api/files.upload", ServedAnswer{});
    const Slack::UploadData upload{.token = "a token", .filename = "today.txt", .channels = "#dev"};
    Run(Slack::SlackAPI::UploadFile(log.string(), upload, success, error));
    EXPECT_EQ(heard, "sent");
    const std::string form = service.Requests().back().body;
    EXPECT_NE(form.find("filename=\"today.txt\""), std::string::npos) << form;
    // A blank line separates a part's headers from its content, and the file's own line break must
    // arrive unchanged.
    EXPECT_NE(form.find("\r\n\r\ntwo\r\nlines\r\n"), std::string::npos) << form;
    // The file is read before a request is built, so this error comes from UploadFile itself.
    Run(Slack::SlackAPI::UploadFile("no such file", upload, success, error));
    EXPECT_EQ(heard, "can't read no such file");

    Run(Slack::IncomingWebhooks::SendMessage(service.Url("/hook"),
        {.text = "a \"b\"", .attachments = {{.fields = {{.title = "t", .isShort = "true"}}}}}, success, error));
    EXPECT_EQ(heard, "sent");
    const std::string payload = service.Requests().back().body;
    // The escaped text begins with {"channel", so the JSON object travels as the value of one form
    // field.
    EXPECT_TRUE(payload.starts_with("payload=%7B%22channel%22")) << payload;
    EXPECT_NE(payload.find("%22short%22%3A%22true%22"), std::string::npos) << payload;

    // No answer was set up for this path. The response carries a status but no error text, so the
    // message is built from the number.
    Run(Slack::IncomingWebhooks::SendMessage(service.Url("/gone"), {}, success, error));
    EXPECT_EQ(heard, "HTTP 404");
}

TEST(GitUtility, ReadsTheCurrentBranch)
{
    const auto commit = GitUtility::GetLocalCommitID(), start = GitUtility::GetHeadShortCommitHash();
    // The short hash must be the beginning of the full one.
    EXPECT_TRUE(!commit || (start && commit->starts_with(*start))); // empty outside of a working copy
    EXPECT_EQ(GitUtility::LocalBranchIn("  other\n* main\n"), "main");
    EXPECT_EQ(GitUtility::LocalBranchIn("  other\n"), std::nullopt);
    // The version on the other branch's line must not be picked up, although it comes first.
    EXPECT_EQ(GitUtility::TrackingBranchIn("  old 1 [o/9.9.9.9]\n* main 2 [o/3.28.0.1] text\n"), "3.28.0.1");
    EXPECT_EQ(GitUtility::TrackingBranchIn("* main 2 text\n"), "");
    EXPECT_EQ(GitUtility::TrackingBranchIn("  main\n"), std::nullopt);
}

} // namespace
} // namespace yondel
