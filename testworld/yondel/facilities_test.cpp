#include "characters/character_inventory_info.h"
#include "characters/menu_models/ui_model_view.h"
#include "engine/camera.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/game_menu/ui_game_menu.h"
#include "protocol/quests.h"
#include "testworld/yondel/facilities_world.h"
#include "testworld/yondel/yondel_playing.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"
#include "yondel/exterior/ui_yondel_exterior_edit.h"
#include "yondel/exterior/yondel_exterior_slot_model.h"
#include "yondel/facilities/figures/beast_floor.h"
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

    static Vec2 OnScreen(GridPlace block)
    {
        const Vec3 place =
            Editor().camera->View()->ModelRootTransform().WorldPoint(Editor().floor->Grid().CenterOf({block, 1}));
        return Editor().camera->ViewCamera()->ToScreen(place);
    }
    void TapBlock(GridPlace block) { TapAt(OnScreen(block)); }
    void TakeFromWarehouse(std::uint32_t serial)
    {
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
    ASSERT_TRUE(Editor().move->EnableObjectInteractive());
    TapBlock({2, 2}); // half on the digging
    ASSERT_EQ(Editor().SelectedFacilityObject()->Place().block, (GridPlace{2, 2}));
    Picture("facilities_no_fit");
    Tap("buttonDecision");
    Wait(0.5f);
    EXPECT_TRUE(changes.empty());

    TapBlock({0, 4});
    Tap("OnMoveMenuTurnLeft");
    Tap("buttonDecision");
    ASSERT_TRUE(Until([] { return Facilities().MaterialWarehousExpansion() == 50; }, 5));
    ASSERT_EQ(changes.size(), 1u);
    ASSERT_EQ(changes[0].facilities.size(), 1u);
    const auto& [attach, serial, grid] = changes[0].facilities[0];
    EXPECT_EQ((std::vector{attach, serial, grid.floor, grid.x, grid.z, grid.direction}),
        (std::vector<std::uint32_t>{1, World::storehouse, 1, 0, 4, 315}));
    Wait(1);
    EXPECT_FALSE(Editor().move->EnableObjectInteractive());
    Picture("facilities_selected");

    Editor().OnClickClose();
    Wait(1);
    ASSERT_TRUE(OpenEditor());
    EXPECT_EQ(Editor().floor->FacilityAt({1, 5}), Editor().floor->FindInstalled(World::storehouse));
    EXPECT_NE(Editor().floor->FacilityAt({1, 5}), nullptr);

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
    world.Piece<World>().refusal = 1;
    for (const char* button : {"FacilityMoveMenuCancelButton", "buttonDecision"}) {
        Editor().SelectFacility(FacilityEffect::sound_player);
        Wait(0.5f);
        Tap("SelectedMenuMoveButton");
        TapBlock({0, 3});
        ASSERT_EQ(Editor().SelectedFacilityObject()->Place().block, (GridPlace{0, 3}));
        Tap(button);
        Wait(1);
        if (!Dialog().empty()) EXPECT_EQ(Read(), "The facility could not be placed or stored.");
        Wait(1);
        EXPECT_FALSE(Editor().move->EnableObjectInteractive()) << button;
        EXPECT_EQ(Editor().floor->FacilityAt({0, 3}), nullptr) << button;
        EXPECT_NE(Editor().floor->FacilityAt({5, 1}), nullptr) << button;
    }

    // Closing the editor before the answer leaves nobody waiting.
    world.Piece<World>().refusal = 0;
    TakeFromWarehouse(World::treasury);
    Editor().OnMoveMenuDecision();
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    Editor().OnClickClose();
    EXPECT_TRUE(
        Until([] { return !CommunicationWaiting::IsWaiting() && Facilities().GoldWarehousExpansion() == 5000; }, 5));
}

TEST_F(FacilitiesTest, ReplacingAndStoringSendWhatThePlayerWasAskedAbout)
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
    EXPECT_EQ(Editor().floor->FindInstalled(World::storehouse)->Place().block, (GridPlace{4, 0}));

    Editor().SelectFacility(FacilityEffect::material_warehouse_expansion);
    Wait(0.5f);
    Tap("SelectedMenuStoreButton");
    Editor().SelectFacility(FacilityEffect::gold_digging_expansion);
    Read();
    ASSERT_TRUE(Until([&] { return changes.size() == 2; }, 5));
    EXPECT_EQ(changes[1].facilities.at(0).serial, World::storehouse);
    EXPECT_EQ(changes[1].facilities.at(0).attach, 0u);
}

TEST_F(FacilitiesTest, BeastsAndTheirKeeperComeOutOnTheirFloor)
{
    EnterField();
    ASSERT_TRUE(OpenEditor());
    Tap("upFloorButton");
    ASSERT_TRUE(Until([] { return Editor().floor->IsReady(); }, 10));
    Tap("beastFloorButton");
    const auto& beasts = Editor().beasts->Beasts();
    ASSERT_TRUE(Until([&] { return beasts.size() == 5 && beasts.back().Model && beasts.back().Model->Active(); }, 20));
    EXPECT_FALSE(beasts.back().CharacterInfo->IsMonster());
    Picture("facilities_beasts");

    Editor().CheckIsBeastDeleted({beasts.front().CharacterInfo->Serial});
    EXPECT_TRUE(beasts.empty());
    Tap("beastFloorButton");
    EXPECT_EQ(Editor().floor->DisplayFloor(), 2u);
}

TEST_F(FacilitiesTest, APresetIsSavedUnlessTheServerRefuses)
{
    const auto& saves = Watch<C2A_request_set_yondel_exterior>();
    EnterField();
    ASSERT_TRUE(OpenEditor());
    Tap("buttonExteriorEdit");
    ASSERT_TRUE(Until(
        [] {
            const auto* editor = WindowManager::GetWindow<UIYondelExteriorEdit>();
            return editor && editor->uiYondel->YondelCoreObject.Model;
        },
        20));
    Wait(1);
    Picture("exterior");
    Tap("OnClickSaveExterior");
    Tap("OnClickSaveYondelSlotInfo");
    Tap("saveLoadDialog/changeButton");
    Read();
    ASSERT_TRUE(Until([&] { return !saves.empty(); }, 5));
    EXPECT_EQ(saves[0].exterior.slot, 1u);
    EXPECT_EQ(saves[0].exterior.description, "Preset 1");
    EXPECT_EQ(saves[0].exterior.body, FieldManager::YondelBodySerial());
    Wait(1);
    Picture("exterior_presets");

    world.Piece<World>().refusal = 1;
    YondelExteriorSlotModel::SendRequestChangeYondelExteriorDescription(1, "Parade");
    EXPECT_EQ(Read(), "The preset could not be changed.");
    EXPECT_EQ(YondelExteriorSlotModel::Get().ExterilorSlotInfoList[0].Description, "Preset 1");
}

} // namespace

} // namespace yondel
