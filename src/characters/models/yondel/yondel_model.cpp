/*
 * Builds yondels and their facilities from pieces that are named by numeric codes. YondelModelData
 * turns a table row into the codes, PreloadModelAsync loads what they name, and MakeModel
 * instantiates the pieces and joins body and eyes to the base. MakeModelAsync runs both in that
 * order. A facility is a single piece, so nothing is joined there.
 */
#include "characters/models/yondel/yondel_model.h"

#include "characters/models/player/player_model.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "field/presentation/character_base_model_setting.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "resources/resources_load_helper.h"
#include "resources/resources_manager.h"

namespace yondel {

namespace {

Routine PreloadPiece(const YondelModelCode& code)
{
    return ResourcesLoadHelper::PreloadYondelModel(code.ModelType, code.ModelCategory, code.ModelId, code.Variation);
}

} // namespace

// The row decides only the body and the person code; the base comes from the argument and the eyes
// from the header's default. A base id of 3000100101 splits into type 300, category 1, model 1 and
// variation 1.
YondelModelData::YondelModelData(Row<YondelTableData> row, std::uint32_t customerBaseId)
    : OriginalModelId(customerBaseId), Base(customerBaseId)
{
    const YondelTableData& type = OrEmpty(row ? row : YondelTableHelper::GetDefaultTableData());
    PersonCode = type.personCode;
    Body = YondelModelCode(OrEmpty(type.personData).defaultAllModel);
}

SceneObject* YondelModel::MakePiece(const YondelModelCode& code)
{
    return Instantiate(ResourcesManager::GetInstance().LoadYondelModel(
        code.ModelType, code.ModelCategory, code.ModelId, code.Variation));
}

SceneObject* YondelModel::MakeModel()
{
    SceneObject* base = MakePiece(modelData.Base);
    SceneObject* body = base ? MakePiece(modelData.Body) : nullptr;
    // A base without a body is deleted again, and the members keep the pieces of the yondel made
    // before.
    if (!body) {
        UIUtility::DeleteObject(base);
        return nullptr;
    }
    baseModel = base;
    bodyModel = body;
    CharacterBaseModelSetting& settings = PlayerModel::GetSettings(*base);
    PlayerModel::SetPart(settings, *body);
    if (SceneObject* eyes = MakePiece(modelData.Eye)) settings.SetFace(PlayerModel::SetPart(settings, *eyes), eyes, 1);
    return base;
}

Routine YondelModel::PreloadModelAsync() const
{
    std::vector<Routine> pieces;
    for (const YondelModelCode& code : {modelData.Base, modelData.Body, modelData.Eye})
        pieces.push_back(PreloadPiece(code));
    return ConcatSerial(std::move(pieces));
}

Routine YondelModel::PreloadMotionAsync(const MotionIds& motionIds) const
{
    const YondelModelCode& base = modelData.Base;
    // The variation is left out, so variations of one base share their motions.
    return ResourcesLoadHelper::PreloadYondelMotion(motionIds, base.ModelType, base.ModelCategory, base.ModelId);
}

Routine YondelModel::MakeModelAsync(std::function<void(SceneObject*)> onMaked)
{
    // `onMaked` gets null when base or body is missing. The model must live until then, as the
    // coroutine uses its members after the wait.
    co_await PreloadModelAsync();
    onMaked(MakeModel());
}

SceneObject* YondelFacilityModel::MakeModel()
{
    return Instantiate(ResourcesManager::GetInstance().LoadYondelFacilityModel(
        code.ModelType, code.ModelCategory, code.ModelId, code.Variation));
}

Routine YondelFacilityModel::PreloadModelAsync() const
{
    return ResourcesLoadHelper::PreloadYondelFacilityModel(
        code.ModelType, code.ModelCategory, code.ModelId, code.Variation);
}

Routine YondelFacilityModel::PreloadMotionAsync(const MotionIds& motionIds) const
{
    return ResourcesLoadHelper::PreloadYondelFacilityMotion(
        motionIds, code.ModelType, code.ModelCategory, code.ModelId);
}

} // namespace yondel
