#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"

namespace yondel {

class YondelObjectData;

/// Makes a large object transparent while fighters of the player's side stand behind it.
class BattleTransmissionObjectController : public YondelBehaviour {
public:
    /// `layerMask` replaces the layers that are checked. With `backStepCheck`, fighters inside the object count as
    /// well.
    void SetupAndActive(std::uint32_t layerMask, bool backStepCheck);
    void SwitchShader();
    void OnResetModel() { SwitchShader(); }
    void OnModelSwitch() { SwitchShader(); }

private:
    void OnEnable() override;
    void OnUpdate() override;
    bool HidesSomebody(Vec3 eye) const;

    Ref<YondelObjectData> objectData;
    std::uint32_t overrideLayerMask = 0;
    float workTime = 0; // seconds until the next check
    bool isSeeThrough = false, stepsBack = false;
};

} // namespace yondel
