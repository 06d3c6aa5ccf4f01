#pragma once
#include "core/game_time.h"
#include "field/effects/effect_handle.h"
#include "protocol/forward.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"
#include "yondel/hud/notices/battle_notices.h"
#include "yondel/hud/plates/condition_icons.h"
#include "yondel/hud/stamps/stamp_settings.h"

#include "engine/camera.h"

#include <deque>

namespace yondel {

class UIObjectShakeController;
class UIYondelBattleBossHP;
class UIYondelBattleChatLine;
class UIYondelBattleConditionTextureEffect;
class UIYondelBattleConquestAreaInfo;
class UIYondelBattleExpandMap;
class UIYondelBattleFieldMenuObjArrow;
class UIYondelBattleFieldMenuTutorialCtrl;
class UIYondelBattleHUDController;
class UIYondelBattleHUDSkillButton;
class UIYondelBattleMarker;
class UIYondelBattleMiniMap;
class UIYondelBattleStampPopup;
class YondelBattleFieldCharacterBase;
class YondelBattleFieldCharacterYondel;
class YondelBattleBattleData;
class YondelBattleConditionInfo;
enum class YondelBattleCameraMode;

/// The HUD of a yondel battle, for who fights and for who watches.
class YondelBattleFieldMenu : public WindowBase {
public:
    /// Where something of the world is on the HUD, or at which of its edges.
    struct ScreenPositionStruct {
        bool isVisible = false;
        Vec3 position{0};
        float angle = 0; // from the middle, in degrees
    };
    struct ChatMessage {
        bool isSystem = false; // the client's own word
        std::string name, message;
        double stopDisplayTime = 0; // of real time; 0: never
    };

    YondelBattleFieldMenu(); // where the classes of its widgets are known
    ~YondelBattleFieldMenu() override;
    WindowTag GetTags() const override { return WindowTag::Field; }

    // From the battle.
    /// None for a visitor.
    void Setup(YondelBattleFieldCharacterYondel* ownYondel);
    /// None: the battle has no boss.
    void InitializeHpBossBar(YondelBattleFieldCharacterBase* boss);
    void InitialazeMiniMap(std::uint32_t mapId);
    void InitialazeMiniMapForVisitor(std::uint32_t mapId, std::uint32_t teamId, std::uint32_t objectId);
    /// Without time left it is over at once.
    void StartCountDown(std::int64_t seconds, std::string title, std::function<void()> onFinished = {});
    /// Gives the manager the move pad once more.
    void ReAttachUI();
    void SetActiveVisitorObject(bool isVisitor);
    UIYondelBattleRealTimeHelpMsgController& GetRealTimeHelpMsgController() const;
    UIYondelBattleFieldMenuTutorialCtrl& TutorialCtrl() const;
    /// The settings have changed.
    void OnOptionUpdate();
    void StartHudEdit();

    // Firing.
    /// How much faster weapons cool down and reload.
    static inline float CTReducRate = 1, RTReducRate = 1;
    void FireSkill();
    void OnClickFireButton();
    void OnClickPrimarySkill();
    void OnClickSecondarySkill();
    void OnClickTertiarySkill();
    void OnClickPartActionMode();
    UIYondelBattleHUDSkillButton& ActionSkillButton() const;
    SceneObject* GetFireButton() const { return fireButtonRootObj.Get(); }
    void ShowHitMarker();
    /// Where a straight shot of the chosen weapon goes now; kept for the camera in CurrentTargetPosCache.
    void SetSniperBulletTargetCache();
    Vec3 CurrentTargetPosCache{0};

    // Auto-aim.
    enum class AutoAimState { AutoAimOff, Untargeting, Targeting };
    void OnClickAutoAimOnOff();
    void OnClickAutoAimNextTarget();
    /// One that is free, or a new one.
    UIYondelBattleFieldMenuObjArrow& GetWarningArrow();

    // Talking.
    Event<> onSendStampOrMarker, onCancelStampOrMarker;
    virtual void OpenStampMenu(bool isMarker);
    /// Of the wheel that is open, which then closes.
    virtual void SendStamp(int selectedNum);
    virtual void ForceSendMarker(int selectedNum, Vec3 worldPosition);
    /// Closes the wheel without sending.
    virtual void OnClickCloseStampMenuButton();
    void SystemChat(std::string message);
    /// It keeps `sizeOffset` from the edges, from the upper one `screenHeightOffset` more and from the lower one less.
    ScreenPositionStruct CalcuateScreenPosition(
        Vec3 worldPosition, float height, float sizeOffset, float screenHeightOffset) const;

