#pragma once
#include "modes/shared/late_picture.h"
#include "story/bookshelf/ui_brackenward_model.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIPinchScaler;

class UIBrackenwardGalleryCell : public YondelBehaviour {
public:
    UIBrackenwardGalleryCell(); // defined where the classes of its widgets are complete
    void Setup(std::uint32_t iconType, std::uint32_t id, std::function<void()> onClick);
    void OnClickIcon() { SafeInvoke(OnClickGalleryIcon); }

private:
    Field<Ref<UIIcon>> uIIcon{"uIIcon"};
    Field<Ref<SceneObject>> newSpriteObject{"newSpriteObject"};
    Handlers<&UIBrackenwardGalleryCell::OnClickIcon> handlers;

    std::function<void()> OnClickGalleryIcon;
};

/// Brackenward's pictures; new ones come first.
class UIBrackenwardGalleryWindow final : public FieldWindow {
public:
    UIBrackenwardGalleryWindow(); // defined where the classes of its widgets are complete
    void SetUp(const UIBrackenwardGalleryBundle& galleryBundle);

private:
    void UpdateGallery();
    void OnClickGalleryIcon(std::uint32_t textureID);

    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIBrackenwardGalleryCell>> cellTemplate{"cellTemplate"};

    CarouselList<UIBrackenwardGalleryCell, std::uint32_t> cells;
    UIBrackenwardGalleryBundle CachedGalleryBundle;
};

/// Shows one picture, which can be zoomed with two fingers. Any tap closes the window.
class UIBrackenwardGalleryDetailWindow final : public FieldWindow {
public:
    UIBrackenwardGalleryDetailWindow(); // defined where the classes of its widgets are complete
    void Setup(std::uint32_t id);

private:
    void OnAppear() override;
    void OnDisappear() override { picture.Clear(texture); }

    Field<Ref<UITexture>> texture{"texture"};
    Field<Ref<UIScrollView>> panView{"panView"};
    Field<Ref<UIPinchScaler>> pinchScaler{"pinchScaler"};
    Field<float> minScale{"minScale", 1}, maxScale{"maxScale", 3};

    LatePicture picture;
    float pinchStartScale = 1;
};

} // namespace yondel
