/*
 * Tests the effects of the field in a running client: the warp gate, the tap marker, weapon
 * flames, fading trees, distant characters, the lamp and full-screen windows. Each test enters the
 * field, puts the player where the effect can be seen and then inspects the scene's objects rather
 * than pixels; the pictures are taken in addition. Effects load and fade over time, so the checks
 * follow a wait or poll with Until.
 */
#include "testworld/field/area_world.h"
#include "testworld/field/effects_world.h"
#include "testworld/field/objects_world.h"
#include "testworld/playing.h"

#include "characters/models/actions/motion_controller.h"
#include "core/platform/graphics_config.h"
#include "field/camera/camera_util.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/effects/attached/warp_effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/effects/glimra.h"
#include "field/effects/ui_effects.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/presentation/map_cam_fade.h"
#include "field/presentation/shake_effect_component.h"
#include "resources/resource_store.h"

#include "engine/camera.h"
#include "engine/effects/particle_system.h"
#include "engine/physics/physics.h"

namespace yondel {
namespace {

class FieldEffects : public Playing {
protected:
    static SelfPlayerFieldData& Player() { return *FieldManager::GetInstance()->Self; }
    /// Moves the player; the camera follows.
    void StandAt(Vec3 place)
    {
        Player().transform.SetPosition(place);
        // Gives the camera time to arrive and the fades that depend on it time to end.
        Wait(3);
    }
    // Finds the controllers by effect id, including those that are dormant, since only the id is
    // compared.
    std::vector<EffectController*> Shown(int id)
    {
        auto effects = stage->scene.All<EffectController>();
        std::erase_if(effects, [&](const EffectController* effect) { return effect->EffectId != id; });
        return effects;
    }
    void TapGround(Vec3 place)
    {
        // The point is computed once, so press and release hit the same pixels even if the camera
        // begins to follow the player in between.
        const Vec2 pixels = Camera::Main()->ToScreen(place);
        stage->Down(pixels);
        Wait(0.14f);
        stage->Up(pixels);
        Wait(0.1f);
    }
};

TEST_F(FieldEffects, TheGateStandsOnTheGroundAndChangesItsLookWhenItIsShut)
{
    EnterField();
    // Near enough to see the gate at z = 38, but short of the exit at the same place, which would
    // change the block.
    StandAt({0, 0, 31});
    const SceneObject& gate = stage->scene.All<WarpEffectController>().at(0)->object;
    const auto pieces = gate.Below<GlimraInstance>();
    ASSERT_EQ(pieces.size(), 22u);
    for (const GlimraInstance* piece : pieces) {
        const Vec3 place = piece->transform.Position();
        // A ray straight down from each piece must meet the ground at a distance of 1. Without
        // ground below, `value()` throws and the test fails as well.
        EXPECT_NEAR(PhysicsOf(stage->scene).Ray(place, -upAxis).value().distance, 1, 0.01f);
        EXPECT_GT(piece->ParticleCount(), 0u);
    }
    const std::string openLook = pieces.front()->effect;
    Picture("effects_gate");

    world.area.Send(A2C_block_eventlocation_active{.eventlocation = {{EffectsWorld::gate, false}}});
    EXPECT_TRUE(Until([&] {
        // The piece is looked up anew at each check, because the change of look may replace the
        // pieces found above.
        const auto* piece = gate.FirstBelow<GlimraInstance>();
        return piece && piece->effect != openLook;
    }));
    Wait(2);
    Picture("effects_gate_shut");
}

TEST_F(FieldEffects, ATapOnTheGroundShowsAMarkerAndAFlamingWeaponBurnsInThePlayersHand)
{
    EnterField();
    constexpr std::uint32_t person = 1020002, flamingWeapon = 100000100;
    Player().EquipmentEffectCtrl->SetupEffects(person, 0, flamingWeapon, 0);
    // The equipment's effects load in the background; the flame can't be fetched below before they
    // are there.
    ASSERT_TRUE(Until([] { return !Player().EquipmentEffectCtrl->IsLoading(); }));
    const Vec3 start = Player().Position();

    TapGround(start + Vec3(3, 0, 3));
    // Particles of the tap must exist at once, while the marker may take up to a second.
    EXPECT_FALSE(EffectRootController::FindEffectRoot()->object.FirstBelow<ParticleSystem>()->Particles().empty());
    ASSERT_TRUE(Until([&] { return !Shown(EffectID::FieldMoveTargetMarker).empty(); }, 1));
    EffectController* marker = Shown(EffectID::FieldMoveTargetMarker).front();
    Wait(0.2f);
    Picture("effects_marker");
    ASSERT_TRUE(Until([&] { return marker->IsDormancy(); }));
    TapGround(start + Vec3(-2, 0, 5));
    // The second tap must wake the same controller, not create another: the list has to hold
    // exactly the one pointer from before. That is why the test first waits until the marker is
    // dormant.
    EXPECT_EQ(Shown(EffectID::FieldMoveTargetMarker), std::vector{marker});

    const auto flame = Player().EquipmentEffectCtrl->WeaponAttachedEffectControllers().at(0);
    EXPECT_TRUE(Near(flame->transform.Position(),
        Utility::FindSceneObject(Player().object, "RightHand")->transform.Position(), 0.01f));
    EXPECT_GT(flame->object.Get<GlimraInstance>()->ParticleCount(), 0u);
    // This trigger of the flame must reach the camera and shake it.
    flame->myEffectCtrl->KickTrigger(2);
    Wait(0.1f);
    EXPECT_TRUE(CameraUtil::GetShakeEffectComponent()->IsRunning());
}

TEST_F(FieldEffects, ATreeFadesWhileItStandsBetweenTheCameraAndThePlayer)
{
    EnterField();
    const Vec3 tree(12.5f, 0, 11.5f);
    // The camera follows on the side of smaller z. With the player at z = 16 and the tree at 11.5,
    // the tree comes to stand between the two.
    StandAt(tree + Vec3(1.3f, 0, 4.5f));
    const auto faded = stage->scene.All<MapCamFadeAnimation>();
    // The fades carry no name of their tree, so the right one is found by its place, less than 1
    // away on the ground.
    const auto fade =
        std::ranges::find_if(faded, [&](auto* one) { return HorizontalDistance(one->transform.Position(), tree) < 1; });
    ASSERT_NE(fade, faded.end());
    EXPECT_EQ((*fade)->Alpha(), 0);
    Picture("effects_tree");
    StandAt({2, 0, 0});
    EXPECT_EQ((*fade)->Alpha(), 1);

    StandAt({14, 0, -13});
    Picture("effects_bloom");
    GraphicsConfig::Instance().PostEffect = false;
    Picture("effects_no_bloom");
}

TEST_F(FieldEffects, ACharacterHasNoModelAndNoGlowWhileItIsTooFarAwayToBeSeen)
{
    EnterField();
    const FieldObjectData& npc = *FieldManager::GetInstance()->GetFieldData(ObjectsWorld::npc);
    // The second `true` checks that model and glow come back after they have been removed.
    for (const bool inSight : {true, false, true}) {
        Player().transform.SetPosition(inSight ? Vec3(0) : Vec3(0, 0, -30));
        EXPECT_TRUE(Until(
            [&] {
                auto& weather = WeatherManager::GetInstance()->nowWeatherData.value();
                // Set again at each check, so that weather data renewed in between can't bring
                // back a longer sight. Both distances are 25, and the player's place at z = -30
                // lies beyond that.
                weather.sightDistantDistance = weather.sightInvisibleDistance = 25;
                return (npc.object.FirstBelow<SkinnedMeshRenderer>() != nullptr) == inSight &&
                       Shown(EffectsWorld::glow).size() == (inSight ? 1u : 0u);
            },
            20));
        Wait(0.2f);
        if (inSight) EXPECT_TRUE(npc.MotionCtrl->IsAnimationPlaying());
    }
}

TEST_F(FieldEffects, TheLampBurnsAtNightOnly)
{
    for (const std::uint64_t hour : {12, 23}) {
        // AreaWorld reads the hour when it describes the area, so it must be set before the field
        // is entered.
        world.Piece<AreaWorld>().hour = hour;
        EnterField();
        StandAt({2.5f, 0, 5});
        Wait(10);
        const auto ground = stage->Find("ground").FirstBelow<MeshRenderer>()->Used(0);
        // The ground's material receives the lamp's light through these two properties; `w` above
        // 0 means that it is lit.
        for (const char* light : {"_PointLight1_XYZ_R", "_CutsceneFakePointLightPosition"})
            EXPECT_EQ(ground->Get<Vec4>(Property(light)).w > 0, hour == 23) << light;
        if (hour == 23) Picture("effects_night");
        // Ends the session, so that the next hour begins with a newly described area.
        End();
    }
}

TEST_F(FieldEffects, AFullScreenEffectWindowClosesWhenItsEffectEndsOrIsMissing)
{
    EnterField();
    const auto play = [](int id) {
        return EffectRootController::FindEffectRoot()->StartRoutine(
            UIOneShotFullScreenEffectWindow::PlayAndWait(id, true));
    };
    const Running victory = play(EffectID::BattleWin);
    ASSERT_TRUE(Until([&] { return !Shown(EffectID::BattleWin).empty(); }));
    Wait(0.4f);
    Picture("effects_full_screen");
    // The main camera must leave out the effect's layer, or the effect would also appear within
    // the field.
    EXPECT_FALSE(Camera::Main()->layers & Bit(Shown(EffectID::BattleWin).at(0)->object.Get<GlimraInstance>()->Layer()));
    // The window must still be open while the effect plays and then close without a tap.
    EXPECT_FALSE(victory.Done());
    EXPECT_TRUE(Until([&] { return victory.Done(); }, 3));

    // Without plain pictures to fill in for what is missing, this effect has nothing to show. The
    // routine must still end, or whoever waits for it would wait forever.
    ResourceStore::Instance().showsPlainPictures = false;
    const Running missing = play(EffectID::BattleLose);
    EXPECT_TRUE(Until([&] { return missing.Done(); }, 3));
}

} // namespace
} // namespace yondel
