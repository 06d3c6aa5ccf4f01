/*
 * Taps through the filter, sort and auto-sell windows and checks what the models hold afterwards.
 * The fixture opens filter windows, counts the calls of their closing callback and reads a sort
 * list as one short string. Two tests try the answers NO and YES in that order: NO has to leave
 * the state in which the second pass starts, while YES changes it.
 */
#include "items/anima_accessories/accessory_sort_model.h"
#include "items/auto_sell/auto_sell_model.h"
#include "items/auto_sell/ui_auto_sell_setting_window.h"
#include "items/filters/inventory_filter_model.h"
#include "items/filters/sort_buttons.h"
#include "items/filters/ui_inventory_filter_window.h"
#include "items/testing/item_stage.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/dialog/common_dialog.h"
#include "ui/widgets.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using FilterType = InventoryFilterModel::FilterType;
using Button = CommonDialog::ButtonType;

struct FilterWindowsTest : ItemStage {
    bool IsLit(std::string_view button) { return Get<UIButton>(button).GetState() != UIButton::State::Disabled; }
    void OpenFilter(FilterType type)
    {
        UIInventoryFilterWindow::Open(type, [this] { ++closings; });
        Frames(3);
    }
    /// Chooses the entry at this place and returns the keys that the list offers afterwards.
    std::string Choose(std::size_t place)
    {
        auto& popup = Get<UIPopupList>("popupList");
        // Copies the key first, because the choice changes `items` and a reference into it might
        // not survive.
        popup.SetValue(std::string(popup.items.at(place)));
        std::string offers;
        // Keeps what follows SORTKEY, so SORTKEY_DEFAULT and SORTKEY_LEVEL give "_DEFAULT_LEVEL".
        for (const std::string& item : popup.items) offers += item.substr(item.find("SORTKEY") + 7);
        return offers;
    }
    int closings = 0;
};

TEST_F(FilterWindowsTest, ChangesInTheFilterWindowApplyOnlyIfThePlayerSavesThem)
{
    const auto& stored = InventoryFilterModel::Get().Anima;
    OpenFilter(FilterType::Anima);
    Tap("rarityButtons/maskButtons3");
    // The second tap takes back the first, so the choice equals the stored one and the window
    // closes without a question.
    Tap("rarityButtons/maskButtons3");
    Tap("OnClickClose");
    EXPECT_EQ(closings, 1);

    for (const Button answer : {Button::NO, Button::YES}) {
        OpenFilter(FilterType::Anima);
        // Button 0 stands for no choice in its row, so it is lit while the mask is 0.
        EXPECT_TRUE(IsLit("raceButtons/maskButtons0"));
        EXPECT_FALSE(IsLit("raceButtons/maskButtons1"));
        for (const char* button : {"raceButtons/maskButtons1", "raceButtons/maskButtons3", "roleButtons/maskButtons2",
                 "roleButtons/maskButtons0"})
            Tap(button);
        EXPECT_FALSE(IsLit("raceButtons/maskButtons0"));
        Tap("OnClickClose");
        EXPECT_EQ(DialogKey(), "DIC_CHARACTER_FILTER_IS_SAVE");
        Answer(answer);
        // Buttons 1 and 3 set bits 0 and 2, which gives 0b101.
        EXPECT_EQ(stored.RaceFilter, answer == Button::YES ? 0b101 : 0);
        // Button 0 has wiped the choice of button 2, so this mask is 0 after either answer.
        EXPECT_EQ(stored.RoleFilter, 0);
    }

    OpenFilter(FilterType::Anima);
    Tap("OnClickReset");
    Tap("OnClickOK");
    EXPECT_FALSE(stored.IsFiltering());
    OpenFilter(FilterType::Accessory);
    EXPECT_EQ(closings, 5);
}

