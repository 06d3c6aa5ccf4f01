#pragma once
#include "ui/widget/game_button.h"

#include "engine/object_template.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_table.h"

namespace yondel {

/// On the indicator or the button of a page: scrolls that page to the middle.
class ScrollPaggerToCenter : public Component {
public:
    Field<Ref<UICentering>> centerSnap{"centerSnap"};
    Field<Ref<SceneObject>> centerObj{"centerObj"};
    void ScrollCenter();
    void OnClickCenter() { ScrollCenter(); }
    /// Scrolls as soon as the scroll view can.
    void ScrollCenterOrSetReservedTargetTransform() { ScrollCenter(); }

private:
    Handler<&ScrollPaggerToCenter::OnClickCenter> clickCenter{"OnClickCenter"};
};

/// Turns the pages in a scroll view, with an indicator for each page, buttons on both sides and a timer.
class ScrollPageController : public Component {
public:
    Event<int, ScrollPaggerToCenter&> OnUpdateSelectEffect;

    void Initialize(const std::vector<Ref<SceneObject>>& items);
    void SetSelectIndex(int index);
    void ScrollToIndex(int index);
    void OnNext();
    void OnPrev();
    void OnCenter(SceneObject& centeredObject);
    void ResetTimer() { autoScrollTimer = 0; }
    void UpdateView();
    bool EnableScroll() const { return scrollPaggers.size() > 1; }
    SceneObject* GetPagerRoot() const { return pagerRoot.Get(); }
    bool IsInitialized() const { return initialized; }
    int SelectedIndex() const { return selectedIndex; }
    void OnUpdate() override;

private:
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UICentering>> centerSnap{"centerSnap"};
    Field<Ref<SceneObject>> nextButton{"nextButton"}, prevButton{"prevButton"};
    Field<Ref<Transform>> selectImage{"selectImage"};
    Field<Template<ScrollPaggerToCenter>> pageImagePrefab{"pageImagePrefab"};
    Field<Ref<UIGrid>> pageUIGrid{"pageUIGrid"};
    Field<Ref<SceneObject>> pagerRoot{"pagerRoot"};
    Field<Ref<UILabel>> selectedEffectNumberLabel{"selectedEffectNumberLabel"};
    Field<float> autoScrollSecond{"autoScrollSecond"}; // 0: no timer
    Handler<&ScrollPageController::OnNext> next{"OnNext"};
    Handler<&ScrollPageController::OnPrev> prev{"OnPrev"};
    std::vector<Ref<ScrollPaggerToCenter>> scrollPaggers; // one for each page
    float autoScrollTimer = 0;
    bool initialized = false;
    int selectedIndex = 0;
};

/// A scroll view that makes its pages and their buttons itself.
class ScrollPagger : public UIScrollView {
public:
    void Excute();
    void DeleteContainer();
    void SetContainer();
    void OnStart() override;
    void OnEnable() override;

private:
    Field<int> pageCount{"pageCount"};
    Field<Ref<SceneObject>> rootSelectPage{"rootSelectPage"}, rootContainer{"rootContainer"};
    Field<Template<SceneObject>> rootSelectChildPage{"rootSelectChildPage"}, rootChildContainer{"rootChildContainer"};
    std::vector<Ref<SceneObject>> container;
};

/// An arrow that is visible while there is more to scroll to.
class ScrollViewReadMoreArrow : public YondelBehaviour {
public:
    void OnUpdate() override;

private:
    bool UpdateActive();
    Field<Ref<UIWidget>> readMoreArrowSprite{"readMoreArrowSprite"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<float> extraOffset{"extraOffset"};
    Field<bool> isNegativeMode{"isNegativeMode"}; // the arrow points back to the beginning
    Field<float> negativeOffset{"negativeOffset", 40};
};

class ChangePageBtn;

/// Which items of a list are on which page. Pages count from 0.
struct PageInfo {
    int MaxPage = 0, NextPage = 0, DispStart = 0, DispEnd = 0, Size = 0;
    void Update(int size, int page, int pageMax);
    void UpdatePageBtn(ChangePageBtn* button) const;
};

/// "3 / 7" between buttons to the first, previous, next and last page.
class ChangePageBtn : public YondelBehaviour {
public:
    std::function<void(std::uint32_t)> OnPageChange;
    std::uint32_t Page() const { return page; }
    void SetPage(std::uint32_t newPage);
    std::uint32_t MaxPage() const { return maxPage; }
    void SetMaxPage(std::uint32_t newMaximum);
    void UpdatePage();
    void Btn_TopPage() { Choose(0); }
    void Btn_PrevPage() { Choose(page > 0 ? page - 1 : 0); }
    void Btn_NextPage() { Choose(page < maxPage ? page + 1 : maxPage); }
    void Btn_BottomPage() { Choose(maxPage); }

private:
    void Choose(std::uint32_t chosen);
    Field<Ref<UILabel>> pageLabel{"m_pageLabel"};
    Field<Ref<GameButton>> btnFirst{"m_btnFirst"}, btnPrev{"m_btnPrev"}, btnLast{"m_btnLast"}, btnNext{"m_btnNext"};
    Handler<&ChangePageBtn::Btn_TopPage> top{"Btn_TopPage"};
    Handler<&ChangePageBtn::Btn_PrevPage> previous{"Btn_PrevPage"};
    Handler<&ChangePageBtn::Btn_NextPage> next{"Btn_NextPage"};
    Handler<&ChangePageBtn::Btn_BottomPage> bottom{"Btn_BottomPage"};
    std::uint32_t page = 0, maxPage = 4294967295; // no maximum yet
};

} // namespace yondel
