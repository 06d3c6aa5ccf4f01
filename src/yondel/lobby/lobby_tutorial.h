#pragma once
#include "menus/tutorials/ui_tutorial_menu_base.h"

namespace yondel {

/// Leads a new player from the top menu into his first battle, and at another visit through his yondel's weapons.
class UITutorialYondelBattleTopMenu final : public UITutorialMenuBase {
public:
    void Open() override;

private:
    Routine LeadToBattle(int dramaId);
    Routine LeadToEquipment(int dramaId);
    Routine FitWeapon();
};

} // namespace yondel
