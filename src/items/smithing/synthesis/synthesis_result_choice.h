#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "resources/window_index.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

/// The result that the player wants from a synthesis. A tap opens the choice; a tap on a chosen result removes it.
class SynthesisResultChoice : public YondelBehaviour {
public:
    /// Empty while nothing is chosen.
    const IYondelItemData& ItemData() const { return itemData; }
    /// Doesn't raise OnUpdateResultCellNotify.
    void Setup(const IYondelItemData& item);
    /// Raised when the player has chosen or removed a result.
    Event<> OnUpdateResultCellNotify;
    void OnClickIcon();

protected:
    /// The arguments for the window in which the player chooses.
    struct Offer {
        WindowIndex synthesis;
        int rarity = 0;
        std::uint64_t groupId = 0;
    };
    /// None if the player can't choose a result now.
    virtual std::optional<Offer> OfferNow() const = 0;
    virtual void UpdateUI() = 0;
    /// Without a description the details of the outcome are hidden.
    void Draw(const std::optional<std::string>& description, std::uint32_t probability, bool isDisabled);

private:
    void OnSelectItem(const IYondelItemData& item);

    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> itemTypeDescription{"itemTypeDescription"}, probabilityLabel{"probabilityLabel"},
        nameLabel{"nameLabel"};
    Field<Ref<SceneObject>> disableFilterObject{"disableFilterObject"}, itemInfoRootObject{"itemInfoRootObject"},
        chooseMark{"chooseMark"};
    Handlers<&SynthesisResultChoice::OnClickIcon> handlers;
    IYondelItemData itemData;
};

/// One possible outcome of a synthesis of equipment.
class UIEquipmentSynthesisSelectResultCell : public SynthesisResultChoice {
public:
    struct Outcome {
        std::uint64_t GroupId = 0;
        int TargetRarity = 0;
        std::uint32_t Probability = 0; // in percent
        bool IsRandom = false;         // the server chooses the item
    };
    /// Removes the chosen item if it doesn't fit the new outcome.
    void SetOutcome(const Outcome& newOutcome);
    void Clear() { SetOutcome({}); }
    bool NeedsChoice() const { return !ItemData() && outcome.Probability > 0 && !outcome.IsRandom; }
    /// Chooses the first item that fits, in the order of the character table.
    void Recommend();

private:
    bool IsKnown() const { return outcome.GroupId != 0 && outcome.TargetRarity != 0; }
    bool Fits(const masterdata::ItemData& item) const
    {
        return item.groupId == outcome.GroupId && item.rarity == outcome.TargetRarity;
    }
    std::optional<Offer> OfferNow() const override;
    void UpdateUI() override;

    Field<Ref<SceneObject>> randomIconObject{"randomIconObject"};
    Outcome outcome;
};

} // namespace yondel
