#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <string>
#include <vector>

namespace yondel {

/// The row's text as shown to the player.
std::string DramaText(const DramaData& row);
/// The parts in angle brackets that begin with a slash.
std::vector<std::string_view> CommandWords(std::string_view text);
/// Whether the row only brings its speaker onto the stage, without a text.
bool HasSkipText(std::string_view text);

struct DramaChoice {
    static constexpr std::int32_t heading = -1, timeLimit = -2;
    std::int32_t index = 0; // the branch that the choice leads to, or `heading` or `timeLimit`
    std::string text;
};
/// Parses a text like "<-1/Which one?><3/Red><4/Green>". Malformed parts are logged and left out.
std::vector<DramaChoice> AnalysisQuestionParam(std::string_view text);

} // namespace yondel
