/*
 * Holds what the server last told about the player's colosseum: ranks, seasons by type, recent
 * battles and the replays marked as cool. Messages that carry the player's own data lead to
 * TakeOwnPlayer, which replaces the lists and then lays the local share marks over them. Season
 * scores come by another path: SetRankInfo stores them, and the getters read them through
 * SeasonOf. The cool marks are also kept in the device's config, so they outlast the session.
 */
#include "colosseum/colosseum_model.h"

#include "colosseum/colosseum_manager.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/colosseum.h"
#include "protocol/field.h"
#include "protocol/session.h"

namespace yondel {

bool ColosseumModel::HasLearnedDuel()
{
    // The setting names one bit of the story flags by two texts, the index of a value and a bit in
    // it. With "2" and "5", value 2 is shifted right by 5 and its lowest bit decides, so 32 gives
    // true. A missing, short or unreadable setting gives false.
    const auto place = GameSettingsHelper::ReadParams(UserFlagKey::IndexAndKeyTutorialDuel);
    if (!place || place->size() < 2) return false;
    const auto index = Parse<std::uint64_t>((*place)[0]);
    const auto bit = Parse<std::int32_t>((*place)[1]);
    const UserFlagCategory& story = UserFlagModel::GetCategory(UserFlagKey::CategorySnario);
    // The mask keeps the shift within 0 to 63, as shifting a 64-bit value further is undefined.
    return index && bit && (story.GetValue(*index) >> (*bit & 63) & 1) != 0;
}

bool ColosseumModel::IsDuelAvailable()
{
    const UserFlagCategory& story = UserFlagModel::GetCategory(UserFlagKey::CategorySnario);
    // Stricter than HasLearnedDuel: duels are also unavailable while this story value is anything
    // but 0.
    return story.GetValue(UserFlagKey::IndexSinarioNewStoryStarted) == 0 && HasLearnedDuel();
}

void ColosseumModel::Listen()
{
    Hear<A2C_area_initialize>([this](const auto& area) { TakeOwnPlayer(area.self); });
    Hear<A2C_area_updata_player>([this](const auto& update) { TakeOwnPlayer(update.playerdata); });
    Hear<A2C_block_change>([this](const auto& change) {
        // Cleared before the new data are taken; otherwise TakeOwnPlayer would put the old marks
        // back on the new list.
        shareFlagCache.clear();
        TakeOwnPlayer(change.self);
    });
    Hear<A2C_response_colosseum_share_update>([this](const auto& answer) {
        if (answer.result == enum_result_state::success)
            ChangeShareFlag(sharedHistoryId, UserInfoModel::Get().AccountId);
    });
    Hear<A2C_response_debug_search_colosseum_histories>([this](const auto& found) {
        DebugSearchReplayList = found.histories;
        OnRecvDebugSearchHistories();
    });
}

void ColosseumModel::TakeOwnPlayer(const field_self_playerinformation_struct& self)
{
    rankInfo = self.colosseumrankinfo;
    colosseumHistoryList = self.colosseumhistoryinfo.history;
    // The list was just replaced by the server's, which may not know of a recent share yet.
    // ChangeShareFlag finds these keys already in the cache, so the map doesn't change during the
    // loop.
    for (const auto& [historyId, accountId] : shareFlagCache) ChangeShareFlag(historyId, accountId);
    TakeFavorites(self.colosseumhistoryinfo);
}

void ColosseumModel::ChangeShareFlag(std::uint32_t historyId, std::uint32_t myAccountId)
{
    const auto battle = std::ranges::find(colosseumHistoryList, historyId, &colosseum_history_struct::id);
    // A battle that isn't in the list is neither marked nor remembered.
    if (battle == colosseumHistoryList.end()) return;
    if (battle->team1result.account_id == myAccountId) battle->team1share = 1;
    if (battle->team2result.account_id == myAccountId) battle->team2share = 1;
    shareFlagCache.try_emplace(historyId, myAccountId);
}

void ColosseumModel::TakeFavorites(const colosseum_history_information_struct& history)
{
    auto& config = Config::GetGameConfig();
    colosseumReplayFavorite = history.favorite;
    std::set<std::uint32_t> cools = config.ColosseumReplayCools.Value();
    // The first battle in the history gives the season; an empty history counts as 0. With 11
    // stored, a battle of season 12 clears the marks, while 0 leaves them as they are.
    const auto season = static_cast<std::int32_t>(history.history.empty() ? 0 : history.history.front().season_id);
    if (config.ColosseumReplayCoolSeason.Value() < season) {
        config.ColosseumReplayCoolSeason = season;
        cools.clear();
    }
    // Adds after any clearing, so the server's current marks survive a change of season. Marks no
    // longer in its list stay too, until the next season.
    cools.insert(history.favorite.begin(), history.favorite.end());
    if (cools != config.ColosseumReplayCools.Value()) config.ColosseumReplayCools = cools;
}

void ColosseumModel::AddFavorite(std::uint32_t historyId)
{
    auto favorites = colosseumReplayFavorite;
    favorites.push_back(historyId);
    // The history is left empty, so its season counts as 0 and doesn't pass for a new one.
    TakeFavorites({.favorite = std::move(favorites)});
}

bool ColosseumModel::IsCooled(std::uint32_t historyId)
{
    // Asks the set on the device, not colosseumReplayFavorite, so a mark from an earlier list of
    // this season still counts.
    return Config::GetGameConfig().ColosseumReplayCools.Value().contains(historyId);
}

void ColosseumModel::SetRankInfo(const new_colosseum_season_struct& season)
{
    // One season is kept per type: a later one replaces it, and one without a row in the master
    // data is ignored.
    if (const auto row = NewDuelSeasonTableHelper::GetSeasonData(season.season_id))
        seasons[row->colosseumType] = season;
}

new_colosseum_season_struct ColosseumModel::SeasonOf(MenuType type) const
{
    // Without this check, ConvertColosseumType would turn other menus into the colosseum and they
    // would show its scores.
    if (!IsDuelKind(type) && !IsColosseumKind(type)) return {};
    const auto found = seasons.find(ColosseumManager::ConvertColosseumType(type));
    return found == seasons.end() ? new_colosseum_season_struct{} : found->second;
}

} // namespace yondel
