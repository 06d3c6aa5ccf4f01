/*
 * Plays whole battles in a scene against a simulated server and checks both the messages the
 * client sends and what becomes of the fighters. Each test enters the field first and then gets
 * into a battle, by walking into a monster or by having the server begin one. Orders are given as
 * a player would, by dragging from a button through InputControl, while Watch collects the
 * client's messages and world.area.Send delivers the server's. Most effects take time, so the
 * tests wait for a condition with a limit rather than expect it at once.
 */
#include "battle/battle_manager.h"
#include "battle/camera/battle_camera_control.h"
#include "battle/conditions/condition_controller.h"
#include "battle/objects/object_kinds.h"
#include "battle/skills/battle_skill_param.h"
#include "battle/skills/bullet_manager.h"
#include "core/names.h"
#include "core/settings/game_config.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/field_scene.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/states/object_state_controller.h"
#include "field/rendering/circular_sector_mesh_renderer.h"
#include "input_sound/input/input_control.h"
#include "protocol/field.h"
#include "protocol/session.h"
#include "testworld/battle/playing_battle.h"
#include "testworld/field/objects_world.h"

#include "engine/camera.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

/// Stands in for both of a hero's buttons: skill and target.
struct HeroButton : Component, BattleSkillButton, BattleTargetButton {
    Shared<BattleSkillParam> GetSkill() const override { return hero->GetSkill(slot); }
    TargetState GetState() const override { return state; }
    BattleObjectData* GetOwner() const override { return hero.Get(); }
    // The same point at which Drag presses.
    Vec2 ScreenPosition() const override { return {300, 60}; }
    void Select() override { state = TargetState::Select; }
    void Targeted() override { state = TargetState::Targeting; }
    void Cancel() override { state = TargetState::None; }

    Ref<BattleObjectData> hero;
    std::uint32_t slot = 0;
    TargetState state = TargetState::None;
};

class BattleTest : public PlayingBattle {
protected:
    static Vec2 Pixels(Vec3 place) { return Camera::Main()->ToScreen(place); }

    bool Leaves()
    {
        // The server ends the battle, so no fighter has to win it. Returns false if the field is
        // not back in time.
        world.area.Send(A2C_battle_result_force_end{});
        return Until(IsInField, 20);
    }
    SceneObject& ButtonOf(std::uint32_t hero, const char* tag, std::uint32_t slot = 0)
    {
        auto& button = stage->scene.Create("button").Add<HeroButton>();
        // One component plays both kinds of button, and the tag tells which one is meant. The slot
        // matters only for skills.
        button.object.tag = tag;
        button.hero = Fighter(hero);
        button.slot = slot;
        Battle().AddTargetBtn(button);
        return button.object;
    }
    void Drag(SceneObject& button, Vec3 place)
    {
        InputControl::GetInstance()->OnScreenPressed(&button, true, {300, 60});
        // The finger stays down afterwards, so a test can look at the aiming before it calls
        // Release.
        InputControl::GetInstance()->OnScreenDragged(&button, nullptr, {1, 1}, Pixels(place), false);
        Wait(0.2f);
    }
    void Release(Vec3 place)
    {
        InputControl::GetInstance()->OnScreenPressed(nullptr, false, Pixels(place));
        Wait(0.15f);
    }
    long Effects(int effectId)
    {
        // Effects that have stopped or were asked to go dormant do not count, even if their
        // objects are still in the scene.
        return std::ranges::count_if(stage->scene.All<EffectController>(), [=](const auto* effect) {
            return effect->EffectId == effectId && effect->IsPlaying() && !effect->IsDormancyRequest();
        });
    }
};

