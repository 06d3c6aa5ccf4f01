/*
 * Turns a window's description of a character into a request to the UIModelLoader on the same
 * object. Each request goes through Prepare, which clears away the previous state before the load
 * starts. Library bosses take a second step: when the body arrives, a routine loads the parts
 * under a callback of their own.
 */
#include "characters/menu_models/ui_avatar_model_loader.h"

#include "characters/menu_models/ui_model_loader.h"
#include "core/ui_utility.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "masterdata/database_asset.h"
#include "masterdata/lookup.h"

#include "engine/scene.h"

namespace yondel {

namespace {

// Keeps the low 32 bits, so it only suits codes that fit into them: 60102000203 would become
// 4267425355.
std::uint32_t ShortCode(const UIAvatarModel& info) { return static_cast<std::uint32_t>(info.CharacterCode); }

List<FieldNpcPartsData> PartsOf(const UIAvatarModel& boss)
{
    return FindOrEmpty(Master().PartialData->FieldNpcPartsTable, ShortCode(boss));
}

// The values after the inner braces are matched by position, so their order has to follow the
// fields of AvatarPreview.
AvatarPreview PreviewOf(const UIAvatarModel& info, const AvatarLook& look)
{
    return {{.addActionPath = info.AddActionPath, .isSilhouette = info.IsSilhouette, .detailWindow = look.detailWindow},
        false, look.isHideWeponLeft, look.isHideWeponRight, look.costumeCode, std::nullopt, info.Weapons};
}

/// Hides a model during its own lifetime.
struct Hidden {
    // Can't be copied, because the destructor of a copy would show the model too early.
    explicit Hidden(Ref<SceneObject> model) : model(std::move(model)) { UIUtility::SetActive(this->model, false); }
    Hidden(const Hidden&) = delete;
    ~Hidden() { UIUtility::SetActive(model, true); }
    Ref<SceneObject> model;
};

} // namespace

UIModelLoader& UIAvatarModelLoader::Loader() { return object.Need<UIModelLoader>(); }

// The parts routine is stopped first. Otherwise it could resume later and replace the callback
// that is set here with the one for the old boss's parts.
UIModelLoader& UIAvatarModelLoader::Prepare(const UIAvatarModel& info, OnLoaded onLoaded, std::uint32_t baseObjectID)
{
    partsRoutine.Stop();
    UIUtility::DeleteObject(info.Model);
    Loader().Initialize(baseObjectID, std::move(onLoaded));
    return Loader();
}

void UIAvatarModelLoader::Build(const UIAvatarModel& info, OnLoaded onLoaded, const AvatarLook& look)
{
    Prepare(info, std::move(onLoaded))
        .LoadAvatar(info.Index, info.CharacterCode, info.Gender(), info.Avatar, PreviewOf(info, look));
}

void UIAvatarModelLoader::Build(const std::vector<UIAvatarModel>& list, const OnLoaded& onLoaded)
{
    // The loader holds one callback at a time. All entries set the same one, and the index tells
    // it which model has arrived.
    for (const UIAvatarModel& info : list)
        Prepare(info, onLoaded)
            .LoadAvatar(
                info.Index, info.CharacterCode, info.Gender(), info.Avatar, {{.addActionPath = info.AddActionPath}});
}

void UIAvatarModelLoader::BuildEventBonusCharacter(const UIAvatarModel& info, OnLoaded onLoaded, const AvatarLook& look)
{
    Prepare(info, std::move(onLoaded))
        .LoadEventBonusPreviewAvatar(info.Index, info.CharacterCode, info.Gender(), info.Avatar, PreviewOf(info, look));
}

void UIAvatarModelLoader::BuildNpcCharacter(const UIAvatarModel& info, OnLoaded onLoaded)
{
    Prepare(info, std::move(onLoaded)).LoadFieldNpc(info.Index, ShortCode(info), info.AddActionPath);
}

void UIAvatarModelLoader::BuildMobCharacter(const UIAvatarModel& info, OnLoaded onLoaded)
{
    Prepare(info, std::move(onLoaded)).LoadMob(info.Index, ShortCode(info), info.AddActionPath, true);
}

void UIAvatarModelLoader::BuildYondel(const UIAvatarModel& info, OnLoaded onLoaded)
{
    // Without an own player, the yondel is built with an empty cover code and no parts.
    auto* self = OwnPlayer();
    const auto own = self ? self->YondelInfo : field_self_yondel_information_struct{};
    Prepare(info, std::move(onLoaded), YondelObjectID)
        .LoadYondel(info.Index, info.CharacterCode, own.main_cover_code, own.equipparts, info.AddActionPath);
}

void UIAvatarModelLoader::BuildLibraryBoss(
    const UIAvatarModel& info, const Ref<WindowBase>& detailWindow, OnLoaded onLoadedBody, OnLoaded onLoadedParts)
{
    // Captures copies, because it runs after this method has returned. WhileAlive ties it to this
    // component, whose partsRoutine it sets.
    const auto onBody = [=, this](std::uint32_t index, SceneObject& body, MotionController* motion) {
        // The caller's callback may destroy the body, so it is checked again before the parts are
        // loaded.
        const Ref<SceneObject> root = &body;
        SafeInvoke(onLoadedBody, index, body, motion);
        if (root && !PartsOf(info).empty()) partsRoutine = StartRoutine(LoadParts(info, root, onLoadedParts));
    };
    Prepare(info, WhileAlive(*this, onBody))
        .LoadLibraryBoss(info.Index, ShortCode(info), info.AddActionPath, detailWindow);
}

// Takes its arguments by value, since the routine outlives the call that starts it.
Routine UIAvatarModelLoader::LoadParts(UIAvatarModel info, Ref<SceneObject> root, OnLoaded onLoadedParts)
{
    const Hidden hidden(root);
    co_await NextFrame();
    // The body's load is over by now, so its callback can be replaced by the one for the parts.
    Loader().Initialize(CharacterObjectID, std::move(onLoadedParts));
    // `root` is tested for each part, as it may be destroyed while the loop runs, for instance by
    // a callback of a load that finishes at once.
    for (const FieldNpcPartsData& part : PartsOf(info))
        if (root) Loader().LoadLibraryBossParts(info.Index, part.npctable_code, info.AddActionPath, *root);
    co_await NextFrame();
}

} // namespace yondel
