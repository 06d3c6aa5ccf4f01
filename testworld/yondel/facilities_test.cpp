/*
 * Plays the yondel's facility editor and its exterior presets the way a player would, with
 * simulated taps, drags and wheel turns, against a test world that answers as the server. A test
 * first arranges that world and starts watching or ignoring requests, then enters the field and
 * opens the editor, because what stands on the floors is told to the client on entering. After a
 * gesture it polls with a time limit for results that need an answer, and waits a fixed time for
 * animations. Checks look at both ends: the requests that went out, and what the editor, the
 * models and the windows show. Setting the world's refusal, or ignoring a request and sending the
 * answer by hand, gives control over how and when the server reacts.
 */
#include "characters/menu_models/ui_model_view.h"
#include "core/settings/game_config.h"
#include "engine/camera.h"
#include "engine/input/raw_input.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/game_menu/ui_game_menu.h"
#include "player/user_flag_model.h"
#include "protocol/quests.h"
#include "resources/bundles/content_packer.h"
#include "story/quests/list/ui_quest_window.h"
#include "testworld/items/purse.h"
#include "testworld/story/quests_world.h"
#include "testworld/yondel/facilities_world.h"
#include "testworld/yondel/parts_world.h"
#include "testworld/yondel/yondel_playing.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"
#include "yondel/exterior/ui_yondel_exterior_edit.h"
#include "yondel/exterior/ui_yondel_exterior_slot_info.h"
#include "yondel/exterior/yondel_exterior_slot_model.h"
#include "yondel/facilities/figures/facility_npcs.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/menus/facility_move.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/parts/ui_yondel.h"

namespace yondel {

namespace {

using World = FacilitiesWorld;

class FacilitiesTest : public PlayingYondel {
protected:
    static YondelFacilityInstallModel& Facilities() { return YondelFacilityInstallModel::Get(); }

