// The part of the field scene in which the player makes an avatar, or changes the look of an existing one.
#include "field/field_scene.h"

#include "boot/account/account_model.h"
#include "boot/avatar/avatar_setup_block_manager.h"
#include "boot/avatar/ui_avatar_setup.h"
#include "boot/common_dialog_template.h"
#include "boot/game_main_object.h"
#include "boot/yondel_scene_manager.h"
#include "core/object_helpers.h"
#include "core/platform/attribution_handler.h"
#include "core/settings/game_settings_helper.h"
#include "field/map/block_manager.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/game_date_time_manager.h"
#include "net/message_handlers.h"
#include "net/network_manager.h"
#include "player/user_flag_model.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "social/chat/chat_log_model.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/fade.h"
#include "ui/window/window_manager.h"

#include <bit>

namespace yondel {
namespace {

// Looked up anew on each call, so a routine that resumes after a wait holds no pointer from before
// it. Callers test the result for null.
UIAvatarSetup* SetupWindow() { return WindowManager::GetWindow<UIAvatarSetup>(WindowIndex::AvatarSetup); }
// The routines below poll this flag, and the reply handlers clear it through EndWaiting. It also
// reads as false when the window is gone, so a wait then ends too.
bool IsWaiting() { return SetupWindow() && SetupWindow()->IsWaitingCreateAccount(); }
void EndWaiting()
{
    if (UIAvatarSetup* window = SetupWindow()) window->SetWaitingCreateAccount(false);
}

void ForceCloseChatWindow()
{
    // The exchange clears the flag and tells whether it was set, so a chat window that isn't
    // marked as open is left alone.
    if (!std::exchange(ChatLogModel::GetChatLog().ChatWindowOpend, false)) return;
    WindowManager::Close(WindowIndex::ChatWindow);
}

// A forbidden word in the name gets its own text and drops `read`, so the player stays in the
// setup and can enter another name. Any other result shows `otherwise` and hands `read` to the
// dialog.
void TellRefusal(std::uint32_t result, const char* otherwise, std::function<void()> read = {})
{
    const bool isWord = result == enum_result_state::error_ngword;
    const char* key = isWord ? "DIC_AVATAR_SETUP_NAME_INPUT_INCLUDE_NGWORD_DIALOG" : otherwise;
    CommonDialogManager::Open_Ok(StringTableHelper::Get(key), isWord ? std::function<void()>() : std::move(read));
}
constexpr const char* refusedKey = "DIC_AVATAR_SETUP_ERROR_INJUSTICE_PARAM";

/// Waits until the server has replied or disconnected. If neither happens in time, the player can try again.
Routine WaitForServer()
{
    constexpr float patience = 30;
    // A disconnect ends the wait but leaves the waiting flag set, whereas a reply or the timeout
    // clears it. AvatarSetupCompleteRoutine relies on this difference to tell success from
    // failure.
    if (co_await WaitAtMost(patience, [] { return !IsWaiting() || !NetworkManager::ExistSender(); })) co_return;
    EndWaiting();
    CommonDialogTemplate::TellSilence();
}

} // namespace

int FieldScene::GetCreatedAvatorCount()
{
    // Each created avatar is one set bit, so a value of 5 (binary 101) means two avatars. The cast
    // is needed because std::popcount takes only unsigned types.
    return std::popcount(static_cast<std::uint64_t>(
        UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetValue(UserFlagKey::IndexAvatarCreated)));
}

void FieldScene::SetupReceiverInAvatarSelect()
{
    // Clears an earlier registration first, so that calling this twice doesn't leave a message
    // with two handlers.
    RemoveReceiverInAvatarSelect();
    Receiver().On<L2C_request_setting_avatar, &FieldScene::OnRecvRequestSettingAvatar>(*this);
    Receiver().On<A2C_response_create_avatar, &FieldScene::OnRecvCreateAvatar>(*this);
    Receiver().On<A2C_response_recreate_avatar, &FieldScene::OnRecvRecreateAvatar>(*this);
}
void FieldScene::RemoveReceiverInAvatarSelect()
{
    Receiver().Off<L2C_request_setting_avatar, &FieldScene::OnRecvRequestSettingAvatar>(*this);
    Receiver().Off<A2C_response_create_avatar, &FieldScene::OnRecvCreateAvatar>(*this);
    Receiver().Off<A2C_response_recreate_avatar, &FieldScene::OnRecvRecreateAvatar>(*this);
}

void FieldScene::OnRecvRequestSettingAvatar(const L2C_request_setting_avatar&) { SettingAvatarScene(); }

void FieldScene::SettingAvatarScene()
{
    // Only the initial setup returns to the title when the connection is lost. The custom modes
    // don't subscribe, yet FinalizeAvatarScene removes the subscription in either case.
    if (const auto& network = NetworkManager::GetInstance())
        network->OnDisconnectedActionServer.Add<&FieldScene::ReturnTitleScene>(*this);
    StartAvatarScene(AvatarSelectMode::Initial);
}
void FieldScene::SettingAvatarCustomScene(AvatarSelectMode mode) { StartAvatarScene(mode); }

void FieldScene::StartAvatarScene(AvatarSelectMode mode)
{
    // A set avatarSetup marks the avatar scene as running, and a second request is ignored until
    // FinalizeAvatarScene clears it. It is set below before the routine starts, so this holds
    // during loading too.
    if (avatarSetup) return;
    GiveWayToBattle();
    avatarSetup = std::make_shared<AvatarSetupBlockManager>();
    AvatarSetupBlockManager::SetInstance(*avatarSetup);
    ForceCloseChatWindow();
    // Kept in a member so that FinalizeAvatarScene can stop the loading halfway.
    initializeAvatarSetup = StartEntry(internalState, InitializeAvatarSetupBlock(mode));
}

Routine FieldScene::InitializeAvatarSetupBlock(AvatarSelectMode mode)
{
    SetupReceiverInAvatarSelect();
    // The rates passed to this are fixed marks between the stages, not measured progress: 0.4 at
    // the start, 0.8 after the map, 0.99 after the character's setup.
    const auto progress = [](float rate) {
        if (const auto& scenes = YondelSceneManager::GetInstance()) scenes->SetLoadingProgress(rate);
    };
    if (const auto& scenes = YondelSceneManager::GetInstance()) {
        progress(0.4f);
        co_await scenes->FadeAndPlayLoading({}, true);
    }
    co_await LeavePlace();
    // a lost connection ended the avatar scene meanwhile, and the player is on the way to the title
    if (!avatarSetup) co_return;
    // Without a server's time it may be night: noon gives enough light to choose an avatar's look.
    if (const auto& clock = GameDateTimeManager::GetInstance(); clock && !clock->HasInitialized()) clock->Set(12, 0);
    avatarSetup->InitializeManager(mode); // after LeavePlace, which would close the avatar windows
    const std::uint32_t map = GameSettingsHelper::AvatarSelectAreaMapId;
    if (map == 0) {
        OnLoadError("no map for making avatars");
        co_return;
    }
    constexpr std::uint32_t music = 1;
    constexpr int wholeMap = -1;
    if (const auto& blocks = BlockManager::GetInstance()) co_await blocks->ReloadBlockData(map, music, wholeMap);
    progress(0.8f);
    co_await avatarSetup->InitializeAvatarSetupBlockCharacter();
    progress(0.99f);
    co_await avatarSetup->WaitAllAvatarLoad();
    avatarSetup->InitializeAvatarSetupBlockCamera();
    // Subscribed last, so a completed setup can't be handled before the avatars and the camera are
    // ready.
    avatarSetup->OnAvatarSetupCompletedAction.Add<&FieldScene::OnAvatarSetupCompleted>(*this);
    if (const auto& scenes = YondelSceneManager::GetInstance()) co_await scenes->FadeAndStopLoading();
}

void FieldScene::OnAvatarSetupCompleted(bool isFirstCreate, CharacterAvatar& avatar)
{
    // If the player tries again, for example after a timeout, the earlier routine must not go on
    // beside the new one.
    avatarCompletion.Stop();
    // A customizable avatar already has an inventory entry, so it is updated in place by its
    // serial, and isFirstCreate plays no part. Otherwise the server is asked to create or recreate
    // the avatar.
    avatarCompletion = StartRoutine(avatar.IsCustomizableAvatar() ? AvatarUpdateCompleteRoutine(&avatar)
                                                                  : AvatarSetupCompleteRoutine(isFirstCreate, &avatar));
}

/// The server doesn't confirm a new avatar: it disconnects, or sends the client to another server.
Routine FieldScene::AvatarSetupCompleteRoutine(bool isFirstCreate, Ref<CharacterAvatar> avatar)
{
    if (!NetworkManager::ExistSender()) co_return EndWaiting();
    co_await FadeManager::FadeInAndWait();
    // The avatar may have been destroyed during the fade, so the reference is tested again after
    // the wait.
    if (!avatar) co_return;
    // A copy, so that clearing the weapon slots doesn't change the avatar on display.
    AvatarParameters look = avatar->Params;
    look.Slot1 = look.Slot2 = 0; // the server chooses the weapons
    AccountModel::Get().ResetInitializeDataSyncTime();
    // Raised before sending, because success shows itself as a lost connection. It is lowered
    // below after a refusal, a timeout or a plain disconnect, but stays raised while the player is
    // moved between servers.
    NetworkManager::GetInstance()->IsChangingConnection = true;
    if (isFirstCreate) {
        Sender().Send(C2L_request_create_avatar{.usertoken = AccountModel::Get().SessionToken,
            .name = look.name,
            .species = look.species,
            .avatar = look.GetAvatarIndexArray()});
    } else {
        Sender().Send(C2A_request_recreate_avatar{
            .name = look.name, .species = look.species, .avatar = look.GetAvatarIndexArray()});
    }
    // The waiting flag must be set already, since this routine never sets it. With the flag clear,
    // the wait would end at once and the check below would take that for a refusal.
    co_await WaitForServer();
    if (!IsWaiting()) { // the server refused or didn't reply, or the player was moved elsewhere
        NetworkManager::GetInstance()->IsChangingConnection = false;
        co_return;
    }
    // Reached only with the flag still set: the connection ended without a refusal, which is how
    // success looks here.
    AttributionHandler::TrackEvent(
        AttributionHandler::AttributionEventType::CreateCharacter, std::to_string(GetCreatedAvatorCount()));
    EndWaiting();
    // During a move between servers only the avatar scene is cleared away. Otherwise the player
    // goes back to the title, with a reason that ReturnTitleScene doesn't ignore.
    if (AccountModel::Get().IsMovingBetweenServers()) co_return FinalizeAvatarScene();
    NetworkManager::GetInstance()->IsChangingConnection = false;
    ReturnTitleScene(NetworkManager::DisconnectResultAtDefault);
}

/// Sends a request by `ask` and waits for the reply `M`. Returns whether the server has done what was requested.
template <class M> RoutineOf<bool> FieldScene::AskForUpdate(std::function<void()> ask, bool mayHaveForbiddenWord)
{
    // The handler is registered on a listener local to this routine instead of on the scene, and
    // no Off follows: the registration depends on the listener's lifetime.
    const auto listener = std::make_shared<MessageListener>();
    // Shared with the handler, so a reply that arrives after the routine has ended still writes to
    // valid memory.
    const auto isDone = std::make_shared<bool>(false);
    Receiver().On<M>(*listener, [isDone, mayHaveForbiddenWord](const M& answer) {
        EndWaiting();
        *isDone = answer.result == 0;
        // Where no name was sent, the real result is replaced, which keeps TellRefusal from
        // blaming a forbidden word.
        if (!*isDone) TellRefusal(mayHaveForbiddenWord ? answer.result : 1, "DIC_AVATAR_SETUP_AVATAR_UPDATE_FAILED");
    });
    // The handler and the flag must both be in place before the request goes out. If the flag were
    // raised after a quick reply had cleared it, the routine would wait for the full 30 seconds.
    if (UIAvatarSetup* window = SetupWindow()) window->SetWaitingCreateAccount(true);
    ask();
    co_await WaitForServer();
    // A disconnect leaves the flag set. Unlike in the creation of an avatar, it counts as a
    // failure here, since isDone is still false.
    EndWaiting();
    co_return *isDone;
}

// Sends up to two requests, one after the other: the name, if it differs from the stored one, and
// then the look, even if unchanged. A failed rename ends the routine before the look is sent, and
// the setup stays open. If only the look fails, nothing here takes the new name back.
Routine FieldScene::AvatarUpdateCompleteRoutine(Ref<CharacterAvatar> avatar)
{
    const std::uint32_t serial = avatar->InventoryInfo->Serial;
    if (avatar->Params.name != avatar->InventoryInfo->Name) {
        const auto rename = [serial, name = avatar->Params.name] {
            ItemInventoryModel::RequestUpdateCharacterName(serial, name);
        };
        if (!co_await AskForUpdate<A2C_response_change_character_name>(rename, true)) co_return;
    }
    const auto change = [serial, look = avatar->Params.GetAvatarIndexArray()] {
        ItemInventoryModel::RequestUpdateAvatar(serial, look);
    };
    if (co_await AskForUpdate<A2C_response_update_avatar>(change, false)) FinishAvatarScene();
}

// Doesn't test for a successful result, because success arrives as a disconnect and not as this
// message. EndWaiting lets the completion routine resume, and it takes the cleared flag for a
// refusal. WhileAlive guards the dialog's action, which may run after the scene is gone.
void FieldScene::OnRecvCreateAvatar(const A2C_response_create_avatar& message)
{
    if (const auto& network = NetworkManager::GetInstance()) network->IsChangingConnection = false;
    EndWaiting();
    TellRefusal(message.result, refusedKey, WhileAlive(*this, [this] {
        if (const auto& network = NetworkManager::GetInstance()) network->DisconnectServer();
        ReturnTitleScene(NetworkManager::DisconnectResultAtDefault);
    }));
}
void FieldScene::OnRecvRecreateAvatar(const A2C_response_recreate_avatar& message)
{
    if (const auto& network = NetworkManager::GetInstance()) network->IsChangingConnection = false;
    EndWaiting();
    // No action is passed, so the player stays in the setup whatever the reason, unlike after a
    // refused first creation.
    TellRefusal(message.result, refusedKey);
}

/// Ignores the disconnect that follows the creation of an avatar: the client then changes to another server.
void FieldScene::ReturnTitleScene(std::string_view reason)
{
    if (reason == NetworkManager::DisconnectResultAtChange) return;
    // Also removes this method from the disconnect event, so that a later disconnect doesn't lead
    // to the title a second time.
    FinalizeAvatarScene();
    GameMainObject::GoToTitle();
}

void FieldScene::FinishAvatarScene() { StartRoutine(FinishAvatarSceneRoutine()); }
Routine FieldScene::FinishAvatarSceneRoutine()
{
    co_await FadeManager::FadeInAndWait();
    // Waits for the fade first, so that the player doesn't see the avatar scene being taken down.
    FinalizeAvatarScene();
    Sender().Send(C2A_request_initialize_data{});
}

// May run at any stage, even during loading, and more than once. It doesn't stop avatarCompletion,
// because the routine held there can itself be the caller.
void FieldScene::FinalizeAvatarScene()
{
    initializeAvatarSetup.Stop();
    if (const auto& network = NetworkManager::GetInstance())
        network->OnDisconnectedActionServer.Remove<&FieldScene::ReturnTitleScene>(*this);
    RemoveReceiverInAvatarSelect();
    // The member is emptied before the manager is finalized, so a repeated call finds nothing to
    // do. The local pointer keeps the manager alive until FinalizeManager returns.
    if (const auto setup = std::exchange(avatarSetup, nullptr)) setup->FinalizeManager();
}

} // namespace yondel
