#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace engine {
class TweenAlpha;
}

namespace yondel {

/// Darkens the screen for a warp, until the new area is there or the server has refused.
class UIWarpSceneChangeWindow final : public WindowBase {
public:
    void StartFadeOut(std::uint32_t code);
    void StartFadeIn();

private:
    void OnAppear() override;
    void OnFinishFadeOut();
    void OnFinishFadeIn() { Close(); }

    Field<Ref<TweenAlpha>> fadeAlphaTween{"fadeAlphaTween"};
    Field<Ref<UISprite>> filter{"filter"};
    std::uint32_t warpPointCode = 0;
    bool isWaiting = false;
};

} // namespace yondel
