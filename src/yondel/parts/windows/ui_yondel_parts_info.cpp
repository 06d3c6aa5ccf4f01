/*
 * Fills the info windows for facilities, parts and bodies by turning a master data row into a
 * level text and a list of stats for ShowSheet. An item code or a field part is first resolved to
 * its row, then passed to the overload of Set for that row type. The exterior window builds on
 * this with a skill, a lock and a reinforce button. Its state is ownedPart, which has to be found
 * before the reinforce button can be shown.
 */
#include "yondel/parts/windows/ui_yondel_parts_info.h"

#include "core/platform/ui_web_view.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "menus/game_menu/facility_windows.h"
#include "menus/web_windows.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

UIYondelPartsInfo::UIYondelPartsInfo() = default;

void UIYondelPartsInfo::Set(std::uint64_t itemCode, bool isEquip)
{
    const auto kind = DataUtility::ToCodeToken(itemCode);
    if (kind == enum_item_code_token::yondel_facilities)
        Set(OrEmpty(YondelFacilityTableHelper::GetItem(itemCode)), isEquip);
    else if (kind == enum_item_code_token::yondel_parts)
        Set(OrEmpty(YondelPartsTableHelper::GetItem(itemCode)), isEquip);
}

void UIYondelPartsInfo::Set(const YondelPartsFieldData& part, bool isEquip)
{
    Set(OrEmpty(part.PartsData), isEquip);
    // A no-op in this class; the exterior window overrides it to find the owned part by its serial
    // and redraw the lock.
    UpdateFavoriteButtonStatus(part.Serial);
}

void UIYondelPartsInfo::Set(const YondelPartsData& part, bool isEquip)
{
    // Clears the help of a facility shown earlier in the same window; bundle id 0 also hides the
    // description button.
    SetHelp({}, 0);
    ShowSheet(part, std::to_string(part.level), FightingStats(part), isEquip);
}

void UIYondelPartsInfo::Set(const YondelFacilityData& facility, bool isEquip)
{
    SetHelp(facility.webViewHelpPage, facility.descriptionBundleId);
    // The facility is both kind and data: its own effects select the rows and supply the values.
    YondelStats stats = EffectStats(facility, facility);
    const std::uint32_t side = facility.requiredBlock;
    // requiredBlock is the side of a square, so a side of 3 is shown as 9 blocks, ahead of the
    // effects.
    stats.insert(stats.begin(), {TextOf("DIC_PARAM_REQUIRED_BLOCK"), side * side});
    ShowSheet(facility, facility.maxLevel == 1 ? TextOf("DIC_SKILL_PARAM_EMPTY") : std::to_string(facility.level),
        stats, isEquip);
}

void UIYondelPartsInfo::Set(const YondelLevelTableData& level, const YondelTableData& body)
{
    SetHelp({}, 0);
    // Level and battle values come from the level row, everything else from the body.
    ShowSheet(body, std::to_string(level.level), FightingStats(level));
}

void UIYondelPartsInfo::SetHelp(std::string_view page, std::uint64_t bundleId)
{
    webViewHelpPage = page;
    descriptionBundleId = bundleId;
    UIUtility::SetActive(descriptionButton, bundleId != 0);
}

UIButton* UIYondelPartsInfo::GetCloseButton() const { return closeButton.Get(); }
void UIYondelPartsInfo::SetActiveCloseButton(bool active) { UIUtility::SetActive(closeButton, active); }
void UIYondelPartsInfo::OnClickDescription() { UIYondelFacilityDescriptionWindow::Create(descriptionBundleId); }

void UIYondelPartsInfo::OpenHelpPage(std::string_view page)
{
    UIWebViewWindow::OpenWindow(
        UIWebView::GetUrl(UIWebView::UrlType::YondelParts, page.empty() ? "" : "/" + std::string(page), true));
}

using Exterior = UIYondelPartsExteriorInfo;

Exterior::UIYondelPartsExteriorInfo() = default;

void Exterior::Open(Row<YondelPartsData> part)
{
    WindowManager::CreateAndOpen<Exterior>([part](Exterior& window) { window.Set(OrEmpty(part), false); });
}

void Exterior::Open()
{
    UIYondelPartsInfo::Open();
    // Forgets the part of an earlier use; SetReinforce or a serial sets the next one.
    ownedPart = nullptr;
}

void Exterior::OnAppear()
{
    UIYondelPartsInfo::OnAppear();
    Hear(ItemInventoryModel::Get().OnUpdateYondelPartsFavorite, [this] { ShowLock(); });
}

void Exterior::Set(const YondelPartsData& part, bool isEquip)
{
    UIYondelPartsInfo::Set(part, isEquip);
    SetButtons(false);
    ShowSkill(part);
}

void Exterior::SetReinforce(std::uint32_t serial, bool isEquip)
{
    ownedPart = ItemInventoryModel::Get().YondelPartsInventoryDic().Find(serial);
    if (!ownedPart) return Close();
    isEquipped = isEquip;
    BadgeManager::CheckYondelPart(serial);
    // Set ends with SetButtons(false), so the call with the real button state has to come after
    // it.
    Set(*ownedPart->Data(), isEquip);
    SetButtons(!IfOpen(WindowIndex::YondelPartsEvolutionConfirmation));
}

void Exterior::SetButtons(bool isReinforce)
{
    // `isReinforce` is tested first because ownedPart may be null when it is false. A part with
    // evolutionCode 0 gets no button.
    UIUtility::SetActive(reinforceButton, isReinforce && ownedPart->Data()->evolutionCode != 0);
    SetActiveCloseButton(!isReinforce);
    ShowLock();
}

void Exterior::UpdateFavoriteButtonStatus(std::optional<std::uint32_t> serial)
{
    // Without a serial the current part is kept and only its lock is redrawn.
    if (serial) ownedPart = ItemInventoryModel::Get().YondelPartsInventoryDic().Find(*serial);
    ShowLock();
}

void Exterior::OnClickReinforceButton()
{
    OpenEvolution(isEquipped);
    Close();
}

} // namespace yondel
