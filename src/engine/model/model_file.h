#pragma once
#include <memory>
#include <string>
#include <string_view>

namespace engine {

class AnimationClip;
class ObjectTemplate;
struct Mesh;

// Models and clips are binary glTF, as any modelling tool writes it. What glTF has no word for stands in its "extras":
//     a node: "layer", "tag", "active" and "components" as in a template; "drawn": false switches its renderer off
//     a mesh: "targetNames", the names of its blend shapes
//     a material: "shader", "queue", "keywords" and "values" as in a material file
//     an animation: "wrap" and "events" as in a clip file
// All three readers throw Error(Format) that names the file.

bool IsModelFile(std::string_view bytes);
/// Reads the file's nodes as a template of objects with renderers. A node's id is its name; if another node has that
/// name already, the node's number is added.
std::shared_ptr<ObjectTemplate> ReadModelFile(std::string_view bytes, const std::string& path);
/// Reads only the file's first mesh.
std::shared_ptr<Mesh> ReadMeshFile(std::string_view bytes, const std::string& path);
/// Reads the file's animation as a clip; of several, the one that has the file's name, or else the first. The clip
/// begins with the first key, and moves the objects that have the same paths as the animated nodes.
std::shared_ptr<AnimationClip> ReadClipFile(std::string_view bytes, const std::string& path);

} // namespace engine
