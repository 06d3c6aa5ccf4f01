/*
 * Fills the panel of one player from the battle's state, with the side chosen by isOwn. SetInfo
 * writes the texts, honour and class and then lets ShowDeck fill the card icons. During the battle
 * UpdateTowerBrakeScore changes just the tower score, with an effect. The slides work from
 * wherever the view stands when they are called.
 */
#include "colosseum/hud/ui_colosseum_player_info.h"

#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/colosseum_manager.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "field/effects/effect_id.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "ui/layout/icon.h"
#include "ui/widgets.h"

#include "engine/ui/tween.h"

namespace yondel {

UIColosseumPlayerInfo::UIColosseumPlayerInfo() = default;

void UIColosseumPlayerInfo::SetInfo(bool isOwn, bool showsDeck)
{
    namespace Kind = enum_colosseum_type;
    const ColosseumIDAndFlag& state = ColosseumBattle::Get().IDAndFlag;
    const colosseum_playerinformation_struct& player = isOwn ? state.PlayerInfo : state.EnemyInfo;
    const Kind::type type = state.ColosseumType();
    // These points also decide the class below. A guild battle shows the contribution as its
    // score, but its class still comes from the points.
    const std::uint32_t points = state.isEventBattle ? player.matchingrate : player.score;
    ShowPlayersName(nameLabel, ColosseumBattle::ShownName(player.name));
    ShowGuildsName(guildNameLabel, ColosseumBattle::ShownName(player.guild.guild_name));
    UIUtility::SetLabelText(scoreNameLabel, ColosseumManager::GetScoreName(type));
    UIUtility::SetLabelText(scoreLabel, std::to_string(type == Kind::guild ? player.contribute : points));
    UIUtility::SetLabelText(towerBrekeScore, std::to_string(isOwn ? state.PlayerScore : state.EnemyScore));

    // A player may have no title. The honour object is then hidden and its label emptied, so
    // nothing remains of an earlier player.
    const auto title = DatabaseAsset::GetInstance().GetTitleHonorData(player.title);
    UIUtility::SetActive(honorObject, title != nullptr);
    UIUtility::SetLabelText(honorLabel, std::string(OrEmpty(title).name));
    if (title && title->iconData && honorIcon) honorIcon->Set(*title->iconData);

    // Guild battles and every other type not named here are ranked by the duel table.
    const auto rank = type == Kind::colosseum || type == Kind::tutorial
                          ? ColosseumRankingTableHelper::GetRankData(points)
                          : DuelRankingTableHelper::GetRankData(points);
    // In an event battle zero points give no class name, even if the table has a row for them.
    UIUtility::SetLabelText(classNameLabel, state.isEventBattle && points == 0 ? "" : std::string(OrEmpty(rank).name));
    ShowDeck(isOwn, showsDeck);
}

void UIColosseumPlayerInfo::ShowDeck(bool isOwn, bool isOpen)
{
    const ColosseumBattle& battle = ColosseumBattle::Get();
    const ColosseumIDAndFlag& state = battle.IDAndFlag;
    const auto& team = isOwn ? state.PlayerTeamInfo : state.EnemyTeamInfo;
    // The icons set the number of places, so the rental and dummy lists need at least as many
    // entries.
    for (std::size_t i = 0; i < iconList.size(); ++i) {
        // A closed deck gives no card for any place, which hides the icons and shows the dummies.
        // In an open deck, places beyond the team show neither: with 3 cards and 5 icons the last
        // two stay blank.
        const auto* card = isOpen && i < team.size()
                               ? battle.RootInventoryController.GetCharacterInfo(
                                     isOwn ? state.TeamID : state.GetEnemyTeamID(), team[i].slot_id)
                               : nullptr;
        iconList[i]->object.SetActive(card != nullptr);
        if (card) iconList[i]->Show(card->charaData);
        // Serial 0 marks a rental card. The team is read only if there is a card, which also means
        // that the index is within the team.
        UIUtility::SetActive(rentalIconList.at(i), card && team[i].serial == 0);
        UIUtility::SetActive(dummyIconList.at(i), !isOpen);
    }
}

void UIColosseumPlayerInfo::PlaySlidInAnime(float from)
{
    // The present position becomes the end of the slide, so the view must be at rest in its final
    // place when this is called.
    const Vec3 place = transform.LocalPosition();
    transform.SetLocalPosition(place + Vec3(from, 0, 0));
    TweenPosition::Begin(object, slideTime, place);
}

void UIColosseumPlayerInfo::PlaySlidOutAnime(float to)
{
    TweenPosition::Begin(object, slideTime, transform.LocalPosition() + Vec3(to, 0, 0));
}

void UIColosseumPlayerInfo::UpdateTowerBrakeScore(std::uint32_t score)
{
    // The label's text serves as the previous score. An unchanged score therefore plays no effect,
    // and neither does a layout without the label.
    if (!towerBrekeScore || towerBrekeScore->Text() == std::to_string(score)) return;
    ColosseumEffectController::PlayOver(EffectID::ColosseumTowerScoreChange, towerBrekeScore->transform);
    towerBrekeScore->SetText(std::to_string(score));
}

} // namespace yondel
