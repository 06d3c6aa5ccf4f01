/*
 * Connects tutorial components with the window indices they are opened under. The field lessons
 * have a class for each index, the plain menu tutorials share one, and the scripted ones are left
 * to a function for each topic.
 */
#include "menus/tutorials/ui_tutorial_script.h"

#include "menus/tutorials/field_lessons.h"
#include "menus/tutorials/register.h"
#include "menus/tutorials/ui_menu_tutorial_base.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "menus/tutorials/ui_tutorial_overlay.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterTutorials()
{
    using enum WindowIndex;
    RegisterFor<UITutorialControl, UITutorialOverlay, UITutorialMenuExplain, UIFlagObject>(TutorialControl);
    RegisterFor<UIFieldCameraTutorial>(TutorialFieldCamera);
    RegisterFor<UIFieldMoveTutorial>(TutorialFieldMove);
    RegisterFor<UIFieldNpcTutorial>(TutorialFieldNpc);
    RegisterFor<UIFieldTargetTutorial>(TutorialFieldMob1);
    RegisterFor<UIFieldSecondTargetTutorial>(TutorialFieldMob2);
    // The menus in this list need no class of their own and differ by their index here. Giving one
    // its own class means taking it out of this list.
    for (const WindowIndex window : {TutorialMenuFormation, TutorialMenuStatus, TutorialMenuEquipment,
             TutorialMenuEquipmentBoard, TutorialMenuSkill, TutorialMenuStrengthening, TutorialMenuEvolution,
             TutorialMenuLevelUp, TutorialMenuWarehounseWeapon, TutorialMenuWarehounseMaterial,
             TutorialMenuAuxiliaryEquip, TutorialMenuFormationSelect, TutorialMenuEnigmaFormation})
        RegisterFor<UIMenuTutorialBase>(window);
    // The character and equipment scripts are classes defined in their source files and not
    // visible here, so those files do the registering.
    RegisterCharacterTutorials();
    RegisterEquipmentTutorials();
    RegisterFacilityTutorials();
    RegisterShopTutorials();
    RegisterInventoryTutorials();
    RegisterMapTutorials();
    RegisterQuestTutorials();
    RegisterSmithingTutorial();
}

} // namespace yondel
