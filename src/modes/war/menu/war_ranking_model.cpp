/*
 * Fetches the war's rankings and passes them on as rows. RequestRanking answers at once if
 * RankingDic still has young rows, and otherwise starts Ask, whose reply goes to Take. Take stores
 * the rows under their kind and raises the event.
 */
#include "modes/war/menu/war_ranking_model.h"

#include "boot/game_main_object.h"
#include "modes/war_models.h"
#include "protocol/war.h"
#include "ui/window/awaited_answer.h"

namespace yondel {

void WarRankingModel::RequestRanking(Kind type)
{
    SelectedRankingType = type;
    if (const RankingRows* rows = RankingDic.Young(type)) return OnCompleteRcvRankingData(*rows);
    GameMainObject::StartCoroutineFromOutside(Ask(type));
}

Routine WarRankingModel::Ask(Kind type)
{
    constexpr std::uint32_t cRankingListMax = 100;
    const WarModel& war = WarModel::Get();
    // The round sent is one less than the current: 5 becomes 4. Rounds 0 and 1 both give 0, since
    // max keeps the unsigned subtraction from wrapping.
    const auto reply = co_await WaitForAnswerTo<A2C_response_war_ranking>(
        C2A_request_war_ranking{war.WarCode, std::max(war.Round, 1u) - 1, std::uint32_t(type), cRankingListMax});
    if (reply) Get().Take(type, reply->ranking_data);
}

void WarRankingModel::Take(Kind type, const std::vector<war_ranking_struct>& lines)
{
    constexpr double cRequestWaitSeconds = 300;
    const RankingRows rows = RankingRowsOf(lines, [type](const war_ranking_struct& line) {
        RankingRow row{.Rank = line.ranking,
            .Score = line.score,
            .GuildName = line.guild_name,
            .GuildId = line.guild_id,
            .GuildFlagId = line.flag_id};
        // Rows of guilds keep the player's name, account and species unset.
        if (type == Kind::guild) return row;
        row.Name = line.account_name;
        row.AccountId = line.account_id;
        if (line.species != 0) row.Detail = WarModel::GetSpeciesName(WarSpecies(line.species));
        return row;
    });
    RankingDic.Keep(type, rows, cRequestWaitSeconds);
    // The selection may have changed while the request ran; a late answer is stored but not
    // announced.
    if (type == SelectedRankingType) OnCompleteRcvRankingData(rows);
}

} // namespace yondel
