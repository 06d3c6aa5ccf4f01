// Developers log in with debug accounts.
#include "account_kit/link_auth.h"
#include "protocol/session.h"
#include "testworld/playing.h"

#include "engine/ui/ui_input.h"

namespace yondel {
namespace {

class DebugLoginTest : public Playing {
protected:
    DebugLoginTest()
    {
        // Set before a test calls Start. The last test clears the newcomer again, because it wants
        // to arrive at the avatar setup.
        world.newcomer = {.hasAgreed = true, .name = "Mira"};
        world.PublishWorlds({world.World(1, "Brackenward")});
    }
    void OpenPage()
    {
        // A failed ASSERT would only leave this helper; the exception ends the whole test.
        if (!Until([this] { return IsTitleReady(); })) throw Error(ErrorKind::None, "no title: " + Dialog());
        Tap("debugLoginButton");
        Picture("debug login");
    }
    bool IsLoggedInAs(const std::string& player)
    {
        return Until([&] { return stage->Shows("WebViewWindow") && world.players.contains(player); });
    }
};

TEST_F(DebugLoginTest, ADeveloperLogsInWithAnAccountFromTheList)
{
    Start();
    OpenPage();
    Tap("UIDebugLoginParts/OnClickDebugLogin");
    ASSERT_TRUE(Until([this] { return stage->Shows("memoLabel"); })) << Dialog();
    // Only the last four characters of the token are shown: the one that ends in "account-1"
    // becomes "****nt-1".
    EXPECT_EQ(stage->Text("tokenLabel"), "****nt-1");
    Picture("debug accounts");
    stage->Get<UIInput>("debugAccountListFilterInput").SetValue("bbbb");
    // The filter works on the memo. The first label shown changes from account 1 to account 2,
    // which the taps below then select.
    ASSERT_TRUE(Until([this] { return stage->Text("memoLabel") == "bbbb, new"; }));

    Tap("OnClickAccount");
    Picture("debug account");
    Tap("Btn_Start");
    EXPECT_TRUE(IsLoggedInAs("debug 2")) << Dialog();
    EXPECT_FALSE(stage->Shows("UIDebugLoginParts"));
}

TEST_F(DebugLoginTest, ANewDebugAccountReplacesTheOldOneOnlyAfterItsCreation)
{
    Start();
    OpenPage();
    Tap("OnClickNewGame");
    Tap("WebViewWindow/OnClickClose");
    // The token of an ordinary new game, which the debug account created below is going to
    // replace.
    const std::string own = ZumbrelLink::LinkAuth::GetLinkDeviceToken();
    ASSERT_FALSE(own.empty());

    Start();
    OpenPage();
    Tap("OnClickCreateDebugAccount");
    const auto create = [this] {
        ASSERT_TRUE(Until([this] { return stage->Shows("debugAccountMemoInput"); })) << Dialog();
        stage->Get<UIInput>("debugAccountMemoInput").SetValue("cccc");
        Tap("OnClickCreateDebugAccountComplete");
        Tap("CommonDialog/foot/buttons/OK"); // agrees to replace the old account
    };
    // The form is already open when the session request starts to fail, so the loss hits the
    // creation and not the way to it.
    ASSERT_TRUE(Until([this] { return stage->Shows("debugAccountMemoInput"); })) << Dialog();
    world.accounts.lostRequest = "/auth/sessions";
    create();
    Read();
    // A failed creation must leave the player's own token in place, or the old account would be
    // lost without a new one.
    EXPECT_EQ(ZumbrelLink::LinkAuth::GetLinkDeviceToken(), own);
    world.accounts.lostRequest.clear();
    create();
    // The list begins with two accounts, so this is the first one added. Had each attempt added
    // its own, the second would log in as "debug 4".
    EXPECT_TRUE(IsLoggedInAs("debug 3")) << Dialog();
    EXPECT_NE(ZumbrelLink::LinkAuth::GetLinkDeviceToken(), own);
}

TEST_F(DebugLoginTest, ATestSceneCreatesANewAccountWithoutATap)
{
    world.newcomer = {};
    Start();
    stage->scene.Load("NewAccountTest");
    // An empty newcomer has neither agreed nor chosen a name, so the new account stops at the
    // avatar setup. Nothing is tapped on the way.
    EXPECT_TRUE(Until([this] { return stage->Shows("AvatarSetupSceneMenu"); }, 120)) << Dialog();
    EXPECT_TRUE(world.players.contains("debug 3"));
}

} // namespace
} // namespace yondel
