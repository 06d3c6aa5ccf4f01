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

/// Flags of one kind, by index: numbers, or in some categories 64 single flags each. What has not come reads as 0.
class UserFlagCategory : public Tracked {
public:
    explicit UserFlagCategory(std::uint64_t category) : Category(category), UseBitFlagValue(IsBitFlag(category)) {}
    const std::uint64_t Category;
    const bool UseBitFlagValue;

    std::int64_t GetValue(std::uint64_t index) const;
    std::int64_t GetValue(std::string_view indexKey) const { return GetValue(KeyToIndex(indexKey)); }
    /// The value with only this bit.
    std::int64_t GetBitValue(std::uint64_t index, int bitCount) const;
    std::int64_t GetBitValue(std::string_view indexKey) const;
    /// The number, or the key's own bit of it, isn't 0.
    bool GetFlag(std::string_view indexKey) const;
    bool GetFlag(std::uint64_t index, std::uint32_t bitCount) const;
    /// Both ends included. What has not come is in every range that begins with 0.
    bool IsBetweenValue(std::uint64_t index, std::int64_t from, std::int64_t to) const;

    // Here only; the model's own operations tell the server too.
    void Update(std::uint64_t index, std::int64_t value) { Flags[index] = value; }
    void UpdateBit(std::uint64_t index, std::uint32_t bitCount, bool value);
    void OnRecvRequestFlag(const std::vector<flag_struct>& flags);

    /// After each message of the server, and for each flag in it.
    Event<UserFlagCategory&> OnUpdateFlags;
    Event<std::uint64_t, std::int64_t> OnUpdateFlag;

    // What a name stands for; 0 when the master data doesn't say.
    static std::uint64_t KeyToIndex(std::string_view key);
    static std::uint64_t KeyToBitCount(std::string_view key);
    static bool IsBitFlag(std::uint64_t category);

private:
    std::map<std::uint64_t, std::int64_t> Flags;
};

/// What the area server remembers of the player for all features: seen notices, opened menus, progress.
///     if (UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem).GetFlag(UserFlagKey::IndexMenuItemChat)) ...
class UserFlagModel : public Model {
public:
    static UserFlagModel& GetInstance() { return GetModel<UserFlagModel>(); }
    /// Empty until it has come.
    static UserFlagCategory& GetCategory(std::uint64_t category);
    static UserFlagCategory& GetCategory(std::string_view categoryKey);
    static std::uint64_t KeyToCategory(std::string_view key) { return UserFlagCategory::KeyToIndex(key); }

    /// Some have come from the server. The later ones are told of one category only.
    Event<UserFlagCategory&> OnUpdateFlags, OnUpdateTutorialFlags, OnUpdateCostumeFlags;
    Event<const std::vector<flag_struct>&> OnReceiveCumulativeItems;

    /// Asks for all that the login needs, or for one category.
    void InitializeData();
    void Request(std::uint64_t category);
    void Request(std::string_view categoryKey) { Request(KeyToCategory(categoryKey)); }

    // Here at once and, while there is a connection, on the server.
    void Set(std::string_view categoryKey, std::string_view indexKey, std::int64_t value);
    void UpdateBit(std::string_view categoryKey, std::uint32_t index, std::uint32_t bitCount, bool value);
    void UpdateBit(std::string_view categoryKey, std::string_view key, std::uint32_t bitCount, bool value);
    void UpdateBit(std::string_view categoryKey, std::string_view key, bool value);

    bool IsBetweenValue(std::uint64_t category, std::uint64_t index, std::int64_t from, std::int64_t to) const;

    /// Whether it listens to the server, as it does in the field.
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

/// Which avatars the player has made: 1 human, 2 elf, 3 dwarf, 4 ork.
struct UserSenarioModel {
    static bool AlreadyCreatedAvatar(int species);
    static bool AlreadyCreatedAvatarBaseFourSpecies();
};

} // namespace yondel
