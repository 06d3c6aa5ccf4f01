/*
 * Works out the badges of the characters: new, better equipped, evolvable, ready for a limit
 * break, and with stories or campaigns waiting. The answers are computed from the owned characters
 * at each call, with the seen base codes kept in GameConfig. The Has methods stop at the first
 * match while the Count methods go through all characters. CheckCharacter and CheckCharacters
 * extend the seen set and then raise OnUpdateNewCharacters. The campaign list is the exception to
 * computing on demand: UpdateCampaignTarget has to fill it before IsCharacterCampaignTarget can
 * find anything.
 */
#include "core/settings/game_config.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/story_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "menus/campaigns/campaign_model.h"
#include "story/chapters/story_model.h"

#include <ranges>

namespace yondel {
namespace {

auto& SeenCharacters() { return Config::GetGameConfig().CheckedCharacters; }

// Hands out references to the characters behind the dictionary's pointers, without copying them,
// so the inventory must not change while the result is being walked.
auto Owned()
{
    return ItemInventoryModel::Get().CharacterInventoryInfoDic() |
           std::views::transform([](const auto& entry) -> const CharacterInventoryInfo& { return *entry.second; });
}

template <class Test> int CountOwned(Test test) { return static_cast<int>(std::ranges::count_if(Owned(), test)); }

// A single sign is enough, for example one limit break with no experience, or one opened check
// point.
bool HasBeenUsed(const CharacterInventoryInfo& character)
{
    return character.Expericence != 0 || character.LimitBreakCount != 0 || character.IsChangedDefualtEquipItem() ||
           character.IsSkillLevelRisen() || character.IsOpenedEquipmentAnySlot() ||
           !character.OpenedCheckPointsDic.empty();
}

/// One entry for each tab of the character window: formation, stats, equipment, skills, level-up, evolution, limit
/// break.
constexpr CampaignType campaignOfTab[] = {CampaignType::None, CampaignType::None, CampaignType::RuneBoard,
    CampaignType::Skill, CampaignType::LevelUp, CampaignType::CharacterEvolution, CampaignType::CharacterLimitBreak};

} // namespace

int BadgeManager::NewCharactersCount() const
{
    if (IsReplay) return 0;
    // The set holds base codes, so two unseen characters with the same base code count as one.
    std::set<std::uint64_t> unseen;
    for (const auto& character : Owned())
        if (const auto code = character.BaseCharacterCode(); !ContainsCheckedCharacter(code)) unseen.insert(code);
    return static_cast<int>(unseen.size());
}

bool BadgeManager::HasNewCharacter() const
{
    // IsReplay is not consulted, so this can be true while NewCharactersCount gives 0. The same
    // holds for the evolvable and limit break pairs below.
    return std::ranges::any_of(
        Owned(), [&](const auto& one) { return !ContainsCheckedCharacter(one.BaseCharacterCode()); });
}

bool BadgeManager::ContainsCheckedCharacter(std::uint64_t baseCharacterCode) const
{
    return SeenCharacters().Contains(baseCharacterCode);
}

void BadgeManager::CheckCharacter(std::uint64_t baseCharacterCode)
{
    // Leaving early keeps a repeated call from storing the code and notifying the listeners again.
    if (ContainsCheckedCharacter(baseCharacterCode)) return;
    SeenCharacters().AddValue(baseCharacterCode);
    OnUpdateNewCharacters();
}

// The body of this template is visible only here, so the methods that use it have to stay in this
// source file.
template <class Test> void BadgeManager::CheckCharacters(Test isSeen)
{
    std::set<std::uint64_t> seen = SeenCharacters();
    for (const auto& character : Owned())
        if (isSeen(character)) seen.insert(character.BaseCharacterCode());
    // Codes are only ever added to the copy, so an equal size means that nothing changed and the
    // store can be skipped. The event is raised in either case.
    if (seen.size() != SeenCharacters().Value().size()) SeenCharacters() = std::move(seen);
    OnUpdateNewCharacters();
}

void BadgeManager::CheckAllCharacter()
{
    CheckCharacters([](const auto&) { return true; });
}

void BadgeManager::CheckUnnecessaryNewBadgeCharacter()
{
    // During a replay the count is 0, so nothing is marked as seen and no event goes out.
    if (NewCharactersCount() != 0) CheckCharacters(HasBeenUsed);
}

bool BadgeManager::HasUpperRankEquipment(const CharacterInventoryInfo& character, int slot) const
{
    if (IsReplay) return false;
    const auto place = static_cast<std::uint8_t>(slot);
    const auto others = ItemInventoryModel::Get().GetCharacterSelectableEquipment(character, place, true);
    if (others.empty()) return false;
    const auto worn = ItemInventoryModel::GetCharacterEquipedItem(character, place);
    // An empty slot gives false even if there is something to put in it. The comparison is strict:
    // with rarity 3 worn, another 3 is no improvement but a 4 is.
    return worn && std::ranges::any_of(others,
                       [&](const auto& other) { return OrEmpty(other->Data()).rarity > OrEmpty(worn->Data()).rarity; });
}

bool BadgeManager::HasUpperEquipmentCharacter() const
{
    // Slots 0 and 1 are the ones examined. During a replay the answer is false, since
    // HasUpperRankEquipment refuses then.
    return std::ranges::any_of(
        Owned(), [&](const auto& one) { return HasUpperRankEquipment(one, 0) || HasUpperRankEquipment(one, 1); });
}

bool BadgeManager::IsEvolvableCharacter(const CharacterInventoryInfo& character) const
{
    return ItemInventoryModel::Get().IsEvolvableCharacter(character.Serial);
}

bool BadgeManager::HasEvolvableCharacter() const
{
    return std::ranges::any_of(Owned(), [&](const auto& one) { return IsEvolvableCharacter(one); });
}

int BadgeManager::EvolvableCharacteCount() const
{
    return IsReplay ? 0 : CountOwned([&](const auto& one) { return IsEvolvableCharacter(one); });
}

// Needs a limit break row for the present state, enough anima, a level below the highest, and
// enough gold. With a row of cost 10 and gold 500 and no campaign, 10 anima and 500 gold suffice,
// while 9 or 499 do not.
bool BadgeManager::CanLimitBreak(const CharacterInventoryInfo& character) const
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const auto present = character.LimitBreakData();
    if (!present || inventory.GetAnimaCount(character.AnimaCode()) < present->cost) return false;
    // The present row already carries the highest level, so there is no next step to pay for,
    // however much the player owns.
    if (present->limitBreakLevel == OrEmpty(character.MaxLimitBreakData()).limitBreakLevel) return false;
    // The gold price is taken after the campaign rate for this character; the anima cost above is
    // used as it stands in the row.
    return inventory.GetGoldAmount() >= CampaignModel::Get().GetCapmaignRateAppliedValue(present->gold,
                                            CampaignType::CharacterLimitBreak,
                                            ILibraryData(character.Data()).LibraryCode);
}

