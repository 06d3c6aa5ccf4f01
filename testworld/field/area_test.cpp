/*
 * Sends a player through area changes, block exits, warps and failures during loading, with world
 * in the part of the servers. Each test calls EnterField, then sends messages, moves the player or
 * makes something fail, and waits for the outcome. EntersAgain awaits another arrival in the
 * field, while Watch gives a list that grows with the client's messages. Where a server must stay
 * silent, Ignore is called before the client sends the request.
 */
#include "boot/game_main_object.h"
#include "boot/yondel_scene_manager.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "field/scene/screen_capture.h"
#include "menus/maps/warp/warp_point_model.h"
#include "player/surroundings.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "testworld/field/area_world.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/playing.h"

#include "engine/camera.h"
#include "engine/ui/ui_progress_bar.h"

namespace yondel {
namespace {

class AreaTest : public Playing {
protected:
    // This accessor and the two below dereference the game's instances unchecked, so they can only
    // be used once EnterField has brought up the field.
    static FieldScene& Scene() { return *FieldScene::GetInstance(); }
    static FieldManager& Field() { return *FieldManager::GetInstance(); }
    static SelfPlayerFieldData& Self() { return *Field().Self; }
    bool IsLoading() { return stage->Shows("loadingProgressBar"); }
    // Counts components, not objects. The number has no meaning by itself and is only compared
    // with an earlier count.
    std::size_t CountObjects()
    {
        std::size_t count = 0;
        for (const Transform* root : stage->scene.Roots()) count += root->object.Below<Component>(true).size();
        return count;
    }
    /// Saves a picture at once, without waiting for changes to end.
    void Snapshot(const std::string& name)
    {
        // Does nothing unless the environment variable PICTURES names a folder.
        if (const char* folder = std::getenv("PICTURES")) stage->SavePicture(Format("{0}/{1}.png", folder, name));
    }
};

TEST_F(AreaTest, ALoginLeadsIntoTheFieldEvenIfTheSupportHistoryNeverArrives)
{
    world.Ignore<C2A_request_support_history>();
    // Both watches start before EnterField, because the messages they count are sent during the
    // login.
    const auto& ends = Watch<C2A_end_area_initialize>();
    const auto& histories = Watch<C2A_request_support_history>();
    EnterField();
    EXPECT_EQ(ends.size(), 1u);
    EXPECT_EQ(histories.size(), 1u);
    EXPECT_EQ(Dialog(), "");
    EXPECT_FALSE(IsLoading());
    EXPECT_TRUE(Self().IsEnable);
    EXPECT_FALSE(Scene().IsOnLoginProcess);
    EXPECT_GT(BlockManager::GetInstance()->FieldDataRoot()->transform.Count(), 20);
}

TEST_F(AreaTest, TheLoadingScreenStaysUntilTheServerLiftsIt)
{
    EnterField();
    // With this message ignored, the fade-in comes from the test itself, at a moment of its
    // choosing.
    world.Ignore<C2A_end_area_initialize>();
    const auto& ends = Watch<C2A_end_area_initialize>();
    world.Piece<AreaWorld>().block = 2;
    world.SendArea();
    ASSERT_TRUE(
        Until([this] { return IsLoading() && stage->Get<UIProgressBar>("loadingProgressBar").Value() > 0.45f; }));
    Snapshot("loading");
    ASSERT_TRUE(Until([&] { return !ends.empty(); }));
    // The client has already reported the end of its loading, so a screen that closed by itself
    // would be gone after this wait.
    Wait(3);
    EXPECT_TRUE(IsLoading());
    world.area.Send(A2C_screen_fade_in{});
    ASSERT_TRUE(Until(&IsInField));
    EXPECT_FALSE(IsLoading());
    EXPECT_EQ(UserInfoModel::Get().MasterAreaBlock, 2u);
    Picture("area_name");
}

TEST_F(AreaTest, TheOldPlaceStaysInSightUntilTheLoadingScreenCoversIt)
{
    EnterField();
    world.SendArea();
    int framesInTheDark = 0;
    const auto isCovered = [&] {
        if (Surroundings::IsLoadingScreenShown()) return true;
        // The condition also counts: each time it is asked before the loading screen is shown, it
        // adds 1 if the main camera draws no layers, which the player would see as a dark picture.
        framesInTheDark += Camera::Main()->layers == 0;
        return false;
    };
    ASSERT_TRUE(Until(isCovered, 10));
    EXPECT_EQ(framesInTheDark, 0);
}

TEST_F(AreaTest, WhoLacksTheSceneryOfANewBuildIsToldAndFindsItAfterAVisitToTheTitle)
{
    EnterField();
    ContentFiles files = world.Content();
    // The added line makes the published content differ from what the client received at its
    // login.
    files.at("world/field/sample/art.txt") += "\n";
    world.content.Publish(PackContent(files));
    AssetBundleManager::ClearAllDownloadedAssetBundle(); // as if the player had never been there
    world.Piece<AreaWorld>().block = 2;
    world.SendArea();
    ASSERT_TRUE(Until([this] { return !Dialog().empty(); }));
    EXPECT_EQ(Read(), "The game has new content. You return to the title to receive it.");
    ASSERT_TRUE(Until([this] { return IsTitleReady(); }));
    Login();
    // The second login meets the new content, so the download has to be accepted before the field
    // can load.
    Tap("OnClickDownloadEveryTime");
    ASSERT_TRUE(Until(&IsInField));
    EXPECT_GT(BlockManager::GetInstance()->FieldDataRoot()->transform.Count(), 20);
}

TEST_F(AreaTest, AnExitLeadsIntoTheNextBlockAndThePreviousBlocksObjectsAreRemoved)
{
    EnterField();
    const auto& ends = Watch<C2A_end_block_change>();
    // Taken before the move, so that the checks below are about the same player object and not a
    // newly made one.
    const Ref<SelfPlayerFieldData> self = Field().Self;
    ASSERT_TRUE(Field().GetFieldData(ObjectsWorld::npc));
    // Standing at z = 38 sets off the exit. The next block then places the player at z = 30, which
    // the distance check below confirms.
    BlockManager::ResetTransform(&Self(), {0, 0, 38});
    ASSERT_TRUE(EntersAgain());
    EXPECT_EQ(ends.size(), 1u);
    EXPECT_EQ(FieldScene::GetCurrentBlockData()->blockId, 2u);
    ASSERT_TRUE(self);
    EXPECT_LT(HorizontalDistance(self->Position(), {0, 0, 30}), 0.1f);
    EXPECT_TRUE(self->IsEnable);
    EXPECT_FALSE(Field().GetFieldData(ObjectsWorld::npc));
    Picture("next_block");
}

TEST_F(AreaTest, AfterARefusedOrUnansweredWarpThePlayerReappearsAndCanWarpAgain)
{
    EnterField();
    world.Ignore<C2A_request_areamove>();
    ASSERT_TRUE(Until([] { return Field().SelfYondelFieldData() != nullptr; }, 10));
    Wait(1);
    Scene().RequestWarp(2);
    Wait(0.8f);
    Snapshot("warp_jump");
    EXPECT_FALSE(Self().IsVisible);
    Wait(4);
    EXPECT_TRUE(Scene().IsWarpInProgress());
    // The request has been open for 4.8 seconds (0.8 + 4) without an answer; this is the refusal.
    world.area.Send(A2C_response_areamove{.result = 1});
    Wait(6);
    EXPECT_FALSE(Scene().IsWarpInProgress());
    // The warp is over before the player is back in sight, so the two are checked at different
    // times.
    EXPECT_FALSE(Self().IsVisible);
    Wait(1.5f);
    EXPECT_TRUE(Self().IsVisible && Self().IsEnable);

    // The area request is still ignored and now the chosen team is too, so no answer can end this
    // warp.
    world.Ignore<C2A_battle_response_select_team>();
    Scene().RequestWarp(2);
    for (const float question : {0.8f, 0.5f}) { // the player is asked to choose a team twice during the warp
        Wait(question);
        world.area.Send(A2C_battle_request_select_team{});
    }
    // The questions come 0.8 and 1.3 seconds into the warp. After this wait 21.3 seconds have
    // passed and the warp must still be waiting; after the next one, at 45.3 seconds, it must have
    // been given up.
    Wait(20);
    EXPECT_TRUE(Scene().IsWarpInProgress()) << "a slow server may still answer";
    EXPECT_FALSE(Self().IsVisible);
    Wait(24);
    EXPECT_TRUE(Self().IsVisible && Self().IsEnable);
    EXPECT_FALSE(WarpPointModel::Get().IsWarping());

    Scene().RequestWarp(2);
    Wait(4);
    world.Piece<AreaWorld>().block = 2;
    // The third warp gets no response message either: the arrival of the new area completes it.
    world.SendArea();
    ASSERT_TRUE(EntersAgain());
    EXPECT_FALSE(Scene().IsWarpInProgress());
    EXPECT_TRUE(Self().IsVisible && Self().IsEnable);
}

TEST_F(AreaTest, AnAreaLoadsEvenIfAnObjectsParentIsMissingButAMissingBlockLeadsToTheTitle)
{
    EnterField();
    A2C_area_initialize area = world.lastArea;
    auto& objects = area.areas.blocks[0].blockobjects;
    // Two objects have a parent: one parent is far away and only made after the entry, the other one is never sent.
    objects.push_back(world.Piece<ObjectsWorld>().Monster(300, {40, 0, -40}));
    // Makes object 301 with the parent 300, which exists, and object 1000 with the parent 999,
    // which doesn't. Only 301 is awaited below.
    for (const std::uint32_t parent : {300u, 999u}) {
        objects.push_back(world.Piece<ObjectsWorld>().Monster(parent + 1, {1, 0, 1}));
        objects.back().baseinformatin.modelsocket.parentobjectid = parent;
    }
    world.area.Send(area);
    ASSERT_TRUE(EntersAgain());
    EXPECT_TRUE(Until([] { return Field().GetFieldData(301) != nullptr; }, 10));

    // Watched only from here on, since the entry above has already sent such a message.
    const auto& ends = Watch<C2A_end_area_initialize>();
    // Removes the block that was just entered from the message. The reference objects pointed into
    // it and can't be used any more.
    area.areas.blocks.erase(area.areas.blocks.begin());
    world.area.Send(area);
    ASSERT_TRUE(Until([this] { return !Dialog().empty() || IsTitleReady(); }));
    // The way to the title may or may not lead through a dialog, and both are accepted.
    if (!Dialog().empty()) Read();
    EXPECT_TRUE(Until([this] { return IsTitleReady(); }));
    EXPECT_TRUE(ends.empty());
}

TEST_F(AreaTest, ThePlayerCanWalkEvenIfAnNpcOrANoticeFails)
{
    EnterField();
    Field().OnAddObject.Add(world, [](const FieldObjectData& one) {
        if (one.BaseInfo().type == enum_baseobject_type::npccharacter) throw Error(ErrorKind::None, "meant to fail");
    });
    YondelSceneManager::GetInstance()->OnFinishFadeAndStopLoading.Add(world, [hasFailed = false]() mutable {
        // exchange returns the old value, so the first call finds false and throws, and later
        // calls find true and pass.
        if (!std::exchange(hasFailed, true)) throw Error(ErrorKind::None, "meant to fail");
    });
    world.SendArea();
    ASSERT_TRUE(EntersAgain());
    EXPECT_TRUE(Self().IsEnable);
}

TEST_F(AreaTest, AFailureWhileAnAreaLoadsLeadsToTheTitle)
{
    EnterField();
    // In contrast to the handlers of the previous test, an error at this point stops the loading
    // of the area.
    Scene().OnLeavePlace.Add(world, [] { throw Error(ErrorKind::None, "meant to fail"); });
    world.SendArea();
    ASSERT_TRUE(Until([this] { return !Dialog().empty(); }));
    EXPECT_EQ(Read(), "Something the game needs could not be loaded.");
    EXPECT_TRUE(Until([this] { return IsTitleReady(); }));
}

TEST_F(AreaTest, ChangingAreasRepeatedlyLeaksNoObjects)
{
    EnterField();
    const auto enter = [this](std::uint32_t block) {
        world.Piece<AreaWorld>().block = block;
        world.SendArea();
        return EntersAgain();
    };
    const auto thereAndBack = [&](int times) {
        // Every round ends in block 1, so that the same place is counted each time. If the first
        // entry fails, the second isn't tried.
        for (int i = 0; i < times; ++i) EXPECT_TRUE(enter(2) && enter(1));
        Wait(6);
        return CountObjects();
    };
    // The first round serves as the measure, as it already includes whatever is made once and then
    // kept. Two more rounds must not add a single component to it.
    const std::size_t first = thereAndBack(1);
    EXPECT_LE(thereAndBack(2), first);
}

TEST_F(AreaTest, SettingsAreSavedWhenThePlayerEntersAnArea)
{
    EnterField();
    const auto file = platform.device.DataFolder() / "preferences";
    // The preferences get a file of their own before the setting changes. The last line of the
    // test reads that file anew, so it sees what was written and not what is merely in memory.
    platform.preferences = Preferences(file);
    Config::GetGameConfig().IsReverseCameraOperationLR = true;
    world.SendArea();
    EXPECT_TRUE(EntersAgain());
    EXPECT_EQ(Preferences(file).GetInt("Config.IsReverseCameraOperationLR"), 1);
}

TEST_F(AreaTest, WithoutAServerBlocksAreReadFromTextFiles)
{
    EnterField();
    GameMainObject::GetInstance()->OfflineInit = GameMainObject::OfflineInitMode::AreaBlock;
    Scene().StartOfflineInitializeArea();
    ASSERT_TRUE(EntersAgain());
    EXPECT_EQ(Self().Name, "player");
    EXPECT_LT(HorizontalDistance(Self().Position(), {2, 0, 1}), 0.1f);
    ASSERT_TRUE(Field().GetFieldData(100));

    BlockManager::ResetTransform(&Self(), {0, 0, 38});
    // The loading screen has to be seen first. Waiting only for its absence would succeed at once,
    // before the exit has had any effect.
    ASSERT_TRUE(Until([this] { return IsLoading(); }, 5) && Until([this] { return !IsLoading(); }));
    EXPECT_EQ(BlockManager::GetInstance()->NowBlockMapID, 2000102u);
    EXPECT_LT(HorizontalDistance(Self().Position(), {0, 0, 30}), 0.1f);
    EXPECT_FALSE(Field().GetFieldData(100));
}

TEST_F(AreaTest, LeavesThatWereJustGatheredCantBeGatheredAgainAtOnce)
{
    constexpr std::uint64_t leaf = 2'000'540'011;
    EnterField();
    const Purse& purse = world.Piece<Purse>();
    const std::uint32_t before = purse.Count(leaf);
    Field().SendObjectMoveRequest(Self(), {{-2, 0, -7}}, 1);
    ASSERT_TRUE(Until([&] { return purse.Count(leaf) == before + 3; }, 10));
    Wait(0.5f);
    Picture("gathered");
    // Leads away from the leaves and back to them, so the player really arrives there a second
    // time. With 10 leaves before the test, the purse holds 13 after the first visit and must
    // still hold 13 now.
    Field().SendObjectMoveRequest(Self(), {{-6, 0, -7}, {-2, 0, -7}}, 1);
    Wait(5);
    EXPECT_EQ(purse.Count(leaf), before + 3);
}

TEST_F(AreaTest, ScreenshotsAreSavedAndAnAreasTimeLimitExpires)
{
    EnterField();
    // The limit lies 3000 milliseconds ahead: not yet over when it is first checked, but over
    // after the wait of 3.5 seconds, which also leaves time for the screenshot to be written.
    world.area.Send(A2C_notify_area_limit_time{.limit_time = GameTime::Now().time + 3000});
    ASSERT_TRUE(Until([] { return Scene().HasLimitTime; }, 1));
    EXPECT_FALSE(Scene().IsOverLimitTime());
    ScreenCaptureObject::CallScreenShot();
    Wait(3.5f);
    EXPECT_TRUE(Scene().IsOverLimitTime());

    const std::filesystem::directory_iterator picture(Platform::Current().device->DataFolder() / "Pictures");
    EXPECT_TRUE(picture->path().filename().string().starts_with("Yondel_202311"));
    EXPECT_GT(picture->file_size(), 0u);
}

TEST_F(AreaTest, TheServerIsToldAtOnceThatAnEventSceneOfAnUnknownKindHasEnded)
{
    EnterField();
    const auto& ends = Watch<C2A_end_eventscene>();
    world.area.Send(A2C_play_eventscene{.scenecode = 3'000'000'007});
    ASSERT_TRUE(Until([&] { return !ends.empty(); }, 5));
    // The message must name the scene that was sent; its mere arrival isn't enough.
    EXPECT_EQ(ends[0].scenecode, 3'000'000'007u);
}

} // namespace
} // namespace yondel
