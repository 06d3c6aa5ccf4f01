/*
 * Runs a battle on the client alone. OfflineInitializeColosseum prepares the scene and opens
 * UIColosseumBattleMain, whose two timers drive turns and the clock. Dragging a card makes the
 * screen pay its cost and create a pale unit, which waits until the next turn's Refresh starts it
 * and deals the card a new cost. NowCost is shared by all cards and grows when a unit is made, not
 * when it is dropped.
 */
#include "colosseum/offline/ui_colosseum_battle_main.h"

#include "battle/input/battle_targeting.h"
#include "boot/game_main_object.h"
#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/battle/colosseum_camera_control.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/hud/ui_colosseum_timer_controller_online.h"
#include "colosseum/offline/colosseum_offline_ai.h"
#include "core/names.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/scene/entry_steps.h"
#include "player/user_info_model.h"
#include "tools/debug_manager.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/graphics/material.h"
#include "engine/graphics/mesh.h"
#include "engine/graphics/shader.h"
#include "engine/physics/physics.h"
#include "engine/scene.h"
#include "engine/world/renderer.h"

namespace yondel {

namespace {

constexpr float turnTime = 5, MaxBattleTime = 180, battleTimerFlashingTime = 60;

// Costs run from 1 to 4: red, blue, green, yellow. Any other cost makes at() throw.
Color ColorOfCost(int cost, float alpha = 1)
{
    constexpr std::array<Color, 4> colors{{{1, 0, 0, 1}, {0.2f, 0.4f, 1, 1}, {0, 1, 0, 1}, {1, 1, 0, 1}}};
    Color color = colors.at(static_cast<std::size_t>(cost - 1));
    color.a = alpha;
    return color;
}

void ShowCost(const Ref<UILabel>& label, int cost)
{
    UIUtility::SetLabelText(label, std::to_string(cost));
    UIUtility::SetLabelColor(label, ColorOfCost(cost));
}

// Material 0 must exist already, which is why MakeUnit calls SetOwn before painting.
void Paint(ColosseumOfflineAI& unit, float alpha)
{
    unit.object.Need<MeshRenderer>().Own(0).Set(Property("_Color"), ColorOfCost(unit.cardCost, alpha));
}

} // namespace

UIClosseumCharacterDragItem::UIClosseumCharacterDragItem() = default;

void UIClosseumCharacterDragItem::OnStart() { ShowCost(rootCardLabel, type); }

void UIClosseumCharacterDragItem::OnDrag(Vec2)
{
    // After a drop the card can't be dragged again until Refresh clears the flag.
    if (isDrop) return;
    // Only the first successful drag event makes a unit; later ones move it. While the elixir
    // doesn't suffice, rootAI stays null and each further event tries again.
    if (!rootAI) rootAI = object.Above<UIColosseumBattleMain>()->MakeUnit(type);
    if (!rootAI) return;
    const auto hit = BattleTargeting::CastFromScreen(TouchInput::Get().LastPosition(), LayerUtility::MapCollision);
    const Vec3 ground = hit ? hit->point : Vec3(0);
    // The unit is held 1 above the ground, and ground below 0 counts as 0. If the ray hits
    // nothing, the unit goes to (0, 1, 0).
    rootAI->transform.SetPosition({ground.x, std::max(ground.y, 0.0f) + 1, ground.z});
    UIUtility::SetLabelColor(rootCardLabel, {0.5f, 0.5f, 0.5f, 1});
}

void UIClosseumCharacterDragItem::Refresh()
{
    // Taking the unit out frees the card for the next one. A card without a unit returns here and
    // keeps its cost. isDrop isn't checked, so a unit still being dragged starts as well.
    const Ref<ColosseumOfflineAI> unit = std::exchange(rootAI, nullptr);
    if (!unit) return;
    Paint(*unit, 1);
    // This comes after the placing, since BornInitialize picks the bridge from the unit's
    // position.
    unit->BornInitialize();
    unit->isCardOpen = true;
    isDrop = false;
    type = object.Above<UIColosseumBattleMain>()->GetNextData();
    ShowCost(rootCardLabel, type);
}

UIColosseumBattleMain::UIColosseumBattleMain() = default;

void UIColosseumBattleMain::OnAppear()
{
    const auto nextTurn = [this] {
        // NowCost counts what is spent, so subtracting 1 gives one elixir back each turn, but
        // never more than was spent.
        NowCost = std::max(NowCost - 1, 0);
        for (const auto& card : cards) card->Refresh();
    };
    spawnTimer = {turnTime, 1, nextTurn, [this](float elapsed) {
                      UIUtility::SetLabelText(actionCounterLabel, std::to_string(static_cast<int>(elapsed)));
                  }};
    // The empty third argument stands where spawnTimer has nextTurn, so this timer has nothing of
    // the kind to call.
    battleTimer = {MaxBattleTime, 0.5f, {}, [this](float elapsed) { OnIntervalBattleTimer(elapsed); }};
    ShowCost(nextCardLabel, characterCounter);
}

void UIColosseumBattleMain::OnUpdate()
{
    spawnTimer.OnUpdate(object.GetScene().time.delta);
    battleTimer.OnUpdate(object.GetScene().time.delta);
    // With 3 spent the label shows 7 and the gauge stands at 0.7.
    UIUtility::SetLabelText(costLabel, std::to_string(MaxCost - NowCost));
    UIUtility::SetProgressBarValue(costGauge, static_cast<float>(MaxCost - NowCost) / MaxCost);
    // Units delete themselves when their hit points run out. Their empty references must go before
    // the loop below dereferences each one.
    std::erase_if(userCharacters, [](const auto& unit) { return !unit; });
    std::string costs;
    for (const auto& unit : userCharacters) costs += Format("{0} ", unit->cardCost);
    UIUtility::SetLabelText(unitsLabel, costs);
}

void UIColosseumBattleMain::OnIntervalBattleTimer(float elapsed)
{
    const float left = MaxBattleTime - elapsed;
    // The counter stands first in the condition, so it advances on every call, even before the
    // flashing begins. From 60 seconds left, every second call paints the text red.
    const bool isRed = ++battleTimeFlashCounter % 2 == 0 && left <= battleTimerFlashingTime;
    UIUtility::SetLabelText(battleTimerLabel, UIColosseumTimerControllerOnline::TimeText(left));
    UIUtility::SetLabelColor(battleTimerLabel, isRed ? Color{1, 0, 0, 1} : Color{1, 1, 1, 1});
}

int UIColosseumBattleMain::GetNextData()
{
    // The card gets the cost announced so far, and the counter moves on: at 4 this returns 4 and
    // the next is 4 % 4 + 1 = 1.
    const int shown = std::exchange(characterCounter, characterCounter % 4 + 1);
    ShowCost(nextCardLabel, characterCounter);
    return shown;
}

ColosseumOfflineAI* UIColosseumBattleMain::MakeUnit(int cost)
{
    const ColosseumBattle* battle = ColosseumBattle::Current();
    // With 8 spent, a cost of 2 just fits, while 3 would make 11 and is refused.
    if (!battle || NowCost + cost > MaxCost) return nullptr;
    NowCost += cost;
    SceneObject& body = object.GetScene().Create("OfflineCharacter");
    // All units share this parent, and ChooseEnemyPosition looks for enemies below it.
    body.transform.SetParent(&battle->RootColosseumObject->transform, false);
    // Even costs are twice as tall, and costs up to 2 are cubes, the others spheres, so each of
    // the four costs has its own shape.
    body.transform.SetLocalScale({1, cost % 2 == 0 ? 2 : 1, 1});
    auto& renderer = body.Add<MeshRenderer>();
    renderer.mesh = cost <= 2 ? Mesh::Cube() : Mesh::Sphere();
    renderer.SetOwn({std::make_shared<Material>(ShaderName::sprite)});

    auto& unit = body.Add<ColosseumOfflineAI>();
    unit.cardCost = cost;
    // The faint colour marks a unit that doesn't act yet; Refresh paints it fully opaque.
    Paint(unit, 0.2f);
    unit.OnDamage.Add(*this, [this](ColosseumOfflineAI& victim, int damage) {
        const Ref<UILabel>& label = damageLabels.at(damageCounter++ % damageLabels.size());
        // Labels are reused in turn. Without this stop, an earlier ShowDamage could still move the
        // label and blank the new number. The position is passed by value, as the victim may be
        // deleted right after the hit.
        label->StopRoutines();
        label->StartRoutine(ShowDamage(label, victim.transform.Position(), damage));
    });
    userCharacters.emplace_back(&unit);
    return &unit;
}

Routine UIColosseumBattleMain::ShowDamage(Ref<UILabel> label, Vec3 position, int damage)
{
    constexpr int frames = 30;
    label->SetText(std::to_string(damage));
    for (int frame = 0; frame < frames; ++frame) {
        // The number rises from 2 to almost 3 above the spot where the victim was hit; at frame 15
        // it is at 2.5.
        label->transform.SetPosition(
            Active3DUIRoot::ConvertPosition3Dto2D(position + upAxis * (2 + static_cast<float>(frame) / frames), 0));
        co_await NextFrame();
    }
    label->SetText("");
}

// The order matters: the loading screen covers the leaving of the old place, the loading of blocks
// and the making of the battle and its window. It is hidden before the state becomes
// ColosseumScene and the battle starts. The list is taken by value because the routine still needs
// it after its first suspension.
Routine OfflineInitializeColosseum(std::vector<battle_yondel_struct> yondels)
{
    using State = FieldScene::InternalStateType;
    FieldScene& scene = *FieldScene::GetInstance();
    co_await EntrySteps::ShowLoading(EntrySteps::SceneType::Colosseum, true, 1);
    co_await scene.LeavePlace();
    scene.SetInternalState(State::ColosseumInitialize);
    co_await BlockManager::GetInstance()->OfflineReloadBlockData(
        UserInfoModel::Get().MasterAreaId, GameMainObject::GetInstance()->OfflineColosseumBlock);
    ColosseumBattle& battle = ColosseumManager::GetInstance()->Setup();
    co_await battle.RootInventoryController.CreateYundel(std::move(yondels));
    WindowManager::CreateAndOpen<UIColosseumBattleMain>();
    co_await EntrySteps::HideLoading();
    DebugManager::BeginStatsFrame();
    scene.SetInternalState(State::ColosseumScene);
    co_await battle.Entry.RunStartBattle();
    if (auto* camera = ColosseumCameraControl::Current()) camera->Attribute.HorizontalMoveSpeedRatio = 12;
}

} // namespace yondel
