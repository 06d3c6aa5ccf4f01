#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Plays the drama that explains a menu, over that menu. One class serves all their windows: the table has the key of
/// each.
class UIMenuTutorialBase final : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    void Open() override;

private:
    void OnDisappear() override;

    int dramaId = 0; // while it plays
};

/// Shows or hides something by one of the player's flags.
class UIFlagObject final : public UIView {
    void OnAppear() override;
    void Apply();

    Field<std::string> flagCategoryKey{"flagCategoryKey"}, flagIndexKey{"flagIndexKey"};
    Field<Ref<SceneObject>> flagTarget{"flagTarget"};
    Field<bool> disableOnScale{"disableOnScale", true};   // it shrinks to nothing, and stays active
    Field<bool> reversibleFlags{"reversibleFlags", true}; // it is shown while the flag is clear
};

} // namespace yondel