    // Takes the centre of the block in floor coordinates, moves it with the root of the displayed
    // model, which shifts when the floor is dragged, and projects it through the view's camera.
    // The point is right only until the view moves again, so compute it shortly before the touch.
    static Vec2 OnScreen(GridPlace block)
    {
        const Vec3 place =
            Editor().camera->View()->ModelRootTransform().WorldPoint(Editor().floor->Grid().CenterOf({block, 1}));
        return Editor().camera->ViewCamera()->ToScreen(place);
    }
    void TapBlock(GridPlace block) { TapAt(OnScreen(block)); }
    /// Drags one finger from the first place to the last.
    void Drag(const std::vector<Vec2>& places)
    {
        // The loop starts with the place already touched, and the pauses spread the gesture over
        // time: three places take 3 * 0.2 + 0.3 = 0.9 seconds. The list must not be empty.
        stage->Down(places.front());
        for (const Vec2 place : places) {
            stage->Move(place);
            Wait(0.2f);
        }
        stage->Up(places.back());
        Wait(0.3f);
    }
    /// Drags the selected facility to a block by a detour: a finger can't point at a place behind the facility's own
    /// model.
    void DragSelectedTo(GridPlace block)
    {
        // Needs a selected facility. All three points are computed before the finger goes down, so
        // they fit only if the drag moves the facility and not the view.
        Drag({OnScreen(Editor().SelectedFacilityObject()->Place().block), OnScreen({4, 4}), OnScreen(block)});
    }
    void TakeFromWarehouse(std::uint32_t serial)
    {
        // The inventory window is looked up here, before the game menu is shown, and not inside
        // the callback. Some tests call this without having opened that window.
        UIGameMenu::Show(
            [serial, inventory = Ref<WindowBase>(WindowManager::GetOpenedInventoryWindow())](UIGameMenu& menu) {
                menu.OpenInterior();
                menu.OpenWithItemInventory(YondelFacilityInstallModel::GetFacilityInfo(serial), inventory);
            });
        Wait(1);
    }
};

TEST_F(FacilitiesTest, ThePlayerPlacesAFacilityAndCollectsGold)
{
    // These are references to growing lists. They are set up before the player enters, so that
    // requests sent on entering or on opening the editor are counted too.
    const auto& lotteries = Watch<C2A_request_preparation_lottery_packs>();
    const auto& shops = Watch<C2A_request_open_shop>();
    const auto& changes = Watch<C2A_request_set_yondel_facility>();
    EnterField();
    ASSERT_TRUE(OpenEditor());
    ASSERT_TRUE(Until([] { return Editor().npcs->GetNpcCount() == 1; }, 10));
    EXPECT_FALSE(lotteries.empty());
    EXPECT_FALSE(shops.empty());
    EXPECT_TRUE(Editor().CoreObjectInfo->Model->Active());
    Picture("facilities_floor");

    Tap("OnCoreMenuClickWarehouse");
    ASSERT_TRUE(Until(WindowManager::GetOpenedInventoryWindow, 5));
    Wait(1);
    TakeFromWarehouse(World::storehouse);
    // Taking a facility out of the warehouse starts a move at once, without a tap on the move
    // button.
    ASSERT_TRUE(Editor().move->EnableObjectInteractive());
    DragSelectedTo({2, 2}); // half of the storehouse would cover the gold mine
    ASSERT_EQ(Editor().SelectedFacilityObject()->Place().block, (GridPlace{2, 2}));
    Picture("facilities_no_fit");
    // The storehouse covers two by two blocks, so at {2, 2} it would take x 2 to 3 and z 2 to 3,
    // and the gold mine stands at {3, 2}. Confirming there must send nothing.
    Tap("buttonDecision");
    Wait(0.5f);
    EXPECT_TRUE(changes.empty());

    DragSelectedTo({0, 4});
    Tap("OnMoveMenuTurnLeft");
    Tap("buttonDecision");
    // The expansion counts only after the server has answered, so this also waits for the request
    // to make its round trip.
    ASSERT_TRUE(Until([] { return Facilities().MaterialWarehousExpansion() == 50; }, 5));
    // Exactly one request: neither the drags, the turn nor the earlier confirmation at the
    // occupied place may have sent one.
    ASSERT_EQ(changes.size(), 1u);
    ASSERT_EQ(changes[0].facilities.size(), 1u);
    // The request names the final place {0, 4} on floor 1. A single turn to the left gives 315,
    // which is 45 short of a full circle.
    const auto& [attach, serial, grid] = changes[0].facilities[0];
    EXPECT_EQ((std::vector{attach, serial, grid.floor, grid.x, grid.z, grid.direction}),
        (std::vector<std::uint32_t>{1, World::storehouse, 1, 0, 4, 315}));
    Wait(1);
    EXPECT_FALSE(Editor().move->EnableObjectInteractive());
    Picture("facilities_selected");

    // Opening the editor anew shows that the facility was really stored and didn't just stand in
    // the view where it was dropped.
    Editor().OnClickClose();
    Wait(1);
    ASSERT_TRUE(OpenEditor());
    // Block {1, 5} is the far corner of the two by two blocks that begin at {0, 4}. The second
    // check is needed because two null results would also be equal.
    EXPECT_EQ(Editor().floor->FacilityAt({1, 5}), Editor().floor->FindInstalled(World::storehouse));
    EXPECT_NE(Editor().floor->FacilityAt({1, 5}), nullptr);

    // Read before the balloon is tapped, since the label must show exactly the difference that the
    // collection makes.
    const std::uint32_t gold = ItemInventoryModel::Get().GetGoldCount();
    EXPECT_FALSE(stage->Shows("OnClickEvent"));
    ASSERT_TRUE(Until([this] { return stage->Shows("OnClickEvent"); }, 70));
    Picture("facilities_balloon");
    Tap("OnClickEvent");
    ASSERT_TRUE(Until([&] { return ItemInventoryModel::Get().GetGoldCount() > gold; }, 5));
    EXPECT_EQ(stage->Text("incomeNumberLabel"), std::to_string(ItemInventoryModel::Get().GetGoldCount() - gold));
}

TEST_F(FacilitiesTest, ARefusedOrCancelledMoveLeavesTheFacilityWhereItWas)
{
    EnterField();
    ASSERT_TRUE(OpenEditor());
    // Both buttons run under refusal but reach it differently: cancelling never asks the server,
    // while confirming is turned down by it. The outcome must be the same.
    world.Piece<World>().refusal = 1;
    for (const char* button : {"FacilityMoveMenuCancelButton", "buttonDecision"}) {
        Editor().SelectFacility(FacilityEffect::sound_player);
        Wait(0.5f);
        Tap("SelectedMenuMoveButton");
        TapBlock({0, 3});
        const field_self_playerinformation_struct& self = world.lastArea.self;
        // Sends the yondel as the server last knew it, with the music room still at {4, 0}, in the
        // middle of the move.
        world.area.Send(A2C_update_self_yondel{self.displayinfo.blockobject.baseinformatin.objectid, self.yondelinfo});
        Wait(0.5f);
        ASSERT_EQ(Editor().SelectedFacilityObject()->Place().block, (GridPlace{0, 3}))
            << "an update of the yondel must not move the facility back";
        Tap(button);
        Wait(1);
        // A message is expected only for the refused confirmation, so it is read only if a dialog
        // is there.
        if (!Dialog().empty()) EXPECT_EQ(Read(), "That is not possible just now.");
        Wait(1);
        EXPECT_FALSE(Editor().move->EnableObjectInteractive()) << button;
        // The music room covers {4, 0} to {5, 1}. An empty {0, 3} together with an occupied {5, 1}
        // shows that it is back, not merely gone from the new place.
        EXPECT_EQ(Editor().floor->FacilityAt({0, 3}), nullptr) << button;
        EXPECT_NE(Editor().floor->FacilityAt({5, 1}), nullptr) << button;
    }

    // The editor is closed before the answer, and no waiting indicator stays.
    world.Piece<World>().refusal = 0;
    TakeFromWarehouse(World::treasury);
    // The handlers for confirming and closing are called directly with no wait between them, which
    // leaves the answer outstanding when the editor closes.
    Editor().OnMoveMenuDecision();
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    Editor().OnClickClose();
    // The value 5000 shows that the late answer was still applied; the end of the waiting alone
    // would not prove that.
    EXPECT_TRUE(
        Until([] { return !CommunicationWaiting::IsWaiting() && Facilities().GoldWarehousExpansion() == 5000; }, 5));
}

TEST_F(FacilitiesTest, CollectingAFacilitysGoldDoesntInterruptItsMove)
{
    EnterField();
    ASSERT_TRUE(OpenEditor());
    ASSERT_TRUE(Until([this] { return stage->Shows("OnClickEvent"); }, 70));
    // The server stays silent about the collection, so that the test can deliver the update itself
    // once the move is under way.
    world.Ignore<C2A_request_receive_facility_bounty>();
    Tap("OnClickEvent");
    Wait(0.2f);
    // The tap on the balloon may or may not select the mine as well, and the move button needs a
    // selection.
    if (!Editor().SelectedFacilityObject()) Editor().SelectFacility(FacilityEffect::gold_digging_expansion);
    Tap("SelectedMenuMoveButton");
    TapBlock({0, 3});
    ASSERT_TRUE(Editor().SelectedFacilityObject());
    // A copy of the mine's record as the server last sent it, with its old place. The search must
    // succeed, because its result is dereferenced at once.
    const auto before =
        *std::ranges::find(world.lastArea.self.yondelinfo.facilities, World::digging, &yondel_facility_struct::serial);
    // Only the time changes, by a minute in milliseconds. The update therefore repeats the old
    // place while the player is holding the mine over {0, 3}, and that must not end the move.
    auto now = before;
    now.time += 60'000;
    world.area.Send(A2C_update_yondel_facility{{{now, before}}});
    Wait(0.5f);
    EXPECT_TRUE(Editor().SelectedFacilityObject() && Editor().move->EnableObjectInteractive());
}

TEST_F(FacilitiesTest, ALostConnectionWhileAFacilityIsPlacedLeadsToTheTitle)
{
    // The request is never answered, which keeps the client waiting and the treasury without
    // effect until the connection goes.
    world.Ignore<C2A_request_set_yondel_facility>();
    EnterField();
    ASSERT_TRUE(OpenEditor());
    TakeFromWarehouse(World::treasury);
    Tap("buttonDecision");
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(Facilities().GoldWarehousExpansion(), 0u);
    world.area.HangUp();
    // The message about the lost connection has to be read first; after that the title must appear
    // and the waiting indicator must be gone.
    Read();
    EXPECT_TRUE(Until([this] { return IsTitleReady(); }, 20));
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
}

TEST_F(FacilitiesTest, FingersAndTheMouseWheelMoveTheViewWithinItsLimits)
{
    EnterField();
    ASSERT_TRUE(OpenEditor());
    FacilityCamera& camera = *Editor().camera;
    const Vec2 middle = OnScreen({1, 3});
    // The ends of the interpolations are compared, not the current values, which may still be on
    // their way when the check runs.
    const float turn = camera.GroundTargetRotationLerp.End.y, height = camera.CameraTargetPositionLerp.End.y;

    // Two fingers go a quarter of the way round each other, and apart.
    const auto finger = [&](int step, float side) {
        // From step 0 to step 12 the angle goes from 20 to 110 degrees and the distance from the
        // middle from 100 to 148. The opposite side mirrors this, so the fingers turn by 90
        // degrees and their gap grows from 200 to 296.
        const float angle = glm::radians(20 + 7.5f * float(step));
        return middle + side * Vec2(std::cos(angle), std::sin(angle)) * (100 + 4 * float(step));
    };
    stage->Down(finger(-2, 1), 0);
    stage->Down(finger(-2, -1), 1);
    for (int step = 0; step <= 12; ++step) {
        stage->Move(finger(step, 1), 0);
        stage->Move(finger(step, -1), 1);
        Wait(0.05f);
    }
    stage->Up(finger(12, 1), 0);
    stage->Up(finger(12, -1), 1);
    Wait(0.3f);
    // The remainder brings the difference into the range from -180 to 180, so crossing a full turn
    // does no harm: a change from 10 to 280 counts as -90, not 270.
    EXPECT_NEAR(std::remainder(camera.GroundTargetRotationLerp.End.y - turn, 360.0f), -90, 10);
    // The gap between the fingers grew by 96, and 96 * 0.05 gives the expected 4.8.
    EXPECT_NEAR(camera.CameraTargetPositionLerp.End.y - height, 4.8f, 0.5f);

    // The wheel turn is large on purpose, so that the field of view must end exactly on its limit
    // of 20.
    Editor().object.GetScene().Service<RawInput>().Post(WheelEvent{{0, 100}, middle});
    Wait(0.3f);
    EXPECT_EQ(camera.ViewCamera()->fieldOfView, 20);

    Drag({middle, middle + Vec2(100, 0), middle + Vec2(400, 0)});
    EXPECT_EQ(camera.View()->ModelRootTransform().LocalPosition().x, 3) << "the floor moves by at most half its width";
    EXPECT_FALSE(Editor().SelectedFacilityObject());

    // Closing the editor must write the camera's target into the game settings, so it is noted
    // while the editor is still open.
    const Vec3 left = camera.CameraTargetPositionLerp.End;
    Editor().OnClickClose();
    Wait(1);
    EXPECT_EQ(Vec3(Config::GetGameConfig().YondelFacilityCameraPosition), left);
}

TEST_F(FacilitiesTest, ASecondGoldPumpUnlocksCollectingAllGoldAtOnce)
{
    const auto& collections = Watch<C2A_request_receive_facility_bounty>();
    Purse& purse = world.Piece<Purse>();
    const std::uint32_t pump = purse.NewSerial(); // as a facility from the shop
    // The same item code that the world derives for its own pump, serial 4611: 22'000'460'001 + 11
    // * 100. Only the serial is a fresh one.
    purse.Put(item_struct{.serial = pump, .itemcode = 22'000'461'101, .count = 1});
    EnterField();
    UserFlagModel::GetInstance().Set("FLAG_CATEGORY_TUTORIAL", "FLAG_TUTORIAL_LUMP_COLLECT", 0);
    ASSERT_TRUE(OpenEditor());
    int told = 0;
    // The handler is registered with the editor as its owner, so the editor must be open by now.
    Facilities().OnSecondPumpFacilityInstalled.Add(Editor(), [&] { ++told; });
    EXPECT_FALSE(stage->Shows("lumpCollectButton"));
    TakeFromWarehouse(pump);
    Tap("buttonDecision");
    ASSERT_TRUE(Until([] { return Facilities().HasSeveralDiggings(); }, 5));
    EXPECT_EQ(told, 1) << "the tutorial waits for this event";
    ASSERT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::YondelFacilityDescriptionWindow); }, 5));
    Wait(1);
    Picture("facilities_collect_all");
    stage->Back();
    Wait(1);
    Editor().SetSelectedFacilityObject(nullptr);
    // Only a few seconds have passed since the pumps began to yield, so the button shows but has
    // nothing to collect and must not send a request.
    Tap("lumpCollectButton");
    Wait(0.5f);
    EXPECT_TRUE(collections.empty()) << "nothing is ready";

