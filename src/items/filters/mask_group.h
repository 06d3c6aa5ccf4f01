#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

/// The buttons of one choice of a filter, which is a mask: the first lets everything through, and button k turns bit
/// k - 1 on and off.
class MaskGroup : public YondelBehaviour {
public:
    /// Shows this mask and changes it from now on. It belongs to the panel that the group is part of.
    void Edit(std::int32_t& newMask);
    Event<> OnChanged;

    void OnCreate() override;

private:
    void OnClickButton(int place);
    void Refresh();

    Field<std::vector<Ref<UIButton>>> maskButtons{"maskButtons"};
    /// With it the first button turns between all and nothing, which is this bit that no button has.
    Field<int> noneBit{"noneBit"};
    std::int32_t* mask = nullptr;
};

// The choices that many filters have, each with its layout.
class AttributeMask : public MaskGroup {};
class RoleMask : public MaskGroup {};
class RaceMask : public MaskGroup {};
class RarityMask : public MaskGroup {};
class EquipTypeMask : public MaskGroup {};

} // namespace yondel
