/*
 * Plays whole duels through the client's own interface: the tests press, drag and tap on a stage
 * while a simulated world answers the messages. A typical test takes its message watches,
 * connects, waits for the battle window, acts, and then compares the sent messages, the shared
 * battle state in the colosseum manager and the texts on screen. Watches are references to lists
 * that grow as the client sends, so they are read again after an action. Since answers take time
 * to arrive, a test waits for a condition before it relies on the state behind it. Fields of the
 * duel world such as the team, a card's cost or a refusal steer how the server behaves.
 */
#include "battle/conditions/condition_controller.h"
#include "boot/yondel_scene_manager.h"
#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/battle/colosseum_camera_control.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/colosseum_model.h"
#include "colosseum/hud/ui_colosseum_card.h"
#include "colosseum/replays/colosseum_replay_controller.h"
#include "colosseum/replays/colosseum_replay_share_utility.h"
#include "colosseum/replays/ui_colosseum_replay_menu.h"
#include "field/field_scene.h"
#include "field/objects/states/object_state_controller.h"
#include "field/rendering/circular_sector_mesh_renderer.h"
#include "menus/achievements/achievement_model.h"
#include "net/network_manager.h"
#include "net/replay_file.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/colosseum.h"
#include "protocol/field.h"
#include "protocol/frame.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "social/guild/guild_model.h"
#include "social/profile/ui_user_information.h"
#include "story/quests/quest_model.h"
#include "testworld/colosseum/duel_world.h"
#include "testworld/colosseum/menus_world.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/social/guild_world.h"
#include "testworld/story/quests_world.h"
#include "testworld/story/scenes_world.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/window/communication_waiting.h"

#include "engine/camera.h"
#include "engine/platform/files.h"

namespace yondel {

namespace {

// A replay runs in the same battle window as a live duel, so BattleOpens serves both.
constexpr auto screen = WindowIndex::ColosseumBattleMainOnline, replays = WindowIndex::ColosseumBattleReplay;

// The helpers look up the manager, the battle, the card and the camera anew on each call, because
// a test may leave one battle and begin another. A reference kept across that change would point
// into the old one.
class DuelTest : public PlayingMode {
protected:
    // Tests change this piece to steer the server. Settings that shape the start, such as team,
    // fourthCost and isUnderWay, are set before Connect; refusal and Finish are used while a duel
    // runs.
    DuelWorld& server = world.Piece<DuelWorld>();

    static ColosseumManager& Manager() { return *ColosseumManager::GetInstance(); }
    // Goes through the current battle, so call it after BattleOpens and not after IsBack, which
    // waits until the battle is gone.
    static ColosseumInventoryController& Units() { return ColosseumBattle::Get().RootInventoryController; }

    // Sends the request and returns without waiting for an answer. The caller has to wait for a
    // window or a state before it touches the battle.
    void Connect(enum_colosseum_type::type type = enum_colosseum_type::duel)
    {
        Manager().OnRequestConnectionColosseum(2, type, 0, "", 0, false);
    }
    // Matching, loading and the countdown come before the battle window, hence the long limit of
    // 40 for the first wait. Opens runs only if that wait succeeded.
    bool BattleOpens()
    {
        return Until([] { return IsOpen(screen); }, 40) && Opens(screen);
    }
    // Takes the place in the hand, not the slot ID. The two drift apart as cards are played: place
    // 0 holds slot 1 at first and slot 5 after that card has gone. The battle window must exist.
    static UIColosseumCard& Card(std::size_t place)
    {
        return *Ref(WindowManager::GetWindow(screen)->object.FirstBelow<ColosseumHand>())->GetCard(place);
    }
    // Projects a point of the battlefield through the camera as it stands now. The result is stale
    // as soon as the camera moves, so compute it right before the touch that uses it.
    static Vec2 Pixels(Vec3 ground) { return Vec2(Camera::Main()->ToViewport(ground)) * Camera::Main()->PixelSize(); }

