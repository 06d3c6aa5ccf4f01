/*
 * Loads models for windows and keeps track of the loads in progress by slot, which is an index
 * plus a part number. The public methods look up the record, make a builder and pass it to Load,
 * which starts the routine and notes it under a request number. When a model arrives, OnLoad
 * compares that number with the slot's current one, so an outdated model is destroyed instead of
 * shown. Changes to an avatar's hair, face or eyes bypass the slots and are tracked per model and
 * feature.
 */
#include "characters/menu_models/ui_model_loader.h"

#include "characters/menu_models/preview_yondel_character.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/player/player_model.h"
#include "characters/models/rig/character_face_controller.h"
#include "core/settings/game_settings_helper.h"
#include "field/presentation/character_base_model_setting.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "resources/resources_manager.h"

#include "engine/log.h"
#include "engine/scene.h"

namespace yondel {

namespace {

/// Keeps the builder alive while the routine runs.
template <class Builder, class Make> Routine Run(Builder builder, Make make, OnModelLoaded onLoadEnd)
{
    co_await make(builder, std::move(onLoadEnd));
}

// Passes a missing row through after logging it; the callers then skip the load, so the callback
// isn't called.
template <class T> Row<T> Logged(Row<T> row, std::uint64_t code)
{
    if (!row) Log(LogKind::Warning, Format("no model to show for the unknown code {0}", code));
    return row;
}

Row<CharacterData> CharacterOf(std::uint64_t characterCode, const UIModelLoader::Avatar& avatar)
{
    // An empty avatar list counts as gender 0.
    const auto gender = static_cast<std::uint32_t>(avatar.empty() ? 0 : avatar[enum_avatar_index::gender]);
    return Logged(CharacterTableHelper::GetCharacterData(characterCode, gender), characterCode);
}

Row<FieldNpcData> NpcOf(std::uint64_t code) { return Logged(FieldNpcTableHelper::GetFieldNpcData(code), code); }

} // namespace

// OnLoad reads the callback when a model arrives. A load that is still running therefore reports
// to the callback set last, not to the one from its start.
void UIModelLoader::Initialize(std::uint32_t baseObjectID, OnLoaded onLoadEnd)
{
    BaseObjectID = baseObjectID;
    OnLoadEnd = std::move(onLoadEnd);
}

// Also true while only parts of a boss are loading, since they share its index.
bool UIModelLoader::IsLoading(std::uint32_t index) const
{
    return std::ranges::any_of(LoadList,
        [&](const auto& entry) { return entry.first.index == index && !entry.second.ModelLoadCoroutine.Done(); });
}

void UIModelLoader::Clear()
{
    // The list is emptied before the routines are stopped, so nothing that happens during the
    // stopping sees old entries.
    for (auto& [slot, info] : std::exchange(LoadList, {})) info.ModelLoadCoroutine.Stop();
}

/// Returns the number of the request that now owns the slot.
unsigned UIModelLoader::MakeInfo(Slot slot)
{
    // Has to be read before the loop below, which erases the slot itself.
    const bool isNew = !LoadList.contains(slot);
    if (slot.part == 0) { // this also cancels loading the parts of a boss
        // Slots are ordered by index, then part. With {3,0}, {3,7} and {4,0} in the list, a
        // request for {3,0} stops the first two and leaves {4,0}.
        for (auto at = LoadList.lower_bound(slot); at != LoadList.end() && at->first.index == slot.index;) {
            at->second.ModelLoadCoroutine.Stop();
            at = LoadList.erase(at);
        }
    }
    // Replacing a load that is still in progress doesn't count. With a limit of 10, the 11th new
    // slot sets the count back to 0 and releases resources.
    if (isNew && !stopCountToReleaseResources) ++sCountToReleaseResources;
    if (isNew && sCountToReleaseResources > GameSettingsHelper::UIModelLoadCountToReleaseResources) {
        sCountToReleaseResources = 0;
        ResourcesManager::ReleaseAllResources(false);
    }
    return LoadList[slot].request = ++requests;
}

// The slot is entered before the routine starts, because the routine may finish at once and OnLoad
// needs the entry to accept the model.
template <class Builder, class Make> void UIModelLoader::Load(Slot slot, Builder builder, Make make)
{
    const unsigned request = MakeInfo(slot);
    const Running running = StartRoutine(Run(std::move(builder), std::move(make),
        [this, slot, request](SceneObject& model, MotionController* motion) { OnLoad(slot, request, model, motion); }));
    // The load may have finished at once, and its callback may have started another one.
    if (const auto info = LoadList.find(slot); info != LoadList.end() && info->second.request == request)
        info->second.ModelLoadCoroutine = running;
}

void UIModelLoader::OnLoad(Slot slot, unsigned request, SceneObject& model, MotionController* motionCtrl)
{
    const auto info = LoadList.find(slot);
    // The slot was cleared or given to a newer request while this model was loading. Nobody is
    // waiting for it, so it is destroyed here.
    if (info == LoadList.end() || info->second.request != request) return object.GetScene().Destroy(&model);
    // Erased before the callback, which may start another load for the same slot. Erasing
    // afterwards would remove the new entry, and its model would be destroyed on arrival.
    LoadList.erase(info);
    SafeInvoke(OnLoadEnd, slot.index, model, motionCtrl);
}

void UIModelLoader::LoadBattleAvatar(std::uint32_t index, std::uint64_t characterCode, const Avatar& avatar)
{
    if (const auto character = CharacterOf(characterCode, avatar))
        Load({index}, PreviewBattlePlayerCharacter(PlayerModelData(character, avatar, {.isBattle = true})),
            std::mem_fn(&PreviewBattlePlayerCharacter::MakePlayerCharacter));
}

void UIModelLoader::LoadAvatar(std::uint32_t index, std::uint64_t characterCode, std::uint32_t gender,
    const Avatar& avatar, const AvatarPreview& preview)
{
    LoadAvatar(
        index, Logged(CharacterTableHelper::GetCharacterData(characterCode, gender), characterCode), avatar, preview);
}

void UIModelLoader::LoadAvatar(
    std::uint32_t index, Row<CharacterData> characterData, const Avatar& avatar, const AvatarPreview& preview)
{
    if (!characterData) return;
    PlayerModelData modelData(characterData, avatar,
        {.costumeCode = preview.costumeCode, .convertGroupCode = preview.convertGroupCode, .weapons = preview.weapons});
    // This hides the weapons altogether, while the call after it can hide the left or the right
    // one alone.
    if (preview.isHideWeapons) modelData.SetHideWeapons();
    modelData.SetHideWeapons(preview.isHideWeponLeft, preview.isHideWeponRight);
    LoadPlayer(index, modelData, preview);
}

// Takes its own copy of the preview and drops the weapon list. With isFromDrama off, the avatar
// appears at its model scale.
void UIModelLoader::LoadEventBonusPreviewAvatar(
    std::uint32_t index, std::uint64_t characterCode, std::uint32_t gender, const Avatar& avatar, AvatarPreview preview)
{
    preview.weapons.clear();
    preview.isFromDrama = false;
    LoadAvatar(index, characterCode, gender, avatar, preview);
}

void UIModelLoader::LoadPlayer(std::uint32_t index, const PlayerModelData& modelData, const PlayerPreview& preview)
{
    Load(
        {index}, PreviewPlayerCharacter(modelData, preview), std::mem_fn(&PreviewPlayerCharacter::MakePlayerCharacter));
}

void UIModelLoader::LoadFieldNpc(
    std::uint32_t index, const BuildFieldNpcData& modelData, const std::string& addActionPath, bool isFromDrama)
{
    Load({index}, PreviewNpcCharacter(modelData, addActionPath),
        [=](auto& builder, OnModelLoaded onLoadEnd) { return builder.MakeNpcCharacter(onLoadEnd, isFromDrama); });
}

void UIModelLoader::LoadFieldNpc(
    std::uint32_t index, std::uint64_t npcCode, const std::string& addActionPath, bool isFromDrama)
{
    // The row may be null here. The check comes after DramaSetup, and without a record no load
    // starts.
    BuildFieldNpcData modelData(NpcOf(npcCode));
    if (isFromDrama) modelData.DramaSetup();
    if (modelData.fieldNpcData) LoadFieldNpc(index, modelData, addActionPath, isFromDrama);
}

void UIModelLoader::LoadLibraryBoss(std::uint32_t index, std::uint64_t fieldNpcCode, const std::string& addActionPath,
    const Ref<WindowBase>& detailWindow)
{
    if (const auto boss = NpcOf(fieldNpcCode))
        Load({index}, PreviewLibraryBossCharacter(BuildFieldNpcData(boss), addActionPath),
            [=](auto& builder, OnModelLoaded onLoadEnd) { return builder.MakeBoss(onLoadEnd, detailWindow); });
}

void UIModelLoader::LoadLibraryBossParts(
    std::uint32_t index, std::uint64_t fieldNpcCode, const std::string& addActionPath, SceneObject& root)
{
    // A part number other than 0 keeps MakeInfo from cancelling the body's slot, and a fresh one
    // for each part lets several parts of the same boss load side by side. A later request for the
    // index with part 0 cancels them all.
    if (const auto part = NpcOf(fieldNpcCode))
        Load({index, ++requests}, PreviewLibraryBossCharacter(BuildFieldNpcData(part), addActionPath),
            [body = Ref(&root)](
                auto& builder, OnModelLoaded onLoadEnd) { return builder.MakeBossParts(onLoadEnd, body); });
}

void UIModelLoader::LoadMob(std::uint32_t index, const BuildBattleMobData& mobData, const std::string& addActionPath)
{
    Load({index}, PreviewMobCharacter(mobData, addActionPath), std::mem_fn(&PreviewMobCharacter::MakeMobCharacter));
}

void UIModelLoader::LoadMob(std::uint32_t index, std::uint32_t id, const std::string& addActionPath, bool isFromDrama)
{
    BuildBattleMobData mobData(Logged(MobTableHelper::GetMobData(id), id));
    if (isFromDrama) mobData.DramaSetup();
    if (mobData.mobData) LoadMob(index, mobData, addActionPath);
}

void UIModelLoader::LoadYondel(std::uint32_t index, std::uint64_t yondelCode, std::uint64_t coverCode,
    const YondelParts& partsStructs, const std::string& addActionPath)
{
    LoadYondel(index, YondelModelData(YondelTableHelper::GetYondelTableData(yondelCode)), coverCode, partsStructs,
        addActionPath);
}

void UIModelLoader::LoadYondel(std::uint32_t index, const YondelModelData& modelData, std::uint64_t coverCode,
    const YondelParts& partsStructs, const std::string& addActionPath)
{
    Load({index}, PreviewYondelCharacter(modelData, addActionPath),
        [=, objectId = BaseObjectID + index](auto& builder, OnModelLoaded onLoadEnd) {
            return builder.MakeYondelCharacter(objectId, coverCode, partsStructs, onLoadEnd);
        });
}

// Needs the same base id and index as the original load, or the yondel isn't found. The lambda may
// capture by reference, since it is only used during this call.
void UIModelLoader::RepairYondel(UIModelView& yondelView, std::uint32_t index, const YondelParts& partsStructs)
{
    PreviewYondelCharacter::RepairYondelCharacter(yondelView, BaseObjectID + index, partsStructs,
        [&](SceneObject& model, MotionController* motion) { SafeInvoke(OnLoadEnd, index, model, motion); });
}

void UIModelLoader::LoadYondelFacility(std::uint32_t index, std::uint32_t modelId)
{
    // Stays set, so from here on the loads of this loader no longer add to the count for releasing
    // resources.
    stopCountToReleaseResources = true;
    Load({index}, YondelFacilityCharacter(YondelFacilityModelData(modelId)),
        std::mem_fn(&YondelFacilityCharacter::MakeYondelFacilityCharacter));
}

void UIModelLoader::ReplaceAvatarHairModel(SceneObject& model, std::uint64_t characterCode, const Avatar& avatar)
{
    Replace(Feature::Hair, model, characterCode, avatar);
}

void UIModelLoader::ReplaceAvatarFaceModel(SceneObject& model, std::uint64_t characterCode, const Avatar& avatar)
{
    Replace(Feature::Face, model, characterCode, avatar);
}

void UIModelLoader::ReplaceAvatarFaceEyeTexture(SceneObject& model, std::uint64_t characterCode, const Avatar& avatar)
{
    Replace(Feature::Eyes, model, characterCode, avatar);
}

// A newer change of the same feature on the same model stops the older one, so a slow load can't
// overwrite a later choice. Different features run independently. Finished entries are removed
// first, which keeps the map from growing.
void UIModelLoader::Replace(Feature feature, SceneObject& model, std::uint64_t characterCode, const Avatar& avatar)
{
    const auto character = CharacterOf(characterCode, avatar);
    if (!character) return;
    std::erase_if(replacements, [](const auto& entry) { return entry.second.Done(); });
    Running& running = replacements[{&model, feature}];
    running.Stop();
    running = StartRoutine(ReplaceWhenLoaded(feature, &model, PlayerModelData(character, avatar, {.isBattle = true})));
}

Routine UIModelLoader::ReplaceWhenLoaded(Feature feature, Ref<SceneObject> model, PlayerModelData data)
{
    co_await PlayerModel(data).PreloadModelAsync();
    // The model may have been destroyed during the preload, so it is looked at only now.
    auto* settings = model ? model->FirstBelow<CharacterBaseModelSetting>(true) : nullptr;
    if (!settings) co_return;
    if (feature == Feature::Hair) PlayerModel::ReplaceAvatarHairModel(*settings, data);
    if (feature == Feature::Eyes) PlayerModel::ReplaceAvatarEyeTexture(*settings, data);
    if (feature != Feature::Face) co_return;
    PlayerModel::ReplaceAvatarFaceModel(*settings, data);
    // The controller still refers to the old face and has to read its settings again from the new
    // one.
    if (auto* face = model->Get<CharacterFaceController>()) face->SetSettingFromObject(settings->object);
}

// Takes effect at once, as there is nothing to load. A model without settings is left as it is.
void UIModelLoader::ChangeHairColor(SceneObject& model, std::uint32_t colorCode)
{
    if (auto* settings = model.FirstBelow<CharacterBaseModelSetting>(true)) settings->HairColorRefrect(colorCode);
}

} // namespace yondel
