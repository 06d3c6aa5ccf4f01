#pragma once
#include "net/hearing.h"
#include "protocol/structs.h"
#include "yondel/battle/ai/yondel_battle_ai_commands.h"
#include "yondel/battle/areas/yondel_battle_areas.h"
#include "yondel/battle/camera/yondel_battle_camera_modes.h"
#include "yondel/battle/driving/yondel_battle_controls.h"
#include "yondel/battle/sights/yondel_battle_sights.h"

#include <deque>
#include <map>

namespace yondel {

class CharacterObjectRootController;
class YondelBattleBattleData;
class YondelBattleBulletManager;
class YondelBattleFieldCharacterYondel;
struct YondelBattleTeamMemberResultInfo;

enum class YondelBattleGamePhase { End, ReadyCountDown, Play };

struct YondelBattleTeamScoreInfo {
    std::uint32_t TeamId = 0;
    bool IsSelfTeam = false;
    std::uint32_t Score = 0;
    std::uint32_t Ownerid = 0; // the owner's account; 0: unknown
    std::string TeamName;
};

/// A notice from the server: a text, and the values to insert into it.
struct YondelBattleSystemNotifyInfo {
    std::uint32_t iconCode = 0;
    std::string msg;
    std::vector<std::string> objs;
};

/// The current yondel battle: its fighters, teams, scores and clock. It applies the battle server's messages, and
/// reports what the fighters of this client do.
class YondelBattleManager : public ManagerBase<YondelBattleManager>,
                            public Listening,
                            public YondelBattleControls,
                            public YondelBattleCameraModes,
                            public YondelBattleSights,
                            public YondelBattleAreas,
                            public YondelBattleAICommands {
public:
    using Character = YondelBattleFieldCharacterBase;
    using Yondel = YondelBattleFieldCharacterYondel;
    using OnLoadOne = std::function<void(std::size_t index, std::size_t count)>;

    static constexpr int BGM_MenuInPvP = 419, BGM_PlayingInPvP = 420, BGM_HurryPlayingInPvP = 421, BGM_MenuInPvE = 422,
                         BGM_PlayingInPvE = 423, BGM_HurryPlayingInPvE = 424;

    YondelBattleManager();
    ~YondelBattleManager();
    void FinalizeManager();

    // Called by the field scene in the course of a battle.
    void InitializeYondelBattlemmediatelyFollowing(const YondelBattleGameData& gameData,
        const std::vector<yondelbattle_team_information_struct>& teams, std::vector<yondelbattle_player_struct> players,
        std::vector<yondelbattle_yondel_struct> yondels, std::vector<yondelbattle_npc_struct> npcs);
    void InitializeBattleAsVisitorImmediatelyFollowing(
        const YondelBattleGameData& gameData, const yondelbattle_battlefield_initialize_struct& game_info);
    Routine CreateAllYondel(OnLoadOne onLoadOne = {});
    Routine CreateAllMobs(OnLoadOne onLoadOne = {});
    /// `onRecv` receives the start and end of the round in the server's milliseconds.
    void OnSelfRoundReady(std::function<void(std::uint64_t, std::uint64_t)> onRecv);
    /// `timePassed` is the number of seconds until the start; negative if the round has already begun.
    void OnRoundStart(std::int64_t timePassed);
    void OnVisitStart();
    void OnRoundEnd();
    void OnUpdate();
    void OnAreaInitialize();
    void OnYondelBattleGameEndAndLeave();

    Row<YondelBattleGameData> CurrentGameData;
    YondelBattleGamePhase CurrentPhase{};
    bool IsRoundStart() const { return CurrentPhase == YondelBattleGamePhase::Play; }
    bool IsTutorial() const { return IsMode(YondelBattleGameMode::Tutorial); }
    bool IsMode(YondelBattleGameMode mode) const { return CurrentGameData && CurrentGameData->gameMode == mode; }
    bool IsPvP() const { return CurrentGameData && CurrentGameData->gameType == YondelBattleGameType::PvP; }
    float RoundTimeLeft = 0; // seconds
    int FieldBGMId = 0;      // the field's music, which is restored after the battle menus

    // The player's own part in the battle.
    std::uint32_t SelfAccountID = 0, SelfObjectID = 0, SelfTeamID = 0;
    bool IsSelfTeamLeader = false;
    bool IsVisitor = false; // the player only watches
    Ref<Yondel> SelfBattleCharacter;
    YondelBattleBattleData* SelfBattleData() const;
    Vec3 SelfYondelDefaultPosition{0};
    float SelfTargetSearchRange = 80, SelfRadarDisplayRange = 50;

    // All players and fighters of the battle.
    std::vector<yondelbattle_player_struct> players;
    std::map<std::uint32_t, std::shared_ptr<Yondel>> FieldYondelCharacters; // players' yondels by object id
    std::map<std::uint32_t, std::shared_ptr<Character>> FieldAICharacters;
    Character* GetFieldCharacter(std::uint32_t objectId) const;
    /// Visits the players' yondels first. The caller has to include the headers of the fighters' classes.
    template <class F> void ForEachCharacter(F visit) const
    {
        for (const auto& [id, yondel] : FieldYondelCharacters) visit(*yondel);
        for (const auto& [id, character] : FieldAICharacters) visit(*character);
    }
    /// All members are zero if the player isn't in the battle.
    yondelbattle_player_struct FindFieldPlayer(std::uint32_t playerId) const;
    Yondel* GetFieldPlayerYondelByAccountId(std::uint32_t accountId) const;
    Ref<SceneObject> YondelBattleObjectRoot;
    Ref<CharacterObjectRootController> CharacterRoot;

    // The teams and their scores.
    std::vector<YondelBattleTeamScoreInfo> teamScores;
    std::uint32_t SelfTeamScore() const { return TeamScore(true); }
    std::uint32_t EnemyTeamScore() const { return TeamScore(false); }
    void UpdateScores(const std::vector<yondelbattle_team_score>& scores);

    // Requests to the server. Without a connection nothing is sent.
    void C2T_yondelbattle_update_position(std::uint32_t objectId, Vec3 position, float rotYaw, Vec3 speed,
        enum_yondelbattle_object_update_type::type type, std::uint32_t param);
    void RequestSendFire(std::uint32_t objectId, std::uint64_t partId, YondelBattleYondelPartsSlot slotId,
        std::uint64_t skillCode, Vec3 startPos, Vec3 diretion, Vec3 targetPos, std::uint32_t targetId);
    void C2T_yondelbattle_end_result();
    void RequestTeamResult();
    void SendStamp(std::uint64_t stampCode);
    /// False if no text is left to send after forbidden words have been replaced.
    bool SendChat(const std::string& message);
    void RequestLeaveBattle();
    void RequestSendSucide();

    Event<> onRoundStart;
    /// Raised when the area server has taken the player back.
    Event<> onLeaveYondelBattleField;
    Event<Character*, Character&> onRecvObjectDead; // the killer or null, the victim
    Event<Character&> OnAddCharacter;
    // Raised when a team has conquered an area: for how many seconds nobody else can conquer it, and the area.
    Event<std::uint64_t, const yondelbattle_conquest_conquestarea_information&> onRecvAreaDominated;
    Event<const yondelbattle_conquest_conquestarea_information&> onRecvConquestAreaUpdate;
    Event<const std::vector<YondelBattleTeamMemberResultInfo>&> onRecvIntervalTeamResult;
    Event<> onRecvTeamScoreUpdate;
    Event<const YondelBattleSystemNotifyInfo&> onRecvSystemNotify;
    Event<std::uint32_t, const yondelbattle_player_struct&, std::uint64_t> onRecvStamp;     // mode, sender, code
    Event<std::uint32_t, const yondelbattle_player_struct&, const std::string&> onRecvChat; // mode, sender, text
    Event<const yondelbattle_player_struct&, std::uint64_t, Vec3> onRecvMarker;             // sender, code, place

private:
    void BeginBattle(const YondelBattleGameData& gameData,
        const std::vector<yondelbattle_team_information_struct>& teams,
        std::vector<yondelbattle_player_struct> newPlayers, std::vector<yondelbattle_yondel_struct> newYondels,
        std::vector<yondelbattle_npc_struct> newNpcs);
    void ClearFighters();
    void OnUpdateTime();
    YondelBattleTeamScoreInfo* FindTeam(std::uint32_t teamId);
    /// Adds the team if it is unknown.
    YondelBattleTeamScoreInfo& CheckTeam(std::uint32_t teamId);
    std::uint32_t TeamScore(bool isSelfTeam) const;

    void Listen() override;
    void OnSync(const T2C_yondelbattle_update_object& message);
    void OnPositions(const T2C_yondelbattle_update_position& message);
    void OnActions(const T2C_yondelbattle_action_notify& message);
    void PlayAction(const yondelbattle_action_struct& action);
    void OnDamages(const T2C_yondelbattle_update_damage_notify& message);
    void OnConditionDamages(const T2C_yondelbattle_update_conditiondamage_notify& message);
    void OnStartCountdown(const T2C_yondelbattle_start_countdown& message);
    void OnPop(const T2C_yondelbattle_pop_yondelobject& message);
    void OnBattleEnd(const T2C_yondelbattle_pve_battle_end& message);
    void OnTutorialEnd(const T2C_yondelbattle_turotial_battle_end& message);
    void OnTeamResult(const T2C_yondelbattle_response_result& message);
    void OnDestruction(const T2C_yondelbattle_object_destruction& message);
    void OnScore(const T2C_yondelbattle_update_score& message);
    void OnSystemMessage(const T2C_yondelbattle_systemmessage_notify& message);
    void OnSucideAnswer(const T2C_yondelbattle_response_sucide& message);
    void OnConditions(const T2C_yondelbattle_update_object_condition& message);
    void OnFlags(const T2C_yondelbattle_update_objectflag& message);
    void OnPlayerJoined(const T2C_yondelbattle_join_battleplayer& message);
    void OnPlayerLeft(const T2C_yondelbattle_leave_battleplayer& message);
    Character* GetLivingCharacter(std::uint32_t objectId) const;

    // Creating the battle's fighters.
    void OnUpdateCheckYondel();
    void OnUpdateCheckMob();
    Routine CreateOneYondel(yondelbattle_yondel_struct yondel);
    Routine CreateOneMob(yondelbattle_npc_struct npc);
    std::shared_ptr<Character> MakeAIYondel(const yondelbattle_yondel_struct& yondel);
    Routine Place(std::shared_ptr<Character> character, yondelbattle_baseinformation_struct info);
    void AddToScene(Character& character);
    void SetupPlayerYondel(Yondel& yondel);
    Routine ShowPlate(std::weak_ptr<Character> shown);

    std::vector<yondelbattle_yondel_struct> yondels;
    std::vector<yondelbattle_npc_struct> npcs;
    std::deque<yondelbattle_yondel_struct> yondelCreateQueue;
    std::deque<yondelbattle_npc_struct> mobCreateQueue;
    Running yondelCreation, mobCreation;
    /// Records about fighters that haven't been created yet.
    std::map<std::uint32_t, yondelbattle_baseinformation_struct> reservedBaseInformationList;
    std::unique_ptr<YondelBattleBulletManager> bulletManager;
    std::function<void(std::uint64_t, std::uint64_t)> onRecvRoundStartCountDown;
};

} // namespace yondel
