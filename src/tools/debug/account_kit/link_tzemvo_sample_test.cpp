/*
 * Runs the account kit's sample calls and its test screen against the served stage, and judges
 * them by the log, the secrets handed to the listener, the recorded requests and the widgets. The
 * first test calls the samples directly, after Listen has attached both listeners, and Reads then
 * waits for their lines. The second works only through buttons, which it finds by caption. Both
 * fill the store with a product before the step that needs it.
 */
#include "tools/debug/account_kit/link_tzemvo_sample.h"

#include "account_kit/link_ui.h"
#include "account_kit/testing/kit_test.h"
#include "tools/debug/account_kit/link_tzemvo_sample_gui.h"

namespace ZumbrelLink {
namespace {

/// Every test also checks that the log contains no secret.
class LinkTzemvoSampleTest : public KitTest {
protected:
    LinkTzemvoSampleTest() { RegisterLinkUI(); }
    // Waits until the log contains this text anywhere. The log only grows, so a text that an
    // earlier call has logged is found at once; each expectation needs words of its own.
    bool Reads(const std::string& line)
    {
        return Until([&] { return log.find(line) != std::string::npos; });
    }
    // Both stay empty until Listen is called. They are kept apart so that a test can prove that a
    // secret was delivered although the log hides it.
    std::string log, secrets;
    // Both listeners are added for this object. It is declared after the strings that they write
    // to, and so is destroyed before them.
    struct : engine::Tracked {
    } reader;
    void Listen()
    {
        LinkSystem::logListeners.Add(reader, [this](const std::string& line) { log += line + "\n"; });
        LinkTzemvoSample::OnSecret.Add(reader,
            [this](const std::string& name, const std::string& secret) { secrets += name + "=" + secret + "\n"; });
    }
};

TEST_F(LinkTzemvoSampleTest, LogsTheResultOfEachCallWithoutSecrets)
{
    Listen();
    LinkTzemvoSample::LoginToLinkServer();
    EXPECT_TRUE(Reads("SUCCEEDED. LinkSessionToken = -hidden-")) << log;
    EXPECT_NE(secrets.find("LinkSessionToken=s3cret"), std::string::npos);

    LinkTzemvoSample::PurchaseInitialize();
    EXPECT_TRUE(Reads("purchase initialized success.")) << log;
    platform.store.products = {{.id = "item0001a"}};
    LinkTzemvoSample::PurchaseItem("item0001a", "a \"world\"");
    LinkTzemvoSample::RestoreItem();
    EXPECT_FALSE(stage->Shows("busy")) << "the restore is refused at once while another payment runs";
    EXPECT_TRUE(Reads("BuyProduct result: ")) << log;
    // The quotes in the world's name test the escaping: the request's body carries this JSON as a
    // text inside its own JSON, and after one parse the inner escapes must still be there.
    const std::string gameInfo = R"({"cp":1,"productId":"item0001a","worldName":"a \"world\""})";
    EXPECT_TRUE(std::ranges::any_of(service.http.Requests(), [&](const engine::ServedRequest& request) {
        return request.path == "/purchase/orders/identifier" &&
               engine::Json::Parse(request.body)["game_info"].Text() == gameInfo;
    }));

    LinkTzemvoSample::RestoreLinkAccountWithToken();
    stage->Frames();
    stage->Get<UIInput>("input1").SetValue("s3cret-restore");
    stage->Tap("yes");
    stage->Frames(2);
    if (stage->Shows("yes")) stage->Tap("yes"); // the form asks for confirmation
    EXPECT_TRUE(Reads("LinkDeviceToken = -hidden-")) << log;
}

TEST_F(LinkTzemvoSampleTest, TheTestScreenLeadsFromTheTitleToTheShop)
{
    platform.store.products = {{.id = "item0001a", .title = "Stones"}};
    auto& controller = stage->Open<LinkTzemvoSampleGUIController>();
    // Searches the scene anew at each call, because a switch of tabs removes the buttons and an
    // earlier result must not be kept. Returns null if no button has exactly this caption.
    const auto find = [this](const std::string& caption) -> UIButton* {
        for (UIButton* button : stage->scene.All<UIButton>()) {
            const UILabel* label = button->object.FirstBelow<UILabel>();
            if (label && label->Text() == caption) return button;
        }
        return nullptr;
    };
    controller.TitleTab();
    find("Login")->OnClick();
    // This has to be an ASSERT, since the next line uses the button without a check.
    ASSERT_TRUE(Until([&] { return find("Open Shop"); }));
    find("Open Shop")->OnClick();
    ASSERT_TRUE(Until([&] { return find("Buy Stones"); }));
    // If the tester leaves the shop before its products arrive, their buttons must not appear elsewhere.
    find("Back to Game")->OnClick();
    find("Open Shop")->OnClick();
    find("Purchase")->OnClick();
    // The condition turns true on either outcome, so that the wait ends: when the button appears,
    // or at the latest in the 201st call, when frames passes 200. The second search tells the two
    // apart.
    EXPECT_FALSE(RunPostedUntil([&, frames = 0]() mutable {
        stage->Frames();
        return find("Buy Stones") || ++frames > 200;
    }) && find("Buy Stones"));
}

} // namespace
} // namespace ZumbrelLink
