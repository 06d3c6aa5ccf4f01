/*
 * Chooses the characters that stand on the floors, and answers whether their events, talks and
 * stories are due. Choose fills one NpcCast in a fixed order, first an event's character, then a
 * quest's, then ordinary heroes, and the later steps look at the members already there to avoid
 * showing someone twice. The flag values that made events due are kept in the cast, so that
 * HasFlagChanged can later tell whether the choice is out of date. The flag and talk checks at the
 * end hold no state and also serve the talks.
 */
#include "yondel/facilities/figures/npc_cast.h"

#include "characters/character_inventory_info.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "masterdata/helpers/yondel_facility_talk_table_helper.h"
#include "modes/buffs/daily_buff_model.h"
#include "player/user_flag_model.h"
#include "story/chapters/story_model.h"
#include "story/quests/quest_model.h"

namespace yondel {

namespace {

using Characters = std::vector<Row<CharacterData>>;

std::int64_t FlagValue(std::uint64_t category, std::uint64_t index)
{
    return UserFlagModel::GetCategory(category).GetValue(index);
}

// A missing flag is no condition, so it matches.
bool Matches(Row<YondelFacilityTalkData::FlagSet> flag)
{
    return !flag || IsFlagMatched(FlagValue(flag->category, flag->index), flag->aboveValue, flag->belowValue);
}

// A quest that QuestModel doesn't know, or one of another category, counts as not accepted.
bool IsStoryQuestAccepted(std::uint32_t code)
{
    using namespace enum_quest_category;
    const auto quest = QuestModel::Get().GetQuestInfo(code);
    return quest &&
           (quest->Category() == main_quest || quest->Category() == story_quest || quest->Category() == sub_quest);
}

template <class Codes> bool Lists(const Codes& codes, const CharacterData& character)
{
    return std::ranges::count(codes, character.baseCharacterCode) > 0;
}

// An originalBaseCode of 0 means no common origin, so two characters that both have 0 are not
// twins.
bool AreTwins(const CharacterData& a, const CharacterData& b)
{
    return a.originalBaseCode != 0 && a.originalBaseCode == b.originalBaseCode;
}

// Compares base codes rather than rows, so another row with the same base code counts as shown
// too.
bool Shows(const NpcCast& cast, const CharacterData& character)
{
    return std::ranges::any_of(cast.members, [&](const NpcCast::Member& member) {
        return member.character->baseCharacterCode == character.baseCharacterCode;
    });
}

// Items without character data are left out, so the callers can dereference each entry unchecked.
Characters Heroes()
{
    Characters heroes;
    for (const auto& [serial, owned] : ItemInventoryModel::Get().CharacterInventoryInfoDic())
        if (!owned->IsMonster() && !owned->IsMercenary() && owned->Data()) heroes.push_back(owned->Data());
    return heroes;
}

void ChooseEventCharacter(NpcCast& cast)
{
    ForEach(Master().YondelEventCharaTable, [&](const YondelEventCharaData& event) {
        const std::int64_t value = FlagValue(event.flagCategory, event.flagIndex);
        // Both limits are taken literally: with limits 2 and 0, a value of 3 is turned away
        // because 3 > 0.
        if (value < event.flagAboveValue || value > event.flagBelowValue) return;
        // Stored before the character is looked up, so a due event without a character is watched
        // by HasFlagChanged as well.
        cast.npcFlagCacheList.push_back({event.flagCategory, event.flagIndex, value});
        const auto person = PersonTableHelper::GetFirstBySeries(event.baseCharacterSeries);
        const auto character = person ? CharacterTableHelper::GetCharacterData(person->characterCode) : nullptr;
        if (!character) return;
        cast.eventCharaBaseSerieslist.push_back(event.baseCharacterSeries);
        // Only the first due event with a character gets a place; the others remain in the series
        // list, from which a talk can be chosen.
        if (cast.members.empty()) cast.members.push_back({character, NpcType::EventNpc, &event});
    });
}

/// Adds the first character that a quest leads to, and returns all of them.
Characters ChooseQuestCharacter(NpcCast& cast, const Characters& heroes)
{
    Characters wanted;
    for (const auto& quest : QuestModel::Get().InfoDict()) {
        if (quest->ClearType() != quest_clear_type::character_drama) continue;
        const auto talk = YondelFacilityTalkTableHelper::GetYondelFacilityTalkData(
            static_cast<std::uint32_t>(quest->QuestData->clearParam2));
        if (!talk || !IsValidTalkData(*talk)) continue;
        // A series can have several persons, and a hero fits if his code belongs to one of them.
        const auto persons = All(Master().PersonTable, Is(&PersonTableData::series, talk->baseCharacterSeries));
        const auto hero = std::ranges::find_if(heroes, [&](Row<CharacterData> one) {
            const auto isHero = [&](Row<PersonTableData> person) { return person->characterCode == one->code; };
            // No quest character is added until the loop ends, so this excludes just the event's
            // character, and two quests may find the same hero.
            return !Shows(cast, *one) && std::ranges::any_of(persons, isHero);
        });
        if (hero == heroes.end()) continue;
        cast.questCharaTalkList.push_back(talk);
        wanted.push_back(*hero);
    }
    // One hero is shown, but all are returned so that ChooseHeroes doesn't place the others as
    // ordinary characters.
    if (!wanted.empty()) cast.members.push_back({wanted.front(), NpcType::QuestNpc});
    return wanted;
}

/// Whether the player can still get anima from heroes.
bool GivesAnima(const Characters& heroes, const std::vector<std::uint64_t>& acquired)
{
    // Monsters among the acquired codes don't use up the heroes' limit. If the two settings were 3
    // and 2, the limit would be 5: with 4 heroes acquired, anima is left if some owned hero isn't
    // among them, with 5 none is. With none acquired the answer is true whatever the limit.
    const auto count = static_cast<std::uint64_t>(std::ranges::count_if(acquired, std::not_fn(IsMonsterCode)));
    const std::uint64_t limit = std::uint64_t{GameSettingsHelper::YondelFacilityNpcAnimaCount.Value()} +
                                GameSettingsHelper::YondelFacilityHeroFavoriteAnimaCount.Value();
    return count == 0 ||
           (count < limit &&
               std::ranges::any_of(heroes, [&](Row<CharacterData> hero) { return !Lists(acquired, *hero); }));
}

void ChooseHeroes(
    NpcCast& cast, const Characters& heroes, const Characters& ofQuests, const std::vector<std::uint64_t>& acquired)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const bool givesAnima = GivesAnima(heroes, acquired);
    const auto isTapped = [&](const auto& codes, const CharacterData& hero) {
        return givesAnima && codes && Lists(*codes, hero);
    };
    const auto hasTwin = [&](const CharacterData& hero) {
        return std::ranges::any_of(
            cast.members, [&](const NpcCast::Member& shown) { return AreTwins(hero, *shown.character); });
    };

