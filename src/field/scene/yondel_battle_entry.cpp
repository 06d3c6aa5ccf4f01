/*
 * Takes the player into a yondel battle from one of three server messages: start, join or watch.
 * The handlers turn their message into one Entry, and Begin hands it to a single routine that sets
 * up the battle manager, leaves the old place and loads map, HUD and fighters in that order. A
 * fighter then reports that it is ready and sees the field once the server names the start of the
 * round, while a spectator sees it at once. The routine stays alive until the scene leaves the
 * loading state, so that it also notices a battle that ends early.
 */
#include "core/object_helpers.h"
#include "field/camera/camera_control.h"
#include "field/camera/camera_util.h"
#include "field/map/block_manager.h"
#include "field/map/nav_mesh_model.h"
#include "field/objects/field_manager.h"
#include "field/scene/place_entry.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/world_table_helper.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/yondel_battle.h"
#include "resources/resources_manager.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "ui/window/window_routines.h"
#include "yondel/battle/camera/yondel_battle_camera_control.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/notices/ui_yondel_battle_damage_notify_window.h"
#include "yondel/hud/yondel_battle_field_menu.h"

namespace yondel {

using namespace EntrySteps;

namespace {

/// Enters a yondel battle: its server describes it, the client loads it and reports that, and the server sends the time
/// at which the round begins.
class YondelBattleEntry final : public PlaceEntry {
public:
    explicit YondelBattleEntry(FieldScene& scene) : PlaceEntry(scene, State::YondelBattleinitialize) {}

private:
    // The common form of the three messages, so that one routine can serve them all.
    struct Entry {
        // The empty braces make Start the default, which the first handler in Listen relies on.
        enum class Kind { Start, Join, Watch } kind{};
        yondelbattle_battlefield_initialize_struct field;
        std::uint32_t visitorTeam = 0, visitorObject = 0; // the fighter whose view a spectator's map shows
        bool IsVisitor() const { return kind == Kind::Watch; }
    };

    void Listen() override
    {
        // This message carries its parts singly, so they are gathered into a field struct. The
        // team scores stay at their defaults, and only a Join reads them.
        Hear<T2C_yondelbattle_initialize>([this](const auto& message) {
            Begin({.field = {.gamecode = message.gamecode,
                       .eventlocations = message.eventlocations,
                       .teams = message.teams,
                       .players = message.players,
                       .yondels = message.yondels,
                       .npcs = message.npcs}});
        });
        Hear<T2C_yondelbattle_initialize_participation>([this](const auto& message) {
            Entry entry{.kind = Entry::Kind::Join, .field = message.fielddata};
            // The game code stands beside the field data in this message, but
            // InitializeYondelBattle looks it up in the field.
            entry.field.gamecode = message.gamecode;
            Begin(std::move(entry));
        });
        Hear<T2C_yondelbattle_initialize_visitor>([this](const auto& message) {
            Begin({.kind = Entry::Kind::Watch,
                .field = message.fielddata,
                .visitorTeam = message.visitorteamid,
                .visitorObject = message.visitorobjectid});
        });
    }

    void Begin(Entry entry)
    {
        scene.GiveWayToBattle();
        scene.StartEntry(loading, InitializeYondelBattle(std::move(entry)));
    }

