#pragma once
#include "items/smithing/synthesis/item_synthesis_window_base.h"
#include "items/spending/gold_cost.h"

namespace yondel {

class UICommonSynthesisConfirmWindow;
class UIEquipmentSynthesisSelectResultCell;

/// Part of UIEquipmentSynthesisWindow: the player is about to use up the very piece that he hopes to get.
class UIEquipmentSynthesisLossConfirmWindow : public FieldWindow {
public:
    void Setup(const IYondelItemData& item, std::function<void()> okAction);
    void OnClickOk();

private:
    Field<Ref<UIItemDataIcon>> materialIcon{"materialIcon"}, resutlIcon{"resutlIcon"};
    Handlers<&UIEquipmentSynthesisLossConfirmWindow::OnClickOk> handlers;
    std::function<void()> OkAction;
};

/// Makes a piece of equipment out of several of one group, or of hammers: with luck a rarer one.
class UIEquipmentSynthesisWindow : public SynthesisMaterialsWindow {
public:
    /// `Failed` is the plain success.
    enum ResultCellType { Success, Failed };

    /// Without materials.
    void Setup();
    /// One of it, into the first empty cell. One of another group begins a new synthesis.
    void AddMaterial(const IYondelItemData& item);
    void ClearAll() override;

    void OnClickRecommendMaterial();
    void OnClickRecommendResult();
    void OnClickStartSynthesis();
    void OnClickClose() override;

private:
    using This = UIEquipmentSynthesisWindow;
    static constexpr std::size_t cellDefaultNum = 3;
    static constexpr int maxMaterialItemLevel = 6;
    void OnCreate() override;
    void OnAppear() override;
    void Draw() override;
    void OnTouchMaterialIcon(std::size_t cell) override;

    const StackedItemConvertData& Recipe() const;
    /// The catalyst that goes with the request, whether the player has it or not.
    std::optional<std::uint64_t> SpecialCurrency() const;
    void ClearMaterials();
    void SetupResultCellInfo(int materialRarity);
    void DrawSpecialCurrency();
    void PickInInventory();
    void MaterialRecommend();
    void StartSynthesis();
    /// Whether one was open.
    bool CloseConfirmations();
    void OnRecvItemSynthesisResult(const std::vector<synthesis_result_struct>& results);
    void OnInventoryUpdated();

    Field<Ref<UIButton>> synthesisButton{"synthesisButton"}, recommendMaterialButton{"recommendMaterialButton"},
        recommendResultButton{"recommendResultButton"};
    Field<Ref<UILabel>> synthesisButtonLabel{"synthesisButtonLabel"},
        normalCurrencyCountLabel{"normalCurrencyCountLabel"}, specialCurrencyNameLabel{"specialCurrencyNameLabel"},
        specialCurrencyPossessionLabel{"specialCurrencyPossessionLabel"},
        specialCurrencyWarningMessage{"specialCurrencyWarningMessage"};
    Field<Ref<UICommonSynthesisConfirmWindow>> synthesisConfirmWindow{"synthesisConfirmWindow"};
    Field<Ref<UIEquipmentSynthesisLossConfirmWindow>> synthesisLossConfirmWindow{"synthesisLossConfirmWindow"};
    Field<std::vector<Ref<UIEquipmentSynthesisSelectResultCell>>> selectResultCellList{"selectResultCellList"};
    Field<Ref<SceneObject>> normalCurrencyInfoRoot{"normalCurrencyInfoRoot"},
        specialCurrencyIconMask{"specialCurrencyIconMask"};
    Field<Ref<UIToggle>> exceptHammerFromRecommendToggle{"exceptHammerFromRecommendToggle"};
    Field<Ref<UIItemDataIcon>> specialCurrencyIcon{"specialCurrencyIcon"};
    Handlers<&This::OnClickRecommendMaterial, &This::OnClickRecommendResult, &This::OnClickStartSynthesis> handlers;

    GoldCost goldCost;
    std::uint64_t groupId = 0, sentGroupId = 0; // of the materials; the inventory may change before the answer comes
    std::map<std::uint64_t, std::array<std::uint64_t, 2>> resultItemData; // the codes that he chose last, by that
};

} // namespace yondel
