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

/// The actions of all yondels in a yondel battle.
struct YondelBattleYondelAction final : YondelAction {
    static constexpr const char* CommonActionPath = "Action/ACT_BATTLE_YONDELBATTLE_COMMON";
    explicit YondelBattleYondelAction(const YondelModelData&) { AddFile(CommonActionPath); }
};

/// A yondel whose body can be changed while it stands there.
class YondelBattleYondelModel final : public YondelModel {
public:
    using YondelModel::bodyModel;
    using YondelModel::YondelModel;
    /// From the model data as they are now; the answer is the new body.
    SceneObject* RecreateBodyModel();
    /// A body alone, on a base that somebody else shows.
    SceneObject* CreateBodyModelCustomer(CharacterBaseModelSetting& settings) const;
};

/// A part on the yondel of a loadout.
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

/// The parts on the yondel of a loadout. Its routines have to end before it does.
class YondelBattleYondelLoadParts {
public:
    using Slot = YondelBattleYondelPartsSlot;
    using SetInfo = YondelBattleLoadPartsCharacter::SetInfo;
    explicit YondelBattleYondelLoadParts(YondelBattleBattleData& battleData);

    Routine MakeYondelParts(std::vector<SetInfo> setInfoList, std::function<void()> onLoad = {});
    /// None: the slot becomes empty, and `onLoad` isn't called.
    Routine ReplaceEquipSlot(Slot slot, SetInfo setInfo, YondelBattleLoadPartsCharacter::OnLoad onLoad = {});
    void ShowAllEquipSlot();
    void ShowEquipSlot(Slot slot, bool show);
    SetInfo GetEquipSlotSetInfo(Slot slot) { return partsCharacters[slot].extendSetInfo; }

private:
    Ref<YondelBattleBattleData> battleData;
    std::map<Slot, YondelBattleLoadPartsCharacter> partsCharacters;
};

} // namespace yondel
