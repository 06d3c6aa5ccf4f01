/*
 * Free functions without state of their own, in two groups. The first sets up widgets that the
 * caller passes in, skipping single ones that are null, and derives visibility from character
 * data, stories and badges. The second answers questions about characters or builds lists of their
 * forms from the game's models and master tables.
 */
#include "characters/character_display.h"

#include "battle/formations/battle_formation_model.h"
#include "characters/character_inventory_info.h"
#include "core/containers.h"
#include "field/scene/dummy_records.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "player/user_info_model.h"
#include "ui/widget/badge.h"
#include "ui/widgets.h"

namespace yondel {

void ShowStars(const std::vector<Ref<UISprite>>& stars, const Ref<UITable>& table, std::int64_t count)
{
    // The count keeps falling below 0, so it must stay signed. A count of 3 shows the first three
    // of five stars, 0 or less hides all, and a count above the number of stars shows all.
    for (const auto& star : stars) UIUtility::SetActive(star, count-- > 0);
    if (table) table->Reposition();
}

void ShowResistIcons(
    const std::vector<Ref<UIResistIcon>>& icons, const CharacterData& data, std::function<void(TableIcon&)> onClick)
{
    ShowResistIcons(
        icons, std::array{data.resistSlash, data.resistBlow, data.resistStab, data.resistMagic}, std::move(onClick));
}

// Hides all icons, then gives the next free one to each value that isn't 0. The values 0, 5, 0, 2
// put blow 5 in the first icon and magic 2 in the second. The index becomes the ResistType, so the
// order of `params` matters, and values beyond the last icon are dropped.
void ShowResistIcons(const std::vector<Ref<UIResistIcon>>& icons, const std::array<std::uint32_t, 4>& params,
    std::function<void(TableIcon&)> onClick)
{
    for (const auto& icon : icons) UIUtility::SetActive(icon, false);
    auto free = icons.begin();
    for (std::size_t type = 0; type < params.size(); ++type) {
        if (params[type] == 0 || free == icons.end()) continue;
        UIResistIcon& icon = **free++;
        icon.object.SetActive(true);
        icon.SetResistType(static_cast<UIResistIcon::ResistType>(type), static_cast<int>(params[type]));
        icon.OnClick = onClick;
    }
}

void ShowStoryButtons(const CharacterInventoryInfo* hero, const StoryButtons& buttons)
{
    // Stories are looked up by the original base code if there is one, otherwise by the
    // character's own base code.
    const std::uint64_t code = !hero                           ? 0
                               : hero->OriginalBaseCode() != 0 ? hero->OriginalBaseCode()
                                                               : hero->BaseCharacterCode();
    const auto mayRead = [&](StoryType type) {
        return hero && !UserInfoModel::Get().IsInGoldExpDungeon() &&
               !CharacterStoryTableHelper::GetCharacterStories(code, type).empty();
    };
    UIUtility::EnableButton(buttons.story, mayRead(StoryType::NORMAL));
    UIUtility::EnableButton(buttons.crossStory, mayRead(StoryType::CROSS));
    const auto& badges = BadgeManager::GetInstance();
    if (buttons.storyBadge) buttons.storyBadge->SetVisible(hero && badges && badges->HasCharacterStoryReward(code));
    if (buttons.crossStoryBadge) buttons.crossStoryBadge->SetVisible(hero && badges && badges->HasNewCrossStory(code));
}

void AddSwipeSound(const Ref<UIScrollView>& view)
{
    if (view) view->onDragStarted.Add(*view, [] { SoundManager::OneShotSE(Sound::SEID::Swipe); });
}

bool IsTeamAffiliation(std::uint32_t serial)
{
    return BattleFormationModel::Get().BattleFormationInfo().IsCharacterInParty(serial);
}

bool IsUnknownToLibrary(const CharacterData& data)
{
    const auto& library = CharacterLibraryManager::GetInstance();
    // Without a library manager the form counts as known, so no question mark appears.
    return library && !library->IsOpenedRarity(data);
}

Shared<CharacterInventoryInfo> MakeDummyCharacterInfo(std::uint64_t code, std::uint32_t gender)
{
    return Shared<CharacterInventoryInfo>::Make(DummyRecords::MakeDummyCharacter(code, gender));
}

Row<CharacterData> NextFormOf(const CharacterData& data, std::uint32_t gender)
{
    // A row without an evolution reads as code 0, which marks the last form.
    const std::uint64_t next = OrEmpty(data.evolution).characterCode;
    return next == 0 ? nullptr : CharacterTableHelper::GetCharacterData(next, gender);
}

std::vector<Row<CharacterData>> FormsOf(std::uint64_t baseCharacterCode)
{
    auto forms = CharacterTableHelper::GetByBaseCharacterCodes(baseCharacterCode);
    // Rows below rarity 1 are no forms to show. Rarities 0, 1, 1, 2 end as one row for 1 and one
    // for 2.
    std::erase_if(forms, [](const auto& form) { return form->rarity < 1; });
    return Distinct(forms, [](const auto& form) { return form->rarity; });
}

} // namespace yondel
