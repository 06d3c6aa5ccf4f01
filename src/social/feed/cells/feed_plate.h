#pragma once
#include "social/feed/feed_open_state.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// Base of the cells and banners of the feeds. The plate folds to the left, and hides what no longer fits on it.
class FeedPlate : public UIView {
public:
    static constexpr float foldSeconds = 0.2f;

protected:
    void OnCreate() override;
    void Fold(eFeedOpenState state, bool isAnimated);

private:
    Field<Ref<UISprite>> backgroundSprite{"backgroundSprite"}; // must have no children
    Field<std::vector<Ref<SceneObject>>> HideOnMiddleList{"HideOnMiddleList"}, HideOnClosedList{"HideOnClosedList"};
    Field<Ref<SceneObject>> rightEnd{"rightEnd"}; // moves with the plate's edge
    Field<float> openWidth{"openWidth", 425}, middleWidth{"middleWidth", 425}, closeWidth{"closeWidth", 75};
    Vec3 openRightEnd{0};
};

} // namespace yondel
