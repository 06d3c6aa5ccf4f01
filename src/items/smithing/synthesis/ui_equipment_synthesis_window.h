#pragma once
#include "items/smithing/synthesis/item_synthesis_window_base.h"
#include "items/spending/gold_cost.h"

namespace yondel {

class UICommonSynthesisConfirmWindow;
class UIEquipmentSynthesisSelectResultCell;

/// Part of UIEquipmentSynthesisWindow: warns that one of the materials is the very item that the player hopes to get.
class UIEquipmentSynthesisLossConfirmWindow : public FieldWindow {
public:
    void Setup(const IYondelItemData& item, std::function<void()> okAction);
    void OnClickOk();

private:
    Field<Ref<UIItemDataIcon>> materialIcon{"materialIcon"}, resutlIcon{"resutlIcon"};
    Handlers<&UIEquipmentSynthesisLossConfirmWindow::OnClickOk> handlers;
    std::function<void()> OkAction;
};

/// Makes a piece of equipment from several of the same group, or from hammers. With luck the result has a higher
/// rarity.
class UIEquipmentSynthesisWindow : public SynthesisMaterialsWindow {
public:
    /// `Failed` is the outcome without great success.
    enum ResultCellType { Success, Failed };

    /// Opens without materials.
    void Setup();
    /// Adds one item in the first empty cell. An item of another group starts a new synthesis.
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
    /// The catalyst that the recipe needs, whether or not the player has it; none if it needs none.
    std::optional<std::uint64_t> SpecialCurrency() const;
    void ClearMaterials();
    void SetupResultCellInfo(int materialRarity);
    void DrawSpecialCurrency();
    void PickInInventory();
    void MaterialRecommend();
    void StartSynthesis();
    /// Returns whether a confirmation was open.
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
    std::uint64_t groupId = 0, sentGroupId = 0; // the group of the materials, now and in the last request
    // the codes of the results that the player chose last, by material group
    std::map<std::uint64_t, std::array<std::uint64_t, 2>> resultItemData;
};

} // namespace yondel
