/*
 * Gathers the sprites, labels and collider that make up an item's icon, each bound to a named
 * field of the template, and declares the calls that fill them. Setup takes an item together with
 * a Style, while the smaller Setup methods each set one part such as the level or a count. State
 * that doesn't come from the item arrives through Apply as ItemIconFlags. A tap enters at OnClick
 * and is passed on to whatever function onClick holds.
 */
#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/icon.h"

namespace engine {
class BoxCollider;
class UIDragForwarder;
} // namespace engine

namespace yondel {

// Apply takes the flags by reference, so this declaration is enough here. Code that builds the
// flags needs the full definition.
struct ItemIconFlags;
class UIHonorIcon;

/// The visible part of a UIItemDataIcon.
class UIItemDataIconSettings : public YondelBehaviour {
public:
    /// The width and height of the template.
    static constexpr float sideLength = 100;

    // A default Style gives a large icon at depth 0, without a question mark and with a background
    // that depends on the rarity.
    struct Style {
        UIIconSettings::Size iconSize = UIIconSettings::Size::L;
        int startDepth = 0;
        bool isShowQuestionMark = false, isRarityInfluencedBackground = true;
    };
    /// `ownedCode`: the item whose owner is shown. For a shop entry that is the item for sale, otherwise the item
    /// itself.
    void Setup(const IYondelItemData& itemData, std::uint64_t ownedCode, const Style& style);
    // Takes a bare picture and no item, so there is no rarity, level or owner to draw from.
    void SetupOnlyWithIcon(const IconData& icon, UIIconSettings::Size iconSize, int startDepth);
    void SetupBackground(int rarity);
    void SetupLevel(std::uint32_t level, bool isMaximumLevel);
    void SetupPossessionCount(std::uint32_t count);
    void SetupReceiveCount(std::uint32_t count);
    void SetupSelectNumber(int number);

    void Apply(const ItemIconFlags& flags);
    void ShowWarningObject(bool show);

    // The pointer doesn't own the icon.
    UIIcon* Icon() const { return uiIcon.Get(); }

    std::function<void()> onClick;
    void OnClick() { SafeInvoke(onClick); }

private:
    void SetDepths(int startDepth);
    void SetPicture(const IconData& icon, const Style& style);
    // Takes a code instead of the item because a shop entry shows the owner of what it sells,
    // whose code differs from the entry's own.
    void SetupOwnerIcon(std::uint64_t itemCode, const Style& style);
    void SetCount(UILabel& label, std::uint32_t count) const;

    Field<Ref<UIIcon>> uiIcon{"uiIcon"}, ownerCharacterIcon{"ownerCharacterIcon"};
    Field<Ref<UIHonorIcon>> honorIcon{"honorIcon"};
    Field<Ref<UIRarityStarsTable>> rarityStarsTable{"rarityStarsTable"};
    Field<Ref<UISprite>> backgroundSprite{"backgroundSprite"};
    Field<Ref<UISprite>> animaBackgroundSprite{"animaBackgroundSprite"}, animaCoreFrameSprite{"animaCoreFrameSprite"};
    Field<Ref<UISprite>> lockIconSprite{"lockIconSprite"}, leaderIconSprite{"leaderIconSprite"};
    Field<Ref<UISprite>> teamIconSprite{"teamIconSprite"}, equipmentIconSprite{"equipmentIconSprite"};
    Field<Ref<UISprite>> equipmentNotSynthesizableIconSprite{"equipmentNotSynthesizableIconSprite"};
    Field<Ref<UISprite>> manuallySelectFrame{"manuallySelectFrame"}, warningObjectRoot{"warningObjectRoot"};
    Field<Ref<UISprite>> restrictionRoot{"restrictionRoot"};
    // The strings of these two begin with a capital letter, unlike the members, so neither can be
    // derived from the other when renaming.
    Field<Ref<UISprite>> arrowUpSprite{"ArrowUpSprite"}, arrowDownSprite{"ArrowDownSprite"};
    Field<Ref<UILabel>> levelLabel{"levelLabel"}, selectNumberLabel{"selectNumberLabel"};
    Field<Ref<UILabel>> possessionCountLabel{"possessionCountLabel"}, receiveCountLabel{"receiveCountLabel"};
    Field<Ref<BoxCollider>> iconCollider{"iconCollider"};
    Field<Ref<UIDragForwarder>> dragScrollView{"dragScrollView"};
    Field<Color> normalColor{"normalColor"}, maxLevelColor{"maxLevelColor", Color{0, 1, 0}};
    Handler<&UIItemDataIconSettings::OnClick> click{"OnClick"};

    int depth = 0;
    bool isTitle = false;
};

} // namespace yondel
