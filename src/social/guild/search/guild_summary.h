#pragma once
#include "core/yondel_behaviour.h"
#include "social/guild/guild_records.h"
#include "ui/forward.h"

namespace yondel {

/// A guild at a glance: its master, its size, and its conditions for new members.
class GuildSummary : public YondelBehaviour {
public:
    /// For an empty `guild`, shows dashes.
    void Show(const GuildInfo& guild, const GuildSettingInfo& setting);

private:
    Field<Ref<UIItemDataIcon>> leaderIcon{"leaderIcon"};
    Field<Ref<UIIcon>> flagIcon{"flagIcon"};
    Field<Ref<UILabel>> levelLabel{"guildLevelLabel"}, nameLabel{"guildNameLabel"}, memberLabel{"guildMemberLabel"},
        contributionLabel{"guildContributionLabel"}, masterNameLabel{"guildMasterNameLabel"};
    Field<Ref<UILabel>> permitLabel{"permitLabel"}, styleLabel{"styleLabel"}, infoLevelLabel{"infoLevelLabel"},
        needLevelLabel{"needLevelLabel"};
};

} // namespace yondel
