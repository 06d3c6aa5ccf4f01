/*
 * Keeps a list of timed colours for a character and writes the most important one into the
 * material control of the current model. Add and Delete change only the list; OnUpdate then ages
 * the entries, picks the winner and calls SetColor, which blends it with the default row.
 * shownCode remembers the winner, so a steady colour is written once and a new model can be given
 * the same look. A silhouette stops this whole update.
 */
#include "characters/models/materials/character_material_color_controller.h"

#include "characters/models/materials/chara_material_control.h"
#include "field/rendering/point_light.h"
#include "masterdata/database_asset.h"
#include "masterdata/lookup.h"

#include "engine/scene.h"

namespace yondel {

namespace {

/// The colours of a row of the master data. Without a row, the model looks as its materials define.
struct ColorInfo {
    explicit ColorInfo(Row<CharacterMaterialColorData> row)
    {
        if (!row) return;
        const CharacterMaterialColorData& c = *row;
        RimLight = Color::OfBytes(c.rimLightColorRed, c.rimLightColorGreen, c.rimLightColorBlue, c.rimLightColorAlpha);
        Modulate = Color::OfBytes(c.modulateColorRed, c.modulateColorGreen, c.modulateColorBlue, c.modulateColorAlpha);
        Additional =
            Color::OfBytes(c.additionalColorRed, c.additionalColorGreen, c.additionalColorBlue, c.additionalColorAlpha);
        Edge = Color::OfBytes(c.edgeColorRed, c.edgeColorGreen, c.edgeColorBlue, c.edgeColorAlpha);
        ModulateIntensity = c.modulateIntensity;
        AdditionalIntensity = c.additionalIntensity;
        EdgeIntensity = c.edgeIntensity;
        EdgeRate = c.edgeRate;
    }

