/*
 * Registers component types in two groups, first those that work on a character's model and its
 * rig, then those that show models in menus. Each call passes a type and nothing else, so adding a
 * component takes its header and one line here.
 */
#include "characters/models/register.h"

#include "characters/menu_models/equipment_slots_controller.h"
#include "characters/menu_models/model_view_camera_zoom.h"
#include "characters/menu_models/put_character_in_camera_component.h"
#include "characters/menu_models/ui_avatar_model_loader.h"
#include "characters/menu_models/ui_model_loader.h"
#include "characters/menu_models/ui_model_transform_component.h"
#include "characters/menu_models/ui_model_view.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/character_object_root_controller.h"
#include "characters/models/materials/chara_material_control.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/rig/character_face_controller.h"
#include "characters/models/rig/character_foot_controller.h"
#include "characters/models/rig/foot_grounder.h"
#include "characters/models/rig/head_look_controller.h"
#include "characters/models/rig/spring_bones.h"

namespace yondel {

void RegisterCharacterModels()
{
    // Within each group the calls are in alphabetical order. Headers and calls don't match one to
    // one: EyeTargetObject, for example, is declared in character_face_controller.h.
    RegisterComponent<CharaMaterialControl>();
    RegisterComponent<CharaSkeletonSaveLoad>();
    RegisterComponent<CharacterEdgeController>();
    RegisterComponent<CharacterMaterialColorController>();
    RegisterComponent<CharacterObjectRootController>();
    RegisterComponent<EyeTargetObject>();
    RegisterComponent<FootGrounder>();
    RegisterComponent<HeadLookController>();
    RegisterComponent<MotionController>();
    RegisterComponent<SpringManager>();

    // These types come from the menu_models headers. They are registered by the same function, so
    // a caller can't get one group without the other.
    RegisterComponent<EquipmentSlotsController>();
    RegisterComponent<ModelViewCameraZoom>();
    RegisterComponent<PutCharacterInCameraComponent>();
    RegisterComponent<UIAvatarModelLoader>();
    RegisterComponent<UIModelLoader>();
    RegisterComponent<UIModelTransformComponent>();
    RegisterComponent<UIModelView>();
    RegisterComponent<UIModelViewCameraCtrl>();
    RegisterComponent<UIModelViewManager>();
    RegisterComponent<UIModelViewRootController>();
}

} // namespace yondel
