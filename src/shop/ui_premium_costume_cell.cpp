#include "shop/ui_premium_costume_cell.h"

#include "characters/menu/ui_character_outfit.h"
#include "items/inventory/item_inventory_model.h"

#include "engine/log.h"

namespace yondel {

void UIPremiumCostumeCell::Setup(UICharacterOutfit& outfit, const CostumeTableData& costume)
{
    Show(outfit, costume, std::string(costume.name));
    SetIsPossenssion(ItemInventoryModel::IsPossenssion(
        enum_item_code_token::costume, costume.flagIndex, static_cast<std::uint32_t>(costume.flagBitCount)));
    ShowSale();
}

void UIPremiumCostumeCell::OnClickSelected() { outfitInfo->OnChangedCostume(*this); }

void UIPremiumCostumeCell::ShowSale() { NOT_BUILT_YET(); }

} // namespace yondel
