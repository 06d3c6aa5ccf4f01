/*
 * Filters items as they are won and keeps a count per code until the player asks to see them.
 * `AddItem` decides by the master data's judgement and by rarity; `CallGetRareItemWindow` hands
 * the whole list to a result window and starts over with an empty one.
 */
#include "items/notices/get_rare_item_information_model.h"

#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/dungeons/ui_instance_dungeon_result_window.h"
#include "ui/window/window_manager.h"

namespace yondel {

void GetRareItemInformationModel::AddItem(std::uint64_t code, std::uint32_t count)
{
    using Judge = GetRareItemInformationData::eJudgeType;
    const auto isJudged = [&](Judge judge) {
        return Any(Master().PartialData->GetRareItemInformationTable, Is(&GetRareItemInformationData::itemCode, code),
            Is(&GetRareItemInformationData::judgeType, judge));
    };
    const IYondelItemData item = ItemTableHelper::GetItemData(code);
    // A negative judgement is tested first, so it beats both a high rarity and a positive
    // judgement. Unknown codes end here too.
    if (!item || isJudged(Judge::negative)) return;
    const std::uint32_t least = GameSettingsHelper::FieldGetRareitemInformationRarity;
    if (std::cmp_greater_equal(item.Rarity, least) || isJudged(Judge::positive)) getItemList[code] += count;
}

void GetRareItemInformationModel::CallGetRareItemWindow()
{
    if (!IsGotRareItem()) return;
    // The list is emptied before the window opens and the callback owns the old contents, so items
    // won later start a new list.
    WindowManager::CreateAndOpen<UIInstanceDungeonResultWindow>(
        [items = std::exchange(getItemList, {})](UIInstanceDungeonResultWindow& window) {
            window.Setup(items, TextOf("DIC_FIELD_GET_RAREITEM_INFORMATION_TITLE"));
        });
}

} // namespace yondel