TEST_F(BattleTest, APlayerWinsABattleByDraggingHeroesAndSkillsToTheirTargets)
{
    constexpr int poisonEffect = 10200011;
    EnterField();
    Wait(1.5f);
    // The list keeps growing as messages are sent, so it is requested before the action that it
    // observes.
    const auto& loaded = Watch<C2A_end_battle_initialize>();
    FieldManager& field = *FieldManager::GetInstance();
    // Walking to the monster's position is what starts the battle.
    field.SendObjectMoveRequest(*field.Self, {field.GetFieldData(ObjectsWorld::otherMonster)->Position()}, 1);
    ASSERT_TRUE(Opens());
    EXPECT_EQ(loaded.size(), 1u);
    // The hero, the partner and the imp.
    ASSERT_EQ(Battle().CharacterList.Count(), 3);
    Wait(1.5f);
    Picture("battle_opened");
    BattleObjectData &hero = *Fighter(W::hero), &imp = *Fighter(W::imp);

    const auto& moves = Watch<C2A_battle_move_speed>();
    const Vec3 goal{-3.5f, 0, -2}, impStart = imp.Position();
    Drag(ButtonOf(W::hero, TagName::BattleCharacterTargetButton), goal);
    EXPECT_EQ(Effects(EffectID::BattleDrag2DLineToEnemy), 1);
    Picture("battle_dragging");
    Release(goal);
    ASSERT_TRUE(Until([&] { return moves.size() == 1; }, 2));
    EXPECT_EQ(moves[0].moves.at(0).objectid, W::hero);
    Wait(2);
    EXPECT_LT(HorizontalDistance(hero.Position(), goal), 0.2f);
    // Nobody gave the imp an order, so it has to move by itself.
    EXPECT_GT(HorizontalDistance(imp.Position(), impStart), 1);
    // The lines of the drag must disappear with the release.
    EXPECT_EQ(Effects(EffectID::BattleDrag2DLineToEnemy) + Effects(EffectID::BattleDragLineToPlayer), 0);

    const auto& pauses = Watch<C2A_battle_pause_ai>();
    const auto& resumes = Watch<C2A_battle_pause_ai_cancel>();
    const auto& uses = Watch<C2A_battle_request_use_skill>();
    SceneObject& dart = ButtonOf(W::hero, TagName::BattleCharacterSkillButton, 10);
    Drag(dart, {3, 0, 3});
    Release({3, 0, 3});
    EXPECT_TRUE(uses.empty()) << "there is no target";
    // Half a unit above the ground, to aim at the imp's body.
    Drag(dart, imp.Position() + upAxis * 0.5f);
    Release(imp.Position() + upAxis * 0.5f);
    ASSERT_TRUE(Until([&] { return uses.size() == 1; }, 2));
    EXPECT_EQ(std::tuple(uses[0].skillcode, uses[0].targetid, uses[0].autotarget), std::tuple(W::dart, W::imp, false));
    // Each of the two drags pauses the fighters' AI and its release resumes it, also the first
    // one, which used no skill.
    EXPECT_EQ(std::pair(pauses.size(), resumes.size()), std::pair(2ul, 2ul));
    EXPECT_TRUE(Until([] { return !BulletManager::GetInstance()->BulletList.empty(); }, 1));
    ASSERT_TRUE(Until([&] { return imp.ConditionCtrl->IsCondition(W::poison); }, 2));
    Wait(0.2f);
    // Just the damage of the hit is missing at this moment.
    EXPECT_EQ(imp.NowHp(), W::impHp - W::damage);
    EXPECT_TRUE(Until([&] { return Effects(poisonEffect) == 1; }, 2));
    Picture("battle_hit");
    // Has to follow soon after the hit, while the cooldown is still running.
    Drag(dart, imp.Position());
    EXPECT_FALSE(Battle().IsPreparing()) << "the skill is cooling down";
    Release(imp.Position());
    // The poison runs out by itself, and its effect must go with it.
    EXPECT_TRUE(Until([&] { return !imp.ConditionCtrl->IsCondition(W::poison); }, 5));
    EXPECT_EQ(Effects(poisonEffect), 0);

    Drag(ButtonOf(W::partner, TagName::BattleCharacterSkillButton, 11), Horizontal(imp.Position()));
    const auto sectors = stage->scene.All<CircularSectorMeshRenderer>();
    ASSERT_EQ(sectors.size(), 1u);
    EXPECT_TRUE(sectors[0]->GetMeshRenderer().Enabled());
    // The sector has to point from the partner towards the imp under the finger.
    EXPECT_LT(AngleBetween(sectors[0]->transform.Forward(), imp.Position() - Fighter(W::partner)->Position()), 3);
    Picture("battle_aiming");
    Release(Horizontal(imp.Position()));
    Wait(1.5f);

    // No input follows the attack order below, so the result must pass and the field return
    // without a tap.
    Config::GetGameConfig().AutoResultButton = true;
    world.Piece<W>().monsterAsksToJoin = false;
    const auto& returns = Watch<C2A_request_initialize_data>();
    Drag(ButtonOf(W::hero, TagName::BattleCharacterTargetButton), imp.Position());
    Release(imp.Position());
    EXPECT_EQ(hero.Target, &imp);
    ASSERT_TRUE(Until(IsInField));
    // Returning asks for the field's data exactly once and leaves no fighters, aiming shapes or
    // changed time scale behind.
    EXPECT_EQ(returns.size(), 1u);
    EXPECT_EQ(Battle().CharacterList.Count(), 0);
    EXPECT_TRUE(stage->scene.All<PlayerBattleData>().empty());
    EXPECT_TRUE(stage->scene.All<CircularSectorMeshRenderer>().empty());
    EXPECT_EQ(stage->scene.time.scale, 1);
}

