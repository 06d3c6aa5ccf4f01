/*
 * Runs LinkAuth against a fake account service and a fake device, and checks which account the
 * device ends up with after logins, replacements and restores, including failed ones. The tests
 * steer the fakes through service.devices, service.lostRequest and platform.credentials, then
 * compare the results, the stored tokens and the list of requested endpoints. Callbacks arrive in
 * later frames, so each test starts an operation and then lets Until run until the callback has
 * set a local variable.
 */
#include "account_kit/link_auth.h"

#include "account_kit/link_bridges.h"
#include "account_kit/testing/kit_test.h"

#include "engine/main_queue.h"

namespace ZumbrelLink {
namespace {

using Code = LinkLoginResultCode;
using Paths = std::vector<std::string>;

class LinkAuthTest : public KitTest {
protected:
    // Runs a whole restore and returns its code. If no callback arrives, the expectation on Until
    // fails and Failure is returned, so the caller still gets a value.
    LinkRestoreAccountResultCode Restore(const std::string& token)
    {
        std::optional<LinkRestoreAccountResultCode> code;
        LinkAuth::RestoreLinkAccountWithToken(
            token, [&](const LinkRestoreAccountResult& result, const std::string& device) {
                code = result.Code();
                // The callback must get a device token exactly when the restore succeeds.
                EXPECT_EQ(result.IsSuccess(), !device.empty());
            });
        EXPECT_TRUE(Until([&] { return code.has_value(); }));
        return code.value_or(LinkRestoreAccountResultCode::Failure);
    }
};

TEST_F(LinkAuthTest, CreatesAnAccountOnceAndKeepsIt)
{
    int told = 0;
    std::string session;
    // Both calls are made before any frame runs, so the second finds the first login still
    // running. Each callback must be called, but only one account may be created.
    for (int i = 0; i < 2; ++i) {
        LinkAuth::LoginToLinkServer([&](const LinkLoginResult& result, const std::string& token) {
            EXPECT_TRUE(result.IsSuccess()) << result.ToString();
            session = token;
            ++told;
        });
    }
    EXPECT_TRUE(Until([&] { return told == 2; }));
    EXPECT_EQ(service.Asked(), (Paths{"/auth/devices", "/auth/sessions"})) << "a second login joins the first";
    EXPECT_EQ(LinkAuth::GetLinkSessionToken(), session);
    const std::string device = LinkAuth::GetLinkDeviceToken();
    EXPECT_EQ(service.devices, std::set{device});

    Restart();
    EXPECT_EQ(LinkAuth::GetLinkSessionToken(), "");
    EXPECT_THROW(LinkAuth::CreateLinkExportToken([](auto&, auto&) {}), LinkSessionTokenNotFoundException);
    EXPECT_EQ(Login(), Code::Success);
    // Two requests from the first login plus one for the new session. The device token has
    // survived the restart, so no second account is created, and the export call above threw
    // without asking the service.
    EXPECT_EQ(service.Asked().size(), 3u);

    // The service now knows no device, so the stored token is refused. Login must report that
    // instead of quietly creating a new account.
    service.devices.clear();
    EXPECT_EQ(Login(), Code::DeviceRevoked);
    EXPECT_EQ(LinkAuth::GetLinkDeviceToken(), device) << "a revoked device keeps its token";
    LinkAuth::ClearLinkDeviceToken();
    EXPECT_EQ(Login(), Code::Success);
    EXPECT_NE(LinkAuth::GetLinkDeviceToken(), device);
}

TEST_F(LinkAuthTest, UsesALauncherTokenInsteadOfTheDevicesAccount)
{
    struct Launcher : LinkEnvironmentBridge {
        std::string LinkLoginToken() override { return "s3cret-login"; }
    };
    // The bridges that aren't named here keep the defaults of LinkContext.
    LinkSystem::Initialize({.Config = service.Config(), .EnvBridge = std::make_shared<Launcher>()});
    EXPECT_EQ(Login(), Code::Success);
    EXPECT_EQ(service.Asked(), Paths{"/auth/login_tokens/consume"});
    // The session belongs to the launcher's account, so nothing may be stored as the device's own.
    EXPECT_EQ(platform.credentials.token, std::nullopt);
}

TEST_F(LinkAuthTest, ANewAccountReplacesTheOldOneOnlyAfterItsLogin)
{
    EXPECT_EQ(Login(), Code::Success);
    const std::string device = LinkAuth::GetLinkDeviceToken(), session = LinkAuth::GetLinkSessionToken();
    // Returns the optional itself: if the callback never comes, it is empty and equals no code.
    const auto replace = [this] {
        std::optional<Code> code;
        LinkAuth::ReplaceLinkAccount([&](const LinkLoginResult& result, auto&) { code = result.Code(); });
        EXPECT_TRUE(Until([&] { return code.has_value(); }));
        return code;
    };
    // Loses the session request, so the replacement fails before its login is complete.
    service.lostRequest = "/auth/sessions";
    EXPECT_EQ(replace(), Code::Failure);
    service.lostRequest.clear();
    // Now the service answers, but the device can't store the new token. The old account and its
    // session must survive this failure as well.
    platform.credentials.broken = true;
    EXPECT_EQ(replace(), Code::Failure);
    platform.credentials.broken = false;
    EXPECT_EQ(LinkAuth::GetLinkDeviceToken(), device);
    EXPECT_EQ(LinkAuth::GetLinkSessionToken(), session);

    EXPECT_EQ(replace(), Code::Success);
    EXPECT_NE(LinkAuth::GetLinkDeviceToken(), device);
    EXPECT_NE(LinkAuth::GetLinkSessionToken(), session);
}

TEST_F(LinkAuthTest, ARestoredAccountThatTheDeviceFailsToStoreCanBeRestoredAgain)
{
    EXPECT_EQ(Login(), Code::Success);
    const std::string own = LinkAuth::GetLinkDeviceToken();
    // A refused restore must leave both the session and the stored account as they were.
    EXPECT_EQ(Restore("s3cret-other"), LinkRestoreAccountResultCode::AlreadyUsed);
    EXPECT_NE(LinkAuth::GetLinkSessionToken(), "");
    EXPECT_EQ(LinkAuth::GetLinkDeviceToken(), own);

    // At first, the device can't store the token.
    platform.credentials.broken = true;
    EXPECT_EQ(Restore("s3cret-restore"), LinkRestoreAccountResultCode::Failure);
    EXPECT_EQ(Login(), Code::Failure) << "the previous account must not be used instead";
    // The kit is initialised again while storage still fails. The same restore token must work
    // even after that.
    LinkSystem::Initialize(service.Config());
    platform.credentials.broken = false;
    EXPECT_EQ(Restore("s3cret-restore"), LinkRestoreAccountResultCode::Success);
    // A successful restore ends the session of the previous account.
    EXPECT_EQ(LinkAuth::GetLinkSessionToken(), "");
    const std::string restored = LinkAuth::GetLinkDeviceToken();
    EXPECT_NE(restored, own);
    EXPECT_TRUE(service.devices.contains(restored));
}

TEST_F(LinkAuthTest, LogsInToAnAccountThatIsRestoredDuringTheLogin)
{
    const std::string restored = "s3cret-meanwhile";
    // The account changes at two different moments: while a new account is being created, and
    // while a session for the device's own account is being opened.
    for (const char* asksFor : {"/auth/devices", "/auth/sessions"}) {
        // Both accounts are valid, so a session for the wrong one would succeed too. Only the
        // request body checked at the end tells them apart.
        service.devices = {restored, "s3cret-own"};
        // Without a stored token the login begins with /auth/devices, with one it begins with
        // /auth/sessions. The std::string makes this compare text instead of pointers.
        platform.credentials.token =
            asksFor == std::string("/auth/sessions") ? std::optional("s3cret-own") : std::nullopt;
        // The list of requests keeps growing over both passes, so a new request shows as a change
        // in its size.
        const std::size_t before = service.Asked().size();
        std::optional<LinkLoginResult> login;
        LinkAuth::LoginToLinkServer([&](const LinkLoginResult& result, const std::string&) { login = result; });
        stage->Frames();
        while (service.Asked().size() == before) WaitForPosted(std::chrono::milliseconds(1));
        EXPECT_EQ(service.Asked().back(), asksFor);
        // Changes the device's storage behind the running login, as a restore would. The login
        // must then neither overwrite this token nor keep a session for another account.
        platform.credentials.token = restored;
        EXPECT_TRUE(Until([&] { return login.has_value(); }));
        EXPECT_EQ(login->ToString(), "[LinkLoginResult success]");
        EXPECT_EQ(LinkAuth::GetLinkDeviceToken(), restored);
        EXPECT_NE(service.http.Requests().back().body.find(restored), std::string::npos)
            << "the session belongs to the restored account";
    }
}

TEST_F(LinkAuthTest, ThrowsWithoutACallbackATokenOrAnInitialisedKit)
{
    const LinkAuth::LoginToLinkServerCallback none;
    // Wrong arguments throw at once, in the caller, instead of being reported through a callback.
    EXPECT_THROW(LinkAuth::LoginToLinkServer(none), Error);
    EXPECT_THROW(LinkAuth::RestoreLinkAccountWithToken("", [](auto&, auto&) {}), LinkException);
    struct Listener : Tracked {
    } listener;
    std::string heard;
    LinkSystem::logListeners.Add(listener, [&](const std::string& line) { heard += line + "\n"; });
    LinkSystem::Log("a line");
    // Log lines reach the listeners in a later frame. Until then the kit counts as busy, which is
    // why Initialize throws next.
    EXPECT_EQ(heard, "");
    EXPECT_THROW(LinkSystem::Initialize(service.Config()), LinkException)
        << "a log line is still waiting for its listener";
    stage->Frames();
    // The second line comes from the refused Initialize, which logs its reason too.
    EXPECT_EQ(heard, "a line\nZumbrelLink is processing something. Can not initialize now.\n");
    LinkSystem::Initialize(service.Config());

    // Without the stage, reading a token throws, but Config still answers with a default
    // configuration.
    stage.reset();
    EXPECT_THROW(LinkAuth::GetLinkSessionToken(), LinkException);
    EXPECT_EQ(LinkSystem::Config(), LinkConfig());
    EXPECT_THROW(LinkSystem::Initialize(service.Config()), LinkException)
        << "the kit can't be initialised without a scene";
}

} // namespace
} // namespace ZumbrelLink
