#pragma once
#include "core/game_time.h"
#include "ui/window/window_base.h"
#include "yondel/hud/aiming.h"
#include "yondel/hud/firing.h"
#include "yondel/hud/notices/battle_notices.h"
#include "yondel/hud/self_conditions.h"
#include "yondel/hud/talking.h"

namespace yondel {

class UIObjectShakeController;
class UIYondelBattleBossHP;
class UIYondelBattleConquestAreaInfo;
class UIYondelBattleExpandMap;
class UIYondelBattleFieldMenuTutorialCtrl;
class UIYondelBattleHUDController;
class UIYondelBattleMiniMap;
class YondelBattleFieldCharacterYondel;

/// The HUD of a yondel battle, for players and spectators. Firing, aiming, talking and the player's conditions have a
/// class each. Their fields are filled by the HUD's template under the same names; handlers are called on the HUD.
class YondelBattleFieldMenu : public WindowBase {
public:
    /// The position on the HUD of something in the world. What is off the screen is at the nearest edge.
    struct ScreenPositionStruct {
        bool isVisible = false;
        Vec3 position{0};
        float angle = 0; // the object's direction from the middle of the screen, in degrees
    };
    YondelBattleFieldMenu(); // defined where the classes of its widgets are complete
    ~YondelBattleFieldMenu() override;
    WindowTag GetTags() const override { return WindowTag::Field; }

    // Called by the battle.
    /// Spectators have no yondel.
    void Setup(YondelBattleFieldCharacterYondel* ownYondel);
    /// Without a boss, the bar is hidden.
    void InitializeHpBossBar(YondelBattleFieldCharacterBase* boss);
    void InitialazeMiniMap(std::uint32_t mapId);
    void InitialazeMiniMapForVisitor(std::uint32_t mapId, std::uint32_t teamId, std::uint32_t objectId);
    /// Calls `onFinished` after so many seconds, or at once for 0 or less.
    void StartCountDown(std::int64_t seconds, std::string title, std::function<void()> onFinished = {});
    /// Hands the move pad to the battle's controls again.
    void ReAttachUI();
    void SetActiveVisitorObject(bool isVisitor);
    /// The player's yondel. Spectators have none.
    const Ref<YondelBattleFieldCharacterYondel>& OwnYondel() const { return selfFieldYondelCharacter; }
    UIYondelBattleRealTimeHelpMsgController& GetRealTimeHelpMsgController() const;
    UIYondelBattleFieldMenuTutorialCtrl& TutorialCtrl() const;
    /// Applies the player's settings.
    void OnOptionUpdate();
    void StartHudEdit();

    YondelBattleFiring firing{*this};
    YondelBattleAiming aiming{*this};
    YondelBattleTalking talking{*this};

    virtual void OpenStampMenu(bool isMarker) { talking.OpenStampMenu(isMarker); }
    virtual void SendStamp(int selectedNum) { talking.SendStamp(selectedNum); }
    virtual void ForceSendMarker(int selectedNum, Vec3 worldPosition)
    {
        talking.ForceSendMarker(selectedNum, worldPosition);
    }
    virtual void OnClickCloseStampMenuButton() { talking.OnClickCloseStampMenuButton(); }
    void OnClickAutoAimOnOff() { aiming.OnClickAutoAimOnOff(); }
    void OnClickAutoAimNextTarget() { aiming.OnClickAutoAimNextTarget(); }

    /// x and y are the position on the HUD, z is the distance in front of the camera.
    Vec3 PlaceOnHud(Vec3 place) const;
    /// The position stays at least `sizeOffset` away from the edges; `screenHeightOffset` is added to this distance at
    /// the upper edge, and subtracted from it at the lower edge.
    ScreenPositionStruct CalcuateScreenPosition(
        Vec3 worldPosition, float height, float sizeOffset, float screenHeightOffset) const;

    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnAppear() override;
    void OnDisappear() override;

    void ShowMaps(std::uint32_t mapId, std::uint32_t teamId, std::uint32_t objectId, bool isVisitor);
    void ShowRoundTime();
    void HandleKeys();
    void OnSelfHPChanged();
    void OnSelfDestoried(std::uint64_t respawnSeconds);
    void OnSelfRevival();
    void UpdateTeamScore();
    void UpdateBattleSituationBar();
    Routine CountDown(GameTime end, std::string title, std::function<void()> onFinished);
    void OnChangeCameraMode(YondelBattleCameraMode mode, SceneObject*);
    void OnSelfYondelJoinConquestArea(bool join, std::uint32_t areaId);
    void OnClickExit();
    void OnBackKey();
    void OnClickOptionButton();
    void OnTapScore();
    void OnClickSwitchVisitorCameraMode();
    void OnClickFollowNextTarget();
    void OnClickFollowPrevTarget();
    void OnSelfHPBarHUDEditStart();
    void OnSelfHPBarHudEditEnd();

