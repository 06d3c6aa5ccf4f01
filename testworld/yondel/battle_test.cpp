#include "core/names.h"
#include "core/scope_exit.h"
#include "core/settings/game_config.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "menus/tutorials/tutorial_type.h"
#include "protocol/battle.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "resources/bundles/content_packer.h"
#include "testworld/playing.h"
#include "testworld/story/quests_world.h"
#include "testworld/yondel/battle_rooms_world.h"
#include "testworld/yondel/battle_world.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/ai/yondel_battle_ai_base.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/camera/yondel_battle_camera_control.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/fighters/yondel_battle_field_parts.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/yondel_battle_field_menu.h"

#include "engine/ui/ui_progress_bar.h"
#include "engine/ui/ui_widget.h"

namespace yondel {

namespace {

class PlayingYondelBattle : public Playing {
protected:
    using Server = YondelBattleWorld;
    using Slot = YondelBattleYondelPartsSlot;
    Server& server = world.Piece<Server>();

    static YondelBattleManager& Battle() { return *YondelBattleManager::GetInstance(); }
    static YondelBattleBattleData& Fighter(std::uint32_t id)
    {
        return *Ref(Battle().GetFieldCharacter(id))->BattleData;
    }
    static Vec3 PlaceOf(std::uint32_t id) { return Fighter(id).Position(); }

    bool StartRound()
    {
        EnterField();
        server.Begin();
        return Until([] { return Battle().IsRoundStart(); }, 60);
    }

    /// Drives the yondel with the movement pad.
    void Drive(int forward, int right, float seconds)
    {
        const Vec2 pad = stage->PointOn(stage->Get<UIWidget>("movePadRootWidget").object);
        stage->Down(pad);
        const Vec2 pushed = pad + Vec2(right, forward) * 60.0f;
        stage->Move(pushed);
        Wait(seconds);
        stage->Up(pushed);
    }