    // Leaves the finger down at the target, so that the caller can look at the held card and then
    // choose where to lift it. A caller must follow with Up.
    void Carry(std::size_t place, Vec2 to)
    {
        const Vec2 from = stage->PointOn(Card(place).object);
        stage->Down(from);
        // Six moves of 0.05 seconds make a drag of 0.3 seconds. From x 100 to x 400 the finger
        // passes 150, 200, 250, 300, 350 and 400. Without the cast, step / 6 would be an integer
        // division and stay 0 until the last step. The comma keeps the wait inside the loop.
        for (int step = 1; step <= 6; ++step)
            stage->Move(from + (to - from) * (static_cast<float>(step) / 6)), Wait(0.05f);
    }
    // Waits until the card can be paid for and has finished its previous action, then drags it to
    // the ground point and lets go. If that wait fails, the assertion leaves this helper but not
    // the test that called it.
    void PlayCard(std::size_t place, Vec3 ground)
    {
        ASSERT_TRUE(Until([=] { return Card(place).IsEnoughElixir() && !Card(place).IsBusy(); }));
        Carry(place, Pixels(ground));
        stage->Up(Pixels(ground));
        Wait(0.5f);
    }
    // The field must be shown, the area entered and the battle released. Checking the field alone
    // could succeed while the manager still holds the old battle.
    bool IsBack()
    {
        return Until([] { return IsInField() && FieldScene::IsInArea() && !Manager().Battle; });
    }
};

TEST_F(DuelTest, ThePlayerFightsADuelSharesItAndWatchesItsReplay)
{
    const auto& prepared = Watch<C2B_request_colosseum_prepare_information>();
    const auto& joined = Watch<C2B_colosseum_initialize>();
    const auto& loaded = Watch<C2B_request_colosseum_load_end>();
    const auto& asked = Watch<C2B_request_colosseum_matching_time>();
    const auto& played = Watch<C2B_request_colosseum_set_characters>();
    const auto& left = Watch<C2B_request_return_area_server>();
    const auto& shared = Watch<C2A_request_colosseum_share_update>();
    world.Piece<GuildWorld>().Join(GuildWorld::lanterns, GuildWorld::self);
    Connect();
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::ColosseumBeforeStart); }));
    Wait(1);
    Picture("colosseum_count_down");
    EXPECT_EQ(Texts(WindowIndex::ColosseumBeforeStart, "nameLabel"), "Mira, Garrick");
    EXPECT_EQ(Texts(WindowIndex::ColosseumBeforeStart, "guildNameLabel"), "Lantern Bearers, Iron Oath");
    EXPECT_EQ(prepared.at(0).colosseum_setting.colosseum_type, enum_colosseum_type::duel);
    EXPECT_EQ(joined.at(0).instance_id, 31u);
    ASSERT_TRUE(BattleOpens());
    EXPECT_EQ(UnfitTexts(), "");

    const Vec3 lane{-3, 0, -2};
    Carry(0, Pixels(lane));
    Wait(1);
    Picture("colosseum_card_held");
    // Read while the card is still held, so that the cost can be seen after the release: with 5
    // elixir here, at most 3 may be left once the card is played.
    const std::uint32_t elixir = Units().Elixir(1);
    stage->Up(Pixels(lane));
    // Slot 1 leaves the hand, slot 5 takes its place and slot 6 appears at place 4. The message
    // must still name slot 1, the card that was dragged.
    ASSERT_TRUE(Until([] { return Card(0).GetSlotID() == 5; }, 2));
    EXPECT_EQ(played.at(0).setcharacter.slot_id, 1u);
    EXPECT_NEAR(played.at(0).setcharacter.positions.x, lane.x, 0.2f);
    EXPECT_EQ(Card(4).GetSlotID(), 6u);
    EXPECT_LE(Units().Elixir(1), elixir - 2);

    ASSERT_TRUE(Until([] { return Manager().IDAndFlag.PlayerScore == 1; }));
    EXPECT_TRUE(Shows("m_targetLabel", 1)); // the damage of the hit
    EXPECT_GT(stage->Find("HPNumLabel").Get<UIRect>()->FinalAlpha(), 0);
    Picture("colosseum_battle");
    const auto heroes = Units().CreatedCharacters();
    // Looks for the hero just played among the characters of team 1, leaving out the yondel. It
    // was set down at about z -2, so a z above 4 proves that it has walked towards the other side.
    const auto walker = std::ranges::find_if(heroes, [](auto* one) { return one->TeamId == 1 && !one->IsYondel(); });
    ASSERT_NE(walker, heroes.end());
    EXPECT_GT((*walker)->Position().z, 4);
    PlayCard(1, {3, 0, 1}); // a zone that the broken tower has opened
    EXPECT_NEAR(played.at(1).setcharacter.positions.z, 1, 0.2f);

    ASSERT_TRUE(Until([] { return Manager().IDAndFlag.PlayerScore == 2; }));
    EXPECT_FALSE(Manager().IDAndFlag.Result) << "two heroes aren't enough for the main tower";
    // The variable only counts the plays. Both cards come from place 0, which is refilled after
    // each play, and PlayCard waits for the elixir in between.
    for (int card = 3; card <= 4; ++card) PlayCard(0, lane);
    ASSERT_TRUE(Until([] { return Texts(screen, "totalColosseumScoreResultLabel") == "1275"; }));
    EXPECT_EQ(Manager().IDAndFlag.PlayerScore, 3u);
    EXPECT_EQ(Manager().IDAndFlag.Result->reason, enum_colosseum_result_reason::destroy_yondel);
    EXPECT_EQ(Texts(screen, "resultLabel"), "Victory");
    EXPECT_EQ(stage->Find("HPNumLabel").Get<UIRect>()->FinalAlpha(), 0)
        << "a damaged tower's gauge would stick out from behind the result";
    Picture("colosseum_result");
    Tap("ShareColosseum");
    ASSERT_TRUE(Until([&] { return !shared.empty() && ColosseumReplayShareUtility::IsEndedShare(); }));
    EXPECT_EQ(shared[0].history_id, DuelWorld::historyId);
    ASSERT_TRUE(Opens(WindowIndex::ColosseumMenu));

    constexpr auto profile = WindowIndex::UserInformation;
    UIUserInformation::Show(UserInfoModel::Get().AccountId);
    ASSERT_TRUE(Opens(profile));
    // The labels are joined so that one comparison covers them: "Silver", "1275" and "1" for the
    // duels, then "1250" and "0" for the colosseum. The second line shows that a won duel leaves
    // the colosseum's own score and wins alone.
    EXPECT_EQ(Texts(profile, "duelBestRankLabel") + Texts(profile, "duelScoreLabel") + Texts(profile, "duelWinLabel"),
        "Silver12751");
    EXPECT_EQ(Texts(profile, "colosseumScoreLabel") + Texts(profile, "colosseumWinLabel"), "12500");
    Press(profile, "OnClickClose");
    ASSERT_TRUE(Opens(WindowIndex::ColosseumMenu));

    // The player watches the replay from the server, as somebody who wasn't in the duel.
    std::filesystem::remove(Replay::GetPath(ColosseumManager::GetReplayFileName(server.battles.at(0).starttime, 1)));
    UserInfoModel::Get().AccountId = 2;
    // Counts the messages with which a client takes part in a duel. The sum is compared again
    // after the replay and must not have grown, since watching has to work without joining a
    // battle on the server.
    const std::size_t spoken = joined.size() + loaded.size() + asked.size() + left.size();
    Tap("OnClickWorldHistory");
    ASSERT_TRUE(Opens(replays));
    Picture("colosseum_replay_list");
    EXPECT_EQ(Texts(replays, "PlayerNameLabel"), "Mira, Garrick");
    Tap("OnClickDownload");
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::ColosseumBeforeStart); }, 40));
    // Decodes the downloaded file to learn when the first countdown message was recorded. If it
    // carries the time 5000, the replay's clock must already stand at 5000 or later when the
    // countdown window is open.
    const auto records = NetworkManager::GetInstance()->GetReplay().Decode(
        ColosseumManager::GetReplayFileName(server.battles.at(0).starttime, 1));
    const auto firstCount = std::ranges::find(
        records.value(), std::uint64_t{B2C_response_colosseum_start_countdown::commandId}, &RecordData::CommandID);
    EXPECT_GE(Manager().RootReplayController->ReplayTime(), firstCount->Milliseconds)
        << "the replay must not repeat the players' loading time";
    ASSERT_TRUE(BattleOpens());
    ASSERT_TRUE(Until([] { return Manager().IDAndFlag.PlayerScore == 1; }));
    stage->Down({700, 700}), stage->Up({700, 700}), Wait(0.7f);
    Picture("colosseum_replay");
    Tap("OnClickSpeedButton");
    LeaveFor({1000});
    EXPECT_EQ(stage->scene.time.scale, 2) << "the replay keeps the speed that the player has chosen";
    EXPECT_EQ(UserInfoModel::Get().AccountId, 2u);
    ASSERT_TRUE(Until([] { return Texts(screen, "resultLabel") == "Victory"; }));
    EXPECT_EQ(Manager().IDAndFlag.PlayerScore, 3u);
    EXPECT_EQ(stage->scene.time.scale, 1);
    // Taken before the tap, because the wait below looks for a further entry into an area and not
    // for one that happened earlier.
    const int entered = world.entered;
    Tap("EndColosseum");
    ASSERT_TRUE(Until([&] { return world.entered > entered; }) && IsBack());
    EXPECT_EQ(Active3DUIRoot::GetInstance()->object.Get<UIPanel>()->FinalAlpha(), 1) << "the field has its names again";
    EXPECT_EQ(joined.size() + loaded.size() + asked.size() + left.size(), spoken);
}

