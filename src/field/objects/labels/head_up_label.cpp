/*
 * Keeps labels over objects of the field. SetTarget activates an element and lets SetUp fill it;
 * from then on OnLateUpdate measures distance and viewport position and passes them to Follow,
 * which a label answers with Place. When the target is gone, the same update clears it, which
 * makes the element free for reuse.
 */
#include "field/objects/labels/head_up_label.h"

#include "core/names.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/own_player.h"
#include "masterdata/helpers/string_table_helper.h"
#include "social/player_text.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widgets.h"

#include "engine/camera.h"
#include "engine/numbers.h"

namespace yondel {

float PlaceInPerspective(Transform& element, Vec3 place)
{
    // Labels stop growing when their object is close to the camera.
    constexpr float unitDepth = 2.8f, nearestDepth = 9;
    const Camera* camera = Active3DUIRoot::MainCamera();
    const float depth = camera ? camera->ToViewport(place).z : 0;
    if (depth <= 0) return 0;
    // At a depth of 28 the scale is 0.1. From 9 downwards it stays at about 0.31.
    const float perspective = unitDepth / std::max(depth, nearestDepth);
    element.SetLocalScale({perspective, perspective, 1});
    element.SetPosition(Active3DUIRoot::ConvertPosition3Dto2D(place, 0));
    return perspective;
}

FieldObjectData* HeadUpElement::Target() const { return target.Get(); }

void HeadUpElement::SetTarget(FieldObjectData* newTarget)
{
    // The target is stored and the object activated before SetUp, which reads the target.
    target = newTarget;
    object.SetActive(newTarget != nullptr);
    if (newTarget) SetUp();
}

void HeadUpElement::OnLateUpdate()
{
    // Checked before the player and the camera, so a label is released even while either is
    // missing. A pooled object still exists, but no longer stands in the field.
    if (!target || target->IsInPool) return Dormancy();
    auto* self = OwnPlayer();
    const Camera* camera = Active3DUIRoot::MainCamera();
    if (!self || !camera) return;
    Follow(glm::distance(self->Position(), target->Position()), camera->ToViewport(target->Position()));
}

bool HeadUpLabel::Place(float distance, Vec3 viewport, float range)
{
    // A label just left of the screen may still be partly visible.
    const bool isShown = distance < range && viewport.x >= -0.4f && viewport.x < 1 && viewport.y >= 0 &&
                         viewport.y < 1 && viewport.z > 0;
    // The element's own object stays active, so OnLateUpdate can show the label again.
    ActionRootObject->SetActive(isShown);
    if (!isShown) return false;

    // A range of 0 never gets here, so the division is sound. With the default fields, a target at
    // half the range gives 3 + 0.5 * 4 = 5, before the configured rate.
    const float scale =
        (labelMinimumScale + distance / range * labelScaleFactor) * Config::GetGameConfig().FieldCharacterInfoSizeRate;
    ActionRootObject->transform.SetLocalScale({scale, scale, 1});
    // Nearer labels get the higher depth: 590 at a distance of 10, 575 at 25.
    nameLabel->SetDepth(nameLabelMaximumDepth - TruncateTo<int>(distance));

    const Vec3 head = target->CollisionRootTransform().Position() + upAxis * target->UIHeight;
    const float perspective = PlaceInPerspective(transform, head);
    // The offset is multiplied by both scales, so it shrinks and grows with the label. It must
    // follow PlaceInPerspective, which sets the position anew.
    transform.SetPosition(transform.Position() + Vec3(uiOffsetX, uiOffsetY, 0) * (scale * perspective));
    return true;
}

void UIFieldYondelInfo::SetUp()
{
    ActionRootObject->SetActive(false); // hidden until Follow has placed the label
    const auto* yondel = dynamic_cast<YondelFieldData*>(target.Get());
    // A reused label would otherwise keep the name of its former yondel's owner.
    if (!yondel || !yondel->TrackingTarget) return nameLabel->SetText({});
    const FieldObjectData& owner = *yondel->TrackingTarget;
    nameLabel->SetText(TextOf("DIC_FIELD_YONDELINFO_NAME_FORMAT", PlayerText::Literal(owner.BaseInfo().name)));
    nameLabel->SetFontSize(normalFontSize);
    nameLabel->SetColor(owner.IsSelf() ? selfLabelColor : anotherLabelColor);
}

void UIFieldYondelInfo::Follow(float distance, Vec3 viewport)
{
    const bool isHidden = target->object.layer == LayerUtility::JammerObject.Layer; // since it stands before the player
    // A range of 0 hides the label, since no distance is below 0. Place must still be called,
    // because it is what switches the label off.
    Place(distance, viewport, Config::GetGameConfig().ShowYondelNamePlate && !isHidden ? visibleDistance : 0.0f);
}

} // namespace yondel
