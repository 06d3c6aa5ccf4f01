/*
 * Fills a yondel's field data from the master tables: the level row gives its speed, the person
 * row its size, voice and effect scale, and the yondel row its body radius.
 */
#include "field/objects/data/yondel_field_data.h"

#include "characters/models/actions/action_controller.h"
#include "masterdata/database_asset.h"

#include "engine/scene_object.h"

namespace yondel {

void YondelFieldData::Initialize(
    Row<masterdata::YondelTableData> yondelTableData, std::uint32_t yondelLevel, std::uint32_t serial)
{
    YondelObjectData::Initialize();
    YondelSerial = serial;
    // Must be set before PersonData is called below, because that method finds the person through
    // this row.
    YondelTableData = yondelTableData;
    YondelLevelData = DatabaseAsset::GetInstance().GetYondelLevelData(yondelLevel);
    MoveSpeed = OrEmpty(YondelLevelData).fieldMoveSpeed;
    const PersonTableData& person = OrEmpty(PersonData());
    Height = person.height;
    ColliderHeight = person.colliderHeight;
    ColliderPositionOffset = person.ColliderPositionOffset();
    FxScale = person.fxScale;
    RealTimeVoiceCode = person.series;
    BaseBodyRadius = BodyRadius = OrEmpty(YondelTableData).radiusPhysique;
    IdleActionID = ACTION_ID::F_IDLE;
    MoveActionID = ACTION_ID::F_RUN;
    RotationActionID = ACTION_ID::F_WALK;
}

Row<PersonTableData> YondelFieldData::PersonData() const { return OrEmpty(YondelTableData).personData; }
void YondelFieldData::SetYondelBody(SceneObject* baseModel) { baseYondelModel = baseModel; }

void YondelFieldData::LoadAllMotion()
{
    // Without an ActionCtrl no motion is loaded and nothing is remembered, so the call has to be
    // repeated once there is one.
    if (!ActionCtrl) return;
    ActionCtrl->LoadStandardMotion(LOAD_TYPE::FIELD);
    ActionCtrl->ForceReflectNowMotion();
}

} // namespace yondel
