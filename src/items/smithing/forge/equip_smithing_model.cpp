/*
 * Follows the forging job that runs on the server and works out which materials the next one can
 * use. The Send methods issue requests, and the handlers registered in Listen take the replies; on
 * success these lead to UpdateActiveSmithingInProgress or EndSmithing, which keep
 * SmithingInProgressInfo current and notify the windows. For the next job, UpdateStackItemCache
 * records in `reserved` what the listed slots use, and StockOf subtracts it, so badges and
 * proposals count only the rest. Slots and bonus points depend on the smithy's level, which a
 * campaign may replace.
 */
#include "items/smithing/forge/equip_smithing_model.h"

#include "boot/common_dialog_template.h"
#include "engine/numbers.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/forge/ui_equip_smithing_from_material_window.h"
#include "items/smithing/forge/ui_equip_smithing_top_menu.h"
#include "items/spending/material_picks.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/campaigns/campaign_model.h"
#include "protocol/items.h"
#include "ui/dialog/message_windows.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

namespace {

using Facilities = YondelFacilityInstallModel;
using Materials = std::vector<stack_item_struct>;

// A missing list becomes an empty one, so callers only have to test for empty.
std::vector<std::uint32_t> Smithies()
{
    return Facilities::GetInstalledFacilitySerial(FacilityEffect::product_equipment)
        .value_or(std::vector<std::uint32_t>());
}

} // namespace

void EquipSmithingModel::Listen()
{
    using This = EquipSmithingModel;
    Hear<&This::ResponseEquipmentProduct, &This::ResponseActiveEquipmentProduct, &This::ResponseGetEquipmentProduct,
        &This::ResponseEquipmentProductShortening, &This::ResponseCancelEquipmentProduct>();
}

void EquipSmithingModel::SendRequestEquipmentProduct(const Products& list, std::uint32_t campaignCode)
{
    pending.TradeOrTell(C2A_request_push_equipment_product_queue{campaignCode, list});
}

void EquipSmithingModel::SendRequestGetActiveEquipmentProduct()
{
    pendingState.Send(C2A_request_active_equipment_product{});
}

void EquipSmithingModel::SendRequestGetEquipmentProduct(bool isCheckInventory)
{
    // One free place is enough to pass: with a limit of 200, 199 pieces pass and 200 don't. The
    // server can still refuse for lack of space, which ResponseGetEquipmentProduct handles. If the
    // inventory is full and the facility window isn't open, nothing happens.
    if (!isCheckInventory || ItemInventoryModel::Get().EquipmentCount() < ItemInventoryModel::EquipmentLimit())
        pending.TradeOrTell(C2A_request_get_equipment_product{});
    else if (WindowBase* editor = WindowManager::GetWindow(WindowIndex::YondelFacilityEdit))
        UIOverflowPopup::CreateOverflowPopup(editor->object, UIOverflowPopup::Type::EQUIP_CREATE);
}

void EquipSmithingModel::SendEquipmentProductShortening(const StackItemInventoryInfo& item, std::uint32_t count)
{
    // If the request isn't made, the selection stays as it is for another try.
    if (pending.TradeOrTell(C2A_request_equipment_product_shortening{{{item.ItemCode, count}}}))
        UIYondelFacilityEdit::ClearSelection();
}

// Doesn't go through `pending`, which is why the handler of its reply has nothing to end.
void EquipSmithingModel::SendEquipmentProductCancel() { Sender().Send(C2A_request_cancel_equipment_product{}); }

void EquipSmithingModel::ResponseEquipmentProduct(const A2C_response_push_equipment_product_queue& reply)
{
    // Ended before the result is examined, so that a refusal also makes room for the next request.
    pending.End();
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    // The job is stored before the event below, so that listeners already find it.
    UpdateActiveSmithingInProgress(!reply.product_queue.empty(), reply.startat, reply.endat);
    OnNotifyEquipSmithingStarted();
}

void EquipSmithingModel::ResponseActiveEquipmentProduct(const A2C_response_active_equipment_product& reply)
{
    pendingState.End();
    UpdateActiveSmithingInProgress(!reply.productqueue.empty(), reply.startat, reply.endat);
}

void EquipSmithingModel::ResponseGetEquipmentProduct(const A2C_response_get_equipment_product& reply)
{
    pending.End();
    if (reply.result == enum_result_state::error_inventory_limit_over)
        return Tell("DIC_CMN_ITEM_GET_INVENTORY_OVERFLOW_MESSAGE");
    if (reply.result != enum_result_state::success) return Tell("DIC_EQUIP_SMITHING_GET_RESULT_ERROR");
    // Raised while SmithingInProgressInfo still holds the job; EndSmithing clears it afterwards.
    // After a refusal the job remains and can be collected later.
    OnNotifyEquipSmithingComplete(reply.equipment);
    EndSmithing();
}

