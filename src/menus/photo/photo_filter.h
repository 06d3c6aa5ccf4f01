#pragma once
#include "core/common.h"

#include "engine/tracked.h"

#include <array>
#include <vector>

namespace engine {
class Renderer;
class SceneObject;
} // namespace engine

namespace yondel {

class EffectTransformController;
class GlimraInstance;

/// Hides the kinds of characters that the player doesn't want in a photo.
class PhotoFilter {
public:
    enum Category { Self, OtherPlayers, Monsters, TalkNpcs, OwnYondel, OtherYondels, CategoryCount };

    bool IsOn(Category category) const { return hidden[category].isOn; }
    void Set(Category category, bool isOn);
    /// Also hides characters that have appeared since.
    void UpdateFileterObject();

private:
    struct Hidden {
        bool isOn = false;
        std::vector<Ref<Renderer>> renderers;
        std::vector<Ref<GlimraInstance>> glimras;
        std::vector<Ref<EffectTransformController>> effects;

        void Hide(const SceneObject& root, bool withGlimras);
        void Hide(EffectTransformController& effect);
        void ShowAll();
    };
    void Hide(Category category);

    std::array<Hidden, CategoryCount> hidden;
};

} // namespace yondel
