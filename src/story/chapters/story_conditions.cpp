/*
 * Decides whether the conditions of stories and facility talks are met, and builds the texts that
 * describe them. A story condition is a type with a list of plain numbers, and the table `kinds`
 * says for each type how many numbers it needs, how to test them and which words go into its text.
 * KindOf finds the row and checks the length of the list, so the tests can index it directly.
 * Talks have fixed fields instead and are checked by IsAchievedCrossStoryStatus, which shares the
 * helpers for flags, heroes and equipment.
 */
#include "story/chapters/story_conditions.h"

#include "battle/formations/battle_formation_model.h"
#include "characters/character_inventory_info.h"
#include "core/game_time.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "story/chapters/story_model.h"
#include "story/quests/quest_model.h"
#include "ui/widget/ui_text_analysis.h"
#include "yondel/facilities/figures/npc_cast.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

namespace {

using Values = List<std::uint64_t>;
using Hero = Shared<CharacterInventoryInfo>;
using Stories = CharacterStoryTableHelper;
/// The words to insert into the condition's text; none if the quest, story or place is missing in the master data.
using Words = std::optional<std::pair<std::string, std::string>>;

// Keeps the lower 32 bits, as these master data codes are narrower than the values: 4294967301
// becomes 5.
std::uint32_t Low(std::uint64_t value) { return static_cast<std::uint32_t>(value); }
// Lets a stored value stand for a negative number: 18446744073709551615 becomes -1. Flags and
// levels are compared as signed numbers for this reason.
std::int64_t Signed(std::uint64_t value) { return static_cast<std::int64_t>(value); }
std::int64_t Flag(std::uint64_t category, std::uint64_t index)
{
    return UserFlagModel::GetCategory(category).GetValue(index);
}
Hero Owned(std::uint64_t baseCode) { return ItemInventoryModel::Get().GetCharacterFromBase(baseCode); }
// The hero must not be null, so callers test Owned first.
std::int64_t RarityOf(const Hero& hero) { return OrEmpty(hero->Data()).rarity; }
Row<WarpPointData> PlaceOf(Values values, std::size_t index)
{
    // The place is optional in some conditions, so a list that ends before `index` gives null,
    // just like a code without a row.
    return index < values.size() ? WarpPointTableHelper::Get(Low(values[index])) : nullptr;
}
bool IsQuestCleared(std::uint64_t code) { return QuestModel::IsClearedQuest(Low(code)); }
bool IsRewarded(std::uint64_t storyCode)
{
    return StoryModel::Get().IsReceivedReward(Stories::GetCharacterStory(storyCode));
}

/// Whether the hero has an item of at least this rarity in this hand.
bool HoldsAtLeast(const Hero& hero, std::uint64_t hand, std::int64_t rarity)
{
    // Hand 0 is the right one and hand 1 the left one. The second test keeps the index within the
    // equipment the hero really has.
    if (hand > 1 || hand >= hero->Equipments.size()) return false;
    const IYondelItemData item = ItemTableHelper::GetItemData(hero->Equipments[hand].itemcode);
    return item && item.Rarity >= rarity;
}

bool IsQuestOrdered(Values v)
{
    using namespace enum_quest_category;
    const auto held = QuestModel::Get().GetInfoByCategories({main_quest, story_quest, sub_quest});
    // A cleared quest counts as ordered too, so the condition doesn't lapse when the quest is
    // finished and no longer held.
    return IsQuestCleared(v[0]) || std::ranges::any_of(held, [&](const auto& quest) { return quest->Code() == v[0]; });
}

bool IsEventOn(Values v)
{
    const auto end = Calendar::Parse(std::to_string(v[4]), "yyyyMMddHHmm");
    // Tests a single bit of the flag: for a flag of 10, binary 1010, bit 3 passes and bit 2 fails.
    // The remainder keeps the shift below 64, since a wider one is undefined. An end time that
    // can't be parsed counts as not running.
    return end && (static_cast<std::uint64_t>(Flag(v[0], v[1])) >> v[2] % 64 & 1) != 0 &&
           UnixTime::ConvertJapanTime(*end) >= GameTime::DateTimeNow();
}

bool HasTeamOfRarity(Values v)
{
    const auto* team = BattleFormationModel::Get().GetActiveFormationTeam();
    return team && team->HasRarity(static_cast<int>(v[0]), static_cast<int>(v[1]));
}

bool HasFacility(Values v)
{
    auto levels = YondelFacilityInstallModel::Get().InstalledEffectTypeLevel();
    // One facility with this effect is enough: levels 2 and 5 pass for a wanted level of 4, levels
    // 2 and 3 don't.
    return std::ranges::any_of(
        levels[static_cast<FacilityEffect>(v[0])], [&](int level) { return level >= Signed(v[1]); });
}

bool IsInArea(Values v) { return PlaceOf(v, 0) && PlaceOf(v, 0)->worldAreaCode == UserInfoModel::Get().MasterAreaCode; }

Words QuestWords(Values v)
{
    const auto quest = QuestTableHelper::GetQuest(Low(v[0]));
    // A missing place only leaves its word empty, while a missing quest leaves the condition
    // without words.
    return quest ? Words({QuestTexts::Name(*quest), std::string(OrEmpty(PlaceOf(v, 1)).name)}) : std::nullopt;
}

Words StoryWords(Values v)
{
    const auto story = Stories::GetCharacterStory(v[0]);
    const auto hero = story ? CharacterTableHelper::GetBaseCharacterData(story->baseCharacterCode) : nullptr;
    return hero ? Words({std::string(hero->name), UITextAnalysis::Analysis(story->title)}) : std::nullopt;
}

Words NumberWords(Values v) { return Words({std::to_string(v[0]), std::to_string(v[1])}); }

Words FacilityWords(Values v)
{
    return Words({std::string(YondelFacilityTableHelper::GetNameByType(static_cast<FacilityEffect>(v[0]))),
        std::to_string(v[1])});
}

Words PlaceWords(Values v)
{
    return PlaceOf(v, 0) ? Words({std::string(PlaceOf(v, 0)->name), std::string()}) : std::nullopt;
}

// One type of condition. `valueCount` must cover every index that `holds` and `words` read
// directly; values read through PlaceOf may be absent.
struct Kind {
    CharacterStoryCondition type;
    std::size_t valueCount;
    bool (*holds)(Values);
    Words (*words)(Values) = nullptr; // none: the row has a text of its own
};

using enum CharacterStoryCondition;
// A type without a row here is never achieved. ACHIEVED_FLAG includes both bounds: with 1 and 3 as
// its last two values, a flag of 3 passes and 4 fails. The conditions on a hero test ownership
// first, because the rest reads the hero.
constexpr Kind kinds[] = {
    {ACHIEVED_QUEST, 1, [](Values v) { return IsQuestCleared(v[0]); }, QuestWords},
    {ACHIEVED_STORY, 1, [](Values v) { return StoryModel::Get().IsCleardStory(v[0]); }, StoryWords},
    {ACHIEVED_FLAG, 4, [](Values v) { return Signed(v[2]) <= Flag(v[0], v[1]) && Flag(v[0], v[1]) <= Signed(v[3]); }},
    {ACHIEVED_CROSS_STORY, 1, [](Values v) { return IsRewarded(v[0]); }, StoryWords},
    {ORDERED_QUEST, 1, IsQuestOrdered, QuestWords},
    {IS_EVENT, 5, IsEventOn},
    {CHARACTER_RARITY, 2, HasTeamOfRarity, NumberWords},
    {CHARACTER_CHARA_RARITY, 2, [](Values v) { return Owned(v[0]) && RarityOf(Owned(v[0])) >= Signed(v[1]); }},
    {CHARACTER_CHARA_LEVEL, 2, [](Values v) { return Owned(v[0]) && Owned(v[0])->Level >= v[1]; }},
    {CHARACTER_CHARA_EQUIPMENT, 3,
        [](Values v) { return Owned(v[0]) && HoldsAtLeast(Owned(v[0]), v[1], Signed(v[2])); }},
    {YONDEL_FACILITY, 2, HasFacility, FacilityWords},
    {IN_AREA, 1, IsInArea, PlaceWords},
    {FREE, 0, [](Values) { return true; }},
};

// Gives null for a list that is too short as well as for an unknown type, so callers handle both
// alike.
const Kind* KindOf(const CharacterStoryConditionData& condition)
{
    const Kind* kind = std::ranges::find(kinds, condition.conditionType, &Kind::type);
    return kind != std::end(kinds) && condition.conditionValues.size() >= kind->valueCount ? kind : nullptr;
}

std::string KeyOf(std::string_view start, const CharacterStoryConditionData& condition)
{
    return std::string(start) + std::to_string(static_cast<int>(condition.conditionType));
}

bool Matches(Row<YondelFacilityTalkData::FlagSet> flag)
{
    // No flag means no demand.
    return !flag || IsFlagMatched(Flag(flag->category, flag->index), flag->aboveValue, flag->belowValue);
}

// The hero must be owned even if there is no condition, in which case the minimums come from an
// empty row.
bool IsCharacterStatusOk(std::uint64_t baseCode, Row<YondelFacilityTalkData::CharacterCondition> condition)
{
    const Hero hero = Owned(baseCode);
    const auto& least = OrEmpty(condition);
    return hero && RarityOf(hero) >= least.rarity && hero->Level >= least.level &&
           (least.equipRightRarity == 0 || HoldsAtLeast(hero, 0, least.equipRightRarity)) &&
           (least.equipLeftRarity == 0 || HoldsAtLeast(hero, 1, least.equipLeftRarity));
}

} // namespace

