/*
 * Draws helper shapes into the scene as meshes. On LateUpdate a gizmo starts an empty GizmoMesh,
 * lets its subclass's Draw fill it, and puts the finished mesh on a view of its own, which goes
 * when the gizmo goes. The subclasses differ only in the fields they offer and the shapes they
 * add; they take their places from their own transform, from transforms they refer to, or from
 * plain coordinates. SampleGizmos builds a scene with one or more of several kinds, some tied to
 * the transforms of others, and loads a model to show the launch points on.
 */
#include "core/vectors.h"
#include "devtools/gizmo_mesh.h"
#include "engine/asset/assets.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "render/spine_md.h"

/// Shapes that show whoever arranges a scene where things are: `./play --screen SampleGizmos`.
namespace client {
namespace {

enum class GizmosType { box, sphere };
ENUM_NAMES(GizmosType, box, sphere)
enum class LineGizmosType { clean, repeat };
ENUM_NAMES(LineGizmosType, clean, repeat)
enum class PointDrawType { Solid, Wire };
ENUM_NAMES(PointDrawType, Solid, Wire)

/// Draws itself anew whenever something has moved.
class Gizmo : public Component {
    DESCRIBE(Gizmo, Component)

 protected:
    // `to` arrives empty each time, so a subclass adds its whole shape again on each call. The
    // colour is state of the mesh: set it before the shapes that are to have it.
    virtual void Draw(GizmoMesh& to) const = 0;
    // The place in the world, read anew with each drawing, so that a gizmo follows its object.
    glm::vec3 Place() const { return GetTransform().Position(); }

 private:
    // The view is made on the first pass, not on creation, so a gizmo that never gets here leaves
    // nothing to clean up. The former mesh is handed to Finish, and what comes back takes its
    // place.
    void LateUpdate() override {
        if (!view) view = &GizmoMesh::MakeView("Gizmo");
        GizmoMesh mesh;
        Draw(mesh);
        view->mesh = mesh.Finish(view->mesh);
    }
    // The view belongs to this gizmo but is an object apart, so it has to be destroyed by hand. It
    // is still null if no LateUpdate came before.
    void Destroyed() override {
        if (view) view->Object().Destroy();
    }

    Ref<MeshRenderer> view;
};
REGISTER(Gizmo)

class DrawGizmos : public Gizmo {
    DESCRIBE(DrawGizmos, Gizmo, FIELDS(gizmosType, size, gizmosColor))

 public:
    GizmosType gizmosType = GizmosType::box;
    float size = 1;
    Color gizmosColor = Color::white;

 private:
    void Draw(GizmoMesh& to) const override {
        const bool isBox = gizmosType == GizmosType::box;
        // The body comes first with an alpha of 0.2, then the same shape in lines with the full
        // colour, so that the edges stand out while things behind it still show through.
        to.color = gizmosColor.WithAlpha(0.2f);
        isBox ? to.Cube(Place(), size) : to.Sphere(Place(), size);
        to.color = gizmosColor;
        isBox ? to.WireCube(Place(), size) : to.WireSphere(Place(), size);
    }
};
REGISTER(DrawGizmos)

class DrawLineGizmos : public Gizmo {
    DESCRIBE(DrawLineGizmos, Gizmo, FIELDS(gizmosType, gizmosColor, node))

 public:
    LineGizmosType gizmosType = LineGizmosType::clean;
    Color gizmosColor = Color::white;
    // The corners of the path in order. Their positions are read with each drawing, so each entry
    // has to refer to a transform.
    std::vector<Ref<Transform>> node;

 private:
    void Draw(GizmoMesh& to) const override {
        to.color = gizmosColor;
        for (size_t i = 1; i < node.size(); ++i) to.Line(node[i - 1]->Position(), node[i]->Position());
        if (gizmosType == LineGizmosType::repeat && !node.empty())
            to.Line(node.front()->Position(), node.back()->Position());
    }
};
REGISTER(DrawLineGizmos)

class DrawBzierGizmos : public Gizmo {
    DESCRIBE(DrawBzierGizmos, Gizmo, FIELDS(gizmosColor, startPos, centerPos, endPos, count))

