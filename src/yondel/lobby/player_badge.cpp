/*
 * Shows a player's badge, name and world in the cells of battles and rooms. Derived cells call
 * ShowPlayer(), which passes the name through a length limit, looks up the world and hands the
 * badge code to the badge widget.
 */
#include "yondel/lobby/player_badge.h"

#include "boot/title/world_list_model.h"
#include "core/widget_utility.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"

namespace yondel {

void UIYondelBattlePlayerBadge::Setup(Row<YondelBattleBadgeData> badgeData, OnTap onClick)
{
    constexpr float emptyPlace = 0.3f;
    // Set before the early return below, so that an empty place gets its handler too.
    onClickThis = std::move(onClick);
    // For a missing row this is the code of an empty record, so Code() doesn't keep the previous
    // badge.
    code = OrEmpty(badgeData).code;
    badgeBGSprite->SetAlpha(badgeData ? 1 : emptyPlace);
    if (!badgeData) return badgeIcon->Clear();
    badgeIcon->Set(IconData{badgeData->iconType, badgeData->iconCode});
    UIUtility::SetSprite(badgeBGSprite, std::string(badgeData->bgSpriteName), true);
}

void UIYondelBattlePlayerBadge::Setup(std::uint64_t badgeCode, OnTap onClick)
{
    Setup(YondelBattleTableHelper::GetBadgeData(badgeCode), std::move(onClick));
}

void YondelBattlePlayerCell::ShowName(const Ref<UILabel>& label, std::string_view name)
{
    constexpr int longestName = 20;
    ShowPlayersName(label, UITextAnalysis::LengthLimit(name, longestName));
}

void YondelBattlePlayerCell::ShowRoomComment(const Ref<UILabel>& label, std::string_view comment)
{
    constexpr int longestComment = 40;
    ShowPlayersName(label, UITextAnalysis::LengthLimit(UITextAnalysis::Analysis(comment), longestComment));
}

void YondelBattlePlayerCell::ShowPlayer(std::uint32_t worldId, std::string_view name, std::uint64_t badgeCode)
{
    ShowName(nameLabel, name);
    ShowWorld(worldId);
    // The badge widget is optional in a cell's layout.
    if (playerBadge) playerBadge->Setup(badgeCode);
}

void YondelBattlePlayerCell::ShowWorld(std::uint32_t worldId)
{
    const auto* world = WorldListModel::Get().GetWorldInfo(worldId);
    // An unknown world is shown by its number, so 12 becomes "12".
    UIUtility::SetLabelText(worldNameLabel, world ? world->WorldName : std::to_string(worldId));
}

} // namespace yondel
