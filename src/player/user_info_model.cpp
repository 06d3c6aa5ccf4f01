/*
 * Keeps the player's data up to date from server messages and sends the player's choices and
 * activity state back. The choices themselves are flags in UserFlagModel, which this code reads
 * again on each use. A changed field character is only requested here; the serial changes when the
 * server's next player information is copied in. The activity state is a single word that
 * UpdateFlag rebuilds and sends, both on a change and on a timer.
 */
#include "player/user_info_model.h"

#include "core/game_time.h"
#include "core/platform/attribution_handler.h"
#include "masterdata/lookup.h"
#include "net/messages.h"
#include "player/surroundings.h"
#include "player/user_flag_model.h"
#include "protocol/items.h"
#include "protocol/session.h"

#include "engine/scene.h"

namespace yondel {

void UserInfoModel::UpdateUserInfo(const field_self_playerinformation_struct& info)
{
    Name = info.displayinfo.blockobject.baseinformatin.name;
    AccountId = info.displayinfo.account_id;
    HonorTitleCode = info.displayinfo.account_title;
    IsExsistNewEnigmaResult = info.enigmainfo.new_result_exists;
    FieldDisplayCharacterSerial = info.displayinfo.displayercharacter.serial;
    FieldDisplayServantSerial = info.servantinfo.serial;
    AttributionHandler::TrackEvent(AttributionHandler::AttributionEventType::UpdateUserInfo);
}

// Leaves the title and the field serials as they were, so they still hold after a battle.
void UserInfoModel::UpdateUserInfo(const battle_self_playerinformation_struct& info)
{
    Name = info.playerinformation.playername;
    AccountId = info.playerinformation.playerid;
    BattleAiMode = info.playerinformation.aimode;
}

Row<WorldAreaData> UserInfoModel::MasterAreaData() const { return Find(Master().WorldAreaTable, MasterAreaCode); }

bool UserInfoModel::IsInGoldExpDungeon() const
{
    const auto type = OrEmpty(MasterAreaData()).dungeonType;
    return type == 2 || type == 3;
}

void UserInfoModel::SendReuqestChangeFieldAvatar(std::uint32_t serial)
{
    Sender().Send(C2A_request_change_fieldavatar{.serial = serial});
}
void UserInfoModel::SendReuqestChangeFieldServant(std::uint32_t serial)
{
    Sender().Send(C2A_request_change_fieldservant{.serial = serial});
}

bool UserInfoModel::UseCustomFieldAvatarSetting() const
{
    return UserFlagModel::GetCategory(UserFlagKey::CategoryClientSetting)
        .GetFlag(UserFlagKey::IndexClientSettingDefaultFieldAvatar);
}
void UserInfoModel::UpdateFieldAvatartSetting(bool value)
{
    UserFlagModel::GetInstance().Set(
        UserFlagKey::CategoryClientSetting, UserFlagKey::IndexClientSettingDefaultFieldAvatar, value);
}

void UserInfoModel::UpdateSelfDefaultFieldAvatar()
{
    // A flag that hasn't arrived reads as not set, just like a player without a choice of their
    // own. Without the first check, the leader could replace a chosen character during login.
    if (!IsFieldAvaterUserFlagInited || UseCustomFieldAvatarSetting()) return;
    const auto leader = Surroundings::LeaderSerial();
    if (leader && *leader != FieldDisplayCharacterSerial) SendReuqestChangeFieldAvatar(*leader);
}

void UserInfoModel::CheckZumbrelBuffIsValid()
{
    const bool shows =
        UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem).GetFlag(UserFlagKey::IndexMenuItemZumbrelBuff);
    // An empty optional differs from both true and false, so the first call raises the event even
    // if the list is hidden.
    if (showZumbrelBuff == shows) return;
    showZumbrelBuff = shows;
    OnChangeShowZumbrelBuff(shows);
}

void UserInfoModel::SetUserActiveStateAutoPilot(bool active)
{
    UserInfoModel& model = Get();
    // The mask clears bit 0 and the old time; UpdateFlag adds the new time.
    model.UpdateFlag((model.userActiveStateFlag & 0xFFFE) | (active ? 1 : 0));
}

void UserInfoModel::UpdateFlag(std::uint64_t flag)
{
    const std::uint64_t seconds = GameTime::Now().time / 1000;
    // Cutting the word to 16 bits first lets UpdateFlag() pass in the stored word without mixing
    // the old time into the new one.
    userActiveStateFlag = (flag & 0xFFFF) | seconds << 32;
    Sender().Send(C2A_update_account_stateflag{.stateflag = userActiveStateFlag});
}

void UserInfoModel::OnUpdateSendUserActiveState()
{
    constexpr float interval = 180;
    // The countdown starts at 5, so the first report follows about five seconds after the first
    // frame, and later ones every 180. Reports sent by other calls don't restart it.
    if (activeStateSendTime > 0) {
        activeStateSendTime -= Scene::Current().time.delta;
        return;
    }
    UpdateFlag();
    activeStateSendTime = interval;
}

} // namespace yondel
