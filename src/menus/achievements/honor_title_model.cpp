/*
 * Derives the earned titles from the user's flags, lists them for the choosing window, and changes
 * the worn title once the server has confirmed it.
 */
#include "menus/achievements/honor_title_model.h"

#include "boot/common_dialog_template.h"
#include "masterdata/lookup.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/items.h"

namespace yondel {

bool HonorTitleModel::IsOpened(const TitleTableData& title)
{
    // The remainder keeps the bit within 0 to 63: a flagBitCount of 70 asks for bit 6 at
    // flagIndex.
    return UserFlagModel::GetCategory(UserFlagKey::CategoryHonorTitle)
        .GetFlag(title.flagIndex, static_cast<std::uint32_t>(title.flagBitCount % 64));
}

std::vector<Row<TitleTableData>> HonorTitleModel::HonorTitleList()
{
    auto titles = All(Master().TitleTable, IsOpened);
    // The null row goes in after the filtering, so the list has an entry even when no title is
    // earned.
    titles.insert(titles.begin(), Row<TitleTableData>());
    return titles;
}

void HonorTitleModel::Listen()
{
    Hear(UserFlagModel::GetCategory(UserFlagKey::CategoryHonorTitle).OnUpdateFlags,
        [this] { OnUpdateHonorTitleList(); });
    // The model handles the reply, since the window that sent the request has closed by then.
    Hear<A2C_response_title_equip>([](const A2C_response_title_equip& reply) {
        // A refusal returns before the assignment, so the player keeps the title worn until now.
        if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
        UserInfoModel::Get().HonorTitleCode = reply.code;
    });
}

} // namespace yondel