TEST_F(DuelTest, AnIdlePlayerLosesTheirTowersOneAfterTheOtherAndThenTheBattle)
{
    Connect();
    ASSERT_TRUE(BattleOpens());
    // A reference into the manager, so the loop sees new scores and the result without fetching
    // them again.
    const ColosseumIDAndFlag& state = Manager().IDAndFlag;
    std::vector<std::uint32_t> scores{0};
    for (int seconds = 0; seconds < 180 && !state.Result; ++seconds) {
        Wait(1);
        // Stores a score only when it differs from the last one, and the initial 0 keeps the first
        // comparison valid. The score is sampled once a second, so two towers falling within the
        // same second would leave a gap and fail the comparison with 0, 1, 2, 3.
        if (state.EnemyScore != scores.back()) scores.push_back(state.EnemyScore);
    }
    ASSERT_TRUE(state.Result);
    EXPECT_EQ(state.Result->state, enum_colosseum_result_state::lose);
    EXPECT_EQ(state.Result->reason, enum_colosseum_result_reason::destroy_yondel);
    EXPECT_EQ(scores, (std::vector<std::uint32_t>{0, 1, 2, 3}));
    EXPECT_EQ(state.PlayerScore, 0u);
}

TEST_F(DuelTest, NoDuelBeginsOutsideTheOpeningHours)
{
    // The span is in milliseconds: 5 times 3,600,000 is five hours, which moves the clock past the
    // opening hours before the request is sent.
    LeaveFor(TimeSpan{5 * 3'600'000});
    Connect();
    EXPECT_EQ(Read(), "The colosseum is closed just now.");
}

