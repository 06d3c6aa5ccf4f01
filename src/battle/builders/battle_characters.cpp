/*
 * Builds the scene objects of a battle's heroes, monsters, gimmicks and yondels from the server's
 * structs and the master data rows. Each builder adds the controllers and states, initializes the
 * battle data and sets up the actions, and these steps depend on that order. Heroes, monsters and
 * gimmicks get an empty root to which a model is linked, and a hero's model arrives later through
 * a callback. A yondel's model is itself the root, and its parts are mounted on it last. The
 * preload routines fetch models and motions in advance through the same model and action classes.
 */
#include "battle/builders/battle_characters.h"

#include "battle/battle_manager.h"
#include "battle/conditions/barrier_controller.h"
#include "battle/conditions/condition_controller.h"
#include "battle/objects/battle_controllers.h"
#include "battle/objects/battle_transmission_object_controller.h"
#include "battle/objects/object_kinds.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/battle_action_sets.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/field/field_figures.h"
#include "characters/models/materials/chara_material_control.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/player/player_model.h"
#include "characters/models/player/player_model_loader.h"
#include "characters/models/rig/character_face_controller.h"
#include "characters/models/rig/character_model_switch_controller.h"
#include "core/object_helpers.h"
#include "core/settings/game_config.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/objects/data/mob_part_object_controller.h"
#include "field/objects/remote_object_controller.h"
#include "field/presentation/character_object_cache.h"
#include "field/presentation/character_shader_utility.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "resources/resources_load_helper.h"
#include "resources/resources_manager.h"
#include "yondel/parts/yondel_parts_character.h"

#include "engine/world/renderer.h"
#include "yondel/parts/yondel_parts_controller.h"

namespace yondel {
namespace {

using enum OBJECT_STATE;

constexpr const char* gimmickActionPath = "Action/ACT_BATTLE_GIMMICK_COMMON";

/// Adds the controllers that all objects that can be hit have in common.
void AddControllers(BattleObjectData& data)
{
    data.ActionCtrl = &data.object.Need<ActionController>();
    data.StateCtrl = &data.object.Need<BattleObjectStateController>();
    data.ConditionCtrl = &data.object.Need<ConditionController>();
    data.ColorCtrl = &data.object.Need<CharacterMaterialColorController>();
    // The common minimum, to which the builders add their own. Parts of a yondel don't come
    // through here and get only two states.
    AddObjectStates(data, {IDLE, MOVE_REMOTE, DAMAGE, DEAD, SP_ATK_REMOTE});
}

/// Used for heroes, monsters and gimmicks.
void AddBarrierAndModelSwitch(BattleObjectData& data)
{
    data.BarrierCtrl = &data.object.Need<BarrierController>();
    data.ModelSwitchCtrl = &data.object.Need<CharacterModelSwitchController>();
}

/// Used for heroes, monsters and yondels.
void AddStatesOfTheLiving(BattleObjectData& data)
{
    AddObjectStates(data, {FAINT, SP_ATK_FAIL, RESURRECTION, STONE, FROZEN, CRYSTAL, SLEEP, INVINCIBLE, PREDATION,
                              BE_PREDATION, ROTATION_REMOTE, STOP});
}

/// Used for heroes and monsters.
void SetupFighter(BattleObjectData& data)
{
    AddControllers(data);
    AddBarrierAndModelSwitch(data);
    data.FaceCtrl = &data.object.Need<CharacterFaceController>();
    data.EquipmentEffectCtrl = &data.object.Need<EquipmentEffectController>();
    AddStatesOfTheLiving(data);
    // Only heroes and monsters pass through here, so gimmicks and yondels can't be thrown back or
    // blown off.
    AddObjectStates(data, {KNOCKBACK, NO_MOTION_KNOCKBACK, BLOWOFF, POP_ADVENT});
}

/// Attaches a one-piece model to its fighter, and loads all its motions.
void AttachModel(const CharacterBase& builder, BattleObjectData& data, SceneObject& model)
{
    // The root must already have its ActionCtrl and ModelSwitchCtrl, and SetupAction must have
    // run, because the motions to load are taken from the action list. The motion controller sits
    // on the model, not on the root, and has to be attached before that loading starts.
    data.MotionCtrl = &builder.SetMotionLoader(model);
    data.ActionCtrl->AttachAnimationController(data.MotionCtrl);
    data.ActionCtrl->LoadMotionFromActionList(LOAD_TYPE::BATTLE);
    data.ModelSwitchCtrl->Initialize(data, *data.MotionCtrl);
    CharacterBase::LinkCharacter(&model, &data.object);
}

Routine Preload(CharacterBase& builder)
{
    // The builder picks its own kinds of model and action, so this one function serves monsters,
    // gimmicks, yondels and parts alike. The action's file paths tell the model which motions to
    // fetch.
    return builder.CreateCharacterModel()->PreloadModelWithMotionAsync(
        builder.CreateCharacterAction()->DataFilePaths(), LOAD_TYPE::BATTLE);
}

CharacterObjectCache* BattleCache()
{
    // Null outside a battle, so callers have to check it before use.
    return BattleManager::GetInstance() ? BattleManager::GetInstance()->ObjectCache.get() : nullptr;
}

/// The parts mounted on a yondel in battle. Each part is a fighter of its own.
class BattleYondelParts final : public YondelPartsCharacter {
public:
    BattleYondelParts() { isCreateModel = Config::GetGameConfig().CreateYondelParts; }