TEST_F(BattleTest, MessagesAboutFightersThatAreStillLoadingAreAppliedAfterLoading)
{
    constexpr std::uint32_t friendId = 2, first = 31, second = 32, yondel = 33, cannon = 34, late = 22, doomed = 23;
    EnterField();
    world.Piece<W>().Begin();
    ASSERT_TRUE(Opens());

    const battle_playerinformation_struct corin{.objectid = 5, .playerid = friendId, .inbattle = true};
    const std::vector heroes{W::Hero(first, friendId, -4), W::Hero(second, friendId, 4)};
    const battle_yondel_struct cottage{.bodycode = 20000000001,
        .level = 1,
        .parts = {{.equip = {.code = 21000470101, .grid = {.direction = {0, 0, 0, 1}, .bone = "S01"}},
            .baseinformation = {.battleobjectid = cannon, .ownerid = friendId}}},
        .baseinformation = {
            .battleobjectid = yondel, .ownerid = friendId, .hp = 9, .maxhp = 9, .position = {8, 0, 6}, .scale = 1}};
    // These messages are sent without a pause, so the move and the death arrive while the fighters
    // they name are still loading.
    world.area.Send(A2C_battle_join_player{corin, heroes, cottage, {.remain_join_num = 2, .limit_join_num = 4}});
    // The middle entry has nothing but a code. The imp after it must still be loaded.
    world.area.Send(A2C_battle_pop_monster{{W::Imp(late, {3, 0, 4}), {.code = 999}, W::Imp(doomed, {-3, 0, 4})}});
    // The walk begins 1.5 seconds from now and leads from z -3 to z 1, where the hero is expected
    // below.
    world.area.Send(A2C_battle_move_notfiy{{{second, GameTime::Now().time + 1500, {{4, 0, -3}, {4, 0, 1}}}}});
    world.area.Send(A2C_battle_deadobject{{doomed}});
    ASSERT_TRUE(Until([] { return Fighter(first) != nullptr; }, 2));
    EXPECT_EQ(Battle().IsExistPlayerCharacter(second), 2u) << "the heroes are loaded one after the other";
    ASSERT_TRUE(Until([] { return Fighter(doomed) && Fighter(doomed)->IsDead(); }, 2));
    // Kept to recognise the object when the same id appears again.
    const Ref<BattleObjectData> body = Fighter(doomed);
    // A dead monster stays for a while before it is removed.
    ASSERT_TRUE(Until([] { return !Fighter(doomed); }, 6));
    ASSERT_TRUE(Fighter(second) && Fighter(yondel) && Fighter(late));
    EXPECT_NEAR(Fighter(second)->Position().z, 1, 0.1f);
    ASSERT_TRUE(Fighter(cannon));
    EXPECT_NEAR(Fighter(cannon)->Position().y - Fighter(yondel)->Position().y, 3.5f, 0.3f)
        << "the cannon stands on the yondel's roof";
    // The player and the friend who joined.
    EXPECT_EQ(Battle().CurrentPlayers(), 2u);

    world.area.Send(A2C_battle_pop_monster{{W::Imp(doomed, {-3, 0, 4})}});
    world.area.Send(A2C_battle_leave_player{corin, heroes, cottage, {.remain_join_num = 3, .limit_join_num = 4}});
    Wait(2.5f);
    EXPECT_FALSE(Fighter(first) || Fighter(second) || Fighter(yondel));
    ASSERT_EQ(body, Fighter(doomed)) << "the object of the dead monster is used again";
    // A reused object must not return in the state in which it died.
    EXPECT_EQ(body->StateCtrl->GetActiveState(), OBJECT_STATE::IDLE);

    world.area.Send(A2C_battle_deadobject{{W::hero}});
    Wait(2);
    EXPECT_TRUE(Fighter(W::hero)->IsDead());
    world.area.Send(A2C_battle_player_recover{W::player, {{W::hero, 250}}});
    Wait(2);
    EXPECT_FALSE(Fighter(W::hero)->IsDead());
    // 250 points are half of the hero's maximum, which is therefore 500.
    EXPECT_EQ(Fighter(W::hero)->PercentageHP(), 50);

    int finished = 0;
    BattleCameraControl::Current()->OnOpeningAnimationFinishing.Add(world, [&] { ++finished; });
    // A missing clip must still report the end, once and immediately, and give the player control
    // of the camera.
    BattleCameraControl::Current()->RunOpeningAnimation("NoSuchClip");
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(BattleCameraControl::Current()->EnableInteractive);
}

TEST_F(BattleTest, RepeatedBattlesLeakNoComponents)
{
    EnterField();
    std::vector<std::size_t> counts;
    for (int round = 0; round < 4; ++round) {
        world.Piece<W>().Begin();
        ASSERT_TRUE(Until([] { return FieldScene::IsInBattle() && Battle().IsBattleInitializeFinished; }, 20));
        ASSERT_TRUE(Leaves());
        // Gives objects that are removed with a delay time to go before they are counted.
        Wait(1);
        counts.push_back(stage->scene.All<Component>().size());
    }
    // Compared with the second round because the first may create objects that are kept for reuse.
    // Growth after that would be a leak.
    EXPECT_LE(counts.back(), counts[1]);
}

} // namespace
} // namespace yondel
