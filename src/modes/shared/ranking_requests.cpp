#include "modes/shared/ranking_requests.h"

#include "player/user_info_model.h"
#include "social/friends/friend_model.h"

namespace yondel {

void RankingRequests::Request(RankingType type, std::uint32_t key, RankRange ranks, OnRows onRows)
{
    switch (type) {
    case RankingType::User:
        ofAll.Add(std::move(onRows));
        return players.range(key, RankingOption::All, ranks);
    case RankingType::Guild:
        ofGuilds.Add(std::move(onRows));
        return guilds.range(key, RankingOption::All, ranks);
    case RankingType::Friend:
        ofFriends.Add(std::move(onRows));
        return players.select(key, RankingOption::SpecificId, FriendModel::Get().GetFriendIdList());
    case RankingType::None:
        break;
    }
    throw Error(ErrorKind::WrongType, "Not set RankingType");
}

void RankingRequests::RequestOwn(std::uint32_t key, OnRows onRows)
{
    ofOwn.Add(std::move(onRows));
    players.select(key, RankingOption::Own, {UserInfoModel::Get().AccountId});
}

void RankingRequests::OnPlayers(RankingOption option, const RankingRows& rows)
{
    (option == RankingOption::Own ? ofOwn : option == RankingOption::SpecificId ? ofFriends : ofAll).Tell(rows);
}

} // namespace yondel
