#pragma once
#include "core/common.h"

#include "engine/date_time.h"
#include "engine/numbers.h"

#include <functional>
#include <span>
#include <string>
#include <vector>

namespace protocol::enum_chattype {
enum type : std::int32_t;
}

namespace yondel {

/// The game settings of the master data: rows of texts, by key. The default is used before the master data are loaded
/// and for a key without a row.
class GameSettingRows {
public:
    using Row = std::optional<std::span<const std::string_view>>;
    /// Set when the master data are loaded, and to none when they are unloaded.
    static void SetSource(std::function<Row(std::string_view key)> newSource);
    static bool IsLoaded();
    /// The texts of a row, for keys without a named setting; none when the row is missing. They are valid as long as
    /// the master data.
    static Row ReadParams(std::string_view key);
    static std::string Read(std::string_view key, std::size_t paramIndex, std::string_view defaultValue);
    /// None also when the row has no such parameter.
    static std::optional<std::string> TryRead(std::string_view key, std::size_t paramIndex);
    template <class T> static T Read_Num(std::string_view key, std::size_t paramIndex, std::string_view defaultValue)
    {
        return Convert<T>(Read(key, paramIndex, defaultValue), key);
    }
    /// Parses lists such as "1|2|3".
    static std::vector<int> StrToIntArray(std::string_view text);
    /// Called when the title starts, so that cached settings are read again.
    static void ClearCache() { ++generation; }

protected:
    template <class T> static T Convert(std::string text, std::string_view key)
    {
        if constexpr (std::is_same_v<T, std::string>) {
            return text;
        } else if constexpr (std::is_same_v<T, bool>) {
            return Convert<std::int32_t>(std::move(text), key) != 0;
        } else {
            const std::optional<T> number = Parse<T>(text);
            if (!number) FailToParse(text, key);
            return *number;
        }
    }
    [[noreturn]] static void FailToParse(const std::string& text, std::string_view key);
    template <class T> friend class GameSettingCache;
    static inline int generation = 1;
};

/// One parameter of a row, read and parsed at each use:
///     float range = GameSettingsHelper::FieldAddTalkRange;
template <class T> struct GameSetting {
    const char* Key;
    const char* DefaultValue = "";
    std::size_t ParamIndex = 0;
    /// Throws when the text has another type or the row is too short.
    T Value() const { return GameSettingRows::Read_Num<T>(Key, ParamIndex, DefaultValue); }
    operator T() const { return Value(); }
};

/// A setting that is read only once between two starts of the title. Values read before the master data are loaded are
/// not cached.
template <class T> class GameSettingCache {
public:
    constexpr GameSettingCache(const char* key, const char* defaultValue = "", std::size_t paramIndex = 0)
        : setting{key, defaultValue, paramIndex}
    {
    }
    T Value() const
    {
        if (readIn == GameSettingRows::generation) return value;
        value = setting.Value();
        if (GameSettingRows::IsLoaded()) readIn = GameSettingRows::generation;
        return value;
    }
    operator T() const { return Value(); }

private:
    GameSetting<T> setting;
    mutable T value{};
    mutable int readIn = 0;
};

/// The settings that have a name.
class GameSettingsHelper : public GameSettingRows {
public:
#define KIND_bool bool
#define KIND_int std::int32_t
#define KIND_uint std::uint32_t
#define KIND_long std::int64_t
#define KIND_ulong std::uint64_t
#define KIND_float float
#define KIND_text std::string
#define SETTING(kind, name, ...) static constexpr GameSetting<KIND_##kind> name{__VA_ARGS__};
#define CACHED(kind, name, ...) static inline constinit GameSettingCache<KIND_##kind> name{__VA_ARGS__};
#include "core/settings/game_settings.def"
#undef SETTING
#undef CACHED
#undef KIND_bool
#undef KIND_int
#undef KIND_uint
#undef KIND_long
#undef KIND_ulong
#undef KIND_float
#undef KIND_text

    // Depends on the cache mode that the player chose.
    static std::uint64_t EffectCacheTime(int optionIndex);
    static std::uint64_t EffectCacheAddTime(int optionIndex);
    static std::uint64_t EffectCacheAddTimeLimit(int optionIndex);
    static int GetGlimraCacheSize(int optionIndex);

    // Chat. Shortcuts and categories are counted from 1.
    static std::string ChatInitialShortcutMessage(int index);
    static std::string ChatInitialCategoryName(int index);
    static std::vector<enum_chattype::type> ChatInitialCategoryFilter(int index);
    static std::vector<enum_chattype::type> ChatInitialFixedFilter(int index);
    static std::vector<int> ChatCategoryActive();
    static std::vector<int> ChatCategoryActiveFixed();
    static std::vector<int> ChatCategoryShowBadge();
    static std::vector<int> ChatCategoryNameFixed();
    static std::vector<enum_chattype::type> ChatCategoryFilterUsedTypes();
    /// Returns 0 when this type of chat has no limit of its own.
    static int ChatLogLimit(enum_chattype::type type);
    static int ChatCoolTime(enum_chattype::type type);

    static std::vector<int> AutoSkillButtonEffectSetBattleId();
    static std::vector<int> ExitButtonEffectSetBattleId();
    static std::vector<std::uint64_t> GetTutorialStoryQuestCodeList();
    static std::vector<std::uint64_t> GetEquipmentSynthesisSpecialCurrencyArray();
    /// The sprite for a quest on the field map or over a character, which may be specific to its season. State: 0 open,
    /// 1 received, 2 its reward can be collected.
    static std::string GetSeasonEventQuestIconName(std::uint32_t eventId, int questStateFlag,
        const std::string& defaultBlank, const std::string& defaultRecieved, const std::string& defaultBounty);
    static bool IsDuelTornamentOpen(DateTime checktime);
    /// The lowest score for a rating such as "BEST". Without a row every score reaches it.
    static float GetBenchmarkScoreKey(std::string_view result);
    static float BenchmarkBestScore() { return GetBenchmarkScoreKey("BEST"); }
    static float BenchmarkGoodScore() { return GetBenchmarkScoreKey("GOOD"); }
    static float BenchmarkNormalScore() { return GetBenchmarkScoreKey("NORMAL"); }
    static float BenchmarkBadScore() { return GetBenchmarkScoreKey("BAD"); }
    static constexpr int FieldPartyMaxMembersInEnigma = 5;
};

} // namespace yondel