void EquipSmithingModel::ResponseEquipmentProductShortening(const A2C_response_equipment_product_shortening& reply)
{
    pending.End();
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    // Only the times are taken from the reply; whether there is a job comes from the state held
    // here.
    UpdateActiveSmithingInProgress(SmithingInProgressInfo.has_value(), reply.startat, reply.endat);
}

void EquipSmithingModel::ResponseCancelEquipmentProduct(const A2C_response_cancel_equipment_product& reply)
{
    if (reply.result == enum_result_state::success)
        EndSmithing();
    else
        SendRequestGetActiveEquipmentProduct();
}

void EquipSmithingModel::UpdateActiveSmithingInProgress(bool hasProducts, std::uint64_t startAt, std::uint64_t endAt)
{
    // Products or either of the times are enough to count as a job. The smithy is idle only if all
    // three are missing.
    if (hasProducts || startAt != 0 || endAt != 0) {
        FacilityWork::Update(SmithingInProgressInfo, startAt, endAt);
        return OnNotifyActiveEquipmentProduct();
    }
    SmithingInProgressInfo.reset();
    // A smithy that is being upgraded keeps showing its upgrade, so no event is raised for it.
    const auto smithies = Smithies();
    // The first smithy decides. Without a smithy, or without information about it, the event is
    // raised. The job has been cleared in either case.
    const auto smithy = smithies.empty() ? nullptr : Facilities::GetFacilityInfo(smithies.front());
    if (!smithy || smithy->EvolutionExpirdAt == 0) OnNotifyActiveEquipmentProduct();
}

// Unlike UpdateActiveSmithingInProgress, this raises the event even while the smithy is being
// upgraded.
void EquipSmithingModel::EndSmithing()
{
    SmithingInProgressInfo.reset();
    OnNotifyActiveEquipmentProduct();
}

bool EquipSmithingModel::ValidateFacilityFunction(bool isShowDialog) const
{
    // Tells the reason if wanted and returns false, so each check can end the method in one
    // statement. Only the first reason that applies is told.
    const auto refuse = [&](std::string_view key, const auto&... values) {
        if (isShowDialog) Tell(key, values...);
        return false;
    };
    if (!Facilities::Get().EquipmentProductFacilityLevel()) return refuse("DIC_EQUIP_SMITHING_CANT_USE");
    // This also refuses while a finished job waits to be collected, because it stays in
    // SmithingInProgressInfo until then.
    if (SmithingInProgressInfo) return refuse("DIC_EQUIP_SMITHING_ALREADY_USING");
    const auto smithies = Smithies();
    const auto isBuiltUp = [](std::uint32_t serial) {
        return ItemInventoryModel::Get().IsReinForceYondelParts(serial);
    };
    // One smithy that isn't being built up suffices: with two, of which one is in progress,
    // forging is possible. The test for empty is needed because all_of is true for an empty list.
    if (!smithies.empty() && std::ranges::all_of(smithies, isBuiltUp))
        return refuse("DIC_YONDEL_FACILITY_IN_REINFORCE_PROCESS", TextOf("DIC_YONDEL_FACILITY_SORT_MENU_17"));
    return true;
}

Row<CampaignData> EquipSmithingModel::LevelCampaign()
{
    const auto campaign = CampaignModel::Get().GetNowFirstData(CampaignType::SmithingProductLevel);
    const auto level = Facilities::Get().EquipmentProductFacilityLevel();
    // With a smithy of level 3, a campaign of level 5 counts and one of level 3 doesn't. Without a
    // smithy, any running campaign of this type counts.
    return campaign && (!level || campaign->Value > *level) ? campaign : nullptr;
}

std::optional<std::uint32_t> EquipSmithingModel::GetCampaignEquipmentProductFacilityLevel()
{
    if (const auto campaign = LevelCampaign()) return static_cast<std::uint32_t>(campaign->Value);
    return Facilities::Get().EquipmentProductFacilityLevel();
}

Row<YondelProductLevelData> EquipSmithingModel::FacilityLevelData()
{
    const auto level = Facilities::Get().EquipmentProductFacilityLevel();
    return level ? Find(Master().YondelProductLevelTable, *level) : nullptr;
}

