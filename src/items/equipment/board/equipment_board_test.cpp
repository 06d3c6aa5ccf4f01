/*
 * Drives the equipment board as a player would, by taps, drags and pinches, and plays the server's
 * part with hand-made replies and inventory updates. The fixture opens the board and records the
 * requests that the client sends, so a test can check both what the player sees and what went out.
 * Many steps rely on the order in which requests and replies cross, since replies are matched with
 * requests by that order. The last tests cover the board as a 3D model: its camera and the curved
 * lines.
 */
#include "items/equipment/board/ui_equipment_board.h"

#include "core/names.h"
#include "core/settings/game_config.h"
#include "input_sound/input/input_control.h"
#include "items/equipment/board/equipment_board_camera_component.h"
#include "items/equipment/board/equipment_board_spline.h"
#include "items/equipment/board/ui_equipment_board_info.h"
#include "items/equipment/runes/ui_rune_list_view.h"
#include "items/equipment/runes/ui_rune_status_popup.h"
#include "items/equipment/testing/equipment_stage.h"
#include "items/spending/ui_stack_item_count.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"

namespace yondel {
namespace {

using namespace enum_result_state;
using Codes = std::vector<std::uint32_t>;

struct EquipmentBoardTest : EquipmentStage {
    EquipmentBoardTest()
    {
        Config::Renew();
        Own({{gold, 5000}, {redRune, 5}, {blueRune, 2}});
    }
    // The input control is a singleton that would outlive the test, so it is deleted together with
    // the handlers registered on it.
    ~EquipmentBoardTest() override { InputControl::deleteInstance(); }

    UIEquipmentBoard& OpenBoard(const Shared<EquipmentInventoryInfo>& item = Sword())
    {
        auto& board = Open<UIEquipmentBoard>();
        board.Set(item);
        Frames(2);
        return board;
    }
    void TapSlot(int code) { Tap("EquipmentSlot_" + std::to_string(code)); }
    // The tint of the icon tells the state: a slot counts as open if the red part of the color is
    // exactly 1.
    bool LooksOpen(int code) { return Get<UISprite>("EquipmentSlot_" + std::to_string(code) + "/icon").Color().r == 1; }
    void Reply(std::uint32_t result, const Codes& slots, const equipboardslot_struct& open = {})
    {
        // The reply names no request. Which one it answers depends on what is still waiting, so
        // the tests have to send replies in the order of the requests.
        Receive(A2C_response_equipment_board_new{
            .result = result, .characterserial = serial, .update_slots = slots, .open_slot = open});
    }
    // The dialog about a slot is recognized by its cancel button.
    bool Asks() { return Shows("CancelButton"); }

