/*
 * Looks up a guild flag and shows its picture, or hides the icon if there is none.
 */
#include "modes/shared/guild_flag.h"

#include "core/ui_utility.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "ui/layout/icon.h"

namespace yondel {

void ShowGuildFlag(const Ref<UIIcon>& icon, std::uint64_t flagId)
{
    const auto flag = GuildFlagTableHelper::Get(flagId);
    UIUtility::SetActive(icon, bool(flag));
    if (flag && icon) icon->Set(OrEmpty(flag->icon));
}

} // namespace yondel