    // The entry is taken by value, so that the routine owns it across its waits. A reference would
    // dangle as soon as the message handler returned.
    Routine InitializeYondelBattle(Entry entry)
    {
        const auto& battle = YondelBattleManager::GetInstance();
        const auto game = YondelBattleTableHelper::GetYondebBattleGameData(entry.field.gamecode);
        const auto block =
            game ? BlockDataTableHelper::GetBlockDataByAreaCodeAndBlockId(game->areaCode, game->blockCode) : nullptr;
        // An unknown game leaves the block null too, so this one test covers both lookups. It
        // comes before BeginBattle, so the manager never starts a battle without a map.
        if (!block) co_return LeaveBrokenYondelBattle();
        BeginBattle(*battle, *game, entry); // from now on the manager handles messages of the battle
        co_await WaitForReader();
        co_await ShowLoading(SceneType::Battle, false);
        Progress(0.05f);
        scene.FollowField(false);
        // Undoes the FollowField(false) above when the battle field is left.
        battle->onLeaveYondelBattleField.SetOnly(*this, [this] {
            scene.FollowField(true);
            YondelBattleManager::GetInstance()->OnYondelBattleGameEndAndLeave();
        });
        // Lives in the routine's frame, so it lasts through the waits below and ends at whichever
        // co_return is reached.
        const HiddenWorld hidden;
        if (scene.IsAvatarScene()) scene.FinalizeAvatarScene();
        co_await scene.LeavePlace();
        // The loop at the end runs only while the scene is in this state.
        scene.SetInternalState(loading);
        Progress(0.15f);

        // The same number goes to the sound manager and to ReloadBlockData, so both are told of
        // the same music.
        const int music =
            battle->IsPvP() ? YondelBattleManager::BGM_PlayingInPvP : YondelBattleManager::BGM_PlayingInPvE;
        SoundManager::PlayStateBGM(static_cast<std::uint32_t>(music));
        FieldManager::GetInstance()->OnInitializeArea();
        co_await Seconds(0.2f);
        ResourcesManager::ReleaseAllResources(true);
        Progress(0.2f);
        // The area and block must be set before the round starts, because StartYondelBattleRound
        // finds the map of the mini map through the current block.
        UserInfoModel::Get().MasterAreaCode = game->areaCode;
        UserInfoModel::Get().MasterAreaBlock = game->blockCode;
        co_await BlockManager::GetInstance()->ReloadBlockData(block->mapId, static_cast<std::uint32_t>(music),
            static_cast<int>(block->blockId), BlockManager::CacheTypeBattle);
        Progress(0.3f);
        if (!entry.field.eventlocations.empty()) co_await battle->InitializeEventLocation(entry.field.eventlocations);
        Progress(0.33f);
        // Must be complete before the fighters are created, since those controlled by AI depend on
        // the mesh.
        co_await ApplyNavMesh(block->mapId);
        ResourcesManager::ReleaseAllResources(false);
        YondelBattleFieldMenu* hud = co_await OpenHud();
        if (!hud) co_return LeaveBrokenYondelBattle();
        hud->InitializeHpBossBar(nullptr);
        // A spectator has no fighter of their own, so the HUD is set up without one and gets its
        // mini map here. The others get theirs in StartYondelBattleRound.
        if (entry.IsVisitor()) {
            hud->Setup(nullptr);
            hud->InitialazeMiniMapForVisitor(block->mapId, entry.visitorTeam, entry.visitorObject);
        }
        Progress(0.4f);
        co_await battle->CreateAllYondel(Showing(0.4f, 0.55f));
        co_await battle->CreateAllMobs(Showing(0.55f, 0.9f));
        WindowManager::Close(WindowIndex::Drama);

        // Without a CharacterRoot the battle ended during loading. The steps for the fighters are
        // then skipped, and the loop below shows the result.
        if (battle->CharacterRoot) {
            // Someone who fights can't go on without their own character, but a spectator can.
            if (!entry.IsVisitor() && !battle->SelfBattleCharacter) co_return LeaveBrokenYondelBattle();
            AimCamera(battle->GetCameraLookTargetObject());
            if (entry.IsVisitor()) battle->SetCurrentCameraMode(battle->CurrentCameraMode());
            // Only a Join enters a battle that may already have scores.
            if (entry.kind == Entry::Kind::Join) battle->UpdateScores(entry.field.teamdatas);
            Progress(0.99f);
            Answer<bool> knowsTime; // the countdown needs the server's time
            NetworkManager::GetInstance()->serverTime.RequestSendPing([tell = knowsTime.Callback()] { tell(true); });
            co_await knowsTime;
        }
        // Tested again, because the battle may have ended during the wait for the server's time.
        if (battle->CharacterRoot) {
            if (entry.IsVisitor())
                BeginWatching();
            else
                RequestSendJoinReady();
        }
        // If the battle ends before it is shown, the loading screen must not hide its result.
        for (; scene.InternalState() == loading; co_await NextFrame()) {
            // Looks once per frame whether the battle still exists. Normally the state changes
            // through ShowYondelBattle and ends the loop; here the HUD is closed and the screen is
            // shown without waiting for a start time.
            if (battle->CharacterRoot) continue;
            WindowManager::Close(WindowIndex::YondelBattleFieldMenu);
            co_return ShowYondelBattle();
        }
    }

    static void BeginBattle(YondelBattleManager& battle, const YondelBattleGameData& game, const Entry& entry)
    {
        const auto& field = entry.field;
        if (entry.IsVisitor())
            battle.InitializeBattleAsVisitorImmediatelyFollowing(game, field);
        else
            battle.InitializeYondelBattlemmediatelyFollowing(
                game, field.teams, field.players, field.yondels, field.npcs);
        FieldManager::GetInstance()->OnInitializeYondelBattleImmediatelyFollowing();
    }

    /// Loads the navigation mesh for fighters that are controlled by AI.
    static Routine ApplyNavMesh(std::uint32_t map)
    {
        // The value carries no information. The answer only turns the callback into something the
        // routine can wait for.
        Answer<bool> applied;
        NavMeshModel::Get().ApplyNavMeshData(map, [tell = applied.Callback()] { tell(true); });
        co_await applied;
    }

