/*
 * Draws the two sides of the war over the field. WarGroupBanner draws one side, and
 * UIFieldWarBanner redraws both of its banners when the model reports a new character count for
 * either. A tap asks WarModel for the members of that side by the group's ID.
 */
#include "modes/war/ui_field_war_banner.h"

#include "field/objects/hud/ui_field_target_info.h"
#include "menus/field_menu/ui_field_menu.h"
#include "modes/shared/ranking_list.h"
#include "modes/war_models.h"
#include "ui/widgets.h"

namespace yondel {

WarGroupBanner::WarGroupBanner() = default;

void WarGroupBanner::Show(const WarGroupInfo& group)
{
    UIUtility::SetSprite(bannerSprite, WarModel::GetWarSpeciesBannerSpriteName(group.Species), true);
    ShowPlayersName(groupNameLabel, group.Name);
    groupNameLabel->SetEffectColor(WarModel::GetWarSpeciesBannerLabelEffectColor(group.Species));
}

void WarGroupBanner::ShowWithRemaining(const WarGroupInfo& group)
{
    Show(group);
    // Show does not touch this label, so it is made active here.
    UIUtility::SetActive(remainingLabel, true);
    remainingLabel->SetText(WarModel::GetRemaingingPeopleString(group.CharacterCount, group.CharacterTotalCount));
}

void UIFieldWarBanner::OnAppear()
{
    Hear<&UIFieldWarBanner::ShowSides>(WarModel::Get().OnUpdateFieldAllyCharacterCount);
    Hear<&UIFieldWarBanner::ShowSides>(WarModel::Get().OnUpdateFieldEnemyCharacterCount);
    // The events report changes, so the first state has to be drawn directly.
    ShowSides();
    // Without a menu above it or without target info, the banner still shows both sides but does
    // not make way for a target.
    const UIFieldMenu* menu = object.Above<UIFieldMenu>();
    if (UIFieldTargetInfo* target = menu ? menu->GetUIFieldTargetInfo() : nullptr)
        Hear(target->OnChangeActiveTargetInfo, [this](bool isShown) {
            // Both sides are hidden while the target info is shown. Outside war mode their
            // visibility is left as it is.
            if (WarModel::Get().IsNowWarMode()) UIUtility::SetActiveObjects({collectEnemy, collectAlly}, !isShown);
        });
}

void UIFieldWarBanner::ShowSides()
{
    allyBanner->ShowWithRemaining(WarModel::Get().AllyGroup);
    enemyBanner->ShowWithRemaining(WarModel::Get().EnemyGroup);
}

void UIFieldWarBanner::OnClickEnemyMemberList()
{
    WarModel::Get().RequestGroupMemberInfo(WarModel::Get().EnemyGroup.ID);
}

void UIFieldWarBanner::OnClickEnemyAllyList() { WarModel::Get().RequestGroupMemberInfo(WarModel::Get().AllyGroup.ID); }

} // namespace yondel
