/*
 * Blends clips and writes the result to transforms and component fields. Each Add looks up what
 * the channels animate, evaluates the curves and adds weighted values to shared targets; Write
 * then divides each sum by its weight, stores it and clears it. All clips of one pose must
 * therefore be added before Write. Bindings last from frame to frame until Forget, or until their
 * target is destroyed.
 */
#include "engine/animation/poser.h"

#include "engine/enum_names.h"
#include "engine/world/renderer.h"

#include <algorithm>

namespace engine {
namespace {

void CollectRenderers(const Transform& at, std::vector<Ref<Renderer>>& found)
{
    if (auto* renderer = at.object.Get<Renderer>()) found.emplace_back(renderer);
    for (const Transform* child : at.Children()) CollectRenderers(*child, found);
}

} // namespace

void Poser::Target::Write(Vec4 values) const
{
    switch (kind) {
    case Kind::Position:
        return transform->SetLocalPosition(values);
    case Kind::Angles:
        return transform->SetLocalAngles(values);
    case Kind::Scale:
        return transform->SetLocalScale(values);
    case Kind::Active:
        // Curves and blends give values in between, so 0.5 and above count as active.
        return transform->object.SetActive(values.x >= 0.5f);
    case Kind::BlendShape:
        return static_cast<SkinnedMeshRenderer&>(*component).SetBlendShapeWeight(part, values.x);
    case Kind::Turn:
        // Opposing rotations can cancel out to almost nothing, which has no direction; the old
        // rotation then stays. The values hold w last, while the rotation takes it first.
        if (glm::dot(values, values) > 1e-8f) transform->SetLocalRotation({values.w, values.x, values.y, values.z});
        return;
    case Kind::Field:
        void* address = FieldAddress(*component, *field);
        // A negative part means the whole field, converted by its type; otherwise a single colour
        // component is written and the others keep their values.
        if (part < 0)
            field->type->animate(address, &values.x, count);
        else
            static_cast<float*>(address)[part] = values.x;
        return component->OnAnimate();
    }
}

std::optional<Poser::Target> Poser::Find(const AnimationClip::Channel& channel) const
{
    using enum Target::Kind;
    static constexpr EnumName<Target::Kind> ownValues[] = {
        {Position, "position"}, {Angles, "angles"}, {Turn, "turn"}, {Scale, "scale"}, {Active, "active"}};
    Transform* transform = channel.path.empty() ? &root.transform : root.transform.Find(channel.path);
    if (!transform) return std::nullopt;
    Target target{Field, transform};
    const std::string_view whole = channel.field;
    const auto dot = whole.find('.'), last = whole.rfind('.');
    // A name without a dot is a value of the object itself, such as "position".
    if (dot == whole.npos) return FindName(ownValues, whole, target.kind) ? std::optional(target) : std::nullopt;
    if (whole.substr(0, dot) == "blendShape") {
        auto* renderer = transform->object.Get<SkinnedMeshRenderer>();
        const int shape = renderer && renderer->mesh ? renderer->mesh->FindBlendShape(whole.substr(dot + 1)) : -1;
        return shape < 0 ? std::nullopt : std::optional(Target{BlendShape, transform, renderer, nullptr, shape});
    }
    // "UILabel.color.a" gives part 3 and the field name "color". An unknown letter gives npos,
    // which becomes -1 and is refused in the loop below.
    if (last != dot) target.part = static_cast<int>(std::string_view("rgba").find(whole.substr(last + 1)));
    const std::string_view fieldName = whole.substr(dot + 1, last == dot ? whole.npos : last - dot - 1);
    for (Component* component : transform->object.Components()) {
        const FieldInfo* field = component->Type().FindField(fieldName);
        if (!field || !field->type->animate) continue;
        // Only colours can be animated by component.
        if (last != dot && (target.part < 0 || field->type->shape != FieldType::Shape::Color)) continue;
        // The clip may name a base class, so any component with this field will do; one of exactly the named class
        // wins.
        target.component = component;
        target.field = field;
        if (component->Type().name == whole.substr(0, dot)) break;
    }
    return target.component ? std::optional(target) : std::nullopt;
}

int Poser::Bind(const AnimationClip::Channel& channel)
{
    const auto target = Find(channel);
    if (!target) return -1;
    // Channels of different clips that drive the same value share one target, which is what lets
    // them blend.
    auto same = std::ranges::find_if(targets, [&](const Target& other) {
        return other.kind == target->kind && other.transform == target->transform &&
               other.component == target->component && other.field == target->field && other.part == target->part;
    });
    if (same == targets.end()) same = targets.insert(same, *target);
    return static_cast<int>(same - targets.begin());
}

void Poser::Add(const std::shared_ptr<const AnimationClip>& clip, float time, float weight)
{
    auto bound = std::ranges::find(clips, clip, &BoundClip::clip);
    if (bound == clips.end()) bound = clips.insert(bound, {clip});
    bound->channels.resize(clip->channels.size());
    for (std::size_t i = 0; i < clip->channels.size(); ++i) {
        const AnimationClip::Channel& channel = clip->channels[i];
        Binding& binding = bound->channels[i];
        // A channel that found nothing is looked up again at each call, so an object created later
        // is still picked up.
        if (binding.target < 0 || !targets[binding.target].Alive()) binding.target = Bind(channel);
        if (binding.target < 0) continue;
        // Taken only after Bind, which may insert into the targets.
        Target& target = targets[binding.target];
        // Vec4 has room for four numbers, so further curves are ignored; missing ones count as 0.
        target.count = std::min(4, static_cast<int>(channel.curves.size()));
        Vec4 values(0);
        // The remembered key is only a starting point shared by the channel's curves; Curve::At
        // searches anew if it does not fit.
        for (int part = 0; part < target.count; ++part) values[part] = channel.curves[part].At(time, binding.key);
        // A quaternion and its negative are the same rotation: each is added with the sign that is nearer to the sum.
        const bool flip = target.kind == Target::Kind::Turn && glm::dot(values, target.sum) < 0;
        target.sum += values * (flip ? -weight : weight);
        target.weight += weight;
    }
}

void Poser::Write()
{
    // Uses indices, since the code that a written value triggers may play another clip, which adds targets.
    for (std::size_t i = 0; i < targets.size(); ++i) {
        Target& target = targets[i];
        // Nothing was added for this target, so it keeps what was last written.
        if (target.weight == 0) continue;
        // Clears the sums before writing, so that a Sample triggered by the written value starts
        // from zero. Values 7.5 and 0 with weights of 0.5 each give 3.75.
        const Vec4 values = std::exchange(target.sum, Vec4(0)) / std::exchange(target.weight, 0.0f);
        if (target.Alive()) target.Write(values);
    }
}

void Poser::Forget()
{
    // Both lists go together, since the bindings in the clips are indices into the targets.
    targets.clear();
    clips.clear();
    framesToNextSearch = 0;
}

bool Poser::Seen()
{
    // Renderers come and go while a clip plays, so they are searched anew now and then.
    if (--framesToNextSearch < 0 || !std::ranges::all_of(renderers, &Ref<Renderer>::operator bool)) {
        framesToNextSearch = 30;
        renderers.clear();
        CollectRenderers(root.transform, renderers);
    }
    // Without any renderer the object counts as seen, or its pose would never be written when
    // onlyWhenSeen is set.
    return renderers.empty() ||
           std::ranges::any_of(renderers, [](const auto& renderer) { return renderer && renderer->Visible(); });
}

} // namespace engine
