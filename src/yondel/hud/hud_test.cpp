/*
 * Plays the battle HUD on a simulated stage and checks what the player would see. The fixture puts
 * one armed yondel on the field and opens the HUD for it; the tests then send taps, drags and
 * battle messages, let time pass, and read labels, positions and widget counts. Time advances
 * through Pass and Frames, so a result is read after the frames that produce it. Tests that edit
 * the layout first wait 1.2 seconds for the HUD to be initialized. Some settings and flags are
 * static and outlive a single HUD, so tests put them back or check that they are cleared.
 */
#include "core/settings/game_config.h"
#include "engine/ui/ui_screen.h"
#include "input_sound/input/input_control.h"
#include "ui/widgets.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/fighters/yondel_battle_field_parts.h"
#include "yondel/battle/testing/yondel_battle_stage.h"
#include "yondel/hud/buttons/ui_yondel_battle_hud_skill_button.h"
#include "yondel/hud/editing/hud_editor.h"
#include "yondel/hud/notices/ui_yondel_battle_damage_notify_window.h"
#include "yondel/hud/plates/ui_yondel_battle_conquest_area_info.h"
#include "yondel/hud/results/yondel_battle_result_window.h"
#include "yondel/hud/self_conditions.h"
#include "yondel/hud/small_widgets.h"
#include "yondel/hud/stamps/battle_stamps.h"
#include "yondel/hud/yondel_battle_field_menu.h"
#include "yondel/register.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// The gun's code is above 4,294,967,295 and needs 64 bits, so a place that cuts codes to 32 bits
// would not find the part.
constexpr std::uint64_t gunCode = 21'000'000'001, shotCode = 5;

struct HudTest : testing::Test, YondelBattleStage {
    HudTest()
    {
        RegisterYondelComponents();
        master.Set(&YondelDatabase::YondelPartsTable, {{gunCode, {.code = gunCode}}});
        // Two shots, a reload of 2 seconds and, below, a cooldown of half a second: the reload
        // test counts on these numbers. The part may point to the skill before that is filled,
        // because both are members of the fixture.
        part = {.yondelPartCode = gunCode,
            .skillCode = shotCode,
            .magazineSize = 2,
            .reloadTime = 2,
            .skillCTCorrection = 1,
            .skillRangeCorrection = 1,
            .skillSpeedCorretion = 1,
            .skillData = &skill};
        skill = {.code = shotCode,
            .bulletType = YondelBattleBulletType::Straight,
            .bulletSpeed = 50,
            .bulletSize = 0.2f,
            .baseFireRangeFar = 50,
            .baseCT = 0.5f,
            .fireRecoil = 1};
        // The own yondel has ID 1 in team 1 and stands at the origin, so positions in the tests
        // are also offsets from it.
        own = &Join(1, 1, {0, 0, 0});
        // Wide enough that every enemy in the auto-aim test is in range.
        role.targetSearchRange = 80;
        own->BattleData->FieldPartsController = std::make_shared<YondelBattleFieldPartsController>(*own->BattleData);
        hud = &Open<YondelBattleFieldMenu>();
        hud->Setup(own.Get());
        Frames(2);
    }

    // The buttons receive pointers to these two, so they live as long as the fixture.
    YondelBattlePartsData part;
    YondelBattleSkillData skill;
    Ref<YondelBattleFieldCharacterYondel> own;
    Ref<YondelBattleFieldMenu> hud;
};

