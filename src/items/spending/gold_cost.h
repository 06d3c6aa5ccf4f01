#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace yondel {

/// A price in gold beside the button that pays it. While the player has too little the price is red and the button
/// leads to where he can sell something; both follow his gold.
///     goldCost.Connect(priceLabel, confirmLabel, "DIC_CMN_APPROVAL");             // once
///     goldCost.Show(GoldCost::Reduced(base, CampaignType::LevelUp, code, &GuildPrivilegeData::levelUp));
///     if (goldCost.EnsureGold()) SendRequest();                                   // on the button
class GoldCost : public Tracked {
public:
    /// The percentage that a guild takes off this kind of price.
    using Privilege = std::uint32_t GuildPrivilegeData::*;
    /// At the rate of a running campaign, and then less the guild's discount.
    static std::uint32_t Reduced(
        std::uint32_t basePrice, CampaignType campaign, std::uint64_t target, Privilege privilege);
    static std::uint32_t LessGuildDiscount(std::uint32_t price, Privilege privilege);

    /// Either label may be none. The price label's present colour is its ordinary one.
    void Connect(const Ref<UILabel>& price, const Ref<UILabel>& caption = {}, std::string_view captionKey = {});
    /// While something else is lacking as well, gold wouldn't help, and the caption stays.
    void Show(std::uint64_t newPrice, bool hasAllElse = true);

    const char* priceFormat = "{0}";
    std::uint64_t Price() const { return price; }
    std::uint64_t Shortfall() const;
    bool IsShort() const { return Shortfall() != 0; }
    /// Whether he can pay. If not, the window opens in which he sells gold items.
    bool EnsureGold() const;

private:
    void Draw();

    Ref<UILabel> priceLabel, captionLabel;
    std::string ordinaryCaptionKey;
    Color ordinaryColor;
    std::uint64_t price = 0;
    bool isOnlyLack = true;
};

} // namespace yondel
