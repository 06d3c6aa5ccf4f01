#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

#include "engine/ui/ui_sprite.h"

namespace yondel {

/// A button that stands for one page and opens it.
class UITeamFormationPageButton : public YondelBehaviour {
public:
    UITeamFormationPageButton(); // defined where the classes of its widgets are complete
    void SetButtonLabelText(const std::string& text);
    void SetSelected(bool selected) { UIUtility::SetActive(selectedFrame, selected); }
    /// Shows whether the page's team is complete; without a value, neither badge is shown.
    void SetActiveBadge(std::optional<bool> isFull);

    std::function<void()> onClick;
    void OnClickPage() { SafeInvoke(onClick); }

private:
    Field<Ref<UILabel>> buttonTitleLabel{"buttonTitleLabel"};
    Field<Ref<UISprite>> selectedFrame{"selectedFrame"};
    Field<Ref<SceneObject>> fullBadgeObj{"fullBadgeObj"}, notFullBadgeObj{"notFullBadgeObj"};
    Handler<&UITeamFormationPageButton::OnClickPage> click;
};

/// Mixin for windows whose pages lie side by side: the player turns them with swipes, arrows or a button for each page.
/// The window fills `pageTable` and then calls ShowPages.
class Paging {
protected:
    /// What the arrows do on the first and last page.
    enum class AtEnd { Wraps, Hides };

    Paging();
    virtual ~Paging() = default;
    /// Call once, when the owner is created.
    void ConnectPages(const Tracked& owner, AtEnd arrows);
    /// Doesn't call OnPageTurned.
    void ShowPages(int index);
    void TurnTo(int index);
    int PageIndex() const { return pageIndex; }
    int PageCount() const { return static_cast<int>(pageButtons.size()); }
    virtual void OnPageTurned() {}

    Field<Ref<UITable>> pageTable{"pageTable"};
    /// buttons with the page numbers as captions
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
