#include "colosseum/colosseum_model.h"

#include "engine/log.h"

namespace yondel {

void ColosseumModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void ColosseumModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
bool ColosseumModel::IsDuelAvailable() const { NOT_BUILT_YET(false); }

} // namespace yondel
