#pragma once
#include "items/inventory/accessory_inventory.h"
#include "items/inventory_windows/cells/ui_advanced_inventory_item_cell.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;
class HoldPressButton;

/// One ability of an accessory. Its layout may leave out any part.
class UIAccessoryAbilityListCell : public YondelBehaviour {
public:
    /// `population`: the abilities that share their limits with this one.
    void Setup(const AccessoryInventoryAbilityModel& ability, const AccessoryAbilities& population);
    /// Shows a secret ability: the server will choose it.
    void SetupAbilityEmpty();

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, valueLabel{"valueLabel"}, descriptionLabel{"descriptionLabel"},
        unlockLevel{"unlockLevel"};
    Field<Ref<SceneObject>> overLimitSymbol{"overLimitSymbol"};
};

/// An accessory's picture, name and abilities. A tap opens its details.
class UIAccessoryCommonInfo : public YondelBehaviour {
public:
    /// If `wearer` is given, the limits of effects apply to all accessories together that this character wears.
    void Setup(const Shared<AccessoryInventoryInfo>& accessory, const CharacterInventoryInfo* wearer = nullptr);
    void SetupWithNumber(const Shared<AccessoryInventoryInfo>& accessory, int number);
    void ShowDetail();

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<std::vector<Ref<UIAccessoryAbilityListCell>>> abilityCells{"abilityCells"};
    Handlers<&UIAccessoryCommonInfo::ShowDetail> handlers;
    Shared<AccessoryInventoryInfo> accessoryInventoryInfo;
    bool isWorn = false;
};

/// A tile of the inventory on which a long press opens the accessory's details.
class UIAccessorySelectCell : public UIAdvancedInventoryItemCell {
private:
    void OnCreate() override;

    Field<Ref<HoldPressButton>> holdPressButton{"holdPressButton"};
};

class UIAccessoryAbilityLimitListCell : public YondelBehaviour {
public:
    void Setup(const AccessoryAbilityTotalEffectModel& total);

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, ratioLabel{"ratioLabel"};
    Field<Ref<SceneObject>> overLimitSymbol{"overLimitSymbol"};
};

/// Lists the total of each effect that a character's accessories have, and its limit.
class UIAccessoryAbilityLimitConfirmationWindow : public FieldWindow {
public:
    void Setup(const std::vector<AccessoryAbilityTotalEffectModel>& totals);

private:
    Field<Ref<UITable>> table{"table"};
    Field<Template<UIAccessoryAbilityLimitListCell>> cellPrefab{"cellPrefab"};
    CellList<UIAccessoryAbilityLimitListCell> cells;
};

} // namespace yondel
