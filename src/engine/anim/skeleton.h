#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

struct Sprite;

/// A look that can be worn: attachments by slot.
struct SkeletonSkin {
    std::string name;
    struct Attachment {
        std::string slot, name;
        std::shared_ptr<const Sprite> sprite;
    };
    std::vector<Attachment> attachments;
};

/// Bones, slots, skins and animations of one creature or person, as loaded.
class SkeletonData;

/// Plays animations of a skeleton on tracks; higher tracks lie over lower ones.
class Skeleton {
 public:
    virtual ~Skeleton() = default;

    virtual void SetAnimation(int track, const std::string& name, bool loops) = 0;
    /// After the current one.
    virtual void AddAnimation(int track, const std::string& name, bool loops, float delay) = 0;
    /// Raises "end" for what it plays.
    virtual void ClearTrack(int track) = 0;
    virtual void SetSkin(const SkeletonSkin& skin) = 0;
    virtual void SetAttachment(const std::string& slot, const std::string& attachment) = 0;

    /// A replaced animation ends and never completes.
    std::function<void(int track, const std::string&animation)> completed, ended;
    std::function<void(const std::string& event)> raised;
};

}  // namespace engine
