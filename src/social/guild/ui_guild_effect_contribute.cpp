#include "social/guild/ui_guild_effect_contribute.h"

#include "core/names.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "social/guild/guild_model.h"
#include "ui/widgets.h"

#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

// The first line is in seconds, the second in units of the interface.
constexpr float firstWait = 0.5f, rising = 0.5f, fading = 0.5f, lastWait = 5;
constexpr float startHeight = 70, endHeight = 100;

} // namespace

void UIGuildEffectContribute::Create(const Template<UIGuildEffectContribute>& from, std::uint32_t contribute,
    std::uint32_t guildPoint, const Ref<SceneObject>& effectRoot, std::optional<Vec3> drawPos)
{
    auto* effect = UIUtility::InstantiateGetComponent(effectRoot, from);
    if (!effect) return;
    if (drawPos) {
        // Half the width of the text, which must stay on the screen.
        constexpr float halfOfWords = 320;
        const Rect screen = effect->object.GetScene().Service<UIScreen>().Bounds();
        const float x = std::clamp(drawPos->x, screen.left + halfOfWords, screen.right - halfOfWords);
        effect->transform.SetPosition({x, drawPos->y, drawPos->z});
    }
    effect->StartRoutine(effect->Play(contribute, guildPoint));
}

/// Disabling the object ends its routine, which would leave the labels visible the next time.
void UIGuildEffectContribute::OnDisable() { object.GetScene().Destroy(&object); }

Routine UIGuildEffectContribute::Play(std::uint32_t contribute, std::uint32_t guildPoint)
{
    EffectRootController::CreateOneShotUIEffect({.id = EffectId}, WhileAlive(*this, [this](EffectController& effect) {
        effect.transform.SetPosition(transform.Position());
        SetLayerRecursively(effect.object, LayerUtility::GuiFront.Layer);
        effect.transform.SetLocalScale(Vec3(float(EffectScale)));
    }));
    co_await Seconds(firstWait);
    // Updates the lists before the server sends the members again.
    if (const auto self = GuildModel::Get().SelfGuildMemberInfo()) self->TotalContribute += contribute;
    co_await Rise(EffectContributeLabel, TextOf("DIC_GUILD_EFFECT_CONTRIBUTE", contribute));
    StartRoutine(Rise(EffectGuildPointLabel, TextOf("DIC_GUILD_EFFECT_GUILD_POINT", guildPoint)));
    co_await Seconds(lastWait);
    object.SetActive(false);
}

Routine UIGuildEffectContribute::Rise(Ref<UILabel> label, std::string text)
{
    label->object.SetActive(true);
    label->SetText(std::move(text));
    label->transform.SetLocalPosition({0, startHeight, 0});
    label->transform.SetLocalScale(Vec3(0.5f));
    TweenPosition::Begin(label->object, rising, {0, endHeight, 0});
    TweenScale::Begin(label->object, rising, Vec3(1));
    co_await Seconds(rising);
    TweenScale::Begin(label->object, fading, Vec3(1.5f));
    TweenAlpha::Begin(label->object, fading, 0);
    co_await Seconds(fading);
}

} // namespace yondel