TEST_F(HudTest, InterruptedReloadStartsAgain)
{
    auto& button = Get<UIYondelBattleHUDSkillButton>("primarySkillButton");
    button.Setup(YondelBattleYondelPartsSlot::Main_Weapon, &part, &skill, {});
    // Each shot must block the next one: the first by its cooldown, the second because the
    // magazine is empty.
    const auto shoot = [&] {
        EXPECT_TRUE(button.IsSkillCanFire());
        button.OnUsedSkill();
        EXPECT_FALSE(button.IsSkillCanFire());
    };
    shoot();
    EXPECT_EQ(Text("primarySkillButton/bulletLeftLabel"), "1");
    // Just over the cooldown of 0.5 seconds.
    Pass(0.6f);
    shoot();
    // Half of the reload's 2 seconds.
    Pass(1);
    EXPECT_FALSE(button.IsSkillCanFire()) << "a reload takes longer";
    // Switching the button off and on interrupts the reload.
    button.object.SetActive(false);
    button.object.SetActive(true);
    // 2.5 seconds after the last shot, an uninterrupted reload would be over. The restarted one
    // still needs 0.5.
    Pass(1.5f);
    EXPECT_FALSE(button.IsSkillCanFire()) << "the reload has started again";
    // At double speed, 0.4 seconds count as 0.8 and finish the reload. At normal speed only 1.9 of
    // the 2 seconds would have passed, so this also proves that the rate is applied.
    YondelBattleSelfConditions::RTReducRate = 2;
    Pass(0.4f);
    // The rate is static and would speed up reloads in later tests.
    YondelBattleSelfConditions::RTReducRate = 1;
    EXPECT_EQ(Text("primarySkillButton/bulletLeftLabel"), "2");
    shoot();
}

TEST_F(HudTest, AutoAimStartsWithTheMiddlemostEnemyAndContinuesOutwards)
{
    // All stand 20 ahead, so a larger x means farther from the middle: 2, then 3, then 4. The
    // teammate 5 is exactly in the middle and would come first if teams were ignored.
    for (const auto& [id, team, x] : {std::tuple{2u, 2u, 1.0f}, {3u, 2u, -4.0f}, {4u, 2u, 8.0f}, {5u, 1u, 0.0f}})
        Join(id, team, {}).BattleCharacterController->SyncPositionAndRotation({x, 0, 20}, 0, true);
    // At a distance of 40 this enemy is within the search range of 80, so only its place behind
    // the camera rules it out.
    Release(6, 2, {0, 0, -40});
    Pass(0.6f);
    // Joins the IDs of all locked fighters, so two locks at once would show up as an extra digit.
    const auto target = [&] {
        std::string ids;
        for (const auto& [id, fighter] : battle.FieldYondelCharacters)
            if (fighter->BattleCharacterController->IsLockedOn) ids += std::to_string(id);
        return ids;
    };
    hud->OnClickAutoAimOnOff();
    Pass(0.6f);
    std::string order = target();
    // Three steps from the first target pass both other enemies and wrap around to the first.
    for (int i = 0; i < 3; ++i) {
        hud->OnClickAutoAimNextTarget();
        order += target();
    }
    EXPECT_EQ(order, "2342") << "no teammate, and no enemy behind the camera";
    // After the wrap, fighter 2 is the current target, and 3 is now the nearest to the middle.
    battle.FieldYondelCharacters.erase(2);
    Pass(0.1f);
    EXPECT_EQ(target(), "3") << "a target that has left is replaced";
    hud->OnClickAutoAimOnOff();
    EXPECT_EQ(target(), "");
}

TEST_F(HudTest, AHitLightsTheSideThatItCameFromAndDamageByAConditionLightsNone)
{
    Open<UIYondelBattleDamageNotifyWindow>();
    // Names the side of every visible mark by the sign of its x, so a second lit mark would
    // lengthen the result.
    const auto lit = [&] {
        Pass(frame);
        std::string sides;
        for (const auto* mark : scene.All<UIYondelBattleDamageDirectionNotify>()) {
            const float x = mark->object.transform.LocalPosition().x;
            if (mark->object.FirstBelow<UISprite>(true)->Alpha() > 0)
                sides += x < 0 ? "left" : x > 0 ? "right" : "middle";
        }
        return sides;
    };
    // Comes before the hit, whose mark could still be lit afterwards.
    own->OnRecvConditionDamage({.objectid = 1, .damage = -100, .lasthp = 900});
    EXPECT_EQ(lit(), "");
    // The position is where the hit came from: 20 to the left of the own yondel at the origin.
    own->OnRecvDamage({.objectid = 1, .position = {-20, 0, 0, 0}, .damage = 100, .lasthp = 800}, skill);
    EXPECT_EQ(lit(), "left");
}

