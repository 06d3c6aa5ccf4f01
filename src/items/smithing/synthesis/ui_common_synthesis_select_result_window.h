#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class SpeciesSelector;
class UIYondelPartsSynthesisSelectResultItemCell;

/// One thing that the player can take as the result of a synthesis, or an empty place for one.
class UISynthesisResultOffer : public YondelBehaviour {
public:
    /// Without `onSelect` it can't be taken.
    void Show(const IYondelItemData& item, std::function<void()> onSelect);
    void OnClickSelect() { SafeInvoke(selected); }
    void OnClickShowDetail();

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UIButton>> selectButton{"selectButton"};
    Handlers<&UISynthesisResultOffer::OnClickSelect, &UISynthesisResultOffer::OnClickShowDetail> handlers;
    std::function<void()> selected;
};

/// Lets the player choose what a synthesis is to give: a part, an anima, or a character and one of his two pieces.
class UICommonSynthesisSelectResultWindow final : public FieldWindow {
public:
    /// For the synthesis window that SynthesisModel names as the current one. For anima the group is the code of the
    /// one that is converted. It forgets who listened before.
    void Setup(int rarity, std::uint64_t groupId, std::optional<YondelPartsCategory> partsCategory);
    /// Just before it closes; not without a choice.
    Event<const IYondelItemData&> OnSelectItemNotify;

private:
    using This = UICommonSynthesisSelectResultWindow;
    /// A character is shown as any item is.
    using Cell = UIYondelPartsSynthesisSelectResultItemCell;
    void OnCreate() override;
    void SetupPartsSynthesis(YondelPartsCategory category);
    void SetupAnimaSynthesis();
    void SetupEquipmentSynthesis();
    void OnChangeFilterHero();
    /// Those of this section of the library; with 0, all.
    void ShowCharaList(std::uint32_t section);
    void ShowList(std::vector<IYondelItemData> entries);
    void Select(const IYondelItemData& entry);
    void Offer(UISynthesisResultOffer& place, const IYondelItemData& item, bool canBeTaken);

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, filterLabel{"filterLabel"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<Cell>> ItemCell{"ItemCell"};
    Field<Ref<SceneObject>> NoExistCharacterDescriptionRoot{"NoExistCharacterDescriptionRoot"},
        filterContainer{"filterContainer"};
    Field<Ref<UIPopupList>> heroPopupList{"heroPopupList"};
    Field<Ref<SpeciesSelector>> speciesSelector{"speciesSelector"};
    Field<Ref<UISynthesisResultOffer>> mainOffer{"mainOffer"}, subOffer{"subOffer"}; // the second for equipment only
    CarouselList<Cell, IYondelItemData> cells;
    std::vector<Row<CharacterData>> validCharacterData;
    IYondelItemData selectedEntry;
    int targetRarity = 0;
    std::uint64_t targetGroupId = 0;
};

} // namespace yondel
