/*
 * Plays the menus in which yondel parts and facilities are upgraded, merged, placed and stored,
 * and the guide that speaks while a menu is open. The test world answers the client's requests. A
 * test can make it refuse a request, ignore it or cut the connection to see how the menus cope.
 * Watch records what the client sends, so a test can prove that nothing was sent as well as what
 * was. Refusals and ignored requests must be set before the tap that triggers them, and the clock
 * is moved forward where a test would have to wait too long.
 */
#include "core/settings/game_config.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/data/npc_field_data.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory_windows/cells/ui_advanced_inventory_item_cell.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "menus/widgets/currency_views.h"
#include "player/user_flag_model.h"
#include "protocol/field.h"
#include "protocol/raids.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/yondel/facilities_world.h"
#include "testworld/yondel/parts_world.h"
#include "testworld/yondel/yondel_playing.h"
#include "ui/window/communication_waiting.h"
#include "yondel/facilities/menus/facility_selection.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/parts/synthesis/synthesis_cells.h"
#include "yondel/parts/ui_installed_expantion_balloon.h"
#include "yondel/parts/windows/ui_yondel_parts_info.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

namespace {

using World = PartsWorld;
using Razuz = UIYondelAlertRazuz;

// Adds the ways into the inventory and the merge window that several tests share. Some of the
// helpers pause after a tap, so that the windows can settle before the next one.
class YondelMenusTest : public PlayingYondel {
protected:
    static constexpr std::uint64_t ironPlate = 21'000'470'301;

    // Looks the part up anew at each call, so a test that waits for a change reads the inventory's
    // current entry.
    static Shared<YondelPartsInventoryInfo> Part(std::uint32_t serial)
    {
        return Inventory().YondelPartsInventoryDic().Find(serial);
    }

    void OpenPartsTab()
    {
        // TapInInventory searches for the cells of the advanced mode, so this mode must be on
        // before the window opens.
        Config::GetGameConfig().IsShowInventoryAdvancedMode = true;
        ShowInventory({.category = InventoryTabs::InventoryWindowCategory::Yondel,
            .type = InventoryTabs::InventoryTabType::YondelParts});
        Wait(1.5f);
    }

    void TapInInventory(std::uint32_t serial)
    {
        Wait(1);
        stage->Tap(Seek<UIAdvancedInventoryItemCell>([=](const auto& cell) {
            // The cells are compared by the inventory entry itself and not by name, since several
            // plates look the same.
            return cell.Item().template As<YondelPartsInventoryInfo>() == Part(serial);
        }).object);
    }

    // The first round picks what a success yields, the iron plate, and the second what a failure
    // leaves, an ordinary plate. Merging can't start until both are chosen.
    void ChooseOutcomes()
    {
        using Cell = UIYondelPartsSynthesisSelectResultItemCell;
        for (const std::uint64_t code : {ironPlate, World::plateCode}) {
            TapOver("chooseMark");
            Wait(0.5f);
            const auto& icon = Seek<UIItemDataIcon>([=](const auto& one) {
                // The same item may also have an icon elsewhere on the screen, so only an icon
                // inside a cell of the selection counts.
                return one.ItemData() && one.ItemData()->Code == code && one.object.template Above<Cell>();
            });
            stage->Tap(icon.object.Above<Cell>()->object);
            if (code == ironPlate) Picture("parts_synthesis_choice");
            Tap("selectButton");
            Wait(0.5f);
        }
    }

