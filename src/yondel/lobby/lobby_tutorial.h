#pragma once
#include "menus/tutorials/ui_tutorial_menu_base.h"

namespace yondel {

/// Guides a new player from the top menu into the first battle, and on a later visit through the yondel's weapons.
class UITutorialYondelBattleTopMenu final : public UITutorialMenuBase {
public:
    void Open() override;

private:
    Routine LeadToBattle(int dramaId);
    Routine LeadToEquipment(int dramaId);
    Routine FitWeapon();
};

} // namespace yondel