TEST_F(FilterWindowsTest, MaterialsAreFilteredByWholeCategoriesOrBySubcategories)
{
    // The constructor of MaterialFilter reads this table, so the rows are set before the test uses
    // the filter.
    master.Set(&YondelDatabase::StackedItemTable, {{1, {.id = 1, .sectionCode = 4, .materialCategory = 2}},
                                                      {2, {.id = 2, .sectionCode = 9, .materialCategory = 2}}});
    const auto passes = [](std::uint64_t code) {
        return InventoryFilterModel::Get().Material.Passes(*ItemTableHelper::GetStackItem(code));
    };
    OpenFilter(FilterType::Materials);
    Tap("OnClickIcon");
    // Button 1 belongs to category 2, as the places count from 0 and the categories from 1.
    EXPECT_FALSE(IsLit("allButtons1"));
    Tap("OnClickOK");
    // Sections are sorted by code, so the icon tapped was that of section 4, to which item 1
    // belongs.
    EXPECT_TRUE(passes(1) && !passes(2));

    for (const bool all : {true, false}) {
        OpenFilter(FilterType::Materials);
        // The category is limited to one section at first, so this tap shows all of it; in the
        // second pass it shows nothing.
        Tap("allButtons1");
        Tap("OnClickOK");
        EXPECT_TRUE(passes(1) == all && passes(2) == all);
    }
}

TEST_F(FilterWindowsTest, ChoosingASortKeyOffersItsReverseAndTheNextCharacterListKeepsTheKey)
{
    using enum InventorySortKey;
    auto& button = Open<CharacterSortButton>();
    button.SetHideSortKeys({InTeamDeck, Rarity, BattlePower, Name, Campaign});
    button.Initialize();
    EXPECT_EQ(Choose(1), "_DEFAULT_LEVEL_DESC_COST");
    // Place 1 now held LEVEL_DESC. Choosing it puts LEVEL back in its place.
    EXPECT_EQ(Choose(1), "_DEFAULT_LEVEL_COST");
    EXPECT_EQ(button.SortKey(), LevelDesc);
    EXPECT_EQ(Choose(2), "_DEFAULT_LEVEL_COST_DESC");
    button.object.SetActive(false);

    InventoryFilterModel::Get().Character.IconDisp = InventoryFilterModel::eIconDisp::Off;
    auto& later = Open<CharacterSortButton>();
    later.Initialize();
    EXPECT_EQ(later.SortKey(), Cost);
    // Initialize also takes the corner display from the key that was kept, replacing Off.
    EXPECT_EQ(InventoryFilterModel::Get().Character.IconDisp, InventoryFilterModel::eIconDisp::Cost);
    later.object.SetActive(false);

    auto& accessories = Open<UIAccessorySortButton>();
    accessories.SetSortKey(AccessorySortModel::Key::None);
    EXPECT_EQ(accessories.SortKey(), AccessorySortModel::Key::Default);
    Choose(2);
    // The first choice took Rarity, whose place then offered the reverse.
    Choose(2);
    EXPECT_EQ(accessories.SortKey(), AccessorySortModel::Key::RarityDesc);
}

TEST_F(FilterWindowsTest, AutoSellChangesApplyAtOnceAndAreRevertedUnlessSaved)
{
    const AutoSellInfo raidThree{AutoSellCategory::Raid, 3};
    AutoSellModel::Get().Settings = {};
    AutoSellModel::Get().Save();
    for (const Button answer : {Button::NO, Button::YES}) {
        Open<UIAutoSellSettingWindow>();
        EXPECT_FALSE(IsLit("categoryRows3/rarityButtons2"));
        Tap("categoryRows3/rarityButtons2");
        Tap("autoSellMessageDraw");
        EXPECT_TRUE(AutoSellModel::Get().GetAutoSellFlag(raidThree));
        Tap("OnClickClose");
        Answer(answer);
        EXPECT_EQ(AutoSellModel::Get().GetAutoSellFlag(raidThree), answer == Button::YES);
        // The tap on autoSellMessageDraw switched this setting off, and a newly made model sees
        // that only after YES.
        EXPECT_EQ(AutoSellModel().Settings.IsShowAutoSellInfo, answer == Button::NO);
    }
    auto& window = Open<UIAutoSellSettingWindow>();
    Tap("categoryRows3/rarityButtons2");
    // YES saved the flag as set, so this tap clears it.
    EXPECT_FALSE(AutoSellModel::Get().GetAutoSellFlag(raidThree));
    window.DeleteThisObject(); // the window is deleted, as when a battle begins
    EXPECT_TRUE(AutoSellModel::Get().GetAutoSellFlag(raidThree));
}

} // namespace

} // namespace yondel
