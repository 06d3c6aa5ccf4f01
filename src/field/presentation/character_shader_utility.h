#pragma once

// Changes the shaders of a finished model for a mode. The changes can't be undone.
namespace yondel {

class CharaMaterialControl;

namespace CharacterShaderUtility {
/// Makes the body and hair transparent.
void ChangeCharacterColosseumShader(CharaMaterialControl& matCtrl);
/// Gives the body and hair the lighting inside of a yondel.
void ChangeYondelCharacterShader(CharaMaterialControl& matCtrl);
} // namespace CharacterShaderUtility

namespace YondelShaderUtility {
/// Gives all materials the shader of a transparent body.
void ChangeYondelBattleShader(CharaMaterialControl& matCtrl);
} // namespace YondelShaderUtility

} // namespace yondel
