#pragma once

// The shaders that a mode wants for a finished model. Nothing here takes a change back.
namespace yondel {

class CharaMaterialControl;

namespace CharacterShaderUtility {
/// Body and hair become transparent.
void ChangeCharacterColosseumShader(CharaMaterialControl& matCtrl);
/// Body and hair are lit as inside the yondel.
void ChangeYondelCharacterShader(CharaMaterialControl& matCtrl);
} // namespace CharacterShaderUtility

namespace YondelShaderUtility {
/// Every material becomes that of a transparent body.
void ChangeYondelBattleShader(CharaMaterialControl& matCtrl);
} // namespace YondelShaderUtility

} // namespace yondel
