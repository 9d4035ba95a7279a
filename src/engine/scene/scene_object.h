#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"

namespace engine {

/// What every find function may look at.
enum class Among { Active, All };

/// A named node of a scene: it owns its components and its children, and has one transform (a RectTransform below a
/// canvas). Hold it by Ref<SceneObject>; it lives until it is destroyed.
class SceneObject final : public Kept {
 public:
    using DescribedAs = SceneObject;
    using DescribedBase = NoBase;
    static constexpr std::string_view describedName = "SceneObject";

    /// A new active object, last among the parent's children, or at the top of the current scene. Below a rectangle it
    /// has a rectangle too.
    static SceneObject& Make(std::string name, SceneObject* parent = nullptr);
    /// The same with a rectangle in any case, and without waking it: nothing runs before SetActive(true).
    static SceneObject& MakeAsleep(std::string name, SceneObject* parent, bool asRectangle);

    const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }
    /// Not 0 and never used again.
    int64_t Number() const { return number; }
    /// "Canvas/Bag/Slot_1", for logs.
    std::string Path() const;

    // ---- activity

    /// Active by itself; what counts is IsActive.
    bool IsSwitchedOn() const { return switchedOn; }
    /// Active together with all above it.
    bool IsActive() const { return active; }
    void SetActive(bool on);

    // ---- place in the tree

    /// Null at the top of a scene.
    SceneObject* Parent() const;
    /// Without a parent it moves to the top of the current scene. Keeping its place in the world is the default.
    void SetParent(SceneObject* newParent, bool keepPlace = true);
    /// Doomed ones included until the end of the frame.
    const std::vector<SceneObject*>& Children() const { return children; }
    int ChildCount() const { return static_cast<int>(children.size()); }
    /// Raises when there is no such child.
    SceneObject& Child(int index) const { return *children.at(static_cast<size_t>(index)); }
    int Index() const;
    /// Later children are drawn over earlier ones. Beyond the end means last.
    void SetIndex(int index);
    bool IsBelow(const SceneObject& other) const;

    Transform& GetTransform() const { return *transform; }
    /// Null without a rectangle.
    RectTransform* RectOrNull() const;
    /// Raises without a rectangle.
    RectTransform& Rect() const;

    const std::string& Tag() const { return tag; }
    void SetTag(std::string newTag) { tag = std::move(newTag); }
    int Layer() const { return layer; }
    void SetLayer(int newLayer) { layer = newLayer; }
    /// An unknown name changes nothing.
    void SetLayer(std::string_view layerName);

    // ---- what canvases show of it

    /// To be called when something may look different, or ask for another place. Canvases keep their pictures and
    /// layouts until that happens somewhere in their own tree: below the same object without a parent.
    void NoteVisualChange();
    /// When only the picture differs, and no layout.
    void NotePictureChange();
    /// The number of the latest change in this object's tree. They count upwards through the whole program.
    uint64_t LastVisualChange() const { return Top().lastVisualChange; }
    /// The same without what happened on canvases further in that draw themselves.
    uint64_t LastPictureChange() const;
    void SetDrawsItself(bool draws) { drawsItself = draws; }

    // ---- components

    template <class T>
    T& Add() {
        static_assert(Access::Described<T>, "a component class needs its own description (DESCRIBE)");
        auto* made = new T;
        AddComponent(*made);
        return *made;
    }
    /// Takes over a component that belongs to nobody yet.
    void AddComponent(Component& component);
    const std::vector<Component*>& Components() const { return components; }

    /// The first component of that class or interface, or null.
    template <class T>
    T* Get() const {
        for (auto* component : components)
            if (auto* found = component->As<T>()) return found;
        return nullptr;
    }
    template <class T>
    T& GetOrAdd() {
        auto* found = Get<T>();
        return found ? *found : Add<T>();
    }
    /// On this object or the nearest one above it.
    template <class T>
    T* GetAbove() const {
        for (const auto* object = this; object; object = object->parent)
            if (auto* found = object->Get<T>()) return found;
        return nullptr;
    }
    /// On this object or the first one below it, parents before children.
    template <class T>
    T* GetBelow(Among among = Among::Active) const {
        if (among == Among::Active && !active) return nullptr;
        if (auto* found = Get<T>()) return found;
        for (const auto* child : children)
            if (auto* found = child->GetBelow<T>(among)) return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetAllBelow(Among among = Among::Active) const {
        std::vector<T*> all;
        Collect(among, all);
        return all;
    }

    // ---- finding by name, inactive ones included

    /// By path from this object, "Group/Icon"; null when there is none.
    SceneObject* Find(std::string_view path) const;
    /// The first one of exactly that name at any depth below.
    SceneObject* FindDeep(std::string_view name) const;
    SceneObject* FindAbove(std::string_view name) const;
    /// The first component of that class on an object of exactly that name.
    template <class T>
    T* FindDeep(std::string_view name) const {
        for (const auto* child : children) {
            if (child->name == name)
                if (auto* found = child->Get<T>()) return found;
            if (auto* found = child->FindDeep<T>(name)) return found;
        }
        return nullptr;
    }

    // ---- copying and destruction

    /// A copy as it looks now, under the same name: references that lead inside lead into the copy, listeners that code
    /// added are dropped. The copy of an inactive object is inactive, so it can be filled before its created hooks run.
    SceneObject& Copy(SceneObject* newParent) const;

    /// At the end of the frame. Until then it is alive, still a child of its parent, and its code runs on.
    void Destroy();
    void DestroyAfter(double seconds);
    /// Runs the hooks and kills the references before it returns.
    void DestroyNow();
    /// Destroys all children and takes them out at once, so that the list can be filled anew in the same step.
    void ClearChildren();
    bool IsDoomed() const { return doomed; }

 private:
    friend class Component;
    friend class Scenes;
    friend void DestroyDoomed();

    SceneObject();
    ~SceneObject() override = default;

    template <class T>
    void Collect(Among among, std::vector<T*>& all) const {
        if (among == Among::Active && !active) return;
        for (auto* component : components)
            if (auto* found = component->As<T>()) all.push_back(found);
        for (const auto* child : children) child->Collect(among, all);
    }

    const SceneObject& Top() const;
    void Attach(SceneObject& to);
    void Detach();
    void Refresh();
    void Wake();
    void Sleep();
    void TellParentChanged();
    void RunDestroyedHooks();
    void Bury();
    void RemoveNow(Component& component);

    std::string name, tag;
    int64_t number;
    mutable uint64_t lastVisualChange = 0;  // in the whole tree; only its top keeps it
    uint64_t lastPictureChange = 0;         // below the top, or what draws itself; only they keep it
    int layer = 0;
    bool switchedOn = true, active = false;
    bool doomed = false, destroying = false;
    bool isSceneTop = false, drawsItself = false;
    SceneObject* parent = nullptr;
    Transform* transform = nullptr;
    std::vector<SceneObject*> children;
    std::vector<Component*> components;
};

template <class T>
T* Component::Get() const {
    return Object().Get<T>();
}

}  // namespace engine
