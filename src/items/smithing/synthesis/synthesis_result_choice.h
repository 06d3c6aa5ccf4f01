#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "resources/window_index.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

/// What a synthesis is to give. A tap lets the player choose it, another takes it out again.
class SynthesisResultChoice : public YondelBehaviour {
public:
    /// None while nothing is chosen.
    const IYondelItemData& ItemData() const { return itemData; }
    /// Told to nobody.
    void Setup(const IYondelItemData& item);
    /// The player has chosen, or taken out.
    Event<> OnUpdateResultCellNotify;
    void OnClickIcon();

protected:
    /// What the window in which he chooses is set up with.
    struct Offer {
        WindowIndex synthesis;
        int rarity = 0;
        std::uint64_t groupId = 0;
    };
    /// None while there is nothing to choose.
    virtual std::optional<Offer> OfferNow() const = 0;
    virtual void UpdateUI() = 0;
    /// Without a description there is no outcome to tell of.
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

/// One outcome of a synthesis of equipment.
class UIEquipmentSynthesisSelectResultCell : public SynthesisResultChoice {
public:
    struct Outcome {
        std::uint64_t GroupId = 0;
        int TargetRarity = 0;
        std::uint32_t Probability = 0; // in percent
        bool IsRandom = false;         // the server chooses
    };
    /// A choice of another group or rarity is dropped.
    void SetOutcome(const Outcome& newOutcome);
    void Clear() { SetOutcome({}); }
    bool NeedsChoice() const { return !ItemData() && outcome.Probability > 0 && !outcome.IsRandom; }
    /// The first piece that fits, of the first character who has one.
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
