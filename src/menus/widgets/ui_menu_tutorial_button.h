#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace engine {
class BoxCollider;
}

namespace yondel {

/// Repeats the drama that explains a menu.
class UIMenuTutorialButton : public YondelBehaviour {
public:
    UIMenuTutorialButton();
    /// `key` is that of the tutorial's flag. Without a key the button is hidden.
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
