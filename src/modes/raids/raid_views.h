#pragma once
#include "core/common.h"
#include "field/objects/labels/head_up_label.h"

namespace yondel {

/// The label of a raid's boss.
class UIFieldRaidCharacterInfo final : public HeadUpElement {
public:
    void Follow(float distance, Vec3 viewport) override;
};

/// Asks whether the player wants to fight the boss, and then touches it.
class UIRaidBattleConfirmWindow {
public:
    static void Show(FieldObjectData& boss);
};

} // namespace yondel
