#pragma once
#include "core/common.h"

namespace yondel {

/// Names of game settings that say where a flag is kept.
struct UserFlagKey {
    static constexpr std::string_view CategoryTutorial = "FLAG_CATEGORY_TUTORIAL",
                                      IndexTutorialState = "FLAG_TUTORIAL_STATE";
    static constexpr std::string_view CategoryGameSetting = "FLAG_CATEGORY_GAMESETTING";
    static constexpr std::string_view CategoryClientSetting = "FLAG_CATEGORY_CLIENTSETTING";
    static constexpr std::string_view IndexGameSettingLoginbonusDungeonTicket =
        "FLAG_GAMESETTING_LOGINBONUS_DUNGEON_TICKET";
};

/// Numbers and bits that the server keeps for the player.
class UserFlagModel : public Model {
public:
    static UserFlagModel& GetInstance() { return GetModel<UserFlagModel>(); }
    /// Whether they have come from the server.
    bool IsConnectionReady() const;
    bool GetFlag(std::string_view categoryKey, std::string_view indexKey) const;
    std::uint64_t GetValue(std::string_view categoryKey, std::string_view indexKey) const;
    std::uint64_t GetValue(std::uint64_t category, std::uint64_t index) const;
    /// Here and on the server.
    void UpdateBit(std::string_view categoryKey, std::string_view key, bool value);
};

} // namespace yondel
