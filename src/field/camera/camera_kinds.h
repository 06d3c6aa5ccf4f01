#pragma once

namespace yondel {

/// Reasons for not drawing the world.
enum class RendererDisableFlag { None = 0, Movie = 1, SceneLoad = 2 };
/// Each kind of scene has its own post effect.
enum class PostEffectSceneType { Field, Drama, Battle, EventScene };

} // namespace yondel