float EquipSmithingModel::CurrentMaterialBonuseRate()
{
    const auto level = GetCampaignEquipmentProductFacilityLevel();
    // A rate of 0 makes CalculateBonusMaterialPoint return the points unchanged.
    return level ? FindOrEmpty(Master().YondelProductLevelTable, *level).materialBonusRate : 0;
}

std::uint32_t EquipSmithingModel::CurrentProductAmount()
{
    const auto level = GetCampaignEquipmentProductFacilityLevel();
    return level ? FindOrEmpty(Master().YondelProductLevelTable, *level).productAmount : 1;
}

std::uint32_t EquipSmithingModel::MaxProductAmount()
{
    // Searches the whole table, so the result depends neither on the smithy nor on a campaign.
    return OrEmpty(Greatest(Master().YondelProductLevelTable, &YondelProductLevelData::productAmount)).productAmount;
}

std::uint32_t EquipSmithingModel::CalculateBonusMaterialPoint(std::uint32_t baseMaterialPoint)
{
    const float rate = CurrentMaterialBonuseRate();
    if (rate == 0) return baseMaterialPoint;
    // The server computes with single precision and rounds after each step.
    const auto base = static_cast<float>(baseMaterialPoint);
    // Multiplying by 1 + rate in one step could round differently. With a rate of 0.25, 10 points
    // give 2.5 and 12.5 in all, which rounds to the even 12; 14 points give 17.5 and thus 18.
    const float bonus = rate * base;
    return TruncateTo<std::uint32_t>(RoundHalfEven(double{bonus + base}));
}

bool EquipSmithingModel::CheckCanProduce(std::uint64_t baseCharacterCode, std::uint64_t itemCode)
{
    if (!OrEmpty(CharacterTableHelper::GetBaseCharacterData(baseCharacterCode)).canProduceEquipment) return false;
    const auto items = ItemTableHelper::GetCharacterProducibleItems(baseCharacterCode);
    const auto item = std::ranges::find(items, itemCode, [](Row<ItemData> one) { return one->code; });
    // The test against the end must come first, as the lambda dereferences `item`. One tier with a
    // nonzero entry for the item's rarity is enough.
    return item != items.end() &&
           Any(EquipProductTableHelper::GetEquipProductData(baseCharacterCode), [&](const EquipProductData& tier) {
               return FindOrEmpty(tier.rarity, static_cast<std::uint32_t>((*item)->rarity)) != 0;
           });
}

bool EquipSmithingModel::UpdateStackItemCache(const Products& expectingProducts)
{
    reserved.clear();
    // Counts are added up over all slots before they are compared, since slots can share an item.
    // Two slots of 30 need 60, so 50 owned don't suffice, though they would for either slot alone.
    for (const equipment_product_queue_struct& product : expectingProducts)
        for (const auto& [code, count] : product.stackitems) reserved[code] += count;
    // Even if this is false, `reserved` keeps the new amounts, and StockOf goes on subtracting
    // them.
    return std::ranges::all_of(reserved,
        [](const auto& one) { return ItemInventoryModel::Get().GetPossessionCount(one.first) >= one.second; });
}

std::uint32_t EquipSmithingModel::StockOf(const StackItem& item) const
{
    if (item.category != StackItem::Category::Material && item.category != StackItem::Category::Other) return 0;
    const std::uint32_t owned = ItemInventoryModel::Get().GetPossessionCount(item.id);
    const auto aside = reserved.find(item.id);
    // The smaller number is subtracted because the result is unsigned and would wrap around: 5
    // owned and 8 set aside give 0.
    return aside == reserved.end() ? owned : owned - std::min(owned, aside->second);
}

UINotificationBadge::BadgeType EquipSmithingModel::CreateEquipSmithingBadgeType(const Hero& hero) const
{
    using enum UINotificationBadge::BadgeType;
    Materials taken;
    bool isTopOnly = true;
    for (const EquipSmithingMaterialInfo& need : hero.MaterialInfos) {
        // Starts with the items worth the most points, so that the check for a craftable product
        // below sees the best materials. The first item's rarity counts as the highest.
        const auto items = SortedBy<std::greater<>>(
            StackedItemTableHelper::GetStackItems(need.MaterialType), &StackItem::productPoint);
        Materials stock;
        std::uint64_t ofTopRarity = 0;
        for (const Row<StackItem> item : items) {
            stock.push_back({item->id, StockOf(*item)});
            if (item->rarity == items.front()->rarity) ofTopRarity += stock.back().count;
        }
        if (!TakeInOrder(stock, need.Amount, taken)) return None;
        // With 10 needed, 12 of the highest rarity keep this true, while 6 of them and 4 others
        // make it false. A single such type rules out `Special` for the hero.
        isTopOnly = isTopOnly && ofTopRarity >= need.Amount;
    }
    if (!hero.IsCraftable(CalculateBonusMaterialPoint(MaterialPointOf(taken)))) return None;
    return isTopOnly ? Special : Normal;
}

