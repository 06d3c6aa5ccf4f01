/*
 * Scenes in which developers try input, effects, dramas, models and windows by hand. Buttons call
 * the Debug_Btn methods, while switches set in the scene are polled by the update. Much of the
 * work ends later, in a callback or a routine, so the methods first put in place what those will
 * use. The character window gets its data from messages that are encoded and dispatched locally,
 * which takes them through the same receivers as messages from a server.
 */
#include "tools/debug/test_scenes/developer_scenes.h"

#include "battle/formations/battle_formation_model.h"
#include "boot/download/asset_download_model.h"
#include "boot/title/title_scene.h"
#include "characters/menu/character_window.h"
#include "characters/menu_models/ui_model_loader.h"
#include "core/names.h"
#include "core/platform/deployment.h"
#include "core/ui_utility.h"
#include "field/effects/effect_root_controller.h"
#include "field/scene/dummy_records.h"
#include "input_sound/input/input_control.h"
#include "items/inventory/item_inventory_model.h"
#include "net/messages.h"
#include "protocol/battle.h"
#include "protocol/frame.h"
#include "protocol/items.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"
#include "engine/numbers.h"
#include "engine/physics/physics.h"
#include "engine/text.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

void ChangeScene(GameMainObject::AccessPointType point)
{
    // The access point is set before the move is requested. Without the application only the move
    // happens.
    if (const auto& application = GameMainObject::GetInstance()) application->UpdateAccessPoint(point);
    TitleScene::RequestSceneMove();
}

} // namespace

// Made here because OnStart and OnUpdate use the instance without testing it.
void _ScreenInputTestScene::OnCreate() { InputControl::makeInstance(); }

void _ScreenInputTestScene::OnStart()
{
    InputControl& input = *InputControl::GetInstance();
    input.ScreenPressed.Add<&_ScreenInputTestScene::OnScreenPressed>(*this);
    input.ScreenDragged.Add<&_ScreenInputTestScene::OnScreenDragged>(*this);
}

void _ScreenInputTestScene::OnUpdate()
{
    // without the application nothing else updates the input control
    if (!GameMainObject::GetInstance()) InputControl::GetInstance()->InputUpdate();
    // Counts down only while there is a line. A drag that hits something sets the time back to 1,
    // so the line goes one second after the last hit.
    if (ray && (rayLeft -= object.GetScene().time.realDelta) <= 0) UIUtility::DeleteObject(ray);
}

void _ScreenInputTestScene::Show(const SceneObject* start, const SceneObject* hover)
{
    const auto nameOf = [](const SceneObject* ui) { return ui ? ui->name : "null"; };
    UIUtility::SetLabelText(startLabel, "StartUI: " + nameOf(start));
    UIUtility::SetLabelText(hoverLabel, "HoverUI: " + nameOf(hover));
}

// A press has no separate start, so both labels show the same widget.
void _ScreenInputTestScene::OnScreenPressed(SceneObject* ui, bool, Vec2) { Show(ui, ui); }

void _ScreenInputTestScene::OnScreenDragged(SceneObject* startUi, SceneObject* hoverUi, Vec2, Vec2 positionOnScreen)
{
    // Comes before the tests below, so the labels also work without a camera or a hit.
    Show(startUi, hoverUi);
    const Camera* camera = Camera::Main();
    if (!camera) return;
    Scene& scene = object.GetScene();
    const Ray sight = camera->RayThrough(positionOnScreen);
    const auto hit = PhysicsOf(scene).Ray(sight.from, sight.direction, endless,
        LayerUtility::Enemy.Mask | LayerUtility::Friend.Mask | LayerUtility::MapCollision);
    if (!hit) return;
    // The object is made at the first hit and reused by later ones until the countdown deletes it.
    if (!ray) ray = &scene.Create("ray").Add<LineRenderer>().object;
    auto& line = *ray->Get<LineRenderer>();
    line.points = {sight.from, hit->point};
    line.startWidth = line.endWidth = 0.02f;
    line.startColor = line.endColor = Color{0, 1, 0, 1};
    rayLeft = 1;
}