TEST_F(DuelTest, ThePlayerOfTheSecondTeamPlaysCardsByTappingAndARefusedCardCostsNoElixir)
{
    const auto& played = Watch<C2B_request_colosseum_set_characters>();
    const auto& connects = Watch<C2A_request_colosseum_connect>();
    server.team = 2;
    // Makes the card at place 3 too expensive for the elixir at the start, so that tapping it
    // brings up the message instead of choosing it.
    server.fourthCost = 9;
    Connect();
    ASSERT_TRUE(BattleOpens());
    EXPECT_EQ(ColosseumCameraControl::Current()->HorizontalAngle, 180);

    stage->Tap(Card(3).object);
    EXPECT_EQ(Texts(screen, "messageLabel"), "Not enough elixir");

    // Drags a card onto the field, then moves it over the cancel area and lifts the finger there.
    // No request may be sent, although the card was already above a valid-looking spot.
    Carry(0, Pixels({0, 0, 3}));
    const Vec2 cancel = stage->PointOn(stage->Find("cancelObject"));
    stage->Move(cancel), Wait(0.1f), stage->Up(cancel), Wait(0.3f);
    EXPECT_TRUE(played.empty());

    // The first tap chooses the card; the separate press and release on the ground plays it. The
    // same gesture is used for the refused and the accepted attempt, so the server's answer is the
    // only difference.
    const auto tapCard = [&] {
        stage->Tap(Card(0).object);
        stage->Down(Pixels({2, 0, 3})), Wait(0.1f), stage->Up(Pixels({2, 0, 3})), Wait(0.5f);
    };
    // The request does go out, but the refusal has to undo what the client did in advance: slot 1
    // is back at place 0, ready to be played, and the elixir isn't spent.
    server.refusal = enum_result_state::error_colosseum_setposition_invalid;
    tapCard();
    ASSERT_EQ(played.size(), 1u);
    EXPECT_EQ(Card(0).CardState(), UIColosseumCard::CardStateType::Wait);
    EXPECT_EQ(Card(0).GetSlotID(), 1u);
    EXPECT_GE(Units().Elixir(2), 5u);
    server.refusal = 0;
    tapCard();
    EXPECT_TRUE(Until([] { return Manager().IDAndFlag.PlayerScore == 1; }));
    // PlayerScore belongs to the player's own side even in team 2. If the scores were tied to team
    // numbers, the broken tower would be counted here.
    EXPECT_EQ(Manager().IDAndFlag.EnemyScore, 0u);

    Tap("OnClickChatStampButton");
    Tap("OnClickStamp");
    EXPECT_TRUE(Shows("balloon", 2));

    // A move that arrives before its character is carried out once the character has been made. A character that can't
    // be made doesn't stop the others.
    auto summoned = BattleWorld::Hero(501, 0, 0), unknown = BattleWorld::Hero(500, 0, 0);
    // This code is what makes the hero impossible to create. It comes before the good one in the
    // message, so a failure that ended the loop would also lose hero 501.
    unknown.characterinfo.code = 1;
    // Sent before the hero exists. The path leads from x 0 to x 4 and ends 2000 milliseconds from
    // now, so passing 3.5 within the limit shows that the move was kept and carried out.
    world.area.Send(A2C_battle_move_notfiy{{{501, GameTime::Now().time + 2000, {{0, 0, -3}, {4, 0, -3}}}}});
    world.area.Send(A2C_battle_pop_character{{unknown, summoned}});
    EXPECT_TRUE(Until(
        [] { return Units().GetRemoteCharacter(501) && Units().GetRemoteCharacter(501)->Position().x > 3.5f; }, 6));
    // A condition's time begins when the message arrives, whatever the sender's clock says.
    // Without an end it stays until the server takes it away.
    constexpr std::uint32_t stone = enum_battle_condition_type::stone;
    // On the sender's clock it is 100, which leaves the poison 60,000 - 100 = 59,900. The stone
    // condition has no expired_at. Both must still be there after the one-second wait below.
    world.area.Send(A2C_battle_update_condition{
        {{501, {{.type = BattleWorld::poison, .started_at = 90, .expired_at = 60'000, .copied_at = 100, .stack = 1},
                   {.type = stone, .started_at = 90, .copied_at = 100, .stack = 1}}}}});
    world.area.Send(A2C_battle_pop_gimmick{
        {{5401, {.battleobjectid = 600, .teamid = 1, .hp = 50, .maxhp = 50, .position = {-2, 0, -3}, .scale = 1}}}});
    // Code 5401 arrives by two routes: as a gimmick for object 600 and here as a created character
    // for object 601. The second must be recognised as a special gimmick too, from its code.
    world.area.Send(B2C_colosseum_create_characters{{{0, 601, 1, {.code = 5401, .hp = 70}, {2, 0, -3}}}});
    ASSERT_TRUE(Until([] { return Units().GetRemoteCharacter(600) && Units().GetRemoteCharacter(601); }, 6));
    EXPECT_TRUE(Units().GetRemoteCharacter(601)->IsSpecialGimmick());
    Wait(1);
    EXPECT_TRUE(Units().GetRemoteCharacter(501)->ConditionCtrl->HasCondition(BattleWorld::poison));
    EXPECT_TRUE(Units().GetRemoteCharacter(501)->ConditionCtrl->HasCondition(stone));
    world.area.Send(A2C_battle_deadobject{{501}});
    EXPECT_TRUE(Until([] { return !Units().GetRemoteCharacter(501); }, 10));

    // Ends the duel by comparing the towers' remaining health. The player has broken a tower and
    // lost none, so their own ratio has to be the higher one, again seen from team 2.
    server.Finish(enum_colosseum_result_state::win, enum_colosseum_result_reason::total_hp);
    ASSERT_TRUE(Until([] { return bool(Manager().IDAndFlag.Result); }));
    const std::uint32_t left = Manager().IDAndFlag.SelfTowerHpRatio();
    EXPECT_GT(left, Manager().IDAndFlag.OpponentTowerHpRatio());
    EXPECT_TRUE(Until([=] { return Texts(screen, "selfRemainingHpRatioLabel") == Format("{0}%", left); }));
    Picture("colosseum_tie_break");
    Tap("OnClickCloseTieBreakButton");
    Tap("RetryColosseum");
    // The first connection came from Connect and the second has to come from the retry button.
    // Waiting for it ensures that the windows checked next belong to the new duel.
    ASSERT_TRUE(Until([&] { return connects.size() == 2; }));
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::ColosseumMatchingWindow); }) && BattleOpens());
    Tap("OnClickMenu");
    Tap("RetireColosseum");
    EXPECT_TRUE(Until([] { return Texts(screen, "resultLabel") == "Defeat"; }));
    ASSERT_TRUE(IsBack()); // the player is back without a tap

    WindowManager::CreateAndOpen<&UIColosseumReplayMenu::CreateList>(UIColosseumReplayMenu::ListType::MineHistory);
    ASSERT_TRUE(Opens(replays));
    // The newest duel comes first: the one given up after the retry, then the one won on remaining
    // health.
    EXPECT_EQ(Texts(replays, "leftResultLabel"), "Defeat, Victory");
}

