/*
 * Plays the character menu from the outside: tests tap named buttons on the stage, wait for the
 * screen or the inventory model to catch up, then compare labels, listed cells, the displayed
 * model or the requests that were sent. The fixture enters the field and waits for the inventory
 * before a test body runs. Except for the greeting test, which opens its window directly, each
 * test calls OpenWindow and then usually Choose, since the cell and model helpers read the active
 * character window. Server behaviour is steered through pieces of the shared world, such as a
 * refusal set in the purse or a battle begun midway.
 */
#include "boot/avatar/ui_avatar_component.h"
#include "boot/yondel_scene_manager.h"
#include "characters/cells/character_cells.h"
#include "characters/character_inventory_info.h"
#include "characters/growth/training_windows.h"
#include "characters/menu/character_window.h"
#include "characters/menu/costume_cell.h"
#include "characters/panels/ui_character_join_detail_window.h"
#include "characters/pickers/ui_character_list_window.h"
#include "core/platform/graphics_config.h"
#include "core/scope_exit.h"
#include "field/field_scene.h"
#include "items/filters/sort_buttons.h"
#include "items/inventory/item_inventory_model.h"
#include "protocol/battle.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "shop/ui_shop_window.h"
#include "testworld/battle/battle_world.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/purse.h"
#include "testworld/playing.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/fade.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"
#include "engine/ui/ui_input.h"

