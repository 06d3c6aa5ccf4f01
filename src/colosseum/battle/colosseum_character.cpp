/*
 * Builds a colosseum character in stages, so that its object can exist and take messages before
 * its looks are loaded. The constructors turn a server's record into model data and a row of the
 * master data. MakeRoot then gives an object an id and a team, Initialize adds the data and
 * actions, and Embody adds the states, the collider and the model. The stages share the
 * controllers stored in ColosseumObjectData: the callback at the end of Embody reads the ColorCtrl
 * that Initialize stored, so Initialize has to come first.
 */
#include "colosseum/battle/colosseum_character.h"

#include "battle/conditions/condition_controller.h"
#include "battle/objects/battle_controllers.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/battle_action_sets.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/field/field_figures.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/model_base.h"
#include "characters/models/player/player_model_loader.h"
#include "characters/models/rig/character_model_switch_controller.h"
#include "colosseum/battle/colosseum_object_data.h"
#include "core/ui_utility.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/objects/remote_object_controller.h"
#include "field/presentation/character_shader_utility.h"
#include "masterdata/helpers/character_table_helper.h"
#include "ui/widget/ui_text_analysis.h"

#include "engine/animation/animation_player.h"

namespace yondel {

Row<CharacterData> CharacterDataOf(const colosseum_characterinformation_struct& record)
{
    // The row is looked up by code and by the first avatar entry. Without avatar entries there is
    // nothing to look up, so the result is null and CanMake returns false.
    if (record.avatar.empty()) return nullptr;
    return CharacterTableHelper::GetCharacterData(record.code, static_cast<std::uint32_t>(record.avatar.front()));
}

ColosseumCharacter::ColosseumCharacter(const colosseum_characterinformation_struct& info)
    : PlayerCharacter(PlayerModelData(info)), record(info), charaData(CharacterDataOf(info))
{
    // The row can be null here, because the constructor runs before a caller is able to ask
    // CanMake; hence OrEmpty.
    if (record.name.empty()) record.name = OrEmpty(charaData).name;
    // Comes after the fallback, so that commands in a name from the master data are resolved too.
    if (TextAnalysis::IsContainAnalysisCommandChars(record.name)) record.name = UITextAnalysis::Analysis(record.name);
}

ColosseumCharacter::ColosseumCharacter(const battle_characterinformation_struct& info)
    : ColosseumCharacter(colosseum_characterinformation_struct{.serial = info.characterinfo.serial,
          .name = info.baseinformation.name,
          .code = info.characterinfo.code,
          .hp = info.baseinformation.maxhp,
          .avatar = info.characterinfo.avatar,
          .passiveskill = info.passiveskills})
{
    // The constructor called above made the model data from the reduced colosseum record; the full
    // battle record replaces them here.
    modelData = PlayerModelData(info);
    isSummon = info.baseinformation.summons;
}

std::shared_ptr<ActionBase> ColosseumCharacter::CreateCharacterAction()
{
    return std::make_shared<BattlePlayerAction>(modelData);
}

Routine ColosseumCharacter::PreloadAsync()
{
    CharacterModel = CreateCharacterModel();
    // This action only supplies the list of motion files. The actions that the unit uses are
    // loaded by Initialize.
    return CharacterModel->PreloadModelWithMotionAsync(CreateCharacterAction()->DataFilePaths(), LOAD_TYPE::BATTLE);
}

ColosseumObjectData& ColosseumCharacter::MakeRoot(std::uint32_t objectId, std::uint32_t teamId)
{
    auto& data = MakeEmpty("ColosseumPlayer").Add<ColosseumObjectData>();
    data.ObjectID = objectId;
    data.TeamId = teamId;
    // Handlers of messages call RemoteCtrl without testing it, so it is set together with the id
    // by which they find the unit. StateCtrl and ConditionCtrl follow only in Embody, and handlers
    // that use them test them for null.
    data.RemoteCtrl = &data.object.Need<RemoteObjectController>();
    return data;
}

void ColosseumCharacter::Initialize(ColosseumObjectData& data, const colosseum_use_team_struct& slot)
{
    data.object.name = Format("ColosseumPlayer_{0}", record.code);
    data.ActionCtrl = &data.object.Need<ActionController>();
    data.ColorCtrl = &data.object.Need<CharacterMaterialColorController>();
    data.Setup(charaData, record, slot);
    LoadPlayerAction(*data.ActionCtrl, modelData);
}

void ColosseumCharacter::Embody(ColosseumObjectData& data)
{
    using enum OBJECT_STATE;
    SceneObject& root = data.object;
    data.StateCtrl = &root.Need<BattleObjectStateController>();
    data.ConditionCtrl = &root.Need<ConditionController>();
    data.ModelSwitchCtrl = &root.Need<CharacterModelSwitchController>();
    data.EquipmentEffectCtrl = &root.Need<EquipmentEffectController>();
    // ADVENT must be among these states, because a summon starts in it.
    AddObjectStates(data,
        {IDLE, MOVE_REMOTE, DAMAGE, FAINT, KNOCKBACK, NO_MOTION_KNOCKBACK, BLOWOFF, DEAD, DEAD_LOOP, SP_ATK_REMOTE,
            SP_ATK_FAIL, RESURRECTION, PARALYSIS, RESTRICTION, STONE, FROZEN, CRYSTAL, SLEEP, INVINCIBLE, PREDATION,
            BE_PREDATION, VICTORY, ROTATION_REMOTE, ADVENT, POP_ADVENT, CROSS_RIVER, STOP});
    AddHitBattleCollider(root, data);
    Utility::AppearCharachter(root.transform, data.ModelScale, true);
    if (isSummon) {
        data.StateCtrl->HideStateCharacter(true);
        data.StateCtrl->FirstState = ADVENT;
    }
    // The callback runs once there is a model. It holds its own copy of the model data and doesn't
    // capture this character, which therefore needn't live until the loading is done.
    AttachModelLoader(root).MakeModelViaEmpty(
        modelData, data.GetAllMotionIds(), [unit = Ref(&data), look = modelData](MotionController& motion) {
            ResetPlayerModel(*unit, look, motion);
            motion.ChangeAnimationCullingType(AnimationCullingType::AlwaysAnimate);
            unit->ModelSwitchCtrl->Initialize(*unit, motion);
            // There may be no material control; then the model keeps the shader it has.
            if (CharaMaterialControl* materials = unit->ColorCtrl->Ctrl())
                CharacterShaderUtility::ChangeCharacterColosseumShader(*materials);
        });
}

} // namespace yondel