TEST_F(DuelTest, InAGuildDuelAHeroCanBeMovedUntilTheServerConfirmsTheirPosition)
{
    const auto& played = Watch<C2B_request_colosseum_set_characters>();
    Connect(enum_colosseum_type::guild);
    ASSERT_TRUE(BattleOpens());
    const Vec3 lane{-3, 0, -2}, beside{-5, 0, -4};
    Carry(0, Pixels(lane));
    // Searches the scene on each call, because the sector appears only after the card has been
    // dragged over the field.
    const auto areas = [this] { return stage->scene.All<CircularSectorMeshRenderer>(); };
    ASSERT_TRUE(Until([&] { return areas().size() == 1; }, 2));
    Picture("colosseum_skill_area");
    EXPECT_EQ(areas()[0]->m_Degree, 70);
    EXPECT_NEAR(areas()[0]->transform.Position().x, lane.x, 0.2f);
    stage->Up(Pixels(lane));
    ASSERT_TRUE(Until([] { return Card(0).CardState() == UIColosseumCard::CardStateType::Created; }, 1));
    // The hero just played is the last in the list. The cast is needed for IsConfirm, which the
    // test reads through this type. The pointer is used until the end of the test, so the hero
    // must stay alive.
    const auto* hero = dynamic_cast<ColosseumObjectData*>(Units().CreatedCharacters().back());
    // Aims 0.8 above the hero's feet, so that the press lands on the body and not on the ground,
    // where it would not take hold of the hero.
    const Vec2 chest = Pixels(hero->Position() + upAxis * 0.8f);
    stage->Down(chest), Wait(0.1f), stage->Move(Pixels(beside)), Wait(0.1f), stage->Up(Pixels(beside));
    ASSERT_TRUE(Until([&] { return played.size() == 2; }, 1));
    EXPECT_EQ(played[1].setcharacter.slot_id, played[0].setcharacter.slot_id);
    EXPECT_NEAR(played[1].setcharacter.positions.x, beside.x, 0.2f);
    EXPECT_EQ(Card(0).GetSlotID(), 5u) << "a move draws no card";
    Wait(0.3f);
    // The second drag begins before the confirmation and is still held when it arrives. The hero
    // has to stay near x -5 although the finger is at x -3; the tolerance of 0.2 keeps the two
    // places apart.
    stage->Down(Pixels(hero->Position() + upAxis * 0.8f)), Wait(0.1f), stage->Move(Pixels(lane)), Wait(0.1f);
    ASSERT_TRUE(Until([&] { return hero->IsConfirm(); }, 3));
    EXPECT_NEAR(hero->Position().x, beside.x, 0.2f)
        << "the server has confirmed the place, so the drag moves the hero no further";
    stage->Up(Pixels(lane));

    // An entry that can't be handled doesn't stop the others of the same message.
    const std::uint32_t gun = DuelWorld::cannon + 1;
    const auto fires = [](std::uint32_t unit) {
        return battle_skill_struct{.actiontime = 800, .objectid = unit, .skillcode = BattleWorld::dart, .targetid = 4};
    };
    // Unit 999 doesn't exist and stands first on purpose: if its entry ended the handling, neither
    // the gun nor the hero would attack.
    world.area.Send(A2C_battle_skill_use{{fires(999), fires(gun), fires(hero->ObjectID)}});
    // Accepts null, since GetActor may find no unit, and then simply reports that there is no
    // attack yet.
    const auto attacks = [](const BattleObjectData* one) {
        return one && one->StateCtrl->GetActiveState() == OBJECT_STATE::SP_ATK_REMOTE;
    };
    EXPECT_TRUE(Until([&] { return attacks(Units().GetActor(gun)) && attacks(hero); }, 1));

    // A tapped card is played where the finger is lifted; until then the drag moves the map.
    ASSERT_TRUE(Until([] { return Card(1).IsEnoughElixir() && !Card(1).IsBusy(); }));
    // Remembered before the drag, so that the camera's movement can be measured. A card chosen by
    // a tap must leave the drag free to move the map.
    const Vec3 eye = Camera::Main()->transform.Position();
    stage->Tap(Card(1).object);
    stage->Down(Pixels(lane)), Wait(0.1f), stage->Move(Pixels(beside)), Wait(0.2f);
    EXPECT_GT(glm::distance(Camera::Main()->transform.Position(), eye), 0.2f);
    const std::size_t before = played.size();
    // The camera has moved since the last touch, so the same ground point is projected again and
    // the finger is lifted at its new pixel.
    stage->Up(Pixels(beside));
    EXPECT_TRUE(Until([&] { return played.size() > before; }, 1));
}

TEST_F(DuelTest, ADuelThatHasAlreadyBegunIsJoinedWithoutACountdownAndEndsWhenTheTimeIsUp)
{
    const auto& prepared = Watch<C2B_request_colosseum_prepare_information>();
    // Ignore removes the world's usual answer and On puts in another, here one that names the
    // opponent straight away. Other tests use the same pair to replace an answer, or Ignore alone
    // to leave a request unanswered.
    world.Ignore<C2A_request_join_duelroom>();
    world.area.On<C2A_request_join_duelroom>(
        [this](const auto&) { world.area.Send(B2C_colosseum_initialize_prepare{DuelWorld::rival}); });
    server.isUnderWay = true;
    Manager().OnRequestJoinDuelRoom("plum", 0);
    EXPECT_TRUE(CommunicationWaiting::IsWaiting()) << "a second request would be refused, and forget the first";
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::ColosseumWaitDuelRoomWindow); }));
    EXPECT_TRUE(Until([] { return !CommunicationWaiting::IsWaiting(); }));
    ASSERT_TRUE(BattleOpens());
    // The account ID comes from the server's message above and the password from the call that
    // joined the room. The client has to keep the password until both can go out together.
    EXPECT_EQ(prepared.at(0).colosseum_setting.target_account_id, DuelWorld::rival);
    EXPECT_EQ(prepared.at(0).colosseum_setting.password, "plum");
    EXPECT_FALSE(WindowManager::GetWindow(WindowIndex::ColosseumBeforeStart));
    EXPECT_TRUE(Until([] { return Texts(screen, "gameTimerLabel").starts_with("01:"); }, 4));
    PlayCard(0, {-3, 0, -2});
    EXPECT_TRUE(Until([] { return Manager().IDAndFlag.PlayerScore == 1; }));

    // One hero isn't enough: when the time is up, the opponent has broken more towers.
    const ColosseumIDAndFlag& state = Manager().IDAndFlag;
    // The player has broken one tower and the opponent two, so the count decides once the time is
    // up and no main tower needs to fall.
    ASSERT_TRUE(Until([&] { return bool(state.Result); }, 100));
    EXPECT_EQ(state.Result->reason, enum_colosseum_result_reason::tower_count);
    EXPECT_EQ(state.Result->state, enum_colosseum_result_state::lose);
    EXPECT_EQ(state.EnemyScore, 2u);
}

