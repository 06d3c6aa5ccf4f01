/*
 * Joins the list of worn equipment and the accessory list into one scrolling page. Setup() passes
 * the same character to both and then lays them out. While the page is shown, the lists' events
 * are linked crosswise, so that a change begun in one covers the other until it ends.
 */
#include "items/equipment/lists/ui_basic_equipment_list.h"

#include "characters/character_inventory_info.h"
#include "items/anima_accessories/accessories/ui_accessory_list.h"
#include "items/equipment/lists/ui_standard_equipment_list.h"
#include "ui/widgets.h"

namespace yondel {

void UIBasicEquipmentList::OnAppear()
{
    // The handlers keep a reference to the other list, so both lists must outlive the links.
    const auto link = [this](IUIBasicEquipmentList& list, IUIBasicEquipmentList& other) {
        Hear(list.OnSelected, [&other] { other.Disable(); });
        Hear(list.OnSelfReleased, [&other] { other.Release(); });
    };
    link(*standardList, *accessoryList);
    link(*accessoryList, *standardList);
}

void UIBasicEquipmentList::OnDisappear()
{
    // Leaving the page during a change would otherwise leave covers and the choice window behind.
    // A list may already be gone here, hence the checks.
    if (standardList) standardList->Release();
    if (accessoryList) accessoryList->Release();
}

void UIBasicEquipmentList::Setup(const Shared<CharacterInventoryInfo>& characterInfo, bool isOperability)
{
    standardList->Setup(characterInfo, isOperability);
    accessoryList->Setup(characterInfo, isOperability);
    buttonInventory->SetEnabled(isOperability);
    // Without a character the label keeps its state. It needs both collections empty: one
    // accessory is enough to hide it.
    if (characterInfo)
        UIUtility::SetActive(
            nothingWornLabel, characterInfo->EquipmentInventoryInfos().empty() && characterInfo->Accessories.empty());
    // The table is arranged after both lists are filled, and the scroll view adapts last because
    // it depends on the resulting size.
    table->Reposition();
    scrollView->FollowContent();
}

void UIBasicEquipmentList::ResetScrollPosition() { scrollView->ResetPosition(); }
UIStandardEquipmentList& UIBasicEquipmentList::GetStandardEquipmentList() const { return *standardList; }
UIAccessoryList& UIBasicEquipmentList::GetAccessoryList() const { return *accessoryList; }

} // namespace yondel
