#pragma once
#include "modes/shared/ranking_requests.h"
#include "ui/window/awaited_answer.h"

namespace yondel {

/// Whether a reply with this option can belong to a request with that one. Only replies about the player or about
/// chosen players always name their option.
inline bool CanAnswer(RankingOption replied, RankingOption asked)
{
    const bool isNamed = replied == RankingOption::SpecificId || replied == RankingOption::Own;
    return replied == asked || (!isNamed && asked != RankingOption::Own);
}

template <class Reply, class Request>
RankingSource::Rows AskForRows(Request request, RankingOption option, RankingRows (*rowsOf)(const Reply&))
{
    const auto fits = [option](const Reply& reply) { return CanAnswer(RankingOption(reply.optiondata), option); };
    const auto reply = co_await AnswerTo<Reply>(std::move(request), {}, answerTimeLimit, fits);
    co_return reply ? std::optional(rowsOf(*reply)) : std::nullopt;
}

/// For requests whose fields are the key, the option, and then the range or the ids. `rowsOf` converts their reply.
template <class Range, class Select, auto rowsOf> constexpr RankingSource RankingSourceOf()
{
    return {[](std::uint32_t key, RankingOption option, RankRange ranks) {
                return AskForRows(Range{key, std::uint32_t(option), ranks.begin, ranks.end}, option, rowsOf);
            },
        [](std::uint32_t key, RankingOption option, std::vector<std::uint32_t> ids) {
            return AskForRows(Select{key, std::uint32_t(option), std::move(ids)}, option, rowsOf);
        }};
}

} // namespace yondel
