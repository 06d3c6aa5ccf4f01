/*
 * Carries a battle from setup to teardown. BeginBattle takes in the server's lists and creates the
 * scene root, OnSelfRoundReady, OnRoundStart and OnVisitStart move the phase on, and OnRoundEnd
 * takes the battle down again. While a round runs, OnUpdate passes each frame on to the parts of
 * the manager in a fixed order. YondelBattleObjectRoot doubles as the sign that a battle is set
 * up, and the two fighter maps hold the characters that the lookups hand out as plain pointers.
 */
#include "yondel/battle/yondel_battle_manager.h"

#include "characters/models/character_object_root_controller.h"
#include "core/settings/game_settings_helper.h"
#include "field/camera/camera_util.h"
#include "input_sound/sound/sound_manager.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/yondel_battle.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/camera/yondel_battle_camera_control.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/hud/yondel_battle_tutorial_manager.h"

namespace yondel {

using Phase = YondelBattleGamePhase;

// The parts receive a reference to a manager whose own members are not built yet, so their
// constructors may store it but not use those members.
YondelBattleManager::YondelBattleManager()
    : YondelBattleControls(*this), YondelBattleCameraModes(*this), YondelBattleSights(*this), YondelBattleAreas(*this),
      YondelBattleAICommands(*this)
{
}

// Defined here, where the bullet manager's full type is known, as its unique_ptr needs that to
// delete it.
YondelBattleManager::~YondelBattleManager() = default;

void YondelBattleManager::FinalizeManager()
{
    // Without a root there is no round to end, for instance after OnAreaInitialize. The instance
    // is removed last, so that the steps before can still reach it.
    if (YondelBattleObjectRoot) OnRoundEnd();
    OnYondelBattleGameEndAndLeave();
    OnRemoveReceiver();
    RemoveInstance();
}

void YondelBattleManager::BeginBattle(const YondelBattleGameData& gameData,
    const std::vector<yondelbattle_team_information_struct>& teams, std::vector<yondelbattle_player_struct> newPlayers,
    std::vector<yondelbattle_yondel_struct> newYondels, std::vector<yondelbattle_npc_struct> newNpcs)
{
    ClearFighters(); // left over from a battle without an end message
    // Only the address is kept, so gameData has to outlive the battle.
    CurrentGameData = &gameData;
    players = std::move(newPlayers);
    yondels = std::move(newYondels);
    npcs = std::move(newNpcs);
    teamScores.clear();
    reservedBaseInformationList.clear();

    if (!bulletManager) bulletManager = std::make_unique<YondelBattleBulletManager>();
    YondelBattleBulletManager::SetInstance(*bulletManager);
    bulletManager->InitializeManager();
    Scene& scene = Scene::Current();
    YondelBattleObjectRoot = &scene.Create("YondelBattleRootObject");
    CharacterRoot = &CharacterObjectRootController::AddCharacterObjectRootController(
        scene.Create("YondelBattleCharacterRootObject", &YondelBattleObjectRoot->transform));

    SelfAccountID = UserInfoModel::Get().AccountId;
    CurrentPhase = Phase::End;
    SetCurrentCameraMode(IsVisitor ? YondelBattleCameraMode::FollowWatch : YondelBattleCameraMode::NormalPlay);
    OnSetupReceiver();
    InitializeUI();
    InitializeEffect();

    // A visitor has no yondel and sees the battle from the side of the first one's team.
    if (IsVisitor) {
        SelfObjectID = 0;
        if (!yondels.empty()) SelfTeamID = yondels.front().baseinformation.teamid;
    } else {
        for (const yondelbattle_yondel_struct& yondel : yondels) {
            if (yondel.baseinformation.owner_accountid != SelfAccountID) continue;
            SelfObjectID = yondel.baseinformation.objectid;
            SelfTeamID = yondel.baseinformation.teamid;
            break;
        }
    }
    // Has to follow the choice of SelfTeamID, because CheckTeam decides IsSelfTeam when it adds an
    // entry: with SelfTeamID 2, team 1 gets false and team 2 true. A team listed twice keeps its
    // first owner and name.
    for (const yondelbattle_team_information_struct& team : teams) {
        if (FindTeam(team.teamid)) continue;
        YondelBattleTeamScoreInfo& info = CheckTeam(team.teamid);
        info.Ownerid = team.ownerid;
        info.TeamName = team.name;
        if (info.IsSelfTeam) IsSelfTeamLeader = SelfAccountID == team.ownerid;
    }
}

void YondelBattleManager::InitializeYondelBattlemmediatelyFollowing(const YondelBattleGameData& gameData,
    const std::vector<yondelbattle_team_information_struct>& teams, std::vector<yondelbattle_player_struct> players,
    std::vector<yondelbattle_yondel_struct> yondels, std::vector<yondelbattle_npc_struct> npcs)
{
    // Set before BeginBattle, which chooses the camera mode and the own team by it.
    IsVisitor = false;
    BeginBattle(gameData, teams, std::move(players), std::move(yondels), std::move(npcs));
    SoundManager::ChangeMixerSnapshot("Default", 0.1f);
}

void YondelBattleManager::InitializeBattleAsVisitorImmediatelyFollowing(
    const YondelBattleGameData& gameData, const yondelbattle_battlefield_initialize_struct& game_info)
{
    IsVisitor = true;
    VisitTargetPlayerIndex = 0;
    BeginBattle(gameData, game_info.teams, game_info.players, game_info.yondels, game_info.npcs);
    // Works out the time at the moment it is called: a round of 300 seconds that began 40 seconds
    // ago has 260 left, and an overdue one 0. If the server's time is not known yet, the call is
    // left to the ping request.
    const auto setTime = [this, end = GameTime(game_info.begintime).AddSeconds(double(gameData.roundMaxTime))] {
        RoundTimeLeft = std::max(0.0f, float((end - GameTime::Now()).TotalSeconds()));
    };
    const auto& network = NetworkManager::GetInstance();
    if (!network || network->serverTime.HasInitialized())
        setTime();
    else
        network->serverTime.RequestSendPing(WhileAlive(*this, setTime));
}

void YondelBattleManager::OnSelfRoundReady(std::function<void(std::uint64_t, std::uint64_t)> onRecv)
{
    CurrentPhase = Phase::ReadyCountDown;
    InitializeInteractive();
    if (NetworkManager::ExistSender()) {
        // Stored before the message goes out, so that the answer finds it. Without a sender,
        // onRecv is not kept.
        onRecvRoundStartCountDown = std::move(onRecv);
        Sender().Send(C2T_yondelbattle_end_initialize{});
    }
    if (IsTutorial()) YondelBattleTutorialManager::GetInstance().Initialize();
}

// Only a negative timePassed changes the clock: -30 turns 300 seconds left into 270, and the
// result never drops below 0.
void YondelBattleManager::OnRoundStart(std::int64_t timePassed)
{
    CurrentPhase = Phase::Play;
    // A player who joins late has less time left.
    if (timePassed < 0) RoundTimeLeft = std::max(0.0f, RoundTimeLeft + float(timePassed));
    if (!IsTutorial()) CreateStartEffect();
    onRoundStart();
}

void YondelBattleManager::OnVisitStart()
{
    // A visitor gets neither the countdown phase nor the start effect, and the onRoundStart
    // listeners are not called.
    CurrentPhase = Phase::Play;
    InitializeInteractive();
}

void YondelBattleManager::OnRoundEnd()
{
    CurrentPhase = Phase::End;
    UnInitializeInteractive();
    FinalizeUI();
    FinalizeEffect();
    StopAI();
    ClearEventLocations();
    // Listeners of this round must not be called in the next. onLeaveYondelBattleField is left
    // alone, because OnAreaInitialize still calls it after this method.
    onRecvRoundStartCountDown = nullptr;
    onRecvObjectDead.Clear();
    onRoundStart.Clear();
    onRecvConquestAreaUpdate.Clear();
    onRecvAreaDominated.Clear();
    onRecvTeamScoreUpdate.Clear();
    onSelfMovingToConquestArea.Clear();
    YondelBattleTutorialManager::UnInitializeManager();
    WindowManager::Close(WindowIndex::UIYondelBattleDamageNotifyWindow);
    ClearFighters();
    if (auto* camera = dynamic_cast<YondelBattleCameraControl*>(CameraUtil::GetCameraControl())) {
        camera->DestroyShakeController();
        SoundManager::ChangeMixerSnapshot("Default", 0.1f);
    }
}

void YondelBattleManager::ClearFighters()
{
    // Creation stops first; otherwise a routine still waiting for a load could add a fighter of
    // this battle to the next one.
    yondelCreation.Stop();
    mobCreation.Stop();
    yondelCreateQueue.clear();
    mobCreateQueue.clear();
    const auto clear = [](YondelBattleFieldCharacterBase& character) {
        character.OnConditionRateUpdated.Clear();
        character.OnRequestUpdateUI.Clear();
        character.DeleteEffectAll();
    };
    for (const auto& [id, yondel] : FieldYondelCharacters) clear(*yondel);
    for (const auto& [id, character] : FieldAICharacters) clear(*character);
    for (const auto& character : FieldAIYondelCharactersPool) clear(*character);
    FieldYondelCharacters.clear();
    FieldAICharacters.clear();
    FieldAIYondelCharactersPool.clear();
    SelfBattleCharacter = nullptr;
    // Destroyed at once, because BeginBattle creates a new root right after this call and other
    // methods take an existing root for a battle that is set up.
    if (YondelBattleObjectRoot) YondelBattleObjectRoot->GetScene().DestroyNow(YondelBattleObjectRoot.Get());
}

void YondelBattleManager::OnUpdate()
{
    if (!IsRoundStart()) return;
    OnUpdateInteractive();
    bulletManager->OnUpdate();
    UpdateYondelVisable();
    OnUpdateCheckYondel();
    OnUpdateCheckMob();
    OnUpdateAITargetHate();
    UpdateAoECheck();
    UpdateEventLocations();
    OnUpdateTime();
}

void YondelBattleManager::OnUpdateTime()
{
    // The clock stops at 0 but does not end the round here. Below the limit the hurry music
    // starts, unless one of its two tracks is already playing, so it is not restarted in each
    // frame.
    RoundTimeLeft = std::max(0.0f, RoundTimeLeft - Scene::Current().time.delta);
    const auto& sound = SoundManager::GetInstance();
    if (!sound || RoundTimeLeft >= GameSettingsHelper::YondelBattleHurryBgmPlaySecTime) return;
    if (const int playing = sound->PlayBGMID(); playing != BGM_HurryPlayingInPvP && playing != BGM_HurryPlayingInPvE)
        SoundManager::PlayStateBGM(IsPvP() ? BGM_HurryPlayingInPvP : BGM_HurryPlayingInPvE);
}

void YondelBattleManager::OnAreaInitialize()
{
    // The server may take the player out of the battle in the middle of a round.
    if (YondelBattleObjectRoot) OnRoundEnd();
    // The listeners are called after the round has been taken down, and then forgotten. Unlike
    // FinalizeManager, this method keeps the instance.
    onLeaveYondelBattleField();
    onLeaveYondelBattleField.Clear();
    OnRemoveReceiver();
}

void YondelBattleManager::OnYondelBattleGameEndAndLeave()
{
    if (bulletManager) bulletManager->FinalizeManager();
}

YondelBattleBattleData* YondelBattleManager::SelfBattleData() const
{
    // Null until the own yondel is placed, and again after ClearFighters.
    return SelfBattleCharacter ? SelfBattleCharacter->BattleData.Get() : nullptr;
}

YondelBattleFieldCharacterBase* YondelBattleManager::GetFieldCharacter(std::uint32_t objectId) const
{
    // An id belongs to one map at most when fighters come through Place, which adds nothing under
    // an id that either map already has.
    if (const auto found = FieldYondelCharacters.find(objectId); found != FieldYondelCharacters.end())
        return found->second.get();
    const auto found = FieldAICharacters.find(objectId);
    return found == FieldAICharacters.end() ? nullptr : found->second.get();
}

yondelbattle_player_struct YondelBattleManager::FindFieldPlayer(std::uint32_t playerId) const
{
    // Returns a copy; callers recognise a missing player by accountid 0.
    const auto found = std::ranges::find(players, playerId, &yondelbattle_player_struct::accountid);
    return found == players.end() ? yondelbattle_player_struct() : *found;
}

YondelBattleFieldCharacterYondel* YondelBattleManager::GetFieldPlayerYondelByAccountId(std::uint32_t accountId) const
{
    for (const auto& [id, yondel] : FieldYondelCharacters)
        if (yondel->player_Struct.accountid == accountId) return yondel.get();
    return nullptr;
}

YondelBattleTeamScoreInfo* YondelBattleManager::FindTeam(std::uint32_t teamId)
{
    const auto found = std::ranges::find(teamScores, teamId, &YondelBattleTeamScoreInfo::TeamId);
    return found == teamScores.end() ? nullptr : &*found;
}

YondelBattleTeamScoreInfo& YondelBattleManager::CheckTeam(std::uint32_t teamId)
{
    YondelBattleTeamScoreInfo* known = FindTeam(teamId);
    return known ? *known : teamScores.emplace_back(teamId, teamId == SelfTeamID);
}

std::uint32_t YondelBattleManager::TeamScore(bool isSelfTeam) const
{
    // The best team counts, not the sum: two enemy teams with 30 and 50 give 50. Without a team on
    // that side the result is 0.
    std::uint32_t best = 0;
    for (const YondelBattleTeamScoreInfo& team : teamScores)
        if (team.IsSelfTeam == isSelfTeam) best = std::max(best, team.Score);
    return best;
}

} // namespace yondel