    void OnCreate() override;
    void OnUpdate() override;

private:
    using Fighter = YondelBattleFieldCharacterBase;
    void OnAppear() override;
    void OnDisappear() override;

    // yondel_battle_field_menu.cpp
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

    // firing.cpp
    struct ArcAim {
        Vec3 start, farPoint;
    };
    /// As soon as the yondel has its parts.
    void TakeWeapons();
    void InitializeFireSystem();
    void UpdateFireSystem();
    void UpdateDropPoint();
    void OnClickSkill(UIYondelBattleHUDSkillButton& button);
    void OnClickActionButton(UIYondelBattleHUDSkillButton& button);
    void Shoot(UIYondelBattleHUDSkillButton& button, Vec3 start, Vec3 direction, Vec3 sentDirection, Vec3 goal,
        YondelBattleBattleData* target);
    void Recoil(const YondelBattleSkillData& skill);
    void FlashMuzzle(Vec3 muzzle, Vec3 direction);
    bool HasEnemyInSight() const;
    Vec3 FirePosition() const;
    Vec2 AimCentre() const;
    Ray RayThrough(Vec2 screenPoint) const;
    ArcAim GetArcAim() const;
    Vec3 ArcDirection(Vec3 muzzle) const;
    Vec3 AimedAt(Vec2 screenPoint, float size, float missHeight) const;
    Vec3 GetStraightTargetPos(float size) const;
    Vec3 GetSniperBulletTargetPos(float size) const;
    Vec3 GetTopAttackBulletTargetPos(float size) const;
    Vec3 GetParabolaBulletTargetPos(float size) const;

    // aiming.cpp
    struct SightPlace {
        bool isInCircle = false, isBehind = false;
        Vec3 position{0};
    };
    void InitializeAutoAimSystem();
    void UpdateAutoAimSystem();
    void FollowTarget(Vec3 place);
    void SetAimState(AutoAimState state);
    void SetTarget(Fighter* fighter);
    void ReleaseAutoAim();
    void SetNextAimTarget();
    Fighter* GetNextTargetCharacter();
    bool IsInRange(Vec3 place);
    Vec2 SightInViewport() const;
    SightPlace PlaceInSight(Vec3 place) const;
    void OnSelfAutoAimHUDEditStart();
    void OnSelfAutoAimHUDEditEnd();

    // self_conditions.cpp
    void UpdateSelfBuffUI(const YondelBattleConditionInfo& info);
    void ShowBlindness(Row<YondelBattleConditionData> condition);
    void UpdateScreenEffect(Row<YondelBattleConditionData> condition);

    // talking.cpp
    void InitializeChat();
    void ReceiveStamp(std::uint32_t, const yondelbattle_player_struct& player, std::uint64_t stampCode);
    void ReceiveMarker(const yondelbattle_player_struct& player, std::uint64_t stampCode, Vec3 place);
    void ReceiveChat(std::uint32_t, const yondelbattle_player_struct& player, const std::string& message);
    void AddChat(ChatMessage message);
    void SendMarker(std::uint64_t stampCode, Vec3 place);
    void CloseStampMenus();
    void OnClickOpenChatButton();
    void OnClickCloseChatButton();
    void OnSubmitChat();
    void OnSelfStampMenuHUDEditStart();
    void OnSelfStampMenuHUDEditEnd();
    Vec3 PlaceOnHud(Vec3 place) const;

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
    Ref<UIYondelBattleMiniMap> miniMap;
    Ref<UIYondelBattleExpandMap> expandMap;
    Ref<YondelBattleFieldCharacterYondel> selfFieldYondelCharacter;
    Running UpdateCountDownRoutine;
    bool isEditingHpBar = false;
    std::optional<std::uint64_t> shownRoundTime; // seconds

