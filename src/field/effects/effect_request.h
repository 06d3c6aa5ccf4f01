#pragma once
#include "core/common.h"

#include "engine/math.h"

#include <optional>

namespace engine {
class SceneObject;
class Transform;
} // namespace engine

namespace yondel {

class EffectController;
class YondelObjectData;

enum class EffectDeleteType { All, PresistentEffectExclusion };

/// Which effect to create, and how to play it.
struct EffectRequest {
    int id = 0;
    bool loop = false;
    float triggerInvocationTime = 0; // seconds until the trigger fires; up to 0.1: never
    int triggerNumber = 0;           // 0: none
    float playSpeed = 1;
    /// World positions, for effects that don't follow a target.
    std::optional<Vec3> pos, lookAt;
};

/// The target that an effect follows.
struct EffectAttachment {
    Ref<Transform> target;
    float targetHeight = 0, fxScale = 1;
    /// Clearing this object's effects also ends this effect.
    Ref<YondelObjectData> targetObjectData;
    Vec3 positionOffSet{0}; // along the world's axes

    /// Attaches an effect to the object's body, with its height and effect scale.
    static EffectAttachment To(YondelObjectData& objectData);
};

/// The owner of requests for effects. Dispose gives up its effects before the owner itself is destroyed.
class EffectOwner : public Tracked {
public:
    bool IsValid() const { return !Life().expired(); }
    void Dispose() { EndLife(); }
};

/// Receives the result of a request, either during the call or in a later frame: the effect, or null. An effect that is
/// loaded after the owner is gone, or after Clear, is ended at once. Copies share their state.
///     root.CreateEffectToController({.id = id}, {*this, [this](EffectController* effect) { ... }});
class EffectLoadNotification {
public:
    using OnResult = std::function<void(EffectController*)>;
    /// For an effect whose requester needs no result.
    EffectLoadNotification() = default;
    EffectLoadNotification(const Tracked& owner, OnResult onResultController = {});

    void ResultController(EffectController* effect) const;
    void Clear();

private:
    struct State {
        std::weak_ptr<const void> owner;
        OnResult onResult;
    };
    std::shared_ptr<State> state;
};

} // namespace yondel
