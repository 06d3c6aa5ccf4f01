/*
 * Turns a tap into an event that carries the tab's number; the tap itself doesn't move the
 * selected frame, which changes only through SetUp.
 */
#pragma once
#include "core/ui_utility.h"

#include "engine/event.h"
#include "engine/ui/ui_sprite.h"

namespace yondel {

/// A tab that reports its number.
class UITeamFormationTab : public YondelBehaviour {
public:
    Field<int> index{"index"};
    Event<int> OnClickTabEvent;

    void SetUp(bool selected) { UIUtility::SetActive(selectedFrame, selected); }
    void OnClickTab() { OnClickTabEvent(index); }

private:
    Field<Ref<UISprite>> selectedFrame{"selectedFrame"};
    Handler<&UITeamFormationTab::OnClickTab> click;
};

} // namespace yondel
