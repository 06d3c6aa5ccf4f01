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

/// Turns taps, and drags on the left half of the screen, into moves of the player's character.
class FieldInput : public Tracked, public Hearing {
public:
    explicit FieldInput(FieldManager& field) : field(field) {}
    /// Listening twice is listening once.
    void Listen();
    void StopListening();
    void Update(float delta);

    void OnScreenTapped(SceneObject* ui, Vec2 position);
    /// With `isStop` the character takes a last step and stands.
    void ResetDrag(bool isStop);
    bool IsDirectMove() const { return steering.has_value(); }
    /// Until he has arrived.
    void ShowMarker(Vec3 point);
    void DeleteMarker();

private:
    void OnScreenPressed(SceneObject* ui, bool pressed, Vec2 position);
    void OnScreenDragged(Vec2 position);
    void OnPinched();
    bool IsOwnTouch() const;
    bool EntersPhotoMode(const SceneObject* ui) const;

    void TapGround(Vec3 point, Vec3 firstHitPoint);
    /// Where the character goes for a tap while it is on its way by itself.
    std::vector<Vec3> ChangeAutoMove(Vec3 point);
    void TapObject(SceneObject& tapped, Vec3 point);
    void Steer();
    void StopSteering();
    void PhotoMove(SceneObject& photoCamera, Vec3 cameraForward);

    struct Finger {
        int id = 0;
        Vec2 start{0};
    };
    /// While the finger is outside of the dead zone.
    struct Steering {
        Vec2 direction{0};
        float power = 0, untilNextMove = 0;
        Vec3 lastView{0};        // from the camera to the character
        bool isMirrored = false; // the camera has swung round, and down is ahead
    };
    FieldManager& field;
    std::optional<Finger> finger;
    std::optional<Steering> steering;
    std::optional<TimeSpan> stopOverTapTime;
    EffectHandle marker;
    bool isCutscenePlaying = false;
};

} // namespace yondel
