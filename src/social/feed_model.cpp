/*
 * Defines the receiver setup and removal of FeedModel, each a single macro.
 */
#include "social/feed_model.h"

#include "engine/log.h"

namespace yondel {

void FeedModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void FeedModel::OnRemoveReceiver() { NOT_BUILT_YET(); }

} // namespace yondel