    /// Returns null if the window can't be made. Its first download may take long.
    static RoutineOf<YondelBattleFieldMenu*> OpenHud()
    {
        // If the window is missing, nothing is opened and null is returned, upon which
        // InitializeYondelBattle leaves the battle.
        const auto hud = co_await MakeWindow<YondelBattleFieldMenu>();
        if (hud) WindowManager::CreateAndOpen<YondelBattleFieldMenu>();
        co_return hud.Get();
    }

    /// Shows the progress while the fighters are loaded.
    static YondelBattleManager::OnLoadOne Showing(float from, float to)
    {
        // Captures by value, because the callback is used after Showing has returned. From 0.4 to
        // 0.55, index 1 of 3 gives 0.4 + 0.15 / 3 = 0.45.
        return [=](std::size_t index, std::size_t count) {
            Progress(from + (to - from) * static_cast<float>(index) / static_cast<float>(count));
        };
    }

    // Does nothing without a camera or a target. The target is set first, because
    // InitializeCameraPosition isn't told of one.
    static void AimCamera(SceneObject* target)
    {
        CameraControl* camera = CameraUtil::GetCameraControl();
        if (!camera || !target) return;
        camera->SetTargetObject(target);
        camera->InitializeCameraPosition();
    }

    void RequestSendJoinReady()
    {
        YondelBattleManager::GetInstance()->OnSelfRoundReady(
            WhileAlive(*this, [this](std::uint64_t start, std::uint64_t) {
                // The start is a point in server time, and the cast drops fractions: 12.7 seconds
                // ahead become 12. The number is negative if the start lies a second or more in
                // the past.
                StartYondelBattleRound(static_cast<std::int64_t>((GameTime(start) - GameTime::Now()).TotalSeconds()));
            }));
    }

    void StartYondelBattleRound(std::int64_t timeLeft)
    {
        const auto& battle = YondelBattleManager::GetInstance();
        AimCamera(battle->GetCameraLookTargetObject());
        // Another kind of camera control, or none, simply goes without the shake controller.
        if (auto* camera = dynamic_cast<YondelBattleCameraControl*>(CameraUtil::GetCameraControl()))
            camera->InitializeShakeController();
        ShowYondelBattle();
        if (auto* hud = WindowManager::GetWindow<YondelBattleFieldMenu>()) {
            hud->InitialazeMiniMap(OrEmpty(FieldScene::GetCurrentBlockData()).mapId);
            hud->StartCountDown(timeLeft, TextOf("DIC_ENIGMA_UNTIL_START_TIME"),
                WhileAlive(*battle, [timeLeft, told = GameTime::Now()] {
                    // More time may have passed than the countdown shows, if the app was in the background.
                    const auto passed = static_cast<std::int64_t>((GameTime::Now() - told).TotalSeconds());
                    // Passes on what is left of the wait. With timeLeft 10, a callback after 10
                    // seconds gives 0, and one after 25 seconds gives -15, so the round knows that
                    // it began 15 seconds ago.
                    YondelBattleManager::GetInstance()->OnRoundStart(timeLeft - passed);
                }));
        }
        WindowManager::CreateAndOpen<&UIYondelBattleDamageNotifyWindow::OnSelfCharaDead>(std::uint64_t{0});
    }

    // A spectator waits for no start time and gets no countdown.
    void BeginWatching()
    {
        YondelBattleManager::GetInstance()->OnVisitStart();
        ShowYondelBattle();
    }

    void ShowYondelBattle()
    {
        Progress(1);
        scene.OnScreenFadeIn();
        // The state changes one frame after the fade-in has been requested. Until then the scene
        // counts as loading, and the change lets a waiting InitializeYondelBattle finish.
        DelayNextFrame(scene, [this] { scene.SetInternalState(State::YondelBattleScene); });
    }

    /// Tells the player that the battle can't be shown, and returns to the area.
    void LeaveBrokenYondelBattle()
    {
        // One action serves both ways out: a forced close of the dialogs and the end of the
        // notice.
        const auto leave = WhileAlive(*this, [this] {
            if (scene.IsEntering()) return; // the player is being moved elsewhere already
            Sender().Send(C2T_yondelbattle_request_battle_end{});
            scene.RequestLeaveBattle();
        });
        CommonDialogManager::AddForceCloseAction(leave);
        Tell("DIC_ERROR_COMMUNICATION", {.then = leave, .commonLayer = true});
    }
};

} // namespace

// The class is local to this file, so the rest of the program gets it only as a PlaceEntry.
std::shared_ptr<PlaceEntry> MakeYondelBattleEntry(FieldScene& scene)
{
    return std::make_shared<YondelBattleEntry>(scene);
}

} // namespace yondel
