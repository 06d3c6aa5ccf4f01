#pragma once
#include "field/effects/effect_controller.h"

namespace yondel {

/// Owns one effect, also while it is being loaded, and ends it when the handle is released, reassigned or destroyed. If
/// the effect has ended by itself the handle is empty, even if another request has reused the effect since.
///     root.CreateEffectToController({.id = id, .loop = true}, marker.Expect());
class EffectHandle {
public:
    EffectHandle() = default;
    EffectHandle(EffectHandle&&) = default;
    EffectHandle& operator=(EffectHandle&& other);
    ~EffectHandle() { Release(); }

    /// Releases the current effect. Pass the returned notification to a request, whose effect the handle then owns.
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
