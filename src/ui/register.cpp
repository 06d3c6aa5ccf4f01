#include "ui/register.h"

#include "core/settings/chat_shortcut_words.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/fade.h"
#include "ui/dialog/message_windows.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/layout/anchoring.h"
#include "ui/layout/icon.h"
#include "ui/layout/screen_fitting.h"
#include "ui/widget/animation_button.h"
#include "ui/widget/badge.h"
#include "ui/widget/balloons.h"
#include "ui/widget/buttons.h"
#include "ui/widget/carousel_table.h"
#include "ui/widget/colors.h"
#include "ui/widget/gauge.h"
#include "ui/widget/images_viewer.h"
#include "ui/widget/labels.h"
#include "ui/widget/paged_view.h"
#include "ui/widget/presentation.h"
#include "ui/widget/select_list.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/scene_loading.h"
#include "ui/window/window_manager.h"

#include "engine/text.h"
#include "engine/ui/plain_template.h"
#include "engine/ui/ui_stage.h"

namespace yondel {
namespace {

template <class... T> void Register() { (RegisterComponent<T>(), ...); }

void RegisterTemplates()
{
    RegisterFor<CommunicationWaiting>(WindowIndex::CommunicationWaiting);
    RegisterFor<Indicator>(WindowIndex::Indicator);
    RegisterFor<WaitUI>(WindowIndex::WaitUI);
    RegisterFor<UIWarningMessageWindow>(WindowIndex::WarningMessageWindow);
    RegisterFor<UIMessageWindow>(WindowIndex::MessageWindow);
    RegisterFor<UILockMessageWindow>(WindowIndex::LockMessageWindow);
    RegisterFor<UIUnlockMessageWindow>(WindowIndex::UnlockMessageWindow);
    RegisterFor<UICommonInputDialog>(WindowIndex::CommonInputDialog);
    RegisterFor<UICommonDescriptionWindow>(WindowIndex::CommonDescriptionWindow);
    RegisterFor<UINameFilterWindow>(WindowIndex::NameFilterWindow);
    RegisterFor<UIIconSettings>(ResourceID::Icon);
    RegisterFor<UIIconLoading>(ResourceID::IconLoading);
    RegisterFor<UIOverflowPopup>(ResourceID::OverflowPopup);
    RegisterFor<UIFingerNavigation>(ResourceID::FingerNavigation);
    RegisterFor<UIMessageBalloon>(ResourceID::MessageBalloon);
}

void RegisterLooks()
{
    PlainWithout({"animTarget", "hideTargetPanelsForTemporarily", "hideTargetObjectsForTemporarily"});
    PlainCellsHave(R"({ "type": "CarouselTableVerticalCell" })");
    PlainLook<CarouselTableView>(
        R"({ "size": [300, 160], "start": [0, 0], "components": [ { "type": "UITable", "columns": 1, "padding": [4, 4] }, { "type": "CarouselTableView" } ] })");
    PlainLook<UIFade>(
        R"({ "layer": 9, "components": [ { "type": "UIPanel", "depth": 5000 }, { "type": "UIFade", "tweenAlpha": "#shade" } ],
        "children": [ { "id": "shade", "components": [
            { "type": "UITexture", "plain": true, "color": "#000000", "width": 4000, "height": 4000, "fitsCollider": true }, { "type": "BoxCollider" },
            { "type": "TweenAlpha", "enabled": false, "from": 0, "to": 1, "duration": 0.3, "onFinished": [ { "target": "#root", "call": "OnTweenFinish" } ] } ] } ] })");
    std::string buttons;
    int index = 0;
    for (const char* type : {"YES", "OK", "NO", "CANCEL"}) {
        buttons += Replace(Replace(R"({ "id": "$type", "components": [
            { "type": "UITexture", "plain": true, "color": "#3e6fa8", "width": 260, "height": 64, "depth": 1, "fitsCollider": true },
            { "type": "BoxCollider" }, { "type": "UILineUpItem", "width": 260, "height": 64, "listIndex": $index },
            { "type": "UIYondelButtonEvent" }, { "type": "UIButton", "onClick": [ { "target": "#root", "call": "OnClickButton" } ] },
            { "type": "CommonDialogBtn", "button": "$type", "textLabel": "#$type.label", "buttonEvent": "#$type", "uiButton": "#$type" } ],
            "children": [ { "id": "$type.label", "components": [ { "type": "UILabel", "width": 250, "height": 60, "fontSize": 28, "depth": 2 } ] } ] },)",
                               "$type", type),
            "$index", std::to_string(index++));
    }
    buttons.pop_back();
    PlainLook<CommonDialog>(
        R"({ "name": "CommonDialog", "layer": 9, "components": [ { "type": "UIPanel", "depth": 1000 },
        { "type": "CommonDialog", "btnParent": "#buttons", "buttonLineup": "#buttons", "mainTextLabel": "#text",
          "scroll": "#scroll", "scrollCollider": "#area" } ], "children": [
        { "id": "shade", "components": [ { "type": "UITexture", "plain": true, "color": "#00000080", "width": 4000, "height": 4000, "depth": -2, "fitsCollider": true }, { "type": "BoxCollider" } ] },
        { "id": "board", "components": [ { "type": "UITexture", "plain": true, "color": "#1c2a3a", "width": 900, "height": 480, "depth": -1 } ] },
        { "id": "scroll", "position": [0, 60, 0], "components": [ { "type": "UIPanel", "clipping": "Soft", "region": [0, 0, 840, 300] },
            { "type": "UIScrollView", "verticalScrollBar": "#bar" } ], "children": [
            { "id": "text", "components": [ { "type": "UILabel", "width": 820, "height": 40, "fontSize": 30, "overflow": "GrowHeight" } ] } ] },
        { "id": "area", "position": [0, 60, 0], "components": [ { "type": "UIWidget", "width": 840, "height": 300, "fitsCollider": true },
            { "type": "BoxCollider" }, { "type": "UIDragForwarder", "scrollView": "#scroll" } ] },
        { "id": "bar", "position": [430, 60, 0], "components": [ { "type": "UITexture", "plain": true, "color": "#303c4a", "width": 12, "height": 300, "fitsCollider": true },
            { "type": "BoxCollider" }, { "type": "UIScrollBar", "direction": "TopToBottom", "background": "#bar", "foreground": "#thumb" } ], "children": [
            { "id": "thumb", "components": [ { "type": "UITexture", "plain": true, "color": "#7fb2e5", "width": 12, "height": 300, "depth": 1 } ] } ] },
        { "id": "foot", "position": [0, -160, 0], "children": [ { "id": "buttons", "components": [ { "type": "UILineUp", "itemSpaceX": 16 } ], "children": [ )" +
        buttons + " ] } ] } ] }");
}

} // namespace

void RegisterSharedUI()
{
    RegisterTemplates();
    RegisterUI();
    Register<UILineUp, UILineUpItem, UIYondelButtonEvent, GameButton, GameButtonGroup, AnimationButton>();
    Register<UIButtonController, UIButtonCustomizedScale, UIButtonChanger, ButtonSpriteChange, CustomButtonMessage,
        UICheckBox, UIFavoriteButton, UIFilterButton, UIHelpButtonHighlight>();
    Register<UILabelCopyText, UILabelEffect, UILabelTasitionControllerAlpha, UILabelColorController,
        UISwapReferenceFont, UIOverrideFont, UILocalizedTexture, StrTableAcquisition, StrTableAcquisitionForFellarySite,
        SpriteSwapForFellarySite>();
    Register<ScrollPaggerToCenter, ScrollPageController, ScrollPagger, ScrollViewReadMoreArrow, ChangePageBtn,
        UITablePosition, UITableColumnCountResizer, UIWindowContentTabController>();
    Register<GaugeBase, UIProductionAnimController, UICommonProductionController, UILoopProductionController,
        UIObjectShakeController>();
    Register<WidgetColorModification, ChildWidgetColorModification, SpriteColorModification, YondelTweenAlpha,
        UIYondelTweenColor, UITweenScaleTemplateHelper, UITweenRestarter, UVTileModel, RingObject,
        UIPlatformContolActive, SwapMeshCollider>();
    Register<ScreenScalableObject, ScreenScalablePanel, ScreenScalableWidget, ScreenAutoAdjustWidget,
        UtilScalableUIRoot, SafeAreaContentFitter, PlydraWidgetAutoScaler, ViewPortRectResizer, PixelPerfectResizer,
        AdjustToScreenResizer, PlaneLoader, UIChangeScaleByWidget, UIChangeScaleByPanel, UIChangePosByPanel>();
    Register<UIAnchorAdjuster, SpriteAnchor, AnchorHelper, ViewPortHelper, UIMinimumSizeGuarantor, UILayoutChanger>();
    Register<Active3DUIRoot, Active3DUIBillboard, UIFade, FadeManager, CommunicationWaiting, Indicator,
        WaitUIProcessController>();
    Register<CarouselTableView, CarouselTableHorizontalCell, CarouselTableVerticalCell>();
    Register<WindowBase, WindowManager, WindowGenerator, CommonUIManager, WaitUI>();
    Register<CommonDialog, CommonDialogBtn, CommonDialogManager>();
    Register<UIWarningMessageWindow, UIMessageWindow, UILockMessageWindow, UIUnlockMessageWindow,
        UIGameButtonDialogMessage, UICommonInputDialog, UICommonDescriptionWindow, UIOverflowPopup,
        UINameFilterWindow>();
    Register<UISceneLoading, UISceneLoadingTipsCountItem, UILoadingImage>();
    Register<UIIconSettings, UIIconLoading, UIIcon, UIRollIcon, UIResistIcon, UIElementIcon, UIRaceIcon,
        UIRarityStarsGrid, UIRarityStarsTable, ReferenceTextureIcon, ReferenceTextureDescription>();
    Register<UIMessageBalloon, UIBalloon, UIRemainingTime, UICountAnimationNumber, UIFingerNavigation, UIWorldListItem,
        UIImagesViewer, UILabelAnalysis>();
    Register<UIBadgeHeartbeat, UINumberBadge, UIStringBadge, UINotificationBadge, UIDisableBadge>();
    Register<UINumberBadgeController, UIStringBadgeController, UINotificationBadgeController,
        UIDisableBadgeController>();
    RegisterLooks();
    ChatShortcutWordSetting::expandText = [](const std::string& text) { return UITextAnalysis::Analysis(text); };
}

} // namespace yondel
