#pragma once
#include "core/game_time.h"
#include "modes/shared/ranking_row.h"
#include "net/answers.h"
#include "net/messages.h"

#include <deque>
#include <functional>

namespace yondel {

enum class RankingType : std::uint32_t { None, User, Guild, Friend };
/// Sent as `optiondata`, and returned in the reply.
enum class RankingOption : std::uint32_t { None, All, SpecificId, Own };

/// Both ends are included.
struct RankRange {
    std::uint32_t begin = 1, end = 100;
};

/// The callbacks that wait for one kind of reply. Replies don't say which request they belong to, but the server
/// replies in the order of the requests.
template <class... A> class Askers {
public:
    using Callback = std::function<void(const A&...)>;
    void Add(Callback onAnswer) { waiting.push_back({GameTime::Now(), std::move(onAnswer)}); }
    /// Passes the reply to the callback that has waited longest.
    void Tell(const A&... answer)
    {
        // Drops callbacks that got no reply: otherwise each would take the reply of the request after it.
        const auto isOverdue = [](const Asker& one) {
            return (GameTime::Now() - one.since).TotalSeconds() >= readTimeLimit;
        };
        while (waiting.size() > 1 && isOverdue(waiting.front())) waiting.pop_front();
        if (waiting.empty()) return;
        const Callback onAnswer = std::move(waiting.front().onAnswer);
        waiting.pop_front();
        SafeInvoke(onAnswer, answer...);
    }

private:
    struct Asker {
        GameTime since;
        Callback onAnswer;
    };
    std::deque<Asker> waiting;
};

/// The functions that send a mode's two requests for its ranking of players, or for that of guilds.
struct RankingSender {
    void (*range)(std::uint32_t key, RankingOption, RankRange);
    void (*select)(std::uint32_t key, RankingOption, std::vector<std::uint32_t> ids);

    /// For messages whose fields are the key, the option, and then the range or the ids.
    template <class Range, class Select> static constexpr RankingSender Of()
    {
        return {[](std::uint32_t key, RankingOption option, RankRange ranks) {
                    Sender().Send(Range{key, std::uint32_t(option), ranks.begin, ranks.end});
                },
            [](std::uint32_t key, RankingOption option, std::vector<std::uint32_t> ids) {
                Sender().Send(Select{key, std::uint32_t(option), std::move(ids)});
            }};
    }
};

/// Requests the rankings of one mode, and passes each reply to the callback of its request. The mode's manager converts
/// the server's replies to rows and passes them to OnPlayers and OnGuilds.
///     rankings.Request(RankingType::Guild, towerCode, {},
///         WhileAlive(WhileOpen(), [this](const RankingRows& rows) { ShowRows(rows); }));
class RankingRequests {
public:
    using OnRows = Askers<RankingRows>::Callback;
    RankingRequests(RankingSender players, RankingSender guilds) : players(players), guilds(guilds) {}

    /// For players and guilds, requests these ranks; for friends, all of them. `key` selects one of the mode's
    /// rankings.
    void Request(RankingType type, std::uint32_t key, RankRange ranks, OnRows onRows);
    /// Requests only the player's own row; the result may be empty.
    void RequestOwn(std::uint32_t key, OnRows onRows);

    void OnPlayers(RankingOption option, const RankingRows& rows);
    void OnGuilds(const RankingRows& rows) { ofGuilds.Tell(rows); }

private:
    RankingSender players, guilds;
    Askers<RankingRows> ofAll, ofFriends, ofOwn, ofGuilds;
};

} // namespace yondel
