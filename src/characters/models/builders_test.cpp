/*
 * Follows characters from rows of master data through the builders to objects in a scene. The
 * ModelStage fixture supplies the scene, the tables and the files, which a test fills before it
 * builds the models that read them. Loading and routines take time, so the tests let it pass
 * before they check the outcome. The cases cover the split of model codes, competing cover
 * requests, actors of event scenes and the visibility of groups.
 */
#include "characters/models/character_object_root_controller.h"
#include "characters/models/events/event_characters.h"
#include "characters/models/testing/model_stage.h"
#include "characters/models/yondel/yondel_character.h"
#include "field/presentation/character_base_model_setting.h"
#include "resources/resources_path.h"
#include "story/event_scenes/event_character_data.h"

#include "engine/graphics/material.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

struct BuildersTest : ModelStage {
    // Split as in SetModelCode, these have the model types 200, 400 and 3000.
    static constexpr std::uint32_t imp = 200000100, villager = 400000100, cottage = 3000200101;
    Row<FieldNpcData> Npc(std::uint32_t model)
    {
        return master.One(FieldNpcData{.personData = master.One(Person(7, model))});
    }
    Row<YondelTableData> Yondel() { return master.One(YondelTableData{.personData = master.One(Person(8, cottage))}); }
};

TEST_F(BuildersTest, ReadsTheNearAndTheDistantModelOfAMonster)
{
    PersonTableData person = Person(7, 201003402);
    person.defaultRightModel = 5;
    person.defaultLeftModel = 6;
    // Only the left weapon is marked as shown, so DramaSetup has to clear the right one and
    // nothing else.
    person.dramaShowsLeftModel = true;
    const auto row = master.One(FieldNpcData{.distantAllModel = 290000101, .personData = master.One(person)});
    const auto numbers = [](const BuildModelData& data) {
        return std::array{data.modelType, data.modelCategory, data.variation};
    };
    BuildFieldMobData near(row);
    EXPECT_EQ(numbers(near), (std::array{201u, 34u, 2u}));
    near.DramaSetup();
    // weapons() lists the left hand first, hence 6 before the cleared 0.
    EXPECT_EQ(near.weapons(), (std::vector{6u, 0u}));
    const BuildFieldMobData far(row, OBJECT_APPEARANCE_TYPE::FAR);
    EXPECT_EQ(numbers(far), (std::array{290u, 1u, 1u}));
    // The person's row has two weapons, but none may reach the distant model.
    EXPECT_FALSE(far.HasWeapons());
    // A row without personData must give body 0 instead of failing.
    EXPECT_EQ(BuildFieldMobData(master.One(FieldNpcData{})).body, 0u);
}

TEST_F(BuildersTest, YondelsWearTheLatestRequestedCover)
{
    std::map<std::uint32_t, std::string> names{{2, "slow"}, {3, "quick"}};
    for (const auto& [variation, name] : names) {
        for (const char* suffix : {"A", "B", "C"}) {
            // Copies the material of variation 1, so that the name alone tells the variants apart
            // in the final check.
            const auto material = std::make_shared<Material>(
                *AssetAs<Material>(LoadAsset(ResourcesPath::GetYondelCoverMaterialPath(300, 1, 1, 1, suffix))));
            material->name = name + suffix;
            files[ResourcesPath::GetYondelCoverMaterialPath(300, 1, 1, variation, suffix)] = material;
        }
    }
    master.Set(&YondelDatabasePartial::YondelCoverTable,
        {{2, {.coverMaterial = 3000100102}}, {3, {.coverMaterial = 3000100103}}});
    SceneObject& yondel = *YondelModel(YondelModelData(Yondel())).MakeModel();
    EXPECT_EQ(CountBelow(yondel, "CP_300_02_001_01"), 1);
    EXPECT_TRUE(yondel.Get<CharacterBaseModelSetting>()->GetDefaultFaceMeshRenderer());

    // Marks the cover of variation 2 as slow, so that the first request can still be open when the
    // second is made.
    slowPath = "_001_02";
    const std::uint64_t first = YondelCharacter::CreateCoverMaterial(yondel, 0, 2);
    // The second call receives the result of the first and must return its own code.
    EXPECT_EQ(YondelCharacter::CreateCoverMaterial(yondel, first, 3), 3u);
    Pass(0.2f);
    Arrive();
    std::string worn;
    for (const auto& material :
        yondel.transform.Find(YondelModelData::YondelBodyName)->object.Get<Renderer>()->AllUsed())
        worn += material->name;
    // Cover 3 was requested last, so it must remain after the late files have arrived; the
    // suffixes also check the order of the materials.
    EXPECT_EQ(worn, "quickAquickBquickC");
}

TEST_F(BuildersTest, EventActorsStartIdleWithTheActionsOfTheirScene)
{
    Text("Action/ACT_CHARA_EVENT", "b,0,0\nb,7000,50\n");
    const auto character = Find(Master().CharacterTable, traveller);
    EventPlayerCharacter player(character, PlayerModelData(character, {}, {}), {7000});
    EventNpcCharacter npc(BuildFieldNpcData(Npc(villager)), {7000});
    // No model exists for 299000100, so this actor must not join: five routines start, but four
    // actors are expected.
    EventMobCharacter mob(Npc(imp), {7000}), missing(Npc(299000100), {7000});
    EventYondelCharacter yondel(Yondel(), {7000});
    std::vector<Ref<EventCharacterData>> actors;
    const auto join = [&](EventCharacterData& actor) { actors.emplace_back(&actor); };
    auto& host = scene.Create("scene").Add<ActionController>();
    host.StartRoutine(player.MakePlayerCharacter(join));
    host.StartRoutine(npc.MakeNpcCharacter(join));
    host.StartRoutine(mob.MakeNpcCharacter(join));
    host.StartRoutine(missing.MakeNpcCharacter(join));
    host.StartRoutine(yondel.MakeYondelCharacter(join));
    Pass(0.5f);
    ASSERT_EQ(actors.size(), 4u);
    for (const auto& actor : actors) {
        // Checked before StartAction, as the setup alone has to bring the actor to idle.
        EXPECT_TRUE(actor->ActionCtrl->IsNowPlayingMotion(F_IDLE)) << actor->object.name;
        actor->ActionCtrl->StartAction(7000);
        // A single frame must be enough to change from idle to running.
        Pass(frame);
        EXPECT_TRUE(actor->ActionCtrl->IsNowPlayingMotion(F_RUN)) << actor->object.name;
    }
}

TEST_F(BuildersTest, CharactersAddedToAHiddenGroupStayInactive)
{
    auto& root = CharacterObjectRootController::AddCharacterObjectRootController(scene.Create("characters"));
    SceneObject &early = scene.Create("early"), &late = scene.Create("late"), &player = scene.Create("player");
    root.AddMobCharacter(early);
    root.AddPlayerCharacter(player);
    root.VisibleMobs(false);
    root.AddMobCharacter(late);
    // Hiding the mobs must leave the player's object active.
    EXPECT_TRUE(!early.Active() && player.Active());
    root.VisibleMobs(true);
    // Showing the group wakes the mob that was hidden with it, but not the one that joined while
    // it was hidden.
    EXPECT_TRUE(early.Active() && !late.Active());
}

} // namespace
} // namespace yondel