    const std::uint32_t gold = Inventory().GetGoldCount();
    // A minute on the test clock makes both pumps ready. The wait is for the sum of 20, because
    // the server credits each pump separately and the first credit alone is not the end.
    clock.Pass(TimeSpan{60'000});
    Tap("lumpCollectButton");
    ASSERT_TRUE(Until([&] { return Inventory().GetGoldCount() >= gold + 20; }, 5));
    // One request must name both pumps, the mine before the new one.
    EXPECT_EQ(collections.at(0).serial, (std::vector{std::uint32_t{World::digging}, pump}));

    // With the purse at its limit the pumps become ready once more, yet the list of requests must
    // stay at its one entry.
    purse.Set(Purse::gold, ItemInventoryModel::GoldLimit());
    clock.Pass(TimeSpan{60'000});
    Wait(0.5f);
    Tap("lumpCollectButton");
    Wait(0.5f);
    EXPECT_EQ(collections.size(), 1u) << "there is no room for more gold";
}

TEST_F(FacilitiesTest, InstallingASmithyRaisesOneEventAndMovingItNone)
{
    // This is the item code that Own derives for the parts shed, serial 4614: 22'000'460'001 + 14
    // * 100. If the two differ, installing the shed is not taken for installing a smithy.
    world.PublishContent("YONDEL_SMITHING_CODE", "22000461401");
    world.Piece<World>().Own(World::partsShed);
    EnterField();
    ASSERT_TRUE(OpenEditor());
    int told = 0;
    Facilities().OnSmithingFacilityInstalled.Add(Editor(), [&] { ++told; });
    TakeFromWarehouse(World::partsShed);
    Tap("buttonDecision");
    Tap("SelectedMenuMoveButton");
    TapBlock({0, 3});
    Tap("buttonDecision");
    ASSERT_TRUE(Until([] { return Editor().floor->FacilityAt({0, 3}); }, 5));
    // Counted only after the move has arrived at {0, 3}, so that a second event raised by the move
    // would be noticed.
    EXPECT_EQ(told, 1);
}

TEST_F(FacilitiesTest, EachFacilityOpensItsWindow)
{
    using enum WindowIndex;
    using namespace enum_yondelfacility_effect_type;
    // The two get neighbouring places, x 0 and x 1 at z 5 on the first floor. This has to happen
    // before entering, when the list of installed facilities is handed to the client.
    for (std::uint32_t x = 0; const std::uint32_t serial : {World::anvil, World::partsShed})
        world.Piece<World>().Own(serial, {{1, x++, 5, 0}});
    constexpr std::uint32_t stall = 4699;
    world.Piece<World>().Own(stall, {{2, 1, 1, 0}});
    // Own files the item under a code computed from the serial; this gives the same serial the
    // code of a stall.
    world.Piece<Purse>().Put(item_struct{.serial = stall, .itemcode = 22'000'580'201, .count = 1});
    world.Ignore<C2A_request_active_equipment_product>();
    EnterField();
    const auto use = [&](FacilityEffect effect) {
        EXPECT_TRUE(OpenEditor());
        // Only this effect goes upstairs. The editor is expected to reopen on the floor last
        // shown, so everything used afterwards must stand on the second floor, and the order of
        // the uses matters.
        if (effect == auto_training) Tap("upFloorButton");
        EXPECT_TRUE(Until([&] { return Editor().HasFacility(effect); }, 5));
        Editor().SelectFacility(effect);
        Tap("OnSelectedMenuClickUse");
    };
    const auto opens = [&](WindowIndex index) {
        // The result is kept before the window and the game menu are closed, so that the next
        // facility starts without leftovers.
        const bool isOpen = Until([&] { return WindowManager::IsActiveWindow(index); }, 3);
        Wait(0.5f);
        WindowManager::Close({index, GameMenu});
        Wait(0.5f);
        return isOpen;
    };

    // Only the server knows whether something is being made there.
    use(product_equipment);
    // The answer is being held back, so within this second the window must not open, and the
    // waiting indicator must show.
    EXPECT_FALSE(Until([] { return WindowManager::IsActiveWindow(EquipSmithingTopMenu); }, 1));
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    world.area.Send(A2C_response_active_equipment_product{});
    EXPECT_TRUE(opens(EquipSmithingTopMenu));

    // The last two stand on the second floor.
    const std::pair<FacilityEffect, WindowIndex> uses[] = {{yondelparts_warehouse, InventoryWindow},
        {weapon_training, CharacterListWindow}, {unlock_equipment_level, WindowIndex::CharacterWindow},
        {auto_training, TrainingSelectCharacterWindow}, {recycle_yondelparts, YondelPartsSynthesisWindow}};
    for (const auto& [effect, window] : uses) {
        use(effect);
        EXPECT_TRUE(opens(window)) << static_cast<int>(effect);
    }
    use(yondel_shop);
    EXPECT_TRUE(Until([this] { return stage->Shows("OnClickBuyItem"); }, 5)) << "the stall sells something";
    Picture("facilities_stall");
}

TEST_F(FacilitiesTest, FacilitiesCanBeUsedEvenIfTheContentLacksTheModelOfTheirFloor)
{
    ContentFiles files = world.Content();
    std::erase_if(files, [](const auto& file) { return file.first.starts_with("Chara/310/01/"); });
    world.content.Publish(PackContent(files));
    EnterField();
    ASSERT_TRUE(OpenEditor());
    EXPECT_FALSE(Editor().floor->ObjectInstallList.empty());
}

TEST_F(FacilitiesTest, ALevelUpUnlocksFloorSpaceAndRestoresTheCameraEvenIfItIsInterrupted)
{
    EnterField();
    // A free place turns up only after the new level has opened more of the floor, so this tells
    // locked from unlocked.
    const auto isOpen = [] { return Editor().floor->Grid().FirstFree(6, {}).has_value(); };
    // The interrupted run comes first; its level is taken back afterwards so that the second run
    // can celebrate it in full.
    for (const bool isCutShort : {true, false}) {
        ASSERT_TRUE(OpenEditor());
        const Vec3 home = Editor().camera->CameraTargetPositionLerp.End;
        const auto isAtHome = [&] { return Editor().camera->CameraTargetPositionLerp.End == home; };
        EXPECT_FALSE(isOpen());
        world.area.Send(A2C_update_yondel_experience{35, 100});
        Tap("UILevelUpResultDialog/OnClickClose");
        Tap("UIUnlockMessageWindow/OnClickClose");
        // The camera leaving its home position is the sign that the presentation has begun.
        ASSERT_TRUE(Until(std::not_fn(isAtHome), 5));
        if (isCutShort) {
            Editor().OnClickClose();
            Wait(1);
            // The settings must receive the position from before the presentation, not the one
            // that the camera was passing through when the editor closed.
            EXPECT_EQ(Vec3(Config::GetGameConfig().YondelFacilityCameraPosition), home);
            FieldManager::GetInstance()->Self->SetYondelExp(35);
            continue;
        }
        Wait(1.5f);
        Picture("facilities_level_up");
        TapOver("OnClickGuild");
        EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::GuildWindow)) << "it would end the presentation";
        stage->Back();
        EXPECT_TRUE(Editor().IsOpen()) << "the back key would end it, too";
        Agree(TextOf("DIC_YONDEL_FACILITY_UNLOCK_BLOCK_MESSAGE"));
        Agree("Your yondel now carries rarer monsters.");
        // Both must hold at the end: the floor has grown and the camera is back. The tap that
        // follows shows that the editor takes input again.
        EXPECT_TRUE(isOpen() && isAtHome());
        Tap("upFloorButton");
    }
}

TEST_F(FacilitiesTest, ANewYondelLevelFromQuestsIsCelebratedWhenTheFacilityEditorOpens)
{
    EnterField();
    for (const std::uint32_t mission : {QuestsWorld::greeting, 3561u, 3562u, 3563u}) {
        world.Piece<QuestsWorld>().Achieve(mission);
        Wait(5); // until the level has been announced
        // Each reward is claimed by hand, because the experience comes with the claim and not with
        // achieving the mission.
        WindowManager::CreateAndOpen<&UIQuestWindow::Setup>(UIQuestWindow::CategoriesMission, false, false);
        Tap("OnClickClearButton");
        ASSERT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::QuestReward); }, 10));
        Wait(1);
        WindowManager::Close(WindowTag::Field);
        Wait(1);
    }
    // All rewards were claimed with the editor closed, so the celebration has to be caught up on
    // now, with the same messages in the same order as for a level gained while it is open.
    ASSERT_TRUE(OpenEditor());
    Tap("UILevelUpResultDialog/OnClickClose");
    Tap("UIUnlockMessageWindow/OnClickClose");
    Agree(TextOf("DIC_YONDEL_FACILITY_UNLOCK_BLOCK_MESSAGE"));
    Agree("Your yondel now carries rarer monsters.");
}

