#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs_forward.h"

#include "engine/date_time.h"

#include <string>

namespace yondel {

/// The text for a player's last login in lists: now, a time of the day, or a number of days ago.
std::string LastLoginText(DateTime lastLogin, bool isLogin, bool isAutoPiloting);

/// An account, and its relation to the player.
struct FriendInfo {
    enum class FriendStatus {
        None,
        Friends,
        Requesteds,  // has sent the player a request
        Requestings, // has a request from the player
        BlackList,
    };

    FriendInfo() = default;
    explicit FriendInfo(const friend_player_information_struct& info);
    FriendInfo(const friend_request_player_information_struct& info, FriendStatus status);
    explicit FriendInfo(const search_player_struct& info);
    FriendInfo(const field_player_information_struct& info, const last_login_struct& lastLogin);

    std::uint32_t AccountId = 0;
    std::string AccountName, DisplayID;
    FriendStatus Status = FriendStatus::None;
    DateTime LastLoginDate;
    std::uint64_t LeaderCharacterCode = 0;
    std::uint32_t LeaderCharacterGender = 0, LeaderCharacterLevel = 0;
    std::string RequestComment; // the text of the request
    bool isLogin = false, isSetLoginDate = false, IsAutoPiloting = false;

    /// None if the master data lacks the character.
    Row<CharacterData> LeaderCharacterData() const;
    std::string LastLoginString() const;

private:
    template <class T> FriendInfo(const T& info, const last_login_struct& lastLogin, FriendStatus status);
};

} // namespace yondel
