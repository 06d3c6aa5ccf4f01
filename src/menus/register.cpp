/*
 * Gathers the menu registrations behind one call. Six groups are registered through functions of
 * their own, while the three notifications, the sound player and the voice window are listed here
 * directly. A new group has to be called from here to be included.
 */
#include "menus/register.h"

#include "menus/field_menu/register.h"
#include "menus/level_up/register.h"
#include "menus/maps/register.h"
#include "menus/notices/area_notices.h"
#include "menus/notices/ui_field_notification.h"
#include "menus/presents/register.h"
#include "menus/sound/play_voice_window.h"
#include "menus/sound/sound_player_window.h"
#include "menus/tutorials/register.h"
#include "menus/web_windows.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterMenuComponents()
{
    RegisterFieldMenus();
    RegisterMaps();
    RegisterTutorials();
    RegisterRewardWindows();
    RegisterWebWindows();
    RegisterLevelUpPresentations();
    // These three are registered without a window index, unlike the two windows below.
    RegisterComponent<UIFieldNotification>();
    RegisterComponent<UIFieldSightNotification>();
    RegisterComponent<UIFieldWarpNotification>();
    RegisterFor<UISoundPlayerWindow, UISoundPlayerAlbumCell, UISoundPlayerTrackCell>(WindowIndex::SoundPlayerWindow);
    RegisterFor<UIPlayVoiceWindow, UIPlayVoiceCell>(WindowIndex::PlayVoiceWindow);
}

} // namespace yondel
