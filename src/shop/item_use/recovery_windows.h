#pragma once
#include "core/shared.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/ui_recovery_item_select_cell.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Base of the windows that refill a value which recovers slowly by itself. The player uses stones or recovery items.
class RecoveryWindow : public FieldWindow {
protected:
    struct Means {
        std::uint32_t effectType = 0, target = 0;
        StackItemInfos items;
        std::uint32_t recoveriesLeft = 0, stonePrice = 0;
        std::function<void()> payStones;
    };
    void ShowMeans(const Means& means);
    void ShowRecoveriesLeft(std::uint32_t left, std::string_view formatKey, std::string_view limitKey);
    void ShowValue(std::uint32_t value, std::uint32_t max, bool isMax, std::optional<TimeSpan> wait);

    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UIProgressBar>> bar{"valueBar"};
    Field<Ref<UILabel>> recoveryCountLabel{"recoveryCountLabel"};

private:
    Field<Ref<UILabel>> valueLabel{"valueLabel"}, valueMaxLabel{"valueMaxLabel"}, recoveryTime{"recoveryTime"};
    Field<Color> valueOverflowColor{"valueOverflowColor", Color{0, 0, 1}};
    Field<Ref<UITable>> recoveryItemsTable{"recoveryItemsTable"};
    Field<Template<UIRecoveryItemSelectCell>> recoveryItemSelectCell{"recoveryItemSelectCell"};

    CellList<UIRecoveryItemSelectCell> cells{&UIRecoveryItemSelectCell::ItemCode};
    std::optional<Color> valueColor;
};

/// Refills the stamina of a hero.
class UIStaminaRecoveryWindow : public RecoveryWindow {
public:
    void Setup(const Shared<CharacterInventoryInfo>& character);
    void OnUpdate() override;

private:
    void OnAppear() override;
    void Refresh();
    void UpdateProgressBar();
    void OnInventoryChanged();
    Routine Recover(float from);

    // share of the bar that is filled per frame, at 60 frames a second
    Field<float> recoveryPerformanceSpeed{"recoveryPerformanceSpeed", 0.02f};

    Shared<CharacterInventoryInfo> hero;
    Running recovering;
    float timeleft = 0; // seconds until the bar is updated
};

/// Refills the mana of the player's yondel.
class UIManaRecoveryWindow : public RecoveryWindow {
public:
    void Initialization();

private:
    void OnAppear() override;
    void UpdateMana();

    Field<Ref<UILabel>> manaRecoveryTimeTitle{"manaRecoveryTimeTitle"};
};

} // namespace yondel
