/*
 * Fills the cells of a costume list and handles clicks on rarity looks: an owned look goes to the
 * outfit panel to be tried on, while a missing one is only marked and explained by a notice.
 */
#include "characters/menu/costume_cell.h"

#include "characters/character_inventory_info.h"
#include "characters/menu/ui_character_outfit.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void CostumeCell::Show(UICharacterOutfit& outfit, const IYondelItemData& costume, const std::string& name)
{
    outfitInfo = &outfit;
    code = costume.Code;
    if (costumeIcon) costumeIcon->Setup(costume);
    UIUtility::SetLabelText(costumeName, name);
    SetIsSelected(false);
}

void CostumeCell::SetIsPossenssion(bool value)
{
    isPossenssion = value;
    UIUtility::SetActive(enabledGroup, value);
    UIUtility::SetActive(disabledGroup, !value);
}

void RarityCostumeCell::Setup(
    const CharacterInventoryInfo& charaInfo, const CharacterData& form, UICharacterOutfit& outfit)
{
    std::string name(form.name);
    for (int star = 0; star < form.rarity; ++star) name += TextOf("DIC_COSTUME_RARITY_CELL_LABEL_RARITY_CODE");
    Show(outfit, form, name);
    // A hero owns the looks of its present rarity and below: at rarity 4, form 4 is available and
    // form 5 is not.
    SetIsPossenssion(OrEmpty(charaInfo.Data()).rarity >= form.rarity);
    if (!IsPossenssion() && form.rarity >= 2)
        SetTextKey(releaseDescriptionLabel, Format("DIC_COSTUME_RARE{0}GET_LABEL", form.rarity));
}

void RarityCostumeCell::OnClickSelected()
{
    if (IsPossenssion()) return outfitInfo->OnChangedCostume(*this);
    // Besides the frames, this resets the panel's chosen costume and disables its confirm button,
    // so a missing look can't be confirmed.
    outfitInfo->DeselectAllCostume();
    SetIsSelected(true);
    Tell("DIC_COSTUME_NO_RARITY_COTUME_DIALOG_LABEL");
}

} // namespace yondel
