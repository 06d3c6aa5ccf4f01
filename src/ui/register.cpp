/*
 * Ties the shared interface code to the engine's template and component registries.
 * RegisterSharedUI is the single entry point: it pairs some types with the window or resource they
 * belong to, registers the component types in groups, and installs functions through which
 * captions and chat shortcuts get their texts. Those functions are only stored here and do their
 * work when they are called later.
 */
#include "ui/register.h"

#include "core/settings/chat_shortcut_words.h"
#include "input_sound/components.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/string_table_helper.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/fade.h"
#include "ui/dialog/message_windows.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/layout/anchoring.h"
#include "ui/layout/icon.h"
#include "ui/layout/screen_fitting.h"
#include "ui/motion/animation_button.h"
#include "ui/motion/colors.h"
#include "ui/motion/labels.h"
#include "ui/motion/presentation.h"
#include "ui/motion/running_numbers.h"
#include "ui/motion/tweens.h"
#include "ui/widget/badge.h"
#include "ui/widget/balloons.h"
#include "ui/widget/buttons.h"
#include "ui/widget/carousel_table.h"
#include "ui/widget/drag_handle.h"
#include "ui/widget/editions.h"
#include "ui/widget/gauge.h"
#include "ui/widget/images_viewer.h"
#include "ui/widget/paged_view.h"
#include "ui/widget/select_list.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

#include "engine/ui/layout/layout_helpers.h"
#include "engine/ui/plain_template.h"
#include "engine/ui/ui_stage.h"

