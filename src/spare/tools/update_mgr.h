#pragma once

#include <vector>

#include "core/singleton_base.h"

namespace client {

/// What wants to be called in every frame without being a component. It is forgotten when it ends.
struct IUpdate {
    virtual ~IUpdate();
    virtual void OnUpdate(float deltaTime) = 0;
};

/// Calls its behaviours in every frame, in the order in which they came.
class UpdateMgr : public SingletonBase<UpdateMgr> {
    DESCRIBE(UpdateMgr, SingletonBase<UpdateMgr>)

 public:
    /// Made at the first call; null once the program ends.
    static UpdateMgr* Get();

    /// Once, however often it is added. What another one adds is called in the same frame.
    void AddBehaviour(IUpdate& behaviour);
    void RemoveBehaviour(IUpdate& behaviour);

 private:
    void Update() override;
    void Quit() override;

    std::vector<IUpdate*> behaviourList;
};

}  // namespace client
