/*
 * Tests the photo mode and the dialogs that post or share a picture. The tests tap through the
 * client's windows and then compare what it shows with what the simulated platform and web site
 * have recorded: saved and shared pictures, opened addresses and requests. PhotoTest supplies the
 * common steps, and SiteAnswers sets what the site will say, so it has to come before the tap that
 * sends the request.
 */
#include "boot/account/account_model.h"
#include "field/camera/camera_control.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_controller.h"
#include "field/effects/glimra.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "menus/photo/sns_dialogs.h"
#include "menus/photo/ui_sns_photo_mode_window.h"
#include "testworld/field/effects_world.h"
#include "testworld/field/objects_world.h"
#include "testworld/playing.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

#include "engine/graphics/texture.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

struct PhotoTest : Playing {
    // Counts the enabled renderers below root, so that a test can compare how much of a character
    // is drawn before and after.
    static std::ptrdiff_t Drawn(const SceneObject& root)
    {
        return std::ranges::count_if(root.Below<Renderer>(true), &Renderer::Enabled);
    }
    /// Whether the glow around the NPC is shown.
    static bool Glows()
    {
        return std::ranges::any_of(Scene::Current().All<EffectController>(), [](const EffectController* effect) {
            return effect->EffectId == EffectsWorld::glow && effect->object.Get<GlimraInstance>()->Enabled();
        });
    }
    static Screenshot AnyPicture() { return std::make_shared<Texture>(Image(4, 4, {1, 0, 0, 1})); }
    std::vector<ServedRequest> SiteRequests()
    {
        // The gate may record requests for other paths too. Dropping those lets the tests count
        // the site's requests exactly.
        auto all = world.gate.Requests();
        std::erase_if(all, [](const ServedRequest& request) { return !request.path.starts_with("/api/"); });
        return all;
    }
    void SiteAnswers(const char* path, const std::string& code)
    {
        // The code decides how the client reacts. The fixed message is what the player reads when
        // sharing fails with too_large.
        world.gate.Answer(path, {.body = R"({"code": ")" + code + R"(", "message": "No."})"});
    }
    // Fills in a post of the given kind up to its last phase but doesn't send it: the caller taps
    // "post".
    void Write(const char* kind)
    {
        EnterField();
        WindowManager::CreateAndOpen<&UISnsFellaryDialog::SetUp>(AnyPicture());
        Tap(kind);
        stage->Get<UIInput>("inputSecondMessage").SetValue("Hello");
        Tap("OnClickPublicCheck");
        Picture("fellary");
        Tap("OnClickChangeNextPhase");
    }
};

TEST_F(PhotoTest, CharactersHiddenForAPhotoComeBackAndThePhotoIsSavedOnce)
{
    EnterField();
    const FieldManager& field = *FieldManager::GetInstance();
    // The NPC and its glow may take a while to appear. The counts below would be useless as a
    // standard if they were taken earlier.
    ASSERT_TRUE(Until([&] {
        return field.GetFieldData(ObjectsWorld::npc) && Drawn(field.GetFieldData(ObjectsWorld::npc)->object) > 0 &&
               Glows();
    }));
    const SceneObject& npc = field.GetFieldData(ObjectsWorld::npc)->object;
    field.Self->object.FirstBelow<Renderer>(true)->SetEnabled(false); // hidden before, so not by the photo mode
    // Counted after one of the player's renderers was disabled, so the comparison at the end also
    // fails if the photo mode enables that one.
    const auto npcParts = Drawn(npc), ownParts = Drawn(field.Self->object);

    Tap("OnClickGameMenu");
    Wait(0.5f);
    Tap("OnClickOthers");
    ASSERT_TRUE(Until([] { return WindowManager::GetWindow(WindowIndex::OthersPopupMenuWindow) != nullptr; }, 2));
    WindowManager::GetWindow(WindowIndex::OthersPopupMenuWindow)->object.Send("OnClickPhotoMode");
    ASSERT_TRUE(Until(UISnsPhotoModeWindow::IsPhotoMode, 2));
    auto& window = *WindowManager::GetWindow<UISnsPhotoModeWindow>();
    window.OnClickFilterIcon(PhotoFilter::TalkNpcs);
    Wait(1);
    Picture("photo_mode");
    EXPECT_EQ(Drawn(npc), 0);
    EXPECT_FALSE(Glows());
    // The filter for NPCs must leave the player as they were.
    EXPECT_EQ(Drawn(field.Self->object), ownParts);
    window.OnClickFilterIcon(PhotoFilter::Self);

    Tap("OnClickPhoto");
    // Saving fails without permission and must leave the window usable, because the second tap on
    // the same button has to succeed.
    platform.gallery.permission = Gallery::Permission::NotAsked;
    Tap("OnClickSave");
    EXPECT_EQ(Read(), TextOf("DIC_PHOTO_SAVE_FAILE"));
    platform.gallery.permission = Gallery::Permission::Granted;
    Tap("OnClickSave");
    EXPECT_EQ(Read(), TextOf("DIC_PHOTO_SAVE_SUCCESS"));
    ASSERT_EQ(platform.gallery.saved.size(), 1u);
    const std::string& png = platform.gallery.saved.begin()->second;
    const Image photo = DecodeImage(std::vector<std::uint8_t>(png.begin(), png.end()), "photo");
    // A point near the right edge at half height, where the shutter button is on the screen. More
    // green than red there means that the picture was taken without the window.
    const Color underShutter = photo.At(photo.width - 60, photo.height / 2);
    EXPECT_GT(underShutter.g, underShutter.r) << "the meadow, not the button";
    // The disabled button is what keeps the same photo from being saved twice.
    EXPECT_FALSE(stage->Get<UIButton>("btnSave").Enabled());
    Picture("photo_taken");
    Tap("OnClickFacebook");
    EXPECT_EQ(platform.gallery.shared.at(0).appPattern, "facebook.katana");

    WindowManager::Delete(WindowIndex::SnsPhotoModeWindow);
    Wait(0.1f);
    EXPECT_FALSE(UISnsPhotoModeWindow::IsPhotoMode());
    // Both counts have to match those from before the photo mode, so nothing stays hidden and
    // nothing extra appears.
    EXPECT_EQ(std::pair(Drawn(npc), Drawn(field.Self->object)), std::pair(npcParts, ownParts));
    EXPECT_TRUE(Glows());
    EXPECT_TRUE(CameraUtil::GetCameraControl()->IsTargetObject(&field.Self->object));
}

