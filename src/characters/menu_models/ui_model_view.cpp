#include "characters/menu_models/ui_model_view.h"

#include "engine/log.h"

namespace yondel {

UIModelView* UIModelView::Add() { NOT_BUILT_YET(nullptr); }
Transform& UIModelView::ModelRootTransform() { NOT_BUILT_YET(transform); }
Camera* UIModelView::ViewCamera() { NOT_BUILT_YET(nullptr); }
void UIModelView::AddModel(SceneObject&) { NOT_BUILT_YET(); }

void UIModelTransformComponent::SetUp(Transform&, Camera&, bool) { NOT_BUILT_YET(); }
void UIModelTransformComponent::SetVerticalMovableRange(const PersonTableData&) { NOT_BUILT_YET(); }
void UIModelTransformComponent::SetInputActive(bool) { NOT_BUILT_YET(); }
void UIModelTransformComponent::SetFovToDefault() { NOT_BUILT_YET(); }

} // namespace yondel