TEST_F(HudTest, ChatMarkupIsShownAsPlainTextAndInvalidMarkersAreIgnored)
{
    Join(2, 1, {3, 0, 10});
    // A markup tag, a line break and far too many letters in one name. The message below is longer
    // still, and both labels together must stay under 300 characters.
    const yondelbattle_player_struct ann{.accountid = 102, .name = "[b]Ann\n" + std::string(500, 'n')};
    battle.onRecvChat(0, ann, "Hey" + std::string(5000, '!'));
    EXPECT_EQ(Text("messageLabel").substr(0, 4), "Hey!");
    EXPECT_LT(Text("messageLabel").size() + Text("nameLabel").size(), 300u);
    // The tag stays readable as text instead of making the name bold.
    EXPECT_EQ(Text("nameLabel").substr(0, 6), "[b]Ann");

    const auto marks = [&] { return scene.All<UIYondelBattleMarker>().size(); };
    // A position that isn't a number must not create a marker at all.
    battle.onRecvMarker(ann, 1, {std::numeric_limits<float>::quiet_NaN(), 0, 0});
    EXPECT_EQ(marks(), 0u);
    battle.onRecvMarker(ann, 1, {2, 0, 10});
    // The same player's second marker replaces the first.
    battle.onRecvMarker(ann, 2, {4, 0, 10});
    EXPECT_EQ(marks(), 1u) << "each player has one marker";
    battle.onRecvStamp(0, ann, 1);
    // Long enough for both the marker and the stamp to expire.
    Pass(11);
    EXPECT_EQ(marks(), 0u);
    EXPECT_EQ(scene.All<UIYondelBattleStampPopup>().size(), 0u);
}

TEST_F(HudTest, HudLayoutCanBeEditedSavedAndReset)
{
    Pass(1.2f);
    const auto place = [&] { return Find("fireButtonRootObj").transform.LocalPosition(); };
    // Taken before any editing, as the place to which a reset must return.
    const Vec3 standard = place();
    hud->StartHudEdit();
    Pass(0.1f);
    // A tap selects the part, and the drags that follow act on the selected part.
    Tap("fireButtonRootObj/touchArea");
    Pass(0.1f);
    Drag("bgSpriteWidget", {-200, 100});
    Pass(0.1f);
    EXPECT_EQ(place(), standard + Vec3(-200, 100, 0));
    // Far more than the largest size allowed, so the limit of 600 for the longer side has to stop
    // it.
    Drag("sizeDragObject", {5000, 5000});
    Pass(0.1f);
    const UIWidget& button = Get<UIWidget>("fireButtonRootObj");
    EXPECT_LE(std::max(button.Width(), button.Height()), 600);
    Tap("OnClickSaveCurrentHUD");
    // Read after the resize as well, so it is the place that closing without saving must restore.
    const Vec3 saved = place();
    Drag("bgSpriteWidget", {60, 0}); // moves the same part again
    Pass(0.1f);
    EXPECT_NE(place(), saved);
    Tap("OnClickCloseEditMode");
    // Closing with unsaved changes asks first, and OK discards them.
    Answer(CommonDialog::ButtonType::OK);
    EXPECT_EQ(place(), saved);
    hud->StartHudEdit();
    // A reset is an unsaved change too: it shows the standard place at once, but closing without
    // saving brings the saved one back.
    Tap("OnClickResetHUD");
    EXPECT_EQ(place(), standard);
    Tap("OnClickCloseEditMode");
    Answer(CommonDialog::ButtonType::OK);
    EXPECT_EQ(place(), saved) << "unsaved changes are discarded";
    EXPECT_FALSE(UIYondelBattleHUDController::IsEditMode);

    hud->StartHudEdit();
    EXPECT_TRUE(UIYondelBattleHUDController::IsEditMode);
    // The edit mode's flag is static, so the HUD has to clear it when it is destroyed in the
    // middle of editing.
    scene.Destroy(&hud->object); // a lost connection destroys the HUD like this
    Frames(1);
    EXPECT_FALSE(UIYondelBattleHUDController::IsEditMode) << "otherwise the next battle's buttons would do nothing";
}

