/*
 * Checks that ReadMesh turns OBJ text into corners, indices and parts, and that a template can
 * name such a mesh. Text without a usable face has to give no mesh and a line in the log.
 */
#include "engine/render/mesh_file.h"

#include "engine/render/mesh.h"
#include "engine/scene/scene_object.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/test_catalog.h"

namespace engine {
namespace {

using glm::vec3;

struct MeshFileTest : EngineTest {};

TEST_F(MeshFileTest, ReadsFacesByPartsAsOthersWriteThem) {
    // Negative numbers count back from the latest corner: with four corners, -4 is the first and
    // -3 the second.
    const auto mesh = ReadMesh("yard",
                               "# ground and wall\r\nv  0 0 0\r\nv 2 0 0\r\nv 2 0 -2\r\nv 0 0 -2\r\nvt 0.5 1\r\n"
                               "vn 0 0 1\r\nusemtl grass\r\nf 1 2 3 4\r\nusemtl stone\r\nf -4/1/1 -3//1 2/1/1\r\n");
    ASSERT_TRUE(mesh);
    ASSERT_EQ(mesh->parts.size(), 2u);
    // The face with four corners is split into two triangles, hence six indices.
    EXPECT_EQ(mesh->parts[0].indexCount, 6u);
    EXPECT_EQ(mesh->parts[1].firstIndex, 6u);
    EXPECT_EQ(mesh->Highest(), vec3(2, 0, 2)) << "what lies behind in the file does so in the world";
    EXPECT_EQ(mesh->corners[0].normal, vec3(0, 1, 0));
    // The z axis is turned round for normals as it is for places. Corner 4 is the first of the
    // second face.
    EXPECT_EQ(mesh->corners[4].normal, vec3(0, 0, -1));
    EXPECT_EQ(mesh->corners[4].uv, glm::vec2(0.5f, 1));
}

TEST_F(MeshFileTest, LeavesOutFacesWithoutCorners) {
    const LogRecorder log;
    // Covers numbers past the end, too few corners, zero, counting back too far, no number at all
    // and one too large for 32 bits.
    for (const char* text : {"", "f 1 2 3\n", "v 0 0 0\nf 1 1\nf 1 0 1\nf 1 -2 1\nf 1 x 99999999999 1\n"})
        EXPECT_FALSE(ReadMesh("wrong", text)) << text;
    // One line for each text, although the last one holds four bad faces.
    EXPECT_EQ(log.lines.size(), 3u);
}

TEST_F(MeshFileTest, TemplatesNameMeshes) {
    auto& catalog = TestCatalog::Install();
    catalog.files["World/tree.obj"] = "v 0 0 0\nv 1 0 0\nv 0 1 0\nf 1 2 3\n";
    catalog.files["World/Tree.json"] =
        R"({"name": "Tree", "components": [{"type": "MeshRenderer", "mesh": "World/tree"}]})";
    const auto tree = Assets::Instantiate("World/Tree", nullptr);
    // Loading takes several steps, so the result may be read only once it is done.
    ASSERT_TRUE(StepUntil([&] { return tree.IsDone(); }));
    ASSERT_TRUE(tree.Result()->Get<MeshRenderer>()->mesh);
    EXPECT_EQ(tree.Result()->Get<MeshRenderer>()->mesh->indices.size(), 3u);
}

}  // namespace
}  // namespace engine
