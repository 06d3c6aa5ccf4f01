// The characters in the field: their parts, their movements, and their simpler models in the distance.
#include "boot/avatar/ui_avatar_component.h"
#include "characters/menu_models/ui_model_view.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/player/player_model_data.h"
#include "characters/models/rig/range_switch_model_controller.h"
#include "field/effects/effect_controller.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/data/yondel_move_controller.h"
#include "field/objects/field_manager.h"
#include "field/presentation/character_base_model_setting.h"
#include "player/user_info_model.h"
#include "resources/bundles/content_packer.h"
#include "resources/resources_path.h"
#include "testworld/characters/characters_world.h"
#include "testworld/field/objects_world.h"
#include "testworld/playing.h"

#include "engine/graphics/material.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

// Runs the client in a field of the small world and compares what the scene shows with the names
// of the expected models. The helpers below look only at the scene and the field's data, so a test
// has to enter the field before it uses them.
class CharacterModelsTest : public Playing {
protected:
    // These three dereference without a check, so they may be used only once the manager, the
    // player or the object exists.
    static FieldManager& Field() { return *FieldManager::GetInstance(); }
    static SelfPlayerFieldData& Self() { return *Field().Self; }
    static FieldObjectData& Object(std::uint32_t id) { return *Field().GetFieldData(id); }
    /// The names of the active objects directly below the character.
    static std::string Shown(const Component& character)
    {
        std::string names;
        // "CP_002_0000(Clone)" is cut to "CP_002_0000", and a name without a bracket stays whole.
        // The names are joined, so a placeholder left beside the model makes the comparison fail.
        for (const Transform* child : character.transform.Children())
            if (child->object.Active()) names += child->object.name.substr(0, child->object.name.find('('));
        return names;
    }
    /// Whether one of the character's bones turns within a while.
    bool Moves(const FieldObjectData& character)
    {
        const auto pose = [&] {
            std::vector<std::pair<Vec3, Quat>> bones;
            for (const auto& bone : character.object.FirstBelow<SkinnedMeshRenderer>()->bones)
                bones.emplace_back(bone->LocalPosition(), bone->LocalRotation());
            return bones;
        };
        // The first pose is taken once, when the lambda is made, and each later one is compared
        // with it.
        return Until([&, before = pose()] { return pose() != before; }, 1);
    }
};

TEST_F(CharacterModelsTest, ThePlaceholderBecomesAnAvatarWhoBlinksAndRuns)
{
    EnterField();
    world.SendArea();
    // Field().Self is checked first because Self() would dereference it while the player isn't
    // there yet.
    ASSERT_TRUE(Until([] { return Field().Self && Shown(Self()) == "BlankPlayer"; }));
    ASSERT_TRUE(Until(IsInField));
    Wait(1);
    EXPECT_EQ(Shown(Self()), "CP_002_0000");
    const auto& parts = *Self().object.FirstBelow<CharacterBaseModelSetting>();
    ASSERT_TRUE(parts.HairSkinnedMeshRenderer && parts.GetDefaultFaceMeshRenderer());
    // The first blend shape of the face closes the eyes: a blink takes its weight above 50 and
    // then back to 0.
    const auto lids = [&] { return parts.GetDefaultFaceMeshRenderer()->BlendShapeWeight(0); };
    EXPECT_TRUE(Until([&] { return lids() > 50; }, 10));
    EXPECT_TRUE(Until([&] { return lids() == 0; }, 1));

    Field().SelfYondelFieldData()->YondelMoveCtrl->SetWarpPosition({2, 0, 10});
    Wait(0.5f);
    // The list names its type because the pointers differ: the player and the yondel have classes
    // of their own.
    for (const FieldObjectData* one : std::initializer_list<FieldObjectData*>{
             &Self(), Field().SelfYondelFieldData(), &Object(ObjectsWorld::npc), &Object(ObjectsWorld::monster)}) {
        EXPECT_TRUE(one->ActionCtrl->IsNowPlayingMotion(F_IDLE)) << one->object.name;
        EXPECT_TRUE(Moves(*one)) << one->object.name;
    }
    Picture("four_kinds");

    const auto dust = [this] {
        const auto id = static_cast<int>(Find(Master().MapGroundTable, 1u)->info->groundEffect);
        return std::ranges::count(stage->scene.All<EffectController>(), id, &EffectController::EffectId);
    };
    // Without dust before the run, the dust found afterwards must come from running.
    EXPECT_EQ(dust(), 0);
    Field().SendObjectMoveRequest(Self(), {{8, 0, 2}}, 1);
    EXPECT_TRUE(Until([&] { return dust() > 0; }, 2));
    EXPECT_TRUE(Self().ActionCtrl->IsNowPlayingAction(50) && Self().ActionCtrl->IsNowPlayingMotion(F_RUN));
    Picture("running");
    EXPECT_TRUE(Until([] { return Self().ActionCtrl->IsNowPlayingMotion(F_IDLE); }, 5));

    const auto glow = [&] { return parts.baseSkinnedMeshRenderer->Used(0)->GetColor(Property("_Additional")); };
    const Color plain = glow();
    Self().ColorCtrl->Add(CharacterMaterialColorID::Damage);
    // The change has to be seen first, since otherwise the next check would pass before the flash
    // had begun.
    ASSERT_TRUE(Until([&] { return glow() != plain; }, 1));
    EXPECT_TRUE(Until([&] { return glow() == plain; }, 3));
}

