/*
 * Builds the set of callbacks through which the network manager gets texts, shows errors and
 * learns the game server's address and offline mode. None of them captures anything: each asks its
 * source at the moment of the call, so a server chosen later is used from then on.
 */
#include "boot/network_surroundings.h"

#include "boot/download/start_up_loading.h"
#include "boot/game_main_object.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "ui/dialog/common_dialog_manager.h"

namespace yondel {

NetworkSurroundings GameSurroundings()
{
    return {
        .text =
            [](const std::string& key) {
                // Only this one key passes through OrNoRoom before the lookup.
                return StringTableHelper::Get(key == "DIC_ERROR_SV_DOWNLOAD" ? OrNoRoom(key) : key, true);
            },
        .showError =
            [](const std::string& text, std::function<void()> onOk) {
                // if the dialog is closed without an answer, the player must still return to the title
                CommonDialogManager::AddForceCloseAction(onOk);
                // Must come second, because it moves onOk away.
                CommonDialogManager::Open_Ok(text, std::move(onOk), true);
            },
        .gameServer =
            [] { return NetworkSurroundings::Address{GameMainObject::ActionSvHost(), GameMainObject::ActionSvPort()}; },
        .isOffline = &GameMainObject::IsOfflineMode,
        .whileConnected = [] { UserInfoModel::Get().OnUpdateSendUserActiveState(); },
    };
}

} // namespace yondel
