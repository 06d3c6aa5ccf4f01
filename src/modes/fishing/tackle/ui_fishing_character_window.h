/*
 * Declares the window in which the player chooses who fishes, and the cell for one candidate. The
 * window owns the choice and the cells report to it: onSelect hands over the tapped row, and
 * onShopClosed lets the window update its list after a visit to the shop. A tap only changes who
 * is on display; OnClickChangeCharacter stores the choice.
 */
#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIAvatarComponent;

/// A character who can hold the rod, or a hint how the player can get that character.
class UIFishingCharacterCell final : public YondelBehaviour {
public:
    // The row must not be null, since the click handlers dereference it later.
    void Setup(Row<FishCharacterData> row, bool isSelected, bool isEquipment);
    // Called only for an enabled character who is an NPC or has a hero in the inventory.
    std::function<void(Row<FishCharacterData>)> onSelect;
    std::function<void()> onShopClosed;

    void OnClickMe();
    void OnClickChangeCostume();
    void OnClickPurchaseButton();

private:
    // Hides the price and the time limit if the offer is null.
    void ShowSale(Row<ShopTabLineUpItemData> offer);

    Field<Ref<SceneObject>> objLight{"objLight"}, objEquipment{"objEquipment"}, objCostume{"objCostume"},
        objRootEnable{"objRootEnable"}, objRootDisable{"objRootDisable"}, purchaseButton{"purchaseButton"},
        sellInfoRoot{"sellInfoRoot"};
    Field<Ref<UILabel>> labelName{"labelName"}, labelDescription{"labelDescription"},
        labelGetDescription{"labelGetDescription"}, purchaseTimeLimitLabel{"purchaseTimeLimitLabel"},
        priceLabel{"priceLabel"};
    Field<Ref<UIItemDataIcon>> iconChara{"iconChara"};
    Field<Ref<UIIcon>> priceIcon{"priceIcon"};
    using This = UIFishingCharacterCell;
    Handlers<&This::OnClickMe, &This::OnClickChangeCostume, &This::OnClickPurchaseButton> handlers;

    Row<FishCharacterData> fishCara;
};

/// Shows heroes and fairies, of whom the player chooses one to fish.
class UIFishingCharacterWindow final : public FieldWindow {
public:
    // Puts the stored character on display and opens the tab of heroes.
    void InitView();
    void OnClickTabNormalChara() { SetupTab(FishCharaType::Character); }
    void OnClickTabFairyChara() { SetupTab(FishCharaType::Fairy); }
    void OnClickChangeCharacter();

private:
    void OnAppear() override { HideWhileOpen({WindowIndex::FishingWindow}); }
    void OnDisappear() override;
    void SetupTab(FishCharaType type);
    // Brings the list and the change button in line with the config and the inventory. It leaves
    // the model alone.
    void Refresh();
    void OnCallSelectCharacter(Row<FishCharacterData> row);
    // Has to follow each change of fishChara, since Refresh doesn't load the model.
    void LoadAvater();

    Field<Template<UIFishingCharacterCell>> objCharacterCell{"objCharacterCell"};
    Field<Ref<UITable>> tableRoot{"tableRoot"};
    Field<Ref<UIButton>> buttonChangeCharacter{"buttonChangeCharacter"};
    Field<Ref<UIAvatarComponent>> avatarLoader{"avatarLoader"};
    Field<Ref<SceneObject>> normalTabSelectObj{"normalTabSelectObj"}, fairyTabSelectObj{"fairyTabSelectObj"};
    using This = UIFishingCharacterWindow;
    Handlers<&This::OnClickTabNormalChara, &This::OnClickTabFairyChara, &This::OnClickChangeCharacter> handlers;

    Row<FishCharacterData> fishChara; // the character on display
    // Limits the list only, so the character on display may belong to the other tab.
    FishCharaType selectingType = FishCharaType::Character;
    CellList<UIFishingCharacterCell> charaCells;
};

} // namespace yondel