bool StoryConditions::GetAchievedStatus(const CharacterStoryConditionData& condition)
{
    const Kind* kind = KindOf(condition);
    return kind && kind->holds(condition.conditionValues);
}

std::string StoryConditions::Title(const CharacterStoryConditionData& condition)
{
    return TextOf(KeyOf("DIC_STORY_CONDITION_TYPE_TITLE_", condition));
}

// Falls back to the row's own text if the type has no words, is unknown or has too few values. If
// the words can't be found in the master data, the text is empty.
std::string StoryConditions::Text(const CharacterStoryConditionData& condition)
{
    const Kind* kind = KindOf(condition);
    if (!kind || !kind->words) return std::string(condition.conditionString);
    const Words words = kind->words(condition.conditionValues);
    return words ? TextOf(KeyOf("DIC_STORY_CONDITION_TYPE_DESCRIPTION_", condition), words->first, words->second) : "";
}

// Stricter than Text: it leaves out conditions with a text of their own, ordered quests, and
// cleared quests without a known place. A cleared quest with the quest's code as its only value
// has a Text, but no ListText.
std::string StoryConditions::ListText(const CharacterStoryConditionData& condition)
{
    const Kind* kind = KindOf(condition);
    if (!kind || !kind->words || kind->type == ORDERED_QUEST) return "";
    return kind->type == ACHIEVED_QUEST && !PlaceOf(condition.conditionValues, 1) ? "" : Text(condition);
}

