#pragma once
#include "engine/event.h"

namespace yondel {

/// A state that is on as long as at least one of its reasons holds; each reason is a bit. The events report every
/// change, also while other reasons remain.
class FlagControl {
public:
    int value() const { return flags; }
    bool IsActive() const { return flags != 0; }
    bool IsActive(int mask) const { return (flags & mask) != 0; }

    /// Bits of `newFlags` outside the mask are set, too.
    void Set(int mask, int newFlags)
    {
        const int before = std::exchange(flags, (flags & ~mask) | newFlags);
        if (flags == before) return;
        if (newFlags != 0)
            OnStart(mask);
        else if (mask != 0)
            OnEnd(mask);
    }
    void On(int bits) { Set(bits, bits); }
    void Off(int bits) { Set(bits, 0); }

    engine::Event<int> OnStart, OnEnd;

private:
    int flags = 0;
};

} // namespace yondel
