#pragma once
#include "ui/forward.h"
#include "ui/motion/running_numbers.h"
#include "yondel/parts/ui_yondel_object_parts_info.h"

namespace yondel {

class ListingShopObjectData;

/// Shown above the travelling salesman: the kind of his offer and its remaining time, now and then with a speech
/// balloon. A tap opens the shop or the lottery. The salesman owns it.
class UIYondelFacilityListingShopInfo : public UIYondelObjectPartsInfo {
public:
    void SetData(ListingShopObjectData& data);
    void Show(bool show);
    /// `expiredAt` in milliseconds.
    void SetRemainingTime(std::uint64_t expiredAt);
    void OnOpenListingShop();
    void OnEnable() override { Promote(); }

private:
    void Promote();
    Routine Talk();
    std::vector<std::string_view> Talks() const;

    Field<Ref<SceneObject>> notifyBalloonRootObject{"notifyBalloonRootObject"},
        speechBalloonObject{"speechBalloonObject"}, saleObject{"saleObject"}, gachaObject{"gachaObject"};
    Field<Ref<UIRemainingTime>> remainingTime{"remainingTime"};
    Field<Ref<UILabel>> salesTalkText{"salesTalkText"};
    Field<Ref<TweenScale>> scaleTween{"scaleTween"};
    Handlers<&UIYondelFacilityListingShopInfo::OnOpenListingShop> handlers;

    ListingShopObjectData* shopData = nullptr;
    bool isShown = false;
    Running promotion;
};

} // namespace yondel
