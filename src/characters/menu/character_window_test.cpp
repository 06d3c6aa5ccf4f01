/*
 * Drives the character window as a player would, with taps, typed text and server messages, and
 * checks what the interface then shows. The cases cover filtering, replays, refused requests, and
 * amounts and scroll positions that must survive an update. Each starts from the fixture's three
 * heroes and opens the window itself, or a single panel or cell where that is enough. Frames must
 * pass before some checks, because parts of the interface update later than the call that causes
 * it.
 */
#include "characters/cells/character_cells.h"
#include "characters/menu/character_window.h"
#include "characters/menu/costume_cell.h"
#include "characters/panels/character_stats.h"
#include "characters/panels/ui_character_stats_cell.h"
#include "characters/pickers/character_lists.h"
#include "characters/testing/character_stage.h"
#include "items/spending/ui_level_up_material_info_cell.h"
#include "ui/widget/badge.h"

#include "engine/ui/ui_label.h"

#include <numeric>

namespace yondel {
namespace {

// Gives the player Ann, Bob and Wolf with the serials 1, 2 and 3, which the tests use to address
// them.
struct CharacterWindowTest : CharacterStage {
    CharacterWindowTest() { Have({Character(1, ann), Character(2, bob), Character(3, wolf)}); }
    // Joins the names of the heroes that have a cell in the window. The set sorts them and drops
    // duplicates, so the result doesn't depend on the sort order: Wolf and Bob give "BobWolf".
    std::string Listed()
    {
        std::set<std::string> names;
        for (auto* cell : Find("CharacterWindow").Below<UICharacterCellBase>())
            names.insert(cell->CharacterInfo()->Name);
        return std::accumulate(names.begin(), names.end(), std::string());
    }
    // Opens the window on the hero with this base code and lets two frames pass, so that delayed
    // work such as the model request can start.
    CharacterWindow& OpenOn(std::uint64_t baseCode)
    {
        auto& window = OpenWindow();
        window.ChangeSelectCharacter(baseCode);
        Frames(2);
        return window;
    }
};

TEST_F(CharacterWindowTest, ClearsANameSearchWithoutResultsButKeepsTheFilter)
{
    // This attribute filter hides Ann but leaves Bob and Wolf.
    InventoryFilterModel::Get().Character.AttributeFilter = 2;
    auto& window = OpenWindow();
    window.UpdateCellsByNameFilter("Wo");
    EXPECT_EQ(Listed(), "Wolf");
    EXPECT_EQ(Text("characterNameLabel"), "Wolf");
    // Ann exists but the attribute filter hides her, so the search finds nothing. Only the name is
    // cleared, and the two heroes that pass the attribute filter return.
    window.UpdateCellsByNameFilter("Ann");
    EXPECT_EQ(DialogKey(), "DIC_CHARACTER_FILTER_ALL_NOTHING");
    EXPECT_EQ(Listed(), "BobWolf");
}

TEST_F(CharacterWindowTest, ANameSearchDoesntHideCharactersInOtherWindowsAfterwards)
{
    auto& window = OpenWindow();
    window.UpdateCellsByNameFilter("Wo");
    // The name is part of the shared filter, so lists outside this window are narrowed too until
    // it closes.
    EXPECT_EQ(FilteredCharacters().size(), 1u);
    Tap("closeButton");
    ASSERT_FALSE(window.IsOpen());
    EXPECT_EQ(FilteredCharacters().size(), 3u);
}

TEST_F(CharacterWindowTest, ClearsTheFilterToShowARequestedCharacter)
{
    InventoryFilterModel::Get().Character.AttributeFilter = 2;
    auto& window = OpenWindow();
    Frames(2);
    EXPECT_EQ(Listed(), "BobWolf");
    // Ann is filtered out, so the first attempt selects another hero. As the inventory does hold
    // serial 1, the filter is cleared and all three are listed.
    window.ReSetActiveCharacter(1);
    EXPECT_EQ(Text("characterNameLabel"), "Ann");
    EXPECT_EQ(Listed(), "AnnBobWolf");
}

TEST_F(CharacterWindowTest, AReplayShowsItsDeckReadOnlyUntilTheWindowIsReopened)
{
    auto& window = OpenWindow();
    // The null stands for an empty slot and must not produce a cell. Serial 9 is the last entry,
    // which shows that the selection isn't simply the first hero.
    window.SetupColosseumCharacterLists(9, {Shared<CharacterInventoryInfo>::Make(Character(8, bob)), nullptr,
                                               Shared<CharacterInventoryInfo>::Make(Character(9, wolf))});
    window.ToggleToStatsTab();
    // The tab can't be used in a replay, so the tap must leave the stats tab open.
    Tap("limitBreakTab");
    EXPECT_EQ(window.CurrentTab(), CharacterWindow::Tab::States);
    EXPECT_EQ(Listed(), "BobWolf");
    EXPECT_EQ(Text("characterNameLabel"), "Wolf");
    EXPECT_FALSE(Shows("OnClickFavorite") || Shows("OnClickChangeName") || Shows("dischargeButton"));

    int returns = 0;
    // The callback's owner is the root, which outlives the window. The count can therefore stay at
    // 1 only if closing the window removes the callback.
    window.ActionOnClosed.Add(Root(), [&](WindowBase&) { ++returns; });
    WindowManager::Close(WindowIndex::CharacterWindow);
    OpenOn(3);
    Tap("closeButton");
    EXPECT_EQ(returns, 1) << "the replay's callbacks end when its window closes";
    OpenOn(3);
    // The reopened window must list the player's own heroes again, with the buttons and tabs that
    // the replay had blocked.
    EXPECT_EQ(Listed(), "AnnBobWolf");
    EXPECT_TRUE(Shows("OnClickFavorite") && Shows("dischargeButton"));
    Tap("limitBreakTab");
    EXPECT_EQ(window.CurrentTab(), CharacterWindow::Tab::LimitBreak);
}

// Checks that each refusal reaches the player as a dialog, whether the client or the server
// rejects the input.
TEST_F(CharacterWindowTest, ReportsRejectedFavouritesNamesAndOutfits)
{
    const auto& locks = Watch<C2A_request_change_character_favorite>();
    const auto& names = Watch<C2A_request_change_character_name>();
    const auto& outfits = Watch<C2A_request_costume_equip>();
    auto& window = OpenOn(3);
    Tap("OnClickFavorite");
    EXPECT_EQ(std::pair(locks.at(0).serial, locks.at(0).mode), std::pair(3u, 1u));
    Receive(
        A2C_response_change_character_favorite{.result = enum_result_state::error_less_cost, .serial = 3, .mode = 1});
    EXPECT_EQ(DialogKey(), "DIC_REFUSED");
    Answer();

    Tap("OnClickChangeName");
    // The first name is rejected before anything is sent, the second only by the server. Both must
    // lead to the same dialog.
    for (const char* name : {"<b>", "Grey Fang"}) {
        Get<UIInput>("nameInput").SetValue(name);
        Tap("OnClickSend");
        // A reply is delivered only if a request went out, which isn't the case in the first
        // round.
        if (!names.empty()) Receive(A2C_response_change_character_name{.result = enum_result_state::error_ngword});
        EXPECT_EQ(DialogKey(), "DIC_AVATAR_SETUP_NAME_INPUT_INCLUDE_NGWORD_DIALOG");
        Answer();
    }
    // One request for two attempts proves that "<b>" was never sent. The other name went out
    // without its space.
    ASSERT_EQ(names.size(), 1u);
    EXPECT_EQ(names[0].name, "GreyFang");
    WindowManager::Close(WindowIndex::CharacterChangeNameWindow);

    Have({Character(1, grownAnn)});
    window.ShowCharacterOutfitView(Owned(1));
    Frames(3);
    // Nothing can be confirmed until a costume has been picked.
    EXPECT_FALSE(IsEnabled("confirmWearButton"));
    Tap("OnClickSelected");
    Tap("OnClickConfirmWear");
    Answer();
    EXPECT_EQ(std::pair(outfits.at(0).characterserialcode, outfits.at(0).costume), std::pair(1u, ann));
    Receive(A2C_response_costume_equip{.result = enum_result_state::error_less_cost});
    EXPECT_EQ(DialogKey(), "DIC_REFUSED");
}

TEST_F(CharacterWindowTest, ScrollsToTheCostumeThatIsTriedOn)
{
    // Makes a table entry whose key and code agree, for a costume that belongs to base character
    // 1.
    const auto costume = [](std::uint64_t number) {
        const std::uint64_t code = 41'000'000'000 + number;
        return Entry<std::uint64_t, CostumeTableData>{code, {.code = code, .baseCharacterCode = 1}};
    };
    master.Set(&YondelDatabase::CostumeTable, {costume(1), costume(2), costume(3), costume(4), costume(5), costume(6),
                                                  costume(7), costume(8), costume(9), costume(10)});
    OpenOn(1).ShowCharacterOutfitView(Owned(1), costume(10).key, 2);
    Frames(5);
    // The costume tried on is the last of ten, so the view must have moved past the middle to show
    // it.
    EXPECT_GT(Get<UIScrollView>("costumeScrollView").DragAmount().y, 0.5f);
}

TEST_F(CharacterWindowTest, KeepsTheChosenAmountOfLevelUpItemsWhenTheHeroIsUpdated)
{
    constexpr std::uint64_t book = 2'000'000'002;
    master.Set(&YondelDatabase::StackedItemTable,
        {{leaf, {.id = leaf}},
            {book, {.id = book, .effectType = enum_stackeditem_effect_type::character_exp, .effectParam = 10}}});
    Own({{book, 50}});
    auto& window = OpenWindow();
    window.ReSetActiveCharacter(1);
    window.ToggleToLevelUpTab(false);
    Frames(3);
    // Looks the cell up anew each time, since an update may replace the cells and leave an old
    // pointer dangling.
    const auto cell = [this] { return Find("CharacterWindow").FirstBelow<UILevelUpMaterialInfoCell>(); };
    ASSERT_TRUE(cell());
    UIInput& input = *cell()->object.FirstBelow<UIInput>();
    input.SetValue("7");
    // The typed amount counts only once the input is submitted.
    input.Submit();
    Frames();
    EXPECT_EQ(cell()->CurrCount(), 7u);
    // An update of the same hero must refresh the page without setting the chosen 7 back to zero.
    Have({Character(1, ann, 2, 1)});
    Frames();
    EXPECT_EQ(cell()->CurrCount(), 7u);
    // This reply takes another route: it rebuilds the character list and shows the hero again,
    // which sets up the current tab once more.
    Receive(A2C_response_change_character_favorite{.mode = 1});
    Frames();
    EXPECT_EQ(cell()->CurrCount(), 7u) << "locking the hero must not reset the chosen amount";
}

TEST_F(CharacterWindowTest, KeepsTheScrollPositionWhenTheSameHeroIsUpdated)
{
    auto& window = OpenOn(1);
    window.ToggleToStatsTab();
    Tap("infoButton");
    Frames(3);
    auto& scroll = Get<UIScrollView>("statsScroll");
    // Without overflow there would be nothing to scroll, and the position checks below would prove
    // nothing.
    ASSERT_TRUE(scroll.Overflows());
    scroll.SetDragAmount(0, 0.5f, true);
    // The same serial arrives with new values, so the page is rebuilt for a hero who is already
    // shown. Both the scroll position and the opened details must survive.
    Have({Character(1, ann, 2, 1)});
    Frames(3);
    EXPECT_NEAR(scroll.DragAmount().y, 0.5f, 0.05f);
    EXPECT_TRUE(Shows("abilityDetaildInfo(Clone)"));
    window.ChangeSelectCharacter(2);
    Frames(3);
    EXPECT_NEAR(scroll.DragAmount().y, 0, 0.01f) << "the page of another hero starts at its top";
}

TEST_F(CharacterWindowTest, ALongListOfLevelUpItemsStaysWhereItIsWhenSomeAreUsed)
{
    constexpr std::uint64_t first = 2'000'000'002;
    const StackItem book{.effectType = enum_stackeditem_effect_type::character_exp, .effectParam = 10};
    // Ten kinds of book make the list long enough to scroll.
    master.Set(&YondelDatabase::StackedItemTable,
        {{first, book}, {first + 1, book}, {first + 2, book}, {first + 3, book}, {first + 4, book}, {first + 5, book},
            {first + 6, book}, {first + 7, book}, {first + 8, book}, {first + 9, book}});
    for (std::uint64_t i = 0; i < 10; ++i) Own({{first + i, 50}});
    auto& window = OpenOn(1);
    window.ToggleToLevelUpTab(false);
    Frames(3);
    auto& scroll = *Find("CharacterWindow").FirstBelow<UILevelUpMaterialInfoCell>()->object.Above<UIScrollView>();
    scroll.SetDragAmount(0, 0.5f, true);
    // One message changes the hero and lowers one stack from 50 to 49, as using an item does. Both
    // updates reach the page together, and neither may move the list.
    Receive(A2C_update_inventory{{.flag = ItemInventoryModel::Characters | ItemInventoryModel::Stacked,
        .stackitem = {.stackitems = {{first + 5, 49}}},
        .character = {.characters = {Character(1, ann, 2, 1)}}}});
    Frames(3);
    EXPECT_NEAR(scroll.DragAmount().y, 0.5f, 0.05f);
}

// The library lets the player try out levels. The values shown change, but the owned character
// must keep its level.
TEST_F(CharacterWindowTest, LibraryPreviewsDontChangeTheCharacter)
{
    auto& stats = Open<CharacterStats>();
    stats.SetUp(*Owned(1), CharacterStats::AbilityCharacterType::LibraryCharacter, true, {Owned(1)});
    Tap("levelUpButton");
    EXPECT_EQ(Text("basicStatsTable/valueText"), "300");
    // The switch leads to a separate table with its own level slider. It starts at the lowest
    // level, which is why decreasing is disabled.
    stats.OnClickSwitchButton();
    EXPECT_EQ(Text("checkStatsTable/valueText"), "100");
    EXPECT_FALSE(IsEnabled("levelSliderCell/decreasePressButton"));
    for (int i = 0; i < 5; ++i) Tap("levelSliderCell/increasePressButton");
    EXPECT_EQ(Text("checkStatsTable/valueText"), "400");
    EXPECT_EQ(Owned(1)->Level, 2u);
}

// A cell with several badges shows them one after another, moved on by the shared heartbeat.
TEST_F(CharacterWindowTest, ShowsTheBadgesOfACellInTurn)
{
    auto& heart = Root().Add<UIBadgeHeartbeat>();
    auto& cell = Open<UICharacterCellSmall>();
    cell.Setup(Owned(1));
    cell.AddBadgeStringData("A");
    cell.AddBadgeStringData("B");
    cell.UpdateNotificationBadge(true);
    cell.ActivateTextBadge();
    Frames(2);
    std::string seen;
    // The badge is read before each pulse, so the first reading shows the state before the timer
    // has run.
    for (int pulse = 0; pulse < 7; ++pulse, heart.OnTimer()) {
        const std::string text = cell.object.FirstBelow<UIStringBadge>()->Text();
        // A badge without text is recorded as an exclamation mark, which here stands for the plain
        // notification badge.
        seen += text.empty() ? '!' : text.back();
    }
    // Each badge stays for two pulses: A, then B, then the one without text. The seventh reading
    // shows that the cycle of six starts over.
    EXPECT_EQ(seen, "AABB!!A");
}

} // namespace

} // namespace yondel
