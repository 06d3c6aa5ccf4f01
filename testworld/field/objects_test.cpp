/*
 * Plays the field as a user and a server would and checks what becomes of the objects in it. A
 * test enters the field, acts by taps, walk requests or messages sent through world.area, lets
 * frames run with Wait or Until, and then reads the field manager, the effects, the name plates or
 * the messages that the client sent. Entering comes first, because the helpers dereference the
 * field manager and the player. Watches are set before the action whose messages they record. The
 * player is object 1, and the other ids come mainly from ObjectsWorld.
 */
#include "core/names.h"
#include "core/settings/game_config.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/servant_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/data/yondel_move_controller.h"
#include "field/objects/field_manager.h"
#include "field/objects/labels/ui_field_character_info.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "protocol/battle.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "resources/resource_store.h"
#include "testworld/field/objects_world.h"
#include "testworld/playing.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "engine/text.h"
#include "engine/ui/ui_label.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

class FieldObjectsTest : public Playing {
protected:
    static FieldManager& Field() { return *FieldManager::GetInstance(); }
    static SelfPlayerFieldData& Self() { return *Field().Self; }
    // Gives null for an object that doesn't exist, or doesn't exist yet, which the tests use to
    // check arrivals and removals.
    static FieldObjectData* Object(std::uint32_t id) { return Field().GetFieldData(id); }
    // Dereferences the object unchecked, so the test must know that it exists.
    static OBJECT_STATE StateOf(std::uint32_t id) { return Object(id)->StateCtrl->GetActiveState(); }
    ObjectsWorld& Meadow() { return world.Piece<ObjectsWorld>(); }

    // The main camera turns the place into pixels, so the place must be in view. Down and up come
    // without a frame between them, which makes this a tap and not a drag. The effect shows only
    // after the caller lets frames run.
    void TapAt(Vec3 place)
    {
        const Vec2 pixels = Camera::Main()->ToScreen(place);
        stage->Down(pixels);
        stage->Up(pixels);
    }
    /// The names on the plates that are shown.
    std::set<std::string> Names()
    {
        std::set<std::string> names;
        // A plate without a label below it is skipped, and equal names count once because they go
        // into a set.
        for (const HeadUpLabel* plate : stage->scene.All<HeadUpLabel>())
            if (const auto* name = plate->object.FirstBelow<UILabel>()) names.insert(name->Text());
        return names;
    }
    // An effect that has been asked to go dormant no longer counts, even while it still plays. A
    // mark that is on its way out therefore gives 0.
    int Effects(int effectId)
    {
        return static_cast<int>(std::ranges::count_if(stage->scene.All<EffectController>(), [=](const auto* effect) {
            return effect->EffectId == effectId && effect->IsPlaying() && !effect->IsDormancyRequest();
        }));
    }
    bool Appears(std::uint32_t id)
    {
        return Until([=] { return Object(id) != nullptr; }, 10);
    }
};

