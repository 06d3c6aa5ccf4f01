#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

class CharacterInventoryInfo;
class UIResistIcon;
class TableIcon;

// Functions that the cells and windows with characters share.

/// Shows the first `count` stars.
void ShowStars(const std::vector<Ref<UISprite>>& stars, const Ref<UITable>& table, std::int64_t count);
/// Shows an icon for each attack type that the character resists or is weak to, without gaps.
void ShowResistIcons(const std::vector<Ref<UIResistIcon>>& icons, const CharacterData& data,
    std::function<void(TableIcon&)> onClick = {});
/// `params` are the values for slash, blow, stab and magic.
void ShowResistIcons(const std::vector<Ref<UIResistIcon>>& icons, const std::array<std::uint32_t, 4>& params,
    std::function<void(TableIcon&)> onClick = {});

struct StoryButtons {
    Ref<UIButton> story, crossStory;
    Ref<UINotificationBadgeController> storyBadge, crossStoryBadge;
};
/// Enables the buttons for the kinds of stories that the hero has and the player may read now. Without a hero, disables
/// both.
void ShowStoryButtons(const CharacterInventoryInfo* hero, const StoryButtons& buttons);

/// Plays a sound for every drag. Call it once per view.
void AddSwipeSound(const Ref<UIScrollView>& view);
/// Whether the character is in any of the player's teams.
bool IsTeamAffiliation(std::uint32_t serial);
/// Whether the library still shows this form as a question mark.
bool IsUnknownToLibrary(const CharacterData& data);
/// A character that isn't owned, at level 1 with its default equipment.
Shared<CharacterInventoryInfo> MakeDummyCharacterInfo(std::uint64_t code, std::uint32_t gender);
/// The form that `data` evolves into; none for the last form.
Row<CharacterData> NextFormOf(const CharacterData& data, std::uint32_t gender);
/// The first row of each rarity from 1 up, in table order.
std::vector<Row<CharacterData>> FormsOf(std::uint64_t baseCharacterCode);

} // namespace yondel