    // These lists go on growing during a test, so the expected sizes and indices count from its
    // start.
    const std::vector<C2A_request_equipment_board_new>& requests = Watch<C2A_request_equipment_board_new>();
    const std::vector<C2A_request_equipment_board_multiple>& easySets = Watch<C2A_request_equipment_board_multiple>();
};

TEST_F(EquipmentBoardTest, TheReplyToAPriceRequestDoesNotCountAsTheReplyThatOpensASlot)
{
    auto& board = OpenBoard();
    TapSlot(2);
    // Slot 2 can't be opened without slot 1, so the reply names both, and the price is 100 + 200 =
    // 300.
    Reply(success, {1, 2});
    EXPECT_EQ(Text("RequiredGold"), "300");
    EXPECT_TRUE(Shows("MultipleOpenLabel"));

    // A change of the inventory while the dialog is open makes it ask for the price again. This is
    // the second request, and its reply names slot 2 alone, hence 200.
    Own({{gold, 4000}});
    Reply(success, {2});
    EXPECT_EQ(Text("RequiredGold"), "200");
    Own({{gold, 3000}}); // the price request after this update is still unanswered when the player confirms
    Tap("OnClickConfirm");
    // This tap must send nothing, because a request to open slots is unanswered. The four requests
    // are three dry runs and the confirmed one.
    TapSlot(3);
    ASSERT_EQ(requests.size(), 4u);
    EXPECT_TRUE(requests[2].dry_run);
    EXPECT_EQ(std::tuple(requests[3].characterserial, requests[3].board_slot, requests[3].dry_run),
        std::tuple(serial, 2u, false));

    // Two replies with the same content follow. The first belongs to the dry run that was still
    // waiting, so nothing may open yet, although it lists open slots.
    Reply(success, {1, 2}, Opened({1, 2}));
    EXPECT_FALSE(Asks() || board.IsDrowLineing());
    Reply(success, {1, 2}, Opened({1, 2}));
    // The second reply answers the confirmed request. Slot 1 looks open at once, while slot 2 has
    // to wait for the animation.
    EXPECT_TRUE(LooksOpen(1) && !LooksOpen(2));
    // A tap during the animation must not send a request either; the count further down is still
    // 4.
    TapSlot(3);
    Seconds(0.6f);
    EXPECT_EQ(Texts("goldLabel"), "-100, -200");
    Seconds(2);
    EXPECT_TRUE(LooksOpen(2) && !LooksOpen(3));
    EXPECT_EQ(requests.size(), 4u);
    EXPECT_TRUE(board.object.Below<UIRuneStatusPopup>(true).empty());
    EXPECT_EQ(board.GetSlotObject(4)->Below<UIEquipmentBoardRelationLine>().size(), 2u);
    EXPECT_FALSE(Shows("EquipmentSlot_7"));
}

TEST_F(EquipmentBoardTest, AReplyThatNamesNoSlotsAnswersThePendingRequest)
{
    OpenBoard(Hero()->EquipmentInventoryInfos().at(1));
    TapSlot(1);
    // Neither the slot nor the wearer is named here, so the reply can be matched just by its place
    // in the order. The dialog has to appear all the same.
    Receive(A2C_response_equipment_board_new{.result = error_equipmentboard_notenough_gold});
    ASSERT_TRUE(Asks());
    Tap("CancelButton");
    TapSlot(3);
    Receive(A2C_response_equipment_board_new{.update_slots = {3}});
    EXPECT_EQ(Text("RequiredGold"), "300");
    Tap("OnClickConfirm");
    EXPECT_EQ(std::pair(requests.back().board_slot, requests.back().dry_run), std::pair(3u, false));
}

TEST_F(EquipmentBoardTest, TheDialogExplainsEachRefusalAndOffersALimitBreakOrASaleIfThatHelps)
{
    Own({{gold, 40}});
    OpenBoard();
    // The gold case has to stay last: its dialog is left open by the loop, and the sale is tested
    // on it afterwards. Result 77 has no meaning of its own here and shows that an unknown number
    // still ends up in the message key.
    const struct {
        std::uint32_t result;
        std::string text, button;
        bool isEnabled;
    } cases[] = {{error_equipmentboard_limited_level, "MSG_2", "EquipLimitBreakButton", true},
        {error_equipmentboard_notenough_material, "MSG_3", "ConfirmButton", false},
        {error_campaign_code, "MSG_6", "ConfirmButton", false}, {77, "MSG_77", "ConfirmButton", false},
        {error_equipmentboard_notenough_gold, "MSG_4", "ConfirmButton", true}};
    for (const auto& [result, text, button, isEnabled] : cases) {
        if (Asks()) Tap("CancelButton");
        TapSlot(1);
        Reply(result, {});
        EXPECT_TRUE(Text("ResultLabel").ends_with(text)) << Text("ResultLabel");
        EXPECT_EQ(IsEnabled(button), isEnabled) << text;
        // Just the refusal over the level offers a limit break, and its button leads to a notice
        // that is read before the next case.
        if (button == "ConfirmButton") continue;
        Tap(button);
        EXPECT_EQ(Read(), "DIC_EQUIP_BOARD_TRAINING_FACILITY_ERROR_MSG");
    }
    // With too little gold, the confirm button opens the window for selling items instead of
    // sending a request, and the dialog stays open behind it.
    Tap("OnClickConfirm");
    EXPECT_TRUE(WindowManager::IsActiveWindow(WindowIndex::SellGoldItemWindow) && Asks());
    EXPECT_TRUE(std::ranges::all_of(requests, &C2A_request_equipment_board_new::dry_run));
}

TEST_F(EquipmentBoardTest, WithConfirmationsOffATapOpensASlotNextToAnOpenOneAtTheCampaignsPrice)
{
    BeginCampaign(CampaignType::RuneBoard);
    OpenBoard();
    // This turns the confirmations off, so the next tap sends a real request without a dry run
    // before it.
    Tap("OnClickCheckbox");
    TapSlot(1);
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(std::pair(requests[0].dry_run, requests[0].campaigncode), std::pair(false, campaignCode));
    // A refusal opens the dialog even though confirmations are off, so it has to be cancelled
    // before the next tap.
    Reply(error_equipmentboard_notenough_material, {1});
    EXPECT_FALSE(LooksOpen(1));
    Tap("CancelButton");

    // Slot 1 was refused and is still closed, so slot 2 has no open neighbor. The tap therefore
    // asks for the price first, in spite of the setting.
    TapSlot(2);
    EXPECT_TRUE(requests.at(1).dry_run);
    Reply(success, {1, 2});
    // The campaign halves the price of slots 1 and 2, from 300 to 150.
    EXPECT_EQ(Text("RequiredGold"), "150");
    EndCampaign();
    // The price on display came from the campaign, which has ended since. The client must refuse
    // by itself, and the count stays at 2.
    Tap("OnClickConfirm");
    EXPECT_EQ(Read(), "DIC_ERROR_CAMPAIGN_TIME_LIMIT_OVER");
    EXPECT_EQ(requests.size(), 2u);

    TapSlot(1); // the server doesn't answer this request
    EXPECT_EQ(requests.at(2).campaigncode, 0u);
    // The time limit for an answer passes within these frames. The queue is then emptied, which is
    // why the next tap can send a request again.
    Frames(31, 1);
    EXPECT_EQ(Read(), "DIC_ERROR_COMMUNICATION");
    TapSlot(1);
    EXPECT_EQ(requests.size(), 4u);
    // The fourth request is unanswered when the connection breaks. If it stayed in the queue, the
    // tap after the reconnection would be ignored.
    LoseConnection();
    server.Connect();
    if (!DialogKey().empty()) Answer();
    TapSlot(1);
    EXPECT_EQ(requests.size(), 5u);
}

TEST_F(EquipmentBoardTest, SlotsOpenWhenTheServerSendsOnlyTheInventoryUpdate)
{
    OpenBoard();
    Tap("OnClickCheckbox");
    TapSlot(1);
    // The worn sword now has slot 1 open, but no reply follows. The pending request has to be
    // settled from this update alone.
    Wear({{.itemcode = sword, .openslot = Opened({1})}, {.itemcode = shield}});
    Seconds(5);
    EXPECT_TRUE(LooksOpen(1));
    EXPECT_EQ(Read(), "");
    // A second request proves that the first one is no longer waiting, since an open request would
    // block the tap.
    TapSlot(2);
    EXPECT_EQ(requests.size(), 2u);
}

TEST_F(EquipmentBoardTest, OpeningAllSlotsAtOnceRequestsOnlyWhatThePlayerCanAffordAndExplainsRefusals)
{
    BeginCampaign(CampaignType::RuneBoard);
    Own({{gold, 300}});
    OpenBoard();
    Tap("OpenRuneEasySetWindow");
    EXPECT_EQ(Text("priceLabel"), "400");
    // The toggle changes which slots are included, and the price for the whole set rises from 400
    // to 500.
    Tap("exclusionSpecialRuneToggle");
    EXPECT_EQ(Text("priceLabel"), "500");
    EXPECT_EQ(Texts("countLabel"), "5, 2, 3, 2"); // owned runes, then needed ones
    Tap("OnClickPositiveButton");
    auto& question = WindowManager::GetWindow(WindowIndex::RuneEasySetConfirmDialog)->object;
    // The player owns 300 gold, so the question names 300 and not the 500 for the whole set.
    EXPECT_EQ(Text(question.name + "/priceLabel"), "300");
    Tap(question.name + "/OnClickPositiveButton");
    ASSERT_EQ(easySets.size(), 1u);
    EXPECT_EQ(easySets[0].board_slot, (Codes{2, 3}));
    EXPECT_EQ(std::pair(easySets[0].dry_run, easySets[0].campaigncode), std::pair(false, campaignCode));
    // This answer has its own message type, and its refusal is told in a notice; the slot dialog
    // must not open.
    Receive(A2C_response_equipment_board_multiple{error_equipmentboard_notenough_gold, serial});
    EXPECT_EQ(Read(), "DIC_EQUIP_BOARD_RESULT_MSG_4");
    EXPECT_FALSE(Asks() || LooksOpen(1));

    const struct {
        std::uint32_t gold, runes;
        std::string key;
        bool stays;
    } refusals[] = {{10, 5, "GOLD", false}, {10, 0, "MATERIAL", false}, {500, 0, "RUNE", true}};
    // The rows cover too little gold, too little gold without red runes, and enough gold without
    // red runes. In the last case the window stays open, so the player can still change the choice
    // there.
    for (const auto& one : refusals) {
        Own({{gold, one.gold}, {redRune, one.runes}});
        Tap("OpenRuneEasySetWindow");
        Tap("OnClickPositiveButton");
        EXPECT_EQ(Read(), "DIC_EQUIP_RUNE_EASY_SET_" + one.key + "_NOT_ENOUGH");
        EXPECT_EQ(Shows("priceLabel"), one.stays) << one.key;
    }
    Own({{redRune, 5}});
    EndCampaign();
    // The window is still open from the last refusal, so it isn't opened again. Enough runes are
    // owned now, which leaves the ended campaign as the reason to refuse.
    Tap("OnClickPositiveButton");
    EXPECT_EQ(Read(), "DIC_ERROR_CAMPAIGN_TIME_LIMIT_OVER");
    EXPECT_EQ(easySets.size(), 1u);
}

TEST_F(EquipmentBoardTest, RunesDisappearFromTheBoardOnlyWhenTheServerHasRemovedThem)
{
    const auto& removals = Watch<C2A_request_equipment_board_remove>();
    Wear({{.itemcode = sword, .openslot = Opened({1, 3})}});
    OpenBoard();
    // The refusal comes first, since the same slot has to be still there for the second round,
    // which removes it.
    for (const std::uint32_t result : {error_less_item, success}) {
        TapSlot(3);
        EXPECT_FALSE(Shows("GoldRoot") || Shows("ConfirmButton"));
        // For an open slot there is no price to ask for, so this update must not cause a request.
        // The check after the loop finds none.
        Own({{gold, 1}});
        Tap("OnClickRemove");
        EXPECT_TRUE(Shows("displayObjectsOnSomeRedemption0"));
        Tap("confirmRemoveIndividuallyButton");
        // The refusal carries an empty set of open slots. If the board took it over without
        // looking at the result, slots 1 and 3 would both disappear.
        Receive(A2C_response_equipment_board_remove{
            .result = result, .open_slot = result == success ? Opened({1}) : equipboardslot_struct{}});
        if (result != success) Answer(); // the player is told of the refusal
        EXPECT_TRUE(LooksOpen(1));
        EXPECT_EQ(LooksOpen(3), result != success);
    }
    EXPECT_EQ(removals.at(1).board_slot, 3u);
    EXPECT_TRUE(requests.empty());

    Receive(A2C_request_remove_rune{}); // the inventory update comes after this reply
    Wear({{.itemcode = sword}});
    EXPECT_FALSE(LooksOpen(1));
}

TEST_F(EquipmentBoardTest, TheBoardOfAnItemThatNobodyWearsCanOnlyBeLookedAt)
{
    const auto item = Shared<EquipmentInventoryInfo>::Make(rareSword, 1u);
    item->UpdateEquipmentBoardInfo(1, 0, 2, {}, {});
    auto& board = OpenBoard(item);
    TapSlot(1);
    EXPECT_TRUE(requests.empty());
    EXPECT_FALSE(Shows("OpenRuneEasySetWindow") || Shows("arrowSprites0"));
    EXPECT_TRUE(Shows("arrowSprites1"));

    Make(R"({ "components": [ { "type": "UIWidget" } ] })").Add<ScreenInputController>();
    Transform& picture = board.GetBoardTexture().transform;
    // The drag pulls the picture beyond its limit of 1900, and after the release it glides back to
    // it.
    Drag("EquipmentSlot_1", {500, 0}, 10);
    EXPECT_GT(picture.LocalPosition().x, 1900);
    Seconds(8);
    EXPECT_NEAR(picture.LocalPosition().x, 1900, 1);

    InputControl& input = *InputControl::GetInstance();
    SceneObject& area = Find("inputColliderObject");
    const auto scale = [&] { return Find("boardRoot").transform.LocalScale().x; };
    // This scroll happens over another object than the input area, so it must not zoom.
    input.ScreenScrolled(&board.object, 0.3f);
    // The first pinch event just sets the distance to compare with. The next one is 20 longer,
    // which adds 0.2 to the scale, or 0.01 for each unit.
    input.ScreenPinched(&area, {0, 0}, {100, 0});
    EXPECT_FLOAT_EQ(scale(), 0.4f);
    input.ScreenPinched(&area, {0, 0}, {120, 0});
    EXPECT_FLOAT_EQ(scale(), 0.6f);
    // A scroll by 5 would go far beyond the limit, so the scale stops at 1.
    input.ScreenScrolled(&area, 5);
    EXPECT_FLOAT_EQ(scale(), 1);
}

TEST_F(EquipmentBoardTest, TheTutorialAboutRareEquipmentStartsOnlyOnABoardThatThePlayerCanEdit)
{
    master.Settings({{"TUTORIAL_HIGH_RARITY_CHECK", "2"}});
    const auto hasLesson = [] { return WindowManager::GetWindow(WindowIndex::TutorialControl) != nullptr; };
    const auto item = Shared<EquipmentInventoryInfo>::Make(rareSword, 1u);
    item->UpdateEquipmentBoardInfo(1, 0, 2, {}, {});
    // The item that nobody wears has to come first: a lesson started by the worn sword would still
    // be there and spoil this check.
    OpenBoard(item);
    EXPECT_FALSE(hasLesson()) << "nobody wears this sword";
    OpenBoard();
    EXPECT_TRUE(hasLesson());
}

TEST_F(EquipmentBoardTest, ABoardWithSlotsThatTheLayoutDoesNotKnowIsArrangedAroundItsCenter)
{
    const auto slot = [this](std::uint32_t code, std::uint32_t parent) {
        // The codes go beyond 64 to reach a second and third group of saved bits: 59 is bit 59 of
        // group 0, while 130 is bit 2 of group 2.
        return EquipmentBoardData{.slotCode = code,
            .slotType = 32001,
            .parentSlotCodeList = master.Rows<std::uint32_t>({parent}),
            .effectCode = 1,
            .saveBitPosition = code % 64,
            .saveSlot = code / 64};
    };
    // The slots form a chain that forks: 59 follows 1, and both 130 and 131 follow 59. So 130
    // should lie farther out than 59, and the two siblings need room between them.
    master.Set(&YondelDatabase::EquipmentBoardTable,
        {{1, master.Rows<EquipmentBoardData>({slot(1, 0), slot(59, 1), slot(130, 59), slot(131, 59)})}});
    Wear({{.itemcode = sword}, {.itemcode = shield}});
    auto& board = OpenBoard();
    const auto place = [&](std::uint32_t code) { return board.GetSlotObject(code)->transform.LocalPosition(); };
    EXPECT_GT(glm::distance(place(130), place(131)), 320.0f) << "they would cover each other";
    EXPECT_GT(glm::length(place(130)), glm::length(place(59)));
    EXPECT_GT(std::abs(place(59).x), std::abs(place(59).y)) << "the window is wider than it is high";
    EXPECT_EQ(board.GetSlotObject(2), nullptr);
    // A click on a slot that the layout doesn't know has to send its own code, not its position in
    // the list.
    board.GetSlotObject(130)->FirstBelow<UIEquipmentBoardSlot>()->OnSlotClick();
    Exchange();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].board_slot, 130u);
}

