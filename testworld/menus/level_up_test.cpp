/*
 * Plays through the ways in which a hero grows and the screens that report it. Experience items
 * are used from the character window or from an item's details, and the requests that the client
 * sends are compared with what was chosen. Other tests cover the mark on new yondel parts, the
 * queue of notices, and the result screens after a battle or a dungeon. The battle screens are
 * created directly by Make and removed by Confirm, without a real battle. Since loading, answers
 * and animations take time, the checks poll through Until or follow a fixed wait.
 */
#include "battle/battle_manager.h"
#include "battle/objects/object_kinds.h"
#include "characters/menu/character_window.h"
#include "characters/pickers/ui_character_list_window.h"
#include "core/game_time.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/details/ui_consumable_item_detail.h"
#include "menus/badges/badge_manager.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/level_up/stages/treasure_stages.h"
#include "menus/level_up/stages/ui_level_up_window.h"
#include "menus/level_up/ui_acquire_yondel_exp_window.h"
#include "menus/level_up/ui_dungeon_result_window.h"
#include "menus/level_up/ui_level_up.h"
#include "menus/notices/field_notification_model.h"
#include "menus/notices/notification_manager.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "resources/resources_manager.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/purse.h"
#include "testworld/playing.h"
#include "testworld/texts_seen.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// The tests rely on how these codes are ordered in the item table, which is not the order of their
// numbers.
constexpr std::uint64_t tonic = 2'000'610'001, elixir = 2'000'610'002, leaf = 2'000'540'013, gearbox = 21'000'540'001;

class PlayingGrowth : public Playing {
protected:
    Purse& Wallet() { return world.Piece<Purse>(); }
    // Compares the text of all shown labels of this name and polls for up to 10 seconds, so an
    // expected empty text means waiting until such labels have gone or are blank.
    bool Sees(std::string_view name, std::string_view text)
    {
        return Until([&] { return TextsSeen(*stage, name) == text; }, 10);
    }
    // The character is chosen before the tab is switched, so that the level-up page is built for
    // the right hero. The page appears some time after the window, hence the wait for it before
    // the reference is taken.
    UILevelUp& OpenPage(std::uint32_t serial)
    {
        WindowManager::CreateAndOpen<CharacterWindow>(WindowIndex::CharacterWindow, [serial](CharacterWindow& window) {
            window.ReSetActiveCharacter(serial);
            window.ToggleToLevelUpTab(true);
        });
        Until([] { return CharacterWindow::Active() && CharacterWindow::Active()->GetUILevelupView(); }, 10);
        Wait(1);
        return *Ref<UILevelUp>(CharacterWindow::Active()->GetUILevelupView());
    }
    // Loads a screen's template and places a copy below the window manager's object. The load may
    // finish later and fills the local reference through its callback, so the wait has to come
    // before the reference is used.
    template <class Stage> Stage& Make(ResourceID id)
    {
        Ref<Stage> made;
        ResourcesManager::GetInstance().DataLoad(id, [&](const auto& loaded) {
            made = UIUtility::Instantiate(&WindowManager::GetInstance()->object, Template<SceneObject>(loaded))
                       ->template Get<Stage>();
        });
        Until([&] { return bool(made); }, 10);
        return *made;
    }
    // Taps the screen's confirm button, lets its closing movement end and then deletes the object.
    // Screens from Make are not opened as windows, so the test removes them itself before it makes
    // the next one.
    void Confirm(ResultStage& result)
    {
        Tap("OnConfTap");
        EXPECT_TRUE(Until([&] { return !result.IsMove(); }, 2));
        result.DeleteThisObject();
    }
};