TEST_F(DuelTest, TheTutorialStopsTheClockUntilACardIsPlayed)
{
    const auto& stops = Watch<C2B_request_colosseum_time_stop>();
    Connect(enum_colosseum_type::tutorial);
    ASSERT_TRUE(BattleOpens());
    // Checks the condition before each tap, so it doesn't tap on past the moment it waits for. It
    // gives up after 60 taps of half a second, about 30 seconds, and the final check covers the
    // effect of the last tap.
    const auto tapUntil = [&](const std::function<bool()>& condition) {
        for (int taps = 0; taps < 60 && !condition(); ++taps)
            stage->Down({700, 700}), stage->Up({700, 700}), Wait(0.5f);
        return condition();
    };
    ASSERT_TRUE(tapUntil([&] { return stage->Shows("costFrame"); }));
    ASSERT_TRUE(tapUntil([&] { return !stage->Shows("filterObject") && !IsOpen(WindowIndex::Drama); }));
    // Exactly one stop may have been sent by now. The camera stays locked as long as the clock
    // stands still, and the second message, sent after the card is played, releases both.
    ASSERT_EQ(stops.size(), 1u);
    EXPECT_TRUE(stops[0].is_stop);
    EXPECT_FALSE(ColosseumCameraControl::Current()->EnableInteractive);
    PlayCard(0, {-3, 0, -2});
    ASSERT_TRUE(tapUntil([&] { return stops.size() == 2; }));
    EXPECT_FALSE(stops[1].is_stop);
    EXPECT_TRUE(ColosseumCameraControl::Current()->EnableInteractive);
}

TEST_F(DuelTest, AfterARefusedDuelRoomThePlayerCanStartAndCancelAnOrdinaryMatch)
{
    const auto& prepared = Watch<C2B_request_colosseum_prepare_information>();
    Manager().OnRequestJoinDuelRoom("secret", 0);
    Read();
    world.Ignore<C2B_colosseum_initialize>();
    // Supplies the data of just one side and a state but no start, so the client stays in matching
    // and there is something to cancel.
    world.area.On<C2B_colosseum_initialize>([this](const auto&) {
        world.area.Send(B2C_send_colosseum_character_data{1, server.Side(true)});
        world.area.Send(B2C_response_colosseum_state{2});
    });
    Connect(enum_colosseum_type::colosseum);
    ASSERT_TRUE(Until(
        [] { return FieldScene::GetInstance()->InternalState() == FieldScene::InternalStateType::ColosseumScene; }));
    // The first entry has to be this match. If the refused room had already sent a preparation,
    // that one would be found here instead.
    EXPECT_EQ(prepared.at(0).colosseum_setting.colosseum_type, enum_colosseum_type::colosseum);
    EXPECT_EQ(prepared.at(0).colosseum_setting.password, "");
    Tap("OnClickCancel");
    EXPECT_TRUE(IsBack());
    EXPECT_TRUE(Opens(WindowIndex::ColosseumMenu));
    EXPECT_FALSE(WindowManager::GetWindow(WindowIndex::ColosseumMatchingWindow));
}

TEST_F(DuelTest, ADuelThatDoesntBeginEndsTheWaitingIndicatorAndIsNotRecorded)
{
    world.Ignore<C2A_request_colosseum_connect>();
    Connect();
    // Nobody answers the connection request, so after 16 seconds the client must have given up,
    // shown the communication error and removed the indicator.
    Wait(16);
    EXPECT_EQ(Read(), TextOf("DIC_ERROR_COMMUNICATION"));
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    // Now the connection is answered but no battle follows, and the player is sent into an area
    // instead.
    world.area.On<C2A_request_colosseum_connect>(
        [this](const auto&) { world.area.Send(A2C_response_colosseum_connect{}); });
    Connect();
    Wait(0.5f);
    world.SendArea();
    ASSERT_TRUE(EntersAgain());
    Replay& recorder = NetworkManager::GetInstance()->GetReplay();
    // Offers player data to the recorder after the failed duel. It must be dropped, because a
    // recorder that still ran would mix the field into a replay.
    recorder.SetPlayerData({{}});
    EXPECT_FALSE(recorder.GetPlayerData());
}

TEST_F(DuelTest, ADuelThatBeginsWhileAnAreaLoadsIsVisible)
{
    // Tests the pointer first, as there may be no main camera while an area loads. A camera whose
    // layers are 0 draws nothing and counts as unseen.
    const auto isSeen = [] { return Camera::Main() && Camera::Main()->layers != 0; };
    world.SendArea();
    ASSERT_TRUE(Until([&] { return !isSeen(); }, 10));
    Connect();
    ASSERT_TRUE(BattleOpens());
    EXPECT_TRUE(isSeen());
}

TEST_F(DuelTest, ADramaClosesWhenADuelBegins)
{
    world.area.Send(A2C_play_drama{{.code = ScenesWorld::question}});
    // Waits until the drama is really on screen. Otherwise the last check could succeed simply
    // because it had not opened yet.
    ASSERT_TRUE(Until([this] { return stage->Shows("UIDrama/OnTouch"); }, 10));
    Connect();
    ASSERT_TRUE(BattleOpens());
    EXPECT_FALSE(stage->Shows("UIDrama"));
}

