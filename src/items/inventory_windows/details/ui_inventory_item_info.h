#pragma once
#include "items/inventory_windows/inventory_entry.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CountPicker;

/// One item. The player chooses how many of it to sell.
class UIInventoryItemInfo : public FieldWindow {
public:
    /// `count` is how many the player has. The initial choice is all of them, or as many as the gold limit allows.
    void SetUp(const InventoryEntry& entry, bool isUsable, std::uint32_t count);

    bool CanSellItem() const;
    bool GoldLimitOver() const;
    UIButton* GetSellItemButton() const { return sellItemButton.Get(); }

    void OnClickSell();
    void OnClickUse() { Close(); }

private:
    void OnAppear() override;
    std::uint64_t Price() const;
    void ShowPrice();
    bool NeedsRarityQuestion() const;
    void AskForRarity();
    void Sell();
    void OnSold(std::uint32_t result);

    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, itemDescriptionLabel{"itemDescriptionLabel"};
    Field<Ref<UILabel>> itemCountLabel{"itemCountLabel"}, sellPriceLabel{"sellPriceLabel"};
    Field<Ref<UILabel>> overLimitCautionLabel{"overLimitCautionLabel"};
    Field<Ref<CountPicker>> countPicker{"countPicker"};
    Field<Ref<SceneObject>> clockArea{"clockArea"};
    Field<Ref<UIButton>> useItemButton{"useItemButton"}, sellItemButton{"sellItemButton"};
    Field<Color> normalColor{"normalColor"}, maxColor{"maxColor", Color{1, 0, 0}};
    Handlers<&UIInventoryItemInfo::OnClickSell, &UIInventoryItemInfo::OnClickUse> handlers;

    InventoryEntry item;
    IYondelItemData itemData;
    bool isSelling = false;
};

} // namespace yondel
