#pragma once
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterSortFilterWindow;

/// The check box of one condition (status effect).
class UIAbnormalConditionFilterCell : public YondelBehaviour {
public:
    void Setup(std::uint32_t effectType, std::string_view effectName);
    bool IsChecked() const;
    void SetChecked(bool isChecked);

    std::uint32_t EffectType = 0;

private:
    Field<Ref<UILabel>> effectNameLabel{"effectNameLabel"};
    Field<Ref<UIToggle>> checkToggle{"checkToggle"};
};

/// The player chooses status effects as a filter for characters: either those that they cause, or those that they
/// resist.
class UIAbnormalConditionFilterWindow : public FieldWindow {
public:
    void SetupAttackFilter(Ref<CharacterSortFilterWindow> window) { Setup(window, false); }
    void SetupResistanceFilter(Ref<CharacterSortFilterWindow> window) { Setup(window, true); }

    void OnClickOK();
    void OnClickReset();

private:
    void OnAppear() override { HideWhileOpen({WindowIndex::CharacterSortFilterWindow}); }
    void Setup(Ref<CharacterSortFilterWindow> window, bool resistance);

    Field<Ref<UILabel>> wndTitleLabel{"wndTitleLabel"};
    Field<Ref<UIGrid>> grid{"grid"};
    Field<Template<UIAbnormalConditionFilterCell>> cellTemplate{"cellTemplate"};
    using Self = UIAbnormalConditionFilterWindow;
    Handlers<&Self::OnClickOK, &Self::OnClickReset> handlers;

    Ref<CharacterSortFilterWindow> filterWindow;
    bool isResistance = false;
    CellList<UIAbnormalConditionFilterCell> filterCells;
};

} // namespace yondel
