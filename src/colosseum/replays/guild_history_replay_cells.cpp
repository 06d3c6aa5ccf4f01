#include "colosseum/replays/guild_history_replay_cells.h"

#include "engine/log.h"

namespace yondel {

void UIGuildHistoryReplayCell::SetData(const Shared<GuildHistoryInfo>&) { NOT_BUILT_YET(); }
void UIGuildHistoryShareReplayCell::SetUp(const Shared<GuildHistoryInfo>&) { NOT_BUILT_YET(); }

} // namespace yondel
