/*
 * Checks the fighters themselves and the camera that shows them: kinds of fighters, their stats,
 * bodies, gauges and states, and the view during drags, pinches and skills. The tests fill the
 * fighters into the start message, let Fights open the battle and then look them up by object id
 * with Fighter. Changes come as server messages, as calls to the input control or as calls on the
 * camera. A lookup gives nothing once a fighter has been removed, so it serves as the check for a
 * death. The last two tests cover a battle without a server and the debug tools.
 */
#include "battle/hud/debug/ui_battle_debug.h"
#include "battle/hud/gauges/ui_battle_character_hp.h"
#include "battle/objects/object_kinds.h"
#include "boot/game_main_object.h"
#include "characters/models/actions/action_data.h"
#include "characters/models/actions/motion_controller.h"
#include "core/settings/game_config.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/objects/states/object_state_controller.h"
#include "field/presentation/shake_effect_component.h"
#include "input_sound/input/input_control.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/effect_table_helper.h"
#include "protocol/items.h"
#include "testworld/battle/formations_world.h"
#include "testworld/battle/playing_battle.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/equipment_world.h"
#include "testworld/items/purse.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"

namespace yondel {
namespace {

using BattleFightersTest = PlayingBattle;

TEST_F(BattleFightersTest, ABattleCanIncludeDestructibleObjectsYondelsAndMonsterParts)
{
    constexpr std::uint32_t strawMan = 41, thorn = 42, cottage = 43, spike = 44;
    EnterField();
    A2C_battle_initialize start = world.Piece<W>().Start();
    auto& objects = start.battle_base.objects;
    // The second object has just the code 999, with no id or position. The battle has to open in
    // spite of it.
    objects.gimmicks = {{36101, W::Imp(strawMan, {4, 0, 2, 180}).baseinformation}, {.code = 999}};
    battle_monster_struct part{42011, W::Imp(thorn, {9, 0, 9}).baseinformation};
    // The parent's id turns this entry from a monster of its own into a part of the imp. Its own
    // position, 9 to the side and 9 ahead, then no longer decides where it is.
    part.baseinformation.modelsocket.parentobjectid = W::imp;
    objects.monsters.push_back(part);
    // The list holds copies, so the same variable can be given a new id and added again as a
    // second part.
    part.baseinformation.battleobjectid = spike;
    objects.monsters.push_back(part);
    objects.yondels = {{.bodycode = 20000000001,
        .level = 1,
        .baseinformation = {.battleobjectid = cottage,
            .ownerid = W::player,
            .hp = 100,
            .maxhp = 100,
            .position = {-6, 0, 2},
            .scale = 1}}};
    ASSERT_TRUE(Fights(start));
    ASSERT_TRUE(Fighter(strawMan) && Fighter(thorn) && Fighter(cottage));
    EXPECT_TRUE(Fighter(strawMan)->IsGimmick() && Fighter(strawMan)->MotionCtrl);
    EXPECT_NEAR(Fighter(strawMan)->Position().x, 4, 0.1f);

    // Only the imp is told to move. The wait is long enough for it to arrive at {2, 0, 4}, and the
    // thorn must be within 0.3 of that point.
    world.area.Send(A2C_battle_move_notfiy{{{W::imp, GameTime::Now().time + 800, {{0, 0, 2.5f}, {2, 0, 4}}}}});
    Wait(1.5f);
    EXPECT_LT(HorizontalDistance(Fighter(thorn)->Position(), {2, 0, 4}), 0.3f) << "the thorn moves with its monster";

    // Sets the health that a fighter has left. The damage of 1 is no more than filler, as the
    // checks follow targetobjecthp: 150 left is 50 percent for the straw man, whose maximum is
    // thus 300.
    const auto hurt = [this](std::uint32_t id, std::uint32_t hp) {
        world.area.Send(A2C_battle_condition_damage{{{.damage = 1, .targetobjectid = id, .targetobjecthp = hp}}});
        Wait(0.4f);
    };
    hurt(strawMan, 150);
    EXPECT_EQ(Fighter(strawMan)->PercentageHP(), 50);
    // The cottage has 100 at most. With 41 left the number keeps its full blue, with 40 it loses
    // it, so the warning colour begins at exactly 40 percent.
    hurt(cottage, 41);
    EXPECT_EQ(stage->Get<UILabel>("HPNumLabel").Color().b, 1);
    hurt(cottage, 40);
    EXPECT_EQ(stage->Text("HPNumLabel"), "40");
    EXPECT_LT(stage->Get<UILabel>("HPNumLabel").Color().b, 0.1f);
    Picture("fighters_kinds");

    // Keeps hold of the part itself, so the test can see the object destroyed and not just missing
    // from the lookup.
    const Ref<BattleObjectData> broken = Fighter(thorn);
    world.area.Send(A2C_battle_deadobject{{strawMan, thorn}});
    EXPECT_TRUE(Until([&] { return !Fighter(strawMan) && !broken; }, 8));
    EXPECT_FALSE(Fighter(W::imp)->IsDead());
    // The message names only the imp. The spike, which is still attached, has to disappear along
    // with it.
    world.area.Send(A2C_battle_deadobject{{W::imp}});
    EXPECT_TRUE(Until([] { return !Fighter(W::imp); }, 8));
    EXPECT_FALSE(Fighter(spike)) << "a monster's last parts go with it";
}

TEST_F(BattleFightersTest, HeroesWhomThePlayerMakesStrongerStrikeHarder)
{
    world.Piece<FormationsWorld>().teams[0] = FormationsWorld::Team(1, FormationsWorld::wedge, {brenna, corin, tove});
    // Makes the battle use the player's own team from the line above, so that its fighters have
    // the stats of brenna, corin and tove.
    world.Piece<W>().asksForTeam = true;
    EnterField();
    A2C_battle_initialize start = world.Piece<W>().Start();
    auto& target = start.battle_base.objects.monsters[0].baseinformation;
    // Enough health for six blows, two by each hero. If the imp died or ran out of health, the
    // measured damage would be too small.
    target.hp = target.maxhp = 5000;
    ASSERT_TRUE(Fights(start));

    // Reads the stats anew from the client's inventory on each call, so the same expression gives
    // the values before and after the hero is strengthened.
    const auto stats = [](std::uint32_t serial) {
        return ItemInventoryModel::Get().GetCharacterFromSerial(serial)->AnimaEnhanceInvokedParameterInfo();
    };
    // Measures one strike by the health that the imp loses. The request goes to the server as the
    // client would send it, and the second of waiting covers the reply.
    const auto blow = [this](std::uint32_t fighter) {
        const std::uint32_t before = Fighter(W::imp)->NowHp();
        Sender().Send(C2A_battle_request_use_skill{.objectid = fighter, .skillcode = W::strike, .targetid = W::imp});
        Wait(1);
        return static_cast<float>(before - Fighter(W::imp)->NowHp());
    };
    const struct {
        const char* what;
        std::uint32_t serial;
        std::function<void()> strengthen;
    } cases[] = {
        {"evolution", brenna, [] { Sender().Send(C2A_request_evolution{.serialcode = brenna}); }},
        {"level", corin, [this] { world.Piece<Purse>().Train(*world.Piece<Purse>().Character(corin), 500); }},
        {"sword", tove, [] { Sender().Send(C2A_request_character_equipment{tove, 0, SampleEquipment::stormEdge}); }},
    };
    // The object ids of the heroes follow one another in the order of the team, starting with
    // W::hero. The cases must therefore keep the order brenna, corin, tove, or stats and blows
    // would belong to different heroes.
    for (std::uint32_t fighter = W::hero; const auto& [what, serial, strengthen] : cases) {
        EXPECT_EQ(Fighter(fighter)->MaxHp, std::uint32_t(stats(serial).Hp));
        const auto attack = static_cast<float>(stats(serial).PhysicsAttack);
        const float damage = blow(fighter);
        strengthen();
        Wait(0.5f);
        EXPECT_GT(stats(serial).PhysicsAttack, attack) << what;
        // Damage must grow in step with attack: if attack rose from 100 to 120, the second blow
        // would have to be 1.2 times the first, give or take 0.02.
        EXPECT_NEAR(blow(fighter) / damage, static_cast<float>(stats(serial).PhysicsAttack) / attack, 0.02f) << what;
        ++fighter;
    }
}

TEST_F(BattleFightersTest, AHeroWhoIsTurnedIntoAMonsterHasItsBodyAndSkillsUntilTheEffectEnds)
{
    constexpr std::uint32_t metamorphose = enum_battle_condition_type::metamorphose;
    EnterField();
    A2C_battle_initialize start = world.Piece<W>().Start();
    // The hero's own skill has to differ from the strike that he gets as a monster, or the checks
    // of GetSkillID couldn't tell the two bodies apart.
    start.battle_base.objects.characters[0].defaultskill.skillcode = W::mend;
    ASSERT_TRUE(Fights(start));
    const BattleObjectData& hero = *Fighter(W::hero);
    // His own body is only switched off during the effect and must be the same object afterwards,
    // so a reference is enough to recognize it.
    const Ref<MotionController> ownBody = hero.MotionCtrl;

    // The parameter is the object id of the monster whose shape he takes. No second message ends
    // the effect: the client has to notice by itself that the time in expired_at is over.
    world.area.Send(A2C_battle_update_condition{
        {{W::hero, {{.type = metamorphose, .expired_at = GameTime::Now().time + 2000, .param = {W::imp}}}}}});
    ASSERT_TRUE(Until([&] { return hero.MotionCtrl != ownBody; }, 1.5f));
    EXPECT_FALSE(ownBody->object.Active());
    EXPECT_EQ(hero.GetSkillID(0), W::strike);
    Picture("fighters_changed");
    ASSERT_TRUE(Until([&] { return hero.MotionCtrl == ownBody; }, 4));
    EXPECT_TRUE(ownBody->object.Active());
    EXPECT_EQ(hero.GetSkillID(0), W::mend);
}

TEST_F(BattleFightersTest, AMonsterPetrifiedBeforeTheBattleStaysPetrifiedAndAFlyingOneHasAnIcon)
{
    EnterField();
    A2C_battle_initialize start = world.Piece<W>().Start();
    auto& monsters = start.battle_base.objects.monsters;
    // The condition is part of the start message, so there is no later update that could put the
    // imp into this state.
    monsters[0].baseinformation.conditions = {{.type = enum_battle_condition_type::stone}};
    monsters.push_back(W::Imp(W::imp + 1, {3, 0, 2.5f, 180}));
    monsters[1].code = W::flyingImpCode;
    ASSERT_TRUE(Fights(start));
    EXPECT_EQ(Fighter(W::imp)->StateCtrl->GetActiveState(), OBJECT_STATE::STONE);
    EXPECT_TRUE(stage->Shows("flyIconSprite"));
    Picture("fighters_stone_and_flying");
}

TEST_F(BattleFightersTest, GaugesStayAboveTheirFightersWhileTheCameraMoves)
{
    EnterField();
    ASSERT_TRUE(Fights());
    const Vec3 from = Camera::Main()->transform.Position();
    float farthest = 0; // in units of the interface
    // Ten drags of 40, each followed by a long frame of a fifteenth of a second. With such steps,
    // a gauge placed before the camera has moved would be clearly behind its fighter.
    for (float x = 600; x < 1000; x += 40) {
        InputControl::GetInstance()->OnScreenDragged(nullptr, nullptr, {40, 0}, {x, 500}, false);
        Frame(1.0f / 15);
        for (const auto* gauge : stage->scene.All<UIBattleCharacterHP>()) {
            const BattleObjectData* fighter = gauge->Target();
            // A gauge may exist without a fighter and has nothing to be compared with then.
            if (!fighter) continue;
            // The expected place is computed from the fighter's head with the current camera. Only
            // x is compared, as the drags go sideways.
            const Vec3 head = fighter->CollisionRootTransform().Position() + upAxis * fighter->UIHeight;
            const float seen = Active3DUIRoot::ConvertPosition3Dto2D(head).x;
            farthest = std::max(farthest, std::abs(gauge->transform.Position().x - seen));
        }
    }
    // If the camera stood still, the gauges would be in place anyway and the next check would
    // prove nothing.
    ASSERT_GT(glm::distance(from, Camera::Main()->transform.Position()), 1);
    EXPECT_LT(farthest, 1);
}

TEST_F(BattleFightersTest, APinchZoomsTheCameraAndASkillAnimatesItForAMoment)
{
    EnterField();
    ASSERT_TRUE(Fights());
    const float far = Eye().Depth;
    InputControl& input = *InputControl::GetInstance();
    // Two fingers move apart around x = 900, from 100 to 700 in seven steps. Spreading them brings
    // the camera closer, so Depth gets smaller.
    for (float spread = 50; spread < 400; spread += 50)
        input.OnScreenPinched(nullptr, {900 - spread, 500}, {900 + spread, 500});
    input.OnScreenDragEnd(nullptr, nullptr, {900, 500});
    EXPECT_LT(Eye().Depth, far);
    ASSERT_TRUE(Until([] { return !Eye().IsPinching(); }, 3));
    // After a pinch the remaining finger moves the view on from where it is.
    const Vec3 seen = Eye().GetCameraTargetPosition();
    // The finger is at 600, far from the middle of the pinch at 900, but moves by only 1. The view
    // must not take the distance between the two for a movement.
    for (const float x : {600.0f, 601.0f}) input.OnScreenDragged(nullptr, nullptr, {1, 0}, {x, 500}, false);
    EXPECT_LT(glm::distance(Eye().GetCameraTargetPosition(), seen), 0.2f);
    input.OnScreenDragEnd(nullptr, nullptr, {601, 500});

    CameraComponent& camera = *CameraUtil::FindCameraComponent();
    // The clip lasts five seconds and holds the camera at {0, 1.5, 3} throughout. Its name "0007"
    // is what the code 7 in the row below refers to.
    camera.object.Need<AnimationPlayer>().Add(AnimationClip::Parse(R"({"length": 5, "channels": [
        {"path": "", "field": "position", "curves": [[[0, 0]], [[0, 1.5]], [[0, 3]]]}]})",
                                                  "close"),
        "0007");
    ActionCameraEffectData row;
    row.HeavySkillAnimationCode = 7;
    // Ends the skill's animation after half a second, long before the clip itself is over.
    row.HeavySkillAnimationPlaySeconds = 0.5f;
    BattleObjectData& hero = *Fighter(W::hero);
    // Prepares and starts the animation in the order the camera needs, then tells whether it was
    // accepted. The checks below take away one condition at a time: a hero using a skill, the
    // setting, an active camera.
    const auto plays = [&] {
        Eye().PreparationSkillCameraAnimatio(hero, row);
        Eye().StartSkillCameraAnimation(hero, row);
        return Eye().UseSkill;
    };
    EXPECT_FALSE(plays()) << "no hero uses a skill";
    stage->Tap(Button(0, 0).object);
    ASSERT_TRUE(Until([&] { return hero.IsAttackRemote(); }, 2));
    Config::GetGameConfig().IsDontUseSkillCamera = true;
    EXPECT_FALSE(plays());
    Config::GetGameConfig().IsDontUseSkillCamera = false;
    // The reference is taken while the root is active and is then used to switch it on again.
    SceneObject& root = *stage->scene.Find("CameraRoot");
    root.SetActive(false); // as when a cutscene begins
    EXPECT_FALSE(plays()) << "nothing would end the camera's animation";
    root.SetActive(true);
    // Covers both animations, the opening and the skill. Each sets a flag of its own, and
    // switching the root off must clear it, since an inactive camera can't reach the end of a
    // clip.
    for (const bool opens : {true, false}) {
        if (opens)
            Eye().RunOpeningAnimation("0007");
        else
            plays();
        ASSERT_TRUE(Eye().IsAnimationRunning || Eye().UseSkill);
        root.SetActive(false); // a cutscene begins in the middle of a clip
        EXPECT_FALSE(Eye().IsAnimationRunning || Eye().UseSkill) << "nothing would end the camera's animation";
        root.SetActive(true);
    }
    ASSERT_TRUE(plays());
    Wait(0.2f);
    // The clip's position is relative to the hero: 0 to the side and 3 ahead give a horizontal
    // distance of 3.
    EXPECT_NEAR(HorizontalDistance(camera.transform.Position(), hero.Position()), 3, 0.2f);
    // The shake begins during the clip and outlasts it. Afterwards the camera must be back at a
    // distance, and its parent at zero, with no offset left by either of them.
    CameraUtil::GetShakeEffectComponent()->StartEffect(
        ShakeCameraHelper::GetShakeCameraRowData(1), camera.transform.Position());
    EXPECT_TRUE(Until([] { return !Eye().UseSkill; }, 1));
    EXPECT_TRUE(CameraUtil::GetShakeEffectComponent()->IsRunning());
    Wait(0.5f);
    EXPECT_GT(HorizontalDistance(camera.transform.Position(), hero.Position()), 5);
    EXPECT_TRUE(Near(camera.transform.Parent()->LocalPosition(), Vec3(0)));
}

