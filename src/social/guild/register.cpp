/*
 * Ties each window index of the guild feature to the classes that its window needs. Every call
 * starts with the window or dialog itself, followed by the pages, cells and helpers used with it.
 * The calls don't use each other's results. A new cell or page class belongs in the call of the
 * window it is registered with, together with the include of its header.
 */
#include "social/guild/register.h"

#include "colosseum/replays/guild_history_replay_cells.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory_windows/cells/ui_inventory_item_cell.h"
#include "items/libraries/species_selector.h"
#include "items/spending/count_picker.h"
#include "modes/shared/ranking_list.h"
#include "resources/resources_manager.h"
#include "social/guild/history/guild_history_cells.h"
#include "social/guild/history/ui_guild_history.h"
#include "social/guild/members/guild_member_dialogs.h"
#include "social/guild/members/ui_guild_invite_dialog.h"
#include "social/guild/members/ui_guild_maintenance.h"
#include "social/guild/members/ui_guild_member_window.h"
#include "social/guild/members/ui_guild_request_window.h"
#include "social/guild/missions/guild_mission_rewards.h"
#include "social/guild/missions/ui_guild_mission_info_window.h"
#include "social/guild/missions/ui_guild_mission_select.h"
#include "social/guild/search/guild_application.h"
#include "social/guild/search/guild_summary.h"
#include "social/guild/search/ui_guild_detail_window.h"
#include "social/guild/search/ui_guild_search.h"
#include "social/guild/support/ui_guild_item_support_detail_window.h"
#include "social/guild/support/ui_guild_item_support_filter_window.h"
#include "social/guild/support/ui_guild_item_support_result_window.h"
#include "social/guild/support/ui_guild_item_support_window.h"
#include "social/guild/ui_guild_effect_contribute.h"
#include "social/guild/ui_guild_info.h"
#include "social/guild/ui_guild_privilege.h"
#include "social/guild/ui_guild_window.h"
#include "social/guild/ui_tutorial_guild.h"
#include "ui/widget/paged_view.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterGuildWindows()
{
    using enum WindowIndex;
    // The enumerators come from WindowIndex through the using declaration. They resemble the class
    // names without the UI prefix: UIGuildWindow is the class, GuildWindow the index.
    RegisterFor<UIGuildWindow, UIGuildInfo, UIGuildEffectContribute, UIGuildPrivilege, GuildChoices>(GuildWindow);
    RegisterFor<UITutorialGuild>(TutorialGuild);
    RegisterFor<UIGuildPrivilegeWindow, UIGuildPrivilegeParamCell>(GuildPrivilegeWindow);
    // The history page and its four kinds of cells are listed with the comment dialog, not with
    // GuildWindow.
    RegisterFor<UIGuildHistoryCommentDialog, UIGuildHistory, UIGuildHistoryCell, UIGuildHistoryCommentCell,
        UIGuildHistoryNotifyCell, UIGuildHistoryLevelUpCell>(GuildHistoryCommentDialog);

    // The search page and its cell share the index of the detailed search window in the same way.
    RegisterFor<UIGuildDetailedSearchWindow, UIGuildSearch, UIGuildSearchCell>(GuildDetailedSearchWindow);
    RegisterFor<UIGuildDetailWindow, GuildSummary>(GuildDetailWindow);
    RegisterFor<UIGuildApplyDialog>(GuildApplyDialog);

    RegisterFor<UIGuildMaintenanceWindow, UIGuildMaintenance>(GuildMaintenanceWindow);
    RegisterFor<UIGuildFlagWindow, UIGuildFlagCell>(GuildFlagWindow);
    RegisterFor<UIGuildMemberWindow, UIGuildMember, UIGuildMemberCell, UIGuildMemberSmallCell>(GuildMemberWindow);
    RegisterFor<UIGuildRequestWindow>(GuildRequestWindow);
    RegisterFor<UIGuildInviteDialog>(GuildInviteDialog);
    RegisterFor<UIGuildAuthLevelUpdateDialog>(GuildAuthLevelUpdateDialog);
    RegisterFor<UIGuildExpulsionConfirmDialog>(GuildExpulsionConfirmDialog);

    // SpeciesSelector and UISpeciesTab aren't guild classes, but the support window needs them
    // registered under its own index too.
    RegisterFor<UIGuildItemSupportWindow, UIGuildItemSupportCell, SpeciesSelector, UISpeciesTab>(
        GuildItemSupportWindow);
    RegisterFor<UIGuildItemSupportFilterWindow, UIGuildItemSupportFilterCharaCell>(GuildItemSupportFilterWindow);
    // The inventory cell comes from the item windows, as does the CountPicker of the detail window
    // below from item spending.
    RegisterFor<UIGuildItemSupportSearchWindow, UIInventoryItemCell>(GuildItemSupportSearchWindow);
    RegisterFor<UIGuildItemSupportDetailWindow, CountPicker>(GuildItemSupportDetailWindow);
    RegisterFor<UIGuildItemSupportResultWindow>(GuildItemSupportResultWindow);

    // The list of seasons and the banners are registered here as well, although the list is a page
    // of the guild window. BareRankingList and RankingCell make up the ranking inside the info
    // window.
    RegisterFor<UIGuildMissionInfoWindow, UIGuildMissionSelect, UIGuildMissionSelectCell, UIGuildMissionBannerManager,
        UIGuildMissionBanner, BareRankingList, RankingCell>(GuildMissionInfoWindow);
    // RewardLadderCell is also the type of the two cells for the next rewards in
    // UIGuildMissionInfoWindow, so keep that window in mind when changing this entry.
    RegisterFor<UIGuildMissionRewardWindow, RewardLadder, RewardLadderCell, RewardRow>(GuildMissionRewardWindow);
}

} // namespace yondel
