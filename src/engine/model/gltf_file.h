#pragma once
// The library that reads glTF, with every number and index checked. Included by this folder's sources only.
#include "engine/json.h"
#include "engine/math.h"

#include <tiny_gltf.h>

namespace engine {

/// A binary glTF file. All its operations throw Error(Format) that names the file. Its coordinates are right-handed:
/// the engine's x axis points the other way.
class GltfFile {
public:
    GltfFile(std::string_view bytes, std::string path);

    const std::string path;
    tinygltf::Model model;

    [[noreturn]] void Fail(std::string_view what) const;
    template <class T> const T& At(const std::vector<T>& list, int index, std::string_view what) const
    {
        if (index < 0 || index >= std::ssize(list)) Fail("it names a missing " + std::string(what));
        return list[index];
    }

    /// All numbers of an accessor whose items have `width` of them. Whole numbers are exact.
    std::vector<double> Numbers(int accessor, int width) const;
    /// Items of up to four numbers; missing ones are taken from `otherwise`.
    std::vector<Vec4> Items(int accessor, Vec4 otherwise = Vec4(0)) const;
    std::string_view Bytes(int view) const;

    /// The nodes of the file's scene that have no parent.
    const std::vector<int>& Roots() const { return roots; }
    /// The node's path, such as "Root/Hips"; empty for a node that is not in the file's scene.
    const std::string& PathOf(int node) const { return At(paths, node, "bone"); }
    std::string NameOf(int node) const;
    /// The names of the mesh's blend shapes. One without a name is called by its number.
    static std::vector<std::string> ShapesOf(const tinygltf::Mesh& mesh);

private:
    void Enter(int node, const std::string& above, int depth);
    std::vector<double> Read(int view, std::size_t offset, std::size_t count, int width, int type) const;

    std::vector<int> roots;
    std::vector<std::string> paths;
    mutable std::size_t itemsRead = 0;
};

Json ToJson(const tinygltf::Value& value);

} // namespace engine
