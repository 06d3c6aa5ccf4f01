/*
 * Shows one world as a cell and passes taps on to a callback. The cell doesn't mark itself: the
 * callback does that, since it also has to unmark the cell chosen before.
 */
#include "boot/title/ui_world_list_item.h"

#include "boot/account/account_model.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/string_table_helper.h"

namespace yondel {

void UIWorldListItem::Setup(const World& world, std::function<void(UIWorldListItem&)> onSelectedAction)
{
    info = world;
    SetIsSelected(false);
    if (nameLabel) nameLabel->SetText(world.WorldName);
    constexpr std::string_view keys[] = {"DIC_WORLDLIST_STATUS_COMFORT_LABEL", "DIC_WORLDLIST_STATUS_RECOMMEND_LABEL",
        "DIC_WORLDLIST_STATUS_CROWDED_LABEL", "DIC_WORLDLIST_STATUS_FULL_LABEL"};
    // The number comes unchecked from the gate's list. 4 is past the end and -1 becomes huge in
    // the cast, so both leave label and background as they are.
    if (const auto status = static_cast<std::size_t>(world.Status); status < std::size(keys)) {
        if (worldStatus) {
            worldStatus->SetText(StringTableHelper::Get(keys[status]));
            worldStatus->SetEffectColor(statusLooks[status].outlineColor);
        }
        if (worldStatusBG) worldStatusBG->SetSpriteName(statusLooks[status].spriteName);
    }
    OnSelectedAction = std::move(onSelectedAction);
    UIUtility::SetActive(existCharacter, world.IsExistAvatar());
    UIUtility::SetActive(nonExistCharacter, !world.IsExistAvatar());
    isLastLogined = AccountModel::Get().SelectedWorldId() == world.WorldId;
    UIUtility::SetActive(lastLoginWorld, isLastLogined);
    // Comes last, since the callback stored above is called here and reads isLastLogined to decide
    // about the confirm button.
    if (isLastLogined) OnClick();
}
void UIWorldListItem::SetIsSelected(bool selected) { UIUtility::SetActive(selectedFrame, selected); }

} // namespace yondel
