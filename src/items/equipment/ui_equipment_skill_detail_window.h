#pragma once
#include "ui/window/field_window.h"

namespace yondel {

class UILotteryEquipmentInfo;
class UILotterySkillInfo;

/// A piece of equipment with the skill that it gives, and the hero's own skill that this one replaces.
class UIEquipmentSkillDetailWindow : public FieldWindow {
public:
    UIEquipmentSkillDetailWindow();
    void SetUp(std::uint64_t itemCode);
    void Close() override;

private:
    Field<Ref<UILotteryEquipmentInfo>> equipInfo{"equipInfo"};
    Field<Ref<UILotterySkillInfo>> equipSkillInfo{"equipSkillInfo"}, normalSkillInfo{"normalSkillInfo"};
};

} // namespace yondel
