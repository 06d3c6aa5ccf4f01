#pragma once
#include "field/effects/effect_handle.h"

#include <array>

namespace engine {
class Camera;
}

namespace yondel {

/// The rain around the main camera: an overall effect, and four effects at its sides that together form a cylinder.
class Rainfall : public Tracked {
public:
    /// An id of 0 means no such effect.
    void PlayRainfallEffect(int overallId, int cylinderId);
    void PauseRainfallEffect();
    void DeleteCameraEffect();
    void Activate();
    /// Must be called in each frame. Once a second it pauses the effects that are under a roof.
    void CheckRoof();

private:
    struct Part {
        EffectHandle effect;
        bool isUnderRoof = false;
    };
    static constexpr std::size_t overall = 4; // the index of the overall effect, after those of the sides

    void CreateRainfallEffect();
    void ApplyPause(Part& part) const;
    void OnSwitchCamera(Camera* camera);

    std::array<Part, overall + 1> parts;
    int overallEffectId = 0, cylinderEffectId = 0;
    bool rainfallEffectCreated = false, isPause = false;
    float checkInterval = 0;
};

} // namespace yondel
