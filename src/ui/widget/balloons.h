#pragma once
#include "core/yondel_behaviour.h"

#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"

// Widgets that point something out to the player.

namespace yondel {

/// Shows a description with an arrow for some seconds.
class UIBalloon : public Component {
public:
    void Open(const std::string& description, int balloonArrowIndex);
    void Close();
    /// The owner must call this in every frame.
    void UpdateTime();
    bool IsExpiredDurationTime() const { return currentDurationTime < 0; }

private:
    Field<Ref<UILabel>> contentLabel{"contentLabel"};
    Field<std::vector<Ref<SceneObject>>> arrows{"arrows"};
    Field<Ref<SceneObject>> root{"root"};
    Field<float> maxDuration{"maxDuration", 5};
    float currentDurationTime = 0;
};

/// The finger that shows a new player where to tap.
class UIFingerNavigation : public YondelBehaviour {
public:
    /// Calls `onResult` once the finger exists; never if it has no template or `parent` is gone by then.
    static void LoadNavigation(int depth, SceneObject& parent, std::function<void(UIFingerNavigation&)> onResult);
    void Show(bool show) { object.SetActive(show); }
    void SetLayer(int layer);
    void SetDepth(int depth);

private:
    Field<Ref<UISprite>> fingerSprite{"fingerSprite"}, circleSprite{"circleSprite"};
};

} // namespace yondel