TEST_F(FacilitiesTest, TheFacilityThatThePlayerConfirmedIsStoredEvenIfAnotherIsSelectedMeanwhile)
{
    const auto& changes = Watch<C2A_request_set_yondel_facility>();
    EnterField();
    ASSERT_TRUE(OpenEditor());
    Editor().SelectFacility(FacilityEffect::sound_player);
    Wait(0.5f);
    Tap("OnSelectedMenuClickReplace");
    Wait(1);
    TakeFromWarehouse(World::storehouse);
    ASSERT_TRUE(Until([] { return Editor().HasFacility(FacilityEffect::material_warehouse_expansion); }, 5));
    EXPECT_FALSE(Editor().HasFacility(FacilityEffect::sound_player));
    // The storehouse takes over {4, 0}, the very place where the music room stood.
    EXPECT_EQ(Editor().floor->FindInstalled(World::storehouse)->Place().block, (GridPlace{4, 0}));

    Editor().SelectFacility(FacilityEffect::material_warehouse_expansion);
    Wait(0.5f);
    Tap("SelectedMenuStoreButton");
    // The question about storing is still open while the selection changes. The confirmation must
    // act on the facility it was asked for, not on the current selection.
    Editor().SelectFacility(FacilityEffect::gold_digging_expansion);
    Read();
    // The replacement was the first request and storing is the second, so the check looks at index
    // 1. An attach of 0 takes a facility off the floor.
    ASSERT_TRUE(Until([&] { return changes.size() == 2; }, 5));
    EXPECT_EQ(changes[1].facilities.at(0).serial, World::storehouse);
    EXPECT_EQ(changes[1].facilities.at(0).attach, 0u);
}