namespace yondel {
namespace {

class PlayingCharacters : public Playing {
protected:
    void SetUp() override
    {
        EnterField();
        // Entering the field doesn't mean the inventory has arrived. Owned is tested first because
        // the anima lookup dereferences it, and later helpers dereference Owned without a check of
        // their own.
        ASSERT_TRUE(Until(
            [] { return Owned(brenna) && ItemInventoryModel::Get().GetAnimaCount(Owned(brenna)->AnimaCode()) > 0; }));
    }
    // Gives an empty pointer for a serial that isn't in the inventory, which is how the release
    // test sees that a monster is gone. It looks the entry up on every call, so a polled condition
    // follows changes.
    static Shared<CharacterInventoryInfo> Owned(std::uint32_t serial)
    {
        return ItemInventoryModel::Get().GetCharacterFromSerial(serial);
    }
    // Dereferences the active window, so it may be called once OpenWindow has succeeded.
    static CharacterWindow& Window() { return *Ref(CharacterWindow::Active()); }
    // Returns void because ASSERT_TRUE needs that. A failed assertion leaves this helper, not the
    // test that called it.
    void OpenWindow()
    {
        Tap("OnClickGameMenu");
        Tap("OnClickCharacter");
        Tap("OnClickCellAbility");
        ASSERT_TRUE(Until([] { return CharacterWindow::Active(); }));
        Wait(0.5f);
    }
    // Keeps the order in which the cells are found below the window, so comparing the result with
    // a vector checks sorting and filtering together.
    std::vector<std::uint32_t> Listed()
    {
        std::vector<std::uint32_t> serials;
        for (auto* cell : Window().object.Below<UICharacterCellSmall>())
            serials.push_back(cell->CharacterInfo()->Serial);
        return serials;
    }
    UICharacterCellSmall& CellOf(std::uint32_t serial)
    {
        // Skips cells that hold no character. When no cell matches, the search throws, and the
        // style test relies on that to show that a character is no longer listed.
        return Seek<UICharacterCellSmall>(
            [=](auto& cell) { return cell.CharacterInfo() && cell.CharacterInfo()->Serial == serial; });
    }
    void Choose(std::uint32_t serial)
    {
        stage->Tap(CellOf(serial).object);
        // The tap is confirmed through the model on display, not the cell, so later steps start
        // with the right character shown. The serial must be owned, as its item code is read on
        // each poll.
        ASSERT_TRUE(Until([&] { return ModelCode() == Owned(serial)->ItemCode; }, 5));
        Wait(0.5f);
    }
    // Returns 0 while there is no avatar or its model isn't there yet, so a caller polling for an
    // item code simply keeps waiting.
    std::uint64_t ModelCode()
    {
        const auto* avatar = Window().object.FirstBelow<UIAvatarComponent>();
        return avatar && avatar->Model() ? avatar->BuildedAvatarModel()->CharacterCode : 0;
    }
    // Counts the entries of the star table under one named panel, so the result screen and the
    // single display can be checked separately.
    std::size_t Stars(const std::string& in)
    {
        return stage->Find(in + "/rarityStarsTable").Get<UITable>()->GetChildList().size();
    }
    // Waits for a dialog to have text before answering it. Successive calls answer successive
    // dialogs, so the number of calls in a test must match the number of questions and messages.
    void Agree()
    {
        ASSERT_TRUE(Until([&] { return !Dialog().empty(); }, 5));
        Read();
    }
    // Presses a fixed point instead of a named object, to dismiss result and greeting screens.
    void TapScreen() { stage->Down({100, 500}), stage->Up({100, 500}), Wait(0.1f); }
    // True when nothing covers or blocks the field: no loading, fade, fade-out, pending
    // communication or screen filter, and a main camera that draws at least one layer. A layer
    // mask of 0 means that the camera draws nothing.
    bool IsScreenFree()
    {
        return !YondelSceneManager::GetInstance()->IsLoading() && !FadeManager::isFade() &&
               !CommunicationWaiting::IsWaiting() && !FadeManager::GetInstance()->isPlayingFadeOut() &&
               Camera::Main()->layers != 0 && !stage->Shows("screenFilter");
    }
};

TEST_F(PlayingCharacters, CharactersCanBeSortedFilteredAndFoundByName)
{
    OpenWindow();
    Choose(ilse);
    Picture("characters_stats");
    const Transform& model = Window().object.FirstBelow<UIAvatarComponent>()->Model()->transform;
    const float before = YawOf(model.Forward());
    stage->Drag("avatarDisplay", {200, 0});
    Wait(0.5f);
    // The absolute value accepts a turn in either direction; anything up to 20 counts as no real
    // turn.
    EXPECT_GT(std::abs(DeltaAngle(before, YawOf(model.Forward()))), 20) << "a drag turns the model";
    Tap("listViewToggle");
    Tap("OnClickInfoButton");
    Wait(0.5f);
    Picture("characters_list");
    Tap("singleViewToggle");
    UIPopupList& orders = *stage->Find("characterSortButton").FirstBelow<UIPopupList>();
    orders.SetValue(std::string(orders.items.at(2))); // sorts by level
    Tap("OnClickOpenFilterWindow");
    Wait(0.5f);
    Tap("attributeButtons/maskButtons1");
    Wait(0.3f);
    Picture("characters_filter");
    Tap("OnClickOk");
    Wait(0.5f);
    constexpr std::uint32_t hamund = firstOfCompany + 2, ruk = firstOfCompany + 4, edda = firstOfCompany + 11;
    // Six characters pass the filter, and their order here is the one given by the sort chosen
    // above.
    EXPECT_EQ(Listed(), (std::vector<std::uint32_t>{brenna, hamund, petra, ruk, edda, ember}));
    for (const char* name : {"Petra", ""}) {
        Tap("OnClickSearchNameButton");
        ASSERT_TRUE(Until([this] { return stage->Shows("nameInputField"); }, 5));
        stage->Get<UIInput>("nameInputField").SetValue(name);
        Wait(0.5f);
        Picture("characters_search");
        Tap("UINameFilterWindow/Close");
        Wait(0.5f);
        // The first character of the name decides the expected count: a pass with a name to look
        // for must leave one cell, a pass without one must bring back the six that the filter lets
        // through.
        EXPECT_EQ(Listed().size(), *name ? 1u : 6u);
    }

    Choose(petra);
    EXPECT_EQ(stage->Text("characterNameLabel"), "Petra");
    EXPECT_EQ(Stars("characterSingleDisplayArea"), 5u);
    EXPECT_EQ(stage->Text("basicStatsScreen/levelLabel"), "19");
    EXPECT_EQ(Window().object.Below<UIResistIcon>().size(), 2u);

    // Leaves and enters again so that the sort key is read from a newly opened window, which shows
    // that the choice was kept.
    End();
    EnterField();
    OpenWindow();
    EXPECT_EQ(Window().GetSortKey(), InventorySortKey::Level);
}

TEST_F(PlayingCharacters, ReusedCellsDontShowTheMarksOfTheirLastCharacter)
{
    using Disp = InventoryFilterModel::eIconDisp;
    OpenWindow();
    // Generic so that small and large cells get the same marks. It needs at least seven cells,
    // since at() throws beyond the end, and spreads the marks out so that each can be seen in the
    // picture.
    const auto mark = [](const auto& cells) {
        cells.at(0)->UpdateIconShowStatus(Disp::Role);
        cells.at(1)->SetTeamIcon(true);
        cells.at(1)->UpdateIconShowStatus(Disp::Party);
        cells.at(2)->SetTrainingIcon(true);
        cells.at(3)->AddBadgeStringData("DIC_CMN_NEW");
        cells.at(3)->ActivateTextBadge();
        cells.at(4)->UpdateNotificationBadge(true);
        cells.at(4)->ActivateTextBadge();
        // Works on a clone, because changing the flag and stamina on the cell's own character
        // would alter data shared with the inventory.
        auto hired = cells.at(5)->CharacterInfo()->Clone();
        hired->StatusFlag = Bit(enum_character_status_flag::mercenary);
        hired->Stamina = {};
        cells.at(5)->Setup(hired);
        cells.at(6)->SetLeaderIcon(true);
    };
    mark(Window().object.Below<UICharacterCellSmall>());
    Wait(0.5f);
    Picture("characters_small_cells");
    Tap("listViewToggle");
    Wait(0.5f);
    const auto cells = Window().GetCharacterCellLarges();
    mark(cells);
    cells.at(7)->SetupDisabledMask(true);
    cells.at(7)->SetupFrontLabel(true, "Resting");
    cells.at(8)->SetStaminaContainer(false);
    cells.at(8)->SetupHp(0.6f);
    Wait(0.5f);
    Picture("characters_large_cells");
    // Proves that the marks are visible before the reset; without this, the check that they are
    // hidden afterwards could pass for marks that never appeared.
    ASSERT_TRUE(stage->Shows("trainingIcon") && stage->Shows("mercenaryFrame"));
    Window().ResetCells();
    EXPECT_FALSE(stage->Shows("trainingIcon") || stage->Shows("mercenaryFrame"));
    Tap("singleViewToggle");
}

TEST_F(PlayingCharacters, ALimitBreakRaisesTheMaximumLevel)
{
    // Starts watching before the tap, and the reference sees requests as they come in. The later
    // check for exactly one also catches a request sent twice.
    const auto& requests = Watch<C2A_request_character_limitbreak>();
    OpenWindow();
    Choose(brenna);
    Tap("limitBreakTab");
    Wait(0.5f);
    Picture("characters_limit_break");
    Tap("OnClickConfirm");
    Agree();
    ASSERT_TRUE(Until([&] { return stage->Shows("outcome"); }, 20));
    Wait(0.5f);
    Picture("characters_limit_break_result");
    TapScreen();
    ASSERT_TRUE(Until([&] { return IsScreenFree(); }, 3));
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].characterserial, brenna);
    EXPECT_EQ(stage->Text("currentMaxLevelLabel"), "30");
}

