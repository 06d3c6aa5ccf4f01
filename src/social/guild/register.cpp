#include "social/guild/register.h"

#include "colosseum/replays/guild_history_replay_cells.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/count_picker.h"
#include "resources/resources_manager.h"
#include "social/guild/history/guild_history_cells.h"
#include "social/guild/history/ui_guild_history.h"
#include "social/guild/support/ui_guild_item_support_detail_window.h"
#include "social/guild/ui_guild_effect_contribute.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterGuildWindows()
{
    RegisterFor<UIGuildHistoryCommentDialog, UIGuildHistory, UIGuildHistoryCell, UIGuildHistoryCommentCell,
        UIGuildHistoryNotifyCell, UIGuildHistoryLevelUpCell, UIGuildHistoryReplayCell, UIGuildHistoryShareReplayCell,
        UIGuildEffectContribute>(WindowIndex::GuildHistoryCommentDialog);
    RegisterFor<UIGuildItemSupportDetailWindow, CountPicker>(WindowIndex::GuildItemSupportDetailWindow);
}

} // namespace yondel
