/*
 * Runs the player's own fishing, from entering the mode to seeing the catch. Taps, timers and
 * server messages change the state through RequestFishingState, which keeps motion, sound, effects
 * and the one timer in step. A cast goes from Idle through Throw to Wait, then through Hit and Atk
 * for a round of the fight, and returns to Idle by way of Up or Cancel. The fisher's model loads
 * in the background, so the fisher is presented, and the server told of it, only once the model is
 * there.
 */
#include "modes/fishing/fishing_mode.h"

#include "characters/character_inventory_info.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/character_object_root_controller.h"
#include "core/names.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/field_scene.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/ground.h"
#include "field/objects/manager/field_notice.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/fishing_table_helper.h"
#include "modes/fishing/ui_fishing_action_window.h"
#include "modes/fishing/ui_fishing_result_window.h"
#include "modes/fishing/ui_fishing_window.h"
#include "net/messages.h"
#include "net/vectors.h"
#include "protocol/field.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "ui/window/window_routines.h"

#include "engine/camera.h"
#include "engine/scene.h"

namespace yondel {
namespace {

// In seconds. It replaces a length that isn't positive and is no lower limit: a motion of 0.5 s
// still waits 0.5 s, while one of 0 s waits 2 s, so that the state moves on in any case.
constexpr float min_fishing_state_motion_time = 2;
constexpr ShortcutKeyCode keysWhileFishing[] = {
    ShortcutKeyCode::Chat1, ShortcutKeyCode::Chat2, ShortcutKeyCode::ScreenShot};
/// Indexed by FishState.
constexpr std::uint32_t actions[] = {ACTION_ID::F_FISH_IDLE, ACTION_ID::F_FISH_THROW, ACTION_ID::F_FISH_WAIT,
    ACTION_ID::F_FISH_CANCEL, ACTION_ID::F_FISH_H_START, ACTION_ID::F_FISH_H_ATK, ACTION_ID::F_FISH_H_UP};

FieldManager& TheField() { return *FieldManager::GetInstance(); }
bool IsFishing() { return FieldManager::GetInstance() && TheField().IsInFishingMode; }
// The setting is read as a signed number and cast to the unsigned code. UpdateFishingRodCode makes
// the opposite cast, and the round trip keeps all 64 bits.
std::uint64_t RodCode() { return static_cast<std::uint64_t>(std::int64_t{Config::GetGameConfig().FishEquipmentRod}); }
std::uint64_t BaitCode() { return static_cast<std::uint64_t>(std::int64_t{Config::GetGameConfig().FishEquipmentBait}); }

/// None if the stored fisher is unknown, or is a hero whom the player doesn't have.
std::optional<FieldFishPlayerCharacter> ChosenFisher()
{
    const auto row = FishingTableHelper::GetFishCharacterData(
        static_cast<std::uint32_t>(int{Config::GetGameConfig().CurrentFishCharacterTableCode}));
    if (!row) return {};
    // The two kinds of fisher get their data from different places: an NPC from the character
    // table, a hero from the player's inventory, which also supplies the costume. An NPC has
    // costume code 0.
    const auto hero = row->isNpc ? nullptr : ItemInventoryModel::Get().GetCharacterFromBase(row->baseCode);
    const auto character = row->isNpc ? CharacterTableHelper::GetBaseCharacterData(row->baseCode)
                           : hero     ? hero->Data()
                                      : nullptr;
    if (!character) return {};
    return FieldFishPlayerCharacter(row, character, RodCode(), hero ? hero->CostumeCode() : 0);
}

/// `then` is called in any case, even if the window is closed while it is loading.
Routine PresentResult(A2C_fishing_result result, std::function<void()> then)
{
    if (FieldScene::IsInArea()) // the player may have stopped fishing and be in a battle by now
        co_await ShowUntilClosed<UIFishingResultWindow>([result](auto& window) { window.Setup(result); });
    then();
}

} // namespace

void FishingMode::InitFishingCharacter() { Scene::Current().Create("FishingMode").Add<FishingMode>(); }

void FishingMode::OnCreate()
{
    SetInstance(*this);
    fishingKeyInputPriorityInfo = KeyInputTransfer::CreateBlockKeyInputPriorityInfoWithFilteringKeys(keysWhileFishing);
    // A fisher is linked to its player's field object, so it has to go when that object is
    // deleted.
    TheField().OnDeleteObject.Add<&OtherFishers::Remove>(others);
}

void FishingMode::FinalizeFishingCharacter()
{
    FishingMode* mode = GetInstance().Get();
    if (!mode) return;
    // This also makes the player's own character visible again, so it must happen while the mode
    // and its fisher still exist. Destroying the mode's object comes last, because `mode` can't be
    // used afterwards.
    mode->DeleteSelfFishCharacter();
    mode->others.Clear();
    KeyInputUIPriorityManager::Instance().RemoveAll(*mode->fishingKeyInputPriorityInfo);
    mode->object.GetScene().DestroyNow(&mode->object);
}

void FishingMode::AttachFishingProtocol(const Tracked& span)
{
    // Nothing is subscribed without an instance, so InitFishingCharacter has to come first.
    if (!GetInstance()) return;
    FishingMode& mode = *GetInstance();
    // `span` bounds the subscription, and WhileAlive ties each handler to its owner as well,
    // because the handler holds the owner only by reference and the two needn't end together.
    const auto hear = [&]<class Owner, class Message>(Owner& owner, void (Owner::*method)(const Message&)) {
        Receiver().On<Message>(span, WhileAlive(owner, [&owner, method](const Message& m) { (owner.*method)(m); }));
    };
    hear(mode.others, &OtherFishers::OnCharacterChangeToFisher);
    hear(mode.others, &OtherFishers::OnRecvOtherFishCharaStart);
    hear(mode, &FishingMode::A2CResponseFishingStart);
    hear(mode, &FishingMode::A2CRequestFishingRodactionStart);
    hear(mode, &FishingMode::A2CFishingResult);
    hear(mode, &FishingMode::A2CResponseFishingCancel);
}

void FishingMode::OnUpdate() { wait.Update(object.GetScene().time.delta); }

void FishingMode::UpdateOtherFishCharacter()
{
    if (GetInstance()) GetInstance()->others.Update();
}

void FishingMode::DeleteOtherFishCharacter()
{
    if (GetInstance()) GetInstance()->others.Clear();
}

void FishingMode::OnCheckFishCharacterMoved(FieldObjectData& character)
{
    if (GetInstance()) GetInstance()->others.Remove(character);
}

// Starting and ending the fishing mode.

void FishingMode::ActivateFishingMode(bool active)
{
    // The flag is set before anything else because the code that loads the fisher asks IsFishing.
    // `changes` is false if the mode was already as wanted: such a call refreshes the fisher, but
    // doesn't register the key block a second time.
    const bool changes = std::exchange(TheField().IsInFishingMode, active) != active;
    // Drops a cast in progress. Its timer stops too, so a throw that is cut short sends no request
    // to start fishing.
    RequestFishingState(FishState::Idle);
    // Deleting the fisher sets it to null, so the next condition builds a new one in the present
    // costume.
    if (active && fisher && fisher->IsCostumeChanged()) DeleteSelfFishCharacter();
    if (active && !fisher) {
        CreateFishingCharacter();
    } else if (fisher) {
        fisher->linkedFieldObjectData = TheField().Self; // each area creates the player's object anew
        fisher->object.SetActive(active);
        // A fairy leaves the player's own character visible; any other fisher takes its place
        // while the mode is active.
        fisher->HidePlayer(active && !fisher->IsFairy());
        // If the model is still loading, the callback in CreateFishingCharacter presents the
        // fisher instead.
        if (active && isFisherLoaded) PresentFisher();
    }
    UpdateFishExp();
    if (!changes) return;
    TheField().OnEnterLeaveFishingMode(active);
    auto& keys = KeyInputUIPriorityManager::Instance();
    if (active)
        keys.Add(*fishingKeyInputPriorityInfo);
    else
        keys.RemoveAll(*fishingKeyInputPriorityInfo);
}

void FishingMode::Interrupt()
{
    if (!IsFishing()) return;
    WindowManager::Close({WindowIndex::FishingActionWindow, WindowIndex::FishingResultWindow});
    // A throw locks the fishing window, and the cast may be cut short here before ShowResult
    // unlocks it.
    UIFishingWindow::SetLocked(false);
    WindowManager::Close(WindowIndex::FishingWindow);
    if (const auto& mode = GetInstance()) mode->TellResultIsSeen();
}

void FishingMode::CreateFishingCharacter()
{
    if (!TheField().Self) return;
    // A stored choice that can't be used is deleted, so that the second call to ChosenFisher works
    // from whatever the setting gives when nothing is stored.
    if (!ChosenFisher()) Config::GetGameConfig().CurrentFishCharacterTableCode.Delete();
    auto builder = ChosenFisher();
    if (!builder) return Log(LogKind::Warning, "there is no fisher that the player can use");
    fisher = &builder->MakePlayerCharacter(*TheField().Self);
    TheField().characterRoot->AddSelfCharacter(fisher->object);
    fisher->UpdateFishTransfrom();
    fisher->HidePlayer(!fisher->IsFairy());
    builder->RequestModel(*fisher, WhileAlive(*this, [this](FieldFishCharcterData& loaded) {
        // While the model was loading, the fisher may have been deleted or replaced. A late model
        // must not mark the new fisher as loaded.
        if (fisher != &loaded) return;
        isFisherLoaded = true;
        if (IsFishing()) PresentFisher();
    }));
}

void FishingMode::DeleteSelfFishCharacter()
{
    isFisherLoaded = false;
    if (!fisher) return;
    fisher->HidePlayer(false);
    // The member is cleared before the object is deleted, so that nothing reaches the old fisher
    // through it. HidePlayer comes earlier because it needs the fisher.
    UIUtility::DeleteObject(&std::exchange(fisher, nullptr)->object);
}

void FishingMode::ReSelfCreateFishingCharacter()
{
    DeleteSelfFishCharacter();
    // Outside the mode no fisher is built now. The member stays null, so ActivateFishingMode
    // creates the new choice when the player next starts fishing.
    if (IsFishing()) CreateFishingCharacter();
}

void FishingMode::PresentFisher()
{
    fisher->UpdateFishTransfrom();
    fisher->StartIdleAction();
    if (auto* effects = EffectRootController::FindEffectRoot())
        effects->CreateTransformEffectToController({.id = EffectID::FishingTransform},
            {.target = &fisher->transform, .targetHeight = 0.5f}, transformEffect.Expect());
    Sender().Send(C2A_request_fishing_mode{.charactercode = fisher->fishCaracterTableData->code,
        .rodcode = RodCode(),
        .costumecode = fisher->costumeCode});
}

// The player's tackle and fishing experience.

Row<FishRodTableData> FishingMode::GetFishRodTableData() { return FishingTableHelper::GetFishRodTableData(RodCode()); }

Row<FishBaitTableData> FishingMode::GetFishBaitTableData()
{
    const auto bait = FishingTableHelper::GetFishBaitTableData(BaitCode());
    // The setting keeps its code after the last bait is gone, so the inventory is asked each time.
    return bait && ItemInventoryModel::Get().HasItem(bait->code) ? bait : nullptr;
}

void FishingMode::UpdateFishingRodCode(std::uint64_t rodCode)
{
    Config::GetGameConfig().FishEquipmentRod = static_cast<std::int64_t>(rodCode);
}

void FishingMode::UpdateFishingBaitCode(std::uint64_t baitCode)
{
    Config::GetGameConfig().FishEquipmentBait = static_cast<std::int64_t>(baitCode);
}

void FishingMode::UpdateFishExp()
{
    if (GetInstance()) GetInstance()->onUpdateFishExp();
}

// A cast, from the player's tap to the result.

void FishingMode::OnTapInFishMode(Vec2 position)
{
    FishingMode* mode = GetInstance().Get();
    // A tap starts a cast only from Idle, which also keeps a second tap from disturbing a cast
    // under way. The fisher must be loaded because the throw plays a motion on it.
    if (!mode || mode->state != FishState::Idle || !mode->fisher || !mode->isFisherLoaded) return;
    if (!GetFishBaitTableData()) return Tell("DIC_FISHING_ERROR_NOT_ENOUGH_MATERIAL");
    if (mode->TryTapFishingArea(position)) mode->RequestFishingState(FishState::Throw);
}

bool FishingMode::TryTapFishingArea(Vec2 position)
{
    using namespace LayerUtility;
    const engine::Camera* camera = CameraUtil::FindMainCamera();
    if (!camera) return false;
    const auto [origin, direction] = camera->RayThrough(position);
    // The ray tests the map along with the fishing area, so that terrain in front of the water
    // stops it. The tap counts only if the nearest hit is on the FishingTapHit layer.
    const auto hit = PhysicsOf(object.GetScene())
                         .Ray(origin, direction, static_cast<float>(TheField().ManagerInfo.FishingLineRayCastRange),
                             FishingTapHit.Mask | MapHit.Mask);
    if (!hit || !hit->collider || hit->collider->object.layer != FishingTapHit.Layer) return false;

    if (const auto rod = GetFishRodTableData()) fishLineRange = static_cast<float>(rod->lineLength);
    const Vec3 reach = Horizontal(hit->point - fisher->Position());
    // Shortens the cast to the line's length but keeps the height of the tapped point. With the
    // fisher at x = 0, a tap at x = 15 and a range of 10, the reach is 15 and the landing point is
    // 15 - 15 + 10 = 10.
    const Vec3 landing = hit->point - reach + ClampLength(reach, fishLineRange);
    // The shortened landing point is what counts, and a distance equal to the limit is refused
    // too. The position of the previous cast is kept in that case.
    if (HorizontalDistance(landing, TheField().Self->Position()) <= GameSettingsHelper::FishingLineNearLimit) {
        Tell("DIC_FISHING_ERROR_START_TOO_CLOSEED");
        return false;
    }
    TapedFishAreaPosition = landing;
    CreateEffect(tapEffect, EffectID::FishingTapTarget, false);
    fisher->LookAt(reach);
    return true;
}

void FishingMode::RequestFishingState(FishState next, std::function<void()> then)
{
    // Asking for the present state again changes nothing: its motion and timer run on, and the new
    // `then` is dropped.
    if (next == state) return;
    // The splash continues from one round of the fight to the next.
    if (std::exchange(state, next) != FishState::Atk || next != FishState::Hit) hitingEffect.Release();
    // The timer belongs to the state being left. If it ran on, its callback would later push the
    // new state aside.
    wait.Stop();
    // The enum's value is the index, so FishState and `actions` must keep the same order: Cancel
    // is 3 and picks F_FISH_CANCEL.
    const std::uint32_t action = actions[static_cast<std::size_t>(next)];
    if (fisher) fisher->ActionCtrl->StartAction(action);
    const float motionTime = fisher ? fisher->ActionCtrl->GetMotionTime(action) : 0;

    switch (next) {
    case FishState::Idle:
        return bobFloatEffect.Release();
    case FishState::Throw:
        SoundManager::OneShotSE(Sound::SEID::FishCasting);
        UIFishingWindow::SetLocked(true);
        // The setting decides how long a throw lasts, not the motion's own length. It is divided
        // by 1000 because WaitForMotion counts in seconds.
        return WaitForMotion(GameSettingsHelper::FishCastingTime / 1000, [this] { RequestFishingStart(); });
    case FishState::Wait:
        // No timer runs here. The state lasts until a server message moves it on or the player
        // leaves the mode.
        return;
    case FishState::Hit:
        SoundManager::OneShotSE(Sound::SEID::FishHit);
        return WaitForMotion(motionTime, [this] { RequestFishingState(FishState::Atk); });
    case FishState::Atk:
        return CreateEffect(hitingEffect, EffectID::FishingHiting, true);
    case FishState::Cancel:
    case FishState::Up:
        bobFloatEffect.Release();
        // If another state is requested before the motion ends, the timer stops and `then` isn't
        // called.
        return WaitForMotion(motionTime, std::move(then));
    }
}

void FishingMode::WaitForMotion(float seconds, std::function<void()> then)
{
    wait.Start(seconds > 0 ? seconds : min_fishing_state_motion_time, std::move(then));
}

void FishingMode::RequestFishingStart()
{
    Sender().Send(C2A_request_fishing_start{
        .lodcode = RodCode(), .feedcode = BaitCode(), .target = c3sVector(TapedFishAreaPosition)});
    // The state must be Wait before the window is opened, because the callback closes the window
    // in any state that isn't part of a running cast.
    RequestFishingState(FishState::Wait);
    WindowManager::CreateAndOpen<UIFishingActionWindow>(WhileAlive(*this, [this](UIFishingActionWindow& window) {
        // The cast may have ended while the window was loading.
        if (state != FishState::Wait && state != FishState::Hit && state != FishState::Atk) window.Close();
    }));
}

void FishingMode::A2CResponseFishingStart(const A2C_response_fishing_start& answer)
{
    if (answer.result != 0) return Tell("DIC_FISHING_ERROR_START");
    // The reply can come after the player has left the mode. A float created now would stay,
    // because the change to Idle that releases it is already over.
    if (state == FishState::Idle) return;
    CreateEffect(bobFloatEffect, EffectID::FishBobFloat, true);
    CreateEffect(bobFloatDropEffect, EffectID::FishingBobFloatDrop, false);
}

void FishingMode::A2CRequestFishingRodactionStart(const A2C_request_fishing_rodaction_start& phase)
{
    if (!IsFishing()) return;
    // The state changes before the event is raised, so that a listener that asks CurrentFishState
    // gets Hit. A later round comes here from Atk and plays the bite again.
    RequestFishingState(FishState::Hit);
    OnRequestFishingRodactionStart(phase);
}

void FishingMode::SendFishingRodactionGaugePointAt(std::uint32_t gauge)
{
    // The state stays as it is after this; the server answers with another round or with the
    // result.
    Sender().Send(C2A_response_fishing_rodaction_start{.gauge = gauge});
    DeleteFishingHitingEffect();
}

void FishingMode::SendRequestCancelFishing()
{
    // This only asks. The fisher reels in when the reply reaches A2CResponseFishingCancel.
    Sender().Send(C2A_request_fishing_cancel{});
    DeleteFishingHitingEffect();
}

void FishingMode::A2CResponseFishingCancel(const A2C_response_fishing_cancel& answer)
{
    if (answer.result != 0) Tell("DIC_FISHING_ERROR_CANCEL");
    // A catch can arrive before the reply to the cancellation. It is still shown.
    if (state != FishState::Up) ReelIn();
}

void FishingMode::ReelIn()
{
    RequestFishingState(FishState::Cancel, [this] { RequestFishingState(FishState::Idle); });
}

void FishingMode::A2CFishingResult(const A2C_fishing_result& result)
{
    OnResponseFishingResultImediatly(result);
    WindowManager::Close(WindowIndex::FishingActionWindow);
    // A timeout has no catch to show, so it ends like a cancelled cast, with a notice in place of
    // the result window.
    if (result.result == enum_result_state::error_fishing_timeout) {
        ReelIn();
        return AddFieldNotice("DIC_FISHING_ERROR_TIME_OUT");
    }
    // Kept from the moment the result arrives, not from when it is shown, so that Interrupt can
    // still report the catch if the player is taken away during the motion.
    if (result.result == 0) caughtFish = result.new_fish.fish_code;
    UIFishingWindow::SetLocked(true);
    // The lambda copies the result, because it runs after the motion, when the message may be
    // gone.
    RequestFishingState(FishState::Up, [this, result] { ShowResult(result); });
}

void FishingMode::ShowResult(const A2C_fishing_result& result)
{
    UIFishingWindow::SetLocked(false);
    StartRoutine(PresentResult(result, [this] {
        // The state stays Up while the result is on display, so taps start no new cast until the
        // window is closed.
        RequestFishingState(FishState::Idle);
        TellResultIsSeen();
    }));
}

void FishingMode::TellResultIsSeen()
{
    // Taking the value out makes a second call do nothing. Both Interrupt and the end of the
    // result window come here, and the server must hear of each catch once.
    if (const auto fish = std::exchange(caughtFish, {})) Sender().Send(C2A_request_fishing_resultend{*fish});
}

void FishingMode::CreateEffect(EffectHandle& handle, int id, bool loop) const
{
    if (auto* effects = EffectRootController::FindEffectRoot())
        effects->CreateEffectToController({.id = id, .loop = loop, .pos = TapedFishAreaPosition}, handle.Expect());
}

void FishingMode::DeleteFishEffect()
{
    FishingMode* mode = GetInstance().Get();
    if (!mode) return;
    // Lists all the effect handles of the class; a new one has to be added here to be released
    // with them.
    for (EffectHandle* effect : {&mode->bobFloatEffect, &mode->bobFloatDropEffect, &mode->tapEffect,
             &mode->hitingEffect, &mode->transformEffect})
        effect->Release();
}

} // namespace yondel
