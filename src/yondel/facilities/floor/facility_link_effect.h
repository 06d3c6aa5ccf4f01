#pragma once
#include "field/effects/effect_handle.h"

namespace yondel {

/// A looping effect on the floor. It is loaded when it is shown for the first time; triggers and settings from before
/// are applied when it has loaded.
class FacilityLinkEffect {
public:
    using Place = std::function<void(EffectController&)>;
    FacilityLinkEffect(int id, std::string name, Place onResult)
        : id(id), name(std::move(name)), onResult(std::move(onResult))
    {
    }
    FacilityLinkEffect(const FacilityLinkEffect&) = delete;

    void Show(bool show);
    bool IsShown() const { return isShown; }
    void KickTrigger(int trigger);
    void SetFinishKickTrigger(int trigger);
    void SetEffectID(int newId);
    /// Releases the effect. The next call of Show loads it again.
    void Delete();

    /// Places the effect just above the floor at this object.
    static void Hang(EffectController& effect, SceneObject& holder, float scale = 1);

private:
    void Adopt(EffectController& effect);

    int id;
    std::string name;
    Place onResult;
    EffectHandle handle;
    bool isShown = false;
    std::optional<int> requestTrigger, requestFinishTrigger;
};

} // namespace yondel
