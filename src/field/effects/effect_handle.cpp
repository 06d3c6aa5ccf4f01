/*
 * Ties an effect to its holder through a heap record: the record's lifetime cancels pending loads,
 * and its stored recycle count reveals that the effect was reused.
 */
#include "field/effects/effect_handle.h"

namespace yondel {

EffectHandle& EffectHandle::operator=(EffectHandle&& other)
{
    if (this == &other) return *this;
    Release();
    held = std::move(other.held);
    return *this;
}

EffectLoadNotification EffectHandle::Expect(std::function<void(EffectController&)> onArrival)
{
    Release();
    held = std::make_unique<Held>();
    // The record owns the notification, so this callback is skipped once the record is gone.
    // Moving the handle keeps the record's address, so the captured reference stays valid.
    return {*held, [&held = *held, onArrival = std::move(onArrival)](EffectController* effect) {
                held.loading = false;
                if (!effect) return;
                held.effect = effect;
                held.recycleCount = effect->RecycleCount();
                if (onArrival) onArrival(*effect);
            }};
}

void EffectHandle::Release()
{
    // Looked up before the reset, because Get compares against the record's count.
    EffectController* effect = Get();
    held.reset();
    if (effect) effect->OnDormancy();
}

EffectController* EffectHandle::Get() const
{
    EffectController* effect = held ? held->effect.Get() : nullptr;
    if (!effect || effect->IsDormancy() || effect->IsDeleted()) return nullptr;
    return effect->RecycleCount() == held->recycleCount ? effect : nullptr;
}

} // namespace yondel
