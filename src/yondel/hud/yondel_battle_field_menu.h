#pragma once
#include "ui/window/window_base.h"
#include "yondel/hud/stamps/stamp_settings.h"

namespace yondel {

class UIYondelBattleFieldMenuObjArrow;
class YondelBattleFieldCharacterBase;
class YondelBattleFieldCharacterYondel;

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
    SceneObject* GetFireButton() const;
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
};

} // namespace yondel
