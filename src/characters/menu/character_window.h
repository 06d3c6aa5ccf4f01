#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The player's heroes.
class CharacterWindow : public WindowBase {
public:
    void ToggleToStatsTab();
    void ToggleToEquipmentInfoTab(bool isCalledFromFieldScene);
    void SetEnableLibrarySwitchButton(bool enable);
    /// With the dungeon's team, and how much life it has left.
    void ShowInstanceDungeonFieldFormation();
    void ShowWarAttackFormation();
};

} // namespace yondel
