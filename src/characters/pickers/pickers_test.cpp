/*
 * Tests the character pickers by opening their windows on a staged inventory, tapping them, and
 * checking the filter, the selection or the cells. Each test sets up its characters with Have,
 * opens a window and lets some frames pass before it looks at the result. Pick and Serials, in the
 * fixture, link cells and characters to the serials that the expectations use.
 */
#include "characters/cells/character_cells.h"
#include "characters/pickers/character_lists.h"
#include "characters/pickers/character_sort_filter_window.h"
#include "characters/pickers/ui_character_list_window.h"
#include "characters/pickers/ui_character_multi_select_window.h"
#include "characters/pickers/ui_select_character_style.h"
#include "characters/testing/character_stage.h"

namespace yondel {
namespace {

using enum CommonDialog::ButtonType;

struct PickersTest : CharacterStage {
    void Pick(std::uint32_t serial)
    {
        // Searches the cells that exist at the moment; a character without one fails the test.
        for (auto* cell : Root().Below<UICharacterCellLargeMulti>())
            if (cell->CharacterInfo()->Serial == serial) return WindowStage::Tap(cell->object);
        ADD_FAILURE() << serial << " is not listed";
    }
    static std::vector<std::uint32_t> Serials(const CharacterInfos& characters)
    {
        std::vector<std::uint32_t> serials;
        for (const auto& character : characters) serials.push_back(character->Serial);
        return serials;
    }
};

TEST_F(PickersTest, AppliesAFilterOnlyIfConfirmedAndSomeCharactersPassIt)
{
    Have({Character(1, ann), Character(2, bob)});
    auto& filter = CharacterFilter();
    filter.AbnormalConditionAttackFilter = {5};
    CharacterSortFilterWindow::Open(filter, {}, {});
    Frames(3);
    // The reset empties the copy, so closing asks whether to save. The answer NO leaves the live
    // filter with its one condition.
    Tap("OnClickReset");
    Tap("OnClickClose");
    Answer(NO);
    EXPECT_EQ(filter.AbnormalConditionAttackFilter.size(), 1u);

    bool isClosed = false;
    CharacterSortFilterWindow::Open(filter, {}, [&] { isClosed = true; });
    Frames(3);
    Tap("OnClickReset");
    // Neither character passes with button 5, so OK is refused and the live filter goes back to 0.
    Tap("attributeButtons/maskButtons5");
    Tap("OnClickOk");
    EXPECT_EQ(DialogKey(), "DIC_CHARACTER_FILTER_ALL_NOTHING");
    EXPECT_EQ(filter.AttributeFilter, 0);
    Answer();
    Tap("attributeButtons/maskButtons1");
    Tap("OnClickOk");
    // Button 1 sets bit 0 and button 5 sets bit 4. Both are set because the refused OK left the
    // first choice in the window.
    EXPECT_EQ(filter.AttributeFilter, 0b10001);
    EXPECT_TRUE(isClosed && filter.IsChange);
}

TEST_F(PickersTest, ClosingTheStyleWindowChoosesNoStyle)
{
    Have({Character(1, ann)});
    int chosen = 0;
    // The first round taps the close button and the second closes the window from outside; neither
    // may call the callback.
    for (int battle = 0; battle < 2; ++battle) {
        UISelectCharacterStyle::Choose(*Owned(1), [&](const auto&) { ++chosen; });
        Frames(3);
        if (battle)
            WindowManager::Close(WindowTag::Field); // closes the window as the start of a battle does
        else
            Tap("OnClickClose");
        EXPECT_EQ(chosen, 0) << battle;
    }
}

TEST_F(PickersTest, FavouriteMonstersCannotBeReleasedAndARejectedReleaseKeepsTheMonsters)
{
    master.Settings({{"GAMEMENU_BEAST_DISCHARGE_SELECTABLE_MAX", "2"}});
    const auto& requests = Watch<C2A_request_discharge>();
    Have({Character(1, ann), Character(2, wolf, 1), Character(3, wolf, 1), Character(4, wolf, 1),
        Character(5, wolf, 1, Bit(enum_character_status_flag::favorite))});
    auto& window = Open<UICharacterMultiSelectWindow>(WindowIndex::CharacterMultiSelectWindow);
    window.OpenAsBeastDischargeMode();
    Frames(3);
    // With a limit of 2, the favourite 5 is ignored, 2 and 3 are chosen, and 4 is refused as one
    // too many. The second tap on 2 frees a place, which 4 then takes, so 3 and 4 remain.
    for (const std::uint32_t serial : {5, 2, 3, 4, 2, 4}) Pick(serial);
    EXPECT_EQ(Serials(window.GetSelectedCharaInfo()), (std::vector{3u, 4u}));
    Tap("OnClickOK");
    Answer();
    ASSERT_EQ(requests.size(), 1u);
    // The failed response leaves all four wolves listed; the successful one removes 3 and 4, which
    // leaves two. Ann has no cell in this mode.
    ItemInventoryModel::Get().OnRecvResponceDischargeCustmer(false, {3, 4});
    EXPECT_EQ(Root().Below<UICharacterCellLargeMulti>().size(), 4u);
    ItemInventoryModel::Get().OnRecvResponceDischargeCustmer(true, {3, 4});
    EXPECT_EQ(Root().Below<UICharacterCellLargeMulti>().size(), 2u);
}

TEST_F(PickersTest, PreselectsAllFavouritesAndRestoresTheFilter)
{
    master.Settings({{"GAMEMENU_HERO_TAP_FAVORITE_SELECTABLE_MAX", "99"}});
    std::vector<characterinformation_struct> heroes{Character(1, bob)};
    for (std::uint32_t serial = 2; serial <= 61; ++serial) heroes.push_back(Character(serial, ann));
    Have(heroes);
    CharacterFilter().AttributeFilter = 2;
    auto& window = Open<UICharacterMultiSelectWindow>(WindowIndex::CharacterMultiSelectWindow);
    window.OpenAsHeroTapFavoriteMode();
    ItemInventoryModel::Get().HeroTapFavoriteBasecodes = {{1}};
    Frames(3);
    // Fewer than 60 cells exist, yet all 60 copies of ann are selected, so the selection can't
    // come from the cells. Bob has another base code and is left out.
    ASSERT_LT(Root().Below<UICharacterCellLargeMulti>().size(), 60u);
    EXPECT_EQ(window.GetSelectedCharaInfo().size(), 60u);
    Tap("OnClickCancel");
    EXPECT_EQ(CharacterFilter().AttributeFilter, 2);
}

TEST_F(PickersTest, ShowsWhyAHeroCannotBeChosenWhenTheListOpens)
{
    Have({Character(1, ann)});
    // Setup runs before the window opens, so the table is first drawn by OnAppear. The text
    // belongs to a badge that is created after its cell, so it takes further frames to show.
    WindowManager::PerformedToCreateAndWindow<UICharacterListWindow>([](UICharacterListWindow& list) {
        list.Setup({}, "Who?",
            {.disableSelector = [](const auto&) { return true; },
                .disableTextSelector = [](const auto&) { return std::string("Too young"); }});
        WindowBase::OpenWnd(&list);
    });
    Frames(5);
    EXPECT_TRUE(std::ranges::count(scene.All<UILabel>(), "Too young", &UILabel::Text));
}

TEST_F(PickersTest, GroupsTheListBySpeciesAndShowsEachHeroInTheirHighestForm)
{
    Have({Character(1, bob), Character(2, ann), Character(3, grownAnn), Character(4, grownAnn), Character(5, wolf)});
    auto& window = Open<UICharacterListWindow>(WindowIndex::CharacterListWindow);
    std::uint32_t chosen = 0;
    const auto choose = [&](const Shared<CharacterInventoryInfo>& character) { chosen = character->Serial; };
    window.Setup(choose, "Who?", {});
    Frames(3);
    // The codes 1, 2 and 3 are the base codes of ann, bob and wolf. The wolf has no cell, because
    // the window opens on the hero tab.
    const auto* annsCell = window.GetCharacterCell(1);
    const auto* bobsCell = window.GetCharacterCell(2);
    ASSERT_TRUE(annsCell && bobsCell && !window.GetCharacterCell(3));
    // Each species starts a new row below its heading, so both stand in the first column.
    EXPECT_EQ(annsCell->transform.Position().x, bobsCell->transform.Position().x);
    WindowStage::Tap(annsCell->GetButton()->object);
    // Serials 3 and 4 have the same form and thus the same rarity; the first of them is kept.
    EXPECT_EQ(chosen, 3u);

    std::vector<characterinformation_struct> crowd;
    for (std::uint32_t serial = 2; serial <= 61; ++serial) crowd.push_back(Character(serial, ann));
    crowd.push_back(Character(1, bob));
    crowd.push_back(Character(62, wolf));
    Have(crowd);
    window.Setup(choose, "Who?", {.isShowPluralDuplicate = true});
    Frames(3);
    // With duplicates shown, ann takes 60 places, so the lookups jump back and forth in a long
    // table.
    for (const std::uint64_t code : {2u, 1u, 2u}) EXPECT_TRUE(window.GetCharacterCell(code)) << code;

    window.SetupUseExpItem(choose, StackItem{.effectType = 200});
    Frames(3);
    // Effect 200 is the window's monsterExpEffect, which hides the hero tab and lists monsters
    // alone.
    EXPECT_FALSE(Shows("heroTabToggle") || window.GetCharacterCell(1));
    EXPECT_TRUE(window.GetCharacterCell(3));
}

} // namespace

} // namespace yondel
