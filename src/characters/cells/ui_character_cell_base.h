#pragma once
#include "characters/cells/badge_rotation.h"
#include "core/shared.h"
#include "core/ui_utility.h"
#include "core/yondel_behaviour.h"
#include "items/filters/inventory_filter_model.h"
#include "ui/forward.h"

namespace yondel {

class CharacterInventoryInfo;
class HoldPressButton;
class UICostIcon;
class UIElementIcon;
class UIHeightTypeIcon;
class UIRaceIcon;
class UIRollIcon;

/// A character in a list. Lists reuse cells, so each set-up resets the cell first. Layouts may leave out any widget.
class UICharacterCellBase : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;
    using OnTapped = std::function<void(UICharacterCellBase&)>;
    /// The character's state in the list.
    struct Listed {
        bool teamIcon = false, selected = false;
        int toggleGroup = 0;
        OnTapped onTap;
        std::optional<bool> isReplay; // cells of a replay hide the stamina; none leaves it as it is
    };

    UICharacterCellBase(); // defined where its widgets' classes are complete

    void Setup(const Character& info);
    void Setup(const Character& info, bool teamIcon);
    void Setup(const Character& info, Listed listed);
    /// Shows a form that isn't in an inventory.
    void SetUp(const CharacterData& data);
    virtual void ResetData();
    void LoadIcon();
    const Character& CharacterInfo() const { return characterInfo; }
    UIItemDataIcon* ItemDataIcon() const { return itemDataIcon.Get(); }
    /// Shows a question mark for forms that are still locked in the library.
    bool IsCollectByLibrary = false;
    std::function<bool(const CharacterInventoryInfo&)> ShowWarningObjectFunc;

    // Icons that mark the character, for example as a member of a team.
    void UpdateIconShowStatus(InventoryFilterModel::eIconDisp disp);
    /// Takes effect with the next UpdateIconShowStatus.
    void SetTeamIcon(bool active) { isTeamIconActive = active; }
    bool isInTeam() const { return isTeamIconActive; }
    void SetTrainingIcon(bool active) { UIUtility::SetActive(trainingIcon, active); }
    void SetLeaderIcon(bool active);
    void ShowArrow(int arrowState);
    void ShowElementIcon(bool isVisible);
    void ShowGrayOutFilter(bool show) { UIUtility::SetActive(grayoutFilterObject, show); }
    void PreparationShowBossCharacter();
    virtual void ChangeDisplayType(bool isColosseumType);

    // The display of the character's stamina.
    void SetStaminaBar(bool active);
    void SetStaminaContainer(bool active) { UIUtility::SetActive(stanimaContainer, active); }
    /// If off, the cell doesn't warn of low stamina. The gauge still shows the real value.
    void ShowLowStaminaObject(bool show);
    void OnClickRestoreStaminaButton();

    // Badges. The functions collect the texts that apply, and ActivateTextBadge shows them in turn.
    void UpdateNewBadge();
    void UpdateEvolvableBadge();
    void UpdateCampaignBadge();
    void UpdateLimitBreakableBadge();
    void UpdateNotificationBadge(bool active);
    void UpdateBuffBadge(bool active, bool force);
    void AddBadgeStringData(const std::string& key);
    void RemoveBadgeStringData(const std::string& key) { std::erase(badgeKeys, key); }
    void ActivateTextBadge();
    void ClearBadge();

    // The selection of the cell by taps.
    UIToggle* GetToggle() const { return toggle.Get(); }
    /// Doesn't call the tap callback.
    void SetSelected(bool selected);
    void SetToggleGroup(int group);
    void SetToggleActive(bool active);
    void SetButtonActive(bool active);
    void SetHoldButtonActive(bool isActive);
    void SetOnTap(OnTapped action) { onTap = std::move(action); }
    void ClearOnTapEvent();
    void OnTap() { SafeInvoke(onTap, *this); }
    void OnTapToggle();
    void ShowCharacterInfo();
    void SetConditionResistInfoAction(Row<MobData> mobData, bool showStatus, std::uint32_t level);
    void OnClickConditionResistInfo() { SafeInvoke(showConditionResistInfo); }

    void OnCreate() override;
    void OnEnable() override;

protected:
    virtual void SetupCharacter(const Character& info);
    void ShowEnemy(const MobData& mobData, bool isLeader);
    /// Resets the cell and hides frames and stamina.
    void ShowAsUnowned();

    Field<Ref<UIItemDataIcon>> itemDataIcon{"itemDataIcon"};
    Field<Ref<SceneObject>> inBattlePartyObject{"inBattlePartyObject"}, selectedServantObject{"selectedServantObject"};

private:
    void HideBadges();
    bool CanShowBadges() const;
    void SetBadgeText(const char* key, bool applies);
    void ShowBadgeTurn();
    void UpdateStaminaStatus();
    Routine UpdateStamina();

    Field<Ref<SceneObject>> trainingIcon{"trainingIcon"}, grayoutFilterObject{"grayoutFilterObject"};
    Field<Ref<UIToggle>> toggle{"toggle"};
    Field<Ref<HoldPressButton>> holdPressButton{"holdPressButton"};
    Field<Ref<UIStringBadgeController>> newBadgeController{"newBadgeController"};
    Field<Ref<UINotificationBadgeController>> notificationBadgeController{"notificationBadgeController"},
        buffBadgeController{"buffBadgeController"};
    Field<Ref<UISprite>> mercenaryFrame{"mercenaryFrame"}, legendFrame{"legendFrame"};
    Field<Ref<UIElementIcon>> elementIcon{"elementIcon"}, elementMobIcon{"elementMobIcon"};
    Field<Ref<UIRollIcon>> roleIcon{"roleIcon"};
    Field<Ref<UIRaceIcon>> raceIcon{"raceIcon"};
    Field<Ref<UIHeightTypeIcon>> moveTypeIcon{"moveTypeIcon"};
    Field<Ref<UICostIcon>> costIcon{"costIcon"};
    Field<Ref<UIProgressBar>> staminaBar{"staminaBar"};
    Field<Ref<UISprite>> staminaStatusMask{"staminaStatusMask"}, staminaBarSprite{"staminaBarSprite"};
    Field<Ref<SceneObject>> stanimaContainer{"stanimaContainer"}, staminaMessageLabel{"staminaMessageLabel"},
        restoreStaminaButton{"restoreStaminaButton"}, lowStaminaObject{"lowStaminaObject"},
        noStaminaObject{"noStaminaObject"}, restoreStaminaEffectObject{"restoreStaminaEffectObject"};
    Handlers<&UICharacterCellBase::OnTap, &UICharacterCellBase::OnTapToggle,
        &UICharacterCellBase::OnClickRestoreStaminaButton, &UICharacterCellBase::OnClickConditionResistInfo>
        handlers;

    Character characterInfo;
    OnTapped onTap;
    std::function<void()> showConditionResistInfo;
    Running staminaRoutine;
    std::vector<std::string> badgeKeys;
    BadgeRotation badgeRotation; // shows the text badges and then the notification badge in turn
    bool hasNotification = false, activateBadgeOnActive = false;
    bool isTeamIconActive = false, showLowStaminaObj = true;
};

} // namespace yondel
