#pragma once
#include "core/yondel_behaviour.h"

#include <functional>
#include <vector>

namespace yondel {

/// What a character looks like.
struct UIAvatarModel {
    std::uint32_t Index = 0;
    std::uint64_t CharacterCode = 0;
    std::vector<std::uint64_t> Avatar, Weapons;
    friend bool operator==(const UIAvatarModel&, const UIAvatarModel&) = default;
};

/// Shows a character's model in a window.
class UIAvatarComponent : public YondelBehaviour {
public:
    /// `onLoaded` gets the model's root once it is there.
    void BuildAvatar(const UIAvatarModel& model, std::function<void(Transform& modelRoot)> onLoaded);
    /// Moves a model so that the view's camera sees it whole.
    void PutCharacterInCamera(Transform& modelRoot, float height, float width);
};

} // namespace yondel