TEST_F(FieldObjectsTest, ThePlayerWalksByTapAndDragAndTheirYondelFollows)
{
    EnterField();
    Wait(1);
    YondelFieldData* yondel = Field().SelfYondelFieldData();
    // The later lines dereference these, so the test stops here if one is absent.
    ASSERT_TRUE(yondel && Object(ObjectsWorld::npc) && Object(ObjectsWorld::monster));
    for (const FieldObjectData* one : {Object(1), Object(ObjectsWorld::npc), Object(ObjectsWorld::monster)})
        EXPECT_NEAR(one->Position().y, 0, 0.15f) << one->Name;
    // The yondel is put at a known place so that its plate is among the names. The comparison is
    // exact and fails for a plate too many as well as for one missing.
    yondel->YondelMoveCtrl->SetWarpPosition({2, 0, 10});
    Wait(1);
    EXPECT_EQ(Names(), (std::set<std::string>{"Old Tamsin", "Bramble Imp", "Mira's yondel"}));
    Picture("field_objects");

    const auto& reports = Watch<C2A_block_update_position>();
    TapAt({-4, 0, 3});
    // After 0.4 seconds the player is still on the way, so the running state and the marker can be
    // seen. The check for arrival comes 1.5 seconds later.
    Wait(0.4f);
    EXPECT_EQ(StateOf(1), OBJECT_STATE::MOVE_REMOTE);
    EXPECT_EQ(Effects(EffectID::FieldMoveTargetMarker), 1);
    Picture("field_running");
    Wait(1.5f);
    EXPECT_LT(HorizontalDistance(Self().Position(), {-4, 0, 3}), 0.1f);
    EXPECT_EQ(StateOf(1), OBJECT_STATE::IDLE);
    EXPECT_EQ(Effects(EffectID::FieldMoveTargetMarker), 0);
    ASSERT_GE(reports.size(), 2u);
    // The last report may lag behind the player, so it need only be past x = -2, half of the way
    // to -4.
    EXPECT_LT(reports.back().position.x, -2);

    // A drag down the screen leads toward the camera.
    stage->Down({700, 500});
    // Screen y grows upward, so going from 500 to 380 is a drag down by 120 pixels.
    stage->Move({700, 450});
    stage->Move({700, 380});
    Wait(1);
    stage->Up({700, 380});
    // A second after the finger is lifted, the player must have stopped instead of walking on in
    // the direction of the drag.
    Wait(1);
    EXPECT_LT(Self().Position().z, -1);
    EXPECT_TRUE(Self().RemoteCtrl->isArrived());
    Wait(3);
    EXPECT_LE(HorizontalDistance(yondel->Position(), Self().Position()), 11.1f);

    // The player is at z below -1, so the yondel is now more than 33 away. It must rise above 10
    // to catch up, then land and walk, and end within 14 of the player.
    yondel->transform.SetPosition({-4, 0, 32});
    EXPECT_TRUE(Until([&] { return yondel->Position().y > 10; }, 2));
    EXPECT_TRUE(
        Until([&] { return yondel->YondelMoveCtrl->MoveState() == YondelMoveController::MOVE_STATE::WALK; }, 6));
    EXPECT_LT(HorizontalDistance(yondel->Position(), Self().Position()), 14);
}

TEST_F(FieldObjectsTest, AnotherPlayerAppearsWalksAndDisappearsAsTheServerReports)
{
    constexpr std::uint32_t id = ObjectsWorld::traveller;
    EnterField();
    auto corin = Meadow().Player(id, "Corin", {1, 0, 5});
    corin.yondelinfo.main_body = 20000000001;
    // The player is listed twice in one message. The single removal at the end must still leave
    // nothing of them.
    world.area.Send(A2C_area_pop_player{{corin, corin}});
    ASSERT_TRUE(Appears(id));
    ASSERT_TRUE(Until([] { return Field().GetYondel(id) != nullptr; }, 10));
    Wait(0.5f);
    EXPECT_TRUE(Names().contains("Corin"));

    // The path is 4 + 4 = 8 long and is to be finished in 4 seconds, so Corin covers 2 a second.
    // After 3 seconds he has gone 6: 4 to the corner and 2 beyond it, which is (3, 0, 9).
    world.area.Send(A2C_block_move_notfiy{{{id, GameTime::Now().time + 4000, {{1, 0, 5}, {1, 0, 9}, {5, 0, 9}}}}});
    Wait(3);
    EXPECT_LT(glm::distance(Object(id)->Position(), Vec3(3, 0, 9)), 0.5f);
    // The stop gives the exact place and a yaw of 180, so the tolerance falls from 0.5 to 0.01.
    world.area.Send(A2C_block_move_stop{{{id, {3, 0, 9, 180}}}});
    Wait(1.5f);
    EXPECT_LT(glm::distance(Object(id)->Position(), Vec3(3, 0, 9)), 0.01f);
    EXPECT_NEAR(Object(id)->Yaw(), 180, 0.01f);

    // The message names just the player, but their yondel and name plate must go as well.
    world.area.Send(A2C_block_remove_object{id});
    Wait(0.5f);
    EXPECT_FALSE(Object(id) || Field().GetYondel(id));
    EXPECT_FALSE(Names().contains("Corin"));
}