    std::shared_ptr<ActionBase> CreateCharacterAction() override
    {
        using Actions = ActionWith<YondelPartsAction>;
        // The object is made first and then handed over, because make_shared can't forward a list
        // in braces.
        return std::make_shared<Actions>(Actions({BattleYondelAction::CommonActionPath}, modelData));
    }

    void SetupObjectComponent(SceneObject& part) override
    {
        // A part gets no ConditionCtrl and no ColorCtrl of its own; Mount connects its material to
        // the yondel's color instead.
        auto& data = part.Need<YondelPartsBattleData>();
        data.MotionCtrl = &SetMotionLoader(part);
        data.ActionCtrl = &part.Need<ActionController>();
        data.StateCtrl = &part.Need<BattleObjectStateController>();
        data.RemoteCtrl = &part.Need<RemoteObjectYondelController>();
        data.MaterialCtrl = &part.Need<CharaMaterialControl>();
    }

    /// None when the part has no row or no model.
    YondelPartsBattleData* Mount(const battle_yondel_part_struct& part, YondelBattleData& yondel)
    {
        const auto row = YondelPartsTableHelper::GetItem(part.equip.code);
        SceneObject* model = row ? MakePart(*row, part.baseinformation.battleobjectid) : nullptr;
        if (!model) return nullptr;
        auto& data = model->Need<YondelPartsBattleData>();
        // From now on a change of the yondel's color reaches the part's material too. This needs
        // the yondel's ColorCtrl, so parts can be mounted only after SetupObjectComponent has run
        // on the yondel.
        yondel.ColorCtrl->SyncMaterialColor.Add<&CharaMaterialControl::OnUpdateParameter>(*data.MaterialCtrl);
        YondelShaderUtility::ChangeYondelBattleShader(*data.MaterialCtrl);
        data.Initialize(part, row);
        SetupAction(*data.ActionCtrl);
        data.ActionCtrl->AttachAnimationController(data.MotionCtrl);
        data.LoadAllMotion();
        AddObjectStates(data, {IDLE, SP_ATK_REMOTE});
        // The yondel becomes the parent before the bone is looked up, so a part whose bone isn't
        // found still moves with the yondel.
        model->transform.SetParent(&yondel.transform, false);
        if (Transform* bone = FindBone(yondel.object, data.BoneName))
            model->Need<YondelPartsController>().Set(bone, data.PositionOnBone, data.direction, row);
        return &data;
    }
};

} // namespace

BattlePlayerCharacter::BattlePlayerCharacter(const battle_characterinformation_struct& info)
    : PlayerCharacter(PlayerModelData(info)), PlayerInfo(info)
{
}

std::shared_ptr<ActionBase> BattlePlayerCharacter::CreateCharacterAction()
{
    return std::make_shared<BattlePlayerAction>(modelData);
}

void BattlePlayerCharacter::SetupObjectComponent(SceneObject& character)
{
    auto& data = character.Need<PlayerBattleData>();
    SetupFighter(data);
    data.AttentionCtrl = &character.Need<BattleCharacterAttentionController>();
    // DEAD_LOOP, PARALYSIS and RESTRICTION are given to heroes alone.
    AddObjectStates(data, {DEAD_LOOP, PARALYSIS, RESTRICTION, VICTORY});
}

// Returns a complete fighter whose model may still be loading, so messages can already act on it.
// isBeastJoin matters only together with isJoin, since the other way of loading takes no MakeType.
SceneObject& BattlePlayerCharacter::MakePlayerCharacter(bool isJoin, bool isBeastJoin)
{
    SceneObject& root = MakeEmpty(Format("Player_{0}", PlayerInfo.baseinformation.battleobjectid));
    SetupObjectComponent(root);
    // SetupObjectComponent has already asked for this component, and asking again yields the same
    // one with its controllers filled in.
    auto& data = root.Need<PlayerBattleData>();
    data.Initialize(PlayerInfo);
    LoadPlayerAction(*data.ActionCtrl, modelData);
    AddHitBattleCollider(root, data);

    // Captures what it needs instead of this, because the builder may be gone when the model is
    // ready. The model switch is set up here and not earlier, as it needs the motion controller
    // that comes with the model.
    const auto onLoadMotion = [hero = Ref(&data), look = modelData](MotionController& motion) {
        ResetPlayerModel(*hero, look, motion);
        // Keeps the motions running also while the hero is out of the camera's view.
        motion.ChangeAnimationCullingType(AnimationCullingType::AlwaysAnimate);
        hero->ModelSwitchCtrl->Initialize(*hero, motion);
    };
    using MakeType = PlayerModelLoader::MakeType;
    // The player's own hero and beasts that join are made in full. For other players the config
    // decides, and its number has to be that of a MakeType.
    const auto makeType = data.IsSelf() || isBeastJoin
                              ? MakeType::Full
                              : static_cast<MakeType>(int{Config::GetGameConfig().DisplayAnotherPlayerType});
    PlayerModelLoader& loader = AttachModelLoader(root);
    if (isJoin)
        loader.RequestMakeModelViaBlankModel(modelData, data.GetAllMotionIds(), makeType, onLoadMotion);
    else
        loader.MakeModelViaEmpty(modelData, data.GetAllMotionIds(), onLoadMotion);
    return root;
}

BattleMobCharacter::BattleMobCharacter(Row<MobData> mob, const battle_monster_struct& info)
    : MobCharacter(BuildBattleMobData(mob)), mobInfo(info)
{
}

Routine BattleMobCharacter::PreloadAsync() { return Preload(*this); }

std::shared_ptr<ActionBase> BattleMobCharacter::CreateCharacterAction()
{
    return std::make_shared<BattleMobAction>(buildData);
}

SceneObject* BattleMobCharacter::CreateModel()
{
    // Part 0 without weapons passes true, as gimmicks do. Any other part, or a monster that
    // carries weapons, passes false.
    return TakeFieldModel(*CharacterModel, std::nullopt, buildData.partIndex == 0 && !buildData.HasWeapons());
}

void BattleMobCharacter::SetupObjectComponent(SceneObject& character)
{
    auto& data = character.Need<MobBattleData>();
    SetupFighter(data);
    AddObjectStates(data, {ADVENT});
}

SceneObject* BattleMobCharacter::MakeCharacter()
{
    SceneObject& root = MakeEmpty("Mob");
    SetupObjectComponent(root);
    auto& data = root.Need<MobBattleData>();
    data.Initialize(buildData.mobData, mobInfo);
    // The variation is set before the actions are, here and for gimmicks.
    data.ActionCtrl->SetVariationCode(buildData.personCode);
    SetupAction(*data.ActionCtrl);
    // A parent id other than 0 marks this monster as a part of another, unless it was summoned. It
    // is then registered with its own part index and with that of the model to whose socket it
    // belongs.
    if (const auto& socket = mobInfo.baseinformation.modelsocket; socket.parentobjectid != 0 && !data.IsSummon) {
        data.MobPartObjectCtrl = &root.Need<MobPartObjectController>();
        data.MobPartObjectCtrl->SetPart(
            data, buildData.partIndex, OrEmpty(MobTableHelper::GetMobData(socket.socketmodelcode)).partsIndex);
    }
    AddHitBattleCollider(root, data);
    // The base class is named because a plain call would come back to this function without end.
    // If there is no model, the root is still returned and the monster fights on unseen.
    if (SceneObject* model = CharacterBase::MakeCharacter()) {
        AttachModel(*this, data, *model);
        OnResetModel(data, data.MotionCtrl.Get(), OutfitOf(buildData));
    }
    return &root;
}

BuildGimmickData::BuildGimmickData(const GimmickData& gimmick) : personCode(gimmick.personCode)
{
    // Look and motion type both come from the person row, and a gimmick without one falls back on
    // an empty row.
    SetModelCode(OrEmpty(gimmick.personData).defaultAllModel);
    motionType = OrEmpty(gimmick.personData).motionType;
}

SceneObject* GimmickModel::MakeModel()
{
    ResourcesManager& resources = ResourcesManager::GetInstance();
    const auto base = resources.LoadAllyBaseModel(data.modelType, data.modelCategory);
    const auto body = resources.LoadAllyModel(data.modelType, data.modelCategory, 1, 1, data.variation);
    // Both loads are checked before anything is instantiated, so a failure leaves no half-made
    // model in the scene.
    if (!base || !body) return nullptr;
    SceneObject* model = Instantiate(base);
    PlayerModel::SetPart(PlayerModel::GetSettings(*model), *Instantiate(body));
    return model;
}

SceneObject* GimmickModel::MakeModelFromCache()
{
    // The key is made of type, category and variation. RegisterCache and IsCached must use the
    // same three, or a model would be stored and never found.
    return BattleCache() ? BattleCache()->Get(data.modelType, data.modelCategory, data.variation) : nullptr;
}

bool GimmickModel::RegisterCache(SceneObject& model)
{
    return BattleCache() && BattleCache()->Register(data.modelType, data.modelCategory, data.variation, model);
}

bool GimmickModel::IsCached() const
{
    return BattleCache() && BattleCache()->IsCached(data.modelType, data.modelCategory, data.variation);
}

Routine GimmickModel::PreloadModelAsync() const
{
    std::vector<Routine> loads;
    loads.push_back(ResourcesLoadHelper::PreloadAllyBaseModel(data.modelType, data.modelCategory));
    // The arguments have to match those in MakeModel, or the preloaded body isn't the one it asks
    // for.
    loads.push_back(
        ResourcesLoadHelper::PreloadAllyModelBodyParts(data.modelType, data.modelCategory, 1, 1, data.variation));
    return ConcatSerial(std::move(loads));
}

Routine GimmickModel::PreloadMotionAsync(const MotionIds& motionIds) const
{
    return ResourcesLoadHelper::PreloadAllyModelMotion(motionIds, data.modelType, data.modelCategory, data.motionType);
}

// The row is dereferenced here, so the caller must pass one that exists.
BattleGimmickCharacter::BattleGimmickCharacter(const battle_gimmick_struct& info, Row<GimmickData> gimmick)
    : Info(info), gimmickData(gimmick), buildData(*gimmick)
{
}

Routine BattleGimmickCharacter::PreloadAsync() { return Preload(*this); }

std::shared_ptr<ModelBase> BattleGimmickCharacter::CreateCharacterModel()
{
    return std::make_shared<GimmickModel>(buildData);
}

std::shared_ptr<ActionBase> BattleGimmickCharacter::CreateCharacterAction()
{
    return std::make_shared<ActionWith<MobAction>>(ActionWith<MobAction>({gimmickActionPath}, buildData));
}

SceneObject* BattleGimmickCharacter::CreateModel() { return TakeFieldModel(*CharacterModel, std::nullopt, true); }

IMotionLoader BattleGimmickCharacter::CreateMotionLoader() const
{
    // A gimmick can look like a hero. Its motions then come from the loader for players, otherwise
    // from the general one, with the same arguments.
    const bool isHero = ResourcesPath::ModelTypeToKind(buildData.modelType) == MODEL_KIND::ALLY;
    return (isHero ? PlayerMotionLoader : MotionLoader)(
        buildData.modelType, buildData.modelCategory, buildData.motionType);
}

SceneObject* BattleGimmickCharacter::MakeCharacter()
{
    SceneObject& root =
        MakeEmpty(Format("Gimmick({0}) : GimmickID({1})", Info.baseinformation.battleobjectid, Info.code));
    auto& data = root.Need<GimmickBattleData>();
    // Not SetupFighter, since a gimmick needs no face, no equipment effects and none of the states
    // of the living.
    AddControllers(data);
    AddBarrierAndModelSwitch(data);
    AddObjectStates(data, {ADVENT});
    data.Initialize(gimmickData, Info);
    data.ActionCtrl->SetVariationCode(buildData.personCode);
    SetupAction(*data.ActionCtrl);
    if (SceneObject* model = CharacterBase::MakeCharacter()) AttachModel(*this, data, *model);
    return &root;
}

BattleYondelCharacter::BattleYondelCharacter(const battle_yondel_struct& info, Row<YondelTableData> body)
    : YondelCharacter(YondelModelData(body)), Info(info), yondelData(body)
{
}

Routine BattleYondelCharacter::PreloadAsync()
{
    co_await Preload(*this);
    // One builder serves all parts and lives in the coroutine across the waits. Each load has to
    // end before the next part begins, because the next one overwrites modelData.
    BattleYondelParts parts;
    for (const battle_yondel_part_struct& part : Info.parts) {
        const auto row = YondelPartsTableHelper::GetItem(part.equip.code);
        if (!row) continue;
        parts.modelData = YondelPartsModelData(*row);
        co_await Preload(parts);
    }
}

std::shared_ptr<ActionBase> BattleYondelCharacter::CreateCharacterAction()
{
    return std::make_shared<BattleYondelAction>(modelData);
}

void BattleYondelCharacter::SetupObjectComponent(SceneObject& yondelObject)
{
    auto& data = yondelObject.Need<YondelBattleData>();
    // The yondel's model is also its root, so the animation goes straight onto it and AttachModel
    // isn't used.
    data.MotionCtrl = &AttachAnimation(yondelObject);
    AddControllers(data);
    AddStatesOfTheLiving(data);
    AddObjectStates(data, {VICTORY});
}

SceneObject* BattleYondelCharacter::MakeCharacter()
{
    // Unlike the builders of monsters and gimmicks, this one returns null without a model, because
    // there is no separate root to return.
    SceneObject* yondel = CanMakeYondel() ? CharacterBase::MakeCharacter() : nullptr;
    if (!yondel) return nullptr;
    yondel->name = Format("Player_{0}", Info.baseinformation.battleobjectid);
    SetupObjectComponent(*yondel);
    auto& data = yondel->Need<YondelBattleData>();
    data.Initialize(yondelData, Info);
    data.yondelCoverCode = CreateCoverMaterial(*yondel, 0, Info.cover);
    data.TransmissionObjectCtrl = &yondel->Need<BattleTransmissionObjectController>();
    SetupAction(*data.ActionCtrl);
    AddHitBattleCollider(*yondel, data);
    ResetPlayerModel(data, modelData, *data.MotionCtrl);
    SetLinkEffect(data, modelData.OriginalModelId);
    OnResetModel(data, data.MotionCtrl.Get(), {});
    // Comes last because mounting needs the yondel's color controller and looks for bones in its
    // model.
    MakeYondelParts(data);
    return yondel;
}

void BattleYondelCharacter::MakeYondelParts(YondelBattleData& yondel) const
{
    BattleYondelParts parts;
    // Parts that can't be mounted are skipped, so positions in YondelPartsData may differ from
    // those in Info.parts: if the second of three has no row, the third ends up at index 1.
    for (const battle_yondel_part_struct& part : Info.parts)
        if (YondelPartsBattleData* data = parts.Mount(part, yondel)) yondel.YondelPartsData.emplace_back(data);
}

} // namespace yondel
