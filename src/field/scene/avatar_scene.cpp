/*
 * Runs the avatar editor inside the field scene: it loads a map for it, lets the player choose a
 * name and look, and sends the result to the server. Start launches MakeStage, which subscribes
 * OnCompleted once the stage is ready; OnCompleted then runs Create or Update. A non-null setup
 * marks the editor as running, and End empties it. The routines and the refusal handlers share the
 * waiting flag of the setup window: clearing it tells a waiting routine to give up.
 * IsChangingConnection is raised around the creation request, and the ways out of Create lower it
 * unless the player is moving between servers.
 */
#include "boot/account/account_model.h"
#include "boot/avatar/avatar_setup_block_manager.h"
#include "boot/avatar/ui_avatar_setup.h"
#include "boot/common_dialog_template.h"
#include "boot/game_main_object.h"
#include "core/object_helpers.h"
#include "core/platform/attribution_handler.h"
#include "core/settings/game_settings_helper.h"
#include "field/map/block_manager.h"
#include "field/scene/place_entry.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/game_date_time_manager.h"
#include "net/network_manager.h"
#include "player/user_flag_model.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "social/chat/chat_log_model.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/fade.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/window_manager.h"

#include <bit>

namespace yondel {

using namespace EntrySteps;

namespace {

/// The player creates an avatar, or changes the look of an existing one.
class AvatarScene final : public PlaceEntry {
public:
    using PlaceEntry::PlaceEntry;

    void Start(AvatarSelectMode mode)
    {
        // A repeated request while the editor is running keeps the present stage and ignores the
        // new mode.
        if (setup) return;
        scene.GiveWayToBattle();
        setup = std::make_shared<AvatarSetupBlockManager>();
        AvatarSetupBlockManager::SetInstance(*setup);
        // The exchange clears the flag even though the window is closed separately, so the chat
        // log doesn't go on reporting an open window.
        if (std::exchange(ChatLogModel::GetChatLog().ChatWindowOpend, false))
            WindowManager::Close(WindowIndex::ChatWindow);
        making = scene.StartEntry(scene.InternalState(), MakeStage(mode));
    }

    void Finish() { scene.StartRoutine(FadeAndFinish()); }

    // May be called again after the editor has ended: setup is then null and FinalizeManager is
    // skipped. It leaves the completion routine alone, because Create calls this method from
    // inside that routine.
    void End()
    {
        making.Stop();
        if (const auto& network = NetworkManager::GetInstance())
            network->OnDisconnectedActionServer.Remove<&AvatarScene::ReturnTitleScene>(*this);
        OnRemoveReceiver();
        // Emptied before FinalizeManager runs, so code called from there already finds the editor
        // ended.
        if (const auto stage = std::exchange(setup, nullptr)) stage->FinalizeManager();
    }

private:
    void Listen() override
    {
        // The disconnect handler is added just for this request from the server. An editor opened
        // through SettingAvatarCustomScene doesn't add it.
        Hear<L2C_request_setting_avatar>([this](const auto&) {
            if (const auto& network = NetworkManager::GetInstance())
                network->OnDisconnectedActionServer.Add<&AvatarScene::ReturnTitleScene>(*this);
            Start(AvatarSelectMode::Initial);
        });
        Hear<A2C_response_create_avatar>([this](const auto& answer) {
            // The dialog can outlast this object, hence WhileAlive. The callback drops the
            // connection and goes to the title, but TellRefusal discards it for a forbidden word,
            // so the player can enter another name.
            OnRefused(answer.result, WhileAlive(*this, [this] {
                if (const auto& network = NetworkManager::GetInstance()) network->DisconnectServer();
                ReturnTitleScene(NetworkManager::DisconnectResultAtDefault);
            }));
        });
        Hear<A2C_response_recreate_avatar>([](const auto& answer) { OnRefused(answer.result); });
    }

