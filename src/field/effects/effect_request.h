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

/// Which effect is wanted, and how it plays.
struct EffectRequest {
    int id = 0;
    bool loop = false;
    float triggerInvocationTime = 0; // seconds until the trigger is kicked
    int triggerNumber = 0;           // 0: none
    float playSpeed = 1;
    /// In the world; for effects that stay where they are put.
    std::optional<Vec3> pos, lookAt;
};

/// What an effect follows.
struct EffectAttachment {
    Ref<Transform> target;
    float targetHeight = 0, fxScale = 1;
    /// The effect ends when this object's effects are cleared.
    Ref<YondelObjectData> targetObjectData;
    Vec3 positionOffSet{0}; // along the world's axes

    /// The object's body, with its height and the scale of its effects.
    static EffectAttachment To(YondelObjectData& objectData);
};

/// For a requester that loses interest in its effects before it is gone itself.
class EffectOwner : public Tracked {
public:
    bool IsValid() const { return !Life().expired(); }
    void Dispose() { EndLife(); }
};

/// Takes the results of requests, during the call or in a later frame: the effect, or none. An effect that arrives when
/// the owner is gone, or after Clear, is ended instead. Copies are the same notification.
///     root.CreateEffectToController({.id = id}, {*this, [this](EffectController* effect) { ... }});
class EffectLoadNotification {
public:
    using OnResult = std::function<void(EffectController*)>;
    /// For an effect that plays to its end with nobody watching.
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
