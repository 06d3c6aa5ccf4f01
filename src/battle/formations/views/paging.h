#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

#include "engine/ui/ui_sprite.h"

namespace yondel {

/// Stands for one page and leads to it.
class UITeamFormationPageButton : public YondelBehaviour {
public:
    UITeamFormationPageButton(); // where the classes of its widgets are known
    void SetButtonLabelText(const std::string& text);
    void SetSelected(bool selected) { UIUtility::SetActive(selectedFrame, selected); }
    /// Whether its team is complete; none shows neither badge.
    void SetActiveBadge(std::optional<bool> isFull);

    std::function<void()> onClick;
    void OnClickPage() { SafeInvoke(onClick); }

private:
    Field<Ref<UILabel>> buttonTitleLabel{"buttonTitleLabel"};
    Field<Ref<UISprite>> selectedFrame{"selectedFrame"};
    Field<Ref<SceneObject>> fullBadgeObj{"fullBadgeObj"}, notFullBadgeObj{"notFullBadgeObj"};
    Handler<&UITeamFormationPageButton::OnClickPage> click;
};

/// Beside the base of a window whose pages lie side by side: the player turns them by a swipe, by arrows, or by a
/// button for each. The window fills `pageTable` and then calls ShowPages.
class Paging {
protected:
    /// What an arrow does on the first or last page.
    enum class AtEnd { Wraps, Hides };

    Paging();
    virtual ~Paging() = default;
    /// Once, as the owner is created.
    void ConnectPages(const Tracked& owner, AtEnd arrows);
    /// Without telling OnPageTurned.
    void ShowPages(int index);
    void TurnTo(int index);
    int PageIndex() const { return pageIndex; }
    int PageCount() const { return static_cast<int>(pageButtons.size()); }
    virtual void OnPageTurned() {}

    Field<Ref<UITable>> pageTable{"pageTable"};
    /// They are captioned with their numbers.
    CellList<UITeamFormationPageButton> pageButtons;

private:
    void Mark(int index);
    void Turn(int step);
    void OnDragFinished();

    Field<Ref<UIScrollView>> pageScroll{"pageScroll"};
    Field<Ref<UIButton>> leftButton{"leftButton"}, rightButton{"rightButton"};
    Field<Ref<UITable>> pageButtonTable{"pageButtonTable"};
    Field<Template<UITeamFormationPageButton>> pageButtonTemplate{"pageButtonTemplate"};

    AtEnd atEnd = AtEnd::Wraps;
    int pageIndex = 0;
};

} // namespace yondel
