#pragma once
#include "characters/models/yondel/yondel_character.h"
#include "yondel/battle/fighters/yondel_battle_yondel_model.h"
#include "yondel/lobby/loadout_presets.h"

namespace yondel {

class YondelBattleBattleData;

/// The yondel in the loadout window, and the preset that the player is editing. The preset is sent to the server only
/// when the player saves.
class UIYondelBattleEquipLoadCharacter final : public YondelCharacter {
public:
    using Slot = YondelBattleYondelPartsSlot;
    /// Edits a copy of `presetInfo`.
    UIYondelBattleEquipLoadCharacter(Row<YondelTableData> body, const YondelBattlePresetInfo& presetInfo);

    const Shared<YondelBattlePresetInfo> PresetInfoTemp;
    Ref<YondelBattleBattleData> BattleData; // none until the yondel has been created
    /// The parts on the yondel. Their routines must not outlive this character.
    std::optional<YondelBattleYondelLoadParts> yondelLoadParts;
    /// The bones that parts can be attached to. A model may lack some of them.
    std::map<YondelBattlePartSlotPos, Ref<Transform>> BonePosDict;

    Routine PreloadAsync();
    SceneObject* MakeCharacter() override;
    std::shared_ptr<ModelBase> CreateCharacterModel() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    void SetupObjectComponent(SceneObject& yondelObject) override;

    /// The serials of the preset's parts.
    std::vector<std::uint32_t> GetLoadPartDataSerialList() const;
    /// Changes the preset at once, and the yondel during the routine. The part keeps the place where it is being shown;
    /// a null `part` empties the slot.
    Routine ReplaceEquipSlot(Slot slot, const YondelBattleLoadPartsCharacter* part);
    /// Changes the preset at once, and the yondel when the body's model has loaded.
    Routine ChangeBody(const YondelTableData& body);

    /// The nearest bone that is close enough to carry a part there, or none.
    Transform* FindBoneObj(Vec3 worldPos) const;
    void ShowBodyModel(bool show);
    /// The settings for fitting the model of another body.
    CharacterBaseModelSetting* ModelSettings() const;

private:
    YondelBattleYondelModel& Model() { return static_cast<YondelBattleYondelModel&>(*CharacterModel); }
    Row<YondelTableData> TableData;
    Routine Mount(Slot slot, Shared<YondelBattlePartExtendSetInfo> set);
    Routine MakeBodyAnew();
    void SearchAllBoneObj();
};

} // namespace yondel
