/*
 * Keeps one marker for each field object it is given, choosing kind and sprite from the object's
 * data and the mode the game is in. GetIconType decides the kind, IconFor borrows a sprite of that
 * kind from the canvas, dresses it and places it, and Update then hides, shows and moves the
 * markers. The canvas's situation must be current before Add, ReclassifyNpcs or Update, because
 * they read it. An object may vanish without Remove being called; its reference is then null and
 * Update discards the entry.
 */
#include "menus/maps/field/object_markers.h"

#include "characters/models/rig/range_switch_model_controller.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/data/mob_field_data.h"
#include "field/objects/data/npc_field_data.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "menus/maps/warp/warp_point_model.h"
#include "modes/enigma_model.h"
#include "modes/war_models.h"
#include "social/party/field_party_model.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using Icon = MapIconType;
using Progress = NpcFieldData::QuestProgressType;

std::optional<Icon> BossIn(const BattleTableData& battle, const InstanceDungeonData& dungeon)
{
    // The first match in wave order decides: a medium boss in wave 0 wins over the dungeon's boss
    // in wave 1. The second bound guards against a wavenum larger than the list of groups.
    for (std::size_t wave = 0; wave < battle.wavenum && wave < battle.waveGroups.size(); ++wave) {
        for (const auto enemy : BattleWaveTableHelper::GetBattleWaveDataEnemyList(battle.waveGroups[wave])) {
            // A zero code would otherwise match a dungeon whose bossCode, or one of whose
            // mediumBossCode entries, is 0.
            if (enemy->code == 0) continue;
            if (enemy->code == dungeon.bossCode) return Icon::DungeonBoss;
            if (std::ranges::count(dungeon.mediumBossCode, enemy->code) > 0) return Icon::DungeonMediumBoss;
        }
    }
    return {};
}

Icon GetEnigmaIconType(const MobFieldData& mob, Icon normal)
{
    const bool isTarget = EnigmaModel::Get().IsOrderTargetEnemy(mob);
    const auto boss = EnigmaModel::Get().GetMatchFieldEnigmaBossData(mob);
    if (!boss) return isTarget ? Icon::EnigmaOrderTarget : normal;
    // A core boss keeps its own mark even when it is the target of an order; for other bosses the
    // two facts are combined into one kind.
    if (boss->IsCore()) return Icon::EnigmaBoss;
    return isTarget ? Icon::EnigmaOrderTargetMediumBoss : Icon::EnigmaMediumBoss;
}

Icon EnemyIconType(const FieldObjectData& data, const MapSituation& situation)
{
    // Boss marks of a dungeon come before raid and enigma marks. An enemy whose waves hold no boss
    // falls through to the ordinary choice below.
    if (situation.dungeon && data.battleData && (situation.isDungeon || situation.isLightDungeon))
        if (const auto boss = BossIn(*data.battleData, *situation.dungeon)) return *boss;
    const Icon normal = data.BaseInfo().type == enum_baseobject_type::raid ? Icon::Raid : Icon::Enemy;
    // Outside an enigma, or for an enemy that isn't a MobFieldData, the pointer is null and the
    // normal kind stands.
    const auto* mob = situation.isEnigma ? dynamic_cast<const MobFieldData*>(&data) : nullptr;
    return mob ? GetEnigmaIconType(*mob, normal) : normal;
}

Icon NpcIconType(const NpcFieldData& npc)
{
    constexpr std::uint32_t colosseumBattle = 47;
    // Decided before any quest is looked at, so a post keeps its post icon even if it has a quest.
    if (npc.IsYondelPost) return Icon::WarpPost;
    const auto [quest, progress] = npc.CurrentProgressInfo;
    if (!quest) return Icon::Npc;
    // Tested before HasDisplayQuest, so a colosseum quest that isn't cleared gets its icon even
    // when the NPC has no quest to display.
    if (quest->clearType == colosseumBattle && progress != Progress::CLEAR) return Icon::NpcQuestColosseum;
    if (!npc.HasDisplayQuest) return Icon::Npc;
    const bool isSeasonal = quest->seasonEventID != 0;
    if (progress == Progress::ACCEPT) return isSeasonal ? Icon::SeasonQuest : Icon::QuestAccept;
    if (progress == Progress::RECEIVED) return isSeasonal ? Icon::SeasonQuestReceived : Icon::QuestReceived;
    // Any progress not handled so far, such as CLEAR, falls back to the plain NPC icon.
    return progress == Progress::GET_BOUNTY ? Icon::QuestGetBounty : Icon::Npc;
}

std::string NpcSprite(const NpcFieldData& npc, Icon type)
{
    const auto [quest, progress] = npc.CurrentProgressInfo;
    if (type == Icon::Npc) return std::string(OrEmpty(npc.npcData).mapIcon);
    if (type == Icon::WarpPost)
        return WarpPointModel::Get().IsActiveWarpPoint(npc.WarpPointId) ? "post_active" : "post_sleep";
    if (type != Icon::SeasonQuest && type != Icon::SeasonQuestReceived) return "";
    // The quest is dereferenced without a test, which relies on the type coming from NpcIconType:
    // it picks the two season kinds only when there is a quest.
    return GameSettingsHelper::GetSeasonEventQuestIconName(
        quest->seasonEventID, static_cast<int>(progress), "npc_ques1", "npc_ques2", "npc_ques3");
}

