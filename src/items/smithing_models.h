#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "items/inventory/item_inventory_info.h"
#include "items/inventory_windows/inventory_tabs.h"
#include "net/hearing.h"
#include "resources/window_index.h"
#include "ui/widget/badge.h"
#include "yondel/facilities/facility_work.h"

namespace yondel {

class CharacterInventoryInfo;
class UIInventoryWindowBase;
struct EquipSmithingCharacterPositionInfo;

/// Making equipment.
class EquipSmithingModel : public Model {
public:
    static EquipSmithingModel& Get() { return GetModel<EquipSmithingModel>(); }
    /// Whether the yondel has a smithy.
    bool ValidateFacilityFunction(bool isShowDialog) const;
    void OpenEquipSmithingWindow();
    void OpenAndSetupEquipSmithingCraftWindow(const EquipSmithingCharacterPositionInfo& positionInfo,
        std::function<void()> onSetup, std::optional<WindowIndex> previousWindow);
    static bool CheckCanProduce(std::uint64_t baseCharacterCode, std::uint64_t itemCode);
    void OpenEquipSmithingWindowFromMaterialDetail(const StackItem& material);
    void OnSetupReceiver();
    void OnRemoveReceiver();
    Event<const std::vector<std::uint64_t>&> OnNotifyEquipSmithingComplete; // item codes
    static void SendEquipmentProductShortening(const StackItemInventoryInfo& item, std::uint32_t count);
    static UINotificationBadge::BadgeType CreateEquipSmithingBadgeType(const CharacterInventoryInfo& character);
    std::optional<FacilityWork> SmithingInProgressInfo;
    Event<> OnNotifyActiveEquipmentProduct;
    void SendRequestGetActiveEquipmentProduct();
    void SendRequestGetEquipmentProduct(bool useStone);
};

/// Making items out of others.
class SynthesisModel : public ListeningModel {
public:
    static SynthesisModel& Get() { return GetModel<SynthesisModel>(); }

    // While the player picks materials in the inventory.
    bool IsInventorySynthesisMode = false, IsFirstMaterialCellSelecting = false;
    std::optional<WindowIndex> CurrentItemSynthesisWindow;
    std::uint64_t SynthesisGroupId = 0;
    std::int32_t ItemSynthesisLimitLevel = 0; // the highest rarity
    std::vector<std::uint64_t> ItemSynthesisItemCodes, EquipmentsRarityGroupId;
    std::vector<std::uint32_t> ItemSynthesisItemSerialCodes;
    InventoryTabs::TabTypes GetCurrentSynthesisInventoryTabs() const;
    /// The codes are those of the synthesis window's cells; with none but 0 the mode stays off.
    void StartInventorySynthesisMode(UIInventoryWindowBase& inventory, std::uint64_t inGoingGroupId,
        std::vector<std::uint64_t> itemCodes, std::vector<std::uint32_t> serials);
    void EndInventorySynthesisMode();
    /// Back from there.
    void OpenSynthesisWindow();
    void ClearSynthesisWindow();

    void OpenSynthesisWindow(
        const IYondelItemData& data, std::optional<WindowIndex> prevWindow, std::optional<std::uint32_t> serial);
    void OpenItemSynthesisWindowFromGenerate(const StackItemInventoryInfo& itemInfo);
    // Whether the yondel has a facility that can do it.
    bool ValidateItemSynthesisFacilityFunction(const StackItem& item, bool isGenerate, bool isShowDialog) const;
    bool ValidateEuipmentSynthesisFacilityFunction(const IYondelItemData& data, bool isShowDialog) const;
    bool ValidateAnimaSynthesisFacilityFunction(bool isShowDialog) const;
    bool ValidateYondelPartsSynthesisFacilityFunction(const IYondelItemData& data, bool isShowDialog) const;

    void OpenYondelPartsSynthesisWindow(const IYondelItemData& data, std::uint32_t serial) const;
    /// Whether it has gone out. A code is 0 for an outcome that can't happen.
    static bool SendRequestYondelPartsSynthesis(
        std::uint64_t successCode, std::uint64_t failureCode, const std::vector<serial_item_struct>& materials);
    /// Of items, equipment and parts alike.
    Event<const std::vector<synthesis_result_struct>&> OnRecvItemSynthesisResult;

private:
    void Listen() override;
};

/// Making accessories out of others.
class AccessorySynthesisModel : public Model {
public:
    static AccessorySynthesisModel& Get() { return GetModel<AccessorySynthesisModel>(); }

    // While the player picks materials in the inventory.
    bool IsSynthesisMode = false;
    std::uint32_t SrcGroupID = 0;
    AccessoryInfos Materials;
    InventoryTabs::TabTypes GetInventoryTabs() const;
    void UpdateInventoryTabs(UIInventoryWindowBase& window);
    void Refresh();
    void Reset() override;
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

/// Turning animas into others.
class AnimaConverterModel : public Model {
public:
    static AnimaConverterModel& Get() { return GetModel<AnimaConverterModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    std::optional<FacilityWork> AnimaConverterInProgressInfo;
    Event<> OnNotifyActiveAnimaConverter;
    void OnSendRequestAnimaConverterDetail(std::uint32_t facilitySerial);
    void OnSendAnimaConverterTake(std::uint32_t facilitySerial);
};

} // namespace yondel
