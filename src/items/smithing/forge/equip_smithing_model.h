#pragma once
#include "items/inventory/requirement_records.h"
#include "items/smithing/forge/smithing_recipes.h"
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/forward.h"
#include "resources/window_index.h"
#include "ui/widget/badge.h"
#include "yondel/facilities/facility_work.h"

namespace yondel {

class StackItemInventoryInfo;
class UIEquipSmithingTopMenu;

/// The smithy: its one job, which the server runs, and the materials of the next one while that is prepared.
class EquipSmithingModel : public ListeningModel {
public:
    using Products = std::vector<equipment_product_queue_struct>;
    using Hero = EquipSmithingCharacterPositionInfo;
    static EquipSmithingModel& Get() { return GetModel<EquipSmithingModel>(); }

    /// Running, or finished and not collected yet.
    std::optional<FacilityWork> SmithingInProgressInfo;
    Event<> OnNotifyActiveEquipmentProduct;
    /// The server has taken a new job.
    Event<> OnNotifyEquipSmithingStarted;
    Event<const std::vector<std::uint64_t>&> OnNotifyEquipSmithingComplete; // item codes

    void SendRequestEquipmentProduct(const Products& list, std::uint32_t campaignCode);
    void SendRequestGetActiveEquipmentProduct();
    void SendRequestGetEquipmentProduct(bool isCheckInventory);
    void SendEquipmentProductShortening(const StackItemInventoryInfo& item, std::uint32_t count);
    static void SendEquipmentProductCancel();

    // What the smithy can do at this moment. A campaign may raise its level.
    /// Whether the yondel has one that is idle.
    bool ValidateFacilityFunction(bool isShowDialog) const;
    /// None unless it grants more than the smithy has.
    static Row<CampaignData> LevelCampaign();
    static bool IsValidSmithingProductLevelCampaign() { return bool(LevelCampaign()); }
    static std::optional<std::uint32_t> GetCampaignEquipmentProductFacilityLevel();
    /// Of the smithy itself; none without one.
    static Row<YondelProductLevelData> FacilityLevelData();
    static float CurrentMaterialBonuseRate();
    static std::uint32_t CurrentProductAmount();
    static std::uint32_t MaxProductAmount();
    static std::uint32_t CalculateBonusMaterialPoint(std::uint32_t baseMaterialPoint);
    static bool CheckCanProduce(std::uint64_t baseCharacterCode, std::uint64_t itemCode);

    /// Sets the materials of these slots aside, in the place of those before. False when the player hasn't them all.
    bool UpdateStackItemCache(const Products& expectingProducts);
    void ClearStackItemCache() { reserved.clear(); }
    /// So many he has for a further slot.
    std::uint32_t StockOf(const StackItem& item) const;
    /// Special: the best materials alone suffice.
    UINotificationBadge::BadgeType CreateEquipSmithingBadgeType(const Hero& hero) const;

    /// Up to which rarity slots are filled for him.
    MaterialTypeRarityInfo& GetSelectedMaterialTypeRarityInfo(std::uint64_t type);
    struct Proposal {
        std::vector<SmithingProductQueueInfo> slots;
        std::string_view errorKey; // why there are none; may be empty
    };
    /// Fills the slots that are free beside these, the rarest materials first.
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
    std::map<std::uint64_t, std::uint32_t> reserved; // by item code
    std::map<std::uint64_t, MaterialTypeRarityInfo> SmithingMaterialTypeFilter;
};

} // namespace yondel
