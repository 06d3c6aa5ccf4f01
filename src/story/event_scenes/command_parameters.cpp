/*
 * Handles text and flags in both directions: writing appends to one comma-separated string, while
 * reading takes the next value and throws if there is none.
 */
#include "story/event_scenes/command_parameters.h"

namespace yondel::EventScene {

void CommandParameters::Fail() const
{
    // The position has already moved past the bad value, so the number in the message counts from
    // 1.
    throw Error(ErrorKind::Format, Format("value {0} is missing or malformed", next));
}

void CommandParameters::One(std::string& text)
{
    const std::size_t at = next++;
    if (!IsReading())
        written += at == 0 ? text : "," + text;
    else if (at < values.size())
        text = values[at];
    else
        Fail();
}

void CommandParameters::One(bool& flag)
{
    int number = flag;
    One(number);
    flag = number != 0;
}

} // namespace yondel::EventScene
