#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "menus/field_menu/field_menu_bar.h"

namespace engine {
class TweenAlpha;
}

namespace yondel {

class CharacterInventoryInfo;
class FieldChatLine;
class UIActiveFeedList;
class UIBoostItemIndicator;
class UIEnigmaOrderFeed;
class UIFieldAchievementNotification;
class UIFieldDuelHeldNotification;
class UIFieldItemRequestNotification;
class UIFieldLibraryNotification;
class UIFieldMaterialNewPopNotification;
class UIFieldMaterialNotification;
class UIFieldMenuMemberList;
class UIFieldQuestClearNotification;
class UIFieldQuestObjective;
class UIFieldSightNotification;
class UIFieldStasisMessage;
class UIFieldTargetInfo;
class UIFieldWarBanner;
class UIFieldWarpNotification;
class UIMiniMap;
class UIRemainingTime;
class UserFlagCategory;
struct FieldPartyInfo;

/// The controls, notices and indicators on the screen while the player walks the field. The menu stays open; other
/// windows hide it, or parts of it. Its static methods can also be called while no field menu exists.
class UIFieldMenu final : public FieldMenuBar {
public:
    UIFieldMenu();
    static UIFieldMenu* Current();
    WindowTag GetTags() const override { return WindowTag::Field | WindowTag::AlWaysOpen; }

    // The menu's buttons and other controls.
    void ShowFieldUIElements() override;
    void HideFieldUIElements() override;
    /// Shows or hides the game-menu button and the chat button.
    void UpdateFieldMenuButtonStatus(bool isShow);
    void ChangeUiFieldScale(bool isSmall);
    void ChangeMiniMapScale(bool isSmall);
    float FieldMenuScale() const;
    void ChangeAutoMoveCameraColor();
    void UpdateMovePadStatus();
    void SetAutopilotIndicatorStatus();
    bool IsCanOpenMap() const;
    static void NotifyFieldMenuOpen();
    static void NotifyFieldMenuClose();
    /// Does what a tap on the game-menu button does, if the bar is closed.
    static void OpenClosedMenuBar();
    /// Closes all windows and opens the game menu.
    void TransitionToFacilityEdit();
    /// Starts the tutorial of evolutions once a character has reached the level for it.
    void CheckTutorialEvolutionLevel();
    Shared<CharacterInventoryInfo> EvolutionLevelChara;

    // Lines of text and notices.
    static void SetQuestObjective(const std::string& text);
    static void ClearQuestObjective() { SetQuestObjective(""); }
    static void StartFieldSightNotification(const std::string& text);
    static void ResetFieldStasisMessage();
    static void HideChatMessages();
    static void ClearChatMessages();
    void RepositionChatTable() override;
    // Notices about items that the player has gathered.
    static void RegisterDungeonResult(const StackItem& item, std::uint32_t count);
    static void PushMaterialNotification(const StackItem& item, std::uint32_t count, std::uint32_t bonusCount);
    // Say what failed: no room for an item or for the gold from an automatic sale, or no character who could fight.
    static void CreateFailureMaterialNotification();
    static void CreateFailureAutoSellNotification();
    static void OnEnigmaCharacterNotAvailable();
    // Schedule the notice and the feed about the opening of duels for `totalSecond` seconds from now.
    static void CreateReserveDuelHeldNotification(int totalSecond);
    static void CreateReserveDuelHeldFeed(int totalSecond);

    UIMiniMap* GetMiniMap() const;
    UIActiveFeedList* ActiveFeedList() const;
    UIFieldTargetInfo* GetUIFieldTargetInfo() const;
    UIFieldSightNotification* GetFieldSightNotification() const;
    UIFieldItemRequestNotification* ItemRequestNotification() const;
    UIFieldDuelHeldNotification* GetDuelHeldNotification() const;
    SceneObject* GetMenuItemRoot() const { return MenuItemRoot.Get(); }
    TweenAlpha* GetMenuItemRootTweenAlpha() const;

