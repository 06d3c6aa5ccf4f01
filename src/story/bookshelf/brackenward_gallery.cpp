/*
 * Shows a grid of pictures and opens a tapped one in a window of its own, where it can be moved
 * and zoomed. The list window keeps a copy of its bundle and rebuilds its cells from it, first in
 * SetUp and again whenever a detail window closes. Opening a picture records it in the game config
 * as checked.
 */
#include "story/bookshelf/brackenward_gallery.h"

#include "core/settings/game_config.h"
#include "input_sound/input/pinch_scaler.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"

namespace yondel {

UIBrackenwardGalleryCell::UIBrackenwardGalleryCell() = default;

void UIBrackenwardGalleryCell::Setup(std::uint32_t iconType, std::uint32_t id, std::function<void()> onClick)
{
    uIIcon->Set(IconData{.type = iconType, .code = id});
    UIUtility::SetActive(newSpriteObject, UIBrackenwardModel::IsNewPicture(id));
    OnClickGalleryIcon = std::move(onClick);
}

UIBrackenwardGalleryWindow::UIBrackenwardGalleryWindow() = default;

void UIBrackenwardGalleryWindow::SetUp(const UIBrackenwardGalleryBundle& galleryBundle)
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    CachedGalleryBundle = galleryBundle;
    cells.Clear();
    UpdateGallery();
}

void UIBrackenwardGalleryWindow::UpdateGallery()
{
    // Only this copy is reordered. The bundle keeps its own order, so a picture that is no longer
    // new returns to its usual position.
    std::vector<std::uint32_t> ids = CachedGalleryBundle.textureIDs;
    // Both groups keep their order: of 1, 2, 3, 4 with only 3 new, the result is 3, 1, 2, 4.
    std::ranges::stable_partition(ids, UIBrackenwardModel::IsNewPicture);
    cells.Refill(tableView, cellTemplate, std::move(ids), [this](UIBrackenwardGalleryCell& cell, std::uint32_t id) {
        cell.Setup(CachedGalleryBundle.iconType, id, [this, id] { OnClickGalleryIcon(id); });
    });
}

void UIBrackenwardGalleryWindow::OnClickGalleryIcon(std::uint32_t textureID)
{
    // The list may be gone by the time the detail window closes, so the update is bound to its
    // being alive and open.
    const std::function<void()> update = WhileAlive(WhileOpen(), [this] { UpdateGallery(); });
    WindowManager::CreateAndOpen<UIBrackenwardGalleryDetailWindow>([=](UIBrackenwardGalleryDetailWindow& window) {
        OnceClosed(window, update);
        window.Setup(textureID);
    });
}

UIBrackenwardGalleryDetailWindow::UIBrackenwardGalleryDetailWindow() = default;

void UIBrackenwardGalleryDetailWindow::OnAppear()
{
    Hear(TouchInput::Get().clicked, [this] { Close(); });
    // The factor applies to the scale at the start of the pinch, so a new pinch continues from the
    // current size. With the default limits, a start of 1.5 and a factor of 3 give 4.5, which is
    // cut to 3.
    Hear(pinchScaler->OnPinchStart, [this] { pinchStartScale = texture->transform.LocalScale().x; });
    Hear(pinchScaler->OnPinched, [this](float factor, float, Vec2) {
        const float scale = std::clamp<float>(pinchStartScale * factor, minScale, maxScale);
        texture->transform.SetLocalScale({scale, scale, 1});
        panView->InvalidateBounds();
    });
}

void UIBrackenwardGalleryDetailWindow::Setup(std::uint32_t id)
{
    panView->movement = UIScrollView::Movement::Unrestricted;
    panView->SetDragAmount(0.5f, 0.5f);
    picture.Show(texture, [id](ResourcesManager& resources, const TextureAction& onLoaded) {
        resources.LoadBrackenwardGalleryTexture(id, onLoaded);
    });
    // Happens on opening, without waiting for the picture to load.
    Config::GetGameConfig().CheckedBrackenwardGalleryTextures.AddValue(id);
}

} // namespace yondel
