/*
 * Turns screen input over the floor into camera motion, moves of a facility, or taps on what
 * stands there. The handlers registered by Listen first test IsFocusing, apart from the ends of a
 * press and a pinch, and BlockOf translates a picked collider into a place on the grid. A press
 * remembers the facility under it, and the drag that follows uses this to choose between moving
 * that facility and panning the camera.
 */
#include "yondel/facilities/floor/facility_touches.h"

#include "characters/menu_models/ui_model_view.h"
#include "input_sound/input/input_control.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "yondel/facilities/figures/beast_floor.h"
#include "yondel/facilities/figures/facility_guides.h"
#include "yondel/facilities/figures/listing_shop_object_data.h"
#include "yondel/facilities/figures/npc_talks.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/menus/facility_move.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {

void FacilityTouches::Listen()
{
    DragStartFacilityObject = nullptr;
    InputControl& input = InputControl::makeInstance();
    Hear<&FacilityTouches::OnScreenPressed>(input.ScreenPressed);
    Hear<&FacilityTouches::OnScreenDragged>(input.ScreenDragged);
    Hear<&FacilityTouches::OnScreenTapped>(input.ScreenTapped);
    // This has no focus test, so a pinch also ends when the floor has stopped being ready in the
    // meantime.
    Hear(input.ScreenDragEnd, [this] { editor.camera->EndPinch(); });
    Hear(input.ScreenDraggedMouseRightButton, [this](SceneObject* startUi, SceneObject*, Vec2 delta, Vec2) {
        if (IsFocusing(startUi)) editor.camera->DragWithRightButton(delta);
    });
    Hear(input.ScreenScrolled, [this](SceneObject* ui, float amount) {
        if (IsFocusing(ui)) editor.camera->Scroll(amount);
    });
    Hear(input.ScreenPinched, [this](SceneObject* startUi, Vec2 position1, Vec2 position2) {
        if (IsFocusing(startUi)) editor.camera->Pinch(position1, position2);
    });
}

bool FacilityTouches::IsFocusing(const SceneObject* ui) const
{
    return ui && ui == editor.interactiveColliderObject.Get() && editor.floor->IsReady();
}

// The selected facility is tested by itself, because FacilityMove::Lift takes it out of
// ObjectInstallList and the loop below would miss it. A collider that is neither ground nor
// facility gives no block, which sends a tap on to the figures.
std::optional<GridPlace> FacilityTouches::BlockOf(const std::optional<Hit>& hit) const
{
    if (!hit) return std::nullopt;
    const FacilityFloor& floor = *editor.floor;
    if (const FacilityObjectData* selected = editor.SelectedFacilityObject();
        selected && selected->IsSameObject(*hit->collider))
        return selected->Place().block;
    if (&hit->collider->object == floor.GroundObject.Get())
        return floor.Grid().Near(editor.camera->View()->ModelRootTransform().LocalPoint(hit->point));
    for (const FacilityObjectData* facility : floor.ObjectInstallList)
        if (facility->IsSameObject(*hit->collider)) return facility->Place().block;
    return std::nullopt;
}

void FacilityTouches::OnScreenPressed(SceneObject* ui, bool pressed, Vec2 position)
{
    if (!pressed) DragStartFacilityObject = nullptr;
    const auto block = pressed && IsFocusing(ui) ? BlockOf(editor.camera->Pick(position)) : std::nullopt;
    if (!block) return;
    FacilityObjectData* selected = editor.SelectedFacilityObject();
    // The selected facility comes first, since during a move it may hover over blocks that belong
    // to another one.
    DragStartFacilityObject =
        selected && selected->Square().Contains(*block) ? selected : editor.floor->FacilityAt(*block);
}

void FacilityTouches::OnScreenDragged(SceneObject* startUi, SceneObject*, Vec2 delta, Vec2 position)
{
    constexpr float MoveLimitRate = 0.5f;
    if (!IsFocusing(startUi)) return;
    // The camera pans unless the press began on the selected facility. The limit grows with the
    // floor: an extent of 20 allows 10.
    if (!DragStartFacilityObject || DragStartFacilityObject.Get() != editor.SelectedFacilityObject())
        return editor.camera->Drag(delta, static_cast<float>(editor.floor->Extent()) * MoveLimitRate);
    // MoveTo ignores the call when no move is open, so dragging a facility that is merely selected
    // moves neither it nor the camera.
    if (const auto block = BlockOf(editor.camera->Pick(position))) editor.move->MoveTo(*block);
}

void FacilityTouches::OnScreenTapped(SceneObject* ui, Vec2 position)
{
    const auto hit = IsFocusing(ui) ? editor.camera->Pick(position) : std::nullopt;
    if (!hit) return;
    if (const auto block = BlockOf(hit)) return TapBlock(*block);
    if (!editor.CoreObjectInfo->IsHit(*hit->collider)) return TapFigure(*hit->collider);
    if (editor.move->EnableObjectInteractive()) return;
    editor.SetSelectedFacilityObject(nullptr);
    Bounce(editor.CoreObjectInfo->Model);
    SoundManager::OneShotSE(Sound::SEID::FacilityCore);
}

void FacilityTouches::TapBlock(GridPlace block)
{
    if (editor.move->EnableObjectInteractive()) return editor.move->MoveTo(block);
    FacilityObjectData* facility = editor.floor->FacilityAt(block);
    // FacilityAt may give null here, so tapping free ground drops the selection. With nothing
    // selected, the same tap finds both sides null and ends the recommendation below.
    if (facility != editor.SelectedFacilityObject()) return editor.SetSelectedFacilityObject(facility);
    if (facility)
        facility->PlaySelectTween();
    else
        editor.guides->SetRecommendation(false);
}

// The first figure that accepts the tap ends the chain, so the order matters. The selection stays
// during a move, because FacilityMove::OnSelectionChanged would abandon it.
void FacilityTouches::TapFigure(const Collider& collider)
{
    FacilityGuides& guides = *editor.guides;
    if (editor.talks->OnScreenTappedForNpc(collider) || editor.beasts->OnScreenTappedForBeast(collider) ||
        editor.talks->OnScreenTappedForScholarRazuz(collider)) {
        if (!editor.move->EnableObjectInteractive()) editor.SetSelectedFacilityObject(nullptr);
    } else if (guides.RecommendationObjectInfo.IsHit(collider)) {
        if (!FacilityGuides::IsEvolution()) guides.SetRecommendation(!guides.IsRecommended());
    } else if (editor.ListingShopObjectInfo->IsHit(collider)) {
        editor.ListingShopObjectInfo->OpenUI();
    }
}

} // namespace yondel
