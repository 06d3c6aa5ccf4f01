/*
 * Connects window indices and component types with the classes that implement them, for starting
 * the game, the title, loading, login, account transfer and avatar setup.
 */
#include "boot/register.h"

#include "boot/account/small_account_windows.h"
#include "boot/account/transfer_windows.h"
#include "boot/avatar/ui_avatar_component.h"
#include "boot/avatar/ui_avatar_setup.h"
#include "boot/avatar/ui_avatar_setup_scene_menu.h"
#include "boot/game_controller_event_listener.h"
#include "boot/game_main_object.h"
#include "boot/scene_loading.h"
#include "boot/start_scene.h"
#include "boot/title/login_window.h"
#include "boot/title/title_scene.h"
#include "boot/title/ui_term_of_service_window.h"
#include "boot/yondel_scene_manager.h"
#include "field/field_scene.h"
#include "menus/ui_graphics_setup_window.h"
#include "resources/resources_manager.h"

namespace yondel {

void RegisterBootWindows()
{
    // These types are registered without a window index, unlike the RegisterFor calls below. A
    // component that lives inside a scene or a window belongs in this group.
    RegisterComponent<StartScene, ConnectionStartScene, GameMainObject, YondelSceneManager>();
    RegisterComponent<TitleScene, TitleBackGround, TitleAndroidBackEventListener, UIAndroidBackEventListener,
        FieldScene>();
    RegisterComponent<UISceneLoading, UISceneLoadingTipsCountItem, UILoadingImage>();
    RegisterComponent<UIWorldList, UIWorldListItem, UILoginSupportMenu, UIGameControllerEventListener>();
    RegisterComponent<UIAvatarItemCell, UIAvatarComponent>();
    // Each index here is paired with one class. A new window needs its own line, because code that
    // opens windows, such as ShowInventory, names them by WindowIndex and not by class.
    RegisterFor<LoginWindow>(WindowIndex::Login);
    RegisterFor<UITermOfServiceWindow>(WindowIndex::TermOfServiceWindow);
    RegisterFor<UIInheritanceMenu>(WindowIndex::InheritanceWindow);
    RegisterFor<UIInheritFormWindow>(WindowIndex::InheritFormWindow);
    RegisterFor<UIInheritAnnouncementWindow>(WindowIndex::InheritAnnoucementWindow);
    RegisterFor<UIStandaloneRecommendationWindow>(WindowIndex::StandaloneRecommendationWindow);
    RegisterFor<UIGraphicsSetupWindow>(WindowIndex::GraphicsSetupWindow);
    RegisterFor<UIAccountChangeNameWindow>(WindowIndex::AccountChangeNameWindow);
    RegisterFor<UIAvatarSetup>(WindowIndex::AvatarSetup);
    RegisterFor<UIAvatarSetupSceneMenu>(WindowIndex::AvatarSetupSceneMenu);
}

} // namespace yondel
