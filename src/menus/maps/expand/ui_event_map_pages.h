#pragma once
#include "resources/resources_manager.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"

namespace engine {
class UICentering;
}

namespace yondel {

class UIEventMap;

/// Holds the map of one event.
class UIEventMapPage final : public YondelBehaviour {};

/// In the strip below the pages: the number of one of them.
class UIEventMapPageCell final : public YondelBehaviour {
public:
    void Show(std::size_t page, bool isCurrent, std::function<void()> onChosen);
    void OnClick() { SafeInvoke(onClick); }

private:
    Field<Ref<UILabel>> numberLabel{"numberLabel"};
    Field<Ref<SceneObject>> selectEffect{"selectEffect"};
    Handlers<&UIEventMapPageCell::OnClick> handlers;
    std::function<void()> onClick;
};

/// The maps of the events that run, side by side for the player to leaf through.
class UIEventMapPages final : public UIView {
public:
    /// Makes the pages anew when other events run than it has pages for.
    void LoadAllEventMap();
    bool IsLoading() const;
    /// Each map shows the places that are open now.
    void SetUp();
    UIEventMap* FirstMap() const;
    /// While it is seen. To the first page when the event has none.
    void TurnTo(std::optional<std::uint32_t> eventCode);
    std::string CurrentEventName() const;
    void OnClickLeftButton() { ScrollIndex(currentEventMapIndex - 1); }
    void OnClickRightButton() { ScrollIndex(currentEventMapIndex + 1); }

    Event<UIEventMap&> OnMapLoaded;
    Event<> OnPageChanged;

private:
    struct Page {
        std::uint32_t eventCode;
        Ref<UIEventMapPage> cell;
        Ref<UIEventMap> map; // none while it loads
    };
    void OnAppear() override;
    void OnLoaded(const Ref<UIEventMapPage>& cell, const TemplatePtr& loaded);
    void ScrollIndex(std::size_t index);
    void OnCenter(SceneObject& centeredObject);
    void OnFinished();
    void ShowStrip();

    Field<Ref<UIGrid>> eventMapGrid{"eventMapGrid"}, eventMapSelectPageGrid{"eventMapSelectPageGrid"};
    Field<Ref<UICentering>> centerSnap{"centerSnap"};
    Field<Template<UIEventMapPage>> eventMapGridCellPrefab{"eventMapGridCellPrefab"};
    Field<Template<UIEventMapPageCell>> eventMapSelectPageCellPrefab{"eventMapSelectPageCellPrefab"};
    Field<std::uint32_t> eventMapSelectPageMaxCountInScreen{"eventMapSelectPageMaxCountInScreen", 5};
    Field<std::uint32_t> targetEventCode{"targetEventCode"};
    Field<Ref<SceneObject>> eventMapLeftButton{"eventMapLeftButton"}, eventMapRightButton{"eventMapRightButton"};
    Field<Ref<SceneObject>> eventMapPageLeftButton{"eventMapPageLeftButton"},
        eventMapPageRightButton{"eventMapPageRightButton"};
    Handlers<&UIEventMapPages::OnClickLeftButton, &UIEventMapPages::OnClickRightButton> handlers;

    std::vector<Page> pages;
    CellList<UIEventMapPageCell> strip;
    std::size_t currentEventMapIndex = 0, firstOnStrip = 0;
    std::optional<std::size_t> prevFinishIndex;
};

} // namespace yondel
