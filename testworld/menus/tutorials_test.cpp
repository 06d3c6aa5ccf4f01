/*
 * Plays the client's tutorials against a simulated server and compares the path each one takes
 * with an expected string. A tutorial starts by a server message through Begin, by a menu key
 * through BeginOfMenu or by its own trigger; Play then repeats Step until the tutorial's window
 * closes. In the string a number is the index of a drama's part and a * is a tap on the lit
 * button, so "0 * 1 " means part 0, one tap, part 1. Watched messages show what the client told
 * the server meanwhile. A tutorial must be forgotten before it can be played again, because a seen
 * one ends at once.
 */
#include "boot/game_main_object.h"
#include "characters/menu/character_window.h"
#include "characters/pickers/character_lists.h"
#include "core/settings/game_config.h"
#include "field/field_scene.h"
#include "field/objects/data/self_player_field_data.h"
#include "input_sound/input/input_control.h"
#include "menus/campaigns/banner_errands.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/tutorials/tutorial_table.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "player/user_flag_model.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "resources/bundles/asset_bundle_path.h"
#include "resources/bundles/content_packer.h"
#include "resources/resource_store.h"
#include "resources/resources_path.h"
#include "story/ui_drama.h"
#include "testworld/battle/battle_world.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/purse.h"
#include "testworld/items/smithing_world.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/menus/tutorials_world.h"
#include "testworld/shop/shop_world.h"
#include "testworld/story/quests_world.h"
#include "testworld/yondel/facilities_world.h"
#include "testworld/yondel/yondel_playing.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/communication_waiting.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/camera.h"
#include "engine/log.h"

#include <atomic>
#include <thread>

namespace yondel {
namespace {

using Type = TutorialType;
using Key = UserFlagKey;
using enum WindowIndex;

// Fixture with the player standing in the field. It drives tutorials step by step and, after each
// one, checks that the screen has been given back to the player.
class Tutorials : public PlayingYondel {
protected:
    void SetUp() override
    {
        // Set before the field is entered; AnNpcInTheFieldStartsTutorials later taps the teacher
        // there.
        world.Piece<TutorialsWorld>().hasTeacher = true;
        EnterField();
        Wait(1);
    }
    // The listener holds a pointer to this fixture, so it must go before the fixture does.
    ~Tutorials() override { RemoveLogListener(listener); }

    static bool IsOpen(WindowIndex window) { return WindowManager::IsActiveWindow(window); }
    // Clears the flag in the client's own model, without a message from the server.
    static void Forget(std::string_view key)
    {
        UserFlagModel::GetCategory(Key::CategoryTutorial).Update(UserFlagCategory::KeyToIndex(key), 0);
    }
    /// Removes all heroes but Tove, who has what the tutorial's hero needs.
    void TakeOtherHeroes()
    {
        world.Piece<Purse>().KeepCharactersFrom(tove);
        Wait(0.5f);
    }
    static std::uint32_t CodeOf(Type type) { return 1000 + std::uint32_t(type); }
    void Begin(Type type)
    {
        // Some types have no key and therefore no flag to clear.
        if (const auto key = Tutorial::OfType(type).key; !key.empty()) Forget(key);
        world.area.Send(tutorial_start{CodeOf(type)});
        // The result is not checked, so a window that fails to open shows up in the caller's own
        // expectations.
        Until([] { return IsOpen(TutorialControl); }, 3);
    }
    // Starts the tutorial in the client alone. The server sends no tutorial_start, and the client
    // owes it no tutorial_end.
    void BeginOfMenu(std::string_view key)
    {
        Forget(key);
        TutorialManager::GetInstance()->StartMenuTutorial(key);
    }

