/*
 * Both methods consist of the NOT_BUILT_YET marker; the query hands it false.
 */
#include "story/chapters/ui_brackenward_model.h"

#include "engine/log.h"

namespace yondel {

bool UIBrackenwardModel::ExistNewDairy() const { NOT_BUILT_YET(false); }
void UIBrackenwardModel::LoadGalleryBundle() { NOT_BUILT_YET(); }

} // namespace yondel
