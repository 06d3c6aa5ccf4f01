/*
 * Drives the sign above the salesman: which kind of offer it shows, the remaining time and a
 * speech balloon that comes and goes. Show and OnEnable both lead to Promote, which starts the
 * Talk routine if none is running and the overlay is shown and active. Talk waits for the
 * salesman's data, collects his lines once and then repeats them at random.
 */
#include "shop/listing/ui_yondel_facility_listing_shop_info.h"

#include "shop/shop_model.h"
#include "ui/motion/running_numbers.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "yondel/facilities/figures/listing_shop_object_data.h"

namespace yondel {

namespace {

using Overlay = UIYondelFacilityListingShopInfo;
using Salesman = ListingShopObjectData;

} // namespace

void Overlay::SetData(Salesman& data)
{
    shopData = &data;
    UIUtility::SetActive(saleObject, data.IsActiveType(Salesman::ListingShop));
    UIUtility::SetActive(gachaObject, !data.IsActiveType(Salesman::ListingShop));
}

void Overlay::Show(bool show)
{
    isShown = show;
    UIUtility::SetActive(notifyBalloonRootObject, show);
    // Must precede Promote, which returns early while the routine runs and would leave the speech
    // balloon as it is.
    if (!show) promotion.Stop();
    Promote();
}

void Overlay::SetRemainingTime(std::uint64_t expiredAt)
{
    // 0 stands for no end, so the countdown is hidden.
    UIUtility::SetActive(remainingTime, expiredAt != 0);
    remainingTime->Set(expiredAt);
}

void Overlay::OnOpenListingShop()
{
    if (shopData) shopData->OpenUI();
}

void Overlay::Promote()
{
    if (!promotion.Done()) return;
    UIUtility::SetActive(speechBalloonObject, false);
    // If the object is inactive now, OnEnable calls Promote again later.
    if (isShown && object.Active()) promotion = StartRoutine(Talk());
}

std::vector<std::string_view> Overlay::Talks() const
{
    std::vector<std::string_view> talks;
    // Reads shopData unchecked; Talk calls this only after waiting for it to be set.
    if (shopData->IsActiveType(Salesman::ListingShop))
        for (const std::string_view talk : OrEmpty(ShopModel::Get().OpendShopData()).salesTalks) talks.push_back(talk);
    if (shopData->IsActiveType(Salesman::FlagGacha)) talks.push_back(OrEmpty(shopData->FlagGachaData).salesTalk);
    if (shopData->IsActiveType(Salesman::FlagShopItem)) talks.push_back(OrEmpty(shopData->FlagShopItemData).salesTalk);
    std::erase(talks, "");
    return talks;
}

Routine Overlay::Talk()
{
    constexpr float speechBalloonCloseTime = 5, speechBalloonOpneTime = 5;
    co_await Until([this] { return shopData && shopData->IsSetTypeComplete(); });
    const std::vector<std::string_view> talks = Talks();
    // With no lines the routine ends without a balloon. Otherwise a round takes ten seconds, five
    // of silence and then five of speech, until the routine is stopped.
    while (!talks.empty()) {
        co_await Seconds(speechBalloonCloseTime);
        // For three lines the bounds are 0 and 2, the first and last index.
        const auto chosen = static_cast<std::size_t>(UIUtility::Random(0, static_cast<int>(talks.size()) - 1));
        salesTalkText->SetText(UITextAnalysis::Analysis(talks[chosen]));
        speechBalloonObject->SetActive(true);
        scaleTween->Rewind();
        scaleTween->PlayForward();
        co_await Seconds(speechBalloonOpneTime);
        speechBalloonObject->SetActive(false);
    }
}

} // namespace yondel
