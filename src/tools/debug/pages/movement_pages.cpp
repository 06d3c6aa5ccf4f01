/*
 * Moves the player between areas, blocks, battles and colosseums offline, and scales the field
 * speed. A move first stores the typed numbers in UserInfoModel and GameMainObject, then tells the
 * running FieldScene to change or boots the field in a given mode. The numbers must be stored
 * before that, as the boot is passed a mode and no numbers. The speed is kept in FieldManager, and
 * the speed buttons all go through SetSpeed, which limits it and refreshes the label.
 */
#include "tools/debug/pages/movement_pages.h"

#include "boot/game_main_object.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "player/user_info_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using Mode = GameMainObject::OfflineInitMode;

/// Returns 0 if the text isn't a number.
std::uint32_t NumberIn(const UIInput& input) { return Parse<std::uint32_t>(input.Value()).value_or(0); }

// A stored 0 counts as unset: with 0 stored and 2001001 as the default, the input shows 2001001.
void Show(UIInput& input, std::uint32_t number, std::int32_t otherwise)
{
    input.SetValue(number != 0 ? std::to_string(number) : std::to_string(otherwise));
}

void OfflineBoot(Mode mode)
{
    if (const auto& game = GameMainObject::GetInstance()) game->OfflineInit = mode;
    GameMainObject::GoToField();
}

} // namespace

void UIDebugMoveArea::OnOpen()
{
    const auto& game = GameMainObject::GetInstance();
    Show(*areaNumberInput, UserInfoModel::Get().MasterAreaId, defaultAreaNumber);
    Show(*blockNumberInput, UserInfoModel::Get().MasterAreaBlock, defaultBlockNumber);
    Show(*battleBlockNumberInput, game ? game->OfflineBattleBlock : 0, defaultBattleBlockNumber);
    Show(*colosseumBlockNumberInput, game ? game->OfflineColosseumBlock : 0, defaultColosseumBlockNumber);
}

void UIDebugMoveArea::TakeArea()
{
    UserInfoModel::Get().MasterAreaId = UserInfoModel::Get().MasterAreaCode = NumberIn(*areaNumberInput);
    UserInfoModel::Get().MasterAreaBlock = NumberIn(*blockNumberInput);
}

void UIDebugMoveArea::OnClickMoveArea()
{
    TakeArea();
    if (const auto& game = GameMainObject::GetInstance()) game->OfflineBattleBlock = NumberIn(*battleBlockNumberInput);
    OfflineBoot(Mode::AreaBlock);
}

// Changes the block but not the area: what is typed as the area is ignored, unlike in the other
// moves.
void UIDebugMoveArea::OnClickMoveBlock()
{
    const std::uint32_t block = NumberIn(*blockNumberInput);
    UserInfoModel::Get().MasterAreaBlock = block;
    if (const auto& game = GameMainObject::GetInstance()) game->OfflineBattleBlock = NumberIn(*battleBlockNumberInput);
    if (const auto& field = FieldScene::GetInstance())
        field->OnOfflineAreaBlockChange(block);
    else
        OfflineBoot(Mode::AreaBlock);
    CloseWindow();
}

void UIDebugMoveArea::OnClickMoveBattle()
{
    const std::uint32_t block = NumberIn(*battleBlockNumberInput);
    TakeArea();
    if (const auto& game = GameMainObject::GetInstance()) game->OfflineBattleBlock = block;
    const auto& field = FieldScene::GetInstance();
    if (!field) return OfflineBoot(Mode::Battle);
    // The way in depends on the scene: from an area a battle is started, and within a battle the
    // block is swapped. In any other scene the numbers stay stored and the window just closes.
    if (field->IsAreaScene())
        field->OnOfflineInitializeBattle();
    else if (field->IsBattleScene())
        field->OnOfflineBattleBlockChange(block);
    CloseWindow();
}

void UIDebugMoveArea::OnClickMoveColosseum()
{
    const std::uint32_t block = NumberIn(*colosseumBlockNumberInput);
    TakeArea();
    if (const auto& game = GameMainObject::GetInstance()) game->OfflineColosseumBlock = block;
    const auto& field = FieldScene::GetInstance();
    if (!field) return OfflineBoot(Mode::Colosseum);
    if (field->IsAreaScene())
        field->OnOffLineInitializeColosseum();
    else if (field->IsColosseumScene())
        field->OnOfflineColosseumBlockChange(block);
    CloseWindow();
}

void UIDebugMoveArea::OnClickWarpListOpen()
{
    WindowManager::CreateAndOpen(WindowIndex::WarpSelect);
    WindowManager::Close(WindowIndex::PreproDebug);
}

void UIDebugMoveSpeed::AddSpeed(float speed)
{
    const auto& field = FieldManager::GetInstance();
    if (!field) return;
    const float sum = field->ManagerInfo.DebugFieldSpeedScale + speed;
    // Rounds to one decimal so that repeated steps of 0.2f don't pile up float error: 1 + 0.2f is
    // slightly above 1.2, and ten times that rounds to 12, which gives 1.2.
    SetSpeed(static_cast<float>(RoundHalfEven(double{sum} * 10) / 10));
}

// Clamps to the range 0.2 to 10, so a minus step from 0.2, which gives 0, leaves 0.2.
void UIDebugMoveSpeed::SetSpeed(float newSpeed)
{
    if (const auto& field = FieldManager::GetInstance())
        field->ManagerInfo.DebugFieldSpeedScale = std::clamp(newSpeed, minSpeed, maxSpeed);
    UpdateText();
}

void UIDebugMoveSpeed::UpdateText()
{
    if (const auto& field = FieldManager::GetInstance())
        NowSpeedLabel->SetText(Format("現在の速度倍率：{0}", field->ManagerInfo.DebugFieldSpeedScale));
}

} // namespace yondel
