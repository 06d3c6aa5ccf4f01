/*
 * Draws the choices of the parts and material filters as buttons and changes them on a tap. The
 * material panel works on `edited`: a tap changes it and then calls Refresh, which sets the
 * buttons from it again, so they hold no choice of their own. An icon reports its category and
 * section through OnClickAction.
 */
#include "items/filters/filter_panels.h"

#include "core/ui_utility.h"
#include "items/filters/inventory_filter_model.h"
#include "items/filters/mask_group.h"
#include "masterdata/database_asset.h"
#include "masterdata/types.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"

#include "engine/text.h"

namespace yondel {

using MaterialFilter = InventoryFilterModel::MaterialFilter;

void UIYondelPartsFilter::Refresh()
{
    FilterPanel::Refresh();
    partsButtons->Edit(edited.PartsFilter);
}

void UIInventoryFilterIcon::Setup(std::int32_t category, const MaterialFilter::FilterData& data)
{
    Category = category;
    SectionCode = data.SectionCode;
    if (iconSprite) iconSprite->SetSpriteName(GetSpriteName(data.MaterialType));
    const ItemCategoryData& row = OrEmpty(DatabaseAsset::GetInstance().GetItemCategoryData(data.MaterialType));
    if (icon && row.iconData) icon->Set(*row.iconData);
    UIUtility::SetLabelText(nameLabel, std::string(row.typeName));
    // Starts grey; Refresh lights the icon afterwards if its section is chosen.
    SetEnable(false);
}

std::string UIInventoryFilterIcon::GetSpriteName(std::uint32_t materialType)
{
    const auto icon = OrEmpty(DatabaseAsset::GetInstance().GetItemCategoryData(materialType)).iconData;
    // For example, type 3 and code 12 give "material_3_12".
    return icon ? Format("material_{0}_{1}", icon->type, icon->code) : "";
}

void UIInventoryFilterIcon::SetEnable(bool isChosen) { GreyButton(sectionButton, !isChosen); }

void UIMaterialFilter::Refresh()
{
    FilterPanel::Refresh();
    // Used for a category without materials: its button is lit and its list of sections is empty.
    const MaterialFilter::FilterGroup unknown;
    for (std::size_t place = 0; place < icons.size(); ++place) {
        const auto category = static_cast<std::int32_t>(place + 1);
        const auto found = edited.FilterCategories.find(category);
        const auto& group = found != edited.FilterCategories.end() ? found->second : unknown;
        GreyButton(allButtons.at(place), !group.IsEnable);
        icons[place].Refill(sectionTables.at(place), sectionIcons.at(place), group.CategoryList,
            [&](UIInventoryFilterIcon& icon, const MaterialFilter::FilterData& section) {
                icon.Setup(category, section);
                // While the whole category is shown, the section icons stay grey.
                icon.SetEnable(!group.IsEnable && section.IsEnabled);
                icon.OnClickAction.SetOnly(*this, std::bind_front(&UIMaterialFilter::OnClickMaterilIcon, this));
            });
    }
}

void UIMaterialFilter::OnClickMaterilIcon(std::int32_t category, std::uint32_t sectionCode)
{
    // The group exists, because icons are made only from the lists of existing groups.
    edited.FilterCategories.at(category).SelectFilter(sectionCode);
    Refresh();
}

void UIMaterialFilter::ResetCategoryFilter(std::int32_t category)
{
    const auto found = edited.FilterCategories.find(category);
    if (found == edited.FilterCategories.end()) return;
    // A partial choice doesn't count as everything, so the first tap brings back the whole
    // category and the second empties it.
    if (found->second.IsEnable)
        found->second.AllOff();
    else
        found->second.Reset();
    Refresh();
}

} // namespace yondel
