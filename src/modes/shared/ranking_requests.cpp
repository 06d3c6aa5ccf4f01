/*
 * Sends each ranking request through one of two function tables, one for players and one for
 * guilds, and starts a coroutine that hands the reply's rows to the caller's callback. Friends and
 * the player's own row have no table of their own: both are selected by account id from the
 * players' table.
 */
#include "modes/shared/ranking_requests.h"

#include "boot/game_main_object.h"
#include "player/user_info_model.h"
#include "social/friends/friend_model.h"

namespace yondel {

namespace {

// Takes its parameters by value, since the coroutine outlives the call that starts it.
Routine PassOn(RankingSource::Rows asking, RankingRequests::OnRows onRows)
{
    // Without a reply the callback is never called, so callers can't rely on it to end a waiting
    // state.
    if (const auto rows = co_await asking) SafeInvoke(onRows, *rows);
}

} // namespace

void RankingRequests::Request(RankingType type, std::uint32_t key, RankRange ranks, OnRows onRows) const
{
    const auto rows = [&] {
        switch (type) {
        case RankingType::User:
            return players.range(key, RankingOption::All, ranks);
        case RankingType::Guild:
            return guilds.range(key, RankingOption::All, ranks);
        case RankingType::Friend:
            return players.select(key, RankingOption::SpecificId, FriendModel::Get().GetFriendIdList());
        case RankingType::None:
            break;
        }
        throw Error(ErrorKind::WrongType, "Not set RankingType");
    };
    GameMainObject::StartCoroutineFromOutside(PassOn(rows(), std::move(onRows)));
}

void RankingRequests::RequestOwn(std::uint32_t key, OnRows onRows) const
{
    GameMainObject::StartCoroutineFromOutside(
        PassOn(players.select(key, RankingOption::Own, {UserInfoModel::Get().AccountId}), std::move(onRows)));
}

} // namespace yondel
