#pragma once
#include "characters/menu/costume_cell.h"

namespace yondel {

/// A costume of the shop among a hero's outfits.
class UIPremiumCostumeCell : public CostumeCell {
public:
    void Setup(UICharacterOutfit& outfit, const CostumeTableData& costume);
    void OnClickSelected() override;

private:
    /// Whether and until when the shop sells it.
    void ShowSale();
};

} // namespace yondel
