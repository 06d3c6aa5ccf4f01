/*
 * Answers whether yondel battles are open to the player, keeps the badges and the preset number up
 * to date, and turns game enums into names, sprites and texts. Listen ties incoming messages to
 * their handlers, so the result of a request comes back later and not from the method that sent
 * it. The badge list is built from the master data once, and later user data only refreshes its
 * flags. The conversions at the end use no state of the model.
 */
#include "yondel/lobby/yondel_battle_model.h"

#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "player/user_flag_model.h"
#include "protocol/yondel_battle.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/lobby/loadout/loadout_window.h"
#include "yondel/lobby/loadout_presets.h"
#include "yondel/lobby/yondel_battle_top_menu.h"

#include "engine/enum_names.h"
#include "engine/log.h"

namespace yondel {

YondelBattleModel::YondelBattleModel()
    : RoomSearchDifficultyFilter{YondelBattleGameDifficulty::Easy, YondelBattleGameDifficulty::Normal,
          YondelBattleGameDifficulty::Hard, YondelBattleGameDifficulty::Extra}
{
}
YondelBattleModel::~YondelBattleModel() = default;

void YondelBattleModel::Listen()
{
    using Model = YondelBattleModel;
    Hear<&Model::OnPresets, &Model::OnPresetSaved, &Model::OnPresetInUse, &Model::OnRoomKey, &Model::OnRoomList,
        &Model::OnBattleList, &Model::OnRoomRefused, &Model::OnJoinRefused, &Model::OnVisitAnswered,
        &Model::OnQuickMatchRefused, &Model::OnBadgeChanged, &Model::OnUserData, &Model::OnRoomEntered>();
    // The arrival alone ends the wait in entering; the content isn't read.
    Hear<T2C_yondelbattle_initialize_visitor>([this](const auto&) { entering.End(); });
    ListenToRoom();
}

bool YondelBattleModel::IsYondelBattleAvailable()
{
    const std::string_view key = UserFlagKey::IndexSinarioContentsOpenYondelBattle;
    // The setting and the story flag have to be on together once. After that the member stays
    // true, as this method never sets it back, so a flag cleared later doesn't change the answer.
    if (GameSettingsHelper::ReadParams(key) && UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetBitValue(key))
        isYondelBattleAvailable = true;
    return isYondelBattleAvailable;
}

void YondelBattleModel::OpenYondelBattleTopMenu()
{
    if (!IsYondelBattleAvailable()) return Tell("DIC_Qvx_UNAVAILABLE_DIALOG_MESSAGE");
    WindowManager::CreateAndOpen<YondelBattleTopMenu>();
}

void YondelBattleModel::RequestOpenYondelBattleEquipLoadWindow()
{
    // The callback goes in before the request is sent, so the reply finds it however soon it
    // comes.
    Get().onRecvPreset.SetOnly(Get(), [] { WindowManager::CreateAndOpen<UIYondelBattleEquipLoadWindow>(); });
    Get().RequestSelfPreset();
}

void YondelBattleModel::UpdateUserData(const yondelbattle_userdata_struct& userdata)
{
    if (BadgeList.empty())
        for (const auto& [code, badge] : Master().PartialData->YondelBattleBadgeTable)
            BadgeList.push_back({badge.code, &badge});
    // Recomputed for every badge, so one that the server no longer lists is locked again. With
    // codes 1, 2 and 3 and a received list of 1 and 3, only badge 2 ends up locked.
    for (YondelBattleBadgeInfo& badge : BadgeList)
        badge.IsUnLocked = std::ranges::count(userdata.have_badgecode, badge.Code) != 0;
    currentPresetNo = userdata.use_presetno;
}

void YondelBattleModel::OnUserData(const A2C_response_yondelbattle_userdata& reply)
{
    currentPresetNo = reply.userdata.use_presetno;
    TakePresets(reply.preset);
}

void YondelBattleModel::RequestUpdateBadge(std::uint64_t code)
{
    Sender().Send(request_yondelbattle_change_equipment_badge{code});
}

void YondelBattleModel::OnBadgeChanged(const response_yondelbattle_change_equipment_badge& reply)
{
    if (reply.result != enum_result_state::success) Tell("DIC_Qvx_DIALOG_BADGE_UPDATE_FAILED");
    onRecvBadgeUdated(reply.badgecode);
}

std::string YondelBattleModel::ConvertGameTypeString(YondelBattleGameType type)
{
    using enum YondelBattleGameType;
    constexpr EnumName<YondelBattleGameType> names[] = {{PvP, "PvP"}, {PvE, "PvE"}, {Solo, "Solo"}};
    const std::string_view name = NameOf(names, type);
    // A value without an entry is shown as its number, so an unlisted 99 gives "99" and not an
    // empty string.
    return name.empty() ? std::to_string(int(type)) : std::string(name);
}

std::string YondelBattleModel::ConvertGameModeString(YondelBattleGameMode mode)
{
    using enum YondelBattleGameMode;
    constexpr EnumName<YondelBattleGameMode> names[] = {{TeamDeathMatch, "TeamDeathMatch"}, {Conquest, "Conquest"},
        {Boss, "Boss"}, {FreeForAll, "FreeForAll"}, {Tutorial, "Tutorial"}, {RoomConquestMatch, "RoomConquestMatch"},
        {ShootingRange, "ShootingRange"}};
    const std::string_view name = NameOf(names, mode);
    return name.empty() ? std::to_string(int(mode)) : std::string(name);
}

namespace {

struct Difficulty {
    std::string_view sprite, textKey;
};
const Difficulty& Of(YondelBattleGameDifficulty difficulty)
{
    // Static, because the function returns a reference into the table, which has to outlive the
    // call.
    static constexpr Difficulty difficulties[] = {{"qvx_difficulty_0", "DIC_Qvx_MENU_ITEM_DIFFICULTY_EASY"},
        {"qvx_difficulty_1", "DIC_Qvx_MENU_ITEM_DIFFICULTY_NORMAL"},
        {"qvx_difficulty_2", "DIC_Qvx_MENU_ITEM_DIFFICULTY_HARD"},
        {"qvx_difficulty_3", "DIC_Qvx_MENU_ITEM_DIFFICULTY_EXTREME"}};
    // The numeric value picks the row, so the rows have to follow the values of the enum. A value
    // of 2 gives the third row; 4 is past the end and falls back to row 0, as does a negative
    // value, which the cast makes huge.
    const auto index = std::size_t(difficulty);
    return difficulties[index < std::size(difficulties) ? index : 0];
}

} // namespace

std::string YondelBattleModel::GetDifficultySpriteName(YondelBattleGameDifficulty difficulty)
{
    return std::string(Of(difficulty).sprite);
}
std::string YondelBattleModel::GetDifficultyText(YondelBattleGameDifficulty difficulty)
{
    return TextOf(Of(difficulty).textKey);
}

} // namespace yondel