TEST_F(BattleFightersTest, TheCameraDoesntFollowATargetThatDiedWhileThePlayerAimed)
{
    constexpr std::uint32_t second = 22;
    EnterField();
    A2C_battle_initialize start = world.Piece<W>().Start();
    start.battle_base.objects.monsters.push_back(W::Imp(second, {4, 0, 6, 180}));
    ASSERT_TRUE(Fights(start));
    // Automatic positioning is off, so the target set by FocusCharacter is the only thing that the
    // camera follows.
    Eye().IsAutoPositioning = false;
    Battle().FocusCharacter(*Fighter(second), true, false);
    ASSERT_TRUE(Eye().AutoTrackingTarget);
    const Vec2 skill = stage->PointOn(Button(0, 0).object);
    // Holding the button starts the aiming, and the monster dies before the finger is lifted.
    // Cancelling the skill must not bring back the tracking of a fighter who no longer exists.
    stage->Down(skill);
    Wait(0.3f);
    world.area.Send(A2C_battle_deadobject{{second}});
    EXPECT_TRUE(Until([&] { return !Fighter(second); }, 8));
    stage->Up(skill);
    Wait(0.5f);
    Battle().CancelPreparationSkill(0);
    EXPECT_FALSE(Eye().AutoTrackingTarget);
}