    // Joins the visible texts below the holder with spaces and skips empty labels, so that a whole
    // table can be compared with one string.
    std::string Texts(const std::string& holder)
    {
        std::string texts;
        for (const UILabel* label : stage->Find(holder).Below<UILabel>())
            if (!label->Text().empty()) texts += (texts.empty() ? "" : " ") + label->Text();
        return texts;
    }
};

TEST_F(YondelMenusTest, AYondelPartIsMarkedAsFavouriteUpgradedAndCollected)
{
    const auto& evolutions = Watch<C2A_request_evolution>();
    world.Piece<World>().WearCannon();
    EnterField();
    OpenPartsTab();
    TapInInventory(World::cannon);
    Wait(0.5f);
    EXPECT_EQ(Texts("tabArea/statTable").substr(0, 5), "HP 20");
    EXPECT_NE(Texts("tabArea/skillGrid").find("Range 12 m Kind Magic"), std::string::npos)
        << Texts("tabArea/skillGrid");
    Tap("unlockedFavoriteButton");
    ASSERT_TRUE(Until([&] { return stage->Shows("lockedFavoriteButton"); }, 5));
    EXPECT_TRUE(Part(World::cannon)->IsFavorite);
    EXPECT_FALSE(stage->Get<UIButton>("buildButton").Enabled()) << "this part is on the yondel already";
    Picture("parts_detail");

    WindowManager::CreateAndOpen<&UIYondelPartsExteriorInfo::SetReinforce>(World::cannon, true);
    Wait(1);
    Picture("parts_info");
    Tap("reinforceButton");
    Wait(1);
    // The upgrade takes thirty seconds and leads to level 2. The waiting times further down depend
    // on this.
    EXPECT_EQ(stage->Text("waitingTimeLabel") + " " + stage->Text("afterLevelLabel"), "0:00:30 2");
    // The server now refuses the upgrade. The player has to see the reason and be able to try
    // again in the same window.
    world.Piece<Purse>().refusal = enum_result_state::error_less_cost;
    Tap("confirmButton");
    Agree("Build this part up?");
    Wait(1);
    Agree("You lack what it costs to build this part up.");
    world.Piece<Purse>().refusal = 0;
    Tap("confirmButton");
    Agree("Build this part up?");
    // A value other than 0 means that an upgrade is running. It is the sign that the second
    // attempt was accepted.
    ASSERT_TRUE(Until([] { return Part(World::cannon)->EvolutionExpirdAt != 0; }, 5));
    // One request was refused and one accepted, so the check of the contents uses the second.
    ASSERT_EQ(evolutions.size(), 2u);
    EXPECT_EQ(std::pair(evolutions[1].itemcode, evolutions[1].serialcode), std::pair(World::cannonCode, World::cannon));
    Wait(1);
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::YondelPartsEvolutionConfirmation));
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::EvolutedYondelPartsInfo)) << "the upgrade is not done yet";

    WindowManager::Close(WindowIndex::YondelPartsExteriorInfo);
    WindowManager::GetOpenedInventoryWindow()->Close();
    ASSERT_TRUE(OpenExterior());
    TapPart();
    Picture("parts_evolving");
    ASSERT_TRUE(stage->Shows("stopButton"));
    EXPECT_EQ(stage->Text("stoneCountLabel"), "1");
    Tap("immediatelyCompleteButton");
    // Finishing at once is only offered and then declined, so the upgrade has to end by itself.
    EXPECT_TRUE(Until([&] { return stage->Shows("payImmediatelyCompleteButton"); }, 3));
    stage->Back();
    // The limit of 40 leaves room for the thirty seconds of the upgrade.
    ASSERT_TRUE(Until([&] { return stage->Shows("completeButton"); }, 40));
    Tap("completeButton");
    ASSERT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::EvolutedYondelPartsInfo); }, 5));
    Wait(1);
    // The two labels are joined without a space: level 1 before and level 2 after give "12".
    EXPECT_EQ(stage->Text("beforeLevelLabel") + stage->Text("afterLevelLabel"), "12");
    EXPECT_EQ(Part(World::cannon)->Data()->level, 2);
    Picture("parts_evolved");
    stage->Back();

    // The player can't pay for the next level.
    Wait(1);
    TapPart();
    Tap("SelectedMenuBuildUpButton");
    Wait(1);
    Picture("parts_shortage");
    Tap("OnClickEvolution");
    Agree("Some materials are missing or locked.");
    // The count is still 2, so the client stops the attempt itself and doesn't ask the server.
    EXPECT_EQ(evolutions.size(), 2u);
}