TEST_F(CharacterModelsTest, AMenuShowsAHeroThroughACameraOfItsOwn)
{
    EnterField();
    SceneObject& window = stage->scene.Create("window", &stage->scene.All<UIRoot>().front()->transform);
    auto& shown = window.Add<UIAvatarComponent>();
    shown.BuildAvatar(
        {.CharacterCode = 60101000203}, [&](Transform& root) { shown.PutCharacterInCamera(root, 1.7f, 0.8f); });
    ASSERT_TRUE(Until([&] { return shown.Model() != nullptr; }, 10));
    Picture("menu_model");
    const Camera& camera = *shown.View()->ViewCamera();
    const Vec3 feet = shown.Model()->transform.Position();
    // Projects the feet and a point 1.7 above them, the height given to PutCharacterInCamera. Both
    // must be on the screen and more than 700 apart: 100 to 900 passes, 100 to 750 doesn't.
    const float low = camera.ToScreen(feet).y, high = camera.ToScreen(feet + 1.7f * upAxis).y;
    EXPECT_TRUE(low >= 0 && high <= 1080 && high - low > 700) << low << " to " << high;

    // A Ref turns false when its object is destroyed, so it can show that the model goes with its
    // window. A plain pointer would dangle.
    const Ref<SceneObject> model = shown.Model();
    stage->scene.Destroy(&window);
    Wait(0.2f);
    EXPECT_FALSE(model);
}

TEST_F(CharacterModelsTest, EveryHeroOfTheSmallWorldHasAModel)
{
    EnterField();
    for (const auto& [code, hero] : Master().CharacterTable) {
        const PlayerModelData look(&hero, {}, {});
        // Heroes who can't be built, or whose type has no base model, need no file. The others are
        // all checked, so one run names every missing model.
        if (!look.satisfyMakeCondition || !ResourcesPath::IsUseBaseModelType(look.ModelType())) continue;
        const std::string base = ResourcesPath::PlayerBaseModelPath(look.ModelType(), look.ModelCategory());
        EXPECT_TRUE(std::filesystem::exists("testworld/content/" + base)) << hero.name << " has no " << base;
    }
}

TEST_F(CharacterModelsTest, EachHairstyleAndColourThatAPlayerCanChooseHasAPortrait)
{
    EnterField();
    std::set<std::uint32_t> portraits;
    for (const auto& [style, cut] : Master().AvatarItemTable) {
        for (const auto& [color, dye] : Master().AvatarItemTable) {
            // The table is paired with itself, and only a hairstyle with a colour for the same
            // gender is kept.
            if (cut.part != AVATAR_PART::HAIRSTYLE || dye.part != AVATAR_PART::HAIRCOLOR || cut.gender != dye.gender)
                continue;
            const auto portrait = PortraitOf({static_cast<std::uint64_t>(cut.gender), 0, 0, color, style});
            const std::string file = Format("{0}/{0}_{1}.png", portrait.type, portrait.code);
            EXPECT_TRUE(std::filesystem::exists("testworld/content/UI/Icon_Texture/" + file)) << file;
            // insert reports false for a code already seen, which means that two combinations
            // share a portrait.
            EXPECT_TRUE(portraits.insert(portrait.code).second) << "hair " << style << " looks like another one";
        }
    }
    // Had no pair matched, the loops would have checked nothing and the test would pass without
    // proof.
    EXPECT_FALSE(portraits.empty());
}