TEST_F(PhotoTest, ADiaryPostIsValidatedBeforeItIsSentWithItsPicture)
{
    Write("OnClickDialy");
    WindowManager::Close(WindowIndex::SnsFellaryDialog);
    Tap("post"); // the window has stayed open, because the player has typed a message
    ASSERT_TRUE(Until([&] { return !Dialog().empty(); }));
    EXPECT_EQ(Dialog(), TextOf("DIC_FELLARY_SUCCESS_MESSAGE"));
    const auto requests = SiteRequests();
    // The first request is a trial with dry_run=1, and the second is the real post.
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_TRUE(requests[0].body.ends_with("posts%5Bbody%5D=Hello&world_number=1&dry_run=1")) << requests[0].body;
    EXPECT_EQ(requests[1].path, "/api/posts");
    // The token comes from the answer that MenusWorld gives for the export path.
    EXPECT_EQ(requests[1].Header("Authorization"), "Bearer s3cret-export");
    // The last part is the beginning of the PNG signature, which shows that the picture itself was
    // sent.
    for (const char* part : {"privacy_private", "posts[attachments_attributes][0][image]", "\x89PNG"})
        EXPECT_NE(requests[1].body.find(part), std::string::npos) << part;
}

TEST_F(PhotoTest, APostCanBeSentAgainAfterTheWebSiteTimedOut)
{
    // This code makes the client offer to create a character. Accepting leads to the second path,
    // whose answer stalls.
    SiteAnswers("/api/topic_comments", "require_character");
    world.gate.Answer("/api/my/characters", {.body = "{    }", .fault = ServedAnswer::Fault::Stall});
    Write("OnClickEvent");
    Tap("post");
    ASSERT_TRUE(Until([&] { return Dialog() == TextOf("DIC_FELLARY_SELECT_MAKECHARACTER"); }));
    Tap("CommonDialog/foot/buttons/YES");
    // The stalled request has to be under way before time is moved on, or there would be nothing
    // to time out.
    ASSERT_TRUE(Until([&] { return SiteRequests().size() == 2; }));
    // One step more than connectTimeOut goes just past the limit.
    stage->Frames(static_cast<int>(FellarySite::connectTimeOut) + 1, 1);
    EXPECT_EQ(Read(), TextOf("DIC_FELLARY_FAILES_TIMEOUT"));

    SiteAnswers("/api/topic_comments", "success");
    Tap("post");
    EXPECT_TRUE(Until([&] { return Dialog() == TextOf("DIC_FELLARY_SUCCESS_MESSAGE"); })) << Dialog();
    // Unlike the diary post, a comment on an event carries no privacy setting.
    EXPECT_EQ(SiteRequests().back().body.find("privacy"), std::string::npos);
}

TEST_F(PhotoTest, SharingAPictureOpensThePostOnTheWebSiteOrShowsTheError)
{
    EnterField();
    WindowManager::CreateAndOpen<&UISnsConfirmDialog::SetUp>(SnsType::Twitter, AnyPicture(), "Look", "at this");
    Tap("OnClickPC");
    ASSERT_TRUE(Until([&] { return !platform.device.opened.empty(); }));
    // The address comes from the default answer for "/api/" in MenusWorld.
    EXPECT_EQ(platform.device.opened.back(), "https://fellary.example/posts/1");
    SiteAnswers("/api/temporary_images", "too_large");
    Tap("OnClickPC");
    EXPECT_EQ(Read(), "No.");
    // After a failure the waiting sign must go too, not just the error appear.
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    Tap("OnClickNoneScreenShot");
    ASSERT_EQ(platform.gallery.shared.size(), 1u);
    // Joining the message and the picture checks both at once: the text is shared and the picture
    // is empty.
    EXPECT_EQ(platform.gallery.shared[0].message + platform.gallery.shared[0].png, "at this");
}

} // namespace

} // namespace yondel
