#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace yondel {

/// A price in gold beside the button that pays it. If the player has too little gold, the price is red and the button
/// leads to a window where they can sell items. Both are updated when the player's gold changes.
///     goldCost.Connect(priceLabel, confirmLabel, "DIC_CMN_APPROVAL");             // once
///     goldCost.Show(GoldCost::Reduced(base, CampaignType::LevelUp, code, &GuildPrivilegeData::levelUp));
///     if (goldCost.EnsureGold()) SendRequest();                                   // on the button
class GoldCost : public Tracked {
public:
    /// The field with the percentage that a guild takes off this kind of price.
    using Privilege = std::uint32_t GuildPrivilegeData::*;
    /// The price after the reduction by a running campaign and then by the guild's discount.
    static std::uint32_t Reduced(
        std::uint32_t basePrice, CampaignType campaign, std::uint64_t target, Privilege privilege);
    static std::uint32_t LessGuildDiscount(std::uint32_t price, Privilege privilege);

    /// Either label may be missing. The price label's colour at the time of this call is used while the player has
    /// enough gold.
    void Connect(const Ref<UILabel>& price, const Ref<UILabel>& caption = {}, std::string_view captionKey = {});
    /// Without `hasAllElse`, the button's caption doesn't change, because gold alone wouldn't help.
    void Show(std::uint64_t newPrice, bool hasAllElse = true);

    const char* priceFormat = "{0}";
    std::uint64_t Price() const { return price; }
    std::uint64_t Shortfall() const;
    bool IsShort() const { return Shortfall() != 0; }
    /// Returns whether the player can pay. If not, opens the window in which they can sell gold items.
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
