/*
 * Plays through the equipment pages by tapping as a player would, and compares the labels, the
 * client's inventory and the requests that were sent. Each test starts on Tove's equipment page,
 * which the fixture opens. Within a test the steps build on one another, since items, gold and
 * runes spent in one step are missing or returned in the next. Most taps are followed by a wait
 * for the state that the next step needs.
 */
#include "testworld/items/equipment_world.h"

#include "characters/menu/character_window.h"
#include "items/equipment/auxiliary/ui_auxiliary_equipment_cells.h"
#include "items/equipment/board/ui_equipment_board.h"
#include "items/equipment/limit_break/ui_equipment_limit_break_material_cell.h"
#include "protocol/items.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/purse.h"
#include "testworld/playing.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using Sample = SampleEquipment;
constexpr std::uint64_t ashenRune = 5'000'540'001;

class PlayingEquipment : public Playing {
protected:
    // GoogleTest skips the test body when a fatal assertion fails here, so the tests can rely on
    // the page being open.
    void SetUp() override
    {
        EnterField();
        // Tove is looked up in the inventory model, which has to be filled before the page can be
        // switched to her.
        ASSERT_TRUE(Until([] { return bool(Tove()); }));
        Tap("OnClickGameMenu");
        Tap("OnClickCharacter");
        Tap("OnClickCellEquipment");
        ASSERT_TRUE(Until([] { return CharacterWindow::Active(); }));
        Wait(0.5f);
        // Choosing Tove explicitly keeps the tests independent of the character that the window
        // opens with.
        CharacterWindow::Active()->ChangeSelectCharacter(Tove()->BaseCharacterCode());
        ASSERT_TRUE(Until([&] { return stage->Shows("OnClickChangeEquipment"); }, 5));
    }
    static Shared<CharacterInventoryInfo> Tove()
    {
        return ItemInventoryModel::Get().GetCharacterFromSerial(SampleCharacter::tove);
    }
    // Reads the client's own model and not the world's purse, so a changed count also proves that
    // the update has arrived.
    static std::uint32_t Owned(std::uint64_t code) { return ItemInventoryModel::Get().GetPossessionCount(code); }
    static UIEquipmentBoard& Board() { return *Ref(WindowManager::GetWindow<UIEquipmentBoard>()); }
    std::string ShownAttack() { return stage->Text("standardList/statRows1/valueLabel"); }
    void Look(const std::string& name)
    {
        Wait(0.5f);
        Picture("equipment_" + name);
    }
};

TEST_F(PlayingEquipment, ThePlayerChangesASwordAndAddsAuxiliaryEquipment)
{
    Look("page");
    Tap("OnClickChangeEquipment");
    Look("select");
    Tap("setEquipmentButton");
    Look("change");
    Tap("OnClickConfirm");
    ASSERT_TRUE(Until([&] { return ShownAttack() == "48"; }, 5));
    // Tove wore the reed blade at the start; changing to another sword puts it into the purse,
    // from where it is used again below.
    EXPECT_EQ(Owned(Sample::reedBlade), 1u);

    Tap("OnSwitchAuxiliaryEquipmentListClicked");
    const auto tapPlace = [&](std::size_t index) {
        Wait(0.5f);
        stage->Tap(stage->Find("auxiliaryList").Below<UIAuxiliaryEquipmentIndexCell>().at(index)->object);
    };
    // Tove begins with one auxiliary place, so index 3 is still locked. The request does not name
    // the tapped place; the world appends one, which makes two.
    tapPlace(3);
    Look("unlock");
    Tap("OnClickUnlock");
    ASSERT_TRUE(Until([] { return Tove()->Equipments[0].aux_equipment.size() == 2; }, 5));
    world.Piece<Purse>().updatesBeforeAnswer = true;
    tapPlace(1);
    Tap("setEquipmentButton");
    // Both conditions are needed: the count alone could drop while the request is still being
    // answered, and the next tap would come too early.
    ASSERT_TRUE(Until([] { return Owned(Sample::reedBlade) == 0 && !CommunicationWaiting::IsWaiting(); }, 3));
    Tap("OnSwitchAuxiliaryEquipmentModeButtonClicked");
    Look("auxiliary");
    Tap("OnSwitchBasicEquipmentListClicked");
    EXPECT_EQ(stage->Text("standardList/statRows1/addValueLabel"), "+3");

    Tap("buttonInventory");
    ASSERT_TRUE(Until([] { return WindowManager::GetOpenedInventoryWindow(); }, 5));
    Tap("modeToggleRoot");
    ASSERT_TRUE(Until([&] { return stage->Shows("smithingObj"); }, 5));
    Look("details");
}

