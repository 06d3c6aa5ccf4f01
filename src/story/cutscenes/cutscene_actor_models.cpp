// Decides who an actor is, and creates the models.
#include "characters/character_inventory_info.h"
#include "characters/models/field/field_yondels.h"
#include "characters/models/materials/chara_material_control.h"
#include "characters/models/mob_character.h"
#include "characters/models/mob_model.h"
#include "characters/models/player/player_character.h"
#include "characters/models/player/player_model.h"
#include "characters/models/rig/character_face_controller.h"
#include "characters/models/rig/foot_grounder.h"
#include "engine/animation/animation_player.h"
#include "engine/platform/platform.h"
#include "engine/world/blob_shadow.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/own_player.h"
#include "field/presentation/model_light_component.h"
#include "field/scene/dummy_records.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "story/cutscenes/cutscene_actor.h"
#include "story/cutscenes/cutscene_player.h"
#include "yondel/parts/field_yondel_parts.h"
#include "yondel/parts/yondel_pose_controller.h"

namespace yondel {
namespace {

using CutsceneData::FindDeep;

// Text that isn't a number becomes code 0, so a badly filled field ends in a lookup for 0 and not
// in an error.
template <class T> T CodeOf(std::string_view text) { return Parse<T>(text).value_or(0); }

template <class T> void Remove(SceneObject& model)
{
    for (T* component : model.Below<T>(true)) model.GetScene().DestroyNow(component);
}

void AddEquipmentEffects(const Ref<SceneObject>& model, const CharacterOutfit& outfit)
{
    if (!model) return;
    model->Need<EquipmentEffectController>().SetupEffects(
        outfit.personCode, outfit.body, outfit.weaponRight, outfit.weaponLeft);
}

/// Links all bones from the root to the head. Otherwise the neck's skin would be stretched between body and face.
void LinkUpToHead(SceneObject& body, SceneObject& face)
{
    auto& links = face.Add<CutsceneActorFaceLink>().Data;
    SceneObject *bodyHead = FindDeep(&body, "Head"), *faceHead = FindDeep(&face, "Head");
    // Without a head on either side the component stays on the face with no links, and its update
    // does nothing.
    if (!bodyHead || !faceHead) return;
    // Both chains are climbed in step and paired by depth, not by name, so the two skeletons need
    // the same bones above the head. Inserting at the front turns the order head, neck, root into
    // root, neck, head, which the update needs.
    for (Transform *from = &bodyHead->transform, *to = &faceHead->transform; from && to;
        from = from->Parent(), to = to->Parent())
        links.insert(links.begin(), {from, to});
}

const field_self_yondel_information_struct* OwnYondel()
{
    auto* self = OwnPlayer();
    return self ? &self->YondelInfo : nullptr;
}

/// Without a player in the field, a default yondel is used, which doesn't have to be in the inventory.
std::unique_ptr<FieldYondel> OwnYondelBuilder()
{
    constexpr std::uint64_t standInBody = 20000190501;
    if (const auto* own = OwnYondel()) return std::make_unique<SelfFieldYondel>(*own);
    return std::make_unique<AnotherFieldYondel>(
        field_another_yondel_information_struct{.main_body = standInBody, .level = 1}, nullptr);
}

Routine PreloadOwnYondel()
{
    // The builder is held in a local variable so that it lives until its preloading has finished.
    const auto builder = OwnYondelBuilder();
    co_await builder->PreloadAsync();
    // The own yondel is asked for again after the wait instead of keeping a pointer across it,
    // because the pointer leads into the player object, which may have changed meanwhile.
    if (OwnYondel()) co_await FieldYondelParts::PreloadYondelPartsAsync(OwnYondel()->equipparts);
}

SceneObject* MakeOwnYondel()
{
    SceneObject* model = OwnYondelBuilder()->MakeCharacter();
    if (!model) return nullptr;
    auto& data = model->Need<YondelFieldData>();
    const auto* own = OwnYondel();
    // The default yondel gets a cover too, with code 0, but no parts, since those come from the
    // player's own equipment.
    YondelCharacter::AddYondelCover(data, own ? own->main_cover_code : 0);
    if (own) FieldYondelParts(own->equipparts, data, false).MakeCutsceneYondelParts();
    return model;
}

} // namespace

Shared<CharacterInventoryInfo> CutsceneActor::GetAvatar() const
{
    const auto& inventory = ItemInventoryModel::Get();
    // With None the result can be empty, and the actor then has no player data. Only an explicitly
    // chosen race is given a substitute below.
    if (AvatorRace == eRace::None) return inventory.GetAvatar(CutscenePlayer::ConvRaceToSpecies(CutscenePlayer::Race));
    const int species = CutscenePlayer::ConvCutsceneRaceToSpecies(AvatorRace);
    if (const auto owned = inventory.GetAvatar(species)) return owned;

    constexpr std::uint64_t human = 60'003'000'000, nextSpecies = 10'000'000;
    // Species count from 1 and their codes lie 10,000,000 apart: species 1 gives 60,003,000,000
    // and species 3 gives 60,023,000,000. Species above 6 fall back to the first code.
    const std::uint64_t code = human + nextSpecies * static_cast<std::uint64_t>(species <= 6 ? species - 1 : 0);
    const GENDER gender = AvatorGender == eGender::Male ? GENDER::MALE : GENDER::FEMALE;
    return Shared<CharacterInventoryInfo>::Make(
        DummyRecords::MakeDummyCharacter(code, static_cast<std::uint32_t>(gender)));
}

// Gives a value only for Avator and Chara, and only if a row is found. Callers use the empty
// result to tell these actors from the others, so a new character type must be added here with
// care.
std::optional<PlayerModelData> CutsceneActor::MakePlayerModelData() const
{
    Row<CharacterData> row;
    Shared<CharacterInventoryInfo> owned;
    if (CharacterType == eCharacterType::Avator) {
        owned = GetAvatar();
    } else if (CharacterType == eCharacterType::Chara) {
        row = CharacterTableHelper::GetCharacterData(CodeOf<std::uint64_t>(CharacterCode));
        // The master data row names the base character. If the player owns a character with that
        // base, its own data, avatar codes and equipment replace the row's defaults.
        if (row) owned = ItemInventoryModel::Get().GetCharacterFromBase(row->baseCharacterCode);
    }
    if (owned) row = owned->Data();
    if (!row) return std::nullopt;

    // For a character that isn't owned, the list is made just long enough for slot2 to be a valid
    // index, and then filled from the row.
    PlayerModelData::Codes avatar = owned ? owned->Avatars : PlayerModelData::Codes(enum_avatar_index::slot2 + 1);
    if (!owned) {
        avatar[enum_avatar_index::gender] = static_cast<std::uint64_t>(row->gender);
        avatar[enum_avatar_index::slot1] = row->defaultSlot1EquipItem;
        avatar[enum_avatar_index::slot2] = row->defaultSlot2EquipItem;
    }
    PlayerModelData data;
    data.SetCharacterDataFromCutscene(row, UseBattleModel, avatar, CostumeType, CodeOf<std::uint64_t>(CostumeCode),
        CreationConditions, CreationConditionsMissing, owned ? owned->EquipmentIds : PlayerModelData::Codes());
    return data;
}

// Empty for all types except Mob and Npc, and for a code without a row.
std::optional<BuildFigureData> CutsceneActor::MakeFigureData() const
{
    const auto code = CodeOf<std::uint32_t>(CharacterCode);
    if (CharacterType == eCharacterType::Mob) {
        if (const auto row = MobTableHelper::GetMobData(code)) return BuildBattleMobData(row);
    } else if (CharacterType == eCharacterType::Npc) {
        if (const auto row = FieldNpcTableHelper::GetFieldNpcData(code)) return BuildFieldNpcData(row, true);
    }
    return std::nullopt;
}

std::shared_ptr<ModelBase> CutsceneActor::MakeModelSource() const
{
    // The order of these tests doesn't matter, since player data exists only for Avator and Chara,
    // and figure data only for Mob and Npc.
    if (const auto player = MakePlayerModelData()) return std::make_shared<PlayerModel>(*player);
    if (const auto figure = MakeFigureData()) return std::make_shared<MobModel>(*figure);
    if (CharacterType != eCharacterType::Yondel) return nullptr;
    const auto body = YondelTableHelper::GetYondelTableData(CodeOf<std::uint64_t>(CharacterCode));
    return body ? std::make_shared<YondelModel>(YondelModelData(body)) : nullptr;
}

Routine CutsceneActor::PreloadModel()
{
    if (ActorType != eActorType::Character || IsInactiveActor()) co_return;
    // MakeModelSource has no source for the player's own yondel, so it is preloaded separately.
    if (CharacterType == eCharacterType::MyYondel) co_await PreloadOwnYondel();
    if (const auto source = MakeModelSource()) co_await source->PreloadModelAsync();
}

void CutsceneActor::MakeModels()
{
    const auto player = MakePlayerModelData();
    // The functions that make a model may return null, which is stored all the same.
    // AddEquipmentEffects passes over it, and ReloadCharacter erases it before the models are
    // taken over.
    if (CharacterType == eCharacterType::None)
        models = {MakeDirectModel()};
    else if (CharacterType == eCharacterType::MyYondel)
        models = {MakeOwnYondel()};
    else if (CharacterType == eCharacterType::Avator && player)
        MakeAvatar(*player);
    else if (const auto source = MakeModelSource())
        models = {source->MakeModel()};

    if (models.empty()) return;
    // At most one of the two calls applies, as no type has both player and figure data. For an
    // avatar the first model is the body, so the face gets no effects.
    if (player) AddEquipmentEffects(models.front(), PlayerCharacter::OutfitOf(*player));
    if (const auto figure = MakeFigureData()) AddEquipmentEffects(models.front(), OutfitOf(*figure));
}

/// Body and face are separate models, since the face has motions and therefore a skeleton of its own.
void CutsceneActor::MakeAvatar(const PlayerModelData& data)
{
    // UpdateClips skips the tracks of the opposite gender by this field, so it must hold the
    // gender really used, which may differ from AvatorGender. Any other value of the data leaves
    // it unchanged.
    if (data.gender == GENDER::MALE) AvatorModelGender = eGender::Male;
    if (data.gender == GENDER::FEMALE) AvatorModelGender = eGender::Female;
    const PlayerModel source(data);
    SceneObject* body = source.MakeModelForCutscene(PlayerModel::eCreationType::BodyOnly);
    models = {body};
    // The face is made only if there is a body. Thus the second entry of the models is the face
    // whenever it exists, as FaceModel expects.
    SceneObject* face =
        body && !data.IsFullBodyModel() ? source.MakeModelForCutscene(PlayerModel::eCreationType::FaceOnly) : nullptr;
    if (!face) return;
    models.emplace_back(face);
    // The face's bones are placed from the body's, so grounding its own feet would work against
    // the links, and its shadow would be a second one for the same actor.
    Remove<BlobShadow>(*face);
    Remove<FootGrounder>(*face);
    if (SceneObject* skeleton = FindDeep(face, "Root")) skeleton->SetActive(false);
    LinkUpToHead(*body, *face);
}

SceneObject* CutsceneActor::MakeDirectModel() const
{
    if (!DirectTemplate) return nullptr;
    // Made without a parent, because TakeOver puts it below the actor.
    SceneObject& model = DirectTemplate.Make(nullptr);
    Random& random = Platform::Current().random;
    for (AnimationPlayer* animation : model.Below<AnimationPlayer>()) {
        const auto count = static_cast<int>(animation->States().size());
        if (count == 0) continue;
        // The upper bound is the last state at most: with 3 states and a RandomStartAnimationIndex
        // of 5 it is 2. The default of 0 leaves just the first state.
        const int chosen = random.Range(0, std::min<int>(count - 1, RandomStartAnimationIndex));
        const std::string name = animation->States()[static_cast<std::size_t>(chosen)].name;
        animation->first.clear();
        animation->Play(name);
        // Converts frames to seconds: a drawn frame equal to framesPerSecond starts the animation
        // one second in.
        animation->State(name)->time =
            static_cast<float>(random.Range(0, RandomStartAnimationFrame)) / CutsceneData::framesPerSecond;
    }
    return &model;
}

void CutsceneActor::TakeOver(SceneObject& model)
{
    constexpr float leastBounds = 50; // a motion may move the model far away from its root
    // With IsFitGround off, FitToGround gives the model the actor's own height, so the components
    // that adapt it to the ground go as well.
    if (!IsFitGround) {
        Remove<YondelPoseController>(model);
        Remove<FootGrounder>(model);
    }
    // The motion must go on while no camera sees the actor, so that its pose is right when a cut
    // shows it.
    model.Need<AnimationPlayer>().onlyWhenSeen = false;
    model.transform.SetParent(&transform, false);
    // Only the position is reset; the model's rotation and scale aren't touched here.
    model.transform.SetLocalPosition(Vec3(0));
    model.layer = 0;
    model.SetActive(true);
    auto& materials = model.Need<CharaMaterialControl>();
    materials.SetupRenderers();
    materials.UpdateParameter();
    model.Need<ModelLightComponent>();
    model.Need<CharacterFaceController>().SetSettingFromObject(model);
    for (auto* renderer : model.Below<SkinnedMeshRenderer>(true)) {
        renderer->SetEnabled(true);
        renderer->leastSize = leastBounds;
    }
}

} // namespace yondel