TEST_F(HudTest, APartDraggedBeyondTheScreensEdgeKeepsItsSize)
{
    Pass(1.2f);
    const UIWidget& button = Get<UIWidget>("fireButtonRootObj");
    const glm::ivec2 size(button.Width(), button.Height());
    hud->StartHudEdit();
    Pass(0.1f);
    Tap("fireButtonRootObj/touchArea");
    Pass(0.1f);
    // Far enough to push the button over the edge, where fitting it to the screen could shrink it.
    Drag("bgSpriteWidget", {500, -500});
    Pass(0.1f);
    EXPECT_EQ(glm::ivec2(button.Width(), button.Height()), size);
    // The way back is checked too, since a size lost at the edge would not return by itself.
    Drag("bgSpriteWidget", {-300, 300});
    Pass(0.1f);
    EXPECT_EQ(glm::ivec2(button.Width(), button.Height()), size);
}

TEST_F(HudTest, KnobIsUnderTheFingerOnAMovePadOfAnySize)
{
    Root().Need<ScreenInputController>();
    Pass(1.2f);
    hud->StartHudEdit();
    Pass(0.1f);
    Tap("movePadRootWidget/touchArea");
    Pass(0.1f);
    // Enlarges the pad, so that a knob range fixed for the standard size would show as an error.
    Drag("sizeDragObject", {200, -200});
    Pass(1); // the pad keeps its aspect ratio and stays on the screen
    Tap("OnClickSaveCurrentHUD");
    Tap("OnClickCloseEditMode");
    // An assertion that ends the test, because with a pad that hasn't grown the rest would prove
    // nothing.
    ASSERT_GT(Get<UIWidget>("movePadRootWidget").Width(), 330);
    EXPECT_FALSE(UIYondelBattleHUDController::IsEditMode);

    // The round starts after editing, so the touches below control the yondel.
    battle.OnSelfRoundReady({});
    const Vec2 pad = PointOn(Find("movePadRootWidget")), finger = pad + Vec2(100, 0);
    Down(pad);
    Move(finger);
    Pass(frame);
    const Vec2 knob(Find("movePadTransform").transform.Position());
    // The finger is in pixels and the knob in HUD units, hence the conversion before the distance
    // is measured.
    EXPECT_LT(glm::distance(knob, ScreenOf(*hud).ToUnits(finger)), 2);
    Up(finger);
}

TEST_F(HudTest, MovePadThatFloatedUnderTheFingerReturnsToItsFixedPlace)
{
    Root().Need<ScreenInputController>();
    // Starts from the default layout, whatever an earlier test has saved in the shared settings.
    Config::GetGameConfig().YondelBattleHUDConfig = YondelBattleHUDSettings();
    battle.OnSelfRoundReady({});
    const auto choose = [&](bool other) {
        Config::GetGameConfig().YondelBattleAlternateJoystickMode = other;
        hud->OnOptionUpdate();
    };
    Transform& pad = Find("movePadRootWidget").transform;
    // The fixed place, read before the pad can float.
    const Vec3 place = pad.LocalPosition();
    choose(true); // before the HUD has been initialized
    Pass(1.2f);
    // Touching away from the pad makes it jump under the finger.
    const Vec2 finger(300, 700);
    Down(finger);
    Pass(1.2f);
    EXPECT_LT(glm::distance(Vec2(pad.Position()), ScreenOf(*hud).ToUnits(finger)), 2);
    // The finger is still down and the pad still displaced. Saving now must store the fixed place
    // and not the floated one.
    hud->StartHudEdit(); // editing ends the drag
    Tap("OnClickSaveCurrentHUD");
    Tap("OnClickCloseEditMode");
    Up(finger);
    choose(false);
    EXPECT_EQ(pad.LocalPosition(), place);
    // The reset must lead to the same place, which shows that floating hasn't changed the
    // remembered standard either.
    hud->StartHudEdit();
    Tap("OnClickResetHUD");
    EXPECT_EQ(pad.LocalPosition(), place);
}