    static void Fire(Slot slot, Vec3 target)
    {
        YondelBattleBattleData& own = *Ref(Battle().SelfBattleData());
        const Vec3 muzzle = own.FieldPartsController->GetFirePos(slot), way = Normalized(target - muzzle);
        const auto part = own.FieldPartsController->GetPartCharacter(slot)->partInfo;
        const auto skill = own.GetSlotSkill(slot);
        YondelBattleBulletManager::GetInstance()->CreateBullet(
            own, skill, part.YBPartsData, muzzle, way, target, nullptr, true);
        Battle().RequestSendFire(own.ObjectID, part.ItemCode, slot, skill->code, muzzle, way, target, 0);
    }
};

TEST_F(PlayingYondelBattle, APlayerDrivesShootsConquersAnAreaAndReturnsToTheField)
{
    ASSERT_TRUE(StartRound());
    EXPECT_TRUE(FieldScene::GetInstance()->IsYondelBattleScene());
    EXPECT_TRUE(dynamic_cast<YondelBattleCameraControl*>(CameraUtil::GetCameraControl()));
    EXPECT_EQ(Battle().FieldYondelCharacters.size(), 2u);
    Picture("start");

    // Aims through the scope of a long-range weapon.
    const auto needle = YondelBattleTableHelper::GetYondelBattleSkillData(49130013);
    Battle().SetupCurrentSkill(needle, nullptr);
    Battle().RequestChangeAdsMode(true);
    EXPECT_TRUE(Until([] { return Battle().CurrentCameraMode() == YondelBattleCameraMode::SniperPlay; }, 5));
    Wait(0.5f);
    Picture("sight");
    Battle().RequestChangeAdsMode();
    EXPECT_TRUE(Until([] { return Battle().CurrentCameraMode() == YondelBattleCameraMode::NormalPlay; }, 5));

    Fire(Slot::Top_Weapon, {6, 0, 26});
    Wait(0.12f);
    Picture("shot");

    const auto& moves = Watch<C2T_yondelbattle_update_position>();
    Drive(1, 0, 5);
    EXPECT_GT(PlaceOf(Server::own).z, 6);
    EXPECT_LT(PlaceOf(Server::own).z, 14) << "the wall stops the yondel";
    EXPECT_TRUE(std::ranges::any_of(moves, [](const auto& move) { return move.positions.objectid == Server::own; }));
    const float rivalWas = PlaceOf(Server::rival).z;
    EXPECT_TRUE(Until([&] { return std::abs(PlaceOf(Server::rival).z - rivalWas) > 1; }, 5))
        << "the server says where the rival drives";
    Picture("wall");

    // The imp walks round the wall, marks the player and fires.
    const auto& hits = Watch<C2T_yondelbattle_damage>();
    EXPECT_TRUE(Battle().GetFieldCharacter(Server::imp)->IsLocalCharacter);
    EXPECT_TRUE(Until([] { return PlaceOf(Server::imp).z < 12; }, 20));
    EXPECT_TRUE(Until([] { return Fighter(Server::own).NowHp() < Fighter(Server::own).MaxHp; }, 30));
    Picture("imp");

    EXPECT_TRUE(Until(
        [&] {
            Fire(Slot::Main_Weapon, PlaceOf(Server::rival) + YondelBattleManager::visable_check_world_offset);
            return Fighter(Server::rival).IsDead();
        },
        30));
    EXPECT_FALSE(hits.empty());
    EXPECT_GE(Battle().SelfTeamScore(), 1u);
    Picture("destroyed");

    // The player drives into the ring and conquers the area.
    const auto& joins = Watch<C2T_yondelbattle_conquest_joinarea>();
    Battle().GetFieldCharacter(Server::own)->BattleCharacterController->SyncPositionAndRotation({0, 0, 0}, 142, true);
    Drive(1, 0, 1.8f);
    EXPECT_TRUE(Until([] { return Battle().conquestAreas.at(0)->OwnerTeamId == Server::playerTeam; }, 20));
    ASSERT_FALSE(joins.empty());
    EXPECT_EQ(joins.front().conquestareaid, Server::area);
    EXPECT_GT(stage->Get<UIProgressBar>("battleSituationBar").Value(), 0.9f);
    Picture("area");

    server.Finish();
    EXPECT_TRUE(Until([] { return Battle().CurrentPhase == YondelBattleGamePhase::End; }));
    Battle().C2T_yondelbattle_end_result();
    EXPECT_TRUE(Until([] { return IsInField(); }, 60));
}

TEST_F(PlayingYondelBattle, TheCameraStaysBehindAYondelThatDrivesUpToAHighWall)
{
    ASSERT_TRUE(StartRound());
    SceneObject& wall = Scene::Current().Create("wall");
    wall.layer = LayerUtility::MapHit.Layer;
    wall.transform.SetPosition({0, 6, 8});
    wall.transform.SetLocalScale({40, 12, 0.5f});
    wall.Add<BoxCollider>();
    Drive(1, 0, 4);
    EXPECT_GT(PlaceOf(Server::own).z, 5);
    EXPECT_LT(CameraUtil::GetCameraControl()->Position().z, PlaceOf(Server::own).z);
}

TEST_F(PlayingYondelBattle, AYondelDrivesUpAHillButNotUpACliff)
{
    ASSERT_TRUE(StartRound());
    const auto solid = [](Vec3 middle, Vec3 size, float slope) -> SceneObject& {
        SceneObject& made = Scene::Current().Create("solid");
        made.layer = LayerUtility::MapHit.Layer;
        made.transform.SetPosition(middle);
        made.transform.SetRotation(Turn({-slope, 0, 0}));
        made.transform.SetLocalScale(size);
        made.Add<BoxCollider>();
        return made;
    };
    solid({300, 0, 0}, {80, 1, 200}, 0);
    for (const float slope : {35.0f, 60.0f}) {
        SceneObject& hill = solid({300, 0, 20}, {80, 1, 60}, slope);
        Battle()
            .GetFieldCharacter(Server::own)
            ->BattleCharacterController->SyncPositionAndRotation({300, 0.6f, 5}, 0, true);
        Drive(1, 0, 4);
        if (slope < 45)
            EXPECT_GT(PlaceOf(Server::own).y, 5);
        else
            EXPECT_LT(PlaceOf(Server::own).y, 1);
        Scene::Current().Destroy(&hill);
    }
    solid({300, 0.7f, 40}, {80, 1, 60}, 0);
    Battle()
        .GetFieldCharacter(Server::own)
        ->BattleCharacterController->SyncPositionAndRotation({300, 0.6f, 5}, 0, true);
    Drive(1, 0, 4);
    EXPECT_GT(PlaceOf(Server::own).y, 1) << "a step of 0.7";
}

TEST_F(PlayingYondelBattle, TheAlternateJoystickWorksAsSoonAsItIsChosen)
{
    ASSERT_TRUE(StartRound());
    const auto choose = [this](bool other) {
        Config::GetGameConfig().YondelBattleAlternateJoystickMode = other;
        stage->Get<YondelBattleFieldMenu>("YondelBattleFieldMenu").OnOptionUpdate();
    };
    const ScopeExit restores([] { Config::GetGameConfig().YondelBattleAlternateJoystickMode = false; });
    const Vec3 place = stage->Find("movePadRootWidget").transform.Position();
    choose(true);
    const float before = PlaceOf(Server::own).z;
    const Vec2 finger{500, 500};
    stage->Down(finger);
    stage->Move(finger + Vec2(0, 60));
    Wait(3);
    stage->Up(finger + Vec2(0, 60));
    EXPECT_GT(PlaceOf(Server::own).z, before + 3);
    choose(false);
    EXPECT_EQ(stage->Find("movePadRootWidget").transform.Position(), place);
}

TEST_F(PlayingYondelBattle, ATutorialOfTheFieldIsHiddenInABattle)
{
    EnterField();
    world.area.Send(tutorial_start{1000 + std::uint32_t(TutorialType::FieldMove)});
    const auto isTaught = [this] { return stage->Shows("UIFieldMoveTutorial/menuExplain"); };
    ASSERT_TRUE(Until(isTaught, 10));
    server.Begin();
    ASSERT_TRUE(Until([] { return Battle().IsRoundStart(); }, 60));
    EXPECT_FALSE(isTaught());
}

TEST_F(PlayingYondelBattle, ATutorialThatBeginsAroundTheEndOfABattleIsShownInTheField)
{
    for (const bool beginsBeforeTheEnd : {true, false}) {
        SCOPED_TRACE(beginsBeforeTheEnd);
        ASSERT_TRUE(StartRound());
        const auto teach = [this] { world.area.Send(tutorial_start{1000 + std::uint32_t(TutorialType::Map)}); };
        if (beginsBeforeTheEnd) {
            teach();
            Wait(0.1f);
        }
        server.Finish();
        ASSERT_TRUE(Until([this] { return stage->Shows("returnToRoomTimeLeftLabel"); }));
        if (!beginsBeforeTheEnd) teach();
        Wait(1);
        ASSERT_TRUE(stage->Shows("OnClickSkip")) << "the tutorial has closed the result";
        Tap("OnClickSkip");
        Tap("OnClickClose");
        ASSERT_TRUE(Until(IsInField, 60));
        EXPECT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::TutorialMap); }, 10));
        End();
    }
}

