#pragma once
#include "items/smithing/synthesis/item_synthesis_window_base.h"
#include "items/smithing/synthesis/synthesis_result_choice.h"

namespace yondel {

class UIAnimaSynthesisSelectResultCell : public SynthesisResultChoice {
public:
    /// Sets the anima that is converted, or 0 for none, and removes the result that the player has chosen.
    void SetSrcCode(std::uint64_t code);
    std::uint64_t SrcCode() const { return srcItemCode; }

private:
    std::optional<Offer> OfferNow() const override;
    void UpdateUI() override;

    std::uint64_t srcItemCode = 0;
};

/// Converts anima of some characters into those of another.
class UIAnimaSynthesisWindow : public ItemSynthesisWindowBase {
public:
    /// With item code 0 the window starts empty.
    void Setup(std::uint64_t itemCode, std::optional<WindowIndex> prevWindow);
    void ClearAll() override;
    void OnClickConfirmButton() override;

private:
    void OnCreate() override;
    void OnAppear() override;
    std::uint64_t PickingGroup() const override { return DestItemCode(); }
    bool IsMaterial(std::uint64_t itemCode) const override;
    Tab HomeTab() const override { return Tab::Anima; }

    std::uint64_t DestItemCode() const { return resultItemCell->ItemData().Code; }
    void UpdateResultItem();
    void OnRecvItemSynthesisResult(enum_item_convert_success_type::type success, const MaterialPicks::Items& items);
    void OnClickSuccessiveSynthesisButton();

    Field<Ref<UIAnimaSynthesisSelectResultCell>> resultItemCell{"resultItemCell"};
};

} // namespace yondel