TEST_F(YondelMenusTest, AFacilityUpgradeCanBeCancelledAndStartedAgain)
{
    const auto digging = [] { return YondelFacilityInstallModel::GetFacilityInfo(FacilitiesWorld::digging); };
    EnterField();
    // The assignment inside the call gives the server's copy and the player in the field the same
    // experience.
    FieldManager::GetInstance()->Self->SetYondelExp(world.lastArea.self.yondelinfo.exp = 100);
    ASSERT_TRUE(OpenEditor());
    const auto select = [&] {
        // Clearing the selection first makes this a new selection even if the facility is still
        // selected, so its menu is built from the current state.
        Editor().SetSelectedFacilityObject(nullptr);
        Editor().SelectFacility(FacilityEffect::gold_digging_expansion);
        Wait(1);
    };
    select();
    Tap("OnSelectedMenuClickInfo");
    Wait(1);
    EXPECT_EQ(Texts("statTable"), "Size 1 Gold each time 10 Seconds between 60 Holds 500");
    Picture("parts_facility_info");
    stage->Back();
    // The first round cancels the upgrade, and the second leaves it running for the steps after
    // the loop.
    for (const bool stops : {true, false}) {
        select();
        Tap("SelectedMenuBuildUpButton");
        Tap("confirmButton");
        Read();
        ASSERT_TRUE(Until([&] { return digging()->EvolutionExpirdAt != 0; }, 5));
        Wait(1);
        // The message about the friends need not appear, so it is confirmed only if a dialog is
        // open.
        if (!Dialog().empty()) Agree("Your friends have been asked to help with the Gold Mine.");
        select();
        Picture("parts_facility_evolving");
        if (!stops) break;
        Tap("stopButton");
        Read();
        Wait(1);
        Agree("Cancelled");
        EXPECT_EQ(digging()->EvolutionExpirdAt, 0u);
    }
    // The clock counts in milliseconds, so this is ten minutes, enough for the upgrade to finish.
    clock.Pass(TimeSpan{600'000});
    // The end of the upgrade clears the selection, so the facility has to be selected again to see
    // its new values.
    ASSERT_TRUE(Until([] { return !Editor().SelectedFacilityObject(); }, 3));
    select();
    ASSERT_TRUE(Until([&] { return stage->Shows("afterLevelLabel"); }, 5));
    EXPECT_EQ(Texts("statTable"), "Gold each time 10 › 20 Seconds between 60 › 60 Holds 500 › 1000");
    // The facility is found under the same serial as before, but its item code has changed with
    // the level.
    EXPECT_EQ(digging()->ItemCode, 22'000'460'102u);
}

TEST_F(YondelMenusTest, MissingMaterialsOfAFacilityUpgradeCanBePaidInStones)
{
    constexpr std::uint64_t leaf = 2'000'540'011;
    Purse& purse = world.Piece<Purse>();
    purse.Set(leaf, 1);            // the facility needs 2
    purse.Set(Purse::crystal, 39); // the facility needs 100
    // Four stones fewer than the price of 44, so the first attempt to pay must fail.
    purse.Set(Purse::stone, 40);
    EnterField();
    FieldManager::GetInstance()->Self->SetYondelExp(world.lastArea.self.yondelinfo.exp = 100);
    ASSERT_TRUE(OpenEditor());
    Editor().SelectFacility(FacilityEffect::gold_digging_expansion);
    Wait(1);
    Tap("SelectedMenuBuildUpButton");
    Wait(1);
    Picture("parts_facility_shortage");
    const auto agreeToPay = [&] {
        Tap("useStoneRoot");
        Wait(1);
        // 12.5 stones for the leaf and 30.5 for the crystals, each rounded up
        EXPECT_EQ(stage->Text("needStoneCountLabel"), "44");
        Picture("parts_pay_in_stones");
        Tap("UIEvolveUseStoneWindow/OnClickConfirm");
        Wait(0.5f);
    };
    agreeToPay();
    Picture("parts_too_few_stones");
    EXPECT_NE(Dialog().find("40"), std::string::npos) << Dialog();
    // Two steps back leave both the dialog and the window for paying, so the new number of stones
    // is read when it opens again.
    stage->Back();
    stage->Back();
    purse.Set(Purse::stone, 100);
    Wait(1);
    agreeToPay();
    Read();
    const auto digging = [] { return YondelFacilityInstallModel::GetFacilityInfo(FacilitiesWorld::digging); };
    ASSERT_TRUE(Until([&] { return digging()->EvolutionExpirdAt != 0; }, 5));
    // 100 stones less the price of 44.
    EXPECT_EQ(Inventory().GetStoneCount(), 56u);
    // The materials that the player did have are used up as well. Neither count can be negative,
    // so a sum of 0 means that both are 0.
    EXPECT_EQ(Inventory().GetCrystalCount() + Inventory().GetPossessionCount(leaf), 0u);
    Wait(1);
    Picture("parts_paid_in_stones");
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());

    if (!Dialog().empty()) Read();
    Editor().SetSelectedFacilityObject(nullptr);
    Editor().SelectFacility(FacilityEffect::gold_digging_expansion);
    Tap("immediatelyCompleteButton");
    Tap("singleUseButton"); // a potion that saves half an hour
    // The time left is shorter than the half hour that the potion saves, so it drops to zero.
    EXPECT_TRUE(Until([this] { return stage->Text("completionTimeLabel") == "00:00"; }, 5));
}

TEST_F(YondelMenusTest, YondelPartsAreMergedButNeverAFavourite)
{
    const auto& merges = Watch<C2A_request_recycle_yondelparts>();
    // Gives the materials of one request as distances from the first plate, so that 2 stands for
    // firstPlate + 2. The requests are counted from 0 and include refused ones.
    const auto serialsOf = [&](std::size_t request) {
        std::vector<std::uint32_t> serials;
        for (const auto& item : merges.at(request).targetitems) serials.push_back(item.serial - World::firstPlate);
        return serials;
    };
    // The first plate is a favourite, so the distance 0 must not turn up in any list below.
    world.Piece<Purse>().Put(yondel_parts_struct{.serial = World::firstPlate, .code = World::plateCode, .favorite = 1});
    EnterField();
    OpenPartsTab();
    TapInInventory(World::firstPlate + 2);
    Tap("OnClickMergeItem");
    Tap("recommendButton");
    EXPECT_FALSE(stage->Get<UIButton>("OnClickStartSynthesis").Enabled()) << "nothing is chosen yet";
    ChooseOutcomes();
    Picture("parts_synthesis");

    world.Piece<Purse>().refusal = enum_result_state::error_injustice_param;
    // The first round is refused, and its end clears the refusal. The second sends the same choice
    // again and succeeds, so merges[1] is the merge that counts.
    for (int i = 0; i < 2; ++i) {
        Tap("OnClickStartSynthesis");
        if (i == 0) Picture("parts_synthesis_confirm");
        Tap("OnClickConfirm");
        if (i == 0) Agree("These can't be merged.");
        world.Piece<Purse>().refusal = 0;
    }
    ASSERT_TRUE(Until([&] { return stage->Shows("resultDescriptionLabel"); }, 5));
    Picture("parts_synthesis_result");
    // The player has chosen plate 2, and the recommendation adds plate 1, since plate 0 is a
    // favourite.
    EXPECT_EQ(serialsOf(1), (std::vector<std::uint32_t>{2, 1}));
    EXPECT_EQ(merges[1].success_itemcode, ironPlate);
    EXPECT_EQ(merges[1].failure_itemcode, World::plateCode);
    EXPECT_EQ(stage->Text("resultDescriptionLabel") + stage->Text("table/itemNameLabel"), "It has worked!Iron Plate");
    stage->Back();

    // The next two parts are chosen already. The player removes one, and picks it again in the inventory.
    Tap("materialTable/OnClickCell");
    TapOver("addMark");
    ASSERT_TRUE(Until([] { return SynthesisModel::Get().IsInventorySynthesisMode; }, 5));
    TapInInventory(World::firstPlate + 3);
    Tap("OnClickMergeItem");

    // A part that is locked while the confirmation is open is not used.
    Tap("OnClickStartSynthesis");
    Wait(0.5f);
    Inventory().RequestYondelPartsFavorite(*Part(World::firstPlate + 4), true);
    // Locking the part closes the confirmation, so no request goes out, and the part drops out of
    // the choice. Only plate 3 is left.
    ASSERT_TRUE(Until([&] { return !stage->Shows("OnClickConfirm"); }, 5));
    EXPECT_EQ(stage->Text("currentCountLabel"), "1");
    Inventory().RequestYondelPartsFavorite(*Part(World::firstPlate + 4), false);
    Tap("recommendButton");
    // This is the outcome of a merge that was carried out but failed, not a refusal. The result is
    // shown, with the item that was chosen for a failure.
    world.Piece<World>().synthesisResult = enum_result_state::error_product_fail;
    Tap("OnClickStartSynthesis");
    Tap("OnClickConfirm");
    ASSERT_TRUE(Until([&] { return stage->Shows("resultDescriptionLabel"); }, 5));
    // The attempt that the lock interrupted sent nothing, so this is request 2, the third one.
    EXPECT_EQ(serialsOf(2), (std::vector<std::uint32_t>{3, 4}));
    EXPECT_EQ(stage->Text("resultDescriptionLabel"), "No luck this time, but this is left.");
    stage->Back();
    Wait(1);
    stage->Back();
    Wait(1);
    // Leaving the windows must also end the mode in which the inventory picks materials, or a
    // later visit would still be part of a merge.
    EXPECT_FALSE(SynthesisModel::Get().IsInventorySynthesisMode);
}

TEST_F(YondelMenusTest, APartThatIsBeingUpgradedIsNeitherSoldNorUsedAsMaterial)
{
    const auto& merges = Watch<C2A_request_recycle_yondelparts>();
    world.Piece<Purse>().Put(yondel_parts_struct{
        .serial = World::firstPlate, .code = World::plateCode, .evolution_expird_at = 2'000'000'000'000});
    EnterField();
    OpenPartsTab();
    TapInInventory(World::firstPlate);
    Wait(0.5f);
    EXPECT_FALSE(stage->Get<UIButton>("tabArea/sellButton").Enabled());
    EXPECT_FALSE(stage->Get<UIButton>("tabArea/synthesisButton").Enabled());
    TapInInventory(World::firstPlate + 1);
    Tap("OnClickMergeItem");
    // The recommendation would be the easiest way for the busy plate to slip in, so the merge is
    // filled through it.
    Tap("recommendButton");
    ChooseOutcomes();
    Tap("OnClickStartSynthesis");
    Tap("OnClickConfirm");
    ASSERT_TRUE(Until([&] { return !merges.empty(); }, 5));
    EXPECT_EQ(std::ranges::count(merges[0].targetitems, World::firstPlate, &serial_item_struct::serial), 0);
}

TEST_F(YondelMenusTest, ALostConnectionDuringAMergeShowsNoSuccessAndLeadsToTheTitle)
{
    // The request gets no answer, so the client is still waiting when the connection is cut.
    world.Ignore<C2A_request_recycle_yondelparts>();
    EnterField();
    SynthesisModel::Get().OpenYondelPartsSynthesisWindow(Part(World::firstPlate)->Data(), World::firstPlate);
    Tap("recommendButton");
    ChooseOutcomes();
    Tap("OnClickStartSynthesis");
    Tap("OnClickConfirm");
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    world.area.HangUp();
    // Confirms the message about the lost connection, whatever its text is.
    Read();
    EXPECT_FALSE(stage->Shows("resultDescriptionLabel"));
    EXPECT_TRUE(Until([this] { return IsTitleReady(); }, 20));
}

TEST_F(YondelMenusTest, APartIsPlacedMovedHiddenAndStored)
{
    const auto& changes = Watch<C2A_request_set_yondel_parts>();
    // The return type keeps the reference, so each call looks at the live list in the field and
    // not at a copy.
    const auto inField = []() -> auto& { return FieldManager::GetInstance()->SelfYondelFieldData()->YondelPartsData; };
    // One part on the model and no selection means that the editing is over and the result is
    // shown.
    const auto isShown = [] { return Exterior().uiYondel->Parts().size() == 1 && !Exterior().SelectedParts; };
    // Positions are taken relative to the yondel's model, so they can be compared even if the
    // model stands elsewhere or has turned in the meantime.
    const auto placeOnModel = [](const YondelPartsFieldData& part) {
        return Exterior().uiYondel->YondelModel->transform.LocalPoint(part.transform.Position());
    };
    EnterField();
    ASSERT_TRUE(OpenExterior());
    Tap("OnClickWarehouse");
    Wait(1);
    stage->Back();
    OpenPartsTab();
    TapInInventory(World::cannon);
    Tap("buildButton");
    ASSERT_TRUE(Until([&] { return stage->Shows("PartsEditMenu"); }, 10));
    Wait(1);
    TapYondel({-0.4f, 2.9f, 0});
    const Vec3 tapped = placeOnModel(*Exterior().SelectedParts);
    EXPECT_NEAR(tapped.y, 3, 0.4f) << "on the roof";
    Tap("OnClickUpMove");
    EXPECT_GT(placeOnModel(*Exterior().SelectedParts).y, tapped.y);
    Tap("OnClickModeChange");
    // After the change of mode the arrow buttons turn the part instead of moving it. One tap turns
    // it by 5.
    const Quat before = Exterior().SelectedParts->transform.Rotation();
    Tap("leftButton");
    EXPECT_NEAR(AngleBetween(before, Exterior().SelectedParts->transform.Rotation()), 5, 0.1f);
    Picture("parts_placing");
    const Vec3 chosen = placeOnModel(*Exterior().SelectedParts);
    Tap("confirmButton");
    ASSERT_TRUE(Until([&] { return isShown() && inField().size() == 1; }, 10));
    // The first entry has the serial 0 and the second carries the cannon, which is attached and
    // movable.
    ASSERT_EQ(changes.at(0).parts.size(), 2u);
    const auto& [attach, sent] = changes[0].parts[1];
    EXPECT_EQ((std::vector{changes[0].parts[0].parts.serial, attach, sent.serial, sent.movable}),
        (std::vector<std::uint32_t>{0, 1, World::cannon, 1}));
    EXPECT_EQ(sent.grid.bone, "S01");
    Wait(1);
    // A small distance is allowed, as the part now stands on the model that is shown after the
    // server's answer and not on the one being edited.
    EXPECT_LT(glm::distance(placeOnModel(*Exterior().uiYondel->Parts()[0]), chosen), 0.15f)
        << "the part is where the player has put it";

    Tap("OnClickYondelStatus");
    Tap("ShowDetailParam");
    EXPECT_NE(Texts("statTable").find("Acorn Cannon 60"), std::string::npos);
    Picture("parts_body");
    stage->Back();

    Wait(1);
    TapPart();
    Picture("parts_selected");
    TapAt({960, 900});
    EXPECT_FALSE(Exterior().SelectedParts);
    TapPart();
    Tap("OnClickMoveParts");
    TapYondel({-0.85f, 1.8f, 0});
    Tap("confirmButton");
    ASSERT_TRUE(Until([&] { return changes.size() == 2 && isShown(); }, 10));
    // Moving a part that is already worn sends that part alone, unlike the first placing with its
    // two entries. The lower tap also ends on another bone.
    EXPECT_EQ(changes[1].parts.size(), 1u);
    EXPECT_NE(changes[1].parts[0].parts.grid.bone, "S01");

    Wait(1);
    TapPart();
    Tap("OnClickEnable");
    // A hidden part leaves the yondel in the field but stays on the model in the editor, where it
    // can still be selected.
    ASSERT_TRUE(Until([&] { return inField().empty() && isShown(); }, 10));
    Wait(4);
    TapPart();
    Tap("OnClickStoreParts");
    // A model that is being rebuilt has no parts either, so the model must exist before an empty
    // list counts as stored.
    EXPECT_TRUE(Until([] { return Exterior().uiYondel->YondelModel && Exterior().uiYondel->Parts().empty(); }, 10));
}

TEST_F(YondelMenusTest, NewPartsThatAreConfirmedWithoutBeingMovedAreAllInSight)
{
    std::vector<std::uint32_t> serials{World::cannon, World::firstPlate, World::firstPlate + 1};
    for (const std::uint64_t code :
        {21'000'610'701, 21'000'610'301, 21'000'610'401}) { // a mortar, a trumpet, a lantern
        serials.push_back(world.Piece<Purse>().NewSerial());
        world.Piece<Purse>().Put(yondel_parts_struct{.serial = serials.back(), .code = code});
    }
    EnterField();
    ASSERT_TRUE(OpenExterior());
    const UIYondel& view = *Exterior().uiYondel;
    // The count runs from 1 to 6, one for each serial, and is the number of parts that must be on
    // the model after each confirmation.
    for (std::size_t count = 1; const std::uint32_t serial : serials) {
        Exterior().StartRoutine(Exterior().AddYondelParts(Part(serial), nullptr));
        ASSERT_TRUE(Until([&] { return stage->Shows("PartsEditMenu"); }, 10));
        Wait(0.5f);
        if (count == 1) Picture("parts_new");
        Tap("confirmButton");
        // Waiting for the exact count shows that the new part has joined the earlier ones and has
        // not replaced any.
        ASSERT_TRUE(Until([&] { return view.YondelModel && view.Parts().size() == count; }, 10));
        Wait(1);
        ++count;
    }
    Picture("parts_unmoved");
    for (const YondelPartsFieldData* part : view.Parts()) {
        EXPECT_EQ(part->Movable, 1u) << "on the yondel's body";
        // Taps the spot where the part itself stands. If another part covered it, the tap would
        // select that one and the next check would fail.
        TapAt(view.YondelView->ViewCamera()->ToScreen(part->transform.Position()));
        EXPECT_EQ(Exterior().SelectedParts.Get(), part) << part->object.name;
        TapAt({960, 900}); // no longer selects the part
    }
}

TEST_F(YondelMenusTest, AMovedPartCannotBeMovedAgainUntilTheServerReplies)
{
    world.Piece<World>().WearCannon();
    EnterField();
    ASSERT_TRUE(OpenExterior());
    Wait(1);
    const auto& moves = Watch<C2A_request_set_yondel_parts>();
    // The move is recorded but never answered, so the client stays in the state between request
    // and reply.
    world.Ignore<C2A_request_set_yondel_parts>();
    TapPart();
    Tap("OnClickMoveParts");
    TapYondel({-0.4f, 2.9f, 0});
    Tap("confirmButton");
    ASSERT_TRUE(Until([&] { return moves.size() == 1; }, 10));
    TapPart();
    EXPECT_FALSE(Exterior().SelectedParts) << "the waiting indicator covers the part";
}

TEST_F(YondelMenusTest, EncountersWithMonstersNpcsAndPlacesAreDelayedWhileAMenuIsOpen)
{
    const auto& touches = Watch<C2A_block_objecttouch>();
    const auto& places = Watch<C2A_block_recttouch>();
    // The touches are only recorded. An answer could start a battle or a talk and close the menu
    // that the test needs.
    world.Ignore<C2A_block_objecttouch>();
    world.Ignore<C2A_block_recttouch>();
    world.Piece<World>().WearCannon();
    EnterField();
    FieldManager& field = *FieldManager::GetInstance();
    const auto openMenu = [&] {
        WindowManager::ShowGameMenu({});
        return Until(Razuz::IsBalloonOpen, 5);
    };
    ASSERT_TRUE(openMenu());

    // While the menu is open, the client reports that the player touches a monster only after three seconds.
    field.SendBlockObjectTouch(*field.GetFieldData(ObjectsWorld::monster));
    // The NPC is touched while the monster is already waiting, and only the monster is reported,
    // as the single entry below shows.
    field.SendBlockObjectTouch(*field.GetFieldData(ObjectsWorld::npc));
    Wait(0.1f);
    EXPECT_TRUE(Razuz::IsBattleEventStacked());
    EXPECT_EQ(stage->Text("timerLabel"), "3");
    Picture("parts_guide");
    EXPECT_TRUE(touches.empty());
    ASSERT_TRUE(Until([] { return !Razuz::IsEventStacked(); }, 5));
    ASSERT_EQ(touches.size(), 1u);
    EXPECT_EQ(touches[0].toobjectid, ObjectsWorld::monster);

    // It reports that the player touches an NPC or a place only after the menu has closed.
    for (const bool isPlace : {false, true}) {
        ASSERT_TRUE(openMenu());
        if (isPlace)
            Razuz::StackEventRazuz(1, 7);
        else
            field.SendBlockObjectTouch(*field.GetFieldData(ObjectsWorld::npc));
        // Twice the three seconds after which a monster is reported, to show that no timer sends
        // these touches.
        Wait(6);
        Razuz::ShowWaitRazuz();
        EXPECT_EQ(stage->Text("YondelAlertRazuz/textLabel").substr(0, 8), "Not now!");
        // The monster's touch is counted already. The total is thus 1 while the NPC waits and 2
        // while the place waits, and it grows by one when the menu closes.
        EXPECT_EQ(touches.size() + places.size(), isPlace ? 2u : 1u);
        WindowManager::Close(WindowIndex::GameMenu);
        ASSERT_TRUE(Until([] { return !Razuz::IsBalloonOpen(); }, 5));
        Wait(0.5f);
        EXPECT_EQ(touches.size() + places.size(), isPlace ? 3u : 2u);
    }
    EXPECT_EQ(places.at(0).rectid, 7u);

    // On the way the guide points out a locked warp post and an NPC with a quest, each once.
    auto& npc = dynamic_cast<NpcFieldData&>(*field.GetFieldData(ObjectsWorld::npc));
    npc.HasDisplayQuest = true;
    npc.CurrentProgressInfo.QuestProgress = NpcFieldData::QuestProgressType::ACCEPT;
    ASSERT_TRUE(openMenu());
    for (const char* key : {"DIC_YONDEL_RAZUZ_MSG_POST", "DIC_YONDEL_RAZUZ_MSG_QUEST"}) {
        // The same walk is requested each time. The hints must come in the order of the list, and
        // the third walk after the loop must bring none.
        AutoMoveModel::Get().RequestAutoMove(Vec3(-4, 0, -8), false);
        ASSERT_TRUE(Until([&] { return stage->Shows("objAutoBtn"); }, 5));
        EXPECT_EQ(stage->Text("YondelAlertRazuz/textLabel"), TextOf(key));
        Tap("objAutoBtn");
        // The button of the hint ends the walk, so the next request starts a new one.
        EXPECT_FALSE(AutoMoveModel::Get().IsAutoMoving());
    }
    AutoMoveModel::Get().RequestAutoMove(Vec3(-4, 0, -8), false);
    Wait(0.5f);
    EXPECT_EQ(Razuz::GetViewType(), Razuz::None);
}

TEST_F(YondelMenusTest, TheGuideShowsOneReminderAtATimeAndEachOnlyOnce)
{
    world.PublishContent("YONDEL_RAZUZ_REMIND_REBIRTH_FINISHED_FLAG_VALUE", "3");
    world.Ignore<C2A_request_tower_open_in_session>();
    world.Ignore<C2A_request_dailyboss_playerdata>();
    // The tower has not been tried and the daily boss has an empty record, so there is a reason to
    // remind the player of both.
    world.area.On<C2A_request_tower_open_in_session>(
        [&](const auto&) { world.area.Send(A2C_response_tower_open_in_session{{{.try_count = 0}}}); });
    world.area.On<C2A_request_dailyboss_playerdata>(
        [&](const auto&) { world.area.Send(A2C_response_dailyboss_playerdata{}); });
    // Twelve hours in milliseconds. It has to pass before the player enters the field.
    clock.Pass(TimeSpan{12 * 3'600'000}); // the next week of the bosses begins
    EnterField();
    constexpr std::int64_t ownSpecies = 1 << 1; // the bit of the player's species among the avatars that they have made
    // Opens the menu anew and returns the text of the reminder, or an empty text if none with its
    // button appears in time.
    const auto remind = [&](std::int64_t createdAvatars) {
        UserFlagModel::GetInstance().Set("FLAG_CATEGORY_SINARIO", "FLAG_AVATAR_CREATED", createdAvatars);
        WindowManager::Close(WindowIndex::GameMenu);
        Wait(1);
        WindowManager::ShowGameMenu({});
        EXPECT_TRUE(Until(Razuz::IsBalloonOpen, 5));
        // Asking twice must not use up two reminders. If it did, the sequence below would skip
        // one.
        for (int i = 0; i < 2; ++i) WindowManager::GetWindow<Razuz>()->RemindWeeklyContent();
        return Until([&] { return stage->Shows("goToBtn"); }, 2) ? stage->Text("YondelAlertRazuz/textLabel") : "";
    };
    EXPECT_EQ(remind(ownSpecies), TextOf("DIC_YONDEL_RAZUZ_REMIND_REBIRTH"));
    EXPECT_EQ(remind(ownSpecies), TextOf("DIC_YONDEL_RAZUZ_REMIND_TOWER"));
    Picture("parts_reminder");
    EXPECT_EQ(remind(ownSpecies), TextOf("DIC_YONDEL_RAZUZ_REMIND_DAILY_BOSS"));
    EXPECT_EQ(remind(ownSpecies), "") << "the weekly boss needs an avatar of each species";
    // 3 sets the two lowest bits, so the bit of the other species joins the player's own, which
    // has the value 2.
    EXPECT_EQ(remind(3), TextOf("DIC_YONDEL_RAZUZ_REMIND_WEEKLY_BOSS"));
    Tap("goToBtn");
    EXPECT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::YondelWarpWindow); }, 5));
    stage->Back();
    // Each of the four reminders has been shown by now, so reopening the menu brings no more.
    EXPECT_EQ(remind(3), "");
}