TEST_F(PlayingYondelBattle, ABattleWaitsUntilThePlayerHasAnsweredAnOfferedQuest)
{
    EnterField();
    world.area.Send(A2C_request_quest_order_window{QuestsWorld::greeting});
    ASSERT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::QuestOrder); }, 10));
    server.Begin();
    world.area.Send(A2C_battle_screen_fade_out{}); // must not cover the offer
    Wait(5);
    Tap("OnClickReject");
    EXPECT_TRUE(Until([] { return Battle().IsRoundStart(); }, 60));
}

TEST_F(PlayingYondelBattle, ASpectatorsCameraFollowsAYondelInTheBattle)
{
    EnterField();
    server.Show();
    ASSERT_TRUE(Until([] { return Battle().IsRoundStart(); }, 60));
    EXPECT_EQ(Battle().CurrentCameraMode(), YondelBattleCameraMode::FollowWatch);
    EXPECT_EQ(Battle().GetCameraLookTargetObject(), &Fighter(Server::rival).object);
    EXPECT_FALSE(Battle().SelfBattleCharacter);
    Wait(1);
    EXPECT_LT(glm::distance(CameraUtil::GetCameraControl()->Position(), PlaceOf(Server::rival)), 15);
    Picture("watching");

    constexpr std::uint32_t account = 78, newcomer = 9;
    const yondelbattle_baseinformation_struct body{.objectid = newcomer,
        .teamid = Server::rivalTeam,
        .owner_accountid = account,
        .position = {-9, 0, 4, 0},
        .hp = 300,
        .maxhp = 300};
    world.area.Send(T2C_yondelbattle_join_battleplayer{{.accountid = account, .name = "Tess"},
        {{.baseinformation = body, .rolecode = 3'002'000'101, .bodycode = 20'000'000'001}}});
    ASSERT_TRUE(Until([] { return Battle().GetFieldCharacter(newcomer) != nullptr; }, 10));
    world.area.Send(T2C_yondelbattle_leave_battleplayer{Server::rivalAccount, {Server::rival}});
    Wait(1);
    EXPECT_TRUE(CameraUtil::GetCameraControl()->IsTargetObject(&Fighter(newcomer).object))
        << "the player of the watched yondel has left";
    Picture("watching_another");
    world.SendArea();
    EXPECT_TRUE(Until([] { return IsInField(); }, 60));
    EXPECT_EQ(Battle().CurrentPhase, YondelBattleGamePhase::End);
}

