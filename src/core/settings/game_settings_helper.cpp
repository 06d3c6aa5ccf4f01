/*
 * Looks up game settings by key in a replaceable source and turns their texts into numbers, lists,
 * dates and sprite names. Lookups pass through ReadParams, which gives none when there is no
 * source or no row; Read then uses the default, while TryRead passes the absence on. Numbered
 * settings get their key from a prefix and an index, and chat limits come from a table of cached
 * settings. A new source does not refresh values that are already cached: that takes a call of
 * ClearCache.
 */
#include "core/settings/game_settings_helper.h"

#include "core/game_time.h"
#include "core/text/string_parse_helper.h"

#include "engine/text.h"

#include <limits>

namespace yondel {
namespace {

std::string Numbered(const char* prefix, int number) { return prefix + std::to_string(number); }

// Numbers without a named chat type are kept as they are, which is valid because the enum has a
// fixed underlying type. Users of the result must expect such values.
std::vector<enum_chattype::type> ChatTypes(const std::vector<int>& numbers)
{
    std::vector<enum_chattype::type> types;
    for (const int number : numbers) types.push_back(static_cast<enum_chattype::type>(number));
    return types;
}

// Created at first use and never destroyed, so settings can be read during static initialization
// and shutdown, whatever the order of other static objects.
std::function<GameSettingRows::Row(std::string_view)>& Source()
{
    static std::function<GameSettingRows::Row(std::string_view)>& source =
        *new std::function<GameSettingRows::Row(std::string_view)>;
    return source;
}

// Holds pointers to the cached settings, not their values, so the table can be constant while the
// limits are read at use. A null pointer means that the chat type has no such limit.
struct ChatLimits {
    GameSettingCache<std::int32_t>* logLimit;
    GameSettingCache<std::int32_t>* coolTime;
};
using G = GameSettingsHelper;
// The limits in the order of enum_chattype, whose names stand beside the rows.
constexpr ChatLimits chatLimits[] = {
    {&G::ChatWorldLogLimit, &G::ChatCoolTimeWorld},           // shut
    {&G::ChatSystemLogLimit, nullptr},                        // system
    {&G::ChatBattleLogLimit, &G::ChatCoolTimeBattle},         // battle
    {&G::ChatRaidBattleLogLimit, &G::ChatCoolTimeRaidBattle}, // raidbattle
    {&G::ChatNpcLogLimit, nullptr},                           // npc
    {&G::ChatNewsLogLimit, nullptr},                          // news
    {&G::ChatNormalLogLimit, &G::ChatCoolTimeNormal},         // normal
    {&G::ChatGuildLogLimit, &G::ChatCoolTimeGuild},           // guild
    {&G::ChatPartyLogLimit, &G::ChatCoolTimeParty},           // party
    {&G::ChatWisperLogLimit, &G::ChatCoolTimeWisper},         // wisper
    {&G::ChatErrorLogLimit, nullptr},                         // error
    {&G::ChatWarningLogLimit, nullptr},                       // warning
    {&G::ChatBattleSystemLogLimit, nullptr},                  // battle_log
    {nullptr, nullptr},                                       // recruitment
    {&G::ChatWarGroupLogLimit, &G::ChatCoolTimeWarGroup},     // wargroup
};

// Picks the row by chat type and the column by the member pointer: type 9 with coolTime reads
// ChatCoolTimeWisper. A new chat type needs its row at the matching position.
int ChatLimit(enum_chattype::type type, GameSettingCache<std::int32_t>* ChatLimits::* kind)
{
    // A negative type becomes a huge unsigned number, so the single comparison below rejects both
    // -1 and 15.
    const auto number = static_cast<std::size_t>(type);
    GameSettingCache<std::int32_t>* limit = number < std::size(chatLimits) ? chatLimits[number].*kind : nullptr;
    return limit ? limit->Value() : 0;
}

/// Dates in the master data are in Japan's time.
std::optional<DateTime> Instant(const std::string& text)
{
    // A text that is no date gives none, which IsDuelTornamentOpen treats as closed.
    const auto date = StringParseHelper::Read_CSVDateTime(text);
    return date ? std::optional(UnixTime::ConvertJapanTime(*date)) : std::nullopt;
}

} // namespace

void GameSettingRows::SetSource(std::function<Row(std::string_view key)> newSource) { Source() = std::move(newSource); }
// SetSource(nullptr) leaves an empty function, which counts as not loaded.
bool GameSettingRows::IsLoaded() { return static_cast<bool>(Source()); }
GameSettingRows::Row GameSettingRows::ReadParams(std::string_view key)
{
    // Calling an empty std::function would throw, so the check has to come first.
    return IsLoaded() ? Source()(key) : std::nullopt;
}

// The default stands in for a missing row only. A row that is too short is an error: with the
// single text "1", parameter 1 throws OutOfRange even if there is a default.
std::string GameSettingRows::Read(std::string_view key, std::size_t paramIndex, std::string_view defaultValue)
{
    const auto row = ReadParams(key);
    if (!row) return std::string(defaultValue);
    // Copied, so the result stays valid after the master data are unloaded.
    if (paramIndex < row->size()) return std::string((*row)[paramIndex]);
    throw Error(ErrorKind::OutOfRange, Format("game setting {0} has no parameter {1}", key, paramIndex));
}

std::optional<std::string> GameSettingRows::TryRead(std::string_view key, std::size_t paramIndex)
{
    const auto row = ReadParams(key);
    return row && paramIndex < row->size() ? std::optional(std::string((*row)[paramIndex])) : std::nullopt;
}

void GameSettingRows::FailToParse(const std::string& text, std::string_view key)
{
    // Tells a whole number that its type can't hold from a text that is no such number:
    // "99999999999" for a 32-bit setting is an Overflow, while "1.5" for an integer is a Format
    // error because of its point.
    const bool isWhole = text.find_first_not_of("+-0123456789 ") == text.npos && Parse<double>(text);
    throw Error(isWhole ? ErrorKind::Overflow : ErrorKind::Format,
        Format("game setting {0}: '{1}' is not a number of its type", key, text));
}

std::vector<int> GameSettingRows::StrToIntArray(std::string_view text)
{
    std::vector<int> numbers;
    // An empty text is an empty list, so a missing list setting is harmless. An empty piece within
    // a list, as in "1||3", makes Convert throw.
    if (text.empty()) return numbers;
    // The whole list is passed in place of a key, so the error message shows the list together
    // with the bad piece.
    for (const std::string_view piece : Split(text, "|"))
        numbers.push_back(Convert<std::int32_t>(std::string(piece), text));
    return numbers;
}

// Option 2 reads EFFECT_CACHE_TIME_2. The default is a text as well and goes through the same
// parsing as a row.
std::uint64_t GameSettingsHelper::EffectCacheTime(int optionIndex)
{
    return Read_Num<std::uint64_t>(Numbered("EFFECT_CACHE_TIME_", optionIndex), 0, "40");
}
std::uint64_t GameSettingsHelper::EffectCacheAddTime(int optionIndex)
{
    return Read_Num<std::uint64_t>(Numbered("EFFECT_CACHE_ADD_TIME_", optionIndex), 0, "10");
}
std::uint64_t GameSettingsHelper::EffectCacheAddTimeLimit(int optionIndex)
{
    return Read_Num<std::uint64_t>(Numbered("EFFECT_CACHE_ADD_TIME_LIMIT_", optionIndex), 0, "60");
}
int GameSettingsHelper::GetGlimraCacheSize(int optionIndex)
{
    return Read_Num<std::int32_t>(Numbered("EFFECT_CACHE_MAX_SIZE_", optionIndex), 0, "150");
}

std::string GameSettingsHelper::ChatInitialShortcutMessage(int index)
{
    return Read(Numbered("CHAT_INITIAL_SHORTCUT_MESSAGE_", index), 0, "");
}
std::string GameSettingsHelper::ChatInitialCategoryName(int index)
{
    return Read(Numbered("CHAT_CATEGORY_NAME_", index), 0, "");
}
// The row holds the types' numbers, so "1|6" gives types 1 and 6. Without a row the list is empty.
std::vector<enum_chattype::type> GameSettingsHelper::ChatInitialCategoryFilter(int index)
{
    return ChatTypes(StrToIntArray(Read(Numbered("CHAT_CATEGORY_FILTER_DEFAULT_", index), 0, "")));
}
std::vector<enum_chattype::type> GameSettingsHelper::ChatInitialFixedFilter(int index)
{
    return ChatTypes(StrToIntArray(Read(Numbered("CHAT_CATEGORY_FILTER_FIXED_", index), 0, "")));
}
std::vector<int> GameSettingsHelper::ChatCategoryActive() { return StrToIntArray(Read("CHAT_CATEGORY_ACTIVE", 0, "")); }
std::vector<int> GameSettingsHelper::ChatCategoryActiveFixed()
{
    return StrToIntArray(Read("CHAT_CATEGORY_ACTIVE_FIXED", 0, ""));
}
std::vector<int> GameSettingsHelper::ChatCategoryShowBadge()
{
    return StrToIntArray(Read("CHAT_CATEGORY_SHOW_BADGE", 0, ""));
}
std::vector<int> GameSettingsHelper::ChatCategoryNameFixed()
{
    return StrToIntArray(Read("CHAT_CATEGORY_NAME_FIXED", 0, ""));
}
std::vector<enum_chattype::type> GameSettingsHelper::ChatCategoryFilterUsedTypes()
{
    return ChatTypes(StrToIntArray(Read("CHAT_CATEGORY_FILTER_USED_TYPES", 0, "")));
}
int GameSettingsHelper::ChatLogLimit(enum_chattype::type type) { return ChatLimit(type, &ChatLimits::logLimit); }
int GameSettingsHelper::ChatCoolTime(enum_chattype::type type) { return ChatLimit(type, &ChatLimits::coolTime); }

std::vector<int> GameSettingsHelper::AutoSkillButtonEffectSetBattleId()
{
    return StrToIntArray(Read("AUTO_SKILL_BUTTON_EFFECT_SET_BATTLE_ID", 0, ""));
}
std::vector<int> GameSettingsHelper::ExitButtonEffectSetBattleId()
{
    return StrToIntArray(Read("EXIT_BUTTON_EFFECT_SET_BATTLE_ID", 0, ""));
}

std::vector<std::uint64_t> GameSettingsHelper::GetTutorialStoryQuestCodeList()
{
    std::vector<std::uint64_t> codes;
    // The size of the list is also the next number to look up, so the codes must be numbered from
    // 0 without gaps: with rows 0, 1 and 3 the loop stops at 2 and returns two codes.
    while (const auto code = TryRead(Numbered("TUTORIAL_STORY_QUEST_CODE_", static_cast<int>(codes.size())), 0))
        codes.push_back(Convert<std::uint64_t>(*code, "TUTORIAL_STORY_QUEST_CODE"));
    return codes;
}

std::vector<std::uint64_t> GameSettingsHelper::GetEquipmentSynthesisSpecialCurrencyArray()
{
    std::vector<std::uint64_t> codes;
    // A missing row adds a 0 instead of ending the list, so each code stays at the position of its
    // number.
    for (int i = 0; i < EquipmentSynthesisSpecialCurrencyTypeCount; ++i)
        codes.push_back(Read_Num<std::uint64_t>(Numbered("EQUIPMENT_SYNTHESIS_SPECIAL_CURRENCY_CODE_", i), 0, "0"));
    return codes;
}

// The collectable state has an icon of its own only for an event: with eventId 0, state 2 gives
// defaultRecieved just as state 1 does.
std::string GameSettingsHelper::GetSeasonEventQuestIconName(std::uint32_t eventId, int questStateFlag,
    const std::string& defaultBlank, const std::string& defaultRecieved, const std::string& defaultBounty)
{
    const bool isBlank = questStateFlag == 0;
    if (eventId != 0) {
        if (questStateFlag == 2) return defaultBounty;
        // The event number is padded to two digits, so event 7 reads the key that ends in _07.
        const std::string key = Format("FIELD_MAP_ICON_SEASON_EVENT_QUEST_{0:d2}", eventId);
        const std::string blank = TryRead(key, 0).value_or("");
        const std::string ordering = TryRead(key, 1).value_or("");
        // A row counts only when it has both sprites, so a season's icon is never mixed with a
        // default one.
        if (!blank.empty() && !ordering.empty()) return isBlank ? blank : ordering;
    }
    return isBlank ? defaultBlank : defaultRecieved;
}

bool GameSettingsHelper::IsDuelTornamentOpen(DateTime checktime)
{
    const auto start = Instant(DuelTornamentStart);
    const auto end = Instant(DuelTornamentEnd);
    // The start belongs to the opening time and the end does not. The dates are dereferenced only
    // after both are known to exist.
    return start && end && *start <= checktime && checktime < *end;
}

float GameSettingsHelper::GetBenchmarkScoreKey(std::string_view result)
{
    const std::string score = Read(Format("BENCHMARK_ANDROID_{0}_SCORE", result), 0, "");
    // An unreadable score is treated like a missing one and doesn't throw. The lowest float is
    // needed here, as min() would be the smallest positive one.
    return Parse<float>(score).value_or(std::numeric_limits<float>::lowest());
}

} // namespace yondel
