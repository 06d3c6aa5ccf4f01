#pragma once
#include "protocol/structs.h"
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
    /// One that the server has begun; `onResult` gets the code and index of how it ended.
    static void Play(const protocol::drama_struct& drama, std::function<void(int, int)> onResult);
    static bool IsDramaModeAndUIActived();
    static std::optional<bool> QuestOrderStatus();
    static void ResetQuestOrderStatus();
};

} // namespace yondel
