/*
 * Supplies the GLSL text that stands before shader sources: shared values and functions, the
 * vertex inputs with PlacePoint, a ready vertex stage, and the fragment inputs. The four outputs
 * of the vertex stage are the inputs of the fragment stage, so names and types must change in
 * both. BLIT, SKINNED and BOTH_SIDES choose variants when a shader is compiled. The View block is
 * std140, so whoever fills it must keep the order and padding of its members.
 */
#pragma once
// What stands before the source of every shader, and the engine's own vertex stages.

namespace engine::glsl {

/// Declarations for vertex and fragment shaders. In a blit the view is that of the meshes that were drawn last.
constexpr const char* common = R"(
precision highp float;
precision highp int;
layout(std140) uniform View {
    mat4 view;
    mat4 projection;
    mat4 viewProjection;
    vec4 eyeAndTime;
    vec4 toSun;
    vec4 sunColor;
    vec4 ambientSky;
    vec4 ambientEquator;
    vec4 ambientGround;
    vec4 fogColor;
    vec4 fogShape;   // mode, start, end, density
    vec4 targetSize; // 1 / width, 1 / height, width, height
};
vec3 Eye() { return eyeAndTime.xyz; }
float Time() { return eyeAndTime.w; }
vec3 Ambient(vec3 normal) {
    return mix(ambientEquator.rgb, normal.y > 0.0 ? ambientSky.rgb : ambientGround.rgb, abs(normal.y));
}
// 0 for clear air, 1 where there is only fog.
float FogAt(vec3 place) {
    if (fogShape.x < 0.5) return 0.0;
    float away = distance(place, Eye());
    if (fogShape.x < 1.5) return clamp((away - fogShape.y) / max(fogShape.z - fogShape.y, 0.001), 0.0, 1.0);
    float depth = away * fogShape.w;
    return 1.0 - exp(fogShape.x < 2.5 ? -depth : -depth * depth);
}
vec4 Fogged(vec4 color, vec3 place) { return vec4(mix(color.rgb, fogColor.rgb * color.a, FogAt(place)), color.a); }
vec4 Premultiplied(vec4 color) { return vec4(color.rgb * color.a, color.a); }
// What a depth texture holds, as the distance ahead of the camera.
float DistanceOfDepth(float depth) {
    float z = depth * 2.0 - 1.0;
    return projection[3][3] > 0.5 ? (projection[3][2] - z) / projection[2][2] : projection[3][2] / (z + projection[2][2]);
}
)";

// A blit needs no point data: vertices 0, 1 and 2 land on (-1, -1), (3, -1) and (-1, 3), one
// triangle that covers the target. Normals are divided by each column's squared length before the
// matrix is applied, which inverts the scale as long as the columns are perpendicular: at scale 2
// the factor is 2 / 4 = 0.5. The tiny constants prevent a division by zero for a flattened axis
// and the normalizing of a zero vector. Instances are placed before the matrix, so their offsets
// are in the mesh's space.
constexpr const char* vertexInputs = R"(
layout(location = 0) in vec3 point;
layout(location = 1) in vec3 pointNormal;
layout(location = 2) in vec2 pointTexture;
layout(location = 3) in vec4 pointColor;
layout(location = 6) in vec4 instancePlace;
layout(location = 7) in vec4 instanceColor;
layout(location = 8) in vec4 instanceValues;
out vec3 worldPlace;
out vec3 worldNormal;
out vec2 uv;
out vec4 tint;
#ifdef SKINNED
layout(location = 4) in uvec4 pointBones;
layout(location = 5) in vec4 pointShares;
layout(std140) uniform Bones { mat4 bones[256]; };
mat4 ToWorld() {
    return bones[pointBones.x] * pointShares.x + bones[pointBones.y] * pointShares.y +
        bones[pointBones.z] * pointShares.z + bones[pointBones.w] * pointShares.w;
}
#else
uniform mat4 toWorld;
mat4 ToWorld() { return toWorld; }
#endif
// Sets all that the fragment stage gets, and the place on the target.
void PlacePoint() {
#ifdef BLIT
    uv = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
    worldPlace = vec3(uv * 2.0 - 1.0, 0.0);
    worldNormal = vec3(0.0, 0.0, -1.0);
    tint = vec4(1.0);
    gl_Position = vec4(worldPlace, 1.0);
#else
    mat4 m = ToWorld();
    worldPlace = (m * vec4(point * instancePlace.w + instancePlace.xyz, 1.0)).xyz;
    vec3 stretch = vec3(dot(m[0].xyz, m[0].xyz), dot(m[1].xyz, m[1].xyz), dot(m[2].xyz, m[2].xyz));
    worldNormal = normalize(mat3(m) * (pointNormal / max(stretch, 1e-12)) + vec3(0.0, 1e-12, 0.0));
    uv = pointTexture;
    tint = pointColor * instanceColor;
    gl_Position = viewProjection * vec4(worldPlace, 1.0);
#endif
}
)";

// Scale comes before offset: with (2, 2, 0.5, 0), the coordinates (0.25, 0.5) become (1, 1). Blits
// skip this, so that `uv` spans the source exactly once over the target.
constexpr const char* plainVertex = R"(
uniform vec4 _MainTex_ST;
void main() {
    PlacePoint();
#ifndef BLIT
    uv = uv * _MainTex_ST.xy + _MainTex_ST.zw;
#endif
})";

// Interpolation between vertices shortens a normal, to about 0.71 halfway between two
// perpendicular ones, so SeenNormal normalizes it again. With BOTH_SIDES it is turned around on
// back faces, which would otherwise be lit as if seen from the front.
constexpr const char* fragmentInputs = R"(
in vec3 worldPlace;
in vec3 worldNormal;
in vec2 uv;
in vec4 tint;
uniform vec2 taps[4];
out vec4 result;
// Points to the side that is seen, also where a material shows both.
vec3 SeenNormal() {
    vec3 normal = normalize(worldNormal);
#ifdef BOTH_SIDES
    if (!gl_FrontFacing) normal = -normal;
#endif
    return normal;
}
)";

} // namespace engine::glsl
