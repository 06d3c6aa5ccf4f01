/*
 * Drives menu widgets on a staged server: the tests send messages or fill models, tap named
 * objects and read labels, sprites and dialogs back. Together they fix rules that are easy to
 * lose, such as costs beyond 32 bits, votes that toggle, entries hidden by the server and text
 * limits counted in characters. The fixture registers the menu components before a test opens one.
 */
#include "items/inventory/item_inventory_model.h"
#include "menus/dungeons/dungeon_windows.h"
#include "menus/field_menu/area_timers.h"
#include "menus/field_menu/member_list.h"
#include "menus/field_menu/menu_bar_buttons.h"
#include "menus/field_menu/menu_settings_model.h"
#include "menus/game_menu/exterior_slot_dialogs.h"
#include "menus/game_menu/facility_windows.h"
#include "menus/register.h"
#include "menus/widgets/ui_purchase_confirm_buttons.h"
#include "menus/widgets/ui_review_column.h"
#include "modes/dungeon_models.h"
#include "modes/war_models.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include "engine/device_clock.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct MenuWidgetsTest : testing::Test, ServerStage {
    MenuWidgetsTest() { RegisterMenuComponents(); }
};

TEST_F(MenuWidgetsTest, APurchaseKeepsItsCountWhenTheInventoryChangesAndIsDisabledIfUnaffordable)
{
    constexpr std::uint64_t shell = DataUtility::TokenToCode(enum_item_code_token::stack) + 1;
    master.Set(&YondelDatabase::StackedItemTable, {{shell, {.id = shell, .name = "Shell"}}});
    ItemInventoryModel::Get().OnSetupReceiver();
    const auto own = [&](std::uint32_t count) {
        Receive(A2C_update_inventory{{.flag = 2, .stackitem = {.stackitems = {{.itemcode = shell, .count = count}}}}});
    };
    const auto canBuy = [&] { return Get<UIButton>("buyItemButton").Enabled(); };
    own(350);
    auto& buttons = Open<UIPurchaseConfirmButtons>();
    // 3 at 100 each cost 300: 350 shells are enough, 250 aren't. The label still says 300 after
    // the inventory changes, so the count of 3 was kept.
    buttons.Setup(shell, 100, {});
    buttons.UpdateItemTotalCost(3);
    EXPECT_TRUE(canBuy());
    own(250);
    EXPECT_EQ(Text("costLabel"), "300");
    EXPECT_FALSE(canBuy());

    // 2 * 2^31 is 4294967296, one more than 32 bits can hold; a wrapped total would be 0 and look
    // affordable.
    buttons.Setup(shell, 1u << 31, {});
    buttons.UpdateItemTotalCost(2);
    EXPECT_EQ(Text("costLabel"), "4294967296");
    EXPECT_FALSE(canBuy());
    buttons.Setup(shell, 0, {});
    EXPECT_EQ(buttons.GetMaxPurchasesCount(), -1);
}

TEST_F(MenuWidgetsTest, AVoteCanBeTakenBackAndDoesNotPassToTheNextReview)
{
    auto& column = Open<UIReviewColumn>();
    const auto look = [&] { return Get<UISprite>("goodButton").SpriteName() + " " + Text("scoreLabel"); };
    std::vector<bool> votes;
    column.SetUp({.id = 5, .accountid = 2, .score = 3}, 1, {},
        [&](const ReviewData& vote) { votes.push_back(vote.isReview); }, {});
    EXPECT_FALSE(Shows("deleteButton"));
    // Vote, take back, vote again: the callback gets true, false, true, and the score of 3 ends at
    // 4.
    for (int taps = 0; taps < 3; ++taps) Tap("goodButton");
    EXPECT_EQ(votes, (std::vector{true, false, true}));
    EXPECT_EQ(look(), "Review_GoodBtnPushed 4");
    // The same column now shows another review, written by the viewer: the pushed look must be
    // gone, and the delete button appears because the account ids match.
    column.SetUp({.id = 6, .accountid = 1}, 1, {}, {}, {});
    EXPECT_EQ(look(), "Review_GoodBtn 0");
    EXPECT_TRUE(Shows("deleteButton"));
}

