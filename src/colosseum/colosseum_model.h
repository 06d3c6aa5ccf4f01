#pragma once
#include "colosseum/menus/menu_type.h"
#include "protocol/structs.h"

#include "net/hearing.h"

#include "engine/date_time.h"

#include <map>

namespace yondel {

/// The player's standing in the colosseum, and the battles that he has fought there.
class ColosseumModel : public ListeningModel {
public:
    using MenuType = ColosseumMenuType;

    static ColosseumModel& Get() { return GetModel<ColosseumModel>(); }
    /// He has been through the duel's tutorial.
    static bool HasLearnedDuel();
    static bool IsDuelAvailable();
    /// The player has been asked whether he wants to duel, since he came into the game.
    bool hasAnnouncedDuel = false;
    // When he is asked again, and when the feed shows the duels' banner: times at which duels open.
    std::vector<DateTime> reservedDuelTimes, reservedFeedTimes;

    colosseum_player_rank_all_information_struct rankInfo;
    void RefreshSeason() { seasons.clear(); }
    void SetRankInfo(const new_colosseum_season_struct& season);
    // Of the menu's season; 0 before the server has told it.
    std::uint32_t GetScore(MenuType type) const { return SeasonOf(type).score; }
    std::uint32_t GetSeasonScore(MenuType type) const
    {
        return static_cast<std::uint32_t>(SeasonOf(type).season_score);
    }
    std::uint32_t GetHighScore(MenuType type) const { return static_cast<std::uint32_t>(SeasonOf(type).highest_score); }
    std::uint32_t GetMatchingrate(MenuType type) const { return SeasonOf(type).matchingrate; }
    std::uint32_t GetSeasonBestScore(MenuType type) const { return SeasonOf(type).highest_matchingrate; }

    std::vector<colosseum_history_struct> colosseumHistoryList;
    /// The battle whose upload the area server has been told of last. It may refuse to show it to others.
    std::uint32_t sharedHistoryId = 0;
    /// The player has shared this battle. That holds against what the server says of it until he changes his block.
    void ChangeShareFlag(std::uint32_t historyId, std::uint32_t myAccountId);

    /// The battles that he has called cool today.
    std::vector<std::uint32_t> colosseumReplayFavorite;
    /// The device remembers them until a battle of a newer season comes.
    void TakeFavorites(const colosseum_history_information_struct& history);
    void AddFavorite(std::uint32_t historyId);
    static bool IsCooled(std::uint32_t historyId);

    std::vector<colosseum_history_struct> DebugSearchReplayList;
    Event<> OnRecvDebugSearchHistories;
    void TakeOwnPlayer(const field_self_playerinformation_struct& self);

private:
    void Listen() override;
    new_colosseum_season_struct SeasonOf(MenuType type) const;

    std::map<std::uint32_t, new_colosseum_season_struct> seasons; // by enum_colosseum_type
    std::map<std::uint32_t, std::uint32_t> shareFlagCache;        // who has shared which battle
};

} // namespace yondel