/// The sprite for this object alone; empty: the marker keeps the sprite of its kind.
std::string OwnSprite(const FieldObjectData& data, Icon type)
{
    if (const auto* npc = dynamic_cast<const NpcFieldData*>(&data)) return NpcSprite(*npc, type);
    if (type == Icon::EnemyWithID) {
        const WarModelPlayerInfo* enemy = WarModel::Get().GetEnemyGroupPlayerByObjectID(data.ObjectID);
        return enemy ? WarModel::GetWarFieldMapEnemyNumberSpriteName(enemy->FieldMapDisplayID) : "";
    }
    const auto* mob = dynamic_cast<const MobFieldData*>(&data);
    // Only the two medium boss kinds have a sprite that depends on the individual boss; a core
    // boss or a plain order target keeps the sprite of its kind.
    if (!mob || (type != Icon::EnigmaMediumBoss && type != Icon::EnigmaOrderTargetMediumBoss)) return "";
    const auto boss = EnigmaModel::Get().GetMatchFieldEnigmaBossData(*mob);
    return boss ? boss->MediumBossSpriteName() : "";
}

} // namespace

MapIconType ObjectMarkers::GetIconType(const FieldObjectData& data, const MapSituation& situation)
{
    if (data.IsEnemy()) return EnemyIconType(data, situation);
    if (data.IsFieldNpc()) {
        const auto* npc = dynamic_cast<const NpcFieldData*>(&data);
        return npc ? NpcIconType(*npc) : Icon::Npc;
    }
    // Party membership is tested before the war's enemy group, so an object that meets both
    // conditions is shown as a party member.
    if (FieldPartyModel::Get().IsInSameParty(data.AccountID())) return Icon::PartyMember;
    if (situation.isWar && WarModel::Get().GetEnemyGroupPlayerByObjectID(data.ObjectID)) return Icon::EnemyWithID;
    return Icon::OtherPlayer;
}

MapIcon ObjectMarkers::IconFor(const FieldObjectData& data, MapIconType type)
{
    MapIcon icon = canvas.GetOrCreateIcon(type);
    if (std::string sprite = OwnSprite(data, type); !sprite.empty()) icon->SetSpriteName(std::move(sprite));
    // An NPC's marker stays upright whatever the traits of its kind say. This must precede Place,
    // which reads lockRotation.
    icon.lockRotation = icon.lockRotation || data.IsFieldNpc();
    // A reused sprite still stands where its last borrower left it, so it is placed at once rather
    // than at the next Update.
    canvas.Place(icon, data.transform.Position());
    return icon;
}

bool ObjectMarkers::Add(FieldObjectData& data)
{
    // Objects are told apart by address. A second Add leaves the existing marker as it is, even if
    // the object would now get another kind.
    if (std::ranges::any_of(fieldObjectIconMap, [&](const auto& entry) { return entry.objectData.Get() == &data; }))
        return false;
    fieldObjectIconMap.push_back({&data, IconFor(data, GetIconType(data, canvas.situation))});
    return true;
}

void ObjectMarkers::Remove(const FieldObjectData& data)
{
    std::erase_if(fieldObjectIconMap, [&](const auto& entry) { return entry.objectData.Get() == &data; });
}

void ObjectMarkers::ChangeIconByID(std::uint32_t accountId, MapIconType iconType)
{
    const auto found = std::ranges::find_if(fieldObjectIconMap,
        [=](const auto& entry) { return entry.objectData && entry.objectData->AccountID() == accountId; });
    // Account 0 is refused, because it would match the first object whose AccountID is 0. The new
    // icon is borrowed before the assignment returns the old one to its pool.
    if (accountId != 0 && found != fieldObjectIconMap.end()) found->icon = IconFor(*found->objectData, iconType);
}

void ObjectMarkers::ReclassifyNpcs()
{
    for (auto& [data, icon] : fieldObjectIconMap) {
        if (!data || !data->IsNpc()) continue;
        // An icon is replaced only when the kind differs, so an NPC that the change doesn't affect
        // keeps its sprite.
        if (const Icon type = GetIconType(*data, canvas.situation); type != icon.Type()) icon = IconFor(*data, type);
    }
}

bool ObjectMarkers::VisibleObj(const FieldObjectIconInfo& entry) const
{
    // This comes before the model is looked at, so during an enigma such markers ignore both an
    // invisible model and the warp facility's level.
    if (canvas.situation.isEnigma && entry.icon.IsSeenFromAfar()) return true;
    const auto& model = entry.objectData->RangeSwithModelCtrl;
    if (model && model->ActiveAppearanceType() == OBJECT_APPEARANCE_TYPE::INVISIBLE) return false;
    // In a war the level of the warp facility doesn't matter, and each object whose model isn't
    // invisible is marked.
    return canvas.situation.isWar || canvas.Shows(entry.icon.Type());
}

void ObjectMarkers::Update()
{
    // VisibleObj and the placing below dereference objectData, so dead entries must go first.
    std::erase_if(fieldObjectIconMap, [](const auto& entry) { return !entry.objectData; });
    for (const FieldObjectIconInfo& entry : fieldObjectIconMap) {
        const bool isVisible = VisibleObj(entry);
        if (entry.icon->Enabled() != isVisible) entry.icon->SetEnabled(isVisible);
        // A hidden marker isn't moved; it catches up in the same pass that shows it again.
        if (isVisible) canvas.Place(entry.icon, entry.objectData->transform.Position());
    }
}

} // namespace yondel
