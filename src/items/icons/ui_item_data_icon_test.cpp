/*
 * Checks an item icon from the outside, by the names of its visible parts, the texts of its labels
 * and its reaction to taps. The fixture registers the icon components, fills small master tables
 * and only then builds the icon. The tests point one icon at several kinds of item in turn,
 * because parts left over from the former item are the main thing that can go wrong. Seen lets a
 * few frames pass before it looks, so a test may change the icon several times and check the
 * outcome once.
 */
#include "items/icons/register.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/icons/ui_item_data_icon_settings.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/item_data.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// The sword lies in ItemTable, the herb and the shard in StackedItemTable. The anima code is the
// anima offset 62'000'000'000 plus 1.
constexpr std::uint64_t sword = 1'000'000'001, herb = 2'000'000'001, shard = 2'000'000'002, anima = 62'000'000'001;

struct ItemIconTest : testing::Test, ServerStage {
    ItemIconTest()
    {
        RegisterItemIcons();
        master.Set(&YondelDatabase::ItemTable, {{sword, {.code = sword, .rarity = 5}}});
        master.Set(&YondelDatabase::StackedItemTable,
            {{herb, {.id = herb, .rarity = 2}},
                {shard, {.id = shard, .rarity = 3, .characterIconCode = 7, .characterIconType = 1}}});
        master.Set(&YondelDatabase::StringTable, {{"DIC_PARAM_LEVEL_FORMAT", "Lv{0}"}});
        icon =
            Make(R"({ "components": [ { "type": "UIPanel" }, { "type": "UIItemDataIcon" } ] })").Get<UIItemDataIcon>();
    }

    /// The names of the visible parts, in the order of the template.
    std::string Seen()
    {
        // The template is loaded after the icon itself, so its parts can't be listed right after a
        // call.
        Frames(3);
        std::string names;
        for (const Transform* part : icon->Setting()->transform.Children())
            if (part->object.Active()) names += (names.empty() ? "" : " ") + part->object.name;
        return names;
    }
    std::size_t Stars() { return Find("stars").Below<UISprite>().size(); }

    Ref<UIItemDataIcon> icon;
};

TEST_F(ItemIconTest, AnIconThatShowsAnotherItemRedrawsAllItsParts)
{
    icon->Show(sword, {.level = 3});
    EXPECT_EQ(Seen(), "background picture owner stars notSynthesizable level");
    EXPECT_EQ(Stars(), 5u);
    EXPECT_EQ(Text("level"), "Lv3");

    // A count of 0 is still shown, in red. The sword's owner and level must go, and its five stars
    // must shrink to the herb's two.
    icon->Show(herb, {.possessionCount = 0});
    EXPECT_EQ(Seen(), "background picture stars possessionCount");
    EXPECT_EQ(Stars(), 2u);
    EXPECT_EQ(Get<UISprite>("background").SpriteName(), "2");
    EXPECT_EQ(Get<UILabel>("possessionCount").Color(), (Color{1, 0, 0}));

    const CharacterData hero{.rarity = 4};
    // Anima have their own background and frame, and show no stars even though the hero has rarity
    // 4.
    icon->Show(CharacterAnimaData{&hero, anima});
    EXPECT_EQ(Seen(), "animaBackground picture animaFrame");

    const TitleTableData title{.code = 6'000'000'001, .trophyCode = 1};
    // For a title the honor part takes the place of the picture.
    icon->Show(title);
    EXPECT_EQ(Seen(), "background honor stars");

    icon->Clear();
    EXPECT_EQ(Seen(), "");
}

TEST_F(ItemIconTest, SettingsMadeBeforeTheIconsTemplateIsLoadedApplyAndTheTemplateIsReused)
{
    // No frame passes between these four calls, so they all reach the icon before its template is
    // there.
    icon->ShowLockIcon(true);
    icon->SetupWithLevel(ItemTableHelper::GetItemData(sword), 8);
    // The plain Setup hides the level again, but the 8 is remembered: ShowLevel brings it back as
    // Lv8 further down, even for another item.
    icon->Setup(ItemTableHelper::GetItemData(shard));
    icon->SetSelectNumber(2);
    EXPECT_EQ(Seen(), "background picture owner stars lock selectNumber");
    EXPECT_EQ(icon->transform.Count(), 1);

    // The same list must come back after the next changes, which proves that no component was
    // created or destroyed for them.
    const auto objects = icon->object.Below<Component>(true);
    // An empty value removes the number, whereas the lock set at the start stays.
    icon->SetSelectNumber({});
    icon->SetArrowState(-1);
    icon->ShowLevel(true);
    icon->Setup(ItemTableHelper::GetItemData(herb));
    EXPECT_EQ(Seen(), "background picture stars lock restriction arrowDown level");
    EXPECT_EQ(Text("level"), "Lv8");
    EXPECT_EQ(icon->object.Below<Component>(true), objects);
}

TEST_F(ItemIconTest, OwnerIconAndWarningDisappearWithTheirItem)
{
    // The entry has the code 4, but the owner shown is that of the shard, which has a
    // characterIconCode.
    const ShopTabLineUpItemData entry{.shopItemCode = 4, .itemCode = shard};
    icon->Setup(entry);
    icon->ShowWarningObject(true);
    EXPECT_EQ(Seen(), "background picture owner stars warning");
    // Nobody turns the warning off here; the change of item alone must do it.
    icon->Setup(ItemTableHelper::GetItemData(herb));
    EXPECT_EQ(Seen(), "background picture stars");
}

TEST_F(ItemIconTest, ATapOpensTheDetailWindowUnlessThereIsAListener)
{
    int opened = 0, tapped = 0;
    icon->OnOpenDetailWindowAction.Add(*icon, [&] { ++opened; });
    icon->Show(herb);
    Frames(3);
    // Until ShowCollider is called the icon can't be tapped, and the helper reports that by
    // throwing.
    EXPECT_THROW(Tap("UIItemDataIcon"), Error);

    icon->ShowCollider(true);
    Tap("UIItemDataIcon");
    // From now on the listener replaces the detail window, so the second tap raises tapped and
    // leaves opened at 1.
    icon->onClick.Add(*icon, [&] { ++tapped; });
    Tap("UIItemDataIcon");
    EXPECT_EQ(opened, 1);
    EXPECT_EQ(tapped, 1);
}

} // namespace

} // namespace yondel
