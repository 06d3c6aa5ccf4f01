#pragma once
#include "field/effects/effect_handle.h"

#include <array>

namespace engine {
class Camera;
}

namespace yondel {

/// The rain around the main camera: one effect over it, and four that stand around it like the sides of a cylinder.
class Rainfall : public Tracked {
public:
    /// An id of 0 leaves that part out.
    void PlayRainfallEffect(int overallId, int cylinderId);
    void PauseRainfallEffect();
    void DeleteCameraEffect();
    void Activate();
    /// In each frame: now and then it stops the parts that have a roof over them.
    void CheckRoof();

private:
    struct Part {
        EffectHandle effect;
        bool isUnderRoof = false;
    };
    static constexpr std::size_t overall = 4; // the sides come before it

    void CreateRainfallEffect();
    void ApplyPause(Part& part) const;
    void OnSwitchCamera(Camera* camera);

    std::array<Part, overall + 1> parts;
    int overallEffectId = 0, cylinderEffectId = 0;
    bool rainfallEffectCreated = false, isPause = false;
    float checkInterval = 0;
};

} // namespace yondel