TEST_F(MenuWidgetsTest, MenuButtonsAndListedMembersDependOnTheKindOfArea)
{
    const auto shown = [](AreaKind area) {
        std::string numbers;
        for (int i = 0; i < int(enumMainMenuButton::max); ++i)
            if (MenuBarButton::Of(enumMainMenuButton(i)).IsShownIn(area)) numbers += std::to_string(i);
        return numbers;
    };
    master.Settings({{"FLAG_CATEGORY_MENU_ITEM", "4"}, {"FLAG_MENU_ITEM_FIELD_WAREHOUSE", "9"}});
    UserFlagModel::GetCategory(4).Update(9, 1);
    // Button 8 appears in war and enigma areas but not in plain ones; war also hides 1, 2 and 4.
    EXPECT_EQ(
        shown(AreaKind::Plain) + " " + shown(AreaKind::War) + " " + shown(AreaKind::Enigma), "0124567 05678 0145678");

    // The order of the keys differs from that of the statuses, so the expected names prove that
    // the list is sorted by status: 1, 2, 3.
    InstanceDungeonModel::Get().AccountDataList = {
        {1, {.name = "Gone", .status = 3}}, {2, {.name = "Fit", .status = 1}}, {3, {.name = "Down", .status = 2}}};
    UserInfoModel::Get().AccountId = 1;
    WarModel::Get().AllyGroupPlayerList.resize(2);
    WarModel::Get().AllyGroupPlayerList[0].AccountId = 1;
    WarModel::Get().AllyGroupPlayerList[1].RemainingBattleCount = 2;
    auto& list = Open<UIFieldMenuMemberList>();
    list.ShowMembers(FieldMember::Of(AreaKind::InstanceDungeon));
    EXPECT_EQ(Texts("nameLabel"), "Fit, Down, Gone");
    EXPECT_EQ(Texts("statusNumLabel"), "");
    list.ShowMembers(FieldMember::Of(AreaKind::War));
    EXPECT_EQ(Texts("statusNumLabel"), "2");
}

TEST_F(MenuWidgetsTest, AMenuEntryFollowsTheLastStateThatTheServerSends)
{
    MenuSettingsModel::Get().OnSetupReceiverCommon();
    SceneObject& entry = scene.Create("mail");
    auto& rule = scene.Create("menu").Add<UIMenuItemSettingsControl>().ItemList.emplace_back();
    rule.ItemRoot = &entry;
    rule.Category = enum_menuitem_category::mail;
    // Both 1 and 7 hide the entry, 0 shows it, and the last state for its category wins. The final
    // case has no state for it and follows one that hid it, so such a message must show the entry
    // again.
    const std::pair<std::vector<menu_item_struct>, bool> cases[] = {
        {{{5, 1}}, false}, {{{5, 7}}, false}, {{{5, 1}, {5, 0}}, true}, {{{5, 0}, {5, 1}}, false}, {{{4, 1}}, true}};
    for (const auto& [items, isShown] : cases) {
        Receive(A2C_update_menu{{.items = items}});
        EXPECT_EQ(entry.ActiveSelf(), isShown);
    }
}

TEST_F(MenuWidgetsTest, TheRespawnTimerDisappearsWhenItHasRunOut)
{
    ManualClock clock;
    Open<UIInstanceDungeonRespawnTimer>();
    InstanceDungeonModel::Get().OnUpdateInstanceDungeonRespawnTime(GameTime::Now().time + 61'500);
    EXPECT_TRUE(Shows("remainTimeLabel"));
    // 500 ms of the 61,500 are left after the jump, so the label has to vanish in the time that
    // follows.
    clock.Pass({61'000});
    Seconds(1.1f);
    EXPECT_FALSE(Shows("remainTimeLabel"));
}

TEST_F(MenuWidgetsTest, ADungeonsPasswordIsPassedOnUnchangedAndForgottenWhenItsWindowCloses)
{
    std::vector<std::string> tried;
    Open<UIInstanceDungeonPasswordInputWindow>().Setup([&](const std::string& password) { tried.push_back(password); });
    // Two spaces count as a password and must not be trimmed.
    Get<UIInput>("passwordInput").SetValue("  ");
    Tap("OnClickStartButton");
    Tap("OnClickClose");
    // Neither a callback nor a password is set this time: had the old ones survived, `tried` would
    // get a second entry.
    Open<UIInstanceDungeonPasswordInputWindow>();
    Tap("OnClickStartButton");
    EXPECT_EQ(DialogKey(), "DIC_INSTANCE_DUNGEON_MENU_PASSWORD_EMPTY_MESSAGE");
    EXPECT_EQ(tried, std::vector<std::string>{"  "});
}

TEST_F(MenuWidgetsTest, ASavedExteriorsNameNeedsOneToTwelveCharacters)
{
    auto& dialog = Open<UIYondelExteriorEditDescriptionDialog>();
    // 0 and 13 characters are refused, 12 are taken. The last name has 36 bytes in UTF-8, so a
    // limit on bytes would refuse it.
    for (const auto& [name, isTaken] :
        {std::pair{"", false}, {"1234567890123", false}, {"あいうえおかきくけこさし", true}}) {
        dialog.SetUp("Old", 1);
        Frames();
        Get<UIInput>("descriptionInput").SetValue(name);
        Tap("OnClickSendChangeDescription");
        EXPECT_EQ(dialog.object.ActiveSelf(), !isTaken) << name;
        if (!isTaken) Answer();
    }
}

} // namespace

} // namespace yondel
