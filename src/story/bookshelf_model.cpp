/*
 * Hands each call over to NOT_BUILT_YET; the two queries pass it false for new history and true
 * for unreceived rewards.
 */
#include "story/bookshelf_model.h"

#include "engine/log.h"

namespace yondel {

void BookshelfModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void BookshelfModel::OnRemoveReceiver() { NOT_BUILT_YET(); }

bool BookshelfModel::ExistNewHistory() const { NOT_BUILT_YET(false); }
void BookshelfModel::SendRequestGetRewardEventListInfo() { NOT_BUILT_YET(); }
bool BookshelfModel::HasUnreceiveRewardIdList() const { NOT_BUILT_YET(true); }

} // namespace yondel
