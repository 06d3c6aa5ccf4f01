#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <string>
#include <vector>

namespace yondel {

/// As the player reads it.
std::string DramaText(const DramaData& row);
/// The pieces between angle brackets that begin with a slash.
std::vector<std::string_view> CommandWords(std::string_view text);
/// The row only brings its speaker onto the stage.
bool HasSkipText(std::string_view text);

struct DramaChoice {
    static constexpr std::int32_t heading = -1, timeLimit = -2;
    std::int32_t index = 0; // the branch that it leads to, or one of those
    std::string text;
};
/// Of "<-1/Which one?><3/Red><4/Green>". What is malformed is logged and left out.
std::vector<DramaChoice> AnalysisQuestionParam(std::string_view text);

} // namespace yondel
