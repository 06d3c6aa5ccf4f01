#pragma once
#include <functional>

namespace engine {
class SceneObject;
}

namespace yondel {

/// Makes the effects that belong to no object of their own.
class EffectRootController {
public:
    /// Plays once over the interface. `onCreated` gets its object, to put it into its place.
    static void CreateOneShotUIEffect(int effectId, std::function<void(engine::SceneObject&)> onCreated);
};

} // namespace yondel
