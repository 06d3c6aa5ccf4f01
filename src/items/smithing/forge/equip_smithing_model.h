#pragma once
#include "items/inventory/requirement_records.h"
#include "items/smithing/forge/smithing_recipes.h"
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/items_forward.h"
#include "protocol/structs_forward.h"
#include "resources/window_index.h"
#include "ui/widget/badge.h"
#include "yondel/facilities/facility_work.h"

namespace yondel {

class StackItemInventoryInfo;
class UIEquipSmithingTopMenu;

/// The smithy on the yondel: the job that is running on the server, and the materials set aside while the player
/// prepares the next one.
class EquipSmithingModel : public ListeningModel {
public:
    using Products = std::vector<equipment_product_queue_struct>;
    using Hero = EquipSmithingCharacterPositionInfo;
    static EquipSmithingModel& Get() { return GetModel<EquipSmithingModel>(); }

    /// The job that runs, or that has finished and hasn't been collected yet.
    std::optional<FacilityWork> SmithingInProgressInfo;
    Event<> OnNotifyActiveEquipmentProduct;
    /// Raised when the server has accepted a new job.
    Event<> OnNotifyEquipSmithingStarted;
    Event<const std::vector<std::uint64_t>&> OnNotifyEquipSmithingComplete; // item codes

    void SendRequestEquipmentProduct(const Products& list, std::uint32_t campaignCode);
    void SendRequestGetActiveEquipmentProduct();
    void SendRequestGetEquipmentProduct(bool isCheckInventory);
    void SendEquipmentProductShortening(const StackItemInventoryInfo& item, std::uint32_t count);
    static void SendEquipmentProductCancel();

    // What the smithy can do at present. A campaign may raise its level.
    /// Whether the yondel has a smithy that is idle. With `isShowDialog` the player is told why not.
    bool ValidateFacilityFunction(bool isShowDialog) const;
    /// None unless the campaign's level is higher than the smithy's own.
    static Row<CampaignData> LevelCampaign();
    static bool IsValidSmithingProductLevelCampaign() { return bool(LevelCampaign()); }
    static std::optional<std::uint32_t> GetCampaignEquipmentProductFacilityLevel();
    /// The data of the smithy's own level, without the effect of a campaign; none without a smithy.
    static Row<YondelProductLevelData> FacilityLevelData();
    static float CurrentMaterialBonuseRate();
    static std::uint32_t CurrentProductAmount();
    static std::uint32_t MaxProductAmount();
    static std::uint32_t CalculateBonusMaterialPoint(std::uint32_t baseMaterialPoint);
    static bool CheckCanProduce(std::uint64_t baseCharacterCode, std::uint64_t itemCode);

    /// Sets the materials of these slots aside and releases those that were set aside before. False if the player
    /// doesn't have all of them.
    bool UpdateStackItemCache(const Products& expectingProducts);
    void ClearStackItemCache() { reserved.clear(); }
    /// How many the player has left for another slot.
    std::uint32_t StockOf(const StackItem& item) const;
    /// Whether the player has the materials for a slot. `Special`: those of the highest rarity alone suffice.
    UINotificationBadge::BadgeType CreateEquipSmithingBadgeType(const Hero& hero) const;

    /// For automatically filled slots: up to which rarity materials of this type are used.
    MaterialTypeRarityInfo& GetSelectedMaterialTypeRarityInfo(std::uint64_t type);
    struct Proposal {
        std::vector<SmithingProductQueueInfo> slots;
        std::string_view errorKey; // the text key of the reason why there are no slots; may be empty
    };
    /// Suggests contents for the free slots. Uses the rarest materials first.
    Proposal CreateDuplicateProudctData(const Hero& hero, const Products& listingProducts);

    void OpenEquipSmithingWindow(std::function<void(UIEquipSmithingTopMenu&)> onTopWindowOpened = {}) const;
    void OpenAndSetupEquipSmithingCraftWindow(
        const Hero& hero, std::function<void()> onSetup, std::optional<WindowIndex> previousWindow = {}) const;
    void OpenEquipSmithingWindowFromMaterialDetail(const StackItem& material) const;

private:
    void Listen() override;
    void ResponseEquipmentProduct(const A2C_response_push_equipment_product_queue& reply);
    void ResponseActiveEquipmentProduct(const A2C_response_active_equipment_product& reply);
    void ResponseGetEquipmentProduct(const A2C_response_get_equipment_product& reply);
    void ResponseEquipmentProductShortening(const A2C_response_equipment_product_shortening& reply);
    void ResponseCancelEquipmentProduct(const A2C_response_cancel_equipment_product& reply);
    void UpdateActiveSmithingInProgress(bool hasProducts, std::uint64_t startAt, std::uint64_t endAt);
    void EndSmithing();

    PendingRequest pending;
    PendingRequest pendingState; // may be requested while the player waits for another reply
    std::map<std::uint64_t, std::uint32_t> reserved; // by item code
    std::map<std::uint64_t, MaterialTypeRarityInfo> SmithingMaterialTypeFilter;
};

} // namespace yondel