TEST_F(PlayingCharacters, AnEvolutionAddsAStarAndCanBeTriedAgainAfterARefusal)
{
    OpenWindow();
    Choose(brenna);
    Tap("characterEvolutionTab");
    Wait(0.5f);
    Picture("characters_evolution");
    // Makes the purse refuse the first attempt. It stays in force until it is set back to 0 below,
    // before the second attempt.
    world.Piece<Purse>().refusal = enum_result_state::error_less_cost;
    Tap("OnClickEvolve");
    Agree();
    // The first answer confirms the evolution, the second dismisses the message about the refusal.
    // The screen must then be free, or the second attempt couldn't be tapped.
    Agree();
    ASSERT_TRUE(Until([&] { return IsScreenFree(); }, 5));

    world.Piece<Purse>().refusal = 0;
    Tap("OnClickEvolve");
    Agree();
    Wait(3);
    Picture("characters_evolving");
    ASSERT_TRUE(Until([&] { return stage->Shows("uiAreaRoot"); }, 30));
    Picture("characters_evolution_result");
    EXPECT_EQ(Stars("outcome"), 4u);
    TapScreen();
    // The result screen showed four stars already; this waits for the menu behind it to display
    // the model that matches the inventory entry as it is now.
    ASSERT_TRUE(Until([&] { return IsScreenFree() && ModelCode() == Owned(brenna)->ItemCode; }, 5));
    EXPECT_EQ(Stars("characterSingleDisplayArea"), 4u);
}