namespace yondel {
namespace {

// Pairs a window or resource index with the component type expected in its template. Each type
// here also stands in one of the component lists of RegisterSharedUI, so a new entry belongs in
// both places.
void RegisterTemplates()
{
    RegisterFor<CommunicationWaiting>(WindowIndex::CommunicationWaiting);
    RegisterFor<Indicator>(WindowIndex::Indicator);
    RegisterFor<WaitUI>(WindowIndex::WaitUI);
    RegisterFor<UIWarningMessageWindow>(WindowIndex::WarningMessageWindow);
    RegisterFor<UIMessageWindow>(WindowIndex::MessageWindow);
    RegisterFor<UILockMessageWindow>(WindowIndex::LockMessageWindow);
    RegisterFor<UICommonInputDialog>(WindowIndex::CommonInputDialog);
    RegisterFor<UICommonDescriptionWindow>(WindowIndex::CommonDescriptionWindow);
    RegisterFor<UINameFilterWindow>(WindowIndex::NameFilterWindow);
    // From here on the key is a ResourceID instead of a WindowIndex.
    RegisterFor<UIIconSettings>(ResourceID::Icon);
    RegisterFor<UIIconLoading>(ResourceID::IconLoading);
    RegisterFor<UIOverflowPopup>(ResourceID::OverflowPopup);
    // UIFingerNavigation::LoadNavigation loads this same ResourceID and asks the result for a
    // UIFingerNavigation, so index and type have to stay paired.
    RegisterFor<UIFingerNavigation>(ResourceID::FingerNavigation);
}

void RegisterLooks()
{
    // These names are plain strings, so the compiler doesn't notice when one of them is misspelt
    // or falls out of use.
    PlainWithout({"m_animTarget", "hideTargetPanelsForTemporarily", "hideTargetObjectsForTemporarily"});
    // Both cell types are registered as components below as well. Renaming the classes there
    // doesn't change these strings.
    PlainCellsHave("CarouselTableVerticalCell", "CarouselTableHorizontalCell");
    // The second argument tells whether the key starts with "DIC_": it is true for
    // "DIC_CMN_TIME_FORMAT" and false for "OK".
    UICaption::textOf = [](std::string_view key) { return StringTableHelper::Get(key, key.starts_with("DIC_")); };
    // Asks the database on each call, so the answer is the version at that moment and not the one
    // at registration. Neither lambda captures anything, so both can outlive this function.
    UICaption::textsVersion = [] { return DatabaseAsset::GetInstance().Version(); };
}

} // namespace

// Types are passed as template arguments, so a new one needs its header among the includes above
// as well as a place in a list.
void RegisterSharedUI()
{
    RegisterTemplates();
    RegisterUI();
    RegisterInputSoundComponents();
    RegisterComponent<UILineUp, UILineUpItem, UIYondelButtonEvent, GameButton, GameButtonGroup, AnimationButton>();
    RegisterComponent<UIButtonController, UIButtonCustomizedScale, UIButtonChanger, ButtonSpriteChange,
        CustomButtonMessage, UICheckBox, UIFavoriteButton, UIFilterButton, UIHelpButtonHighlight>();
    RegisterComponent<UILabelCopyText, UILabelEffect, UILabelTasitionControllerAlpha, UILabelColorController,
        UISwapReferenceFont, UIOverrideFont, UILocalizedTexture, StrTableAcquisition, StrTableAcquisitionForFellarySite,
        SpriteSwapForFellarySite>();
    RegisterComponent<ScrollPaggerToCenter, ScrollPageController, ScrollPagger, ScrollViewReadMoreArrow, ChangePageBtn,
        UITablePosition, UITableColumnCountResizer, UIWindowContentTabController>();
    RegisterComponent<GaugeBase, UIProductionAnimController, UICommonProductionController, UILoopProductionController,
        UIObjectShakeController, UIDragHandle>();
    RegisterComponent<WidgetColorModification, ChildWidgetColorModification, SpriteColorModification, YondelTweenAlpha,
        UIYondelTweenColor, UITweenScaleTemplateHelper, UITweenRestarter, UIPlatformContolActive>();
    RegisterComponent<ScreenScalableObject, ScreenScalablePanel, ScreenScalableWidget, ScreenAutoAdjustWidget,
        UtilScalableUIRoot, SafeAreaContentFitter, PlydraWidgetAutoScaler, ViewPortRectResizer, PixelPerfectResizer,
        AdjustToScreenResizer, PlaneLoader, UIChangeScaleByWidget, UIChangeScaleByPanel, UIChangePosByPanel>();
    RegisterComponent<UIAnchorAdjuster, SpriteAnchor, AnchorHelper, ViewPortHelper, UIMinimumSizeGuarantor,
        UILayoutChanger>();
    // WaitUIProcessController and WaitUI are separate types; WaitUI is registered with the window
    // classes below.
    RegisterComponent<Active3DUIRoot, Active3DUIBillboard, UIFade, FadeManager, CommunicationWaiting, Indicator,
        WaitUIProcessController>();
    RegisterComponent<CarouselTableView, CarouselTableHorizontalCell, CarouselTableVerticalCell>();
    RegisterComponent<WindowBase, WindowManager, WindowGenerator, CommonUIManager, WaitUI>();
    RegisterComponent<CommonDialog, CommonDialogBtn, CommonDialogManager>();
    RegisterComponent<UIWarningMessageWindow, UIMessageWindow, UILockMessageWindow, UIGameButtonDialogMessage,
        UICommonInputDialog, UICommonDescriptionWindow, UIOverflowPopup, UINameFilterWindow>();
    RegisterComponent<UIIconSettings, UIIconLoading, UIIcon, UIRollIcon, UIResistIcon, UIElementIcon, UIRaceIcon,
        UIRarityStarsGrid, UIRarityStarsTable, ReferenceTextureIcon, ReferenceTextureDescription>();
    // UIRemainingTimeExtend has no entry, since it is no component and just holds a static helper.
    RegisterComponent<UIBalloon, UIRemainingTime, UICountAnimationNumber, UIFingerNavigation, UIImagesViewer,
        UILabelAnalysis>();
    // The concrete badges are listed, not their base UIBadgeBase. A new kind of badge needs its
    // own entry here.
    RegisterComponent<UIBadgeHeartbeat, UINumberBadge, UIStringBadge, UINotificationBadge, UIDisableBadge>();
    // Each controller makes the badge type it is instantiated with: UINumberBadgeController makes
    // a UINumberBadge, for example. A new pair therefore needs an entry in both lists. The class
    // template UIBadgeController itself can't be listed, only classes derived from an instance of
    // it.
    RegisterComponent<UINumberBadgeController, UIStringBadgeController, UINotificationBadgeController,
        UIDisableBadgeController>();
    RegisterLooks();
    // Hands the text analysis to the chat setting as a function, so the setting can expand a text
    // without naming the UI class. The lambda captures nothing and can be called at any later
    // time.
    ChatShortcutWordSetting::expandText = [](const std::string& text) { return UITextAnalysis::Analysis(text); };
}

} // namespace yondel
