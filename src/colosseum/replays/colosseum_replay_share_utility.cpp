#include "colosseum/replays/colosseum_replay_share_utility.h"

#include "engine/log.h"

namespace yondel {
void ColosseumReplayShareUtility::ShareStart(std::uint32_t, const std::string&, const std::string&, float)
{
    NOT_BUILT_YET();
}
bool ColosseumReplayShareUtility::IsEndedShare() { NOT_BUILT_YET(true); }

} // namespace yondel
