#pragma once
#include "masterdata/lookup.h"

#include "protocol/enums.h"

namespace yondel {

struct ShopTableHelper {
    /// The shop's offers; those without items are left out.
    static std::vector<Row<ShopData>> GetShop(std::uint32_t code)
    {
        return All(FindOrEmpty(Master().ShopTable, code),
            [](const ShopData& row) { return Master().ShopItemTable.Contains(row.shopItemCode); });
    }
    static List<ShopItemData> GetShopItemList(std::uint32_t code) { return FindOrEmpty(Master().ShopItemTable, code); }

    // The tabs of a shop are spread over numbered pages.
    static Row<ShopTabLineUpData> GetShopTabLineUpData(std::uint32_t shopCode, std::uint32_t tabCategory)
    {
        return Find(Master().ShopTabLineUpTable, shopCode, tabCategory);
    }
    static std::uint32_t GetPageNumber(std::uint32_t shopCode, std::uint32_t tabCategory)
    {
        const auto tab = GetShopTabLineUpData(shopCode, tabCategory);
        return tab ? tab->pageNumber : 1;
    }
    static std::uint32_t GetMaxPageNumber(std::uint32_t shopCode)
    {
        return OrEmpty(Greatest(FindOrEmpty(Master().ShopTabLineUpTable, shopCode), &ShopTabLineUpData::pageNumber))
            .pageNumber;
    }
    /// The tab that is selected when this page opens.
    static std::optional<SHOP_CATEGORY> GetCategoryShowOnChangePage(std::uint32_t shopCode, std::uint32_t pageNumber);
};

struct ShopTabLineUpItemTableHelper {
    static Row<ShopTabLineUpItemData> Get(std::uint32_t code) { return Find(Master().ShopTabLineUpItemTable, code); }
    static Row<ShopTabLineUpItemData> GetByItemCode(std::uint64_t itemCode)
    {
        return First(Master().ShopTabLineUpItemTable, Is(&ShopTabLineUpItemData::itemCode, itemCode));
    }
    static Row<ShopTabLineUpItemData> GetByShopItemCode(std::uint64_t shopItemCode)
    {
        return First(Master().ShopTabLineUpItemTable, Is(&ShopTabLineUpItemData::shopItemCode, shopItemCode));
    }
    /// The offer that is paid in this currency; with a priceCode of 0 or 1, in any currency but stones.
    static Row<ShopTabLineUpItemData> GetPointShopData(std::uint64_t shopItemCode, std::uint64_t priceCode);
    static std::vector<Row<ShopTabLineUpItemData>> GetListByToken(enum_item_code_token::type token);
};

struct ShopCategoryTableHelper {
    static const auto& ShopCategoryTable() { return Master().ShopCategoryTable; }
    static Row<ShopCategoryData> Get(std::uint32_t code)
    {
        return code == 0 ? nullptr : Find(ShopCategoryTable(), code);
    }
};

struct ListingShopTableHelper {
    static Row<ListingShopData> GetShopData(std::uint32_t code)
    {
        return Find(Master().PartialData->ListingShopTable, code);
    }
};

/// Lotteries. Those of a step-up lottery form a chain, in which each step names the previous one.
struct LotteryTableHelper {
    static Row<LotteryData> GetLotteryData(std::uint64_t code) { return Find(Master().LotteryTable, code); }
    static List<LotteryItemData> GetLotteryItemList(std::uint32_t code)
    {
        return FindOrEmpty(Master().LotteryItemTable, code);
    }
    static Row<LotteryCategoryData> GetLotteryCategoryData(std::uint64_t code)
    {
        return Find(Master().LotteryCategoryTable, code);
    }
    static const auto& GetLotterySaleSettingDataList() { return Master().LotterySaleSettingTable; }
    static Row<LotterySaleSettingData> GetLotterySaleSettingData(std::uint64_t code)
    {
        return First(GetLotterySaleSettingDataList(),
            [&](const LotterySaleSettingData& row) { return row.leftPackCode == code || row.rightPackCode == code; });
    }
    static std::uint64_t GetDebugLotteryCode()
    {
        return Master().LotteryTable.empty() ? 0 : Master().LotteryTable.begin()->key;
    }
    static std::vector<std::uint64_t> GetPickUpItemCodeList(std::uint64_t lotteryCode);

    static bool IsStepUpGacha(std::uint64_t code);
    static Row<LotteryData> GetNextStepUpGacha(std::uint64_t code)
    {
        return First(Master().LotteryTable, Is(&LotteryData::prevStepLotteryCode, code));
    }
    // How many draws are available: in all steps, in this step and those before it, and in those after it.
    static std::uint32_t GetTotalStepCount(std::uint64_t code);
    static std::uint32_t GetTotalPrevStepCount(std::uint64_t prevStepLotteryCode);
    static std::uint32_t GetTotalNextStepCount(std::uint64_t lotteryCode);
    /// Whether the last step can be drawn any number of times.
    static bool IsLastStepInfinity(std::uint64_t lotteryCode);
};

struct LotteryAnimaConvRateTableHelper {
    static Row<LotteryAnimaConvRateData> GetLotteryAnimaConvRateData(std::uint32_t rarity)
    {
        return Find(Master().LotteryAnimaConvRateTable, rarity);
    }
    static std::optional<std::uint32_t> LeastNeedAnimaToCharacterCount()
    {
        const auto least = Least(Master().LotteryAnimaConvRateTable, &LotteryAnimaConvRateData::animaToCharacterCount);
        return least ? std::optional(least->animaToCharacterCount) : std::nullopt;
    }
};

} // namespace yondel
