/*
 * Writes a guild's figures and conditions into one panel, which the search rows, the application
 * dialog and the detail window share.
 */
#include "social/guild/search/guild_summary.h"

#include "items/icons/ui_item_data_icon.h"
#include "modes/shared/guild_flag.h"
#include "modes/shared/ranking_list.h"
#include "social/guild/guild_views.h"
#include "ui/widgets.h"

namespace yondel {

void GuildSummary::Show(const GuildInfo& guild, const GuildSettingInfo& setting)
{
    // An id of 0 marks an empty record. The texts are still built from its default values then,
    // but each label gets a dash instead.
    const auto show = [&](const Ref<UILabel>& label, const std::string& text) {
        ShowPlayersName(label, guild.GuildId != 0 ? text : "-");
    };
    show(levelLabel, std::to_string(guild.GuildLevel));
    show(nameLabel, guild.GuildName);
    show(memberLabel, Format("{0}/{1}", guild.MemberNum, guild.MemberMax));
    show(contributionLabel, std::to_string(guild.GuildExp));
    show(masterNameLabel, guild.MasterName);
    using Setting = GuildSettingInfo;
    show(permitLabel, Setting::TextOfChoice(Setting::PermitValue, setting.Permit));
    show(styleLabel, Setting::TextOfChoice(Setting::StyleValue, setting.Style));
    show(infoLevelLabel, Setting::TextOfChoice(Setting::InfoLevelValue, setting.InfoLevel));
    show(needLevelLabel, Setting::TextOfChoice(Setting::NeedLevelValue, setting.NeedLevel));
    // The icons don't pass through `show`, so for an empty guild they are set from the record's
    // default values.
    GuildViews::ShowLeader(leaderIcon, LeaderDataOf(guild.LeaderCharacter));
    ShowGuildFlag(flagIcon, setting.FlagID);
}

} // namespace yondel