std::optional<int> _UITestScene::EffectId() const
{
    // The prefab's name wins over effectId. EP_000045_02 becomes 00004502 and so 4502; a name that
    // can't be parsed gives no id, and then nothing is played.
    if (!effectPrefab) return effectId;
    return Parse<int>(Replace(Replace(effectPrefab->name, "EP_", ""), "_", ""));
}

void _UITestScene::Debug_Btn_1()
{
    // Ends the previous effect first, even if no new one follows. Otherwise the field would be
    // overwritten and the old effect, perhaps a loop, could no longer be reached from here.
    Debug_Btn_3();
    const auto id = EffectId();
    if (!id) return;
    // The effect comes through a callback that writes to this component, hence WhileAlive.
    EffectRootController::CreateOneShotUIEffect(
        {.id = *id, .loop = effectLoop}, WhileAlive(*this, [this](EffectController& made) {
            effect = &made;
            made.transform.SetLocalPosition(Vec3(0));
        }));
}
void _UITestScene::Debug_Btn_2()
{
    if (effect) effect->KickTrigger(effectTrigger);
}
void _UITestScene::Debug_Btn_3()
{
    if (effect) effect->OnDormancy();
    // Forgets the effect, so that a second press or a later trigger doesn't touch one already put
    // to rest.
    effect = nullptr;
}
void _UITestScene::Debug_Btn_4() { UIDrama::Play(dramaCode, dramaIndex); }
void _UITestScene::Debug_Btn_5() { ChangeScene(point); }

/// Keeps the whole hierarchy when the scene changes, including the interface with the buttons.
void _DeveloperSandboxScene::OnStart()
{
    Transform* top = &transform;
    while (top->Parent()) top = top->Parent();
    object.GetScene().Keep(top->object);
}

void _DeveloperSandboxScene::OnUpdate()
{
    if (openAssetDownload) StartRoutine(AssetDownload());
    // Cleared in the same update, so setting the switch once starts one download. In contrast
    // playDrama stays set during the whole list, and there the test of the running routine
    // prevents a second start.
    openAssetDownload = false;
    if (playDrama && playing.Done()) playing = StartRoutine(PlayDramaList());
}

// Plays the dramas in order, each after the end of the one before and a pause of waitFlame frames.
// The list is read by index because it may change during the waits, which would invalidate
// iterators. Setting playDrama again during a run has no effect, since the end of the run clears
// it; an empty list clears it at once.
Routine _DeveloperSandboxScene::PlayDramaList()
{
    for (std::size_t i = 0; i < dramaList.size(); ++i) {
        // A new answer for each drama, completed by the callback at that drama's end.
        Answer<bool> played;
        UIDrama::Play(dramaList[i].id, dramaList[i].index, [callback = played.Callback()] { callback(true); });
        co_await played;
        for (int frame = 0; frame < waitFlame; ++frame) co_await NextFrame();
    }
    playDrama = false;
}

void _DeveloperSandboxScene::Debug_Btn_2()
{
    constexpr std::uint32_t baseObjectId = 0x80000010;
    if (!loader) return;
    // Done only once: the callback given here serves the later loads too.
    if (!loader->IsInitialized())
        loader->Initialize(baseObjectId, WhileAlive(*this, [this](std::uint32_t index, SceneObject& model,
                                                               MotionController*) { OnLoadEnd(index, model); }));
    // Must exist before the first load, because OnLoadEnd uses it without a test.
    if (!CharacterModelRoot) CharacterModelRoot = &object.GetScene().Create("CharacterModelRoot");
    for (ModelCreateInfo& info : ModeInfoList) {
        // Removes the model of the previous press. If the code can't be parsed, the entry stays
        // without a model.
        UIUtility::DeleteObject(info.Model);
        info.Model = nullptr;
        const auto code = Parse<std::uint64_t>(info.CharacterCode);
        const AvatarPreview preview{{.addActionPath = info.AddActionPath}};
        if (code) loader->LoadPlayer(static_cast<std::uint32_t>(info.Index), *code, preview);
    }
}