TEST_F(BattleFightersTest, AFriendWhoLeavesABattleAndRejoinsItAtOnceTakesPartAgain)
{
    constexpr std::uint32_t friendId = 2, hero = 31;
    EnterField();
    ASSERT_TRUE(Fights());
    const battle_playerinformation_struct corin{.objectid = 5, .playerid = friendId, .inbattle = true};
    const std::vector heroes{W::Hero(hero, friendId, -4)};
    const auto join = [&] { world.area.Send(A2C_battle_join_player{corin, heroes, {}, {.limit_join_num = 4}}); };
    join();
    ASSERT_TRUE(Until([&] { return bool(Fighter(hero)); }, 5));
    // Leaving and joining are sent without a pause and with the same hero id, so the second
    // arrival can meet the removal of the first hero.
    world.area.Send(A2C_battle_leave_player{corin, heroes, {}, {.limit_join_num = 4}});
    join();
    // Waits until a late removal would have happened. Checking at once could still find the hero
    // from the first visit.
    Wait(3);
    EXPECT_TRUE(Fighter(hero));
}

TEST_F(BattleFightersTest, AnOfflineBattleReadsItsFightersFromATextFileAndNeedsNoServer)
{
    EnterField();
    const auto& uses = Watch<C2A_battle_request_use_skill>();
    // The mode and the block must be set before the call that starts the offline battle.
    GameMainObject::GetInstance()->OfflineInit = GameMainObject::OfflineInitMode::Battle;
    GameMainObject::GetInstance()->OfflineBattleBlock = 3;
    FieldScene::GetInstance()->OnOfflineInitializeBattle();
    ASSERT_TRUE(Opens());
    Wait(1);
    Picture("fighters_offline");
    ASSERT_EQ(Battle().CharacterList.Count(), 3);
    EXPECT_TRUE(Fighter(10)->IsEnemy());
    // The hero gets stamina and a skill by hand, and OnUpdateSkillList then brings the buttons up
    // to date. Only after that does the tap on the first button use the dart.
    Fighter(1)->Stamina = 1;
    Fighter(1)->SetUseSkill(BattleObjectData::firstActiveSlot, W::dart, 0);
    Fighter(1)->OnUpdateSkillList();
    Wait(0.2f);
    stage->Tap(Button(0, 0).object);
    EXPECT_TRUE(Until([] { return Fighter(1)->IsAttackRemote(); }, 2));
    // The hero has attacked, yet no request was sent: the skill was carried out by the client
    // alone.
    EXPECT_TRUE(uses.empty());
}