 public:
    Color gizmosColor = Color::white;
    Ref<Transform> startPos, centerPos, endPos;
    // The number of straight pieces, not of points: 10 pieces run through 11 points.
    int count = 10;

 private:
    void Draw(GizmoMesh& to) const override {
        to.color = gizmosColor;
        // Gives the point at i / count of the way. Both are made float first, as a division of
        // integers would give 0 for each i below count. With a count of 10, i = 3 gives 0.3.
        const auto at = [this](int i) {
            return Global::GameTools::BezierPos3(startPos->Position(), centerPos->Position(), endPos->Position(),
                                                 float(i) / float(count));
        };
        // Each piece ends where the next one starts, and the last ends at exactly 1, on the end of
        // the curve. With a count of 0 nothing is drawn and at() never divides.
        for (int i = 0; i < count; ++i) to.Line(at(i), at(i + 1));
    }
};
REGISTER(DrawBzierGizmos)

class PointGizmo : public Gizmo {
    DESCRIBE(PointGizmo, Gizmo, FIELDS(color, drawType, radius))

 public:
    Color color = Color::black;
    PointDrawType drawType = PointDrawType::Solid;
    float radius = 0.5f;

 private:
    void Draw(GizmoMesh& to) const override {
        to.color = color;
        drawType == PointDrawType::Solid ? to.Sphere(Place(), radius) : to.WireSphere(Place(), radius);
    }
};
REGISTER(PointGizmo)

/// How far something may turn from upright, to both sides.
class DrawSolidArc : public Gizmo {
    DESCRIBE(DrawSolidArc, Gizmo, FIELDS(limitAngle, color, radius))

 public:
    float limitAngle = 80;
    Color color{0, 1, 0, 1};
    float radius = 1;

 private:
    void Draw(GizmoMesh& to) const override {
        to.color = color;
        to.Arc(Place(), radius, limitAngle);
    }
};
REGISTER(DrawSolidArc)

/// A rectangle of the world, wherever its object is, and one within it that leaves out the rim of a screen.
class RectGizmo : public Gizmo {
    DESCRIBE(RectGizmo, Gizmo, FIELDS(color, gridSize, originPos, rectSize))

 public:
    Color color{0, 1, 1, 1};
    glm::vec2 gridSize{0.64f, 0.64f}, originPos{0, 0}, rectSize{0, 0};

 private:
    void Draw(GizmoMesh& to) const override {
        const glm::vec2 scale(GetTransform().LocalScale());
        // Both sizes grow with the object's scale. The inset is 12 cells on the left and right,
        // and 20 at the bottom and top: with cells of 0.64 and a scale of 1 that is 7.68 and 12.8.
        // A rectSize of 40 by 60 then has its inner rectangle from (7.68, 12.8) to (32.32, 47.2).
        const auto corner = rectSize * scale, inset = gridSize * glm::vec2(12, 20) * scale;
        to.color = color;
        Outline(to, originPos, corner);
        to.color = {0, 1, 0, 1};
        Outline(to, inset, corner - inset);
    }
    static void Outline(GizmoMesh& to, glm::vec2 from, glm::vec2 end) {
        // The corners go round the rectangle, so that neighbours in the list share a side; in
        // another order the lines would cross it. They lie at a depth of 0. The remainder leads
        // from the last corner back to the first: 0-1, 1-2, 2-3, 3-0.
        const glm::vec3 corners[] = {{from, 0}, {from.x, end.y, 0}, {end, 0}, {end.x, from.y, 0}};
        for (int i = 0; i < 4; ++i) to.Line(corners[i], corners[(i + 1) % 4]);
    }
};
REGISTER(RectGizmo)

/// Between two things that may move.
class Line : public Gizmo {
    DESCRIBE(Line, Gizmo, FIELDS(src, target))

