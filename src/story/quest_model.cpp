/*
 * Defines the methods of the quest model, each with a body that consists of NOT_BUILT_YET alone.
 * Their parameters are unnamed, so no argument has an influence on the result. Methods that return
 * something hand the macro an empty value of their type: an empty list, false, a null row or
 * std::nullopt. The void ones hand it nothing.
 */
#include "story/quest_model.h"

#include "engine/log.h"

namespace yondel {

std::vector<std::uint64_t> QuestModel::GetRequestItemCodeInOrderedQuests() const { NOT_BUILT_YET({}); }
void QuestModel::InitializeData() { NOT_BUILT_YET(); }
void QuestModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void QuestModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
bool QuestModel::IsClearedQuest(std::uint32_t) const { NOT_BUILT_YET(false); }
void QuestModel::SendStartAutoQuestTargetMoveRequest(std::uint32_t) { NOT_BUILT_YET(); }
void QuestModel::OpenWarpWindowFromQuestAutoStart(std::uint32_t) { NOT_BUILT_YET(); }
void QuestModel::SetQuestArrivalMessage(std::uint32_t) { NOT_BUILT_YET(); }
void QuestModel::SendQuestListRequest() { NOT_BUILT_YET(); }
std::optional<std::uint32_t> QuestModel::AcceptedStateflag(std::uint32_t) const { NOT_BUILT_YET(std::nullopt); }
bool QuestModel::IsQuestAccept(const QuestData&) const { NOT_BUILT_YET(false); }
Row<QuestData> QuestModel::GetRectNpcCodeQuest(std::uint32_t) const { NOT_BUILT_YET(nullptr); }
std::vector<std::uint32_t> QuestModel::GetCodesByCategories(const std::vector<enum_quest_category::type>&) const
{
    NOT_BUILT_YET({});
}

bool QuestModel::IsQuestAccepted(std::uint32_t) const { NOT_BUILT_YET(false); }

} // namespace yondel