TEST_F(YondelMenusTest, TappingACurrencyShowsABalloonAboutItForAFewSeconds)
{
    EnterField();
    ASSERT_TRUE(OpenEditor());
    const auto frames = WindowManager::GetWindow(WindowIndex::GameMenu)->object.Below<UICurrencyData>();
    ASSERT_EQ(frames.size(), 3u);
    // A set keeps each title once, so three entries prove that each currency has a text of its
    // own.
    std::set<std::string> titles;
    for (UICurrencyData* frame : frames) {
        stage->Tap(frame->object);
        titles.insert(stage->Text("titleLable"));
    }
    EXPECT_EQ(titles.size(), 3u);
    Picture("parts_currency");
    // Three taps leave a single balloon, so a new tap changes the existing one and doesn't add
    // another.
    EXPECT_EQ(WindowManager::GetWindow(WindowIndex::GameMenu)->object.Below<UIInstalledExpantionBalloon>().size(), 1u);
    EXPECT_TRUE(Until([&] { return !stage->Shows("titleLable"); }, 6));

    // Here the menu closes while the balloon is up. Once reopened, it must not keep a balloon that
    // nobody takes away.
    stage->Tap(frames[0]->object);
    stage->Tap("GameMenu/closeButton");
    ASSERT_TRUE(Until([] { return !WindowManager::IsActiveWindow(WindowIndex::GameMenu); }, 3));
    ASSERT_TRUE(OpenEditor());
    EXPECT_TRUE(Until([&] { return !stage->Shows("titleLable"); }, 6)) << "the menu was closed while it was shown";
}

} // namespace

} // namespace yondel
