#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class SpeciesSelector;
class UIYondelPartsSynthesisSelectResultItemCell;

/// A possible result of a synthesis, with a button to choose it.
class UISynthesisResultOffer : public YondelBehaviour {
public:
    /// Without `onSelect` the button is disabled.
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

/// The player chooses the result of a synthesis: a yondel part, an anima, or a character and then one of its two pieces
/// of equipment.
class UICommonSynthesisSelectResultWindow final : public FieldWindow {
public:
    /// Lists results for the synthesis window that SynthesisModel::CurrentItemSynthesisWindow names. For anima
    /// `groupId` is the code of the converted anima. Removes all earlier listeners of OnSelectItemNotify.
    void Setup(int rarity, std::uint64_t groupId, std::optional<YondelPartsCategory> partsCategory);
    /// Raised just before the window closes, if the player has chosen something.
    Event<const IYondelItemData&> OnSelectItemNotify;

private:
    using This = UICommonSynthesisSelectResultWindow;
    /// The cell can also show a character.
    using Cell = UIYondelPartsSynthesisSelectResultItemCell;
    void OnCreate() override;
    void SetupPartsSynthesis(YondelPartsCategory category);
    void SetupAnimaSynthesis();
    void SetupEquipmentSynthesis();
    void OnChangeFilterHero();
    /// Lists the characters of this section of the library, or all for 0.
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
    // the second one is only used for equipment
    Field<Ref<UISynthesisResultOffer>> mainOffer{"mainOffer"}, subOffer{"subOffer"};
    CarouselList<Cell, IYondelItemData> cells;
    std::vector<Row<CharacterData>> validCharacterData;
    IYondelItemData selectedEntry;
    int targetRarity = 0;
    std::uint64_t targetGroupId = 0;
};

} // namespace yondel
