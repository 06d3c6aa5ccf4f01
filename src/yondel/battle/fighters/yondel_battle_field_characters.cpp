/*
 * Creates the yondels and monsters of a battle as scene objects and wires up their battle data,
 * collision and motion. Both kinds go through Preload for loading and AddController for their
 * body; MakeYondel holds the steps that players' and AI yondels share, and takes a callback for
 * the data in which they differ. MakeCharacter has to succeed before the pool methods are called
 * or a living yondel is rotated, since these use BattleData or BattleCharacterController
 * unchecked.
 */
#include "yondel/battle/fighters/yondel_battle_field_characters.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/battle_action_sets.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/materials/chara_material_control.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/mob_character.h"
#include "characters/models/rig/character_foot_controller.h"
#include "characters/models/yondel/yondel_character.h"
#include "core/names.h"
#include "engine/physics/mover.h"
#include "engine/scene.h"
#include "engine/text.h"
#include "field/objects/data/mob_part_object_controller.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "yondel/battle/ai/yondel_battle_ai_base.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_parts.h"
#include "yondel/battle/fighters/yondel_battle_yondel_model.h"

namespace yondel {

namespace {

// Both the model and the action come from the builder's virtual factories, so a YondelBuilder gets
// the battle versions of both, while a MonsterBuilder overrides the action alone and keeps
// MobCharacter's model.
Routine Preload(CharacterBase& builder)
{
    return builder.CreateCharacterModel()->PreloadModelWithMotionAsync(
        builder.CreateCharacterAction()->DataFilePaths(), LOAD_TYPE::BATTLE);
}

struct YondelBuilder final : YondelCharacter {
    using YondelCharacter::YondelCharacter;
    std::shared_ptr<ModelBase> CreateCharacterModel() override
    {
        return std::make_shared<YondelBattleYondelModel>(modelData);
    }
    std::shared_ptr<ActionBase> CreateCharacterAction() override
    {
        return std::make_shared<YondelBattleYondelAction>(modelData);
    }
};

struct MonsterBuilder final : MobCharacter {
    using MobCharacter::MobCharacter;
    std::shared_ptr<ActionBase> CreateCharacterAction() override
    {
        return std::make_shared<BattleMobAction>(buildData);
    }
};

// Gives a fighter its collision body and the controller that moves it. `centre` is a height along
// the up axis, not a position.
YondelBattleFieldCharacterController& AddController(
    YondelBattleBattleData& data, float centre, float radius, float height)
{
    auto& mover = data.object.Need<Mover>();
    mover.center = upAxis * centre;
    mover.radius = radius;
    mover.height = height;
    mover.slopeLimit = 55; // steeper slopes are walls; round bodies meet the edges of low steps at up to 53 degrees
    mover.alsoSolid = LayerUtility::Friend.Mask; // yondels don't walk through those of their team
    mover.Changed();
    data.CharacterCtrl = &mover;
    auto& controller = data.object.Need<YondelBattleFieldCharacterController>();
    controller.SetupBattleData(data);
    return controller;
}

} // namespace

// `role` must not be null, as the model is chosen by its baseModelId. The records are copied, so
// later changes reach this object through SyncPlayerInfo.
YondelBattleFieldCharacterYondel::YondelBattleFieldCharacterYondel(const yondelbattle_player_struct& player,
    const yondelbattle_yondel_struct& yondel, Row<YondelBattleRoleData> role, Row<YondelTableData> body)
    : player_Struct(player), yondel_struct(yondel), RoleData(role), TableData(body),
      ModelData(body, static_cast<std::uint32_t>(role->baseModelId))
{
    ObjectId = yondel.baseinformation.objectid;
}

Routine YondelBattleFieldCharacterYondel::PreloadAsync()
{
    // The builder is a local of the coroutine and Preload takes it by reference; awaiting here
    // keeps it alive until loading ends.
    YondelBuilder builder(ModelData);
    co_await Preload(builder);
}

// Returns null, with BattleData unchanged, if the model can't be made. `initialize` runs as soon
// as the battle data exists, so the controller, the actor and the feet are set up on data that has
// been filled.
SceneObject* YondelBattleFieldCharacterYondel::MakeYondel(
    const std::function<void(YondelBattleBattleData&)>& initialize)
{
    YondelBuilder builder(ModelData);
    SceneObject* yondel = builder.MakeCharacter();
    if (!yondel) return nullptr;
    BattleData = &yondel->Need<YondelBattleBattleData>();
    initialize(*BattleData);
    BattleCharacterController = &AddController(*BattleData, 1.6f, 1.5f, 3);
    builder.SetupActor(*BattleData, *yondel);
    BattleData->FootCtrl = &yondel->Need<CharacterFootController>();
    BattleData->FootCtrl->SetupInYondelBattle(*BattleCharacterController);
    BattleData->LoadAllMotion();
    BattleData->MotionCtrl->ChangeAnimationCullingType(AnimationCullingType::AlwaysAnimate);
    CharacterBase::OnResetModel(*BattleData, BattleData->MotionCtrl.Get(), {});
    // Uses the stored record, so a yondel created after some SyncPlayerInfo calls starts with the
    // latest state, not with that of its construction.
    DeployParameter(yondel_struct.baseinformation);
    return yondel;
}

SceneObject* YondelBattleFieldCharacterYondel::MakeCharacter()
{
    SceneObject* yondel = MakeYondel([this](YondelBattleBattleData& data) {
        data.InitializeAsFieldPlayerYondel(TableData, RoleData, yondel_struct, player_Struct);
    });
    if (!yondel) return nullptr;
    std::vector<YondelBattleFieldPartInfo> parts;
    // Code 0 marks an entry without a part. With codes 501, 0 and 730, two parts are passed on.
    for (const yondelbattle_yondel_parts_struct& part : yondel_struct.parts)
        if (part.code != 0) parts.emplace_back(part);
    BattleData->CreateYondelParts(std::move(parts), {}, true);
    FindHitCheckTran();
    return yondel;
}

void YondelBattleFieldCharacterYondel::SyncPlayerInfo(const yondelbattle_baseinformation_struct& baseInfo)
{
    yondel_struct.baseinformation = baseInfo;
    YondelBattleFieldCharacterBase::SyncPlayerInfo(baseInfo);
}

// Drops the input while there is no controller, when the yondel isn't at ground action level, or
// when the controller's state rules out movement by hand.
void YondelBattleFieldCharacterYondel::OnUpdateHorizonalInputMove(int forward, int horizonal)
{
    const auto& controller = BattleCharacterController;
    if (controller && controller->IsGroundActionLevel() && controller->CanHorizonalMoveByHumanInput())
        controller->OnAddInputForce(forward, horizonal, false);
}

void YondelBattleFieldCharacterYondel::OnRotate(float degrees)
{
    if (!IsDead()) BattleCharacterController->RequestHorizonalRotate(degrees);
}

// Leaving the mode is subject to the same conditions as entering it. The checks run from left to
// right, so a dead yondel gets false without its controller being touched.
bool YondelBattleFieldCharacterYondel::RequestChangeToAdsMode(bool active)
{
    return !IsDead() && BattleCharacterController->IsGroundActionLevel() &&
           BattleCharacterController->RequestChangeToAdsMode(active);
}

// No player stands behind this yondel, so the base gets a default player record, and
// CharacterName() returns the name in that.
YondelBattleFieldCharacterAIYondel::YondelBattleFieldCharacterAIYondel(const yondelbattle_yondel_struct& yondel,
    Row<YondelBattleRoleData> role, Row<YondelTableData> body, Row<YondelBattleAICharacterData> aiData,
    Row<YondelBattleAIYondelSetData> setData)
    : YondelBattleFieldCharacterYondel({}, yondel, role, body), SetData(setData)
{
    AICharacterData = aiData;
    SetupAIPersonality();
    TakeInitialOrder(yondel.baseinformation.ai_information);
}

// The weapons come from the three part codes of the set data; the parts listed in yondel_struct
// aren't mounted here, unlike those of a player's yondel.
SceneObject* YondelBattleFieldCharacterAIYondel::MakeCharacter()
{
    SceneObject* yondel = MakeYondel([this](YondelBattleBattleData& data) {
        data.InitializeAsFieldAIYondel(TableData, yondel_struct, *AICharacterData, *SetData);
    });
    if (!yondel) return nullptr;
    using Slot = YondelBattleYondelPartsSlot;
    // The AI gets its weapons when the parts have been loaded.
    BattleData->CreateYondelParts(
        {{Slot::Main_Weapon, SetData->primaryPartCode}, {Slot::Sub_Weapon, SetData->secondaryPartCode},
            {Slot::Top_Weapon, SetData->tertiaryPartCode}},
        WhileAlive(*this,
            [this](YondelBattleFieldPartsController&) {
                if (AIBase) AIBase->RequestInitializeFireControl();
            }),
        true);
    return yondel;
}

// The object is used again, not built anew: its core info is refreshed from the new record before
// it leaves the pool. MakeCharacter must have set BattleData.
void YondelBattleFieldCharacterAIYondel::OnCharacterPickedOutFromPool(const yondelbattle_baseinformation_struct& info)
{
    BattleData->InitializeAIYondelCoreInfo(info);
    TakeOutOfPool(info);
}

// A ParentId other than 0 makes this a part of another monster, which MakeCharacter later acts on.
YondelBattleFieldCharacterAIMob::YondelBattleFieldCharacterAIMob(const yondelbattle_npc_struct& monster,
    Row<YondelBattleAICharacterData> aiData, Row<MobData> mob, Row<YondelBattleAIMobSetData> setData)
    : mob_struct(monster), tableMobData(mob), SetData(setData)
{
    ObjectId = monster.baseinformation.objectid;
    ParentId = monster.baseinformation.parentobjectid;
    AICharacterData = aiData;
    SetupAIPersonality();
    TakeInitialOrder(monster.baseinformation.ai_information);
}

std::string YondelBattleFieldCharacterAIMob::CharacterName() const
{
    return std::to_string(mob_struct.baseinformation.ai_information.ai_charactercode);
}

Routine YondelBattleFieldCharacterAIMob::PreloadAsync()
{
    MonsterBuilder builder{BuildBattleMobData(tableMobData)};
    co_await Preload(builder);
}

// Puts the battle data, the mover and the controller on a root object of their own and links the
// model to it, whereas a yondel carries them on the object that its builder made. The result is
// the root, never null.
SceneObject* YondelBattleFieldCharacterAIMob::MakeCharacter()
{
    MonsterBuilder builder{BuildBattleMobData(tableMobData)};
    SceneObject* model = builder.MakeCharacter();
    // The battle may be won only by defeating this monster, so it fights even if nothing of it can be seen.
    if (!model) model = &Scene::Current().Create("Unseen");
    SceneObject& root = model->GetScene().Create("YondelBattle_AI_Mob");
    BattleData = &root.Need<YondelBattleBattleData>();
    BattleData->InitializeAsFieldAIMob(tableMobData, mob_struct, *AICharacterData, *SetData);
    DeployParameter(mob_struct.baseinformation);
    // Radius and height are at least 1: a bodyRadius of 0.4 becomes 1, one of 2.5 stays.
    // ColliderHeight is read from the battle data, so InitializeAsFieldAIMob has to run first.
    BattleCharacterController = &AddController(*BattleData, AICharacterData->colliderOffsetHeight,
        std::max(1.0f, tableMobData->bodyRadius), std::max(1.0f, BattleData->ColliderHeight));
    if (IsParts()) {
        BattleData->MobPartObjectCtrl = &root.Need<MobPartObjectController>();
        BattleData->MobPartObjectCtrl->SetPart(*BattleData, tableMobData->partsIndex, 0);
    }
    root.Need<CharaMaterialControl>();
    builder.SetupActor(*BattleData, *model);
    BattleData->ActionCtrl->LoadMotionFromActionList(LOAD_TYPE::BATTLE);
    BattleData->LoadAllMotion();
    BattleData->MotionCtrl->ChangeAnimationCullingType(AnimationCullingType::AlwaysAnimate);
    CharacterBase::LinkCharacter(model, &root);
    CharacterBase::OnResetModel(*BattleData, BattleData->MotionCtrl.Get(), {});
    root.transform.SetLocalScale(Vec3(BattleData->ModelScale));
    return &root;
}

void YondelBattleFieldCharacterAIMob::SyncPlayerInfo(const yondelbattle_baseinformation_struct& baseInfo)
{
    mob_struct.baseinformation = baseInfo;
    YondelBattleFieldCharacterBase::SyncPlayerInfo(baseInfo);
}

void YondelBattleFieldCharacterAIMob::OnCharacterPickedOutFromPool(const yondelbattle_baseinformation_struct& info)
{
    BattleData->InitializeAIMobCoreInfo(info);
    TakeOutOfPool(info);
}

} // namespace yondel
