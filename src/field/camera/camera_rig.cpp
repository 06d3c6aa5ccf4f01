/*
 * Computes where an orbiting camera may stand, how drags and pinches become movement, and which
 * characters must vanish in front of the lens. Speeds are kept per frame at 60 frames per second
 * and converted with the real frame time, so that movement depends little on the frame rate.
 * Hiding works by request: HideCloseCharacters asks a HiddenCharacter component on each affected
 * object, and that component restores the object in the first frame without a request.
 */
#include "field/camera/camera_rig.h"

#include "core/easing.h"
#include "core/names.h"
#include "field/camera/camera_component.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"

#include "engine/physics/physics.h"
#include "engine/world/renderer.h"

namespace yondel {

Vec3 OrbitOffset(float horizontalAngle, float depth) { return DirectionOfYaw(horizontalAngle) * depth; }

std::optional<Vec3> PullInBeforeWall(Vec3 lookAt, Vec3 wanted, float radius)
{
    const Vec3 direction = Normalized(wanted - lookAt);
    const float length = glm::distance(lookAt, wanted);
    const Physics& physics = PhysicsOf(Scene::Current());
    auto hit = physics.Sphere(lookAt, radius, direction, length, LayerUtility::MapCollision);
    // A sphere cast ignores objects that it touches at its start, such as a wall right behind the target.
    if (!hit) hit = physics.Ray(lookAt, direction, length, LayerUtility::MapCollision);
    if (!hit) return {};
    // The sphere's radius is kept as distance to the wall: a hit at 4 with radius 0.5 puts the
    // camera at 3.5. A hit at 0.3 gives 0, so the camera stops at the target instead of passing to
    // its other side.
    return lookAt + direction * std::max(hit->distance - radius, 0.0f);
}

// A step of 10 in 1/30 second spans two frames and gives 5. The lower bound of 0.1 frames prevents
// a division by zero.
Vec3 DragSpeed(Vec3 step, float seconds) { return step / std::max(FramesIn(seconds), 0.1f); }

Vec3 Glide(Vec3& speed, float friction, float seconds)
{
    const float lost = ShareIn(seconds, friction);
    // Sums up the shrinking steps of the single frames: friction 0.1 over two frames loses 0.19 of
    // the speed and covers 1.9 times the speed, which is 1 + 0.9. Without friction this would
    // divide zero by zero, so the speed simply runs on.
    const Vec3 way = speed * (friction > 0 ? lost / friction : FramesIn(seconds));
    speed *= 1 - lost;
    return way;
}

Vec2 DragInertia::StepTo(Vec2 position) { return std::exchange(last, position).value_or(position) - position; }

void DragInertia::Keep(Vec2 step, float seconds, Fading fading)
{
    // A frame in which the finger rests keeps the speed of the step before.
    if (step == Vec2(0)) return;
    speed = DragSpeed(Vec3(step, 0), seconds) * fading.ratio;
    Limit(fading.limit);
}

Vec2 DragInertia::GoOn(float seconds, Fading fading)
{
    const Vec2 way = Glide(speed, 1 - fading.ratio, seconds);
    Limit(fading.limit);
    return way;
}

// IsMoving compares with exactly zero, which fading by a share alone would take very long to
// reach. Each axis stops by itself.
void DragInertia::Limit(float least)
{
    if (std::abs(speed.x) < least) speed.x = 0;
    if (std::abs(speed.y) < least) speed.y = 0;
}

std::optional<float> PinchZoom::StepTo(Vec2 first, Vec2 second)
{
    PinchedDuration = PINCHED_NON_ACTIVE_TIME;
    const float before = std::exchange(LastPinchedDistance, glm::distance(first, second));
    // A stored distance of 0 means that no pinch is under way, which is the state End restores.
    return before == 0 ? std::nullopt : std::optional(LastPinchedDistance - before);
}

namespace {

/// Hides a character while the camera asks for it in each frame. So the character also comes back when another camera
/// takes over.
class HiddenCharacter final : public Component {
public:
    // Runs after the camera component, so that a request made there counts in the same frame.
    static constexpr int order = CameraComponent::order + 1;

    void Hide()
    {
        isAskedFor = true;
        SetEnabled(true);
        SetYondelLayer(LayerUtility::JammerObject.Layer); // takes no taps
        // Parts may have been added since the character was hidden.
        for (Renderer* renderer : object.Below<Renderer>()) {
            // Renderers that are already off aren't recorded, otherwise the character would come
            // back with parts that had been invisible before.
            if (!renderer->Enabled() || dynamic_cast<LineRenderer*>(renderer)) continue;
            renderer->SetEnabled(false);
            if (std::ranges::count(renderers, renderer) == 0) renderers.emplace_back(renderer);
        }
    }

private:
    void OnLateUpdate() override
    {
        // Each request lasts for one late update; the next one without a new request undoes the
        // hiding.
        if (std::exchange(isAskedFor, false)) return;
        for (const auto& renderer : std::exchange(renderers, {}))
            if (renderer) renderer->SetEnabled(true);
        SetYondelLayer(LayerUtility::Friend.Layer);
        SetEnabled(false);
    }

    void SetYondelLayer(int layer)
    {
        if (object.Get<YondelFieldData>()) object.layer = layer;
    }

    bool isAskedFor = false;
    std::vector<Ref<Renderer>> renderers; // those that were visible before
};

/// Other players' yondels have no collider that a ray could hit.
bool StandsBetween(const YondelFieldData& yondel, Vec3 lens, Vec3 head)
{
    // Finds the point of the line of sight that is nearest to the yondel as seen from above, then
    // tests it against an upright cylinder. With the lens at (0, 4, -8), the head at (0, 2, 0) and
    // the foot at (1, 0, -4), share is 32 / 64 = 0.5 and the point is (0, 3, -4). A yondel of
    // radius 2 blocks the view if it is 4 high, but not if it is 2.5 high.
    const Vec3 way = head - lens, foot = yondel.Position(), ahead = Horizontal(way);
    const float length = glm::dot(ahead, ahead);
    const float share = length > 0 ? std::clamp(glm::dot(foot - lens, ahead) / length, 0.0f, 1.0f) : 0;
    const Vec3 nearest = lens + way * share;
    return HorizontalDistance(nearest, foot) < yondel.BodyRadius && nearest.y > foot.y &&
           nearest.y < foot.y + yondel.Height;
}

} // namespace

void HideCloseCharacters(Vec3 lens, float radius)
{
    using namespace LayerUtility;
    const Physics& physics = PhysicsOf(Scene::Current());
    // Hide moves yondels to the JammerObject layer, so that layer must be searched too. Otherwise
    // a hidden yondel wouldn't be found in the next frame and would flicker.
    for (const auto& collider :
        physics.Within(lens, radius, MyCharacter.Mask | Enemy.Mask | Friend.Mask | JammerObject.Mask))
        collider->object.Need<HiddenCharacter>().Hide();

    const SelfPlayerFieldData* player = OwnPlayer();
    if (!player || !player->IsVisible) return; // when a warp begins, the yondel jumps in the player's place
    const Vec3 head = player->Position() + upAxis * player->Height;
    for (const auto& [owner, yondel] : FieldManager::GetInstance()->YondelList)
        if (yondel && StandsBetween(*yondel, lens, head)) yondel->object.Need<HiddenCharacter>().Hide();
}

} // namespace yondel
