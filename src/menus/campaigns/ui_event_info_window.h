#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIEventInfoButton;

/// How much the player has of one of the event's currencies.
class UIEventInfoCurrency : public YondelBehaviour {
public:
    void Setup();

private:
    Field<std::uint64_t> currencyCode{"currencyCode"};
    Field<Ref<UIItemDataIcon>> currencyIcon{"currencyIcon"};
    Field<Ref<UILabel>> currencyLabel{"currencyLabel"};
};

/// The pages of one event, from the event's own layout.
class UIEventInfoPage : public YondelBehaviour {
public:
    void Setup(std::uint32_t code);
    void ShowOnly(int page);
    int GetPageMax() const { return static_cast<int>(pageObjs.size()); }

private:
    Field<std::vector<Ref<SceneObject>>> pageObjs{"pageObjs"};
    Field<std::vector<Ref<UIEventInfoCurrency>>> currencyies{"currencyies"};
    Field<std::vector<Ref<UIEventInfoButton>>> buttons{"buttons"};
};

/// Shows the pages of an event. The player can close it even if they fail to load.
class UIEventInfoWindow : public FieldWindow {
public:
    void Setup(std::uint32_t eventCode);
    bool IsInitialize() const { return bool(pageData); }
    void OnClose() { Close(); }
    void OnClickRightButton() { ShowPage(nowPage + 1); }
    void OnClickLeftButton() { ShowPage(nowPage - 1); }

private:
    void OnDisappear() override { Clear(); }
    void Clear();
    Routine Load(std::uint32_t code);
    void ShowPage(int page);

    Field<Ref<SceneObject>> titleRootObj{"titleRootObj"}, pageRootObj{"pageRootObj"}, arrowRightObj{"arrowRightObj"},
        arrowLeftObj{"arrowLeftObj"};
    Handlers<&UIEventInfoWindow::OnClickRightButton, &UIEventInfoWindow::OnClickLeftButton> handlers;
    Ref<UIEventInfoPage> pageData;
    int nowPage = 0;
    Running loading;
};

} // namespace yondel
