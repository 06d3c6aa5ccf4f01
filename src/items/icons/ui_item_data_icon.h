#pragma once
#include "core/yondel_behaviour.h"
#include "items/icons/item_icon_flags.h"
#include "masterdata/item_data.h"
#include "ui/layout/icon.h"

#include "engine/ui/calls.h"

namespace yondel {

class UIItemDataIconSettings;

/// What an item icon shows beside picture and rarity.
struct ItemIconDetails {
    std::optional<std::uint32_t> level{}, possessionCount{}, receiveCount{};
    bool isMaxLevel = false;
    bool isAcquirable = false; // the detail window offers ways to get the item
};

/// The icon of anything that has a row in the master data: picture, rarity frame and marks, in the size of its widget.
/// All settings may be changed at any time, before or after the row is set. A tap opens the detail window.
///     icon->Show(reward.code, {.receiveCount = reward.count});
///     icon->ShowLockIcon(info.favorite);
class UIItemDataIcon : public YondelBehaviour, private ItemIconFlags {
public:
    /// Shows an item with the background of its kind and exactly these details. Marks (lock, leader and so on) stay as
    /// they are.
    void Show(const IYondelItemData& item, const ItemIconDetails& details = {});
    void Show(std::uint64_t itemCode, const ItemIconDetails& details = {});

    // These methods keep the current background, and the level or count that was shown before.
    void Setup(const IYondelItemData& item, bool isAcquirable = false);
    void Setup(const ShopTabLineUpItemData& entry);
    void SetupWithLevel(const IYondelItemData& item, std::uint32_t level, bool isAcquirable = false);
    void SetupWithPossessionCount(const IYondelItemData& item, std::uint32_t count);
    void SetupWithReceiveCount(const IYondelItemData& item, std::uint32_t count);
    void SetupOnlyIcon(const IconData& iconData);
    /// Hides the icon until the next row is set.
    virtual void Clear();

    void ShowIcon(bool show) { Set(showIcon, show); }
    void ShowRarity(bool show) { Set(showRarity, show); }
    void ShowBackground(bool show) { Set(showBackground, show); }
    void ShowAnimaBackground(bool show) { Set(showAnimaBackground, show); }
    void ShowLockIcon(bool show) { Set(showLockIcon, show); }
    void ShowLeaderIcon(bool show) { Set(showLeaderIcon, show); }
    void ShowTeamIcon(bool show) { Set(showTeamIcon, show); }
    void ShowEquipmentIcon(bool show) { Set(showEquipmentIcon, show); }
    /// Applies only until the next item is set.
    void ShowEquipmentNotSynthesizableIcon(bool show) { Set(showEquipmentNotSynthesizableIcon, show); }
    void ShowLevel(bool show) { Set(showLevel, show); }
    void ShowPossessionCount(bool show) { Set(showPossessionCount, show); }
    void ShowReceiveCount(bool show) { Set(showReceiveCount, show); }
    void ShowSelectNumber(bool show) { Set(showSelectNumber, show); }
    void ShowManuallySelectFrame(bool show) { Set(showManuallySelectFrame, show); }
    void ShowCollider(bool show) { Set(showCollider, show); }
    void SetArrowState(int state) { Set(arrowState, state); }
    const ItemIconFlags& Flags() const { return *this; }

    void SetupLevel(bool enable, std::uint32_t level, bool isMaxLevel);
    /// The item's position in the order of selection; none hides the number.
    void SetSelectNumber(std::optional<int> number);
    /// Applies only until the next item is set; then ShowWarningObjectFunc decides.
    void ShowWarningObject(bool show);
    std::function<bool()> ShowWarningObjectFunc;

    // These settings take effect when the next item is set.
    Field<bool> IsShowQuestionMark{"IsShowQuestionMark"};
    Field<bool> IsBackgroundRarityInfluenced{"isBackgroundRarityInfluenced", true};
    void SetStartDepth(int depth) { startDepth = depth; }
    int GetStartDepth() const { return startDepth; }

    /// None while the icon shows nothing.
    const std::optional<IYondelItemData>& ItemData() const { return itemData; }
    std::optional<IconData> NowIconData() const { return itemData ? std::optional(itemData->Icon) : std::nullopt; }
    /// None until the icon's template has been loaded.
    UIItemDataIconSettings* Setting() const { return setting.Get(); }

    /// Called on a tap. Without listeners a tap opens the detail window.
    Field<Calls> onClick{"onClick"};
    virtual void OnClick();
    /// For the player's own yondel part: its detail window then shows this very part.
    void SetSerial(std::uint32_t newSerial) { serial = newSerial; }
    void OpenDetailWindow();
    /// Like OpenDetailWindow, but for equipment with a skill it shows that skill.
    void OpenDetailWindowForLottery();
    Event<> OnOpenDetailWindowAction;

    void OnStart() override { Fit(); }

private:
    template <class T> void Set(Field<T>& flag, T value)
    {
        if (std::exchange(static_cast<T&>(flag), value) != value) ApplyFlags();
    }
    void ApplyFlags();
    void Setup(const IYondelItemData& item, const ItemIconDetails& newDetails);
    void Bind(const IYondelItemData& item, std::uint64_t newOwnedCode);
    void Load();
    void Draw();
    void Fit();

    Field<int> startDepth{"startDepth"};
    Field<UIIconSettings::Size> iconSize{"iconSize", UIIconSettings::Size::L};
    Handler<&UIItemDataIcon::OpenDetailWindowForLottery> openForLottery{"OpenDetailWindowForLottery"};

    std::optional<IYondelItemData> itemData;
    std::uint64_t ownedCode = 0;
    ItemIconDetails details;
    std::optional<int> selectNumber;
    std::optional<bool> warning;
    std::uint32_t serial = 0;

    Ref<UIItemDataIconSettings> setting; // made for the first item and reused for all others
    bool isLoading = false;
};

} // namespace yondel
