#pragma once
#include "items/libraries/habitat_list.h"
#include "masterdata/item_data.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIRarityStarsGrid;

/// The details of a material in the library: where it is found and sold, and what can be made of it.
class UIMaterialLibraryDetailWindow : public FieldWindow {
public:
    UIMaterialLibraryDetailWindow(); // in the source file, where the widget classes are complete

    /// Opens nothing for an item that the library doesn't list. `isAcquirable`: the player wants to get the item.
    static void OpenByStackItemId(std::uint64_t itemCode, bool isAcquirable = false, bool isEnableBottomButton = true);
    void SetUp(const LibraryData& libraryData, bool isWanted, bool isEnableBottomButton);
    // For anima or a character: shows only the description and the count. Does nothing for other kinds of items.
    void SetupByAnimaData(const IYondelItemData& anima);
    void SetupByCharacterData(const IYondelItemData& character);
    void EnableBottomButton(bool enable) { UIUtility::SetActive(bottomButtonGo, enable); }

    void OnTapEquipmentSmithing();
    void OnTapSynthesisItem();
    void OnTapGenerateItem();
    void OnTapRequestItemToGuild();

private:
    void OnAppear() override;
    void ShowItem(const IYondelItemData& item);
    void ShowPlaces(bool isAcquirable);
    void ShowButtons();
    /// Refreshes the count and the buttons.
    void ShowOwned();
    void BuyItem(const PointShop& shop);

    Field<Ref<UIItemDataIcon>> uiIcon{"uiIcon"};
    Field<Ref<UIRarityStarsGrid>> rarityStars{"rarityStars"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, detailMessage{"detailMessage"},
        stackCountLabel{"stackCountLabel"}, evolutionItemInfoLabel{"evolutionItemInfoLabel"};
    Field<Ref<SceneObject>> placeRootObject{"placeRootObject"}, noWarppointObject{"noWarppointObject"},
        bottomButtonGo{"bottomButtonGo"};
    Field<Ref<UITable>> cellTable{"cellTable"};
    Field<Template<UIMaterialLibraryHabitatWarpPoint>> habitatCell{"habitatCell"};
    Field<Ref<UIButton>> equipmentSmithingButton{"equipmentSmithingButton"}, synthesisItemButton{"synthesisItemButton"},
        generateItemButton{"generateItemButton"}, requestItemButton{"requestItemButton"};
    Field<Ref<UINotificationBadgeController>> generateBadgeController{"generateBadgeController"},
        requestBadgeController{"requestBadgeController"};
    using Self = UIMaterialLibraryDetailWindow;
    Handlers<&Self::OnTapEquipmentSmithing, &Self::OnTapSynthesisItem, &Self::OnTapGenerateItem,
        &Self::OnTapRequestItemToGuild>
        handlers;

    Row<StackItem> stackItem;
    std::uint64_t itemCode = 0;
    bool isAcquirable = false;
    HabitatList habitats;
    PointShopPurchase purchase;
};

} // namespace yondel