TEST_F(FieldObjectsTest, OtherPlayersCannotShutThePlayerIn)
{
    constexpr std::uint32_t others = 6;
    EnterField();
    const Vec3 start = Self().Position();
    for (std::uint32_t i = 0; i < others; ++i) {
        // Six players stand 60 degrees apart on a circle of radius 0.9. Neighbours on such a ring
        // are also 0.9 apart, so the player has to pass close between them.
        const Vec3 place = start + DirectionOfYaw(360.0f / others * static_cast<float>(i)) * 0.9f;
        world.area.Send(
            A2C_area_pop_player{{Meadow().Player(ObjectsWorld::traveller + i, "Corin", {place.x, 0, place.z})}});
    }
    // The last id sent stands for the whole ring.
    ASSERT_TRUE(Appears(ObjectsWorld::traveller + others - 1));
    Field().SendObjectMoveRequest(Self(), {start + Vec3(5, 0, 0)}, 1);
    Wait(4);
    EXPECT_NEAR(HorizontalDistance(start, Self().Position()), 5, 0.3f);
}

TEST_F(FieldObjectsTest, ModelsOfPlayersWhoHaveLeftLeaveTheMemoryAndAreLoadedAgainWhenTheyReturn)
{
    constexpr std::uint32_t id = ObjectsWorld::traveller;
    EnterField();
    auto corin = Meadow().Player(id, "Corin", {1, 0, 5});
    corin.yondelinfo.main_body = 20000000001;
    // Shows Corin and his yondel and returns the prefab paths of the parts they wear. The paths
    // are derived from the meshes: "/model/CM_x.glb" becomes "/prefab/CP_x.prefab". The result
    // holds strings alone, so it doesn't keep a model in memory.
    const auto look = [&] {
        world.area.Send(A2C_area_pop_player{{corin}});
        EXPECT_TRUE(Until([] { return Field().GetYondel(id) != nullptr; }, 10));
        Wait(2);
        std::set<std::string> parts;
        for (const SceneObject* one : {&Object(id)->object, &Field().GetYondel(id)->object})
            for (const auto* renderer : one->Below<SkinnedMeshRenderer>())
                parts.insert(Replace(Replace(renderer->mesh->path, "/model/CM_", "/prefab/CP_"), ".glb", ".prefab"));
        return parts;
    };
    const auto isLoaded = [](const std::string& part) { return ResourceStore::Instance().IsValidCache(part); };
    const auto before = look();
    // Some parts must be found in the cache now, or finding none later would prove nothing.
    EXPECT_GT(std::ranges::count_if(before, isLoaded), 3);
    world.area.Send(A2C_block_remove_object{id});
    // About 667 long frames of 0.3 seconds let 200 seconds of game time pass, in which the unused
    // models must be dropped.
    for (float seconds = 0; seconds < 200; seconds += 0.3f) Frame(0.3f);
    EXPECT_EQ(std::ranges::count_if(before, isLoaded), 0);
    // The second visit has to load the models again and end with the same parts.
    EXPECT_EQ(look(), before);
}

TEST_F(FieldObjectsTest, TheYondelIsGoneWhileItStandsBetweenTheCameraAndThePlayer)
{
    EnterField();
    Wait(1);
    YondelFieldData& yondel = *Field().SelfYondelFieldData();
    // One enabled renderer is enough to count as shown, so hidden means that every renderer of the
    // yondel is off.
    const auto isShown = [&] { return std::ranges::any_of(yondel.object.Below<Renderer>(), &Renderer::Enabled); };
    // Both walks are measured along this fixed line, on which the yondel stands at 1. Thus 0.6
    // ends short of it and 1.4 ends beyond it by 40 percent of the distance.
    const Vec3 start = Self().Position(), way = Horizontal(yondel.Position() - start);
    const auto walk = [&](float part) {
        Field().SendObjectMoveRequest(Self(), {start + way * part}, 1);
        return Until([] { return Self().RemoteCtrl->isArrived(); }, 5);
    };
    ASSERT_TRUE(walk(0.6f));
    Wait(0.5f);
    EXPECT_FALSE(isShown());
    // The name plate must vanish together with the model, or it would hang in the air.
    EXPECT_FALSE(Names().contains("Mira's yondel"));
    Picture("field_before_yondel");
    ASSERT_TRUE(walk(1.4f));
    Wait(0.5f);
    EXPECT_NEAR(HorizontalDistance(Self().Position(), start + way * 1.4f), 0, 0.3f) << "the yondel didn't stop them";
    EXPECT_TRUE(isShown());
    Picture("field_behind_yondel");
}

