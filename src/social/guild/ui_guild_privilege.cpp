/*
 * Shows guild discounts in two forms: one level on a page, and all levels in a window with the
 * current one marked. Both read the percentages through the shared list of privileges, whose order
 * decides which label shows which discount. Setup on the page keeps the level that a tap hands to
 * the window.
 */
#include "social/guild/ui_guild_privilege.h"

#include "masterdata/helpers/guild_table_helper.h"
#include "social/guild/guild_views.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using GuildViews::privileges;

void UIGuildPrivilege::Setup(std::uint32_t guildLevel)
{
    level = guildLevel;
    const GuildPrivilegeData& row = OrEmpty(GuildPrivilegeTableHelper::Get(level));
    // The shorter list sets the limit, so a layout with too few labels is not overrun. Each
    // entry's percent is a pointer to a member of the row.
    for (std::size_t i = 0; i < std::min(privileges.size(), privilegeLabels.size()); ++i) {
        SetTextKey(privilegeLabels[i], privileges[i].key);
        SetTextKey(percentLabels[i], "DIC_CMN_FORMAT_PERCENTAGE", row.*privileges[i].percent);
    }
}

void UIGuildPrivilege::OnClickDetailWindow() { WindowManager::CreateAndOpen<&UIGuildPrivilegeWindow::Setup>(level); }

void UIGuildPrivilegeParamCell::SetUp(const GuildPrivilegeData& data, bool isSelect)
{
    LevelLabel->SetText(Format("Lv{0}", data.lowerLevelLimit));
    for (std::size_t i = 0; i < std::min(privileges.size(), ParamLabel.size()); ++i)
        ParamLabel[i]->SetText(Format("{0}%", data.*privileges[i].percent));
    selectMark->SetActive(isSelect);
}

void UIGuildPrivilegeWindow::Setup(std::uint32_t level)
{
    // The text keys count from 1: the first label gets DIC_GUILD_PRVILEGE_TYPE_1.
    for (int type = 1; const auto& label : typeCellLabelList)
        SetTextKey(label, "DIC_GUILD_PRVILEGE_TYPE_" + std::to_string(type++));
    cells.Fill(mainTable, baseParamCell, GuildPrivilegeTableHelper::GuildPrivilegeTable(),
        [level](UIGuildPrivilegeParamCell& cell, const GuildPrivilegeData& row) {
            // Only a row whose lower limit equals the level exactly is marked.
            cell.SetUp(row, row.lowerLevelLimit == level);
        });
}

} // namespace yondel
