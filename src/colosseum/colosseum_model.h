#pragma once
#include "colosseum/menus/menu_type.h"
#include "protocol/structs.h"

#include "net/hearing.h"

#include "engine/date_time.h"

#include <map>

namespace yondel {

/// The player's scores and ranks in the colosseum, and their last battles there.
class ColosseumModel : public ListeningModel {
public:
    using MenuType = ColosseumMenuType;

    static ColosseumModel& Get() { return GetModel<ColosseumModel>(); }
    /// Whether the player has finished the duel's tutorial.
    static bool HasLearnedDuel();
    static bool IsDuelAvailable();
    /// Whether the player has been invited to duel since they logged in.
    bool hasAnnouncedDuel = false;
    // Times at which duels open: then the player is invited again, and the feed shows the duels' banner.
    std::vector<DateTime> reservedDuelTimes, reservedFeedTimes;

    colosseum_player_rank_all_information_struct rankInfo;
    void RefreshSeason() { seasons.clear(); }
    void SetRankInfo(const new_colosseum_season_struct& season);
    // Scores in the season of this menu; 0 before the server has sent them.
    std::uint32_t GetScore(MenuType type) const { return SeasonOf(type).score; }
    std::uint32_t GetSeasonScore(MenuType type) const
    {
        return static_cast<std::uint32_t>(SeasonOf(type).season_score);
    }
    std::uint32_t GetHighScore(MenuType type) const { return static_cast<std::uint32_t>(SeasonOf(type).highest_score); }
    std::uint32_t GetMatchingrate(MenuType type) const { return SeasonOf(type).matchingrate; }
    std::uint32_t GetSeasonBestScore(MenuType type) const { return SeasonOf(type).highest_matchingrate; }

    std::vector<colosseum_history_struct> colosseumHistoryList;
    /// The battle whose upload was last reported to the area server. The server may refuse to share it.
    std::uint32_t sharedHistoryId = 0;
    /// Marks the battle as shared by the player. Until the player changes block, older data from the server don't undo
    /// that.
    void ChangeShareFlag(std::uint32_t historyId, std::uint32_t myAccountId);

    /// The battles that the player has marked as cool today.
    std::vector<std::uint32_t> colosseumReplayFavorite;
    /// Stores the battles marked as cool on the device; a new season replaces those of the last one.
    void TakeFavorites(const colosseum_history_information_struct& history);
    void AddFavorite(std::uint32_t historyId);
    static bool IsCooled(std::uint32_t historyId);

    std::vector<colosseum_history_struct> DebugSearchReplayList;
    Event<> OnRecvDebugSearchHistories;
    void TakeOwnPlayer(const field_self_playerinformation_struct& self);

private:
    void Listen() override;
    new_colosseum_season_struct SeasonOf(MenuType type) const;

    std::map<std::uint32_t, new_colosseum_season_struct> seasons; // keyed by enum_colosseum_type
    std::map<std::uint32_t, std::uint32_t> shareFlagCache;        // battle id to the account that shared it
};

} // namespace yondel
