/*
 * Presents a purchase with its picture on top of what the base class shows. Present makes the
 * window, opens it with the facility animation, fills it and waits for the player to close it.
 * Both overrides of Set go through ShowProduction first and then leave the rest to the base class.
 */
#include "shop/ui_purchase_yondel_parts_info.h"

#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_routines.h"

namespace yondel {

Routine UIPurchaseYondelPartsInfo::Present(WindowIndex index, std::uint64_t itemCode)
{
    const auto window = co_await MakeWindow<UIPurchaseYondelPartsInfo>(index);
    // No window means nothing to wait for, so the routine simply ends.
    if (!window) co_return;
    window->OpenAtYondelFacility();
    window->Set(itemCode, false);
    co_await WaitForClose(window);
}

void UIPurchaseYondelPartsInfo::OpenWith(const std::string& clipName)
{
    // Chosen before Open, so that the opening finds the right clip.
    openAnimClipName = clipName;
    Open();
}

void UIPurchaseYondelPartsInfo::OnAppear()
{
    UIYondelPartsExteriorInfo::OnAppear();
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
}

void UIPurchaseYondelPartsInfo::ShowProduction(Row<IconData> picture, bool isPart)
{
    UIUtility::SetActive(partOnlyRoot, isPart);
    UIUtility::SetActive(productionIcon, static_cast<bool>(picture));
    // Without a picture the icon is hidden and nothing is read through the empty row.
    if (productionIcon && picture) productionIcon->Set(*picture);
}

void UIPurchaseYondelPartsInfo::Set(const YondelPartsData& part, bool isEquip)
{
    ShowProduction(part.productionIcon, true);
    UIYondelPartsExteriorInfo::Set(part, isEquip);
}

void UIPurchaseYondelPartsInfo::Set(const YondelFacilityData& facility, bool isEquip)
{
    ShowProduction(facility.productionIcon, false);
    UIYondelPartsExteriorInfo::Set(facility, isEquip);
}

} // namespace yondel
