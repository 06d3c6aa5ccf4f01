#pragma once
#include "core/lent.h"
#include "items/inventory/item_inventory_info.h"
#include "items/inventory_windows/inventory_tabs.h"
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/structs.h"
#include "resources/window_index.h"

namespace yondel {

class UIInventoryWindowBase;

/// Makes items, equipment, yondel parts and anima out of others. Also remembers the recipe while the player picks
/// materials in the inventory.
class SynthesisModel : public ListeningModel {
public:
    using Items = std::vector<stack_item_struct>;
    static SynthesisModel& Get() { return GetModel<SynthesisModel>(); }

    // True while the player picks further materials in the inventory.
    bool IsInventorySynthesisMode = false;
    Lent<bool> IsFirstMaterialCellSelecting;
    std::optional<WindowIndex> CurrentItemSynthesisWindow;
    std::uint64_t SynthesisGroupId = 0;
    std::int32_t ItemSynthesisLimitLevel = 0; // the highest rarity that the facility can use
    std::vector<std::uint64_t> ItemSynthesisItemCodes, EquipmentsRarityGroupId;
    std::vector<std::uint32_t> ItemSynthesisItemSerialCodes;
    InventoryTabs::TabTypes GetCurrentSynthesisInventoryTabs() const;
    /// The inventory tabs with possible first materials for a synthesis of equipment.
    static InventoryTabs::TabTypes GetSynthesisEquipmentInventoryTabs();
    /// `itemCodes` are the materials in the cells of the synthesis window. If all are 0 the mode stays off.
    void StartInventorySynthesisMode(UIInventoryWindowBase& inventory, std::uint64_t inGoingGroupId,
        std::vector<std::uint64_t> itemCodes, std::vector<std::uint32_t> serials = {});
    void EndInventorySynthesisMode();
    /// Returns from the inventory to the synthesis window. False if that window no longer exists.
    bool OpenSynthesisWindow();
    void ClearSynthesisWindow();

    // The filters that the player last used when choosing a result.
    std::string SelectResultWindowFilterHeroStr;
    std::uint32_t SelectResultWindowBeastSpecies = 0;

    /// The highest rarity that the yondel's facility can use for the synthesis of this window.
    static std::int32_t LimitOf(WindowIndex window);
    // Whether the yondel has the facility for this synthesis. `isGenerate`: `item` is the product, not the material.
    bool ValidateItemSynthesisFacilityFunction(const StackItem& item, bool isGenerate, bool isShowDialog) const;
    bool ValidateEuipmentSynthesisFacilityFunction(const IYondelItemData& data, bool isShowDialog) const;
    bool ValidateYondelPartsSynthesisFacilityFunction(const IYondelItemData& data, bool isShowDialog) const;
    bool ValidateAnimaSynthesisFacilityFunction(bool isShowDialog) const;

    /// Opens the synthesis window for this kind of material; `serial` is needed for a yondel part. If the facility is
    /// missing, the player is told.
    void OpenSynthesisWindow(
        const IYondelItemData& data, std::optional<WindowIndex> prevWindow, std::optional<std::uint32_t> serial) const;
    void OpenItemSynthesisWindowFromGenerate(const StackItemInventoryInfo& itemInfo) const;
    void OpenYondelPartsSynthesisWindow(const IYondelItemData& data, std::uint32_t serial) const;

    // A result code of 0 means that the player doesn't choose the result. Without a connection the player is told.
    /// Distributes the materials over the syntheses in their order. Sends nothing if they are too few.
    void SendRequestItemSynthesis(Items materials, std::uint32_t unitMaterialCost, std::uint32_t synthesisCount);
    void SendRequestEquipSynthesis(std::uint64_t inGoingGroupId, std::uint64_t successCode, std::uint64_t failedCode,
        const Items& materials, std::optional<std::uint64_t> specialCurrencyCode);
    void SendRequestYondelPartsSynthesis(
        std::uint64_t successCode, std::uint64_t failureCode, const std::vector<serial_item_struct>& materials);
    void SendRequestAnimaSynthesis(std::uint64_t targetItemCode, const Items& materials);
    /// Raised for items, equipment and yondel parts.
    Event<const std::vector<synthesis_result_struct>&> OnRecvItemSynthesisResult;
    /// Raised for anima, only after a success.
    Event<enum_item_convert_success_type::type, const Items&> OnReceivedItemConvertResult;

private:
    void Listen() override;

    PendingRequest pending;
};

} // namespace yondel
