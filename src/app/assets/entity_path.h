#pragma once

#include <string>

namespace client::EPPath {

/// Where small things lie that are made by name.
inline std::string BundlePath(const std::string& entityName) {
    return "Assets/Bundles/CoreFrame/Entity/" + entityName;
}
/// Where screens lie.
inline std::string BundleNewPath(const std::string& entityName) {
    return "UI/" + entityName;
}

}  // namespace client::EPPath