TEST_F(PlayingCharacters, ABattleThatBeginsDuringALimitBreakIsVisible)
{
    bool& simple = GraphicsConfig::Instance().SimpleMenuBackground;
    // Copies the old value before the next line changes it, and puts it back even when an
    // assertion ends the test early. The setting belongs to a shared instance and would otherwise
    // leak into other tests.
    const ScopeExit restore([&simple, before = simple] { simple = before; });
    simple = true;
    OpenWindow();
    Choose(brenna);
    Tap("limitBreakTab");
    Wait(0.5f);
    Tap("OnClickConfirm");
    Agree();
    Wait(2.5f);
    // Establishes the starting point: the limit break has switched the field camera off, so a
    // nonzero mask later means that something turned it on again.
    ASSERT_EQ(Camera::Main()->layers, 0u);
    world.area.Send(A2C_battle_request_select_team{});
    ASSERT_TRUE(Until([] { return Camera::Main()->layers != 0; }, 3))
        << "the field is visible behind the choice of a team";
    world.Piece<BattleWorld>().Begin();
    ASSERT_TRUE(Until([] { return FieldScene::IsInBattle() && !YondelSceneManager::GetInstance()->IsLoading(); }));
    // Samples once a second for twelve seconds, because the interrupted limit break could still
    // bring up its result late, over the battle.
    for (int second = 0; second < 12; ++second) {
        Wait(1);
        ASSERT_FALSE(stage->Shows("outcome"));
    }
    EXPECT_NE(Camera::Main()->layers, 0u);
}

TEST_F(PlayingCharacters, AMutationQuestionInterruptedByABattleIsAskedAgain)
{
    const auto& requests = Watch<C2A_request_mutation>();
    // Keeps the world from answering the evolution request, so that the mutation response sent by
    // hand below is the one the client gets.
    world.Ignore<C2A_request_evolution>();
    OpenWindow();
    Choose(brenna);
    Tap("characterEvolutionTab");
    Wait(0.5f);
    Tap("OnClickEvolve");
    Agree();
    Wait(0.5f);
    world.area.Send(A2C_response_evolution{
        .itemcode = Owned(brenna)->ItemCode, .serialcode = brenna, .type = enum_evolution_type::mutation});
    ASSERT_TRUE(Until([this] { return !Dialog().empty(); }));
    // Remembers the wording before the battle clears the dialog, so that the question asked
    // afterwards can be recognised as the same one.
    const std::string question = Dialog();
    world.Piece<BattleWorld>().Begin();
    ASSERT_TRUE(Until([] { return FieldScene::IsInBattle() && !YondelSceneManager::GetInstance()->IsLoading(); }));
    EXPECT_EQ(Dialog(), "");
    world.SendArea();
    ASSERT_TRUE(Until([&] { return Dialog() == question; }));
    CommonDialog& dialog = CommonDialogManager::GetInstance()->dialog();
    stage->Tap(dialog.GetButton(CommonDialog::ButtonType::YES)->object);
    // Answering the repeated question must still send the mutation request, not merely close the
    // dialog.
    EXPECT_TRUE(Until([&] { return requests.size() == 1; }, 5));
}

TEST_F(PlayingCharacters, AFavouriteMonsterCantBeReleasedAndAHeroCanWearACostume)
{
    OpenWindow();
    Choose(ember);
    Picture("characters_monster");
    // Checked before the character is made a favourite, so that the button's disappearance
    // afterwards can be put down to that.
    EXPECT_TRUE(stage->Shows("dischargeButton"));
    Tap("OnClickFavorite");
    EXPECT_EQ(Read(), TextOf("DIC_CHARACTER_MENU_FAVORITE_ON"));
    EXPECT_TRUE(Until([&] { return !stage->Shows("dischargeButton"); }, 2));

    Choose(ilse);
    Tap("OnClickOutfit");
    Wait(0.5f);
    const auto firstForm = stage->Find("costumeTable").FirstBelow<RarityCostumeCell>();
    // Noted before the shop covers the costume table. The cell is looked up again at the end
    // instead of being reused, as the table may have been rebuilt by then.
    const std::uint64_t costume = firstForm->CostumeCode();
    stage->Tap(firstForm->object);
    Wait(1);
    Picture("characters_outfit");
    // Opens the shop over the outfit view and goes back, so the confirmation below also shows that
    // the selected costume survived the detour.
    UIShopWindow::OpenShopWindow(GameSettingsHelper::MenuShopCode, {});
    ASSERT_TRUE(Until([&] { return !stage->Shows("costumeTable"); }, 5));
    stage->Back();
    ASSERT_TRUE(Until([&] { return stage->Shows("costumeTable"); }, 5));
    Tap("OnClickConfirmWear");
    Agree();
    ASSERT_TRUE(Until([&] { return stage->Find("costumeTable").FirstBelow<RarityCostumeCell>()->IsEquiped(); }, 5));
    EXPECT_EQ(Owned(ilse)->CostumeCode(), costume);
}

