#pragma once
#include "core/game_time.h"
#include "core/lent.h"
#include "core/shared.h"
#include "masterdata/records.h"
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/structs.h"
#include "protocol/yondel_battle_forward.h"

#include "engine/event.h"

#include <map>

namespace yondel {

class YondelBattlePresetInfo;
struct YondelBattleBaseExtendInfo;
struct YondelBattleBodyExtendInventoryInfo;
struct YondelBattlePartExtendInventoryInfo;

/// A badge, and whether the player has it.
struct YondelBattleBadgeInfo {
    std::uint64_t Code = 0;
    Row<YondelBattleBadgeData> Data;
    bool IsUnLocked = false;
};

/// An entry in a list of open rooms or of running battles. Only one of the two infos is set.
struct YondelBattleRoomSearchInfo {
    explicit YondelBattleRoomSearchInfo(yondelbattle_room_search_room room);
    explicit YondelBattleRoomSearchInfo(yondelbattle_battle_search_battle battle);

    std::optional<yondelbattle_room_search_room> RoomInfo;
    std::optional<yondelbattle_battle_search_battle> BattleInfo;
    Row<YondelBattleGameData> GameData;
    YondelBattleGameType GameType{}; // 0 if the master data doesn't know the game
    YondelBattleGameMode GameMode{};
    std::string MapName;
    void SetGameData(std::uint32_t gameCode);
};

/// Shared by the windows around yondel battles: badges, loadouts, rooms and requests.
class YondelBattleModel final : public ListeningModel {
public:
    static YondelBattleModel& Get() { return GetModel<YondelBattleModel>(); }
    YondelBattleModel();
    ~YondelBattleModel() override;

    // Entering the menus of yondel battles.
    /// Whether the story has unlocked yondel battles.
    bool IsYondelBattleAvailable();
    void OpenYondelBattleTopMenu();
    /// Opens the window when the server has sent the presets.
    static void RequestOpenYondelBattleEquipLoadWindow();
    /// While the top menu is open, the weather doesn't change the music.
    Lent<bool> StopWeatherBGM;

    // The player's badges and available games.
    void UpdateUserData(const yondelbattle_userdata_struct& userdata);
    std::vector<YondelBattleBadgeInfo> BadgeList;
    void RequestUpdateBadge(std::uint64_t code);
    /// Raised after each answer to a change, with the badge that the player wears now. A refusal may contain none.
    Event<std::uint64_t> onRecvBadgeUdated;
    /// The codes of the games that are open.
    std::vector<std::uint32_t> OpeningGameList;

    static std::string ConvertGameTypeString(YondelBattleGameType type);
    static std::string ConvertGameModeString(YondelBattleGameMode mode);
    static std::string GetDifficultySpriteName(YondelBattleGameDifficulty difficulty);
    static std::string GetDifficultyText(YondelBattleGameDifficulty difficulty);

    // Rooms and running battles.
    using RoomList = std::vector<YondelBattleRoomSearchInfo>;
    static constexpr std::size_t room_join_key_length = 6, battle_visit_key_length = 8;
    static constexpr float roomRefreshTimeSec = 5;
    std::vector<YondelBattleGameDifficulty> RoomSearchDifficultyFilter;
    static void UpdateRoomSearchFilter(YondelBattleGameDifficulty difficulty);
    static bool IsRoomSearchFilterValid(YondelBattleGameDifficulty difficulty);
    /// `isSearchRoom` chooses between open rooms and running battles. Returns false without a connection.
    bool RequestRoomList(std::uint32_t count, YondelBattleGameType type, YondelBattleGameMode mode, bool isSearchRoom);
    /// Called once, with the next list.
    std::function<void(const RoomList&)> onReceivedRoomList;
    /// The time from which on the lists can be requested again.
    std::optional<GameTime> RefreshRoomListTimeLeft;
    std::optional<GameTime> GetRoomRefreshTimeLeft() const { return RefreshRoomListTimeLeft; }
    void SetupNextRoomRefreshTime();
    void ClearNextRoomRefreshTime() { RefreshRoomListTimeLeft.reset(); }

    /// Asks the server to reserve a key for the next room.
    void RequestRoomKey(std::function<void()> onRecvKey, std::uint32_t gameCode);
    std::string reserveRoomKey;
    void RequestCreateRoom(yondelbattle_room_create_struct room);
    void RquestStartQuickMatch(std::uint32_t gameCode);
    /// Joins a room or watches a battle, depending on the key's length.
    void RequestJoinRoom(const std::string& roomKey);

