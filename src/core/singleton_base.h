#pragma once

#include "engine/scene/scenes.h"

namespace client {

using namespace engine;

/// Base of the singletons that stand in a scene. The first object of a class becomes the singleton; a later one runs
/// its OnAwake and destroys its own scene object.
///
///     class UIManager : public SingletonBase<UIManager> { DESCRIBE(UIManager, SingletonBase<UIManager>) … };
template <class T>
class SingletonBase : public Component {
    DESCRIBED_AS(SingletonBase, Component)
    FIELDS(dontDestroy)

 public:
    /// Null before the first one wakes and after it is destroyed.
    static T* Instance() { return instance.Get(); }

 protected:
    virtual void OnAwake() {}

    bool dontDestroy = true;  ///< lives on when scenes change

 private:
    void Created() final {
        if (!instance) {
            instance = static_cast<T*>(this);
            if (dontDestroy && !Object().Parent()) Scenes::KeepOverLoads(Object());
        } else {
            Object().Destroy();
        }
        OnAwake();
    }

    static inline Ref<T> instance;
};

}  // namespace client
