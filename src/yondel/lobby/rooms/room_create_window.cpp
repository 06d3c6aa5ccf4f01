/*
 * Drives the form with which a player creates a room for one game. SetupRoomCreateUI has to run
 * first, since it fills the game panel and the player limits that the slider handler and the final
 * request read. The slider holds a fraction from 0 to 1, which is turned into whole steps above
 * the minimum player count.
 */
#include "yondel/lobby/rooms/room_create_window.h"

#include "social/player_text.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/lobby/game_views.h"
#include "yondel/lobby/yondel_battle_model.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {

using UIUtility::SetActive;

YondelBattleRoomCreateWindow::YondelBattleRoomCreateWindow() = default;

void YondelBattleRoomCreateWindow::OnAppear() { HideWhileOpen({WindowIndex::YondelBattleGameSelectWindow}); }

void YondelBattleRoomCreateWindow::SetupRoomCreateUI(Row<YondelBattleGameData> data)
{
    constexpr int roomCommentMaxCharacters = 30;
    gamePanel->Show(data);
    minPlayerCount = data->minPlayer;
    // Keeps the maximum from falling below the minimum, since the unsigned difference of the two
    // would wrap to a huge number of steps.
    maxPlayerCount = std::max(data->maxPlayer, minPlayerCount);
    SetTextKey(playerCountLabel, "DIC_Qvx_MENU_ITEM_PLAYER_COUNT", minPlayerCount, maxPlayerCount);
    commentInput->SetDefaultText(TextOf("DIC_CMN_UNITINPUT_DEFAULT_CONTENT", roomCommentMaxCharacters));
    commentInput->characterLimit = roomCommentMaxCharacters;
    paramCheckPublic = paramCheckPublicVisit = true;
    ShowChecks();
    playerCountSlider->SetValue(1, false);
    playerCountSliderLabel->SetText(std::to_string(maxPlayerCount));
    roomKeyLabel->SetText(YondelBattleModel::Get().reserveRoomKey);
    SetActive(keyCopiedObj, false);
}

std::uint32_t YondelBattleRoomCreateWindow::CurrentSliderStep() const
{
    // With limits of 2 and 10 there are 8 steps: a slider at 0.55 gives lround(4.4) = 4, and
    // CurrentSliderValue returns 6.
    return static_cast<std::uint32_t>(
        std::lround(playerCountSlider->Value() * static_cast<float>(maxPlayerCount - minPlayerCount)));
}

void YondelBattleRoomCreateWindow::OnPlayerCountSliderValueChange()
{
    // Equal limits leave nothing to choose, so the slider is held at 1 and no division by zero
    // happens. Otherwise it snaps to the nearest step: with 8 steps, 0.55 becomes 4 / 8 = 0.5.
    const std::uint32_t steps = maxPlayerCount - minPlayerCount;
    const std::uint32_t step = steps == 0 ? 0 : CurrentSliderStep();
    playerCountSlider->SetValue(steps == 0 ? 1 : static_cast<float>(step) / static_cast<float>(steps), false);
    playerCountSliderLabel->SetText(std::to_string(minPlayerCount + step));
}

void YondelBattleRoomCreateWindow::ShowChecks()
{
    SetActive(publicCheckObj, paramCheckPublic);
    SetActive(publicVisitCheckObj, paramCheckPublicVisit);
}

void YondelBattleRoomCreateWindow::OnClickParamPublicCheck()
{
    paramCheckPublic = !paramCheckPublic;
    ShowChecks();
}

void YondelBattleRoomCreateWindow::OnClickParamPublicVisitCheck()
{
    paramCheckPublicVisit = !paramCheckPublicVisit;
    ShowChecks();
}

void YondelBattleRoomCreateWindow::OnClickCopyKeyToClipBoard()
{
    Platform::Current().device->CopyText(roomKeyLabel->Text());
    SetActive(keyCopiedObj, true);
}

void YondelBattleRoomCreateWindow::OnClickCreateRoomConfirm()
{
    if (!gamePanel->Game()) return;
    std::string comment = PlayerText::Masked(commentInput->Value());
    for (const std::string_view space : {"\n", " ", "\u3000"}) comment = Replace(comment, space, "");
    // The first option is the public flag, which the room window later shows and toggles.
    YondelBattleModel::Get().RequestCreateRoom({.maxmember = CurrentSliderValue(),
        .gamecode = gamePanel->Game()->code,
        .roomname = comment,
        .optionvalue = {paramCheckPublic, 0, paramCheckPublicVisit}});
}

} // namespace yondel
