#pragma once
#include "core/game_time.h"
#include "modes/shared/ranking_row.h"
#include "net/messages.h"

#include <deque>
#include <functional>

namespace yondel {

enum class RankingType : std::uint32_t { None, User, Guild, Friend };
/// Travels as `optiondata`, and comes back with the answer.
enum class RankingOption : std::uint32_t { None, All, SpecificId, Own };

/// Both ends included.
struct RankRange {
    std::uint32_t begin = 1, end = 100;
};

/// Those who wait for one kind of answer, which doesn't say what was asked: a server answers in the order of the
/// requests.
template <class... A> class Askers {
public:
    using Callback = std::function<void(const A&...)>;
    void Add(Callback onAnswer) { waiting.push_back({GameTime::Now(), std::move(onAnswer)}); }
    /// To the one who has waited longest.
    void Tell(const A&... answer)
    {
        // One whom the server has passed over must not take the answers of all who come after him.
        constexpr TimeSpan patience{10'000};
        while (waiting.size() > 1 && GameTime::Now() - waiting.front().since > patience) waiting.pop_front();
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

/// The two messages by which a mode is asked for its players, or for its guilds.
struct RankingSender {
    void (*range)(std::uint32_t key, RankingOption, RankRange);
    void (*select)(std::uint32_t key, RankingOption, std::vector<std::uint32_t> ids);

    /// For messages that have the key, the option, and then the range or the ids.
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

/// Asks for the rankings of one mode, and gives each answer to the one who has asked. The mode's manager turns what
/// the server says into rows and passes them to OnPlayers and OnGuilds.
///     rankings.Request(RankingType::Guild, towerCode, {}, WhileAlive(WhileOpen(), [this](const RankingRows& rows)
///     {}));
class RankingRequests {
public:
    using OnRows = Askers<RankingRows>::Callback;
    RankingRequests(RankingSender players, RankingSender guilds) : players(players), guilds(guilds) {}

    /// Players and guilds by their ranks; friends wherever they stand. `key` says which ranking of the mode.
    void Request(RankingType type, std::uint32_t key, RankRange ranks, OnRows onRows);
    /// The player's own row, or none.
    void RequestOwn(std::uint32_t key, OnRows onRows);

    void OnPlayers(RankingOption option, const RankingRows& rows);
    void OnGuilds(const RankingRows& rows) { ofGuilds.Tell(rows); }

private:
    RankingSender players, guilds;
    Askers<RankingRows> ofAll, ofFriends, ofOwn, ofGuilds;
};

} // namespace yondel