    Field<Ref<UIYondelBattleHUDSkillButton>> primarySkillButton{"primarySkillButton"},
        secondarySkillButton{"secondarySkillButton"}, tertiarySkillButton{"tertiarySkillButton"},
        actionSkillButton{"actionSkillButton"};
    Object fireButtonRootObj{"fireButtonRootObj"}, partActionModeBtnSprite{"partActionModeBtnSprite"};
    Field<Ref<UIObjectShakeController>> scopeShakeController{"scopeShakeController"},
        centerTargetSightShakeController{"centerTargetSightShakeController"};
    Field<Ref<UISprite>> centerTargetSightSprite{"centerTargetSightSprite"};
    Object centerTargetSightHitMarker{"centerTargetSightHitMarker"};
    Field<Ref<UIWidget>> aimSightRootWidget{"aimSightRootWidget"}; // how high it is, is where shots are aimed
    Field<float> camera_view_sight_cross_range{"camera_view_sight_cross_range", 18.5f};
    Field<Vec3> camera_fire_start_pos_offset{"camera_fire_start_pos_offset", Vec3(0, 1.4f, 1.5f)};
    Field<float> targetUpDiffCorrection{"targetUpDiffCorrection", 0.75f},
        dropPointLerpValue{"dropPointLerpValue", 0.9f};
    Field<float> hitMarkerShowDuration{"hitMarkerShowDuration", 0.5f}, centerShakeDuration{"centerShakeDuration", 0.2f},
        centerShakeMagnitue{"centerShakeMagnitue", 3}, scopeShakeDuration{"scopeShakeDuration", 1},
        scopeShakeMagnitude{"scopeShakeMagnitude", 2};
    Ref<UIYondelBattleHUDSkillButton> selectedSkillButton;
    bool awaitsWeapons = false;
    bool NoneFireButtonMode = false; // a tap on the chosen weapon fires
    float centerScaleValue = 1;
    // Of weapons that shoot in an arc: where a shot would come down, as computed last and as it is shown.
    Vec3 currentAimHitPositionTemp{0}, currentAimHitPosition{0};
    float nextAimSightUpdateTimeLeft = 0.2f;
    EffectHandle dropPointEffectController;
    float hitMarkerTimeLeft = 0;

    Object autoAimOnObj{"autoAimOnObj"}, nextTargetButtonObj{"nextTargetButtonObj"};
    Field<Ref<UISprite>> targetSymbloSprite{"targetSymbloSprite"};
    Field<float> circleWidht{"circleWidht", 0.4f}, circleHeightRate{"circleHeightRate", 0.5f}; // shares of the screen
    Field<Ref<UIYondelBattleFieldMenuObjArrow>> autoAimTargetArrow{"autoAimTargetArrow"};
    Field<Template<UIYondelBattleFieldMenuObjArrow>> objWarningArrowTemplate{"objWarningArrowTemplate"};
    Object objWarningArrowRoot{"objWarningArrowRoot"};
    std::vector<Ref<UIYondelBattleFieldMenuObjArrow>> objWarningArrowList;
    AutoAimState autoAimState = AutoAimState::AutoAimOff;
    Ref<Fighter> aimTarget;
    float targetSearchAngleTimeLeft = 0.5f;
    bool IsTargetLocking = false; // every shot goes to the target
    Vec3 targetDirection{0};      // in which a shot in an arc reaches it

    Field<Template<UIYondelBattleFieldBuffIcon>> buffIconTemplate{"buffIconTemplate"};
    Field<Ref<UITable>> buffIconTable{"buffIconTable"};
    Field<Template<UIYondelBattleConditionTextureEffect>> textureEffectTemplates{"textureEffectTemplates"};
    Object screenBuffEffectRootObj{"screenBuffEffectRootObj"};
    ConditionIcons buffIconList;
    std::vector<Ref<UIYondelBattleConditionTextureEffect>> textureEffectInstances;
    EffectHandle buffScreenEffectCtrl;
    std::uint32_t currentScreenBuffEffectId = 0;

    Object stampMenu{"stampMenu"}, markerMenu{"markerMenu"}, stampMenuFilter{"stampMenuFilter"}, chatMenu{"chatMenu"};
    Field<Ref<UIInput>> chatInput{"chatInput"};
    Field<float> chatMessageTimeout{"chatMessageTimeout", 10};
    Field<std::vector<Ref<UIYondelBattleChatLine>>> chatLines{"chatLines"}; // the newest is the first
    Field<Ref<UIYondelBattleStampSettings>> stampSettings{"stampSettings"}, markerSettings{"markerSettings"};
    Object stampPopupRoot{"stampPopupRoot"}, markerRoot{"markerRoot"};
    Field<Template<UIYondelBattleStampPopup>> stampPopupTemplate{"stampPopupTemplate"};
    Field<Template<UIYondelBattleMarker>> markerTemplate{"markerTemplate"};
    std::deque<ChatMessage> chatMessages;
    std::vector<Ref<UIYondelBattleStampPopup>> stampPopupCache;
    std::vector<Ref<UIYondelBattleMarker>> markerCache;
    bool isMarkerMode = false;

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
