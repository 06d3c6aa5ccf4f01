/*
 * Stands between the battle and its user interface, so that callers need neither the window
 * classes nor a check whether a window exists. The BattleHud functions look up the battle's screen
 * on each call and pass the call on to one of its parts. Open and ShowFinish are routines that
 * wait for a window to be made before they use it. BattleHeadUps is separate from the screen: it
 * owns caches for what follows the fighters, and fills each gauge, indicator or number through
 * them.
 */
#include "battle/hud/battle_hud.h"

#include "battle/battle_object_data.h"
#include "battle/battle_result.h"
#include "battle/hud/battle_information.h"
#include "battle/hud/gauges/head_up_cache.h"
#include "battle/hud/gauges/indicators.h"
#include "battle/hud/gauges/ui_battle_character_hp.h"
#include "battle/hud/gauges/ui_battle_damage_number.h"
#include "battle/hud/pallet/ui_action_pallet.h"
#include "battle/hud/passive_skill_panels.h"
#include "battle/hud/ui_battle_main.h"
#include "battle/results/ui_battle_finish.h"
#include "battle/weak_type.h"
#include "resources/resources_manager.h"
#include "resources/window_index.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/window/window_manager.h"
#include "ui/window/window_routines.h"

namespace yondel {

namespace BattleHud {

/// Asks the window manager, since a deleted screen still exists until the end of the frame.
bool Exists() { return WindowManager::GetWindow(WindowIndex::BattleMain) != nullptr; }
void Create() { WindowManager::Create(WindowIndex::BattleMain); }
// `players` is taken by value because the routine goes on after the caller's statement has ended;
// a reference could dangle by the time the window is ready.
Routine Open(std::vector<battle_playerinformation_struct> players, bool isVisitor)
{
    const Ref<UIBattleMain> screen = co_await MakeWindow<UIBattleMain>();
    if (!screen) co_return;
    WindowManager::Open(WindowIndex::BattleMain);
    screen->BattleInitialize(players);
    screen->SetIsVisitor(isVisitor);
}
void Close() { WindowManager::Close(WindowIndex::BattleMain); }

void DisableActionPallet(std::uint32_t uiDisableType, std::uint32_t battleCode)
{
    // The raw number becomes the pallet's own type only here, which keeps UIActionPallet out of
    // the header.
    if (auto* screen = UIBattleMain::Get())
        screen->ActionPallet->DisableActionPallet(UIActionPallet::BattleUiDisableType{uiDisableType}, battleCode);
}
// Null goes to the bar as its new target too, before the bar is hidden.
void SetBossHpBar(BattleObjectData* boss)
{
    auto* screen = UIBattleMain::Get();
    if (!screen) return;
    screen->BossHpBar->SetTarget(boss);
    UIUtility::SetActive(screen->BossHpBar, boss != nullptr);
}
void CheckButtonEffect()
{
    if (auto* screen = UIBattleMain::Get()) screen->ActionPallet->CheckButtonEffect();
}
void SetupPassiveSkillEffects()
{
    auto* screen = UIBattleMain::Get();
    if (!screen) return;
    screen->passiveSkillEffect->Setup();
    screen->teamPassiveSkillEffect->Setup();
}
void SetupInformation(const std::string& clearMissionText)
{
    if (auto* screen = UIBattleMain::Get()) screen->battleInformation->Setup(clearMissionText);
}
void SetupWave(std::uint32_t currentWave, std::uint32_t maxWave)
{
    if (auto* screen = UIBattleMain::Get()) screen->battleInformation->Setup(currentWave, maxWave);
}
// Only the result and the value reach the widget, which shows the boost for a result of 0 and
// hides it for others.
void OnUpdateBoostItem(std::uint32_t result, std::uint64_t, std::uint32_t, std::uint32_t value)
{
    if (auto* screen = UIBattleMain::Get()) screen->BoostItem->OnUpdateBoostItem(result, value);
}
void ReceiveAnotherPlayerJoin(const battle_playerinformation_struct& player, std::uint64_t characterCode)
{
    if (auto* screen = UIBattleMain::Get()) screen->ReceiveAnotherPlayerJoin(player, characterCode);
}
void ReceiveAnotherPlayerVisit(const battle_playerinformation_struct& player)
{
    if (auto* screen = UIBattleMain::Get()) screen->ReceiveAnotherPlayerVisit(player);
}
void ReceiveAnotherPlayerLeave(const battle_playerinformation_struct& player)
{
    if (auto* screen = UIBattleMain::Get()) screen->ReceiveAnotherPlayerLeave(player);
}
void DontEscapeReceiveAnotherPlayerJoin()
{
    if (auto* screen = UIBattleMain::Get()) screen->DontEscapeReceiveAnotherPlayerJoin();
}
void OnEnigmaCharacterNotAvailable()
{
    if (auto* screen = UIBattleMain::Get()) screen->OnEnigmaCharacterNotAvailable();
}

// The window can vanish during the wait, so `finish` is tested again after each one. If it is gone
// or was never made, the answer comes from the result alone: whatever isn't a DataResultLose
// counts as won, and `recovers` stays false.
RoutineOf<FinishAnswer> ShowFinish(BattleResult result)
{
    const Ref<UIBattleFinish> finish = co_await MakeWindow<UIBattleFinish>();
    const bool isLoss = std::holds_alternative<DataResultLose>(result);
    const bool isShown = finish && Guard("UIBattleFinish", [&] {
        WindowManager::Open(WindowIndex::BattleFinish);
        finish->SetUp(result);
    });
    // Skipped when the setup failed, since a window that was never shown properly might not end
    // its presentation. The test for a missing window comes first because the others dereference
    // it.
    if (isShown) co_await Until([finish] { return !finish || !finish->IsOpen() || !finish->IsMove(); });
    if (!finish) co_return FinishAnswer{.IsWin = !isLoss};

    // Read before the effects are deleted and the window is closed, while its state is still
    // there.
    const FinishAnswer answer{finish->IsWin(), finish->Response() == enum_battle_lose_response::recover};
    finish->EffectObjectDelete();
    // A result that the window doesn't report as won and that isn't a DataResultLose leaves the
    // window open.
    if (answer.IsWin || isLoss) finish->Close();
    co_return answer;
}

} // namespace BattleHud

// One cache per prefab. Gauges and indicators go to one part of the 3D UI root, damage numbers to
// the other.
struct BattleHeadUps::Caches {
    static constexpr auto behind = Active3DUIRoot::MakeActive3DUIPart1, inFront = Active3DUIRoot::MakeActive3DUIPart2;
    HeadUpCache<UIBattleCharacterHP> gauges{ResourceID::BatlteCharacterHp, behind},
        bossGauges{ResourceID::BatlteBossCharacterHp, behind}, coreGauges{ResourceID::BatlteRaidCoreHp, behind},
        partGauges{ResourceID::BatlteRaidPartsHp, behind};
    HeadUpCache<UIBattleYondelCharacterHP> yondelGauges{ResourceID::BatlteYondelCharacterHp, behind};
    HeadUpCache<UIBattleCharacterIndicator> indicators{ResourceID::BattleCharacterIndicator, behind};
    HeadUpCache<UIBattleYondelCharacterIndicator> yondelIndicators{ResourceID::BattleYondelCharacterIndicator, behind};
    // Damage and recovery draw from this one cache, so both count toward the limit of 32.
    HeadUpCache<UIBattleDamageNumber> numbers{ResourceID::BattleDamageNumber, inFront, IsReusedNumber<32>};
};

BattleHeadUps::BattleHeadUps() : caches(std::make_unique<Caches>()) {}
// Defined where Caches is complete, because the unique_ptr needs the whole type to delete it.
BattleHeadUps::~BattleHeadUps() = default;

void BattleHeadUps::MakeCharacterHP(BattleObjectData& target) { caches->gauges.Attach(target); }
void BattleHeadUps::MakeBossCharacterHP(BattleObjectData& target) { caches->bossGauges.Attach(target); }
void BattleHeadUps::MakeRaidCoreHP(BattleObjectData& target) { caches->coreGauges.Attach(target); }
void BattleHeadUps::MakeRaidPartsHP(BattleObjectData& target) { caches->partGauges.Attach(target); }
void BattleHeadUps::MakeCharacterIndicator(BattleObjectData& target) { caches->indicators.Attach(target); }
// The steps are nested because the indicator refers to the gauge: the gauge must exist and have
// its target before the indicator is requested.
void BattleHeadUps::MakeYondelCharacterIndicator(BattleObjectData& target)
{
    caches->yondelGauges.WithNext(target, [this](UIBattleYondelCharacterHP& gauge, BattleObjectData& yondel) {
        gauge.SetTarget(&yondel);
        caches->yondelIndicators.WithNext(yondel, [gauge = Ref(&gauge)](auto& indicator, BattleObjectData& fighter) {
            indicator.SetTarget(&fighter);
            indicator.hpGauge = gauge;
        });
    });
}

void BattleHeadUps::MakeDamage(int damage, int, WeakType weak_type, std::optional<ATTRIBUTE>, Vec3,
    BattleObjectData& btl_data, BattleObjectData* atk_data)
{
    // The callback copies the damage and weak type instead of referring to the caller's arguments.
    // The attacker travels as a Ref and is resolved only when the number is filled.
    caches->numbers.WithNext(btl_data, [=, attacker = Ref(atk_data)](auto& number, BattleObjectData& target) {
        number.OnDamage(damage, weak_type, target, attacker.Get());
    });
}
void BattleHeadUps::MakeRecovery(int recovery, Vec3, BattleObjectData& btl_data)
{
    caches->numbers.WithNext(
        btl_data, [=](auto& number, BattleObjectData& target) { number.OnRecovery(recovery, target); });
}

void BattleHeadUps::DeleteUIBeforeBattleResult()
{
    // A yondel's gauge and indicator go in the same call, as the one refers to the other.
    caches->gauges.Delete();
    caches->yondelGauges.Delete();
    caches->indicators.Delete();
    caches->yondelIndicators.Delete();
}

} // namespace yondel
