#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

/// The buttons of a choice that is stored as a bit mask. Button 0 lets everything through; button k switches bit k - 1.
class MaskGroup : public YondelBehaviour {
public:
    /// Shows the mask and changes it when the player taps a button. The mask must outlive the group.
    void Edit(std::int32_t& newMask);
    Event<> OnChanged;

    void OnCreate() override;

private:
    void OnClickButton(int place);
    void Refresh();

    Field<std::vector<Ref<UIButton>>> maskButtons{"maskButtons"};
    /// If set, button 0 switches between everything and nothing, and "nothing" is stored as this bit.
    Field<int> noneBit{"noneBit"};
    std::int32_t* mask = nullptr;
};

// The choices that many filters share. Each has a layout of its own.
class AttributeMask : public MaskGroup {};
class RoleMask : public MaskGroup {};
class RaceMask : public MaskGroup {};
class RarityMask : public MaskGroup {};
class EquipTypeMask : public MaskGroup {};

} // namespace yondel
