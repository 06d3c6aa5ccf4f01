#pragma once
#include "core/yondel_behaviour.h"

#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"

// What points something out to the player.

namespace yondel {

/// A description with an arrow, for a while.
class UIBalloon : public Component {
public:
    void Open(const std::string& description, int balloonArrowIndex);
    void Close();
    /// Its owner calls it every frame.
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
    /// Called when it is there; not at all when it can't be had or the parent has gone.
    static void LoadNavigation(int depth, SceneObject& parent, std::function<void(UIFingerNavigation&)> onResult);
    void Show(bool show) { object.SetActive(show); }
    void SetLayer(int layer);
    void SetDepth(int depth);

private:
    Field<Ref<UISprite>> fingerSprite{"fingerSprite"}, circleSprite{"circleSprite"};
};

} // namespace yondel
