/*
 * Runs the library of characters, equipment and materials through its real windows, with small
 * master tables and hand-made server messages. The fixture fills the tables, installs its own
 * CharacterLibraryManager as the instance the windows use, and records in `told` the code of each
 * entry reported as changed. A test then sends entry states with Tell, or hands the player things
 * with Own and Have, taps widgets by name, and compares the listed cells, labels, dialog keys and
 * captured requests. New cells need some frames to appear, so Listed and many of the checks let
 * frames pass before they read.
 */
#include "characters/cells/ui_character_cell.h"
#include "characters/testing/character_stage.h"
#include "core/settings/game_config.h"
#include "items/libraries/change_monster_avatar_selecter.h"
#include "items/libraries/character_library_manager.h"
#include "items/libraries/characters/ui_character_library_detail_window.h"
#include "items/libraries/characters/ui_character_library_user_review_list.h"
#include "items/libraries/ui_character_library_window.h"
#include "items/libraries/ui_equipment_library_detail_window.h"
#include "items/libraries/ui_material_library_detail_window.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "player/user_info_model.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/ui/ui_input.h"

namespace yondel {

namespace {

// The codes and serials are tied to each other by the tables that the constructor fills. The
// serials also decide which bits Tell sets, so changing one moves its entry to another place in
// the message.
struct LibrariesTest : CharacterStage, Tracked {
    static constexpr std::uint64_t sword = 1'000'000'001, ring = 1'000'000'002, ore = 2'000'000'002,
                                   staff = 8'000'000'001;
    // Serials of library entries.
    static constexpr std::uint32_t annsEntry = 65, wolfsEntry = 2, swordsEntry = 3, leafsEntry = 5, oresEntry = 6;

    LibrariesTest()
    {
        master.Set(&YondelDatabase::ItemTable,
            {{sword, {.code = sword, .name = "Sword"}}, {ring, {.code = ring, .name = "Ring"}}});
        master.Set(&YondelDatabase::StackedItemTable,
            {{leaf, {.id = leaf, .name = "Leaf", .sectionCode = 1}},
                {ore, {.id = ore, .name = "Ore", .sectionCode = 2}}, {staff, {.id = staff}}});
        // A row holds the code, the serial and the category. Ore and staff share serial 6, which
        // the first test needs to check that the staff gets no entry of its own.
        master.Set(&YondelDatabase::LibraryTable,
            {{1, annsEntry, 1}, {2, 1, 1}, {3, wolfsEntry, 2}, {sword, swordsEntry, 4}, {ring, 4, 4},
                {leaf, leafsEntry, 5}, {ore, oresEntry, 5}, {staff, oresEntry, 5}});
        // The key is a category, and a row starts with page and species. The species has to equal
        // the section code of the items: leaf (1) falls under "Leaves" and ore (2) under "Ores",
        // both on page 1, while page 2 has no item.
        master.Set(&YondelDatabase::LibraryTabTable,
            {{2, master.Rows<LibraryTabData>({{1, 20, "Wolves"}})},
                {5, master.Rows<LibraryTabData>({{1, 1, "Leaves"}, {1, 2, "Ores"}, {2, 3, "Cogs"}})}});
        // This has to happen before a window opens, because the windows fetch their entries
        // through the manager's instance.
        CharacterLibraryManager::SetInstance(library);
        library.InitializeManager();
        library.OnChangeCharacterLibraryStatus.Add(*this, [this](const auto& entries) {
            for (const auto& entry : entries) told.push_back(entry.Code());
        });
    }
    // Sends the state of a single entry the way the server packs them: 32 entries to a 64-bit
    // block, two bits each. Serial 65 goes to block 65 / 32 = 2, shifted by 65 % 32 * 2 = 2 bits.
    // The largest shift is 62, so a state always fits into its block.
    void Tell(std::uint32_t serial, std::uint32_t rarity, LibraryDataStatus status)
    {
        Receive(A2C_response_dictionaries{{{rarity, serial / 32, std::uint64_t(status) << serial % 32 * 2}}});
    }
    // The entry must exist: value() throws for a code without one, and the test fails there.
    CharacterLibraryData EntryOf(std::uint64_t code) const { return library.GetCharacterLibrary(code).value(); }
    // The codes of the visible cells in ascending order, so that expectations don't depend on how
    // the window sorts. The library window must have been created before, since the result of
    // GetWindow is used unchecked.
    std::vector<std::uint64_t> Listed()
    {
        Frames(3);
        std::vector<std::uint64_t> codes;
        for (const auto* cell : WindowManager::GetWindow<UICharacterLibraryWindow>()->object.Below<UICharacterCell>())
            codes.push_back(cell->Data()->Code());
        std::ranges::sort(codes);
        return codes;
    }
    // Returns the key of the dialog on screen and answers it, so that it can't cover the next
    // step. An empty result means that no dialog was shown.
    std::string Read()
    {
        const std::string key = DialogKey();
        if (!key.empty()) Answer();
        return key;
    }

