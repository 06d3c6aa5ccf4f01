/*
 * Tests how a player's look becomes a model, from master data to the finished object and its
 * callbacks. Look builds the data from avatar codes and options; PlayerModel turns such data into
 * a model directly, while Request goes through the loader and records the callbacks in one string,
 * so that their order can be compared. The tests fill the master tables and prefab files they need
 * before they build a look or a model from them.
 */
#include "characters/models/player/player_model.h"
#include "characters/models/player/player_model_loader.h"
#include "characters/models/testing/model_stage.h"
#include "field/presentation/character_base_model_setting.h"
#include "field/presentation/weapon_controller.h"
#include "protocol/structs.h"

#include "engine/world/renderer.h"

namespace yondel {
namespace {

using MakeType = PlayerModelLoader::MakeType;

struct PlayerModelTest : ModelStage {
    static PlayerModelData Look(const PlayerModelData::Codes& avatar = {}, const PlayerModelData::Options& options = {})
    {
        return PlayerModelData(Find(Master().CharacterTable, traveller), avatar, options);
    }
    void Request(const PlayerModelData& look, const std::string& name, MakeType type = MakeType::Full)
    {
        // Both callbacks copy the name, because loading can end after Request has returned and the
        // caller's string is gone.
        player.Need<PlayerModelLoader>().RequestMakeModelViaBlankModel(
            look, {F_IDLE}, type, [=, this](MotionController&) { told += name + " came, "; },
            [=, this] { told += name + " done, "; });
    }
    SceneObject& player = scene.Create("player");
    std::string told;
};

TEST_F(PlayerModelTest, DerivesTheModelFromItemsCostumesAndTheRulesForHairAndHats)
{
    constexpr std::uint64_t sword = 1'000'000'001, dress = 41'000'000'001;
    master.Set(
        &YondelDatabase::ItemTable, {{sword, {.modelId = 1000500, .equipPosition = EQUIPPED_POSITION::WEAPON_RIGHT}}});
    master.Set(&YondelDatabase::CostumeTable,
        {{dress, {.code = dress, .modelId = 1000200, .cutsceneOverrideModelId = 1000900, .battleModelId = 1000300}}});
    // The inner table finds this rule by the dress's model, 1000200. Its effects are expected
    // below: cap 7, hair mesh 2, and -1 for the right hand, so that the sword among the codes
    // still gives weaponRight 0.
    master.Set(&YondelDatabase::StyleFixTable, {{102000, master.Entries<std::uint32_t, StyleFixTableData>({{1000200,
                                                             {.hairMesh = 2, .rightModelID = -1, .capModelID = 7}}})}});

    // missing entries of the avatar data count as 0
    const PlayerModelData plain = Look({1, sternFace}, {.weapons = {sword}});
    EXPECT_EQ(
        std::tuple(plain.ModelType(), plain.face, plain.hairstyle, plain.weaponRight), std::tuple(1u, 3, 1, 1000500u));
    const PlayerModelData dressed = Look({2, 0, 0, 0, shortHair, dress, sword});
    EXPECT_EQ(std::tuple(dressed.body, dressed.hairstyle, dressed.cap, dressed.weaponRight),
        std::tuple(1000200u, 202, 7, 0u));
    EXPECT_EQ(dressed.FacePatternPersonCode, dress);
    // The ninth code, 1, hides the cap. The hairstyle is then 2 instead of 202, so the rule's hair
    // mesh goes with the cap. forcedVisibleCap brings cap 7 back in spite of the code.
    const PlayerModelData::Codes bareheaded{2, 0, 0, 0, shortHair, dress, 0, 0, 1};
    EXPECT_EQ(std::pair(Look(bareheaded).hairstyle, Look(bareheaded).cap), std::pair(2, 0));
    EXPECT_EQ(Look(bareheaded, {.forcedVisibleCap = true}).cap, 7);
    EXPECT_EQ(Look(bareheaded, {.isBattle = true}).body, 1000300u);

    using Data = PlayerModelData;
    // With the condition Never, the data is still filled in, with the cutscene model of the dress
    // as body. Whether MakeModel then returns a model depends on `missing` alone.
    for (const auto missing : {Data::eCreationConditionsMissing::Show, Data::eCreationConditionsMissing::DontShow}) {
        Data actor;
        actor.SetCharacterDataFromCutscene(Find(Master().CharacterTable, traveller), false, bareheaded, "None", 0,
            Data::eCreationConditions::Never, missing);
        EXPECT_EQ(actor.body, 1000900u);
        EXPECT_EQ(PlayerModel(actor).MakeModel() != nullptr, missing == Data::eCreationConditionsMissing::Show);
    }

    // An active changestaff supplies the character and the avatar codes, so its first code, 1,
    // becomes the ModelType.
    field_another_playerinformation_struct changed;
    changed.displayinfo.displayercharacter.changestaff = {.is_active = true, .code = traveller, .avatar = {1}};
    EXPECT_EQ(PlayerModelData(changed).ModelType(), 1u);
}

TEST_F(PlayerModelTest, BindsPartsToTheBonesAndWeaponsToTheSocketsOfTheBaseModel)
{
    // The path follows from the model code: 1000500 splits into 01, 0005 and 00, and 77000500
    // below into 77, 0005 and 00.
    Prefab("Item/01/prefab/CP_01_0005_00.prefab", R"({"name": "sword"})");
    Prefab("Item/77/prefab/CP_77_0005_00.prefab", R"({"name": "shield"})");
    PlayerModelData look = Look();
    look.weaponRight = 1000500;
    look.weaponLeft = 77000500; // the model has no such socket
    look.cap = 2000100;         // there is no such cap
    EquipmentObjectReferenceData weapons;
    SceneObject* model = PlayerModel(look).MakeModel(weapons);
    ASSERT_TRUE(model);
    const auto renderers = model->Below<SkinnedMeshRenderer>();
    ASSERT_EQ(renderers.size(), 4u);
    // Each part must list the same bones in the same order as the first one, so that one skeleton
    // moves them all.
    for (const SkinnedMeshRenderer* part : renderers) EXPECT_TRUE(std::ranges::equal(part->bones, renderers[0]->bones));
    ASSERT_TRUE(weapons.RightEquipmentObject);
    EXPECT_EQ(weapons.RightEquipmentObject->Get<WeaponController>()->ModelId, 1000500u);
    Pass(frame);
    EXPECT_TRUE(Near(weapons.RightEquipmentObject->transform.Position(),
        model->Get<CharacterBaseModelSetting>()->GetSocket(1)->Position()));
    EXPECT_FALSE(weapons.LeftEquipmentObject);

    // Counts the parts by the category in their names: 10 is expected for the face alone, 01 and
    // 11 for the body alone.
    const auto parts = [&](PlayerModel::eCreationType type) {
        const SceneObject& made = *PlayerModel(Look()).MakeModelForCutscene(type);
        return std::tuple(CountBelow(made, "0000_01_"), CountBelow(made, "0000_10_"), CountBelow(made, "0000_11_"));
    };
    EXPECT_EQ(parts(PlayerModel::eCreationType::FaceOnly), std::tuple(0, 1, 0));
    EXPECT_EQ(parts(PlayerModel::eCreationType::BodyOnly), std::tuple(1, 0, 1));
}

TEST_F(PlayerModelTest, HeroesShowThePartsNamedByTheirSettings)
{
    const std::string folder = "Chara/100/101/0002/";
    Prefab(folder + "prefab/CP_101_0002.prefab",
        R"({"components": [{"type": "CharacterBaseModelSetting", "useFaceModelForHero": true}]})");
    // Model code 101000203 leads to folder 101/0002 and ends in 03; with bodyVariation 4 the body
    // is 01_004_03. Weapon 200100 is 02_001_00.
    for (const std::string part : {"01_004_03", "10_001_00", "11_001_00", "14_001_00", "30_001_03", "02_001_00"})
        Prefab(folder + part.substr(0, 2) + "/prefab/CP_101_0002_" + part + ".prefab", R"({"name": ")" + part + "\"}");
    BuildFigureData hero;
    hero.SetModelCode(101000203);
    hero.faceIndex = hero.hairIndex = 1;
    hero.bodyVariation = 4;
    hero.weaponRight = 200100;
    const auto partsOf = [&](Row<PartCategoryDisplaySettingData> setting) -> std::string {
        const SceneObject* model = PlayerModel::LoadAllyModel(hero, setting);
        std::string parts = model ? "" : "none";
        for (const Transform* part : model ? model->transform.Children() : std::vector<Transform*>())
            parts += part->object.name.substr(0, 2) + " ";
        return parts;
    };
    // Without a setting, categories 11, 14 and 30 stay out although their prefabs exist. A setting
    // replaces this choice with the categories it turns on.
    EXPECT_EQ(partsOf(nullptr), "01 10 02 ");
    EXPECT_EQ(partsOf(master.One<PartCategoryDisplaySettingData>(
                  {.showPartCategory1 = true, .showPartCategory14 = true, .showPartCategory30 = true})),
        "01 14 30 ");
    // There is no prefab 01_005_03. A choice that includes the body therefore gives no model,
    // while category 2 alone doesn't need it.
    hero.bodyVariation = 5;
    EXPECT_EQ(partsOf(nullptr), "none");
    EXPECT_EQ(partsOf(master.One<PartCategoryDisplaySettingData>({.showPartCategory2 = true})), "02 ");
}

TEST_F(PlayerModelTest, LoadsTheLatestRequestEvenWhileHidden)
{
    slowPath = "11_002";
    Request(Look({2, 0, 0, 0, shortHair}), "short");
    Pass(0.2f);
    EXPECT_EQ(CountBelow(player, "BlankPlayer"), 1);
    Request(Look({2, 0, 0, 0, longHair}), "long");
    player.SetActive(false);
    Pass(0.2f);
    Arrive();
    // The first request never gets a model, but its end callback waits for the next finished load
    // and runs before that of the second request.
    EXPECT_EQ(told, "long came, short done, long done, ");
    EXPECT_EQ(player.transform.Count(), 1);
    EXPECT_EQ(CountBelow(player, "11_004"), 1);
}

TEST_F(PlayerModelTest, CallsBackEvenIfNoModelIsMade)
{
    Request(Look(), "simple", MakeType::Placeholder);
    Request(Look(), "unseen", MakeType::Nothing);
    EXPECT_FALSE(player.FirstBelow<Renderer>());
    // A null file stands for a prefab that can't be loaded. Unlike the two requests above, this
    // one wanted a model, so its motion callback gets the placeholder.
    files["Chara/000/002/0000/prefab/CP_002_0000.prefab"] = nullptr;
    Request(Look(), "missing");
    Pass(0.2f);
    EXPECT_EQ(told, "simple done, unseen done, missing came, missing done, ") << "the placeholder serves as model";
    EXPECT_EQ(CountBelow(player, "BlankPlayer"), 1);
}

} // namespace
} // namespace yondel
