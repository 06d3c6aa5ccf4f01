/*
 * Gives the picture maps their common behaviour: scale, fades, the yondel's icon and places for
 * added markers. Both fades go through Fade, which ends in the matching finish event, either at
 * once or when the tween is done. The icon is requested by body and arrives later, so the wanted
 * parent and size are stored first and applied by PlaceYondelIcon whenever either side changes.
 * Derived maps only say where the icon goes.
 */
#include "menus/maps/ui_texture_map_base.h"

#include "characters/models/yondel/yondel_model.h"
#include "field/objects/field_manager.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"
#include "yondel/parts/yondel_inventory_info.h"

namespace yondel {

UITexture& UITextureMapBase::GetMapTexture() const { return *mapTexture; }

void UITextureMapBase::SetScale(Vec3 newScale)
{
    scale = newScale;
    mapTexture->transform.SetLocalScale({scale.x, scale.y, 1}); // taps can't be converted back through a z scale of 0
}

void UITextureMapBase::StartFadeIn(float durationTime)
{
    // Starts from transparent even if an earlier fade had left the map partly visible.
    rootWidget->SetAlpha(0);
    Fade(1, durationTime, OnFadeInFinish);
}

void UITextureMapBase::StartFadeOut(float durationTime) { Fade(0, durationTime, OnFadeOutFinish); }

void UITextureMapBase::Fade(float alpha, float durationTime, Event<UITextureMapBase&>& finish)
{
    StopFade();
    // Without a duration, or on an inactive object, the end value is set directly. The listener is
    // then called before StartFadeIn or StartFadeOut returns.
    if (durationTime == 0 || !object.Active()) {
        rootWidget->SetAlpha(alpha);
        return finish(*this);
    }
    isTransitioning = true;
    commonAlphaTween = &TweenAlpha::Begin(rootWidget->object, durationTime, alpha);
    // The event is held by reference until the tween ends, so it must be a member of this map, as
    // both callers' events are.
    commonAlphaTween->onFinished.SetOnly(*this, [this, &finish] {
        // Cleared before the event, so that a listener sees the fade as over and can start the
        // next one.
        isTransitioning = false;
        finish(*this);
    });
}

/// Returns whether a fade was running.
bool UITextureMapBase::StopFade()
{
    if (commonAlphaTween) commonAlphaTween->SetEnabled(false);
    return std::exchange(isTransitioning, false);
}

void UITextureMapBase::OnDisable()
{
    UIView::OnDisable();
    // A map disabled in mid-fade is left opaque and hidden, so that a later Show doesn't bring it
    // back half transparent. The finish event isn't raised for such a fade.
    if (!StopFade()) return;
    rootWidget->SetAlpha(1);
    Hide();
}

void UITextureMapBase::ShowYondelIcon(Transform& parent, float size)
{
    yondelIconPlace = &parent;
    yondelIconSize = size;
    IfNeededInstantiateYondelIcon();
    PlaceYondelIcon();
}

void UITextureMapBase::HideYondelIcon()
{
    yondelIconPlace = nullptr;
    PlaceYondelIcon();
}

void UITextureMapBase::IfNeededInstantiateYondelIcon()
{
    const auto info = FieldManager::YondelBodyInfo();
    if (!info) return;
    const YondelModelCode code = YondelModelData(info->Data()).Body;
    const std::pair body(code.ModelId, code.Variation);
    // Records the body at the time of the request, not of the arrival, so repeated calls while the
    // icon is loading don't request it again.
    if (std::exchange(yondelIconBody, body) == body) return;
    UIUtility::DeleteObject(std::exchange(yondelIcon, nullptr));
    ResourcesManager::GetInstance().LoadMapYondelIconPrefab(
        code.ModelId, code.Variation, WhileAlive(*this, [this, body](const TemplatePtr& loaded) {
            // Drops answers that come too late. If the body goes from A to B and back to A, the
            // answer for B no longer matches, and the second answer for A finds the icon already
            // there.
            if (!loaded || yondelIcon || yondelIconBody != body) return;
            yondelIcon = UIUtility::Instantiate(&object, Template<SceneObject>(loaded));
            // The place may have changed or been cleared during the load, so the stored one is
            // applied now.
            PlaceYondelIcon();
        }));
}

void UITextureMapBase::PlaceYondelIcon()
{
    if (!yondelIcon) return;
    yondelIcon->SetActive(bool(yondelIconPlace));
    if (!yondelIconPlace) return;
    yondelIcon->transform.SetParent(yondelIconPlace.Get(), false);
    // Position and scale are relative to the parent, so they are set after the icon has moved to
    // its new marker.
    yondelIcon->transform.SetLocalPosition(Vec3(0));
    yondelIcon->transform.SetLocalScale(Vec3(yondelIconSize));
}

SceneObject& UITextureMapBase::AddMarker(const std::string& layout)
{
    Transform& map = mapTexture->transform;
    // Taken before the new marker is created, so that it isn't compared with itself.
    const std::vector<Transform*> others = map.Children();
    const auto freePlace = [&] {
        const Vec2 edge = Vec2(mapTexture->Width(), mapTexture->Height()) / 2.0f;
        // Tries a grid of cells from the top left, row by row, and halves the cells when none is
        // free. A map of 720 by 440 has 16 cells of 180 by 110 at first, with the first centre at
        // (-270, 165) from the middle.
        for (Vec2 room(180, 110); room.x > 1; room /= 2.0f)
            for (float y = edge.y - room.y / 2; y > -edge.y; y -= room.y)
                for (float x = room.x / 2 - edge.x; x < edge.x; x += room.x)
                    if (std::ranges::none_of(others, [&](const Transform* other) {
                            const Vec2 way = glm::abs(Vec2(other->LocalPosition()) - Vec2(x, y));
                            // Another marker blocks the place only if it is too near in both
                            // directions; one in the same row but a full cell away doesn't.
                            return way.x < room.x && way.y < room.y;
                        }))
                        return Vec3(x, y, 0);
        return Vec3(0); // the map has no size, or no room
    };
    SceneObject& marker = *Ref(UIUtility::Instantiate(&mapTexture->object, layout));
    marker.transform.SetLocalPosition(freePlace());
    return marker;
}

} // namespace yondel
