/*
 * Swaps the shaders of a finished model by name. Two modes append an ending to the body and hair
 * shaders and the third gives one shader to every material, through the same walk over the
 * materials. A model stays as it is when a needed shader isn't found.
 */
#include "field/presentation/character_shader_utility.h"

#include "characters/models/materials/chara_material_control.h"
#include "core/game_shaders.h"

#include "engine/graphics/shader.h"

namespace yondel {
namespace {

void ForEachMaterial(CharaMaterialControl& matCtrl, auto work)
{
    if (!matCtrl.IsRenderersValid()) matCtrl.SetupRenderers();
    for (const auto& ofRenderer : matCtrl.materials) {
        for (const auto& material : ofRenderer)
            if (material) work(*material);
    }
}

void ChangeBodyAndHair(CharaMaterialControl& matCtrl, const char* ending)
{
    const std::string body(GameShader::chara), hair = body + "_hair";
    // Both variants must exist, otherwise a changed body could end up beside unchanged hair.
    if (!Shader::Find(body + ending) || !Shader::Find(hair + ending)) return;
    ForEachMaterial(matCtrl, [&](Material& material) {
        // Only exact names match, so a material that already has an ending keeps it.
        if (material.shader == body || material.shader == hair) material.shader += ending;
    });
}

} // namespace

void CharacterShaderUtility::ChangeCharacterColosseumShader(CharaMaterialControl& matCtrl)
{
    ChangeBodyAndHair(matCtrl, "_Transparent");
}

void CharacterShaderUtility::ChangeYondelCharacterShader(CharaMaterialControl& matCtrl)
{
    ChangeBodyAndHair(matCtrl, "_InHouse");
}

void YondelShaderUtility::ChangeYondelBattleShader(CharaMaterialControl& matCtrl)
{
    if (const Shader* transparent = Shader::Find(std::string(GameShader::chara) + "_Transparent"))
        ForEachMaterial(matCtrl, [&](Material& material) { material.shader = transparent->name; });
}

} // namespace yondel
