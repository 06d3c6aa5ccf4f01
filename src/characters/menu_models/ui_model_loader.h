#pragma once
#include "core/yondel_behaviour.h"
#include "engine/event.h"

#include <functional>
#include <vector>

namespace yondel {

class UIAvatarModel;

/// Builds characters that menus show, each in a numbered slot.
class UIModelLoader final : public YondelBehaviour {
public:
    /// A character that a slot asks for.
    struct Avatar {
        std::uint64_t characterCode = 0;
        std::uint32_t gender = 0;
        std::vector<std::uint64_t> parts;     // by enum_avatar_index
        std::vector<std::uint32_t> actionIds; // that it will play
    };
    /// Told the slot and the model.
    void Initialize(std::uint32_t baseObjectId, std::function<void(std::uint32_t, SceneObject&)> onLoadEnd);
    void LoadAvatar(std::uint32_t index, const Avatar& avatar);

    // Change a model that is there.
    static void ReplaceAvatarHairModel(SceneObject& model, const Avatar& avatar);
    static void ReplaceAvatarFaceModel(SceneObject& model, const Avatar& avatar);
    static void ReplaceAvatarFaceEyeTexture(SceneObject& model, const Avatar& avatar);
    static void ChangeHairColor(SceneObject& model, std::uint32_t colorCode);

private:
    std::function<void(std::uint32_t, SceneObject&)> OnLoadEnd;
};

} // namespace yondel
