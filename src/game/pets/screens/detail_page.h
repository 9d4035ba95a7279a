#pragma once

#include "engine/task/generation.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/scene_transition.h"
#include "ui/framework/ui_base.h"

namespace client {

class TagPage;

/// One of the things that the player owns, in full. He leafs through the list that the screen below showed.
class DetailPage : public UIBase {
    DESCRIBE(DetailPage, UIBase, FIELDS(turningParts, touchBlocker, tagPage), OPERATIONS(Previous, Next, ShowTagPage))

 protected:
    /// Shows one of them; all are told by their guids. Closes the screen when the player does not own it.
    void Open(const std::string& first, std::vector<std::string> all);
    virtual bool IsOwned(const std::string& other) const = 0;
    /// Loads that one ahead. What it returns shows it.
    virtual Task<AsyncAction> Prepare(std::string next) = 0;
    virtual int TagOf(const std::string& owned) const = 0;
    virtual Question AskForTag(const std::string& owned, int tag) const = 0;
    virtual Reply TagArrives() const = 0;
    /// The server has taken some away. There is nothing to show once that one is gone.
    void OnRemoved();

    /// Asks the server to take away what shows, and leaves for the screen below, under a curtain that lifts on what the
    /// player gets for it.
    Task<> LeaveForReward(std::string transition, std::function<void()> ask);

    void InitOnceComponents() override;
    bool UseDefaultBackTransition() const override { return true; }

    std::string guid;  ///< of what shows
    Ref<TagPage> tagPage;

 private:
    void Previous() { Leaf(-1); }
    void Next() { Leaf(1); }
    void ShowTagPage() { OpenTagPage().Forget(); }
    Task<> OpenTagPage();
    void Leaf(int step);
    Task<> TurnTo(std::string next, bool isFirst);
    Task<bool> Apply(std::string next, AsyncAction prepared);

    std::vector<Ref<SceneObject>> turningParts;  // they fade while the player leafs
    Ref<SceneObject> touchBlocker;

    std::vector<std::string> guids;  // to leaf through
    Generation turns{this};
    CoveredRequest tagging{this};
};

}  // namespace client