 public:
    Ref<Transform> src, target;

 private:
    // Sets no colour, so the line has the one that a new GizmoMesh starts with.
    void Draw(GizmoMesh& to) const override { to.Line(src->Position(), target->Position()); }
};
REGISTER(Line)

/// Where effects begin and land on the model of that object.
class LaunchPointGizmos : public Gizmo {
    DESCRIBE(LaunchPointGizmos, Gizmo)

 private:
    // Needs a SpineMD on the same object, which is why SampleGizmos looks for one before it adds
    // this.
    void Draw(GizmoMesh& to) const override {
        int i = 0;
        for (const auto& point : Get<SpineMD>()->setupTransform.launchList) {
            // Wraps at 256 and scales to 0..1, so that points further down the list still get a
            // valid colour. Red starts at 200 and is 250 for the second point; for the third, 300
            // wraps to 44.
            const auto part = [](int value) { return float(value % 256) / 255; };
            to.color = {part(200 + 50 * i), part(150 + 25 * i), part(100 + i)};
            to.WireSphere(point->Position(), 0.25f);
            ++i;
        }
    }
};
REGISTER(LaunchPointGizmos)

class SampleGizmos : public Component {
    DESCRIBE(SampleGizmos, Component)

 private:
    template <class Kind>
    static Kind& Put(glm::vec3 place) {
        // Gives each gizmo an object of its own, placed before the component is added.
        auto& object = SceneObject::Make("Sample");
        object.GetTransform().SetPosition(place);
        return object.Add<Kind>();
    }
    // Objects that others point to are made first, as the line, the path and the curve take their
    // transforms. Moving one of those objects moves what is tied to it, too.
    void Created() override {
        auto& camera = SceneObject::Make("Main Camera").Add<Camera>();
        camera.GetTransform().SetPosition({0, 1, -10});
        camera.backdrop = Backdrop::Color;
        camera.background = Color::Hex(0x374151);

        auto& box = Put<DrawGizmos>({-4, 2, 0});
        box.gizmosColor = Color::Hex(0xFBBF24);
        auto& ball = Put<DrawGizmos>({-1, 2, 0});
        ball.gizmosType = GizmosType::sphere;
        auto& point = Put<PointGizmo>({2, 2, 0});
        point.color = Color::Hex(0xF87171);
        auto& ring = Put<PointGizmo>({4, 2, 0});
        ring.drawType = PointDrawType::Wire;
        ring.color = Color::Hex(0x60A5FA);

        Put<DrawSolidArc>({5, -2, 0});
        auto& line = Put<Line>({0, 0, 0});
        line.src = &point.GetTransform();
        line.target = &ring.GetTransform();
        auto& way = Put<DrawLineGizmos>({0, 0, 0});
        way.gizmosType = LineGizmosType::repeat;
        way.node = {&box.GetTransform(), &ball.GetTransform(), &point.GetTransform()};
        auto& bow = Put<DrawBzierGizmos>({-1, -3, 0});
        bow.startPos = &box.GetTransform();
        // The curve's own place, (-1, -3, 0), is its middle point, so moving its object bends it.
        bow.centerPos = &bow.GetTransform();
        bow.endPos = &ring.GetTransform();
        ShowModel().Forget();
    }
    // Runs on after Created has returned. It is static and uses nothing of the component, so it
    // doesn't matter whether that still exists when the model arrives.
    static Task<> ShowModel() {
        const auto model = co_await Assets::Instantiate("BeastModel/CH_m00001.prefab", nullptr);
        if (!model || !model->Get<SpineMD>()) co_return;
        model->GetTransform().SetPosition({-4, -3, 0});
        model->Add<LaunchPointGizmos>();
    }
};
REGISTER(SampleGizmos)

}  // namespace
}  // namespace client
