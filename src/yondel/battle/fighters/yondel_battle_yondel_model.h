#pragma once
#include "characters/models/yondel/yondel_model.h"
#include "core/shared.h"
#include "yondel/parts/yondel_parts_character.h"

#include <map>

namespace yondel {

class CharacterBaseModelSetting;
class YondelBattleBattleData;
class YondelBattlePartExtendSetInfo;
class YondelPartsFieldData;

/// The actions shared by all yondels in a yondel battle.
struct YondelBattleYondelAction final : YondelAction {
    static constexpr const char* CommonActionPath = "Action/ACT_BATTLE_YONDELBATTLE_COMMON";
    explicit YondelBattleYondelAction(const YondelModelData&) { AddFile(CommonActionPath); }
};

/// A yondel whose body can be replaced while it is being shown.
class YondelBattleYondelModel final : public YondelModel {
public:
    using YondelModel::bodyModel;
    using YondelModel::YondelModel;
    /// Replaces the body according to the current model data, and returns the new one.
    SceneObject* RecreateBodyModel();
    /// Creates only the body's model, fitted to the base model to which `settings` belong.
    SceneObject* CreateBodyModelCustomer(CharacterBaseModelSetting& settings) const;
};

/// A part on the yondel in the loadout window.
class YondelBattleLoadPartsCharacter final : public YondelPartsCharacter {
public:
    using SetInfo = Shared<YondelBattlePartExtendSetInfo>;
    using OnLoad = std::function<void(YondelPartsFieldData*)>;

    SetInfo extendSetInfo;
    Ref<YondelPartsFieldData> fieldPartData;

    Routine Initialize(SetInfo setInfo, Ref<YondelBattleBattleData> yondel, OnLoad onLoad = {});
    void Clear();
    bool IsEmpty() const { return !extendSetInfo && !fieldPartData; }
};

/// The parts on the yondel in the loadout window. Its routines have to be stopped before it is destroyed.
class YondelBattleYondelLoadParts {
public:
    using Slot = YondelBattleYondelPartsSlot;
    using SetInfo = YondelBattleLoadPartsCharacter::SetInfo;
    explicit YondelBattleYondelLoadParts(YondelBattleBattleData& battleData);

    Routine MakeYondelParts(std::vector<SetInfo> setInfoList, std::function<void()> onLoad = {});
    /// With a null `setInfo` the slot is emptied, and `onLoad` isn't called.
    Routine ReplaceEquipSlot(Slot slot, SetInfo setInfo, YondelBattleLoadPartsCharacter::OnLoad onLoad = {});
    void ShowAllEquipSlot();
    void ShowEquipSlot(Slot slot, bool show);
    SetInfo GetEquipSlotSetInfo(Slot slot) { return partsCharacters[slot].extendSetInfo; }

private:
    Ref<YondelBattleBattleData> battleData;
    std::map<Slot, YondelBattleLoadPartsCharacter> partsCharacters;
};

} // namespace yondel