TEST_F(FieldObjectsTest, AnotherPlayersYondelIsGoneWhileItStandsBetweenTheCameraAndThePlayer)
{
    constexpr std::uint32_t id = ObjectsWorld::traveller;
    EnterField();
    auto corin = Meadow().Player(id, "Corin", {1, 0, 5});
    corin.yondelinfo.main_body = 20000000001;
    world.area.Send(A2C_area_pop_player{{corin}});
    ASSERT_TRUE(Until([] { return Field().GetYondel(id) != nullptr; }, 10));
    // The yondel is looked up at each call and dereferenced, so this may run only after the wait
    // above has found it.
    const auto isShown = [] {
        return std::ranges::any_of(Field().GetYondel(id)->object.Below<Renderer>(), &Renderer::Enabled);
    };
    Wait(1);
    EXPECT_FALSE(isShown()) << "the house fills the screen";
    Picture("field_before_others_yondel");
    // Corin walks 20 in 4 seconds. His yondel gets no message of its own and has to follow him out
    // of the way.
    world.area.Send(A2C_block_move_notfiy{{{id, GameTime::Now().time + 4000, {{1, 0, 5}, {1, 0, 25}}}}});
    EXPECT_TRUE(Until(isShown, 10)) << "it has followed Corin past the player";
}

TEST_F(FieldObjectsTest, TheServerCanChangeAPlayersLookServantAndYondel)
{
    constexpr std::uint32_t corin = ObjectsWorld::traveller, lookalike = 300;
    EnterField();
    Config::GetGameConfig().CreateFieldServant = 2;
    const auto player = Meadow().Player(corin, "Corin", {2, 0, 5});
    // This is a copy of Corin's first look under a serial of its own. It is later given to the
    // lookalike, to the servant and to the player.
    characterinformation_struct boy = player.displayinfo.displayercharacter;
    boy.serial = 7;
    world.area.Send(A2C_area_pop_player{{player}});
    // The other player changes their look and gets a yondel while their model is still loading.
    world.area.Send(A2C_update_avatar{corin, Self().PlayerInfo.displayinfo.displayercharacter});
    world.area.Send(A2C_update_another_yondel{corin, {.main_body = Self().YondelInfo.main_body_code}});
    block_avatar_object_struct twin{Meadow().Npc(lookalike, {-5, 0, 4}), boy.avatar};
    // Npc() has filled in code 1, which is replaced with the code of the character whose avatar
    // the object wears.
    twin.base_info.baseinformatin.code = boy.code;
    world.area.Send(A2C_block_pop_avatar_object{{twin}});
    ASSERT_TRUE(Appears(corin) && Appears(lookalike));
    EXPECT_TRUE(Object(lookalike)->IsAvatarNpc() && Object(lookalike)->charaData);

    world.area.Send(A2C_update_servant{1, boy});
    world.area.Send(A2C_update_avatar{1, boy});
    ASSERT_TRUE(Until([] { return Field().ServantList.contains(1) && Field().GetYondel(corin); }, 10));
    // The looks have changed places: the player now has the one that Corin came with, while Corin
    // has taken the player's earlier one.
    EXPECT_EQ(Self().charaData->code, boy.code);
    EXPECT_NE(Object(corin)->charaData->code, boy.code);

    // A Ref turns false once its object is destroyed, so the last check can ask it directly. A
    // plain pointer would be left dangling.
    const Ref<ServantFieldData> servant = Field().ServantList.at(1);
    Field().SendObjectMoveRequest(Self(), {{-9, 0, -4}}, 1);
    Wait(5);
    EXPECT_LT(HorizontalDistance(servant->Position(), Self().Position()), 4);

    // An empty character takes the servant away, and an empty yondel does the same for Corin's
    // yondel.
    world.area.Send(A2C_update_servant{1, {}});
    world.area.Send(A2C_update_another_yondel{corin, {}});
    Wait(0.5f);
    EXPECT_FALSE(servant || Field().GetYondel(corin));
}

