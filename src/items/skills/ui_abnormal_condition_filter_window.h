#pragma once
#include "ui/window/window_base.h"

namespace yondel {

class CharacterSortFilterWindow;

/// Chooses the conditions by which characters are filtered.
class UIAbnormalConditionFilterWindow : public WindowBase {
public:
    void SetupAttackFilter(Ref<CharacterSortFilterWindow> filterWindow, bool isAll);
    void SetupResistanceFilter(Ref<CharacterSortFilterWindow> filterWindow, bool isAll);
};

} // namespace yondel
