#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;
class UICharacterCellLarge;
class UIStatChangeRow;
class UIStatChanges;

/// What experience has made of a character or of the yondel.
class UILevelUpResultDialog : public FieldWindow {
public:
    void SetUp(
        const Shared<CharacterInventoryInfo>& before, const Shared<CharacterInventoryInfo>& after, bool isInParty);
    void SetUpYondel(const IconData& iconData, const std::string& name, const YondelLevelTableData& before,
        const YondelLevelTableData& after, std::uint32_t addExp);
    void OnClickClose() override;

private:
    void ShowLevels(std::uint32_t before, std::uint32_t after);

    Field<Ref<UIStatChangeRow>> levelRow{"levelRow"};
    Field<Ref<SceneObject>> characterOnly{"characterOnly"}; // its gauge and its limit
    Field<Ref<UICharacterCellLarge>> characterCell{"characterCell"};
    Field<Ref<UIStatChanges>> statChanges{"statChanges"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, expGot{"expGot"};
    Field<Ref<UILabel>> beforeMaxLevelLabel{"beforeMaxLevelLabel"}, afterMaxLevelLabel{"afterMaxLevelLabel"};
    Field<Ref<UIProgressBar>> expGauge{"expGauge"};
    bool isCharacterLevelUp = false;
};

} // namespace yondel