    // Loadouts. Each numbered preset holds the yondel's equipment for battles.
    std::map<std::uint32_t, Shared<YondelBattlePartExtendInventoryInfo>> InventoryPartExtendInventoryInfoDict;
    std::map<std::uint32_t, Shared<YondelBattleBodyExtendInventoryInfo>> InventoryBodyExtendInventoryInfoDict;
    /// In the order of the master data.
    std::vector<Shared<YondelBattleBaseExtendInfo>> InventoryBaseExtendDataDict;
    std::vector<Shared<YondelBattlePresetInfo>> YondelPresets;
    std::optional<std::uint32_t> currentPresetNo;
    /// The preset in use, or none.
    Shared<YondelBattlePresetInfo> CurrentYondelPreset() const;

    static YondelBattlePartSlotPos GetSlotPosBySlotId(YondelBattleYondelPartsSlot slot);
    static bool IsFreeSlot(YondelBattleYondelPartsSlot slot);
    static bool IsFreeSlotCategory(YondelBattlePartsCategory category);
    void UpdateInventoryInfo();
    void UpdateInventoryPartsData();
    void UpdateInventoryBodyData();
    void UpdateInventoryBaseData();
    /// The owned parts that fit this role and slot.
    std::vector<Shared<YondelBattlePartExtendInventoryInfo>> GetPartExtendInfoList(
        YondelBattleRole role, YondelBattleYondelPartsSlot slot) const;
    // These functions return null if nothing is found.
    Shared<YondelBattlePartExtendInventoryInfo> GetExtendInventoryPartInfoBySerial(std::uint32_t serial) const;
    Shared<YondelBattleBodyExtendInventoryInfo> GetExtendInventoryBodyInfoBySerial(std::uint32_t serial) const;
    Shared<YondelBattleBodyExtendInventoryInfo> GetExtendInventoryBodyInfoByCode(std::uint64_t code) const;
    Shared<YondelBattleBaseExtendInfo> GetExtendInventoryBaseInfoByCode(std::uint64_t code) const;

    void RequestSelfPreset();
    void RequestSavePreset(const YondelBattlePresetInfo& presetInfo);
    void RequestChangePresetSlot(std::uint32_t slot);
    /// Raised when the presets arrive that the player is waiting for. Afterwards its callbacks are removed.
    Event<> onRecvPreset;
    /// Raised after each answer; true if the preset was saved.
    Event<bool> onRecvPresetSaved;
    /// Raised after each answer; true if another preset is in use now.
    Event<bool> onRecvUsePresetSlotChanged;

private:
    void Listen() override;
    void OnUserData(const A2C_response_yondelbattle_userdata& reply);
    void OnBadgeChanged(const response_yondelbattle_change_equipment_badge& reply);

    void OnRoomKey(const A2C_response_yondelbattle_create_roomkey& reply);
    void OnRoomList(const A2C_response_yondelbattle_room_search& reply);
    void OnBattleList(const A2C_response_yondelbattle_battle_search& reply);
    void OnRoomRefused(const A2C_response_yondelbattle_room_create& reply);
    void OnJoinRefused(const A2C_response_yondelbattle_room_join& reply);
    void OnVisitAnswered(const A2C_response_yondelbattle_battle_visit& reply);
    void RefuseEntry(std::uint32_t result);
    void OnQuickMatchRefused(const A2C_response_yondelbattle_quickjoin& reply);
    void OnRoomEntered(const T2C_yondelbattle_room_join& message);
    void ListenToRoom();
    struct RoomNews;
    std::shared_ptr<RoomNews> roomNews;
    void TellRoomList(const RoomList& rooms);

    void TakePresets(const std::vector<yondelbattle_equipment_preset_struct>& presets);
    void OnPresets(const A2C_response_yondelbattle_preset& reply);
    void OnPresetSaved(const A2C_response_yondelbattle_preset_save& reply);
    void OnPresetInUse(const response_yondelbattle_change_usepresetslot& reply);

    bool isYondelBattleAvailable = false;
    std::function<void()> onRecvRoomKey;
    PendingRequest entering, listing, presetRequest;
};

} // namespace yondel
