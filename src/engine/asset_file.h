#pragma once
#include "engine/asset.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What the endings of content files stand for:
///     .prefab            object template, or an atlas when it has "sprites"
///     .png .jpg .tga     texture (the bytes are those of a PNG or JPEG file)
///     .anim .mat .asset  clip, material, data of a class of the program
///     .glb .mesh         a model as a template, or its first mesh: binary glTF, as a clip may be (model/model_file.h)
///     .ogg .wav .mixer   sound, mixer
///     .ttf .otf          font
/// All other files are texts.
///
/// `others` gives the assets to which the file refers. Throws Error when the file is damaged. Callable on any thread.
std::shared_ptr<Asset> ReadAssetFile(const std::string& path, std::string bytes, const AssetSource& others);

/// The paths of the assets to which a file refers. Throws Error when it can't be read.
std::vector<std::string> AssetsNamedIn(const std::string& path, std::string_view bytes);

} // namespace engine
