#pragma once
#include "engine/graphics/image.h"

namespace yondel {

/// A JPEG file half as wide and high as the picture, for documents.
void SaveSmallPicture(const engine::Image& picture, const std::string& path);

} // namespace yondel