    void OnClickAutopilotModeBattleSwitch();
    void OnClickAutopilotModeMaterialSwitch();
    void OnClickAutopilotOff();
    void OnClickOpenAutopilotOption();
    void OnClickAutoSearchStart();
    void OnClickAutoSearchResult();
    void OnClickGetRareItemInformation();
    void OnClickAutoMoveCamera();
    void OnClickCameraPositionRefresh();
    void OnClickAutoMoveOff();
    void OnClickChat();
    void OnClickEmotion();
    void OnClickFieldParty();
    void OnClickWarHistory();
    void OnClickEnelgySaving();
    void OnGotoTitleMenu();
    void OnClickDebugMenu();

private:
    static constexpr std::uint32_t evolutionLevel = 30;
    static constexpr float fieldMenuScale = 0.7f, miniMapScale = 0.7f;

    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override;
    void MakeAreaParts();
    void HearMovement();
    void HearEnigma();
    void HearChat();
    void HearNotices();
    void HearBoosts();
    void SetAutopilotMode(bool battle, bool material);
    void OnInputDirectMove(bool isFixPos, Vec2 originPos, Vec2 direction, float power);
    void ActionUpdateFieldPartyIcon(const std::shared_ptr<const FieldPartyInfo>& partyInfo);
    void OnUpdateEnigmaForceExitRemainingTime(std::uint64_t forceExitTime);
    void OnUpdateTutorialFlags(const UserFlagCategory& category);
    void OnUpdateChatNotification();
    void ShowResultButton(bool hasRareItem);
    void UpdateHideFieldMenu(bool hide);

    Field<Ref<SceneObject>> MenuItemRoot{"MenuItemRoot"};
    // Hidden and shown again by commands of dramas.
    Field<std::vector<Ref<SceneObject>>> hideObjectList{"hideObjectList"};
    Field<Ref<UIMiniMap>> minimap{"minimap"};
    Field<Ref<SceneObject>> miniMapCollet{"miniMapCollet"};
    Field<Ref<UIActiveFeedList>> activeFeedList{"activeFeedList"};
    Field<Ref<UIFieldTargetInfo>> uIFieldTargetInfo{"uIFieldTargetInfo"};
    Field<Ref<UIBoostItemIndicator>> boostItemIndicator{"boostItemIndicator"};
    Field<Ref<SceneObject>> getRareItemInformation{"getRareItemInformation"},
        autoSearchResultButton{"autoSearchResultButton"};
    Field<Ref<SceneObject>> debugMenuButton{"debugMenuButton"};
    Field<std::vector<Ref<Transform>>> scalingTransies{"scalingTransies"};
    Field<std::vector<Vec3>> scalingOffsetPositions{"scalingOffsetPositions"};
    Field<Ref<Transform>> miniMapScalingTrans{"miniMapScalingTrans"};
    Field<Vec3> miniMapScalingOffsetPosition{"miniMapScalingOffsetPosition", Vec3(0)};

    // Buttons and indicators for the autopilot, the camera and the movement pad.
    Field<Ref<SceneObject>> AutopilotIndicator{"AutopilotIndicator"},
        AutopilotModeBattleOnObject{"AutopilotModeBattleOnObject"},
        AutopilotModeMaterialOnObject{"AutopilotModeMaterialOnObject"},
        AutoSearchModeStartObject{"AutoSearchModeStartObject"};
    Field<Ref<UILabel>> AutopilotIndicatorLabel{"AutopilotIndicatorLabel"};
    Field<Ref<SceneObject>> autoMoveCameraButtonOn{"autoMoveCameraButtonOn"},
        autoMoveCameraButtonOff{"autoMoveCameraButtonOff"}, autoMoveStopButton{"autoMoveStopButton"};
    Field<Ref<Transform>> transDirectMovePadRoot{"transDirectMovePadRoot"}, transDirectMovePad{"transDirectMovePad"};