    Routine MakeStage(AvatarSelectMode mode)
    {
        OnSetupReceiver();
        Progress(0.4f);
        co_await ShowLoading(std::nullopt, true);
        co_await scene.LeavePlace();
        // a lost connection ended the avatar scene meanwhile, and the player is on the way to the title
        if (!setup) co_return;
        // Without a server's time it may be night: noon gives enough light to choose an avatar's look.
        if (const auto& clock = GameDateTimeManager::GetInstance(); clock && !clock->HasInitialized())
            clock->Set(12, 0);
        setup->InitializeManager(mode); // after LeavePlace, which would close the avatar windows
        const std::uint32_t map = GameSettingsHelper::AvatarSelectAreaMapId;
        // Leaves before the map is loaded and before OnCompleted is subscribed, so no avatar can
        // be confirmed on this path.
        if (map == 0) co_return FieldScene::OnLoadError("no map for making avatars");
        constexpr std::uint32_t music = 1;
        constexpr int wholeMap = -1;
        if (const auto& blocks = BlockManager::GetInstance()) co_await blocks->ReloadBlockData(map, music, wholeMap);
        Progress(0.8f);
        co_await setup->InitializeAvatarSetupBlockCharacter();
        Progress(0.99f);
        // The characters are created first and may still be loading here; the camera is set up
        // after they have loaded.
        co_await setup->WaitAllAvatarLoad();
        setup->InitializeAvatarSetupBlockCamera();
        // Subscribed last, so a choice can't start Create or Update on a half-built stage.
        setup->OnAvatarSetupCompletedAction.Add<&AvatarScene::OnCompleted>(*this);
        co_await HideLoading();
    }

    void OnCompleted(bool isFirstCreate, CharacterAvatar& avatar)
    {
        // A player who was refused can confirm again; the earlier routine is stopped so that two
        // don't wait on the same window flag.
        completion.Stop();
        completion =
            scene.StartRoutine(avatar.IsCustomizableAvatar() ? Update(&avatar) : Create(isFirstCreate, &avatar));
    }

    /// The server doesn't confirm a new avatar: it disconnects, or sends the client to another server.
    Routine Create(bool isFirstCreate, Ref<CharacterAvatar> avatar)
    {
        // Nothing can be sent without a connection, so the window is released from waiting at
        // once.
        if (!NetworkManager::ExistSender()) co_return EndWaiting();
        co_await FadeManager::FadeInAndWait();
        // The fade takes time, and the avatar may have been destroyed during it.
        if (!avatar) co_return;
        AvatarParameters look = avatar->Params;
        look.Slot1 = look.Slot2 = 0; // the server chooses the weapons
        AccountModel::Get().ResetInitializeDataSyncTime();
        // Raised before sending, as the disconnect may follow at once. OnRefused lowers it too,
        // because a refusal ends the attempt.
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
        // Returns with the window still waiting when the connection has gone, which counts as
        // success here. A refusal or a timeout clears the flag first.
        co_await WaitForServer();
        if (!IsWaiting()) { // the server refused or didn't reply, or the player was moved elsewhere
            NetworkManager::GetInstance()->IsChangingConnection = false;
            co_return;
        }
        const auto created =
            UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetValue(UserFlagKey::IndexAvatarCreated);
        // Reports how many bits of the value are set, not the value itself: binary 1011 is sent as
        // "3".
        AttributionHandler::TrackEvent(AttributionHandler::AttributionEventType::CreateCharacter,
            std::to_string(std::popcount(static_cast<std::uint64_t>(created))));
        EndWaiting();
        // On a move to another server the editor just ends and IsChangingConnection stays raised;
        // otherwise the player returns to the title.
        if (AccountModel::Get().IsMovingBetweenServers()) co_return End();
        NetworkManager::GetInstance()->IsChangingConnection = false;
        ReturnTitleScene(NetworkManager::DisconnectResultAtDefault);
    }

    Routine Update(Ref<CharacterAvatar> avatar)
    {
        const std::uint32_t serial = avatar->InventoryInfo->Serial;
        // Both requests are built from copies before the first wait, since the avatar may be gone
        // by the time the server replies.
        const C2A_request_update_avatar look{serial, avatar->Params.GetAvatarIndexArray()};
        // The name goes first and only if it was changed. If it is refused, the look isn't sent
        // and the editor stays open.
        if (avatar->Params.name != avatar->InventoryInfo->Name) {
            const C2A_request_change_character_name name{serial, avatar->Params.name};
            if (!co_await AskForUpdate<A2C_response_change_character_name>(name, true)) co_return;
        }
        if (co_await AskForUpdate<A2C_response_update_avatar>(look, false)) Finish();
    }

