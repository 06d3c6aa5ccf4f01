#pragma once
#include "characters/menu/costume_cell.h"

namespace yondel {

/// A costume of the shop in the list of a hero's outfits: its bonuses, and whether and until when it is sold.
class UIPremiumCostumeCell : public CostumeCell {
public:
    void Setup(UICharacterOutfit& outfit, const CostumeTableData& costume);
    Row<CostumeTableData> CostumeData() const { return costumeData; }
    void OnClickSelected() override;
    void OnClickPurchaseButton();

private:
    void SetupSellInfo();
    void ShowAbilityLabel();
    void GoShopping();
    void OnBackFromShop(bool wasSelected);

    Field<Ref<SceneObject>> sellInfoRoot{"sellInfoRoot"}, purchaseButton{"purchaseButton"};
    Field<Ref<UILabel>> sellingStateLabel{"sellingStateLabel"}, descriptionLabel{"descriptionLabel"},
        priceLabel{"priceLabel"}, purchaseTimeLimitLabel{"purchaseTimeLimitLabel"};
    Field<Ref<UIIcon>> currencyIcon{"currencyIcon"};
    // One entry for each ability: vitality, attack, magic attack, defence, magic defence, condition.
    Field<std::vector<Ref<SceneObject>>> abilityLabelRoot{"abilityLabelRoot"}, upArrow{"upArrow"};
    Field<std::vector<Ref<UILabel>>> abilityLabel{"abilityLabel"};
    Handlers<&UIPremiumCostumeCell::OnClickPurchaseButton> handlers;

    Row<CostumeTableData> costumeData;
};

} // namespace yondel
