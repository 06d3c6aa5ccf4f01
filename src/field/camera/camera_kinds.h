#pragma once

namespace yondel {

/// Who wants the world not to be drawn.
enum class RendererDisableFlag { None = 0, Movie = 1, SceneLoad = 2 };
/// Each of these has a post effect of its own.
enum class PostEffectSceneType { Field, Drama, Battle, EventScene };

} // namespace yondel
