#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/forward.h"

#include "engine/date_time.h"

#include <string>

namespace yondel {

/// What lists of players say about when somebody was last in the game: now, at a time of the day, or so many days ago.
std::string LastLoginText(DateTime lastLogin, bool isLogin, bool isAutoPiloting);

/// An account, and how the player stands to it.
struct FriendInfo {
    enum class FriendStatus {
        None,
        Friends,
        Requesteds,  // it has asked the player
        Requestings, // the player has asked it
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
    std::string RequestComment; // that came with the request
    bool isLogin = false, isSetLoginDate = false, IsAutoPiloting = false;

    /// None for a character that the master data don't have.
    Row<CharacterData> LeaderCharacterData() const;
    std::string LastLoginString() const;

private:
    template <class T> FriendInfo(const T& info, const last_login_struct& lastLogin, FriendStatus status);
};

} // namespace yondel