TEST_F(PlayingGrowth, LevelUpItemsCanBeUsedAfterARefusalAndADoubleTapUsesThemOnce)
{
    EnterField();
    const auto& sent = Watch<C2A_request_use_character_experience_item>();
    UILevelUp& page = OpenPage(corin); // Corin has 1140 of the 1900 points that the last level takes
    EXPECT_EQ(page.GetUILevelUpMaterialCell(1)->LimitCount(), 12u);
    // Both taps go to the first cell, which holds the elixirs. Corin lacks 760 points, and two
    // elixirs of 300 leave 160. The limit of the second cell therefore falls from 12, the whole
    // stock of tonics, to the 4 that still fit.
    for (int i = 0; i < 2; ++i) Tap("materialTable/OnClickIncrease");
    EXPECT_EQ(TextsSeen(*stage, "afterLevelLabel"), "18");
    EXPECT_EQ(stage->Text("tabArea/goldLabel"), "1,200");
    EXPECT_EQ(page.GetUILevelUpMaterialCell(1)->LimitCount(), 4u);
    Picture("level_up_page");

    // The purse refuses this first request, yet it counts as sent, so it is sent[0] below. The
    // chosen elixirs must survive the refusal, as the next confirmation uses them without choosing
    // again.
    Wallet().refusal = enum_result_state::error_less_item;
    Tap("tabArea/OnClickConfirm");
    EXPECT_EQ(Read(), "You lack something that this needs.");
    Wallet().refusal = 0;
    Wait(1);
    // Two direct calls leave no frame between them for the page to change. They must lead to one
    // request, which together with the refused one makes two.
    page.OnClickConfirm();
    page.OnClickConfirm();
    ASSERT_TRUE(Sees("expGot", "+ 600"));
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[1].serial, corin);
    ASSERT_EQ(sent[1].experienceitems.size(), 1u);
    EXPECT_EQ(sent[1].experienceitems[0].itemcode, elixir);
    EXPECT_EQ(sent[1].experienceitems[0].count, 2u);
    EXPECT_TRUE(TextsSeen(*stage, "afterLabel").starts_with("18, "));
    Wait(1);
    Picture("level_up_result");
    // After a success the choice is cleared, so that another confirmation can't spend the same
    // items again.
    EXPECT_EQ(page.GetUILevelUpMaterialCell(0)->CurrCount(), 0u);
    EXPECT_TRUE(Until([&] { return stage->Shows("battlePowerDiffLabel"); }, 5)) << "the hero has become stronger";
    Picture("level_up_power");
}

