#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;

/// A monster to be recycled, and the number of anima that it gives.
class UIRecycleResultPreviewCell : public YondelBehaviour {
public:
    void Setup(const Shared<CharacterInventoryInfo>& charaInfo, std::uint32_t numOfAnima);
    Shared<CharacterInventoryInfo> CharaInfo;
    std::uint32_t NumOfAnima = 0;
    bool IsDisplayWarning() const;

private:
    Field<Ref<UIItemDataIcon>> monsterDataIcon{"monsterDataIcon"}, animaDataIcon{"animaDataIcon"};
    Field<Ref<UILabel>> animaPossenssionCountLabel{"animaPossenssionCountLabel"};
};

/// The received anima of one character. The inventory already includes them.
class UIRecycleResultCell : public YondelBehaviour {
public:
    void Setup(std::uint64_t baseCharacterCode, std::uint32_t numOfAnima);

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> beforeCountLabel{"beforeCountLabel"}, afterCountLabel{"afterCountLabel"};
};

/// Shows the anima that the player got for recycled monsters.
class UIRecycleResultDialog : public FieldWindow {
public:
    /// `resultInfos` are the recycled monsters.
    void SetUp(const std::vector<Shared<CharacterInventoryInfo>>& resultInfos);
    /// Shows only an icon and a message.
    void SetUp(const IconData& iconData, const std::string& message);
    void OnClickClose() override;

private:
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UITable>> uiTable{"uiTable"};
    Field<Template<UIRecycleResultCell>> cellTemplate{"cellTemplate"};
    Field<Ref<UIItemDataIcon>> singleIcon{"singleIcon"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    CellList<UIRecycleResultCell> cells;
};

} // namespace yondel