bool BadgeManager::HasLimitBreakableCharacter() const
{
    return std::ranges::any_of(Owned(), [&](const auto& one) { return CanLimitBreak(one); });
}

int BadgeManager::LimitBreakableCharacterCount() const
{
    return IsReplay ? 0 : CountOwned([&](const auto& one) { return CanLimitBreak(one); });
}

int BadgeManager::ConvertAnimaToCharacterCount() const
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    // Counts the kinds of anima that can be converted, not the pieces, and takes no notice of
    // IsReplay.
    return static_cast<int>(std::ranges::count_if(inventory.AnimaInventoryDic(),
        [&](const auto& entry) { return inventory.CanConvertAnimaToCharacter(entry.second); }));
}

bool BadgeManager::HasCharacterStoryReward(std::uint64_t baseCharacterCode) const
{
    if (IsReplay) return false;
    const StoryModel& stories = StoryModel::Get();
    // A story counts between being cleared and having its reward received; before and after that
    // it gives no mark.
    return std::ranges::any_of(stories.GetStoriesByCharacterBaseCode(baseCharacterCode, StoryType::NORMAL),
        [&](const auto& story) { return story.IsCleared() && !stories.IsReceivedReward(story.Data); });
}

bool BadgeManager::HasNewCrossStory(std::uint64_t baseCharacterCode) const
{
    if (IsReplay) return false;
    return std::ranges::any_of(CharacterStoryTableHelper::GetCharacterStories(baseCharacterCode, StoryType::CROSS),
        [](const auto& story) { return !Config::GetGameConfig().CheckedCrossStories.Contains(story->code); });
}

void BadgeManager::UpdateCampaignTarget(int tab)
{
    // Stores the new tab and compares the previous one in a single step. currentTab starts out
    // empty, so the first call does its work even for tab 0.
    if (std::exchange(currentTab, tab) == tab) return;
    currentTabCampaignTargetList.clear();
    // Tabs outside 0 to 6 end up with an empty list, yet they have become the current tab, so
    // going back to a valid one looks its campaigns up again.
    if (tab < 0 || tab >= std::ssize(campaignOfTab)) return;
    for (const auto& campaign : CampaignModel::Get().GetNowDataList(campaignOfTab[tab]))
        currentTabCampaignTargetList.push_back(campaign->Value);
}

bool BadgeManager::IsCharacterCampaignTarget(std::uint64_t baseCharacterCode) const
{
    // A campaign with the target 0 applies to all characters, so a list of {0} gives true for
    // whichever code is asked.
    constexpr std::uint64_t everybody = 0;
    return std::ranges::any_of(currentTabCampaignTargetList,
        [&](std::uint64_t target) { return target == everybody || target == baseCharacterCode; });
}

} // namespace yondel
