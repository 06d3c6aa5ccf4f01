#pragma once
#include "field/effects/effect_handle.h"

namespace yondel {

/// A looping effect of something on the floor. It is asked for when it is first shown; what is wanted of it before it
/// has come counts from then on.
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
    /// Gives it back; the next Show asks for another.
    void Delete();

    /// Just above the floor at this object.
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
