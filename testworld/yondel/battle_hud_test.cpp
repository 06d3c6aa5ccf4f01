/*
 * Plays whole battles against the scripted server and checks what the player sees on the battle
 * screen: aiming, firing, reloading, chat, results and the guided first battle. The fixture enters
 * the field, lets the server begin a battle and waits for the round; the tests then tap objects by
 * name, or change the server's state, and poll with Until until the screen or the battle data has
 * followed. Health is read from the client's battle data, while the end of a battle comes from the
 * server through Finish or a message. Watch has to be called before the step whose messages are to
 * be counted.
 */
#include "core/names.h"
#include "player/surroundings.h"
#include "testworld/playing.h"
#include "testworld/yondel/battle_world.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/yondel_battle_field_menu.h"
#include "yondel/hud/yondel_battle_tutorial_manager.h"

namespace yondel {
namespace {

class YondelBattleScreen : public Playing {
protected:
    using Server = YondelBattleWorld;
    // Bound when the fixture is built, and GoogleTest builds a fixture for each test. The tests
    // change the server's public state through it, so what they set has to be in place before the
    // step that relies on it.
    Server& server = world.Piece<Server>();

    // Static, so that lambdas without a capture can call it inside Until. It dereferences the
    // instance, which therefore has to exist.
    static YondelBattleManager& Battle() { return *YondelBattleManager::GetInstance(); }
    // Finds the character again on every call, so a condition that Until repeats reads the current
    // health.
    static YondelBattleBattleData& Fighter(std::uint32_t id)
    {
        return *Ref(Battle().GetFieldCharacter(id))->BattleData;
    }
    // The rival's driving is switched off before Begin, so that the setting holds from the start
    // of the battle. A failed ASSERT leaves only this helper; the calling test still runs on.
    void StartRound(std::uint32_t game = Server::game)
    {
        EnterField();
        server.rivalDrives = false;
        server.Begin(game);
        ASSERT_TRUE(Until([] { return Battle().IsRoundStart(); }));
    }
};

TEST_F(YondelBattleScreen, APlayerAimsFiresReloadsChatsAndSeesTheResult)
{
    StartRound();
    Wait(2);
    Picture("hud_start");
    Battle().SelfBattleCharacter->BattleCharacterController->LookAtTarget(Fighter(Server::rival).Position());
    Wait(2);
    Tap("OnClickAutoAimOnOff");
    auto& rival = *Battle().GetFieldCharacter(Server::rival);
    EXPECT_TRUE(Until([&] { return rival.BattleCharacterController->IsLockedOn; }, 5));
    Wait(0.5f);
    Picture("hud_locked");

    // The health is noted before the tap, so damage from an earlier shot can't count as a hit of
    // this one.
    const auto hitsRival = [&] {
        const std::uint32_t before = Fighter(Server::rival).NowHp();
        Tap("fireButtonRootObj");
        return Until([&] { return Fighter(Server::rival).NowHp() < before; }, 5);
    };
    Tap("tertiarySkillButton");
    EXPECT_TRUE(hitsRival()) << "a shot in an arc hits the rival";
    Picture("hud_mortar");
    Tap("primarySkillButton");
    // The label with full ammunition is kept for two checks: one shot has to lower it by one, say
    // from "12" to "11", and reloading has to bring back the same text.
    const std::string full = stage->Text("primarySkillButton/bulletLeftLabel");
    Tap("fireButtonRootObj");
    Wait(0.1f);
    EXPECT_EQ(std::stoi(stage->Text("primarySkillButton/bulletLeftLabel")), std::stoi(full) - 1);
    EXPECT_TRUE(Until([&] { return Fighter(Server::rival).NowHp() < Fighter(Server::rival).MaxHp; }, 5));
    Picture("hud_hit");
    // Fires again at each poll and checks the condition after the tap, for up to 60 seconds. The
    // same helper therefore serves to defeat the rival and to empty the weapon.
    const auto fireUntil = [&](auto done) {
        return Until(
            [&] {
                stage->Tap("fireButtonRootObj");
                return done();
            },
            60);
    };
    EXPECT_TRUE(fireUntil([] { return Fighter(Server::rival).IsDead(); }));
    EXPECT_TRUE(fireUntil([&] { return stage->Text("primarySkillButton/bulletLeftLabel") == "0"; }));
    // No shot is fired during this wait, so the count can climb back to its full value.
    EXPECT_TRUE(Until([&] { return stage->Text("primarySkillButton/bulletLeftLabel") == full; }, 20))
        << "the weapon has been reloaded";

    const auto& words = Watch<C2T_yondelbattle_chat>();
    Tap("OnClickOpenChatButton");
    Picture("hud_chat_line");
    // Going back has to drop the line without sending it. The count of one message, checked after
    // the second attempt, covers this too.
    stage->Back();
    Wait(0.1f);
    EXPECT_FALSE(stage->Shows("chatInput"));
    Tap("OnClickOpenChatButton");
    stage->Get<UIInput>("chatInput").SetValue("[ff0000]To the well!");
    stage->Get<UIInput>("chatInput").Submit();
    Wait(1);
    ASSERT_EQ(words.size(), 1u);
    // The colour code stays part of the text: the label has to hold exactly what was typed.
    EXPECT_EQ(stage->Text("YondelBattleFieldMenu/messageLabel"), "[ff0000]To the well!");
    Picture("hud_chat");
    stage->Get<YondelBattleFieldMenu>("YondelBattleFieldMenu").OpenStampMenu(false);
    Wait(0.1f);
    // Presses a bare point of the screen instead of a named object, because the tap has to miss
    // the menu.
    stage->Down({300, 500});
    stage->Up({300, 500});
    Wait(0.1f);
    EXPECT_FALSE(stage->Shows("stampMenu")) << "a tap beside the menu closes it";

    const auto& ends = Watch<C2T_yondelbattle_end_result>();
    server.Finish();
    EXPECT_TRUE(Until([&] { return stage->Shows("skipButtonRootObj"); }));
    EXPECT_EQ(stage->Text("outcomeLabel"), "Victory");
    Wait(1);
    Picture("result_outcome");
    Tap("OnClickSkip");
    Wait(5);
    Picture("result_scores");
    Tap("OnClickSkip");
    Wait(0.3f);
    Tap("OnClickSkip");
    Tap("OnClickTeamResultDetail");
    Wait(1);
    Picture("result_teams");
    // Nothing is tapped any more, so the end message has to come from the result screen's own
    // timing.
    EXPECT_TRUE(Until([&] { return !ends.empty(); }, 40)) << "the result leads back to the field by itself";
    EXPECT_TRUE(Until([] { return IsInField(); }));
}

TEST_F(YondelBattleScreen, AMortarHitsTheDistantRivalOnWhomItIsLocked)
{
    StartRound();
    // Ground for both fighters, on the layer for hits with the map. A box of unit size scaled like
    // this reaches from -100 to 100 in z with its top at 0.5, so fighters at height 0.6 stand just
    // above it, even at the greatest distance of 40.
    SceneObject& plain = Scene::Current().Create("plain");
    plain.layer = LayerUtility::MapHit.Layer;
    plain.transform.SetPosition({300, 0, 0});
    plain.transform.SetLocalScale({100, 1, 200});
    plain.Add<BoxCollider>();
    const auto put = [](std::uint32_t id, Vec3 place) {
        Battle().GetFieldCharacter(id)->BattleCharacterController->SyncPositionAndRotation(place, 0, true);
    };
    put(Server::own, {300, 0.6f, 0});
    Tap("tertiarySkillButton");
    Tap("OnClickAutoAimOnOff");
    // Both fighters share x and height and the player stands at z 0, so the rival's z is the
    // distance of the shot.
    for (const float distance : {10.0f, 27.0f, 40.0f}) {
        put(Server::rival, {300, 0.6f, distance});
        // Server and client each hold the rival's health, so both are refilled. Otherwise the
        // damage from distance 10 would already satisfy the check at 27.
        server.fighters[Server::rival].hp = Fighter(Server::rival).MaxHp;
        Fighter(Server::rival).SetNowHp(Fighter(Server::rival).MaxHp);
        ASSERT_TRUE(Until(
            [&] { return stage->Get<YondelBattleFieldMenu>("YondelBattleFieldMenu").aiming.LockedTarget(); }, 10));
        Wait(5); // until the mortar is ready
        Tap("fireButtonRootObj");
        EXPECT_TRUE(Until([] { return Fighter(Server::rival).NowHp() < Fighter(Server::rival).MaxHp; }, 4)) << distance;
    }
}

TEST_F(YondelBattleScreen, TheEndOfABattleClosesItsDialogs)
{
    StartRound();
    Tap("OnClickOptionButton");
    Tap("OnClickRequestSucide");
    // Makes sure that a dialog is open before the battle ends; without it, the last check would
    // prove nothing.
    EXPECT_FALSE(Dialog().empty());
    server.Finish();
    EXPECT_TRUE(Until([&] { return stage->Shows("skipButtonRootObj"); }));
    EXPECT_EQ(Dialog(), "");
}

TEST_F(YondelBattleScreen, APlayerStillLoadingWhenABattleEndsSeesItsResult)
{
    // The end arrives at two different moments of loading. The check that the round hasn't started
    // keeps both passes meaningful, should loading ever become faster.
    for (const float loaded : {1.0f, 2.2f}) {
        EnterField();
        server.Begin();
        Wait(loaded);
        EXPECT_FALSE(Battle().IsRoundStart());
        world.area.Send(T2C_yondelbattle_pve_battle_end{.gamecode = Server::game});
        EXPECT_TRUE(Until([&] { return stage->Shows("skipButtonRootObj"); }, 15));
        End();
    }
}

TEST_F(YondelBattleScreen, ANewPlayerIsLedThroughTheirFirstBattle)
{
    using Phase = YondelBattleTutorialManager::BFTutorialPhase;
    EnterField();
    server.Begin(4901);
    // Waits for the loading screen to appear and then to go. Waiting only for its absence would
    // succeed at once, before loading has begun.
    ASSERT_TRUE(Until(&Surroundings::IsLoadingScreenShown, 5));
    ASSERT_TRUE(Until([] { return !Surroundings::IsLoadingScreenShown(); }));
    ASSERT_FALSE(Battle().IsRoundStart());
    // Sent between the end of loading and the start of the round, so that the round begins in the
    // dark.
    world.area.Send(A2C_screen_fade_out{});
    ASSERT_TRUE(Until([] { return Battle().IsRoundStart(); }));
    Wait(1);
    EXPECT_FALSE(stage->Shows("OnTouch")) << "the tutorial waits while the screen is dark";
    world.area.Send(A2C_screen_fade_in{});
    const auto phase = [] { return YondelBattleTutorialManager::GetInstance().CurrentPhase; };
    // Taps through the spoken lines whenever they can be touched, and stops at the given phase or
    // at any open dialog, since a question needs an answer of its own.
    const auto listenTo = [&](Phase until) {
        return Until(
            [&] {
                if (stage->Shows("OnTouch")) stage->Tap("OnTouch");
                return phase() == until || !Dialog().empty();
            },
            60);
    };
    EXPECT_TRUE(listenTo(Phase::InteractiveWaiting));
    Picture("tutorial_question");
    Tap("CommonDialog/foot/buttons/YES");
    EXPECT_TRUE(listenTo(Phase::InteractiveWaiting));
    Picture("tutorial_practice");
    // Drags from the middle of the pad to a point 80 higher. The finger is lifted only after both
    // checks, as the lesson must not depend on its release.
    const Vec2 pad = stage->PointOn(stage->Find("movePadRootWidget")), forwards = pad + Vec2(0, 80);
    stage->Down(pad);
    stage->Move(forwards);
    EXPECT_TRUE(Until([&] { return phase() == Phase::GuidingToMoveStop; }, 15));
    EXPECT_TRUE(Until([&] { return !stage->Shows("movePadRootWidget"); }, 3))
        << "the lesson goes on while the finger is down";
    stage->Up(forwards);
    server.Finish();
    ASSERT_TRUE(Until([&] { return stage->Shows("returnToRoomTimeLeftLabel"); }));
    Wait(1);
    Picture("tutorial_end");
    Tap("OnClickClose");
    EXPECT_TRUE(Until([] { return IsInField(); }));
}

} // namespace
} // namespace yondel
