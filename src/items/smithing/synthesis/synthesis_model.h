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

/// Making items, equipment, parts and anima out of others.
class SynthesisModel : public ListeningModel {
public:
    using Items = std::vector<stack_item_struct>;
    static SynthesisModel& Get() { return GetModel<SynthesisModel>(); }

    // While the player picks materials in the inventory.
    bool IsInventorySynthesisMode = false;
    Lent<bool> IsFirstMaterialCellSelecting;
    std::optional<WindowIndex> CurrentItemSynthesisWindow;
    std::uint64_t SynthesisGroupId = 0;
    std::int32_t ItemSynthesisLimitLevel = 0; // the highest rarity
    std::vector<std::uint64_t> ItemSynthesisItemCodes, EquipmentsRarityGroupId;
    std::vector<std::uint32_t> ItemSynthesisItemSerialCodes;
    InventoryTabs::TabTypes GetCurrentSynthesisInventoryTabs() const;
    /// Where the first material of a piece of equipment may lie.
    static InventoryTabs::TabTypes GetSynthesisEquipmentInventoryTabs();
    /// The codes are those of the synthesis window's cells; with none but 0 the mode stays off.
    void StartInventorySynthesisMode(UIInventoryWindowBase& inventory, std::uint64_t inGoingGroupId,
        std::vector<std::uint64_t> itemCodes, std::vector<std::uint32_t> serials = {});
    void EndInventorySynthesisMode();
    /// Back from there; false when it is gone.
    bool OpenSynthesisWindow();
    void ClearSynthesisWindow();

    // By what the player narrowed down the characters when he last chose a result.
    std::string SelectResultWindowFilterHeroStr;
    std::uint32_t SelectResultWindowBeastSpecies = 0;

    /// The highest rarity that the yondel's facility takes for the synthesis of this window.
    static std::int32_t LimitOf(WindowIndex window);
    // Whether the yondel has a facility that can do it. `isGenerate`: the item is what the player wants to get.
    bool ValidateItemSynthesisFacilityFunction(const StackItem& item, bool isGenerate, bool isShowDialog) const;
    bool ValidateEuipmentSynthesisFacilityFunction(const IYondelItemData& data, bool isShowDialog) const;
    bool ValidateYondelPartsSynthesisFacilityFunction(const IYondelItemData& data, bool isShowDialog) const;
    bool ValidateAnimaSynthesisFacilityFunction(bool isShowDialog) const;

    /// The window for this kind of material; a part needs its serial. Without the facility the player is told so.
    void OpenSynthesisWindow(
        const IYondelItemData& data, std::optional<WindowIndex> prevWindow, std::optional<std::uint32_t> serial) const;
    void OpenItemSynthesisWindowFromGenerate(const StackItemInventoryInfo& itemInfo) const;
    void OpenYondelPartsSynthesisWindow(const IYondelItemData& data, std::uint32_t serial) const;

    // A code is 0 for an outcome that the player doesn't choose. Without a connection he is told.
    /// The first materials go into the first syntheses. Nothing is sent when they are too few.
    void SendRequestItemSynthesis(Items materials, std::uint32_t unitMaterialCost, std::uint32_t synthesisCount);
    void SendRequestEquipSynthesis(std::uint64_t inGoingGroupId, std::uint64_t successCode, std::uint64_t failedCode,
        const Items& materials, std::optional<std::uint64_t> specialCurrencyCode);
    void SendRequestYondelPartsSynthesis(
        std::uint64_t successCode, std::uint64_t failureCode, const std::vector<serial_item_struct>& materials);
    void SendRequestAnimaSynthesis(std::uint64_t targetItemCode, const Items& materials);
    /// Of items, equipment and parts alike.
    Event<const std::vector<synthesis_result_struct>&> OnRecvItemSynthesisResult;
    /// Of anima, after a success only.
    Event<enum_item_convert_success_type::type, const Items&> OnReceivedItemConvertResult;

private:
    void Listen() override;

    PendingRequest pending;
};

} // namespace yondel