TEST_F(DuelTest, TheMatchingWindowClosesWhenABattleWithMonstersBegins)
{
    // Without an answer to this message the duel doesn't begin, and the matching window stays open
    // until the battle with monsters takes over.
    world.Ignore<C2B_colosseum_initialize>();
    Connect();
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::ColosseumMatchingWindow); }));
    Wait(2);
    world.Piece<BattleWorld>().Begin();
    ASSERT_TRUE(Until([] { return FieldScene::IsInBattle() && !YondelSceneManager::GetInstance()->IsLoading(); }));
    EXPECT_FALSE(WindowManager::GetWindow(WindowIndex::ColosseumMatchingWindow));
    EXPECT_FALSE(Manager().Battle);
}

TEST_F(DuelTest, ThePlayerWinsIfTheOpponentGivesUpBeforeTheCountdown)
{
    // Takes its argument as auto so that one handler can answer two kinds of message: the end of
    // loading in the first duel and the initialization in the second.
    const auto giveUp = [this](const auto&) {
        server.Finish(enum_colosseum_result_state::win, enum_colosseum_result_reason::surrender);
    };
    world.Ignore<C2B_request_colosseum_load_end>();
    world.area.On<C2B_request_colosseum_load_end>(giveUp);
    Connect();
    ASSERT_TRUE(Until([] { return IsOpen(screen) && Texts(screen, "resultLabel") == "Victory"; }));
    Tap("EndColosseum");
    ASSERT_TRUE(IsBack() && Opens(WindowIndex::ColosseumMenu));
    EXPECT_EQ(Texts(WindowIndex::ColosseumMenu, "honorPointLabel"), "30");

    // The name "any" only serves to find the folder that replays are saved in. The empty braces
    // stand for the end iterator, so the distance is the number of entries.
    const auto files = [] {
        const auto folder = std::filesystem::path(Replay::GetPath("any")).parent_path();
        return std::distance(std::filesystem::directory_iterator(folder), {});
    };
    // Counted after the first duel is over, so that its own recording can't be mistaken for one of
    // the second duel.
    const auto before = files();
    world.Ignore<C2B_colosseum_initialize>(); // the opponent never arrives
    world.area.On<C2B_colosseum_initialize>(giveUp);
    Connect();
    ASSERT_TRUE(Until([] { return bool(Manager().Battle); }));
    EXPECT_TRUE(IsBack());
    EXPECT_EQ(files(), before) << "there is nothing to watch";
}

TEST_F(DuelTest, AVictoryThatReachesTheNextRankSaysSo)
{
    ColosseumMenusWorld& menus = world.Piece<ColosseumMenusWorld>();
    // Score takes a change and not a new value: from 1250 it would be 740. From 1990 the 25 points
    // of a win lead to 2015 and into the next rank. The cast keeps the difference signed.
    menus.Score(enum_colosseum_type::duel, 1990 - static_cast<int>(menus.ScoreOf(enum_colosseum_type::duel)));
    Connect();
    ASSERT_TRUE(BattleOpens());
    server.Finish(enum_colosseum_result_state::win, enum_colosseum_result_reason::surrender);
    ASSERT_TRUE(Until([] { return Texts(screen, "resultLabel") == "Victory"; }));
    EXPECT_TRUE(Until([this] { return stage->Shows("rankUpObject"); }, 8));
}

TEST_F(DuelTest, AGuildDuelIsFoughtWithinTheGuildAndCountsInItsMemberList)
{
    world.Piece<GuildWorld>().Join(GuildWorld::lanterns, GuildWorld::self);
    Connect(enum_colosseum_type::guild);
    ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::ColosseumBeforeStart); }));
    Wait(1);
    EXPECT_EQ(Texts(WindowIndex::ColosseumBeforeStart, "guildNameLabel"), "Lantern Bearers, Lantern Bearers");
    ASSERT_TRUE(BattleOpens());
    server.Finish(enum_colosseum_result_state::win, enum_colosseum_result_reason::surrender);
    ASSERT_TRUE(Until([] { return Texts(screen, "resultLabel") == "Victory"; }));
    ASSERT_TRUE(IsBack());
    const auto player = GuildModel::Get().SelfGuildMemberInfo();
    ASSERT_TRUE(player);
    // One won guild duel gives one duel and 30 points of contribution. Comparing a pair lets a
    // failure show both numbers.
    EXPECT_EQ(std::pair(player->TotalGuildDuel, player->TotalContribute), std::pair(1u, 30u));
}

TEST_F(DuelTest, OnlyDuelsCountForTheAchievementOfWinningOne)
{
    world.Piece<RewardsWorld>().Begin();
    world.Ignore<C2B_request_colosseum_load_end>();
    world.area.On<C2B_request_colosseum_load_end>([this](const auto&) {
        server.Finish(enum_colosseum_result_state::win, enum_colosseum_result_reason::surrender);
    });
    const auto isAchieved = [] {
        return AchievementModel::Get().ActiveStatus(RewardsWorld::duelWon) ==
               AchievementModel::AchievementItemStatus::UnReceipt;
    };
    using enum enum_colosseum_type::type;
    // The order matters. The colosseum win comes first and must leave the achievement open; after
    // the duel it is achieved and stays so through the third round. With the duel first, the check
    // for colosseum could not hold.
    for (const auto type : {colosseum, duel, ordermatch}) {
        Connect(type);
        ASSERT_TRUE(Until([] { return IsOpen(screen) && Texts(screen, "resultLabel") == "Victory"; }));
        Tap("EndColosseum");
        ASSERT_TRUE(IsBack() && (type == ordermatch || Opens(WindowIndex::ColosseumMenu)));
        EXPECT_EQ(isAchieved(), type != colosseum);
    }
    const auto mission = QuestModel::Get().GetQuestInfo(QuestsWorld::firstOfWeek);
    ASSERT_TRUE(mission);
    EXPECT_EQ(mission->Stateflag, quest_list_flag::get_bounty) << "four battles were won before";
    const auto& menus = world.Piece<ColosseumMenusWorld>();
    EXPECT_EQ(menus.ScoreOf(colosseum), menus.firstScore + 25);
    // The wins of type duel and ordermatch add 25 each to the same score, hence 50, while the
    // colosseum score above has gained 25 from its single win.
    EXPECT_EQ(menus.ScoreOf(duel), menus.firstScore + 50) << "a duel in a room changes the same score";
}