MaterialTypeRarityInfo& EquipSmithingModel::GetSelectedMaterialTypeRarityInfo(std::uint64_t type)
{
    // Creates the setting at the first request and leaves an existing one alone. Callers may
    // change it through the reference, which stays valid when other types are added to the map.
    return SmithingMaterialTypeFilter.try_emplace(type, type).first->second;
}

EquipSmithingModel::Proposal EquipSmithingModel::CreateDuplicateProudctData(
    const Hero& hero, const Products& listingProducts)
{
    // Has to come before StockOf is used, as it sets the materials of the listed slots aside. If
    // this fails, the proposal is empty and has no error key.
    if (!FacilityLevelData() || !UpdateStackItemCache(listingProducts)) return {};
    std::vector<Row<StackItem>> owned;
    for (const auto& [code, item] : ItemInventoryModel::Get().StackItemInventoryInfoDic())
        owned.push_back(item->Data());
    std::map<std::uint64_t, Materials> stock; // by material type
    for (const Row<StackItem> item : SortedBy<std::greater<>>(owned, &StackItem::rarity)) {
        // The hero's needs are checked first, so no rarity setting is created for a type that
        // isn't needed. Items above the chosen rarity stay out.
        if (std::ranges::count(hero.MaterialInfos, item->materialType, &EquipSmithingMaterialInfo::MaterialType) != 0 &&
            item->rarity <= GetSelectedMaterialTypeRarityInfo(item->materialType).CurrentRarity)
            stock[item->materialType].push_back({item->id, StockOf(*item)});
    }

    Proposal proposal;
    bool isEnough = true;
    // Listed slots count too: with room for 5 and 2 listed, at most 3 are added. All rounds work
    // on the same `stock`, while `taken` starts empty in each.
    while (listingProducts.size() + proposal.slots.size() < CurrentProductAmount()) {
        Materials taken;
        isEnough = std::ranges::all_of(hero.MaterialInfos,
            [&](const auto& need) { return TakeInOrder(stock[need.MaterialType], need.Amount, taken); });
        const std::uint32_t points = MaterialPointOf(taken);
        // A round that falls short ends the search, but the slots found before it are kept and no
        // error is reported.
        if (!isEnough || !hero.IsCraftable(CalculateBonusMaterialPoint(points))) break;
        proposal.slots.push_back({{.characterbasecode = hero.CharacterBaseCode, .stackitems = taken}, points});
    }
    // `isEnough` still has the value of the last round: false if a material ran short, true if the
    // points didn't suffice. It is also true if no slot was free and no round took place.
    if (proposal.slots.empty())
        proposal.errorKey =
            isEnough ? "DIC_EQUIP_SMITHING_NO_CRAFTABLE_PRODUCT" : "DIC_EQUIP_SMITHING_RECOMMENDED_NOT_ENOUGH";
    return proposal;
}

void EquipSmithingModel::OpenEquipSmithingWindow(std::function<void(UIEquipSmithingTopMenu&)> onTopWindowOpened) const
{
    if (!ValidateFacilityFunction(true)) return;
    WindowManager::CreateAndOpen<UIEquipSmithingTopMenu>([onTopWindowOpened](UIEquipSmithingTopMenu& menu) {
        // SetUp runs before the callback, which can thus rely on a prepared menu.
        menu.SetUp();
        SafeInvoke(onTopWindowOpened, menu);
    });
}

void EquipSmithingModel::OpenAndSetupEquipSmithingCraftWindow(
    const Hero& hero, std::function<void()> onSetup, std::optional<WindowIndex> previousWindow) const
{
    OpenEquipSmithingWindow([=](UIEquipSmithingTopMenu& menu) {
        // If the menu has no empty cell, only the top menu opens and `onSetup` isn't passed on.
        if (auto* cell = menu.GetEmptyCharacterCell()) menu.OpenCraftWindow(*cell, hero, previousWindow, onSetup);
    });
}

void EquipSmithingModel::OpenEquipSmithingWindowFromMaterialDetail(const StackItem& material) const
{
    // This path doesn't go through OpenEquipSmithingWindow, so it needs the check itself.
    if (ValidateFacilityFunction(true))
        WindowManager::CreateAndOpen<&UIEquipSmithingFromMaterialSelectCharacterWindow::Setup>(
            Row<StackItem>(&material));
}

} // namespace yondel