    CharacterLibraryManager library;
    std::vector<std::uint64_t> told;
};
using Codes = std::vector<std::uint64_t>;

TEST_F(LibrariesTest, AnUnlockedEntryIsLockedAgainOnlyWhenAHigherRarityBecomesKnown)
{
    using enum LibraryDataStatus;
    // The steps build on each other. Rarity 0 is ignored; 3 becomes known and then unlocked; a
    // later Close for 3 changes nothing. Close for 4 locks the entry again but keeps OpenedRarity
    // at 3, and a late Open for 3 can't undo that.
    const struct {
        std::uint32_t rarity;
        LibraryDataStatus sent, status;
        std::uint32_t known, opened;
    } steps[] = {{0, Open, Unknown, 0, 0}, {3, Close, Close, 3, 0}, {3, Open, Open, 3, 3}, {3, Close, Open, 3, 3},
        {4, Close, Close, 4, 3}, {3, Open, Close, 4, 3}};
    library.EnableObservingItemInventory();
    for (const auto& [rarity, sent, status, known, opened] : steps) {
        Tell(annsEntry, rarity, sent);
        EXPECT_EQ(std::tuple(EntryOf(1).Status, EntryOf(1).Rarity, EntryOf(1).OpenedRarity),
            std::tuple(status, known, opened));
    }
    // Six messages lead to a single report, so repeated or outdated states must stay silent.
    EXPECT_EQ(told, Codes{1});
    EXPECT_EQ(EntryOf(1).Data.As<CharacterData>()->code, grownAnn);
    EXPECT_TRUE(library.IsOpen(ann));
    EXPECT_FALSE(library.IsOpen(grownAnn));
    EXPECT_TRUE(library.IsOpenedRarity(*CharacterTableHelper::GetCharacterData(grownAnn)));

    Tell(wolfsEntry, 6, Open);
    EXPECT_EQ(EntryOf(3).Status, Unknown) << "the monster has no form of this rarity";
    EXPECT_FALSE(library.GetCharacterLibrary(staff)) << "the ore's entry has the same serial";
    // Block 0x08000000 times 32 is 2^32, which wraps to 0 in 32 bits. Without a range check this
    // block would pass for block 0 and set the sword, serial 3.
    Receive(A2C_response_dictionaries{{{0, 0x0800'0000, ~0ull}}});
    EXPECT_EQ(EntryOf(sword).Status, Unknown) << "a block far beyond the last serial";
}

TEST_F(LibrariesTest, ReceivedItemsUnlockTheirLibraryEntriesAndRaiseOneEventEach)
{
    Tell(swordsEntry, 0, LibraryDataStatus::Open);
    Tell(oresEntry, 0, LibraryDataStatus::Close);
    // Bob is owned before observation starts, so he must not show up in `told`.
    Have({Character(1, bob)});
    library.EnableObservingItemInventory();
    // Enabling twice must not subscribe twice, or the events below would be doubled.
    library.EnableObservingItemInventory();
    // The second round only raises amounts of things already received, which must not raise
    // further events.
    for (std::uint32_t round = 1; round <= 2; ++round) {
        Own({{leaf, round}, {ore, round}, {ring, round}});
        Have({Character(2, ann, round)});
    }
    Have({Character(2, grownAnn)});
    library.DisableObservingItemInventory();
    Have({Character(3, wolf)});
    std::ranges::sort(told);
    // Entry 1 is reported twice, for ann and then for the higher form grownAnn. The ore is missing
    // because its entry was already known as Close, and the wolf because it came after observation
    // ended.
    EXPECT_EQ(told, (Codes{1, 1, ring, leaf}));
    EXPECT_EQ(EntryOf(1).OpenedRarity, 4u);
}

TEST_F(LibrariesTest, TheLibraryOpensOnlyKnownEntriesAndRemembersTheTabOfEachCategory)
{
    Tell(swordsEntry, 0, LibraryDataStatus::Open);
    auto& window = Open<UICharacterLibraryWindow>();
    window.OnTapCell.SetOnly(window, &UICharacterLibraryWindow::OpenDetail);
    window.ToggleToHeroTab();
    EXPECT_EQ(Listed(), Codes{1});
    Tap("speciesToggles1");
    Tap("TabMaterial");
    EXPECT_EQ(Listed(), Codes{leaf});
    // The leaf is listed but still Unknown, so a tap on its cell must not lead anywhere.
    Tap("OnTapIcon");
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::MaterialLibraryDetailWindow));
    // Child 1 is the second species tab, "Ores". The steps after it leave the category and come
    // back to see that this choice, like the second hero species, was kept.
    WindowStage::Tap(Find("materialSpeciesSelector/tabTable").transform.Child(1).object);
    Tap("TabHero");
    EXPECT_EQ(Listed(), Codes{2});
    Tap("TabMaterial");
    EXPECT_EQ(Listed(), Codes{ore});

    Tap("TabEquipment");
    EXPECT_EQ(Listed(), (Codes{sword, ring}));
    // Closing the filter window asks whether to apply the change. NO must discard it, so that the
    // same tap on the button in the second pass switches the filter on again; YES then leaves the
    // unlocked sword.
    for (const auto& [answer, listed] :
        {std::pair(CommonDialog::ButtonType::NO, Codes{sword, ring}), {CommonDialog::ButtonType::YES, Codes{sword}}}) {
        Tap("OnClickEquipmentFilter");
        Tap("acquisitionButton");
        Tap("UILibraryFilterWindow/OnClickClose");
        Answer(answer);
        EXPECT_EQ(Listed(), listed);
    }
    Tap("OnTapIcon");
    EXPECT_EQ(Text("itemNameLabel"), "Sword");
    Tap("toggles2");
    EXPECT_TRUE(Shows("noSkill"));
}

TEST_F(LibrariesTest, TheDetailWindowStartsWithTheHighestUnlockedFormAndHidesTabsOfUnobtainableCharacters)
{
    Tell(annsEntry, 4, LibraryDataStatus::Open);
    EXPECT_EQ(LibraryForms::Of(EntryOf(1), 0).initial->ItemCode, grownAnn);
    EXPECT_EQ(LibraryForms::Of(EntryOf(1), 0).listed.size(), 2u);
    CharacterLibraryData asMonster = EntryOf(1);
    // The copied entry is pointed at a local row of category 2, which makes it a monster. The row
    // has to outlive the uses of the entry.
    const LibraryData row{1, 0, 2};
    asMonster.LibraryData = &row;
    // Asking for rarity 3 starts with ann, although rarity 4 is unlocked.
    EXPECT_EQ(LibraryForms::Of(asMonster, 3).initial->ItemCode, ann);
    // With a known rarity of 3 a monster lists one form, while `all` still holds both.
    asMonster.Rarity = 3;
    EXPECT_EQ(LibraryForms::Of(asMonster, 0).listed.size(), 1u);
    EXPECT_EQ(LibraryForms::Of(asMonster, 0).all.size(), 2u);

    auto& window = Open<UICharacterLibraryDetailWindow>();
    window.SetUpWithSwitchCharacterWindow(EntryOf(3), 0);
    window.ToggleToTab(UICharacterLibraryDetailWindow::Tab::Habitat);
    Frames();
    EXPECT_EQ(Text("characterNameLabel"), "Wolf") << "also a monster that the player has never met";
    EXPECT_TRUE(Shows("emptyWarningMessageObject"));
    EXPECT_TRUE(Shows("grayoutFilterObject")) << "this form has no habitat";
    EXPECT_FALSE(Shows("tabToggles1") || IsEnabled("evolutionChartButton")) << "the player can't get this monster";
    EXPECT_FALSE(IsEnabled("SwitchCharacterWindow"));

    const LibraryData bossRow{1, 0, 6};
    asMonster.LibraryData = &bossRow;
    window.SetUp(asMonster);
    Frames();
    EXPECT_TRUE(Shows("characterAttributeView"));
    EXPECT_FALSE(Shows("rarityStars0") || Shows("SwitchCharacterWindow") || IsEnabled("characterReviewButton"));

    // Equipment has no character to show, so the window closes instead of keeping the previous
    // one.
    window.SetUp(EntryOf(sword));
    EXPECT_FALSE(window.IsOpen());
}

TEST_F(LibrariesTest, ReviewsAndVotesAreSentAndThePlayerIsToldOnlyOfRefusals)
{
    // These are references to lists that keep growing as requests go out. Copies would stay empty.
    const auto& asked = Watch<C2A_request_dictionary_review>();
    const auto& written = Watch<C2A_request_write_dictionary_review>();
    const auto& deleted = Watch<C2A_request_dictionary_review_delete>();
    master.Set(&YondelDatabase::NameNgwordTable, {{"rude"}});
    // Makes the player the writer of review 6 below, which has the same account id.
    UserInfoModel::Get().AccountId = 9;
    Open<UICharacterLibraryUserReviewList>().SetUp(1);
    // The first field names the entry that was asked for. The window shows entry 1, so an answer
    // for entry 2 must be dropped.
    Receive(A2C_response_dictionary_review{2, {{.id = 3}}});
    EXPECT_FALSE(Shows("scoreLabel") || Shows("fetchMoreButton")) << "the reviews belong to another entry";
    Receive(A2C_response_dictionary_review{1, {{.id = 4, .accountid = 5, .score = 10}}});
    Tap("goodButton");
    Receive(A2C_response_dictionary_review_score{});
    EXPECT_EQ(Read(), "");
    Tap("fetchMoreButton");
    Receive(A2C_response_dictionary_review{1, {{.id = 6, .accountid = 9}}});
    // The accepted vote raised the score of review 4 from 10 to 11, and fetching more added review
    // 6 without losing it.
    EXPECT_EQ(Texts("scoreLabel"), "11, 0");
    EXPECT_EQ(
        Config::GetGameConfig().LibraryReviewData.Json(), R"({"reviewDataList":[{"reviewId":4,"isReview":true}]})");
    Tap("goodButton");
    Receive(A2C_response_dictionary_review_score{1});
    EXPECT_EQ(Read(), "DIC_LIBRARY_REVIEW_SEND_FAILED");

    Tap("deleteButton");
    ASSERT_EQ(deleted.size(), 1u);
    EXPECT_EQ(deleted[0].id, 6u);
    Seconds(1.1f);
    Exchange();
    // The third request comes after the deletion, following those for opening the list and for
    // fetching more.
    ASSERT_EQ(asked.size(), 3u);
    EXPECT_EQ(std::pair(asked[2].code, asked[2].recordnum), std::pair(std::uint64_t{1}, 20u));

    auto& input = Get<UIInput>("reviewInput");
    // The text contains the banned word "rude". It must stay in the field for correction, and the
    // count of one written review further down shows that it was never sent.
    input.SetValue("so rude");
    Tap("OnClickSubmitReview");
    EXPECT_EQ(Read(), "DIC_LIBRARY_REVIEW_SEND_FAILED_NG_WORD");
    EXPECT_EQ(input.Value(), "so rude");
    input.SetValue("fine");
    Tap("OnClickSubmitReview");
    ASSERT_EQ(written.size(), 1u);
    EXPECT_EQ(input.Value(), "");
    Receive(A2C_response_write_dictionary_review{1});
    EXPECT_EQ(Read(), "DIC_LIBRARY_REVIEW_SEND_FAILED");
    // The field is emptied on sending, so a refusal has to put the text back or the player would
    // lose it.
    EXPECT_EQ(input.Value(), "fine");
}

TEST_F(LibrariesTest, TheDetailsOfAMaterialListWhereItIsFoundAndSold)
{
    StackItem sold{.id = leaf, .name = "Leaf"};
    sold.shopGuild = sold.shopColosseum = sold.mixFacility = 1;
    master.Set(&YondelDatabase::StackedItemTable, {{leaf, sold}, {ore, {.id = ore}}});
    master.Set(&YondelDatabase::WarpPointTable, {{1, {.name = "Meadow"}}});
    // Warp point 8 has no master data and gets no row. Point 1 must still use index 1 of the time
    // lists: night[1] is true and lights the last icon, whereas index 0 would read false.
    master.Set(&YondelDatabasePartial::HabitatTable, {{.code = leaf,
                                                         .warpPointCodeList = master.Rows<std::uint32_t>({8, 1}),
                                                         .night = master.Rows<bool>({false, true})}});
    // No item has this code, so the window must stay without a name.
    UIMaterialLibraryDetailWindow::OpenByStackItemId(sword + 9);
    Frames(3);
    EXPECT_FALSE(Shows("itemNameLabel"));
    UIMaterialLibraryDetailWindow::OpenByStackItemId(leaf);
    Frames(3);
    EXPECT_EQ(Texts("warpPointNameLabel"),
        "Meadow, " + TextOf("DIC_SHOP_GUILD_SHOP_LABEL") + ", " + TextOf("DIC_SHOP_COLOSSEUM_SHOP_LABEL"));
    EXPECT_TRUE(Shows("AppearIconList3") && !Shows("AppearIconList0"));
    // Row 0 is the meadow and row 1 the guild shop. The player lacks the facility, so the button
    // explains this instead of leading there.
    Find("cellTable").transform.Child(1).object.Get<UIMaterialLibraryHabitatWarpPoint>()->OnClickWarp();
    Frames(3);
    EXPECT_EQ(Read(), "DIC_YONDEL_SHOP_NEED_FACILITY");
    Tap("generateItemButton");
    EXPECT_EQ(Read(), "DIC_INVENTORY_CELL_BUTTON_MERGE_NEED_FACILITY_DIALOG");
    auto& window = *WindowManager::GetWindow<UIMaterialLibraryDetailWindow>();
    EXPECT_EQ(Text("stackCountLabel"), "0");
    // Reopening must read the count afresh, since nothing sets up the window again in between.
    window.Close();
    Own({{leaf, 3}}); // the player gets some leaves in another window
    window.Open();
    EXPECT_EQ(Text("stackCountLabel"), "3");

    UIMaterialLibraryDetailWindow::OpenByStackItemId(ore);
    Frames(3);
    EXPECT_TRUE(Shows("noWarppointObject"));
    EXPECT_FALSE(Shows("warpPointNameLabel") || Shows("generateItemButton"));
    WindowManager::GetWindow<UIMaterialLibraryDetailWindow>()->SetupByCharacterData(
        CharacterTableHelper::GetCharacterData(bob));
    EXPECT_EQ(Text("itemNameLabel"), "Bob");
    EXPECT_FALSE(Shows("noWarppointObject"));
}

TEST_F(LibrariesTest, ATransformationStaffMustBeOwnedAndOffersOnlyMonstersThatThePlayerHasHad)
{
    const auto& sent = Watch<C2A_request_use_super_change_staff>();
    auto& window = Open<UICharacterLibraryWindow>();
    ChangeMonsterAvatarSelecter::Setup(window, ItemTableHelper::GetStackItem(staff));
    // Even a monster never met is listed, but the next tap shows that it can't be chosen while
    // Unknown.
    EXPECT_EQ(Listed(), Codes{3});
    EXPECT_FALSE(Shows("TabHero"));
    Tap("OnTapIcon");
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::CharacterRarityWindow));

    Tell(wolfsEntry, 1, LibraryDataStatus::Open);
    // Selecting the tab again refills the cells, which then carry the new state of the wolf.
    window.ToggleToBeastTab();
    Frames(3);
    Tap("OnTapIcon");
    Tap("OnTapToggle");
    Answer();
    EXPECT_TRUE(Read().starts_with("DIC_CHARACTER_MENU_CUSTOMER_AVATAR_NOT_HAVA_ITEM"));
    Own({{staff, 1}});
    Tap("OnTapToggle");
    Answer();
    // Exactly one request also proves that the attempt without a staff sent nothing.
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(std::tuple(sent[0].useitemcode, sent[0].charactercode, sent[0].costumecode), std::tuple(staff, wolf, 0u));
    EXPECT_FALSE(window.IsOpen());
}

} // namespace

} // namespace yondel
