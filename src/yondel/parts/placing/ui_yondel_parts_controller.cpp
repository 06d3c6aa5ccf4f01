/*
 * Moves a part over the surface of a yondel by casting rays from the camera. Begin() takes the
 * part, the model and the camera and listens for presses. A tap, a nudge and PlaceInSight() lead
 * to PlaceAlong(), which puts the part where the ray hits and chooses its bone. It also keeps the
 * ray as the start of the next nudge. GetPartsEditInfo() then expresses the result relative to
 * that bone.
 */
#include "yondel/parts/placing/ui_yondel_parts_controller.h"

#include "core/names.h"
#include "core/settings/game_config.h"
#include "field/objects/data/yondel_field_data.h"
#include "input_sound/input/input_control.h"
#include "input_sound/sound/sound_manager.h"
#include "net/vectors.h"
#include "yondel/parts/yondel_parts_character.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

using Controller = UIYondelPartsController;

void Controller::Begin(SceneObject& backCollider, YondelPartsFieldData& moved, SceneObject& model, Camera* viewCamera,
    OperatingAction action)
{
    // Drops the listener and the turns of an earlier part, so Begin() can be called again without
    // End().
    End();
    part = &moved.transform;
    yondel = &model;
    camera = viewCamera;
    operatingAction = std::move(action);
    // A part that can only be rotated stays on its bone; a new part starts on the yondel's body.
    closestBone = YondelPartsCharacter::FindBone(model, moved.Grid.bone);
    IsInstallYondelBody = !closestBone || moved.Movable != 0;
    // Until the player taps the yondel, nudging starts from the place where the part appears on the screen.
    if (camera) lastRay = camera->RayThrough(Vec2(camera->ToScreen(part->Position())));
    BeginHearing();
    Hear(InputControl::makeInstance().ScreenPressed,
        [this, back = Ref(&backCollider)](SceneObject* pressedObject, bool pressed, Vec2 position) {
            // Presses on other objects, such as buttons, mustn't move the part.
            if (back == pressedObject) MoveParts(pressed, position);
        });
}

void Controller::End()
{
    EndHearing();
    operatingAction = nullptr;
    // With no part, later taps, nudges and turns do nothing.
    part = nullptr;
    lastRay.reset();
    turned = Vec3(0);
}

void Controller::MoveParts(bool pressed, Vec2 screenPosition)
{
    if (!pressed || !camera || !part) return;
    SoundManager::OneShotSE(installSeId);
    PlaceAlong(camera->RayThrough(screenPosition), endless);
}

// Shifts the last ray and casts it again instead of moving the part itself, which keeps the part
// on the surface. A miss leaves both the part and the ray as they were.
void Controller::MoveParts(Vec3 offset)
{
    constexpr float reach = 100;
    if (lastRay && part) PlaceAlong({lastRay->from + offset, lastRay->direction}, reach);
}

void Controller::PlaceInSight()
{
    const auto* body = yondel ? yondel->Get<MeshCollider>() : nullptr;
    if (!body || !camera) return;
    const BoundingBox box = body->Bounds();
    // shares of the body's width and height
    constexpr Vec2 places[] = {{0.5f, 0.75f}, {0.8f, 0.75f}, {0.5f, 0.5f}, {0.8f, 0.5f}, {0.25f, 0.5f}, {0.3f, 0.65f}};
    // Stops at the first place where the ray meets the body itself. In a box from (0, 0, 0) to (2,
    // 4, 2), the first point tried is (1, 3, 1).
    for (const Vec2 place : places) {
        const Vec3 inside = glm::mix(box.low, box.high, Vec3(place, 0.5f));
        if (PlaceAlong(camera->RayThrough(Vec2(camera->ToScreen(inside))), endless)) return;
    }
}

// On the body, the part takes the nearest bone and the result is true. On another part, it takes
// that part's bone and is placed as well, but the result is false. If the ray hits anything else
// or nothing, nothing changes.
bool Controller::PlaceAlong(const Ray& ray, float length)
{
    const auto hit = PhysicsOf(object.GetScene()).Ray(ray.from, ray.direction, length, LayerUtility::UiModel.Mask);
    if (!hit || !yondel) return false;
    if (const auto* below = hit->collider->object.Get<YondelPartsFieldData>()) {
        closestBone = YondelPartsCharacter::FindBone(*yondel, below->Grid.bone);
        IsInstallYondelBody = false;
    } else if (hit->collider->object.Get<YondelFieldData>()) {
        TakeBoneNearest(hit->point);
        IsInstallYondelBody = true;
    } else {
        return false;
    }
    part->SetPosition(hit->point);
    // The up axis is laid along the surface normal, and the player's turns are applied within
    // that, so they survive a move.
    if (Config::GetGameConfig().IsAllowedRotareYondelPartsOnMove)
        part->SetRotation(FromToRotation(upAxis, hit->normal) * Turn(turned));
    lastRay = ray;
    SafeInvoke(operatingAction, *part, IsInstallYondelBody);
    return IsInstallYondelBody;
}

void Controller::TakeBoneNearest(Vec3 point)
{
    // Bones at a distance of 1000 or more don't count; if there are no others, closestBone stays
    // as it was. Of two equally near bones the first is taken.
    float nearest = 1000;
    for (const Ref<Transform>& bone : YondelPartsCharacter::BonesOf(*yondel)) {
        if (!bone || glm::distance(bone->Position(), point) >= nearest) continue;
        nearest = glm::distance(bone->Position(), point);
        closestBone = bone;
    }
}

void Controller::TurnParts(Vec3 turn)
{
    if (!part) return;
    // Summed up for the next placing, which computes the rotation afresh, while the line below
    // turns the part at once.
    turned += turn;
    part->SetLocalRotation(part->LocalRotation() * Turn(turn));
}

yondl_parts_grid_struct Controller::GetPartsEditInfo()
{
    // A part that was never placed on the yondel may still lack a bone to be measured from.
    if (part && yondel && !closestBone) TakeBoneNearest(part->Position());
    if (!part || !closestBone) return {.direction = c4sVector(noTurn)};
    // Relative to the bone, so that the part keeps its place when the bone moves: a bone at a yaw
    // of 30 degrees and a part at 70 give a direction of 40.
    return {.direction = c4sVector(glm::inverse(closestBone->Rotation()) * part->Rotation()),
        .position = c3sVector(closestBone->LocalPoint(part->Position())),
        .bone = closestBone->object.name};
}

} // namespace yondel
