/*
 * Ties the classes of the field menu, the game menu, the options, the photo mode and some dungeon
 * windows to the window or resource they belong to. Each RegisterFor call takes its classes as
 * template arguments and a single key as its function argument. Classes without one fixed key go
 * to RegisterComponent at the end. The function keeps no state of its own.
 */
#include "menus/field_menu/register.h"

#include "items/boosts/ui_boost_item_indicator.h"
#include "items/notices/field_notices.h"
#include "menus/dungeons/dungeon_windows.h"
#include "menus/dungeons/ui_enigma_effective_info.h"
#include "menus/field_menu/area_timers.h"
#include "menus/field_menu/field_chat_line.h"
#include "menus/field_menu/member_list.h"
#include "menus/field_menu/menu_settings_model.h"
#include "menus/field_menu/ui_direct_move_camera_check_window.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/field_menu/ui_fish_balloon.h"
#include "menus/game_menu/device_status_view.h"
#include "menus/game_menu/exterior_slot_dialogs.h"
#include "menus/game_menu/facility_windows.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/game_menu/ui_game_menu_yondel_info.h"
#include "menus/game_menu/yondel_detail_windows.h"
#include "menus/options/option_widgets.h"
#include "menus/options/ui_auto_search_detail_window.h"
#include "menus/options/ui_enelgy_saving_window.h"
#include "menus/options/ui_fast_forward_menu.h"
#include "menus/options/ui_option_menu_window.h"
#include "menus/options/ui_pc_keyboard_help_window.h"
#include "menus/photo/sns_dialogs.h"
#include "menus/photo/ui_sns_photo_mode_window.h"
#include "menus/widgets/cost_views.h"
#include "menus/widgets/currency_views.h"
#include "menus/widgets/small_widgets.h"
#include "menus/widgets/ui_event_info_button.h"
#include "menus/widgets/ui_join_description.h"
#include "menus/widgets/ui_menu_tutorial_button.h"
#include "menus/widgets/ui_purchase_confirm_buttons.h"
#include "menus/widgets/ui_review_column.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

#include "engine/ui/tween.h"

namespace yondel {

void RegisterFieldMenus()
{
    // The parts of the field menu share its key: the chat line, two timers, the member list with
    // its cell, the boost indicator and four notices.
    RegisterFor<UIFieldMenu, FieldChatLine, UIAreaRemainTime, UIInstanceDungeonRespawnTimer, UIFieldMenuMemberList,
        UIFieldMenuMemberListCell, UIBoostItemIndicator, UIFieldMaterialNotification, UIFieldLibraryNotification,
        UIFieldItemRequestNotification, UIFieldMaterialNewPopNotification>(WindowIndex::FieldMenu);
    // This message has its own key and so isn't in the list above, although it is the field menu
    // that subscribes its opening function to the scene's timeout event.
    RegisterFor<UIAreaTimeoutMessageWindow>(WindowIndex::AreaTimeOut);
    RegisterFor<UIDirectMoveCameraCheckWindow>(WindowIndex::DirectMoveCameraCheckWindow);
    // The balloon is keyed by a resource, unlike the other calls here, which use a window index.
    RegisterFor<UIFishBalloon>(ResourceID::FishBalloon);

    // Three classes share the game menu's key, while each facility window below has a key of its
    // own.
    RegisterFor<UIGameMenu, UIGameMenuYondelInfo, DeviceStatusView>(WindowIndex::GameMenu);
    RegisterFor<UIYondelFacilityDescriptionWindow>(WindowIndex::YondelFacilityDescriptionWindow);
    RegisterFor<UIYondelFacilityFirstInstalledWindow>(WindowIndex::YondelFacilityFirstInstalledWindow);
    RegisterFor<UIYondelFacilitySelectTalkWindow>(WindowIndex::YondelFacilitySelectTalkWindow);

    // The toggle, the toggle group and the slider are registered under the key of the option
    // window, not as separate windows.
    RegisterFor<UIOptionMenuWindow, UIOptionSettingToggle, UIOptionSettingToggleGroup, UIOptionSettingSlider>(
        WindowIndex::OptionMenuWindow);
    RegisterFor<UIEnelgySavingWindow>(WindowIndex::EnelgySavingWindow);
    // The cell goes under the same key as the menu it is listed with.
    RegisterFor<UIFastForwardMenu, UIFastForwardMenuCell>(WindowIndex::FastForwardMenu);
    RegisterFor<UIAutoSearchDetailWindow>(WindowIndex::AutoSearchDetail);
    RegisterFor<UIPcKeyboardHelpWindow>(WindowIndex::PcKeyboardHelpWindow);

    // The photo mode and its two dialogs are separate windows, so each has its own key.
    RegisterFor<UISnsPhotoModeWindow>(WindowIndex::SnsPhotoModeWindow);
    RegisterFor<UISnsConfirmDialog>(WindowIndex::SnsConfirmDialog);
    RegisterFor<UISnsFellaryDialog>(WindowIndex::SnsFellaryDialog);

    // These have a key each. UIEnigmaEffectiveInfo, which also comes from the dungeon headers, has
    // none and stands in the last list.
    RegisterFor<UIJoinDescription>(WindowIndex::JoinDescription);
    RegisterFor<UIInstanceDungeonPasswordInputWindow>(WindowIndex::InstanceDungeonPasswordInputWindow);
    RegisterFor<UIInstanceLightDungeonMenuWindow>(WindowIndex::InstanceLightDungeonMenuWindow);

    // For the windows of other features.
    RegisterComponent<UIMenuItemSettingsControl, UIFieldMenuMemberListDetailCell, UIYondelCoverDetailWindow,
        UIYondelBodyDetailWindow, UIYondelFacilityDetailWindow, UIYondelExteriorEditSlotSaveLoadDialog,
        UIYondelExteriorEditDescriptionDialog, UIEnigmaEffectiveInfo, UICostView, UICostIcon, CostGoldView,
        UIPurchaseConfirmButtons, UICurrencyDisplay, UICurrencyData, UIStoneCount, UIReviewColumn, UIMenuTutorialButton,
        UIAnniversaryInfoPart, UIRouletteRemainingTime, UIDuelMapSelectButton, UIEventInfoButton>();
}

} // namespace yondel
