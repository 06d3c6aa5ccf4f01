/*
 * Tests the loadout window from the outside: they tap its buttons and cells, feed it server
 * messages and read its labels and dialogs. The fixture registers the components and delivers
 * presets before each test, and OpenWindow lets enough frames pass for the yondel to load. The HP
 * total serves as the sign of which parts are equipped.
 */
#include "yondel/lobby/loadout/loadout_window.h"

#include "characters/menu_models/ui_model_view.h"
#include "characters/models/register.h"
#include "items/filters/sort_buttons.h"
#include "ui/window/communication_waiting.h"
#include "yondel/lobby/loadout/body_and_base_view.h"
#include "yondel/lobby/loadout/parts_inventory_view.h"
#include "yondel/lobby/loadout/testing/loadout_stage.h"
#include "yondel/register.h"

namespace yondel {

namespace {

class LoadoutWindowTest : public LoadoutStage {
protected:
    LoadoutWindowTest()
    {
        RegisterYondelComponents();
        RegisterCharacterModels();
        ReceivePresets();
    }
    // The frames are needed because the window ignores taps on slots until the yondel and its
    // parts are loaded.
    UIYondelBattleEquipLoadWindow& OpenWindow()
    {
        auto& window = Open<UIYondelBattleEquipLoadWindow>();
        Frames(10);
        return window;
    }
    void TapSlot(const Ref<UIYondelBattleEquipLoadSlotCellSetting>& cell)
    {
        cell->OnClickCell();
        Frames(3);
    }
    // Finds the cell by its position among the cells of that type below the root, so an index
    // follows the order in which the list shows its items.
    template <class Cell> void TapCell(int index)
    {
        Root().Below<Cell>().at(index)->OnClickCell();
        Frames(3);
    }
    using PartCell = UIYondelBattleEqiupLoadInventoryCell;
    std::string PartNames()
    {
        std::string names;
        for (const auto* cell : Root().Below<PartCell>())
            names += (names.empty() ? "" : ", ") + std::string(cell->Name());
        return names;
    }
};

TEST_F(LoadoutWindowTest, SuitableWeaponCanBeChosenAndSaved)
{
    const auto& saved = Watch<C2A_request_yondelbattle_preset_save>();
    auto& window = OpenWindow();
    EXPECT_EQ(Texts("totalHpParamLabel"), "145"); // role 100, body 30, gun 10, plate 5
    TapSlot(window.YondelWeaponSlotCells()[0]);
    EXPECT_EQ(PartNames(), "Cannon, Gun"); // higher rarity first
    TapCell<PartCell>(0);
    Tap("OnClickInventoryConfirm");
    // The cannon's 40 replaces the gun's 10: 145 - 10 + 40 = 175.
    EXPECT_EQ(Texts("totalHpParamLabel"), "175");

    // The same part can't be in both slots.
    TapSlot(window.YondelWeaponSlotCells()[2]);
    EXPECT_FALSE(Get<UIButton>("confirmButton").Enabled()) << "nothing is chosen";
    TapCell<PartCell>(1);
    EXPECT_TRUE(Get<UIButton>("confirmButton").Enabled());
    // Cell 0 is the cannon, which the first slot now holds. Cell 1, the gun, became free when it
    // was replaced.
    TapCell<PartCell>(0);
    EXPECT_FALSE(Get<UIButton>("confirmButton").Enabled());
    window.OnBackButtonEvent(); // closes only the list
    EXPECT_TRUE(window.IsOpen());
    EXPECT_TRUE(Shows("OnClickSave"));

    Tap("OnClickClose");
    EXPECT_EQ(DialogKey(), "DIC_Qvx_EQUIP_CONFIRM_NOT_SAVED");
    // Cancelling keeps both the window and the edits, so the cannon can still be saved.
    Answer(CommonDialog::ButtonType::CANCEL);
    Tap("OnClickSave");
    ASSERT_EQ(saved.size(), 1u);
    EXPECT_EQ(saved[0].preset.parts.at(0).serial, 12u);
    // This answer clears hasChanges, so the next tap on close asks nothing.
    Receive(A2C_response_yondelbattle_preset_save{.preset = saved[0].preset});
    Answer();
    Tap("OnClickClose");
    EXPECT_FALSE(window.IsOpen());
}

// The speed falls from 6 degrees per frame to 0 in one second, a mean of 3 over 60 frames, so 180
// degrees. At 15 frames per second the first step goes from 6 to 5.6, which is 5.8 times 4, or
// 23.2 degrees.
TEST_F(LoadoutWindowTest, TapTurnsTheYondelByTheSameAngleAtAnyFrameRate)
{
    const Transform& yondel = OpenWindow().YondelView->ModelRootTransform();
    for (const int fps : {15, 30, 60, 144}) {
        const float before = yondel.LocalAngles().y;
        Tap("OnTurnLeft");
        // Two seconds are twice the length of a turn, so it has ended before the angle is read.
        Frames(fps * 2, 1 / static_cast<float>(fps));
        EXPECT_NEAR(WrapAngle(yondel.LocalAngles().y - before), 180, 3) << fps;
    }
}

TEST_F(LoadoutWindowTest, ListOpensScrolledToTheItemInUse)
{
    inventory_struct many{.flag = ItemInventoryModel::YondelParts | ItemInventoryModel::Others};
    // Eighty more parts and bodies make both lists long enough to need scrolling.
    for (std::uint32_t serial = 100; serial < 180; ++serial) {
        many.yondelparts.parts.push_back({.serial = serial, .code = cannon});
        many.another.items.push_back({.serial = serial, .itemcode = beetle});
    }
    many.another.items.push_back({.serial = 200, .itemcode = crab});
    Receive(A2C_update_inventory{many, {{crab, 2}}}); // the crab is now the last body of the list
    ReceivePresets();
    auto& window = OpenWindow();
    // One slot for each kind of list: parts and bodies are shown by different views.
    for (const char* slot : {"yondelWeaponSlotCells0", "yondelBodySlotCell"}) {
        WindowStage::Tap(slot);
        Frames(3);
        EXPECT_TRUE(Shows("equipingRootObj")) << slot;
        window.OnBackButtonEvent();
    }
}

TEST_F(LoadoutWindowTest, OnlyANewPresetNameCountsAsAnUnsavedChange)
{
    auto& window = OpenWindow();
    const auto rename = [&](const std::string& name) {
        Tap("OnClickRenamePreset");
        Get<UIInput>("uIInput").SetValue(name);
        Tap("OnClickConfirm");
    };
    rename("Quick"); // the preset's name already
    Tap("OnClickClose");
    EXPECT_FALSE(window.IsOpen());
    OpenWindow();
    // The button shows the first eight units, including the space, and then the ellipsis.
    rename("Quicker than all");
    EXPECT_EQ(Text("renamePresetButtonLabel"), TextOf("DIC_Qvx_PRESET_NUMBER_FORMAT", 1) + "\nQuicker …");
    Tap("OnClickClose");
    EXPECT_EQ(DialogKey(), "DIC_Qvx_EQUIP_CONFIRM_NOT_SAVED");
    Answer();
    EXPECT_FALSE(window.IsOpen());
}

TEST_F(LoadoutWindowTest, LoadoutDoesNotOpenIfThePlayerNoLongerWaitsForIt)
{
    const auto isOpen = [] { return WindowManager::IsActiveWindow(WindowIndex::YondelBattleEquipLoadWindow); };
    server.HangUp();
    server.Exchange();
    YondelBattleModel::RequestOpenYondelBattleEquipLoadWindow();
    server.Connect();
    ReceivePresets();
    EXPECT_FALSE(isOpen());

    YondelBattleModel::RequestOpenYondelBattleEquipLoadWindow();
    CommunicationWaiting::ForceClose(); // happens when the player moves to another area
    Frames(2);
    ReceivePresets();
    EXPECT_FALSE(isOpen());

    // The same request succeeds when nothing interrupts it, which shows that the two refusals
    // above come from the interruptions.
    YondelBattleModel::RequestOpenYondelBattleEquipLoadWindow();
    ReceivePresets();
    EXPECT_TRUE(isOpen());
}

TEST_F(LoadoutWindowTest, ChoosingABaseOfAnotherRoleRemovesAllPartsAfterConfirmation)
{
    using BaseCell = UIYondelBattleEqiupLoadExtendInventoryCell;
    auto& window = OpenWindow();
    const auto choose = [&](int base) {
        WindowStage::Tap("yondelBaseSlotCell");
        Frames(3);
        TapCell<BaseCell>(base);
        Tap("OnClickInventoryConfirm");
        // A new base loads the whole yondel again, so this takes as many frames as opening the
        // window.
        Frames(10);
    };
    choose(1); // a base with the same role
    EXPECT_EQ(DialogKey(), "");
    EXPECT_EQ(Texts("totalHpParamLabel"), "145");
    choose(2);
    EXPECT_EQ(DialogKey(), "DIC_Qvx_DIALOG_BASE_REMOVE_ALL_PARTS");
    Answer();
    // The gun's 10 and the plate's 5 are gone from 145; the role's 100 and the body's 30 remain.
    EXPECT_EQ(Texts("totalHpParamLabel"), "130");
    EXPECT_TRUE(window.IsOpen());
}

} // namespace

} // namespace yondel
