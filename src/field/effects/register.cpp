/*
 * Makes the component types of effects, presentation and rendering known to the engine, in one
 * function that runs straight through without conditions. Rendering shaders come first, then the
 * component types, grouped roughly by the area they belong to. Most types are registered by type
 * alone, while two interface types are tied to a resource or window identifier. A new component of
 * these areas needs its header among the includes and its type in one of the lists.
 */
#include "field/effects/register.h"

#include "field/effects/attached/effect_target_controller.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/effects/attached/model_link_effect_controller.h"
#include "field/effects/attached/move_line_effect_controller.h"
#include "field/effects/attached/warp_effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/effects/glimra.h"
#include "field/effects/scenery_effects.h"
#include "field/effects/ui_effects.h"
#include "field/presentation/camera_effect_component.h"
#include "field/presentation/character_base_model_setting.h"
#include "field/presentation/hit_ground_info.h"
#include "field/presentation/map_cam_fade.h"
#include "field/presentation/model_light_component.h"
#include "field/presentation/model_movers.h"
#include "field/presentation/shake_effect_component.h"
#include "field/presentation/stamp_controller.h"
#include "field/presentation/weapon_controller.h"
#include "field/rendering/circular_sector_mesh_renderer.h"
#include "field/rendering/environment.h"
#include "field/rendering/image_effects/bloom.h"
#include "field/rendering/image_effects/blur.h"
#include "field/rendering/image_effects/cutscene_render_camera.h"
#include "field/rendering/image_effects/depth_of_field.h"
#include "field/rendering/image_effects/post_effect_camera.h"
#include "field/rendering/image_effects/stylizing_effects.h"
#include "field/rendering/light_controller.h"
#include "field/rendering/mirror_reflection.h"
#include "field/rendering/point_light.h"
#include "field/rendering/relation_line.h"
#include "field/rendering/ring_renderer.h"
#include "field/rendering/uv_animation.h"
#include "field/rendering/uv_tile_model.h"
#include "resources/resources_manager.h"

#include "engine/camera.h"
#include "engine/effects/particle_system.h"
#include "engine/effects/radial_blur.h"
#include "engine/world/light.h"

namespace yondel {

void RegisterEffectComponents()
{
    RegisterRenderingShaders();
    // These two types come from the engine's own effect headers; the lists below name the game's
    // types.
    RegisterComponent<ParticleSystem, RadialBlur>();
    // GlimraCamera is listed beside GlimraCameraUI, which derives from it, because the base class
    // can be used as a component by itself. The header of these types only forward-declares Camera
    // and Light; the engine headers included above supply the full types.
    RegisterComponent<GlimraInstance, GlimraDistanceClip, GlimraCamera, GlimraCameraUI, GlimraHelper, VFXForceDelete>();
    RegisterComponent<EffectRootController, EffectTransformController, EffectTargetController>();
    RegisterComponent<EquipmentEffectController, ModelLinkEffectController, MoveLineEffectController,
        WarpEffectController>();
    // DisplayTimeController and DisplayTimeTargetController work as a pair: the controller scales
    // the targets below it, and a target looks for its controller above it when it starts.
    RegisterComponent<TapEffectController, EnigumaController, DisplayTimeController, DisplayTimeTargetController>();
    // UIEffectPlayerBase is left out because it is abstract: its Create is pure virtual, so only
    // the two players derived from it can be made.
    RegisterComponent<UIEffectPlayer, UIPartsEffectPlayer, UIEffectRoot>();
    RegisterFor<UIEffectLabel>(ResourceID::UIEquipmentBoardEffectLabel);
    // UIOneShotFullScreenEffectWindow asks the window manager for itself by its type alone, so the
    // link between that type and its window index is made here.
    RegisterFor<UIOneShotFullScreenEffectWindow>(WindowIndex::OneShotFullScreenEffectWindow);

    RegisterComponent<CameraEffectComponent, ShakeEffectComponent, MapCamFadeBegin, MapGroundAttributeSetting>();
    RegisterComponent<CharacterBaseModelSetting, CharacterCombineMaterialSetting, CharacterEyeSetting, EyeController,
        EyeDirectionControl, EyeDirectionControlManager, WeaponController, AttachWeaponController,
        ModelLightComponent>();
    RegisterComponent<ScaleChanger, StampController, BillboardComponent, SyncPosition, ObjectAnimationSetting>();

    RegisterComponent<Bloom, Blur, DepthOfField, EdgeDetection, Vignetting, PostEffectCamera, CutsceneRenderCamera>();
    RegisterComponent<MirrorReflection, OceanController, SkydomeController, AmbientController, HatchingController>();
    RegisterComponent<PointLight, PointLightTarget, PointLightManager, CutsceneFakePointLight, LightController,
        YondelLightController>();
    RegisterComponent<CircularSectorMeshRenderer, RingObject, RingRenderer, UVTileView, UVTileModel, UVTileNumber,
        UVscroller, ShadersList>();
    RegisterComponent<RelationLine, RelationalDepthAttacher>();
}

} // namespace yondel
