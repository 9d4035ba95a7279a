/*
 * Turns the text of an .obj file into a Mesh. Lines are read in order: points, normals and uvs
 * gather in lists, and each face looks its corners up there, so it can only use entries that stand
 * above it. Faces go to the part opened last. A file without triangles gives null.
 */
#include "engine/render/mesh_file.h"

#include <glm/geometric.hpp>
#include <sstream>

#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/render/mesh.h"

namespace engine {
namespace {

class MeshReader {
 public:
    explicit MeshReader(Mesh& to) : mesh(to) { BeginPart(); }

    void Read(const std::string& line) {
        std::istringstream words(line);
        std::string kind;
        words >> kind;
        if (kind == "v") positions.push_back(ReadPoint(words));
        if (kind == "vn") normals.push_back(ReadPoint(words));
        if (kind == "vt") uvs.push_back(ReadPoint(words));
        if (kind == "usemtl") BeginPart();
        if (kind == "f") ReadFace(words);
    }

 private:
    void BeginPart() {
        // A part without triangles is used again, so several usemtl lines in a row open only one.
        if (mesh.parts.empty() || mesh.parts.back().indexCount > 0)
            mesh.parts.push_back({uint32_t(mesh.indices.size()), 0});
    }

    /// In the file, z leads towards whoever looks; in our world, away.
    static glm::vec3 ReadPoint(std::istream& words) {
        // Numbers that are missing stay 0, such as the third of a uv, which is not used anyway.
        glm::vec3 point(0);
        words >> point.x >> point.y >> point.z;
        return point * glm::vec3(1, 1, -1);
    }

    /// The entry that a number stands for: from 1 on, or back from the last one. Null for none.
    static const glm::vec3* Entry(const std::vector<glm::vec3>& list, int number) {
        // With 5 entries, 1 gives place 0 and -1 gives place 4. 0 and -6 both come to -1, which
        // turns into a huge size_t and fails the test below.
        const auto place = size_t(number < 0 ? int(list.size()) + number : number - 1);
        return place < list.size() ? &list[place] : nullptr;
    }

    void ReadFace(std::istream& words) {
        std::vector<Mesh::Corner> face;
        bool hasNormals = true;
        for (std::string word; words >> word;) {
            const SplitReader numbers(word, '/');
            const auto *position = Entry(positions, numbers.Number(0)), *uv = Entry(uvs, numbers.Number(1)),
                       *normal = Entry(normals, numbers.Number(2));
            // One corner without a valid position drops the whole face; a missing uv is just 0.
            if (!position) return;
            face.push_back({*position, normal ? *normal : glm::vec3(0), uv ? glm::vec2(*uv) : glm::vec2(0)});
            hasNormals &= normal != nullptr;
        }
        if (face.size() < 3) return;
        // If one corner lacks a normal, all corners of the face get the flat one. Mirroring z
        // reversed the turning direction, hence the swapped order in the cross product: (0,0,0),
        // (1,0,0), (0,1,0) give (0,0,-1), towards the viewer. The lower limit avoids dividing by 0
        // for a face without area.
        if (!hasNormals) {
            const auto upright = glm::cross(face[2].position - face[0].position, face[1].position - face[0].position);
            for (auto& corner : face) corner.normal = upright / std::max(glm::length(upright), 1e-9f);
        }
        const auto first = uint32_t(mesh.corners.size());
        mesh.corners.insert(mesh.corners.end(), face.begin(), face.end());
        // Cuts the face into a fan around its first corner: four corners give 0 1 2 and 0 2 3.
        for (uint32_t i = 2; i < face.size(); ++i)
            for (const uint32_t corner : {0u, i - 1, i}) mesh.indices.push_back(first + corner);
        mesh.parts.back().indexCount = uint32_t(mesh.indices.size()) - mesh.parts.back().firstIndex;
    }

    Mesh& mesh;
    std::vector<glm::vec3> positions, normals, uvs;
};

Task<AnyAsset> LoadMesh(std::string address) {
    const std::string file = address.ends_with(".obj") ? address : address + ".obj";
    const auto text = co_await Assets::GetCatalog().Read(file);
    if (!text) Log::Warning("there is no mesh {}", file);
    co_return text ? ReadMesh(file, *text) : nullptr;
}
const AssetLoader meshes{assetKind<Mesh>, &LoadMesh};

}  // namespace

std::shared_ptr<const Mesh> ReadMesh(std::string name, std::string_view text) {
    auto mesh = std::make_shared<Mesh>();
    mesh->name = std::move(name);
    MeshReader reader(*mesh);
    for (const std::string& line : Split(text, '\n')) reader.Read(line);
    if (!mesh->indices.empty()) return mesh;
    Log::Warning("{} shows no mesh", mesh->name);
    return nullptr;
}

}  // namespace engine
