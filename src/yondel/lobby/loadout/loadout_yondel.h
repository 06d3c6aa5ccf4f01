#pragma once
#include "characters/models/yondel/yondel_character.h"
#include "yondel/battle/fighters/yondel_battle_yondel_model.h"
#include "yondel/lobby/loadout_presets.h"

namespace yondel {

class YondelBattleBattleData;

/// The yondel that the loadout window shows, and the preset that the player edits on it. The server learns of it when
/// he saves.
class UIYondelBattleEquipLoadCharacter final : public YondelCharacter {
public:
    using Slot = YondelBattleYondelPartsSlot;
    /// Edits a copy.
    UIYondelBattleEquipLoadCharacter(Row<YondelTableData> body, const YondelBattlePresetInfo& presetInfo);

    const Shared<YondelBattlePresetInfo> PresetInfoTemp;
    Ref<YondelBattleBattleData> BattleData; // once it is made
    /// The parts on it. Their routines must not outlive this character.
    std::optional<YondelBattleYondelLoadParts> yondelLoadParts;
    /// The bones that parts can hang from. A model may lack some.
    std::map<YondelBattlePartSlotPos, Ref<Transform>> BonePosDict;

    Routine PreloadAsync();
    SceneObject* MakeCharacter() override;
    std::shared_ptr<ModelBase> CreateCharacterModel() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    void SetupObjectComponent(SceneObject& yondelObject) override;

    /// Of the parts in the preset.
    std::vector<std::uint32_t> GetLoadPartDataSerialList() const;
    /// The preset changes at once, the yondel during the routine. A part stays where it is shown; none empties the
    /// slot.
    Routine ReplaceEquipSlot(Slot slot, const YondelBattleLoadPartsCharacter* part);
    /// The preset changes at once, the yondel as soon as the body's model is there.
    Routine ChangeBody(const YondelTableData& body);

    /// The nearest one that is near enough to carry a part there, or none.
    Transform* FindBoneObj(Vec3 worldPos) const;
    void ShowBodyModel(bool show);
    /// What the model of another body is fitted to.
    CharacterBaseModelSetting* ModelSettings() const;

private:
    YondelBattleYondelModel& Model() { return static_cast<YondelBattleYondelModel&>(*CharacterModel); }
    Row<YondelTableData> TableData;
    Routine Mount(Slot slot, Shared<YondelBattlePartExtendSetInfo> set);
    Routine MakeBodyAnew();
    void SearchAllBoneObj();
};

} // namespace yondel