TEST_F(CharacterModelsTest, AfterTwoQuickChangesOfAPlayersLookTheirModelShowsTheLatest)
{
    constexpr std::uint32_t id = ObjectsWorld::traveller;
    EnterField();
    const auto corin = world.Piece<ObjectsWorld>().Player(id, "Corin", {1, 0, 5, 180});
    world.area.Send(A2C_area_pop_player{{corin}});
    ASSERT_TRUE(Until([] { return Field().GetFieldData(id) && Field().GetFieldData(id)->MotionCtrl; }, 10));
    // Both changes are sent without a pause, so the second can arrive while the first model is
    // still loading. The hair ending in 4 must win, hence the 004 expected below.
    for (const std::uint64_t hair : {40101000002, 40101000004}) {
        A2C_update_avatar update{.objectid = id, .displayercharacter = corin.displayinfo.displayercharacter};
        update.displayercharacter.avatar = {static_cast<std::uint64_t>(GENDER::MALE), 0, 0, 0, hair};
        world.area.Send(update);
    }
    // Waits a fixed time instead of until the right model shows, so that an older one which
    // finishes late would still be noticed.
    Wait(3);
    EXPECT_EQ(Shown(Object(id)), "CP_001_0000");
    EXPECT_EQ(Object(id).object.FirstBelow<CharacterBaseModelSetting>()->HairObjectRoot->name,
        "CP_001_0000_11_004_00(Clone)");
    EXPECT_TRUE(Moves(Object(id)));
}

TEST_F(CharacterModelsTest, APlayerWhoseModelIsMissingWalksAsThePlaceholderAndCanChangeTheirLook)
{
    constexpr std::uint32_t hero = 102; // whose base model isn't Mira's
    ContentFiles files = world.Content();
    // The file must go before the player enters and loads it. If nothing was erased, the path is
    // wrong and the test would prove nothing.
    ASSERT_TRUE(files.erase(ResourcesPath::AvatarBaseModelPath(2)));
    world.content.Publish(PackContent(files));
    EnterField();
    EXPECT_EQ(Shown(Self()), "BlankPlayer");
    const Vec3 start = Self().Position();
    Field().SendObjectMoveRequest(Self(), {start + Vec3(2, 0, 2)}, 1);
    // The goal is about 2.8 away, so more than 2 means that the placeholder walked most of the
    // way.
    EXPECT_TRUE(Until([&] { return HorizontalDistance(start, Self().Position()) > 2; }, 5));
    UserInfoModel::Get().SendReuqestChangeFieldAvatar(hero);
    EXPECT_TRUE(Until([] { return Shown(Self()) == "CP_001_0000"; }, 10)) << Shown(Self());
}

TEST_F(CharacterModelsTest, AMonsterHasASimplerModelFarAwayAndNoneStillFartherAway)
{
    EnterField();
    FieldObjectData& monster = Object(ObjectsWorld::monster);
    // The player can't walk far enough away in the meadow, so the monster is moved.
    const auto from = [&](float distance) {
        monster.transform.SetPosition(Self().Position() + Vec3(0, 0, distance));
        // Leaves the controller time to choose the model for the new distance.
        Wait(1);
        return Shown(monster);
    };
    EXPECT_EQ(from(10), "CP_200_0001_00");
    const SceneObject* near = monster.RangeSwithModelCtrl->ActiveRootObject();
    EXPECT_EQ(from(80), "CP_200_0001_01");
    EXPECT_EQ(from(150), "Mob_INVISIBLE");
    from(10);
    // The same object must come back, which shows that the near model was only hidden and not
    // built again. It must also be active and animated.
    EXPECT_EQ(monster.RangeSwithModelCtrl->ActiveRootObject(), near);
    EXPECT_TRUE(near->Active() && Moves(monster));
}

} // namespace
} // namespace yondel
