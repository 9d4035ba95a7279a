#pragma once

#include <string>

namespace engine {

/// The file of a picture of one white pixel.
inline const std::string onePixel{
    "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\1\0\0\0\1\x08\0\0\0\0:~\x9bU\0\0\0\nIDATx\x9c"
    "c\xf8\x0f\0\1\1\1\0\x1b\xb6\xeeV\0\0\0\0IEND\xae"
    "B`\x82",
    67};

}  // namespace engine