    // Sorted in descending order, so an earlier true outweighs everything after it: (false, true,
    // false, false, 0.1) comes before (false, false, true, true, 0.9). The random number shuffles
    // heroes of equal standing, and a multimap keeps both if even that is equal.
    std::multimap<std::tuple<bool, bool, bool, bool, float>, Row<CharacterData>, std::greater<>> ranked;
    for (const Row<CharacterData> hero : heroes) {
        const auto isThisHero = [&](Row<CharacterData> other) { return other == hero || AreTwins(*hero, *other); };
        // Heroes whose bonus was collected are passed over only while others can still give anima;
        // after that they may appear again.
        if ((givesAnima && Lists(acquired, *hero)) || Shows(cast, *hero) || std::ranges::any_of(ofQuests, isThisHero))
            continue;
        ranked.emplace(std::tuple(HasCrossStoryNow(*hero), HasAnniversaryEvent(*hero),
                           isTapped(inventory.HeroTapAvailableFavoriteBasecodes, *hero),
                           isTapped(inventory.HeroTapAvailableBasecodes, *hero), UIUtility::Random(0.0f, 1.0f)),
            hero);
    }
    // Counted from the members so far: with an event's character but no quest's, the cast is full
    // at 1 + 3 = 4.
    const std::size_t full = cast.members.size() + NpcCast::NUM_OF_NORMAL_CHARACTER;
    // hasTwin sees the members as they are added, so of two twins the one ranked higher gets the
    // place.
    for (const auto& [rank, hero] : ranked)
        if (cast.members.size() < full && !hasTwin(*hero)) cast.members.push_back({hero});
}

} // namespace

NpcCast NpcCast::Choose(const std::vector<std::uint64_t>& acquired)
{
    NpcCast cast;
    const Characters heroes = Heroes();
    ChooseEventCharacter(cast);
    // The quest's character is added while the arguments are evaluated, hence before ChooseHeroes
    // counts the members.
    ChooseHeroes(cast, heroes, ChooseQuestCharacter(cast, heroes), acquired);
    return cast;
}

// Compares just the flags of events that were due at the time of the choice; if there were none,
// the answer is false.
bool NpcCast::HasFlagChanged() const
{
    return std::ranges::any_of(npcFlagCacheList,
        [](const NpcFlagCache& flag) { return FlagValue(flag.flagCategory, flag.flagIndex) != flag.flagValue; });
}

bool NpcCast::IsAnyEventDue()
{
    return Any(Master().YondelEventCharaTable, [](const YondelEventCharaData& event) {
        return IsFlagMatched(
            FlagValue(event.flagCategory, event.flagIndex), event.flagAboveValue, event.flagBelowValue);
    });
}

// A value of 12 matches the limits 10 and 0, but not 10 and 11. Both limits are inclusive.
bool IsFlagMatched(std::int64_t value, std::int64_t aboveValue, std::int64_t belowValue)
{
    return (aboveValue == 0 || value >= aboveValue) && (belowValue == 0 || value <= belowValue);
}

bool IsValidTalkData(const YondelFacilityTalkData& talk)
{
    // A code of 0 in orderedQuests is an empty slot and doesn't block the talk.
    return !CharacterStoryTableHelper::IsCrossStory(talk.storyTableCode) && Matches(talk.baseFlag) &&
           std::ranges::all_of(
               talk.orderedQuests, [](std::uint32_t code) { return code == 0 || IsStoryQuestAccepted(code); }) &&
           std::ranges::all_of(talk.subCharacters, Matches, &YondelFacilityTalkData::SubCharacter::flag) &&
           Matches(talk.sinarioFlag);
}

std::uint32_t SeriesOf(const CharacterData& character) { return OrEmpty(character.personData).series; }
bool IsMonsterCode(std::uint64_t code) { return DataUtility::ToCodeToken(code) == enum_item_code_token::monster; }

bool HasCrossStoryNow(const CharacterData& character)
{
    StoryModel& stories = StoryModel::Get();
    return stories.HasAchievableCrossStory(SeriesOf(character)) && stories.CrossStoryTimeCheck(SeriesOf(character));
}

bool HasAnniversaryEvent(const CharacterData& character)
{
    return DailyBuffModel::Get().CheckCanAnniversaryTapEvent(static_cast<std::uint32_t>(character.baseCharacterCode));
}

} // namespace yondel
