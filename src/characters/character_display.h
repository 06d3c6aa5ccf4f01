#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

class CharacterInventoryInfo;
class UIResistIcon;
class TableIcon;

// What the cells and windows of characters show alike.

/// So many of them, from the first.
void ShowStars(const std::vector<Ref<UISprite>>& stars, const Ref<UITable>& table, std::int64_t count);
/// One for each kind of blow that the character resists or is weak to, packed to the front.
void ShowResistIcons(const std::vector<Ref<UIResistIcon>>& icons, const CharacterData& data,
    std::function<void(TableIcon&)> onClick = {});
/// By slash, blow, stab and magic.
void ShowResistIcons(const std::vector<Ref<UIResistIcon>>& icons, const std::array<std::uint32_t, 4>& params,
    std::function<void(TableIcon&)> onClick = {});

struct StoryButtons {
    Ref<UIButton> story, crossStory;
    Ref<UINotificationBadgeController> storyBadge, crossStoryBadge;
};
/// Usable where the hero has such stories and the player may read them now; for none they aren't.
void ShowStoryButtons(const CharacterInventoryInfo* hero, const StoryButtons& buttons);

/// Every drag on it makes a sound. Once for each view.
void AddSwipeSound(const Ref<UIScrollView>& view);
/// In any of the player's teams.
bool IsTeamAffiliation(std::uint32_t serial);
/// The library has this form only as a question mark.
bool IsUnknownToLibrary(const CharacterData& data);
/// A character that nobody owns, at level 1 in its first equipment.
Shared<CharacterInventoryInfo> MakeDummyCharacterInfo(std::uint64_t code, std::uint32_t gender);
/// The form into which it evolves; none for the last.
Row<CharacterData> NextFormOf(const CharacterData& data, std::uint32_t gender);
/// The first row of each rarity from 1 on, in the order of the table.
std::vector<Row<CharacterData>> FormsOf(std::uint64_t baseCharacterCode);

} // namespace yondel