    Color RimLight{0, 0, 0, 1}, Modulate, Additional{0, 0, 0, 1}, Edge{0, 0, 0, 1};
    float ModulateIntensity = 1, AdditionalIntensity = 1, EdgeIntensity = 1, EdgeRate = 0;
};

} // namespace

Row<CharacterMaterialColorData> CharacterMaterialColorController::GetColorData(int code)
{
    return Find(Master().CharacterMaterialColorTable, code);
}

/// A colour with an unknown code ends at once.
CharacterMaterialColorController::PlayInfo::PlayInfo(int code, std::optional<float> playTimeLimit) : ColorCode(code)
{
    const CharacterMaterialColorData& row = OrEmpty(GetColorData(code));
    priority = row.priotiry;
    blinkTime = row.blinkTime;
    // A negative play time means no limit of its own, so only the caller's limit counts, and
    // without one the colour runs until it is removed. Otherwise the shorter time wins: a play
    // time of 1 with a limit of 5 ends after 1 second.
    endTime = row.playTime < 0 ? playTimeLimit : std::min(row.playTime, playTimeLimit.value_or(row.playTime));
}

// Moves BlinkLerpTime back and forth between 1 and 0, taking about blinkTime seconds each way.
// With a blinkTime of 0.5, a first step of 0.25 seconds takes it from 1 to 0.5.
void CharacterMaterialColorController::PlayInfo::Update(float deltaTime)
{
    playingTime += deltaTime;
    // Without blinking the share stays at 1, and the division below never sees a zero.
    if (blinkTime <= 0) return;
    const float share = BlinkLerpTime + (isBlinkingToDefault ? -deltaTime : deltaTime) / blinkTime;
    BlinkLerpTime = std::clamp(share, 0.0f, 1.0f);
    // The clamp changes the value only if the step went past an end, so this is the moment to turn
    // round.
    if (share != BlinkLerpTime) isBlinkingToDefault = !isBlinkingToDefault;
}

void CharacterMaterialColorController::Add(int code, std::optional<float> timeLimit)
{
    // A code is in the list at most once. Replacing the entry in place resets its time but keeps
    // its position, which decides between equal priorities.
    const auto running = std::ranges::find(ActivePlayInfoList, code, &PlayInfo::ColorCode);
    if (running == ActivePlayInfoList.end())
        ActivePlayInfoList.emplace_back(code, timeLimit);
    else
        *running = PlayInfo(code, timeLimit);
}

void CharacterMaterialColorController::Delete(int code)
{
    std::erase_if(ActivePlayInfoList, [&](const PlayInfo& info) { return info.ColorCode == code; });
}

void CharacterMaterialColorController::SetDefaultColor() { SetColor(DefaultColorDataCode); }

void CharacterMaterialColorController::SetSilhouette()
{
    IsSilhouette = true;
    // Set before SetColor, which applies the control's values to the materials.
    if (CharaMaterialControl* control = Ctrl()) control->isGray = true;
    SetColor(SilhouetteColorDataCode);
}

void CharacterMaterialColorController::SetAlpha(float a, float speed)
{
    targetAlpha = a;
    alphaLerpSpeed = speed;
}

void CharacterMaterialColorController::Restart()
{
    ActivePlayInfoList.clear();
    shownCode = DefaultColorDataCode;
    SetDefaultColor();
}

CharaMaterialControl* CharacterMaterialColorController::Ctrl()
{
    // Searches only once, even if nothing is found, so a character without a control doesn't cost
    // a search per frame. SetCtrl(nullptr) permits the next search.
    if (!colorCtrl && !std::exchange(isGetComponented, true)) colorCtrl = object.FirstBelow<CharaMaterialControl>();
    return colorCtrl.Get();
}

void CharacterMaterialColorController::SetCtrl(CharaMaterialControl* control)
{
    colorCtrl = control;
    isGetComponented = control != nullptr;
}

void CharacterMaterialColorController::OnModelSwitch()
{
    SetCtrl(nullptr);
    if (IsSilhouette) return SetSilhouette();
    // shownCode is still empty if the model is switched before the first update.
    SetColor(shownCode.value_or(DefaultColorDataCode));
}

void CharacterMaterialColorController::OnResetModel()
{
    // The current control may be missing, or belong to a placeholder.
    if (!colorCtrl || !colorCtrl->transform.IsBelow(transform)) OnModelSwitch();
    if (colorCtrl) colorCtrl->SetupRenderers();
}

void CharacterMaterialColorController::OnUpdate()
{
    if (IsSilhouette) return;
    // Ctrl() also fills colorCtrl, which UpdateAlpha uses directly.
    if (targetAlpha != workAlpha && Ctrl()) UpdateAlpha();
    // The second test covers the first update, when shownCode is empty, and a Delete that has
    // emptied the list while its colour is still shown.
    if (!ActivePlayInfoList.empty() || shownCode != DefaultColorDataCode) UpdateColors();
    if (IsEnablePointLight) UpdatePointLight();
}

void CharacterMaterialColorController::UpdateAlpha()
{
    workAlpha = Lerp(workAlpha, targetAlpha, object.GetScene().time.delta * alphaLerpSpeed);
    // Each step covers only a share of the remaining distance, so the last bit is a jump. Without
    // it, OnUpdate would go on fading for a long time.
    if (std::abs(targetAlpha - workAlpha) < 0.01f) workAlpha = targetAlpha;
    colorCtrl->opacity = workAlpha;
    SyncMaterialColor(*colorCtrl);
}

void CharacterMaterialColorController::UpdateColors()
{
    for (PlayInfo& info : ActivePlayInfoList) info.Update(object.GetScene().time.delta);
    // Removed before the choice, so an entry with an end time of 0 is never shown.
    std::erase_if(ActivePlayInfoList, std::mem_fn(&PlayInfo::IsFinished));
    // The default colour is the one to beat. As the comparison is strict, a colour with the
    // default's priority stays hidden, and of two equal ones the earlier in the list wins.
    PlayInfo best(DefaultColorDataCode, {});
    for (const PlayInfo& info : ActivePlayInfoList)
        if (info.priority > best.priority) best = info;
    // A blinking colour is written at each update, a steady one only when the code changes.
    // shownCode is updated even if there is no control, so OnModelSwitch can apply it later.
    if (std::exchange(shownCode, best.ColorCode) != best.ColorCode || best.blinkTime > 0)
        SetColor(best.ColorCode, best.BlinkLerpTime);
}

/// `share` blends from the default colours (0) to the given ones (1).
void CharacterMaterialColorController::SetColor(int code, float share)
{
    CharaMaterialControl* control = Ctrl();
    if (!control) return;
    if (!control->IsRenderersValid()) control->SetupRenderers();
    const ColorInfo from(GetColorData(DefaultColorDataCode)), to(GetColorData(code));
    // Works for colours and plain numbers alike. A red of 0 in the default row and 200 in the
    // other gives 100 at a share of 0.5.
    const auto blend = [&](auto ColorInfo::* value) { return from.*value * (1 - share) + to.*value * share; };
    control->rimLight = blend(&ColorInfo::RimLight);
    // intended: the colours of the master data are tuned to this value
    control->rimLightIntensity = blend(&ColorInfo::AdditionalIntensity);
    control->modulate = blend(&ColorInfo::Modulate);
    control->modulateIntensity = blend(&ColorInfo::ModulateIntensity);
    control->additional = blend(&ColorInfo::Additional);
    control->additionalIntensity = blend(&ColorInfo::AdditionalIntensity);
    control->edge = blend(&ColorInfo::Edge);
    control->edgeIntensity = blend(&ColorInfo::EdgeIntensity);
    control->edgeRate = blend(&ColorInfo::EdgeRate);
    control->ApplyCharacterMaterials();
    SyncMaterialColor(*control);
}

void CharacterMaterialColorController::UpdatePointLight() const
{
    const Color light = PointLightColor * PointLightIntensity;
    // These values belong to no single character, so the last one to write them places the light.
    PointLightManager::CharaPointLight_RGB_x = Vec4(light.r, light.g, light.b, 0);
    PointLightManager::CharaPointLight_XYZ_R = Vec4(transform.Position() + PointLightOffset, PointLightRadius);
}

} // namespace yondel