TEST_F(PlayingEquipment, ThePlayerSetsRunesOneByOneAndAllAtOnceAndTakesThemOut)
{
    // Watching starts before the first tap, so that the dry run sent for the confirmation is
    // recorded too.
    const auto& requests = Watch<C2A_request_equipment_board_new>();
    const auto& easySets = Watch<C2A_request_equipment_board_multiple>();
    // Later checks compare with these amounts, so they hold whatever the purse contains at the
    // start.
    const std::uint32_t gold = Owned(Purse::gold), runes = Owned(ashenRune);
    Tap("OnClickEquipmentBoard");
    // This slot has a closed slot before it, so two are opened together, which costs two runes.
    Tap("EquipmentSlot_2");
    ASSERT_TRUE(Until([&] { return stage->Shows("MultipleOpenLabel"); }, 5));
    EXPECT_EQ(stage->Text("RequiredGold"), "350");
    Look("board_confirm");
    // The handler shares ownership of the counter, so it stays valid even if the board outlives
    // this test's body.
    const auto effects = std::make_shared<int>();
    Board().onCreateEffect.Add(Board(), [effects](EffectController&) { ++*effects; });
    Tap("OnClickConfirm");
    ASSERT_TRUE(Until([&] { return *effects == 2; }, 5));
    Wait(0.15f);
    Picture("equipment_board_opening");
    // The lines must be finished and the runes deducted before the requests and the gold are
    // compared.
    ASSERT_TRUE(Until([&] { return !Board().IsDrowLineing() && Owned(ashenRune) == runes - 2; }, 5));
    ASSERT_EQ(requests.size(), 2u);
    // The first request only asks for the path and its price, the second opens the slots and pays
    // for them.
    EXPECT_TRUE(requests[0].dry_run && !requests[1].dry_run);
    EXPECT_EQ(Owned(Purse::gold), gold - 350);
    Wait(2);
    Look("board");
    Tap("OnClickClose");
    ASSERT_TRUE(Until([&] { return stage->Shows("standardList"); }, 5));
    EXPECT_EQ(ShownAttack(), "55");

    Tap("OnClickEquipmentBoard");
    Tap("OpenRuneEasySetWindow");
    Look("easy_set");
    world.Piece<Purse>().updatesBeforeAnswer = true;
    Tap("OnClickPositiveButton");
    EXPECT_EQ(Read(), TextOf("DIC_EQUIP_RUNE_EASY_SET_FINISH_MESSAGE"));
    EXPECT_EQ(easySets.at(0).board_slot, (std::vector<std::uint32_t>{4, 5}));

    Tap("OnClickButtonRuneEffect");
    Look("effects");
    EXPECT_EQ(stage->Text("statRows1/addValueLabel"), "+25");
    Tap("OnClickRemoveRune");
    Look("reset");
    Tap("confirmRemoveAllButton");
    ASSERT_TRUE(Until([&] { return stage->Shows("itemCountList"); }, 5));
    Look("returned");
    // Two runes from the first opening and two from slots 4 and 5 come back together.
    EXPECT_EQ(stage->Text("itemCountList/countLabel"), "4");
    EXPECT_EQ(Board().inventoryInfo->NowArmorParam().atk, 30);
}

TEST_F(PlayingEquipment, ALimitBreakWithoutAProtectionItemNeedsConfirmationAndRaisesTheAwakeningLimit)
{
    // Must be registered before the dialog is used, since the test also checks that no request
    // goes out too early.
    const auto& requests = Watch<C2A_request_equipment_limitbreak_with_item>();
    EXPECT_EQ(stage->Text("standardList/maxLevelLabel"), "/1");
    Tap("OnClickEquipmentBoard");
    Tap("EquipmentSlot_7"); // awakens the equipment by the one level that it has from the start
    Tap("OnClickConfirm");
    ASSERT_TRUE(Until([&] { return stage->Text("levelLabel") == "Awakening 1 / 1"; }, 5));
    // The sword may awaken once and has done so; a second awakening exceeds 1 + 0 limit breaks, so
    // the board offers a limit break instead.
    Tap("EquipmentSlot_12"); // would awaken it by one more
    Tap("EquipLimitBreakButton");
    ASSERT_TRUE(Until([&] { return stage->Shows("equipMaterialTable"); }, 5));
    // Both windows are closed so that the same material table can be reached again from the
    // equipment page by the training button.
    WindowManager::Close({WindowIndex::EquipmentLimitBreakWindow, WindowIndex::EquipmentBoard});

    Tap("trainingButton");
    ASSERT_TRUE(Until([&] { return stage->Shows("equipMaterialTable"); }, 5));
    Wait(0.5f);
    stage->Tap(stage->Find("equipMaterialTable").Below<UIEquipmentLimitBreakMaterialCell>().at(2)->object);
    Look("limit_break");
    // Only the label is tested: the world does not roll the dice, so the success expected below
    // does not depend on this chance.
    EXPECT_EQ(stage->Text("chanceToSuccessLabel"), "90%");
    Tap("OnClickLimitBreakStart");
    Tap("preciousItemCheckBoxToggle");
    Look("limit_break_confirm");
    // Nothing may be sent before the player has ticked the box and confirmed, because the material
    // will be lost.
    EXPECT_TRUE(requests.empty());
    Tap("OnClickOk");
    EXPECT_EQ(Read(), TextOf("DIC_EQUIP_LIMITBREAK_RESULT_SUCCESSED_LOST_MATERIAL"));
    // No protection item was chosen, so the storm edge from the third cell is the one that is used
    // up.
    EXPECT_EQ(requests.at(0).costitem, Sample::stormEdge);
    ASSERT_TRUE(Until([&] { return stage->Text("curAwakeningLevelLabel") == "1 / 2"; }, 2));
    // The limit is the starting level 1 plus one limit break; the awakening level itself stays at
    // 1.
    EXPECT_EQ(stage->Text("standardList/maxLevelLabel"), "/2");
}

} // namespace
} // namespace yondel
