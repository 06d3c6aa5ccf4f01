/*
 * Marks recruiting players and war battles by rebuilding whole lists from the game's data, and
 * then only places the markers. A recruit marker follows its player and counts down its remaining
 * life, while a battle marker stays at the position recorded by Rebuild. Both Rebuild methods
 * clear first, so that the old sprites can be lent again at once.
 */
#include "menus/maps/field/passing_markers.h"

#include "core/game_time.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "social/chat/chat_log_model.h"
#include "ui/widgets.h"

namespace yondel {

void RecruitMarkers::Rebuild()
{
    RecruitIcons.clear();
    const auto& field = FieldManager::GetInstance();
    if (!field) return;
    for (const auto& call : ChatLogModel::GetChatLog().GetFieldPartyRecruitChatInfo()) {
        // With a life time of 60, a message sent 12.7 seconds ago has 60 - 12 = 48 seconds left. A
        // message already past its time gets zero or less and is dropped by the next Update.
        const double life =
            ChatLogModel::SpcChatLogModelInfoLifeTime() - std::trunc((GameTime::DateNow() - call->Date).TotalSeconds());
        if (FieldObjectData* player = field->GetFieldData(call->ObjectId))
            RecruitIcons.push_back(
                {player, canvas.GetOrCreateIcon(MapIconType::PartyMemberRecruit), static_cast<float>(life)});
    }
}

void RecruitMarkers::Update(float seconds)
{
    for (auto& [player, icon, lifeTime] : RecruitIcons) {
        lifeTime -= seconds;
        if (player) canvas.Place(icon, player->transform.Position());
    }
    std::erase_if(RecruitIcons, [](const AutoActionIcon& entry) { return !entry.player || entry.lifeTime <= 0; });
}

void BattleMarkers::Rebuild()
{
    fieldBattleIconList.clear();
    const auto& field = FieldManager::GetInstance();
    if (!field || !canvas.situation.isWar) return;
    for (const auto& [id, battle] : field->BattleInfoList) {
        const FieldObjectData* monster = field->GetFieldData(battle.MobObjectId);
        if (!monster) continue;
        MapIcon icon = canvas.GetOrCreateIcon(MapIconType::FieldBattle);
        // Set on each loan, because GetOrCreateIcon doesn't reset the local scale.
        icon->transform.SetLocalScale(Vec3(canvas.isMiniMap ? fieldBattleIconBaseScaleOnMiniMap : 1));
        fieldBattleIconList.push_back({monster->transform.Position(), std::move(icon)});
    }
}

void BattleMarkers::Update()
{
    for (const auto& [place, icon] : fieldBattleIconList) canvas.Place(icon, place);
}

} // namespace yondel
