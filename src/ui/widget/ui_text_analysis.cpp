/*
 * Replaces commands in texts with names and values from the master data, the user's flags and the
 * string table. TextAnalysis::Analysis hands the commands to a handler, by default
 * AnalysisCommand, which runs the first entry of `commands` with a matching prefix. Some entries
 * produce text that can hold further commands and send it through UITextAnalysis::Analysis again,
 * where a shared depth counter ends texts that refer to themselves. Labels join in through
 * UILabelAnalysis, which installs a function that rewrites their text.
 */
#include "ui/widget/ui_text_analysis.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/dates.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/lookup.h"
#include "player/surroundings.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"

#include "engine/text.h"

namespace yondel {

namespace {

using OptionalArgs = TextAnalysis::OptionalArgs;

std::string PlayerName(std::string_view name) { return TextAnalysis::CreateAddWord(name, "[FF0000]", true); }

// A missing row gives an empty name, so a command with an unknown code vanishes from the text
// instead of failing.
template <class T> std::string NameOf(Row<T> row) { return std::string(OrEmpty(row).name); }
/// The command's first argument as a number.
std::uint32_t Code(std::string_view word) { return TextAnalysis::ParseArgs_uint(word, 0); }

std::string AvatarName(std::string_view word, const OptionalArgs&)
{
    // The table sends everything that begins with "/avatar" here; other commands than this one go
    // back unchanged.
    if (!word.starts_with("/avatar_name")) return std::string(word);
    const std::int32_t species = TextAnalysis::ParseArgs_int(word, 0);
    // A name from Surroundings wins. Otherwise the name is put together from two texts: species 4
    // with the text "Elf " gives "Elf avatar". Without a species text the result is empty, not the
    // bare second word.
    if (const auto name = Surroundings::AvatarName(species)) return PlayerName(*name);
    const std::string kind = StringTableHelper::Get(Format("DIC_SPECIES_TYPE_{0}", species), false);
    return kind.empty() ? "" : kind + StringTableHelper::Get("DIC_CMN_AVATAR");
}

std::string InstanceDungeon(std::string_view word, const OptionalArgs& args)
{
    const UserFlagCategory& flags = UserFlagModel::GetCategory(GameSettingsHelper::FlagCurrentInstanceDungeonCategory);
    if (word.starts_with("/instance_dungeon_info")) {
        // Until this flag is set, a fixed text takes the place of the information.
        if (!UserFlagModel::GetCategory(UserFlagKey::CategoryGameSetting)
                .GetFlag(UserFlagKey::IndexGameSettingLoginbonusDungeonTicket))
            return StringTableHelper::Get("DIC_INSTANCE_DUNGEON_INFO_NOT_OPEN");
        const std::int64_t combination = flags.GetValue(GameSettingsHelper::FlagCurrentInstanceDungeonCombinationIndex);
        // Commands inside this text go straight to InstanceDungeon and not through the `commands`
        // table.
        return UITextAnalysis::Analysis(StringTableHelper::Get(Format("DIC_INSTANCE_DUNGEON_INFO_{0}", combination)),
            args, UITextAnalysis::AnalysisCommandInstanceDungeon);
    }
    // The second argument is not the dungeon's id but the index of a flag whose value is the id.
    const auto id = static_cast<std::uint32_t>(flags.GetValue(TextAnalysis::ParseArgs_ulong(word, 1)));
    const auto dungeon = First(Master().PartialData->InstanceDungeonTable, Is(&InstanceDungeonData::dungeonId, id));
    if (!dungeon) return "--";
    if (!word.starts_with("/instance_dungeon_region")) return NameOf(dungeon);
    // The region is reached through the dungeon's area. If the area is missing, an empty row
    // supplies the region code, so the lookup still runs.
    const std::uint32_t region = OrEmpty(Find(Master().WorldAreaTable, dungeon->areaCode)).mapRegionCode;
    return NameOf(Find(Master().MapRegionTable, region));
}

std::string Item(std::string_view word, const OptionalArgs&)
{
    // The item is looked up before the command is examined, so an unknown item gives an empty text
    // for every command that begins with "/item".
    const IYondelItemData item = ItemTableHelper::GetItemData(TextAnalysis::ParseArgs_ulong(word, 0), true);
    if (!item) return "";
    if (!word.starts_with("/item_name")) return std::string(word);
    return TextAnalysis::ItemDataToAnalysisItemName(item, true);
}

std::string Quest(std::string_view word, const OptionalArgs& args)
{
    std::uint32_t code = Code(word);
    if (code == 0) code = args.uintValue; // the quest that the text belongs to
    const Row<QuestData> quest = QuestTableHelper::GetQuest(code);
    if (!quest) return "";
    if (word.starts_with("/q_target_name")) {
        const std::string_view name = QuestDataExtensions::ClearParamName(quest);
        // The marking function is wanted only if the caller set boolValue, and it can be null even
        // then; the plain name is used in both cases.
        const auto mark = args.boolValue ? QuestDataExtensions::ToAnalysisNameFunc(quest) : nullptr;
        return mark ? mark(name) : std::string(name);
    }
    if (word.starts_with("/q_target_num")) {
        const auto count = QuestDataExtensions::ClearParamCount(quest);
        // A quest without a count gives an empty text, not "0".
        return count ? std::to_string(*count) : "";
    }
    if (word.starts_with("/q_area_name")) return NameOf(Find(Master().WorldAreaTable, quest->areaCode));
    if (word.starts_with("/q_report_name")) return NameOf(Find(Master().FieldNpcTable, quest->reportCode));
    return "";
}

/// "/str$KEY$3$Ada": {1} in the text of the key is 3, {2} is Ada.
std::string TextWithArguments(std::string_view word, const OptionalArgs&)
{
    const auto pieces = Split(word, "$");
    if (pieces.size() < 2) return "";
    // The values start at the key, which makes the key {0} and the first real argument {1}.
    const std::vector<FormatArgument> values(pieces.begin() + 1, pieces.end());
    // Formatting comes before expansion, so an argument can complete a command: with 5 as {2},
    // "</mob_name${2}>" becomes "</mob_name$5>" and then the mob's name.
    return UITextAnalysis::Analysis(FormatAll(StringTableHelper::Get(pieces[1], false), values.data(), values.size()));
}

/// "/special_weather_last_time$GROUP$FORMAT_KEY$ACTIVE_KEY$NONE_KEY$d:H": the time until the group's next weather.
std::string TimeUntilWeather(std::string_view word, const OptionalArgs&)
{
    const auto pieces = Split(word, "$");
    // The command itself is the first piece, so exactly five arguments are required. A wrong count
    // or a group that is not a number gives an empty text.
    const auto group = pieces.size() == 6 ? Parse<std::uint32_t>(pieces[1]) : std::nullopt;
    if (!group) return "";

    const DateTime now = GameTime::DateTimeNow();
    std::optional<TimeSpan> wait;
    for (const auto weather :
        All(Master().PartialData->SpecialWeatherTable, Is(&SpecialWeatherData::dramaGroupId, *group))) {
        const DateTime start = masterdata::InstantOf(weather->startTime);
        // A weather in progress settles the answer at once, whatever waits the other rows would
        // give.
        if (start < now && now < masterdata::InstantOf(weather->endTime)) return StringTableHelper::Get(pieces[3]);
        // The rows need not be in order of time, so the shortest wait is kept.
        if (now < start && (!wait || start - now < *wait)) wait = start - now;
    }
    if (!wait) return StringTableHelper::Get(pieces[4]);

    std::vector<FormatArgument> values;
    // The values follow the order of the letters: with "d:H" the days fill {0} and the hours {1}.
    // A wait of 1 day, 3 hours and 20 minutes gives 1 and 4. Other letters add no value.
    for (const std::string_view unit : Split(pieces[5], ":")) {
        // A capital letter also counts the unit that has begun.
        if (unit == "d" || unit == "D") values.emplace_back(wait->Days() + (unit == "D"));
        if (unit == "h" || unit == "H") values.emplace_back(wait->Hours() + (unit == "H"));
        if (unit == "m" || unit == "M") values.emplace_back(wait->Minutes() + (unit == "M"));
        if (unit == "s" || unit == "S") values.emplace_back(wait->Seconds() + (unit == "S"));
    }
    if (values.empty() || values.size() > 4) return "";
    return FormatAll(StringTableHelper::Get(pieces[2]), values.data(), values.size());
}

// Holds a plain function pointer, so the table can be constexpr; its lambdas must therefore
// capture nothing.
struct Command {
    std::string_view prefix;
    std::string (*expand)(std::string_view word, const OptionalArgs& args);
};
/// The first command whose prefix matches is used.
constexpr Command commands[] = {
    {"/avatar", AvatarName},
    {"/item", Item},
    {"/npc_name", [](auto word, auto&) { return NameOf(Find(Master().FieldNpcTable, Code(word))); }},
    {"/area_name", [](auto word, auto&) { return NameOf(Find(Master().WorldAreaTable, Code(word))); }},
    {"/mob_name", [](auto word, auto&) { return NameOf(Find(Master().MobTable, Code(word))); }},
    {"/character_name",
        [](auto word, auto&) { return NameOf(Find(Master().CharacterTable, TextAnalysis::ParseArgs_ulong(word, 0))); }},
    {"/user_name", [](auto, auto&) { return PlayerName(UserInfoModel::Get().Name); }},
    {"/instance_dungeon", InstanceDungeon},
    {"/q_", Quest},
    {"/str", TextWithArguments},
    {"/tower_name",
        [](auto word, auto&) { return NameOf(First(Master().TowerTable, Is(&TowerData::code, Code(word)))); }},
    {"/passive_skill_name", [](auto word, auto&) { return NameOf(Find(Master().PassiveSkillTable, Code(word))); }},
    {"/enigma_order",
        [](auto word, auto&) {
            // The title passes through Analysis once more, so commands in it are expanded too. A
            // missing order has an empty title.
            const auto order = First(Master().PartialData->EnigmaOrderTable, Is(&EnigmaOrderData::code, Code(word)));
            return UITextAnalysis::Analysis(OrEmpty(order).title);
        }},
    {"/fish_achievement",
        [](auto word, auto&) {
            return UITextAnalysis::Analysis(OrEmpty(Find(Master().PartialData->FishAchievementTable, Code(word))).name);
        }},
    {"/fish_area_achievement",
        [](auto, auto&) { return StringTableHelper::Get("DICFISHING_AREA_RECORD_FIXED_COMP_REWARD"); }},
    {"/special_weather_last_time", TimeUntilWeather},
};

} // namespace

std::string UITextAnalysis::Analysis(
    std::string_view text, const OptionalArgs& args, const TextAnalysis::CommandHandler& handler)
{
    // Limits the recursion: a text can refer to itself, also through other texts.
    constexpr int deepest = 8;
    // Counts the nested calls of this overload, whichever handler they use.
    static int depth = 0;
    // If LOOP is "a</str$LOOP>", then "</str$LOOP>" itself takes the first level and the levels 2
    // to 8 add an "a" each. The next call is refused here, which leaves "aaaaaaa".
    if (depth == deepest) return "";
    // Created only after the check above, so a refused call does not lower the counter.
    struct Level {
        Level() { ++depth; }
        ~Level() { --depth; } // also when a command throws
    } level;
    return TextAnalysis::Analysis(text, args, handler);
}

std::string UITextAnalysis::AnalysisCommand(std::string_view word, const OptionalArgs& args)
{
    for (const Command& command : commands)
        if (word.starts_with(command.prefix)) return command.expand(word, args);
    // The brackets are already gone here, so "</unknown$3>" is shown as "/unknown$3".
    return std::string(word);
}

std::string UITextAnalysis::AnalysisCommandInstanceDungeon(std::string_view word, const OptionalArgs& args)
{
    // There is no look at the table, so any word is treated as a command about instance dungeons.
    return InstanceDungeon(word, args);
}

std::string UITextAnalysis::LengthLimit(std::string_view text, int limit)
{
    // Testing for limits below 1 first also keeps negative numbers away from the unsigned cast.
    if (limit < 1 || Utf16Length(text) <= static_cast<std::size_t>(limit)) return std::string(text);
    // One unit is kept free for the ellipsis: "abcdef" with limit 4 becomes "abc…".
    return std::string(Utf16Cut(text, limit - 1)) + "…";
}

void UILabelAnalysis::Setup(UILabel* label)
{
    targetUILabel = label;
    // OnCreate does nothing while there is no label, so it is run again now that one is known.
    OnCreate();
}
void UILabelAnalysis::OnCreate()
{
    // The function is static, so the label keeps no pointer to this component.
    if (targetUILabel) targetUILabel->rewrite = &UILabelAnalysis::OnUILabelRequestChangeLabel;
}

} // namespace yondel