TEST_F(FieldObjectsTest, RemovingAnObjectDoesntAffectObjectsThatTheServerSendsLater)
{
    EnterField();
    // Sends a monster at the given x. A parent of 0 means that nothing carries it.
    const auto pop = [&](std::uint32_t id, float x, std::uint32_t parent = 0) {
        blockobject_struct monster = Meadow().Monster(id, {x, 0, 10});
        monster.baseinformatin.modelsocket.parentobjectid = parent;
        world.area.Send(A2C_block_pop_object{{monster}});
    };
    // Object 300 is created and removed without a frame between, so it must not turn up once
    // loading is done.
    pop(300, 0);
    world.area.Send(A2C_block_remove_object{300});
    // The object is removed and comes back in one frame, and is moved before its model is made.
    world.area.Send(A2C_block_remove_object{ObjectsWorld::monster});
    pop(ObjectsWorld::monster, 2);
    // The arrival time 0 has long passed, so the monster belongs at the end of the path at once.
    // This is why x can be compared with -8 exactly.
    world.area.Send(A2C_block_move_notfiy{{{ObjectsWorld::monster, 0, {{2, 0, 10}, {-8, 0, 10}}}}});
    // Objects arrive before the objects that carry them, and one of the carriers never arrives.
    pop(302, 0, 301);
    // Object 304 waits for its carrier 303. The removal of 303 below must drop 304 too, so that it
    // stays away even when a new 303 arrives at the end.
    pop(304, 0, 303);
    pop(301, 5);
    world.area.Send(A2C_block_remove_object{303});

    ASSERT_TRUE(Appears(302));
    Wait(2);
    // Object 302 was sent before 301 and must still end up attached to it.
    EXPECT_EQ(Object(302)->transform.Parent(), &Object(301)->transform);
    ASSERT_TRUE(Object(ObjectsWorld::monster));
    EXPECT_EQ(Object(ObjectsWorld::monster)->Position().x, -8);
    EXPECT_EQ(StateOf(ObjectsWorld::monster), OBJECT_STATE::IDLE) << "the monster's entrance is over";
    EXPECT_FALSE(Object(300));
    pop(303, 0);
    ASSERT_TRUE(Appears(303));
    Wait(2);
    EXPECT_FALSE(Object(304));
}

TEST_F(FieldObjectsTest, AfterATapOnADistantNpcThePlayerWalksThereAndTheNpcsStoryBegins)
{
    EnterField();
    Wait(1.5f);
    const auto& touches = Watch<C2A_block_objecttouch>();
    const auto& stops = Watch<C2A_request_move_stop>();
    const auto& results = Watch<C2A_end_play_drama>();
    int finished = 0;
    Field().OnDramaFinished.Add(world, [&](std::uint32_t) { ++finished; });
    Meadow().story = 0; // a story without lines
    FieldObjectData& tamsin = *Object(ObjectsWorld::npc);
    // The tap aims one unit above the NPC's position, at the body instead of the ground at the
    // feet.
    TapAt(tamsin.Position() + upAxis);
    Wait(0.6f);
    EXPECT_EQ(Field().FocusedCharacter(), &tamsin);
    EXPECT_EQ(Effects(EffectID::FieldAutoTargetEffect), 1);
    Picture("field_focus");

    ASSERT_TRUE(Until([&] { return finished > 0; }, 10));
    // The extra seconds give a repeated touch or a second result time to show up before the exact
    // counts are checked.
    Wait(4);
    ASSERT_EQ(touches.size(), 1u);
    EXPECT_EQ(touches[0].fromobject, 1u);
    EXPECT_EQ(touches[0].toobjectid, ObjectsWorld::npc);
    EXPECT_EQ(stops.size(), 2u); // one from the end of the walk, one from the drama
    EXPECT_EQ(results.size(), 1u);
    // The client requests the drama before the player has reached the NPC. How far the player still walks depends on
    // how soon the drama arrives.
    EXPECT_NEAR(HorizontalDistance(Self().Position(), tamsin.Position()), 1.35f, 0.65f);
    EXPECT_FALSE(AutoMoveModel::Get().IsAutoMoving());
}