    // The party, and parts for special kinds of areas.
    Field<std::vector<Ref<SceneObject>>> ptMembersObjs{"ptMembersObjs"};
    Field<std::vector<Ref<UIItemDataIcon>>> ptMemberIcons{"ptMemberIcons"};
    Field<Ref<UITable>> ptTable{"ptTable"}, ptTableInEnigma{"ptTableInEnigma"};
    Field<Ref<SceneObject>> MemberListArea{"MemberListArea"}, warBannerRoot{"warBannerRoot"},
        enigmaOrderFeedRoot{"enigmaOrderFeedRoot"};
    Field<Template<UIFieldMenuMemberList>> dungeonMemberList{"dungeonMemberList"};
    Field<Template<UIFieldWarBanner>> warBanner{"warBanner"};
    Field<Template<UIEnigmaOrderFeed>> enigmaOrderFeedPrefab{"enigmaOrderFeedPrefab"};
    Field<Ref<SceneObject>> enigmaForceExitRemainingTimeRoot{"enigmaForceExitRemainingTimeRoot"};
    Field<Ref<UIRemainingTime>> enigmaForceExitRemainingTime{"enigmaForceExitRemainingTime"};
    Ref<UIEnigmaOrderFeed> enigmaOrderFeed;

    // Lines of text and notices.
    Field<Ref<FieldChatLine>> chatLine{"chatLine"};
    Field<Ref<SceneObject>> chatButton{"chatButton"};
    Field<Ref<UINotificationBadgeController>> chatNotificationControler{"chatNotificationControler"};
    Field<Ref<UIFieldQuestObjective>> questObjective{"questObjective"};
    Field<Ref<UIFieldStasisMessage>> fieldStasisMessage{"fieldStasisMessage"};
    Field<Ref<UIFieldSightNotification>> fieldSightNotification{"fieldSightNotification"};
    Field<Ref<UIFieldMaterialNotification>> materialNotification{"materialNotification"};
    Field<Ref<SceneObject>> materialNotificationEffectRoot{"materialNotificationEffectRoot"};
    Field<Ref<UIFieldLibraryNotification>> libraryNotification{"libraryNotification"};
    Field<Ref<UIFieldQuestClearNotification>> questClearNotification{"questClearNotification"};
    Field<Ref<UIFieldWarpNotification>> warpNotification{"warpNotification"};
    Field<Ref<UIFieldAchievementNotification>> achievementNotification{"achievementNotification"};
    Field<Ref<UIFieldMaterialNewPopNotification>> materialNewPopNotification{"materialNewPopNotification"};
    Field<Ref<UIFieldDuelHeldNotification>> duelHeldNotification{"duelHeldNotification"};
    Field<Ref<UIFieldItemRequestNotification>> itemRequestNotification{"itemRequestNotification"};

    using Menu = UIFieldMenu;
    Handlers<&Menu::OnClickAutopilotModeBattleSwitch, &Menu::OnClickAutopilotModeMaterialSwitch,
        &Menu::OnClickAutopilotOff, &Menu::OnClickOpenAutopilotOption, &Menu::OnClickAutoSearchStart,
        &Menu::OnClickAutoSearchResult, &Menu::OnClickGetRareItemInformation, &Menu::OnClickAutoMoveCamera,
        &Menu::OnClickCameraPositionRefresh, &Menu::OnClickAutoMoveOff, &Menu::OnClickChat, &Menu::OnClickEmotion,
        &Menu::OnClickFieldParty, &Menu::OnClickWarHistory, &Menu::OnClickEnelgySaving, &Menu::OnGotoTitleMenu,
        &Menu::OnClickDebugMenu>
        handlers;
};

/// Opens the window of emotions, or closes it.
void ToggleEmotionWindow();

} // namespace yondel
