/*
 * Turns a tap on the back collider into a ray through the camera and passes what it hits to the
 * exterior editor. Initialization must supply camera, editor and collider first; until then taps
 * are dropped. The guide is tested before parts, and a miss counts as a general selection.
 */
#include "yondel/parts/placing/ui_yondel_parts_select_controller.h"

#include "core/names.h"
#include "engine/physics/physics.h"
#include "input_sound/input/input_control.h"
#include "yondel/exterior/exterior_guide.h"
#include "yondel/exterior/ui_yondel_exterior_edit.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

using Controller = UIYondelPartsSelectController;

void Controller::Initialization(Camera* viewCamera, UIYondelExteriorEdit& window, SceneObject& back)
{
    camera = viewCamera;
    editor = &window;
    backCollider = &back;
}

void Controller::OnAppear() { Hear<&Controller::OnScreenTapped>(InputControl::makeInstance().ScreenTapped); }

void Controller::OnScreenTapped(SceneObject* tapped, Vec2 position)
{
    if (!camera || !editor || !tapped || backCollider != tapped) return;
    const Ray ray = camera->RayThrough(position);
    const auto hit = PhysicsOf(object.GetScene()).Ray(ray.from, ray.direction, endless, LayerUtility::UiModel.Mask);
    ExteriorGuide& guide = *editor->guide;
    if (hit && guide.RecommendationObjectInfo.IsHit(*hit->collider)) {
        // During evolution a tap on the guide changes nothing, but it is still used up here and
        // selects nothing behind the guide.
        if (!UIYondelExteriorEdit::IsEvolution()) guide.SetRecommendation(!guide.IsRecommended());
    } else if (auto* part = hit ? hit->collider->object.Get<YondelPartsFieldData>() : nullptr) {
        editor->OnSelectParts(part);
    } else {
        editor->OnSelectedAnything(tapped);
    }
}

} // namespace yondel
