#pragma once
#include "core/ui_utility.h"

namespace yondel {

/// Keeps the player from tapping an editor and the menus around it until its scope is left, also when the routine in it
/// is stopped or fails. `cover` lies in front of them.
struct [[nodiscard]] TapBlock {
    explicit TapBlock(Ref<SceneObject> cover) : cover(std::move(cover)) { UIUtility::SetActive(this->cover, true); }
    ~TapBlock() { UIUtility::SetActive(cover, false); }
    TapBlock(const TapBlock&) = delete;

private:
    Ref<SceneObject> cover;
};

} // namespace yondel