TEST_F(DuelTest, AFloodOfUnitsAndStatusEffectsDoesNotStopTheGame)
{
    server.isUnderWay = true;
    Connect();
    ASSERT_TRUE(BattleOpens());
    const colosseum_create_character_struct one{.objectid = 901, .teamid = 2, .character = DuelWorld::Character(1)};
    // Repeats the same object ID 100,000 times in one message. The unit has to appear within the
    // limit of 5, so the copies may not each cost the work of a new character.
    world.area.Send(B2C_colosseum_create_characters{std::vector(100'000, one)});
    ASSERT_TRUE(Until([] { return Units().GetRemoteCharacter(901); }, 5));
    const battle_condition_struct longOne{
        .type = BattleWorld::poison, .started_at = 90, .expired_at = 60'000, .copied_at = 100, .stack = 1};
    // Sends 300,000 equal conditions to one unit. The poison must take effect, yet the received
    // list has to stay at 1000 entries or fewer.
    world.area.Send(A2C_battle_update_condition{{{901, std::vector(300'000, longOne)}}});
    const auto& conditions = *Units().GetRemoteCharacter(901)->ConditionCtrl;
    EXPECT_TRUE(Until([&] { return conditions.HasCondition(BattleWorld::poison); }, 5));
    EXPECT_LE(conditions.RecievedConditionList().size(), 1000u);
}

TEST(ReplayTime, PassesEquallyFastAtAnyFrameRate)
{
    ColosseumManager manager;
    for (const int fps : {30, 60, 144}) {
        ColosseumReplayController replay(manager);
        // The clock starts at the first record's time, 1000. The second record lies at 60,000, far
        // beyond the ten seconds played here, so the replay doesn't run out.
        replay.StartReplay({{0, {}, 1000}, {B2C_response_colosseum_state::commandId, {}, 60'000}});
        // Ten seconds pass at each rate, which leads from 1000 to 11,000. If every frame were cut
        // to whole milliseconds, 60 frames a second would give 600 times 16 = 9600 and end at
        // 10,600, far outside the tolerance of 2.
        for (int frame = 0; frame < 10 * fps; ++frame) replay.ReplayUpdate(1 / static_cast<float>(fps));
        EXPECT_NEAR(static_cast<double>(replay.ReplayTime()), 11'000, 2) << fps;
    }
}

TEST_F(DuelTest, ADamagedOrForgedReplayLeadsBackToTheFieldAndCantRedirectTheConnection)
{
    // Builds a record as a real recording would hold it: the message's command ID, its encoded
    // content and the time in milliseconds.
    const auto record = [](const auto& message, std::uint64_t time) {
        return RecordData{message.commandId, Encode(message), time};
    };
    const RecordData start{0, {}, 1000},
        begin = record(B2C_colosseum_initialize{{.battlecode = DuelWorld::battleCode}}, 1100);
    const RecordData moveOn = record(A2C_reconnect_address{.ipaddress = "127.0.0.1", .port = 1}, 1050);
    RecordData disguised = moveOn;
    // Only the record's ID changes; the content is still the address message. A check of the ID
    // alone would let it through.
    disguised.CommandID = B2C_response_colosseum_state::commandId;
    // The six cases are: nothing after the start, a change of address, the same under another ID,
    // an unknown battle code, a time at the upper limit of 64 bits, and a battle that begins but
    // has no further records.
    const std::vector<std::vector<RecordData>> files = {{start}, {start, moveOn}, {start, disguised, begin},
        {start, record(B2C_colosseum_initialize{{.battlecode = 987}}, 1100)},
        {start, record(B2C_response_colosseum_state{}, UINT64_MAX)}, {start, begin}};
    const int connection = NetworkManager::GetInstance()->ConnectionNumber();
    for (std::size_t i = 0; i < files.size(); ++i) {
        SCOPED_TRACE(i);
        const int entered = world.entered;
        NetworkManager::GetInstance()->GetReplay().SaveRecord(
            std::to_string(i), WriteReplay({.version = 1, .records = files[i]}));
        // The request itself succeeds, because the file exists and can be opened. The damage shows
        // only while the replay runs, and then the player gets a message and returns to the field.
        ASSERT_EQ(Manager().OnRequestReplayColosseum(std::to_string(i), enum_colosseum_type::ordermatch, 0),
            ColosseumManager::ErrorType::Success);
        EXPECT_EQ(Read(), "This replay is damaged and can't go on.");
        ASSERT_TRUE(Until([&] { return world.entered > entered; }) && IsBack());
        EXPECT_FALSE(Manager().IsShowingReplay());
    }
    EXPECT_EQ(NetworkManager::GetInstance()->ConnectionNumber(), connection);

    // A download that is no replay is not saved.
    world.gate.Answer("/fileupload/upload/", ServedAnswer{200, "<html>"});
    // The answer has status 200, so the content must be checked and not just the status. The
    // lambda is a temporary that the coroutine may outlive, which is why it captures nothing.
    FieldScene::GetInstance()->StartRoutine(
        []() -> Routine { co_await ColosseumReplayShareUtility::Download("bad", 0); }());
    EXPECT_EQ(Read(), "The replay could not be downloaded.");
    EXPECT_FALSE(ColosseumReplayShareUtility::IsOnDevice("bad"));
}

} // namespace

} // namespace yondel
