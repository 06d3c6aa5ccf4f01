/*
 * Plays through the enigma mode as a player would, from the menu and its side windows to the
 * stage, its battles and the way out, against a server simulated by EnigmaWorld. A test sets up
 * the world's state, presses buttons or calls the client's model, waits for the client to settle,
 * and then compares the labels on screen, the model's state or the requests that were sent. The
 * numbers expected here come from the state and formulas of EnigmaWorld, so a change there shows
 * up as a different text here. Tests that enter a stage usually call HaveTeam() before the start
 * button is pressed.
 */
#include "battle/formations/battle_formation_model.h"
#include "boot/avatar/ui_avatar_component.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "modes/enigma/enigma_manager.h"
#include "modes/enigma_model.h"
#include "player/user_info_model.h"
#include "protocol/social.h"
#include "testworld/items/purse.h"
#include "testworld/modes/enigma_world.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/social/guild_world.h"
#include "testworld/social/party_world.h"
#include "testworld/story/scenes_world.h"

#include "engine/ui/ui_button.h"

namespace yondel {

namespace {

using enum WindowIndex;
// The team for an enigma is formed in the general CharacterWindow, which is why the editor has no
// enigma window of its own.
constexpr auto menu = EnigmaMenuWindow, history = EnigmaMenuHistory, editor = WindowIndex::CharacterWindow;

class EnigmaTest : public PlayingMode {
protected:
    EnigmaWorld& Campaign() { return world.Piece<EnigmaWorld>(); }
    static EnigmaModel& Model() { return EnigmaModel::Get(); }
    // ASSERT_TRUE returns only from the function it stands in, so after a failure here the calling
    // test still goes on with its next line. It also requires that this helper returns void.
    void OpenMenu()
    {
        Model().OpenEnigmaTopMenu();
        ASSERT_TRUE(Opens(menu));
        ASSERT_TRUE(Shows("startButton"));
    }
    /// Presses a button on the page of the first stage, which is shown.
    void PressOnPage(std::string_view name)
    {
        // Each stage's page can hold a button of the same name, so the search may find several.
        // The leftmost one belongs to the first stage. At least one must be found, since the
        // result is dereferenced at once.
        const auto buttons = Seen(menu, name);
        stage->Tap(
            **std::ranges::min_element(buttons, {}, [](SceneObject* one) { return one->transform.Position().x; }));
        Wait(0.8f);
    }
    // Needs HaveTeam() beforehand. With an empty formation the same button leads to the team
    // editor, as the test of the player without a team shows.
    void Enter()
    {
        OpenMenu();
        PressOnPage("OnClickStartButton");
        ASSERT_TRUE(Until([] { return Model().IsNowEnigmaMode() && IsInField(); }, 30));
    }
    // Copies the formation that the client's model would use into the world, which returns it when
    // the client asks for the saved one. It may run before or after the menu is opened, but must
    // come before the start.
    void HaveTeam() { Campaign().formation = Model().GetFormation().GetBattleFormationStructs(); }
    static float Gauge(WindowIndex window)
    {
        return Seen(window, "bossHpBar").at(0)->FirstBelow<UIProgressBar>()->Value();
    }
    // Counts the text rows the history window shows at the moment, so it grows while the history
    // is being played.
    static std::size_t LogLength() { return Seen(history, "textLabel").size(); }
};

TEST_F(EnigmaTest, TheMenuShowsTheStagesAndLeadsToRankingsRewardsEnemiesAndTheBoard)
{
    world.Piece<GuildWorld>().Join(GuildWorld::lanterns, GuildWorld::self);
    Tap("OnClickGameMenu");
    Wait(1);
    Tap("OnClickGuild");
    ASSERT_TRUE(Opens(GuildWindow));
    Tap("OnClickEnigma");
    ASSERT_TRUE(Opens(menu) && Shows("startButton"));
    EXPECT_FALSE(IsOpen(GuildWindow));
    Wait(1);
    EXPECT_EQ(Texts(menu, "titleLabel"), "Enigma: Season of Mists");
    EXPECT_EQ(Texts(menu, "startButtonLabel"), "Enter, Not open yet");
    // The world reports 2 of 3 fallen for a guild with a history, which is 66.666... percent.
    // Comparing only the beginning leaves the further digits open.
    EXPECT_TRUE(Texts(menu, "progressRateLabel").starts_with("66.66"));
    Picture("enigma_menu");

    Press(menu, "OnClickRankingButton");
    ASSERT_TRUE(Opens(EnigmaRankingWindow));
    EXPECT_EQ(Texts(EnigmaRankingWindow, "detailLabel", 3), "▲, −, ▼");
    Picture("enigma_ranking");
    stage->Tap("rankingTab2");
    Wait(0.5f);
    EXPECT_EQ(Texts(EnigmaRankingWindow, "nameLabel", 3), "Ilse, Maro, Odo");
    Press(EnigmaRankingWindow, "OnClickClose");

    Press(menu, "OnClickRewardButton");
    ASSERT_TRUE(Opens(EnigmaRewardWindow));
    EXPECT_EQ(Texts(EnigmaRewardWindow, "stepLabel"), "No. 1, No. 2 to 10, No. 11 to 50");
    Press(EnigmaRewardWindow, "guildScoreToggle");
    EXPECT_EQ(Texts(EnigmaRewardWindow, "stepLabel"), "10000 points, 5000 points, 1000 points");
    // The guild's score is 6200, which reaches the steps of 1000 and 5000 points but not the one
    // of 10000.
    EXPECT_EQ(Seen(EnigmaRewardWindow, "clearedSymbol").size(), 2u);
    Picture("enigma_rewards");
    Press(EnigmaRewardWindow, "OnClickClose");

    world.Piece<Purse>().Give(ItemInventoryModel::GetCurrencyCode(enum_pointitem_type::enigma), 50);
    Press(menu, "OnClickShopButton");
    ASSERT_TRUE(Opens(ShopWindow));
    Press(ShopWindow, "OnClickBuyItem");
    Picture("enigma_shop");
    Tap("OnClickBuyItemButton");
    EXPECT_NE(Read().find("Stamina Potion"), std::string::npos);
    Press(ShopWindow, "OnClickClose");
    ASSERT_TRUE(Opens(menu));
    // Of the 50 points given above, 30 are left after a purchase for 20.
    EXPECT_EQ(Texts(menu, "pointLabel"), "30");

    PressOnPage("OnClickEnemyInformationButton");
    ASSERT_TRUE(Opens(EnigmaEnemyInformationWindow));
    EXPECT_EQ(Texts(EnigmaEnemyInformationWindow, "nameLabel"), "Heart of the Mist");
    Press(EnigmaEnemyInformationWindow, "OnClickButton", 1);
    EXPECT_EQ(Texts(EnigmaEnemyInformationWindow, "nameLabel"), "Orchard Warden");
    Picture("enigma_enemies");
    Press(EnigmaEnemyInformationWindow, "OnClickClose");

    // The handler holds its own share of the list, so the list exists for as long as the handler
    // does, even past the end of this function.
    const auto isNew = std::make_shared<std::vector<bool>>();
    Model().OnUpdateEnigmaBoardNewMessage.Add(world, [isNew](bool news) { isNew->push_back(news); });
    Model().UpdateLatestBoardMessageTime();
    Wait(1);
    Press(menu, "OnClickBoardButton");
    ASSERT_TRUE(Opens(EnigmaBoard));
    Picture("enigma_board");
    Press(EnigmaBoard, "OnClickClose");
    // The same check is made twice, with a visit to the board in between. The first must report
    // news and the second none, which gives the expected true, false.
    Model().UpdateLatestBoardMessageTime();
    Wait(1);
    EXPECT_EQ(*isNew, (std::vector{true, false}));

    // No team has been set up in this test, so the refusal has to appear without one, and the mode
    // must stay off.
    Campaign().refusal = enum_result_state::error_enigma_already_closed;
    PressOnPage("OnClickStartButton");
    EXPECT_EQ(Read(), "This enigma has been cleared already.");
    EXPECT_FALSE(Model().IsNowEnigmaMode());
    Wait(2);
    Press(menu, "OnClickClose");
    EXPECT_TRUE(Opens(GuildWindow));
}

TEST_F(EnigmaTest, AGuildThatThePlayerHasFoundedBeginsWithoutPointsChestsAndHistory)
{
    // The new guild fails the conditions in EnigmaWorld::HasHistory(), so score, progress and
    // chests all begin at nothing and the history button is disabled.
    Sender().Send(C2A_request_guild_create{.guildname = "Leaflings"});
    OpenMenu();
    EXPECT_TRUE(Texts(menu, "progressRateLabel").starts_with("0"));
    Press(menu, "OnClickRewardButton");
    ASSERT_TRUE(Opens(EnigmaRewardWindow));
    const auto standing = [] {
        return Texts(EnigmaRewardWindow, "guildScoreLabel") + "; " +
               Texts(EnigmaRewardWindow, "treasureCountLabelList");
    };
    EXPECT_EQ(standing(), "0; ×0, ×0, ×0");
    Picture("enigma_rewards_of_new_guild");
    Press(EnigmaRewardWindow, "OnClickClose");
    EXPECT_FALSE(stage->Get<UIButton>("historyButton").Enabled());

    HaveTeam();
    PressOnPage("OnClickStartButton");
    ASSERT_TRUE(Until([] { return Model().IsNowEnigmaMode() && IsInField(); }, 30));
    // With 1 as the number of battles, a single blow takes all of the warden's 1000 health. That
    // fulfils its order as well, and the base score of a new guild is 0.
    Campaign().Hurt(EnigmaWorld::warden, 1);
    EXPECT_EQ(Campaign().Stage().enigma_info.score, 400u) << "100 for the battle, 300 for the order";
}

TEST_F(EnigmaTest, AStagesHistoryCanBeFilteredByPlayerAndPlayedAutomatically)
{
    OpenMenu();
    // IsSawHistory answers true as long as step 12 has yet to be seen, and false once the history
    // window has been opened.
    EXPECT_TRUE(Model().history.IsSawHistory(EnigmaWorld::orchard, 12));
    PressOnPage("OnShowEventHistory");
    ASSERT_TRUE(Opens(history));
    EXPECT_FALSE(Model().history.IsSawHistory(EnigmaWorld::orchard, 12));
    EXPECT_EQ(LogLength(), 10u); // steps 3 to 12
    Picture("enigma_history");
    Press(history, "OnClickOldestHistory");
    EXPECT_EQ(LogLength(), 2u);
    Press(history, "OnClickNextHistory");
    EXPECT_EQ(LogLength(), 3u);

    Press(history, "OnClickSelectAccount");
    EXPECT_EQ(Texts(history, "accountNameLabel"), "All players, Corin, Ilse");
    // Index 1 picks the second entry of the list, Corin, after the entry for all players.
    Press(history, "OnClickSelectButton", 1);
    EXPECT_EQ(Texts(history, "nameLabel", 2), "Corin, Corin");
    Press(history, "OnClickAutoPlay");
    Tap("OnClickStopAutoPlay");
    Wait(0.5f);
    // Playback must stand still for two seconds after the stop. The later check for fewer than 6
    // rows proves that it was interrupted and had not simply run out of steps.
    const std::size_t stoppedAt = LogLength();
    Wait(2);
    EXPECT_EQ(LogLength(), stoppedAt);
    EXPECT_LT(stoppedAt, 6u);
    Press(history, "OnClickAutoPlayContinue");
    EXPECT_TRUE(Until([] { return !Seen(history, "OnClickAutoPlay").empty(); }, 15));
    // The allies take the 12 steps in turn, so Corin has the odd ones: 1, 3, 5, 7, 9 and 11.
    EXPECT_EQ(LogLength(), 6u);
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
}

TEST_F(EnigmaTest, OpeningTheMenuFirstShowsANewSeasonResult)
{
    // The flag is set directly in the client's model, without a new area start from the server.
    // Showing the result must clear it again, or the result would come back at the next opening.
    UserInfoModel::Get().IsExsistNewEnigmaResult = true;
    Model().OpenEnigmaTopMenu();
    ASSERT_TRUE(Shows("OnClickResultDetail", 30));
    Tap("OnClickResultDetail");
    Wait(0.5f);
    EXPECT_EQ(Texts(EnigmaSeasonResultWindow, "totalDestroyCountLabel"), "Enigmas destroyed: 38");
    EXPECT_EQ(Texts(EnigmaSeasonResultWindow, "guildScoreLabel"), "6200");
    EXPECT_FALSE(UserInfoModel::Get().IsExsistNewEnigmaResult);
    Picture("enigma_result");
}

TEST_F(EnigmaTest, APlayerWithoutATeamFormsOneWithinTheSeasonsLimitOfHeroes)
{
    // Watch() gives a reference to a list that grows as requests are sent, so it is taken before
    // the action and read after it.
    const auto& saved = Watch<C2A_request_update_enigma_formation>();
    // Six other heroes have already fought at the spire. Together they use up the season's limit,
    // so that a team of new heroes is refused.
    for (std::uint32_t serial = 9001; serial <= 9006; ++serial)
        Campaign().used.push_back({serial, EnigmaWorld::spire, 1, 1, 5});
    OpenMenu();
    PressOnPage("OnClickStartButton");
    ASSERT_TRUE(Shows("OnClickSally", 30));
    Wait(3);
    Picture("enigma_team");
    Tap("OnClickSally");
    EXPECT_EQ(Read(), "Too many different heroes would fight in this season.");
    Tap("OnClickBack");
    Wait(1);
    EXPECT_NE(Dialog().find("The Sunken Orchard"), std::string::npos);
    // Answering NO keeps the editor open, and nothing may have been saved up to this point.
    stage->Tap("CommonDialog/foot/buttons/NO");
    EXPECT_TRUE(saved.empty() && IsOpen(editor));

    // The world sends its used heroes only in answers about the formation. Emptying the list
    // therefore needs a step that makes the client ask again, and time for the reply, before Sally
    // is tapped.
    Campaign().used.clear();
    Model().OnInitializeAreaImmediatelyFollowing();
    Wait(1);
    Tap("OnClickSally");
    ASSERT_TRUE(Until([] { return !Model().IsEmptyBattleFormation(); }, 10));
    EXPECT_FALSE(IsOpen(editor));
    EXPECT_EQ(Model().GetFormation().GetActiveFormation()->LeaderSerial, BattleFormationModel::Get().LeaderSerial());
    EXPECT_LE(Model().GetFormation().GetActiveFormation()->FilledSlotCount(), 3u);
}

TEST_F(EnigmaTest, AnEnigmaStageShowsBossHealthAndObjectivesAndCanBeLeft)
{
    HaveTeam();
    Enter();
    EXPECT_FALSE(IsOpen(menu) || IsOpen(editor));
    ASSERT_TRUE(Shows("orderTitleLabel"));
    EXPECT_EQ(Texts(FieldMenu, "orderTitleLabel"), "Fell the warden");
    Wait(3);
    Picture("enigma_field");
    Tap("OnClickFeed");
    ASSERT_TRUE(Opens(EnigmaOrderListWindow));
    // The world sends the warden's order first, but this window lists the core's first. Activating
    // the first entry therefore changes the order shown in the field.
    EXPECT_EQ(Texts(EnigmaOrderListWindow, "orderTitleLabel"), "Break the core, Fell the warden");
    EXPECT_EQ(Texts(EnigmaOrderListWindow, "passiveTitleLabel"), "Enemies lose");
    Picture("enigma_orders");
    Press(EnigmaOrderListWindow, "OnClickActivate");
    EXPECT_EQ(Texts(FieldMenu, "orderTitleLabel"), "Break the core");

    // One blow each leaves both bosses at half: 2000 of 4000 for the core and 500 of 1000 for the
    // warden. Whichever bar comes first, the gauge reads 0.5.
    Campaign().Hurt(EnigmaWorld::core);
    Campaign().Hurt(EnigmaWorld::warden);
    Tap("OnClickDetail");
    ASSERT_TRUE(Opens(EnigmaFieldDetailWindow));
    EXPECT_EQ(Gauge(EnigmaFieldDetailWindow), 0.5f);
    EXPECT_EQ(Texts(EnigmaFieldDetailWindow, "nameLabel"), "Mira, Corin, Ilse");
    // Three names but two players: Mira and Corin are in the stage, while Ilse is listed only as a
    // further guild member.
    EXPECT_EQ(Texts(EnigmaFieldDetailWindow, "allyCountLabel"), "Players: 2");
    Picture("enigma_detail");
    Press(EnigmaFieldDetailWindow, "OnClickClose");
    Tap("frameButton");
    ASSERT_TRUE(Opens(ExpandMap));
    EXPECT_EQ(Gauge(ExpandMap), 0.5f);
    Press(ExpandMap, "OnClickShowEnigmaBossBuff");
    // The armour is still listed because the warden, whose fall removes it, has health left.
    EXPECT_EQ(Texts(ExpandMap, "buffNameLabel"), "Mist Armour");
    Picture("enigma_map");
    WindowManager::Close(ExpandMap);

    // The second blow brings the core to 0, which clears the stage although the warden still
    // stands. The field then goes back to the order that remains open.
    Campaign().Hurt(EnigmaWorld::core);
    ASSERT_TRUE(Shows("enigmaScoreLabel"));
    ASSERT_TRUE(Until([] { return IsOpen(InstanceDungeonNotificationWindow); }, 10));
    Wait(1);
    EXPECT_EQ(Texts(InstanceDungeonNotificationWindow, "messageLabel"), "Order fulfilled: Break the core");
    EXPECT_EQ(Texts(FieldMenu, "orderTitleLabel"), "Fell the warden");
    EXPECT_TRUE(Model().IsCleared() && stage->Shows("enigmaForceExitRemainingTime"));
    Picture("enigma_cleared");
    Tap("OnClickGameMenu");
    ASSERT_TRUE(Opens(YondelCharacterWindow)); // shows the player's avatar, since a yondel can't be changed here
    EXPECT_TRUE(WindowManager::GetWindow(YondelCharacterWindow)->object.FirstBelow<UIAvatarComponent>()->Model());
    Picture("enigma_game_menu");
    WindowManager::Close(GameMenu);
    FieldManager::ExitSpecialArea();
    Tap("CommonDialog/foot/buttons/YES");
    EXPECT_TRUE(Until([] { return !Model().IsNowEnigmaMode() && IsInField(); }, 30));
    // No scene for the breaking core is published in this test, so leaving must not mark one as
    // playing.
    EXPECT_FALSE(Model().IsPlayingCoreBrokenCutScene());
}

// Runs the same fixture with story scenes configured. The settings have to be published before the
// field is entered, so the usual SetUp() is left empty and each test calls
// EnterFieldWithSceneFor() first.
class EnigmaScenesTest : public EnigmaTest {
protected:
    void SetUp() override {}
    void EnterFieldWithSceneFor(const std::string& setting, std::uint64_t scene = ScenesWorld::nightWatch)
    {
        world.PublishContent(setting, std::to_string(scene));
        EnterField();
        HaveTeam();
    }
    // The parameter hides the window constant of the same name: here it is the name of the scene's
    // own menu, under which the skip button lies.
    void Skip(const std::string& menu = "UIEventSceneMenu")
    {
        Tap(menu + "/OnClickSkip");
        Tap("CommonDialog/foot/buttons/YES");
    }
};

TEST_F(EnigmaTest, ADoubleTapSendsOnlyOneStartRequest)
{
    HaveTeam();
    const auto& starts = Watch<C2A_request_enigma_start>();
    OpenMenu();
    // PressOnPage() would wait after the tap. The button is kept instead, so that the second tap
    // follows at once, before the answer can arrive.
    SceneObject& start = *Seen(menu, "OnClickStartButton").front();
    stage->Tap(start);
    EXPECT_THROW(stage->Tap(start), Error) << "the waiting indicator covers the button";
    ASSERT_TRUE(Until([] { return Model().IsNowEnigmaMode() && IsInField(); }, 30));
    EXPECT_EQ(starts.size(), 1u);
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
}

TEST_F(EnigmaTest, APlayerDecidesWhetherToLeaveTheirPartyForAnEnigma)
{
    PartyWorld& parties = world.Piece<PartyWorld>();
    ASSERT_TRUE(parties.Join(PartyWorld::travellersParty, PartyWorld::self));
    HaveTeam();
    OpenMenu();
    for (const std::string answer : {"NO", "YES"}) {
        // In the second round this also checks that answering NO in the first round left the party
        // as it was.
        EXPECT_NE(parties.PartyOf(PartyWorld::self).id, 0u);
        PressOnPage("OnClickStartButton");
        EXPECT_EQ(Dialog(), "You will leave your party. Go on?");
        stage->Tap("CommonDialog/foot/buttons/" + answer);
        Wait(1);
    }
    ASSERT_TRUE(Until([] { return Model().IsNowEnigmaMode() && IsInField(); }, 30));
    EXPECT_EQ(parties.PartyOf(PartyWorld::self).id, 0u);
}

TEST_F(EnigmaScenesTest, TheStartIsRequestedAfterTheEntrySceneAndARefusalLeadsBackToTheField)
{
    // a scene that ends behind the loading screen
    EnterFieldWithSceneFor("ENIGMA_PLAY_ALLY_PRODUCT_ID", ScenesWorld::turnipThief);
    const auto& starts = Watch<C2A_request_enigma_start>();
    Campaign().refusal = enum_result_state::error_invalid;
    std::size_t asked = 0;
    // The first round meets a refusal from the server. The Ignore() at the end of that round
    // silences the server, so the second round ends in the general communication error.
    for (const std::string& notice : {std::string("You can't enter this enigma."), TextOf("DIC_ERROR_COMMUNICATION")}) {
        EnigmaManager::GetInstance()->RequestEnigmaStart(EnigmaWorld::orchard);
        ASSERT_TRUE(Shows("UICutsceneMenu"));
        // While the scene plays, the count must still be that of the previous rounds. The request
        // may go out only after the skip.
        EXPECT_EQ(starts.size(), asked);
        Skip("UICutsceneMenu");
        EXPECT_EQ(Read(), notice);
        EXPECT_EQ(starts.size(), ++asked);
        // Opening and closing the game menu shows that the field can be used again after the
        // refusal.
        Tap("OnClickGameMenu");
        WindowManager::Close(GameMenu);
        world.Ignore<C2A_request_enigma_start>(); // the server doesn't answer
    }
}

TEST_F(EnigmaScenesTest, TheSceneOfTheBreakingCorePlaysOnlyOnTheFirstExitFromAClearedStage)
{
    EnterFieldWithSceneFor("ENIGMA_PLAY_CORE_BROKEN_PRODUCT_ID");
    const auto& exits = Watch<C2A_request_enigma_exit_area>();
    // Without an answer the client stays where it is, so that a second exit can be requested from
    // the same stage.
    world.Ignore<C2A_request_enigma_exit_area>();
    // The model is told directly that it is in a stage. A clear_extend_time other than 0 marks
    // that stage as cleared, which the scene depends on.
    Model().OnInitializeEnigmaArea({.time_info = {.clear_extend_time = 1}, .enigma_info = {EnigmaWorld::orchard}}, {});
    EnigmaManager::GetInstance()->RequestEnigmaExit();
    ASSERT_TRUE(Shows("UIEventSceneMenu"));
    EXPECT_TRUE(exits.empty() && Model().IsPlayingCoreBrokenCutScene());
    Skip();
    ASSERT_TRUE(Until([&] { return exits.size() == 1; }, 20));
    // The scene has been played by now, so this exit must send its request without another one.
    EnigmaManager::GetInstance()->RequestEnigmaExit();
    EXPECT_FALSE(Model().IsPlayingCoreBrokenCutScene());
    EXPECT_TRUE(Until([&] { return exits.size() == 2; }, 5));
}

TEST_F(EnigmaTest, ABattleMessageThatIncludesAnEnigmaStageStartsTheEnigmaMode)
{
    HaveTeam();
    const A2C_battle_initialize battle = world.Piece<BattleWorld>().Start();
    // Takes the parts of an ordinary battle start and adds the stage. No start request comes
    // before it, so the message alone has to switch the mode on.
    world.area.Send(A2C_battle_enigma_initialize{
        battle.battle_base, battle.selfplayer, battle.join_info, world.lastArea.areas, Campaign().Stage()});
    ASSERT_TRUE(BattleBegins());
    EXPECT_TRUE(Model().IsNowEnigmaMode());
    // The stage carries one order for each of its two bosses.
    EXPECT_EQ(Model().EnigmaOrderList().size(), 2u);
}

} // namespace

} // namespace yondel
