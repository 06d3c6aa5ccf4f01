#pragma once
#include "items/inventory/accessory_inventory.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIAccessoryAbilityListCell;
class UIFavoriteButton;

/// The details of an accessory, with buttons for all actions. Shown beside the grid of the advanced inventory, or in a
/// dialog.
class UIAccessoryDetailWindow : public YondelBehaviour {
public:
    using Action = std::function<void()>;
    UIAccessoryDetailWindow();
    /// An empty action hides its button.
    void Setup(
        const Shared<AccessoryInventoryInfo>& accessory, Action onCompose, Action onEnhance, Action onSynthesize);
    /// An accessory that a character wears can be neither sold nor made a favourite here.
    void SetWorn(bool isWorn);
    Action OnFavoriteCompleted;

    void OnClickSellItem();
    void OnClickFavorite() { StartRoutine(RequestFavorite(accessoryInfo)); }
    void OnClickComposeItem() { SafeInvoke(OnClickedComposeItem); }
    void OnClickEnhanceItem() { SafeInvoke(OnClickedEnhanceItem); }
    void OnClickSynthesis() { SafeInvoke(OnClickedSynthesis); }

private:
    using This = UIAccessoryDetailWindow;
    bool IsSynthesisEnable() const;
    void ShowButtons();
    Routine RequestFavorite(Shared<AccessoryInventoryInfo> accessory);

    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UITable>> abilityTable{"abilityTable"};
    Field<Template<UIAccessoryAbilityListCell>> abilityCell{"abilityCell"};
    Field<Ref<UIButton>> enhanceButton{"enhanceButton"}, sellButton{"sellButton"}, composeButton{"composeButton"},
        synthesisButton{"synthesisButton"};
    Field<Ref<UIFavoriteButton>> favoriteButton{"favoriteButton"};
    Handlers<&This::OnClickSellItem, &This::OnClickFavorite, &This::OnClickComposeItem, &This::OnClickEnhanceItem,
        &This::OnClickSynthesis>
        handlers;
    CellList<UIAccessoryAbilityListCell> abilities;
    Shared<AccessoryInventoryInfo> accessoryInfo;
    Action OnClickedComposeItem, OnClickedEnhanceItem, OnClickedSynthesis;
};

/// The details as a window of their own.
class UIAccessoryDetailDialog : public FieldWindow {
public:
    /// Does nothing while the dialog is open already.
    static void Create(const Shared<AccessoryInventoryInfo>& accessory, bool isWorn);

private:
    void Setup(const Shared<AccessoryInventoryInfo>& accessory, bool isWorn);

    Field<Ref<UIAccessoryDetailWindow>> view{"view"};
};

} // namespace yondel
