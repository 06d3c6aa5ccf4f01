#pragma once
#include "core/yondel_behaviour.h"

#include "engine/object_template.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_table.h"

namespace ZumbrelLink {
using namespace engine;

/// The widgets and the log of the account kit's test screen.
class LinkTzemvoSampleGUIView final : public Component {
public:
    UIButton& AuthTab() const { return *authTab; }
    UIButton& PurchaseTab() const { return *purchaseTab; }
    UIButton& DebugModeButton() const { return *debugModeButton; }
    UIButton& APIModeButton() const { return *apiModeButton; }
    UIButton& SendReceiptModeButton() const { return *sendReceiptModeButton; }
    UIButton& ConsumeModeButton() const { return *consumeModeButton; }

    void AddLog(const std::string& message);
    /// Removes the buttons and calls `tab`, which adds its own.
    void SwitchTab(const std::function<void()>& tab);
    /// Changes with each switch of tabs, so a late reply can tell whether its tab is still open.
    int TabCount() const { return tabCount; }
    void SetAppTab(const std::string& name, std::function<void()> action);
    void AddButton(const std::string& name, std::function<void()> callback);
    void RefreshFooterButtons(bool debugEnabled, bool logAPIEnabled, bool sendReceiptEnabled, bool consumeEnabled);
    /// Shows the secret masked. The tester can copy it.
    void ShowSecret(const std::string& name, const std::string& secret);

private:
    void OnCreate() override;
    Routine ScrollLog();

    Field<Ref<UIButton>> appTab{"appTab"}, authTab{"authTab"}, purchaseTab{"purchaseTab"};
    Field<Ref<UILayout>> buttonArea{"buttonArea"};
    Field<Ref<UILabel>> logText{"logText"};
    Field<Ref<UIScrollView>> logArea{"logArea"};
    Field<Ref<UIButton>> debugModeButton{"debugModeButton"}, apiModeButton{"apiModeButton"},
        clearLogButton{"clearLogButton"}, consumeModeButton{"consumeModeButton"},
        sendReceiptModeButton{"sendReceiptModeButton"}, copyButton{"copyButton"};
    Field<Template<UIButton>> buttonPrefab{"buttonPrefab"};
    Field<Ref<UILabel>> secretLabel{"secretLabel"};
    Field<Ref<UIInput>> secretInput{"secretInput"};
    std::function<void()> appTabAction;
    Running scrolling;
    int tabCount = 0;
};

/// The test screen of the account kit: a small game with a title and a shop, and a button for each function of the kit.
class LinkTzemvoSampleGUIController final : public Component {
public:
    /// Sets the kit up for a service: the one that a file describes, or the deployment's. Does nothing once the kit is
    /// set up.
    void Initialize(const std::string& configName);

    void EnvTab();
    void TitleTab();
    void GameTab();
    void ShopTab();
    void AuthAPITab();
    void PurchaseAPITab();

private:
    void OnStart() override;
    void RefreshFooterButtons();
    template <void (LinkTzemvoSampleGUIController::*tab)()> void Switch();
    template <void (LinkTzemvoSampleGUIController::*tab)()> void SetAppTab(const std::string& name);
    /// Adds a button that first sets the kit up if that hasn't been done.
    void AddOperation(const std::string& name, std::function<void()> operation);
    void AddQuit();

    Field<Ref<LinkTzemvoSampleGUIView>> view{"view"};
    std::string configName; // empty before the kit is set up
};

} // namespace ZumbrelLink
