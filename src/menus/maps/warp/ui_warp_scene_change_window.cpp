/*
 * Fades the screen to dark, then requests the warp, and fades back in on a refusal, on a missing
 * connection or when the scene manager has finished its own fade. One tween serves both
 * directions, so each start replaces the finish callback: forward leads to the request, backward
 * closes the window.
 */
#include "menus/maps/warp/ui_warp_scene_change_window.h"

#include "boot/yondel_scene_manager.h"
#include "menus/maps/warp/warp_point_model.h"
#include "net/network_manager.h"
#include "ui/widgets.h"

namespace yondel {

void UIWarpSceneChangeWindow::OnAppear()
{
    isWaiting = false;
    Hear<&UIWarpSceneChangeWindow::StartFadeIn>(WarpPointModel::Get().OnReceiveWarpFailure);
    if (const auto& scenes = YondelSceneManager::GetInstance())
        Hear(scenes->OnFinishFadeAndStopLoading, [this] {
            // Other fades of the scene manager are reported here too; they count only after the
            // warp was requested.
            if (isWaiting) StartFadeIn();
        });
}

void UIWarpSceneChangeWindow::StartFadeOut(std::uint32_t code)
{
    warpPointCode = code;
    filter->SetAlpha(0);
    fadeAlphaTween->delay = 0.5f;
    fadeAlphaTween->onFinished.SetOnly<&UIWarpSceneChangeWindow::OnFinishFadeOut>(*this);
    fadeAlphaTween->Rewind();
    fadeAlphaTween->PlayForward();
}

void UIWarpSceneChangeWindow::OnFinishFadeOut()
{
    // Set before the request, so that an answer raised within the call already finds it.
    isWaiting = true;
    WarpPointModel::Get().RequestWarp(warpPointCode);
    if (!NetworkManager::ExistSender()) StartFadeIn(); // without a connection no reply will come
}

void UIWarpSceneChangeWindow::StartFadeIn()
{
    isWaiting = false;
    filter->SetAlpha(1);
    fadeAlphaTween->delay = 0;
    fadeAlphaTween->onFinished.SetOnly<&UIWarpSceneChangeWindow::OnFinishFadeIn>(*this);
    fadeAlphaTween->PlayReverse();
}

} // namespace yondel
