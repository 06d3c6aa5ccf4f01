#pragma once
#include "protocol/structs.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_base.h"

namespace yondel {

class UIActionPallet;
class UIBattleAnotherPlayerJoinNotify;
class UIBattleBoostItem;
class UIBattleBossHeaderCharacterHP;
class UIBattleFriendListMenu;
class UIBattleInformation;
class UIBattleLevelSyncNotify;
class UIBattlePassiveSkillEffect;
class UIBattleTeamPassiveSkillEffect;
class UIBattleVisitorMenu;

/// The battle's screen, open during the whole battle. Its timers and counters find out by themselves whether they are
/// needed.
class UIBattleMain final : public WindowBase, public TemporarilyHideBattleUIInfo::Target {
public:
    UIBattleMain(); // defined where the classes of its parts are complete
    static UIBattleMain* Get() { return instance.Get(); }
    /// Also true when there is no screen.
    static bool IsHide();

    WindowTag GetTags() const override { return WindowTag::Battle; }
    void Open() override;
    void Show() override { SetHidden(false); }
    void Hide() override { SetHidden(true); }
    /// Whether the player only watches.
    bool IsVisitor() const { return isVisitor; }
    void SetIsVisitor(bool visitor);

    void BattleInitialize(const std::vector<battle_playerinformation_struct>& players);
    void ReceiveAnotherPlayerJoin(const battle_playerinformation_struct& player, std::uint64_t characterCode);
    void ReceiveAnotherPlayerVisit(const battle_playerinformation_struct& player);
    void ReceiveAnotherPlayerLeave(const battle_playerinformation_struct& player);
    void DontEscapeReceiveAnotherPlayerJoin();
    void OnEnigmaCharacterNotAvailable();

    Field<Ref<UIActionPallet>> ActionPallet{"ActionPallet"};
    Field<Ref<UIBattleBossHeaderCharacterHP>> BossHpBar{"BossHpBar"};
    Field<Ref<UIBattleInformation>> battleInformation{"battleInformation"};
    Field<Ref<UIBattleBoostItem>> BoostItem{"BoostItem"};
    Field<Ref<UIBattlePassiveSkillEffect>> passiveSkillEffect{"passiveSkillEffect"};
    Field<Ref<UIBattleTeamPassiveSkillEffect>> teamPassiveSkillEffect{"teamPassiveSkillEffect"};

private:
    void OnCreate() override;
    void OnDestroy() override;
    void SetHidden(bool hidden);
    void AddReinforcement(const battle_playerinformation_struct& player);

    static inline Ref<UIBattleMain> instance;
    Field<Ref<UIBattleAnotherPlayerJoinNotify>> anotherPlayerJoinNotify{"anotherPlayerJoinNotify"};
    Field<Ref<UIBattleLevelSyncNotify>> levelSyncNotiry{"levelSyncNotiry"};
    Field<Ref<UIBattleFriendListMenu>> FriendListMenu{"FriendListMenu"};
    Field<Ref<UIBattleVisitorMenu>> VisitorMenu{"VisitorMenu"};
    Field<Ref<SceneObject>> objEliteManaLost{"objEliteManaLost"};
    bool isVisitor = false, isHide = false;
    bool isReinforcement = false; // other players have joined, whose models are in the resource cache
};

} // namespace yondel