    void OnClickFireButton() { firing.OnClickFireButton(); }
    void OnClickPartActionMode();
    void OnSelfAutoAimHUDEditStart() { aiming.OnSelfAutoAimHUDEditStart(); }
    void OnSelfAutoAimHUDEditEnd() { aiming.OnSelfAutoAimHUDEditEnd(); }
    void OnClickOpenChatButton() { talking.OnClickOpenChatButton(); }
    void OnClickCloseChatButton() { talking.OnClickCloseChatButton(); }
    void OnSubmitChat() { talking.OnSubmitChat(); }
    void OnSelfStampMenuHUDEditStart() { talking.OnSelfStampMenuHUDEditStart(); }
    void OnSelfStampMenuHUDEditEnd() { talking.OnSelfStampMenuHUDEditEnd(); }

    using Self = YondelBattleFieldMenu;
    using Object = Field<Ref<SceneObject>>;
    using Label = Field<Ref<UILabel>>;

    Field<Ref<UIYondelBattleHUDController>> HUDController{"HUDController"};
    Field<Ref<UIYondelBattleRealTimeHelpMsgController>> realTimeHelpMsgController{"realTimeHelpMsgController"};
    Field<std::vector<YondelBattleRealTimeHelpMsgSetting>> helpMsgs{"helpMsgs"};
    Field<Ref<UIYondelBattleFieldMenuTutorialCtrl>> tutorialCtrl{"tutorialCtrl"};
    Object existButton{"existButton"};
    Field<Ref<Transform>> movePadTransform{"movePadTransform"};
    Field<Ref<UIWidget>> movePadRootWidget{"movePadRootWidget"};
    Object timeCountRootObj{"timeCountRootObj"};
    Label timeCountLabelTitle{"timeCountLabelTitle"}, readyTimeCountLabel{"readyTimeCountLabel"};
    Field<Ref<UIProgressBar>> selfHpBar{"selfHpBar"};
    Field<Ref<UIObjectShakeController>> hpBarShakerController{"hpBarShakerController"};
    Field<float> hpBarShakeDuration{"hpBarShakeDuration", 0.5f}, hpBarShakeMagnitude{"hpBarShakeMagnitude", 4};
    Object hpBarDangerTweenRootObj{"hpBarDangerTweenRootObj"};
    Object allyTeamScoreObjRoot{"allyTeamScoreObjRoot"}, enemyTeamScoreObjRoot{"enemyTeamScoreObjRoot"};
    Label roundTimeLabel{"roundTimeLabel"}, selfTeamScoreLabel{"selfTeamScoreLabel"},
        enemyTeamScoreLabel{"enemyTeamScoreLabel"};
    Field<Ref<UIProgressBar>> battleSituationBar{"battleSituationBar"};
    Field<float> battleSituationBarMin{"battleSituationBarMin", 0.05f};
    Field<Ref<UIYondelBattleBossHP>> bossHPController{"bossHPController"};
    Object miniMapRoot{"miniMapRoot"}, expandMapRoot{"expandMapRoot"};
    Field<Template<UIYondelBattleMiniMap>> miniMapTemplate{"miniMapTemplate"};
    Field<Template<UIYondelBattleExpandMap>> expandMapTemplate{"expandMapTemplate"};
    Field<Ref<UIYondelBattleConquestAreaInfo>> currentUIConquestInfo{"currentUIConquestInfo"};
    Field<std::vector<Ref<SceneObject>>> visitorHideObjects{"visitorHideObjects"},
        visitorShowObjects{"visitorShowObjects"}, changeVititTargetObjects{"changeVititTargetObjects"};
    Label currentCameraModeLabel{"currentCameraModeLabel"};
    YondelBattleSelfConditions selfConditions;
    Ref<UIYondelBattleMiniMap> miniMap;
    Ref<UIYondelBattleExpandMap> expandMap;
    Ref<YondelBattleFieldCharacterYondel> selfFieldYondelCharacter;
    Running UpdateCountDownRoutine;
    bool isEditingHpBar = false;
    std::optional<std::uint64_t> shownRoundTime; // seconds

    Handlers<&Self::OnClickExit, &Self::OnClickOptionButton, &Self::OnTapScore, &Self::OnClickSwitchVisitorCameraMode,
        &Self::OnClickFollowNextTarget, &Self::OnClickFollowPrevTarget, &Self::OnSelfHPBarHUDEditStart,
        &Self::OnSelfHPBarHudEditEnd, &Self::OnClickFireButton, &Self::OnClickPartActionMode,
        &Self::OnClickAutoAimOnOff, &Self::OnClickAutoAimNextTarget, &Self::OnSelfAutoAimHUDEditStart,
        &Self::OnSelfAutoAimHUDEditEnd, &Self::OnClickCloseStampMenuButton, &Self::OnClickOpenChatButton,
        &Self::OnClickCloseChatButton, &Self::OnSubmitChat, &Self::OnSelfStampMenuHUDEditStart,
        &Self::OnSelfStampMenuHUDEditEnd>
        handlers;
    BackKey<&Self::OnBackKey> backKey;
};

} // namespace yondel
