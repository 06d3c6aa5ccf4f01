/*
 * Reads the stored text into one flat list of numbers, swaps single scores in it and writes it out
 * again.
 */
#include "menus/campaigns/seen_scores.h"

#include "engine/numbers.h"
#include "engine/text.h"
#include <utility>

namespace yondel {

SeenScores::SeenScores(std::string_view text)
{
    const auto pieces = engine::Split(text, ",");
    for (const std::string_view piece : pieces)
        if (const auto number = engine::Parse<std::uint64_t>(piece)) fields.push_back(*number);
    // One bad piece empties everything, because a gap would shift all codes behind it; "5,1,2" is
    // also dropped, as its group is incomplete.
    if (fields.size() != pieces.size() || fields.size() % groupSize != 0) fields.clear();
}

std::uint64_t SeenScores::Exchange(std::uint32_t code, std::size_t view, std::uint64_t score)
{
    std::size_t group = 0;
    while (group < fields.size() && fields[group] != code) group += groupSize;
    // An unknown code starts with zeros, so its first Exchange returns 0.
    if (group == fields.size()) fields.insert(fields.end(), {code, 0, 0, 0});
    // The view must be 0 to 2; 3 would overwrite the code of the next group.
    return std::exchange(fields[group + 1 + view], score);
}

std::string SeenScores::Text() const
{
    std::string text;
    for (const std::uint64_t field : fields) text += (text.empty() ? "" : ",") + std::to_string(field);
    return text;
}

} // namespace yondel
