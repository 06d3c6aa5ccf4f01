/*
 * Draws a row of boost icons, each lit if the player holds at least the stones it needs. OnCreate
 * applies the current visibility and then subscribes to its changes and to icon updates; both lead
 * to UpdateIcon, which rebuilds the row from the master table.
 */
#include "modes/buffs/zumbrel_buffs.h"

#include "items/boosts/stack_item_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/database_asset.h"
#include "player/user_info_model.h"
#include "shop/money/ui_stone_detail_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIZumbrelBuffIcon::SetUp(const ZumbrelBuffData& data, bool enable)
{
    buffIcon->Set(OrEmpty(enable ? data.activeIcon : data.inactiveIcon));
    UIUtility::SetActive(activeEffect, enable);
}

void UIFieldZumbrelBuffList::OnCreate()
{
    UpdateShowZumbrelBuff(UserInfoModel::Get().ShowZumbrelBuff());
    if (const auto& boosts = StackItemManager::GetInstance())
        boosts->OnUpdateZumbrelBuffIcon.SetOnly(*this, [this] { UpdateIcon(); });
    UserInfoModel::Get().OnChangeShowZumbrelBuff.Add<&UIFieldZumbrelBuffList::UpdateShowZumbrelBuff>(*this);
}

void UIFieldZumbrelBuffList::UpdateShowZumbrelBuff(std::optional<bool> showZumbrelBuff)
{
    UIUtility::SetActive(strip, showZumbrelBuff.value_or(true));
    // A hidden strip isn't refilled, so the icons are brought up to date when it is shown again.
    if (showZumbrelBuff.value_or(true)) UpdateIcon();
}

void UIFieldZumbrelBuffList::UpdateIcon()
{
    const std::uint32_t stones = ItemInventoryModel::Get().GetStoneCount();
    // The threshold itself counts: with 300 stones, a boost that needs 300 is lit and one that
    // needs 301 is not.
    iconList.Refill(uiGrid, iconTemplate, Master().ZumbrelBuffTable,
        [=](UIZumbrelBuffIcon& icon, const ZumbrelBuffData& buff) { icon.SetUp(buff, stones >= buff.stone); });
}

void UIFieldZumbrelBuffList::OnClickZumbrelBuff()
{
    WindowManager::CreateAndOpen<&UIStoneDetailWindow::Setup>(enum_item_code_token::stone, false);
}

} // namespace yondel
