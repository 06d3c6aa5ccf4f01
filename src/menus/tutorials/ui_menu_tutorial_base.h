#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Plays the drama that explains a menu, over that menu. All these tutorials have windows of this class; the table has
/// the flag and the drama of each.
class UIMenuTutorialBase final : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    void Open() override;

private:
    void OnDisappear() override;

    int dramaId = 0; // the drama that is playing; 0: none
};

/// Shows or hides an object depending on one of the player's flags.
class UIFlagObject final : public UIView {
    void OnAppear() override;
    void Apply();

    Field<std::string> flagCategoryKey{"flagCategoryKey"}, flagIndexKey{"flagIndexKey"};
    Field<Ref<SceneObject>> flagTarget{"flagTarget"};
    Field<bool> disableOnScale{"disableOnScale", true};   // hides by a scale of 0; the object stays active
    Field<bool> reversibleFlags{"reversibleFlags", true}; // shows the object while the flag is clear
};

} // namespace yondel