TEST_F(HudTest, DragTurnsTheYondelByTheSameAngleAtAnyFrameRate)
{
    Root().Need<ScreenInputController>();
    battle.OnSelfRoundReady({});
    // Drags 240 pixels in half a second, divided into the given number of frames, and returns the
    // change of yaw. With 30 frames a step is 8 pixels, with 10 it is 24.
    const auto turned = [&](int frames) {
        const float before = own->BattleData->Yaw();
        const Vec2 from(900, 600);
        const auto step = [&] { Frames(1, 0.5f / static_cast<float>(frames)); };
        // Pressing, every move and releasing each get a frame of their own, so no input is merged
        // with the next.
        Down(from), step();
        for (int i = 1; i <= frames; ++i)
            Move(from + Vec2(240.0f * static_cast<float>(i) / static_cast<float>(frames), 0)), step();
        Up(from + Vec2(240, 0)), step();
        // The difference of angles stays right when the yaw passes the end of its range.
        return DeltaAngle(before, own->BattleData->Yaw());
    };
    // 3 pixels turn by one degree, so 240 pixels give 80 at both rates. A turn that depended on
    // the frame time would differ by a factor of three.
    EXPECT_NEAR(turned(30), 80, 2);
    EXPECT_NEAR(turned(10), 80, 2);
}

TEST_F(HudTest, ComparisonOfConqueredAreasIsShownOnlyInBattlesBetweenPlayers)
{
    game.gameMode = YondelBattleGameMode::Conquest;
    battle.OnUpdateEventLocation({{.eventlocid = 11,
        .type = enum_blockrect_type::rect,
        .scale = {20, 10, 10},
        .active = true,
        .locationtype = enum_event_type::conquestarea}});
    // Sends the same message again, so that the HUD decides anew after the game type has changed.
    const auto isWeighed = [&] {
        battle.onRecvAreaDominated(1, {.areaid = 11, .ownerteamid = 1});
        return Shows("battleSituationBar");
    };
    EXPECT_FALSE(isWeighed());
    game.gameType = YondelBattleGameType::PvP;
    EXPECT_TRUE(isWeighed());
}

TEST_F(HudTest, BossBarShowsConditionsThatAreAlreadyActive)
{
    master.Set(&YondelDatabasePartial::YondelBattleConditiontable, {{5, {.code = 5}}});
    auto& boss = Release(9, 2, {0, 0, 20});
    // The condition is set before the bar exists, so the bar has to read the current ones when it
    // is initialized instead of waiting for a change.
    boss.UpdateConditions({.normal = {{.code = 5}}});
    hud->InitializeHpBossBar(&boss);
    EXPECT_EQ(hud->object.Below<UIYondelBattleFieldBuffIcon>().size(), 1u);
}

TEST_F(HudTest, BlindnessCoversPartsOfTheScreenUntilItEnds)
{
    // The table's entry points to this effect, so it must live until the end of the test.
    const QvxConditionEffectData blinding{.effectType = enum_yondelbattle_condition_effect_type::blind};
    master.Set(&YondelDatabasePartial::YondelBattleConditiontable,
        {{5, {.code = 5, .duration = 10'000, .conditionEffectList = {&blinding, 1}}}});
    const auto overlays = [&] { return hud->object.Below<UIYondelBattleConditionTextureEffect>(false).size(); };
    // The second round shows that the overlays come back after the condition has ended and don't
    // pile up: 3, 0, 3, 0.
    for (int i = 0; i < 2; ++i) {
        own->UpdateConditions({.normal = {{.code = 5}}});
        EXPECT_EQ(overlays(), 3u);
        own->UpdateConditions({});
        Pass(1);
        EXPECT_EQ(overlays(), 0u);
    }
}

TEST_F(HudTest, TotalScoreOfAPlayerExcludesDamage)
{
    using Type = enum_yondelbattle_personalscore_type::type;
    // Each score has a type, a count and points. Counting the damage would make the total 950
    // instead of 50.
    const yondelbattle_team_member_result_struct member{.playerdata = {.accountid = 7, .connected = 1},
        .scores = {{Type::destruction_boss, 1, 50}, {Type::damage_boss, 9, 900}}};
    const YondelBattleTeamMemberResultInfo info(member, 1);
    EXPECT_EQ(info.ScoreTotal, 50u) << "the damage is counted elsewhere";
    EXPECT_EQ(info.BossKill.count, 1u);
    EXPECT_TRUE(info.isAlly);
}

} // namespace
} // namespace yondel