TEST_F(FacilitiesTest, TheFacilityEditorAlsoOpensForAnotherYondelBody)
{
    constexpr std::uint64_t mill = 20'000'491'301;
    EnterField();
    const auto& owned = world.Piece<Purse>().Owned().another.items;
    const std::uint32_t body = std::ranges::find(owned, mill, &item_struct::itemcode)->serial;
    FieldManager::SendRequestYondelEquip(body);
    // Wait for the new body to be worn; otherwise the editor would open for the old one.
    ASSERT_TRUE(Until([&] { return FieldManager::YondelBodySerial() == body; }, 5));
    EXPECT_TRUE(OpenEditor());
}

TEST_F(FacilitiesTest, TheMenuOfASelectedFacilitySlidesInWhileThatOfTheLastOneSlidesOutAndTakesNoTaps)
{
    EnterField();
    ASSERT_TRUE(OpenEditor());
    const auto& facilities = Editor().floor->ObjectInstallList;
    Editor().SetSelectedFacilityObject(facilities.front());
    // Just enough for the menu to exist while it is still near the start of its slide.
    stage->Frames(2);
    const auto height = [this] { return stage->Find("OnSelectedMenuClickMove").transform.Position().y; };
    const float atFirst = height();
    Wait(1);
    EXPECT_GT(height(), atFirst);

    // Fetched before the selection changes, since a later search by name could find the button of
    // the new menu instead.
    SceneObject& store = stage->Find("OnSelectedMenuClickStore");
    Editor().SetSelectedFacilityObject(facilities.back());
    stage->Frames();
    TapQuickly(store);
    EXPECT_EQ(Dialog(), "") << "the tap was meant for the first facility";
}