TEST_F(PlayingCharacters, AHerosChosenStyleOutlastsARestart)
{
    constexpr std::uint32_t watchman = 130;
    world.Piece<Purse>().Put(
        characterinformation_struct{.serial = watchman, .code = 60'134'002'104, .level = {3, 240}});
    ASSERT_TRUE(Until([] { return bool(Owned(watchman)); }, 5));
    OpenWindow();
    Choose(corin);
    // Counted once the watchman is owned. Choosing the other style must swap the character within
    // a cell, not add one, so the count has to stay the same.
    const std::size_t listed = Listed().size();
    Tap("selectCharacterStyleButton");
    ASSERT_TRUE(Until([&] { return stage->Shows("charaGrid/texture"); }, 5));
    Wait(0.5f);
    Picture("characters_styles");
    // Index 1 is the second style on offer; the wait that follows confirms that it is the
    // watchman.
    stage->Tap(stage->Get<UIGrid>("charaGrid").GetChildList().at(1)->object);
    ASSERT_TRUE(Until([this] { return ModelCode() == Owned(watchman)->ItemCode; }, 5));
    Wait(0.5f);
    Picture("characters_other_style");
    EXPECT_EQ(Listed().size(), listed);

    End();
    EnterField();
    OpenWindow();
    // After entering again, the chosen style still stands in the list and the former one has no
    // cell of its own.
    EXPECT_NO_THROW(CellOf(watchman));
    EXPECT_ANY_THROW(CellOf(corin));
}

TEST_F(PlayingCharacters, ThePlayerReadsAMonstersDetailsAndReleasesIt)
{
    OpenWindow();
    Choose(secondImp);
    Tap("OnClickDischarge");
    Wait(0.5f);
    auto& cell = Seek<UICharacterCellLargeMulti>([](auto& one) { return one.CharacterInfo() == Owned(secondImp); });
    cell.ShowCharacterInfo();
    Wait(0.5f);
    Picture("characters_info");
    // The information window has to go first, because the next tap is meant for the cell in the
    // release list.
    WindowManager::Close(WindowIndex::CharacterInfoWindow);
    Wait(0.5f);
    stage->Tap(cell.object);
    Wait(0.5f);
    Picture("characters_release");
    Tap("OnClickOK");
    Agree();
    Agree(); // a second question, since the monster has been levelled up
    // The entry leaves the inventory once both questions are answered; the dialog answered after
    // this comes on top of those two.
    ASSERT_TRUE(Until([&] { return !Owned(secondImp); }, 5));
    Agree();
    Tap("OnClickCancel");
    Wait(0.5f);
    EXPECT_EQ(std::ranges::count(Listed(), secondImp), 0);
}

TEST_F(PlayingCharacters, ANewHeroGreetsThePlayerBeforeTheirDetailsAreShown)
{
    // Opens the window without going through the menu, and the callback supplies the character to
    // present. The greeting comes first, and a tap on the screen leads on to the details.
    WindowManager::CreateAndOpen<UICharacterJoinDetailWindow>([](UICharacterJoinDetailWindow& window) {
        window.SetUpCharacter(Owned(tove)->ItemCode, 0, true, true, true, Owned(tove));
    });
    ASSERT_TRUE(Until([&] { return stage->Shows("messageObject"); }, 10));
    Picture("characters_greeting");
    TapScreen();
    Wait(1);
    Picture("characters_join");
    EXPECT_EQ(stage->Text("characterNameLabel"), "Tove");
    Tap("characterParamsView/OnClickClose");
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::CharacterJoinDetailWindow));
}

} // namespace

} // namespace yondel
