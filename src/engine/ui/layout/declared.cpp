#include "engine/ui/layout/declared.h"

#include "engine/physics/physics.h"
#include "engine/scene.h"
#include "engine/ui/tween.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_popup_list.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_table.h"
#include "engine/ui/ui_texture.h"
#include "engine/ui/ui_toggle.h"

namespace engine {
namespace {

/// The role of a component, found by its class. T are the classes of the first roles, in their order.
template <class... T> Role FirstRole(Component& sample)
{
    const bool is[] = {dynamic_cast<T*>(&sample) != nullptr..., true};
    return static_cast<Role>(std::ranges::find(is, true) - is);
}

} // namespace

const ComponentType* Concrete(const ComponentType* type)
{
    constexpr std::pair<std::string_view, std::string_view> heirs[] = {
        {"Collider", "BoxCollider"}, {"UIRect", "UIWidget"}, {"UILayout", "UITable"}, {"UITweener", "TweenAlpha"}};
    for (const auto& [base, heir] : heirs)
        if (type && type->name == base) return FindComponentType(heir);
    return type && type->make ? type : nullptr;
}

Role RoleOf(const ComponentType& type)
{
    static auto& roles = *new std::map<const ComponentType*, Role>;
    if (const auto known = roles.find(&type); known != roles.end()) return known->second;
    Scene& scene = Scene::Current();
    SceneObject& sample = scene.Create("sample");
    sample.SetActive(false);
    const Role role = FirstRole<UIButton, UIToggle, UIInput, UIPopupList, UIScrollBar, UISlider, UIProgressBar, UILabel,
        UISprite, UITexture, UIWidget, UIPanel, UIScrollView, UITable, UIGrid, BoxCollider, UITweener>(
        sample.AddComponent(type));
    scene.DestroyNow(&sample);
    return roles[&type] = role;
}

Role RoleOf(const FieldType& field)
{
    switch (field.shape) {
    case FieldType::Shape::Object:
        return Role::Holder;
    case FieldType::Shape::Template:
        return Role::Template;
    case FieldType::Shape::Component: {
        const ComponentType* type = Concrete(field.component());
        return type ? RoleOf(*type) : Role::Value;
    }
    default:
        return Role::Value;
    }
}

PlainRules& PlainRules::Get()
{
    static auto& rules = *new PlainRules;
    return rules;
}

} // namespace engine
