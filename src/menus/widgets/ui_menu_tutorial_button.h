#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace engine {
class BoxCollider;
}

namespace yondel {

/// Plays the drama once more that explains a menu.
class UIMenuTutorialButton : public YondelBehaviour {
public:
    UIMenuTutorialButton();
    /// By the key of the tutorial's flag; without one the button is not there.
    void SetUp(std::string_view key);
    void SetShowState(bool isShow);
    void OnClickTutorialButton();

private:
    Field<Ref<BoxCollider>> boxCollider{"boxCollider"};
    Field<Ref<UISprite>> sprite{"sprite"};
    Handlers<&UIMenuTutorialButton::OnClickTutorialButton> handlers;
    std::string tutorialKey;
};

} // namespace yondel
