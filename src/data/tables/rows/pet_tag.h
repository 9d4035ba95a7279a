#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// The picture of an element.
struct pet_tag {
    int number = 0;
    std::string pt_tag_image;

    RECORD(pet_tag, number, pt_tag_image)
};

}  // namespace client
