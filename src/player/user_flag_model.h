#pragma once
#include "core/common.h"
#include "player/user_flag_keys.h"

#include "engine/event.h"

#include <cstdint>
#include <map>
#include <vector>

namespace protocol {
struct A2C_request_flag;
struct flag_struct;
} // namespace protocol

namespace yondel {

/// The flags of one category, by index. A flag is a number or, in some categories, a set of 64 bits. Flags that haven't
/// been received read as 0.
class UserFlagCategory : public Tracked {
public:
    explicit UserFlagCategory(std::uint64_t category) : Category(category), UseBitFlagValue(IsBitFlag(category)) {}
    const std::uint64_t Category;
    const bool UseBitFlagValue;

    std::int64_t GetValue(std::uint64_t index) const;
    std::int64_t GetValue(std::string_view indexKey) const { return GetValue(KeyToIndex(indexKey)); }
    /// The flag's value with all bits cleared except this one.
    std::int64_t GetBitValue(std::uint64_t index, int bitCount) const;
    std::int64_t GetBitValue(std::string_view indexKey) const;
    /// Whether the number, or the bit that the key names, isn't 0.
    bool GetFlag(std::string_view indexKey) const;
    bool GetFlag(std::uint64_t index, std::uint32_t bitCount) const;
    /// Both limits are included. A flag that hasn't been received is in every range that starts at 0.
    bool IsBetweenValue(std::uint64_t index, std::int64_t from, std::int64_t to) const;

    // These functions change only the local copy. The methods of UserFlagModel also send the change to the server.
    void Update(std::uint64_t index, std::int64_t value) { Flags[index] = value; }
    void UpdateBit(std::uint64_t index, std::uint32_t bitCount, bool value);
    void OnRecvRequestFlag(const std::vector<flag_struct>& flags);

    /// Raised after each message from the server, and for each flag in it.
    Event<UserFlagCategory&> OnUpdateFlags;
    Event<std::uint64_t, std::int64_t> OnUpdateFlag;

    // The flag's index and the position of its bit; each 0 when the master data has no such key.
    static std::uint64_t KeyToIndex(std::string_view key);
    static std::uint64_t KeyToBitCount(std::string_view key);
    static bool IsBitFlag(std::uint64_t category);

private:
    std::map<std::uint64_t, std::int64_t> Flags;
};

/// Flags that the area server stores for all features: seen notifications, unlocked menus, progress.
///     if (UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem).GetFlag(UserFlagKey::IndexMenuItemChat)) ...
class UserFlagModel : public Model {
public:
    static UserFlagModel& GetInstance() { return GetModel<UserFlagModel>(); }
    /// The flags of a category, which is empty until the server has sent it.
    static UserFlagCategory& GetCategory(std::uint64_t category);
    static UserFlagCategory& GetCategory(std::string_view categoryKey);
    static std::uint64_t KeyToCategory(std::string_view key) { return UserFlagCategory::KeyToIndex(key); }

    /// Raised when flags have arrived from the server: the first for every category, the others for their own category
    /// only.
    Event<UserFlagCategory&> OnUpdateFlags, OnUpdateTutorialFlags, OnUpdateCostumeFlags;
    Event<const std::vector<flag_struct>&> OnReceiveCumulativeItems;

    /// Requests the categories that the login needs, or a single one.
    void InitializeData();
    void Request(std::uint64_t category);
    void Request(std::string_view categoryKey) { Request(KeyToCategory(categoryKey)); }

    // These functions change the local copy and, while there is a connection, send the change to the server.
    void Set(std::string_view categoryKey, std::string_view indexKey, std::int64_t value);
    void UpdateBit(std::string_view categoryKey, std::uint32_t index, std::uint32_t bitCount, bool value);
    void UpdateBit(std::string_view categoryKey, std::string_view key, std::uint32_t bitCount, bool value);
    void UpdateBit(std::string_view categoryKey, std::string_view key, bool value);

    bool IsBetweenValue(std::uint64_t category, std::uint64_t index, std::int64_t from, std::int64_t to) const;

    /// Whether the model receives the servers' messages, as it does in the field.
    bool IsConnectionReady() const { return isConnectionReady; }
    void OnSetupReceiverCommon();
    void OnRemoveReceiverCommon();

    bool IsFishAvlaible();
    std::uint64_t GetCurrentFishExp() const;

private:
    void OnRecvRequestFlag(const A2C_request_flag& message);
    void SetRazuzGuideDisplayEndTime();
    std::map<std::uint64_t, UserFlagCategory> FlagDic;
    bool isConnectionReady = false;
    bool fishAvaliable = false;
};

/// Which avatars the player has created. Species: 1 human, 2 elf, 3 dwarf, 4 ork.
struct UserSenarioModel {
    static bool AlreadyCreatedAvatar(int species);
    static bool AlreadyCreatedAvatarBaseFourSpecies();
};

} // namespace yondel
