#include "story/bookshelf_model.h"

#include "engine/log.h"

namespace yondel {

void BookshelfModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void BookshelfModel::OnRemoveReceiver() { NOT_BUILT_YET(); }

} // namespace yondel