TEST_F(FieldObjectsTest, APlayerWhoAddressesAnNpcFromTheSideStepsInFrontOfThem)
{
    EnterField();
    Meadow().story = 0; // a story without lines
    const FieldObjectData& tamsin = *Object(ObjectsWorld::npc);
    const Vec3 inFront = tamsin.Position() + 1.8f * tamsin.transform.Forward();
    // The player is set down 2 to the side, while the place in front of the NPC is 1.8 along the
    // direction they face.
    Self().transform.SetPosition(tamsin.Position() + Vec3(2, 0, 0));
    // The touch is sent directly, with no tap and no walk. ObjectsWorld answers it with a drama,
    // and starting that drama is what moves the player.
    Sender().Send(C2A_block_objecttouch{.fromobject = 1, .toobjectid = ObjectsWorld::npc});
    EXPECT_TRUE(Until([&] { return HorizontalDistance(Self().Position(), inFront) < 0.3f; }, 5));
}

TEST_F(FieldObjectsTest, AnAutoMoveEndsAtItsGoalAtAWallOrWhenItsTargetIsRemoved)
{
    EnterField();
    Wait(1.5f);
    AutoMoveModel& walk = AutoMoveModel::Get();
    // The walk must be under way after 0.3 seconds and then end in time. Without the first
    // condition a walk that never began would pass.
    const auto endsWithin = [&](float seconds) {
        Wait(0.3f);
        return walk.IsAutoMoving() && Until([&] { return !walk.IsAutoMoving(); }, seconds);
    };
    walk.SendRouteRequest({Self().Position(), {0, 0, -5}}, false);
    EXPECT_TRUE(endsWithin(2));
    EXPECT_NEAR(Self().Position().z, -5, 0.1f);

    SceneObject& barrier = stage->scene.Create("barrier"); // which the server doesn't avoid
    // On this layer the barrier counts as part of the map that stops a walker.
    barrier.layer = LayerUtility::MapHit.Layer;
    barrier.transform.SetPosition({0, 1, -11});
    barrier.transform.SetLocalScale({20, 4, 1});
    barrier.Add<BoxCollider>();
    // The goal at z = -16 lies beyond the barrier at -11, so the walk can end only by giving up.
    walk.SendRouteRequest({Self().Position(), {0, 0, -16}}, false);
    EXPECT_TRUE(endsWithin(15));
    EXPECT_GT(Self().Position().z, -11) << "the player stops before the barrier";

    // This walk has an object as its goal, not a place, so the removal of the object must end it
    // and stop the player where they are.
    walk.RequestAutoMove(*Object(ObjectsWorld::npc), false);
    Wait(0.5f);
    EXPECT_EQ(Field().FocusedCharacter(), Object(ObjectsWorld::npc));
    world.area.Send(A2C_block_remove_object{ObjectsWorld::npc});
    Wait(0.5f);
    EXPECT_FALSE(walk.IsAutoMoving());
    EXPECT_TRUE(Self().RemoteCtrl->isArrived());
}

TEST_F(FieldObjectsTest, ATapDuringAnAutoMoveAddsAStopIfTheGoalIsReachableFromThere)
{
    EnterField();
    Wait(1.5f);
    AutoMoveModel& walk = AutoMoveModel::Get();
    // The pause at a stop is set to 2 seconds, so that the second tap falls within it.
    walk.WaitSecondInStopOver = 2;
    const Vec3 goal{0, 0, 25}; // the goal is behind the wall
    walk.RequestAutoMove(goal, false);
    Wait(0.2f);
    TapAt({-3, 0, 4});
    // The automatic walk counts as ended during the pause, though it would go on to its goal
    // afterwards if the player stayed.
    ASSERT_TRUE(Until([&] { return !walk.IsAutoMoving(); }, 5));
    EXPECT_LT(HorizontalDistance(Self().Position(), {-3, 0, 4}), 0.5f);
    TapAt({2, 0, 6});
    // Five seconds outlast the pause of 2, so a walk that wrongly resumed would be noticed.
    Wait(5);
    EXPECT_FALSE(walk.IsAutoMoving()) << "the player has gone elsewhere in the pause";
    EXPECT_LT(HorizontalDistance(Self().Position(), {2, 0, 6}), 0.2f);

    walk.RequestAutoMove(goal, false);
    Wait(1.5f);
    // The walk under way already has its route and goes on. A stop would need a new route from
    // there to the goal, and none can be found now.
    BlockManager::GetInstance()->WayPoint.SetPoints({}); // without way points no way leads round the wall
    const float way = HorizontalDistance(Self().Position(), {2, 0, 6});
    // The tap lands 2 behind the player, so obeying it would turn them round and the distance
    // measured above would shrink.
    TapAt(Self().Position() - 2.0f * Self().transform.Forward());
    Wait(0.5f);
    EXPECT_TRUE(walk.IsAutoMoving() && !walk.StopOverPoint);
    EXPECT_GT(HorizontalDistance(Self().Position(), {2, 0, 6}), way + 1) << "the walk goes on as it was";
    EXPECT_EQ(Effects(EffectID::FieldMoveTargetMarker), 0);
}

