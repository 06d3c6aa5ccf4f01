/*
 * Chooses the quest to show over an NPC and runs the warp post's opening action. Initialize picks
 * the quest and then listens to quest, inventory and yondel experience changes, each of which
 * picks again. Listening stops at Reset or when no uncleared quest is left. The post side only
 * sets which idle action plays.
 */
#include "field/objects/data/npc_field_data.h"

#include "characters/character_inventory_info.h"
#include "characters/models/actions/action_controller.h"
#include "core/settings/game_settings_helper.h"
#include "field/field_scene.h"
#include "field/objects/data/displayed_character.h"
#include "field/objects/field_manager.h"
#include "field/objects/states/object_state_controller.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/warp/warp_point_model.h"
#include "player/user_info_model.h"
#include "story/quests/quest_model.h"

namespace yondel {
namespace {

using Progress = NpcFieldData::QuestProgressType;

Progress ProgressOf(const QuestData& quest)
{
    const QuestModel& quests = QuestModel::Get();
    // The order matters: a cleared quest counts as cleared even if it is still held, and only a
    // quest that isn't held is tested for acceptance.
    if (quests.IsClearedQuest(quest.code)) return Progress::CLEAR;
    if (const auto held = quests.GetQuestInfo(quest.code))
        return held->IsRewardWaiting() ? Progress::GET_BOUNTY : Progress::RECEIVED;
    return quests.IsQuestAccept(quest) ? Progress::ACCEPT : Progress::NOT_ACCEPT;
}

} // namespace

void NpcFieldData::Initialize(const blockobject_struct& info)
{
    BlockNpcFieldData::Initialize(info);
    UpdateDisplayQuest();
    // Comes after UpdateDisplayQuest, which sets the flag that decides whether to listen at all.
    FollowQuests(HasDisplayQuest);
    SetUpYondelPost();
}

void NpcFieldData::Reset()
{
    BlockNpcFieldData::Reset();
    FollowQuests(false);
}

Row<PersonTableData> NpcFieldData::Costume() const
{
    const auto person = PersonData();
    return person && person->ShouldCheckForInventory() ? GetInventoryOverridePersonData(person->series) : nullptr;
}

Row<PersonTableData> NpcFieldData::GetInventoryOverridePersonData(std::uint32_t series)
{
    const auto hero = ItemInventoryModel::Get().GetCharacterFromSeries(series);
    return hero ? PersonOfCostume(hero->Avatar(enum_avatar_index::uniform)) : nullptr;
}

void NpcFieldData::UpdateDisplayQuest()
{
    const UserInfoModel& player = UserInfoModel::Get();
    HasDisplayQuest = false;
    for (const auto quest : QuestTableHelper::GetNpcHasOrderQuestList(
             player.MasterAreaCode, player.MasterAreaBlock, BlockNpcTableIndex())) {
        const Progress progress = ProgressOf(*quest);
        if (progress == Progress::CLEAR) continue;
        // The first uncleared quest is taken whatever an earlier run left in CurrentProgressInfo.
        // After it only a lower enum value wins: RECEIVED gives way to ACCEPT, and on a tie the
        // earlier quest stays.
        if (!std::exchange(HasDisplayQuest, true) || progress < CurrentProgressInfo.QuestProgress)
            CurrentProgressInfo = {quest, progress};
    }
    // A quest that can't be accepted yet also counts as displayed, so listening goes on until it
    // can be.
    if (!HasDisplayQuest) FollowQuests(false);
    OnUpdateDisplayQuest();
}

void NpcFieldData::FollowQuests(bool follows)
{
    const auto follow = [&](auto& event) {
        // Removing first keeps a repeated call from adding the same listener twice.
        event.RemoveAll(*this);
        if (follows) event.template Add<&NpcFieldData::UpdateDisplayQuest>(*this);
    };
    follow(QuestModel::Get().OnUpdateQuestInfos);
    follow(ItemInventoryModel::Get().OnUpdateCharacterInventoryInfo);
    if (const auto& field = FieldManager::GetInstance()) follow(field->NotifyUpdateYondelExp);
}

void NpcFieldData::SetUpYondelPost()
{
    IsYondelPost = BaseInfo().code == GameSettingsHelper::YondelPostNpcCode;
    WarpPointId = 0;
    if (!IsYondelPost) return;
    WarpPointId = WarpPointTableHelper::GetWarpPointIdByWorldAreaCodeAndUniqueId(
        UserInfoModel::Get().MasterAreaCode, BlockNpcTableIndex());
    if (WarpPointModel::Get().IsActiveWarpPoint(WarpPointId)) IdleActionID = ACTION_ID::F_WARPPOINT_OPENED;
}

void NpcFieldData::StartWarpPointOpenAction()
{
    if (!IsYondelPost || !ActionCtrl) return;
    // Drops the listener of an opening that is still running, so that a second call doesn't leave
    // two.
    ActionCtrl->onActionEnd.RemoveAll(*this);
    IdleWith(ACTION_ID::F_WARPPOINT_OPENING);
    ActionCtrl->onActionEnd.Add(*this, [this] {
        // The listener removes itself first; otherwise the end of the opened action would start
        // that action again.
        ActionCtrl->onActionEnd.RemoveAll(*this);
        IdleWith(ACTION_ID::F_WARPPOINT_OPENED);
    });
}

void NpcFieldData::IdleWith(std::uint32_t actionId)
{
    IdleActionID = actionId;
    StartIdleAction();
    if (StateCtrl) StateCtrl->OnActiveStateRestart();
}

} // namespace yondel