TEST_F(PlayingYondelBattle, APlayerWhoJoinsLateSeesTheScoreAndTheRemainingTime)
{
    EnterField();
    server.Join();
    ASSERT_TRUE(Until([] { return Battle().IsRoundStart(); }, 60));
    EXPECT_NEAR(Battle().RoundTimeLeft, 168, 2);
    EXPECT_EQ(Battle().EnemyTeamScore(), 2u);
    EXPECT_FALSE(stage->Shows("timeCountRootObj"));
    Picture("late");
}

TEST_F(PlayingYondelBattle, APlayerWhoLeavesTheAppDuringTheCountdownPlaysForTheRemainingTime)
{
    EnterField();
    server.Begin();
    ASSERT_TRUE(Until([this] { return stage->Shows("timeCountRootObj"); }, 60));
    LeaveFor(TimeSpan{13'000}); // ten seconds into the round
    EXPECT_TRUE(Until([] { return Battle().IsRoundStart(); }, 1));
    EXPECT_NEAR(Battle().RoundTimeLeft, 170, 2);
}

TEST_F(PlayingYondelBattle, ABossAppearsSomeSecondsAfterTheStartAndItsDefeatIsAVictory)
{
    EnterField();
    server.rivalDrives = false;
    server.Begin(Server::bossGame);
    ASSERT_TRUE(Until([] { return Battle().IsRoundStart(); }, 60));
    const SceneObject& boss = Fighter(Server::boss).object;
    EXPECT_FALSE(boss.Active());
    Wait(2);
    Picture("omen");
    EXPECT_TRUE(Until([&] { return boss.Active(); }, 10));
    Wait(0.5f);
    Picture("boss");
    EXPECT_TRUE(stage->Shows("bossHpBar"));
    EXPECT_TRUE(Until(
        [&] {
            Fire(Slot::Main_Weapon, PlaceOf(Server::boss) + YondelBattleManager::visable_check_world_offset);
            return Fighter(Server::boss).IsDead();
        },
        30));
    Wait(1);
    Picture("boss_down");
    EXPECT_TRUE(Until([&] { return stage->Shows("outcomeLabel"); }, 20));
    EXPECT_EQ(stage->Text("outcomeLabel"), "Victory");
    Wait(1);
    Picture("boss_result");
}

TEST_F(PlayingYondelBattle, ABossWhoseModelIsMissingCanBeDefeated)
{
    ContentFiles files = world.Content();
    ASSERT_TRUE(files.erase("Chara/200/0001/prefab/CP_200_0001_15.prefab"));
    world.content.Publish(PackContent(files));
    EnterField();
    server.rivalDrives = false;
    server.Begin(Server::bossGame);
    ASSERT_TRUE(Until([] { return Battle().IsRoundStart(); }, 60));
    const auto isDefeated = [&] {
        Fire(Slot::Main_Weapon, PlaceOf(Server::boss) + YondelBattleManager::visable_check_world_offset);
        return Fighter(Server::boss).IsDead();
    };
    EXPECT_TRUE(Until(isDefeated, 45));
}

TEST_F(PlayingYondelBattle, InAFreeForAllRivalsFightEachOtherAndTheBestOfThemBeatsThePlayer)
{
    EnterField();
    server.rivalDrives = false;
    const auto crew = [](std::uint32_t account, const std::string& name, std::uint32_t team) {
        return yondelbattle_player_struct{.accountid = account, .name = name, .teamid = team, .connected = 1};
    };
    server.Begin(BattleRoomsWorld::freeForAll, {crew(1, "Me", 1), crew(301, "Wren", 2), crew(302, "Osk", 3)});
    ASSERT_TRUE(Until([] { return Battle().IsRoundStart(); }, 60));
    EXPECT_TRUE(Until([] { return Fighter(Server::rival).NowHp() < Fighter(Server::rival).MaxHp; }, 60))
        << "the yondel without a player shoots";
    Picture("free_for_all");
    world.area.Send(T2C_yondelbattle_update_score{{{1, 1}, {2, 0}, {3, 2}}});
    server.Finish();
    EXPECT_TRUE(Until([&] { return stage->Shows("outcomeLabel"); }, 20));
    EXPECT_EQ(stage->Text("outcomeLabel"), "Defeat");
}

TEST_F(PlayingYondelBattle, OnTheShootingRangeTheTargetComesBackUntilThePlayerLeaves)
{
    EnterField();
    server.Begin(BattleRoomsWorld::shootingRange);
    ASSERT_TRUE(Until([] { return Battle().IsRoundStart(); }, 60));
    Wait(1);
    Picture("shooting_range");
    for (int i = 0; i < 2; ++i) {
        const auto isStanding = [] {
            const auto* target = Battle().GetFieldCharacter(Server::imp);
            return target && !target->IsDead();
        };
        ASSERT_TRUE(Until(isStanding, 20));
        EXPECT_TRUE(Until(
            [&] {
                Fire(Slot::Main_Weapon, PlaceOf(Server::imp) + YondelBattleManager::visable_check_world_offset);
                return !isStanding();
            },
            30));
    }
    Tap("OnClickExit");
    Read();
    EXPECT_TRUE(Until([] { return IsInField(); }, 60));
}

TEST_F(PlayingYondelBattle, AnUnknownBattleLeadsBackToTheField)
{
    EnterField();
    for (const bool isRead : {true, false}) {
        const int entered = world.entered;
        server.Begin(99);
        ASSERT_TRUE(Until([this] { return !Dialog().empty(); }));
        if (isRead)
            Read();
        else
            CommonDialogManager::ForceClose(); // closed, as by the start of a drama
        EXPECT_TRUE(Until([&] { return world.entered > entered && IsInField(); }, 30)) << isRead;
    }
}

} // namespace

} // namespace yondel
