/*
 * Chooses a facial expression by priority and passes it to the parameters that move the model's
 * face. Add and Remove change the list of requests, and UpdateFacePatternList picks the winner and
 * hands it to each parameter; OnUpdate ends expired requests and advances the animation. The
 * parameters belong to the current model and are rebuilt by SetSettingFromObject, while the
 * requests belong to the controller and are applied again to the next model.
 */
#include "characters/models/rig/character_face_controller.h"

#include "characters/character_inventory_info.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/rig/reflection_param.h"
#include "field/presentation/character_base_model_setting.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/person_table_helper.h"

#include "engine/scene.h"

namespace yondel {

namespace {

/// The code by which to look up expressions for what the player's own hero wears: a costume, or the PersonTable code of
/// the character whose look the hero has. 0 for none.
std::uint64_t WornKey(std::uint64_t personCode)
{
    // The code may also be that of a costume. One such as 41'000'000'001 doesn't fit into 32 bits
    // and must not be cut down to the code of some unrelated person.
    const auto person = std::in_range<std::uint32_t>(personCode)
                            ? PersonTableHelper::GetPersonData(static_cast<std::uint32_t>(personCode))
                            : nullptr;
    if (!person || !person->ShouldCheckForInventory()) return 0;
    const auto hero = ItemInventoryModel::Get().GetCharacterFromSeries(person->series);
    const std::uint64_t worn = hero ? hero->Avatar(enum_avatar_index::uniform) : 0;
    switch (DataUtility::ToCodeToken(worn)) {
    case enum_item_code_token::character:
    case enum_item_code_token::monster:
        return OrEmpty(CharacterTableHelper::GetCharacterData(worn)).personCode;
    case enum_item_code_token::costume:
        return worn;
    default:
        return 0;
    }
}

} // namespace

CharacterFaceController::CharacterFaceController() = default;
CharacterFaceController::~CharacterFaceController() = default;

Row<CharacterFacePatternData> CharacterFaceController::GetPatternData(
    int code, std::uint64_t baseCharacterCode, std::uint64_t personCode)
{
    const auto versions = Find(Master().CharacterFacePatternTable, code);
    if (!versions) return nullptr;
    // Goes from the most specific key to the most general. Unknown keys are 0 and are skipped,
    // because entry 0 is the version for everybody and would otherwise win before a later key is
    // tried.
    for (const std::uint64_t key : {personCode, WornKey(personCode), baseCharacterCode})
        if (const auto pattern = key != 0 ? versions->Find(key) : nullptr) return pattern;
    return versions->Find(0);
}

void CharacterFaceController::SetSetting(MotionController* motionCtrl)
{
    if (motionCtrl) SetSettingFromObject(motionCtrl->object);
}

void CharacterFaceController::SetSettingFromObject(SceneObject& model)
{
    // Cleared before the model is checked, so that a model without the setting leaves no
    // parameters of the previous one, and Add then does nothing.
    ReflectionParamList.clear();
    setting = model.Get<CharacterBaseModelSetting>();
    if (!setting) return;
    for (const auto& shape : setting->faceBlendShapeList)
        ReflectionParamList.emplace_back(shape.name, shape.index, shape.target);
    UpdateFacePatternList();
}

/// If priorities are equal, the earlier request wins, and the default wins over all.
void CharacterFaceController::UpdateFacePatternList()
{
    auto best = GetPatternData(DefaultPatternDataCode, 0, 0);
    if (!best || !IsValidReflectionParam()) return;
    for (const Requested& requested : ActiveFacePatternList)
        if (requested.pattern->priotiry > best->priotiry) best = requested.pattern;
    ActiveFacePattern = best;
    for (ReflectionParam& param : ReflectionParamList) param.SetActivePattern(*best);
}

void CharacterFaceController::Add(
    int code, float delayRemoveSeconds, std::uint64_t baseCharacterCode, std::uint64_t personCode)
{
    if (!IsValidReflectionParam()) return;
    if (delayRemoveSeconds > 0) {
        double& due = DelayRemoveRequestDic[code];
        // Done before the check for duplicates, so that a repeated request can prolong the
        // expression. If it ends at 12 and is added at 10 for 1 second, the result is max(12, 11)
        // = 12.
        due = std::max(due, object.GetScene().time.realNow + delayRemoveSeconds);
    }
    // A repeated request keeps the version found the first time, even if the character or person
    // code differs now.
    if (std::ranges::count(ActiveFacePatternList, code, &Requested::code) > 0) return;
    const auto pattern = GetPatternData(code, baseCharacterCode, personCode);
    if (!pattern) return;
    ActiveFacePatternList.push_back({code, pattern});
    UpdateFacePatternList();
}

void CharacterFaceController::Remove(int code)
{
    if (std::erase_if(ActiveFacePatternList, [&](const Requested& one) { return one.code == code; }) > 0)
        UpdateFacePatternList();
}

void CharacterFaceController::RemoveAll()
{
    if (ActiveFacePatternList.empty()) return;
    Restart();
    // Restart leaves the face as it is, so the default expression has to be applied here.
    UpdateFacePatternList();
}

void CharacterFaceController::Restart()
{
    ActiveFacePatternList.clear();
    DelayRemoveRequestDic.clear();
}

void CharacterFaceController::SetTalkMouth(bool on, std::optional<float> openMouthSize)
{
    const int face = on && ActiveFacePattern ? ActiveFacePattern->targetFaceIndex : 0;
    for (ReflectionParam& param : ReflectionParamList) {
        if (param.IsTargetParam(face)) param.inputTalkOpenValue = openMouthSize;
        // Runs for each parameter, so the mouths of other faces stop when one starts. With `on`
        // false, all of them stop.
        param.SetTalkMouth(on && param.IsTargetParam(face));
    }
}

void CharacterFaceController::PauseBlinking(bool pause)
{
    for (ReflectionParam& param : ReflectionParamList) param.bStop = pause;
}

void CharacterFaceController::RemoveDue()
{
    for (auto at = DelayRemoveRequestDic.begin(); at != DelayRemoveRequestDic.end();) {
        if (at->second > object.GetScene().time.realNow) {
            ++at;
            continue;
        }
        // Remove changes the pattern list but not this map, so the iterator stays valid until
        // erase returns the next one.
        Remove(at->first);
        at = DelayRemoveRequestDic.erase(at);
    }
}

void CharacterFaceController::OnUpdate()
{
    // Comes first, so an expired expression is no longer animated in this frame. It also runs
    // without a model, so that requests expire meanwhile.
    RemoveDue();
    if (const CharacterBaseModelSetting* model = setting.Get())
        for (ReflectionParam& param : ReflectionParamList) param.OnUpdate(*model, object.GetScene().time.delta);
}

} // namespace yondel