TEST_F(FieldObjectsTest, TheServerIsToldOfTouchedMonstersAndFightingCharactersAreMarked)
{
    constexpr std::uint32_t imp = ObjectsWorld::otherMonster, corin = ObjectsWorld::traveller;
    EnterField();
    world.area.Send(A2C_area_pop_player{{Meadow().Player(corin, "Corin", {3.5f, 0, 5})}});
    world.area.Send(A2C_block_move_stop{{{imp, {1, 0, 6.5f, 120}}}});
    ASSERT_TRUE(Appears(corin));
    // The imp is moved by a stop message and so arrives at exactly x = 1. The tests of the marks
    // need it in its place first.
    ASSERT_TRUE(Until([] { return Object(imp)->Position().x == 1; }, 10));

    world.area.Send(A2C_notify_battle_start{imp, {{.objectid = corin}}, 2});
    world.area.Send(A2C_blockobject_change_state{{{corin, enum_blockobjectstate_type::battle, imp}}});
    Wait(1);
    // There are two fighters, the imp and Corin, with one mark for each, and a single line joins
    // them.
    EXPECT_EQ(Effects(EffectID::FieldCharacterInBatleBlueEffect), 2);
    EXPECT_EQ(Effects(EffectID::BattleDragLineToEnemy), 1);
    EXPECT_EQ(StateOf(imp), OBJECT_STATE::REPEAT_SWING);
    Picture("field_battle");

    const auto& touches = Watch<C2A_block_objecttouch>();
    // The watch still records the touches, but the world no longer answers them, so no reply
    // changes the scene between the checks.
    world.Ignore<C2A_block_objecttouch>();
    TapAt(Object(corin)->Position() + upAxis);
    Wait(3);
    ASSERT_EQ(touches.size(), 1u);
    EXPECT_EQ(touches[0].toobjectid, imp) << "a tap on a fighting player joins their battle";

    // The battle is full, and is over before its red marks have loaded.
    world.area.Send(A2C_notify_battle_start{imp, {{.objectid = corin}}, 0});
    // Start and end arrive without a frame between them. Marks that finish loading afterwards must
    // not be shown for a battle that is gone.
    world.area.Send(A2C_notify_battle_end{imp, {{.objectid = corin}}});
    Wait(1);
    for (const int mark : {EffectID::FieldCharacterInBatleBlueEffect, EffectID::FieldCharacterInBatleRedEffect})
        EXPECT_EQ(Effects(mark), 0);
    EXPECT_EQ(StateOf(corin), OBJECT_STATE::IDLE);
    EXPECT_TRUE(Field().BattleInfoList.empty());

    // No tap is involved here: the path leads by way of (7, 0, 2) into the monster, and contact
    // alone must produce the second touch.
    Field().SendObjectMoveRequest(Self(), {{7, 0, 2}, Object(ObjectsWorld::monster)->Position()}, 1);
    ASSERT_TRUE(Until([&] { return touches.size() == 2; }, 5));
    EXPECT_EQ(touches[1].toobjectid, ObjectsWorld::monster);
}

} // namespace
} // namespace yondel
