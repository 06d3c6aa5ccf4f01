#include "menus/register.h"

#include "menus/field_menu/register.h"
#include "menus/sound/play_voice_window.h"
#include "menus/sound/sound_player_window.h"
#include "menus/web_windows.h"
#include "resources/resources_manager.h"

namespace yondel {

void RegisterMenuComponents()
{
    RegisterFieldMenus();
    RegisterWebWindows();
    RegisterFor<UISoundPlayerWindow, UISoundPlayerAlbumCell, UISoundPlayerTrackCell>(WindowIndex::SoundPlayerWindow);
    RegisterFor<UIPlayVoiceWindow, UIPlayVoiceCell>(WindowIndex::PlayVoiceWindow);
}

} // namespace yondel
