#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;

/// A monster that is to become anima, and how many it gives.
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

/// The anima of one character, which the inventory has already.
class UIRecycleResultCell : public YondelBehaviour {
public:
    void Setup(std::uint64_t baseCharacterCode, std::uint32_t numOfAnima);

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> beforeCountLabel{"beforeCountLabel"}, afterCountLabel{"afterCountLabel"};
};

/// The anima that characters have become.
class UIRecycleResultDialog : public FieldWindow {
public:
    /// Of the monsters that have gone.
    void SetUp(const std::vector<Shared<CharacterInventoryInfo>>& resultInfos);
    /// Only a picture, with a message of its own.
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