// A type without a sprite, here 31005 and 0, gives an empty name instead of the sprite of a
// similar type.
TEST(EquipmentBoardSlotTest, EachSlotTypeHasItsSprite)
{
    const std::pair<std::uint32_t, const char*> cases[] = {{31001, "Rune_HP_fixed1"},
        {35004, "Rune_RES_magnification2"}, {32003, "Rune_ATK_magnification1"}, {36003, "Rune_Lock3"},
        {31102, "Rune_Summon_magnification2"}, {31005, ""}, {0, ""}};
    for (const auto& [type, name] : cases) EXPECT_EQ(UIEquipmentBoardSlot::SpriteNameOf(type), name);
}

TEST_F(EquipmentBoardTest, ATapOnTheBoardsModelSelectsTheSlotAndADragHidesTheInfoPanel)
{
    Wear({{.itemcode = sword, .openslot = Opened({1})}});
    OpenBoard();
    SceneObject &rig = scene.Create("rig"), &target = scene.Create("target"), &slot = scene.Create("Slot_1");
    Camera& camera = scene.Create("camera", &rig.transform).Add<Camera>();
    slot.layer = LayerUtility::UiModel.Layer;
    slot.Add<BoxCollider>();
    // The rig settles 8 behind the target, at z = -8, and its camera looks straight down. The slot
    // is placed there so that a ray through the middle of the screen hits it.
    slot.transform.SetPosition({0, 0, -8});
    auto& control = rig.Add<EquipmentBoardCameraComponent>();
    control.SetUp(camera, target, Sword());
    control.AttachInputControlEvent();
    Frames(4);
    EXPECT_EQ(Texts("requiredMaterialCountLabel"), "4, 2");
    Tap("OnClickItemButton");
    EXPECT_NE(Texts("ownedMaterialCountLabel").find('5'), std::string::npos);
    // Slot 3 is opened in a copy, so the panel can show what the plan would add while the worn
    // sword stays as it is.
    EquipmentBoardInfo planned = *Sword()->equipmentBoardInfo;
    planned.OpenSlots(Codes{3});
    WindowManager::GetWindow<UIEquipmentBoardInfo>()->UpdateStatus(Sword(), planned);
    EXPECT_EQ(Text("statRows1/addValueLabel"), "123");

    InputControl& input = *InputControl::GetInstance();
    const Vec2 middle = camera.PixelSize() / 2.0f;
    // A release is enough to pick a slot. Slot 1 is open already, so the player gets a notice and
    // no request is sent.
    input.ScreenPressed(nullptr, false, middle);
    Frames(3);
    EXPECT_EQ(DialogText(), "既に強化済みのスロットです");
    Answer();
    // The slot's code is read from the name of the collider's object, so renaming it turns the
    // same model into the closed slot 3.
    slot.name = "Slot_3";
    input.ScreenPressed(nullptr, false, middle);
    Exchange();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(std::pair(requests[0].board_slot, requests[0].dry_run), std::pair(3u, true));

    input.ScreenPressed(nullptr, true, middle);
    // The first step closes the info panel and doesn't move anything. The second is measured from
    // the press, and 10 * 12 gives the -120 checked below.
    for (int step = 0; step < 2; ++step) input.ScreenDragged(nullptr, nullptr, {}, middle + Vec2(10, 0));
    Frames();
    EXPECT_FALSE(Shows("OnClickItemButton"));
    EXPECT_FLOAT_EQ(target.transform.Position().z, -120);
    input.ScreenDragEnd(nullptr, nullptr);
    // The first distance starts the pinch and the second one zooms: the depth drops from 8 to 7
    // and the field of view by 3.19 degrees.
    for (const float distance : {100.0f, 200.0f}) input.ScreenPinched(nullptr, {0, 0}, {distance, 0});
    Seconds(8);
    EXPECT_TRUE(Shows("OnClickItemButton"));
    // The target has glided back from -120 to its limit of -29.4, and the rig stands 7 behind it.
    EXPECT_NEAR(rig.transform.Position().z, -29.4f - 7, 0.01f);
    EXPECT_NEAR(camera.fieldOfView, 30 - 3.19f, 0.01f);
    // Deactivating the rig disables the camera component, which has to take its panel along.
    rig.SetActive(false);
    EXPECT_FALSE(Shows("OnClickItemButton"));
}

