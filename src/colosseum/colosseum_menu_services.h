#pragma once
#include "colosseum/menus/menu_type.h"
#include "colosseum/teams/colosseum_formation.h"
#include "protocol/colosseum_forward.h"
#include "protocol/enums.h"

#include "net/draft.h"
#include "net/hearing.h"

#include <set>

namespace yondel {

/// A row of a season's ranking: a player, or a guild.
struct ColosseumRankingInventory {
    std::uint32_t accountId = 0, rank = 0;
    std::string name;
    std::uint32_t point = 0;
    std::string guildName;
};

/// The requests of the colosseum's menus to the area server, and its replies. Base of ColosseumManager.
class ColosseumMenuServices : public Listening {
public:
    using MenuType = ColosseumMenuType;

    /// Tells the player if this mode isn't available to them yet.
    static void RequestOpenMenu(MenuType type);
    static void OpenColosseumMenu(MenuType type);
    static void OpenGuildMenu();
    static bool CanPlayColosseum();
    static bool CanPlayDuel();
    static enum_colosseum_type::type ConvertColosseumType(MenuType type);
    static std::string GetPointName(enum_colosseum_type::type type);
    static std::string GetScoreName(enum_colosseum_type::type type);
    /// Completes the mission to win a battle of this type, if it is fulfilled.
    static void ClearWinMission(enum_colosseum_type::type type);

    // Which replies have arrived since the last Refresh or request.
    bool IsGetTeamData = false, IsGetSeasonData = false, IsGetRewardSeasonDatas = false;
    void Refresh() { IsGetTeamData = IsGetSeasonData = IsRequestWaitting = IsStopChangeTeam = false; }

    void RequestColosseumStamina();
    void RequestRecoveryColosseumStamina(std::uint32_t type);
    static bool CanUseStoneStaminaRecovery(std::uint32_t type);
    std::uint32_t ColosseumStamina = 0, ColosseumEventStamina = 0, DuelStamina = 0, DuelEventStamina = 0;
    std::uint64_t ColosseumStaminaRecoveryTime = 0, ColosseumEventStaminaRecoveryTime = 0, DuelStaminaRecoveryTime = 0,
                  DuelEventStaminaRecoveryTime = 0;
    Event<> OnRcvStaminaData;

    /// Requests the open seasons and the decks.
    void RequestFieldMenuInvently();
    void RequestRewardSeasonInfo();
    std::vector<ColosseumRankingInventory> AllRankingInventoryList, FriendRankingInventoryList,
        GuildRankingInventoryList;
    std::optional<std::uint32_t> RankingMyData, RankingMyScore;
    static std::string GetRankingString();
    static std::string GetRankingScoreString();
    Event<> OnCompleteRcvRankingData;

    void RequestTeamInfo();
    void UpdateTeamInfo(const ColosseumFormation& formation);
    void SendTeamName(std::uint32_t teamId, const std::string& name);
    Draft<ColosseumFormation> ColosseumFormationInfo; // has no teams until the server has sent them
    Event<const ColosseumFormation&> OnCompleteRcvTeamInfo;
    bool IsRequestWaitting = false; // a change of the decks has been sent and not answered
    bool IsStopChangeTeam = false;  // a battle is being requested
    void StopRequest() { IsStopChangeTeam = true; }
    void RestartReqest() { IsStopChangeTeam = false; }

protected:
    void Listen() override;

private:
    void RcvColosseumStamina(const A2C_response_colosseum_stamina& answer);
    void RcvColosseumRecoveryStamina(const A2C_response_colosseum_recovery_stamina& answer);
    void RcvOpenSeasonInfo(const A2C_response_new_colosseum_open_season_info& answer);
    void RcvGetSeasonRanking(const A2C_response_new_colosseum_get_season_ranking& answer);
    void RcvGetRewardSeasonInfo(const A2C_response_new_colosseum_reward_season_info& answer);
    void RcvColosseumTeamInfo(const A2C_update_colosseum_team& update);
    void OnTeamsAnswered(std::uint32_t result);

    std::set<std::uint32_t> claimedSeasons;
};

} // namespace yondel
