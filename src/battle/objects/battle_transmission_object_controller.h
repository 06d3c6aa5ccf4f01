#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"

namespace yondel {

class YondelObjectData;

/// Makes something large see-through while the player's side stands behind it.
class BattleTransmissionObjectController : public YondelBehaviour {
public:
    /// For those on other layers. With `backStepCheck` also those count who stand inside of it.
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
    float workTime = 0; // until the next look
    bool isSeeThrough = false, stepsBack = false;
};

} // namespace yondel
