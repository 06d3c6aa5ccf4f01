#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// The map's sun. Its colour comes from the weather, and it crosses the sky once by day and once by night.
class LightController final : public Component {
public:
    Field<bool> EnableLightControl{"EnableLightControl"}; // if false, the light stays in place at full power

    void OnUpdateLight(float intensity, Color color);
    /// The progress of the day or of the night, from 0 to 1, at this minute of the day.
    static float TimeRateAt(float minutes);
    /// The light's power at this angle; 0 at both ends of its arc.
    static float GetBlendRate(float degree);

    void OnStart() override;
    void OnUpdate() override;

private:
    void Turn(float seconds);
    float DegreeCurrent = 0, DegreeTarget = 0, DegreeTargetChangeTime = 0;
    float RotateSpeed = 1, LightPower = 1;
};

/// The light inside of a yondel. Its values are applied when it is enabled.
class YondelLightController final : public Component {
public:
    Field<Color> LightColor{"LightColor"}, AmbientColor{"AmbientColor"};
    Field<float> LightIntensity{"LightIntensity", 1}, AmbientIntensity{"AmbientIntensity", 0.5f};
    void OnEnable() override;
};

} // namespace yondel
