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

/// The number of a page, in the strip below the pages.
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

/// The maps of the running events, one on each page.
class UIEventMapPages final : public UIView {
public:
    /// Rebuilds the pages if other events run than those shown.
    void LoadAllEventMap();
    bool IsLoading() const;
    /// Updates each map to the places that are open now.
    void SetUp();
    UIEventMap* FirstMap() const;
    /// Turns to the event's page, or without a code to that of `targetEventCode`. If there is no such page, turns to
    /// the first. Works only while the pages are visible.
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
        Ref<UIEventMap> map; // none while the map is loading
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