TEST_F(PlayingGrowth, AnExperienceItemIsUsedOnTheHeroWhomThePlayerChose)
{
    EnterField();
    const auto& sent = Watch<C2A_request_use_character_experience_item>();
    WindowManager::CreateAndOpen<&UIConsumableItemDetail::SetItem>(ItemInventoryModel::Get().FindStackItem(tonic));
    Tap("OnClickOk");
    ASSERT_TRUE(Until([] { return IfOpen<UICharacterListWindow>(); }, 10));
    constexpr std::uint64_t moneyBoost = 8'000'540'002; // an item without experience
    // A message about a boost arrives while the list of heroes is open. It doesn't come from the
    // tonic, so the list must not take it for the result of using one.
    world.area.Send(
        A2C_notify_update_boost{{{.expired_at = GameTime::Now().time + 60'000, .from_item_code = moneyBoost}}});
    Wait(1);
    EXPECT_FALSE(stage->Shows("resultDialog/message"));
    stage->Back();
    EXPECT_TRUE(Until([this] { return stage->Shows("OnClickOk"); }, 5)) << "the player has chosen nobody";
    // Two heroes in turn show that the choice is really passed on and not left over from the round
    // before.
    for (const std::uint32_t hero : {corin, maro}) {
        WindowManager::CreateAndOpen<&UIConsumableItemDetail::SetItem>(ItemInventoryModel::Get().FindStackItem(tonic));
        Tap("OnClickOk");
        // Looks the cell up afresh at each call, because the list opens with a delay and gives
        // null until then. The hero is known by serial, but the list finds its cells by the base
        // character's code.
        const auto cell = [&]() -> UICharacterListCell* {
            const auto* list = IfOpen<UICharacterListWindow>();
            const auto info = ItemInventoryModel::Get().GetCharacterFromSerial(hero);
            return list ? list->GetCharacterCell(info->BaseCharacterCode()) : nullptr;
        };
        ASSERT_TRUE(Until([&] { return cell(); }, 10));
        stage->Tap(cell()->object);
        ASSERT_TRUE(Until([&] { return stage->Shows("materialTable/OnClickIncrease"); }, 10));
        Wait(1);
        Tap("materialTable/OnClickIncrease");
        Tap("tabArea/OnClickConfirm");
        Wait(1);
        ASSERT_FALSE(sent.empty());
        // The list of requests grows from round to round, so the newest one belongs to this hero.
        EXPECT_EQ(sent.back().serial, hero);
        WindowManager::Close(WindowIndex::CharacterWindow);
        Wait(1);
    }
}

TEST_F(PlayingGrowth, ANewYondelPartIsMarkedUntilItIsSeenAndAnInterruptedNoticeIsShownAgain)
{
    EnterField();
    const auto newParts = [] { return BadgeManager::GetInstance()->NewYondelPartsCount(); };
    EXPECT_EQ(newParts(), 0);
    const std::uint32_t serial = Wallet().NewSerial();
    Wallet().Put(yondel_parts_struct{.serial = serial, .code = gearbox});
    ASSERT_TRUE(Until([&] { return newParts() == 1; }, 10));

    UIFieldMenu::StartFieldSightNotification("Greenhollow");
    FieldNotificationModel::Get().Add("What you seek can be found around here.");
    ASSERT_TRUE(Sees("labelName", "Greenhollow"));
    Wait(0.5f);
    Picture("badges_and_notices");
    // The notice fills this in when its turn comes. It may be called only after that, which the
    // wait for the empty label makes sure of. Until then the notice of battle power holds the
    // screen, and the interrupted place name must return once it is finished.
    UINotificationManager::Finish finish;
    UINotificationManager::GetInstance()->Add(
        UINotificationManager::NotificationType::BattlePower, [&](auto its) { finish = its; }, [] {});
    ASSERT_TRUE(Sees("labelName", ""));
    finish();
    EXPECT_TRUE(Sees("labelName", "Greenhollow"));

    // One part is marked as seen and a second one of the same kind is added. After leaving the
    // field and coming back, the count must be 1 and not 2: the mark belongs to a serial, not to a
    // code, and outlasts the session in the field.
    BadgeManager::CheckYondelPart(serial);
    Wallet().Put(yondel_parts_struct{.serial = Wallet().NewSerial(), .code = gearbox});
    End();
    EnterField();
    EXPECT_TRUE(BadgeManager::GetInstance()->ContainsCheckedYondelPart(serial));
    EXPECT_EQ(newParts(), 1);
}

TEST_F(PlayingGrowth, TheScreensAfterABattleShowGoldItemsAndLevelUps)
{
    EnterField();
    // The gold shown is 360, the first base value of 120 times 1.5 times 2, and the boost label
    // shows the product of the rates, 3. The second entry adds its rate but not its base of 7. The
    // experience has a rate of 1, so its boost label stays hidden.
    const BattleSpoils spoils{.gotGolds = {{.basevalue = 120, .bonusrate = 1.5f}, {.basevalue = 7, .bonusrate = 2}},
        .gotExps = {{.basevalue = 260, .bonusrate = 1}},
        .gotItems = {{tonic, 2}, {Purse::gold, 5}, {2'999'999'999, 1}, {leaf, 3}},
        .gotPartyBonusItems = {{elixir, 1}},
        .overItems = {{leaf, 1}}};
    auto& boxes = Make<UIExpTreasureGetStageWindow>(ResourceID::BattleResultExpTreasureGetStage);
    boxes.Init(&spoils);
    Wait(1);
    EXPECT_EQ(stage->Text("UIExpTreasureGetStageWindow/goldLabel"), "360");
    EXPECT_EQ(TextsSeen(*stage, "goldBoostLabel"), "× 3");
    EXPECT_FALSE(stage->Shows("expBoostLabel"));
    Picture("result_boxes");
    Confirm(boxes);

    auto& items = Make<UITreasureOpenStageWindow>(ResourceID::BattleResultTreasureOpenStage);
    items.Init(spoils.gotItems, spoils.gotPartyBonusItems, spoils.overItems);
    ASSERT_TRUE(Until([&] { return items.IsFadeInEnd(); }, 2));
    Wait(0.5f);
    EXPECT_EQ(TextsSeen(*stage, "itemNameLabel"), "Tonic of Practice, Azure Leaf, Elixir of Mastery");
    EXPECT_EQ(TextsSeen(*stage, "openMessageLabel"),
        "You got Tonic of Practice × 2.\nNo room for Azure Leaf × 3.\nParty bonus: Elixir of Mastery × 1.");
    Picture("result_items");
    Confirm(items);

    // Gives the same hero for the ids up to 6 and null for higher ones, so a full team can be
    // shown without six sets of data.
    struct Battle : BattleManager {
        Ref<PlayerBattleData> hero;
        BattleObjectData* GetBattleData(std::uint32_t id) const override { return id <= 6 ? hero.Get() : nullptr; }
    } battle;
    battle.hero = &stage->Make("{}").Add<PlayerBattleData>();
    // The real manager is kept and put back before this function ends, as the local one is
    // destroyed with it. Both level screens are initialized in between, while the local one
    // answers.
    const auto real = BattleManager::GetInstance();
    battle.hero->charaData = ItemInventoryModel::Get().GetCharacterFromSerial(corin)->Data();
    battle.hero->PlayerInformation.characterinfo.serial = corin;
    battle.hero->SetCollisionRootTransform(&FieldManager::GetInstance()->Self->CollisionRootTransform());
    auto& levels = Make<UILevelUpWindow>(ResourceID::BattleResultLevelUp);
    BattleManager::SetInstance(battle);
    // Object 9 has no battle data, so its entry must be passed over without harm. The second one
    // takes Corin from 1140 to 1325 points, which should end at level 14 with a quarter of the bar
    // filled.
    levels.Init({{.objectid = 9}, {.objectid = 1, .oldexp = 1140, .newexp = 1325}});
    auto& team = Make<UILevelUpWindow>(ResourceID::BattleResultLevelUp);
    team.Init({{.objectid = 1}, {.objectid = 2}, {.objectid = 3}, {.objectid = 4}, {.objectid = 5}, {.objectid = 6}});
    EXPECT_EQ(team.object.Below<UILevelUpCharacterGauge>().size(), 6u) << "each of a full team has a plate";
    Wait(0.5f);
    Picture("result_levels_team");
    team.DeleteThisObject();
    BattleManager::SetInstance(*real);
    Wait(1.2f);
    Picture("result_levels");
    // The gauge climbs for a while, so the final level and bar are read after it has come to rest.
    Wait(2);
    EXPECT_EQ(TextsSeen(*stage, "afterLevelLabel"), "Lv 14");
    EXPECT_NEAR(levels.object.FirstBelow<UIProgressBar>()->Value(), 0.25f, 0.001f);
    Confirm(levels);
}

TEST_F(PlayingGrowth, ADungeonsResultShowsItsFirstThreeItemsInTheOrderOfTheItemTable)
{
    EnterField();
    // Four items go in and three are shown, as leaf, tonic and elixir with 9, 4 and 1. The one
    // left out, leaf + 1, would come second if the numbers of the codes decided. The time of 3725
    // seconds splits into 3600, 120 and 5.
    WindowManager::CreateAndOpen<&UIDungeonResultWindow::SetUp>(
        2, 3725u, UIDungeonResultWindow::Items{{elixir, 1}, {leaf, 9}, {tonic, 4}, {leaf + 1, 2}});
    ASSERT_TRUE(Sees("countLabels0", "9"));
    EXPECT_EQ(stage->Text("countLabels1"), "4");
    EXPECT_EQ(stage->Text("countLabels2"), "1");
    EXPECT_EQ(stage->Text("UIDungeonResultWindow/timeLabel"), "Time: 1 h 2 min 5 s");
    Wait(1);
    Picture("dungeon_result");
}

} // namespace

} // namespace yondel