TEST_F(EquipmentBoardTest, ASplineIsDrawnBitByBitAlongItsCurve)
{
    auto& spline = scene.Create("spline").Add<EquipmentBoardSpline>();
    for (const Vec3 point : {Vec3(0), Vec3(0, 8, 0), Vec3(8, 8, 0), Vec3(8, 0, 0)}) {
        spline.positionList.emplace_back(&scene.Create("point"));
        spline.positionList.back()->transform.SetPosition(point);
    }
    spline.Line = &spline.object.Add<LineRenderer>();
    spline.Split = 4;
    spline.SetLineAnimationCount(1);
    spline.LineAnimation();
    // After 0.6 of 1 second, 4 * 0.6 = 2.4 is cut to 2 points. The second wait goes past the end,
    // so the curve is complete.
    Seconds(0.6f);
    EXPECT_EQ(spline.Line->points.size(), 2u);
    Seconds(0.6f);
    ASSERT_TRUE(spline.IsDrawLine);
    EXPECT_EQ(spline.Line->points.size(), 4u);
    // Point 2 of 4 lies at t = 0.5, where the weights are 1/8, 3/8, 3/8 and 1/8: x is 3 + 1 = 4
    // and y is 3 + 3 = 6.
    EXPECT_EQ(spline.Line->points[2], Vec3(4, 6, 0));
}

} // namespace
} // namespace yondel
