/*
 * Registers the UI and helper components that belong to objects in the field, all from one
 * function that takes no input and keeps no state of its own. Components that belong to a
 * particular resource are registered together with its ID, the others by their type alone.
 */
#include "field/objects/register.h"

#include "field/objects/hud/action_buttons.h"
#include "field/objects/hud/field_texts.h"
#include "field/objects/hud/ui_field_target_info.h"
#include "field/objects/labels/status_icons.h"
#include "field/objects/labels/ui_field_character_indicator.h"
#include "field/objects/labels/ui_field_character_info.h"
#include "field/objects/states/object_state_controller.h"
#include "items/notices/field_notices.h"
#include "modes/raids/field/ui_field_raid_character_info.h"
#include "resources/resources_manager.h"

namespace yondel {

void RegisterFieldObjectComponents()
{
    // One resource can take several components: the three status icons share the character UI's ID
    // with the character info.
    RegisterFor<UIFieldCharacterInfo, UIFieldAutopilotStatusIcon, UIFieldBattleStatusIcon, UIFieldSosStatusIcon>(
        ResourceID::FieldCharacterUI);
    RegisterFor<UIFieldYondelInfo>(ResourceID::FieldYondelUI);
    RegisterFor<UIFieldCharacterIndicator, UIFieldOffscreenIndicator>(ResourceID::FieldCharacterIndicator);
    RegisterFor<UIFieldMaterialInfo>(ResourceID::FieldMaterialUI);
    RegisterFor<UIFieldRaidCharacterInfo>(ResourceID::FieldRaidCharacterUI);
    // No resource ID is given from here on.
    RegisterComponent<UIFieldTargetInfo>();
    RegisterComponent<UIFieldStasisMessage>();
    RegisterComponent<UIFieldFieldMessage>();
    RegisterComponent<UIFieldClock>();
    RegisterComponent<UIActionAutoCamera>();
    RegisterComponent<UIActionEscape>();
    RegisterComponent<UIActionKibidango>();
    RegisterComponent<ObjectRotator>();
}

} // namespace yondel
