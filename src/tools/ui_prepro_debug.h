#pragma once
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"

#include <map>

namespace yondel {

class UIDebugPageBase;
class UIDebugPageTab;

/// The developers' window, which has a page for each field of work. It reopens with its last page.
class UIPreproDebug : public WindowBase {
public:
    struct PageItem {
        std::string_view ButtonName; // also identifies the page
        std::string_view PrefabPath; // the path of a template, or the name of a class whose layout is used
        Color ButtonColor = {};
    };

    /// If the page can't be made, the present one is closed all the same.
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
    std::map<const PageItem*, Ref<UIDebugPageBase>> pages; // the pages that were opened before
    const PageItem* currentPageItem = nullptr;
    using Self = UIPreproDebug;
    Handlers<&Self::OnClickClose, &Self::OnClickScrollLeft, &Self::OnClickScrollRight> handlers;
    BackKey<&Self::OnClickClose> backKey;
};

/// Base of the window's pages.
class UIDebugPageBase : public UIView {
public:
    virtual void OnOpen() {}
    virtual void OnClose() {}
    void Open(UIPreproDebug& window);
    void Close();

protected:
    /// Closes the whole window.
    void CloseWindow();

    // These functions store entered texts under a key, to show them again.
    static std::string Load(std::string_view key, std::string defaultValue);
    /// If the text isn't a number, returns nothing, logs an error, and keeps the stored text.
    static std::optional<std::int32_t> TryParseAndSave(std::string_view key, const UIInput& input);
    static std::optional<std::uint64_t> TryParseUlongAndSave(std::string_view key, const UIInput& input);

    /// Calls `action` at once if the player is in the field. Otherwise the game first changes to a field without
    /// servers.
    static void ActionInField(std::function<void()> action);

    Ref<UIPreproDebug> parent;
};

} // namespace yondel
