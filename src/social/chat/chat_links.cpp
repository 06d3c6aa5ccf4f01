/*
 * Follows the link in a chat line: a location leads to the warp window, a recruitment to a party,
 * and other links to a guild. Follow chooses by the type stored in the line and reads the target
 * from its text. A battle blocks every kind of link. Details of another party have to be
 * requested, so ShowParty runs later, from a callback, and checks the state again.
 */
#include "social/chat/chat_links.h"

#include "field/field_scene.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/warp/ui_yondel_warp_window.h"
#include "menus/maps/warp/warp_point_model.h"
#include "modes/enigma_model.h"
#include "modes/war_models.h"
#include "social/chat/chat_log_model_info.h"
#include "social/chat/ui_chat_window.h"
#include "social/guild/search/ui_guild_detail_window.h"
#include "social/party/field_party_model.h"
#include "social/party/ui_field_party_simple_view_window.h"
#include "ui/dialog/notices.h"
#include "ui/window/waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// Opens the warp window for the place, or tells why not. A warp point named in the link is taken
// as it is; with only an area, the first active point of that area is used.
void GoTo(ChatMarkup::Location place)
{
    if (FieldScene::IsInBattle()) return Tell("DIC_CHAT_ATTACHPOST_ERROR_4");
    if (EnigmaModel::Get().IsNowEnigmaMode() || WarModel::Get().IsNowWarMode())
        return Tell("DIC_CHAT_ATTACHPOST_ERROR_5");
    // Area 0 ends here without a notice, even if the link names a warp point.
    if (place.areaCode == 0) return;
    if (place.warpPointId != 0) return UIYondelWarpWindow::OpenYondelWarpWindow(place.warpPointId);
    // Points with ignoreOpenFlag are passed over, even if active. If no point is left, the notice
    // after the loop appears.
    for (const auto& point : WarpPointTableHelper::WarpPointDataByWorldAreaCode(place.areaCode))
        if (!point->ignoreOpenFlag && WarpPointModel::Get().IsActiveWarpPoint(point->id))
            return UIYondelWarpWindow::OpenYondelWarpWindow(point->id);
    Tell("DIC_CHAT_ATTACHPOST_ERROR_2");
}

void ShowParty(const std::shared_ptr<const FieldPartyInfo>& party)
{
    if (FieldScene::IsInBattle()) return; // a battle has begun meanwhile
    // Public and full are tested on the fresh reply, as the party may have changed since the
    // message was written.
    if (!party || !party->IsPublicParty()) return Tell("DIC_FIELD_PARTY_MENU_ERROR_PARTYINFO_GET");
    if (party->IsPartyFull()) return Tell("DIC_FIELD_PARTY_DIALOG_MEMBER_IS_FULL");
    // The chat window closes in the next step, so the callback is what brings it back.
    UIFieldPartySimpleViewWindow::Show(party, [](bool) { UIChatWindow::RestoreChatWindow(); });
    WindowManager::Close(WindowIndex::ChatWindow);
}

void GoToParty(std::uint32_t partyId)
{
    FieldPartyModel& own = FieldPartyModel::Get();
    if (!own.IsPartyEnabled()) return Tell("DIC_CHAT_PT_RECRUIT_ERROR_2");
    // A player in a party can follow only the link to that same party, which opens the player's
    // own party window. No request is needed for this.
    if (own.isJoiningParty()) {
        if (own.fieldPartyInfo->PartyId != partyId) return Tell("DIC_FIELD_PARTY_DIALOG_ALREADY_IN_PARTY_SELF");
        WindowManager::Close(WindowIndex::ChatWindow);
        return WindowManager::CreateAndOpen(WindowIndex::FieldPartyWindow);
    }
    // Copies of the callback share one Waiting object through the shared_ptr, and it ends with the
    // last copy.
    own.SendRequestGetOtherPartyInfo(
        partyId, [waiting = std::make_shared<Waiting>()](const FieldPartyModel::Party& party) { ShowParty(party); });
    WindowManager::Close(WindowIndex::FieldPartyWindow);
}

} // namespace

// True says only that the line has a link, not that a window opened: a link refused during a
// battle returns true as well.
bool ChatLinks::Follow(const ChatLogModelInfo& line)
{
    if (line.SpcMsgType == SpecialChatMessageType::Normal) return false;
    if (line.SpcMsgType == SpecialChatMessageType::Location) {
        GoTo(ChatMarkup::GetLocationFromMessage(line.Message));
        return true;
    }
    // Whatever is not Normal, Location or Recruit is read as a guild link, so a new link type
    // needs a branch of its own before this.
    const bool isParty = line.SpcMsgType == SpecialChatMessageType::Recruit;
    const std::uint32_t id =
        isParty ? ChatMarkup::GetPartyIdFromMessage(line.Message).id : ChatMarkup::GetGuildIdFromMessage(line.Message);
    // An id of 0 gives nothing to open. War mode stops party and guild links silently, whereas
    // GoTo shows a notice.
    if (id == 0 || WarModel::Get().IsNowWarMode()) return true;
    if (FieldScene::IsInBattle()) {
        SoundManager::OneShotSE(Sound::SEID::Denied);
    } else if (isParty) {
        GoToParty(id);
    } else {
        UIGuildDetailWindow::Show(id);
        WindowManager::Close(WindowIndex::ChatWindow);
    }
    return true;
}

} // namespace yondel
