#pragma once
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"

#include <map>

namespace yondel {

class UIDebugPageBase;
class UIDebugPageTab;

/// The developers' window, with a page for each field of work. It opens with the page that was seen last.
class UIPreproDebug : public WindowBase {
public:
    struct PageItem {
        std::string_view ButtonName; // also the page's identity
        std::string_view PrefabPath; // a template there, or else the layout of the class that it is named after
        Color ButtonColor = {};
    };

    /// One that can't be made only closes the present one.
    void OpenPage(const PageItem& item);
    static const PageItem* FindPage(std::string_view buttonName);

protected:
    void OnAppear() override;

private:
    void OnCreate() override;
    UIDebugPageBase* PageOf(const PageItem& item);
    void CenteringScrollView();
    void OnClickClose() { Close(); }
    void OnClickScrollLeft();
    void OnClickScrollRight();

    Field<Ref<UIScrollView>> tabsScrollView{"tabsScrollView"};
    Field<Ref<UITable>> tabsTable{"tabsTable"};
    Field<Template<UIDebugPageTab>> tabButtonBase{"tabButtonBase"};
    Field<Ref<SceneObject>> pageRoot{"pageRoot"};
    Field<float> scrollAmount{"scrollAmount", 10};
    CellList<UIDebugPageTab> tabs;
    std::map<const PageItem*, Ref<UIDebugPageBase>> pages; // those that were opened before
    const PageItem* currentPageItem = nullptr;
    using Self = UIPreproDebug;
    Handlers<&Self::OnClickClose, &Self::OnClickScrollLeft, &Self::OnClickScrollRight> handlers;
    BackKey<&Self::OnClickClose> backKey;
};

/// Base of its pages.
class UIDebugPageBase : public UIView {
public:
    virtual void OnOpen() {}
    virtual void OnClose() {}
    void Open(UIPreproDebug& window);
    void Close();

protected:
    /// The whole window.
    void CloseWindow();

    // What is typed is remembered under its key.
    static std::string Load(std::string_view key, std::string defaultValue);
    /// None for what is no number: that is logged, and the text that is remembered stays.
    static std::optional<std::int32_t> TryParseAndSave(std::string_view key, const UIInput& input);
    static std::optional<std::uint64_t> TryParseUlongAndSave(std::string_view key, const UIInput& input);

    /// At once in the field; from elsewhere the game first goes to a field without servers.
    static void ActionInField(std::function<void()> action);

    Ref<UIPreproDebug> parent;
};

} // namespace yondel