TEST_F(FacilitiesTest, AnExteriorPresetCanBeSavedPreviewedAppliedAndRenamed)
{
    world.Piece<PartsWorld>().WearCannon();
    const auto& saves = Watch<C2A_request_set_yondel_exterior>();
    EnterField();
    ASSERT_TRUE(OpenEditor());
    Tap("OpenExterior");
    ASSERT_TRUE(Until(
        [] {
            // The window alone isn't enough: the yondel's model loads afterwards, and the picture
            // and the taps need it.
            const auto* editor = WindowManager::GetWindow<UIYondelExteriorEdit>();
            return editor && editor->uiYondel->YondelCoreObject.Model;
        },
        20));
    Wait(1);
    Picture("exterior");
    // The save question is first dismissed and then confirmed, so both ways out of it are used.
    Tap("OnClickSaveExterior");
    Tap("OnClickSaveYondelSlotInfo");
    Tap("saveLoadDialog/OnClickClose");
    Tap("OnClickSaveYondelSlotInfo");
    Tap("saveLoadDialog/changeButton");
    Read();
    ASSERT_TRUE(Until([&] { return !saves.empty(); }, 5));
    // Slots are numbered from 1, whereas the client's list further down starts at 0.
    EXPECT_EQ(saves[0].exterior.slot, 1u);
    EXPECT_EQ(saves[0].exterior.description, "Preset 1");
    EXPECT_EQ(saves[0].exterior.body, FieldManager::YondelBodySerial());
    Wait(1);
    Picture("exterior_presets");

    // The player takes the cannon off; the preset shows it again, and puts it back.
    const auto shows = [&](std::size_t parts) {
        const UIYondel& view = *Exterior().uiYondel;
        return Until([&] { return view.YondelModel && view.Parts().size() == parts; }, 10);
    };
    // The parts on the server's side. Comparing them with the view tells a mere preview from a
    // change that was really made.
    const auto& worn = world.Piece<PartsWorld>().worn;
    const auto tapFirstSlot = [&](const char* button) {
        stage->Tap(*Utility::FindSceneObject(
            stage->Find("presetsPanel").Below<UIYondelExteriorSlotInfo>()[1]->object, button));
    };
    Tap("OnClickSaveCancel");
    // this late answer must not open the presets again
    world.area.Send(A2C_response_set_yondel_exterior{0, saves[0].exterior});
    Wait(1);
    TapPart();
    Tap("OnClickStoreParts");
    ASSERT_TRUE(shows(0));
    Tap("OnClickSaveExterior");
    Wait(1);
    tapFirstSlot("changeButton");
    // The preview shows the cannon while the server still has none on.
    EXPECT_TRUE(shows(1) && worn.empty());
    SceneObject& preset = stage->Find("presetsPanel").Below<UIYondelExteriorSlotInfo>()[1]->object;
    Tap("OnClickSaveCancel");
    // The slot was looked up before cancelling, so this taps a panel that is already on its way
    // out; the cannon must not come back.
    TapQuickly(*Utility::FindSceneObject(preset, "changeButton"));
    EXPECT_TRUE(shows(0));
    Tap("OnClickSaveExterior");
    Tap("OnClickLoadYondelSlotInfo");
    Tap("saveLoadDialog/changeButton");
    Read();
    EXPECT_TRUE(shows(1));
    // Loading the preset, unlike previewing it, must reach the server and put the cannon back on
    // its bone.
    ASSERT_EQ(worn.size(), 1u);
    EXPECT_EQ(worn[0].grid.bone, "S01");

    Wait(1);
    tapFirstSlot("descriptionChangeButton");
    stage->Get<UIInput>("descriptionInput").SetValue("For war");
    Tap("OnClickSendChangeDescription");
    // A reference into the model's list, so both later checks read the current text, including
    // after the refused change.
    const std::string& name = YondelExteriorSlotModel::Get().ExterilorSlotInfoList[0].Description;
    EXPECT_TRUE(Until([&] { return name == "For war"; }, 5));

    world.Piece<World>().refusal = 1;
    YondelExteriorSlotModel::SendRequestChangeYondelExteriorDescription(1, "Parade");
    EXPECT_EQ(Read(), "That is not possible just now.");
    EXPECT_EQ(name, "For war");
}

} // namespace

} // namespace yondel
