#pragma once
#include "menus/tutorials/ui_tutorial_contents_base.h"

namespace yondel {

/// Stops the first battle to explain its goal, the cards and their cost, and lets the player play one.
class UIColosseumBattleTutorial final : public UITutorialContentsBase {
private:
    void OnAppear() override { StartRoutine(Lead()); }
    void OnDisappear() override;
    Routine Lead();
    Routine Explain(int part);
    Routine PointAt(Ref<SceneObject> frame);

    Field<Ref<SceneObject>> filterObject{"filterObject"}, cardsFrame{"cardsFrame"}, costFrame{"costFrame"};
    Field<int> dramaCode{"dramaCode"};
};

} // namespace yondel