// Assigns a loaded model to the first entry with its index, so the entries need different indices:
// of two entries with index 3, the first would receive both models. The position is set after the
// parent because it is meant in world coordinates.
void _DeveloperSandboxScene::OnLoadEnd(std::uint32_t index, SceneObject& model)
{
    for (ModelCreateInfo& info : ModeInfoList) {
        if (static_cast<std::uint32_t>(info.Index) != index) continue;
        info.Model = &model;
        model.name += std::to_string(index);
        model.transform.SetParent(&CharacterModelRoot->transform);
        model.transform.SetPosition(info.Position);
        return;
    }
}

void _DeveloperSandboxScene::Debug_Btn_3() { UIDrama::Play(daramaCode, daramaIndex); }

/// Opens the character window. Before the first time it fills the inventory with characters and formations, as a server
/// would send them; the first character leads.
void _DeveloperSandboxScene::Debug_Btn_4()
{
    struct Dummy {
        std::uint64_t code;
        std::uint32_t gender;
    };
    constexpr Dummy dummies[] = {{60102000701, 2}, {60102000900, 2}, {60102000202, 2}, {60102000100, 2},
        {60102010100, 2}, {60101000100, 1}, {60101000301, 1}, {60101000603, 1}, {60101000703, 1}, {60101001502, 1},
        {61200000100, 0}, {61200000300, 0}, {61200000502, 0}, {61200000600, 0}, {61200000700, 0}, {61200001501, 0},
        {61200001102, 0}, {61200001400, 0}, {61200001701, 0}, {61200001900, 0}, {61200002901, 0}, {61200003101, 0}};
    if (!std::exchange(addinv, true)) {
        // In the game the field makes these models listen to the servers, but this scene has no field.
        ItemInventoryModel::Get().OnSetupReceiver();
        BattleFormationModel::Get();
        A2C_update_inventory owned{.changeitems = {.flag = ItemInventoryModel::Characters}};
        for (const Dummy& dummy : dummies) {
            auto& characters = owned.changeitems.character.characters;
            characters.push_back(DummyRecords::MakeDummyCharacter(dummy.code, dummy.gender));
            // Taken after the insertion, so serials start at 1 and the first character has the
            // serial that the formations below name as leader.
            characters.back().serial = static_cast<std::uint32_t>(characters.size());
        }
        // The formations refer to characters by serial, so the characters are sent first.
        Receiver().Dispatch(Encode(owned));
        A2C_update_battleformation update{.active_formation_id = 1};
        // Three equal formations of six slots: slot 0 holds serial 1, the other five hold 0.
        for (std::uint32_t id = 1; id <= 3; ++id) {
            battleformation_struct formation{.formation_id = id, .formation_code = 1000001, .leader_serial = 1};
            for (std::uint32_t slot = 0; slot < 6; ++slot)
                formation.slots.push_back({.formation_id = id, .slot = slot, .serial = slot == 0 ? 1u : 0u});
            update.formations.push_back(std::move(formation));
        }
        Receiver().Dispatch(Encode(update));
    }
    WindowManager::CreateAndOpen<&CharacterWindow::ToggleToStatsTab>();
}

void _DeveloperSandboxScene::Debug_Btn_7() { WindowManager::CreateAndOpen(WindowIndex::PreproDebug); }
void _DeveloperSandboxScene::Debug_Btn_8() { ChangeScene(selectAccessPoint); }

/// Downloads all of the developers' content in the way players do.
Routine _DeveloperSandboxScene::AssetDownload()
{
    const std::string address = Deployment::Get("developers.content");
    if (address.empty()) co_return;
    // The address must be set before the manager is initialized. If that fails, the routine ends
    // without a download.
    AssetBundleManager::SetSourceAssetBundleURL(address);
    if (!co_await AssetBundleManager::Initialize()) co_return;
    co_await AssetDownloadModel::Get().DownloadAssetProcess(AssetDownloadModel::PlayMode::ManualSelected);
}

} // namespace yondel
