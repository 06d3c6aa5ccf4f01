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

/// The colosseum: a battle of cards between two players, which a server of its own fights out. This asks for one,
/// holds it while it lasts, and leads back to the field.
class ColosseumManager : public ManagerBase<ColosseumManager>, public ColosseumMenuServices {
public:
    using Type = enum_colosseum_type::type;
    enum class ErrorType { Success, DecodeError, VersionError };

    /// Takes what ends the area or the battle that the player is in.
    explicit ColosseumManager(std::function<Routine()> leavePlace = {});
    ~ColosseumManager() override;
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();

    ColosseumIDAndFlag IDAndFlag;
    /// Forgets what was noted about the last battle.
    static void RefreshIDAndFlag();
    static std::vector<Shared<CharacterInventoryInfo>> GetSelectDuelTeamInventoryList(std::uint64_t regulationId);

    // The way in. `accountId` is the opponent, or the team of a computer's player.
    void OnRequestConnectionColosseum(std::uint32_t seasonId, Type type, std::uint32_t accountId,
        const std::string& message, std::uint32_t towerLevel, bool isLimitParam);
    void OnRequestCreateDuelRoom(
        const std::string& password, std::uint32_t towerLevel, bool isLimitParam, std::uint32_t mapId);
    void OnRequestJoinDuelRoom(const std::string& password, std::uint32_t towerLevel);
    void OnRequestMatchingTime();
    void OnRequestMatchingCancel();

    /// From the battle server's first word to the way out; none otherwise.
    std::unique_ptr<ColosseumBattle> Battle;
    /// A new one, in the place of the present one.
    ColosseumBattle& Setup();
    /// Ends the battle with all that shows it.
    void Remove();
    const std::function<Routine()> LeavePlace;

    static bool IsMyTeammate(std::uint32_t teamId)
    {
        return GetInstance() && GetInstance()->IDAndFlag.TeamID == teamId;
    }
    /// None for one that has not been made.
    static BattleObjectData* GetCreatedObjectData(std::uint32_t objectId);
    static colosseum_characterinformation_struct CharacterInformationOf(const BattleObjectData& objectData);
    /// What the player has of the points that such a battle earns; in a replay, what its player had.
    std::uint32_t GetHonorPoint(Type type) const;

    // The way out.
    void OnRequestFinishingColosseum(bool doShareReplay);
    /// During a tournament the replays of duel rooms are shared unasked.
    bool IsForceShareAfterDuel = false;
    bool NeedsToReturnMenu() const { return needsToReturnMenu; }
    /// Or asks for another battle, when the player wanted one.
    void ReopenColosseumMenu();
    void ForgetMenu() { needsToReturnMenu = IDAndFlag.RetryFlag = false; }

    const std::unique_ptr<ColosseumReplayController> RootReplayController;
    /// Servers tell it in seconds or in milliseconds.
    static DateTime BeganAt(std::uint64_t startTime)
    {
        return {std::int64_t(startTime < 100'000'000'000 ? startTime * 1000 : startTime)};
    }
    /// `date` is when the battle began; 0: unknown.
    ErrorType OnRequestReplayColosseum(const std::string& fileName, Type type, std::uint64_t date);
    bool IsReplay() const;
    /// Also after its last record: no battle server is there to be spoken to.
    bool IsShowingReplay() const;
    static bool DoRecord(Type type);
    static std::string GetReplayFileName(
        int accessPoint, std::uint32_t worldId, std::uint64_t startTime, std::uint32_t accountId);
    /// In the world that the player is in.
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