TEST_F(BattleFightersTest, TheDebugWindowCreatesAndDefeatsAMonsterAndTheMonitorShowsTheServersStats)
{
    EnterField();
    ASSERT_TRUE(Fights());
    Tap("OnClickBattleDebugMenu");
    ASSERT_TRUE(Comes("targetInfoLabel"));
    auto& tools = *WindowManager::GetWindow<UIBattleDebug>(WindowIndex::BattleDebug);
    tools.OnClickPage(2);
    stage->Get<UIInput>("createMobCodeInput").SetValue(std::to_string(W::impCode));
    Tap("OnClickCreateMob");
    // The new monster gets the next free object id after the imp, which is the 22 that the target
    // label shows below.
    ASSERT_TRUE(Fighter(W::imp + 1));
    tools.OnClickPage(0);
    tools.OnClickFindTarget(-1);
    EXPECT_EQ(stage->Text("targetInfoLabel"), "target not found.");
    // The search moves on with each click: the first step back finds no target, the second one
    // reaches the new monster. It stays selected for the state that is played next.
    tools.OnClickFindTarget(-1);
    EXPECT_EQ(stage->Text("targetInfoLabel"), "22:Bramble Imp");
    Wait(2);
    tools.OnClickPlayState(9);
    EXPECT_TRUE(Until([] { return Fighter(W::imp + 1)->IsDead(); }, 1));
    WindowManager::Close(WindowIndex::BattleDebug);

    world.On<C2A_request_battle_monitor>([this](const auto&) {
        // The level 77 comes only from this answer, so finding it in the monitor shows that the
        // server's values are displayed and not the client's.
        world.area.Send(A2C_response_battle_monitor{{{.battleobjectid = W::hero, .level = 77}}});
    });
    Tap("OnClickOpenBattleMonitor");
    ASSERT_TRUE(Comes("_gridRoot"));
    EXPECT_TRUE(Until([this] { return stage->Text("_gridRoot/_nameLabel").ends_with("Lv 77"); }, 5));
}

} // namespace
} // namespace yondel
