#pragma once
#include "colosseum/colosseum_id_and_flag.h"
#include "colosseum/colosseum_menu_services.h"
#include "modes/shared/pending_request.h"

#include "engine/date_time.h"
#include "engine/routine.h"

namespace yondel {

class BattleObjectData;
class ColosseumBattle;
class ColosseumReplayController;

/// The colosseum: card battles between two players or against the computer, run by a battle server of its own. This
/// class requests a battle, owns it while it lasts, and leads back to the field.
class ColosseumManager : public ManagerBase<ColosseumManager>, public ColosseumMenuServices {
public:
    using Type = enum_colosseum_type::type;
    enum class ErrorType { Success, DecodeError, VersionError };

    ColosseumManager();
    ~ColosseumManager() override;
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();

    ColosseumIDAndFlag IDAndFlag;
    /// Clears the values of the last battle.
    static void RefreshIDAndFlag();
    static std::vector<Shared<CharacterInventoryInfo>> GetSelectDuelTeamInventoryList(std::uint64_t regulationId);

    // Requests for a battle. `accountId` is the opponent, or the team id of a computer-controlled opponent.
    void OnRequestConnectionColosseum(std::uint32_t seasonId, Type type, std::uint32_t accountId,
        const std::string& message, std::uint32_t towerLevel, bool isLimitParam);
    void OnRequestCreateDuelRoom(
        const std::string& password, std::uint32_t towerLevel, bool isLimitParam, std::uint32_t mapId);
    void OnRequestJoinDuelRoom(const std::string& password, std::uint32_t towerLevel);
    void OnRequestMatchingTime();
    void OnRequestMatchingCancel();

    /// Exists from the battle server's first message until the player leaves; otherwise null.
    std::unique_ptr<ColosseumBattle> Battle;
    /// Makes a new battle, which replaces the current one.
    ColosseumBattle& Setup();
    /// Ends the battle and removes its windows and objects.
    void Remove();

    static bool IsMyTeammate(std::uint32_t teamId)
    {
        return GetInstance() && GetInstance()->IDAndFlag.TeamID == teamId;
    }
    /// Null if there is no such unit.
    static BattleObjectData* GetCreatedObjectData(std::uint32_t objectId);
    static colosseum_characterinformation_struct CharacterInformationOf(const BattleObjectData& objectData);
    /// The player's points of the kind that this type of battle earns; in a replay, the points of the player who
    /// recorded it.
    std::uint32_t GetHonorPoint(Type type) const;

    // Functions for leaving the colosseum.
    void OnRequestFinishingColosseum(bool doShareReplay);
    /// During a tournament the replays of duel rooms are shared without asking the player.
    bool IsForceShareAfterDuel = false;
    bool NeedsToReturnMenu() const { return needsToReturnMenu; }
    /// Requests another battle instead if the player chose to fight again.
    void ReopenColosseumMenu();
    void ForgetMenu() { needsToReturnMenu = IDAndFlag.RetryFlag = false; }

    const std::unique_ptr<ColosseumReplayController> RootReplayController;
    /// Servers send the start time in seconds or in milliseconds.
    static DateTime BeganAt(std::uint64_t startTime)
    {
        return {std::int64_t(startTime < 100'000'000'000 ? startTime * 1000 : startTime)};
    }
    /// `date` is the battle's start time; 0: unknown.
    ErrorType OnRequestReplayColosseum(const std::string& fileName, Type type, std::uint64_t date);
    bool IsReplay() const;
    /// True also after the replay's last record: there is no battle server to send anything to.
    bool IsShowingReplay() const;
    static bool DoRecord(Type type);
    static std::string GetReplayFileName(
        int accessPoint, std::uint32_t worldId, std::uint64_t startTime, std::uint32_t accountId);
    /// The name of the replay file for a battle in the player's current world.
    static std::string GetReplayFileName(std::uint64_t startTime, std::uint32_t accountId);

private:
    void Listen() override;
    void BeginRequest(Type type, std::uint32_t accountId, std::uint32_t towerLevel, const std::string& password);
    void BeginDuelRoomRequest(const std::string& password, std::uint32_t towerLevel);
    void DropRequest();
    void RcvConnect(const A2C_response_colosseum_connect& answer);
    void RcvCreateDuelRoom(const A2C_response_create_duelroom& answer);
    void RcvJoinDuelRoom(const A2C_response_join_duelroom& answer);
    void PrepareConnection(const B2C_colosseum_initialize_prepare& message);
    Routine Finish(bool doShareReplay);
    void FinishRecording(bool doShareReplay);

    bool needsToReturnMenu = false;
    PendingRequest connecting;
    Running finishing;
};

} // namespace yondel
