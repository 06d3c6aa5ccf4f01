#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// The map's sun: it takes its colour from the weather, and crosses the sky once by day and once by night.
class LightController final : public Component {
public:
    Field<bool> EnableLightControl{"EnableLightControl"}; // off, it stands still at full power

    void OnUpdateLight(float intensity, Color color);
    /// How far the day or the night has gone at this minute of the day, 0 to 1.
    static float TimeRateAt(float minutes);
    /// The power at this elevation: none at the ends of the arc.
    static float GetBlendRate(float degree);

    void OnStart() override;
    void OnUpdate() override;

private:
    void Turn(float seconds);
    float DegreeCurrent = 0, DegreeTarget = 0, DegreeTargetChangeTime = 0;
    float RotateSpeed = 1, LightPower = 1;
};

/// The light inside the yondel, as it is when this is enabled.
class YondelLightController final : public Component {
public:
    Field<Color> LightColor{"LightColor"}, AmbientColor{"AmbientColor"};
    Field<float> LightIntensity{"LightIntensity", 1}, AmbientIntensity{"AmbientIntensity", 0.5f};
    void OnEnable() override;
};

} // namespace yondel
