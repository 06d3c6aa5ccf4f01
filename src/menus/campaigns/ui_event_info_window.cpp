/*
 * Loads an event's title and page layout into the window, then lets the player leaf through the
 * pages. Setup clears the window and starts Load, which fetches the title first and the pages
 * second. ShowPage does nothing until Load has stored pageData. Clear undoes all of this, both
 * before another event is loaded and when the window disappears.
 */
#include "menus/campaigns/ui_event_info_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/campaigns/loaded_part.h"
#include "menus/widgets/ui_event_info_button.h"
#include "ui/widgets.h"

namespace yondel {

void UIEventInfoCurrency::Setup()
{
    currencyIcon->Show(StackedItemTableHelper::GetStackItem(currencyCode, true));
    currencyLabel->SetText(std::to_string(ItemInventoryModel::Get().GetPossessionCount(currencyCode)));
}

void UIEventInfoPage::Setup(std::uint32_t code)
{
    for (const auto& currency : currencyies) currency->Setup();
    for (const auto& button : buttons) button->Setup(code);
}

void UIEventInfoPage::ShowOnly(int page)
{
    for (int index = 0; const auto& one : pageObjs) UIUtility::SetActive(one, index++ == page);
}

void UIEventInfoWindow::Setup(std::uint32_t eventCode)
{
    Clear();
    loading = StartRoutine(Load(eventCode));
}

void UIEventInfoWindow::Clear()
{
    // Comes first so that a running Load can't go on to fill the roots emptied below.
    loading.Stop();
    pageData = nullptr;
    UIUtility::DeleteChildren(titleRootObj);
    UIUtility::DeleteChildren(pageRootObj);
    UIUtility::SetActiveObjects({arrowLeftObj, arrowRightObj}, false);
}

Routine UIEventInfoWindow::Load(std::uint32_t code)
{
    co_await LoadPart(
        titleRootObj, [code](auto& resources, auto onLoaded) { resources.LoadEventInfoTitlePrafab(code, onLoaded); });
    const auto pages = co_await LoadPart(
        pageRootObj, [code](auto& resources, auto onLoaded) { resources.LoadEventInfoPagePrafab(code, onLoaded); });
    pageData = pages ? pages->FirstBelow<UIEventInfoPage>(true) : nullptr;
    // Without pages the window stays open with both arrows hidden.
    if (!pageData) co_return;
    pageData->Setup(code);
    ShowPage(0);
}

void UIEventInfoWindow::ShowPage(int page)
{
    // The arrow handlers pass nowPage - 1 or nowPage + 1 unchecked, so the range is enforced here:
    // with 3 pages, only 0 to 2 get through.
    if (!pageData || page < 0 || page >= pageData->GetPageMax()) return;
    nowPage = page;
    pageData->ShowOnly(page);
    UIUtility::SetActive(arrowLeftObj, page > 0);
    UIUtility::SetActive(arrowRightObj, page + 1 < pageData->GetPageMax());
}

} // namespace yondel
