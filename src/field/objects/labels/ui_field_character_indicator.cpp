/*
 * Places a marker at the edge of the picture for a character that is near and in front of the
 * camera but out of view. Follow decides from the distance and viewport position whether the
 * marker shows, moves it to the border, and then has the arrow pick its icon and turn.
 */
#include "field/objects/labels/ui_field_character_indicator.h"

#include "core/ui_utility.h"
#include "field/objects/field_object_data.h"
#include "field/objects/labels/status_icons.h"
#include "ui/widgets.h"

#include "engine/screen.h"
#include "engine/ui/ui_screen.h"

namespace yondel {

Vec2 UIFieldOffscreenIndicator::OnBorder(Vec2 viewportPos)
{
    // The larger offset from the middle is scaled to 0.5: (1.5, 0.5) has the offset (1, 0) and
    // becomes (1, 0.5). The 0.5 inside max leaves points within the picture unchanged and prevents
    // a division by zero in the middle.
    const Vec2 way = viewportPos - 0.5f;
    return 0.5f + way * (0.5f / std::max({std::abs(way.x), std::abs(way.y), 0.5f}));
}

void UIFieldOffscreenIndicator::UpdateAngles(Vec3 viewportPos)
{
    const float angle = glm::degrees(std::atan2(viewportPos.y - 0.5f, viewportPos.x - 0.5f));
    // The projection of objects behind the camera is mirrored.
    transform.SetAngles({0, 0, viewportPos.z < 0 ? angle + 180 : angle});
    if (playerBattleSprite) playerBattleSprite->transform.SetRotation(noTurn);
}

void UIFieldOffscreenIndicator::SetBattleIconSOS(bool isSOS) { UIUtility::SetActive(playerCollect, isSOS); }

void UIFieldCharacterIndicator::SetUp() { offscreenIndicator->object.SetActive(false); }

void UIFieldCharacterIndicator::Follow(float distance, Vec3 viewport)
{
    InsideCamera = viewport.x >= 0 && viewport.x < 1 && viewport.y >= 0 && viewport.y < 1 && viewport.z >= 0;
    const bool points = !InsideCamera && viewport.z >= 0 && distance <= battleVisibleDistance;
    offscreenIndicator->object.SetActive(points);
    if (!points) return;
    const Vec2 border = UIFieldOffscreenIndicator::OnBorder(viewport) * ScreenSize();
    transform.SetPosition(Vec3(object.GetScene().Service<UIScreen>().ToUnits(border), 0));
    offscreenIndicator->SetBattleIconSOS(SosLevelOf(target->BlockObjectState()) != 0);
    offscreenIndicator->UpdateAngles(viewport);
}

} // namespace yondel
