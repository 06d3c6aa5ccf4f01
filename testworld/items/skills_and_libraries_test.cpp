/*
 * Plays through the library and the skill windows as a player would, tapping buttons by name and
 * checking labels, requests and the purse. Each test starts in the field with the game menu's
 * character page open and goes on from there. Steps within a test build on each other: a window
 * left open, a tab chosen or gold spent is what the next step finds. Opens and Until wait for the
 * game to catch up, and Look takes pictures on the way. One test only compares data tables.
 */
#include "boot/avatar/ui_avatar_component.h"
#include "characters/cells/ui_character_cell.h"
#include "characters/menu/character_window.h"
#include "characters/models/actions/motion_controller.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/characters/library_model_preview.h"
#include "items/libraries/habitat_list.h"
#include "items/notices/field_notices.h"
#include "items/skills/ui_skill_info_cell.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/effect_table_helper.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/purse.h"
#include "testworld/items/skills_world.h"
#include "testworld/playing.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/ui/ui_input.h"

namespace yondel {

namespace {

// Holds the way into the menu and the helpers that find things in a window by type, name or code.
class PlayingLibrary : public Playing {
protected:
    void SetUp() override
    {
        EnterField();
        Tap("OnClickGameMenu");
        Tap("OnClickCharacter");
    }
    void Look(const std::string& name)
    {
        // Gives a window that has just opened or changed time to settle before the picture.
        Wait(0.7f);
        Picture(name);
    }
    // Waits up to five seconds and returns false instead of failing, so the caller decides whether
    // the test can go on.
    bool Opens(WindowIndex index)
    {
        return Until([=] { return WindowManager::GetWindow(index) && WindowManager::GetWindow(index)->IsOpend(); }, 5);
    }
    /// Whether the game menu shows a page.
    static bool IsMenuOpen()
    {
        // There may be no page at all, and a page that is only hidden for a while doesn't count as
        // open.
        const WindowBase* page = WindowManager::GetMainWindowOfGameMenu();
        return page && page->IsOpend() && !page->IsTemporarilyHidden();
    }
    // The window must exist, so wait for it with Opens first. The pointers belong to the live
    // window, so fetch them again after it has changed.
    template <class T> static std::vector<T*> Seen(WindowIndex index)
    {
        return WindowManager::GetWindow(index)->object.Below<T>();
    }
    /// The labels with this name in a window.
    static std::string Texts(WindowIndex index, std::string_view name)
    {
        // Joins the texts with commas in the order in which the window holds its labels, so one
        // comparison checks content, number and order.
        std::string texts;
        for (const UILabel* label : Seen<UILabel>(index))
            if (label->object.name == name) texts += (texts.empty() ? "" : ", ") + label->Text();
        return texts;
    }
    void TapEntry(std::uint64_t code)
    {
        Wait(0.3f);
        // Skips cells that show nothing. The return ends the search at the first match, so FAIL is
        // reached only when no cell has the code. FAIL leaves this method but not the test that
        // called it.
        for (UICharacterCell* cell : Seen<UICharacterCell>(WindowIndex::CharacterLibraryWindow))
            if (cell->Data() && cell->Data()->Code() == code) return stage->Tap(cell->object);
        FAIL() << "no cell of " << code;
    }
    void TapInSkill(std::size_t row, std::string_view button)
    {
        Wait(0.3f);
        // Every row has buttons of the same names, so the search starts at the row's own cell.
        // Rows count from 0, and at throws if there are too few.
        stage->Tap(
            *Utility::FindSceneObject(Seen<UISkillInfoCell>(WindowIndex::CharacterWindow).at(row)->object, button));
    }
    // Names a button by its window, for names such as OnClickClose that several windows use.
    static std::string In(std::string_view window, std::string_view name) { return Format("{0}/{1}", window, name); }
    static constexpr const char* detail = "UICharacterLibraryDetailWindow";
};

TEST_F(PlayingLibrary, ThePlayerReadsAndReviewsAHerosLibraryEntry)
{
    using enum WindowIndex;
    // These are base codes, by which the library lists heroes. They are shorter than the code of a
    // hero that one can own, as in the next test.
    constexpr std::uint64_t tove = 601'340'007, linnea = 601'540'001, oriel = 601'590'001;
    Tap("OnClickCellCharaMonsterBook");
    ASSERT_TRUE(Opens(CharacterLibraryWindow));
    Look("library_heroes");
    // Collects the masked cells in list order. The two heroes expected here are those for which
    // the library's answer has no open state.
    std::vector<std::uint64_t> dimmed;
    for (UICharacterCell* cell : Seen<UICharacterCell>(CharacterLibraryWindow))
        if (Utility::FindSceneObject(cell->object, "disabledMask")->Active()) dimmed.push_back(cell->Data()->Code());
    EXPECT_EQ(dimmed, (std::vector{linnea, oriel}));
    Tap("speciesToggles1");
    EXPECT_TRUE(Until([] { return Seen<UICharacterCell>(CharacterLibraryWindow).size() == 4; }, 1))
        << "only elves are listed";
    Tap("speciesToggles0");

    TapEntry(tove);
    ASSERT_TRUE(Opens(CharacterLibraryDetailWindow));
    // Kept for the motion checks further down, so this window has to stay open until then. The
    // model itself arrives later, hence the wait.
    auto& avatar = *Seen<UIAvatarComponent>(CharacterLibraryDetailWindow).at(0);
    ASSERT_TRUE(Until([&] { return avatar.Model(); }, 10));
    EXPECT_EQ(stage->Text("characterNameLabel"), "Tove");
    Look("library_hero");
    // Pairs each tab with something that must show on its page. Tab 3, the habitat, has its own
    // check in the test about monsters and materials.
    const std::pair<const char*, const char*> pages[] = {{"tabToggles1", "battlePowerLabel"},
        {"tabToggles2", "skillNameLabel"}, {"tabToggles4", "colosseumOperationView"},
        {"tabToggles5", "characterEquipmentLibraryView"}};
    for (const auto& [tab, shown] : pages) {
        Tap(In(detail, tab));
        Look(std::string("library_") + tab);
        EXPECT_TRUE(stage->Shows(In(detail, shown))) << tab;
    }
    // Relies on the loop having ended on tab 5, the equipment page. The second cell of the window
    // is then the sword.
    stage->Tap(Seen<UICharacterCell>(CharacterLibraryDetailWindow).at(1)->object);
    ASSERT_TRUE(Opens(EquipmentLibraryDetailWindow));
    EXPECT_EQ(stage->Text("itemNameLabel"), "River Sword");
    Look("library_equipment");
    Tap("OnClickEquipmentBoard");
    ASSERT_TRUE(Opens(EquipmentBoard));
    Look("library_board");
    stage->Back();
    Wait(0.5f);
    // The detail window underneath has a close button of the same name, so the path says which one
    // is meant.
    Tap("UIEquipmentLibraryDetailWindow/OnClickClose");

    const auto stirs = [&] { return avatar.BuildedAvatarModel()->MotionController->NowMotionID() != F_IDLE; };
    // Until returns false only after the full time, so this checks that the hero stands idle for
    // four whole seconds. With the toggle on, another motion must begin within five.
    EXPECT_FALSE(Until(stirs, 4));
    Tap("motionToggle");
    EXPECT_TRUE(Until(stirs, 5));
    Tap("motionToggle");
    EXPECT_FALSE(Until(stirs, 10));

    Tap("OnClickPreview");
    Look("library_preview");
    EXPECT_FALSE(stage->Shows("OnClickReview"));
    Tap(In(detail, "OnClickClose"));

    // Watching begins before the tap, so that the vote can't be missed.
    const auto& votes = Watch<C2A_request_dictionary_review_score>();
    Tap("characterReviewButton");
    ASSERT_TRUE(Until([&] { return stage->Shows("goodButton"); }, 5));
    Tap("goodButton");
    ASSERT_TRUE(Until([&] { return votes.size() == 1; }, 5));
    Wait(0.5f);
    // Odo's review comes first and starts with 12 in LibrariesWorld, so one vote makes 13.
    EXPECT_EQ(stage->Text("scoreLabel"), "13");
    EXPECT_EQ(Dialog(), "");
    stage->Get<UIInput>("reviewInput").SetValue("My favourite.");
    Tap("OnClickSubmitReview");
    // LibrariesWorld puts the player's review at the front, so Mira comes before the two that were
    // there already.
    EXPECT_TRUE(
        Until([] { return Texts(CharacterLibraryUserReviewList, "reviewerNameLabel") == "Mira, Odo, Pia"; }, 5));
    Look("library_reviews");
}

TEST_F(PlayingLibrary, NewLibraryEntriesAreAnnouncedInTheFieldButNotOverTheMenu)
{
    constexpr std::uint64_t linnea = 60'154'000'103;
    const auto isSeen = [this] {
        // A notice counts as seen while its scale is above zero. Its object can exist without
        // being visible.
        return std::ranges::any_of(stage->scene.All<UIFieldLibraryNotification>(),
            [](const auto* notice) { return notice->transform.LocalScale().x > 0; });
    };
    world.Piece<Purse>().Recruit(linnea);
    // The menu is still open, so for eight seconds no notice may appear.
    EXPECT_FALSE(Until(isSeen, 8));
    // Twice, to leave first the character page and then the menu.
    stage->Back();
    stage->Back();
    EXPECT_TRUE(Until(isSeen, 8));
    // The notice must also go away by itself.
    EXPECT_TRUE(Until([&] { return !isSeen(); }, 4));
}

TEST_F(PlayingLibrary, TheLibraryShowsWhereMonstersAndMaterialsAreFound)
{
    using enum WindowIndex;
    Tap("OnClickCellCharaMonsterBook");
    Tap("TabBeast");
    Look("library_monsters");
    TapEntry(611'340'009);
    Tap(In(detail, "tabToggles3"));
    Look("library_habitat");
    EXPECT_EQ(Texts(CharacterLibraryDetailWindow, "warpPointNameLabel"), "Greenhollow Meadow");
    Tap(In(detail, "OnClickClose"));

    Tap("TabVIP");
    // The purse has nothing to do with this entry: LibrariesWorld opens all of the VIP category.
    TapEntry(1);
    Look("library_vip");
    EXPECT_EQ(stage->Text("characterNameLabel"), "Old Tamsin");
    EXPECT_FALSE(stage->Shows(In(detail, "tabToggles1")));
    Tap(In(detail, "OnClickClose"));

    Tap("TabMaterial");
    Look("library_materials");
    TapEntry(2'000'540'011);
    ASSERT_TRUE(Opens(MaterialLibraryDetailWindow));
    Look("library_material");
    // Three sources in the order of the list. The shop at the end is the one used below.
    EXPECT_EQ(Texts(MaterialLibraryDetailWindow, "warpPointNameLabel"), "By the meadow road, Amber Grove, Tower shop");
    Tap("UIMaterialLibraryDetailWindow/OnClickWarp");
    ASSERT_TRUE(Opens(YondelWarpWindow));
    // Closed without warping, so the material's page is still there for the purchase.
    WindowManager::Close(YondelWarpWindow);

    // The same serial goes into the purse and the field, which makes the owned stall and the
    // placed one the same thing.
    constexpr std::uint32_t stall = 5802;
    Purse& purse = world.Piece<Purse>();
    const std::uint32_t leaves = purse.Count(2'000'540'011);
    // Tower points to pay the shop with.
    purse.Give(ItemInventoryModel::GetCurrencyCode(enum_pointitem_type::tower), 20);
    purse.Put(item_struct{.serial = stall, .itemcode = 22'000'580'201, .count = 1});
    FieldManager::GetInstance()->Self->Facilitys().push_back({.serial = stall, .grid = {2, 4, 0, 0}});
    Wait(0.5f);
    // The last entry is the tower shop, which needs the stall placed above.
    stage->Tap(Seen<UIMaterialLibraryHabitatWarpPoint>(MaterialLibraryDetailWindow)
            .back()
            ->object.FirstBelow<UIButton>()
            ->object);
    Tap("OnClickBuyItemButton");
    EXPECT_NE(Read().find("Ashen Leaf"), std::string::npos);
    // One piece bought, counted in the purse and so on the server's side.
    EXPECT_EQ(purse.Count(2'000'540'011), leaves + 1);
    EXPECT_FALSE(WindowManager::IsActiveWindow(MaterialLibraryDetailWindow));
}

TEST_F(PlayingLibrary, AMaterialsPageLeadsToThePlaceWhereItIsGathered)
{
    constexpr std::uint64_t verdantLeaf = 2'000'540'012;
    const Purse& purse = world.Piece<Purse>();
    const std::uint32_t leaves = purse.Count(verdantLeaf);
    Tap("OnClickCellCharaMonsterBook");
    Tap("TabMaterial");
    TapEntry(verdantLeaf);
    ASSERT_TRUE(Opens(WindowIndex::MaterialLibraryDetailWindow));
    Tap("UIMaterialLibraryDetailWindow/OnClickWarp");
    ASSERT_TRUE(Opens(WindowIndex::YondelWarpWindow));
    Tap("OnConfirm");
    // The player has to travel and gather first, hence the long wait. More than one leaf may come
    // of it, so the test asks only for an increase.
    EXPECT_TRUE(Until([&] { return purse.Count(verdantLeaf) > leaves; }, 60));
}

TEST_F(PlayingLibrary, EveryMaterialThatIsARewardOfBattlesIsAlsoFoundInTheField)
{
    // A set, because several tables can give the same reward and one check per code is enough.
    std::set<std::uint64_t> rewards;
    ForEach(Master().PartialData->InstanceDungeonRewardTable,
        [&](const InstanceDungeonRewardData& reward) { rewards.insert(reward.itemCode); });
    ForEach(Master().RaidScoreRewardTable,
        [&](const RaidScoreRewardData& reward) { rewards.insert(reward.rewardItemCode); });
    ForEach(Master().PartialData->LegendaryBossAchiRewardTable, [&](const LegendaryBossAchiRewardData& reward) {
        rewards.insert(reward.itemCodes.begin(), reward.itemCodes.end());
    });
    // Without this, empty tables would let the loop below pass without checking anything.
    EXPECT_GT(rewards.size(), 5u);
    for (const std::uint64_t code : rewards)
        if (DataUtility::ToCodeToken(code) == enum_item_code_token::material)
            EXPECT_FALSE(HabitatTableHelper::GetWarpPointList(code).empty()) << code;
}

TEST_F(PlayingLibrary, ThePlayerReadsAboutASkillAndUpgradesIt)
{
    using enum WindowIndex;
    const auto wren = ItemInventoryModel::Get().GetCharacterFromSerial(SampleCharacter::wren);
    Tap("OnClickCellSkill");
    ASSERT_TRUE(Opens(WindowIndex::CharacterWindow));
    yondel::CharacterWindow::Active()->ChangeSelectCharacter(wren->BaseCharacterCode());
    // Waits for the hero's own skills. Their order gives the rows used below: 0 is Swift Cut, 1
    // Bramble Call and 2 Keen Eye.
    ASSERT_TRUE(Until(
        [] { return Texts(WindowIndex::CharacterWindow, "skillNameLabel") == "Swift Cut, Bramble Call, Keen Eye"; },
        5));
    Look("skills_tab");

    TapInSkill(1, "OnClickDetailButton");
    ASSERT_TRUE(Opens(SkillDetailWindow));
    Look("skills_detail");
    Tap("OnTapCell");
    ASSERT_TRUE(Opens(SkillSummonsDetailWindow));
    Look("skills_summons");
    EXPECT_EQ(Texts(SkillSummonsDetailWindow, "nameLabel"), "Bramble Imp");
    stage->Back();

    const auto& requests = Watch<C2A_request_character_skilllevel_up>();
    // Taken before the first upgrade. The later checks subtract the total spent so far from it.
    const std::uint32_t gold = ItemInventoryModel::Get().GetGoldAmount();
    TapInSkill(1, "skillUpgradeButton");
    ASSERT_TRUE(Opens(SkillUpgradeWindow));
    Look("skills_upgrade");
    Tap("UISkillUpgradeWindow/OnTapCell");
    Look("skills_compare");
    Tap("UISkillSummonsDetailWindow/OnClickClose");
    Tap("UISkillUpgradeWindow/requiredItemIcon");
    ASSERT_TRUE(Opens(MaterialLibraryDetailWindow));
    Tap("UIMaterialLibraryDetailWindow/OnClickClose");
    // Buys one level and waits until the window shows it and the filter over the window is gone,
    // so that the next tap finds the window ready.
    const auto upgradesTo = [&](std::string_view level) {
        Tap("TapUpgradeButton");
        Tap("CommonDialog/foot/buttons/YES");
        return Until(
            [&] { return stage->Text("nowLevelValue") == level && !stage->Shows("UISkillUpgradeWindow/screenFilter"); },
            10);
    };
    ASSERT_TRUE(upgradesTo("2"));
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].skillcode, SampleSkills::brambleCall);
    EXPECT_EQ(ItemInventoryModel::Get().GetGoldAmount(), gold - 600);
    // Moves on to the price in gold, which the next upgrade pays.
    Tap("UISkillUpgradeWindow/nextButton");
    Look("skills_upgrade_gold");
    auto& prices = stage->Get<UIScrollView>("skillRequirementRoot/scrollView");
    EXPECT_GT(prices.DragAmount().x, 0.9f);
    // Sends the whole inventory again, as any change might, to make the window refresh its prices.
    world.area.Send(A2C_update_inventory{world.Piece<Purse>().Owned()});
    Wait(0.1f);
    EXPECT_GT(prices.DragAmount().x, 0.9f) << "the price that the player has chosen stays in view";
    ASSERT_TRUE(upgradesTo("3"));
    // 600 for the first upgrade and 3000 for the second.
    EXPECT_EQ(ItemInventoryModel::Get().GetGoldAmount(), gold - 3600);
    // At level 3 the tap brings a message instead of the question that upgradesTo answers with
    // YES.
    Tap("TapUpgradeButton");
    EXPECT_EQ(Read(), "The next level needs a better study on your yondel.");
    Tap("UISkillUpgradeWindow/OnClickClose");
    // Only the row that was upgraded has changed.
    EXPECT_EQ(Texts(WindowIndex::CharacterWindow, "skillLevelLabel"), "Lv 1, Lv 3, Lv 1");

    TapInSkill(2, "skillUpgradeButton");
    ASSERT_TRUE(Opens(SkillUpgradeWindow));
    Look("skills_upgrade_passive");
    Tap("TapUpgradeButton");
    Tap("CommonDialog/foot/buttons/YES");
    // Raising this passive skill must also announce a new battle power.
    EXPECT_TRUE(Opens(BattlePowerNotification));
    Look("skills_power");
    Tap("UISkillUpgradeWindow/OnClickClose");

    Tap("SwitchLibraryMode");
    ASSERT_TRUE(Opens(CharacterLibraryDetailWindow));
    // The library opens on the skills, as the tab was left in the character window.
    EXPECT_TRUE(stage->Shows(In(detail, "skillInfoView")));
    Tap("SwitchCharacterWindow");
    ASSERT_TRUE(Opens(WindowIndex::CharacterWindow));
    // The way back must lead to the same hero and the same tab.
    EXPECT_EQ(yondel::CharacterWindow::Active()->ActiveCharacterInfo(), wren);
    EXPECT_EQ(yondel::CharacterWindow::Active()->CurrentTab(), yondel::CharacterWindow::Tab::Skill);
    Tap("CharacterWindow/OnClickClose");
    EXPECT_TRUE(Until(&IsMenuOpen, 5));
    Look("skills_left");
}

} // namespace

} // namespace yondel
