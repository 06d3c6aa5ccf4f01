#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIEventInfoButton;

/// How much the player has of what an event pays in.
class UIEventInfoCurrency : public YondelBehaviour {
public:
    void Setup();

private:
    Field<std::uint64_t> currencyCode{"currencyCode"};
    Field<Ref<UIItemDataIcon>> currencyIcon{"currencyIcon"};
    Field<Ref<UILabel>> currencyLabel{"currencyLabel"};
};

/// The pages that an event brings along.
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

/// Pages about an event. It can be closed also when they don't come.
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