    /// Ends dramas, taps the lit button and closes other windows. Notes the parts of the dramas in `steps`, and a * for
    /// each tap.
    void Step(std::string& steps, const std::string& pictures = {})
    {
        // A playing drama comes first, then the lit button, then windows that would block the way.
        // One call does at most one of these, so the caller has to repeat it.
        if (const auto drama = UIDrama::Instance; drama && UIDrama::IsDramaMode() && drama->PlayingCode != 0) {
            const std::pair part(drama->PlayingCode, drama->PlayingIndex);
            // A part stays on the screen for several calls and is noted once. The drama's code is
            // compared too, so part 0 of one drama followed by part 0 of another gives "0 0 ".
            if (std::exchange(lastPart, part) != part) steps += std::to_string(part.second) + " ";
            drama->OnTouch();
        } else if (stage->Shows("litButton") && !CommunicationWaiting::IsWaiting()) {
            steps += "* ";
            Wait(0.3f);
            // The picture's number is the count of taps including the one about to follow, so the
            // first picture ends in _1.
            if (!pictures.empty())
                Picture("tutorial_" + pictures + "_" + std::to_string(std::ranges::count(steps, '*')));
            stage->Tap("litButton");
        } else if (IsOpen(YondelFacilityFirstInstalledWindow)) {
            WindowManager::Close(YondelFacilityFirstInstalledWindow);
        } else {
            // Results opened by a tutorial's own action cover what comes next. They get a second
            // to appear fully before they are closed.
            for (const WindowIndex result : {LotteryResult, QuestReward}) {
                if (!IsOpen(result)) continue;
                Wait(1);
                WindowManager::Close(result);
            }
        }
    }
    /// Plays a tutorial to its end and returns its steps.
    std::string Play(WindowIndex window = TutorialControl, const std::string& pictures = {})
    {
        std::string steps;
        const auto step = [&] {
            Step(steps, pictures);
            // The end is recognised by this window alone. If it isn't open when Play starts, the
            // loop stops after a single step, so tutorials with a window of their own must pass
            // it.
            return !IsOpen(window);
        };
        // Without the reset, a tutorial played twice in a row could lose its first number if it
        // began with the part that ended the last one.
        lastPart = {};
        EXPECT_TRUE(Until(step, 120)) << steps << Dialog();
        if (IsOpen(ExpandMap)) WindowManager::Close(ExpandMap); // the player can't walk below the open map
        Wait(0.5f);
        const auto& tutorials = TutorialManager::GetInstance();
        // Whatever the tutorial locked must be free again: the player's movement, the menu
        // tutorials, the input and the waiting sign.
        EXPECT_TRUE(FieldManager::GetInstance()->Self->IsEnable);
        EXPECT_FALSE(tutorials->DisableMenuTutorial || tutorials->TutorialCharacterMenuPopup ||
                     InputControl::GetInstance()->Pause);
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        // A tutorial that gave up adds its log message to the steps, so it cannot match an
        // expected path. The exchange keeps the message out of the next Play.
        return steps + std::exchange(earlyEnd, {});
    }
    std::string Play(Type type, const std::string& pictures = {})
    {
        Begin(type);
        const std::string steps = Play(TutorialControl, pictures);
        // Expects the flag of a completed tutorial. Tests in which a tutorial breaks off call
        // Begin and the other Play instead.
        if (const auto key = Tutorial::OfType(type).key; !key.empty()) EXPECT_TRUE(TutorialManager::IsTutorialEnd(key));
        return steps;
    }

private:
    std::pair<int, int> lastPart;
    std::string earlyEnd;
    // Declared after earlyEnd, which therefore exists before the first log message can arrive. Of
    // several messages the last one counts.
    const int listener = AddLogListener([this](LogKind, std::string_view text) {
        if (const auto at = text.find("ends early"); at != text.npos) earlyEnd = text.substr(at);
    });
};

TEST_F(Tutorials, TheMapTutorialRunsOnceAndOnlyTheHighlightedControlTakesATap)
{
    const auto& ends = Watch<tutorial_end>();
    const auto& flags = Watch<C2A_request_setflag>();
    Begin(Type::Map);
    // Taps the drama directly rather than through Step, so part 0 is over and missing from the
    // string that Play returns below.
    ASSERT_TRUE(Until([this] {
        if (UIDrama::Instance) UIDrama::Instance->OnTouch();
        return stage->Shows("litButton");
    }));
    Wait(0.5f);
    EXPECT_EQ(stage->Text("messageLabel"), TextOf("DIC_TUTORIAL_MAP_10"));
    // Taps the place of the menu's button, which is not the lit one. Nothing may open, and the
    // tutorial may not end.
    TapOver("OnClickGameMenu");
    EXPECT_FALSE(IsOpen(GameMenu));
    EXPECT_TRUE(flags.empty() && ends.empty());

    EXPECT_EQ(Play(TutorialControl, "map"), "* 1 * 2 ");
    EXPECT_FALSE(IsOpen(ExpandMap));
    ASSERT_EQ(flags.size(), 1u);
    EXPECT_EQ(flags[0].index, UserFlagCategory::KeyToIndex(Key::IndexTutorialMap));
    ASSERT_EQ(ends.size(), 1u);
    EXPECT_EQ(ends[0].tutorialindex, CodeOf(Type::Map));

    // The first code belongs to a tutorial just seen, and 77 lies below the 1000 that CodeOf adds.
    // Both must be answered with an end at once, or the server would wait for it.
    for (const std::uint32_t code : {CodeOf(Type::Map), 77u}) {
        const std::size_t before = ends.size();
        world.area.Send(tutorial_start{code});
        // Waiting for a drama as well makes a wrongly started tutorial fail quickly instead of
        // using up the time.
        ASSERT_TRUE(Until([&] { return ends.size() > before || UIDrama::IsDramaMode(); }, 3));
        EXPECT_EQ(ends.back().tutorialindex, code);
    }
    // Neither of the two answers may set the flag again.
    EXPECT_EQ(flags.size(), 1u);
}

TEST_F(Tutorials, ATutorialReplacedByAnotherRestoresTheScreenAndReportsItsEndOnce)
{
    const auto& ends = Watch<tutorial_end>();
    Begin(Type::SellGold);
    // The replacement has to come while the first tutorial's drama is playing, when the menu
    // tutorials are locked.
    ASSERT_TRUE(Until([] { return UIDrama::Instance && UIDrama::Instance->PlayingCode != 0; }, 5));
    EXPECT_TRUE(TutorialManager::GetInstance()->DisableMenuTutorial);
    Begin(Type::ReviewFirst);
    EXPECT_EQ(Read(), TextOf("DIC_TUTORIAL_REVIEW_MESSAGE"));
    EXPECT_EQ(Play(), "");
    // Being replaced is not being seen, so the flag stays clear although the end is reported.
    EXPECT_FALSE(TutorialManager::IsTutorialEnd(Key::IndexTutorialSellGold));

    for (const auto key :
        {Key::IndexTutorialMenuCharaStatus, Key::IndexTutorialAnimaEnhance, Key::IndexTutorialFriend}) {
        BeginOfMenu(key);
        // The second start of a running tutorial must change nothing, which the single "0 " below
        // confirms.
        TutorialManager::GetInstance()->StartMenuTutorial(key);
        EXPECT_FALSE(FieldManager::GetInstance()->Self->IsEnable);
        EXPECT_EQ(Play(), "0 ") << key;
        EXPECT_TRUE(TutorialManager::IsTutorialEnd(key));
    }
    // One end for the replaced tutorial and one for its successor. The three menu tutorials report
    // none.
    EXPECT_EQ(ends.size(), 2u);

    BannerErrands::Follow({.eventType = EventBannerType::GuildEvent});
    ASSERT_TRUE(Until([] { return IsOpen(GuildWindow); }, 10));
    // The way to the guild through a banner must not leave the menu tutorials locked.
    EXPECT_FALSE(TutorialManager::GetInstance()->DisableMenuTutorial);
}

TEST_F(Tutorials, ATutorialThatBeginsOnTheWayIntoAnAreaIsShownThere)
{
    const auto& ends = Watch<tutorial_end>();
    Forget(Key::IndexTutorialMap);
    world.SendArea();
    // Lets the change of area get under way, so the tutorial's start arrives in the middle of it.
    Wait(0.3f);
    world.area.Send(tutorial_start{CodeOf(Type::Map)});
    ASSERT_TRUE(Until(&IsInField, 30));
    // An end at this point would mean that the tutorial was dropped instead of postponed.
    EXPECT_TRUE(ends.empty());
    ASSERT_TRUE(Until([] { return IsOpen(TutorialControl); }, 5));
    EXPECT_EQ(Play(), "0 * 1 * 2 ");
}

TEST_F(Tutorials, ATutorialThatBeginsAtTheFirstLoginOfADayWaitsUntilTheNewsHaveBeenRead)
{
    // Sets the last login to yesterday, so the next request for a bonus brings up its window.
    world.Piece<RewardsWorld>().Greet();
    Database::GetInstance().DeleteModel("LoginBonusModel"); // as on the next day, when the client is new
    Forget(Key::IndexTutorialMap);
    world.SendArea();
    ASSERT_TRUE(Until([] { return IsOpen(EventBonusWindow); }));
    world.area.Send(tutorial_start{CodeOf(Type::Map)});
    // Long enough for the tutorial to open wrongly over the bonus; once the news is gone it has
    // the same three seconds to appear.
    Wait(3);
    EXPECT_FALSE(IsOpen(TutorialControl));
    Tap("OnClickSkip");
    ASSERT_TRUE(Until(IsInField, 10));
    ASSERT_TRUE(Until([] { return IsOpen(TutorialControl); }, 3));
    EXPECT_EQ(Play(), "0 * 1 * 2 ");
}

TEST_F(Tutorials, ALessonAboutTheMenuClosesTheWindowThatCoversIt)
{
    // Covers the menu with an unrelated window before a tutorial that lights a button there.
    WindowManager::CreateAndOpen(AchievementWindow);
    Wait(1);
    Begin(Type::Kibidango);
    ASSERT_TRUE(Until([this] { return stage->Shows("litButton"); }, 5));
    EXPECT_FALSE(IsOpen(AchievementWindow));
}

TEST_F(Tutorials, ATutorialGivesWayToAnOfferAndToAStoryThatBeginMeanwhile)
{
    constexpr std::uint32_t heroesStory = 5390; // begins with a window about the episode
    const auto begin = [this] {
        Begin(Type::Map);
        // A failed ASSERT leaves just this lambda, and the test goes on after it.
        ASSERT_TRUE(Until([] { return UIDrama::Instance && UIDrama::Instance->PlayingCode != 0; }, 5));
    };
    begin();
    world.area.Send(A2C_request_quest_order_window{QuestsWorld::greeting});
    Wait(0.5f);
    Tap("OnClickSkip");
    Tap("OnClickReject");
    // The path has no 0 because part 0 is over by the time Play begins. The refused offer costs
    // the tutorial none of its taps.
    EXPECT_EQ(Play(), "* 1 * 2 ");

    Forget(Key::IndexTutorialMap);
    begin();
    world.area.Send(A2C_play_drama{{.code = heroesStory}});
    ASSERT_TRUE(Until([this] { return stage->Shows("OnClickClose"); }, 5));
    Tap("OnClickClose");
    // Step notes indexes without saying whose they are, so parts of the story and of the tutorial
    // share this string.
    EXPECT_EQ(Play(), "0 2 * 1 * 2 ");

    // The story during which the tutorial has begun goes on.
    Forget(Key::IndexTutorialMap);
    world.area.Send(A2C_play_drama{{.code = heroesStory, .index = 2}});
    ASSERT_TRUE(Until([] { return UIDrama::Instance->PlayingCode == int(heroesStory); }, 5));
    Begin(Type::Map);
    // The code changes when the tutorial's drama takes over from the story. Only then is the story
    // sent again, which makes it interrupt the tutorial.
    ASSERT_TRUE(Until([] { return UIDrama::Instance->PlayingCode != int(heroesStory); }, 5));
    Wait(0.5f);
    world.area.Send(A2C_play_drama{{.code = heroesStory}});
    ASSERT_TRUE(Until([this] { return stage->Shows("OnClickClose"); }, 5));
    Tap("OnClickClose");
    EXPECT_EQ(Play(), "0 2 * 1 * 2 ");
}

TEST_F(Tutorials, ATutorialThatABattleInterruptsIsNotMarkedAsSeen)
{
    Begin(Type::SellGold);
    // Brings the tutorial to its first lit button, so that the battle interrupts a tap that is due
    // and not a drama.
    ASSERT_TRUE(Until([this] {
        if (UIDrama::Instance) UIDrama::Instance->OnTouch();
        return stage->Shows("litButton");
    }));
    world.Piece<BattleWorld>().Begin();
    ASSERT_TRUE(Until([] { return FieldScene::IsInBattle(); }));
    Wait(0.5f);
    // Neither the tutorial's window nor its drama may remain above the battle.
    EXPECT_FALSE(IsOpen(TutorialSellGold) || UIDrama::IsDramaModeAndUIActived());
    EXPECT_FALSE(TutorialManager::IsTutorialEnd(Key::IndexTutorialSellGold));
    world.SendArea();
    ASSERT_TRUE(EntersAgain());

    Begin(Type::SellGold);
    ASSERT_TRUE(Until([this] {
        if (UIDrama::Instance) UIDrama::Instance->OnTouch();
        return stage->Shows("litButton");
    }));
    world.SendArea();
    ASSERT_TRUE(EntersAgain());
    EXPECT_FALSE(IsOpen(TutorialSellGold)) << "the tutorial must not go on in another area";

    const auto key = Key::IndexTutorialMenuCharaStatus;
    const WindowIndex explanation = *Tutorial::OfKey(key).window;
    BeginOfMenu(key);
    // Catches the short time in which the window already counts as active but has not been made
    // yet.
    ASSERT_TRUE(
        Until([&] { return WindowManager::IsActiveWindow(explanation) && !WindowManager::GetWindow(explanation); }, 3));
    WindowManager::Close(WindowTag::Field); // as a change of block does, while the window is being made
    // Leaves time for the unfinished window to appear after all and wrongly mark the tutorial as
    // seen.
    Wait(3);
    EXPECT_FALSE(TutorialManager::IsTutorialEnd(key));

    BeginOfMenu(key);
    // The same tutorial once more, this time interrupted while its drama is already playing.
    ASSERT_TRUE(Until([] { return UIDrama::Instance && UIDrama::Instance->PlayingCode != 0; }, 5));
    world.Piece<BattleWorld>().Begin();
    ASSERT_TRUE(Until([] { return FieldScene::IsInBattle(); }));
    EXPECT_FALSE(TutorialManager::IsTutorialEnd(key));
    world.SendArea();
    ASSERT_TRUE(EntersAgain());
    Forget(key); // in the small world all tutorials count as seen
    TutorialManager::GetInstance()->StartMenuTutorial(key);
    // After all the interruptions the tutorial still plays from its beginning to its end.
    EXPECT_EQ(Play(), "0 ");
    EXPECT_TRUE(TutorialManager::IsTutorialEnd(key));
}

TEST_F(Tutorials, AFirstTutorialEndsAtOnceIfTheContentLacksItsTemplateAndWithItTheGoal)
{
    ContentFiles files = world.Content();
    // The check on erase makes sure that the file was there; otherwise nothing would be missing
    // and the test would prove nothing.
    ASSERT_TRUE(files.erase("UI/Parts_Tutorial/Window/TutorialFieldMove.prefab"));
    world.content.Publish(PackContent(files));
    // Enters again after publishing, so the client works with the reduced content.
    EnterField();
    const auto& ends = Watch<tutorial_end>();
    world.area.Send(tutorial_start{CodeOf(Type::FieldMove)});
    // The end must still be reported, although there is no window in which the player could reach
    // the goal.
    EXPECT_TRUE(Until([&] { return ends.size() == 1; }, 5));
    EXPECT_FALSE(IsOpen(TutorialControl) || IsOpen(TutorialFieldMove));
}

TEST_F(Tutorials, TheFirstTutorialsEndWhenThePlayerHasWalkedAndLookedAround)
{
    const auto walk = [](Vec3 place) {
        const auto field = FieldManager::GetInstance();
        field->SendObjectMoveRequest(*field->Self, {place}, 1);
    };
    // The hint belongs to the field: it disappears below the game menu and must return when the
    // field's menu does.
    const auto expectHiddenInMenu = [this] {
        UIGameMenu::Show([](UIGameMenu&) {});
        EXPECT_TRUE(Until([this] { return !stage->Shows("messageLabel"); }, 5));
        WindowManager::ShowFieldMenu();
        EXPECT_TRUE(Until([this] { return stage->Shows("messageLabel"); }, 5));
    };
    constexpr Vec3 clearing(-0.5f, 0, 8.5f), away(0, 0, 4.5f), endOfWall(4.5f, 0, 10.5f);
    // With swiping off, a tap on the ground makes the player walk, as the first tutorial asks.
    Config::GetGameConfig().IsSwipeFieldMove = false;
    Begin(Type::FieldMove);
    Wait(0.5f);
    Picture("tutorial_move");
    EXPECT_EQ(stage->Text("messageLabel"), TextOf("DIC_TUTORIAL_TAP_FIELD_MOVE"));
    expectHiddenInMenu();
    TapAt(Camera::Main()->ToScreen(clearing));
    EXPECT_EQ(Play(), "");
    for (const Type type : {Type::FieldNpc, Type::FieldMob1}) {
        Begin(type);
        // The last tutorial ended at the goal, so the player first walks away. That walk must not
        // count as arriving; the next one, to endOfWall, does.
        walk(away);
        Wait(2);
        EXPECT_TRUE(IsOpen(TutorialControl)) << "the player was at the goal when the tutorial began";
        walk(endOfWall);
        EXPECT_EQ(Play(), "");
    }

    Begin(Type::FieldCamera);
    ASSERT_TRUE(Until([this] {
        if (UIDrama::Instance) UIDrama::Instance->OnTouch();
        return stage->Shows("messageLabel") && !IsOpen(Drama);
    }));
    Picture("tutorial_camera");
    expectHiddenInMenu();
    // While the camera is being taught, taps are rejected, and they must be accepted again once
    // the tutorial is over.
    EXPECT_FALSE(InputControl::GetInstance()->Validate(InputControl::EventType::Tapped, {}));
    stage->Down({1700, 600});
    // The finger moves by 20, 30 and 20, which makes 70 from the first touch at 1700. That is
    // still too short; the move to 1000 makes 700 and completes the tutorial.
    for (const float x : {1680.f, 1650.f, 1630.f}) stage->Move({x, 600});
    EXPECT_TRUE(IsOpen(TutorialFieldCamera)) << "the drag's length counts from the first touch";
    stage->Move({1000, 600});
    stage->Up({1000, 600});
    EXPECT_EQ(Play(), "");
    EXPECT_TRUE(InputControl::GetInstance()->Validate(InputControl::EventType::Tapped, {}));
}

TEST_F(Tutorials, LeavingTheCameraTutorialForTheTitleRestoresTheMovePad)
{
    Begin(Type::FieldCamera);
    ASSERT_TRUE(Until([] { return IsOpen(Drama); }));
    // The tutorial switches the setting off for its duration. Going to the title skips its normal
    // end, so the setting must be restored on that way too.
    EXPECT_FALSE(Config::GetGameConfig().IsSwipeFieldMove);
    GameMainObject::GoToTitle();
    ASSERT_TRUE(Until([this] { return IsTitleReady(); }));
    EXPECT_TRUE(Config::GetGameConfig().IsSwipeFieldMove);
}

TEST_F(Tutorials, AnNpcInTheFieldStartsTutorials)
{
    const auto& ends = Watch<C2A_end_play_drama>();
    Forget(Key::IndexTutorialMap);
    TapAt(Camera::Main()->ToScreen({2.2f, 1, 3}));
    ASSERT_TRUE(Until([this] { return stage->Shows("questionButtonList"); }, 20));
    Wait(0.5f);
    Picture("tutorial_teacher");
    // The first child of the line is the first answer the teacher offers.
    stage->Tap(stage->Find("lineUp").transform.Children()[0]->object);
    ASSERT_TRUE(Until([] { return IsOpen(TutorialControl); }, 10));
    // Only the end of the path is compared, since the talk with the teacher may add parts in
    // front.
    EXPECT_TRUE(Play().ends_with("0 * 1 * 2 "));
    // The server hears of the end of its own drama, not of those that the tutorial plays.
    EXPECT_EQ(ends.size(), 1u);
    EXPECT_EQ(Play(Type::WarpPoint, "warp"), "0 * 1 ");
}

TEST_F(Tutorials, TheMenuTutorialLeadsToBetterEquipmentAndALevelUp)
{
    const auto& changes = Watch<C2A_request_character_equipment>();
    const auto& meals = Watch<C2A_request_use_character_experience_item>();
    const auto& orders = Watch<C2A_request_push_equipment_product_queue>();
    TakeOtherHeroes();
    // The menu tutorial leads to this tab, whose own tutorial is part of the expected path.
    Forget(Key::IndexTutorialMenuCharaStatus); // the tab's tutorial hasn't been seen
    EXPECT_EQ(Play(Type::FieldMenu, "menu"), "0 * * * * * * * 1 * * * 2 ");
    EXPECT_EQ(changes.size(), 1u);
    EXPECT_EQ(meals.size(), 1u);

    ASSERT_TRUE(OpenEditor());
    Editor().ChangeFloorToFacilityExist(SampleSmithing::smithy);
    ASSERT_TRUE(IsFloorShown());
    Forget(Key::IndexTutorialSmithing);
    // Calls what follows the installation of a smithy, which starts the tutorial without placing
    // one.
    YondelFacilityInstallModel::Get().OnSmithingFacilityInstalled();
    EXPECT_EQ(Play(TutorialSmithing, "smith"), "0 * * * * * * * 1 ");
    ASSERT_EQ(orders.size(), 1u);
    // The ten taps before changed one piece of equipment and used one meal; the seven here place a
    // single order for a single piece.
    EXPECT_EQ(orders[0].product_queue.size(), 1u);
}

TEST_F(Tutorials, TutorialsOfItemsStaminaAndSkillsCanBePlayedToTheirEnd)
{
    const auto& uses = Watch<C2A_request_use_stackeditem>();
    EXPECT_EQ(Play(Type::Kibidango, "item"), "* * * * * * * 0 ");
    EXPECT_EQ(uses.size(), 1u);
    EXPECT_EQ(Play(Type::SellGold, "sell"), "0 * * 1 ");
    EXPECT_EQ(Play(Type::StaminaEmpty), "0 ");
    // The tutorial ends on the tab it talks about, so the player can go on from there.
    EXPECT_EQ(CharacterWindow::Active()->CurrentTab(), CharacterWindow::Tab::TeamFormation);
    EXPECT_EQ(Play(Type::SkillStrengthening), "0 ");
    EXPECT_EQ(CharacterWindow::Active()->CurrentTab(), CharacterWindow::Tab::Skill);
}

TEST_F(Tutorials, ASlowServerEndsNoTutorial)
{
    world.delay = {20'000};
    // These are the same paths as with a quick server. Step does not tap while the client waits
    // for an answer, so a delay may cost time but no step.
    EXPECT_EQ(Play(Type::Kibidango), "* * * * * * * 0 ");
    TakeOtherHeroes();
    Forget(Key::IndexTutorialMenuCharaStatus);
    EXPECT_EQ(Play(Type::FieldMenu), "0 * * * * * * * 1 * * * 2 ");
}

TEST_F(Tutorials, TutorialsOfShopsAndTheLotteryCanBePlayedToTheirEnd)
{
    const auto& bought = world.Piece<ShopWorld>().bought;
    // The 10 is the index of a part, not a number of taps.
    EXPECT_EQ(Play(Type::Shop, "shop"), "0 * * * 10 ");
    EXPECT_EQ(bought.at(ShopWorld::potion), 1u);
    WindowManager::ShowFieldMenu();
    const auto& draws = Watch<C2A_request_buy_lottery_pack>();
    // The second tutorial must be unseen as well, or the path would stop before its 0.
    Forget(Key::IndexTutorialLottery);
    EXPECT_EQ(Play(Type::LotteryFacilitySetting, "lottery"), "0 * * * * * * 0 * * * * 1 ")
        << "placing the booth begins a second tutorial";
    EXPECT_EQ(draws.size(), 1u);
}

TEST_F(Tutorials, TheTutorialOfTheFirstFacilitiesPlacesTwoFacilitiesEvenIfTheMapLoadsSlowly)
{
    // The region's map is downloaded when it is first opened, which takes a while.
    const std::string path = ResourceStore::GetAssetName(ResourcesPath::GetAreaMapPath("43")),
                      file = *AssetBundlePath::GetAssetBundleNameFromAssetName(path) + ".common";
    // Shared between the server's answer and the scene's update. The pointers are copied into
    // both, so they outlive this function if an answer comes late.
    const auto isAsked = std::make_shared<std::atomic<bool>>(), isSent = std::make_shared<std::atomic<bool>>();
    world.content.Answer(file, [=, body = PackContent(world.Content()).files.at(file)](const ServedRequest&) {
        *isAsked = true;
        // Gives up after 60000 sleeps of a millisecond, about a minute, and answers anyway, so a
        // failed test does not hang the server.
        for (int i = 0; i < 60000 && !*isSent; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return ServedAnswer{.body = body};
    });
    FieldScene::GetInstance()->UpdateAction.Add(world, [=, waited = 0.0f]() mutable {
        // Time is counted from the request on, because the sum does not grow before isAsked is
        // set. It is the scene's time, which may run differently from the sleeping thread's.
        if (*isAsked && (waited += Scene::Current().time.delta) > 20) *isSent = true;
    });
    const auto& placed = Watch<C2A_request_set_yondel_facility>();
    EXPECT_EQ(Play(Type::YondelFacility, "facility"), "0 1 * 2 * * * * * * * * 3 * * * * * 4 * * * ");
    // Shows that the map really was held back while the tutorial went on.
    EXPECT_TRUE(*isSent);
    ASSERT_EQ(placed.size(), 3u);
    const auto& [first, again, map] =
        std::tie(placed[0].facilities[0], placed[1].facilities[0], placed[2].facilities[0]);
    // The first two requests concern one facility at one place; the third is for the other
    // facility, the map.
    EXPECT_EQ(std::tie(first.serial, first.grid.x, first.grid.z), std::tie(again.serial, again.grid.x, again.grid.z));
    EXPECT_NE(map.serial, first.serial);
}

TEST_F(Tutorials, TheTutorialOfTheFirstFacilitiesResumesWithTheSecondFacilityAfterAnInterruption)
{
    const auto& placed = Watch<C2A_request_set_yondel_facility>();
    Begin(Type::YondelFacility);
    std::string steps;
    // Stops at the first request to place a facility, which leaves the tutorial half done.
    ASSERT_TRUE(Until([&] {
        Step(steps);
        return !placed.empty();
    }));
    world.SendArea();
    ASSERT_TRUE(EntersAgain());
    // Compared with the full path in the test before, part 3 and the taps around it are missing,
    // since the first facility already stands.
    EXPECT_EQ(Play(Type::YondelFacility), "0 1 * 2 * * * * * 4 * * * ");
    // One request from before the interruption and one from after it, where an uninterrupted run
    // sends three.
    EXPECT_EQ(placed.size(), 2u);
}

TEST_F(Tutorials, TheFacilityTutorialsLeadToAnUpgradeAndToTheEliteDungeons)
{
    const auto& evolutions = Watch<C2A_request_evolution>();
    // Owned before the field is entered, so the facility is there from the start.
    world.Piece<FacilitiesWorld>().Own(FacilitiesWorld::pump, yondl_facility_grid_struct{1, 2, 2, 0});
    EnterField();
    Wait(1);
    EXPECT_EQ(Play(Type::YondelFacilityLevelUp), "") << "a yondel with experience needs no tutorial";
    // Takes away the experience that made the tutorial unnecessary a moment ago.
    FieldManager::GetInstance()->Self->SetYondelExp(0);
    ASSERT_TRUE(OpenEditor());
    // moves the facility out of view
    Editor().camera->Drag({2000, 0}, static_cast<float>(Editor().floor->Extent()) / 2);
    Wait(0.5f);
    Editor().OnClickClose();
    clock.Pass({60'000}); // the facility has produced something, which the player's tap on it collects
    Wait(1);
    EXPECT_EQ(Play(Type::YondelFacilityLevelUp, "build_up"), "0 * 1 * * * * 2 ");
    ASSERT_EQ(evolutions.size(), 1u);
    // The upgrade must concern the facility that was moved out of view, so the tutorial has to
    // find it.
    EXPECT_EQ(evolutions[0].serialcode, FacilitiesWorld::pump);

    Forget(Key::IndexTutorialLumpCollect);
    TutorialManager::GetInstance()->PlayTutorialLumpCollect();
    ASSERT_TRUE(Until([] { return IsOpen(YondelFacilityDescriptionWindow); }, 5));
    Wait(1);
    const auto labels = WindowManager::GetWindow(YondelFacilityDescriptionWindow)->object.Below<UILabel>();
    EXPECT_TRUE(
        std::ranges::any_of(labels, [](const auto* label) { return label->Text().ends_with("with one tap."); }));
    Picture("tutorial_collect_all");
    WindowManager::Close(YondelFacilityDescriptionWindow);
    Wait(1);
    // The first showing marked the explanation as seen, so this call must open nothing.
    TutorialManager::GetInstance()->PlayTutorialLumpCollect();
    EXPECT_FALSE(IsOpen(YondelFacilityDescriptionWindow));

    Editor().SelectFacility(enum_yondelfacility_effect_type::world_map);
    Wait(1);
    BeginOfMenu(Key::IndexTutorialWarpFaclityLevelUp);
    EXPECT_EQ(Play(TutorialControl, "elite"), "0 * 10 * ");
    // The tutorial ends with the window of the elite dungeons open, ready for use.
    EXPECT_TRUE(IsOpen(JoinEliteDungeonWindow));
}

TEST_F(Tutorials, TutorialsOfYondelPartsAndTheYondelEditorCanBePlayedToTheirEnd)
{
    const auto& fastened = Watch<C2A_request_set_yondel_parts>();
    EXPECT_EQ(Play(Type::YondelExterior), "0 * * * * * * * * * * 1 ");
    EXPECT_EQ(fastened.size(), 1u);
    // The tutorials that follow explain the editor and need it open.
    ASSERT_TRUE(OpenEditor());
    BeginOfMenu(Key::IndexTutorialAdventureGuide);
    EXPECT_EQ(Play(), "0 * 1 * 2 * 3 4 ");
    BeginOfMenu(Key::IndexTutorialAutopilot);
    EXPECT_EQ(Play(), "0 ");
    Forget(Key::IndexTutorialBeastFloor);
    TutorialManager::GetInstance()->PlayTutorialBeastFloor();
    // This one runs in a window of its own, so Play has to watch that window.
    EXPECT_EQ(Play(TutorialBeastFloor), "0 100 ");
}

TEST_F(Tutorials, TutorialsOfEquipmentBoardsCanBePlayedToTheirEnd)
{
    EXPECT_EQ(Play(Type::EquipStrengthening, "board"), "0 * 1 * * 2 * * 3 ");
    // The player has switched the question off. The tutorial sets runes and must leave this choice
    // as it found it.
    Config::GetGameConfig().ShowSetRuneConfirmDialog = false;
    EXPECT_EQ(Play(Type::HighRarityEquipStrengthening), "0 * * 1 * * 2 ");
    EXPECT_FALSE(Config::GetGameConfig().ShowSetRuneConfirmDialog);
}

TEST_F(Tutorials, ATutorialEndsWhenTheShopRefusesItsPurchase)
{
    for (const Type type : {Type::YondelFacility, Type::YondelExterior}) {
        // Without gold the first purchase in either tutorial is refused.
        world.Piece<Purse>().Set(Purse::gold, 0);
        Begin(type);
        std::string steps;
        // Step has no case for dialogs, so the refusal stays open and ends the loop.
        ASSERT_TRUE(Until([&] {
            Step(steps);
            return !Dialog().empty();
        })) << steps;
        EXPECT_TRUE(Read().starts_with("This could not be bought"));
        EXPECT_TRUE(Until([] { return !IsOpen(TutorialControl); }, 3)) << "the player can't do anything meanwhile";
        // A sign or a pause left over from the failed purchase would lock the player out.
        EXPECT_FALSE(CommunicationWaiting::IsWaiting() || InputControl::GetInstance()->Pause);
        WindowManager::ShowFieldMenu();
        Wait(1);
    }
}

TEST_F(Tutorials, ATutorialEndsWhenItsWindowNeverOpens)
{
    Forget(Key::IndexTutorialHighRarityEquipStrengthening);
    Begin(Type::HighRarityEquipStrengthening);
    // The log message stands at the very start, so there was no part and no tap before it.
    // Play(Type) would not fit here, as it expects the tutorial to be seen.
    EXPECT_TRUE(Play().starts_with("ends early"));
    EXPECT_FALSE(TutorialManager::IsTutorialEnd(Key::IndexTutorialHighRarityEquipStrengthening));
}

TEST_F(Tutorials, ATutorialFollowsAFacilitysMenuThatIsOpenedAnew)
{
    TakeOtherHeroes(); // so that the smith makes equipment for Tove
    ASSERT_TRUE(OpenEditor());
    Editor().ChangeFloorToFacilityExist(SampleSmithing::smithy);
    ASSERT_TRUE(IsFloorShown());
    Forget(Key::IndexTutorialSmithing);
    YondelFacilityInstallModel::Get().OnSmithingFacilityInstalled();
    // Goes on to the first lit button, so that the menu is replaced exactly while the tutorial
    // points into it.
    ASSERT_TRUE(Until([this] {
        if (UIDrama::Instance) UIDrama::Instance->OnTouch();
        return stage->Shows("litButton");
    }));
    // While something is being built up, each change of the inventory opens the menu anew.
    world.Piece<Purse>().Put(
        item_struct{.serial = 9000, .itemcode = 22'000'470'101, .count = 1, .evolution_expird_at = 2'000'000'000'000});
    Wait(1);
    // All seven taps of the undisturbed path are still to come and reach the new menu.
    EXPECT_EQ(Play(TutorialSmithing), "* * * * * * * 1 ");
}

TEST_F(Tutorials, TheSmithsTutorialOrdersNothingWithoutMaterials)
{
    const auto& orders = Watch<C2A_request_push_equipment_product_queue>();
    for (const auto material : {SampleSmithing::tin, SampleSmithing::steel}) world.Piece<Purse>().Set(material, 0);
    TakeOtherHeroes(); // so that the smith makes equipment for Tove
    ASSERT_TRUE(OpenEditor());
    Editor().ChangeFloorToFacilityExist(SampleSmithing::smithy);
    ASSERT_TRUE(IsFloorShown());
    Forget(Key::IndexTutorialSmithing);
    YondelFacilityInstallModel::Get().OnSmithingFacilityInstalled();
    // After four taps the tutorial turns to part 2 instead of going on to the order and part 1.
    EXPECT_EQ(Play(TutorialSmithing), "0 * * * * 2 ");
    EXPECT_TRUE(orders.empty());
}

TEST_F(Tutorials, TheTutorialOfEvolutionCanBePlayedToItsEnd)
{
    world.Piece<Purse>().KeepCharactersFrom(traveller);
    Wait(0.5f);
    // The tutorial takes its hero from this field, here the first in the inventory.
    UIFieldMenu::Current()->EvolutionLevelChara = Inventory().CharacterInventoryInfoDic().begin()->second;
    // Two zeros in a row come from two different dramas, each at its part 0.
    EXPECT_EQ(Play(Type::evolutionLevel), "0 0 * * ");
}

TEST_F(Tutorials, TheTutorialOfEvolutionEvolvesNoOtherHeroIfAFilterHidesItsOwn)
{
    const auto& evolutions = Watch<C2A_request_evolution>();
    world.Piece<Purse>().KeepCharactersFrom(traveller);
    Wait(0.5f);
    constexpr std::int32_t attackers = 2; // Brenna, but not Corin
    CharacterFilter().RoleFilter = attackers;
    // Chooses the hero that the filter set above hides from the list.
    UIFieldMenu::Current()->EvolutionLevelChara = Inventory().GetCharacterFromSerial(corin);
    // Without its hero the tutorial ends before its two taps, instead of lighting the hero that
    // the filter leaves.
    EXPECT_EQ(Play(Type::evolutionLevel), "0 0 ");
    EXPECT_TRUE(evolutions.empty());
}

TEST_F(Tutorials, TutorialsOfQuestsAndStoriesCanBePlayedToTheirEnd)
{
    EXPECT_EQ(Play(Type::QuestAuto), "* ");
    Wait(2);

    const auto& ends = Watch<C2A_end_play_drama>();
    const auto& bounties = Watch<C2A_request_story_quest_bounty>();
    Forget(Key::IndexTutorialStoryQuestReward);
    constexpr std::uint32_t endOfStory = 5202;
    world.area.Send(A2C_play_drama{{.code = endOfStory}});
    // The story is tapped through until its end starts the tutorial by itself.
    ASSERT_TRUE(Until([] {
        if (UIDrama::Instance) UIDrama::Instance->OnTouch();
        return IsOpen(TutorialControl);
    }));
    // Parts of the story may still come first, so only the end of the path is compared.
    EXPECT_TRUE(Play(TutorialControl, "story").ends_with("0 * * 1 "));
    EXPECT_EQ(bounties.size(), 1u);
    EXPECT_EQ(ends.size(), 1u) << "the server is told that its drama has ended";
    EXPECT_FALSE(UIDrama::IsDramaMode());

    int ended = 0;
    Forget(Key::IndexTutorialReproductionEvent);
    // The first round plays the tutorial and gets its callback. In the second it has been seen, so
    // the wait runs its full five seconds and `ended` stays at 1.
    for (int i = 0; i < 2; ++i) {
        TutorialManager::GetInstance()->PlayTutorialReproductionEvent([&] { ++ended; });
        Until(
            [&] {
                if (UIDrama::Instance) UIDrama::Instance->OnTouch();
                return ended > i;
            },
            5);
    }
    EXPECT_EQ(ended, 1) << "the callback is not called for a tutorial that has been seen";
    EXPECT_FALSE(IsOpen(Drama));
}

TEST_F(Tutorials, AUserFlagShowsOrHidesAnObject)
{
    // Sends the flag as the server does, so the objects have to react to the message and not to a
    // direct change in the model.
    const auto set = [this](std::int64_t value) {
        world.area.Send(A2C_request_flag{.flagcategory = UserFlagModel::KeyToCategory(Key::CategoryTutorial),
            .flags = {{.index = UserFlagCategory::KeyToIndex(Key::IndexTutorialMap), .value = value}}});
        Wait(0.3f);
    };
    // Builds a parent whose component controls the child called target, and returns that child.
    // The options are inserted into the component and begin with a comma when there are any.
    const auto make = [this](const std::string& options) -> SceneObject& {
        return stage
            ->Make(R"({ "components": [ { "type": "UIFlagObject", "flagCategoryKey": "FLAG_CATEGORY_TUTORIAL",
            "flagIndexKey": "FLAG_TUTORIAL_MAP", "flagTarget": "#target")" +
                   options + R"( } ], "children": [ { "id": "target" } ] })")
            .transform.Children()[0]
            ->object;
    };
    set(0);
    // The first uses the defaults and hides by scale. The second switches its target on and off,
    // and in the opposite sense.
    const SceneObject &shrinking = make(""), &switched = make(R"(, "disableOnScale": false, "reversibleFlags": false)");
    const auto seen = [&] { return std::pair(shrinking.transform.LocalScale().x, switched.ActiveSelf()); };
    // With the flag at 0 the first is shown at full scale and the second is off; a value of 1
    // turns both around.
    EXPECT_EQ(seen(), std::pair(1.0f, false));
    set(1);
    EXPECT_EQ(seen(), std::pair(0.0f, true));
}

} // namespace
} // namespace yondel
