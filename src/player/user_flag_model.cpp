/*
 * Keeps the client's copy of the player's flags: 64-bit values by index, grouped in categories,
 * where a category uses either whole values or their single bits. The login requests a list of
 * categories, and each answer is stored in its category before subscribers are told. Changes made
 * here go the other way: they are stored locally first and then sent to the server, without
 * waiting for an answer. Keys become numbers through the game settings, so the master data must be
 * loaded before flags are used by key.
 */
#include "player/user_flag_model.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/database_asset.h"
#include "net/messages.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "protocol/session.h"

#include "engine/numbers.h"

namespace yondel {
namespace {

using Key = UserFlagKey;
using Params = GameSettingRows::Row;

// Returns 0 for a missing row, a missing parameter and a text that isn't a number, so the result
// can't tell these from a real 0. Callers for which this matters test the row or its size
// themselves, as GetFlag and Set do.
template <class T> T Number(const Params& params, std::size_t place)
{
    return params && place < params->size() ? Parse<T>((*params)[place]).value_or(0) : 0;
}

// Shifting a 64-bit number by 64 or more is undefined, so only the low six bits of the count are
// used: Mask(3) is 8, and Mask(64) is 1 again.
constexpr std::uint64_t Mask(std::uint64_t bitCount) { return std::uint64_t{1} << (bitCount & 63); }

constexpr std::string_view fetchedAtLogin[] = {Key::CategorySnario, Key::CategoryTutorial, Key::CategoryWarpPoint,
    Key::CategoryHonorTitle, Key::CategoryMenuItem, Key::CategoryQuestClear, Key::StoryProgressCategory,
    Key::CategoryStoryClear, Key::CategoryGameSetting, Key::CategoryClientSetting, Key::CategoryPremiumCostume,
    Key::CategorySyncStory, Key::CategoryYondelCover, Key::IndexStoryDisplay, Key::CategoryAdventurerGuideReward,
    Key::CategoryAdventurerGuideLooked, Key::CategoryDuelPartsSet, Key::CategoryPerPlayerEventEndTime,
    Key::CategoryWeeklyBoss, Key::CategoryWeeklyMissionCount, Key::CategoryCumulativeItem, Key::CategoryMapSwitch};

} // namespace

// The index is the first parameter of the key's row; an unknown key gives 0.
std::uint64_t UserFlagCategory::KeyToIndex(std::string_view key)
{
    return Number<std::uint64_t>(GameSettingRows::ReadParams(key), 0);
}
// The bit is the second parameter. A row without one gives 0, the lowest bit.
std::uint64_t UserFlagCategory::KeyToBitCount(std::string_view key)
{
    return Number<std::uint64_t>(GameSettingRows::ReadParams(key), 1);
}

// Searches all settings for the first category row whose first parameter is this number; a second
// parameter other than 0 means single bits. A category that no row names uses whole values.
bool UserFlagCategory::IsBitFlag(std::uint64_t category)
{
    for (const auto& [key, texts] : Master().GameSettings) {
        if (key.find(Key::CategoryKeyBase) == std::string_view::npos) continue;
        const Params params({texts.begin(), texts.size()});
        if (Number<std::uint32_t>(params, 0) == category) return Number<std::uint32_t>(params, 1) != 0;
    }
    return false;
}

// A flag that was never received reads as 0, the same as one the server sent as 0.
std::int64_t UserFlagCategory::GetValue(std::uint64_t index) const
{
    const auto flag = Flags.find(index);
    return flag == Flags.end() ? 0 : flag->second;
}

// Returns the bit in its place and not as 1: for the value 12, bit 3 gives 8 and bit 1 gives 0.
// Bit 63 gives a negative number, so compare the result with 0 by != and not by >.
std::int64_t UserFlagCategory::GetBitValue(std::uint64_t index, int bitCount) const
{
    return static_cast<std::int64_t>(
        static_cast<std::uint64_t>(GetValue(index)) & Mask(static_cast<std::uint64_t>(bitCount)));
}
std::int64_t UserFlagCategory::GetBitValue(std::string_view indexKey) const
{
    return GetBitValue(KeyToIndex(indexKey), static_cast<int>(KeyToBitCount(indexKey) & 63));
}

bool UserFlagCategory::GetFlag(std::uint64_t index, std::uint32_t bitCount) const
{
    return GetBitValue(index, static_cast<int>(bitCount & 63)) != 0;
}
// In a category of whole values, anything but 0 counts as set, and the row's bit is ignored. In a
// category of bits, the row must name the bit: with "5" and "2", a value of 4 at index 5 gives
// true. A row without a bit gives false here, not bit 0.
bool UserFlagCategory::GetFlag(std::string_view indexKey) const
{
    const Params params = GameSettingRows::ReadParams(indexKey);
    if (!params) return false;
    const auto index = Number<std::uint64_t>(params, 0);
    if (!UseBitFlagValue) return GetValue(index) != 0;
    return params->size() > 1 && GetBitValue(index, static_cast<int>(Number<std::uint64_t>(params, 1) & 63)) != 0;
}

// Both ends belong to the range. A flag that isn't stored matches exactly when from is 0, whatever
// the upper end is: 0 to 3 gives true, 1 to 3 false.
bool UserFlagCategory::IsBetweenValue(std::uint64_t index, std::int64_t from, std::int64_t to) const
{
    const auto flag = Flags.find(index);
    return flag == Flags.end() ? from == 0 : from <= flag->second && flag->second <= to;
}

// Changes one bit and keeps the others; a missing flag starts at 0. From 5, setting bit 1 gives 7,
// and clearing bit 0 then gives 6. This changes the local value only; UserFlagModel::UpdateBit
// also sends it.
void UserFlagCategory::UpdateBit(std::uint64_t index, std::uint32_t bitCount, bool value)
{
    const auto before = static_cast<std::uint64_t>(GetValue(index));
    Update(index, static_cast<std::int64_t>(value ? before | Mask(bitCount) : before & ~Mask(bitCount)));
}

// Each value is stored before its event, so a subscriber reads the new one, though later flags of
// the same message are still old at that moment. OnUpdateFlags comes once at the end, when all are
// stored, and also for an empty list. Flags that the message doesn't mention keep their values.
void UserFlagCategory::OnRecvRequestFlag(const std::vector<flag_struct>& flags)
{
    for (const flag_struct& flag : flags) {
        Update(flag.index, flag.value);
        OnUpdateFlag(flag.index, flag.value);
    }
    OnUpdateFlags(*this);
}

// Creates an empty category on first use, so the lookup always succeeds. Even reading through it
// therefore adds an entry to FlagDic.
UserFlagCategory& UserFlagModel::GetCategory(std::uint64_t category)
{
    return GetInstance().FlagDic.try_emplace(category, category).first->second;
}
UserFlagCategory& UserFlagModel::GetCategory(std::string_view categoryKey)
{
    return GetCategory(KeyToCategory(categoryKey));
}

// Only sends the requests. The answers reach OnRecvRequestFlag later, so OnSetupReceiverCommon
// must have registered it by then.
void UserFlagModel::InitializeData()
{
    for (const std::string_view key : fetchedAtLogin) Request(key);
}
void UserFlagModel::Request(std::uint64_t category) { Sender().Send(C2A_request_flag{.flagcategory = category}); }

// The category decides how the value is used: it is stored whole, or, in a category of bits,
// anything but 0 sets the bit that the row names. With an unknown index key, or a row without a
// bit where one is needed, nothing is changed or sent.
void UserFlagModel::Set(std::string_view categoryKey, std::string_view indexKey, std::int64_t value)
{
    UserFlagCategory& category = GetCategory(categoryKey);
    const Params params = GameSettingRows::ReadParams(indexKey);
    if (!params) return;
    const auto index = Number<std::uint64_t>(params, 0);
    if (!category.UseBitFlagValue) {
        category.Update(index, value);
        Sender().Send(C2A_request_setflag{.category = category.Category, .index = index, .value = value});
    } else if (params->size() > 1) {
        const auto bit = Number<std::uint32_t>(params, 1);
        category.UpdateBit(index, bit, value != 0);
        Sender().Send(
            C2A_request_setbitflag{.category = category.Category, .index = index, .bitcount = bit, .flag = value != 0});
    }
}

// Treats the value as bits without asking the category, unlike Set, and always sends the change.
void UserFlagModel::UpdateBit(std::string_view categoryKey, std::uint32_t index, std::uint32_t bitCount, bool value)
{
    UserFlagCategory& category = GetCategory(categoryKey);
    category.UpdateBit(index, bitCount, value);
    Sender().Send(
        C2A_request_setbitflag{.category = category.Category, .index = index, .bitcount = bitCount, .flag = value});
}
// The bit comes from the caller, and one in the key's row is ignored. The overload below takes
// both from the row.
void UserFlagModel::UpdateBit(std::string_view categoryKey, std::string_view key, std::uint32_t bitCount, bool value)
{
    UpdateBit(categoryKey, static_cast<std::uint32_t>(UserFlagCategory::KeyToIndex(key)), bitCount, value);
}
void UserFlagModel::UpdateBit(std::string_view categoryKey, std::string_view key, bool value)
{
    UpdateBit(categoryKey, key, static_cast<std::uint32_t>(UserFlagCategory::KeyToBitCount(key)), value);
}

// Uses find and not GetCategory, so asking about an unknown category doesn't create it. Such a
// category follows the same rule as a missing flag.
bool UserFlagModel::IsBetweenValue(
    std::uint64_t category, std::uint64_t index, std::int64_t from, std::int64_t to) const
{
    const auto found = FlagDic.find(category);
    return found == FlagDic.end() ? from == 0 : found->second.IsBetweenValue(index, from, to);
}

// May be called repeatedly: isConnectionReady makes sure that the handler is registered once,
// since a second registration would be in addition to the first. OnRemoveReceiverCommon resets it,
// after which a new setup registers again.
void UserFlagModel::OnSetupReceiverCommon()
{
    if (!std::exchange(isConnectionReady, true))
        Receiver().On<A2C_request_flag, &UserFlagModel::OnRecvRequestFlag>(*this);
}
void UserFlagModel::OnRemoveReceiverCommon()
{
    if (std::exchange(isConnectionReady, false))
        Receiver().Off<A2C_request_flag, &UserFlagModel::OnRecvRequestFlag>(*this);
}

void UserFlagModel::OnRecvRequestFlag(const A2C_request_flag& message)
{
    UserFlagCategory& category = GetCategory(message.flagcategory);
    category.OnRecvRequestFlag(message.flags);
    OnUpdateFlags(category);

    // Categories are compared by the numbers in the master data, which is why this is a chain of
    // tests and not a switch.
    const auto is = [&](std::string_view key) { return category.Category == KeyToCategory(key); };
    if (is(Key::CategoryTutorial)) {
        // Comes before the event, so that its subscribers already find an end time that is set
        // here.
        SetRazuzGuideDisplayEndTime();
        OnUpdateTutorialFlags(category);
    } else if (is(Key::CategoryPremiumCostume) && !OnUpdateCostumeFlags.Empty()) {
        OnUpdateCostumeFlags(category);
    } else if (is(Key::CategoryClientSetting)) {
        // Set as soon as the answer has come, even if it holds no flags.
        UserInfoModel::Get().IsFieldAvaterUserFlagInited = true;
    } else if (is(Key::CategorySnario)) {
        // The end time needs the avatars from this category and the earlier end time from the
        // tutorial category. If this answer comes first, the tutorial's answer does the work; if
        // it comes second, it is done here.
        if (FlagDic.contains(KeyToCategory(Key::CategoryTutorial))) SetRazuzGuideDisplayEndTime();
    } else if (is(Key::CategoryCumulativeItem)) {
        // Passes on only the flags of this message, not the whole category.
        OnReceiveCumulativeItems(message.flags);
    }
}

/// The guide is shown for 30 days, starting when the player has an avatar of each of the four species.
void UserFlagModel::SetRazuzGuideDisplayEndTime()
{
    constexpr std::string_view endTime = Key::IndexTutoriaRazuzGuideDisplayEndTime;
    // An end time that is already stored is never moved, so the 30 days run only once.
    if (GetCategory(Key::CategoryTutorial).GetValue(endTime) != 0) return;
    if (!UserSenarioModel::AlreadyCreatedAvatarBaseFourSpecies()) return;
    // Adds 2,592,000 seconds to the current time. Set also sends the result to the server, so a
    // later login receives it and stops at the first test.
    Set(Key::CategoryTutorial, endTime, GameTime::UnixTimeNow() + std::int64_t{30} * 24 * 3600);
}

// Once true, the answer is kept and the flag isn't looked up again. While it is false, each call
// looks again, so an unlock during play is noticed.
bool UserFlagModel::IsFishAvlaible()
{
    if (!fishAvaliable) fishAvaliable = GetCategory(Key::CategorySnario).GetFlag(Key::IndexSinarioContentsFishing);
    return fishAvaliable;
}
std::uint64_t UserFlagModel::GetCurrentFishExp() const
{
    return static_cast<std::uint64_t>(GetCategory(Key::CategorySnario).GetValue(Key::IndexSinarioFishExpValue));
}

// The number of the species is the number of its bit in the value.
bool UserSenarioModel::AlreadyCreatedAvatar(int species)
{
    const UserFlagCategory& progress = UserFlagModel::GetCategory(Key::CategorySnario);
    return progress.GetFlag(UserFlagCategory::KeyToIndex(Key::IndexAvatarCreated), static_cast<std::uint32_t>(species));
}
bool UserSenarioModel::AlreadyCreatedAvatarBaseFourSpecies()
{
    // Bits 1 to 4, one for each species from 1 to 4; bit 0 isn't used. All four must be set: 14
    // lacks bit 4 and gives false, while 62 gives true, since further species don't matter.
    constexpr std::int64_t all = 0b11110;
    return (UserFlagModel::GetCategory(Key::CategorySnario).GetValue(Key::IndexAvatarCreated) & all) == all;
}

} // namespace yondel
