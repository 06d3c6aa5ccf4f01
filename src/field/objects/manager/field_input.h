#pragma once
#include "field/effects/effect_handle.h"
#include "net/hearing.h"

#include "engine/date_time.h"
#include "engine/math.h"

namespace engine {
class SceneObject;
struct Ray;
} // namespace engine

namespace yondel {

class FieldManager;

/// Moves the player's character by taps, and by drags on the left half of the screen.
class FieldInput : public Tracked, public Hearing {
public:
    explicit FieldInput(FieldManager& field) : field(field) {}
    /// Does nothing if it is listening already.
    void Listen();
    void StopListening();
    void Update(float delta);

    void OnScreenTapped(SceneObject* ui, Vec2 position);
    /// With `isStop` the character takes a last step before it stands still.
    void ResetDrag(bool isStop);
    bool IsDirectMove() const { return steering.has_value(); }
    /// Marks the destination until the character has arrived.
    void ShowMarker(Vec3 point);
    void DeleteMarker();

private:
    void OnScreenPressed(SceneObject* ui, bool pressed, Vec2 position);
    void OnScreenDragged(Vec2 position);
    void OnPinched();
    bool IsOwnTouch() const;
    bool EntersPhotoMode(const SceneObject* ui) const;

    void TapGround(Vec3 point, Vec3 firstHitPoint);
    /// The new path after a tap during an automatic walk.
    std::vector<Vec3> ChangeAutoMove(Vec3 point);
    void TapObject(SceneObject& tapped, Vec3 point);
    void Steer();
    void StopSteering();
    void PhotoMove(SceneObject& photoCamera, Vec3 cameraForward);

    struct Finger {
        int id = 0;
        Vec2 start{0};
    };
    /// Exists while the finger is outside of the dead zone.
    struct Steering {
        Vec2 direction{0};
        float power = 0, untilNextMove = 0;
        Vec3 lastView{0};        // direction from the camera to the character
        bool isMirrored = false; // the camera has turned to the opposite side, so that down means ahead
    };
    FieldManager& field;
    std::optional<Finger> finger;
    std::optional<Steering> steering;
    std::optional<TimeSpan> stopOverTapTime;
    EffectHandle marker;
    bool isCutscenePlaying = false;
};

} // namespace yondel
