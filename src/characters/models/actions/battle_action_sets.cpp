/*
 * Keeps a battle yondel's own actions apart by filling the list directly.
 */
#include "characters/models/actions/battle_action_sets.h"

#include "characters/models/actions/action_data_loader.h"
#include "characters/models/yondel/yondel_model.h"

namespace yondel {

BattleYondelAction::BattleYondelAction(const YondelModelData& modelData)
    : YondelAction(modelData), personCode(modelData.PersonCode)
{
    // ReadForItself would also set a variation, and LoadActionFile would then put the shared files
    // into this list too.
    ownList = SharedActions::Make();
    AddFile(CommonActionPath);
}

void BattleYondelAction::LoadAction()
{
    using namespace ActionDataLoader;
    LoadCSVActionObject(GetLoadActionPath(), *ownList, ConvPersonCodeToActionVariation(personCode));
    LoadCommonAction();
}

} // namespace yondel
