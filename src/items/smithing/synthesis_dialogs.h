#pragma once
#include "masterdata/item_data.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIItemDataIcon;
class UIYondelPartsSynthesisSelectResultItemCell;

/// Lets the player choose what a synthesis is to give.
class UICommonSynthesisSelectResultWindow final : public FieldWindow {
public:
    UICommonSynthesisSelectResultWindow();
    /// For the synthesis window that SynthesisModel names as the current one. It forgets who listened before.
    void Setup(int rarity, std::uint64_t groupId, std::optional<YondelPartsCategory> partsCategory);
    /// Just before it closes; not without a choice.
    Event<const IYondelItemData&> OnSelectItemNotify;

    void OnClickSelectParts();
    void OnClickShowDetailParts();

private:
    using This = UICommonSynthesisSelectResultWindow;
    void SetupPartsSynthesis(int rarity, YondelPartsCategory category);
    void ShowItemList(const std::vector<IYondelItemData>& items);
    void SetItemCell(const IYondelItemData& item);

    Field<Ref<UILabel>> partsTitleLabel{"partsTitleLabel"}, partsCellNameLabel{"partsCellNameLabel"};
    Field<Ref<UIGrid>> itemTable{"itemTable"};
    Field<Template<UIYondelPartsSynthesisSelectResultItemCell>> ItemCell{"ItemCell"};
    Field<Ref<SceneObject>> NoExistCharacterDescriptionRoot{"NoExistCharacterDescriptionRoot"};
    Field<Ref<UIItemDataIcon>> partsIcon{"partsIcon"};
    Field<Ref<UIButton>> selectPartsButton{"selectPartsButton"};
    Handlers<&This::OnClickSelectParts, &This::OnClickShowDetailParts> handlers;
    CellList<UIYondelPartsSynthesisSelectResultItemCell> itemCells;
    IYondelItemData selectedItemData;
};

/// Part of a synthesis window: shows all that will be used up, and warns of parts that have been built up.
class UICommonSynthesisConfirmWindow final : public FieldWindow {
public:
    UICommonSynthesisConfirmWindow();
    /// One entry for each unit.
    void Setup(const std::vector<IYondelItemData>& materials, std::function<void()> onClickConfirmAction);
    void OnClickConfirm();

private:
    Field<Ref<UITable>> table{"table"};
    Field<Template<UIItemDataIcon>> iconPrefab{"iconPrefab"};
    Handlers<&UICommonSynthesisConfirmWindow::OnClickConfirm> handlers;
    CellList<UIItemDataIcon> icons;
    std::function<void()> NotifyOnClickConfirm;
    bool isExistReinforcedItem = false;
};

/// One thing that a synthesis has given.
class UICommonSynthesisResultCell final : public YondelBehaviour {
public:
    UICommonSynthesisResultCell();
    void Setup(const IYondelItemData& item);

private:
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
};

/// A yondel part with its level; nothing for none.
void ShowSynthesisItem(UIItemDataIcon& icon, const IYondelItemData& item);

} // namespace yondel
