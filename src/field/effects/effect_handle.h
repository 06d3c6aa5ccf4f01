#pragma once
#include "field/effects/effect_controller.h"

namespace yondel {

/// Holds one effect, loaded or on its way, and ends it when it is released, replaced or destroyed. An effect that has
/// ended by itself reads as none, also when somebody else has woken it since.
///     root.CreateEffectToController({.id = id, .loop = true}, marker.Expect());
class EffectHandle {
public:
    EffectHandle() = default;
    EffectHandle(EffectHandle&&) = default;
    EffectHandle& operator=(EffectHandle&& other);
    ~EffectHandle() { Release(); }

    /// Releases what it has and takes the result of the request to which the answer is given.
    [[nodiscard]] EffectLoadNotification Expect(std::function<void(EffectController&)> onArrival = {});
    void Release();

    bool IsLoading() const { return held && held->loading; }
    EffectController* Get() const;
    explicit operator bool() const { return Get() != nullptr; }
    EffectController* operator->() const { return Ref<EffectController>(Get()).operator->(); }

private:
    struct Held : Tracked {
        Ref<EffectController> effect;
        int recycleCount = 0;
        bool loading = true;
    };
    std::unique_ptr<Held> held;
};

} // namespace yondel
