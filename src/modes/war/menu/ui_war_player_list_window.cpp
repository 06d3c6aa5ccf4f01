/*
 * Shows the members of one side of the war under that side's banner. ShowPlayerList works out
 * whether the side is the enemy's and gives the members to the rows, which call Set with a cell
 * and its member. Set fills the cell and leaves the panel of the field effect to the base class.
 */
#include "modes/war/menu/ui_war_player_list_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "modes/war_models.h"
#include "social/guild/guild_model.h"
#include "ui/widgets.h"

namespace yondel {

void UIWarPlayerListCell::Set(const war_group_member_struct& member, bool isEnemy)
{
    // Read by OnClickCell of the base class, which requests the defense deck of this player.
    defensePlayerId = member.defense_player_id;
    ShowPlayersName(playerNameLabel, member.account_info.account_name);
    playerIcon->SetupOnlyIcon({.type = member.icon.type, .code = member.icon.code});
    playerIcon->SetupLevel(true, member.account_info.account_level, false);

    const war_guild_information_struct& guild = member.guild_info;
    UIUtility::SetActive(guildObject, guild.guild_id != 0);
    guildInfo->Setup(guild.guild_name, GuildFlagTableHelper::Get(guild.guild_flag_id));
    if (guild.guild_id != 0) GuildModel::SetRankIcon(guild.guild_authlevel, guildRankIcon, guildRankLabel);

    recordLabel->SetText(WarModel::GetBattleRecordString2(member.record.win_count, member.record.lose_count));
    rankingPointLabel->SetText(std::to_string(member.score));
    bpLabel->SetText(std::to_string(member.bp));
    UIUtility::SetActive(aliveCharacterCountLabel, isEnemy);
    aliveCharacterCountLabel->SetText(
        WarModel::GetRemaingingPeopleString(member.chara_count_info.live_count, member.chara_count_info.total_count));
    const auto effect = WarFieldEffectInfo::Of(member.effect);
    // ShowEffect reads the pointer only during the call, so the address of a local is enough. Null
    // hides the panel, both for allies and for enemies whose PassiveCode is 0.
    ShowEffect(isEnemy && effect.PassiveCode != 0 ? &effect : nullptr);
}

void UIWarPlayerListWindow::ShowPlayerList(const WarGroupInfo& group, std::vector<war_group_member_struct> members)
{
    banner->Show(group);
    // Sides are told apart by species here, not by ID.
    const bool isEnemy = group.Species != WarModel::Get().AllyGroup.Species;
    rows.Fill(playerListTableView, playerListCell, std::move(members),
        [isEnemy](UIWarPlayerListCell& cell, const war_group_member_struct& member) { cell.Set(member, isEnemy); });
}

} // namespace yondel
