/*
 * Fills a tab's label from its page item, keeps the click callback, and switches the mark of the
 * chosen tab.
 */
#include "tools/debug/pages/debug_page_tab.h"

#include "ui/widgets.h"

namespace yondel {

void UIDebugPageTab::Setup(const UIPreproDebug::PageItem& item, std::function<void()> clicked)
{
    nameLabel->SetText(std::string(item.ButtonName));
    nameLabel->SetColor(item.ButtonColor);
    onClick = std::move(clicked);
}

void UIDebugPageTab::ShowChosen(bool isChosen) { UIUtility::SetActive(chosenMark, isChosen); }

} // namespace yondel
