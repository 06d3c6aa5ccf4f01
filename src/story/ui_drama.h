#pragma once
#include <cstdint>
#include <functional>

namespace yondel {

/// Plays what persons say to the player.
class UIDrama {
public:
    /// From this part of the drama on; the player stands still meanwhile. `onResult` is called at its end.
    static void Play(std::int32_t code, std::int32_t index, std::function<void()> onResult = {});
    static bool IsDramaMode();
    /// The player looks at a drama of the past once more.
    static inline bool IsDramaMemories = false;
    static void ClearDramaMode();
};

} // namespace yondel