    /// Returns whether the server has done what was requested. Otherwise the player has been told why, unless they have
    /// left the editor.
    template <class Reply, class Request>
    static RoutineOf<bool> AskForUpdate(Request request, bool mayHaveForbiddenWord)
    {
        if (UIAvatarSetup* window = SetupWindow()) window->SetWaitingCreateAccount(true);
        // A closed window counts as having left too, since IsWaiting needs both the window and its
        // flag.
        const auto hasLeft = [] { return !IsWaiting(); };
        const auto reply = co_await AnswerTo<Reply>(std::move(request), hasLeft);
        // Must be tested before EndWaiting, which clears the flag and would make every silence
        // look like the player leaving.
        if (!reply && !hasLeft()) CommonDialogTemplate::TellSilence();
        EndWaiting();
        const bool isDone = reply && reply->result == 0;
        // For a look the server's code is replaced by 1, so that it doesn't choose between the
        // dialog texts.
        if (reply && !isDone)
            TellRefusal(mayHaveForbiddenWord ? reply->result : 1, "DIC_AVATAR_SETUP_AVATAR_UPDATE_FAILED");
        co_return isDone;
    }

    /// Waits until the server has replied or disconnected. If neither happens in time, the player can try again.
    static Routine WaitForServer()
    {
        const auto isOver = [] { return !IsWaiting() || !NetworkManager::ExistSender(); };
        if (co_await WaitAtMost(answerTimeLimit, isOver)) co_return;
        // Clearing the flag is what makes Create treat the timeout as a failure.
        EndWaiting();
        CommonDialogTemplate::TellSilence();
    }

    static UIAvatarSetup* SetupWindow() { return WindowManager::GetWindow<UIAvatarSetup>(WindowIndex::AvatarSetup); }
    static bool IsWaiting() { return SetupWindow() && SetupWindow()->IsWaitingCreateAccount(); }
    static void EndWaiting()
    {
        if (UIAvatarSetup* window = SetupWindow()) window->SetWaitingCreateAccount(false);
    }

    static void OnRefused(std::uint32_t result, std::function<void()> read = {})
    {
        if (const auto& network = NetworkManager::GetInstance()) network->IsChangingConnection = false;
        EndWaiting();
        TellRefusal(result, "DIC_AVATAR_SETUP_ERROR_INJUSTICE_PARAM", std::move(read));
    }

    static void TellRefusal(std::uint32_t result, const char* otherwise, std::function<void()> read = {})
    {
        const bool isWord = result == enum_result_state::error_ngword;
        const char* key = isWord ? "DIC_AVATAR_SETUP_NAME_INPUT_INCLUDE_NGWORD_DIALOG" : otherwise;
        // The callback is dropped for a forbidden word: the player just closes the dialog and
        // stays in the editor.
        CommonDialogManager::Open_Ok(StringTableHelper::Get(key), isWord ? std::function<void()>() : std::move(read));
    }

    /// Ignores the disconnect that follows the creation of an avatar: the client then changes to another server.
    void ReturnTitleScene(std::string_view reason)
    {
        if (reason == NetworkManager::DisconnectResultAtChange) return;
        End();
        GameMainObject::GoToTitle();
    }

    // The screen is dark before End takes the stage down, and the data request goes out only after
    // that.
    Routine FadeAndFinish()
    {
        co_await FadeManager::FadeInAndWait();
        End();
        Sender().Send(C2A_request_initialize_data{});
    }

    std::shared_ptr<AvatarSetupBlockManager> setup;
    // Kept apart so that End can stop the loading without stopping the routine that called it.
    Running making, completion;
};

} // namespace

std::shared_ptr<PlaceEntry> MakeAvatarScene(FieldScene& scene) { return std::make_shared<AvatarScene>(scene); }

void FieldScene::SettingAvatarCustomScene(AvatarSelectMode mode) { EntryOf<AvatarScene>().Start(mode); }
void FieldScene::FinishAvatarScene() { EntryOf<AvatarScene>().Finish(); }
void FieldScene::FinalizeAvatarScene() { EntryOf<AvatarScene>().End(); }

} // namespace yondel
