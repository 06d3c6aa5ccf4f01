#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

class UIItemDataIcon;

/// A cell for one part that a synthesis consumes.
class UIYondelPartsSynthesisMaterialCell final : public YondelBehaviour {
public:
    UIYondelPartsSynthesisMaterialCell();
    /// Without a part, the cell is empty. `isInUse` is false for parts beyond the required number.
    void Show(Row<YondelPartsData> part, bool isInUse, bool isEditable, std::function<void()> onClick);
    void OnClickCell() { SafeInvoke(std::function(clicked)); }

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> possessionCountLabel{"possessionCountLabel"}, useCountLabel{"useCountLabel"};
    Field<Ref<SceneObject>> addMark{"addMark"}, counts{"counts"}, disableFilter{"disableFilter"};
    Handlers<&UIYondelPartsSynthesisMaterialCell::OnClickCell> handlers;
    std::function<void()> clicked;
};

/// One possible outcome of a synthesis, with the part that the player has chosen for it.
class UIYondelPartsSynthesisSelectResultCell final : public YondelBehaviour {
public:
    struct Outcome {
        std::uint64_t GroupId = 0;
        YondelPartsCategory PartsCategory{};
        int TargetRarity = 0;
        std::uint32_t Probability = 0; // percent
    };
    UIYondelPartsSynthesisSelectResultCell();

    /// Keeps the part that the player has chosen if the new outcome allows it.
    void SetOutcome(const Outcome& newOutcome);
    void Clear() { SetOutcome({}); }
    void OnSelectItem(const IYondelItemData& item);
    const IYondelItemData& ItemData() const { return itemData; }
    /// Whether the player has chosen a part, or needn't because the outcome can't occur.
    bool IsResolved() const { return itemData || outcome.Probability == 0; }
    /// Raised when the player has made or removed a choice.
    Event<> OnUpdateResultCellNotify;
    void OnClickIcon();

private:
    bool IsKnown() const { return outcome.GroupId != 0 && outcome.TargetRarity != 0; }
    bool IsDisabled() const { return !IsKnown() || outcome.Probability == 0; }
    void UpdateUI();

    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> stateLabel{"stateLabel"}, typeDescriptionLabel{"typeDescriptionLabel"},
        probabilityLabel{"probabilityLabel"};
    Field<Ref<SceneObject>> itemInfoRoot{"itemInfoRoot"}, chooseMark{"chooseMark"}, disableFilter{"disableFilter"};
    Handlers<&UIYondelPartsSynthesisSelectResultCell::OnClickIcon> handlers;
    Outcome outcome;
    IYondelItemData itemData;
};

/// One of the parts that the player can choose from.
class UIYondelPartsSynthesisSelectResultItemCell final : public YondelBehaviour {
public:
    UIYondelPartsSynthesisSelectResultItemCell();
    void Setup(const IYondelItemData& item);
    void MarkIfItShows(const IYondelItemData& chosen);
    Event<const IYondelItemData&> OnClickCellEvent;
    void onClickCell() { OnClickCellEvent(itemData); }

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<SceneObject>> chosenMark{"chosenMark"};
    Handlers<&UIYondelPartsSynthesisSelectResultItemCell::onClickCell> handlers;
    IYondelItemData itemData;
};

} // namespace yondel