bool StoryConditions::IsAchievedCrossStoryStatus(const YondelFacilityTalkData& talk)
{
    const auto story = Stories::GetCharacterStory(talk.storyTableCode);
    const auto isThere = [](const YondelFacilityTalkData::SubCharacter& other) {
        // A sub character with code 0 is an empty slot, but its flag still has to match.
        return Matches(other.flag) &&
               (other.characterBaseCode == 0 || IsCharacterStatusOk(other.characterBaseCode, other.characterCondition));
    };
    return story && Matches(talk.baseFlag) && Matches(talk.sinarioFlag) &&
           IsCharacterStatusOk(story->baseCharacterCode, talk.baseCharacterCondition) &&
           std::ranges::all_of(talk.subCharacters, isThere) &&
           std::ranges::all_of(
               talk.clearedQuests, [](std::uint32_t code) { return code == 0 || IsQuestCleared(code); }) &&
           std::ranges::all_of(
               talk.clearedCrossStories, [](std::uint64_t code) { return code == 0 || IsRewarded(code); });
}

// The start hour is included and the end hour isn't. If the start isn't before the end, the span
// runs past midnight: from 22 to 5, the hours 23 and 4 pass and 5 doesn't. Equal hours, such as 6
// and 6, allow the whole day.
bool StoryConditions::CanAchieveByHour(std::uint32_t start, std::uint32_t end, std::uint32_t hour)
{
    return start < end ? start <= hour && hour < end : hour >= start || hour < end;
}

// Returns the first quest of the episode that the player holds, in the order of the table, or
// null. Unless `isAnyKind` is set, quests outside the story category are passed over.
Shared<QuestInfo> HeldStoryQuestOf(const CharacterStoryData& episode, bool isAnyKind)
{
    for (const std::uint32_t code : CharacterStoryActiveQuestTableHelper::GetQuestCodeListByStoryCode(episode.code))
        if (const auto quest = QuestModel::Get().GetQuestInfo(code);
            quest && (isAnyKind || quest->Category() == enum_quest_category::story_quest))
            return quest;
    return nullptr;
}

bool HasRegulation(const CharacterStoryData& episode)
{
    // An id of 0 is an empty slot, so a list of zeros counts as no regulation.
    return std::ranges::any_of(episode.regulationIdList, [](std::uint64_t id) { return id != 0; });
}

} // namespace yondel
